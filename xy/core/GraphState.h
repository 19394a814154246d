#pragma once

#include "xy/core/BaseGrph.h"

#include <cstdint>

/// What older states of all graphs mean by not holding a setting.
void setDefaultsOfOldStates(BaseGrph& chart, std::uint32_t version);
/// Whether labels are offered depends on the host that runs, not on the one that stored the chart.
void offerNoLabels(BaseGrph& chart);
