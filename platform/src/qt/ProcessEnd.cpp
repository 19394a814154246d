// How a process ends
//
// The one rule: a process that ends belongs to the thread that ends it. Others finish the call or event that
// they are in and begin nothing new, nobody but that thread is called back, and windows and the clipboard are
// left alone.
//
// It has to hold before the first of the objects goes that charts need. At exit, what was made last goes
// first, and Qt makes many objects late, with the first letter or the first window. So this order results:
//
//  1. What the thread that ends the process has of its own. Where that is the first thread, the rule
//     holds from here on. Where the desktop shows a copied chart, Qt's application goes now: it asks a
//     clipboard manager to take the copy, which needs all of Qt.
//  2. Handlers and static objects of the host's that came after the charts. They may draw, or wait for a
//     thread that still has charts to save: while they do, it goes on.
//  3. The handlers of this file, which came after Qt's late objects. Where another thread ends the process,
//     the rule holds from here on, or since a handler of the host's has drawn. Only charts that begin at that
//     very time can do harm: what Qt has just made for them goes before these handlers are there.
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
#include <string>
#include <thread>
#include <time.h>
#include <unistd.h>
#include <unwind.h>
#include <utility>

namespace dvp {

constinit ProcessState processState;

namespace {

/// The only thread that still calls the host, also while another one draws.
std::atomic<pthread_t> lastCaller = 0;
/// Nobody else draws any more: what they need goes.
std::atomic<bool> isTaken = false;

} // namespace

bool ProcessEnds()
{
    return lastCaller != 0;
}

bool MayCallHost()
{
    return !ProcessEnds() || lastCaller == pthread_self();
}

bool FontsLive()
{
    return !processState.leavesFonts;
}

// Threads that wait for each other

namespace {

using namespace std::chrono_literals;

clockid_t clockOfThisThread()
{
    clockid_t clock = {};
    ::pthread_getcpuclockid(pthread_self(), &clock);
    return clock;
}

/// Tells whether a thread only waits for something, maybe for the one that asks, or has gone.
class Watched {
public:
    /// The clock of the time that it has worked
    explicit Watched(clockid_t clock) : m_clock(clock) {}

    bool hasGone() { return !look(); }
    /// To be asked each millisecond: has it done nothing for many of them? Answers of a display come sooner,
    /// and where it waits for its turn on a busy machine, so does who asks.
    bool rests()
    {
        constexpr int kLooks = 80;
        const timespec before = m_worked;
        if (!look())
            return true;
        const bool hasWorked = before.tv_sec != m_worked.tv_sec || before.tv_nsec != m_worked.tv_nsec;
        m_looks = hasWorked ? 0 : m_looks + 1;
        return m_looks >= kLooks;
    }

private:
    bool look() { return ::clock_gettime(m_clock, &m_worked) == 0; }

    clockid_t m_clock;
    timespec m_worked = {};
    int m_looks = 0;
};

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
    for (Watched ender(processState.enderClock); !ender.rests();)
        std::this_thread::sleep_for(1ms);
    QCoreApplication::instance()->installEventFilter(new PaintsNothing);
}

void setWorker()
{
    processState.workerClock = clockOfThisThread();
    processState.worker = pthread_self();
}

bool isWorkerBusy()
{
    return !processState.standsStill && (processState.running > 0 || processState.isInLoop);
}

/// For the thread that ends the process: the rule holds from here on.
void takeProcess(bool waits = true)
{
    if (processState.ender)
        return;
    processState.enderClock = clockOfThisThread();
    processState.ender = lastCaller = pthread_self();
    Watched worker(processState.workerClock);
    const pthread_t other = processState.worker.exchange(0); // who has to ask before it goes on
    if (!waits || !other || other == pthread_self() || worker.hasGone())
        return;
    // Also wakes who waits for events.
    Later(standStillInLoop, Qt::HighEventPriority);
    // The host may never come back from what it was told. A disk does, however often it has to be asked.
    constexpr auto kLongest = 5s;
    auto end = std::chrono::steady_clock::now() + kLongest;
    do {
        std::this_thread::sleep_for(1ms);
        if (processState.atDisk > 0)
            end = std::chrono::steady_clock::now() + kLongest;
    } while (processState.atDisk > 0 ||
             (isWorkerBusy() && !worker.rests() && std::chrono::steady_clock::now() < end));
}

/// For other threads: an end that doesn't come soon waits for somebody, who may be this one.
bool getProcessBack()
{
    constexpr int kLooks = 100;
    if (isTaken || processState.running > 0)
        return false;
    for (int look = 0; look < kLooks && !isTaken; ++look)
        std::this_thread::sleep_for(1ms);
    processState.ender = 0;
    if (isTaken) { // asked last: who takes it from now on finds no ender, and waits
        processState.ender = lastCaller.load();
        return false;
    }
    processState.standsStill = false; // its loop goes on, and stops again for the end
    return true;
}

/// Who is still making Qt's late objects can't finish, since the first of them have gone.
void takeProcessAtExit()
{
    isTaken = true;
    takeProcess(processState.making == 0);
}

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
    if (isTooLate() && !getProcessBack())
        return;
    if (endsProcess()) {
        isTaken = true;
        takeProcess();
    }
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
        if (::gettid() == ::getpid()) { // other threads end without the process
            isTaken = OffersClipboard();
            takeProcess();
        }
        if (HandOverClipboard())
            processState.leavesFonts = true; // all of them go with the application
    }
    EndOfThread(const EndOfThread&) = delete;
    EndOfThread& operator=(const EndOfThread&) = delete;
};

/// The first thread loads the library, as a rule, and ends the process also where others draw.
[[maybe_unused]] const bool isFirstThreadKnown = [] {
    static thread_local const EndOfThread end;
    return true;
}();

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
        std::atexit(takeProcessAtExit);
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
        std::atexit(takeProcessAtExit);
    --processState.making;
}

void StopDrawingAtExit()
{
    std::atexit([] {
        takeProcessAtExit();
        processState.leavesFonts = true;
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

/// They have no other thread, and nobody else's work.
[[maybe_unused]] const int areCopiesKnown = ::pthread_atfork(nullptr, nullptr, [] {
    if (processState.worker != pthread_self())
        processState.running = processState.making = processState.atDisk = 0;
});

} // namespace dvp
