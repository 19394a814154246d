/*
 * Draws bars, stacks and histograms in plain colors and finds them again by color. BarChart sets
 * up a flat chart; after draw, areaOf gives the extent of one color and placeOf the pixel for a
 * point and a value, so that the drawn edges can be compared with the data. Larger cases probe
 * single places or walk along one row, to see that bars neither vanish nor cover each other when
 * many points share a pixel. Changes to settings count only for drawings made after them.
 */
#include "PlottedChart.h"

#include <gtest/gtest.h>

#include <array>
#include <set>

namespace {

constexpr COLORREF RED = RGB(255, 0, 0);
constexpr COLORREF GREEN = RGB(0, 160, 0);
constexpr COLORREF BLUE = RGB(0, 0, 255);
constexpr COLORREF PAPER = RGB(255, 255, 255);
// The constructor makes this the null value of the chart, so a point with it has no bar.
constexpr float MISSING = -999;

constexpr int WIDTH = 600;
constexpr int HEIGHT = 400;

/// Flat bars in one plain color for each subset.
class BarChart : public PlottedChart {
public:
    BarChart(int method, const std::vector<std::vector<float>>& rows) : PlottedChart(rows)
    {
        dYNullValue = MISSING;
        nStackedMethodsLocked = 0;
        nDataShadows = 0;
        axes[FIRST_AXIS].nPlottingMethod = method;
        // The three colors repeat, so a fourth subset would be red again and could not be told
        // from the first.
        for (int s = 0; s < nSubsets; ++s)
            dwaSubsetColors.SetAtGrow(s, std::array{RED, GREEN, BLUE}[static_cast<std::size_t>(s % 3)]);
    }

    // Hides the drawing method of the base class. Tests that need another size have to name
    // PlottedChart::draw, and areaOf would see only the first 600 by 400 pixels of their pictures.
    Pixels draw() { return PlottedChart::draw(WIDTH, HEIGHT); }

