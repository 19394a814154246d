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
        // Only one thread is at work, so it can count in two steps; others look much later.
        const int outer = s_running.load(std::memory_order_relaxed);
        if (outer == 0)
            s_worker.store(pthread_self(), std::memory_order_relaxed);
        s_running.store(outer + 1, std::memory_order_relaxed);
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
    friend void NoteEvent();
    friend void LetOthersFinish();
    static std::atomic<int> s_running; ///< calls and events, one inside the other
    static std::atomic<pthread_t> s_worker, s_ender;
};

} // namespace dvp

using namespace dvp;
