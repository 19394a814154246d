#pragma once

#include "xy/core/BaseGrph.h"

#include <string_view>

/// A length that settings ask for. Beyond the size of the picture more makes no difference.
int LengthInPicture(const BaseGrph& chart, double units);

/// Cell of the labels, as a factor of the base text.
SIZE ScaledCell(const BaseGrph& chart, double scale);
/// That of axis labels
SIZE LabelCell(const BaseGrph& chart);
/// Width of a text in the label font in force, with that many more characters.
int MeasureLabel(const BaseGrph& chart, SIZE cell, std::string_view text, int extra = 0);
