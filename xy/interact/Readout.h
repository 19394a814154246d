#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

/// Writes values into an upper corner of the window, over what stood there before.
void drawReadout(BaseGrph& chart, HDC dc, const std::string& text, bool atRight = false);
/// Brings back the picture below them.
void eraseReadout(BaseGrph& chart, bool atRight = false);
/// The values under the mouse. False when it is not among the data.
bool drawMouseValues(BaseGrph& chart, HDC dc);
