#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/scaling/Extremes.h"

#include <array>
#include <vector>

/// Some value is negative in what a stacked method shows or would show on an axis. Where subsets have methods
/// of their own, that is those which are stacked, and the one in question.
bool hasNegativeInStacks(const BaseGrph& chart, AxisNumber axis, int subset = -1);

/// The axis whose subsets are stacked. False when none is, or the chart has x values of its own.
bool findStackedAxis(const BaseGrph& chart, AxisNumber& axis);

/// The subset is drawn as its share of the whole, in percent.
bool showsShares(const BaseGrph& chart, int subset);
/// What a value is of the stack at its point, in percent.
double shareOfStack(const BaseGrph& chart, int point, double value);

/// How high the stacks of a chart are, positive and negative values apart. The totals are the sums of the
/// magnitudes at each point, those of both sides together; there are none for a chart without stacks.
struct StackedSums {
    StackedSums(const BaseGrph& chart, std::vector<double>& totals);

    AxisNumber axis = FIRST_AXIS;
    /// On the left and right side of the axis
    std::array<Extremes, 2> sides{{{0, 0}, {0, 0}}};
};
