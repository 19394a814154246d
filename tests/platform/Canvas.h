#pragma once

#include "dvhost.h"
#include "platform/bitmap.h"
#include "platform/gdi.h"

#include <cstdint>
#include <vector>

/// A bitmap to draw on and to look at, white at first.
class Canvas {
public:
    Canvas(int width, int height)
        : m_width(width),
          m_height(height),
          m_bitmap(CreateCompatibleBitmap(0, width, height)),
          m_dc(dvhost_memory_dc(m_bitmap))
    {
        FillRect(m_dc, {0, 0, width, height}, GetStockObject(StockObject::WhiteBrush));
    }
    ~Canvas()
    {
        DeleteDC(m_dc);
        DeleteObject(m_bitmap);
    }
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    HDC dc() const { return m_dc; }
    HBITMAP bitmap() const { return m_bitmap; }
    int width() const { return m_width; }
    int height() const { return m_height; }

    /// Rows from the top, 0xRRGGBB.
    std::vector<std::uint32_t> pixels() const
    {
        std::vector<std::uint32_t> result(std::size_t(m_width) * std::size_t(m_height));
        dvhost_pixels(m_bitmap, result.data(), result.size() * 4);
        for (std::uint32_t& pixel : result)
            pixel &= 0xFFFFFF;
        return result;
    }
    std::uint32_t at(int x, int y) const
    {
        return pixels()[std::size_t(y) * std::size_t(m_width) + std::size_t(x)];
    }

    /// The smallest box around all that is not white; empty when there is nothing.
    RECT ink() const
    {
        RECT box{m_width, m_height, 0, 0};
        const std::vector<std::uint32_t> all = pixels();
        for (int y = 0; y < m_height; ++y)
            for (int x = 0; x < m_width; ++x)
                if (all[std::size_t(y) * std::size_t(m_width) + std::size_t(x)] != 0xFFFFFF)
                    box = {std::min(box.left, x), std::min(box.top, y), std::max(box.right, x + 1),
                        std::max(box.bottom, y + 1)};
        return box.left < box.right ? box : RECT{};
    }

private:
    int m_width, m_height;
    HBITMAP m_bitmap;
    HDC m_dc;
};

/// Selects a new object and lets go of it, as charts do all the time.
inline void use(HDC dc, HGDIOBJ object)
{
    SelectObject(dc, object);
    DeleteObject(object);
}
