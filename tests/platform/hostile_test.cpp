#include "Canvas.h"
#include "platform/bitmap.h"
#include "platform/gdi.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

// What found its way in through damaged files once, and took too long or too much.

TEST(Hostile, ShapesWithCornersThatAreNoNumbersAreNowhere)
{
    Canvas canvas(50, 50);
    const auto empty = canvas.pixels();
    const PointF corners[] = {{1, 1}, {std::nan(""), 20}, {40, HUGE_VAL}};
    Polyline(canvas.dc(), corners);
    Polygon(canvas.dc(), corners);
    EXPECT_EQ(canvas.pixels(), empty);
}

TEST(Hostile, LettersFarLargerThanThePictureAreStillDrawn)
{
    const HDC dc = CreateCompatibleDC(0);
    const HBITMAP bitmap = CreateCompatibleBitmap(dc, 40, 40);
    SelectObject(dc, bitmap);
    FontRequest request;
    request.face = "Arial";
    SetTextColor(dc, RGB(255, 0, 0));
    SetBkMode(dc, TRANSPARENT);
    for (const int height : {1000, 32000}) {
        request.height = height;
        const HFONT font = CreateFont(request);
        SelectObject(dc, font);
        // The stem of an upright letter, about a tenth as wide as it is high, lies over the picture.
        TextOut(dc, 20 - GetTextExtent(dc, "I").cx / 2, 20 - height / 2, "I");
        Dib dib;
        ASSERT_TRUE(GetDIBits(bitmap, dib));
        for (const std::size_t corner : {std::size_t{0}, dib.stride() * 39 + 39 * 3})
            EXPECT_EQ(dib.rows[corner + 2], 255) << height;
        FillRect(dc, {0, 0, 40, 40}, GetStockObject(StockObject::BlackBrush));
        DeleteObject(font);
    }
    DeleteDC(dc);
    DeleteObject(bitmap);
}

} // namespace
