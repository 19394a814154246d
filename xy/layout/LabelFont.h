#pragma once

#include "xy/core/BaseGrph.h"

#include <string_view>

/// A length that settings ask for. Beyond the size of the picture more makes no difference.
int lengthInPicture(const BaseGrph& chart, double units);

/// Cell of the labels, as a factor of the base text.
SIZE scaledCell(const BaseGrph& chart, double scale);
/// That of axis labels
SIZE labelCell(const BaseGrph& chart);
/// Width of a text in the label font in force, with that many more characters.
int measureLabel(const BaseGrph& chart, SIZE cell, std::string_view text, int extra = 0);
