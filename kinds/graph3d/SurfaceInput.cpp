/*
 * Turns scrolling, the wheel, double clicks and timers into changes of the view. Scroll bars and
 * wheel share one path: the host is asked first, then scrollTo stores the new angle, shows the
 * chart in motion and forwards the scroll. endMotion, reached by the end of scrolling or by a
 * timer after the wheel, brings the details back. The animation turns the chart on its own timer
 * and does not ask the host.
 */
#include "base/Scope.h"
#include "entity/MessageRow.h"
#include "entity/SpotSearch.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <iterator>
#include <optional>

namespace {

constexpr int PAGE = 15;
constexpr int WHEEL_STEP = 30;

constexpr int ANIMATION_TIMER = 1;
constexpr int REST_TIMER = 101;
/// Nobody says when the wheel has come to its end: the view rests when it has not turned for so long, and
/// gets its details back.
constexpr int REST_MILLISECONDS = 2000;

constexpr int kIncrements[] = {15, 10, 5, 2, 1, -1, -2, -5, -10, -15};
// An index, not an angle: entry 2 turns by 5 degrees.
constexpr std::size_t STANDARD_INCREMENT = 2;

int turned(int azimuth, int by)
{
    // The remainder of a negative number is negative, hence the second round: 10 turned by -30
    // gives -20, then 340.
    return ((azimuth + by) % 360 + 360) % 360;
}

int signedHigh(WPARAM wParam)
{
    // HIWORD is unsigned; 0xFFCE has to become -50 again for an elevation, and a wheel turned down
    // has to stay below 0.
    return static_cast<std::int16_t>(HIWORD(wParam));
}

/// Hosts that keep a frame around the picture hear where it is.
void showAgain(SGraph3D& chart)
{
    chart.nFocusFrameShown ? chart.InvalidatePicture() : chart.InvalidateChart();
}

} // namespace

/// A scroll bar that moves the view.
struct SGraph3D::ViewBar {
    ScrollBar bar;
    int notification;
    int low, high;
    /// Where the codes for the two ends lead
    int top, bottom;
    int SurfaceSettings::*setting;
};

const SGraph3D::ViewBar SGraph3D::azimuthBar = {
    ScrollBar::Horizontal, DVN_HORZSCROLL, 0, 359, 0, 359, &SurfaceSettings::nDegreeOfRotation};
const SGraph3D::ViewBar SGraph3D::elevationBar = {
    ScrollBar::Vertical, DVN_VERTSCROLL, -50, 50, 50, -50, &SurfaceSettings::nElevation};

const MessageMap* SGraph3D::GetMessageMap() const
{
    static constexpr MessageMapEntry rows[] = {
        onMessage<&SGraph3D::OnHScroll>(WM_HSCROLL),
        onMessage<&SGraph3D::OnVScroll>(WM_VSCROLL),
        onMessage<&SGraph3D::OnMouseWheel>(WM_MOUSEWHEEL),
        onMessage<&SGraph3D::OnTimer>(WM_TIMER),
        onMessage<&SGraph3D::OnLButtonDblClk>(WM_LBUTTONDBLCLK),
        onMessage<&SGraph3D::OnMouseMove>(WM_MOUSEMOVE),
    };
    static const MessageMap map = {RBaseEnt::GetMessageMap(), rows};
    return &map;
}

void SGraph3D::setUpScrollBars()
{
    if (!m_hWnd)
        return;
    const auto setUp = [this](const ViewBar& bar, bool shown) {
        // A range from 0 to 0 hides the bar.
        SetScrollRange(m_hWnd, bar.bar, shown ? bar.low : 0, shown ? bar.high : 0, !shown);
        if (shown)
            SetScrollPos(m_hWnd, bar.bar, this->*bar.setting);
    };
    setUp(elevationBar, nShowVertScrollBar != 0);
    setUp(azimuthBar, nShowHorzScrollBar != 0);
}

bool SGraph3D::askHostToScroll(const ViewBar& bar, int& code, int& position)
{
    if (!OfferScroll(bar.notification, code, position))
        return false;
    // Clamped after the offer, so that whatever position it leaves lies within the range of the
    // bar.
    position = std::clamp(position, bar.low, bar.high);
    if (IsWindowVisible(m_hWnd) && GetFocus() != m_hWnd)
        SetFocus(m_hWnd);
    // Taking the focus runs other handlers, and the window may be gone after them; the callers
    // then stop.
    return m_hWnd != 0;
}

void SGraph3D::scrollTo(const ViewBar& bar, int code, int position)
{
    SetScrollPos(m_hWnd, bar.bar, position);
    // The setting has to be stored before moveView, which shows the view as it is set.
    this->*bar.setting = position;
    moveView();
    ForwardScroll(bar.bar, code, this->*bar.setting);
}

void SGraph3D::scroll(const ViewBar& bar, WPARAM wParam)
{
    int code = LOWORD(wParam);
    const bool byThumb = code == SB_THUMBPOSITION || code == SB_THUMBTRACK;
    int from = byThumb ? signedHigh(wParam) : this->*bar.setting;
    if (!askHostToScroll(bar, code, from))
        return;
    const auto step = [&](int by) -> std::optional<int> {
        // At the end of the range there is no step, hence no redraw. From 45 a page down leads the
        // elevation to 50, not 60, and the next one does nothing. The azimuth stops at 359 here
        // too, while the wheel takes it round.
        if (from == (by < 0 ? bar.low : bar.high))
            return std::nullopt;
        return std::clamp(from + by, bar.low, bar.high);
    };
    std::optional<int> to;
    switch (code) {
    case SB_LINEUP:
        to = step(-1);
        break;
    case SB_LINEDOWN:
        to = step(1);
        break;
    case SB_PAGEUP:
        to = step(-PAGE);
        break;
    case SB_PAGEDOWN:
        to = step(PAGE);
        break;
    case SB_THUMBPOSITION:
    case SB_THUMBTRACK:
        to = from;
        break;
    case SB_TOP:
        to = bar.top;
        break;
    case SB_BOTTOM:
        to = bar.bottom;
        break;
    case SB_ENDSCROLL:
        endMotion();
        ForwardScroll(bar.bar, code, this->*bar.setting);
        break;
    default:
        break;
    }
    if (!to)
        return;
    // The end of scrolling ends this motion, however long a user holds the bar still.
    KillTimer(m_hWnd, REST_TIMER);
    scrollTo(bar, code, *to);
}

