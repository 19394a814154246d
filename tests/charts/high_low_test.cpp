/*
 * Draws charts whose items span a high and a low value and reads single pixels back to see which
 * parts got which color. PriceChart supplies the data, colors and fixed axis limits, and a test
 * then picks a variant before it draws. Probes are given in chart units, a point number and a
 * value, so they hold whatever the size of the margins. Further tests cover mixed plotting
 * methods, hot spots, cell colors and the width of crowded items.
 */
#include "PlottedChart.h"

#include <gtest/gtest.h>

#include <array>

namespace {

constexpr COLORREF HIGHS = RGB(255, 0, 0);
constexpr COLORREF LOWS = RGB(0, 160, 0);
constexpr COLORREF THIRDS = RGB(0, 0, 255);
constexpr COLORREF FOURTHS = RGB(200, 100, 0);
constexpr COLORREF PAPER = RGB(255, 255, 255);

/// Points of a high, a low, an opening and a closing value. The first rises, the second falls, the third has
/// no low.
class PriceChart : public PlottedChart {
public:
    PriceChart() : PlottedChart({{50, 50, 50}, {10, 10, -1}, {20, 40, 20}, {40, 20, 40}})
    {
        // The low of the third point is -1, which this turns into a missing value.
        dYNullValue = -1;
        nDataShadows = 0;
        AxisSettings& axis = axes[FIRST_AXIS];
        axis.nPlottingMethod = DVGPM_HIGHLOW;
        // Fixed limits of 0 to 60 leave paper above 50 and below 10, where probes expect nothing
        // drawn.
        axis.nYManualLimits = 3;
        axis.dYManualMin = 0;
        axis.dYManualMax = 60;
        for (int s = 0; s < 4; ++s)
            dwaSubsetColors.SetAtGrow(
                s, std::array{HIGHS, LOWS, THIRDS, FOURTHS}[static_cast<std::size_t>(s)]);
    }
};

struct Probe {
    double x, y;
    COLORREF color;
};

// In variant 5 the first point opens at 20 and closes at 40, so its body is filled between those
// values. The second falls from 40 to 20 and its body stays paper, unless subset colors are on:
// then rising bodies take the fourth color and falling ones the third.
TEST(HighLow, DrawsEachVariantFromItsValues)
{
    const struct {
        int variant;
        bool subsetColors;
        std::vector<Probe> probes;
    } cases[] = {
        {1, false, {{0.75, 11, HIGHS}, {1.25, 49, HIGHS}, {1, 52, PAPER}, {1, 8, PAPER}}},
        // Lines take a quarter of the half to either side, ticks half of that.
        {2, false, {{1, 11, HIGHS}, {1, 49, HIGHS}, {0.93, 30, HIGHS}, {1.07, 30, HIGHS}, {0.9, 30, PAPER}}},
        {3, false, {{1, 30, HIGHS}, {1.25, 20, HIGHS}, {0.75, 20, PAPER}}},
        {4, false, {{0.75, 20, HIGHS}, {1.25, 20, PAPER}, {1.25, 40, HIGHS}, {0.75, 40, PAPER}}},
        {4, true,
            {{1, 30, HIGHS}, {0.75, 20, THIRDS}, {1.25, 40, FOURTHS}, {1.25, 42, PAPER}, {1.05, 40, HIGHS}}},
        {5, false,
            {{0.75, 30, HIGHS}, {0.75, 45, PAPER}, {1.07, 45, HIGHS}, {1.75, 30, PAPER}, {2, 30, PAPER},
                {2, 45, HIGHS}}},
        {5, true, {{0.75, 30, FOURTHS}, {1.75, 30, THIRDS}, {2, 45, HIGHS}}},
    };
    for (const auto& [variant, subsetColors, probes] : cases) {
        PriceChart chart;
        chart.axes[FIRST_AXIS].nHighLowVariant = variant;
        chart.nHighLowSubsetColors = subsetColors;
        const Pixels pixels = chart.draw(600, 400);
        for (const auto& [x, y, color] : probes)
            EXPECT_EQ(chart.colorAt(pixels, x, y), color)
                << "variant " << variant << " at point " << x << ", value " << y;
        EXPECT_EQ(chart.colorAt(pixels, 3, 30), PAPER) << "without a low there is nothing to draw";
    }
}

TEST(HighLow, GroupsOfSubsetsStandBesideOtherMethods)
{
    // High and low as a bar, the other two subsets as lines over it.
    PriceChart chart;
    // One code for each subset: the two with 25 form one item, the others are plotted by
    // themselves.
    for (const int code : {25, 25, DVGPM_LINE, DVGPM_LINE})
        chart.naSubsetPlottingMethods.Add(code);
    for (const int line : {2, 3})
        chart.naSubsetLineTypes.SetAtGrow(line, LINE_BROAD);
    const Pixels pixels = chart.draw(600, 400);
    EXPECT_EQ(chart.colorAt(pixels, 1.2, 12), HIGHS);
    // Between points 1 and 2 the third subset climbs from 20 to 40, so at 1.4 it is at 20 + 0.4 *
    // 20 = 28. The fourth falls and is at 32.
    EXPECT_EQ(chart.colorAt(pixels, 1.4, 28), THIRDS);
    EXPECT_EQ(chart.colorAt(pixels, 1.4, 32), FOURTHS);
}

TEST(HighLow, EveryValueCanBePointedAt)
{
    PriceChart chart;
    chart.axes[FIRST_AXIS].nHighLowVariant = 4;
    chart.nDataHotSpots = 1;
    chart.draw(600, 400);
    // Two complete points of four values each make 8 spots. The third point lacks its low and adds
    // none.
    ASSERT_EQ(chart.canvas.hsData.GetSize(), 8);
    for (int i = 0; i < 4; ++i) {
        const HotSpot spot = chart.canvas.hsData.GetAt(i);
        const int value = std::array{50, 10, 20, 40}[static_cast<std::size_t>(i)];
        const int y = PlotMapping(chart, FIRST_POSITION, AxisSide::First).y.place(value);
        EXPECT_TRUE(spot.top < y && y < spot.bottom) << i;
        // Open is marked at the left of the line, close at the right.
        const int middle = PlotMapping(chart, FIRST_POSITION, AxisSide::First).x.place(1);
        EXPECT_EQ(spot.left < middle, i != 3) << i;
        EXPECT_EQ(spot.right > middle, i != 2) << i;
    }
}

TEST(HighLow, TakesTheColorsOfItsCells)
{
    constexpr COLORREF CLOSES = RGB(1, 2, 3);
    PriceChart chart;
    chart.axes[FIRST_AXIS].nHighLowVariant = 5;
    chart.nHighLowSubsetColors = 0;
    // Four subsets of three points make 12 cells, subset after subset: 0 to 2 are highs, 9 to 11
    // closing values.
    for (int cell = 0; cell < 12; ++cell)
        chart.dwaCellColors.Add(cell < 3 ? HIGHS : cell < 9 ? LOWS : CLOSES);
    const Pixels pixels = chart.draw(600, 400);
    EXPECT_EQ(chart.colorAt(pixels, 0.75, 30), CLOSES) << "a candle that rises";
    EXPECT_EQ(chart.colorAt(pixels, 1, 45), HIGHS);
    EXPECT_EQ(chart.colorAt(pixels, 1.75, 30), PAPER) << "and one that falls";
}

TEST(HighLow, KeepsALeastWidthWhereItemsAreCrowded)
{
    for (const auto& [pixels, width] : {std::pair{0, 3}, {10, 5}, {500, 9}}) {
        PlottedChart chart({std::vector<float>(1000, 50), std::vector<float>(1000, 10)});
        // Only the first of 1000 points keeps its values, so the pixels counted below belong to a
        // single item.
        for (int point = 1; point < 1000; ++point)
            chart.faYData[point] = chart.faYData[1000 + point] = -1;
        chart.dYNullValue = -1;
        chart.nDataShadows = 0;
        chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HIGHLOW;
        chart.axes[FIRST_AXIS].nHighLowVariant = 1;
        chart.dwaSubsetColors = {HIGHS, LOWS};
        chart.fBarsEndMargin = 20;
        chart.nBarWidthPixels = pixels;
        const Pixels picture = chart.draw(1000, 400);
        const int y = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(1, 30).y;
        int found = 0;
        // One row halfway between low and high crosses the item once, so the count of its color is
        // its width.
        for (int x = 0; x < 1000; ++x)
            found += picture.at(x, y) == HIGHS;
        EXPECT_EQ(found, width) << pixels;
    }
}

} // namespace
