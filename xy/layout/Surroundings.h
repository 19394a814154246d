#pragma once

#include "xy/core/BaseGrph.h"

// What stands around the plotting area, as the last layout made room for it.

/// Tick marks, labels, titles and extra axes between the plotting area and the legend.
int RoomAbove(const BaseGrph& chart);
int RoomBelow(const BaseGrph& chart);
/// Distance that the labels of x axes keep from their axis, beside the tick marks.
int XLabelSpacing(const BaseGrph& chart);

/// Height of one extra x axis with its labels and title.
int ExtraXAxisRoom(const BaseGrph& chart, bool atTop);

/// Where a legend above or below the chart ends, on the side of the chart.
int LegendEdge(const BaseGrph& chart);
