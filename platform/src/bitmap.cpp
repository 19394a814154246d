/*
 * Makes, loads, copies and reads out bitmaps, each of which is a Surface behind a handle. Surfaces
 * may have more pixels than the host's units, so copies turn the source rectangle into pixels
 * first and leave the target rectangle to the target device. Both loaders end in fromFile, and
 * GetDIBits goes the other way, to rows of 24-bit pixels. Failure shows as 0 or false.
 */
#include "platform/bitmap.h"

#include "platform/app.h"
#include "platform/gdi.h"
#include "platform/src/Raster.h"

#include <algorithm>
#include <cmath>

namespace dvp {

namespace {

constexpr int kLongestSide = 32767;
/// Backgrounds and tiles; what is larger is no picture for a chart.
constexpr std::uint64_t kLargestFile = 256u << 20;

HBITMAP fromFile(std::span<const std::uint8_t> file)
{
    const Pixels picture = ReadBmp(file);
    // Sides that are refused give the handle 0; then no bitmap is found, nothing is copied and 0
    // is returned.
    const HBITMAP handle = CreateCompatibleBitmap(0, picture.width, picture.height);
    if (const Bitmap* bitmap = Look<Bitmap>(handle))
        for (int y = 0; y < picture.height; ++y)
            std::copy_n(picture.row(y), picture.width, bitmap->surface->row(y));
    return handle;
}

double densityOf(HDC dc)
{
    const Device* device = Look<Device>(dc);
    // Without a context one pixel stands for one unit of the host.
    return device ? device->state.mapping.density : 1;
}

/// Copies between rectangles in the units of their contexts.
bool copy(HDC target, const RECT& to, HDC source, const RECT& from, double opacity)
{
    Device* device = Look<Device>(target);
    // Only a raster has pixels to copy from, while the target may be any device.
    const auto* raster = dynamic_cast<const Raster*>(Look<Device>(source));
    if (!device || !raster)
        return false;
    const Scale scale = raster->state.mapping.scale();
    // Halves go up, below zero too: 2.5 gives 3 and -1.5 gives -1. Rectangles that share an edge
    // thus share it in pixels as well.
    const auto pixel = [](double value) { return ToInt(std::floor(value + 0.5)); };
    return device->image(to, raster->surface()->pixels(),
        Ordered(pixel(scale.toX(from.left)), pixel(scale.toY(from.top)), pixel(scale.toX(from.right)),
            pixel(scale.toY(from.bottom))),
        opacity);
}

} // namespace

HBITMAP CreateCompatibleBitmap(HDC like, int width, int height)
{
    // The limit holds for the host's sides, before the density multiplies them.
    if (width < 1 || height < 1 || width > kLongestSide || height > kLongestSide)
        return 0;
    try {
        return Register(std::make_shared<Bitmap>(
            std::make_shared<Surface>(width, height, Surface::Kind::Picture, densityOf(like))));
    } catch (const std::bad_alloc&) {
        return 0;
    }
}

void SetThinnestLine(HDC dc, double pixels)
{
    if (auto* raster = dynamic_cast<Raster*>(Look<Device>(dc)))
        raster->setThinnestLine(pixels);
}

bool GetBitmapInfo(HBITMAP handle, BITMAPINFO& info)
{
    const Bitmap* bitmap = Look<Bitmap>(handle);
    // The host's size: a bitmap made 100 wide at density 2 reports 100, not 200.
    const SIZE size = bitmap ? bitmap->surface->hostSize() : SIZE{};
    info = bitmap ? BITMAPINFO{size.cx, size.cy, 1, 24} : BITMAPINFO{};
    return bitmap != nullptr;
}

bool IsCompatibleBitmap(HDC like, HBITMAP handle)
{
    const Bitmap* bitmap = Look<Bitmap>(handle);
    // Exact comparison works because a bitmap takes over the density of its context unchanged.
    return bitmap && bitmap->surface->density() == densityOf(like);
}

bool BitBlt(HDC target, int x, int y, int width, int height, HDC source, int sourceX, int sourceY)
{
    return copy(target, {x, y, x + width, y + height}, source,
        {sourceX, sourceY, sourceX + width, sourceY + height}, 1);
}

bool StretchBlt(HDC target, const RECT& to, HDC source, const RECT& from)
{
    return copy(target, to, source, from, 1);
}

bool AlphaBlend(HDC target, const RECT& to, HDC source, const RECT& from)
{
    return copy(target, to, source, from, 0.5);
}

bool TileBlt(HDC target, const RECT& to, HDC source, SIZE tile)
{
    Device* device = Look<Device>(target);
    const auto* raster = dynamic_cast<const Raster*>(Look<Device>(source));
    // A tile without width or height could never fill the area.
    return device && raster && tile.cx > 0 && tile.cy > 0 &&
           device->tiles(to, raster->surface()->pixels(), tile);
}

HBITMAP LoadBitmap(int id)
{
    const Resources* resources = GetResources();
    const std::span<const std::uint8_t> file =
        resources ? resources->bitmap(id) : std::span<const std::uint8_t>();
    return file.empty() ? 0 : fromFile(file);
}

HBITMAP LoadBitmapFile(const char* path)
{
    CFile file;
    // The length is checked before memory is taken for it.
    if (!path || !file.OpenForReading(path) || file.GetLength() > kLargestFile)
        return 0;
    std::vector<std::uint8_t> bytes(std::size_t(file.GetLength()));
    return file.Read(bytes.data(), bytes.size()) == bytes.size() ? fromFile(bytes) : 0;
}

bool GetDIBits(HBITMAP handle, Dib& dib)
{
    const Bitmap* bitmap = Look<Bitmap>(handle);
    if (!bitmap)
        return false;
    const Pixels picture = bitmap->surface->hostPixels();
    dib.width = picture.width;
    dib.height = picture.height;
    // Zeros also fill what a stride may have beyond the last pixel of a row.
    dib.rows.assign(dib.stride() * std::size_t(dib.height), 0);
    for (int y = 0; y < dib.height; ++y) {
        // Rows go bottom up: with a height of 3, row 0 is filled from row 2 of the picture.
        const std::uint32_t* from = picture.row(dib.height - 1 - y);
        std::uint8_t* to = dib.rows.data() + dib.stride() * std::size_t(y);
        for (int x = 0; x < dib.width; ++x, to += 3) {
            // Blue comes first: 0x112233 becomes the bytes 33, 22, 11.
            to[0] = std::uint8_t(from[x]);
            to[1] = std::uint8_t(from[x] >> 8);
            to[2] = std::uint8_t(from[x] >> 16);
        }
    }
    return true;
}

} // namespace dvp
