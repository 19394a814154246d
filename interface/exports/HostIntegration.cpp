/*
 * Connects a host's message loop and idle time with the library, and offers it help contexts and
 * debug messages.
 */
#include "entity/HelpContexts.h"
#include "interface/HostCall.h"

int32_t DVgethelpcontext(DVHWND window)
{
    return getHelpContext(window);
}

void DVDebugOutput(int32_t text_id)
{
    debugMessage(static_cast<DebugMessage>(text_id));
}

int32_t DVfilterdllmsg(DVMSG* message)
{
    if (!message)
        return 0;
    return hostCall(0, [&] {
        // The library works on a copy, so the host's own message stays unchanged.
        MSG own{message->hwnd, message->message, message->wparam, message->lparam, message->time,
            {message->x, message->y}};
        return Library::get().PreTranslateMessage(own);
    });
}

int32_t DVprocessdllidle(void)
{
    return hostCall(0, [] {
        int count = 0;
        // Counts up from 0 until OnIdle answers false.
        while (Library::get().OnIdle(count))
            ++count;
        return 0;
    });
}
