#pragma once

#include "entity/Settings.h"

#include <algorithm>
#include <climits>
#include <cstdint>

/// Where the value of a subset and a point lies. Hosts may count both without measure before they have data.
inline int cellIndex(const EntitySettings& chart, int subset, int point)
{
    const std::int64_t cell = chart.nSubsetMajor ? std::int64_t{subset} * chart.nPoints + point
                                                 : std::int64_t{point} * chart.nSubsets + subset;
    return static_cast<int>(std::min<std::int64_t>(cell, INT_MAX));
}
