#include "Canvas.h"
#include "platform/metafile.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <functional>
#include <gtest/gtest.h>

namespace {

constexpr COLORREF kBlack = RGB(0, 0, 0);

TEST(Drawing, KeepsGridsFreeOfGrey)
{
    // Also where the picture is scaled by an odd factor.
    for (const int units : {200, 130, 733})
        for (const int width : {1, 2, 3, 4}) {
            Canvas canvas(200, 200);
            SetMapMode(canvas.dc(), MM_ANISOTROPIC);
            SetWindowExt(canvas.dc(), units, units);
            SetViewportExt(canvas.dc(), 200, 200);
            use(canvas.dc(), CreatePen(PS_SOLID, width, kBlack));
            use(canvas.dc(), CreateSolidBrush(-1));
            for (int i = 1; i < 9; ++i) {
                MoveTo(canvas.dc(), units * i / 9, 0);
                LineTo(canvas.dc(), units * i / 9, units);
                const POINT level[] = {
                    {0, units * i / 9}, {units / 2, units * i / 9}, {units, units * i / 9}};
                Polyline(canvas.dc(), level);
            }
            Rectangle(canvas.dc(), units / 3, units / 3, units / 2, units / 2);
            const std::vector<std::uint32_t> pixels = canvas.pixels();
            EXPECT_EQ(
                std::ranges::count_if(pixels, [](std::uint32_t p) { return p != 0 && p != 0xFFFFFF; }), 0)
                << units << " units, pen of " << width;
            EXPECT_GT(std::ranges::count(pixels, 0u), 1000);
        }
}

TEST(Drawing, CoversTheSamePixelsWhicheverShapeIsUsed)
{
    const struct {
        const char* name;
        std::function<void(HDC)> draw;
        RECT ink;
    } cases[] = {
        {"line without its last pixel",
            [](HDC dc) {
                MoveTo(dc, 10, 20);
                LineTo(dc, 30, 20);
            },
            {10, 20, 30, 21}},
        {"line to the left",
            [](HDC dc) {
                MoveTo(dc, 30, 20);
                LineTo(dc, 10, 20);
            },
            {11, 20, 31, 21}},
        {"rectangle", [](HDC dc) { Rectangle(dc, 30, 40, 10, 20); }, {10, 20, 30, 40}},
        {"rectangle without pen",
            [](HDC dc) {
                SelectObject(dc, GetStockObject(StockObject::NullPen));
                Rectangle(dc, 10, 20, 30, 40);
            },
            {10, 20, 29, 39}},
        {"ellipse", [](HDC dc) { Ellipse(dc, 10, 20, 30, 40); }, {10, 20, 30, 40}},
        {"whole arc",
            [](HDC dc) {
                Arc(dc, 10, 20, 30, 40, {10, 30}, {10, 30});
            },
            {10, 20, 30, 40}},
        {"arc from the right to the top",
            [](HDC dc) {
                Arc(dc, 10, 20, 31, 41, {60, 30}, {20, 0});
            },
            {19, 20, 31, 31}},
        {"wide line", // three pixels, and half of that beyond its free ends
            [](HDC dc) {
                use(dc, CreatePen(PS_SOLID, 3, 0));
                MoveTo(dc, 10, 20);
                LineTo(dc, 30, 20);
            },
            {9, 19, 32, 22}},
        {"filled area",
            [](HDC dc) {
                FillRect(dc, {10, 20, 30, 40}, GetStockObject(StockObject::BlackBrush));
            },
            {10, 20, 30, 40}},
        {"polygon of two points",
            [](HDC dc) {
                const POINT points[] = {{10, 20}, {30, 40}};
                Polygon(dc, points);
            },
            {}},
    };
    for (const auto& c : cases) {
        Canvas canvas(60, 60);
        SelectObject(canvas.dc(), GetStockObject(StockObject::BlackBrush));
        c.draw(canvas.dc());
        EXPECT_EQ(canvas.ink(), c.ink) << c.name;
    }
}

TEST(Drawing, LetsNoPaperShineThroughBetweenTouchingAreas)
{
    for (const int scale : {100, 137}) {
        Canvas canvas(200, 200);
        SetMapMode(canvas.dc(), MM_ANISOTROPIC);
        SetWindowExt(canvas.dc(), 100, 100);
        SetViewportExt(canvas.dc(), scale, scale);
        SelectObject(canvas.dc(), GetStockObject(StockObject::NullPen));
        const POINT middle{47, 53};
        const POINT around[] = {
            {0, 0}, {31, 0}, {77, 0}, {100, 0}, {100, 60}, {100, 100}, {40, 100}, {0, 100}, {0, 22}};
        for (std::size_t i = 0; i < std::size(around); ++i) {
            use(canvas.dc(), CreateSolidBrush(RGB(20 * int(i), 0, 90)));
            const POINT slice[] = {middle, around[i], around[(i + 1) % std::size(around)]};
            Polygon(canvas.dc(), slice);
        }
        const std::vector<std::uint32_t> pixels = canvas.pixels();
        EXPECT_EQ(std::ranges::count(pixels, 0xFFFFFFu), 200 * 200 - scale * scale);
    }
}

TEST(Drawing, GrowsFineLinesWhereThePictureIsLarge)
{
    for (const int style : {PS_SOLID, PS_DASH, PS_DOT}) {
        Canvas canvas(200, 40);
        SetThinnestLine(canvas.dc(), 3);
        const HPEN pen = CreatePen(style, 1, 0);
        SelectObject(canvas.dc(), pen);
        MoveTo(canvas.dc(), 10, 20);
        LineTo(canvas.dc(), 190, 20);
        EXPECT_EQ(canvas.ink().height(), 3) << style;
        DeleteObject(pen);
    }
}

TEST(Drawing, KeepsThinRectanglesWhereThePictureIsSmall)
{
    constexpr int units = 1000, pixels = 100;
    for (int left = 500; left < 520; ++left) {
        const Canvas canvas(pixels, pixels);
        SetMapMode(canvas.dc(), MM_ANISOTROPIC);
        SetWindowExt(canvas.dc(), units, units);
        SetViewportExt(canvas.dc(), pixels, pixels);
        SelectObject(canvas.dc(), GetStockObject(StockObject::BlackBrush));
        Rectangle(canvas.dc(), left, 200, left + 1, 800);
        EXPECT_EQ(canvas.ink(), (RECT{left / 10, 20, left / 10 + 1, 80})) << left;
    }
}

TEST(Drawing, InvertsTwiceWithoutATrace)
{
    const struct {
        const char* name;
        std::function<void(HDC)> draw;
    } cases[] = {
        {"line that crosses itself",
            [](HDC dc) {
                const POINT points[] = {{5, 5}, {90, 80}, {90, 10}, {10, 70}, {5, 5}};
                Polyline(dc, points);
            }},
        {"wide line",
            [](HDC dc) {
                use(dc, CreatePen(PS_SOLID, 5, kBlack));
                MoveTo(dc, 10, 10);
                LineTo(dc, 80, 50);
            }},
        {"filled rectangle", [](HDC dc) { Rectangle(dc, 10, 10, 60, 40); }},
        {"frame",
            [](HDC dc) {
                SelectObject(dc, GetStockObject(StockObject::NullBrush));
                Rectangle(dc, 10, 10, 60, 40);
            }},
        {"ellipse", [](HDC dc) { Ellipse(dc, 10, 10, 61, 40); }},
        {"pie",
            [](HDC dc) {
                Pie(dc, 10, 10, 61, 60, {60, 10}, {10, 20});
            }},
        {"area with corners in any order",
            [](HDC dc) {
                InvertRect(dc, {60, 40, 10, 10});
            }},
    };
    for (const auto& c : cases) {
        Canvas canvas(100, 100);
        GradientFill(canvas.dc(), {0, 0, 100, 100}, RGB(250, 200, 10), RGB(20, 30, 220), false);
        SetROP2(canvas.dc(), R2_NOT);
        const std::vector<std::uint32_t> before = canvas.pixels();
        c.draw(canvas.dc());
        const std::vector<std::uint32_t> inverted = canvas.pixels();
        EXPECT_NE(inverted, before) << c.name;
        EXPECT_TRUE(std::ranges::equal(inverted, before, [](std::uint32_t a, std::uint32_t b) {
            return a == b || a == (b ^ 0xFFFFFF);
        })) << c.name;
        c.draw(canvas.dc());
        EXPECT_EQ(canvas.pixels(), before) << c.name;
    }
}

TEST(Drawing, InvertsStripsWithoutGapOrOverlap)
{
    Canvas canvas(40, 10);
    for (int x = 0; x < 40; x += 8)
        InvertRect(canvas.dc(), {x, 0, x + 8, 10});
    EXPECT_EQ(std::ranges::count(canvas.pixels(), 0u), 400);
}

TEST(Drawing, GoesOnWithDeletedObjectsAndIgnoresDeadHandles)
{
    Canvas canvas(20, 20);
    const HBRUSH brush = CreateSolidBrush(RGB(255, 0, 0));
    const HGDIOBJ white = SelectObject(canvas.dc(), brush);
    EXPECT_TRUE(DeleteObject(brush));
    EXPECT_FALSE(DeleteObject(brush));
    Rectangle(canvas.dc(), 0, 0, 20, 20);
    EXPECT_EQ(canvas.at(10, 10), 0xFF0000u);

    EXPECT_EQ(SelectObject(canvas.dc(), white), brush);
    EXPECT_EQ(SelectObject(canvas.dc(), brush), 0);
    DeleteObject(white); // the system's own objects stay
    Rectangle(canvas.dc(), 0, 0, 20, 20);
    EXPECT_EQ(canvas.at(10, 10), 0xFFFFFFu);

    Rectangle(0, 0, 0, 20, 20);
    EXPECT_EQ(GetTextExtent(0, "text"), SIZE{});
}

TEST(Drawing, KeepsToItsClip)
{
    const HRGN ellipse = CreateEllipticRgn({10, 20, 50, 60});
    const RECT margins{0, 0, 30, 100};
    const struct {
        HRGN region;
        const RECT* device;
        RECT ink;
        double pixels;
    } cases[] = {
        {ellipse, nullptr, {20, 20, 60, 60}, 3.14159 * 20 * 20}, // moves with the picture
        {ellipse, &margins, {20, 23, 30, 57}, 246},
        {0, &margins, margins, 30 * 100},
        {0, nullptr, {0, 0, 100, 100}, 100 * 100},
    };
    for (const auto& c : cases) {
        const Canvas canvas(100, 100);
        SetViewportOrg(canvas.dc(), 10, 0);
        SelectClipRgn(canvas.dc(), c.region);
        SetDeviceClip(canvas.dc(), c.device);
        SelectObject(canvas.dc(), GetStockObject(StockObject::BlackBrush));
        Rectangle(canvas.dc(), -10, 0, 90, 100);
        EXPECT_EQ(canvas.ink(), c.ink);
        EXPECT_NEAR(double(std::ranges::count(canvas.pixels(), 0u)), c.pixels, 15);
    }
    DeleteObject(ellipse);
}

TEST(Drawing, LeavesNothingOfLinesThatItsClipCutOff)
{
    const Canvas canvas(200, 100);
    const auto line = [&](int width, POINT from, POINT to) {
        use(canvas.dc(), CreatePen(PS_SOLID, width, kBlack));
        Polyline(canvas.dc(), std::array{from, to});
    };
    for (int right = 40; right < 56; ++right) {
        const HRGN left = CreateRectRgn({0, 0, right, 100});
        SelectClipRgn(canvas.dc(), left);
        DeleteObject(left);
        for (const int width : {1, 9})
            line(width, {right - 3, 0}, {right, 100});
        SelectClipRgn(canvas.dc(), 0);
        FillRect(canvas.dc(), {0, 0, 200, 100}, GetStockObject(StockObject::WhiteBrush));
        line(1, {0, 0}, {200, 100});
        const std::vector<std::uint32_t> pixels = canvas.pixels();
        for (int i = 0; i < 200 * 100; ++i)
            ASSERT_TRUE(pixels[std::size_t(i)] == 0xFFFFFF || std::abs(i % 200 - i / 200 * 2) < 4)
                << "at " << i % 200 << ", " << i / 200 << " after a clip up to " << right;
    }
}

TEST(Drawing, JoinsShortLinesWithoutATrace)
{
    const auto drawn = [](int width, PointF step, int pieces) {
        const Canvas canvas(200, 200);
        use(canvas.dc(), CreatePen(PS_SOLID, width, kBlack));
        constexpr int kSteps = 24;
        std::vector<PointF> line;
        for (int i = 0; i <= kSteps; i += kSteps / pieces)
            line.push_back({100 + step.x * i, 100 + step.y * i});
        Polyline(canvas.dc(), line);
        return canvas.pixels();
    };
    for (const int width : {1, 2, 3, 4, 7})
        for (const PointF step :
            {PointF{3.5, 0.25}, {2, -1.125}, {1, 1}, {-1.125, 2}, {-0.25, -3.5}, {1, 0.5}}) {
            const std::vector<std::uint32_t> whole = drawn(width, step, 1);
            for (const int pieces : {4, 24}) {
                const std::vector<std::uint32_t> joined = drawn(width, step, pieces);
                int difference = 0;
                for (std::size_t i = 0; i < whole.size(); ++i)
                    difference = std::max(difference, std::abs(int(whole[i] & 255) - int(joined[i] & 255)));
                EXPECT_LE(difference, 8)
                    << pieces << " pieces, pen of " << width << ", step of " << step.x << ", " << step.y;
            }
        }
}

/// In shades of one colour
int widestDifference(const Canvas& one, const Canvas& other)
{
    const std::vector<std::uint32_t> expected = one.pixels(), found = other.pixels();
    int widest = 0;
    for (std::size_t i = 0; i < expected.size(); ++i)
        for (const int shift : {0, 8, 16})
            widest =
                std::max(widest, std::abs(int(expected[i] >> shift & 255) - int(found[i] >> shift & 255)));
    return widest;
}

TEST(Drawing, LooksTheSameForManyMarksAsForEach)
{
    const struct {
        const char* what;
        std::function<void(HDC, POINT)> draw;
    } cases[] = {
        {"disc", [](HDC dc, POINT at) { Ellipse(dc, at.x - 4, at.y - 4, at.x + 5, at.y + 5); }},
        {"triangle",
            [](HDC dc, POINT at) {
                Polygon(dc,
                    std::array{POINT{at.x, at.y - 3}, POINT{at.x + 3, at.y + 3}, POINT{at.x - 3, at.y + 3}});
            }},
        {"cross",
            [](HDC dc, POINT at) {
                Polyline(dc, std::array{POINT{at.x - 3, at.y - 3}, POINT{at.x + 3, at.y + 3}});
                Polyline(dc, std::array{POINT{at.x + 3, at.y - 3}, POINT{at.x - 3, at.y + 3}});
            }},
        {"large", [](HDC dc, POINT at) { Rectangle(dc, at.x, at.y, at.x + 90, at.y + 40); }},
    };
    // Also on the edges and beyond them
    std::vector<POINT> places;
    for (int i = 0; i < 100; ++i)
        places.push_back({i * 37 % 210 - 5, i * 71 % 110 - 5});
    for (const auto& [what, draw] : cases)
        for (const COLORREF pen : {RGB(200, 0, 0), RGB(0, 0, 0)}) {
            const Canvas each(200, 100), copied(200, 100);
            const HDC recording = CreateMetaFile();
            for (const HDC dc : {each.dc(), recording}) {
                use(dc, CreatePen(PS_SOLID, 1, pen));
                use(dc, CreateSolidBrush(RGB(200, 0, 0)));
            }
            for (const POINT place : places)
                draw(each.dc(), place);
            DrawAtEach(recording, places, draw);
            const HMETAFILE picture = CloseMetaFile(recording);
            PlayMetaFile(copied.dc(), picture);
            DeleteMetaFile(picture);
            EXPECT_LE(widestDifference(each, copied), 3) << what;
        }
}

TEST(Drawing, LooksTheSameForManyLinesAsForEach)
{
    constexpr int kWidth = 200, kHeight = 150, kLines = 150;
    const auto drawLines = [](HDC dc) {
        use(dc, CreateSolidBrush(RGB(250, 240, 200)));
        Rectangle(dc, 10, 10, kWidth, kHeight);
        const HRGN clip = CreateRectRgn({13, 5, kWidth - 5, kHeight - 9});
        SelectClipRgn(dc, clip);
        DeleteObject(clip);
        SetBkColor(dc, RGB(255, 255, 0));
        for (int i = 0; i < kLines; ++i) {
            const int style = i % 5 == 0 ? PS_DASH : PS_SOLID;
            use(dc, CreatePen(style, i % 7 == 0 ? 6 : 1, RGB(i * 40 % 256, i * 90 % 256, i * 130 % 256)));
            std::vector<PointF> line;
            for (int k = 0; k <= 20; ++k)
                line.push_back(
                    {k * 10.0 + i % 3 * 0.25, double((i * 37 + k * k * 71 + i * k * 13) % kHeight)});
            Polyline(dc, line);
        }
        use(dc, CreatePen(PS_SOLID, 1, RGB(0, 0, 0)));
        Polygon(dc, std::array{PointF{60.5, 60}, PointF{90, 60.25}, PointF{75, 90}});
    };
    const Canvas each(kWidth, kHeight), piled(kWidth, kHeight);
    drawLines(each.dc());
    const HDC recording = CreateMetaFile();
    drawLines(recording);
    const HMETAFILE picture = CloseMetaFile(recording);
    PlayMetaFile(piled.dc(), picture);
    DeleteMetaFile(picture);
    EXPECT_LE(widestDifference(each, piled), 8);
}

TEST(Drawing, LosesNothingOfALineThatComesByAgainAndAgain)
{
    constexpr int kWidth = 200, kHeight = 150;
    std::vector<PointF> line;
    for (int i = 0; i < 3000; ++i)
        line.push_back({double(i * 7919 % kWidth), double(i * 104729 % 1009 * kHeight) / 1009});
    const Canvas direct(kWidth, kHeight), piled(kWidth, kHeight);
    Polyline(direct.dc(), line);
    const HDC recording = CreateMetaFile();
    Polyline(recording, line);
    const HMETAFILE picture = CloseMetaFile(recording);
    PlayMetaFile(piled.dc(), picture);
    DeleteMetaFile(picture);
    // Where parts of it touch a pixel from two sides, they cover more of it.
    EXPECT_LE(widestDifference(direct, piled), 128);
}

TEST(Drawing, FindsPointsInRegions)
{
    const POINT arrow[] = {{0, 0}, {40, 20}, {0, 40}, {20, 20}};
    const HRGN rectangle = CreateRectRgn({30, 40, 10, 20}), ellipse = CreateEllipticRgn({0, 0, 40, 40}),
               polygon = CreatePolygonRgn(arrow);
    const struct {
        HRGN region;
        int x, y;
        bool inside;
    } cases[] = {
        {rectangle, 10, 20, true},
        {rectangle, 30, 30, false},
        {rectangle, 20, 40, false},
        {ellipse, 20, 0, true},
        {ellipse, 2, 2, false},
        {polygon, 30, 20, true},
        {polygon, 10, 20, false},
        {polygon, 12, 8, true},
        {0, 0, 0, false},
    };
    for (const auto& c : cases)
        EXPECT_EQ(PtInRegion(c.region, c.x, c.y), c.inside) << c.region << " " << c.x << ", " << c.y;
    for (const HRGN region : {rectangle, ellipse, polygon})
        DeleteObject(region);
}

TEST(Drawing, SurvivesCoordinatesFarOutside)
{
    Canvas canvas(50, 50);
    constexpr int kFar = 2147483647;
    StretchBlt(canvas.dc(), {-kFar, -kFar, kFar, kFar}, canvas.dc(), {0, 0, 50, 50});
    SetMapMode(canvas.dc(), MM_ANISOTROPIC);
    SetViewportExt(canvas.dc(), 32767, 32767);
    for (const int style : {PS_SOLID, PS_DOT}) {
        use(canvas.dc(), CreatePen(style, 1, kBlack));
        const POINT points[] = {{-kFar - 1, -kFar}, {kFar, kFar}, {-kFar, kFar}, {0, 0}};
        Polyline(canvas.dc(), points);
        Polygon(canvas.dc(), points);
        Rectangle(canvas.dc(), -kFar, -kFar, kFar, kFar);
        Ellipse(canvas.dc(), -kFar, -kFar, kFar, kFar);
        Pie(canvas.dc(), -kFar, -kFar, kFar, kFar, {kFar, 0}, {0, kFar});
        SetROP2(canvas.dc(), R2_NOT);
        Polyline(canvas.dc(), points);
        SetROP2(canvas.dc(), R2_COPYPEN);
    }
    use(canvas.dc(), CreateFont({.height = 100000, .escapement = 123}));
    TextOut(canvas.dc(), 0, 0, "far");
}

} // namespace
