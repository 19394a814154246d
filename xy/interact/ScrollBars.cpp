/*
 * Turns scroll bar commands and wheel turns into new positions of the chart. The message handlers
 * all lead to scroll(), which offers the command to the host, works out a target between 1 and the
 * last position, moves the bar, and then updates the zoomed range, the first point or the first
 * subset before it redraws. ScrollRedrawBusy is raised during the redraw, and scroll() turns
 * commands away while it is, so one redraw cannot start another. The offer and the change of focus
 * can alter the chart, so its state is tested again after them.
 */
#include "base/Scope.h"
#include "xy/core/BaseGrph.h"
#include "xy/view/Scrolling.h"
#include "xy/view/ZoomedView.h"

#include <algorithm>

namespace {

constexpr int WHEEL_SCROLLS_POINTS = 1;
constexpr int WHEEL_SCROLLS_NOTHING = 2;

/// How far the commands of one scroll bar go. Its positions run from 1 to `last`.
struct ScrollSteps {
    int last = 1;
    int line = 1;
    int page = 1;
    int wheel = 1;

    // Thumb and end commands give 0 too. scroll() takes the thumb's place as its start and sets
    // the target for SB_TOP and SB_BOTTOM by itself.
    int stepOf(int code) const
    {
        switch (code) {
        case SB_LINEUP:
            return -line;
        case SB_LINEDOWN:
            return line;
        case SB_PAGEUP:
            return -page;
        case SB_PAGEDOWN:
            return page;
        case WHEEL_UP:
            return -wheel;
        case WHEEL_DOWN:
            return wheel;
        default:
            return 0;
        }
    }
};

/// Hosts may answer with other codes: scroll bars and the wheel have their own, and obey no others.
bool isCodeOf(bool byWheel, int code)
{
    // The Windows codes run from SB_LINEUP, 0, to SB_BOTTOM, 7. SB_ENDSCROLL, 8, falls outside, so
    // it is forwarded without moving anything.
    return byWheel ? code == WHEEL_UP || code == WHEEL_DOWN : code >= SB_LINEUP && code <= SB_BOTTOM;
}

bool isZoomed(const BaseGrph& chart)
{
    return chart.nZoomed && chart.nZoomReportMode == 0;
}

bool scrollsZoomedY(const BaseGrph& chart)
{
    return chart.m_bYZoomScroll && isZoomed(chart);
}

bool scrollsZoomedX(const BaseGrph& chart)
{
    return chart.nObjectType == DVOT_SGRAPH && chart.nXZoomScrollBarShown && isZoomed(chart);
}

ScrollSteps zoomSteps(const ZoomBar& bar)
{
    return {ZoomBar::POSITIONS, bar.positionsFor(0.05), bar.positionsFor(1), bar.positionsFor(0.1)};
}

ScrollSteps subsetSteps(const BaseGrph& chart)
{
    // The lower limit of 1 keeps the range valid for std::clamp in scroll() and lets a page move
    // by at least one position.
    return {std::max(chart.nScrollLast, 1), 1, std::max(chart.nScrollSubsetsActive, 1), 1};
}

ScrollSteps pointSteps(const BaseGrph& chart)
{
    // Positions count steps, not points: 100 points in view with a step of 5 make a page of 20.
    // The wheel would then go 20 / 10 = 2, which is raised to 3.
    const int page = std::max(chart.m_nPointsToGraphActive / std::max(chart.nPointScrollStep, 1), 1);
    return {std::max(chart.nPointScrollMax, 1), 1, page, std::max(page / 10, 3)};
}

void showPoints(BaseGrph& chart, int position)
{
    chart.nFirstPointShown = position;
    if (chart.nPointScrollStep <= 1)
        return;
    // With a step of 5, position 3 begins at point (3 - 1) * 5 + 1 = 11. The last position, with
    // 20 of 98 points in view, begins at 98 - 20 + 1 = 79, which need not fit that formula, so the
    // position is kept beside the first point.
    chart.m_nPointScrollPos = position;
    // The last page ends with the last point, although its position may stand for an earlier one.
    chart.nFirstPointShown = position >= chart.nPointScrollMax
                                 ? chart.nPoints - chart.m_nPointsToGraphActive + 1
                                 : (position - 1) * chart.nPointScrollStep + 1;
}

/// The picture that belongs to new positions.
void redraw(BaseGrph& chart)
{
    const Raised busy{chart.ScrollRedrawBusy};
    chart.nCustomsChanged = 1;
    chart.ResetImage();
    chart.InvalidatePicture();
    if (!chart.HostWindow())
        UpdateWindow(chart.m_hWnd);
}

/// There is something to scroll along the points, or else the subsets or values.
bool isScrollable(const BaseGrph& chart, bool alongPoints)
{
    return alongPoints ? chart.bPointScrolling != 0 : chart.bSubsetScrolling || scrollsZoomedY(chart);
}

} // namespace

