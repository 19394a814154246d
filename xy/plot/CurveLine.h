#pragma once

#include "xy/plot/SeriesLine.h"

#include <utility>
#include <vector>

/// Collects the line that draws a curve.
class CurveLine {
public:
    /// The next place along the x axis, and its height.
    void add(double along, double up)
    {
        if (m_places.empty() || m_places.back().x < along)
            m_places.push_back({along, up});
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
