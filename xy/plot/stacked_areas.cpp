#include "dvmethods.h"
#include "xy/plot/AreaShape.h"
#include "xy/plot/CoveredStacks.h"
#include "xy/plot/FineLine.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/plot/SeriesMarks.h"

#include <cmath>
#include <optional>
#include <ranges>

namespace {

/// How many shadows deep solid stacks are.
constexpr int DEPTH = 4;

/// A data point on its stack.
struct StackedPoint {
    /// Stands where its own value ends
    PlottedPoint plotted;
    /// Where the stack now ends on both sides of the zero line
    PointF above;
    PointF below;
    double value;

    /// Of its own value
    PointF end() const { return value < 0 ? below : above; }
};

/// Puts subsets on top of each other, point by point: positive values above the zero line, negative ones
/// below it.
class Stack {
public:
    Stack(const BaseGrph& chart, const PlotCall& call)
        : m_chart(chart),
          m_call(call),
          m_points(chart, call),
          m_above(static_cast<std::size_t>(m_points.count())),
          m_below(m_above.size())
    {}

    template <class Visit>
    void add(const Series& series, Visit visit)
    {
        const SeriesPoints points(m_chart, m_call, series);
        const ScaleMapping& y = points.mapping.y;
        const bool horizontal = points.mapping.horizontal;
        const double zero = y(0);
        points.each([&](const PlottedPoint& point) {
            const auto i = static_cast<std::size_t>(point.place - m_points.first);
            const double value = shownValue(point);
            (value < 0 ? m_below : m_above)[i] += value * std::abs(y.dUnits);
            const double along = points.mapping.x(point.x);
            const auto endOf = [&](double length) {
                const double up = zero + (horizontal ? length : -length);
                return horizontal ? PointF{up, along} : PointF{along, up};
            };
            StackedPoint stacked{point, endOf(m_above[i]), endOf(m_below[i]), value};
            stacked.plotted.at = nearestUnits(stacked.end());
            visit(stacked);
        });
    }

private:
    double shownValue(const PlottedPoint& point) const
    {
        if (!m_chart.m_nStackedPercent)
            return point.y;
        const auto i = static_cast<std::size_t>(point.point);
        const double total = i < m_chart.m_pStackedTotals.size() ? m_chart.m_pStackedTotals[i] : 0;
        return total > 0 ? point.y / total * 100 : 0;
    }

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    const PointsInView m_points;
    // In canvas units: subsets on the right axis have another scale.
    std::vector<double> m_above;
    std::vector<double> m_below;
};

/// The areas of one subset on both sides of the zero line.
class StackedArea {
public:
    StackedArea(const Series& series, const PlotMapping& mapping, Stack& stack,
        const std::optional<CoveredStacks>& covered)
        : series(series),
          m_above(mapping.y.zeroPlace(), mapping.horizontal),
          m_below(m_above),
          m_ends(m_above)
    {
        const auto add = [](AreaShape& shape, LineFollower& line, PointF place) {
            line.goTo(place, [&](PointF corner) { shape.add(nearestUnits(corner)); });
        };
        LineFollower above, below, ends;
        stack.add(series, [&](const StackedPoint& point) {
            if (covered && (*covered)[point.plotted.place])
                return;
            add(m_above, above, point.above);
            add(m_below, below, point.below);
            add(m_ends, ends, point.end());
            m_hasPositive |= point.value > 0;
            m_hasNegative |= point.value < 0;
        });
        for (AreaShape* shape : {&m_above, &m_below, &m_ends})
            shape->close();
    }

    /// Null where the subset has no such values.
    const AreaShape* above() const { return m_hasPositive ? &m_above : nullptr; }
    const AreaShape* below() const { return m_hasNegative ? &m_below : nullptr; }
    /// Between the ends of its own values, on whichever side they are.
    const AreaShape& ends() const { return m_ends; }

