/*
 * Hands the picture of a chart to the host as a metafile, bitmap, JPEG, PNG or object, on the
 * clipboard, in a file or in a memory block. The exported functions only choose the routine for
 * the format; two templates find the chart, check the arguments and pass on the wanted size.
 */
#include "entity/export/Copies.h"
#include "entity/export/PictureBlock.h"
#include "interface/HostCall.h"

namespace {

/// A copy of the picture in the given size, to the clipboard or to a file.
template <class Copy, class... Target>
int32_t copyImage(DVH handle, const DVSIZE* size, Copy copy, Target... target)
{
    // The target is empty for the clipboard and holds the file name for files. Without a size
    // nothing is copied and the answer is 0.
    return onChart(handle, 0,
        [&](RBaseEnt& chart) { return size ? copy(chart, size->width, size->height, target...) : 0; });
}

/// The same into a memory block for the host; answers its size.
template <class Render>
int32_t copyImageToBlock(DVH handle, const DVSIZE* size, DVHGLOBAL* block, Render render)
{
    // Cleared before anything can fail, so the host does not mistake an old handle for a new
    // block.
    if (block)
        *block = 0;
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        CMemFile memory;
        // The picture is rendered into memory first; the block is made only from a finished
        // picture.
        if (!size || !block || !render(chart, size->width, size->height, memory))
            return 0;
        *block = blockOf(memory.bytes());
        // The answer is 0 whenever the block is 0, so a host can rely on either.
        return *block ? static_cast<int32_t>(memory.GetLength()) : 0;
    });
}

} // namespace

int32_t DVcopymetatoclipboard(DVH handle, const DVSIZE* size)
{
    return copyImage(handle, size, copyMetaToClipboard);
}

int32_t DVcopymetatofile(DVH handle, const DVSIZE* size, const char* file)
{
    return copyImage(handle, size, copyMetaToFile, file);
}

int32_t DVcopybitmaptoclipboard(DVH handle, const DVSIZE* size)
{
    return copyImage(handle, size, copyBitmapToClipboard);
}

int32_t DVcopybitmaptofile(DVH handle, const DVSIZE* size, const char* file)
{
    return copyImage(handle, size, copyBitmapToFile, file);
}

int32_t DVcopyjpegtoclipboard(DVH handle, const DVSIZE* size)
{
    // No program takes JPEG data from the clipboard, all take a bitmap.
    return copyImage(handle, size, copyBitmapToClipboard);
}

int32_t DVcopyjpegtofile(DVH handle, const DVSIZE* size, const char* file)
{
    return copyImage(handle, size, copyJpegToFile, file);
}

int32_t DVcopypngtoclipboard(DVH handle, const DVSIZE* size)
{
    return copyImage(handle, size, copyPngToClipboard);
}

int32_t DVcopypngtofile(DVH handle, const DVSIZE* size, const char* file)
{
    return copyImage(handle, size, copyPngToFile, file);
}

int32_t DVcopyoletoclipboard(DVH handle, const DVSIZE* size)
{
    return copyImage(handle, size, copyObjectToClipboard);
}

int32_t DVcopyjpegtohglobal(DVH handle, const DVSIZE* size, DVHGLOBAL* block)
{
    return copyImageToBlock(handle, size, block, renderToJpegFile);
}

int32_t DVcopypngtohglobal(DVH handle, const DVSIZE* size, DVHGLOBAL* block)
{
    return copyImageToBlock(handle, size, block, renderToPngFile);
}
