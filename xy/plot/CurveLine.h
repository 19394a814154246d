#pragma once

#include "xy/plot/SeriesLine.h"

#include <vector>

/// The line that draws a curve. Corners stand on whole canvas units, so they are set where the curve comes
/// close to one, and no more of them than it needs: at even distances they would make it waver.
class CurveLine {
public:
    /// The next place along the x axis, and its height.
    void add(double along, double up)
    {
        if (m_places.empty() || m_places.back().along < along)
            m_places.push_back({along, up});
    }
    SeriesLine finish(const BaseGrph& chart) const;

private:
    struct Place {
        double along;
        double up;
    };
    /// The last place that a straight line from `from` reaches without leaving the curve.
    std::size_t reachFrom(std::size_t from) const;
    std::size_t cornerAfter(std::size_t from) const;

    std::vector<Place> m_places;
};

/// The parts of the x axis in which curves are worked out.
int curveSteps(const BaseGrph& chart);
