/*
 * Gives a host plain C functions for bitmaps, contexts, printing and metafiles, with handles
 * passed as int32_t. They forward to the platform and report a handle, a byte count, or 1 and 0. A
 * recording starts with dvhost_record_dc, becomes a metafile in dvhost_close_record and can then
 * be played into another context. Contexts of different origin share dvhost_map for their
 * coordinates and dvhost_delete for their end.
 */
#include "dvhost.h"

#include "platform/bitmap.h"
#include "platform/gdi.h"
#include "platform/metafile.h"
#include "platform/print.h"
#include "platform/src/Objects.h"
#include "platform/src/Recorder.h"

#include <algorithm>

int32_t dvhost_bitmap(int width, int height)
{
    return CreateCompatibleBitmap(0, width, height);
}

int32_t dvhost_load_bitmap(const char* path)
{
    return LoadBitmapFile(path);
}

int dvhost_bitmap_size(int32_t bitmap, int* width, int* height)
{
    BITMAPINFO info;
    const bool isBitmap = GetBitmapInfo(bitmap, info);
    if (width)
        *width = info.width;
    if (height)
        *height = info.height;
    return isBitmap;
}

size_t dvhost_pixels(int32_t handle, void* buffer, size_t size)
{
    const Bitmap* bitmap = Look<Bitmap>(handle);
    if (!bitmap)
        return 0;
    const auto [width, height] = bitmap->surface->hostSize();
    const std::size_t count = std::size_t(width) * std::size_t(height);
    // Asked without a buffer, this tells the bytes needed, 4 for each pixel: 640 by 480 gives
    // 1228800.
    if (!buffer)
        return count * 4;
    if (size < count * 4)
        return 0;
    const Pixels picture = bitmap->surface->hostPixels();
    if (!picture.first)
        return 0;
    std::copy_n(picture.first, count, static_cast<std::uint32_t*>(buffer));
    return count * 4;
}

int32_t dvhost_memory_dc(int32_t bitmap)
{
    // The check comes first, or a wrong handle would leave behind a new context that still has the
    // shared 1 by 1 bitmap.
    if (!IsHandle(bitmap, HandleKind::Bitmap))
        return 0;
    const HDC dc = CreateCompatibleDC(0);
    SelectObject(dc, bitmap);
    return dc;
}

int32_t dvhost_window_dc(int32_t window)
{
    return GetDC(window);
}

void dvhost_release_dc(int32_t window, int32_t dc)
{
    ReleaseDC(window, dc);
}

int32_t dvhost_record_dc(int width, int height)
{
    const HDC dc = CreateMetaFile();
    SetWindowOrg(dc, 0, 0);
    SetWindowExt(dc, width, height);
    return dc;
}

int32_t dvhost_close_record(int32_t dc)
{
    return CloseMetaFile(dc);
}

int32_t dvhost_printer_dc(const char* name)
{
    // A null or empty name stands for the default printer; other names must match exactly.
    const std::string wanted = name && *name ? name : GetDefaultPrinter();
    for (const PrinterInfo& printer : EnumPrinters())
        if (printer.name == wanted)
            return CreatePrinterDC(printer, {});
    return 0;
}

int dvhost_page_size(int32_t printer, int* width, int* height, int* density)
{
    if (GetDeviceCaps(printer, DeviceCap::Technology) != TECHNOLOGY_PRINTER)
        return 0;
    if (width)
        *width = GetDeviceCaps(printer, DeviceCap::HorzRes);
    if (height)
        *height = GetDeviceCaps(printer, DeviceCap::VertRes);
    if (density)
        *density = GetDeviceCaps(printer, DeviceCap::LogPixelsX);
    return 1;
}

int dvhost_begin_document(int32_t printer, const char* title)
{
    return StartDoc(printer, title) > 0;
}

int dvhost_begin_page(int32_t printer)
{
    return StartPage(printer) > 0;
}

int dvhost_end_page(int32_t printer)
{
    return EndPage(printer) > 0;
}

int dvhost_end_document(int32_t printer)
{
    return EndDoc(printer) > 0;
}

int dvhost_map(int32_t dc, const dvhost_rect* units, const dvhost_rect* pixels)
{
    if (!IsHandle(dc, HandleKind::Context))
        return 0;
    const auto box = [](const dvhost_rect& rect) {
        return RECT{rect.left, rect.top, rect.right, rect.bottom};
    };
    // Without pixels both boxes become 1 by 1 at 0, so one unit is one pixel; with pixels but no
    // units, only the offset is left. Units 0, 0, 1000, 500 on pixels 10, 20, 210, 120 put x = 500
    // at 10 + 500 * 200 / 1000 = 110.
    const RECT to = pixels ? box(*pixels) : RECT{0, 0, 1, 1};
    const RECT from = units && pixels ? box(*units) : RECT{0, 0, to.width(), to.height()};
    SetMapMode(dc, pixels ? MM_ANISOTROPIC : MM_TEXT);
    SetWindowOrg(dc, from.left, from.top);
    SetWindowExt(dc, from.width(), from.height());
    SetViewportOrg(dc, to.left, to.top);
    SetViewportExt(dc, to.width(), to.height());
    return 1;
}

int dvhost_play(int32_t dc, int32_t metafile)
{
    return PlayMetaFile(dc, metafile);
}

int dvhost_delete(int32_t handle)
{
    switch (HandleKind(std::uint32_t(handle) >> 24)) {
    case HandleKind::Context:
        return Remove<Device>(handle);
    case HandleKind::Metafile:
        return Remove<Metafile>(handle);
    case HandleKind::Block:
        // GlobalFree returns nothing, so whether the block exists has to be asked beforehand.
        if (!IsHandle(handle, HandleKind::Block))
            return 0;
        GlobalFree(handle);
        return 1;
    default:
        return DeleteObject(handle);
    }
}

size_t dvhost_metafile_bits(int32_t metafile, void* buffer, size_t size)
{
    const std::size_t all = GetMetaFileBitsEx(metafile, 0, nullptr);
    if (!buffer)
        return all;
    // A buffer that is too small gets nothing at all, not a part.
    return size < all ? 0 : GetMetaFileBitsEx(metafile, size, buffer);
}

int32_t dvhost_metafile_from_bits(const void* bits, size_t size)
{
    return bits ? SetMetaFileBits({static_cast<const std::byte*>(bits), size}) : 0;
}

int32_t dvhost_copy_metafile(int32_t metafile)
{
    return CopyMetaFile(metafile);
}
