#pragma once

#include "xy/scales/PolynomialFit.h"

#include <array>
#include <span>
#include <vector>

/// A curve without corners through all given points. Each part of it follows from the few points around it
/// alone: what lies far away costs nothing and changes nothing.
class SmoothCurve {
public:
    /// Brings points in order. Of those at one x the curve passes the first.
    explicit SmoothCurve(std::vector<DataPlace> points);

    std::span<const DataPlace> points() const { return m_points; }

    /// How far down and up the points reach that share an x
    struct Reach {
        double low, high;
    };
    Reach reachAt(std::size_t point) const
    {
        return m_reaches.empty() ? Reach{m_points[point].y, m_points[point].y} : m_reaches[point];
    }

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
    std::vector<Reach> m_reaches; ///< of all points, as soon as some share an x
};
