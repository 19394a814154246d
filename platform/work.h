#pragma once

#include "platform/api.h"

#include <atomic>
#include <pthread.h>
#include <sys/types.h>

namespace dvp {

/// Who does what in this process, and how far it has ended. ProcessEnd.cpp tells the story, and alone writes
/// what AtWork doesn't.
struct ProcessState {
    enum class Phase { Lives, MayEnd, Ends };

    std::atomic<int> running = 0;         ///< calls and events of the library, one inside the other
    std::atomic<int> making = 0;          ///< Qt's late objects, for the first time
    std::atomic<int> atDisk = 0;          ///< a disk takes what users save
    std::atomic<pthread_t> worker = 0;    ///< the thread that all that runs in
    std::atomic<pthread_t> ender = 0;     ///< the thread that ends the process
    std::atomic<clockid_t> workerClock{}; ///< tell how long these threads have worked
    std::atomic<clockid_t> enderClock{};
    std::atomic<Phase> phase = Phase::Lives;
    std::atomic<Phase> standsIn = Phase::Lives; ///< the phase for which the worker stands still
    std::atomic<bool> isInLoop = false;         ///< of the host's, where Qt works between events, too
    std::atomic<bool> leavesFonts = false;      ///< and so makes no more pictures
};
extern DVPLATFORM_API ProcessState processState;

/// Held while the library does something for its host, in calls as in events. A thread that ends the process
/// lets the others finish that first, and they begin nothing new unless it waits for them.
class DVPLATFORM_API AtWork {
public:
    AtWork()
    {
        if (processState.worker.load(std::memory_order_relaxed) != pthread_self())
            takeOver();
        // Only one thread is at work, so it can count in two steps; others look much later.
        processState.running.store(
            processState.running.load(std::memory_order_relaxed) + 1, std::memory_order_relaxed);
    }
    ~AtWork()
    {
        processState.running.store(
            processState.running.load(std::memory_order_relaxed) - 1, std::memory_order_release);
    }
    AtWork(const AtWork&) = delete;
    AtWork& operator=(const AtWork&) = delete;

    /// To be asked before each step, and before the host is called. Where the process may end, all threads
    /// but the one that ends it stand still here. True when it does end: it is too late to begin anything.
    static bool isTooLate() { return phase() != ProcessState::Phase::Lives && !mayGoOn(); }
    /// True for what others could not finish before the process ended: it may lack answers of the host.
    static bool hasFailed()
    {
        return phase() == ProcessState::Phase::Ends && processState.ender != pthread_self();
    }

private:
    static ProcessState::Phase phase() { return processState.phase.load(std::memory_order_relaxed); }
    static bool mayGoOn();
    static void takeOver();
};

/// Held while a disk takes what users save: the process ends after that, however slow the disk. The host is
/// not called meanwhile.
class AtDisk {
public:
    AtDisk() { ++processState.atDisk; }
    ~AtDisk() { --processState.atDisk; }
    AtDisk(const AtDisk&) = delete;
    AtDisk& operator=(const AtDisk&) = delete;
};

} // namespace dvp

using namespace dvp;
