/*
 * Reads and changes what a zoomed view shows of its axes. visitX and visitY walk the zoomed ranges
 * together with the whole ranges; a ZoomBar uses them to find the first range that can move, and
 * scrollZoomedX and scrollZoomedY use them to write new ends into the settings they are given. The
 * chart supplies the extents and the axes in view. chooseZoomedAxes settles which axes the view
 * has, and leaveZoom brings back the points stored in the zoom state.
 */
#include "xy/view/ZoomedView.h"

#include "xy/scaling/AxisRanges.h"
#include "xy/view/AxesInView.h"

#include <algorithm>
#include <utility>

namespace {

/// What a y axis shows while it is not zoomed.
AxisRange wholeYRange(const BaseGrph& chart, AxisNumber axis, AxisSide side)
{
    // Stacks count on the current axis; without a range of stacks the extents of the data are
    // used.
    if (axis == chart.m_nCurrentAxis)
        if (const auto stacks = rangeOfStacks(chart, stackedSides(chart), side))
            return *stacks;
    const AxisExtents& extents = (side == AxisSide::First ? chart.yExtents : chart.rightYExtents)[axis];
    return {extents.dMin, extents.dMax};
}

/// Calls `visit` with both ends in view and the whole range of each x axis.
template <class Settings, class Visitor>
void visitX(const BaseGrph& chart, Settings& graph, Visitor visit)
{
    const double end = chart.hiddenTime.leftOut(chart.xExtents.dMax);
    visit(graph.dXZoomMin, graph.dXZoomMax, AxisRange{chart.xExtents.dMin, end});
    visit(graph.dTopXZoomMin, graph.dTopXZoomMax, AxisRange{chart.topXExtents.dMin, chart.topXExtents.dMax});
}

/// The same for the y axes in view.
template <class Axes, class Visitor>
void visitY(const BaseGrph& chart, Axes& axes, Visitor visit)
{
    const NCUIntArray& inView = chart.m_naViewAxes.IsEmpty() ? chart.m_naGraphedAxes : chart.m_naViewAxes;
    // At least one axis is visited, even if both lists are empty.
    for (int i = 0; i < std::clamp(inView.GetSize(), 1, MAX_AXES); ++i) {
        const AxisPosition position{i};
        const AxisNumber number{inView.GetAtSafe(i)};
        // Zoomed ranges go by position.
        auto& zoom = axes[AxisNumber{i}];
        const bool onlyRight = chart.rightYAxis[position].bUsed && !chart.yAxis[position].bUsed;
        if (!onlyRight)
            visit(zoom.dYZoomMin, zoom.dYZoomMax, wholeYRange(chart, number, AxisSide::First));
        visit(zoom.dRightYZoomMin, zoom.dRightYZoomMax, wholeYRange(chart, number, AxisSide::Second));
    }
}

int turned(int position, bool fromTop)
{
    return fromTop ? ZoomBar::POSITIONS - position : position;
}

/// Moves a range to its part of the way.
auto movingTo(int position, bool fromTop)
{
    // Bars are moved from 1 on, but both ends have to be reached.
    const double share = turned(position <= 1 ? 0 : position, fromTop) / double{ZoomBar::POSITIONS};
    // The range copies both ends, so its span and slack stay as they were while min and max are
    // overwritten.
    return [share](double& min, double& max, const AxisRange& whole) {
        const ZoomedRange range{{min, max}, whole};
        if (!range.canMove())
            return;
        min = whole.dMin + share * range.slack();
        max = min + range.span();
    };
}

bool hasSubsetsInView(const BaseGrph& chart, AxisNumber axis)
{
    // visibleSubsets has to be built by now; an axis with all its subsets scrolled out of view
    // does not count.
    const IndexList& subsets = chart.visibleSubsets;
    return std::any_of(
        subsets.begin(), subsets.end(), [&](int subset) { return chart.subsetRuns[axis].holds(subset); });
}

/// A saved state may name axes that do not exist, or one twice.
void repairViewAxes(const BaseGrph& chart, ZoomState& zoom)
{
    // Keeps the order and the first of equal entries: with two axes, 1, 1, 7 becomes 1.
    NCUIntArray axes;
    for (const int a : zoom.m_naViewAxes)
        if (a >= 0 && a < axisCount(chart) && !axes.Contains(a))
            axes.Add(a);
    // Shares go with the axes entry by entry, so all are dropped once an axis is left out or one
    // share is out of range.
    bool valid = axes.GetSize() == zoom.m_naViewAxes.GetSize();
    for (const float share : zoom.m_faViewAxisShares)
        valid = valid && share >= 0 && share <= 1.01f;
    zoom.m_naViewAxes = axes;
    if (!valid)
        zoom.m_faViewAxisShares.RemoveAll();
}

void showWhole(const BaseGrph& chart, AxisNumber axis, AxisSettings& zoom)
{
    const AxisRange left = wholeYRange(chart, axis, AxisSide::First);
    const AxisRange right = wholeYRange(chart, axis, AxisSide::Second);
    zoom.dYZoomMin = left.dMin;
    zoom.dYZoomMax = left.dMax;
    zoom.dRightYZoomMin = right.dMin;
    zoom.dRightYZoomMax = right.dMax;
}

void showWholeYAxes(const BaseGrph& chart, ZoomState& zoom, PerAxis<AxisSettings>& axes)
{
    zoom.m_naViewAxes.RemoveAll();
    zoom.m_faViewAxisShares.RemoveAll();
    float sum = 0;
    for (int i = 0; i < axisCount(chart); ++i) {
        const AxisNumber a{i};
        if (!hasSubsetsInView(chart, a))
            continue;
        // Zoomed ranges go by position.
        showWhole(chart, a, axes[AxisNumber{zoom.m_naViewAxes.GetSize()}]);
        // Added after the ranges are written, since the size so far is the position: if axes 0 and
        // 2 are in view, the ranges of axis 2 go to position 1.
        zoom.m_naViewAxes.Add(i);
        sum += chart.faAxisHeights.GetAtSafe(i);
    }
    // The sum covers the axes in view, so heights of 1 and 3 become shares of 0.25 and 0.75.
    if (sum > 0 && chart.naAxesPerBand.IsEmpty())
        for (const int a : zoom.m_naViewAxes)
            zoom.m_faViewAxisShares.Add(chart.faAxisHeights.GetAtSafe(a) / sum);
}

} // namespace

