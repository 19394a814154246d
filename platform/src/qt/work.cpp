#include "platform/work.h"

#include "platform/src/ProcessEnd.h"
#include "platform/src/qt/EventQueue.h"

#include <QThread>

#include <bit>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>
#include <unistd.h>

namespace dvp {

std::atomic<int> AtWork::s_running = 0;
std::atomic<pthread_t> AtWork::s_worker = 0;
std::atomic<pthread_t> AtWork::s_ender = 0;

namespace {

using namespace std::chrono_literals;

/// The thread in which Qt is at work between events, too, in a loop of the host's; else 0
std::atomic<pid_t> looping = 0;
std::atomic<bool> standsStill = false;

bool isInLoop()
{
    std::error_code ignored;
    return looping && std::filesystem::exists("/proc/self/task/" + std::to_string(looping), ignored);
}

/// A loop would go on, the host's as that of a dialog. When the process is still there after all that time,
/// it waits for this thread.
void standStillInLoop()
{
    if (QThread::currentThread()->loopLevel() == 0)
        return;
    standsStill = true;
    std::this_thread::sleep_for(30s);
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

void NoteEvent()
{
    if (AtWork::s_running == 1)
        looping = QThread::currentThread()->loopLevel() > 0 ? ::gettid() : 0;
    // What Qt makes late goes first when the process ends, so this comes late again and again.
    static unsigned events = 0;
    if (std::has_single_bit(++events))
        std::atexit(LetOthersFinish);
}

void LetOthersFinish()
{
    const pthread_t own = pthread_self();
    if (AtWork::s_ender || !AtWork::s_worker || AtWork::s_worker == own || CountThreads() == 1)
        return;
    AtWork::s_ender = own;
    Later(standStillInLoop, Qt::HighEventPriority); // also wakes who waits for events
    constexpr auto kLongest = 5s;                   // the host may never come back from what it was told
    const auto end = std::chrono::steady_clock::now() + kLongest;
    do
        std::this_thread::sleep_for(1ms);
    while (!standsStill && (AtWork::s_running > 0 || isInLoop()) && std::chrono::steady_clock::now() < end);
}

} // namespace dvp
