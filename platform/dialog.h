#pragma once

#include "platform/api.h"
#include "platform/handles.h"
#include "platform/numbers.h"

#include <cstdint>
#include <string>

namespace dvp {

enum class Buttons { Ok, OkCancel, RetryCancel };
enum class Icon { Warning, Error, Question };
constexpr int IDOK = 1;
constexpr int IDCANCEL = 2;
constexpr int IDRETRY = 4;

// Boxes ask the host's answer function first. Without a display they answer Cancel, or OK when that is all.
DVPLATFORM_API int MessageBox(
    HWND owner, const std::string& text, const std::string& caption, Buttons buttons, Icon icon);
/// False when cancelled.
DVPLATFORM_API bool ChooseColor(HWND owner, COLORREF& color);
/// The filter is "Name|*.ext|"; asks before it overwrites.
DVPLATFORM_API bool ChooseSaveFile(HWND owner, const char* filter, const char* extension, std::string& path);

} // namespace dvp

using namespace dvp;
