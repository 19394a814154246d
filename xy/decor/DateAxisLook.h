#pragma once

#include "xy/decor/AxisPainter.h"
#include "xy/scaling/DateTexts.h"
#include "xy/scaling/DateUnits.h"

/// A date axis along the bottom edge, or at the top when the x axes are swapped, with labels of that size.
AxisLook dateAxisLook(const BaseGrph& chart, SIZE cell, bool upright);

/// With blanks between those that are not empty.
std::string joinTexts(std::initializer_list<std::string> parts);

/// Writes beyond the labels of that unit what the first one leaves open. Years speak for themselves.
void drawDateContext(const BaseGrph& chart, Canvas& canvas, HDC dc, SIZE cell, DateUnit unit,
    const DVDATE& date, std::string_view firstLabel);
