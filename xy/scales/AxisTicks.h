#pragma once

#include "xy/scales/AxisScale.h"

#include <vector>

/// So far from a multiple of the label step, as a share of it, a tick may be and have its label.
constexpr double LABEL_TOLERANCE = 0.04;

/// One tick of a linear axis.
struct AxisTick {
    double dValue = 0;    ///< as AxisScale::dMin
    double dDistance = 0; ///< from the start of the axis, in canvas units
    bool bLabeled = false;
};

/// The ticks of a linear axis, in ascending order: multiples of the tick step, or steps from the minimum on.
/// Where ticks would fall on the same canvas unit only the labeled ones are kept, one for each unit.
class AxisTicks {
public:
    AxisTicks(const AxisScale& scale, bool fromMinimum);

    auto begin() const { return m_ticks.begin(); }
    auto end() const { return m_ticks.end(); }

private:
    std::vector<AxisTick> m_ticks;
};
