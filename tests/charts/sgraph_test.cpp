/*
 * Draws scientific graphs, whose points have an x of their own, and contour maps into bitmaps and
 * checks the pixels. PairsGraph fills the data, and draw() has to run before colorAt() or a
 * PlotMapping is used, because these read the scaling made for the drawing. ConeGraph takes the
 * subsets as rows of a grid and adds a height for each node; WavyMap bends such a grid and loses
 * some of its lines. Many contour tests draw a map, change or remove heights, draw again, and
 * compare the pictures or count white pixels, since missing heights leave bare paper.
 */
#include "DrawnChart.h"
#include "LiveChart.h"
#include "dvmethods.h"
#include "entity/export/ExportPass.h"
#include "kinds/sgraph/SGraph.h"
#include "platform/metafile.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/Surroundings.h"
#include "xy/plot/ContourGrid.h"
#include "xy/plot/GridGaps.h"
#include "xy/plot/SeriesLine.h"
#include "xy/plot/ThinnedGrid.h"
#include "xy/scaling/PlotMapping.h"

#include <gmock/gmock.h>

#include <cmath>
#include <cstdint>
#include <set>

namespace {

using testing::ElementsAre;

constexpr COLORREF RED = 0x0000FF;
constexpr COLORREF BLUE = 0xFF0000;
constexpr COLORREF WHITE = 0xFFFFFF;

/// A scientific graph without a grid, and with values that may be 0.
class PairsGraph : public SGraph {
public:
    PairsGraph()
    {
        SetResources(&LibraryResources::instance());
        InitDefaults();
        // Moves the mark for missing values from the range of the data to -1e30, so that a 0 is
        // drawn like other numbers.
        dXNullValue = dYNullValue = -1e30;
        nGridLineControl = 3;
        dwaSubsetColors = {RED, BLUE};
        dwGraphBackColor = WHITE;
        naSubsetLineTypes = {0, 0};
    }
    explicit PairsGraph(const std::vector<std::vector<std::pair<float, float>>>& subsets) : PairsGraph()
    {
        set(subsets);
    }
    // Takes the number of points from the first subset, so there must be at least one and all must
    // be equally long. The values lie one subset after the other: point p of subset s is at s *
    // nPoints + p. Heights are not touched; a contour map has to fill faZData in the same order.
    void set(const std::vector<std::vector<std::pair<float, float>>>& subsets)
    {
        nSubsets = static_cast<int>(subsets.size());
        nPoints = static_cast<int>(subsets.front().size());
        faXData.RemoveAll();
        faYData.RemoveAll();
        for (const auto& subset : subsets)
            for (const auto& [x, y] : subset) {
                faXData.Add(x);
                faYData.Add(y);
            }
    }
    // Reinitialize() comes first, so that changed data and settings have their effect on the
    // scaling before ResetImage() draws with it. Both answer 1 when they succeed.
    Pixels draw(int width = 600, int height = 400)
    {
        EXPECT_EQ(Reinitialize(), 1);
        EXPECT_EQ(ResetImage(width, height), 1);
        return Pixels(*this);
    }
    // Looks up the pixel at a pair of values. The mapping is that of the chart's latest drawing,
    // so `pixels` must have the same size and scaling.
    COLORREF colorAt(const Pixels& pixels, double x, double y, AxisSide xSide = AxisSide::First) const
    {
        const POINT at = PlotMapping(*this, FIRST_POSITION, AxisSide::First, xSide).at(x, y);
        return pixels.at(at.x, at.y);
    }
};

TEST(ScientificGraph, PlacesPointsByTheirX)
{
    // `middle` is halfway on the axis, not in numbers: (3 + 9) / 2 = 6 on a linear one, but the
    // root of 10 * 1000, 100, on a logarithmic one. Scale type 0 leaves the choice to the chart,
    // which takes logarithms for 1 to 100000.
    const struct {
        int scaleType;
        float x[3];
        double middle; ///< between the last two
    } cases[] = {{1, {-5, 3, 9}, 6}, {2, {1, 10, 1000}, 100}, {0, {1, 2, 1e5f}, std::sqrt(2e5)}};
    for (const auto& c : cases) {
        // The points come with falling x. Halfway between those at heights 4 and 8 the line must
        // pass through 6, and nothing may be drawn at 2.
        PairsGraph chart({{{c.x[2], 8}, {c.x[1], 4}, {c.x[0], 0}}});
        chart.nXScaleType = c.scaleType;
        const Pixels pixels = chart.draw();
        EXPECT_EQ(chart.xAxis.bLog, c.scaleType != 1);
        EXPECT_NE(chart.colorAt(pixels, c.middle, 6), WHITE);
        EXPECT_EQ(chart.colorAt(pixels, c.middle, 2), WHITE);
    }
}

TEST(ScientificGraph, DrawsSticksFromTheZeroLine)
{
    // At x = 3 the first subset goes down to -4 and the second up to 5, so one stick must be red
    // below zero and the other blue above it.
    PairsGraph chart({{{1, 6}, {3, -4}}, {{2, 3}, {3, 5}}});
    chart.axes[FIRST_AXIS].nPlottingMethod = 4;
    const Pixels pixels = chart.draw();
    const struct {
        double x, y;
        COLORREF color;
    } cases[] = {{1, 3, RED}, {1, -2, WHITE}, {3, -2, RED}, {3, 2, BLUE}, {2, 2, BLUE}, {2.5, 1, WHITE}};
    for (const auto& c : cases)
        EXPECT_EQ(chart.colorAt(pixels, c.x, c.y), c.color) << c.x << ", " << c.y;
}

TEST(ScientificGraph, KeepsBarsInsideAndApart)
{
    // No order, few points: their distance cannot be read from the first two.
    PairsGraph chart({{{30, 5}, {10, 5}, {20, 5}}});
    chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_BAR;
    const Pixels pixels = chart.draw();
    // Looks just below the tops, which are at 5. A bar has to reach 2 to both sides of its point,
    // also at the outer ones, and must leave the middle between two points free.
    const auto isFilled = [&](double x) { return chart.colorAt(pixels, x, 4.9) == RED; };
    for (const double x : {10.0, 20.0, 30.0})
        EXPECT_TRUE(isFilled(x - 2) && isFilled(x + 2)) << x;
    EXPECT_FALSE(isFilled(15) || isFilled(25));
}

TEST(ScientificGraph, ThinsLongLinesInOrderAsAnyOthers)
{
    std::vector<std::pair<float, float>> points;
    // x rises from 1 to nearly 1024, evenly on a logarithmic axis. The heights jump about by up to
    // 1000 while they slowly climb, so each column of pixels has much to thin out.
    for (int i = 0; i < 30000; ++i)
        points.emplace_back(
            std::exp2(static_cast<float>(i) / 3000), static_cast<float>(i * 7919 % 1000 + i / 99));
    const auto places = [](PairsGraph& chart) {
        // Drawing comes first because SeriesLine takes its places from the finished scaling.
        chart.draw(300, 200);
        const PlotCall call{.position = FIRST_POSITION};
        const SeriesLine line(chart, call, {0, chart.placeOf(0), RED});
        const std::span<const POINT> piece = line.piece(0);
        return std::vector<POINT>(piece.begin(), piece.end());
    };
    for (const int scaleType : {1, 2}) {
        PairsGraph inOrder({points});
        inOrder.nXScaleType = scaleType;
        auto withMissing = points;
        // This x is the mark for a missing one, so the point must not show. It breaks the rising
        // order of x, though, and the line has to come out the same with and without that order.
        withMissing.emplace_back(-5.0f, 0.0f);
        PairsGraph others({withMissing});
        others.dXNullValue = -5;
        others.nXScaleType = scaleType;
        EXPECT_EQ(places(inOrder), places(others));
    }
}

TEST(ScientificGraph, ShowsAxesAtAllEdges)
{
    PairsGraph chart({{{1, 6}, {3, 4}}});
    chart.axes[FIRST_AXIS].stExtraXAxis.location = 0;
    chart.naSubsetPlottingMethods = {3000};
    const Pixels pixels = chart.draw();
    EXPECT_TRUE(chart.topXAxis.bUsed && !chart.xAxis.bUsed);
    const RECT& area = chart.rcGraphArea;
    // The line of the extra axis is looked for in a strip one pixel high. Its ink is what differs
    // from the background at (2, 2), and it must be as wide as the plotting area.
    const int extra = extraXAxes(chart, false).front().line;
    EXPECT_EQ(pixels.ink({area.left, extra, area.right, extra + 1}, pixels.at(2, 2)).width(), area.width())
        << "its line";
}

TEST(ScientificGraph, TellsValuesInTextAndMenu)
{
    PairsGraph chart({{{1.26f, 6}, {45352.5f, 4}}});
    // One decimal place turns 1.26 into 1.3, unless the highest precision is asked for. With dates
    // on the x axis 45352.5 is read as noon of 1 March 2024.
    chart.nDataPrecision = 1;
    chart.draw();
    EXPECT_THAT(chart.TextExportValues({}, 0, 0), ElementsAre("1.3", "6.0"));
    EXPECT_THAT(chart.TextExportValues({.maxPrecision = true}, 0, 0), ElementsAre("1.26", "6"));
    chart.nXDateMode = 1;
    EXPECT_THAT(chart.TextExportValues({}, 0, 1), ElementsAre("3/1/2024 12:00", "4.0"));
    // An x that equals the mark for missing ones still has its text.
    chart.dXNullValue = 1.26f;
    EXPECT_THAT(chart.TextExportValues({}, 0, 0), ElementsAre("1.3", "6.0"));

    // The two menu commands must have the effect of the settings: method 4, which draws sticks,
    // and active data labels.
    chart.RunCommand(Command{53014});
    EXPECT_EQ(chart.m_nAxisMethod[FIRST_AXIS], 4);
    chart.RunCommand(Command{53063});
    EXPECT_EQ(chart.m_nDataLabelsActive, 1);
}

TEST(ScientificGraph, ScrollsAZoomedAxisToTheCursor)
{
    // Point i stands at 10 * i + 10 and the view begins at 40. With a span of 20, point 1 at x =
    // 20 pulls the view to 18.4 and point 8 at 90 to 71.6, so that 1.6 remain between the cursor
    // and the edge. Point 4 at 50 is in view already and moves nothing.
    const struct {
        int point;
        double span;
        double start; ///< of the view afterwards
    } cases[] = {{1, 20, 18.4}, {4, 20, 40}, {8, 20, 71.6}, {1, 0.02, 20}, {8, 0.02, 90}};
    WindowWith<PairsGraph> window;
    PairsGraph& chart = *window.chart;
    std::vector<std::pair<float, float>> points;
    for (int i = 0; i <= 10; ++i)
        points.emplace_back(static_cast<float>(10 * i + 10), 5.0f);
    chart.set({points});
    chart.nXZoomScrollBarShown = 1;
    chart.draw(400, 300);
    chart.nCursorMode = 2;
    for (const auto& c : cases) {
        chart.nZoomed = 1;
        chart.dXZoomMin = 40;
        chart.dXZoomMax = 40 + c.span;
        chart.ReinitializeCustoms();
        chart.ResetImage();
        chart.nCursorPointPos = c.point;
        chart.MoveCursor(-1);
        EXPECT_NEAR(chart.xAxis.dMin, c.start, 0.1) << c.point;
        EXPECT_LE(chart.xAxis.dMin, 10 * c.point + 10) << c.span;
        EXPECT_GE(chart.xAxis.dMax, 10 * c.point + 10) << c.span;
    }
}

/// Heights of a cone over a square of 4 x 4, 4 in its middle.
class ConeGraph : public PairsGraph {
public:
    // `side` is the number of rows and of columns and must be at least 2, as the distances are
    // divided by side - 1. The heights go from 0 at the corners to 4 in the middle.
    explicit ConeGraph(int method, int side = 5)
    {
        std::vector<std::vector<std::pair<float, float>>> rows(static_cast<std::size_t>(side));
        faZData.RemoveAll();
        for (int row = 0; row < side; ++row)
            for (int column = 0; column < side; ++column) {
                const float x = 4.0f * static_cast<float>(column) / static_cast<float>(side - 1);
                const float y = 4.0f * static_cast<float>(row) / static_cast<float>(side - 1);
                rows[static_cast<std::size_t>(row)].emplace_back(x, y);
                faZData.Add(4 - std::abs(x - 2) - std::abs(y - 2));
            }
        set(rows);
        nContourLinesItem = nContourColorsItem = 1;
        // Band n, counted from 0, is painted in color n + 1, so a pixel's number tells its band.
        dwaSubsetColors = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
        axes[FIRST_AXIS].nPlottingMethod = method;
        nOutlineColor = RED;
    }
};

TEST(Contours, FillEachBandWithItsColor)
{
    // Also where many values share a pixel, and while only a part is in view.
    const struct {
        int side;
        bool zoomed;
    } cases[] = {{5, false}, {801, false}, {801, true}};
    for (const auto& c : cases) {
        ConeGraph chart(DVGPM_CONTOURCOLORS, c.side);
        if (c.zoomed) {
            chart.nXManualLimits = 3;
            chart.dXManualMin = 1.1;
            chart.dXManualMax = 3.4;
        }
        const Pixels pixels = chart.draw();
        // The axis keeps its step in hundredths. With a step of 1, a height of 2.5 lies in band 2
        // and must have color 3.
        const double step = chart.zAxis.dLabelStep / 100;
        // The cone falls by 1 for each unit in x and in y, so this is how much the height can
        // change across one pixel. Places closer than that to a border between bands are skipped,
        // as either color would be right there.
        const double pixel = 1 / chart.xAxis.dPixelsPerUnit + 1 / chart.yAxis[FIRST_POSITION].dPixelsPerUnit;
        for (double x = c.zoomed ? 1.15 : 0.1; x < (c.zoomed ? 3.35 : 4); x += 0.037)
            for (double y = 0.13; y < 4; y += 0.041) {
                const double height = 4 - std::abs(x - 2) - std::abs(y - 2);
                const double bands = height / step;
                if (std::abs(bands - std::round(bands)) * step < pixel)
                    continue;
                ASSERT_EQ(chart.colorAt(pixels, x, y), static_cast<COLORREF>(std::floor(bands) + 1))
                    << c.side << ": " << x << ", " << y;
            }
    }
}

TEST(Contours, LeaveHolesWhereValuesAreMissing)
{
    // Nodes are 0.5 apart, so the two that are missing, one as NaN and one by the null value,
    // stand at (1, 1) and (3, 3). Each empties the four cells around it: 0.7 to 1.3 is bare, while
    // 0.3 and 1.7 lie outside.
    ConeGraph chart(DVGPM_CONTOURCOLORS, 9);
    chart.faZData[2 * 9 + 2] = NAN;
    chart.faZData[6 * 9 + 6] = -999;
    chart.dYNullValue = -999;
    const Pixels pixels = chart.draw();
    for (const double at : {1.0, 0.7, 1.3, 3.0, 2.7, 3.3})
        EXPECT_EQ(chart.colorAt(pixels, at, at), WHITE) << at;
    for (const double at : {0.3, 1.7, 2.3, 3.7})
        EXPECT_NE(chart.colorAt(pixels, at, at), WHITE) << at;
}

constexpr int DENSE = 801; ///< rows and columns, more than there are pixels

/// A number below 1 that seems to follow no rule
float scattered(int i)
{
    // Unsigned numbers wrap around when the product gets too large, so any i will do, also a
    // negative one. The same i gives the same result, and 0 gives 0.
    std::uint32_t mixed = static_cast<std::uint32_t>(i) * 2654435761U;
    mixed = (mixed ^ mixed >> 15) * 2246822519U;
    // The upper 24 bits fit into a float exactly, which keeps the result from being rounded up to
    // 1.
    return static_cast<float>(mixed >> 8) / 0x1p24f;
}

TEST(Contours, AreTheSameBesidePointsThatAreNowhere)
{
    constexpr float NONE = -1e30f;
    const auto drawnWith = [](int padding) {
        std::vector<std::vector<std::pair<float, float>>> rows(4);
        // The cone is there for its settings only; its four heights are dropped and new ones are
        // added together with the rows.
        ConeGraph chart(DVGPM_CONTOURLINES, 2);
        chart.faZData.RemoveAll();
        for (std::size_t row = 0; row < rows.size(); ++row)
            for (int column = 0; column < 7 + padding; ++column) {
                // Columns from the eighth on have neither a place nor a height. The picture with
                // one such column must equal the one without.
                const bool isThere = column < 7;
                rows[row].emplace_back(
                    isThere ? static_cast<float>(column) : NONE, isThere ? static_cast<float>(row) : NONE);
                chart.faZData.Add(isThere ? scattered(static_cast<int>(row) * 7 + column) : NAN);
            }
        chart.set(rows);
        return chart.draw();
    };
    EXPECT_TRUE(drawnWith(1) == drawnWith(0));
}

TEST(ThinnedGrid, KnowsASingleValueFromTheNoiseAroundIt)
{
    constexpr int SIDE = 400; // Four rows and columns share a place.
    const struct {
        const char* what;
        float levels, higher, missing;
    } cases[] = {{"noise", 0, 1.8f, 0}, {"noise over a level for each column", 20, 2.7f, 0},
        {"noise with gaps", 0, 2.5f, 0.6f}};
    for (const auto& [what, levels, higher, missing] : cases)
        for (const int at : {58, 133, 270}) {
            const auto readPlaces = [](int row, std::span<float> x, std::span<float> y) {
                for (std::size_t i = 0; i < x.size(); ++i)
                    x[i] = static_cast<float>(i) / 2;
                std::ranges::fill(y, static_cast<float>(row) / 2);
            };
            const auto readHeights = [&](int row, std::span<float> heights) {
                for (int i = 0; i < std::ssize(heights); ++i) {
                    const float any = scattered(row * SIDE + i);
                    // The node looked for gets `higher`, while noise stays below 1: in the first
                    // case it stands out by at least 0.8. `levels` lifts whole columns, so that
                    // the node has to be judged by its own column. With `missing` at 0.6 about six
                    // of ten neighbors are gone.
                    heights[static_cast<std::size_t>(i)] =
                        levels * scattered(i) + (row == at && i == at ? higher
                                                    : any < missing   ? NAN
                                                                      : any);
                }
            };
            const ThinnedGrid grid({SIDE, SIDE, {0, 0, 200, 200}, true, readPlaces, readHeights, false, 2});
            EXPECT_TRUE(std::ranges::any_of(grid.outliers(),
                [&](const ThinnedGrid::Outlier& found) {
                    return found.node.row == at && found.node.column == at;
                }))
                << what << ": " << at;
            // Finding the node would be easy if everything counted as an outlier, so fewer than 25
            // of the 160000 nodes may do so.
            EXPECT_LT(grid.outliers().size(), 25) << what;
        }
}

TEST(Contours, ShowWhatStandsOutAmongMoreValuesThanPixels)
{
    const struct {
        const char* what;
        float (*height)(int row, int column);
    } cases[] = {
        {"a plain", [](int, int) { return 0.5f; }},
        {"a level for each column", [](int, int column) { return 8 * scattered(column) - 4; }},
        {"a level for each row", [](int row, int) { return 8 * scattered(row) - 4; }},
        {"noise", [](int row, int column) { return 6 * scattered(row * DENSE + column) - 3; }},
    };
    for (const int method : {DVGPM_CONTOURCOLORS, DVGPM_CONTOURLINES})
        for (const auto& c : cases) {
            ConeGraph chart(method, DENSE);
            for (int cell = 0; cell < DENSE * DENSE; ++cell)
                chart.faZData[cell] = c.height(cell / DENSE, cell % DENSE);
            // These two fix the range of the heights. Without them a 9 or -9 put in below would
            // change the scale and so the whole picture, and the comparison would prove nothing.
            chart.faZData[0] = -10;
            chart.faZData[1] = 10;
            const Pixels calm = chart.draw();
            for (const int row : {12, 402, DENSE - 2})
                for (const float value : {9.0f, -9.0f}) {
                    // A node beside the diagonal, so that row and column differ. The old height is
                    // put back after each drawing, which keeps `calm` valid for the next one.
                    float& at = chart.faZData[row * DENSE + row - 1];
                    const float before = std::exchange(at, value);
                    EXPECT_FALSE(chart.draw() == calm) << method << " over " << c.what << ": " << row;
                    at = before;
                }
        }
}

/// The share of a plain's picture that changes when `value` is scattered over a share of it. Missing values
/// leave nothing but paper.
double seenShare(double share, float value, int side = DENSE)
{
    ConeGraph chart(DVGPM_CONTOURCOLORS, side);
    std::ranges::fill(chart.faZData.values(), 0.5f);
    chart.faZData[0] = -10;
    chart.faZData[1] = 10;
    const Pixels calm = chart.draw();
    // Starts at 2 to keep the two heights that hold the range.
    for (int cell = 2; cell < side * side; ++cell)
        if (scattered(cell) < share)
            chart.faZData[cell] = value;
    const Pixels pixels = chart.draw();
    const RECT& area = chart.rcGraphArea;
    const COLORREF plain = chart.colorAt(calm, 2, 2); // The edge of the map is smooth.
    int all = 0, changed = 0;
    for (int y = area.top + 5; y < area.bottom - 5; ++y)
        for (int x = area.left + 5; x < area.right - 5; ++x) {
            // Counts only pixels that showed the plain before, which leaves out axes and the
            // surroundings of the two extremes. A missing value must turn them white, another
            // value may give them any other color.
            if (calm.at(x, y) != plain)
                continue;
            ++all;
            changed += std::isnan(value) ? pixels.at(x, y) == WHITE : pixels.at(x, y) != plain;
        }
    return 1.0 * changed / all;
}

// The white share has to follow the share of missing values, with an allowance that grows with it:
// 0.017 for a share of 0.1. With only 60 rows and columns a missing value takes the cells around
// it along, so 0.01 of the data has to empty more than 0.025 of the map.
TEST(Contours, AreAsEmptyAsTheirData)
{
    // From three pixels for each value to three values in each
    for (const int side : {150, 250, 325, DENSE})
        for (const double missing : {0.003, 0.01, 0.1, 0.3, 0.45, 0.6, 0.9})
            EXPECT_NEAR(seenShare(missing, NAN, side), missing, 0.002 + 0.15 * missing) << side;
    // Between fewer values nobody knows what lies on any side of a missing one.
    EXPECT_GT(seenShare(0.01, NAN, 60), 0.025);
}

TEST(Contours, AreAsEmptyInAnySize)
{
    constexpr int WIDTH = 600, HEIGHT = 400;
    constexpr float MISSING = 0.05f;
    for (const auto& [side, scaleType] : {std::pair{200, 1}, {250, 1}, {250, 2}}) {
        ConeGraph chart(DVGPM_CONTOURCOLORS, side);
        for (int cell = 0; cell < side * side; ++cell) {
            // The height is drawn from -cell, not from the number that decides about the gap. With
            // the same number the heights left over would begin at 3 * 0.05 = 0.15.
            chart.faZData[cell] = scattered(cell) < MISSING ? NAN : 3 * scattered(-cell);
            // On a logarithmic axis the upper rows share pixels, and the lower ones are far apart.
            if (scaleType == 2)
                chart.faYData[cell] += 0.05f;
        }
        // Rows begin at y = 0, which has no logarithm; the 0.05 added above gives the lowest row a
        // place.
        chart.axes[FIRST_AXIS].nYScaleType = scaleType;
        chart.draw(WIDTH, HEIGHT);
        const PlotMapping places(chart, FIRST_POSITION, AxisSide::First);
        const POINT start = places.at(0.1, 3.9), end = places.at(3.9, 0.1);
        for (const double times : {0.5, 1.0, 3.0}) {
            // The same chart is drawn at 300 x 200, 600 x 400 and 1800 x 1200 without new
            // settings. The corners found for the middle size are scaled along, and the empty
            // share must stay within 0.01 of the missing one.
            const Pixels pixels(chart, {ToInt(WIDTH * times), ToInt(HEIGHT * times)});
            int empty = 0, all = 0;
            for (int y = ToInt(start.y * times); y < end.y * times; ++y)
                for (int x = ToInt(start.x * times); x < end.x * times; ++x, ++all)
                    empty += pixels.at(x, y) == WHITE;
            EXPECT_NEAR(1.0 * empty / all, MISSING, 0.01) << side << ", " << times;
        }
    }
}

/// The share of a map's picture that is empty in a file. Metafiles are shown as large as they say.
double emptyInFile(ExportPass::Purpose purpose, int side, bool (*isMissing)(int row, int column))
{
    constexpr SIZE SEEN = {600, 400};
    const auto drawn = [&](ConeGraph& chart) {
        // A metafile for paper is measured in hundredths of a millimeter, 2540 to an inch of 96
        // pixels, so 600 pixels become 15875 units. Pixel files are asked for at four times the
        // size, 2400 x 1600.
        const double times = purpose == ExportPass::Purpose::Pixels ? 4 : 2540.0 / 96;
        const SIZE size = {ToInt(SEEN.cx * times), ToInt(SEEN.cy * times)};
        const SIZE shown = purpose == ExportPass::Purpose::Pixels ? size : SEEN;
        EXPECT_EQ(chart.Reinitialize(), 1);
        const ExportPass pass(chart, size.cx, size.cy, purpose);
        const HDC dc = CreateCompatibleDC(0);
        const HBITMAP bitmap = CreateCompatibleBitmap(dc, shown.cx, shown.cy);
        SelectObject(dc, bitmap);
        FillRect(dc, {0, 0, shown.cx, shown.cy}, GetStockObject(StockObject::WhiteBrush));
        // Lets the file fill the bitmap exactly, whatever units it was recorded in.
        SetMapMode(dc, MM_ANISOTROPIC);
        SetViewportExt(dc, shown.cx, shown.cy);
        PlayMetaFile(dc, pass.picture());
        const Pixels pixels(bitmap);
        DeleteDC(dc);
        DeleteObject(bitmap);
        return std::pair(pixels, shown);
    };
    ConeGraph chart(DVGPM_CONTOURCOLORS, side);
    std::ranges::fill(chart.faZData.values(), 0.5f);
    // The picture without gaps tells which pixels belong to the plain, and only these are counted
    // afterwards. It has to be drawn before the heights are removed.
    const auto [whole, size] = drawn(chart);
    for (int cell = 0; cell < side * side; ++cell)
        if (isMissing(cell / side, cell % side))
            chart.faZData[cell] = NAN;
    const Pixels pixels = drawn(chart).first;
    const COLORREF plain = whole.at(size.cx / 2, size.cy / 2);
    int all = 0, empty = 0;
    for (int y = 0; y < size.cy; ++y)
        for (int x = 0; x < size.cx; ++x)
            if (whole.at(x, y) == plain) {
                ++all;
                empty += pixels.at(x, y) == WHITE;
            }
    return 1.0 * empty / all;
}

// Missing nodes are spread at random for the first check. For the last one, 360 rows lose one in
// each 40, nine in all, and their distance is 39 instead of 40 so that they meet the pixels
// differently. More than 8.5 of 300 lines must then be empty.
TEST(Contours, AreAsEmptyInFiles)
{
    for (const auto purpose : {ExportPass::Purpose::PaperMetafile, ExportPass::Purpose::Pixels})
        for (const int side : {200, 325, DENSE}) {
            const auto isMissing = [](int row, int column) { return scattered(DENSE * row + column) < 0.1f; };
            EXPECT_NEAR(emptyInFile(purpose, side, isMissing), 0.1, 0.015) << side;
        }
    // Each dead row has a pixel.
    EXPECT_GT(emptyInFile(ExportPass::Purpose::PaperMetafile, 360,
                  [](int row, int) { return row % 40 == 39 - row / 40; }),
        8.5 / 300);
}

TEST(Contours, KeepTheirCoastWhereLandHasNoPlace)
{
    constexpr int SIDE = 300;
    const auto drawn = [](bool hasPlace) {
        std::vector<std::vector<std::pair<float, float>>> rows(SIDE);
        ConeGraph chart(DVGPM_CONTOURCOLORS, 2);
        chart.faZData.RemoveAll();
        for (int row = 0; row < SIDE; ++row)
            for (int column = 0; column < SIDE; ++column) {
                // The grid is a quarter of a ring: rows are angles from 0 to 1.5 and columns are
                // radii from 1 to 2.
                const float angle = 1.5f * static_cast<float>(row) / SIDE;
                const float radius = 1 + static_cast<float>(column) / SIDE;
                // Land is what lies more than 120 nodes from the middle of the water, and slanting
                // stripes 20 nodes wide through it. In the second picture land nodes have no place
                // of their own and all stand at (0, 0).
                const bool isLand = std::hypot(row - 150, column - 170) > 120 || (row + column) % 100 < 20;
                const bool isThere = hasPlace || !isLand;
                rows[static_cast<std::size_t>(row)].emplace_back(
                    isThere ? radius * std::sin(angle) : 0, isThere ? radius * std::cos(angle) : 0);
                chart.faZData.Add(isLand ? NAN : 0.5f);
            }
        chart.set(rows);
        // With fixed limits the nodes at (0, 0) cannot shift the scale, so the two pictures can be
        // compared pixel by pixel.
        chart.nXManualLimits = chart.axes[FIRST_AXIS].nYManualLimits = 3;
        chart.dXManualMin = chart.axes[FIRST_AXIS].dYManualMin = 0;
        chart.dXManualMax = chart.axes[FIRST_AXIS].dYManualMax = 2;
        return chart.draw();
    };
    const Pixels before = drawn(true), now = drawn(false);
    int water = 0, erased = 0;
    for (int y = 60; y < 340; ++y)
        for (int x = 60; x < 560; ++x) {
            water += before.at(x, y) != WHITE;
            // Water that turns white was taken for land. Less than a twentieth may be lost that
            // way, and the check before makes sure that there was enough water to lose.
            erased += before.at(x, y) != WHITE && now.at(x, y) == WHITE;
        }
    EXPECT_GT(water, 10000);
    EXPECT_LT(erased, water / 20);
}

/// A map whose columns are waves, so that each value has its own x. Some of its lines are lost: their values,
/// or the places of these.
class WavyMap : public ConeGraph {
public:
    // Says what a lost node is without: its height, its place, or both.
    enum class Lost { Heights, Places, Both };
    static constexpr float NONE = -1e30f;

