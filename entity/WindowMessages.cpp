/*
 * Maps window messages to the chart's handlers and carries the talk with the host window.
 * Notifications, scroll commands and repaint requests go out through Tell, which drops a message
 * that is already being sent under the same input, so a host that reacts by causing it again
 * cannot start an endless loop. The remaining handlers keep size, position and focus frame in step
 * with the window.
 */
#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/MessageRow.h"
#include "entity/Paint.h"
#include "entity/RBaseEnt.h"
#include "platform/print.h"

#include <algorithm>

namespace {

constexpr int LEAST_SIDE = 50;

/// Notifications that ask whoever shows the chart, not only the one who owns it.
bool isForDrawWindow(int code)
{
    return code == DVN_CUSTOMSAPPLIED || code == DVN_HORZSCROLL || code == DVN_VERTSCROLL;
}

} // namespace

const MessageMap* RBaseEnt::GetMessageMap() const
{
    // Static, because the map keeps referring to these rows after the method has returned.
    static constexpr MessageMapEntry rows[] = {
        onMessage<&RBaseEnt::OnCreate>(WM_CREATE),
        {WM_PAINT, 0, 0, 0, paintWindow},
        {WM_PRINTCLIENT, 0, 0, 0, drawForPrint},
        onMessage<&RBaseEnt::OnSize>(WM_SIZE),
        onMessage<&RBaseEnt::OnSetFocus>(WM_SETFOCUS),
        onMessage<&RBaseEnt::OnKillFocus>(WM_KILLFOCUS),
        onMessage<&RBaseEnt::OnGetDlgCode>(WM_GETDLGCODE),
        onMessage<&RBaseEnt::OnKeyDown>(WM_KEYDOWN),
        onMessage<&RBaseEnt::OnKeyUp>(WM_KEYUP),
        onMessage<&RBaseEnt::OnLButtonDown>(WM_LBUTTONDOWN),
        onMessage<&RBaseEnt::OnLButtonUp>(WM_LBUTTONUP),
        onMessage<&RBaseEnt::OnLButtonDblClk>(WM_LBUTTONDBLCLK),
        onMessage<&RBaseEnt::OnRButtonDown>(WM_RBUTTONDOWN),
        onMessage<&RBaseEnt::OnRButtonUp>(WM_RBUTTONUP),
        onMessage<&RBaseEnt::OnRButtonDblClk>(WM_RBUTTONDBLCLK),
        onMessage<&RBaseEnt::OnMouseMove>(WM_MOUSEMOVE),
        onMessage<&RBaseEnt::OnGetMinMaxInfo>(WM_GETMINMAXINFO),
        onMessage<&RBaseEnt::OnWindowPosChanging>(WM_WINDOWPOSCHANGING),
        onMessage<&RBaseEnt::OnLayoutToPage>(DVM_LAYOUTTOPAGE),
    };
    static constexpr MessageMap map = {nullptr, rows};
    return &map;
}

// Returns false if the chart no longer has the same window afterwards, since the host may react
// before the call returns. Callers must check this before they go on using the window.
bool RBaseEnt::Notify(int code)
{
    const HWND window = m_hWnd;
    Tell(HostWindow() && isForDrawWindow(code) ? hDrawWindow : GetParent(window), WM_COMMAND,
        MakeLong(GetDlgCtrlID(window), code), window);
    return m_hWnd == window;
}

bool RBaseEnt::IsTelling(int what) const
{
    // Compares the message alone, while Tell also compares the input, so this is true even if new
    // input has come in since.
    return std::ranges::count(m_telling, what, &Telling::what) != 0;
}

void RBaseEnt::Tell(HWND host, std::uint32_t message, LPARAM wParam, LPARAM lParam)
{
    // What the host does in answer may lead to the same again, for ever. What its user does meanwhile is new.
    const int what = message == WM_COMMAND ? HIWORD(static_cast<WPARAM>(wParam)) : static_cast<int>(message);
    const Telling now{what, InputUnderWay()};
    if (std::ranges::count(m_telling, now) != 0)
        return;
    std::vector<Telling> all = m_telling;
    all.push_back(now);
    // Covers just the time of SendMessage, which returns only after the host has answered.
    const Substituted telling{m_telling, std::move(all)};
    SendMessage(host, message, static_cast<std::uint32_t>(wParam), lParam);
}

// Lets the host change or refuse a scroll. Code and position travel through nNotifyValue1 and
// nNotifyValue2 and are read back after the answer; a code of -1 refuses. False also means that
// the window has gone.
bool RBaseEnt::OfferScroll(int notification, int& code, int& position)
{
    // The host scrolls by itself instead, and is still to answer for the first command.
    if (IsTelling(notification))
        return true;
    nNotifyValue1 = code;
    nNotifyValue2 = position;
    const bool isOpen = Notify(notification);
    code = nNotifyValue1;
    position = nNotifyValue2;
    return isOpen && code != -1;
}

