#include "kinds/graph3d/ContourLevels.h"

#include "kinds/graph3d/AxisTexts.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int MOST_LEVELS = 1026;

Place between(const Place& a, const Place& b, double part)
{
    return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part, a.z + (b.z - a.z) * part};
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
    const double levels = std::floor((last - m_first) / m_step + 1e-9) + 1;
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
    return std::clamp(ToInt(std::floor((height - m_first) / m_step + 1e-9)), -1, m_count - 1);
}

ContourArea areaAbove(const ContourArea& area, double level)
{
    ContourArea above;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const ContourCorner& corner = area[i];
        const ContourCorner& next = area[(i + 1) % area.size()];
        if (corner.height >= level)
            above.push_back(corner);
        if ((corner.height >= level) == (next.height >= level))
            continue;
        // Always from the lower end: areas that share this edge get the very same point.
        const ContourCorner& low = corner.height < next.height ? corner : next;
        const ContourCorner& high = corner.height < next.height ? next : corner;
        above.push_back(
            {between(low.place, high.place, (level - low.height) / (high.height - low.height)), level});
    }
    return above;
}
