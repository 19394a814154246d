/*
 * Works out what scrolls in a chart and how far, keeps the result in a ScrollState and sets the
 * window's bars from it; the chart itself is read but not changed. setUpSubsetScrolling has to run
 * before setUpScrolling, which reads bSubsetScrolling to see whether the subset bar is taken. If
 * it is free, setUpScrolling gives it to a y zoom or hides it; the point bar goes to an x zoom, to
 * points or to nothing. A bar that would need too many positions for points moves by pages of
 * several points.
 */
#include "xy/view/Scrolling.h"

#include "containers/IndexSet.h"
#include "platform/window.h"
#include "xy/view/Customs.h"
#include "xy/view/ZoomedView.h"

#include <algorithm>

namespace {

constexpr int MOST_SCROLL_POSITIONS = 32000;

void showBar(const BaseGrph& chart, ScrollBar bar, int first, int last, int position)
{
    if (const HWND window = chart.GetSafeHwnd()) {
        SetScrollRange(window, bar, first, last);
        SetScrollPos(window, bar, position);
    }
}

void hideBar(const BaseGrph& chart, ScrollBar bar)
{
    showBar(chart, bar, 0, 0, 0);
}

/// Comparison and right y subsets stand behind the others and do not scroll, nor do the chosen ones.
int countScrollable(const BaseGrph& chart, const IndexSet& chosen)
{
    int count = 0;
    for (int s = 0; s < chart.nSubsets; ++s)
        count += chart.roleOf(s) == SubsetRole::Plain && !chosen.holds(s);
    return count;
}

/// Position of a page of points, for bars whose positions stand for several points.
int pagePosition(const BaseGrph& chart, const ScrollState& scrolling, bool sameRange)
{
    // The old position is kept while the bar has the same length; otherwise it is derived from the
    // first point.
    if (scrolling.m_nPointScrollPos != 0 && sameRange)
        return scrolling.m_nPointScrollPos;
    const int step = scrolling.nPointScrollStep;
    // With a step of 4, point 9 gives position 3, which begins there, while point 10 gives
    // position 4, which begins at point 13.
    if (scrolling.nFirstPointShown > 1)
        return std::min((scrolling.nFirstPointShown - 2 + step) / step + 1, scrolling.nPointScrollMax);
    return chart.nPointScrollStartsAtEnd == 1 ? scrolling.nPointScrollMax : 1;
}

void scrollPoints(const BaseGrph& chart, ScrollState& scrolling)
{
    const int shown = chart.m_nPointsToGraphActive;
    // Kept from the previous run, to tell below whether the bar has changed its length.
    const int before = scrolling.nPointScrollMax;
    scrolling.nPointScrollStep = 1;
    scrolling.nPointScrollMax = chart.nPoints - shown + 1;
    if (scrolling.nPointScrollMax <= MOST_SCROLL_POSITIONS) {
        // A first point of 1 counts as not chosen yet, so that a chart set to start at its end
        // does so.
        const bool atEnd = scrolling.nFirstPointShown == 1 && chart.nPointScrollStartsAtEnd == 1;
        return showBar(chart, pointScrollBar(chart), 1, scrolling.nPointScrollMax,
            atEnd ? scrolling.nPointScrollMax : scrolling.nFirstPointShown);
    }
    int step = 2;
    while (step < 250 && chart.nPoints / step >= MOST_SCROLL_POSITIONS)
        ++step;
    // pagePosition reads the step and the new end, so both are stored first.
    scrolling.nPointScrollStep = step;
    scrolling.nPointScrollMax = chart.nPoints / step - shown / step + 1;
    scrolling.m_nPointScrollPos = pagePosition(chart, scrolling, scrolling.nPointScrollMax == before);
    showBar(chart, pointScrollBar(chart), 1, scrolling.nPointScrollMax, scrolling.m_nPointScrollPos);
}

void scrollZoomed(const BaseGrph& chart, ScrollBar bar, const ZoomBar& zoomed, ScrollState& scrolling)
{
    const int position = zoomed.position();
    // The points of a category graph are on a page of their own.
    if (chart.nObjectType != DVOT_GRAPH)
        scrolling.nFirstPointShown = position;
    showBar(chart, bar, 0, ZoomBar::POSITIONS, position);
}

} // namespace

ScrollBar subsetScrollBar(const BaseGrph& chart)
{
    return chart.bHorizontalBars ? ScrollBar::Horizontal : ScrollBar::Vertical;
}

ScrollBar pointScrollBar(const BaseGrph& chart)
{
    return chart.bHorizontalBars ? ScrollBar::Vertical : ScrollBar::Horizontal;
}

void setUpSubsetScrolling(const BaseGrph& chart, ScrollState& scrolling)
{
    scrolling.nScrollSubsetsActive =
        chart.nUserSetActive ? chart.nUserScrollingSubsets : chart.nScrollingSubsets;
    const IndexSet chosen(chosenSubsets(chart), chart.nSubsets);
    const int scrollable = countScrollable(chart, chosen);
    // Lowered to what there is, so that a chart without scrollable subsets does not scroll them at
    // all.
    scrolling.nScrollSubsetsActive = std::min(scrolling.nScrollSubsetsActive, scrollable);
    scrolling.bSubsetScrolling = scrolling.nScrollSubsetsActive > 0;
    scrolling.bSubsetScrollBar =
        chart.m_nCurGraphAndTable != DisplayMode::TableOnly || chart.m_nTableWhatActive != 1;
    scrolling.nFixedSubsets = chosen.count();
    scrolling.nScrollLast = scrolling.bSubsetScrolling ? scrollable - scrolling.nScrollSubsetsActive + 1 : 0;
    if (scrolling.bSubsetScrolling)
        showBar(chart, subsetScrollBar(chart), 1, scrolling.nScrollLast, scrolling.nFirstSubsetShown);
}

void setUpScrolling(const BaseGrph& chart, ScrollState& scrolling)
{
    const bool zoomed = chart.nZoomed && chart.nZoomReportMode == 0;
    scrolling.m_bYZoomScroll = !scrolling.bSubsetScrolling && zoomed && chart.nYZoomScrollBarShown;
    // If subsets scroll, their bar stays as setUpSubsetScrolling left it.
    if (scrolling.m_bYZoomScroll)
        scrollZoomed(chart, subsetScrollBar(chart), ZoomBar::AlongY(chart), scrolling);
    else if (!scrolling.bSubsetScrolling)
        hideBar(chart, subsetScrollBar(chart));

    const bool byZoom = chart.nObjectType == DVOT_SGRAPH && zoomed && chart.nXZoomScrollBarShown;
    const bool byPoint = !chart.m_nPointsToGraphModeActive && chart.m_nPointsToGraphActive != chart.nPoints;
    scrolling.bPointScrolling = byZoom || byPoint;
    // With 0 here, the next paged bar finds a different length and does not take over the old
    // m_nPointScrollPos.
    if (!byPoint)
        scrolling.nPointScrollMax = 0;
    if (byZoom)
        scrollZoomed(chart, pointScrollBar(chart), ZoomBar::AlongX(chart), scrolling);
    else if (byPoint)
        scrollPoints(chart, scrolling);
    else
        hideBar(chart, pointScrollBar(chart));
}
