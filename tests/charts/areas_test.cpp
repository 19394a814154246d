/*
 * Draws small charts with areas, stacked areas and ribbons and checks the colors of single pixels.
 * Most tests build a chart with chartOf, adjust its settings, draw it, and hand the pixels to
 * expectColors with probes given as point number and value. Drawing has to come before the
 * probing, because a place in the picture is worked out from the chart as it was laid out. Tests
 * for which a few probes are not enough count colored samples along a line or compare hot spots
 * and ink with the place that PlotMapping gives.
 */
#include "dvmethods.h"
#include "tests/charts/PlottedChart.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

constexpr COLORREF PAPER = RGB(255, 255, 255);
// chartOf does not hand these three to the chart. The tests rely on the first three subsets being
// drawn in exactly these colors.
constexpr COLORREF FIRST = RGB(0, 128, 0);
constexpr COLORREF SECOND = RGB(0, 0, 128);
constexpr COLORREF THIRD = RGB(128, 0, 0);

/// Drawn flat: nothing but the areas themselves has a color.
std::unique_ptr<PlottedChart> chartOf(int method, const std::vector<std::vector<float>>& rows)
{
    auto chart = std::make_unique<PlottedChart>(rows);
    chart->nStackedMethodsLocked = 0;
    chart->axes[FIRST_AXIS].nPlottingMethod = method;
    chart->nDataShadows = 0;
    chart->dwGraphBackColor = PAPER;
    return chart;
}

// A place in data units with the color expected there. Points count from 1, so x = 1.2 lies a
// fifth of the way from the first point to the second.
struct Sample {
    double x;
    double y;
    COLORREF color;
};

void expectColors(const PlottedChart& chart, const Pixels& pixels, const std::vector<Sample>& samples,
    const std::string& what)
{
    // EXPECT_EQ lets the loop go on after a mismatch, so one run reports each wrong probe together
    // with the name of its case.
    for (const Sample& sample : samples)
        EXPECT_EQ(chart.colorAt(pixels, sample.x, sample.y), sample.color)
            << what << " at " << sample.x << ", " << sample.y;
}

TEST(Areas, FillWhatLiesBetweenTheirValuesAndTheBaseLine)
{
    // Probes lie just inside and just outside the slanting edge. With 10, 20, 10 the edge at x =
    // 1.2 is at 12, so value 19 is paper there, while at x = 2 it is filled.
    const struct {
        const char* what;
        std::vector<float> values;
        // Goes to nZeroBaseline. With 1 the area ends at zero; with 0 it goes down to the edge of
        // the plot, which is why -9 is filled under the positive value in the last case.
        int fromZero;
        std::vector<Sample> samples;
    } cases[] = {
        {"positive", {10, 20, 10}, 1, {{2, 12, FIRST}, {2, 19, FIRST}, {1.2, 19, PAPER}}},
        {"missing in the middle", {20, 0, 10}, 1, {{2, 14, FIRST}, {2, 16, PAPER}}},
        {"missing at the end", {10, 20, 0}, 1, {{1.9, 12, FIRST}, {2.1, 12, PAPER}}},
        {"negative", {-10, -20, -10}, 1, {{2, -12, FIRST}, {2, -19, FIRST}, {1.2, -19, PAPER}}},
        {"both", {10, -10, -10}, 1, {{1.1, 5, FIRST}, {1.1, -5, PAPER}, {2.5, -5, FIRST}, {2.5, 5, PAPER}}},
        {"both from the edge", {10, -5, -10}, 0, {{1.1, 5, FIRST}, {1.1, -9, FIRST}, {2.9, -5, PAPER}}},
    };
    for (const auto& c : cases) {
        const auto chart = chartOf(DVGPM_AREA, {c.values});
        chart->axes[FIRST_AXIS].nZeroBaseline = c.fromZero;
        expectColors(*chart, chart->draw(400, 300), c.samples, c.what);
    }
}

TEST(Areas, BeginAtOneOnLogarithmicAxes)
{
    // The edge is straight in the logarithm. From 0.1 to 10 it is near 0.16 at x = 1.1, so 0.5
    // lies between it and the base line at 1. At x = 1.9 it is near 6.3, so 2 is filled and 0.5 is
    // below the base line.
    const auto chart = chartOf(DVGPM_AREA, {{0.1f, 10}});
    chart->axes[FIRST_AXIS].nYScaleType = 2;
    chart->axes[FIRST_AXIS].nZeroBaseline = 1;
    expectColors(*chart, chart->draw(400, 300), {{1.1, 0.5, FIRST}, {1.9, 2, FIRST}, {1.9, 0.5, PAPER}}, "");
}

