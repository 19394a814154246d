#include "platform/work.h"

#include "platform/src/ProcessEnd.h"
#include "platform/src/qt/EventQueue.h"

#include <QCoreApplication>
#include <QThread>

#include <bit>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <thread>
#include <unistd.h>
#include <unwind.h>
#include <utility>

namespace dvp {

std::atomic<int> AtWork::s_running = 0;
std::atomic<pthread_t> AtWork::s_worker = 0;
std::atomic<pthread_t> AtWork::s_ender = 0;

namespace {

using namespace std::chrono_literals;

/// The thread at work, and the one that ends the process
std::atomic<pid_t> worker = 0, ender = 0;
/// Qt is at work between events, too, in a loop of the host's.
std::atomic<bool> isInLoop = false;
std::atomic<bool> standsStill = false;

/// Tells when a thread has gone, or only waits for something: maybe for the one that asks.
class Watched {
public:
    explicit Watched(pid_t thread) : m_status("/proc/self/task/" + std::to_string(thread) + "/status") {}

    bool hasGone() const { return ::access(m_status.c_str(), F_OK) != 0; }
    /// To be asked each millisecond.
    bool rests()
    {
        // Answers of a display or a disk come sooner.
        constexpr int kLongest = 20;
        std::ifstream file(m_status);
        const std::string status(std::istreambuf_iterator<char>(file), {});
        const std::size_t switches = status.find("\nvoluntary_ctxt_switches");
        if (switches == std::string::npos)
            return true;
        const bool sleeps = status.find("\nState:\tS") != std::string::npos;
        const bool hasRun = std::exchange(m_switches, status.substr(switches)) != m_switches;
        m_looks = sleeps && !hasRun ? m_looks + 1 : 0;
        return m_looks >= kLongest;
    }

private:
    std::string m_status, m_switches;
    int m_looks = 0;
};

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

/// A loop would go on, the host's as that of a dialog. It may when the end waits for it: a static object
/// joins its thread.
void standStillInLoop()
{
    if (QThread::currentThread()->loopLevel() == 0)
        return;
    standsStill = true;
    for (Watched other(ender); !other.rests();)
        std::this_thread::sleep_for(1ms);
}

} // namespace

int CountThreads(std::string_view name)
{
    std::error_code ignored;
    std::string found;
    int count = 0;
    for (std::filesystem::directory_iterator thread("/proc/self/task", ignored), end; thread != end;
         thread.increment(ignored))
        count +=
            name.empty() || (std::getline(std::ifstream(thread->path() / "comm"), found) && found == name);
    return count;
}

void AtWork::takeOver()
{
    if (isTooLate())
        return;
    if (endsProcess())
        LetOthersFinish();
    NoteThread();
}

void NoteThread()
{
    worker = ::gettid();
    AtWork::s_worker = pthread_self();
}

void NoteEvent()
{
    if (AtWork::s_running == 1)
        isInLoop = QThread::currentThread()->loopLevel() > 0;
    static auto& end = *new QMetaObject::Connection;
    if (isInLoop && !end)
        end = QObject::connect(
            QCoreApplication::instance(), &QCoreApplication::aboutToQuit, [] { isInLoop = false; });
    // What Qt makes late goes first when the process ends, so this comes late again and again.
    static unsigned events = 0;
    if (std::has_single_bit(++events))
        std::atexit(LetOthersFinish);
}

void LetOthersFinish()
{
    Watched other(worker);
    if (AtWork::s_ender || worker == ::gettid() || other.hasGone())
        return;
    ender = ::gettid();
    AtWork::s_ender = pthread_self();
    Later(standStillInLoop, Qt::HighEventPriority); // also wakes who waits for events
    constexpr auto kLongest = 5s;                   // the host may never come back from what it was told
    const auto end = std::chrono::steady_clock::now() + kLongest;
    do
        std::this_thread::sleep_for(1ms);
    while (!standsStill && (AtWork::s_running > 0 || isInLoop) && !other.rests() &&
           std::chrono::steady_clock::now() < end);
}

} // namespace dvp
