/*
 * Settles which values each axis shows in a picture, in layers where a later one overwrites an
 * earlier one: extents of the data, then stacks, then a histogram, then a user's zoom box. When
 * all layers are in place, the ends are put in order, the spans are computed and the picture is
 * judged drawable or not. Two further functions write to the host's settings instead: one
 * publishes the x ranges, the other keeps zoom ranges from collapsing.
 */
#include "xy/scaling/AxisRanges.h"

#include "xy/core/AxisChoices.h"
#include "xy/scaling/AxisScaling.h"
#include "xy/scaling/Histogram.h"

#include <algorithm>
#include <cmath>

namespace {

// Changes the ends alone; a caller that needs another kind of scale has to set bLog itself.
void show(AxisScale& scale, AxisRange range)
{
    scale.dMin = range.dMin;
    scale.dMax = range.dMax;
}

void showExtents(AxisScale& scale, const AxisExtents& extents)
{
    show(scale, {extents.dMin, extents.dMax});
    scale.bLog = extents.bLog;
}

/// A y axis that shows a part of its extents: at 200 percent half of them, moved down by a part of itself.
void showZoomed(AxisScale& scale, const AxisExtents& extents, int percent, int scrollPercent)
{
    // The whole extents go in first, so a percentage of zero or less leaves them as they are, with
    // both unzoomed ends at 0.
    showExtents(scale, extents);
    scale.dUnzoomedMin = scale.dUnzoomedMax = 0;
    if (percent <= 0)
        return;
    // Extents of 0 to 100 at 200 percent show 50 units. A scroll of 50 percent moves them by half
    // of that, to -25 to 25, and one of -100 percent gives 50 to 100.
    const double shown = (extents.dMax - extents.dMin) * 100 / percent;
    scale.dMin = extents.dMin - scrollPercent / 100.0 * shown;
    scale.dMax = scale.dMin + shown;
    scale.dUnzoomedMin = extents.dMin;
    scale.dUnzoomedMax = extents.dMax;
}

void showYExtents(const BaseGrph& c, XYScales& scales)
{
    for (int i = 0; i < c.graphedAxisCount(); ++i) {
        // Scales are kept by position among the graphed axes, but extents and settings by axis
        // number. Mixing up the two would pair an axis with the data of another.
        const AxisPosition p{i};
        const AxisNumber a = c.numberAt(p);
        const AxisSettings& axis = c.axes[a];
        showZoomed(scales.yAxis[p], scales.yExtents[a], axis.nYZoomPercent, axis.nYScrollPercent);
        showZoomed(scales.rightYAxis[p], scales.rightYExtents[a], axis.nRightYZoomPercent,
            axis.nRightYScrollPercent);
    }
}

/// The host gives the ends of a logarithmic extra axis in decades.
void showExtra(AxisScale& scale, const DVEXTRAAXIS& record)
{
    show(scale, {record.min, record.max});
    scale.bLog = record.log;
}

/// Bars are wider than their points.
AxisRange withRoomForBars(const BaseGrph& c, const AxisExtents& extents, int fixed)
{
    AxisRange range{extents.dMin, extents.dMax};
    if (c.m_bPointXAxis || !extents.bFound || !drawsBars(c))
        return range;
    // Those of many subsets need up to all the room between points for a pixel each, and labels beside the
    // axis take some of the canvas.
    const double pixel = 1.2 * (extents.dFoundMax - extents.dFoundMin) / std::max(c.nCanvasWidth, 1);
    // Found data from 0 to 100 on a canvas of 600 make a pixel 0.2 units. With a half step of 5,
    // 40 subsets need 8 units and 60 need 12, which is cut to 10.
    const double pixels = std::min(pixel * c.visibleSubsets.GetSize(), 2 * extents.dHalfStep);
    // Half of the bar hangs over each outermost point. In that example with no bar width set, 40
    // subsets widen the range by 4 on either side, to -4 to 104.
    const double half = std::max(c.dBarWidth != 0 ? c.dBarWidth : extents.dHalfStep, pixels) / 2;
    if (!FixedLimits::hasMin(fixed))
        range.dMin = std::min(range.dMin, extents.dFoundMin - half);
    if (!FixedLimits::hasMax(fixed))
        range.dMax = std::max(range.dMax, extents.dFoundMax + half);
    return range;
}

void showXExtents(const BaseGrph& c, XYScales& scales)
{
    // These calls also set bLog, which the ones with room for bars leave alone, so they come
    // first.
    showExtents(scales.xAxis, scales.xExtents);
    showExtents(scales.topXAxis, scales.topXExtents);
    show(scales.xAxis, withRoomForBars(c, scales.xExtents, c.nXManualLimits));
    show(scales.topXAxis, withRoomForBars(c, scales.topXExtents, c.nTopXManualLimits));
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        const AxisSettings& axis = c.axes[AxisNumber{i}];
        const auto extra = static_cast<std::size_t>(i);
        showExtra(scales.extraXAxis[extra], axis.stExtraXAxis);
        showExtra(scales.extraTopXAxis[extra], axis.stExtraTopXAxis);
    }
    if (!c.m_bPointXAxis)
        return;
    // Only a graph that has more points than fit one page, and a list of visible ones, counts the
    // visible points.
    const bool paged = c.nPoints > c.m_nPointsToGraphActive && !c.visiblePoints.IsEmpty();
    const int points = paged ? c.visiblePoints.GetSize() : c.nPoints;
    for (AxisScale* scale : {&scales.xAxis, &scales.topXAxis}) {
        // Points are numbered from 1: 12 of them with a margin of 0.5 give 0.5 to 12.5. This
        // replaces the ranges set above, and the numbers are never logarithmic.
        show(*scale, {1 - scales.m_fPointAxisMargin, points + scales.m_fPointAxisMargin});
        scale->bLog = 0;
    }
}

