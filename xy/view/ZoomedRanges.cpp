/*
 * Moves the zoomed ranges of all axes along one scroll bar together. AlongX and AlongY collect
 * pointers to the ends of the ranges in the chart, each with the whole range of its axis, so
 * moveTo changes the chart directly and the chart has to outlive the object. The position and the
 * steps of the bar are taken from the first range that has room to move; the others follow by the
 * same share of their own room.
 */
#include "xy/view/ZoomedRanges.h"

#include <algorithm>

AxisRange wholeYRange(const BaseGrph& chart, AxisNumber axis, AxisSide side)
{
    const int stacked = side == AxisSide::First ? 1 : 2;
    // Percentages take precedence over stacked sums, and both count for the current axis alone;
    // other axes use their extents.
    if (axis == chart.m_nCurrentAxis && chart.m_nStackedPercent == stacked)
        return STACKED_PERCENT_RANGE;
    if (axis == chart.m_nCurrentAxis && chart.m_nStacked == stacked)
        return {chart.m_dStackedMin, chart.m_dStackedMax};
    const AxisExtents& extents = (side == AxisSide::First ? chart.yExtents : chart.rightYExtents)[axis];
    return {extents.dMin, extents.dMax};
}

ZoomedRanges ZoomedRanges::AlongX(BaseGrph& chart)
{
    ZoomedRanges ranges;
    const double end = chart.nXTradingHoursOnly ? chart.m_dCompressedXMax : chart.xExtents.dMax;
    ranges.add(chart.dXZoomMin, chart.dXZoomMax, {chart.xExtents.dMin, end});
    ranges.add(chart.dTopXZoomMin, chart.dTopXZoomMax, {chart.topXExtents.dMin, chart.topXExtents.dMax});
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        const AxisSettings& axis = chart.axes[AxisNumber{i}];
        AxisRange& bottom = chart.extraXZoom[static_cast<std::size_t>(i)];
        AxisRange& top = chart.extraTopXZoom[static_cast<std::size_t>(i)];
        ranges.add(bottom.dMin, bottom.dMax, {axis.stExtraXAxis.min, axis.stExtraXAxis.max});
        ranges.add(top.dMin, top.dMax, {axis.stExtraTopXAxis.min, axis.stExtraTopXAxis.max});
    }
    return ranges;
}

ZoomedRanges ZoomedRanges::AlongY(BaseGrph& chart)
{
    ZoomedRanges ranges;
    ranges.m_fromTop = !chart.bHorizontalBars;
    const NCUIntArray& axes = chart.m_naViewAxes.IsEmpty() ? chart.m_naGraphedAxes : chart.m_naViewAxes;
    for (int i = 0; i < std::clamp(axes.GetSize(), 1, MAX_AXES); ++i) {
        // Zoomed ranges go by position in the list, extents by axis number.
        const AxisPosition position{i};
        const AxisNumber number{axes.GetAtSafe(i)};
        AxisSettings& zoom = chart.yZoomAt(position);
        const bool onlyRight = chart.rightYAxis[position].bUsed && !chart.yAxis[position].bUsed;
        if (!onlyRight)
            ranges.add(zoom.dYZoomMin, zoom.dYZoomMax, wholeYRange(chart, number, AxisSide::First));
        ranges.add(zoom.dRightYZoomMin, zoom.dRightYZoomMax, wholeYRange(chart, number, AxisSide::Second));
    }
    return ranges;
}

void ZoomedRanges::add(double& min, double& max, AxisRange whole)
{
    const Range range{&min, &max, whole};
    // position() and positionsFor() divide by the slack, so a range without any must not get in.
    if (range.span() > 0 && range.slack() > 0)
        m_ranges.push_back(range);
}

int ZoomedRanges::position() const
{
    if (m_ranges.empty())
        return turned(0);
    const Range& first = m_ranges.front();
    // A view of 15 to 55 in 0 to 100 has a slack of 60 and a share of 0.25: position 7500, or
    // 22500 if counted from the top.
    const double share = (*first.min - first.whole.dMin) / first.slack();
    return turned(std::clamp(ToInt(share * POSITIONS), 0, POSITIONS));
}

void ZoomedRanges::moveTo(int position)
{
    // Bars are moved from 1 on, but both ends have to be reached.
    const double share = turned(position <= 1 ? 0 : position) / static_cast<double>(POSITIONS);
    for (const Range& range : m_ranges) {
        // Taken before the ends are written, as span() reads them through the pointers.
        const double span = range.span();
        *range.min = range.whole.dMin + share * range.slack();
        *range.max = *range.min + span;
    }
}

int ZoomedRanges::positionsFor(double part) const
{
    if (m_ranges.empty())
        return 1;
    const Range& first = m_ranges.front();
    return std::clamp(ToInt(part * POSITIONS * first.span() / first.slack()), 1, POSITIONS);
}
