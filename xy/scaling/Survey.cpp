/*
 * Works out from the placement and methods of the subsets which axes are used, how much room the
 * ends of a point axis need, and whether values are stacked. The results go into the scales, where
 * later steps read them. chooseStacking() needs the current axis to be set when subsets have
 * methods of their own, and chooseTableSubsets() must follow it, because it relies on the percent
 * flag written there.
 */
#include "xy/scaling/Survey.h"

#include "dvmethods.h"
#include "xy/plot/PlottingMethods.h"

#include <algorithm>

namespace {

constexpr int AROUND_DATA_TABLE = 300;

/// Tables with a column for each point need half a place at both ends, as bars do.
bool hasTableAlongPoints(const BaseGrph& chart)
{
    return chart.nShowTableAnnotations &&
           std::any_of(chart.tables.begin(), chart.tables.end(), [](const TableAnnotation& table) {
               // Only the last two digits count here: 109 and 209 both give 9.
               const int alignment = table.nTablePlacement % 100;
               return table.nTableShown && table.nTableRows > 0 && table.nTableColumns > 0 &&
                      table.nTableLocation != AROUND_DATA_TABLE && (alignment == 8 || alignment == 9);
           });
}

} // namespace

bool isHistogram(const BaseGrph& chart)
{
    return chart.m_bPointXAxis && chart.naSubsetPlottingMethods.IsEmpty() &&
           chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_HISTOGRAM;
}

void surveyScales(const BaseGrph& chart, XYScales& scales)
{
    // An axis of points is used even when no subset is in view. Otherwise a visible subset has to
    // ask for it below.
    scales.xAxis.bUsed = chart.m_bPointXAxis;
    scales.topXAxis.bUsed = !chart.m_bPointXAxis && chart.nTopXAxisAlwaysShown;
    // The loop over the subsets only sets flags and adds to counts, so all positions are cleared
    // first, even those no longer graphed.
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisPosition position{i};
        scales.yAxis[position].bUsed = scales.rightYAxis[position].bUsed = 0;
        scales.m_nNormalSubsetsInView[position] = 0;
    }
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
        // Scales are indexed by position in view, settings by axis number; the two may differ.
        const AxisNumber axis = chart.numberAt(position);
        for (const int subset : chart.m_naVisibleSubsetsOfAxis[position]) {
            const SubsetPlace place = chart.placeOf(subset);
            (place.rightY ? scales.rightYAxis : scales.yAxis)[position].bUsed = 1;
            (place.topX ? scales.topXAxis : scales.xAxis).bUsed = 1;
            // Counts the subsets standing in a stack, as true adds 1.
            scales.m_nNormalSubsetsInView[position] += place.standing == Standing::InStack;
        }
        if (chart.axes[axis].nRightYAxisAlwaysShown)
            scales.rightYAxis[position].bUsed = 1;
    }
    // Stands after the loop, so that it overrides even a right axis that is set to be shown
    // always.
    if (isHistogram(chart))
        scales.rightYAxis[FIRST_POSITION].bUsed = 0;
    scales.m_bLeftYAxisUsed = std::any_of(
        scales.yAxis.begin(), scales.yAxis.end(), [](const AxisScale& axis) { return axis.bUsed != 0; });
}

void chooseEndMargin(const BaseGrph& chart, XYScales& scales)
{
    bool bars = false;
    bool points = false;
    bool areas = false;
    // Any room other than that of bars or areas counts as points.
    forEachMethod(chart, [&](const PlottingMethod& method) {
        (method.room == EndRoom::Bars ? bars : method.room == EndRoom::Areas ? areas : points) = true;
    });
    // Bars win over points, and points over areas. Without any method the margin for points
    // applies.
    scales.m_fPointAxisMargin = bars               ? chart.fBarsEndMargin
                                : points || !areas ? chart.fPointsEndMargin
                                                   : chart.fAreasEndMargin;
    // A single point takes room only by its margins.
    if (chart.visiblePoints.GetSize() == 1)
        scales.m_fPointAxisMargin = std::max(scales.m_fPointAxisMargin, 0.5f);
    // Replaces whatever was chosen above. A bar margin of 0.3 becomes 0.5, while 0.75 is kept; the
    // limit just under 0.5 allows for rounding in floats.
    if (hasTableAlongPoints(chart))
        scales.m_fPointAxisMargin = chart.fBarsEndMargin >= 0.499f ? chart.fBarsEndMargin : 0.5f;
}

void chooseStacking(const BaseGrph& chart, XYScales& scales)
{
    scales.m_bHistogram = isHistogram(chart);
    // When subsets have methods of their own, an axis out of view leaves nothing stacked.
    const bool isInView =
        chart.naSubsetPlottingMethods.IsEmpty() || chart.positionOf(scales.m_nCurrentAxis) != NO_POSITION;
    const StackedSides sides = isInView ? stackedSides(chart) : StackedSides{};
    scales.m_nStacked = sides.any;
    scales.m_nStackedPercent = sides.percent;
}

void chooseTableSubsets(const XYScales& scales, SubsetGroups& groups)
{
    if (scales.m_nStackedPercent)
        groups.graphedSubsets = groups.visibleSubsets;
}
