#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

/// Writes values into the upper left corner of the window, over what stood there before.
void drawReadout(BaseGrph& chart, HDC dc, const std::string& text);