/// Stacks and counts: linear, and whole whatever part of the single values the host wants to see
void showSums(AxisScale& scale, AxisRange range)
{
    // Must run after the y extents were shown, as it discards the zoom percentage applied there.
    show(scale, range);
    scale.bLog = 0;
    scale.dUnzoomedMin = scale.dUnzoomedMax = 0;
}

void showStacks(const BaseGrph& c, XYScales& scales)
{
    // The axis with the stacks may not be among the graphed ones, and then there is no scale to
    // write to.
    const AxisPosition position = c.positionOf(scales.m_nCurrentAxis);
    if (position == NO_POSITION)
        return;
    const StackedSides stacks{scales.m_nStacked, scales.m_nStackedPercent};
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        if (const auto range = rangeOfStacks(scales, stacks, side))
            showSums((side == AxisSide::First ? scales.yAxis : scales.rightYAxis)[position], *range);
}

void showHistogram(const BaseGrph& c, XYScales& scales)
{
    // Counting comes first because both ranges below are built from the bins and the largest
    // count. Ten bins give an x axis from 0 to 11.
    countHistogram(c, scales);
    show(scales.xAxis, {0, scales.m_nHistogramBins + 1.0});
    showSums(scales.yAxis[FIRST_POSITION], {0, static_cast<double>(scales.m_nHistogramMaxCount)});
}

/// Extra axes show the same part of their range as the axis of the data.
void zoomExtraAxes(const BaseGrph& c, XYScales& scales)
{
    // A reference to the scale itself, which must still hold its unzoomed range here.
    const AxisScale& whole = scales.xAxis.bUsed ? scales.xAxis : scales.topXAxis;
    // Zoom limits of the bottom axis are counted without hidden time, so its end is brought to the
    // same count before they are compared.
    const double end = scales.xAxis.bUsed ? c.hiddenTime.leftOut(whole.dMax) : whole.dMax;
    const AxisRange zoom =
        scales.xAxis.bUsed ? AxisRange{c.dXZoomMin, c.dXZoomMax} : AxisRange{c.dTopXZoomMin, c.dTopXZoomMax};
    const double span = end - whole.dMin;
    if (span <= 0)
        return;
    for (auto* axes : {&scales.extraXAxis, &scales.extraTopXAxis})
        for (AxisScale& axis : *axes) {
            // With a whole range of 0 to 100 zoomed to 20 to 40, an extra axis from 10 to 20 has a
            // ratio of 0.1 and shows 12 to 14.
            const double ratio = (axis.dMax - axis.dMin) / span;
            show(axis,
                {axis.dMin + (zoom.dMin - whole.dMin) * ratio, axis.dMin + (zoom.dMax - whole.dMin) * ratio});
        }
}

void showZoomBox(const BaseGrph& c, XYScales& scales)
{
    if (c.nObjectType == DVOT_SGRAPH) {
        // Before the two calls below, which overwrite the whole ranges that the ratios are taken
        // from.
        zoomExtraAxes(c, scales);
        show(scales.xAxis, {c.dXZoomMin, c.dXZoomMax});
        show(scales.topXAxis, {c.dTopXZoomMin, c.dTopXZoomMax});
    }
    if (c.nRangesFromView)
        return;
    for (int i = 0; i < c.graphedAxisCount(); ++i) {
        const AxisPosition p{i};
        const AxisSettings& zoom = c.yZoomAt(p);
        show(scales.yAxis[p], {zoom.dYZoomMin, zoom.dYZoomMax});
        show(scales.rightYAxis[p], {zoom.dRightYZoomMin, zoom.dRightYZoomMax});
    }
}

