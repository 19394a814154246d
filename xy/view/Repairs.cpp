/*
 * Changes settings in place until they fit the counts of subsets and points, and each other:
 * values are cut to a range, replaced or switched off. Reinitialize calls repairSettings first,
 * when only the counts are settled, and repairGroups once m_bPointXAxis is known.
 * ReinitializeCustoms has repairCustomSettings run before putInForce, so that repaired settings
 * come into force. Some repairs run in both, as settings can change in between.
 */
#include "xy/view/Repairs.h"

#include "base/Debug.h"
#include "dvmethods.h"
#include "xy/core/AxisChoices.h"

#include <algorithm>
#include <cstdint>
#include <initializer_list>

namespace {

/// Powers of ten that a number can have.
void repairExponents(GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    // Doubles end near 1e308, so powers within these limits neither overflow nor become zero: 400
    // turns into 300.
    const auto repair = [](std::initializer_list<int*> exponents) {
        for (int* exponent : exponents)
            *exponent = std::clamp(*exponent, -300, 300);
    };
    repair({&graph.nXExponent, &graph.nXExponentPreset, &graph.nTopXExponent, &graph.nTopXExponentPreset});
    for (AxisSettings& a : axes)
        repair({&a.nYExponent, &a.nYExponentPreset, &a.nRightYExponent, &a.nRightYExponentPreset});
}

// Zero, negative steps and NaN become 1. The test is written as a negation because NaN fails every
// comparison: *step <= 0 would let it pass.
void repairManualSteps(GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    const auto repair = [](std::initializer_list<double*> steps) {
        for (double* step : steps)
            if (!(*step > 0))
                *step = 1;
    };
    repair({&graph.dXManualTickStep, &graph.dXManualLabelStep, &graph.dTopXManualTickStep,
        &graph.dTopXManualLabelStep});
    for (AxisSettings& a : axes)
        repair(
            {&a.dYManualTickStep, &a.dYManualLabelStep, &a.dRightYManualTickStep, &a.dRightYManualLabelStep});
}

// Keeps order and duplicates: with end 4, {3, 7, 0, 3} becomes {3, 0, 3}, and 7 is reported. A
// list of subsets that ends up empty means that all are shown.
void removeInvalid(NCUIntArray& list, int end, DebugMessage message)
{
    NCUIntArray valid;
    for (const int index : list)
        if (index >= 0 && index < end)
            valid.Add(index);
        else
            debugMessage(message);
    if (valid.GetSize() != list.GetSize())
        list = valid;
}

/// There is no room between the axes unless they are separated.
void repairLegendStyle(const GraphSettings& graph, EntitySettings& common)
{
    if (common.nLegendStyle == LegendStyle::AboveBands && !graph.nAxesSeparated)
        common.nLegendStyle = LegendStyle::InBands;
}

/// Subsets that are not all given to an axis, or more than there are, go to one axis together.
void repairSubsetsPerAxis(GraphSettings& graph, int subsets)
{
    // Afterwards there are 1 to MAX_AXES counts that add up to all subsets; repairSpecialSubsets
    // relies on this when it uses their positions as axis numbers. With 5 subsets, {2, 3} stays,
    // while {2, 2} and {0, 5} become {5}.
    NCUIntArray& counts = graph.naSubsetsPerAxis;
    if (counts.GetSize() > MAX_AXES)
        counts.SetSize(MAX_AXES);
    // Counts may be any integers, so their sum needs 64 bits.
    std::int64_t sum = 0;
    bool valid = !counts.IsEmpty();
    for (const int count : counts) {
        valid = valid && count >= 1 && count <= subsets;
        sum += count;
    }
    if (valid && sum == subsets)
        return;
    // The heights belonged to the former division into axes, so they go with it.
    counts = {subsets};
    graph.faAxisHeights.RemoveAll();
}

/// Comparison, right y and top x subsets are some of the last.
void repairSpecialSubsets(GraphSettings& graph, int subsets, PerAxis<AxisSettings>& axes)
{
    for (int i = 0; i < graph.naSubsetsPerAxis.GetSize(); ++i) {
        AxisSettings& axis = axes[AxisNumber{i}];
        // Negative counts go first, or they could offset the other count in the sum. Of 4 subsets
        // on an axis, 2 and 2 may be special; 3 and 2 are too many, and both counts become 0.
        axis.nComparisonSubsets = std::max(axis.nComparisonSubsets, 0);
        axis.nRightYSubsets = std::max(axis.nRightYSubsets, 0);
        if (std::int64_t{axis.nComparisonSubsets} + axis.nRightYSubsets > graph.naSubsetsPerAxis[i])
            axis.nComparisonSubsets = axis.nRightYSubsets = 0;
    }
    // Counted over the whole chart, not per axis. At least one subset must remain that is not at
    // the top.
    if (graph.nTopXSubsets >= subsets)
        graph.nTopXSubsets = 0;
}

/// Switches off what a chart with several y axes cannot show.
void restrictToSeveralAxes(GraphSettings& graph, EntitySettings& common)
{
    // Applies to a single axis as well, hence before the return.
    if (!common.nSubsetMajor)
        graph.naAutoStatSubsets.RemoveAll();
    if (graph.naSubsetsPerAxis.GetSize() < 2)
        return;
    graph.nHistogramItem = graph.nHorizontalBarItem = graph.nBubbleItem = 0;
    graph.nLimitZones = LimitZones::None;
    // While subsets scroll, listSubsets fills the drawing list of the first position only, so
    // host's and user's counts both go.
    common.nScrollingSubsets = common.nUserScrollingSubsets = 0;
    graph.nScrollingSubsetsLocked = 1;
    graph.naAutoStatSubsets.RemoveAll();
}

/// How many points are shown, and the lists that host or user chose to see.
void repairChosenData(const BaseGrph& chart, GraphSettings& graph)
{
    // Of 50 points, a setting of 80 becomes 50, and 1 or less becomes 0. Without a point x axis
    // the setting is ignored and the count is that of all points.
    for (int* points : {&graph.nPointsToGraph, &graph.nUserPointsToGraph}) {
        *points = chart.m_bPointXAxis ? std::min(*points, chart.nPoints) : chart.nPoints;
        if (*points < 2)
            *points = 0;
    }
    // Only the copy in use is checked and reported; the other has its turn when it becomes active.
    const bool user = chart.nUserSetActive != 0;
    removeInvalid(user ? graph.naUserRandomSubsetsToGraph : graph.naRandomSubsetsToGraph, chart.nSubsets,
        DebugMessage::InvalidSubsetIndex);
    // The list of points counts only while points are shown by choice; until then it stays as it
    // is.
    if (user ? graph.nUserPointsToGraphMode : graph.nPointsToGraphMode)
        removeInvalid(user ? graph.naUserRandomPointsToGraph : graph.naRandomPointsToGraph, chart.nPoints,
            DebugMessage::InvalidPointIndex);
}

} // namespace

