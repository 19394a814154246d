#pragma once

#include "xy/decor/AxisPainter.h"
#include "xy/scaling/DateTexts.h"
#include "xy/scaling/DateUnits.h"

/// A date axis along the bottom edge, or at the top when the x axes are swapped, with labels of that size.
AxisLook dateAxisLook(const BaseGrph& chart, SIZE cell, bool upright);

/// A category graph can name days, months and years in a row above its data.
bool hasDateCaptions(const BaseGrph& chart);
/// That row, below the legend and the tables in the plotting area.
RECT dateCaptionRow(const BaseGrph& chart);

/// With blanks between those that are not empty.
std::string joinTexts(std::initializer_list<std::string> parts);

/// Writes beyond the labels of that unit what the first one leaves open. Years speak for themselves.
void drawDateContext(const BaseGrph& chart, Canvas& canvas, HDC dc, SIZE cell, DateUnit unit,
    const DVDATE& date, std::string_view firstLabel);
