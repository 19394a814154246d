#pragma once

#include "platform/app.h"

/// The library's own mouse cursors by number, or null.
const Resources::Cursor* findCursor(int id);