void RBaseEnt::ForwardScroll(ScrollBar bar, int code, int position)
{
    const HWND host = HostWindow() ? hDrawWindow : GetParent(m_hWnd);
    const std::uint32_t message = bar == ScrollBar::Vertical ? WM_VSCROLL : WM_HSCROLL;
    if (m_hWnd && host)
        Tell(host, message, MakeLong(code, position), m_hWnd);
}

SIZE RBaseEnt::ShownSize() const
{
    if (!DrawWindow())
        return {nCanvasWidth, nCanvasHeight};
    const RECT client = GetClientRect(DrawWindow());
    return {client.width(), client.height()};
}

// The part matters only to a host window, as the draw window is always invalidated whole. The
// pointer may refer to a local variable, because Tell returns after the host has handled the
// message.
void RBaseEnt::repaint(const RECT* part)
{
    InvalidateRect(DrawWindow(), nullptr);
    if (HostWindow())
        Tell(hDrawWindow, DVM_REPAINT, 0, reinterpret_cast<LPARAM>(part));
}

void RBaseEnt::InvalidateChart()
{
    repaint(nullptr);
}

void RBaseEnt::InvalidatePicture()
{
    // The frame around it stays.
    const int frame = nFocusFrameShown ? 1 : 0;
    // With a focus frame, a canvas of 400 by 300 gives {1, 1, 399, 299}.
    const RECT picture = {frame, frame, nCanvasWidth - frame, nCanvasHeight - frame};
    repaint(&picture);
}

void RBaseEnt::OnSize()
{
    Default();
    if (bSizeSuspended)
        return;
    // The image cannot be replaced while it is in use, so the reset is only noted for later.
    if (m_imageBusy) {
        imageResetPending = RESET_RESIZED;
        return;
    }
    {
        // The new size is drawn with the settings in force; the next paint takes care of what is pending.
        const Substituted pending{reinitPending, 0};
        ResetImage();
    }
    InvalidateRect(DrawWindow(), nullptr);
}

void RBaseEnt::OnGetMinMaxInfo(WPARAM, LPARAM info)
{
    if (info)
        reinterpret_cast<MINMAXINFO*>(info)->minTrackSize = {LEAST_SIDE, LEAST_SIDE};
}

void RBaseEnt::OnWindowPosChanging(WPARAM, LPARAM place)
{
    // With noSize set, cx and cy do not count. Otherwise this also holds sizes set by program to
    // the least side, not just those dragged by the user.
    auto* const wanted = reinterpret_cast<WINDOWPOS*>(place);
    if (!wanted || wanted->noSize)
        return;
    wanted->cx = std::max(wanted->cx, LEAST_SIDE);
    wanted->cy = std::max(wanted->cy, LEAST_SIDE);
}

void RBaseEnt::OnLayoutToPage()
{
    const RECT parent = GetClientRect(GetParent(m_hWnd));
    // Pixels per page unit. A page size of 0 is reported and counts as a scale of 1, which avoids
    // the division by zero.
    const auto scale = [](int pixels, int units, DebugMessage complaint) {
        if (units != 0)
            return static_cast<double>(pixels) / units;
        debugMessage(complaint);
        return 1.0;
    };
    const double x = scale(parent.right, nPageWidth, DebugMessage::PageWidthZero);
    const double y = scale(parent.bottom, nPageHeight, DebugMessage::PageHeightZero);
    const int left = ToInt(rcPagePosition.left * x);
    const int top = ToInt(rcPagePosition.top * y);
    // Width and height are differences of converted edges: at a scale of 2, edges at 50 and 150
    // become 100 and 300, a width of 200.
    MoveWindow(m_hWnd, left, top, ToInt(rcPagePosition.right * x) - left,
        ToInt(rcPagePosition.bottom * y) - top, false);
}

void RBaseEnt::OnSetFocus()
{
    // The focus state changes before the host hears of it, so nothing here needs the window after
    // Notify.
    ShowFocus(true);
    Notify(DVN_SETFOCUS);
}

void RBaseEnt::OnKillFocus()
{
    ShowFocus(false);
    Notify(DVN_KILLFOCUS);
}

void RBaseEnt::ShowFocus(bool focused)
{
    bHasFocus = focused;
    const RECT client = GetClientRect(m_hWnd);
    // Only the outermost pixel on each side is invalidated, and the picture inside need not be
    // painted again.
    InvalidateFrame(m_hWnd, client, {client.left + 1, client.top + 1, client.right - 1, client.bottom - 1});
}