void BaseGrph::OnVScroll(WPARAM command, LPARAM)
{
    scroll(ScrollBar::Vertical, LOWORD(command), HIWORD(command));
}

void BaseGrph::OnHScroll(WPARAM command, LPARAM)
{
    scroll(ScrollBar::Horizontal, LOWORD(command), HIWORD(command));
}

LRESULT BaseGrph::OnMouseWheel(WPARAM turn, LPARAM)
{
    const bool alongPoints = nMouseWheelMode == WHEEL_SCROLLS_POINTS;
    if (nMouseWheelMode == WHEEL_SCROLLS_NOTHING || !isScrollable(*this, alongPoints))
        return Default();
    // The upper word is signed: 0xFF88 is -120, a turn toward the user. Only the sign counts, so
    // each message makes one wheel step, however far the wheel went.
    const bool towardUser = static_cast<std::int16_t>(HIWORD(turn)) < 0;
    scroll(
        alongPoints ? pointScrollBar(*this) : subsetScrollBar(*this), towardUser ? WHEEL_DOWN : WHEEL_UP, 0);
    return 0;
}

void BaseGrph::scroll(ScrollBar bar, int code, int thumb)
{
    const bool alongPoints = bar == pointScrollBar(*this);
    const auto canScroll = [&] { return !ScrollRedrawBusy && isScrollable(*this, alongPoints); };
    if (!canScroll())
        return;
    const HWND window = m_hWnd;
    // Settled before the offer, so that the host's answer is judged by the kind of command that
    // came in.
    const bool byWheel = code == WHEEL_UP || code == WHEEL_DOWN;
    const bool byThumb = code == SB_THUMBPOSITION || code == SB_THUMBTRACK;
    int from = byThumb ? thumb : GetScrollPos(window, bar);
    if (!OfferScroll(alongPoints ? DVN_HORZSCROLL : DVN_VERTSCROLL, code, from))
        return;
    if (IsWindowVisible(window) && GetFocus() != window)
        SetFocus(window);
    if (m_hWnd != window || !canScroll())
        return;
    if (!isCodeOf(byWheel, code))
        return ForwardScroll(bar, code, GetScrollPos(m_hWnd, bar));

    // The host may have changed anything in between: look at the chart only now.
    const bool byZoom = alongPoints ? scrollsZoomedX(*this) : scrollsZoomedY(*this);
    const ScrollSteps steps = byZoom
                                  ? zoomSteps(alongPoints ? ZoomBar::AlongX(*this) : ZoomBar::AlongY(*this))
                              : alongPoints ? pointSteps(*this)
                                            : subsetSteps(*this);
    // The start is limited as well as the target, so that the test for a move compares two valid
    // positions. With 20 positions and a page of 8, a page down from 15 gives 23, held at 20.
    from = std::clamp(from, 1, steps.last);
    int to = std::clamp(from + steps.stepOf(code), 1, steps.last);
    // The top of a value axis is at the right end of a horizontal bar.
    const bool highAtEnd = byZoom && !alongPoints && bHorizontalBars;
    if (code == SB_TOP || code == SB_BOTTOM)
        to = (code == SB_TOP) != highAtEnd ? 1 : steps.last;
    // A step that is stopped at an end needs no redraw. Thumb commands have a step of 0 and go on
    // although both positions are equal: tracking has moved the bar without drawing, and the final
    // SB_THUMBPOSITION must still bring the picture.
    if (steps.stepOf(code) != 0 && to == from)
        return;

    SetScrollPos(m_hWnd, bar, to);
    if (code != SB_THUMBTRACK) {
        if (byZoom && alongPoints)
            scrollZoomedX(*this, to, graphSettings());
        else if (byZoom)
            scrollZoomedY(*this, to, axes);
        if (alongPoints)
            showPoints(*this, to);
        else if (bSubsetScrolling)
            nFirstSubsetShown = to;
        redraw(*this);
    }
    ForwardScroll(bar, code, GetScrollPos(m_hWnd, bar));
}