TEST(Areas, LieOverEarlierOnesWhichShowThroughAsDashes)
{
    // The second area reaches 20 and covers the first one, whose upper edge is at 15. The third
    // ends at 10 and leaves that edge alone.
    const auto chart = chartOf(DVGPM_AREA, {{15, 15, 15}, {20, 20, 20}, {10, 10, 10}});
    // Draws anew at each call, so a setting changed between two calls takes effect.
    const auto dashes = [&] {
        const Pixels pixels = chart->draw(800, 600);
        int found = 0;
        // About 160 samples are taken along the hidden edge. More than 20 hits show that it is
        // visible, fewer than 150 that it is broken into dashes and not solid.
        for (double x = 1.2; x < 2.8; x += 0.01)
            found += chart->colorAt(pixels, x, 15) == FIRST;
        return found;
    };
    EXPECT_GT(dashes(), 20);
    EXPECT_LT(dashes(), 150);
    chart->nAreaOutlinesHidden = 1;
    EXPECT_EQ(dashes(), 0);
}

TEST(StackedAreas, AddUpPointByPoint)
{
    // Probes sit on both sides of each border between layers. In "sums" the borders are 10, 30 and
    // 35; in "percent" the first point has 30 of 40, so its border is at 75, and the second has 1
    // of 4, so it is at 25.
    const struct {
        const char* what;
        int method;
        std::vector<std::vector<float>> rows;
        // One method for each subset; when empty, all of them use the method of the axis. In the
        // mixed case the middle subset adds nothing to the sum, so the third starts at 10 and
        // reaches 22 at x = 1.2, below the probe at 25.
        std::vector<int> codes;
        std::vector<Sample> samples;
    } cases[] = {
        {"sums", DVGPM_AREASTACKED, {{10, 10, 10}, {20, 20, 20}, {5, 5, 5}}, {},
            {{2, 9, FIRST}, {2, 11, SECOND}, {2, 29, SECOND}, {2, 31, THIRD}, {2, 36, PAPER}}},
        {"negative values below the zero line", DVGPM_AREASTACKED,
            {{10, 10, 10}, {-10, -10, -10}, {5, -5, 5}}, {},
            {{2, 8, FIRST}, {2, -8, SECOND}, {2, -13, THIRD}, {1.1, 13, THIRD}, {1.1, -13, PAPER}}},
        {"to the other side while the sign changes", DVGPM_AREASTACKED, {{10, -10, -10}}, {},
            {{1.1, 8, FIRST}, {1.1, -2, PAPER}, {1.9, -8, FIRST}, {1.9, 2, PAPER}}},
        {"missing points raise nothing", DVGPM_AREASTACKED, {{10, 10, 10}, {0, 0, 0}, {10, 20, 10}}, {},
            {{2, 9, FIRST}, {2, 11, THIRD}, {1.2, 25, PAPER}}},
        {"percent", DVGPM_AREASTACKEDPCT, {{30, 1, 3}, {10, 3, 1}}, {},
            {{1.05, 60, FIRST}, {1.05, 90, SECOND}, {2, 20, FIRST}, {2, 30, SECOND}, {2, 101, PAPER}}},
        {"only the stacked ones of mixed methods", DVGPM_LINE, {{10, 10, 10}, {10, 10, 10}, {10, 20, 10}},
            {DVGPM_AREASTACKED, 999, DVGPM_AREASTACKED}, {{2, 9, FIRST}, {2, 19, THIRD}, {1.2, 25, PAPER}}},
    };
    for (const auto& c : cases) {
        const auto chart = chartOf(c.method, c.rows);
        for (const int code : c.codes)
            chart->naSubsetPlottingMethods.Add(code);
        expectColors(*chart, chart->draw(400, 300), c.samples, c.what);
    }
}

TEST(StackedAreas, OnFurtherAxesAreDrawnSideBySide)
{
    // The second axis gets the last two subsets. If they were summed, value 19 near point 2 would
    // belong to the second subset, which fills 0 to 20. Here both start at the base line and the
    // third lies on top.
    const auto chart = chartOf(DVGPM_AREASTACKED, {{10, 20}, {10, 20}, {10, 20}});
    chart->naSubsetsPerAxis = {1, 2};
    chart->axes[AxisNumber{1}].nPlottingMethod = DVGPM_AREASTACKED;
    const Pixels pixels = chart->draw(400, 300);
    const PlotMapping second(*chart, AxisPosition{1}, AxisSide::First);
    const POINT below = second.at(2, 19);
    // The data end at point 2, so the probe moves three pixels to the left to be inside the area.
    EXPECT_EQ(pixels.at(below.x - 3, below.y), THIRD);
}

TEST(StackedAreas, LeaveComparisonsOutOfTheSum)
{
    // Two of three subsets are summed. At x = 1.9 each has 19, so the stack ends at 38, between
    // the probes at 35 and 41; with the third it would reach 57.
    const auto chart = chartOf(DVGPM_AREASTACKED, {{10, 20}, {10, 20}, {10, 20}});
    chart->axes[FIRST_AXIS].nComparisonSubsets = 1;
    chart->nComparisonAsNormal = 1;
    expectColors(*chart, chart->draw(400, 300), {{1.9, 35, SECOND}, {1.9, 41, PAPER}}, "two of three");
}

