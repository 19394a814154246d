/*
 * Writes texts of the string table to the debug output; debugMessage asks the switch first and
 * then takes the same path as urgentMessage.
 */
#include "base/Debug.h"

#include "platform/app.h"

#include <cstddef>
#include <exception>

int debugOutput = 0;

void debugMessage(DebugMessage message) noexcept
{
    if (debugOutput)
        urgentMessage(message);
}

void urgentMessage(DebugMessage message) noexcept
{
    constexpr std::size_t kLongest = 254;
    try {
        OutputDebugString(LoadString(static_cast<int>(message)).substr(0, kLongest).c_str());
    } catch (const std::exception&) {
        // Not even the memory for its text.
    }
}
