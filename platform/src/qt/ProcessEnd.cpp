// How a process ends
//
// At exit, what was made last goes first: handlers and static objects, the host's as Qt's, which makes many
// of its own late, with the first letter or the first window. Charts need them to the last, so this file sees
// to it that nobody draws with what has gone. The order:
//
//  1. What the thread that ends the process has of its own. If it is the first thread and has drawn, windows
//     and the clipboard are left alone from here on. Where the desktop shows a copied chart, Qt's application
//     goes now: it asks a clipboard manager to take the copy, which needs all of Qt. And where charts only
//     begin in another thread, the first one waits until step 3 can stop them.
//  2. Handlers and static objects of the host's that came after the charts. They may draw.
//  3. Charts in another thread. It finishes what it is doing and begins nothing new: its calls are refused,
//     its events do nothing, and a loop of events stands still. That comes before any of Qt's late objects
//     goes, and before a handler of the host's draws.
//  4. Pictures, before the first of Qt's objects goes that texts need.
//  5. The library's application object, with the charts that are left.
//  6. Everything older. Our own containers stay: widgets and objects of the host's may look into them yet.
//
// Nobody waits for a thread that itself only waits, since that may be for this one.
//
// Copies of the process (fork) that have shown a window end before all this, by themselves.

#include "platform/src/ProcessEnd.h"
#include "platform/app.h"
#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/work.h"

#include <QCoreApplication>
#include <QEvent>
#include <QThread>

#include <array>
#include <bit>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <string>
#include <thread>
#include <unistd.h>
#include <unwind.h>
#include <utility>

namespace dvp {

constinit ProcessState processState;

bool ProcessEnds()
{
    return processState.leavesWindows || AtWork::isTooLate();
}

bool FontsLive()
{
    return !processState.leavesFonts;
}

bool MayBegin()
{
    return !processState.firstEnds || ::gettid() == ::getpid();
}

// Threads that wait for each other

namespace {

using namespace std::chrono_literals;

/// Tells when a thread has gone, or only waits for something: maybe for the one that asks.
class Watched {
public:
    explicit Watched(pid_t thread) : m_status("/proc/self/task/" + std::to_string(thread) + "/status") {}

