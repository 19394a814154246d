/*
 * Blends shapes from front to back, eight pixels at a time. A shape is first gathered as coverage,
 * by line() and from the mask, and putBehind() then adds its colour to what still shows through
 * and empties the gathering for the next shape. Each block keeps the share left open and the
 * colour so far. A bit for each block tells putBehind() which ones to visit, another tells line()
 * which ones to skip. At the end putOn() lays the result over a surface.
 */
#include "platform/src/FrontPixels.h"

#include "platform/src/Coverage.h"
#include "platform/src/ThinLine.h"

#include <bit>
#include <cstring>
#include <utility>

namespace dvp {

FrontPixels::FrontPixels(Coverage& mask, const RECT& limits)
    : m_mask(mask),
      m_limits(limits),
      m_columns((limits.width() + kBlock - 1) / kBlock),
      m_words((limits.height() + kRows - 1) / kRows),
      m_pixels(std::size_t(m_columns) * std::size_t(limits.height())),
      m_covered(m_pixels.size()),
      m_rows(std::size_t(m_columns) * std::size_t(m_words)),
      m_shape(none())
{
    m_mask.setFront(this);
}

FrontPixels::~FrontPixels()
{
    // This uses the mask once more, so the mask has to outlive this object.
    m_mask.setFront(nullptr);
}

bool FrontPixels::hide(const RECT& area) const
{
    // A block counts as open while one of its eight pixels is, even one outside the area. The
    // answer may thus be no too often, which only costs some drawing.
    const int first = area.left / kBlock, last = (area.right - 1) / kBlock;
    for (int word = area.top / kRows; word * kRows < area.bottom; ++word) {
        const std::uint64_t rows = rowsBetween(area.top, area.bottom, word);
        for (int column = first; column <= last; ++column)
            if (rows & ~rowsOf(column, word).closed)
                return false;
    }
    return true;
}

void FrontPixels::line(PointF from, PointF to, double reach)
{
    const RECT area = AreaAround(from, to, reach, {m_limits.width(), m_limits.height()});
    if (area.left >= area.right || area.top >= area.bottom || hide(area))
        return;
    extend(area);
    const ThinLine line(from, to, reach);
    const LineRows lineRows(from, line.direction(), reach);
    for (int column = area.left / kBlock; column * kBlock < area.right; ++column) {
        const auto [first, end] = lineRows.at(column * kBlock, area);
        for (int word = first / kRows; word * kRows < end; ++word) {
            Rows& rows = rowsOf(column, word);
            std::uint64_t open = rowsBetween(first, end, word) & ~rows.closed;
            rows.covered |= open;
            // Takes runs of open rows, at most eight rows each: rows 3 to 14 go as 3 to 10, then
            // 11 to 14.
            while (open) {
                const int row = std::countr_zero(open),
                          count = std::min(std::countr_one(open >> row), kBlock);
                open &= ~(((std::uint64_t(1) << count) - 1) << row);
                // Blocks lie column by column, so the rows of a run follow one another and the
                // pointer can simply count up.
                Bytes* pixels = m_covered.data() + firstOf(column) + word * kRows + row;
                line.cover(column * kBlock, word * kRows + row, count,
                    [&](Lanes covered) { raise(*pixels++, __builtin_convertvector(covered, Bytes)); });
            }
        }
    }
}

bool FrontPixels::Block::putBehind(Bytes covered, const Color& color)
{
    // Stretches 0..255 to 0..256, so that full coverage takes all that is open. The largest
    // product, 255 * 256 + 255 = 65535, just fits a lane. Coverage 128 over a fully open pixel
    // becomes 129, takes 129 and leaves 126.
    Words part = __builtin_convertvector(covered, Words);
    part += part >> 7;
    const Words before = __builtin_convertvector(open, Words);
    // Rounded up, so that thin edges close a pixel in the end.
    const Words taken = (before * part + 255) >> 8;
    open = __builtin_convertvector(before - taken, Bytes);
    red += taken * color.red;
    green += taken * color.green;
    blue += taken * color.blue;
    std::uint64_t rest;
    std::memcpy(&rest, &open, sizeof rest);
    return rest != 0;
}

RECT FrontPixels::putBehind(std::uint32_t color)
{
    takeMask();
    const Color own{Words{} + std::uint16_t(color >> 16 & 255), Words{} + std::uint16_t(color >> 8 & 255),
        Words{} + std::uint16_t(color & 255)};
    // With no shape gathered this is the reversed rectangle of none(): the loops do nothing and
    // the answer is empty.
    const RECT shape = std::exchange(m_shape, none());
    for (int column = shape.left / kBlock; column * kBlock < shape.right; ++column)
        for (int word = shape.top / kRows; word * kRows < shape.bottom; ++word) {
            Rows& rows = rowsOf(column, word);
            const std::size_t first = firstOf(column) + std::size_t(word * kRows);
            for (std::uint64_t covered = std::exchange(rows.covered, 0); covered; covered &= covered - 1) {
                const int row = std::countr_zero(covered);
                const std::size_t at = first + std::size_t(row);
                // Coverage goes back to zero while it is read, since raise() keeps the larger
                // value and would carry it into the next shape.
                rows.closed |=
                    std::uint64_t(!m_pixels[at].putBehind(std::exchange(m_covered[at], Bytes{}), own)) << row;
            }
        }
    return {m_limits.left + shape.left, m_limits.top + shape.top, m_limits.left + shape.right,
        m_limits.top + shape.bottom};
}

void FrontPixels::takeMask()
{
    m_mask.take([&](int y, int x, std::span<const std::uint8_t> coverage) {
        const int row = y - m_limits.top, left = x - m_limits.left;
        extend({left, row, left + int(coverage.size()), row + 1});
        // Behind the last pixel the mask has room for a whole block.
        for (std::size_t i = 0; i < coverage.size(); i += kBlock) {
            // The eight bytes go into the lanes unshifted, so a run has to start at a block's
            // edge, counted from the left limit.
            const int column = (left + int(i)) / kBlock;
            Bytes covered;
            std::memcpy(&covered, &coverage[i], sizeof covered);
            raise(m_covered[firstOf(column) + std::size_t(row)], covered);
            rowsOf(column, row / kRows).covered |= std::uint64_t(1) << row % kRows;
        }
    });
}

void FrontPixels::Block::putOn(std::uint32_t* pixels, int count) const
{
    std::uint64_t seen;
    std::memcpy(&seen, &open, sizeof seen);
    if (seen == ~std::uint64_t(0))
        return;
    std::uint32_t below[kBlock] = {};
    std::copy_n(pixels, count, below);
    const Words rest = __builtin_convertvector(open, Words);
    const auto over = [&](Words color, int shift) {
        Words under;
        for (int i = 0; i < kBlock; ++i)
            under[i] = below[i] >> shift & 255;
        // The shares taken and the rest add up to 255, so the sum stays within 16 bits. With 126
        // open, a full red in front and 100 below: (32895 + 12600 + 127) / 255 = 178.
        return (color + rest * under + 127) / 255;
    };
    const Words r = over(red, 16), g = over(green, 8), b = over(blue, 0);
    for (int i = 0; i < count; ++i)
        pixels[i] = 0xFF000000u | std::uint32_t(r[i]) << 16 | std::uint32_t(g[i]) << 8 | b[i];
}

void FrontPixels::putOn(Surface& surface) const
{
    // Walks in the order of storage, all rows of one column before the next. The last column may
    // have fewer than eight pixels on the surface.
    const Block* block = m_pixels.data();
    for (int left = m_limits.left; left < m_limits.right; left += kBlock)
        for (int y = m_limits.top; y < m_limits.bottom; ++y)
            block++->putOn(surface.row(y) + left, std::min(m_limits.right - left, kBlock));
}

} // namespace dvp
