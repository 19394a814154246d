#pragma once

#include "platform/dialog.h"

#include <span>
#include <string>
#include <vector>

/// What a control says in the user's language, or else in the library's own. Dialogs are known by number;
/// control 0 is the dialog itself, or the tab of a page.
const char* controlText(int dialog, int control, const char* own);
std::vector<DialogItem> translated(int dialog, std::span<const DialogItem> items);
