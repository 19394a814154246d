#pragma once

#include "platform/handles.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>

/// A memory block with these bytes, to be handed to the host. 0 when there is no memory, or when its size
/// does not fit into what the exported functions answer.
inline HGLOBAL newBlock(std::span<const std::byte> bytes)
{
    const HGLOBAL block = bytes.size() <= INT32_MAX ? GlobalAlloc(bytes.size()) : 0;
    if (block)
        std::copy(bytes.begin(), bytes.end(), static_cast<std::byte*>(GlobalLock(block)));
    GlobalUnlock(block);
    return block;
}