    /// What a color covers in the picture.
    static RECT areaOf(const Pixels& pixels, COLORREF color)
    {
        // Starts inside out, so the first match sets all four sides and a color that is missing
        // fails a check for a width above 0. Right and bottom are exclusive: a single pixel at 10,
        // 20 gives 10, 20, 11, 21.
        RECT found{WIDTH, HEIGHT, 0, 0};
        for (int y = 0; y < HEIGHT; ++y)
            for (int x = 0; x < WIDTH; ++x)
                if (pixels.at(x, y) == color)
                    found = {std::min(found.left, x), std::min(found.top, y), std::max(found.right, x + 1),
                        std::max(found.bottom, y + 1)};
        return found;
    }
    // Builds the mapping from the chart as it stands, so it belongs after drawing.
    POINT placeOf(double x, double y) const
    {
        return PlotMapping(*this, FIRST_POSITION, AxisSide::First).at(x, y);
    }
};

TEST(Bars, StandSideBySideAroundTheirPointAndReachToTheirValues)
{
    // The second point is missing in both subsets, which leaves one bar for each color, so areaOf
    // measures exactly that bar.
    BarChart chart(DVGPM_BAR, {{30, MISSING}, {-20, MISSING}});
    const Pixels pixels = chart.draw();
    const RECT up = chart.areaOf(pixels, RED);
    const RECT down = chart.areaOf(pixels, GREEN);
    EXPECT_EQ(up.top, chart.placeOf(1, 30).y);
    EXPECT_EQ(up.bottom, chart.placeOf(1, 0).y);
    EXPECT_EQ(down.top, chart.placeOf(1, 0).y);
    EXPECT_EQ(down.bottom, chart.placeOf(1, -20).y);
    // The right side is exclusive, so equal numbers mean that the bars touch without a gap or an
    // overlap.
    EXPECT_EQ(up.right, down.left);
    EXPECT_EQ(up.width(), down.width());
    EXPECT_NEAR(up.right, chart.placeOf(1, 0).x, 1);
}

TEST(Bars, AreNotCutThroughByTheirSymbols)
{
    // Three layers of 30 reach up to 90. Each pixel row below that must have some ink within half
    // a step of the second point, so a symbol that wipes out the whole width of the bar fails.
    for (const int points : {20, 44, 50, 57}) {
        const std::vector<float> values(static_cast<std::size_t>(points), 30);
        BarChart chart(DVGPM_BARSTACKED, {values, values, values});
        chart.nViewingStyle = 2;
        const Pixels pixels = chart.PlottedChart::draw(320, 300);
        for (int y = chart.placeOf(2, 90).y + 1; y < chart.placeOf(2, 0).y; ++y) {
            const RECT row = {chart.placeOf(1.5, 0).x, y, chart.placeOf(2.5, 0).x, y + 1};
            EXPECT_GT(pixels.ink(row, PAPER).width(), 0) << points << " points, " << y;
        }
    }
}

TEST(Bars, ShowEachValueWhereItBelongs)
{
    struct Probe {
        double x, y;
        COLORREF color;
    };
    // At point 1 the stack is red to 30 and blue to 40, with green down to -20. As shares, the
    // sizes 30, 20 and 10 of 60 put the borders at 50 and 83.3.
    const std::vector<std::vector<float>> mixed = {{30, 10}, {-20, 10}, {10, MISSING}};
    const struct {
        const char* name;
        int method;
        std::vector<std::vector<float>> rows;
        std::function<void(BarChart&)> setUp;
        std::vector<Probe> probes;
    } cases[] = {
        {"stacks grow up and down from zero", DVGPM_BARSTACKED, mixed, {},
            {{1, 29, RED}, {1, 31, BLUE}, {1, 39, BLUE}, {1, 41, PAPER}, {1, -1, GREEN}, {1, -19, GREEN},
                {2, 9, RED}, {2, 11, GREEN}, {2, 21, PAPER}}},
        {"so do horizontal ones", DVGPM_HORZBARSTACKED, mixed, {},
            {{1, 29, RED}, {1, 31, BLUE}, {1, -1, GREEN}, {1, -19, GREEN}, {2, 19, GREEN}, {2, 21, PAPER}}},
        {"shares of the whole", DVGPM_BARSTACKEDPCT, mixed, {},
            {{1, 49, RED}, {1, 51, GREEN}, {1, 84, BLUE}, {1, 99, BLUE}, {2, 49, RED}, {2, 99, GREEN}}},
        {"horizontal bars", DVGPM_HORZBAR, {{30, -10}}, {},
            {{1, 29, RED}, {1, -1, PAPER}, {2, -9, RED}, {2, 1, PAPER}}},
        {"bars between two values", DVGPM_BAR, {{30, 20}},
            [](BarChart& chart) {
                // The z values give the other end of each bar: 10 to 30 at the first point. At the
                // second it is 25, above the value of 20, and the bar fills what lies between.
                chart.nBarsFloating = 1;
                chart.faZData.SetAtGrow(0, 10);
                chart.faZData.SetAtGrow(1, 25);
            },
            {{1, 11, RED}, {1, 29, RED}, {2, 19, PAPER}, {2, 21, RED}, {2, 24, RED}}},
        {"stacks that go on from a value", DVGPM_BARSTACKED, {{30, 20}, {-10, 10}},
            [](BarChart& chart) {
                // The z value is where the stack starts. At point 1 red goes from 10 to 40 and
                // green comes back by 10 to 30, covering red there; at point 2 red ends at 25 and
                // green at 35.
                chart.nStacksFloating = 1;
                chart.faZData.SetAtGrow(0, 10);
                chart.faZData.SetAtGrow(1, 5);
            },
            {{1, 29, RED}, {1, 31, GREEN}, {1, 39, GREEN}, {2, 6, RED}, {2, 34, GREEN}}},
        {"bars between two values in thousands", DVGPM_BAR, {{300000, 200000}},
            [](BarChart& chart) {
                // The z values must be divided like the data: 300000 and 100000 become a bar from
                // 100 to 300.
                chart.nExponentsRescaleData = chart.nBarsFloating = 1;
                chart.faZData = {100000, 250000};
            },
            {{1, 110, RED}, {1, 290, RED}, {2, 190, PAPER}, {2, 210, RED}, {2, 240, RED}}},
        {"stacks in thousands", DVGPM_BARSTACKED, {{300000, 200000}, {100000, 100000}},
            [](BarChart& chart) {
                // The start is divided as well: 100 + 300 puts the border of the first stack at
                // 400 and its end at 500.
                chart.nExponentsRescaleData = chart.nStacksFloating = 1;
                chart.faZData = {100000, 50000};
            },
            {{1, 90, PAPER}, {1, 390, RED}, {1, 410, GREEN}, {1, 490, GREEN}, {2, 240, RED},
                {2, 260, GREEN}}},
        {"outlines in a color of their own", DVGPM_BAR, {{30, -20}},
            [](BarChart& chart) { chart.nOutlineColor = BLUE; },
            {{1, 30, BLUE}, {1, 28, RED}, {2, -18, RED}}},
        {"logarithmic axes", DVGPM_BAR, {{0.01f, 1000}},
            [](BarChart& chart) { chart.axes[FIRST_AXIS].nYScaleType = 2; },
            {{1, 0.02, RED}, {1, 2, PAPER}, {2, 0.5, PAPER}, {2, 2, RED}, {2, 900, RED}}},
        {"comparison subsets need no room", DVGPM_BAR, {{30, 30}, {10, 10}},
            [](BarChart& chart) { chart.axes[FIRST_AXIS].nComparisonSubsets = 1; }, {{1, 20, RED}}},
        {"methods of their own", DVGPM_BAR, {{30, 30}, {10, 10}, {20, 20}},
            [](BarChart& chart) {
                // The two stacked subsets share one place left of the point and reach 40, and the
                // plain bar stands at its right and reaches 20.
                for (const int code : {DVGPM_BARSTACKED, DVGPM_BARSTACKED, DVGPM_BAR})
                    chart.naSubsetPlottingMethods.Add(code);
            },
            {{0.8, 29, RED}, {0.8, 31, GREEN}, {0.8, 39, GREEN}, {1.2, 19, BLUE}, {1.2, 21, PAPER}}},
    };
    for (const auto& [name, method, rows, setUp, probes] : cases) {
        SCOPED_TRACE(name);
        BarChart chart(method, rows);
        // Cases without special settings have an empty function, and calling that would throw.
        if (setUp)
            setUp(chart);
        const Pixels pixels = chart.draw();
        for (const auto& [x, y, color] : probes)
            EXPECT_EQ(chart.colorAt(pixels, x, y), color) << "at point " << x << ", value " << y;
    }
}

TEST(Bars, NeverHideEachOther)
{
    // Stacks apart from each other, or against the other scale, stand side by side, too.
    const int codes[][3] = {
        {DVGPM_BARSTACKED, DVGPM_BAR, DVGPM_BARSTACKED},
        {DVGPM_BARSTACKED, 1000 + DVGPM_BARSTACKED, 1000 + DVGPM_BARSTACKED},
        {DVGPM_BAR, 1000 + DVGPM_BAR, DVGPM_BARSTACKEDPCT},
    };
    for (const auto& methods : codes)
        for (const std::size_t points : {2U, 1000U}) {
            // All values are equal, so a subset drawn over another would hide it completely. With
            // 1000 points there are more points than pixels, and the subsets must share the
            // columns.
            BarChart chart(DVGPM_BAR, std::vector(3, std::vector<float>(points, 10)));
            chart.nSubsetOrderKept = 1;
            for (const int code : methods)
                chart.naSubsetPlottingMethods.Add(code);
            const Pixels pixels = chart.draw();
            for (const COLORREF color : {RED, GREEN, BLUE})
                EXPECT_GT(chart.areaOf(pixels, color).width(), 0) << methods[1] << " " << methods[2];
        }
}

TEST(Bars, OfAxesInOneBandStandSideBySide)
{
    // One subset is on the first axis and two are stacked on the second, all with equal values in
    // the same band. Bars placed for each axis alone would cover those of the other.
    BarChart chart(DVGPM_BAR, {{10, 10}, {10, 10}, {10, 10}});
    for (const int count : {1, 2})
        chart.naSubsetsPerAxis.Add(count);
    chart.naAxesPerBand.Add(2);
    chart.axes[AxisNumber{1}].nPlottingMethod = DVGPM_BARSTACKED;
    chart.Reinitialize();
    chart.Graph::BuildImage(PictureFor::Screen, {WIDTH, HEIGHT});
    const Pixels pixels(chart);
    for (const COLORREF color : {RED, GREEN, BLUE})
        EXPECT_GT(chart.areaOf(pixels, color).width(), 0);
}

TEST(Bars, StayWithinTheirAxis)
{
    // With limits of 50 and 100, the first value is too low to show and the second is cut off at
    // the top. All the red must therefore lie right of the middle between the points.
    BarChart chart(DVGPM_BAR, {{30, 120}});
    AxisSettings& axis = chart.axes[FIRST_AXIS];
    axis.nYManualLimits = 3;
    axis.dYManualMin = 50;
    axis.dYManualMax = 100;
    const RECT bars = chart.areaOf(chart.draw(), RED);
    EXPECT_GT(bars.left, chart.placeOf(1.5, 50).x) << "too low to be seen";
    EXPECT_EQ(bars.top, chart.placeOf(2, 100).y);
    EXPECT_NEAR(bars.bottom, chart.placeOf(2, 50).y, 1);
}

/// The second subset has every other value only.
TEST(Bars, OfEachSubsetAreSeenWhereTheyShareTheirPixels)
{
    for (const int method : {DVGPM_BAR, DVGPM_HORZBAR})
        for (const std::size_t points : {140U, 250U, 1000U, 20000U}) {
            // Starting at index 0, every second value is replaced, so the middle subset has values
            // at the even points only.
            std::vector<float> halves(points, 50);
            for (std::size_t i = 0; i < points; i += 2)
                halves[i] = MISSING;
            const std::vector<float> whole(points, 50);
            BarChart chart(method, {whole, halves, whole});
            chart.axes[FIRST_AXIS].nYManualLimits = 3;
            const Pixels pixels = chart.draw();
            int seen[3] = {};
            const POINT from = chart.placeOf(1, 10), to = chart.placeOf(static_cast<double>(points), 10);
            // Walks along the level of value 10, to the right for upright bars and down for
            // horizontal ones; the other coordinate stays as it is.
            for (POINT at = from; at.x <= to.x && at.y <= to.y; ++(method == DVGPM_BAR ? at.x : at.y))
                for (const std::size_t subset : {0U, 1U, 2U})
                    seen[subset] += pixels.at(at.x, at.y) == std::array{RED, GREEN, BLUE}[subset];
            const int all = method == DVGPM_BAR ? to.x - from.x : to.y - from.y;
            // The outer subsets must each have more than a fifth of the pixels. The middle one has
            // half as many bars, so a ninth is enough.
            EXPECT_GT(seen[0], all / 5) << points;
            EXPECT_GT(seen[1], all / 9) << points;
            EXPECT_GT(seen[2], all / 5) << points;
        }
}

TEST(Bars, KeepTheirColorInsideTheirOutlines)
{
    for (const int width : {800, 2400, 4000})
        for (const int points : {20, 60, 100, 150}) {
            BarChart chart(
                DVGPM_BAR, std::vector(3, std::vector<float>(static_cast<std::size_t>(points), 50)));
            chart.nDataShadows = 2;
            chart.axes[FIRST_AXIS].nYManualLimits = 3;
            const Pixels pixels = chart.PlottedChart::draw(width, width / 2);
            const POINT from = chart.placeOf(2, 10), to = chart.placeOf(points - 1, 10);
            // Counts black along the level of value 10, from the second point to the last but one.
            // As bars get narrow, their outlines must not take half of the row or more.
            int black = 0;
            for (int x = from.x; x < to.x; ++x)
                black += pixels.at(x, from.y) == 0;
            EXPECT_LT(black, (to.x - from.x) / 2) << points << " in " << width;
        }
}

TEST(Bars, OfManyPointsLeaveNoPattern)
{
    // In a picture 600 pixels wide, 90 points leave room for gaps of one pixel, while 150 and 1000
    // points must form an unbroken area.
    const struct {
        int points;
        int widestGap;
    } cases[] = {{90, 1}, {150, 0}, {1000, 0}};
    for (const auto& [points, widestGap] : cases) {
        BarChart chart(DVGPM_BAR, {std::vector<float>(static_cast<std::size_t>(points), 50)});
        const Pixels pixels = chart.draw();
        const RECT bars = chart.areaOf(pixels, RED);
        std::set<int> gaps;
        // One pixel before the first red one, so the left end counts as a gap of 0.
        int last = bars.left - 1;
        for (int x = bars.left; x < bars.right; ++x)
            if (pixels.at(x, bars.bottom - 2) == RED)
                gaps.insert(x - std::exchange(last, x) - 1);
        EXPECT_EQ(*gaps.rbegin(), widestGap) << points;
    }
}

TEST(Bars, OfThousandsOfPointsHideNoneThatRisesAboveTheLast)
{
    // At least ten points share each column. Green is higher nearly everywhere and may cover red,
    // but the single red value of 60 must still stick out above 40.
    std::vector<float> low(6000, 20);
    const std::vector<float> high(6000, 40);
    low[3000] = 60;
    BarChart chart(DVGPM_BAR, {low, high});
    chart.axes[FIRST_AXIS].nYManualLimits = 3;
    chart.axes[FIRST_AXIS].dYManualMax = 70;
    const Pixels pixels = chart.draw();
    // Index 3000 is point 3001, as points count from 1. Value 50 is above the green bars and below
    // the peak.
    const POINT peak = chart.placeOf(3001, 50);
    // Beside the peak the columns must have no holes at value 10 and must be green at 30, above
    // the red values of 20.
    for (int x = peak.x - 20; x < peak.x - 1; ++x) {
        EXPECT_NE(pixels.at(x, chart.placeOf(1, 10).y), PAPER) << x;
        EXPECT_EQ(pixels.at(x, chart.placeOf(1, 30).y), GREEN) << x;
    }
    EXPECT_EQ(pixels.at(peak.x, peak.y), RED);
}

TEST(Bars, CanBePointedAtWhereTheyAreDrawn)
{
    BarChart chart(DVGPM_BAR, {{30, 20}, {-20, MISSING}});
    chart.nDataHotSpots = 1;
    const Pixels pixels = chart.draw();
    // Four cells with one missing give three spots; a missing value has none.
    ASSERT_EQ(chart.canvas.hsData.GetSize(), 3);
    // The second spot is that of the only green bar, so spots go through the subsets of a point
    // before the next point. It must match the drawn pixels exactly.
    const HotSpot spot = chart.canvas.hsData.GetAt(1);
    const RECT down = chart.areaOf(pixels, GREEN);
    EXPECT_EQ((RECT{spot.left, spot.top, spot.right, spot.bottom}), down);
}

TEST(Histogram, CountsValuesBetweenBounds)
{
    // The four ones alone would reach only 4, so red at 4.5 shows that the 2 falls into the same
    // bin. Nothing lies near 3, and the values from 7 upward fill the bin there.
    BarChart chart(DVGPM_HISTOGRAM, {{1, 1, 1, 1, 2, 7, 7, 8}});
    const Pixels pixels = chart.draw();
    EXPECT_EQ(chart.colorAt(pixels, 1, 4.5), RED);
    EXPECT_EQ(chart.colorAt(pixels, 3, 0.5), PAPER) << "an empty bin";
    EXPECT_EQ(chart.colorAt(pixels, 7, 0.5), RED);
}

TEST(Histogram, CountsComparisonSubsetsLikeOthersAndNoneAtTheRight)
{
    const struct {
        int comparisons, atTheRight;
        bool isCounted;
    } cases[] = {{1, 0, true}, {0, 1, false}};
    // The second subset is either a comparison subset, which is counted, or at the right axis,
    // which is not.
    for (const auto& c : cases) {
        BarChart chart(DVGPM_HISTOGRAM, {{1, 1, 1, 1, 2, 7, 7, 8}, {3, 3, 3, 5, 5, 6, 8, 8}});
        chart.axes[FIRST_AXIS].nComparisonSubsets = c.comparisons;
        chart.axes[FIRST_AXIS].nRightYSubsets = c.atTheRight;
        const Pixels pixels = chart.draw();
        EXPECT_GT(chart.areaOf(pixels, RED).width(), WIDTH / 2);
        // Bars of the histogram spread over more than half of the picture, so a small patch of
        // green elsewhere is not taken for them.
        EXPECT_EQ(chart.areaOf(pixels, GREEN).width() > WIDTH / 2, c.isCounted) << c.atTheRight;
    }
}

TEST(Histogram, OfSingleSubsetsShowsTheirValues)
{
    // A histogram set for a single subset, not for the axis, does not count: alone, the value 30
    // is drawn as a bar that is red at 29.
    BarChart alone(DVGPM_LINE, {{30, 10}});
    alone.naSubsetPlottingMethods = {DVGPM_HISTOGRAM};
    const Pixels bars = alone.draw();
    EXPECT_EQ(alone.colorAt(bars, 1.2, 29), RED);
    // Next to a subset with bars it becomes a line: red at 30 between the points, and paper just
    // below it.
    BarChart among(DVGPM_LINE, {{30, 30}, {10, 10}});
    among.naSubsetPlottingMethods = {DVGPM_HISTOGRAM, DVGPM_BAR};
    const Pixels line = among.draw();
    EXPECT_EQ(among.colorAt(line, 1.5, 30), RED);
    EXPECT_EQ(among.colorAt(line, 1.5, 29), PAPER);
}

TEST(Bars, HaveAShadowBehindTheirFarSide)
{
    BarChart chart(DVGPM_BAR, {{30, MISSING}});
    chart.nDataShadows = 2;
    const Pixels pixels = chart.draw();
    const RECT front = chart.areaOf(pixels, RED);
    // The side of a bar is a darker shade of its color, 191 being about three quarters of 255, so
    // it can be measured apart from the front.
    const RECT side = chart.areaOf(pixels, RGB(191, 0, 0));
    // Half the height of the front keeps the probe away from the slanting ends of the side and the
    // shadow.
    const int y = (front.top + front.bottom) / 2;
    EXPECT_GT(side.right, front.right);
    // Behind the outline
    EXPECT_EQ(pixels.at(side.right + 1, y), 0);
}

} // namespace