void SGraph3D::OnHScroll(WPARAM wParam, LPARAM)
{
    scroll(azimuthBar, wParam);
}

void SGraph3D::OnVScroll(WPARAM wParam, LPARAM)
{
    scroll(elevationBar, wParam);
}

LRESULT SGraph3D::OnMouseWheel(WPARAM wParam, LPARAM)
{
    constexpr int UNUSED = 2;
    if (AnimationRunning || nMouseWheelMode == UNUSED)
        return Default();
    turnWheel(signedHigh(wParam) < 0 ? WHEEL_DOWN : WHEEL_UP);
    return 0;
}

void SGraph3D::turnWheel(int code)
{
    const bool aroundCube = nMouseWheelMode == 1;
    const ViewBar& bar = aroundCube ? azimuthBar : elevationBar;
    int from = this->*bar.setting;
    if (!askHostToScroll(bar, code, from) || (code != WHEEL_UP && code != WHEEL_DOWN))
        return;
    const int sense = code == WHEEL_UP ? -1 : 1;
    if (!aroundCube && from == (sense < 0 ? bar.low : bar.high))
        return;
    // Setting a running timer again starts its time afresh, so the rest counts from the last turn
    // of the wheel.
    SetTimer(m_hWnd, REST_TIMER, REST_MILLISECONDS);
    // The azimuth goes round: 350 and a step of 30 make 20. The elevation stops at its end: 45 and
    // 15 make 50.
    scrollTo(bar, code,
        aroundCube ? turned(from, sense * WHEEL_STEP) : std::clamp(from + sense * PAGE, bar.low, bar.high));
}

/// Shows the view as it is set now, with as much detail as the user wants while it moves.
void SGraph3D::moveView()
{
    InMotion = 1;
    nCustomsChanged = 1;
    showView();
}

void SGraph3D::showView()
{
    ResetImage();
    showAgain(*this);
    if (!HostWindow())
        UpdateWindow(m_hWnd);
}

void SGraph3D::endMotion()
{
    KillTimer(m_hWnd, REST_TIMER);
    // Without motion there are no details to bring back, so a second call costs no redraw.
    if (!std::exchange(InMotion, 0))
        return;
    ResetImage();
    showAgain(*this);
}

void SGraph3D::matchAnimation()
{
    // AnimationRunning keeps repeated calls from starting the timer again. Without a window, or if
    // SetTimer fails, it stays 0 and the next Compose tries once more.
    if (nRotationAnimation && !AnimationRunning && m_hWnd) {
        constexpr int SHORTEST = 10;
        AnimationRunning = SetTimer(m_hWnd, ANIMATION_TIMER, std::max(nAnimationInterval, SHORTEST)) != 0;
    } else if (!nRotationAnimation && AnimationRunning) {
        KillTimer(m_hWnd, ANIMATION_TIMER);
        AnimationRunning = 0;
    }
}

void SGraph3D::OnTimer(WPARAM id, LPARAM)
{
    if (id == REST_TIMER)
        return endMotion();
    // In a hidden tab it waits.
    if (!IsWindowVisible(DrawWindow()))
        return;
    // A negative index becomes a huge unsigned one and fails the same test as one that is too
    // large; both turn by 5 degrees.
    const auto chosen = static_cast<std::size_t>(nRotationIncrement);
    nDegreeOfRotation =
        turned(nDegreeOfRotation, kIncrements[chosen < std::size(kIncrements) ? chosen : STANDARD_INCREMENT]);
    if (nShowHorzScrollBar)
        SetScrollPos(m_hWnd, ScrollBar::Horizontal, nDegreeOfRotation);
    ResetImage();
    showAgain(*this);
}

void SGraph3D::OnMouseMove(int flags, POINT point)
{
    const POINT at = CanvasPoint(point);
    // The spot is looked up in canvas coordinates, while ptMouse keeps the point as it came.
    if (PtInRect(rcGraphArea, at) && canvas.hsData.Find(at) >= 0) {
        ptMouse = point;
        SetCursorByType(nHotSpotMouseCursor);
        bDefaultCursorShown = 0;
        Notify(DVN_MOUSEMOVE);
        return;
    }
    RBaseEnt::OnMouseMove(flags, point);
}

void SGraph3D::OnLButtonDblClk(int flags, POINT point)
{
    const bool takesMouse = nInteractionMode == 1 || nInteractionMode == 2;
    if (takesMouse && nAllowDblClkAnimation) {
        // Only the setting changes here; matchAnimation starts or stops the timer when Compose
        // runs next.
        nRotationAnimation = !nRotationAnimation;
        ResetImage();
        showAgain(*this);
    }
    RBaseEnt::OnLButtonDblClk(flags, point);
}

int SGraph3D::HitTest(int x, int y)
{
    // The answer is 1 or 0. The base class is asked only if no title or data spot is found, and
    // gets the coordinates unconverted.
    return findSpot(*this, {&canvas.hsTitles, &canvas.hsData}, CanvasPoint({x, y})) ||
           RBaseEnt::HitTest(x, y);
}