    bool hasGone() const { return ::access(m_status.c_str(), F_OK) != 0; }
    /// Has it slept for that long? Answers of a display or a disk come sooner. To be asked again and again.
    bool rests(std::chrono::milliseconds longest = 20ms)
    {
        std::ifstream file(m_status);
        const std::string status(std::istreambuf_iterator<char>(file), {});
        const std::size_t switches = status.find("\nvoluntary_ctxt_switches");
        if (switches == std::string::npos)
            return true;
        const bool sleeps = status.find("\nState:\tS") != std::string::npos;
        const bool hasRun = std::exchange(m_switches, status.substr(switches)) != m_switches;
        const auto now = std::chrono::steady_clock::now();
        if (!sleeps || hasRun)
            m_since = now;
        return now - m_since >= longest;
    }

private:
    std::string m_status, m_switches;
    std::chrono::steady_clock::time_point m_since;
};

/// As long as the worker is busy with that
void waitFor(Watched& worker, bool (*isBusy)())
{
    constexpr auto kLongest = 5s;  // the host may never come back from what it was told
    constexpr auto kAtWork = 50ms; // on a busy machine locks take their time, too
    const auto end = std::chrono::steady_clock::now() + kLongest;
    do
        std::this_thread::sleep_for(1ms);
    while (isBusy() && !worker.rests(processState.running > 0 ? kAtWork : 20ms) &&
           std::chrono::steady_clock::now() < end);
}

/// For loops that go on when what Qt paints with may have gone.
class PaintsNothing final : public QObject {
public:
    bool eventFilter(QObject*, QEvent* event) override
    {
        return event->type() == QEvent::UpdateRequest || event->type() == QEvent::Expose ||
               event->type() == QEvent::Paint;
    }
};

/// Between two events. The loop would go on, the host's as that of a dialog. It may when the end waits for
/// it: a static object joins its thread.
void standStillInLoop()
{
    if (QThread::currentThread()->loopLevel() == 0 || processState.standsStill.exchange(true))
        return;
    for (Watched ender(processState.enderId); !ender.rests();)
        std::this_thread::sleep_for(1ms);
    QCoreApplication::instance()->installEventFilter(new PaintsNothing);
}

void setWorker()
{
    processState.workerId = ::gettid();
    processState.worker = pthread_self();
}

/// For the thread that ends the process.
void letOthersFinish()
{
    Watched worker(processState.workerId);
    if (processState.ender || processState.workerId == ::gettid() || worker.hasGone())
        return;
    processState.enderId = ::gettid();
    processState.ender = pthread_self();
    Later(standStillInLoop, Qt::HighEventPriority); // also wakes who waits for events
    waitFor(worker,
        [] { return !processState.standsStill && (processState.running > 0 || processState.isInLoop); });
}

/// Charts that begin in another thread can't be stopped before Qt has made its first objects, and there is no
/// handler yet that would come before these go.
class EndOfFirstThread {
public:
    EndOfFirstThread() = default;
    ~EndOfFirstThread()
    {
        if (::gettid() != ::getpid()) // other threads end without the process
            return;
        processState.firstEnds = true;
        Watched worker(processState.workerId);
        if (processState.workerId && processState.workerId != ::gettid())
            waitFor(worker, [] { return processState.making > 0; });
    }
    EndOfFirstThread(const EndOfFirstThread&) = delete;
    EndOfFirstThread& operator=(const EndOfFirstThread&) = delete;
};

/// The first thread loads the library, as a rule.
[[maybe_unused]] const bool isFirstThreadKnown = [] {
    static thread_local const EndOfFirstThread end;
    return true;
}();

/// True in exit(), which runs handlers and the ends of static objects.
bool endsProcess()
{
    bool does = false;
    const auto look = [](_Unwind_Context* frame, void* found) {
        void* const function =
            _Unwind_FindEnclosingFunction(reinterpret_cast<void*>(_Unwind_GetIP(frame) - 1));
        *static_cast<bool*>(found) |= function == reinterpret_cast<void*>(&std::exit);
        return _URC_NO_REASON;
    };
    _Unwind_Backtrace(look, &does);
    return does;
}

} // namespace

void AtWork::takeOver()
{
    if (isTooLate())
        return;
    if (endsProcess())
        letOthersFinish();
    setWorker();
}

// What goes early

namespace {

/// What a thread has of its own goes first when the thread ends the process: all of Qt still lives then.
class EndOfThread {
public:
    EndOfThread() { setWorker(); }
    ~EndOfThread()
    {
        if (::gettid() == ::getpid()) // other threads end without the process
            processState.leavesWindows = true;
        if (HandOverClipboard())
            processState.leavesFonts = true; // all of them go with the application
    }
    EndOfThread(const EndOfThread&) = delete;
    EndOfThread& operator=(const EndOfThread&) = delete;
};

} // namespace

void NoteThread()
{
    static thread_local const EndOfThread end;
}

void NoteEvent()
{
    if (processState.running == 1) {
        processState.isInLoop = QThread::currentThread()->loopLevel() > 0;
        if (AtWork::isTooLate())
            standStillInLoop();
    }
    static auto& end = *new QMetaObject::Connection;
    if (processState.isInLoop && !end)
        end = QObject::connect(QCoreApplication::instance(), &QCoreApplication::aboutToQuit,
            [] { processState.isInLoop = false; });
    // Menus, dialogs and widgets of hosts have late objects, too: this comes late again and again.
    static unsigned events = 0;
    if (std::has_single_bit(++events))
        std::atexit(letOthersFinish);
}

MakesLate::MakesLate(Kind kind) : m_kind(kind)
{
    static std::array<bool, 4> isKnown;
    m_isFirst = !std::exchange(isKnown[kind], true);
    processState.making += m_isFirst;
}

MakesLate::~MakesLate()
{
    if (!m_isFirst)
        return;
    if (m_kind == Fonts || m_kind == FontSearch)
        StopDrawingAtExit();
    else
        std::atexit(letOthersFinish);
    --processState.making;
}

void StopDrawingAtExit()
{
    std::atexit([] {
        letOthersFinish();
        processState.leavesWindows = processState.leavesFonts = true;
    });
}

// Copies

namespace {

/// Qt talks to the desktop in a thread of that name, and waits for it at the end.
bool hasDesktopThread()
{
    std::error_code ignored;
    std::string name;
    for (std::filesystem::directory_iterator thread("/proc/self/task", ignored), end; thread != end;
         thread.increment(ignored))
        if (std::getline(std::ifstream(thread->path() / "comm"), name) && name == "QDBusConnection")
            return true;
    return false;
}

} // namespace

void EndCopiesEarly()
{
    static pid_t original = 0;
    if (original || !OwnsApplication() || !hasDesktopThread())
        return;
    original = ::getpid();
    ::on_exit(
        [](int status, void*) {
            if (original == ::getpid())
                return;
            std::cout.flush();
            std::fflush(nullptr);
            ::_exit(status);
        },
        nullptr);
}

} // namespace dvp
