#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// True for the methods that draw subsets on top of each other.
constexpr bool isStackedMethod(int method)
{
    return (method >= DVGPM_AREASTACKED && method <= DVGPM_BARSTACKEDPCT) || method == DVGPM_HORZBARSTACKED ||
           method == DVGPM_HORZBARSTACKEDPCT;
}

/// How high the stacks of a chart are, positive and negative values apart.
struct StackedSums {
    /// Empty when the chart cannot stack: x values, or stacked methods refused.
    explicit StackedSums(const BaseGrph& chart);

    /// The axis with the stacked method; the first when there is none
    AxisNumber axis = FIRST_AXIS;
    double min = 0;
    double max = 0;
    /// Sum of the magnitudes at each point
    std::vector<double> totals;
};
