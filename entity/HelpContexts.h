#pragma once

#include "platform/handles.h"

// Subjects of the help by window, as DVgethelpcontext answers them. Charts get theirs with their window;
// dialogs enter themselves and their controls when they open. A closed window is forgotten by itself.

void setHelpContext(HWND window, int context);
/// 0 when the window has none.
int getHelpContext(HWND window);
