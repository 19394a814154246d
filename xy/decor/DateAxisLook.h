#pragma once

#include "xy/decor/AxisPainter.h"
#include "xy/scaling/DateUnits.h"

/// A date axis along the bottom edge, with labels of that size.
AxisLook DateAxisLook(const BaseGrph& chart, SIZE cell, bool upright);

// The parts of a date that stand beside a label or in a caption; empty when the host does not want them.
std::string MonthText(BaseGrph& chart, const DVDATE& date);
std::string YearText(BaseGrph& chart, const DVDATE& date);
/// With blanks between those that are not empty.
std::string JoinTexts(std::initializer_list<std::string> parts);

/// Writes below the labels of that unit what the first one leaves open. Years speak for themselves.
void DrawDateContext(
    BaseGrph& chart, HDC dc, SIZE cell, DateUnit unit, const DVDATE& date, std::string_view firstLabel);

/// Date axes write "am" and "pm" in small letters, from then on everywhere.
void LowerDayHalves(BaseGrph& chart);
