#pragma once

#include "xy/core/BaseGrph.h"

/// The values that one axis shows.
enum class ScaledData { X, TopX, Y, RightY };

/// Multiplies the stored values of an axis; missing ones stay as they are. X axes need no number.
void scaleData(BaseGrph& chart, ScaledData what, AxisNumber axis, float factor);
