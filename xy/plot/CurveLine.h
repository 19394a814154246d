#pragma once

#include "xy/plot/SeriesLine.h"

#include <utility>
#include <vector>

/// Collects the line that draws a curve.
class CurveLine {
public:
    /// The next place along the x axis, and its height. It may be the same place, also where numbers tell
    /// that only nearly: a day ends where the next one begins.
    void add(double along, double up)
    {
        constexpr double SAME = 1e-3;
        if (m_places.empty() || m_places.back().x < along)
            m_places.push_back({along, up});
        else if (m_places.back().x - along < SAME && m_places.back().y != up)
            m_places.push_back({m_places.back().x, up});
    }
    SeriesLine finish(const BaseGrph& chart)
    {
        if (chart.bHorizontalBars)
            for (PointF& place : m_places)
                std::swap(place.x, place.y);
        return SeriesLine(std::move(m_places));
    }

private:
    std::vector<PointF> m_places;
};

/// The parts of the x axis in which curves are worked out.
int curveSteps(const BaseGrph& chart);
