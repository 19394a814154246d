/*
 * Turns the positions of the scroll bars into lists of the subsets and points in view. Without a
 * window, the stored first subset and first point are used instead. The subset lists build on one
 * another: the scrolled and chosen subsets come first, the table's list may be taken from them,
 * and last a copy is ordered for drawing.
 */
#include "interface/containers/IndexSet.h"
#include "platform/window.h"
#include "xy/core/PlottingMethods.h"
#include "xy/view/Customs.h"

#include <algorithm>

const NCUIntArray& BaseGrph::SubsetsToGraph() const
{
    return nUserSetActive ? naUserRandomSubsetsToGraph : naRandomSubsetsToGraph;
}

ScrollBar BaseGrph::SubsetScrollBar() const
{
    return bHorizontalBars ? ScrollBar::Horizontal : ScrollBar::Vertical;
}

ScrollBar BaseGrph::PointScrollBar() const
{
    return bHorizontalBars ? ScrollBar::Vertical : ScrollBar::Horizontal;
}

void listTableSubsets(const BaseGrph& chart, SubsetGroups& groups)
{
    const bool onlyGraphed =
        chart.m_nTableWhatActive == 0 || chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_HISTOGRAM;
    groups.graphedSubsets = onlyGraphed ? chart.visibleSubsets : IndexList::Run(0, chart.nSubsets);
}

void BaseGrph::BuildVisibleSubsetLists()
{
    if (const HWND window = GetSafeHwnd())
        nFirstSubsetShown = GetScrollPos(window, SubsetScrollBar());
    m_naVisibleSubsets.RemoveAll();

    // The subsets that the host chose stay in view at every position, behind those that scroll.
    IndexSet fixed(SubsetsToGraph(), nSubsets);
    // Positions count from 1 and entries from 0. If subset 2 of six is fixed and three scroll,
    // position 2 begins at subset 1 and shows 1, 3, 4 and then 2.
    int subset = m_naScrollOrderSubsets.GetAtSafe(std::max(nFirstSubsetShown, 0) - 1);
    for (int shown = 0; shown < nScrollSubsetsActive && subset < nSubsets; ++subset)
        if (!fixed.holds(subset)) {
            m_naVisibleSubsets.Add(subset);
            ++shown;
        }
    for (const int chosen : SubsetsToGraph())
        if (fixed.remove(chosen))
            m_naVisibleSubsets.Add(chosen);
    visibleSubsets = m_naVisibleSubsets;
    listTableSubsets(*this, *this);
    m_naVisibleSubsetsOfAxis[FIRST_POSITION] = m_naVisibleSubsets;
    orderForDrawing(*this, m_naVisibleSubsetsOfAxis[FIRST_POSITION]);
}

void BaseGrph::BuildVisiblePointWindow()
{
    if (bPointScrolling && nObjectType == DVOT_GRAPH) {
        int first = nFirstPointShown;
        if (const HWND window = GetSafeHwnd()) {
            const int position = GetScrollPos(window, PointScrollBar());
            // At a step of 4, position 3 begins at point 9. A first point beyond 1 is kept, as
            // pages are too coarse to give it back.
            if (nPointScrollStep <= 1)
                first = position;
            else if (first <= 1)
                first = (position - 1) * nPointScrollStep + 1;
        }
        // The inner max keeps the upper bound from falling below the lower one.
        nFirstPointShown = std::clamp(first, 1, std::max(nPoints - m_nPointsToGraphActive + 1, 1));
        visiblePoints = IndexList::Run(nFirstPointShown - 1, std::min(m_nPointsToGraphActive, nPoints));
    }
    if (m_bPointXAxis) {
        // Points are counted within the view: 20 points with a margin of 0.5 give 0.5 to 20.5.
        xAxis.dMin = 1 - m_fPointAxisMargin;
        xAxis.dMax = m_nPointsToGraphActive + m_fPointAxisMargin;
    }
}
