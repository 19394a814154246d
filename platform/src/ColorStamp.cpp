/*
 * Blends a small coloured shape onto a surface many times with little work for each place. The
 * constructor turns shape and picture into two numbers per channel, a share of the pixel below and
 * an amount to add, in blocks of four pixels. The public putOn goes through the places in order, a
 * private one cuts the shape to the limits, and Pixels::putOn blends one block.
 */
#include "platform/src/ColorStamp.h"

#include <algorithm>
#include <cstring>

namespace dvp {

// Columns are rounded up: a width of 10 gives 3 blocks. The pixels that fill the last block keep
// 256 parts of what is below and add 0, so they change nothing.
ColorStamp::ColorStamp(const Stamp& shape, const Surface& picture)
    : m_area(shape.area),
      m_columns(std::size_t(m_area.width() + kAtOnce - 1) / kAtOnce),
      m_pixels(m_columns * std::size_t(m_area.height()), {Words{} + std::uint16_t(256), Words{}})
{
    const POINT corner{picture.width() / 2 + m_area.left, picture.height() / 2 + m_area.top};
    for (int y = 0; y < m_area.height(); ++y)
        for (int x = 0; x < m_area.width(); ++x) {
            // The last term makes full cover complete: 255 covered leaves 256 - 255 - 1 = 0, and 0
            // covered leaves 256.
            const int covered = 256 - shape.row(y)[x], left = 256 - covered - (covered >> 7);
            const std::uint32_t color = picture.row(corner.y + y)[corner.x + x];
            Pixels& pixels = m_pixels[std::size_t(y) * m_columns + std::size_t(x / kAtOnce)];
            // The picture lies on black, so its colours are already weakened by the cover and are
            // added as they are. The 128 rounds to the nearest.
            for (int channel = 0; channel < 4; ++channel) {
                const int i = x % kAtOnce * 4 + channel;
                pixels.left[i] = std::uint16_t(left);
                // Colours were rounded down; what is below stays opaque.
                pixels.own[i] = std::uint16_t(
                    channel == 3 ? 255 * (256 - left) : (color >> 8 * channel & 255) * 256 + 128);
            }
        }
}

void ColorStamp::Pixels::putOn(std::uint32_t* below) const
{
    using Bytes __attribute__((vector_size(4 * kAtOnce))) = std::uint8_t;
    Bytes colors;
    std::memcpy(&colors, below, sizeof colors);
    // Below 200, left 127 and a colour of 100: 200 * 127 + 25728 = 51128, and 51128 / 256 gives
    // 199.
    colors = __builtin_convertvector((__builtin_convertvector(colors, Words) * left + own) >> 8, Bytes);
    std::memcpy(below, &colors, sizeof colors);
}

void ColorStamp::putOn(Surface& surface, const RECT& limits, POINT corner) const
{
    const int top = std::max(corner.y, limits.top);
    const int bottom = std::min(corner.y + m_area.height(), limits.bottom);
    const int right = corner.x + int(m_columns) * kAtOnce;
    // Tested with the rounded-up width, since whole blocks are written.
    const bool isWhole = corner.x >= limits.left && right <= limits.right;
    for (int y = top; y < bottom; ++y) {
        const Pixels* pixels = m_pixels.data() + std::size_t(y - corner.y) * m_columns;
        std::uint32_t* const row = surface.row(y);
        for (int x = corner.x; x < right; x += kAtOnce, ++pixels) {
            if (isWhole) {
                pixels->putOn(row + x);
                continue;
            }
            const int first = std::max(x, limits.left), last = std::min(x + kAtOnce, limits.right);
            if (first >= last)
                continue;
            // With a left limit of 10, a block at 8 blends places 2 and 3 of this copy and writes
            // back only those.
            std::uint32_t some[kAtOnce] = {};
            std::copy(row + first, row + last, some + (first - x));
            pixels->putOn(some);
            std::copy(some + (first - x), some + (last - x), row + first);
        }
    }
}

RECT ColorStamp::putOn(
    Surface& surface, const RECT& limits, std::span<const POINT> places, POINT origin, int unit) const
{
    // Inside out, so that the first place sets all four sides.
    RECT touched{limits.right, limits.bottom, limits.left, limits.top};
    for (const POINT place : places) {
        const POINT corner{origin.x + place.x * unit + m_area.left, origin.y + place.y * unit + m_area.top};
        putOn(surface, limits, corner);
        touched = {std::min(touched.left, corner.x), std::min(touched.top, corner.y),
            std::max(touched.right, corner.x + m_area.width()),
            std::max(touched.bottom, corner.y + m_area.height())};
    }
    IntersectRect(&touched, touched, limits);
    return touched;
}

} // namespace dvp
