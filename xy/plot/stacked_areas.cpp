#include "xy/plot/AreaShape.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/plot/SeriesMarks.h"

#include <cmath>
#include <ranges>

namespace {

/// How many shadows deep solid stacks are.
constexpr int DEPTH = 4;

/// A data point on its stack. Lengths are in canvas units, signed as values are.
struct StackedPoint {
    /// Stands where its own value ends
    PlottedPoint plotted;
    /// What the stack had reached above and below the zero line before
    double above;
    double below;
    double length;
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
        const PlotMapping& mapping = points.mapping;
        points.each([&](const PlottedPoint& point) {
            const auto i = static_cast<std::size_t>(point.place - m_points.first);
            const double length = shownValue(point) * std::abs(mapping.y.dUnits);
            StackedPoint stacked{point, m_above[i], m_below[i], length};
            double& reached = length < 0 ? m_below[i] : m_above[i];
            reached += length;
            stacked.plotted.at = placeOf(mapping, point.place, reached);
            visit(stacked);
        });
    }

    /// Where the stack at a place among the points in view has that length.
    static POINT placeOf(const PlotMapping& mapping, int place, double length)
    {
        const int along = mapping.x.place(place + 1.0);
        const int up = ScaleMapping::nearest(mapping.y(0) + (mapping.horizontal ? length : -length));
        return mapping.horizontal ? POINT{up, along} : POINT{along, up};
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
    std::vector<double> m_above;
    std::vector<double> m_below;
};

/// The areas of one subset on both sides of the zero line.
class StackedArea {
public:
    StackedArea(const BaseGrph& chart, const PlotCall& call, const Series& series, Stack& stack)
        : series(series),
          m_mapping(series.mapping(chart, call)),
          m_above(m_mapping.y.zeroPlace(), m_mapping.horizontal),
          m_below(m_above),
          m_ends(m_above)
    {
        stack.add(series, [&](const StackedPoint& point) {
            const int place = point.plotted.place;
            m_above.add(Stack::placeOf(m_mapping, place, point.above + std::max(point.length, 0.0)));
            m_below.add(Stack::placeOf(m_mapping, place, point.below + std::min(point.length, 0.0)));
            m_ends.add(point.plotted.at);
            m_hasPositive |= point.length > 0;
            m_hasNegative |= point.length < 0;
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
    const PlotMapping m_mapping;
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
std::vector<Series> stackedSeries(BaseGrph& chart, const PlotCall& call)
{
    if (call.entry == PlotCall::ALL_ENTRIES)
        return seriesOf(chart, call, Distinction::Shade);
    const NCUIntArray& subsets = chart.m_naVisibleSubsetsOfAxis[call.position];
    std::vector<Series> stacked;
    int last = 0;
    for (int entry = 0; entry < subsets.GetSize(); ++entry) {
        if (!isStackedArea(chart.naSubsetPlottingMethods.GetAtSafe(subsets[entry])))
            continue;
        PlotCall single = call;
        single.entry = last = entry;
        chart.nColorCycle = 0;
        const std::vector<Series> found = seriesOf(chart, single, Distinction::Shade);
        stacked.insert(stacked.end(), found.begin(), found.end());
    }
    return call.entry == last ? stacked : std::vector<Series>();
}

void markPoints(BaseGrph& chart, const PlotCall& call, const std::vector<Series>& drawn)
{
    PointMarker marker(chart, chart.target(Layer::Data));
    if (!marker.isWanted())
        return;
    Stack stack(chart, call);
    for (const Series& series : drawn) {
        if (chart.nPlottingStopped)
            return;
        marker.begin(series);
        stack.add(series, [&](const StackedPoint& point) { marker.add(point.plotted); });
    }
}

} // namespace

int plotStackedAreas(BaseGrph& chart, const PlotCall& call)
{
    // Only one axis of a chart has room for sums.
    if (chart.numberAt(call.position) != chart.m_nCurrentAxis)
        return plotAreas(chart, call);
    const std::vector<Series> drawn = stackedSeries(chart, call);
    std::vector<StackedArea> areas;
    areas.reserve(drawn.size());
    Stack stack(chart, call);
    for (const Series& series : drawn) {
        if (chart.nPlottingStopped)
            return 1;
        areas.emplace_back(chart, call, series, stack);
    }
    const auto points = static_cast<std::size_t>(chart.m_pVisiblePoints->GetSize());
    const bool solid = chart.nActiveDataShadows == SHADOWS_3D && fewEnoughFor3D(chart, points);
    AreaPainter painter(chart, chart.target(Layer::Data), solid ? DEPTH : 0);
    drawSide(painter, areas, &StackedArea::below);
    drawSide(painter, areas, &StackedArea::above);
    std::vector<AreaEdge> edges;
    for (const StackedArea& area : areas)
        edges.push_back(painter.edgeOf(area.ends(), area.series));
    drawEdgeSigns(chart, edges);
    markPoints(chart, call, drawn);
    return 1;
}
