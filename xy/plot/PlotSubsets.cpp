/*
 * Draws the subsets of all graphed axes, either completely or only a range of points over the
 * picture that is there. For each axis it sets a clip and hands the method of the axis, or those
 * of its subsets one by one, to `draw`, which looks up the plotter and calls it. When points are
 * drawn again, `draw` also starts lines early enough to join the old ones and sorts out hot spots
 * that are now double or out of place.
 */
#include "base/Debug.h"
#include "dvmethods.h"
#include "xy/core/BandClip.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/plot/SeriesLine.h"

#include <algorithm>
#include <climits>
#include <ranges>

namespace {

class SubsetsInView {
public:
    SubsetsInView(const BaseGrph& chart, Canvas& canvas) : m_chart(chart), m_canvas(canvas) {}
    /// Only these points, as far as the methods can draw them over the old picture.
    SubsetsInView(const BaseGrph& chart, int first, int end, Canvas& canvas)
        : m_chart(chart), m_canvas(canvas), m_first(first), m_end(end), m_updates(true)
    {}

    void plot()
    {
        const GdiStep step(m_canvas.gdi);
        // The flag is asked again before each axis and each entry, so a stop takes effect between
        // two plotters.
        for (int i = 0; i < m_chart.graphedAxisCount() && !m_chart.nPlottingStopped; ++i) {
            const AxisPosition position{i};
            const BandClip clip(m_chart, m_canvas.target(Layer::Data), position, m_updates);
            if (m_chart.naSubsetPlottingMethods.IsEmpty())
                plotByAxis(position);
            else
                plotByCodes(position);
        }
    }

private:
    /// Every subset has a method of its own.
    void plotByCodes(AxisPosition position)
    {
        const NCUIntArray& subsets = m_chart.m_naVisibleSubsetsOfAxis[position];
        // The step is what the plotter used up: if it answers 4 at entry 0, entry 4 is next, and
        // the codes of entries 1 to 3 are not looked at.
        for (int entry = 0; entry < subsets.GetSize() && !m_chart.nPlottingStopped;)
            entry +=
                draw({position, entry, methodOf(m_chart.naSubsetPlottingMethods.GetAtSafe(subsets[entry]))});
    }

    void plotByAxis(AxisPosition position)
    {
        const AxisNumber axis = m_chart.numberAt(position);
        draw({position, PlotCall::ALL_ENTRIES, m_chart.m_nAxisMethod[axis]});
        // A histogram shows the comparison subsets itself.
        if (!m_chart.m_bHistogram)
            draw({position, PlotCall::ALL_ENTRIES, m_chart.m_nComparisonMethod[axis], true});
    }

    /// Answers how many list entries it used up.
    int draw(PlotCall call)
    {
        // Unknown and locked methods come back as an entry without a plotter, so `draw` must be
        // tested before it is called.
        const PlottingMethod& method = plottingMethod(m_chart, call.method);
        if (!m_updates && !call.comparison && call.method != DVGPM_HIDDEN && !method.draw)
            debugMessage(isLockedMethod(m_chart, call.method) ? DebugMessage::StackingLocked
                                                              : DebugMessage::MethodNotDrawn);
        // Even what is not drawn counts as one entry, or the loop over the codes would never get
        // past it.
        if (!method.draw || (call.comparison && !method.forComparison) ||
            (m_updates && method.updates == Updates::None))
            return 1;
        const bool withWay = m_updates && method.updates == Updates::WayToPoints;
        call.firstPoint = withWay ? startOfWay(call) : m_first;
        call.endPoint = m_end;
        // Plotters add their hot spots at the end, so those from this index on are the new ones.
        const int oldSpots = m_canvas.hsData.GetSize();
        // Stored in the call before `replaceSpots` gets it, so that it knows which entries were
        // drawn. At least 1 keeps the loop moving.
        call.entryCount = std::max(method.draw(m_chart, call, m_canvas), 1);
        if (m_updates && m_chart.nDataHotSpots)
            replaceSpots(call, oldSpots);
        return call.entryCount;
    }

    /// A way leads from the last point that a subset has before, unless there is a gap.
    int startOfWay(const PlotCall& call) const
    {
        const DataMatrix data(m_chart);
        const PointsInView points(m_chart, {});
        const int end = std::min(m_end, points.count());
        // One place before the first is the least, and the subset that must go back farthest
        // decides. With 10 as the first place the start is 9; if a subset lacks 9 and 8 but has 7,
        // it becomes 7.
        int start = std::max(m_first - 1, 0);
        for (const int subset : m_chart.m_naVisibleSubsetsOfAxis[call.position]) {
            const auto isMissing = [&](int place) { return data.isMissing(subset, points[place]); };
            int from = m_first - 1, to = m_first;
            while (from >= 0 && isMissing(from))
                --from;
            while (to < end && isMissing(to))
                ++to;
            // No way crosses into the range when the subset has nothing before it or nothing in
            // it.
            if (from < 0 || to >= end)
                continue;
            const auto at = [&](int place) {
                const double x = data.pointNumbers ? place + 1.0 : data.storedX(subset, points[place]);
                return PlottedPoint{place, points[place], x, 0, {}};
            };
            if (!LineGaps(m_chart, subset).isBetween(at(from), at(to)))
                start = std::min(start, from);
        }
        return start;
    }

    /// The points drawn again can be pointed at in their new places only. Those that a way leads from have
    /// not moved.
    void replaceSpots(const PlotCall& call, int oldSpots)
    {
        std::vector<int> subsets;
        for (const Series& series : seriesOf(m_chart, call))
            subsets.push_back(series.subset);
        // Taken from the members, not from the call, whose first point may have been moved back
        // for the way.
        const PointsInView points(m_chart, {.firstPoint = m_first, .endPoint = m_end});
        std::vector<int> updated;
        for (int place = points.first; place < points.end; ++place)
            updated.push_back(points[place]);
        // Points need not ascend with their places, but the binary search below needs them sorted.
        std::ranges::sort(updated);
        int index = 0;
        m_canvas.hsData.RemoveIf([&](const HotSpot& spot) {
            const bool isNew = index++ >= oldSpots;
            // Old spots of updated points go and their new ones stay. For a point that only lends
            // the start of a way it is the reverse: its old spot stays and the second one goes.
            return spot.kind == SpotKind::DataPoint && std::ranges::count(subsets, spot.value1) > 0 &&
                   std::ranges::binary_search(updated, spot.value2) != isNew;
        });
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const int m_first = 0;
    const int m_end = INT_MAX;
    const bool m_updates = false;
};

} // namespace

void plotSubsets(const BaseGrph& chart, Canvas& canvas)
{
    SubsetsInView(chart, canvas).plot();
}

void plotPointsAgain(const BaseGrph& chart, int first, int end, Canvas& canvas)
{
    SubsetsInView(chart, first, end, canvas).plot();
}
