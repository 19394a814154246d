#pragma once

#include "platform/handles.h"
#include "platform/work.h"

#include <Qt>

#include <functional>

class QWidget;

namespace dvp {

/// Runs the work when control is back in the event loop: posted messages, paints, new sizes.
void Later(std::function<void()> work, int priority = Qt::NormalEventPriority);

/// Returns when something has happened or the time is over; delivers what has happened.
void WaitForEvents(int milliseconds);

/// Timers of windows. Ticks arrive as WM_TIMER and end with the window.
void StartTimer(HWND window, int id, int milliseconds);
void StopTimer(HWND window, int id);
void StopTimers(HWND window);

/// Held while Qt's events run into messages. A handler may destroy the very window that the event came to, so
/// the widgets of dead windows stay until the last of these is gone.
class EventGuard {
public:
    EventGuard();
    ~EventGuard();
    EventGuard(const EventGuard&) = delete;
    EventGuard& operator=(const EventGuard&) = delete;

private:
    AtWork m_atWork;
};
/// Hides the widget, takes it off its parent and deletes it when no event needs it any more.
void Retire(QWidget* widget);

} // namespace dvp
