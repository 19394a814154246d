/*
 * Draws charts into pictures and checks what comes out: the canvas size, the measurements taken
 * from it, and the pixels that reach the screen. ResetImage runs a pass over a canvas, after which
 * the tests read the canvas fields, the cached picture or the count of passes. The painting tests
 * place a chart in a window, force a paint and read the pixels back. Settings go in before
 * ResetImage, since the pass is what uses them.
 */
#include "dvhost.h"
#include "tests/charts/DrawnChart.h"

#include <gtest/gtest.h>

#include <new>
#include <vector>

namespace {

TEST(ImagePass, DrawsAtASizeThatCanBeDrawn)
{
    // The last case keeps its shape: the longer side is cut from 100000 to 32767, and 40000 *
    // 32767 / 100000 = 13106.8 loses its fraction to give 13106. Zero, negative and lopsided sizes
    // give the 5000 x 5000 canvas instead.
    const struct {
        SIZE asked, drawn;
    } cases[] = {
        {{400, 300}, {400, 300}},
        {{30, 20}, {75, 75}},
        {{1000, 50}, {5000, 5000}},
        {{50, 1000}, {5000, 5000}},
        {{0, 0}, {5000, 5000}},
        {{-5, 100}, {5000, 5000}},
        {{100000, 40000}, {32767, 13106}},
    };
    for (const auto& c : cases) {
        DrawnChart chart;
        chart.ResetImage(c.asked.cx, c.asked.cy);
        EXPECT_EQ(chart.nCanvasWidth, c.drawn.cx) << c.asked.cx << " x " << c.asked.cy;
        EXPECT_EQ(chart.nCanvasHeight, c.drawn.cy) << c.asked.cx << " x " << c.asked.cy;
    }
}

TEST(ImagePass, LeavesThePictureToExports)
{
    DrawnChart chart;
    chart.ResetImage(400, 300);
    const HMETAFILE screen = chart.canvas.layers.picture();
    // An export goes into a slot of its own, so the screen picture keeps its handle. takeExport
    // gives the new metafile to the caller, who has to delete it.
    chart.BuildImage(PictureFor::Export, {500, 300});
    EXPECT_EQ(chart.canvas.layers.picture(), screen);
    const HMETAFILE exported = chart.canvas.layers.takeExport();
    EXPECT_NE(exported, 0);
    DeleteMetaFile(exported);
}

TEST(ImagePass, EndsWithoutMemoryAndLetsNothingOut)
{
    // Memory runs out in the middle of the pass. The exception has to end inside ResetImage, which
    // then returns 0 and leaves no picture behind.
    struct : RBaseEnt {
        bool Compose() override { throw std::bad_alloc(); }
    } chart;
    chart.InitDefaults();
    chart.Reinitialize();
    chart.readyToDraw = 1;
    EXPECT_EQ(chart.ResetImage(400, 300), 0);
    EXPECT_EQ(chart.canvas.layers.picture(), 0);
}

TEST(Metrics, FollowTheCanvasAndTheFontSize)
{
    const struct {
        SIZE canvas;
        int fontSize;
        SIZE cell;
        int line, heavyLine, shadow;
    } cases[] = {
        {{5000, 5000}, 0, {82, 195}, 8, 15, 25},
        {{5000, 5000}, 2, {42, 100}, 8, 15, 25},
        {{5000, 5000}, 4, {19, 45}, 8, 15, 25},
        {{400, 300}, 1, {3, 9}, 1, 1, 2},
    };
    for (const auto& c : cases) {
        DrawnChart chart;
        chart.nLeftMargin = 20000;
        chart.Reinitialize();
        chart.nActiveFontSize = c.fontSize;
        chart.ResetImage(c.canvas.cx, c.canvas.cy);
        EXPECT_EQ((SIZE{chart.nTextWidth, chart.nTextHeight}), c.cell) << "font size " << c.fontSize;
        EXPECT_EQ(chart.nLineWidth, c.line);
        EXPECT_EQ(chart.nHeavyLineWidth, c.heavyLine);
        EXPECT_EQ(chart.nShadowOffsetY, c.shadow);
        EXPECT_EQ(chart.nLeftMargin, 0);
    }
}

TEST(Metrics, TextsAreAsWideInPicturesOfAnySize)
{
    DrawnChart chart;
    std::vector<int> widths;
    for (const int side : {800, 4999, 5000}) {
        chart.ResetImage(side, side);
        widths.push_back(chart.MeasureText({.height = 100, .width = 60, .face = "Arial", .text = "Title"}));
    }
    EXPECT_EQ(widths, std::vector<int>(3, widths.front()));
}

/// A chart in a window of its own.
class WindowedChart : public DrawnChart {
public:
    WindowedChart()
    {
        RegisterClass("DrawnChart", 0);
        m_host = dvhost_window(0, 300, 200, 0, nullptr, nullptr);
        Create("DrawnChart", WS_CHILD | WS_VISIBLE, {0, 0, 200, 150}, m_host, 1);
    }
    ~WindowedChart() override
    {
        DestroyWindow();
        dvhost_destroy(m_host);
    }
    // Invalidating the window and updating it makes the paint happen now, before the copy is
    // taken. Pixels is filled while the bitmap still exists, and the memory DC goes before the
    // bitmap because a bitmap cannot be deleted while a DC holds it.
    Pixels shown()
    {
        InvalidateRect(GetSafeHwnd(), nullptr);
        UpdateWindow(GetSafeHwnd());
        const HDC window = GetDC(GetSafeHwnd());
        const HDC memory = CreateCompatibleDC(window);
        const HBITMAP bitmap = CreateCompatibleBitmap(window, 200, 150);
        SelectObject(memory, bitmap);
        BitBlt(memory, 0, 0, 200, 150, window, 0, 0);
        Pixels result(bitmap);
        DeleteDC(memory);
        DeleteObject(bitmap);
        ReleaseDC(GetSafeHwnd(), window);
        return result;
    }

private:
    HWND m_host = 0;
};

TEST(Painting, CopiesTheCachedPictureUntilTheImageChanges)
{
    WindowedChart chart;
    chart.dwCurDeskBackColor = RGB(200, 220, 255);
    chart.ResetImage();
    const int passes = chart.passes;
    EXPECT_EQ(chart.shown().at(1, 148), RGB(200, 220, 255));

    // A mark on the cached bitmap shows whether it was drawn again.
    const HDC dc = CreateCompatibleDC(0);
    SelectObject(dc, chart.nCachedBitmap);
    SetPixel(dc, 1, 148, RGB(255, 0, 0));
    // The cached bitmap has to leave this DC before the next paint, as a bitmap can be selected
    // into one DC at a time.
    DeleteDC(dc);
    EXPECT_EQ(chart.shown().at(1, 148), RGB(255, 0, 0));
    EXPECT_EQ(chart.passes, passes);
    chart.ResetImage();
    EXPECT_EQ(chart.shown().at(1, 148), RGB(200, 220, 255));
}

TEST(Painting, StretchesAPictureOfAnotherSizeWithItsBackgrounds)
{
    WindowedChart chart;
    chart.szMainTitle = chart.szSubTitle = "";
    chart.nBitmapsAndGradients = 1;
    chart.dwCurDeskBackColor = chart.dwCurGraphBackColor = PAINTED_AREA;
    chart.nDeskGradientDirection = 1;
    chart.nDeskGradientStartColor = chart.nDeskGradientEndColor = RGB(0, 0, 200);
    chart.nBorderStyle = BORDER_NONE;
    // A quarter to three quarters of the 5000 canvas becomes x 50 to 150 and y 37.5 to 112.5 in
    // the 200 x 150 window. The points tested below lie two to three pixels from those edges.
    chart.onLayout = [&] {
        chart.rcGraphArea = {1250, 1250, 3750, 3750};
        chart.canvas.backgrounds.Add(
            {.rect = chart.rcGraphArea, .startColor = RGB(0, 200, 0), .endColor = RGB(0, 200, 0)});
    };
    chart.ResetImage(5000, 5000);
    const Pixels pixels = chart.shown();
    EXPECT_EQ(pixels.at(48, 75), RGB(0, 0, 200));
    EXPECT_EQ(pixels.at(52, 40), RGB(0, 200, 0));
    EXPECT_EQ(pixels.at(148, 110), RGB(0, 200, 0));
    EXPECT_EQ(pixels.at(152, 75), RGB(0, 0, 200));
}

TEST(Painting, ShowsAPlaceholderWithoutAnImage)
{
    WindowedChart chart;
    chart.nAutomaticUpdate = 0;
    chart.ReleaseImages();
    const Pixels pixels = chart.shown();
    EXPECT_EQ(pixels.at(10, 10), RGB(255, 255, 255));
    // The area searched reaches one pixel further right and down than the ink expected, so a mark
    // running over those edges would show.
    EXPECT_EQ(pixels.ink({40, 30, 81, 61}, RGB(255, 255, 255)), (RECT{40, 30, 80, 60}));
}

} // namespace
