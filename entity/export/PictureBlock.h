#pragma once

#include "platform/files.h"
#include "platform/handles.h"

/// A memory block with these bytes. 0 when there is no memory, or when its size does not fit into what the
/// exported functions answer.
HGLOBAL blockOf(std::span<const std::byte> bytes);
/// What the clipboard knows as a metafile picture: a copy, and its size in hundredths of a millimeter.
HGLOBAL pictureBlock(HMETAFILE picture, int width, int height);
