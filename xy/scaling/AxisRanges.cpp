#include "base/Debug.h"
#include "xy/core/PlottingMethods.h"
#include "xy/scaling/AxisControls.h"

#include <algorithm>
#include <cmath>

namespace {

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
    showExtents(scale, extents);
    scale.dUnzoomedMin = scale.dUnzoomedMax = 0;
    if (percent <= 0)
        return;
    const double shown = (extents.dMax - extents.dMin) * 100 / percent;
    scale.dMin = extents.dMin - scrollPercent / 100.0 * shown;
    scale.dMax = scale.dMin + shown;
    scale.dUnzoomedMin = extents.dMin;
    scale.dUnzoomedMax = extents.dMax;
}

void showYExtents(BaseGrph& c)
{
    for (int i = 0; i < c.graphedAxisCount(); ++i) {
        const AxisPosition p{i};
        const AxisNumber a = c.numberAt(p);
        const AxisSettings& axis = c.axes[a];
        if (c.yAxis[p].bUsed)
            showZoomed(c.yAxis[p], c.yExtents[a], axis.nYZoomPercent, axis.nYScrollPercent);
        if (c.rightYAxis[p].bUsed)
            showZoomed(
                c.rightYAxis[p], c.rightYExtents[a], axis.nRightYZoomPercent, axis.nRightYScrollPercent);
    }
}

/// The host gives the ends of a logarithmic extra axis in decades.
void showExtra(AxisScale& scale, const DVEXTRAAXIS& record)
{
    show(scale, {record.min, record.max});
    scale.bLog = record.log;
}

/// Bars are wider than their points.
AxisRange withRoomForBars(const BaseGrph& c, const ControlledAxis& axis)
{
    const AxisExtents& extents = axis.extents;
    AxisRange range{extents.dMin, extents.dMax};
    if (c.m_bPointXAxis || !extents.bFound || !drawsBars(c))
        return range;
    const double half = (c.dBarWidth != 0 ? c.dBarWidth : c.m_dXHalfStep) / 2;
    if (!axis.controls.fixesMin())
        range.dMin = std::min(range.dMin, extents.dFoundMin - half);
    if (!axis.controls.fixesMax())
        range.dMax = std::max(range.dMax, extents.dFoundMax + half);
    return range;
}

void showXExtents(BaseGrph& c)
{
    showExtents(c.xAxis, c.xExtents);
    showExtents(c.topXAxis, c.topXExtents);
    publishXRanges(c);
    show(c.xAxis, withRoomForBars(c, controlledAxis(c, ScaledData::X)));
    show(c.topXAxis, withRoomForBars(c, controlledAxis(c, ScaledData::TopX)));
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        const AxisSettings& axis = c.axes[AxisNumber{i}];
        const auto extra = static_cast<std::size_t>(i);
        showExtra(c.extraXAxis[extra], axis.stExtraXAxis);
        showExtra(c.extraTopXAxis[extra], axis.stExtraTopXAxis);
    }
    if (!c.m_bPointXAxis)
        return;
    const bool paged = c.nPoints > c.m_nPointsToGraphActive && c.m_pVisiblePoints;
    const int points = paged ? c.m_pVisiblePoints->GetSize() : c.nPoints;
    for (AxisScale* scale : {&c.xAxis, &c.topXAxis}) {
        show(*scale, {1 - c.m_fPointAxisMargin, points + c.m_fPointAxisMargin});
        scale->bLog = 0;
    }
}

void showStacks(BaseGrph& c)
{
    const AxisPosition position = c.positionOf(c.m_nCurrentAxis);
    if (!c.m_nStacked || position == NO_POSITION)
        return;
    const bool percent = c.m_nStackedPercent != 0;
    const bool right = (percent ? c.m_nStackedPercent : c.m_nStacked) == 2;
    const AxisSettings& axis = c.axes[c.m_nCurrentAxis];
    const int fixed = right ? axis.nRightYManualLimits : axis.nYManualLimits;
    const double dataMax = (right ? c.rightYExtents : c.yExtents)[c.m_nCurrentAxis].dMax;
    AxisScale& scale = (right ? c.rightYAxis : c.yAxis)[position];
    scale.bLog = 0;
    if (percent)
        return show(scale, STACKED_PERCENT_RANGE);
    show(scale, {c.m_dStackedMin, fixed >= 2 ? c.m_dStackedMax : std::max(dataMax, c.m_dStackedMax)});
}

