#pragma once

#include "xy/core/BaseGrph.h"

/// Counts how many values in view fall into each bin.
void countHistogram(const BaseGrph& chart, XYScales& scales);
/// What stands between two bars; there is one bound more than bins.
std::string histogramBound(const BaseGrph& chart, int bound);
std::string longestHistogramBound(const BaseGrph& chart);
/// Subsets go by their place among those in view.
double histogramCount(const BaseGrph& chart, int place, int bin);
