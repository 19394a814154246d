#pragma once

#include "xy/scaling/AxisControls.h"
#include "xy/scaling/DataSurvey.h"

/// What each axis covers to show such data. False when nothing can be drawn. The scales are the chart's own.
bool chooseExtents(const BaseGrph& chart, const DataSurvey& survey, XYScales& scales);
/// Hosts read what was found in the settings of limits and exponents.
void publishExtents(const BaseGrph& chart, GraphSettings& graph, PerAxis<AxisSettings>& axes);
/// A limit of the limit zones in the units that the data are drawn in.
double limitOnAxis(const BaseGrph& chart, double limit);
