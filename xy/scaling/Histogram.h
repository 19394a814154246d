#pragma once

#include "xy/core/BaseGrph.h"

// Hosts and plotters read the counts of a histogram from the z values, in place of the host's own.

/// Counts the values in view, without showing the counts yet.
void countHistogram(const BaseGrph& chart, XYScales& scales);
/// The z values are the counts of a histogram, not what the host gave.
bool showsHistogramCounts(const BaseGrph& chart);
/// Puts the host's z values back in place of the counts.
void restoreZData(BaseGrph& chart);
