/*
 * Plain C entry points through which a host wraps its own widgets as windows or opens new ones,
 * then moves, shows, focuses and messages them and lets their events run. Arguments are converted
 * and passed on to the platform's window functions; where those have no result to hand back, the
 * answer is often whether the window still exists afterwards. The host's procedure and user
 * pointer are kept with the window, so both must stay valid as long as it can get messages.
 */
#include "dvhost.h"

#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/WindowObject.h"
#include "platform/work.h"

#include <QApplication>
#include <QDeadlineTimer>

#include <algorithm>
#include <chrono>
#include <thread>

namespace {

WindowObject::Procedure forwardTo(dvhost_procedure procedure, void* user)
{
    // No procedure becomes an empty Procedure, not a callable one that would jump to null.
    if (!procedure)
        return {};
    return [=](HWND window, std::uint32_t message, WPARAM wParam, LPARAM lParam) {
        return procedure(window, message, wParam, lParam, user);
    };
}

RECT toRect(const dvhost_rect& rect)
{
    return {rect.left, rect.top, rect.right, rect.bottom};
}

} // namespace

int32_t dvhost_wrap(void* widget, dvhost_procedure procedure, void* user)
{
    auto* const wrapped = static_cast<QWidget*>(widget);
    if (!wrapped)
        return 0;
    // Wrapping a widget again keeps its handle and only replaces the procedure. A window that is
    // not the host's own is refused, so its procedure cannot be replaced from here.
    if (const HWND known = WindowOf(wrapped)) {
        WindowObject& window = *Look<WindowObject>(known);
        if (!window.isHosts())
            return 0;
        window.procedure = forwardTo(procedure, user);
        return known;
    }
    const auto window = std::make_shared<WindowObject>(*wrapped, WindowObject::Owner::Host, 0, 0);
    window->procedure = forwardTo(procedure, user);
    return AttachWindow(window);
}

int32_t dvhost_window(int32_t parent, int width, int height, int id, dvhost_procedure procedure, void* user)
{
    WindowRequest request;
    request.style = WS_VISIBLE;
    request.place = {0, 0, width, height};
    request.parent = parent;
    request.id = id;
    return OpenWindow(request, nullptr, forwardTo(procedure, user));
}

void* dvhost_widget(int32_t window)
{
    return WidgetOf(window);
}

int dvhost_destroy(int32_t window)
{
    return DestroyWindow(window);
}

int dvhost_show(int32_t window, int show)
{
    ShowWindow(window, show != 0);
    return IsWindow(window);
}

int dvhost_move(int32_t window, int x, int y, int width, int height)
{
    return MoveWindow(window, x, y, width, height, true);
}

int dvhost_client_rect(int32_t window, dvhost_rect* rect)
{
    if (!rect || !IsWindow(window))
        return 0;
    const RECT client = GetClientRect(window);
    *rect = {client.left, client.top, client.right, client.bottom};
    return 1;
}

int dvhost_focus(int32_t window)
{
    SetFocus(window);
    // The request may be refused, as for a disabled widget, or a handler may pass the focus on, so
    // the outcome is asked for.
    return GetFocus() == window;
}

int dvhost_invalidate(int32_t window, const dvhost_rect* area)
{
    const RECT part = area ? toRect(*area) : RECT{};
    InvalidateRect(window, area ? &part : nullptr);
    return IsWindow(window);
}

int dvhost_update(int32_t window)
{
    UpdateWindow(window);
    return IsWindow(window);
}

int64_t dvhost_send(int32_t window, uint32_t message, uint64_t wparam, int64_t lparam)
{
    return SendMessage(window, message, wparam, lparam);
}

int dvhost_post(int32_t window, uint32_t message, uint64_t wparam, int64_t lparam)
{
    return PostMessage(window, message, wparam, lparam);
}

int dvhost_timer(int32_t window, int id, int milliseconds)
{
    return SetTimer(window, id, milliseconds);
}

int dvhost_kill_timer(int32_t window, int id)
{
    KillTimer(window, id);
    return IsWindow(window);
}

void dvhost_pump(int milliseconds)
{
    // Hosts call this again and again: who waits for the end of all work must get to see one.
    if (AtWork::isTooLate())
        return std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // Lives to the end of the function, so the last PumpMessages() is covered too.
    const AtWork atWork;
    // Negative times become 0, since Qt takes -1 for a deadline that never comes. Even with 0 the
    // loop runs once.
    const QDeadlineTimer end(std::max(milliseconds, 0));
    do {
        PumpMessages();
        // Only what is left of the time is passed: 30 when 20 of 50 milliseconds have gone.
        WaitForEvents(static_cast<int>(end.remainingTime()));
    } while (!AtWork::isTooLate() && QtLives() && !end.hasExpired());
    // Takes what arrived during the last wait, which would otherwise lie until the next call.
    PumpMessages();
}
