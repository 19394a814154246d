#pragma once

#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/AxisControls.h"

#include <optional>

/// What each axis shows in this picture. False when an axis shows nothing. The scales are the chart's own.
bool chooseRanges(const BaseGrph& chart, XYScales& scales);
/// What one side of the axis with stacks shows while it is not zoomed. None: there are no stacks on that
/// side.
std::optional<AxisRange> rangeOfStacks(const XYScales& scales, const StackedSides& stacks, AxisSide side);
/// Whether the axes show what users have chosen with a zoom box.
bool showsZoomBox(const BaseGrph& chart);
/// Tells hosts what the x axes show unless they are zoomed: bars need more room than their points.
void publishXRanges(const BaseGrph& chart, GraphSettings& graph, PerAxis<AxisSettings>& axes);
/// Rescaled data are single-precision numbers: a closer zoom would show their rounding.
void keepZoomWide(const BaseGrph& chart, GraphSettings& graph, PerAxis<AxisSettings>& axes);