TEST(StackedAreas, InSpaceHaveNoFaceOnTheLineBelowThem)
{
    // The lower layer is only 0.01 thick, so value 1 already belongs to the second one. Both signs
    // are tried, since stacks also grow downward from zero.
    for (const float sign : {1.0f, -1.0f}) {
        const std::vector<float> small(3, sign / 100), large(3, 50 * sign);
        const auto chart = chartOf(DVGPM_AREASTACKED, {small, large});
        chart->nDataShadows = 2;
        expectColors(*chart, chart->draw(400, 300), {{2, 1.0 * sign, SECOND}, {2, 40.0 * sign, SECOND}}, "");
    }
}

TEST(StackedAreas, CanBePointedAtWhereTheyEnd)
{
    const auto chart = chartOf(DVGPM_AREASTACKED, {{10, 10}, {20, 20}});
    chart->nDataHotSpots = 1;
    const Pixels pixels = chart->draw(400, 300);
    // Two subsets of two points give four spots. The check is fatal because the next line reads
    // the last of them.
    ASSERT_EQ(chart->canvas.hsData.GetSize(), 4);
    const HotSpot spot = chart->canvas.hsData.GetAt(3);
    // The end of the second layer is the sum, 10 + 20 = 30, not the subset's own value of 20.
    const POINT end = PlotMapping(*chart, FIRST_POSITION, AxisSide::First).at(2, 30);
    EXPECT_EQ(spot.value1, 1);
    EXPECT_EQ(spot.value2, 1);
    EXPECT_TRUE(spot.left <= end.x && spot.right >= end.x && spot.top <= end.y && spot.bottom >= end.y);
}

TEST(Areas, WithThousandsOfPointsShowTheOutermostInEveryStyle)
{
    // Every fiftieth value is a peak of 100 among values of 20. At 400 pixels of width at least
    // 250 points share a column, so each column holds peaks and has to be filled up to 80.
    std::vector<float> values(100000);
    for (std::size_t i = 0; i < values.size(); ++i)
        values[i] = i % 50 == 17 ? 100.0f : 20.0f;
    for (const int method : {DVGPM_AREA, DVGPM_AREASTACKED})
        for (const int style : {0, 1}) {
            const auto chart = chartOf(method, {values});
            chart->nViewingStyle = style;
            const Pixels pixels = chart->draw(400, 300);
            int filled = 0;
            // Takes 80 samples, from 10000 up to 89000, so all of them must be colored.
            for (double x = 10000; x < 90000; x += 1000)
                filled += chart->colorAt(pixels, x, 80) != PAPER;
            EXPECT_EQ(filled, 80) << method << " in style " << style;
        }
}

TEST(Ribbons, BecomeLinesWhenThereAreTooMany)
{
    // Counts the colored samples between values 11 and 19. There are 2 x 4 = 8 points in all, so a
    // limit of 7 is exceeded and must give the same ink as lines, while 8 still allows ribbons.
    const auto inkOf = [](int method, int most) {
        const auto chart = chartOf(method, {{10, 20, 10, 20}, {20, 10, 20, 10}});
        chart->nMax3DPoints = most;
        const Pixels pixels = chart->draw(400, 300);
        int ink = 0;
        for (double x = 1; x <= 4; x += 0.01)
            for (double y = 11; y < 19; y += 0.05)
                ink += chart->colorAt(pixels, x, y) != PAPER;
        return ink;
    };
    const int lines = inkOf(DVGPM_LINE, 100);
    EXPECT_EQ(inkOf(DVGPM_RIBBON, 7), lines);
    EXPECT_GT(inkOf(DVGPM_RIBBON, 8), lines + lines / 4);
}

TEST(Ribbons, AreAsDeepUpwardAsSideways)
{
    PlottedChart chart({{20, 20, 20}});
    chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_RIBBON;
    chart.dwGraphBackColor = RGB(255, 255, 255);
    chart.nGridLineControl = 3;
    const Pixels pixels = chart.draw(1000, 700);
    const POINT end = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(3, 20);
    // Searches only to the right of the last point and 30 pixels above and below it, where the
    // depth of the ribbon sticks out. Anything else colored in this rectangle would count as ink.
    const RECT ink = pixels.ink({end.x, end.y - 30, end.x + 30, end.y + 30}, chart.dwGraphBackColor);
    // The right edge of the ink is exclusive, hence the 1 taken off; the top is the first inked
    // row and needs no correction.
    EXPECT_EQ(ink.right - 1 - end.x, 8);
    EXPECT_EQ(end.y - ink.top, 8);
}

} // namespace
