/*
 * Decides what a chart's two scroll bars move and gives them their range and position. The subset
 * bar goes to scrolling subsets first, then to a y zoom, and is otherwise hidden; the point bar
 * goes to an x zoom first, then to points. setUpScrolling makes these choices, and the helpers
 * store what they work out in the chart before they set the bar. Scrolling subsets ends by
 * building the lists of visible subsets, which read the position back from the window.
 */
#include "interface/containers/IndexSet.h"
#include "platform/window.h"
#include "xy/core/BaseGrph.h"
#include "xy/view/Customs.h"
#include "xy/view/ZoomedRanges.h"

#include <algorithm>

namespace {

constexpr int MOST_SCROLL_POSITIONS = 32000;

void showBar(const BaseGrph& c, ScrollBar bar, int first, int last, int position)
{
    // Without a window nothing is set. The range goes first, as the position has to lie within it.
    if (const HWND window = c.GetSafeHwnd()) {
        SetScrollRange(window, bar, first, last);
        SetScrollPos(window, bar, position);
    }
}

void hideBar(const BaseGrph& c, ScrollBar bar)
{
    showBar(c, bar, 0, 0, 0);
}

void scrollSubsets(BaseGrph& c)
{
    const IndexSet fixed(c.SubsetsToGraph(), c.nSubsets);
    // Comparison and right y subsets stand behind the others and do not scroll.
    int standing = 0;
    for (int s = c.subsetRuns[FIRST_AXIS].comparison; s < c.subsetRuns[FIRST_AXIS].end; ++s)
        standing += !fixed.holds(s);
    const int scrolling = std::max(c.nSubsets - fixed.count() - standing, 0);
    c.nFixedSubsets = fixed.count();
    c.nScrollSubsetsActive = std::min(c.nScrollSubsetsActive, scrolling);
    // With 7 scrolling subsets and 3 of them in view, the bar ends at 5, where the last three are
    // shown.
    c.nScrollLast = scrolling - c.nScrollSubsetsActive + 1;
    // Entry i holds the subset with which position i + 1 begins, so the list needs no more than
    // nScrollLast entries.
    c.m_naScrollOrderSubsets.RemoveAll();
    for (int s = 0; s < c.nSubsets && c.m_naScrollOrderSubsets.GetSize() < c.nScrollLast; ++s)
        if (!fixed.holds(s))
            c.m_naScrollOrderSubsets.Add(s);
    showBar(c, c.SubsetScrollBar(), 1, c.nScrollLast, c.nFirstSubsetShown);
    c.BuildVisibleSubsetLists();
}

/// Position of a page of points, for bars whose positions stand for several points.
int pagePosition(const BaseGrph& c, bool sameRange)
{
    if (c.m_nPointScrollPos != 0 && sameRange)
        return c.m_nPointScrollPos;
    // Rounds up to the next page: with a step of 3, first points 2 to 4 give position 2, which
    // begins at point 4.
    if (c.nFirstPointShown > 1)
        return std::min(
            (c.nFirstPointShown - 2 + c.nPointScrollStep) / c.nPointScrollStep + 1, c.nPointScrollMax);
    return c.nPointScrollStartsAtEnd == 1 ? c.nPointScrollMax : 1;
}

void scrollPoints(BaseGrph& c)
{
    const int shown = c.m_nPointsToGraphActive;
    const int before = c.nPointScrollMax;
    c.nPointScrollStep = 1;
    c.nPointScrollMax = c.nPoints - shown + 1;
    if (c.nObjectType == DVOT_GRAPH && c.nPointScrollMax > MOST_SCROLL_POSITIONS) {
        int step = 2;
        // 100000 points give 33333 positions at step 3 and 25000 at step 4, so the step becomes 4.
        // With 100 points shown, the bar then ends at 24976.
        while (step < 250 && c.nPoints / step >= MOST_SCROLL_POSITIONS)
            ++step;
        c.nPointScrollStep = step;
        c.nPointScrollMax = c.nPoints / step - shown / step + 1;
        c.m_nPointScrollPos = pagePosition(c, c.nPointScrollMax == before);
        return showBar(c, c.PointScrollBar(), 1, c.nPointScrollMax, c.m_nPointScrollPos);
    }
    const int first = c.nFirstPointShown != 1          ? c.nFirstPointShown
                      : c.nPointScrollStartsAtEnd == 1 ? c.nPointScrollMax
                                                       : 1;
    showBar(c, c.PointScrollBar(), 1, c.nPointScrollMax, first);
}

void scrollZoomed(BaseGrph& c, ScrollBar bar, const ZoomedRanges& zoomed)
{
    const int position = zoomed.position();
    // The points of a category graph are on a page of their own.
    if (c.nObjectType != DVOT_GRAPH)
        c.nFirstPointShown = position;
    showBar(c, bar, 0, ZoomedRanges::POSITIONS, position);
}

} // namespace

void setUpScrolling(BaseGrph& c)
{
    const bool zoomed = c.nZoomed && c.nZoomReportMode == 0;
    c.m_bYZoomScroll = !c.bSubsetScrolling && zoomed && c.nYZoomScrollBarShown;
    if (c.bSubsetScrolling)
        scrollSubsets(c);
    else if (c.m_bYZoomScroll)
        scrollZoomed(c, c.SubsetScrollBar(), ZoomedRanges::AlongY(c));
    else
        hideBar(c, c.SubsetScrollBar());

    const bool zoomedX = c.nObjectType == DVOT_SGRAPH && zoomed && c.nXZoomScrollBarShown;
    c.bPointScrolling = c.bPointScrolling || zoomedX;
    if (zoomedX)
        scrollZoomed(c, c.PointScrollBar(), ZoomedRanges::AlongX(c));
    else if (c.bPointScrolling)
        scrollPoints(c);
    else
        hideBar(c, c.PointScrollBar());
}