    WavyMap(int side, const GridWindow& lost, Lost what, float missing = NAN)
        : ConeGraph(DVGPM_CONTOURCOLORS, side), m_side(side), m_lost(lost)
    {
        // Makes NONE a mark for missing heights as well as for places, so that `missing` can be
        // either NaN or NONE.
        dYNullValue = NONE;
        std::vector<std::vector<std::pair<float, float>>> rows(static_cast<std::size_t>(side));
        for (int row = 0; row < side; ++row)
            for (int column = 0; column < side; ++column) {
                const bool isThere = !isLost(row, column);
                const auto [x, y] = placeOf(row, column);
                const auto place =
                    isThere || what == Lost::Heights ? std::pair(x, y) : std::pair(missing, missing);
                rows[static_cast<std::size_t>(row)].push_back(place);
                if (!isThere && what != Lost::Places)
                    faZData[row * side + column] = missing;
            }
        set(rows);
        // The waves carry x from -0.5 to 4.5. Fixed limits from -1 to 5 keep the scale the same,
        // whichever nodes have lost their places.
        nXManualLimits = axes[FIRST_AXIS].nYManualLimits = 3;
        dXManualMin = axes[FIRST_AXIS].dYManualMin = -1;
        dXManualMax = axes[FIRST_AXIS].dYManualMax = 5;
    }
    bool isLost(int row, int column) const
    {
        // The window names whole lines, not a rectangle: rows from top up to but without bottom,
        // and columns from left up to but without right. {3, 6, 4, 7} loses all of row 3 and all
        // of column 6, and {} loses nothing.
        return (row >= m_lost.top && row < m_lost.bottom) || (column >= m_lost.left && column < m_lost.right);
    }
    // Takes fractions, so that row + 0.5 and column + 0.5 give the middle of a cell.
    std::pair<float, float> placeOf(float row, float column) const
    {
        const float step = 4.0f / static_cast<float>(m_side - 1);
        return {step * column + 0.5f * std::sin(step * row), step * row};
    }

private:
    const int m_side;
    const GridWindow m_lost;
};

TEST(Contours, LeaveHolesForLostLinesOfBentGridsAndNothingElse)
{
    constexpr int SIDE = 12;
    const Pixels whole = WavyMap(SIDE, {}, WavyMap::Lost::Both).draw();
    const GridWindow lost[] = {{0, 4, 0, 5}, {4, 0, 5, 0}, {0, 4, 0, 7}, {0, 0, 0, 1}, {0, SIDE - 1, 0, SIDE},
        {0, 0, 2, 0}, {SIDE - 2, 0, SIDE, 0}, {3, 6, 4, 7}};
    for (const GridWindow& lines : lost)
        for (const auto what : {WavyMap::Lost::Heights, WavyMap::Lost::Places, WavyMap::Lost::Both})
            for (const float missing : {NAN, WavyMap::NONE}) {
                WavyMap chart(SIDE, lines, what, missing);
                const Pixels pixels = chart.draw();
                for (int row = 0; row + 1 < SIDE; ++row)
                    for (int column = 0; column + 1 < SIDE; ++column) {
                        // Two opposite corners are enough: between them they name both rows and
                        // both columns of the cell, and lost nodes come in whole lines.
                        const bool isHole = chart.isLost(row, column) || chart.isLost(row + 1, column + 1);
                        const auto [x, y] = chart.placeOf(row + 0.5f, column + 0.5f);
                        EXPECT_EQ(chart.colorAt(pixels, x, y), isHole ? WHITE : chart.colorAt(whole, x, y))
                            << row << ", " << column << " without " << lines.top << ", " << lines.left << ": "
                            << static_cast<int>(what) << ", " << missing;
                    }
            }
}

TEST(Contours, ShowLostLinesOfDenseBentGridsAsNarrowAsTheyAre)
{
    for (const int side : {100, 200, 300, DENSE})
        for (const auto what : {WavyMap::Lost::Heights, WavyMap::Lost::Places, WavyMap::Lost::Both})
            for (const float missing : {NAN, WavyMap::NONE}) {
                WavyMap chart(side, {0, side / 3, 0, side / 3 + 1}, what, missing);
                const Pixels pixels = chart.draw();
                const PlotMapping places(chart, FIRST_POSITION, AxisSide::First);
                // Walks along one row of pixels at y = 2, across the lost column and inside the
                // map.
                const POINT start = places.at(0.6, 2), end = places.at(4, 2);
                int empty = 0;
                for (int x = start.x; x < end.x; ++x)
                    empty += pixels.at(x, start.y) == WHITE;
                // The distance between two columns in pixels. A lost column empties the cells on
                // both of its sides, so up to twice that may be white, and a pixel more for
                // rounding. Columns closer than a pixel need not show their gap.
                const double apart = places.x(4.0 / (side - 1)) - places.x(0);
                EXPECT_GE(empty, apart > 1 ? 1 : 0)
                    << side << ": " << static_cast<int>(what) << ", " << missing;
                EXPECT_LE(empty, 2 * apart + 1) << side << ": " << static_cast<int>(what) << ", " << missing;
            }
}

TEST(Contours, KeepTheirStepsBesideGaps)
{
    // Lines that stand twice make blocks of one color each.
    constexpr int BLOCKS = 12, SIDE = 2 * BLOCKS, MISSING = 6 * BLOCKS + 4;
    const auto blockAt = [](int row, int column) { return row / 2 * BLOCKS + column / 2; };
    std::vector<std::vector<std::pair<float, float>>> rows(SIDE);
    ConeGraph chart(DVGPM_CONTOURCOLORS, SIDE);
    for (int row = 0; row < SIDE; ++row)
        for (int column = 0; column < SIDE; ++column) {
            // Whole-number division puts the columns 1 and 2 both at x = 1, and 3 and 4 at x = 2.
            // Each block thus reaches from one whole number to the next, and the color jumps where
            // two nodes share a place.
            rows[static_cast<std::size_t>(row)].emplace_back((column + 1) / 2, (row + 1) / 2);
            chart.faZData[row * SIDE + column] = 8 * scattered(blockAt(row, column));
        }
    chart.set(rows);
    const Pixels whole = chart.draw();
    for (int row = 0; row < SIDE; ++row)
        for (int column = 0; column < SIDE; ++column)
            if (blockAt(row, column) == MISSING)
                chart.faZData[row * SIDE + column] = NAN;
    const Pixels pixels = chart.draw();
    for (int block = 0; block < BLOCKS * BLOCKS; ++block)
        for (const double from : {0.2, 0.5, 0.8}) {
            // Looks near two corners and in the middle of a block. The gap must be bare up to its
            // edge, and the blocks around it must keep the color they had before.
            const double x = block % BLOCKS + from, y = block / BLOCKS + from;
            EXPECT_EQ(chart.colorAt(pixels, x, y), block == MISSING ? WHITE : chart.colorAt(whole, x, y))
                << x << ", " << y;
        }
}

TEST(Contours, ShowHowManyRowsAreMissingAtEvenDistances)
{
    ConeGraph chart(DVGPM_CONTOURCOLORS, DENSE);
    for (const int every : {3, 6}) {
        // Whole rows go missing, one in three or one in six. Of the 200 pixels counted in a
        // vertical line, about 67 or 33 have to be white.
        for (int cell = 0; cell < DENSE * DENSE; ++cell)
            chart.faZData[cell] = cell / DENSE % every == 0 ? NAN : 0.5f;
        const Pixels pixels = chart.draw();
        const RECT& area = chart.rcGraphArea;
        int empty = 0;
        for (int y = area.bottom - 205; y < area.bottom - 5; ++y)
            empty += pixels.at(area.left + area.width() / 2, y) == WHITE;
        EXPECT_NEAR(empty, 200.0 / every, 10);
    }
}

TEST(Contours, ShowWhatIsMissingTogetherHoweverDenseTheyAre)
{
    // `pixels` is the least number of empty ones a gap must leave, about the length of the line
    // across the map. `at` is the line that is missing; the slanted one moves 7 columns in 20
    // rows, and the island is two nodes wide and high.
    const struct {
        const char* what;
        bool (*isIn)(int row, int column, int at);
        int pixels;
    } gaps[] = {
        {"a row", [](int row, int, int at) { return row == at; }, 420},
        {"a column", [](int, int column, int at) { return column == at; }, 225},
        {"a line aslant", [](int row, int column, int at) { return column == std::abs(at - row * 7 / 20); },
            225},
        {"an island", // beside the corner, which the axes hide
            [](int row, int column, int at) {
                const int place = std::max(at / 2, 1);
                return row / 2 == place && column / 2 == place;
            },
            1},
    };
    for (const auto& [side, height] : {std::pair{430, 700}, {325, 400}, {DENSE, 400}}) {
        ConeGraph chart(DVGPM_CONTOURCOLORS, side);
        for (const float noise : {0.0f, 6.0f})
            for (const auto& gap : gaps)
                for (const int at : {0, side / 3, side - 1}) {
                    for (int row = 0, cell = 0; row < side; ++row)
                        for (int column = 0; column < side; ++column, ++cell)
                            chart.faZData[cell] =
                                gap.isIn(row, column, at) ? NAN : noise * (scattered(cell) - 0.5f);
                    const Pixels pixels = chart.draw(600, height);
                    const PlotMapping places(chart, FIRST_POSITION, AxisSide::First);
                    // The upper left corner has the largest y value, as pixels count downwards.
                    const POINT start = places.at(0, 4), end = places.at(4, 0);
                    int empty = 0;
                    for (int y = start.y; y < end.y; ++y)
                        for (int x = start.x; x < end.x; ++x)
                            empty += pixels.at(x, y) == WHITE;
                    EXPECT_GE(empty, gap.pixels)
                        << gap.what << " at " << at << " of " << side << ", " << noise;
                }
    }
}

TEST(Contours, AreNotHiddenByWhatIsMissingTogether)
{
    // The bounds allow thin gaps to be wider than their data, but not to swallow the map. One
    // minute in 60 is 1.7 % of the columns and may take 6 to 12 % of the picture; islands of 9 x 9
    // in each 30 x 30 are 9 % and have to stay near that.
    const struct {
        const char* what;
        int rows, columns;
        bool (*isMissing)(int row, int column);
        double least, most; ///< share of the left half that is empty
    } cases[] = {
        {"a minute of each hour", 24, 9000, [](int, int column) { return column % 60 == 7; }, 0.06, 0.12},
        {"some minutes", 24, 9000, [](int, int column) { return scattered(column) < 0.03f; }, 0.06, 0.12},
        {"spots", 1500, 1500,
            [](int row, int column) { return scattered(row / 2 * 1500 + column / 2) < 0.03f; }, 0.08, 0.11},
        {"spots beside noise", 1500, 1500,
            [](int row, int column) {
                return column < 800 ? row % 100 < 2 && column % 100 < 2
                                    : scattered(row * 1500 + column) < 0.5f;
            },
            0.0005, 0.01},
        {"islands", 700, 700, [](int row, int column) { return row % 30 < 9 && column % 30 < 9; }, 0.08, 0.1},
    };
    for (const auto& c : cases) {
        std::vector<std::vector<std::pair<float, float>>> rows(static_cast<std::size_t>(c.rows));
        ConeGraph chart(DVGPM_CONTOURCOLORS, 2);
        chart.faZData.RemoveAll();
        for (int row = 0; row < c.rows; ++row)
            for (int column = 0; column < c.columns; ++column) {
                rows[static_cast<std::size_t>(row)].emplace_back(
                    static_cast<float>(column), static_cast<float>(row));
                chart.faZData.Add(c.isMissing(row, column) ? NAN : 0.5f);
            }
        chart.set(rows);
        const Pixels pixels = chart.draw();
        const PlotMapping places(chart, FIRST_POSITION, AxisSide::First);
        // Only the left half is counted. In the case with noise this half holds nothing but the
        // small spots, so the dense gaps from column 800 on must not change how these are drawn.
        const POINT start = places.at(0, c.rows - 1), end = places.at(c.columns / 2, 0);
        int empty = 0, all = 0;
        for (int y = start.y + 2; y < end.y - 2; ++y)
            for (int x = start.x + 2; x < end.x; ++x, ++all)
                empty += pixels.at(x, y) == WHITE;
        EXPECT_GE(1.0 * empty / all, c.least) << c.what;
        EXPECT_LE(1.0 * empty / all, c.most) << c.what;
    }
}

TEST(Contours, KeepTheirGrainWhenAValueIsMissing)
{
    constexpr int SIDE = 255; // A pixel for each value, but not quite
    ConeGraph chart(DVGPM_CONTOURCOLORS, SIDE);
    for (int cell = 0; cell < SIDE * SIDE; ++cell)
        chart.faZData[cell] = 3 * scattered(cell);
    const Pixels calm = chart.draw(322, 330);
    // The node in the very middle, row 127 and column 127.
    chart.faZData[SIDE * SIDE / 2] = NAN;
    const Pixels pixels = chart.draw(322, 330);
    const PlotMapping places(chart, FIRST_POSITION, AxisSide::First);
    const POINT start = places.at(0.1, 3.9), end = places.at(3.9, 0.1);
    int changed = 0, all = 0;
    for (int y = start.y; y < end.y; ++y)
        for (int x = start.x; x < end.x; ++x, ++all)
            changed += pixels.at(x, y) != calm.at(x, y);
    // One gap may change its own surroundings, not the way in which the whole map is drawn: 97 %
    // of the pixels must stay as they were.
    EXPECT_LT(1.0 * changed / all, 0.03);
}

TEST(Contours, GoStraightOnBesideGaps)
{
    const struct {
        const char* what;
        int side;
        bool (*isMissing)(int row, int column);
    } cases[] = {
        {"single values, 3 pixels apart", 150,
            [](int row, int column) { return scattered(150 * row + column) < 0.05f; }},
        {"an island in a dense grid", 1000, [](int row, int column) { return row + 3 * column < 1500; }},
    };
    for (const auto& [what, side, isMissing] : cases) {
        ConeGraph chart(DVGPM_CONTOURLINES, side);
        // Heights grow evenly from row to row and are the same within a row, so that each contour
        // is a level line. A bend beside a gap shows as a wrong y.
        for (int cell = 0; cell < side * side; ++cell)
            chart.faZData[cell] =
                isMissing(cell / side, cell % side) ? NAN : static_cast<float>(cell / side) / side;
        chart.draw();
        const std::vector<double> levels = {0.2703, 0.604};
        ContourGrid grid(chart, FIRST_POSITION, levels);
        for (const int level : {0, 1})
            for (const auto& line : grid.lines(level))
                for (const PointF& place : line)
                    EXPECT_NEAR(place.y,
                        PlotMapping(chart, FIRST_POSITION, AxisSide::First)
                            .y(levels[level] * 4 * side / (side - 1)),
                        0.6)
                        << what;
    }
}

TEST(Contours, HaveNoOtherColorsAlongGaps)
{
    ConeGraph chart(DVGPM_CONTOURCOLORS, DENSE);
    for (const double band : {0.0, 2.0, 3.0, 4.0}) {
        chart.dZManualLabelStep = band;
        for (const int missing : {400, 401, 402, 403, 404}) {
            // Low ground before the missing row and high ground after it. Only the two colors and
            // white may occur; a fourth would be a band drawn across the gap between 0.5 and 8.5.
            for (int cell = 0; cell < DENSE * DENSE; ++cell)
                chart.faZData[cell] = cell / DENSE == missing ? NAN : cell / DENSE < missing ? 0.5f : 8.5f;
            const Pixels pixels = chart.draw();
            const int x = chart.rcGraphArea.left + chart.rcGraphArea.width() / 2;
            std::set<COLORREF> colors;
            for (int y = chart.rcGraphArea.top + 30; y < chart.rcGraphArea.bottom - 30; ++y)
                colors.insert(pixels.at(x, y));
            EXPECT_EQ(colors.size(), 3U) << missing << ", " << band;
        }
    }
}

TEST(Contours, ShowWhatStandsOutAmongGaps)
{
    constexpr int APART = 40;
    const struct {
        int side, width;
        float missing;
    } cases[] = {{300, 400, 0.4f}, {DENSE, 600, 0.6f}}; // about as dense as pixels, and denser
    for (const auto& [side, width, missing] : cases) {
        ConeGraph chart(DVGPM_CONTOURCOLORS, side);
        for (int cell = 0; cell < side * side; ++cell)
            chart.faZData[cell] = scattered(cell) < missing ? NAN : 0.5f;
        // Every 40th node in both directions gets a height of 8, also where one was missing. These
        // nodes stand alone, often with gaps on several sides.
        for (int row = APART / 2; row < side; row += APART)
            for (int column = APART / 2; column < side; column += APART)
                chart.faZData[row * side + column] = 8;
        const Pixels pixels = chart.draw(width);
        const PlotMapping places(chart, FIRST_POSITION, AxisSide::First);
        int seen = 0, all = 0;
        for (int row = APART / 2; row < side; row += APART)
            for (int column = APART / 2; column < side; column += APART, ++all) {
                const POINT at = places.at(4.0 * column / (side - 1), 4.0 * row / (side - 1));
                bool isSeen = false;
                // Searches 7 x 7 pixels around the node for a color that is neither paper nor the
                // plain, which has the first color. One pixel is enough, but each node needs it.
                for (int y = at.y - 3; y <= at.y + 3; ++y)
                    for (int x = at.x - 3; x <= at.x + 3; ++x)
                        isSeen |= pixels.at(x, y) != WHITE && pixels.at(x, y) != chart.dwaSubsetColors[0];
                seen += isSeen;
            }
        EXPECT_EQ(seen, all) << side;
    }
}

TEST(GridGaps, AreFoundAtTheEdges)
{
    // Two columns share a place.
    constexpr int SIDE = 40;
    // Each row has a place of its own, while the list of columns holds 0 and the even numbers
    // only.
    LastLines rows, columns = {0};
    for (int i = 0; i < SIDE; ++i)
        rows.push_back(i);
    for (int i = 2; i < SIDE; i += 2)
        columns.push_back(i);
    // Two rows and two columns are emptied, at the first rows, in the middle and at the last. As
    // `left` goes up by one, the two columns by turns fill one place and lie across two, and the
    // gap must be found either way.
    for (const int top : {0, SIDE / 2, SIDE - 2})
        for (int left = 1; left < (top == SIDE / 2 ? SIDE - 2 : SIDE - 4); ++left) {
            const auto readRow = [&](int row, std::span<float> values) {
                std::ranges::fill(values, 1.0f);
                if (row / 2 == top / 2)
                    std::ranges::fill(values.subspan(static_cast<std::size_t>(left), 2), NAN);
            };
            EXPECT_FALSE(emptyPlaces(readRow, rows, columns).empty()) << top << ", " << left;
        }
}

TEST(Contours, ShowLowValuesWhereTheLinesOfABentGridRunTogether)
{
    constexpr int ROWS = 1300, COLUMNS = 10;
    // `place` gets the row as a share from 0 to 1 and the column as a number. In the fan the first
    // column has a radius of 0.1, so 1300 rows crowd together there. In the waves the columns come
    // as close as 0.02 to one another where the sine is -1.
    const struct {
        const char* name;
        std::pair<float, float> (*place)(float row, float column);
        int column;
    } grids[] = {
        {"a fan, whose rows meet in the middle",
            [](float row, float column) {
                return std::pair((0.1f + column) * std::sin(6 * row), (0.1f + column) * std::cos(6 * row));
            },
            1},
        {"waves, whose columns are steep at the top",
            [](float row, float column) {
                return std::pair(100 * row, 20 + column * (1 + 0.98f * std::sin(9 * row)));
            },
            8},
    };
    for (const auto& [name, place, column] : grids) {
        std::vector<std::vector<std::pair<float, float>>> rows(ROWS);
        for (std::size_t row = 0; row < rows.size(); ++row)
            for (int i = 0; i < COLUMNS; ++i)
                rows[row].push_back(place(static_cast<float>(row) / ROWS, static_cast<float>(i)));
        ConeGraph chart(DVGPM_CONTOURCOLORS, 2);
        chart.set(rows);
        // The four heights of the small cone are replaced by one for each node of the new grid.
        // The first two again hold the range, so that a -1 changes only its own surroundings.
        chart.faZData.RemoveAll();
        for (int cell = 0; cell < ROWS * COLUMNS; ++cell)
            chart.faZData.Add(0.5f);
        chart.faZData[0] = -10;
        chart.faZData[1] = 10;
        const Pixels calm = chart.draw();
        // Tries one row in 23, which takes the node through dense and wide parts of the grid. A
        // single changed pixel is enough.
        for (int row = 20; row < ROWS; row += 23) {
            float& at = chart.faZData[row * COLUMNS + column];
            const float before = std::exchange(at, -1.0f);
            EXPECT_FALSE(chart.draw() == calm) << name << ", " << row;
            at = before;
        }
    }
}

TEST(Contours, NeedNoLevelsOnABentGridWithGaps)
{
    constexpr int ROWS = 2600, COLUMNS = 40;
    std::vector<std::vector<std::pair<float, float>>> rows(ROWS);
    ConeGraph chart(DVGPM_CONTOURCOLORS, 2);
    chart.faZData.RemoveAll();
    for (int row = 0; row < ROWS; ++row)
        for (int column = 0; column < COLUMNS; ++column) {
            const float angle = 6 * static_cast<float>(row) / ROWS, radius = static_cast<float>(column);
            rows[static_cast<std::size_t>(row)].emplace_back(
                radius * std::sin(angle), radius * std::cos(angle));
            // Two that stand out in one place, and nothing beside them
            const float pair[] = {0.5f, 0.5f, 9, -9, 0.5f, 0.5f};
            // In six of each 20 rows, column 8 of each ten gets the values of `pair`, with 9 and
            // -9 in the middle, and the columns 7 and 9 beside it get none.
            const bool isAtPair = row % 20 < 6;
            chart.faZData.Add(column % 10 == 8 && isAtPair  ? pair[row % 20]
                              : column % 10 > 6 && isAtPair ? NAN
                                                            : 0.5f);
        }
    chart.set(rows);
    chart.nZManualLimits = 1;
    // A lower limit that is no number leaves no levels to choose colors from. The drawing must
    // still come to its end, and the map stays white.
    chart.dZManualMin = NAN;
    EXPECT_EQ(chart.colorAt(chart.draw(), 10, 10), WHITE);
}

TEST(Contours, HideNoPlainUnderItsExceptions)
{
    double last = 0;
    for (const double high : {0.001, 0.01, 0.05, 0.15, 0.9}) {
        const double seen = seenShare(high, 8);
        EXPECT_GT(seen, last) << high;
        EXPECT_TRUE(high > 0.5 || seen < 0.7) << high << ": " << seen;
        last = seen;
    }
}

TEST(Contours, ShowWhatStandsOutBetweenLinesThatShareAPixel)
{
    const std::vector<float> places = {0, 1, 1.999f, 2, 2.001f, 3, 4};
    std::vector<std::vector<std::pair<float, float>>> rows;
    // The first part of the inner loop starts a new row before its points are added.
    for (const float y : places)
        for (rows.emplace_back(); const float x : places)
            rows.back().emplace_back(x, y);
    ConeGraph chart(DVGPM_CONTOURCOLORS, 7);
    chart.set(rows);
    std::ranges::fill(chart.faZData.values(), 0.5f);
    chart.faZData[0] = -10;
    chart.faZData[1] = 10;
    const Pixels calm = chart.draw();
    for (const float value : {8.0f, -8.0f}) {
        // The middle node at (2, 2). Its neighbors at 1.999 and 2.001 fall on the same pixel or
        // the next, so the cells that show its height have almost no size.
        chart.faZData[3 * 7 + 3] = value;
        EXPECT_FALSE(chart.draw() == calm) << value;
    }
}

TEST(Contours, StandAtTheirValuesOnLogarithmicAxes)
{
    ConeGraph chart(DVGPM_CONTOURLINES);
    // Heights equal x at both ends, so level 40 belongs at x = 40. That is 0.80 of the way along
    // the logarithmic axis; a straight line between the two pixels would put it at 39 / 99, or
    // 0.39.
    chart.set({{{1, 1}, {100, 1}}, {{1, 2}, {100, 2}}});
    chart.faZData = {1, 100, 1, 100};
    chart.nXScaleType = 2;
    chart.draw();
    const std::vector<double> levels = {40};
    const auto lines = ContourGrid(chart, FIRST_POSITION, levels).lines(0);
    ASSERT_EQ(lines.size(), 1U);
    EXPECT_NEAR(lines[0].front().x, PlotMapping(chart, FIRST_POSITION, AxisSide::First).x(40), 0.6);
}

TEST(Contours, NameTheirLevels)
{
    // `lowest` is added to heights from 0 to 4. Steps of 1 from the minimum name 0.5 to 4.5,
    // otherwise the levels are multiples of the step. The last case has heights from -0.6 to 3.4
    // and must call its zero 0.0, without a sign or a remainder.
    const struct {
        float lowest;
        int fromMinimum;
        double step;
        const char* names;
    } cases[] = {{0.5f, 1, 1, "0.5 1.5 2.5 3.5 4.5 "}, {0.5f, 0, 1, "0 1 2 3 4 "},
        {-0.6f, 0, 0.3, "-0.9 -0.6 -0.3 0.0 0.3 0.6 0.9 1.2 1.5 1.8 2.1 2.4 2.7 3.0 3.3 "}};
    for (const auto& c : cases) {
        ConeGraph chart(DVGPM_CONTOURLINES);
        for (float& height : chart.faZData.values())
            height += c.lowest;
        chart.nStepsFromMinimum = c.fromMinimum;
        chart.dZManualLabelStep = c.step;
        chart.draw();
        std::string names;
        for (const double level : contourLevels(chart))
            names += contourLevelText(chart, level) + ' ';
        EXPECT_EQ(names, c.names);
    }
}

TEST(Contours, JoinLinesAndPartSaddles)
{
    ConeGraph chart(23);
    const Pixels pixels = chart.draw();
    // One level near the corners, one around the middle and one above the top, which is at 4 and
    // so gives no line.
    const std::vector<double> levels = {0.5, 2.5, 4.5};
    ContourGrid grid(chart, FIRST_POSITION, levels);
    EXPECT_EQ(grid.lines(0).size(), 4U); // one at each corner
    const auto around = grid.lines(1);
    ASSERT_EQ(around.size(), 1U);
    // The pieces from the single cells have to be joined into one closed line, whose last point is
    // its first.
    EXPECT_EQ(around[0].front(), around[0].back());
    EXPECT_TRUE(grid.lines(2).empty());
    // Lines are smooth, so that red may be mixed with the paper.
    EXPECT_LT(GetGValue(chart.colorAt(pixels, 1, 2)), 128);

    // Two hills at opposite corners of one cell
    chart.set({{{0, 0}, {1, 0}}, {{0, 1}, {1, 1}}});
    chart.faZData = {1, 0, 0, 1};
    ContourGrid saddle(chart, FIRST_POSITION, levels);
    // Level 0.5 crosses all four sides of the cell. The lines must not meet in the middle, so each
    // cuts off one corner and leaves an area of three points there.
    EXPECT_EQ(saddle.lines(0).size(), 2U);
    saddle.eachArea(0, [&](const ContourGrid::Area& area) { EXPECT_EQ(area.counts, (std::vector{3, 3})); });
    // A value that is none leaves a hole.
    chart.faZData = {1, 0, NAN, 1};
    EXPECT_TRUE(ContourGrid(chart, FIRST_POSITION, levels).lines(0).empty());
}

} // namespace
