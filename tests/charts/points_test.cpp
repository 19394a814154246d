/*
 * Draws charts of points, lines, splines and bubbles and checks the pixels at places worked out
 * from data values. chartOf and scatterChartOf build a chart on white paper, the test sets what it
 * needs and calls draw(), and placeOf turns data values into a pixel around which inkAt and hasInk
 * look for marks. The tests draw first and look up places afterwards. A 0 in the rows stands for a
 * missing point.
 */
#include "dvmethods.h"
#include "tests/charts/PlottedChart.h"

#include <gtest/gtest.h>

#include <array>
#include <functional>
#include <memory>
#include <vector>

namespace {

constexpr int BUBBLE = 12;
constexpr COLORREF PAPER = RGB(255, 255, 255);
constexpr COLORREF RED = RGB(255, 0, 0);
constexpr COLORREF GREEN = RGB(0, 255, 0);

using Rows = std::vector<std::vector<float>>;

// Whatever is not PAPER counts as ink later, so a shadow or a grid line on the graph would be
// taken for a mark. In tests that use this chart directly, x counts the points from 1.
std::unique_ptr<PlottedChart> chartOf(int method, const Rows& rows)
{
    auto chart = std::make_unique<PlottedChart>(rows);
    chart->axes[FIRST_AXIS].nPlottingMethod = method;
    chart->nDataShadows = 0;
    chart->dwGraphBackColor = PAPER;
    chart->nGridLineControl = 3;
    return chart;
}

POINT placeOf(const PlottedChart& chart, double x, double y)
{
    return PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(x, y);
}

/// What has been drawn around a place.
RECT inkAt(const PlottedChart& chart, const Pixels& pixels, double x, double y, int reach = 3)
{
    // The right and bottom edges are exclusive, so a reach of 3 gives a square of 7 pixels. A
    // wider symbol would be cut off, which is why tests that measure pass a larger reach.
    const POINT at = placeOf(chart, x, y);
    return pixels.ink({at.x - reach, at.y - reach, at.x + reach + 1, at.y + reach + 1}, PAPER);
}

bool hasInk(const PlottedChart& chart, const Pixels& pixels, double x, double y)
{
    const RECT ink = inkAt(chart, pixels, x, y);
    return ink.left < ink.right;
}

TEST(Points, HaveTheirSymbolsAndLines)
{
    using Places = std::vector<std::array<double, 2>>;
    // The best fit line of 12, 18, 12, 18 has the slope 6 / 5 = 1.2 through (2.5, 15), so at 4.4,
    // beyond the last point, it is at 15 + 1.9 * 1.2 = 17.3. The curve is 18 - 2 * (x - 3) * (x -
    // 3), which gives 13.5 at 1.5. The spline through 10, 20, 20, 10 rises above its points, to
    // 21.5 in the middle.
    const struct {
        const char* what;
        int method;
        std::vector<float> values;
        Places drawn;
        Places empty;
    } cases[] = {
        {"points alone", DVGPM_POINTS, {10, 20, 10}, {{1, 10}, {2, 20}, {3, 10}}, {{1.5, 15}}},
        {"a missing one", DVGPM_POINTS, {10, 0, 20}, {{1, 10}, {3, 20}}, {{2, 15}}},
        {"joined", DVGPM_POINTSPLUSLINE, {10, 20, 10}, {{1, 10}, {1.5, 15}, {2, 20}}, {{2, 10}}},
        {"joined, but not over a missing one", DVGPM_POINTSPLUSLINE, {10, 20, 0, 20, 10},
            {{1.5, 15}, {2, 20}, {4, 20}}, {{3, 20}}},
        {"best fit line", DVGPM_POINTSPLUSBFL, {12, 18, 12, 18}, {{1, 12}, {2, 18}, {2.5, 15}, {4.4, 17.3}},
            {{2.5, 12}}},
        {"none through a single point", DVGPM_POINTSPLUSBFL, {0, 15, 0}, {{2, 15}}, {{1, 15}, {3, 15}}},
        {"best fit curve", DVGPM_POINTSPLUSBFC, {10, 16, 18, 16, 10}, {{1.5, 13.5}, {3.5, 17.5}}, {{3, 14}}},
        {"spline", DVGPM_SPLINE, {10, 20, 20, 10}, {{2.5, 21.5}, {1.5, 16}}, {{2.5, 19}}},
        {"spline over a missing point", DVGPM_SPLINE, {10, 20, 0, 20, 10}, {{3, 21.6}}, {}},
        {"no spline through two points", DVGPM_POINTSPLUSSPLINE, {10, 0, 20}, {{1, 10}, {3, 20}}, {{2, 15}}},
    };
    for (const auto& c : cases) {
        const auto chart = chartOf(c.method, {c.values});
        // Breaks straight joins at a missing point; a line from point 2 to point 4 would otherwise
        // cross (3, 20). The spline passes over its gap all the same.
        chart->nLinesBrokenAtNulls = 1;
        const Pixels pixels = chart->draw(400, 300);
        for (const auto& [x, y] : c.drawn)
            EXPECT_TRUE(hasInk(*chart, pixels, x, y)) << c.what << " at " << x << ", " << y;
        for (const auto& [x, y] : c.empty)
            EXPECT_FALSE(hasInk(*chart, pixels, x, y)) << c.what << " at " << x << ", " << y;
    }
}

TEST(Points, ComeInFourSizes)
{
    int last = 0;
    // Runs from the smallest to the largest, as 3 gives a smaller symbol than 0. Each symbol must
    // reach equally far to both sides of its point, so its width is odd.
    for (const int size : {3, 0, 1, 2}) {
        const auto chart = chartOf(DVGPM_POINTS, {{10, 20, 10}});
        chart->nPointSize = size;
        const Pixels pixels = chart->draw(1600, 1000);
        const RECT ink = inkAt(*chart, pixels, 2, 20, 20);
        const POINT at = placeOf(*chart, 2, 20);
        EXPECT_GT(ink.width(), last) << size;
        EXPECT_EQ(ink.width(), ink.height()) << size;
        EXPECT_EQ(at.x - ink.left, ink.right - 1 - at.x) << size;
        last = ink.width();
    }
}

TEST(Points, TakeTheColorsAndSymbolsOfTheirCells)
{
    const auto chart = chartOf(DVGPM_POINTS, {{10, 10}, {20, 20}});
    constexpr int BOX = 5;
    constexpr int CIRCLE = 2;
    for (const COLORREF color : {RED, RED, RED, GREEN})
        chart->dwaCellColors.Add(color);
    for (const int symbol : {BOX, CIRCLE, BOX, BOX})
        chart->naCellPointTypes.Add(symbol);
    // Cell colors now hold for subset 1 alone, counted from 0. The first subset keeps its subset
    // color in spite of its red cells.
    chart->naCellColorSubsets.Add(1);
    const Pixels pixels = chart->draw(800, 600);
    EXPECT_EQ(chart->colorAt(pixels, 1, 10), chart->dwaSubsetColors.GetAtSafe(0));
    // The circle is an outline, so the paper shows at its center.
    EXPECT_EQ(chart->colorAt(pixels, 2, 10), PAPER);
    EXPECT_EQ(chart->colorAt(pixels, 1, 20), RED);
    EXPECT_EQ(chart->colorAt(pixels, 2, 20), GREEN);
}

TEST(Points, CanBePointedAt)
{
    const auto chart = chartOf(DVGPM_POINTSPLUSLINE, {{10, 20, 0, 10}, {30, 0, 30, 30}});
    chart->nDataHotSpots = 1;
    chart->draw(400, 300);
    std::vector<std::array<int, 2>> found;
    for (const HotSpot& spot : chart->canvas.hsData)
        found.push_back({spot.value1, spot.value2});
    // These are pairs of subset and point, both from 0. The cells that hold 0, point 2 of the
    // first row and point 1 of the second, have no hot spot.
    EXPECT_EQ(found, (std::vector<std::array<int, 2>>{{0, 0}, {0, 1}, {0, 3}, {1, 0}, {1, 2}, {1, 3}}));
}

TEST(Points, ShowThePeakWhereverItLiesInAColumnOfPixels)
{
    // 4000 points on at most 400 columns put ten or more into a column on average. Moving the peak
    // over 24 neighbors tries it at the start, in the middle and at the end of a column, where a
    // drawing that kept just one value of each would lose it.
    constexpr std::size_t inTwoColumns = 24;
    for (const int method : {DVGPM_LINE, DVGPM_SPLINE, DVGPM_STEP, DVGPM_RIBBON})
        for (std::size_t peak = 2000; peak < 2000 + inTwoColumns; ++peak) {
            std::vector<float> values(4000, 10);
            // A higher value elsewhere, so that the peak is not simply the maximum of all values.
            values[0] = 90;
            values[peak] = 70;
            const auto chart = chartOf(method, {values});
            const Pixels pixels = chart->draw(400, 300);
            EXPECT_TRUE(hasInk(*chart, pixels, static_cast<double>(peak + 1), 68)) << method << ", " << peak;
        }
}

TEST(Points, WithThousandsOfThemLoseNoPeak)
{
    std::vector<float> values(100000, 10);
    values[33333] = 90;
    values[66666] = -90;
    for (const int method : {DVGPM_POINTS, DVGPM_SPLINE}) {
        const auto chart = chartOf(method, {values});
        const Pixels pixels = chart->draw(400, 300);
        EXPECT_TRUE(hasInk(*chart, pixels, 33334, 89)) << method;
        EXPECT_TRUE(hasInk(*chart, pixels, 66667, -89)) << method;
        // The other values are 10, so a stroke down to -40 would have run past them towards the
        // opposite peak.
        EXPECT_FALSE(hasInk(*chart, pixels, 33334, -40)) << method;
    }
}

/// The same with x values of its own.
std::unique_ptr<PlottedChart> scatterChartOf(int method, const Rows& rows, const std::vector<float>& x)
{
    auto chart = chartOf(method, rows);
    chart->nObjectType = DVOT_SGRAPH;
    chart->m_bPointXAxis = 0;
    // Add appends, so x values that the chart already has must go first.
    chart->faXData.RemoveAll();
    for (const float value : x)
        chart->faXData.Add(value);
    return chart;
}

TEST(Points, AreAllReachedBySplinesWhereSomeShareTheirX)
{
    // Three points share x 2 with 20, 70 and 20, and two share x 3 with -40 and 30. The curve must
    // reach these extremes, yet not swing down to -10 at x 2.
    const auto chart = scatterChartOf(DVGPM_SPLINE, {{10, 20, 70, 20, -40, 30, 10}}, {1, 2, 2, 2, 3, 3, 4});
    const Pixels pixels = chart->draw(400, 300);
    for (const auto& [x, y] : {std::pair{2, 20}, {2, 68}, {3, -38}, {3, 28}})
        EXPECT_TRUE(hasInk(*chart, pixels, x, y)) << x << ", " << y;
    EXPECT_FALSE(hasInk(*chart, pixels, 2, -10));
}

TEST(Points, LieOnSplinesAlsoOnLaterDaysOfTradingHours)
{
    constexpr int MONDAY = 46027, DAYS = 4, HOURS = 8;
    // Days follow each other with or without a jump at the place where one ends and the next one begins.
    for (const double first : {8.0, 8.5}) {
        std::vector<float> values;
        std::vector<double> times;
        for (int day = 0; day < DAYS; ++day)
            for (int hour = 0; hour <= HOURS - (first > 8); ++hour) {
                // From 8:00 a day has nine points up to 16:00, and the last falls on the place of
                // the next day's first, which is 10 higher. From 8:30 it has eight points up to
                // 15:30, and no place is shared.
                times.push_back(MONDAY + day + (first + hour) / 24);
                values.push_back(static_cast<float>(20 + 10 * day + 5 * (hour % 4)));
            }
        const auto chart = scatterChartOf(DVGPM_SPLINE, {values}, {});
        // The times need doubles: near 46027 a float moves in steps of 1/256 day, more than five
        // minutes.
        chart->daXData.RemoveAll();
        for (const double time : times)
            chart->daXData.Add(time);
        chart->nXDataDouble = chart->nXDateMode = chart->nXTradingHoursOnly = 1;
        chart->dXStartTime = 8.0 / 24;
        chart->dXEndTime = (8.0 + HOURS) / 24;
        const Pixels pixels = chart->draw(800, 600);
        for (std::size_t i = 1; i + HOURS < times.size(); ++i)
            EXPECT_TRUE(hasInk(*chart, pixels, times[i], values[i])) << first << ": " << i;
    }
}

TEST(Points, LieInFrontOfEarlierOnes)
{
    // The points are green, green and red in order. Where the last two follow each other on one
    // place, the earlier, green one stays visible. Where another point comes between them in the
    // list, the red one covers the first.
    const struct {
        const char* what;
        std::vector<float> x;
        COLORREF color;
    } cases[] = {
        {"the last one", {1, 2, 1}, RED},
        {"the second of two that follow each other on a place", {2, 1, 1}, GREEN},
        {"the last one, which others cover in part", {1.004f, 2, 1}, RED},
    };
    for (const auto& c : cases) {
        const auto chart = scatterChartOf(DVGPM_POINTS, {{10, 10, 10}}, c.x);
        for (const COLORREF color : {GREEN, GREEN, RED})
            chart->dwaCellColors.Add(color);
        EXPECT_EQ(chart->colorAt(chart->draw(800, 600), 1, 10), c.color) << c.what;
    }
}

TEST(Points, ShowTheirZValuesAsBubbles)
{
    // The smallest bubble belongs to z 10 and the largest to z 30, while z 0 gives none. A size of
    // 9 acts like 1. The width includes the middle pixel, so a half width of 5 gives 11.
    const struct {
        int size;
        int smallest, largest; ///< half widths in a picture of 1000 pixels
    } cases[] = {{0, 3, 34}, {1, 5, 50}, {2, 7, 75}, {9, 5, 50}};
    for (const auto& c : cases) {
        const auto chart = scatterChartOf(BUBBLE, {{0.001f, 20, 20, 20, 40}}, {1, 2, 4, 6, 7});
        chart->nBubbleItem = 1;
        chart->nBubbleSize = c.size;
        for (const float z : {0, 10, 0, 30, 0})
            chart->faZData.Add(z);
        const Pixels pixels = chart->draw(1000, 700);
        EXPECT_NEAR(inkAt(*chart, pixels, 2, 20, 80).width(), 2 * c.smallest + 1, 2) << c.size;
        EXPECT_FALSE(hasInk(*chart, pixels, 4, 20)) << c.size;
        EXPECT_NEAR(inkAt(*chart, pixels, 6, 20, 80).width(), 2 * c.largest + 1, 3) << c.size;
    }
}

TEST(Points, AreSeenAlsoAsTheSmallestBubbles)
{
    for (const int size : {0, 1, 2}) {
        const auto chart = scatterChartOf(BUBBLE, {{1, 20, 40}}, {1, 5, 9});
        chart->nBubbleItem = 1;
        chart->nBubbleSize = size;
        chart->faZData = {9, 1, 9};
        // Scaled down from 3 in 1000 pixels, a half width would be 0.6 here, but the bubble must
        // still be three pixels wide.
        EXPECT_GE(inkAt(*chart, chart->draw(200, 150), 5, 20).width(), 3) << size;
    }
}

TEST(Points, HaveNoTextsOnOtherBubblesWhereTheHostWantsIt)
{
    // The text belongs to the small bubble with z 1, next to a large one with z 9 at 5.6. In the
    // last case both have the same center, so the text stays on the large one although avoiding is
    // asked for.
    const struct {
        const char* what;
        int wanted;
        std::vector<float> x;
        bool isOnBubble;
    } cases[] = {
        {"beside it", 1, {1, 5, 5.6f, 9}, false},
        {"as the host likes", 0, {1, 5, 5.6f, 9}, true},
        {"or where its point lies", 1, {1, 5.6f, 5.6f, 9}, true},
    };
    for (const auto& c : cases) {
        const auto chart = scatterChartOf(BUBBLE, {{1, 20, 20, 40}}, c.x);
        chart->nBubbleItem = 1;
        chart->faZData = {1, 1, 9, 1};
        chart->naLabelsAvoidSubset = {c.wanted};
        chart->nDataLabelsShown = 1;
        chart->nDataLabelContent = 3;
        for (const char* text : {"", "HHHHH", "", ""})
            chart->szaDataLabels.Add(text);
        const Pixels pixels = chart->draw(800, 600);
        const POINT at = placeOf(*chart, 5.6, 20);
        // The color of the subset takes the place of the paper here, so ink is what differs from
        // the bubble's filling, namely the text. The corners of the square are about 38 pixels
        // from the center and must lie within the bubble.
        const RECT ink = pixels.ink({at.x - 27, at.y - 27, at.x + 27, at.y + 27},
            static_cast<COLORREF>(chart->dwaSubsetColors.GetAtSafe(0)));
        EXPECT_EQ(ink.left < ink.right, c.isOnBubble) << c.what;
    }
}

TEST(Points, CanHaveTexts)
{
    const struct {
        int method, shown, content;
        bool hasText;
    } cases[] = {{DVGPM_POINTS, 0, 1, false}, {DVGPM_POINTS, 1, 0, false}, {DVGPM_POINTS, 1, 1, true},
        {DVGPM_POINTS, 1, 2, true}, {DVGPM_LINE, 1, 3, true}, {DVGPM_SPLINE, 1, 1, false}};
    for (const auto& c : cases) {
        const auto chart = scatterChartOf(c.method, {{20, 20, 20}}, {1, 2, 3});
        chart->nDataLabelsShown = c.shown;
        chart->nDataLabelContent = c.content;
        chart->szaPointLabels.SetFromText("aaa\tbbb\tccc", 3);
        chart->szaDataLabels.SetFromText("aaa\tbbb\tccc", 3);
        const Pixels pixels = chart->draw(800, 600);
        const POINT at = placeOf(*chart, 2, 20);
        // Looks to the upper right of the point, past its symbol. All values are 20, so a line
        // runs level below this area and is not taken for text.
        const RECT ink = pixels.ink({at.x + 6, at.y - 20, at.x + 30, at.y - 3}, PAPER);
        EXPECT_EQ(ink.left < ink.right, c.hasText) << c.method << ' ' << c.shown << ' ' << c.content;
    }
}

TEST(Points, AreToldApartWithoutColors)
{
    const NCUIntArray usual = {3, 9, 5, 11, 1, 0, 2, 4, 8, 10, 7, 6, 3, 9};
    // Subsets share a color only where symbols tell them apart. {3} is too short for two subsets
    // and {3, 3} repeats itself, so their colors differ. The usual list serves 14 subsets although
    // its last two symbols repeat the first two, but not 15.
    const struct {
        NCUIntArray symbols;
        std::size_t subsets;
        bool bySymbols;
        int statistic = 0;
    } cases[] = {
        {{3, 9}, 2, true},
        {{3}, 2, false},
        {{3, 3}, 2, false},
        {{3, 9}, 2, true, 3},
        {usual, 14, true, 3},
        {{3, 9, 5, 11, 1, 0, 2, 4, 8, 10, 7, 3, 3}, 13, false},
        {usual, 15, false},
    };
    for (const auto& c : cases) {
        std::vector<std::vector<float>> rows;
        for (std::size_t subset = 1; subset <= c.subsets; ++subset)
            rows.emplace_back(2, 10.0f * static_cast<float>(subset));
        const auto chart = chartOf(DVGPM_POINTS, rows);
        chart->nViewingStyle = 1;
        chart->naSubsetPointTypes = c.symbols;
        if (c.statistic)
            chart->naAutoStatSubsets = {c.statistic};
        const Pixels pixels = chart->draw(800, 600);
        EXPECT_EQ(chart->colorAt(pixels, 1, 10) == chart->colorAt(pixels, 1, 20), c.bySymbols)
            << c.subsets << " with " << c.symbols.GetSize();
    }
}

TEST(Points, OfOneSubsetCanBeDrawnAmongOtherMethods)
{
    const auto chart = chartOf(DVGPM_LINE, {{10, 20}, {20, 10}, {30, 30}});
    for (const int method : {DVGPM_POINTS, DVGPM_LINE, DVGPM_POINTSPLUSLINE})
        chart->naSubsetPlottingMethods.Add(method);
    const Pixels pixels = chart->draw(400, 300);
    // A line of the first subset from 10 to 20 would pass here, but that subset has points alone.
    // The second falls from 20 to 10 and is at 17.5 for the same x.
    EXPECT_FALSE(hasInk(*chart, pixels, 1.25, 12.5));
    EXPECT_TRUE(hasInk(*chart, pixels, 1.25, 17.5));
    EXPECT_TRUE(hasInk(*chart, pixels, 1.5, 30));
}

TEST(Points, OfManyColorsAreNotJoined)
{
    for (const int method : {DVGPM_POINTS, BUBBLE}) {
        const auto chart = scatterChartOf(method, {{10, 20}}, {1, 2});
        chart->nBubbleItem = 1;
        chart->faZData = {1, 2};
        chart->dwaCellColors = {RED, GREEN};
        const Pixels pixels = chart->draw(800, 600);
        // A line between the two points would pass through this middle.
        EXPECT_FALSE(hasInk(*chart, pixels, 1.5, 15)) << method;
    }
}

TEST(Points, KeepTheirTextsWhereNoCornerIsFree)
{
    const auto inkOf = [](const char* lastText) {
        const auto chart =
            scatterChartOf(DVGPM_POINTS, {{1, 20, 20, 20, 20, 20, 40}}, {0, 50, 50, 50, 50, 50.4f, 99});
        chart->nDataLabelsShown = 1;
        chart->nDataLabelContent = 3;
        chart->nPointSize = 0;
        // The four points in the middle lie almost on each other and a fifth is close by, so their
        // texts compete for the same corners. The first and last points stretch the axes around
        // them.
        chart->faYData = {1, 20, 20.1f, 20.2f, 20.3f, 20.2f, 40};
        for (const char* text : {"", "HHHHHHHH", "HHHHHHHH", "HHHHHHHH", "HHHHHHHH", lastText, ""})
            chart->szaDataLabels.Add(text);
        const Pixels pixels = chart->draw(800, 600);
        const POINT at = placeOf(*chart, 50, 20);
        return pixels.ink({at.x, at.y - 50, at.x + 300, at.y + 50}, PAPER);
    };
    // The last text is twice as long as the others, so its end sticks out beyond them if it is
    // drawn. The empty text gives the extent without it.
    EXPECT_GT(inkOf("HHHHHHHHHHHHHHHH").right, inkOf("").right);
}

} // namespace
