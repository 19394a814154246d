#pragma once

#include "platform/api.h"

#include <cstddef>
#include <cstdint>

/// Everything a host can hold is a positive 32-bit handle: its high byte tells the kind, the rest is a serial
/// that only rises. A call with a handle that is 0, stale or of another kind fails harmlessly.
namespace dvp {

using HWND = std::int32_t;
using HMENU = std::int32_t;
using HCURSOR = std::int32_t;
using HGLOBAL = std::int32_t;
using HDC = std::int32_t;
using HMETAFILE = std::int32_t;
using HBITMAP = std::int32_t;
using HPEN = std::int32_t;
using HBRUSH = std::int32_t;
using HFONT = std::int32_t;
using HRGN = std::int32_t;
/// A pen, brush, font, bitmap or region, where a call takes any of them.
using HGDIOBJ = std::int32_t;

enum class HandleKind : std::uint8_t {
    Window = 1,
    Menu = 2,
    Cursor = 3,
    Block = 4,
    Context = 10,
    Metafile = 11,
    Bitmap = 12,
    Pen = 13,
    Brush = 14,
    Font = 15,
    Region = 16,
};

/// True while the handle names a living object of that kind.
DVPLATFORM_API bool IsHandle(std::int32_t handle, HandleKind kind);

// Memory blocks. They start zero-filled; failure answers 0 or null.
DVPLATFORM_API HGLOBAL GlobalAlloc(std::size_t size);
/// Keeps the handle; new bytes are 0. Answers the handle, or 0 with the block unchanged.
DVPLATFORM_API HGLOBAL GlobalReAlloc(HGLOBAL block, std::size_t size);
DVPLATFORM_API void* GlobalLock(HGLOBAL block);
DVPLATFORM_API void GlobalUnlock(HGLOBAL block);
/// Exactly the size that was asked for.
DVPLATFORM_API std::size_t GlobalSize(HGLOBAL block);
DVPLATFORM_API void GlobalFree(HGLOBAL block);

} // namespace dvp

using namespace dvp;
