// How a process ends
//
// From the moment the first thread returns from main, the process may end: others finish the call or event
// that they are in and stand still before the next step, also one inside it. Where the end only waits, that
// may be for them: the process lives again, and they go on with everything. It ends before the first of Qt's
// late objects goes that charts need: from then on others begin nothing, and what they could not finish has
// failed. The thread that ends the process leaves windows and the clipboard alone.
//
// At exit, what was made last goes first, and Qt makes many objects late, with the first letter or the first
// window. So this order results:
//
//  1. What the thread that ends the process has of its own. Where that is the first thread, the process may
//     end. It does where the desktop shows a copied chart: Qt's application goes now, since it asks a
//     clipboard manager to take the copy, which needs all of Qt.
//  2. Handlers and static objects of the host's that came after the charts. They may draw, or wait.
//  3. The handlers of this file, which came after Qt's late objects: the process ends. Where another thread
//     ends it, charts that begin at that very time can do harm: what Qt has just made for them has gone.
//  4. Pictures, before the first of Qt's objects goes that texts need.
//  5. The library's application object, with the charts that are left.
//  6. Everything older. Our own containers stay: widgets and objects of the host's may look into them yet.
//
// Copies of the process (fork) that have shown a window end before all this, by themselves.

#include "platform/src/ProcessEnd.h"
#include "platform/app.h"
#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/work.h"

#include <QApplication>
#include <QEvent>
#include <QThread>
#include <QWidget>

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

using enum ProcessState::Phase;

bool ProcessEnds()
{
    return processState.phase == Ends || processState.ender == pthread_self();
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

    bool isOf(clockid_t clock) const { return m_clock == clock; }
    bool hasGone() { return !look(); }
    /// To be asked each millisecond: has it worked no longer than that during so many of them? Answers of a
    /// display come sooner, and where it waits for its turn on a busy machine, so does who asks.
    bool rests(int looks, std::chrono::nanoseconds longest = 0ns)
    {
        if (!look())
            return true;
        if (m_worked - m_before > longest) {
            m_before = m_worked;
            m_looks = 0;
        }
        return ++m_looks > looks;
    }

private:
    bool look()
    {
        timespec worked = {};
        const bool lives = ::clock_gettime(m_clock, &worked) == 0;
        m_worked = std::chrono::seconds(worked.tv_sec) + std::chrono::nanoseconds(worked.tv_nsec);
        return lives;
    }

    clockid_t m_clock;
    std::chrono::nanoseconds m_worked{}, m_before{};
    int m_looks = 0;
};

/// For other threads: does the one that ends the process only wait, maybe for them? If it works now and then,
/// it may look whether they are done, or get few turns on a busy machine: that takes longer to tell. So does
/// one that works on and on, since it may ask without a pause.
struct WatchedEnder {
    Watched still{processState.enderClock}, looking = still;
    int looks = 0;
    bool rests()
    {
        const bool isStill = still.rests(100, 5ms), looksOften = looking.rests(1000, 200ms);
        const bool isAtWork = processState.worker == processState.ender && processState.running > 0;
        looks = isAtWork ? 0 : looks + 1;
        return !isAtWork && (isStill || looksOften || looks > 5000);
    }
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
    if (!AtWork::isTooLate() || QThread::currentThread()->loopLevel() == 0 ||
        processState.standsIn.exchange(Ends) == Ends)
        return;
    for (WatchedEnder ender; !ender.rests();)
        std::this_thread::sleep_for(1ms);
    QCoreApplication::instance()->installEventFilter(new PaintsNothing);
}

void setWorker()
{
    processState.workerClock = clockOfThisThread();
    processState.worker = pthread_self();
}

/// Returns when others have finished what they are in, or stand still.
void waitForOthers()
{
    static Watched worker(processState.workerClock); // kept: nobody waits as long again for one that rests
    if (!worker.isOf(processState.workerClock))
        worker = Watched(processState.workerClock);
    if (processState.worker == pthread_self() || worker.hasGone())
        return;
    processState.worker = 0;                        // it has to ask before it goes on
    Later(standStillInLoop, Qt::HighEventPriority); // also wakes who waits for events
    // The host may never come back from what it was told: nobody waits as long for that again. A disk does,
    // however often it has to be asked.
    using Clock = std::chrono::steady_clock;
    static auto longest = 5000ms;
    int rests = 0;
    for (auto start = Clock::now(); Clock::now() - start < longest;) {
        std::this_thread::sleep_for(1ms);
        if (processState.atDisk > 0)
            start = Clock::now();
        else if (processState.standsIn == processState.phase || (worker.rests(60) && ++rests > 20) ||
                 (processState.running == 0 && !processState.isInLoop))
            return;
    }
    longest = 500ms;
}

/// Those that were to be deleted in the next event stay, as all that are open: newer versions of Qt would
/// delete them among their last objects, when most of Qt has gone. Other objects of the host's may have
/// something to save then.
void keepDeletedWidgets()
{
    const QCoreApplication* application = QCoreApplication::instance();
    if (application && application->thread() == QThread::currentThread())
        for (QWidget* widget : QApplication::allWidgets())
            QCoreApplication::removePostedEvents(widget, QEvent::DeferredDelete);
}

/// For the thread that ends the process
void endProcess(ProcessState::Phase last)
{
    if (processState.phase == Ends)
        return;
    keepDeletedWidgets();
    processState.enderClock = clockOfThisThread();
    processState.ender = pthread_self();
    for (const auto phase : {MayEnd, Ends})
        if (processState.phase < phase && phase <= last) {
            processState.phase = phase;
            // Who is still making Qt's late objects can't finish where the first of them have gone.
            if (::gettid() == ::getpid() || processState.making == 0)
                waitForOthers();
        }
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

bool AtWork::mayGoOn()
{
    const bool isEnder = processState.ender == pthread_self();
    if (isEnder || processState.phase == Ends)
        return isEnder;
    processState.standsIn = MayEnd;
    for (WatchedEnder ender; processState.phase == MayEnd && !ender.rests();)
        std::this_thread::sleep_for(1ms);
    processState.standsIn = Lives;
    ProcessState::Phase phase = MayEnd; // asked last: who ends the process from now on waits again
    return processState.phase.compare_exchange_strong(phase, Lives) || phase == Lives;
}

void AtWork::takeOver()
{
    const bool isInside = !processState.worker && processState.running > 0; // of what others wait for
    if (!isInside && isTooLate())
        return;
    if (endsProcess()) {
        endProcess(MayEnd);
        if (processState.running > 0) // others stand still in the middle of something
            endProcess(Ends);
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
        const bool leavesWork = processState.worker == pthread_self() && processState.running > 0;
        if (::gettid() == ::getpid()) // other threads end without the process
            endProcess(leavesWork || OffersClipboard() ? Ends : MayEnd);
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
        standStillInLoop();
    }
    static auto& end = *new QMetaObject::Connection;
    if (processState.isInLoop && !end)
        end = QObject::connect(QCoreApplication::instance(), &QCoreApplication::aboutToQuit,
            [] { processState.isInLoop = false; });
    // Menus, dialogs and widgets of hosts have late objects, too: this comes late again and again.
    static unsigned events = 0;
    if (std::has_single_bit(++events))
        std::atexit([] { endProcess(MayEnd); });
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
        std::atexit([] { endProcess(Ends); });
    --processState.making;
}

void StopDrawingAtExit()
{
    std::atexit([] {
        endProcess(Ends);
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
