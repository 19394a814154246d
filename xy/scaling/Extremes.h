#pragma once

#include "xy/core/DataMatrix.h"

#include <algorithm>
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

/// Of a subset's points from `first` up to `end`.
template <class Value>
Extremes extremesOf(const DataRow<Value>& row, int first, int end, double null)
{
    end = std::min(end, row.count);
    if (first >= end)
        return {};
    if (row.stride == 1)
        return extremesOf(
            row.together().subspan(static_cast<std::size_t>(first), static_cast<std::size_t>(end - first)),
            null);
    Extremes found;
    for (int p = first; p < end; ++p)
        if (const double value = row[p]; value != null && std::isfinite(value))
            found.take(value);
    return found;
}

/// The same, with the zeros that cells read as when they were never filled.
inline Extremes extremesOf(const DataCells& cells, int subset, int first, int end, double null)
{
    return cells.withRow(subset, [&](const auto& row) {
        if (end <= row.count)
            return extremesOf(row, first, end, null);
        Extremes found = extremesOf(row, first, end, null);
        found.take(0);
        return found;
    });
}
