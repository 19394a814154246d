/*
 * Renders charts and checks what stands around and over the graph: titles, legend samples, the
 * border and tables. A test sets the fields of a new DrawnChart, calls ResetImage with a size,
 * then reads what that call left behind: hot spots, rectangles such as rcGraphArea and rcTable,
 * and pixels. The helpers contains() and grown() compare such rectangles, the latter adding a
 * tolerance, and fill() prepares a table.
 */
#include "tests/charts/DrawnChart.h"

#include <gtest/gtest.h>

#include <array>
#include <string>
#include <vector>

namespace {

constexpr COLORREF WHITE = RGB(255, 255, 255);

bool contains(const RECT& outer, const RECT& inner)
{
    return inner.left >= outer.left && inner.top >= outer.top && inner.right <= outer.right &&
           inner.bottom <= outer.bottom;
}

RECT grown(const RECT& rect, int by)
{
    return {rect.left - by, rect.top - by, rect.right + by, rect.bottom + by};
}

TEST(Titles, ShowTheirPartsSideBySide)
{
    // Bars split a title into left, middle and right, numbered 0 to 2. Empty parts get no hot
    // spot, and with just one bar the text behind it is dropped, so "Left|lost" shows part 0
    // alone.
    const struct {
        const char* title;
        std::vector<int> parts;
    } cases[] = {
        {"Plain", {0}},
        {"Left|Middle|Right", {0, 1, 2}},
        {"Left|lost", {0}},
        {"||Right", {2}},
        {"|Middle|", {1}},
        {"A left part that reaches far beyond the middle of the picture|Middle|Right", {0, 1, 2}},
    };
    for (const SIZE size : {SIZE{300, 200}, SIZE{1600, 1000}, SIZE{21000, 29700}})
        for (const auto& c : cases) {
            DrawnChart chart;
            chart.szMainTitle = c.title;
            chart.szSubTitle = "";
            chart.nTitleHotSpots = 1;
            chart.ResetImage(size.cx, size.cy);
            // A wrong count has to end the test here, since the loop below uses the position of a
            // hot spot as an index into c.parts.
            ASSERT_EQ(chart.canvas.hsTitles.GetSize(), static_cast<int>(c.parts.size())) << c.title;
            int end = 0;
            for (int i = 0; i < chart.canvas.hsTitles.GetSize(); ++i) {
                const HotSpot spot = chart.canvas.hsTitles.GetAt(i);
                EXPECT_EQ(spot.value2, c.parts[static_cast<std::size_t>(i)]);
                // Here end is the right edge of the part before, so a long left part that runs
                // into the middle one fails.
                EXPECT_GE(spot.left, end) << c.title << " at " << size.cx;
                EXPECT_GT(spot.right, spot.left);
                end = spot.right;
            }
            EXPECT_LE(end, size.cx) << c.title;
        }
}

TEST(Titles, StandInTheOrderOfTheirLines)
{
    DrawnChart chart;
    chart.szaTopLines.SetFromText("a\tb", 2);
    chart.szaBottomLines.SetFromText("c\td", 2);
    chart.nTitleHotSpots = chart.nTopLineHotSpots = chart.nBottomLineHotSpots = 1;
    chart.ResetImage(800, 600);
    std::vector<std::pair<int, int>> lines;
    for (const HotSpot& spot : chart.canvas.hsTitles)
        lines.emplace_back(spot.top, spot.kind * 10 + spot.value1);
    std::sort(lines.begin(), lines.end());
    std::vector<int> order;
    for (const auto& line : lines)
        order.push_back(line.second);
    EXPECT_EQ(order, (std::vector{110, 120, 130, 131, 141, 140}));
}

TEST(Samples, StayInsideTheWidthThatIsReserved)
{
    DrawnChart numbers;
    EXPECT_EQ(sampleWidth(numbers, 6, 10, false), 40);
    EXPECT_EQ(sampleWidth(numbers, 40, 10, false), 81);

    for (const int unboxed : {0, 1})
        for (int code = 0; code <= 100; ++code) {
            DrawnChart chart;
            chart.szMainTitle = chart.szSubTitle = "";
            chart.nBorderStyle = BORDER_NONE;
            chart.nSymbolSamplesUnboxed = chart.nLineSamplesAsLines = unboxed;
            // The legend's text size is set right before the sample is drawn, replacing whatever
            // ResetImage has put there. Its width of 17 must match the one passed to sampleWidth
            // below.
            chart.onDraw = [&](HDC dc) {
                chart.nLegendTextHeight = 40;
                chart.nLegendTextWidth = 17;
                chart.canvas.DrawPlottingMethodSample(dc, 200, 150, {.code = code, .color = RGB(200, 0, 0)});
            };
            chart.ResetImage(400, 300);
            const RECT ink = chart.pixels().ink({0, 0, 400, 300}, WHITE);
            const int half = sampleWidth(chart, code, 17, false) / 2;
            // A code that draws nothing could pass the next check, so some ink is required first.
            // The box there is 40 high, like the text, and ends 40 above the 150 handed over.
            EXPECT_LT(ink.left, ink.right) << "code " << code;
            EXPECT_TRUE(contains(grown({200 - half, 70, 200 + half, 110}, 3), ink)) << "code " << code;
        }
}

TEST(Panels, PaintEverythingAroundTheFrameOnce)
{
    for (const int border : {BORDER_SHADOW, BORDER_LINE, BORDER_NONE, BORDER_INSET}) {
        DrawnChart chart;
        chart.szMainTitle = chart.szSubTitle = "";
        chart.nBorderStyle = border;
        chart.dwCurDeskBackColor = RGB(0, 0, 200);
        chart.dwCurGraphBackColor = RGB(0, 200, 0);
        chart.ResetImage(400, 300);
        const Pixels pixels = chart.pixels();
        const RECT& graph = chart.rcGraphArea;
        EXPECT_EQ(pixels.at(200, 150), RGB(0, 200, 0)) << border;
        EXPECT_EQ(pixels.at(graph.left + 1, graph.top + 1), RGB(0, 200, 0)) << border;
        // The inset frame lies one pixel outside the graph area, the other frames on its edge.
        const RECT frame = border == BORDER_INSET
                               ? RECT{graph.left - 1, graph.top - 1, graph.right + 1, graph.bottom + 1}
                               : graph;
        if (border == BORDER_NONE)
            continue;
        for (const POINT at : {POINT{frame.left, 150}, POINT{frame.right, 150}, POINT{200, frame.top},
                 POINT{200, frame.bottom}})
            EXPECT_NE(pixels.at(at.x, at.y), RGB(0, 0, 200)) << border << ": " << at.x << ", " << at.y;
        if (border == BORDER_INSET) {
            // COLORREF numbers compare like brightness as long as both colours are greys: a darker
            // top and a lighter bottom edge look sunken.
            EXPECT_LT(pixels.at(200, frame.top), pixels.at(200, frame.bottom)) << "light comes from above";
        }
    }
}

void fill(TableAnnotation& table, int location, int border)
{
    table.nTableShown = 1;
    table.nTableLocation = location;
    table.nTableBorderStyle = border;
    // Gives 2 to 4 rows depending on the location, so tables differ in height; the 8 texts fill
    // the largest, 4 rows of 2.
    table.nTableRows = 2 + location % 3;
    table.nTableColumns = 2;
    table.szaTableText.SetFromText("Name\tValue\tAlpha\t12.5\tBeta\t7.25\tGamma\t3", 8);
}

TEST(TableAnnotations, StandApartAroundAndInsideTheGraph)
{
    for (const SIZE size : {SIZE{600, 450}, SIZE{1600, 1000}, SIZE{5000, 5000}})
        for (int border = 0; border < 4; ++border) {
            DrawnChart chart;
            // Locations 0 to 7 lie outside the graph area, 8 to 15 inside it. The first eight are
            // shuffled so that a table's index does not simply follow its location.
            constexpr std::array order = {1, 0, 7, 2, 6, 3, 4, 5, 8, 9, 10, 11, 12, 13, 14, 15};
            for (std::size_t i = 0; i < order.size(); ++i)
                fill(chart.tables[i], order[i], border);
            chart.ResetImage(size.cx, size.cy);
            const RECT canvas{0, 0, size.cx, size.cy};
            for (std::size_t i = 0; i < order.size(); ++i) {
                const RECT& rect = chart.tables[i].rcTable;
                EXPECT_TRUE(contains(canvas, rect)) << order[i];
                EXPECT_EQ(IntersectRect(nullptr, rect, chart.rcGraphArea), order[i] >= 8) << order[i];
                EXPECT_EQ(contains(chart.rcGraphArea, rect), order[i] >= 8) << order[i];
                // The outer locations come first in the order, so this compares outer tables with
                // each other and leaves out those inside the graph.
                for (std::size_t j = 0; j < i && order[i] < 8; ++j)
                    EXPECT_FALSE(IntersectRect(nullptr, rect, chart.tables[j].rcTable))
                        << order[i] << " and " << order[j] << ", border " << border << " at " << size.cx;
            }
        }
}

TEST(TableAnnotations, BesideTheGraphStandBelowLaterOnesAboveIt)
{
    DrawnChart chart;
    fill(chart.tables[0], TABLES_LEFT, BORDER_LINE);
    fill(chart.tables[1], 1, BORDER_LINE);
    // Set after fill(), which gives this location 3 rows. Twelve rows take much height above the
    // graph, and the left table, though first in the array, has to stand clear of them.
    chart.tables[1].nTableRows = 12;
    chart.ResetImage(600, 350);
    EXPECT_FALSE(IntersectRect(nullptr, chart.tables[0].rcTable, chart.tables[1].rcTable));
}

TEST(TableAnnotations, OnOneSideOfTheGraphStandBesideEachOther)
{
    for (const int side : {TABLES_LEFT, TABLES_RIGHT})
        for (int border = 0; border < 4; ++border) {
            DrawnChart chart;
            fill(chart.tables[0], side, border);
            fill(chart.tables[4], side, border);
            chart.ResetImage(600, 450);
            // The table with the lower index stands farther from the graph: on the left it ends
            // before the other begins, on the right the other ends first.
            const RECT& outer = chart.tables[0].rcTable;
            const RECT& inner = chart.tables[4].rcTable;
            EXPECT_EQ(outer.right < inner.left, side == TABLES_LEFT) << border;
            EXPECT_EQ(inner.right < outer.left, side == TABLES_RIGHT) << border;
            EXPECT_FALSE(IntersectRect(nullptr, inner, chart.rcGraphArea)) << border;
            EXPECT_TRUE(contains({0, 0, 600, 450}, outer)) << border;
        }
}

TEST(TableAnnotations, DrawTheirTextsInsideTheirCells)
{
    for (const int orientation : {0, 1, 2})
        for (const SIZE size : {SIZE{400, 300}, SIZE{1600, 1000}}) {
            DrawnChart chart;
            chart.szMainTitle = chart.szSubTitle = "";
            chart.nBorderStyle = BORDER_NONE;
            TableAnnotation& table = chart.tables[3];
            // Location 10 gives 2 + 10 % 3 = 3 rows of 2 columns: six cells, matching the six
            // flags and alignments below and the six hot spots expected.
            fill(table, 10, BORDER_NONE);
            table.nTableHeaderRows = orientation ? 1 : 0;
            table.nTableHeaderOrientation = orientation;
            table.naTableCellHotSpotFlags = {1, 1, 1, 1, 1, 1};
            table.naTableCellAlignments = {0, 1, 2, 2, 1, 0};
            chart.ResetImage(size.cx, size.cy);

            const Pixels pixels = chart.pixels();
            const RECT all = pixels.ink({0, 0, size.cx, size.cy}, WHITE);
            EXPECT_TRUE(contains(grown(table.rcTable, table.nRowHeight / 5 + 1), all)) << orientation;
            ASSERT_EQ(chart.canvas.hsData.GetSize(), 6);
            for (const HotSpot& spot : chart.canvas.hsData) {
                // The kind carries the table's index, 3, on top of 23.
                EXPECT_EQ(spot.kind, 23 + 3);
                const RECT cell{spot.left, spot.top, spot.right, spot.bottom};
                const RECT ink = pixels.ink(cell, WHITE);
                EXPECT_LT(ink.left, ink.right) << spot.value1 << ' ' << spot.value2;
            }
        }
}

TEST(TableAnnotations, ShrinkWhenTheyAreTooWide)
{
    DrawnChart chart;
    fill(chart.tables[0], 0, BORDER_LINE);
    chart.tables[0].naTableMinColumnWidths = {90, 1000};
    fill(chart.tables[1], 3, BORDER_LINE);
    // A billion rows times a billion columns do not fit a 32-bit product. Nothing is expected of
    // this table but that ResetImage comes back; the first one must keep within 800 despite its
    // minimum widths of 90 and 1000.
    chart.tables[1].nTableRows = chart.tables[1].nTableColumns = 1000000000;
    chart.ResetImage(800, 600);
    EXPECT_LE(chart.tables[0].nWidth, 800);
    EXPECT_GT(chart.tables[0].nRowHeight, 0);
}

} // namespace
