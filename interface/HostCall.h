#pragma once

#include "base/Debug.h"
#include "interface/Library.h"
#include "platform/work.h"
#include "talvordl.h"

#include <cstdint>
#include <exception>
#include <memory>
#include <utility>

/// Runs the work of an exported function and lets no exception out to the host.
template <class Work>
std::int32_t hostCall(std::int32_t failure, Work&& work)
{
    const AtWork atWork;
    if (AtWork::isTooLate())
        return failure;
    try {
        const std::int32_t answer = std::forward<Work>(work)();
        return AtWork::hasFailed() ? failure : answer;
    } catch (const std::exception&) {
        debugMessage(DebugMessage::OutOfMemory);
        return failure;
    }
}

/// The same for a function on one chart, which lives until the call is over.
template <class Work>
std::int32_t onChart(DVH handle, std::int32_t failure, Work&& work)
{
    return hostCall(failure, [&]() -> std::int32_t {
        const std::shared_ptr<RBaseEnt> chart = Library::get().charts.find(handle);
        if (chart)
            return std::forward<Work>(work)(*chart);
        debugMessage(DebugMessage::InvalidHandle);
        return failure;
    });
}
