/*
 * Lets the user page through the subsets of a pie chart by scroll bar or wheel, and move slices
 * out by double click. Both ways of scrolling ask the host first through askHostToScroll, work out
 * a target and hand it to scrollTo, which moves the bar, redraws the pie if needed and then
 * reports the final position. Subsets count from 1 here. ScrollRedrawBusy is raised during such a
 * redraw, and scrolling that arrives meanwhile is dropped.
 */
#include "kinds/pie/PieChart.h"

#include "base/Scope.h"
#include "entity/MessageRow.h"

#include <algorithm>

// The table is chained to the map of RBaseEnt, so messages without a row here are still looked up
// there.
const MessageMap* PieChart::GetMessageMap() const
{
    static constexpr MessageMapEntry rows[] = {
        onMessage<&PieChart::OnVScroll>(WM_VSCROLL),
        onMessage<&PieChart::OnMouseWheel>(WM_MOUSEWHEEL),
        onMessage<&PieChart::OnMouseMove>(WM_MOUSEMOVE),
        onMessage<&PieChart::OnLButtonDblClk>(WM_LBUTTONDBLCLK),
    };
    static const MessageMap map = {RBaseEnt::GetMessageMap(), rows};
    return &map;
}

// The host may change both arguments, so callers must go on with the returned values and not with
// their own copies.
bool PieChart::askHostToScroll(int& code, int& position)
{
    const bool allowed = OfferScroll(DVN_VERTSCROLL, code, position);
    // The inner max keeps the upper bound from falling below 1 when there are no subsets, which
    // std::clamp does not allow.
    position = std::clamp(position, 1, std::max(nSubsets, 1));
    if (!allowed)
        return false;
    // Also where there is nothing more to scroll: keys then go on from here.
    if (IsWindowVisible(m_hWnd) && GetFocus() != m_hWnd)
        SetFocus(m_hWnd);
    // Read only now, because the host's handler or the change of focus may have switched scrolling
    // off or started a redraw.
    return bSubsetScrolling && !ScrollRedrawBusy;
}

void PieChart::scrollTo(int code, int position)
{
    SetScrollPos(m_hWnd, ScrollBar::Vertical, position);
    // A drag has moved the bar before, but not the pie.
    if (code != SB_THUMBTRACK && position != nFirstSubsetShown)
        showSubset(position);
    forwardScroll(code);
}

void PieChart::forwardScroll(int code)
{
    ForwardScroll(ScrollBar::Vertical, code, GetScrollPos(m_hWnd, ScrollBar::Vertical));
}

void PieChart::OnVScroll(WPARAM wParam, LPARAM)
{
    int code = LOWORD(wParam);
    if (ScrollRedrawBusy || !bSubsetScrolling)
        return;
    // The host can replace code, but putting the bar back depends on what the user did.
    const int asked = code;
    const bool byThumb = code == SB_THUMBPOSITION || code == SB_THUMBTRACK;
    int from = byThumb ? HIWORD(wParam) : GetScrollPos(m_hWnd, ScrollBar::Vertical);
    if (!askHostToScroll(code, from)) {
        // The drag has moved the bar, but not the pie.
        if (asked == SB_THUMBPOSITION && m_hWnd)
            SetScrollPos(m_hWnd, ScrollBar::Vertical, nFirstSubsetShown);
        return;
    }
    int to = from;
    switch (code) {
    case SB_LINEUP:
    case SB_PAGEUP:
        to = from - 1;
        break;
    case SB_LINEDOWN:
    case SB_PAGEDOWN:
        to = from + 1;
        break;
    case SB_TOP:
        to = 1;
        break;
    case SB_BOTTOM:
        to = nSubsets;
        break;
    case SB_THUMBPOSITION:
    case SB_THUMBTRACK:
        break;
    default:
        return forwardScroll(code);
    }
    // A target beyond either end is dropped without a report: on subset 3 of 3, a line down gives
    // 4 and nothing happens.
    if (to >= 1 && to <= nSubsets)
        scrollTo(code, to);
}

LRESULT PieChart::OnMouseWheel(WPARAM wParam, LPARAM)
{
    if (nMouseWheelMode || !bSubsetScrolling)
        return Default();
    // The high word is a signed distance: 0xFF88 means -120, a turn down, but would read as 65416
    // without the cast.
    if (!ScrollRedrawBusy)
        turnWheel(static_cast<std::int16_t>(HIWORD(wParam)) < 0 ? WHEEL_DOWN : WHEEL_UP);
    return 0;
}

void PieChart::turnWheel(int code)
{
    int from = GetScrollPos(m_hWnd, ScrollBar::Vertical);
    if (!askHostToScroll(code, from))
        return;
    // The host may have put another code in place of the wheel's; that one is only reported and
    // moves nothing.
    if (code != WHEEL_UP && code != WHEEL_DOWN)
        return forwardScroll(code);
    const int to = code == WHEEL_UP ? from - 1 : from + 1;
    if (to >= 1 && to <= nSubsets)
        scrollTo(code, to);
}

void PieChart::showSubset(int subset)
{
    // Must be raised before UpdateWindow, which paints at once and not through the message queue.
    const Raised busy{ScrollRedrawBusy};
    nCustomsChanged = 1;
    nFirstSubsetShown = subset;
    ResetImage();
    InvalidatePicture();
    UpdateWindow(m_hWnd);
}

void PieChart::OnMouseMove(int flags, POINT point)
{
    ptMouse = point;
    const int found = canvas.hsData.Find(CanvasPoint(point));
    if (found >= 0 && isRegionSpot(canvas.hsData.GetAt(found))) {
        SetCursorByType(nHotSpotMouseCursor);
        bDefaultCursorShown = 0;
        Notify(DVN_MOUSEMOVE);
        return;
    }
    RBaseEnt::OnMouseMove(flags, point);
}

void PieChart::OnLButtonDblClk(int flags, POINT point)
{
    // Cleared first, so that a spot left from an earlier hit test cannot pass for a label under
    // this click.
    stCurrentHotSpot.kind = 0;
    HitTest(point.x, point.y);
    const int hit = stCurrentHotSpot.value1;
    const bool onSliceLabel = stCurrentHotSpot.kind == SpotKind::PointLabel && hit >= 0 && hit < nPoints;
    const bool clicksAreHosts = nInteractionMode == 0 || nInteractionMode == 3;
    if (clicksAreHosts || !nDoubleClickExplodes || !onSliceLabel)
        return RBaseEnt::OnLButtonDblClk(flags, point);
    toggleExploded(hit);
    nCustomsChanged = 1;
    ResetImage();
    InvalidatePicture();
}

void PieChart::toggleExploded(int point)
{
    // In this mode the list holds the slices that are out: a listed point is removed, another one
    // is added.
    if (nActiveSliceMode == SliceMode::Explode) {
        const auto found = std::find(SlicesToExplode.begin(), SlicesToExplode.end(), point);
        if (found == SlicesToExplode.end())
            SlicesToExplode.Add(point);
        else
            SlicesToExplode.RemoveAt(static_cast<int>(found - SlicesToExplode.begin()));
        return;
    }
    if (nDoubleClickExplodes > 2)
        return;
    // Otherwise the state is a number in the data: setting 1 uses the first row for all subsets,
    // setting 2 the row of the shown one, so subset 3 uses row 2.
    const int cell = cellOf(nDoubleClickExplodes == 1 ? 0 : shownSubset() - 1, point);
    faYData.SetAtGrow(cell, ToInt(faYData.GetAtSafe(cell)) == 0 ? 1.0f : 0.0f);
}
