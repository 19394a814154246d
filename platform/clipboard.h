#pragma once

#include "platform/api.h"
#include "platform/handles.h"

#include <cstdint>

namespace dvp {

constexpr int CF_TEXT = 1;
constexpr int CF_BITMAP = 2;
constexpr int CF_METAFILEPICT = 3;

/// The memory block behind CF_METAFILEPICT.
struct METAFILEPICT {
    std::int32_t mm = 0;
    std::int32_t xExt = 0; ///< hundredths of a millimetre
    std::int32_t yExt = 0;
    HMETAFILE hMF = 0;
};

/// Fails while another window holds it.
DVPLATFORM_API bool OpenClipboard(HWND owner);
DVPLATFORM_API bool EmptyClipboard();
/// On success the clipboard owns the handle, and the metafile inside a picture block.
DVPLATFORM_API bool SetClipboardData(int format, std::int32_t handle);
DVPLATFORM_API std::int32_t GetClipboardData(int format);
DVPLATFORM_API int RegisterClipboardFormat(const char* name);
/// Also hands the contents to the desktop.
DVPLATFORM_API bool CloseClipboard();

} // namespace dvp

using namespace dvp;
