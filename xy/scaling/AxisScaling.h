#pragma once

#include "xy/scaling/AxisControls.h"

// Steps and label formats of the axes. They need the ranges and lengths, which `scales`, the chart's own,
// hold.

void chooseSteps(const BaseGrph& chart, XYScales& scales);
// The same for one axis, for a layout that needs its labels first.
void chooseYSteps(const BaseGrph& chart, XYScales& scales, AxisPosition position, AxisSide side);
/// Of contours, which need no length.
void chooseZSteps(const BaseGrph& chart, AxisScale& zAxis);
/// Hosts read the steps that were chosen in the settings that they could fix them with.
void publishSteps(const BaseGrph& chart, GraphSettings& graph, PerAxis<AxisSettings>& axes);
