#pragma once

#include "xy/core/BaseGrph.h"

/// Finds what the data cover. Data may be divided by a power of ten on the way, and hosts read the limits in
/// their settings. False (with the debug message) when nothing can be drawn.
bool findDataExtents(BaseGrph& chart);
/// A limit of the limit zones in the units that the data are drawn in.
double limitOnAxis(const BaseGrph& chart, double limit);
