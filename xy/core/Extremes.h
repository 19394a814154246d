#pragma once

#include "xy/core/DataMatrix.h"

#include <cmath>

/// Smallest and largest of some values.
struct Extremes {
    double min = INFINITY;
    double max = -INFINITY;

    bool any() const { return min <= max; }
    void take(double value)
    {
        min = value < min ? value : min;
        max = value > max ? value : max;
    }
    void take(const Extremes& other)
    {
        min = other.min < min ? other.min : min;
        max = other.max > max ? other.max : max;
    }
};

/// Of the values that lie together, leaving out `null` and what is no finite number. A million values take
/// as long as reading them.
Extremes extremesOf(std::span<const float> values, double null);
Extremes extremesOf(std::span<const double> values, double null);
