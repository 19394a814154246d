#pragma once

#include "xy/scales/PolynomialFit.h"

#include <array>
#include <span>
#include <vector>

/// A curve without corners through all given points. Each part of it follows from the few points around it
/// alone: what lies far away costs nothing and changes nothing.
class SmoothCurve {
public:
    /// Points at an x that was already there are left out; the others are brought in order.
    explicit SmoothCurve(std::vector<DataPlace> points);

    std::span<const DataPlace> points() const { return m_points; }

    /// The curve between two neighboring points.
    class Part {
    public:
        double operator()(double x) const;

    private:
        friend class SmoothCurve;
        DataPlace m_start{};
        double m_slope = 0, m_square = 0, m_cube = 0;
    };
    /// The part that begins at a point, which must not be the last.
    Part from(std::size_t point) const;

private:
    std::vector<DataPlace> m_points;
};
