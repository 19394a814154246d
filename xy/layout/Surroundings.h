#pragma once

#include "xy/core/BaseGrph.h"

// What stands around the plotting area, as the last layout made room for it.

/// An axis with this display mode has labels.
bool ShowsLabels(int displayMode);

/// Tick marks, labels, titles and extra axes between the plotting area and the legend.
int RoomAbove(const BaseGrph& chart);
int RoomBelow(const BaseGrph& chart);
/// Where the room of the labels below the chart begins: they head the columns of a data table, also when
/// other tables stand above it.
int LabelEdgeBelow(const BaseGrph& chart);
/// Distance that the labels of x axes keep from their axis, beside the tick marks.
int XLabelSpacing(const BaseGrph& chart);

/// An extra x axis that is shown. They stand one behind the other, away from the plotting area and its axis.
struct ExtraXAxis {
    int index = 0;
    /// Where its line runs, and the side of its title that is nearer to it
    int line = 0;
    int title = 0;
};
std::vector<ExtraXAxis> ExtraXAxes(const BaseGrph& chart, bool atTop);

/// Between the data table and the names of its rows, which are written in that cell.
int RowNameDistance(const BaseGrph& chart, SIZE cell);

/// That a legend above or below keeps from the chart.
int LegendDistance(const BaseGrph& chart);
/// Where a legend above or below the chart ends, on the side of the chart.
int LegendEdge(const BaseGrph& chart);
