#pragma once

#include "platform/files.h"

#include <functional>

/// Writes a file that the user asked for. The old one stays until the new one is complete. After a failure
/// the user may try again; false when they gave up.
bool writeUserFile(HWND owner, const char* path, const std::function<bool(CFile&)>& write);
