#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

/// A data value in a text export: with the decimals that the chart shows, or all digits that the data have in
/// the precision that they are stored in. The power is what exponents have divided it by.
std::string exportedValue(
    const BaseGrph& chart, const TextExportRequest& request, double value, bool isDouble, int power = 0);
