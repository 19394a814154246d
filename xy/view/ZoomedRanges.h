#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// What a y axis shows while it is not zoomed.
AxisRange wholeYRange(const BaseGrph& chart, AxisNumber axis, AxisSide side);

/// The ranges of a zoomed view that one scroll bar moves together, each within the whole range of its axis.
/// Make a new one when the axes or their extents have changed.
class ZoomedRanges {
public:
    static constexpr int POSITIONS = 30000;

    static ZoomedRanges AlongX(BaseGrph& chart);
    static ZoomedRanges AlongY(BaseGrph& chart);

    /// Where the bar stands, from 0 to POSITIONS.
    int position() const;
    void moveTo(int position);
    /// How far the bar goes when the view moves by a part of itself; at least 1.
    int positionsFor(double part) const;

private:
    struct Range {
        double* min;
        double* max;
        AxisRange whole;
        double span() const { return *max - *min; }
        double slack() const { return whole.dMax - whole.dMin - span(); }
    };
    /// Leaves out what has no room to move.
    void add(double& min, double& max, AxisRange whole);
    int turned(int position) const { return m_fromTop ? POSITIONS - position : position; }

    std::vector<Range> m_ranges;
    /// The first position shows the highest values
    bool m_fromTop = false;
};
