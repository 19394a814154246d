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

/// Writes below the labels what the first one leaves open. Without a label that is the month and the year.
void DrawDateContext(BaseGrph& chart, HDC dc, SIZE cell, const DVDATE& date, std::optional<DateUnit> label);

/// Date axes write "am" and "pm" in small letters, from then on everywhere.
void LowerDayHalves(BaseGrph& chart);
