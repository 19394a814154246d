#include "platform/src/FrontPixels.h"

#include "platform/src/Coverage.h"

#include <cstring>

namespace dvp {

FrontPixels::FrontPixels(Coverage& mask, const RECT& limits)
    : m_mask(mask),
      m_limits(limits),
      m_eights((limits.width() + kEight - 1) / kEight),
      m_words((limits.height() + kRows - 1) / kRows),
      m_pixels(std::size_t(m_eights) * std::size_t(limits.height())),
      m_closed(std::size_t(m_eights) * std::size_t(m_words))
{
    m_mask.setFront(this);
}

FrontPixels::~FrontPixels()
{
    m_mask.setFront(nullptr);
}

bool FrontPixels::hide(int left, int top, int right, int bottom) const
{
    const int lastWord = (bottom - 1) / kRows;
    for (int eight = left / kEight; eight <= (right - 1) / kEight; ++eight)
        for (int word = top / kRows; word <= lastWord; ++word) {
            const std::uint64_t rows = ~std::uint64_t(0) << std::max(top - word * kRows, 0) &
                                       ~std::uint64_t(0) >> std::max((word + 1) * kRows - bottom, 0);
            if (rows & ~m_closed[std::size_t(eight * m_words + word)])
                return false;
        }
    return true;
}

RECT FrontPixels::putBehind(std::uint32_t color)
{
    using Bytes __attribute__((vector_size(kEight))) = std::uint8_t;
    const Words red = Words{} + std::uint16_t(color >> 16 & 255);
    const Words green = Words{} + std::uint16_t(color >> 8 & 255);
    const Words blue = Words{} + std::uint16_t(color & 255);
    const auto height = std::size_t(m_limits.height());
    RECT touched{m_limits.right, m_limits.bottom, m_limits.left, m_limits.top};
    m_mask.take([&](int y, int left, std::span<const std::uint8_t> coverage) {
        touched = {std::min(touched.left, left), std::min(touched.top, y),
            std::max(touched.right, left + int(coverage.size())), y + 1};
        const int row = y - m_limits.top;
        std::size_t column = std::size_t(left - m_limits.left) / kEight;
        // Behind the last pixel the mask has room for a whole eight.
        for (std::size_t i = 0; i < coverage.size(); i += kEight, ++column) {
            std::uint64_t some;
            std::memcpy(&some, coverage.data() + i, sizeof some);
            if (some == 0)
                continue;
            Bytes covered;
            std::memcpy(&covered, &some, sizeof covered);
            Words part = __builtin_convertvector(covered, Words);
            part += part >> 7;
            Eight& pixels = m_pixels[column * height + std::size_t(row)];
            // Rounded up, so that thin edges close a pixel in the end.
            const Words taken = (pixels.open * part + 255) >> 8;
            pixels.open -= taken;
            pixels.red += taken * red;
            pixels.green += taken * green;
            pixels.blue += taken * blue;
            std::uint64_t open[2];
            std::memcpy(open, &pixels.open, sizeof open);
            if ((open[0] | open[1]) == 0)
                m_closed[column * std::size_t(m_words) + std::size_t(row / kRows)] |= std::uint64_t(1)
                                                                                      << row % kRows;
        }
    });
    return touched;
}

void FrontPixels::putOn(Surface& surface) const
{
    for (int y = m_limits.top; y < m_limits.bottom; ++y) {
        const Eight* eight = &m_pixels[std::size_t(y - m_limits.top)];
        std::uint32_t* const row = surface.row(y);
        for (int left = m_limits.left; left < m_limits.right; left += kEight, eight += m_limits.height()) {
            const int count = std::min(m_limits.right - left, kEight);
            for (int i = 0; i < count; ++i) {
                const std::uint32_t open = eight->open[i], below = row[left + i];
                const auto over = [&](std::uint32_t color, std::uint32_t under) {
                    return (color + open * (under & 255) + 127) / 255;
                };
                row[left + i] = 0xFF000000u | over(eight->red[i], below >> 16) << 16 |
                                over(eight->green[i], below >> 8) << 8 | over(eight->blue[i], below);
            }
        }
    }
}

} // namespace dvp
