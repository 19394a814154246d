#include "xy/scaling/Survey.h"

#include "xy/core/PlottingMethods.h"

#include <algorithm>

namespace {

constexpr int AROUND_DATA_TABLE = 300;

bool isHistogram(const BaseGrph& chart)
{
    return chart.m_bPointXAxis && chart.naSubsetPlottingMethods.IsEmpty() &&
           chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_HISTOGRAM;
}

/// Tables with a column for each point need half a place at both ends, as bars do.
bool hasTableAlongPoints(const BaseGrph& chart)
{
    return chart.nShowTableAnnotations &&
           std::any_of(chart.tables.begin(), chart.tables.end(), [](const TableAnnotation& table) {
               const int alignment = table.nTablePlacement % 100;
               return table.nTableShown && table.nTableRows > 0 && table.nTableColumns > 0 &&
                      table.nTableLocation != AROUND_DATA_TABLE && (alignment == 8 || alignment == 9);
           });
}

void stack(BaseGrph& chart, Stacking stacking, bool onRightAxis)
{
    if (stacking == Stacking::None)
        return;
    chart.m_nStacked = onRightAxis ? 2 : 1;
    if (stacking != Stacking::Percent)
        return;
    chart.m_nStackedPercent = chart.m_nStacked;
    chart.m_nTableWhatActive = 0;
    chart.m_pGraphedSubsets = chart.m_pVisibleSubsets;
}

} // namespace

void surveyScales(BaseGrph& chart)
{
    chart.xAxis.bUsed = chart.m_bPointXAxis;
    chart.topXAxis.bUsed = !chart.m_bPointXAxis && chart.nTopXAxisAlwaysShown;
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisPosition position{i};
        chart.yAxis[position].bUsed = chart.rightYAxis[position].bUsed = 0;
        chart.m_nNormalSubsetsInView[position] = chart.m_comparisonCount[position] = 0;
    }
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
        const AxisNumber axis = chart.numberAt(position);
        for (const int subset : chart.m_naVisibleSubsetsOfAxis[position]) {
            const SubsetPlace place = chart.placeOf(subset);
            (place.rightY ? chart.rightYAxis : chart.yAxis)[position].bUsed = 1;
            (place.topX ? chart.topXAxis : chart.xAxis).bUsed = 1;
            const bool compared = place.method < 0 && chart.m_naAxisSubsets[axis].Contains(subset);
            ++(compared ? chart.m_comparisonCount : chart.m_nNormalSubsetsInView)[position];
        }
        if (chart.axes[axis].nRightYAxisAlwaysShown)
            chart.rightYAxis[position].bUsed = 1;
    }
    if (isHistogram(chart))
        chart.rightYAxis[FIRST_POSITION].bUsed = 0;
    const auto isUsed = [](const AxisScale& axis) { return axis.bUsed != 0; };
    chart.m_bLeftYAxisUsed = std::any_of(chart.yAxis.begin(), chart.yAxis.end(), isUsed);
    chart.m_bRightYAxisUsed = std::any_of(chart.rightYAxis.begin(), chart.rightYAxis.end(), isUsed);
}

void chooseEndMargin(BaseGrph& chart)
{
    bool bars = false;
    bool points = false;
    bool areas = false;
    forEachMethod(chart, [&](const PlottingMethod& method) {
        (method.room == EndRoom::Bars ? bars : method.room == EndRoom::Areas ? areas : points) = true;
    });
    chart.m_fPointAxisMargin = bars               ? chart.fBarsEndMargin
                               : points || !areas ? chart.fPointsEndMargin
                                                  : chart.fAreasEndMargin;
    // A single point takes room only by its margins.
    if (chart.m_pVisiblePoints && chart.m_pVisiblePoints->GetSize() == 1)
        chart.m_fPointAxisMargin = std::max(chart.m_fPointAxisMargin, 0.5f);
    if (hasTableAlongPoints(chart))
        chart.m_fPointAxisMargin = chart.fBarsEndMargin >= 0.499f ? chart.fBarsEndMargin : 0.5f;
}

void chooseStacking(BaseGrph& chart)
{
    chart.m_bHistogram = isHistogram(chart);
    chart.m_nStacked = 0;
    chart.m_nStackedPercent = 0;
    if (chart.naSubsetPlottingMethods.IsEmpty()) {
        const Stacking stacking = plottingMethod(chart, chart.m_nAxisMethod[chart.m_nCurrentAxis]).stacking;
        return stack(chart, stacking, false);
    }
    const AxisPosition position = chart.positionOf(chart.m_nCurrentAxis);
    if (position == NO_POSITION)
        return;
    for (const int subset : chart.m_naVisibleSubsetsOfAxis[position])
        stack(chart, plottingMethod(chart, chart.naSubsetPlottingMethods.GetAtSafe(subset)).stacking,
            chart.placeOf(subset).rightY);
}