void repairSettings(GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes)
{
    repairExponents(graph, axes);
    repairLegendStyle(graph, common);
    graph.nHotSpotCellLimit = 900000;
    // Out of range means back to 100, not to the nearest limit: 301 gives 100.
    if (graph.nAxisGapPercent < 0 || graph.nAxisGapPercent > 300)
        graph.nAxisGapPercent = 100;
    if (graph.nLogMinorTickDecades < 1)
        graph.nLogMinorTickDecades = USUAL_TICK_DECADES;
    if (graph.nMax3DPoints == 0)
        graph.nMax3DPoints = 100;
    graph.nAxisAnnotationTextSize = std::clamp(graph.nAxisAnnotationTextSize, 20, 500);
    graph.nLineAnnotationTextSize = std::clamp(graph.nLineAnnotationTextSize, 20, 500);
    graph.nPointMarkSize = std::clamp(graph.nPointMarkSize, 0, 2);
    graph.nLineSymbolDensity = std::clamp(graph.nLineSymbolDensity, 0, 9);
    graph.nContourLabelDensity = std::clamp(graph.nContourLabelDensity, 0, 9);
    // Not a clamp either: 7 becomes 1, not 2.
    if (graph.nBubbleSize != 0 && graph.nBubbleSize != 2)
        graph.nBubbleSize = 1;
    // With 5 subsets, showing 5 at a time leaves nothing to scroll; 4 is the most that stays.
    for (int* scrolling : {&common.nScrollingSubsets, &common.nUserScrollingSubsets})
        if (*scrolling >= common.nSubsets)
            *scrolling = 0;
}

void repairGroups(
    const BaseGrph& chart, GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes)
{
    // Points at places of their own cannot stand on top of each other.
    if (!chart.m_bPointXAxis)
        graph.nStackedMethodsLocked = 1;
    // Groups of bars take a share of the room that a category has.
    if (chart.m_bPointXAxis && graph.dBarWidth != 0)
        graph.dBarWidth = std::clamp(graph.dBarWidth, 0.25, 1.5);
    // The order matters: the steps below go by the number of axes, which is reliable only after
    // this.
    repairSubsetsPerAxis(graph, common.nSubsets);
    restrictToSeveralAxes(graph, common);
    if (graph.naSubsetsPerAxis.GetSize() > 1 && graph.naAxesPerBand.GetSize() != 1)
        graph.nYZoomScrollBarShown = 0;
    repairSpecialSubsets(graph, common.nSubsets, axes);
}

void repairCustomSettings(
    const BaseGrph& chart, GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes)
{
    repairLegendStyle(graph, common);
    repairManualSteps(graph, axes);
    restrictToSeveralAxes(graph, common);
    // A single 0 or 1 puts no axes together, so the list is emptied; {2} stays.
    if (graph.naAxesPerBand.GetSize() == 1 && (graph.naAxesPerBand[0] == 0 || graph.naAxesPerBand[0] == 1))
        graph.naAxesPerBand.RemoveAll();
    repairChosenData(chart, graph);

    // Each scrolling count depends on the plotting method of its own copy, host's or user's.
    const AxisSettings& first = axes[FIRST_AXIS];
    if (first.nHighLowVariant && first.nPlottingMethod == DVGPM_HIGHLOW)
        common.nScrollingSubsets = 0;
    if (first.nHighLowVariant && first.nUserPlottingMethod == DVGPM_HIGHLOW)
        common.nUserScrollingSubsets = 0;
    if (!chart.m_bPointXAxis)
        graph.nGraphAndTable = graph.nUserGraphAndTable = 0;
    if (!chart.m_bPointXAxis || !graph.nStackedMethodsLocked)
        return;
    // The range test needs the stacked methods to have consecutive codes: any code between these
    // two is replaced by lines.
    for (AxisSettings& axis : axes)
        for (int* method : {&axis.nPlottingMethod, &axis.nUserPlottingMethod})
            if (*method >= DVGPM_AREASTACKED && *method <= DVGPM_BARSTACKEDPCT)
                *method = DVGPM_LINE;
}
