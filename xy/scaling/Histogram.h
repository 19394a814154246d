#pragma once

#include "xy/core/BaseGrph.h"

/// Counts how many values in view fall into each bin.
void countHistogram(const BaseGrph& chart, XYScales& scales);
/// Subsets go by their place among those in view.
double histogramCount(const BaseGrph& chart, int place, int bin);