void showHistogram(BaseGrph& c)
{
    c.BuildHistogram();
    show(c.xAxis, {0, c.m_nHistogramBins + 1.0});
    show(c.yAxis[FIRST_POSITION], {0, static_cast<double>(c.m_nHistogramMaxCount)});
    c.yAxis[FIRST_POSITION].bLog = 0;
}

/// Rescaled data are single-precision numbers: a closer zoom would show their rounding.
void keepApart(const BaseGrph& c, double& min, double max)
{
    if (c.nExponentsRescaleData)
        min = std::min(min, max - 3e-5f);
}

void showZoomBox(BaseGrph& c)
{
    if (c.nObjectType == DVOT_SGRAPH) {
        keepApart(c, c.dXZoomMin, c.dXZoomMax);
        show(c.xAxis, {c.dXZoomMin, c.dXZoomMax});
        show(c.topXAxis, {c.dTopXZoomMin, c.dTopXZoomMax});
        for (std::size_t i = 0; i < EXTRA_X_AXES; ++i) {
            show(c.extraXAxis[i], c.extraXZoom[i]);
            show(c.extraTopXAxis[i], c.extraTopXZoom[i]);
        }
    }
    if (c.nRangesFromView)
        return;
    for (int i = 0; i < c.graphedAxisCount(); ++i) {
        const AxisPosition p{i};
        AxisSettings& zoom = c.yZoomAt(p);
        keepApart(c, zoom.dYZoomMin, zoom.dYZoomMax);
        show(c.yAxis[p], {zoom.dYZoomMin, zoom.dYZoomMax});
        show(c.rightYAxis[p], {zoom.dRightYZoomMin, zoom.dRightYZoomMax});
    }
}

/// What a date axis shows without the hours that it leaves out.
double tradingSpan(const BaseGrph& c)
{
    const double days = std::trunc(c.xAxis.dMax) - std::trunc(c.xAxis.dMin);
    const double weekend = c.m_nFirstWeekBreakDay ? 2 : 0;
    return c.xAxis.dMax - c.xAxis.dMin - (days - weekend) * c.m_dOffHoursFraction - weekend;
}

/// False when nothing lies between the ends.
bool measure(AxisScale& scale)
{
    if (scale.dMin > scale.dMax)
        std::swap(scale.dMin, scale.dMax);
    scale.dSpan = scale.dMax - scale.dMin;
    scale.bApplyExponent = 1;
    return std::isfinite(scale.dSpan) && scale.dSpan > 0;
}

bool measureAll(BaseGrph& c)
{
    bool drawable = measure(c.xAxis) || !c.xAxis.bUsed;
    if (c.nXTradingHoursOnly && !c.nZoomed && c.xAxis.bUsed) {
        c.xAxis.dSpan = tradingSpan(c);
        drawable = c.xAxis.dSpan > 0;
    }
    drawable = (measure(c.topXAxis) || !c.topXAxis.bUsed) && drawable;
    for (std::size_t i = 0; i < EXTRA_X_AXES; ++i) {
        measure(c.extraXAxis[i]);
        measure(c.extraTopXAxis[i]);
    }
    for (int i = 0; i < c.graphedAxisCount(); ++i)
        for (AxisScale* scale : {&c.yAxis[AxisPosition{i}], &c.rightYAxis[AxisPosition{i}]})
            drawable = (measure(*scale) || !scale->bUsed) && drawable;
    return drawable;
}

} // namespace

void publishXRanges(BaseGrph& chart)
{
    if (!chart.m_bPointXAxis)
        forEachAxis(chart, true, [&](const ControlledAxis& axis) {
            if (axis.extents.bFound)
                axis.controls.publish(withRoomForBars(chart, axis), axis.extents.bLog != 0);
        });
}

bool BaseGrph::SetupAxisRanges()
{
    if (nRangesFromView && !FindDataExtents()) {
        readyToDraw = 0;
        return false;
    }
    showXExtents(*this);
    showYExtents(*this);
    showStacks(*this);
    if (m_bHistogram)
        showHistogram(*this);
    else
        RestoreZData();
    if (nZoomed && nZoomReportMode == 0 && !m_bHistogram)
        showZoomBox(*this);
    if (measureAll(*this))
        return true;
    debugMessage(DebugMessage::InvalidData);
    return false;
}
