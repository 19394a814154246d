/*
 * Owns a bitmap that is drawn once, by the function given to the constructor, and deleted with the
 * object.
 */
#pragma once

#include "base/Scope.h"
#include "platform/bitmap.h"

/// A small drawing on white for a control. Controls keep copies.
class Picture {
public:
    template <class Draw>
    Picture(SIZE size, Draw draw) : m_bitmap(CreateCompatibleBitmap(0, size.cx, size.cy))
    {
        const HDC dc = CreateCompatibleDC(0);
        {
            // Its block ends before DeleteDC, so that the bitmap is no longer selected when the
            // device context goes.
            const Borrowed target(dc, m_bitmap);
            FillRect(dc, {0, 0, size.cx, size.cy}, GetStockObject(StockObject::WhiteBrush));
            SetBkMode(dc, TRANSPARENT);
            draw(dc);
        }
        DeleteDC(dc);
    }
    // The 0 left behind keeps the bitmap from being deleted twice.
    Picture(Picture&& other) noexcept : m_bitmap(std::exchange(other.m_bitmap, 0)) {}
    Picture& operator=(Picture&&) = delete;
    ~Picture() { DeleteObject(m_bitmap); }

    HBITMAP bitmap() const { return m_bitmap; }

private:
    HBITMAP m_bitmap;
};