    const Series series;

private:
    AreaShape m_above;
    AreaShape m_below;
    AreaShape m_ends;
    bool m_hasPositive = false;
    bool m_hasNegative = false;
};

/// From the outermost to the innermost: each covers what the one further out has in common with it.
void drawSide(AreaPainter& painter, const std::vector<StackedArea>& areas,
    const AreaShape* (StackedArea::*side)() const)
{
    bool insideStack = false;
    for (const StackedArea& area : areas | std::views::reverse)
        if (const AreaShape* shape = (area.*side)()) {
            painter.draw(*shape, area.series, insideStack);
            insideStack = true;
        }
}

bool isStackedArea(int code)
{
    const int method = methodOf(code);
    return method == DVGPM_AREASTACKED || method == DVGPM_AREASTACKEDPCT;
}

/// Subsets with methods of their own are drawn together, when it is the turn of the last one.
std::vector<Series> stackedSeries(const BaseGrph& chart, const PlotCall& call)
{
    if (call.entry == PlotCall::ALL_ENTRIES)
        return seriesOf(chart, call);
    const NCUIntArray& subsets = chart.m_naVisibleSubsetsOfAxis[call.position];
    std::vector<Series> stacked;
    int last = 0;
    for (int entry = 0; entry < subsets.GetSize(); ++entry) {
        if (!isStackedArea(chart.naSubsetPlottingMethods.GetAtSafe(subsets[entry])))
            continue;
        PlotCall single = call;
        single.entry = last = entry;
        const std::vector<Series> found = seriesOf(chart, single);
        stacked.insert(stacked.end(), found.begin(), found.end());
    }
    return call.entry == last ? stacked : std::vector<Series>();
}

/// Where their stacks have grown to.
void markPoints(const BaseGrph& chart, const PlotCall& call, const std::vector<Series>& drawn, Canvas& canvas)
{
    PointMarker marker(chart, canvas);
    DataHotSpots spots(chart, call, canvas);
    if (!marker.isWanted() && !spots.areWanted())
        return;
    Stack stack(chart, call);
    for (const Series& series : drawn) {
        if (chart.nPlottingStopped)
            return;
        if (marker.isWanted())
            marker.begin(series);
        stack.add(series, [&](const StackedPoint& point) {
            spots.add(point.plotted, series.subset);
            if (marker.isWanted())
                marker.add(point.plotted);
        });
        marker.finish();
    }
}

} // namespace

int plotStackedAreas(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    // Only one axis of a chart has room for sums.
    if (chart.numberAt(call.position) != chart.m_nCurrentAxis)
        return plotAreas(chart, call, canvas);
    const std::vector<Series> drawn = stackedSeries(chart, call);
    std::vector<StackedArea> areas;
    areas.reserve(drawn.size());
    Stack stack(chart, call);
    std::optional<CoveredStacks> covered;
    if (chart.m_nStackedPercent && !drawn.empty())
        covered.emplace(chart, drawn, [mapping = drawn.front().mapping(chart, call)](int place) {
            return ScaleMapping::nearest(mapping.x(place + 1.0));
        });
    for (const Series& series : drawn) {
        if (chart.nPlottingStopped)
            return 1;
        areas.emplace_back(series, series.mapping(chart, call), stack, covered);
    }
    const auto points = static_cast<std::size_t>(chart.visiblePoints.GetSize());
    const bool solid = chart.nActiveDataShadows == SHADOWS_3D && fewEnoughFor3D(chart, points);
    AreaPainter painter(chart, solid ? DEPTH : 0, canvas);
    drawSide(painter, areas, &StackedArea::below);
    drawSide(painter, areas, &StackedArea::above);
    std::vector<AreaEdge> edges;
    for (const StackedArea& area : areas)
        edges.push_back(painter.edgeOf(area.ends(), area.series));
    drawEdgeSigns(chart, edges, canvas);
    markPoints(chart, call, drawn, canvas);
    return 1;
}
