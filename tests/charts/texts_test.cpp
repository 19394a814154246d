/*
 * Checks how charts measure and draw texts, find free places for labels, pick subset colors and
 * share GDI objects. Measuring needs a running pass, so duringPass hooks a check into the layout,
 * and the shadow test draws from onDraw in the same way. The label tests call ResetImage first and
 * then use the canvas's label space directly. Expected rectangles and colors follow from simple
 * numbers given in each test.
 */
#include "base/Scope.h"
#include "tests/charts/DrawnChart.h"

#include <gtest/gtest.h>

namespace {

/// Runs a check while texts can be measured.
void duringPass(DrawnChart& chart, SIZE size, const std::function<void()>& check)
{
    // The check runs inside ResetImage. It stays assigned after the pass, along with the
    // references it captured.
    chart.onLayout = check;
    chart.ResetImage(size.cx, size.cy);
}

TEST(Texts, ShrinkUntilTheyFit)
{
    DrawnChart chart;
    duringPass(chart, {400, 300}, [&] {
        // Heights of 0 and 1001 are out of range and measure as 0 instead of failing.
        EXPECT_EQ(chart.MeasureText({.height = 0, .width = 5, .face = "Arial", .text = "A"}), 0);
        EXPECT_EQ(chart.MeasureText({.height = 1001, .width = 5, .face = "Arial", .text = "A"}), 0);
        for (const int room : {10, 90, 300, 5000}) {
            SIZE cell = {17, 40};
            // cell is changed in place. From a height of 40 the title shrinks for the three narrow
            // rooms and keeps its height when there is room for 5000.
            chart.FitFontToWidth(cell, room, "A title of some length", 2, FontSet::MainTitle);
            // The font in force brings face and style; just the height comes from the fitted cell,
            // so the measured title is the one that was fitted.
            FontRequest font = chart.FontInForce(FontSet::MainTitle);
            font.height = cell.cy;
            EXPECT_LE(chart.MeasureTitle(font, "A title of some length", 2), room);
            EXPECT_EQ(cell.cy == 40, room == 5000) << room;
        }
    });
}

TEST(Texts, TakeTheirEffectFromTheirColor)
{
    constexpr COLORREF PAPER = RGB(0, 0, 255);
    const struct {
        const char* name;
        COLORREF color;
        int embossed;
        bool effect;
    } cases[] = {
        {"black", RGB(0, 0, 0), 0, false},
        {"black embossed", RGB(0, 0, 0), 1, true},
        {"yellow", RGB(255, 255, 0), 0, true},
    };
    for (const auto& c : cases) {
        DrawnChart chart;
        chart.nDarkTextEmbossed = c.embossed;
        // Desk and graph share one color, so any other pixel near the text counts as ink.
        chart.dwCurDeskBackColor = chart.dwCurGraphBackColor = PAPER;
        chart.onDraw = [&](HDC dc) {
            const Selected font(dc, chart.LabelFontOf(40));
            SetBkMode(dc, TRANSPARENT);
            SetTextAlign(dc, TA_LEFT | TA_TOP);
            chart.canvas.SetTextColorTracked(dc, c.color);
            // The result tells whether an effect was drawn. On false nothing was drawn at all, as
            // the ink check below shows, so the plain text is still to be put out. Either way the
            // text color has to be the same afterwards.
            EXPECT_EQ(chart.canvas.TextOutShadowed(dc, 100, 100, "I"), c.effect) << c.name;
            EXPECT_EQ(GetTextColor(dc), c.color);
        };
        chart.ResetImage(800, 600);
        const RECT around{80, 80, 160, 160};
        const RECT ink = chart.pixels().ink(around, PAPER);
        EXPECT_EQ(ink.right > ink.left, c.effect) << c.name;
    }
}

TEST(Labels, KeepOffTakenPlaces)
{
    DrawnChart chart;
    chart.ResetImage(5000, 5000);
    LabelSpace& labels = chart.canvas.labels;
    const POINT at{1000, 1000};
    const auto block = [&](int corners) {
        // Starts over for each case and drops the places taken before. Without it, the cases with
        // one taken place that follow the one with four would find no corner.
        labels.SetOutsideClipRects();
        const RECT places[] = {
            {1010, 900, 1100, 990}, {900, 900, 990, 990}, {900, 1010, 990, 1100}, {1010, 1010, 1100, 1100}};
        for (int i = 0; i < corners; ++i)
            labels.Add(places[i]);
    };
    // A text of 40 by 20, kept 10 away from the point. Above right, it runs from 1000 + 10 to 1050
    // across and from 970 to 1000 - 10 down. The corners are tried in the order above right, above
    // left, below left, below right. A wanted corner is the only one tried, so if it is taken,
    // nothing is found.
    const PointText text = {{40, 20}, at, {10, 10}};
    const struct {
        int taken;
        std::optional<Corner> wanted;
        std::optional<RECT> found;
    } cases[] = {
        {0, {}, RECT{1010, 970, 1050, 990}},
        {1, {}, RECT{950, 970, 990, 990}},
        {2, {}, RECT{950, 1010, 990, 1030}},
        {3, {}, RECT{1010, 1010, 1050, 1030}},
        {4, {}, {}},
        {1, Corner::AboveRight, {}},
        {1, Corner::AboveLeft, RECT{950, 970, 990, 990}},
    };
    for (const auto& c : cases) {
        block(c.taken);
        EXPECT_EQ(labels.TakeFreeCorner(text, c.wanted), c.found) << c.taken;
    }
    block(4);
    // Unlike TakeFreeCorner, this gives a place even when the four corners are taken: the last
    // one, below right.
    EXPECT_EQ(labels.TakeCorner(text), (RECT{1010, 1010, 1050, 1030}));
}

TEST(Labels, AreHeldInsideThePlottingAreaAndApart)
{
    DrawnChart chart;
    chart.ResetImage(12000, 12000);
    chart.rcGraphArea = {2000, 2000, 11000, 11000};
    chart.canvas.labels.SetOutsideClipRects();
    std::vector<RECT> placed;
    for (int i = 0; i < 6; ++i) {
        // To the right of the point the label would reach 10900 + 50 + 700 = 11650, beyond the
        // area's edge at 11000. Six labels for the same point have to be moved inside and also
        // kept off each other.
        const RECT rect = chart.canvas.labels.TakeAngle({{700, 200}, {10900, 10900}, {50, 50}}, true);
        EXPECT_TRUE(rect.left >= 2000 && rect.top >= 2000 && rect.right <= 11000 && rect.bottom <= 11000)
            << i;
        for (const RECT& other : placed)
            EXPECT_FALSE(IntersectRect(nullptr, rect, other)) << i;
        placed.push_back(rect);
    }
}

TEST(SubsetColors, LeaveOutTheBackgroundInMonochrome)
{
    DrawnChart chart;
    chart.nActiveViewingStyle = 1;
    chart.dwCurGraphBackColor = 5;
    chart.dwaMonoSubsetColors = {5, 7, 5, 9};
    int turn = 0;
    // turn carries the position from call to call. Both entries equal to the background 5 are
    // skipped, and after 9 the list starts again with 7.
    for (const COLORREF color : {7, 9, 7})
        EXPECT_EQ(nextSubsetColor(chart, turn), color);
    chart.dwaMonoSubsetColors = {5, 5};
    // If the list holds nothing but the background color, that color is returned; the search must
    // not run forever.
    EXPECT_EQ(nextSubsetColor(chart, turn), 5);
}

TEST(GdiCache, UsesEqualObjectsAgainAndTheNearestColorWhenFull)
{
    DrawnChart chart;
    const HDC dc = CreateCompatibleDC(0);
    const HPEN first = chart.canvas.gdi.SelectCachedPen(dc, LinePen::solid(3), 1000);
    EXPECT_EQ(chart.canvas.gdi.SelectCachedPen(dc, LinePen::solid(3), 1000), first);
    EXPECT_EQ(chart.canvas.gdi.SelectCachedBrush(dc, -1), chart.canvas.gdi.SelectCachedBrush(dc, -1));
    // Fills the cache with 398 more pens whose colors start at 100100. When a pen of color 1040 is
    // then asked for, the nearest one is the first, with color 1000, and no new pen is made.
    for (int i = 1; i < 399; ++i)
        EXPECT_NE(chart.canvas.gdi.SelectCachedPen(dc, PS_DOT, 100000 + i * 100), first);
    EXPECT_EQ(chart.canvas.gdi.SelectCachedPen(dc, LinePen::solid(), 1040), first);
    chart.canvas.gdi.FreeGdiCache();
    // Freeing the cache deletes the pens themselves, so handles kept from it are no longer valid.
    EXPECT_FALSE(IsHandle(first, HandleKind::Pen));
    DeleteDC(dc);
}

} // namespace
