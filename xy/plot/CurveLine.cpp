#include "xy/plot/CurveLine.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

/// How far the line may lie beside the curve, and above or below it, in canvas units.
constexpr double TOLERANCE = 0.1;
constexpr double UPRIGHT_TOLERANCE = 1;
/// A corner this close to a whole unit looks as good as one on it.
constexpr double GOOD = 0.1;

double fromWhole(double value)
{
    return std::abs(value - std::round(value));
}

} // namespace

std::size_t CurveLine::reachFrom(std::size_t from) const
{
    const Place& start = m_places[from];
    double lowest = -std::numeric_limits<double>::infinity();
    double highest = -lowest;
    std::size_t reached = from + 1;
    for (std::size_t i = from + 1; i < m_places.size(); ++i) {
        const double along = m_places[i].along - start.along;
        const double up = m_places[i].up - start.up;
        const double slope = up / along;
        if (i > from + 1 && (slope < lowest || slope > highest))
            break;
        reached = i;
        const double room = std::min(TOLERANCE * std::hypot(1, slope), UPRIGHT_TOLERANCE) / along;
        lowest = std::max(lowest, slope - room);
        highest = std::min(highest, slope + room);
    }
    return reached;
}

std::size_t CurveLine::cornerAfter(std::size_t from) const
{
    const std::size_t end = reachFrom(from);
    if (end + 1 >= m_places.size())
        return end;
    const auto distance = [&](std::size_t i) {
        const double run = m_places[i].along - m_places[from].along;
        const double rise = m_places[i].up - m_places[from].up;
        const double length = std::hypot(run, rise);
        return (std::abs(rise) * fromWhole(m_places[i].along) + std::abs(run) * fromWhole(m_places[i].up)) /
               length;
    };
    std::size_t best = end;
    for (std::size_t i = end; i > from + (end - from) / 2 && distance(best) > GOOD; --i)
        if (distance(i) < distance(best))
            best = i;
    return best;
}

SeriesLine CurveLine::finish(const BaseGrph& chart) const
{
    std::vector<POINT> corners;
    const auto addCorner = [&](const Place& place) {
        const int along = ScaleMapping::nearest(place.along);
        const int up = ScaleMapping::nearest(place.up);
        corners.push_back(chart.bHorizontalBars ? POINT{up, along} : POINT{along, up});
    };
    for (std::size_t i = 0; i < m_places.size(); i = cornerAfter(i)) {
        addCorner(m_places[i]);
        if (i + 1 == m_places.size())
            break;
    }
    return SeriesLine(thinned(chart, corners));
}

int curveSteps(const BaseGrph& chart)
{
    const int wanted = chart.nCurveDensity == 0 ? 200 : chart.nCurveDensity == 2 ? 800 : 400;
    return std::max(wanted, chart.nCanvasWidth);
}
