#pragma once

#include "platform/api.h"

#include <atomic>
#include <pthread.h>

namespace dvp {

/// Held while the library does something for its host, in calls as in events. A thread that ends the process
/// lets the others finish that first, and they begin nothing new.
class DVPLATFORM_API AtWork {
public:
    AtWork()
    {
        if (s_worker.load(std::memory_order_relaxed) != pthread_self())
            takeOver();
        // Only one thread is at work, so it can count in two steps; others look much later.
        s_running.store(s_running.load(std::memory_order_relaxed) + 1, std::memory_order_relaxed);
    }
    ~AtWork() { s_running.store(s_running.load(std::memory_order_relaxed) - 1, std::memory_order_release); }
    AtWork(const AtWork&) = delete;
    AtWork& operator=(const AtWork&) = delete;

    /// True in all threads but the one that ends the process: it is too late to begin anything.
    static bool isTooLate()
    {
        const pthread_t ender = s_ender.load(std::memory_order_relaxed);
        return ender && ender != pthread_self();
    }

private:
    /// Handlers and static objects of hosts draw at the end, maybe not in the thread that did so before.
    static void takeOver();

    friend void NoteThread();
    friend void NoteEvent();
    friend void LetOthersFinish();
    static std::atomic<int> s_running; ///< calls and events, one inside the other
    static std::atomic<pthread_t> s_worker, s_ender;
};

} // namespace dvp

using namespace dvp;
