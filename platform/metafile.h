#pragma once

#include "platform/api.h"
#include "platform/handles.h"

#include <cstddef>
#include <cstdint>
#include <span>

namespace dvp {

/// A context that records. Its texts measure as everywhere.
DVPLATFORM_API HDC CreateMetaFile();
/// Ends the recording and the context.
DVPLATFORM_API HMETAFILE CloseMetaFile(HDC dc);
/// Plays into a window, bitmap, printer or another recording. Pen, brush, font and clip of the target are
/// back afterwards; window origin and extent stay as the recording set them.
DVPLATFORM_API bool PlayMetaFile(HDC dc, HMETAFILE metafile);
DVPLATFORM_API HMETAFILE CopyMetaFile(HMETAFILE metafile);
/// A copy for other programs: they do not widen lines that are thinner than a pixel of the screen, and so
/// would not show them on a canvas of thousands of units. Dashes are lines of their own.
DVPLATFORM_API HMETAFILE CopyWithVisibleLines(HMETAFILE metafile);
/// The size when there is no buffer, else the bytes copied.
DVPLATFORM_API std::size_t GetMetaFileBitsEx(HMETAFILE metafile, std::size_t size, void* buffer);
/// 0 when the bits are no sound metafile.
DVPLATFORM_API HMETAFILE SetMetaFileBits(std::span<const std::byte> bits);
DVPLATFORM_API void DeleteMetaFile(HMETAFILE metafile);

} // namespace dvp

using namespace dvp;