ZoomBar ZoomBar::AlongX(const BaseGrph& chart)
{
    ZoomBar bar;
    // The chart supplies both the zoomed and the whole ranges here, and the ends are taken by
    // value, so nothing is written.
    visitX(chart, chart, [&](double min, double max, const AxisRange& whole) {
        bar.take({{min, max}, whole});
    });
    return bar;
}

ZoomBar ZoomBar::AlongY(const BaseGrph& chart)
{
    ZoomBar bar;
    bar.m_fromTop = !chart.bHorizontalBars;
    visitY(chart, chart.axes, [&](double min, double max, const AxisRange& whole) {
        bar.take({{min, max}, whole});
    });
    return bar;
}

void ZoomBar::take(const ZoomedRange& range)
{
    // Later ranges are ignored. canMove() also keeps the slack above 0 for the divisions below.
    if (!m_range && range.canMove())
        m_range = range;
}

int ZoomBar::position() const
{
    // Without a range the share is 0, which is position 0, or 30000 if counted from the top.
    const double share = m_range ? (m_range->shown.dMin - m_range->whole.dMin) / m_range->slack() : 0;
    return turned(std::clamp(ToInt(share * POSITIONS), 0, POSITIONS), m_fromTop);
}

int ZoomBar::positionsFor(double part) const
{
    // Moving by half of a view of 15 to 55 in 0 to 100 gives 0.5 * 30000 * 40 / 60 = 10000
    // positions.
    const double positions = m_range ? part * POSITIONS * m_range->span() / m_range->slack() : 0;
    return std::clamp(ToInt(positions), 1, POSITIONS);
}

void scrollZoomedX(const BaseGrph& chart, int position, GraphSettings& graph)
{
    visitX(chart, graph, movingTo(position, false));
}

void scrollZoomedY(const BaseGrph& chart, int position, PerAxis<AxisSettings>& axes)
{
    visitY(chart, axes, movingTo(position, !chart.bHorizontalBars));
}

void chooseZoomedAxes(const BaseGrph& chart, ZoomState& zoom, PerAxis<AxisSettings>& axes)
{
    repairViewAxes(chart, zoom);
    if (!chart.nZoomed) {
        zoom.m_faViewAxisShares.RemoveAll();
        zoom.unzoomedPoints.reset();
        zoom.m_zoomedShares.reset();
    } else if (chart.nZoomDirections == 1) {
        showWholeYAxes(chart, zoom, axes);
    } else if (axisCount(chart) == 1) {
        zoom.m_naViewAxes = {0};
    }
}

void leaveZoom(GraphSettings& graph, ZoomState& zoom, ScrollState& scrolling)
{
    graph.nZoomed = 0;
    // The stored points are taken out, so a second call does not put them back over later choices.
    const std::optional<UnzoomedPoints> before = std::exchange(zoom.unzoomedPoints, {});
    if (!before)
        return;
    scrolling.nFirstPointShown = before->first;
    graph.nPointsToGraph = before->shown;
    graph.nUserPointsToGraph = before->shownToUser;
}