/// False when nothing lies between the ends.
bool measure(AxisScale& scale)
{
    // Ends in reverse order are accepted and swapped, so later code can count on dMin being the
    // lower one.
    if (scale.dMin > scale.dMax)
        std::swap(scale.dMin, scale.dMax);
    scale.dSpan = scale.dMax - scale.dMin;
    // Zero marks steps that were not chosen, and publishSteps passes over them. Clearing keeps
    // those of an earlier picture from being published.
    scale.dChosenLabelStep = scale.dChosenTickStep = 0;
    return std::isfinite(scale.dSpan) && scale.dSpan > 0;
}

bool measureAll(const BaseGrph& c, XYScales& scales)
{
    // An axis that is not used cannot make the picture undrawable. The measuring stands first in
    // each condition so that it runs for every axis, whatever the verdict so far.
    bool drawable = measure(scales.xAxis) || !scales.xAxis.bUsed;
    // Zoomed ranges are without hidden time.
    if (!showsZoomBox(c))
        scales.xAxis.dSpan = c.hiddenTime.leftOut(scales.xAxis.dMax) - scales.xAxis.dMin;
    drawable = (measure(scales.topXAxis) || !scales.topXAxis.bUsed) && drawable;
    for (std::size_t i = 0; i < EXTRA_X_AXES; ++i) {
        measure(scales.extraXAxis[i]);
        measure(scales.extraTopXAxis[i]);
    }
    for (int i = 0; i < c.graphedAxisCount(); ++i)
        for (AxisScale* scale : {&scales.yAxis[AxisPosition{i}], &scales.rightYAxis[AxisPosition{i}]})
            drawable = (measure(*scale) || !scale->bUsed) && drawable;
    return drawable;
}

} // namespace

bool showsZoomBox(const BaseGrph& c)
{
    return c.nZoomed && c.nZoomReportMode == 0 && !c.m_bHistogram;
}

std::optional<AxisRange> rangeOfStacks(const XYScales& scales, const StackedSides& stacks, AxisSide side)
{
    // Percentages win over plain stacks where a side has both bits.
    if (stacks.percent & bitOf(side))
        return STACKED_PERCENT_RANGE;
    if (stacks.any & bitOf(side))
        return scales.stackedRanges[static_cast<std::size_t>(side)];
    return std::nullopt;
}

bool chooseRanges(const BaseGrph& chart, XYScales& scales)
{
    // The scales are the chart's own, so the check for dates below already reads the start that
    // this call wrote to the x axis.
    showXExtents(chart, scales);
    // Where a user has zoomed, other data may have been.
    scales.m_bBeforeDates = startsBeforeDates(chart, chart.nZoomed ? chart.xExtents.dMin : chart.xAxis.dMin);
    showYExtents(chart, scales);
    showStacks(chart, scales);
    if (scales.m_bHistogram)
        showHistogram(chart, scales);
    scales.m_bCountsAsZData = scales.m_bHistogram;
    if (showsZoomBox(chart))
        showZoomBox(chart, scales);
    // Contours have the same levels whatever room there is.
    chooseZSteps(chart, scales.zAxis);
    return measureAll(chart, scales);
}

void publishXRanges(const BaseGrph& chart, GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    // An axis of numbered points shows counts, which would be no use to a host as limits.
    if (!chart.m_bPointXAxis)
        forEachAxis(true, [&](DataAxis axis) {
            publishRange(chart, axis,
                withRoomForBars(chart, extentsOf(chart, axis), controlsOf(chart, axis).fixed), graph, axes);
        });
}

void keepZoomWide(const BaseGrph& c, GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    // The upper end stays and the lower one gives way: a zoom from 5 to 5 becomes about 4.99997 to
    // 5.
    const auto keepApart = [](double& min, double& max) { min = std::min(min, max - 3e-5f); };
    if (!showsZoomBox(c) || !c.nExponentsRescaleData)
        return;
    if (c.nObjectType == DVOT_SGRAPH)
        keepApart(graph.dXZoomMin, graph.dXZoomMax);
    for (int i = 0; i < c.graphedAxisCount() && !graph.nRangesFromView; ++i) {
        AxisSettings& zoom = axes[AxisNumber{i}];
        keepApart(zoom.dYZoomMin, zoom.dYZoomMax);
    }
}
