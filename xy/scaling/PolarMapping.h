#pragma once

#include "base/Angles.h"
#include "xy/core/BaseGrph.h"
#include "xy/scales/ScaleMapping.h"

#include <cmath>
#include <complex>
#include <numbers>

constexpr int POLAR_CHART = 0;
constexpr int SMITH_CHART = 1;
constexpr int STACKED_POLAR_CHART = 2;
constexpr int MIRRORED_SMITH_CHART = 3;

inline bool isSmithChart(const BaseGrph& chart)
{
    return chart.nObjectType == DVOT_PGRAPH &&
           (chart.nPolarMode == SMITH_CHART || chart.nPolarMode == MIRRORED_SMITH_CHART);
}

inline bool isStackedPolarChart(const BaseGrph& chart)
{
    return chart.nObjectType == DVOT_PGRAPH && chart.nPolarMode == STACKED_POLAR_CHART;
}

/// A place on the canvas before it is rounded.
struct ExactPlace {
    double x = 0;
    double y = 0;
};

/// The circle that a polar graph draws in.
struct PolarCircle {
    explicit PolarCircle(const RECT& area)
        : center{(area.left + area.right) / 2.0, (area.top + area.bottom) / 2.0}, radius(area.width() / 2.0)
    {}

    /// That far from the center, in a direction that counts counterclockwise from the right.
    ExactPlace at(double degrees, double distance) const
    {
        const double direction = inRadians(degrees);
        return {center.x + std::cos(direction) * distance, center.y - std::sin(direction) * distance};
    }

    ExactPlace center;
    double radius;
};

/// With pen and brush of the context.
inline void drawCircle(HDC dc, ExactPlace center, double radius)
{
    Ellipse(dc, ScaleMapping::nearest(center.x - radius), ScaleMapping::nearest(center.y - radius),
        ScaleMapping::nearest(center.x + radius) + 1, ScaleMapping::nearest(center.y + radius) + 1);
}

/// Where the values of one radius scale stand: at an angle and a distance from the center, or in a Smith
/// chart at a resistance and a reactance.
class PolarMapping {
public:
    PolarMapping(const BaseGrph& chart, const AxisScale& scale)
        : radii{0, scale.dPixelsPerUnit, scale.dMin, scale.dMax, scale.bLog != 0},
          m_circle(chart.m_rcPolarArea),
          m_smith(isSmithChart(chart)),
          m_mirrored(chart.nPolarMode == MIRRORED_SMITH_CHART),
          m_startAngle(chart.nStartAngle),
          m_clockwise(chart.nXAxisNegated != 0)
    {}

    /// The direction in which an angle lies.
    double directionOf(double angle) const { return m_startAngle + (m_clockwise ? -angle : angle); }
    bool hasPlaceFor(double x, double y) const { return m_smith ? x >= 0 : radii.hasPlaceFor(y); }
    /// From the center, where all values below the first radius stand. Only where that is 0 do negative ones
    /// stand on the opposite side, as in mathematics.
    double distanceOf(double y) const
    {
        const bool opposite = !radii.bLog && radii.dMin == 0;
        return opposite ? radii(y) : std::max(radii(y), 0.0);
    }

    ExactPlace at(double x, double y) const
    {
        if (!m_smith)
            return m_circle.at(directionOf(x), distanceOf(y));
        const std::complex impedance{x, y};
        return atReflection((impedance - 1.0) / (impedance + 1.0));
    }
    /// A Smith chart shows reflection coefficients: the circle is where they are 1.
    ExactPlace atReflection(std::complex<double> reflection) const
    {
        const double radius = m_mirrored ? -m_circle.radius : m_circle.radius;
        return {
            m_circle.center.x + reflection.real() * radius, m_circle.center.y - reflection.imag() * radius};
    }

    POINT center() const
    {
        return {ScaleMapping::nearest(m_circle.center.x), ScaleMapping::nearest(m_circle.center.y)};
    }

    /// Distances from the center
    const ScaleMapping radii;

private:
    PolarCircle m_circle;
    bool m_smith;
    bool m_mirrored;
    double m_startAngle;
    bool m_clockwise;
};
