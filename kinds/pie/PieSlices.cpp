#include "kinds/pie/PieSlices.h"

#include "kinds/pie/PieChart.h"

#include <algorithm>
#include <numbers>
#include <numeric>

namespace {

constexpr double FULL_CIRCLE = 2 * std::numbers::pi;
/// Even the smallest slice can be seen.
constexpr double LEAST_SWEEP = 0.009;
/// A slice of exactly N percent belongs to the group of N percent and under.
constexpr double PERCENT_WITH_TOLERANCE = 3.60001 / 360;

} // namespace

void PieSlices::Compute(const PieChart& chart)
{
    drawn.clear();
    folded.clear();
    hasGroup = false;

    const int subset = chart.shownSubset() - 1;
    std::vector<int> points;
    std::vector<double> values;
    for (const int point : chart.chartedSlices()) {
        // A stored choice of slices may name points that are gone.
        if (point < 0 || point >= chart.nPoints)
            continue;
        points.push_back(point);
        values.push_back(chart.faXData.GetAtSafe(chart.cellOf(subset, point)));
    }
    total = std::accumulate(values.begin(), values.end(), 0.0);
    if (!(total > 0))
        return;
    chooseGroup(values, chart.nActiveGroupPercentage);
    for (std::size_t i = 0; i < points.size(); ++i)
        if (m_isFolded[i])
            folded.push_back(points[i]);
    assignColors(chart, points, values);
    assignAngles(chart.nFirstSliceAngle);
}

PieSlices PieSlices::SpreadEvenly(int firstAngle) const
{
    PieSlices even = *this;
    for (PieSlice& slice : even.drawn) {
        slice.share = 1.0 / static_cast<double>(drawn.size());
        slice.value = total * slice.share;
    }
    even.assignAngles(firstAngle);
    return even;
}

void PieSlices::chooseGroup(const std::vector<double>& values, int percent)
{
    const auto isEmpty = [](double value) { return value == 0; };
    const auto isSmall = [&](double value) { return value / total <= percent * PERCENT_WITH_TOLERANCE; };
    const auto small = std::count_if(values.begin(), values.end(), isSmall);
    const auto empty = std::count_if(values.begin(), values.end(), isEmpty);
    // One small slice alone is drawn as itself, and nothing but empty ones makes no group.
    hasGroup = small > 1 && small > empty;
    m_isFolded.assign(values.size(), false);
    std::transform(values.begin(), values.end(), m_isFolded.begin(),
        [&](double value) { return hasGroup ? isSmall(value) : isEmpty(value); });
}

void PieSlices::assignColors(
    const PieChart& chart, const std::vector<int>& points, const std::vector<double>& values)
{
    int color = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const bool closesWithGroup = hasGroup && i + 1 == points.size();
        if (m_isFolded[i]) {
            // In color each point keeps its own color, whoever is folded away before it.
            if (chart.nActiveViewingStyle == 0 && !closesWithGroup)
                nextSubsetColor(chart, color);
        } else {
            drawn.push_back({.point = points[i],
                .isExploded = chart.isExploded(points[i]),
                .value = values[i],
                .share = values[i] / total,
                .color = nextSubsetColor(chart, color),
                .hatch = chart.naSubsetHatches.GetAtSafe(points[i])});
        }
        if (closesWithGroup) {
            const double shown = std::accumulate(drawn.begin(), drawn.end(), 0.0,
                [](double sum, const PieSlice& slice) { return sum + slice.value; });
            drawn.push_back({.point = points[i],
                .isGroup = true,
                .value = total - shown,
                .share = 1 - shown / total,
                .color = nextSubsetColor(chart, color),
                .hatch = chart.naSubsetHatches.GetAtSafe(points[i])});
        }
    }
    // The last slice touches the first one.
    if (drawn.size() > 1 && drawn.back().color == drawn.front().color)
        drawn.back().color = nextSubsetColor(chart, color);
}

void PieSlices::assignAngles(int firstAngle)
{
    const double first = firstAngle / -360.0 * FULL_CIRCLE;
    double swept = 0;
    for (PieSlice& slice : drawn) {
        slice.start = first - swept;
        swept += std::max(slice.share * FULL_CIRCLE, LEAST_SWEEP);
        slice.end = first - swept;
    }
    // Slivers were widened, so all give way for the circle to close.
    const double shrink = FULL_CIRCLE / swept;
    for (PieSlice& slice : drawn) {
        slice.start = first + (slice.start - first) * shrink;
        slice.end = first + (slice.end - first) * shrink;
    }
}
