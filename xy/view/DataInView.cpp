#include "xy/view/DataInView.h"

#include "containers/IndexSet.h"
#include "dvmethods.h"
#include "platform/window.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/Survey.h"
#include "xy/view/Customs.h"
#include "xy/view/Scrolling.h"

#include <algorithm>

namespace {

/// Comparison subsets belong to no stack. One of nothing else would be empty: those of the first axis alone
/// bring all others into view.
bool stacksOnlyComparisons(const BaseGrph& chart, const NCUIntArray& subsets)
{
    return chart.naSubsetPlottingMethods.IsEmpty() &&
           plottingMethod(chart, chart.m_nAxisMethod[chart.m_nCurrentAxis]).stacking != Stacking::None &&
           std::ranges::all_of(subsets, [&](int subset) {
               const SubsetPlace place = chart.placeOf(subset);
               return place.standing != Standing::InStack && place.axis == FIRST_AXIS;
           });
}

/// The subsets that host or user chose stay in view at every position, behind those that scroll.
NCUIntArray scrolledSubsets(const BaseGrph& chart)
{
    IndexSet chosen(chosenSubsets(chart), chart.nSubsets);
    const int first = chart.nFirstSubsetShown;
    int before = first > 0 && first <= chart.nScrollLast ? first - 1 : 0;
    NCUIntArray shown;
    for (int s = 0; s < chart.nSubsets && shown.GetSize() < chart.nScrollSubsetsActive; ++s)
        if (chosen.holds(s))
            continue;
        else if (before > 0)
            --before;
        else
            shown.Add(s);
    for (const int subset : chosenSubsets(chart))
        if (chosen.remove(subset))
            shown.Add(subset);
    return shown;
}

/// All of them when none was chosen.
IndexList ofFirstAxis(const BaseGrph& chart, const IndexList& chosen)
{
    const SubsetRun& run = chart.subsetRuns[FIRST_AXIS];
    NCUIntArray subsets;
    for (const int subset : chosen)
        if (run.holds(subset))
            subsets.Add(subset);
    return subsets.IsEmpty() ? IndexList::Run(run.first, run.end - run.first) : IndexList(subsets);
}

/// Where the bar for points stands; it may count in steps of several.
int firstPointAtBar(const BaseGrph& chart)
{
    const HWND window = chart.GetSafeHwnd();
    const int first = chart.nFirstPointShown;
    if (!window || (chart.nPointScrollStep > 1 && first > 1))
        return first;
    return (GetScrollPos(window, pointScrollBar(chart)) - 1) * std::max(chart.nPointScrollStep, 1) + 1;
}

} // namespace

void listSubsets(const BaseGrph& chart, ScrollState& scrolling, SubsetGroups& groups)
{
    const IndexList all = IndexList::Run(0, chart.nSubsets);
    if (scrolling.bSubsetScrolling) {
        if (const HWND window = chart.GetSafeHwnd())
            scrolling.nFirstSubsetShown = GetScrollPos(window, subsetScrollBar(chart));
        groups.m_naVisibleSubsets = scrolledSubsets(chart);
        groups.visibleSubsets = groups.m_naVisibleSubsets;
        // Only charts with a single axis scroll.
        NCUIntArray& drawn = groups.m_naVisibleSubsetsOfAxis[FIRST_POSITION];
        drawn = groups.m_naVisibleSubsets;
        orderForDrawing(chart, drawn);
    } else {
        const NCUIntArray& chosen = chosenSubsets(chart);
        groups.visibleSubsets = chosen.IsEmpty() || stacksOnlyComparisons(chart, chosen) ? all : chosen;
    }
    if (isHistogram(chart))
        groups.visibleSubsets = ofFirstAxis(chart, groups.visibleSubsets);
    const bool onlyGraphed =
        chart.m_nTableWhatActive == 0 || chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_HISTOGRAM;
    groups.graphedSubsets = onlyGraphed ? groups.visibleSubsets : all;
}

void listPoints(const BaseGrph& chart, ScrollState& scrolling, SubsetGroups& groups)
{
    const int shown = std::min(chart.m_nPointsToGraphActive, chart.nPoints);
    // A zoomed x axis scrolls, too, but over all points.
    if (chart.nObjectType != DVOT_GRAPH || chart.m_nPointsToGraphModeActive || !scrolling.bPointScrolling) {
        const NCUIntArray& chosen = chosenPoints(chart);
        const bool byChoice = chart.m_nPointsToGraphModeActive && !chosen.IsEmpty();
        groups.visiblePoints = byChoice ? IndexList(chosen) : IndexList::Run(0, chart.nPoints);
        return;
    }
    scrolling.nFirstPointShown = std::clamp(firstPointAtBar(chart), 1, chart.nPoints - shown + 1);
    groups.visiblePoints = IndexList::Run(scrolling.nFirstPointShown - 1, shown);
}
