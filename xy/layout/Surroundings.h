#pragma once

#include "xy/core/BaseGrph.h"

// What stands around the plotting area, as the last layout made room for it.

/// Tick marks, labels, titles and extra axes between the plotting area and the legend.
int roomAbove(const BaseGrph& chart);
int roomBelow(const BaseGrph& chart);
/// From the data to the table below them
int roomAboveTable(const BaseGrph& chart);
/// Where the room of the labels below the chart begins: they head the columns of a data table, also when
/// other tables stand above it.
int labelEdgeBelow(const BaseGrph& chart);
/// Distance that the labels of x axes keep from their axis, beside the tick marks.
int xLabelSpacing(const BaseGrph& chart);

/// An extra x axis that is shown. They stand one behind the other, away from the plotting area and its axis.
struct ExtraXAxis {
    int index = 0;
    /// Where its line runs, and the side of its title that is nearer to it
    int line = 0;
    int title = 0;
};
std::vector<ExtraXAxis> extraXAxes(const BaseGrph& chart, bool atTop);

/// Between the data table and the names of its rows, which are written in that cell.
int rowNameDistance(const BaseGrph& chart, SIZE cell);

/// That a legend above or below keeps from the chart.
int legendDistance(const BaseGrph& chart);
/// Where a legend above or below the chart ends, on the side of the chart.
int legendEdge(const BaseGrph& chart);
