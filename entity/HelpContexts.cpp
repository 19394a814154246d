/*
 * Keeps a help number for each window handle, and sweeps out closed windows when a window not yet
 * known is entered.
 */
#include "entity/HelpContexts.h"

#include <unordered_map>

namespace {

auto& contexts = *new std::unordered_map<HWND, int>;

bool isClosed(HWND window)
{
    return !IsHandle(window, HandleKind::Window);
}

} // namespace

void setHelpContext(HWND window, int context)
{
    if (!window)
        return;
    if (!contexts.contains(window))
        std::erase_if(contexts, [](const auto& entry) { return isClosed(entry.first); });
    contexts[window] = context;
}

int getHelpContext(HWND window)
{
    // A closed window may still be listed until the next sweep, so its entry counts as none.
    const auto found = contexts.find(window);
    return found == contexts.end() || isClosed(window) ? 0 : found->second;
}
