#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

/// A data value in a text export: with the decimals that the chart shows, or all digits that the data have.
std::string exportedValue(const BaseGrph& chart, const TextExportRequest& request, double value);
