/*
 * Checks that metafile records survive a round trip: bits that SetMetaFileBits takes are recorded
 * anew, written out and read back, and a refusal at the end stops the process.
 */
#include "platform/metafile.h"
#include "platform/bitmap.h"
#include "platform/gdi.h"

// Plays the bits on a bitmap and into another recording, which must come out sound again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static const HDC screen = CreateCompatibleDC(0);
    static const HBITMAP bitmap = CreateCompatibleBitmap(screen, 64, 64);
    static const HGDIOBJ selected = SelectObject(screen, bitmap);
    static_cast<void>(selected);

    const HMETAFILE metafile = SetMetaFileBits(std::as_bytes(std::span(data, size)));
    if (!metafile)
        return 0;
    // The context outlives the run, so its state is put back after playing; the pixels drawn stay.
    SaveDC(screen);
    PlayMetaFile(screen, metafile);
    RestoreDC(screen);

    const HDC recording = CreateMetaFile();
    PlayMetaFile(recording, metafile);
    const HMETAFILE copy = CloseMetaFile(recording);
    // Without a buffer the call only answers the size.
    std::vector<std::byte> bits(GetMetaFileBitsEx(copy, 0, nullptr));
    GetMetaFileBitsEx(copy, bits.size(), bits.data());
    const HMETAFILE again = SetMetaFileBits(bits);
    if (!again)
        __builtin_trap();
    for (const HMETAFILE each : {metafile, copy, again})
        DeleteMetaFile(each);
    return 0;
}
