#pragma once

#include "base/AxisIndex.h"

#include <array>
#include <cstddef>

/// The values that one axis shows.
enum class ScaledData { X, TopX, Y, RightY };
constexpr bool isX(ScaledData values)
{
    return values == ScaledData::X || values == ScaledData::TopX;
}

/// One of the axes that data are drawn against. X axes need no number.
struct DataAxis {
    ScaledData values;
    AxisNumber number = FIRST_AXIS;

    bool operator==(const DataAxis&) const = default;
};

/// Both x axes, or both sides of all y axes.
template <class Each>
void forEachAxis(bool x, Each each)
{
    if (x) {
        each(DataAxis{ScaledData::X});
        each(DataAxis{ScaledData::TopX});
        return;
    }
    for (int a = 0; a < MAX_AXES; ++a) {
        each(DataAxis{ScaledData::Y, AxisNumber{a}});
        each(DataAxis{ScaledData::RightY, AxisNumber{a}});
    }
}

/// An entry for each axis.
template <class Value>
class PerDataAxis {
public:
    Value& operator[](DataAxis axis) { return m_values[sideOf(axis)][axis.number]; }
    const Value& operator[](DataAxis axis) const { return m_values[sideOf(axis)][axis.number]; }

private:
    static std::size_t sideOf(DataAxis axis) { return static_cast<std::size_t>(axis.values); }
    std::array<PerAxis<Value>, 4> m_values;
};
