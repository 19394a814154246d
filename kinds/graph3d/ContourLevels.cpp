#include "kinds/graph3d/ContourLevels.h"

#include "kinds/graph3d/AxisTexts.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int MOST_LEVELS = 1026;
/// Part of an interval by which heights may miss their level: data are often floats.
constexpr double ROUNDING = 3e-5;

/// Where a quantity reaches a value on the way from the lower to the higher corner. Areas that share this
/// edge get the very same point.
template <class Quantity>
ContourCorner crossing(const ContourCorner& a, const ContourCorner& b, Quantity quantity, double value)
{
    const ContourCorner& low = quantity(a) < quantity(b) ? a : b;
    const ContourCorner& high = quantity(a) < quantity(b) ? b : a;
    const double part = (value - quantity(low)) / (quantity(high) - quantity(low));
    return {between(low.place, high.place, part), low.height + (high.height - low.height) * part};
}

template <class Quantity>
ContourArea areaFrom(const ContourArea& area, Quantity quantity, double least)
{
    ContourArea kept;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const ContourCorner& corner = area[i];
        const ContourCorner& next = area[(i + 1) % area.size()];
        const bool isKept = quantity(corner) >= least;
        if (isKept)
            kept.push_back(corner);
        if (isKept != (quantity(next) >= least))
            kept.push_back(crossing(corner, next, quantity, least));
    }
    return kept;
}

double heightOf(const ContourCorner& corner)
{
    return corner.height;
}

} // namespace

ContourLevels::ContourLevels(const SGraph3D& chart) : m_chart(chart)
{
    const SpaceAxis& axis = chart.spaceAxes[SpaceDirection::Y];
    const double wanted = chart.dContourInterval;
    m_step = wanted > 0 && std::isfinite(wanted) ? wanted : axis.dLabelStep;
    m_first = axis.data.dMin;
    if (!chart.nStepsFromMinimum) {
        const double steps = m_first / m_step;
        const bool isWhole = std::abs(steps - std::round(steps)) < 1e-9;
        // Below a negative minimum lies a whole band, whatever its place in the interval.
        m_first = m_step * (isWhole ? std::round(steps) - (m_first < 0 ? 1 : 0) : std::floor(steps));
    }
    double last = axis.data.dMax;
    const int limits = chart.nContourManualLimits;
    if (limits == 1 || limits == 3)
        m_first = chart.dContourManualMin;
    if (limits == 2 || limits == 3)
        last = chart.dContourManualMax;
    const double levels = std::floor((last - m_first) / m_step + ROUNDING) + 1;
    m_count = std::clamp(ToInt(levels), 1, MOST_LEVELS);
}

COLORREF ContourLevels::color(int band) const
{
    return (m_chart.nActiveViewingStyle <= 0 ? m_chart.dwaSubsetColors : m_chart.dwaMonoSubsetColors)
        .GetAtSafe(band);
}

std::string ContourLevels::text(int band) const
{
    return spaceLabel(m_chart, SpaceDirection::Y, (*this)[band], m_step);
}

int ContourLevels::bandOf(double height) const
{
    return std::clamp(ToInt(std::floor((height - m_first) / m_step + ROUNDING)), -1, m_count - 1);
}

double ContourLevels::snapped(double height) const
{
    const double steps = std::round((height - m_first) / m_step);
    const double level = m_first + steps * m_step;
    return std::abs(height - level) < ROUNDING * m_step ? level : height;
}

ContourArea areaAbove(const ContourArea& area, double level)
{
    return areaFrom(area, heightOf, level);
}

ContourArea areaBeside(const ContourArea& area, double Place::*axis, double plane, int sense)
{
    return areaFrom(
        area, [&](const ContourCorner& corner) { return sense * (corner.place.*axis); }, sense * plane);
}

ContourArea withLevels(const ContourArea& area, const ContourLevels& levels)
{
    ContourArea result;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const ContourCorner& corner = area[i];
        const ContourCorner& next = area[(i + 1) % area.size()];
        result.push_back(corner);
        const bool rises = corner.height < next.height;
        const auto [low, high] = std::minmax(corner.height, next.height);
        const int first = levels.bandOf(low) + 1;
        const int last = levels.bandOf(high);
        for (int i = first; i <= last; ++i) {
            const int band = rises ? i : first + last - i;
            if (levels[band] <= low || levels[band] >= high)
                continue;
            ContourCorner cut = crossing(corner, next, heightOf, levels[band]);
            cut.height = levels[band];
            result.push_back(cut);
        }
    }
    return result;
}
