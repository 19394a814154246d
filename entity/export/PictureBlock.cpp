/*
 * Packs bytes, or a copied metafile with its description, into global memory blocks that the
 * caller then owns.
 */
#include "entity/export/PictureBlock.h"

#include "platform/clipboard.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

#include <cstdint>
#include <cstring>

HGLOBAL blockOf(std::span<const std::byte> bytes)
{
    const HGLOBAL block = bytes.size() <= INT32_MAX ? GlobalAlloc(bytes.size()) : 0;
    if (void* memory = GlobalLock(block); memory && !bytes.empty())
        std::memcpy(memory, bytes.data(), bytes.size());
    GlobalUnlock(block);
    return block;
}

HGLOBAL pictureBlock(HMETAFILE picture, int width, int height)
{
    const METAFILEPICT description = {MM_ANISOTROPIC, width, height, CopyWithVisibleLines(picture)};
    const HGLOBAL block = description.hMF ? blockOf(std::as_bytes(std::span(&description, 1))) : 0;
    // Only the block refers to the copy. Without a block nobody else could delete it.
    if (!block)
        DeleteMetaFile(description.hMF);
    return block;
}
