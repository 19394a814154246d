#include "platform/src/qt/EventQueue.h"

#include "platform/src/ProcessEnd.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/window.h"

#include <QApplication>
#include <QPointer>
#include <QThread>
#include <QTimer>
#include <QTimerEvent>
#include <QWidget>

#include <algorithm>
#include <utility>
#include <vector>

namespace dvp {

namespace {

class Work final : public QEvent {
public:
    explicit Work(std::function<void()> work) : QEvent(type()), m_work(std::move(work)) {}
    static QEvent::Type type()
    {
        static const auto registered = static_cast<QEvent::Type>(registerEventType());
        return registered;
    }
    void run() const { m_work(); }

private:
    std::function<void()> m_work;
};

struct Timer {
    int qtId;
    HWND window;
    int id;
};

/// Receives what is posted and what ticks, for all windows: they may go while one of their messages runs.
class Receiver final : public QObject {
public:
    std::vector<Timer> timers;

    bool event(QEvent* event) override
    {
        const EventGuard guard;
        if (event->type() != Work::type())
            return QObject::event(event);
        static_cast<const Work*>(event)->run();
        return true;
    }

    void stop(const std::function<bool(const Timer&)>& chosen)
    {
        const auto kept =
            std::partition(timers.begin(), timers.end(), [&](const Timer& timer) { return !chosen(timer); });
        // Without an application Qt has stopped them already.
        if (QtLives())
            std::for_each(kept, timers.end(), [this](const Timer& timer) { killTimer(timer.qtId); });
        timers.erase(kept, timers.end());
    }

protected:
    void timerEvent(QTimerEvent* event) override
    {
        const auto found = std::find_if(
            timers.begin(), timers.end(), [&](const Timer& t) { return t.qtId == event->timerId(); });
        if (found != timers.end())
            SendMessage(found->window, WM_TIMER, static_cast<WPARAM>(found->id), 0);
    }
};

/// Lives as long as the process: at exit windows still stop their timers.
Receiver& receiver()
{
    static auto* const only = new Receiver;
    return *only;
}

int runningEvents = 0;
auto& retired = *new std::vector<QPointer<QWidget>>;

/// Where no loop of Qt's runs, nobody else does it.
void carryOutDeletions()
{
    if (runningEvents == 0 && QThread::currentThread()->loopLevel() == 0)
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

} // namespace

void Later(std::function<void()> work, int priority)
{
    // Also while the process ends: so the thread that ends it wakes others.
    if (QCoreApplication::instance() && FontsLive())
        QCoreApplication::postEvent(&receiver(), new Work(std::move(work)), priority);
}

void StartTimer(HWND window, int id, int milliseconds)
{
    StopTimer(window, id);
    if (!QtLives())
        return;
    Receiver& all = receiver();
    all.timers.push_back({all.startTimer(std::max(milliseconds, 10)), window, id});
}

void StopTimer(HWND window, int id)
{
    receiver().stop([=](const Timer& timer) { return timer.window == window && timer.id == id; });
}

void StopTimers(HWND window)
{
    receiver().stop([=](const Timer& timer) { return timer.window == window; });
}

EventGuard::EventGuard()
{
    NoteEvent();
    ++runningEvents;
}

EventGuard::~EventGuard()
{
    if (--runningEvents > 0)
        return;
    for (const QPointer<QWidget>& widget : std::exchange(retired, {}))
        if (widget)
            widget->deleteLater();
}

void Retire(QWidget* widget)
{
    // Without an application it cannot be deleted; the process is ending anyway.
    if (!widget || !QtLives())
        return;
    widget->hide();
    widget->setParent(nullptr);
    retired.emplace_back(widget);
    // What is deleted outside of all events goes in the first loop that runs, even one inside an event that
    // still comes to the widget. The next event of ours deletes it when that is over.
    if (QThread::currentThread()->loopLevel() == 0)
        Later([] {});
    else
        const EventGuard guard;
}

void WaitForEvents(int milliseconds)
{
    if (milliseconds <= 0 || !QtLives())
        return;
    QTimer end;
    end.start(milliseconds);
    QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

void PumpMessages()
{
    if (!QtLives())
        return;
    carryOutDeletions(); // or a pump inside an event does it, while Qt still uses what goes
    QCoreApplication::processEvents();
    carryOutDeletions();
}

} // namespace dvp
