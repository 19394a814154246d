/*
 * Draws line charts and some neighbours into pixel buffers and checks where ink or a given color
 * lands. Most tests build a chart through chartOf, set what the case varies, draw it, and turn
 * data values into pixel positions, so the expectations are written in x and y of the data. The
 * desk test sets up a Graph by hand, and the last one reads the hot spots of the canvas instead of
 * pixels.
 */
#include "dvmethods.h"
#include "tests/charts/PlottedChart.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

constexpr COLORREF PAPER = RGB(255, 255, 255);

// Each row becomes one subset. The background has to be PAPER, because hasInk takes whatever
// differs from it for something drawn.
std::unique_ptr<PlottedChart> chartOf(int method, const std::vector<std::vector<float>>& rows)
{
    auto chart = std::make_unique<PlottedChart>(rows);
    chart->axes[FIRST_AXIS].nPlottingMethod = method;
    chart->nDataShadows = 0;
    chart->dwGraphBackColor = PAPER;
    chart->nGridLineControl = 3;
    return chart;
}

/// Whether anything has been drawn there, or right beside.
bool hasInk(const PlottedChart& chart, const Pixels& pixels, double x, double y)
{
    // The searched square reaches 2 pixels to either side of the mapped point, 5 by 5 in all, so
    // that rounding in the mapping does not decide a test. If nothing is found, the rectangle is
    // empty and its left is not below its right.
    const POINT at = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(x, y);
    const RECT ink = pixels.ink({at.x - 2, at.y - 2, at.x + 3, at.y + 3}, PAPER);
    return ink.left < ink.right;
}

TEST(Lines, LeadFromPointToPoint)
{
    // x counts from 1, so {10, 20, 10} passes 15 at x = 1.5. A value of 0 is a missing point here:
    // in {10, 20, 0, 20, 10} the line crosses x = 3 at 20 only if gaps are bridged. Points 2 and 4
    // are 2 apart, so a widest gap of 1.5 leaves that hole open while neighbours, 1 apart, stay
    // joined.
    const struct {
        const char* what;
        int method;
        std::vector<float> values;
        int breakAtNulls;
        double widestGap;
        std::vector<std::array<double, 2>> drawn;
        std::vector<std::array<double, 2>> empty;
    } cases[] = {
        {"a line", DVGPM_LINE, {10, 20, 10}, 0, 1e37, {{1, 10}, {1.5, 15}, {2, 20}}, {{1.5, 10}, {1.5, 20}}},
        {"steps along x first", DVGPM_STEP, {10, 20, 20}, 0, 1e37, {{1.5, 10}, {2, 15}, {2.5, 20}},
            {{1.5, 15}, {1.5, 20}}},
        {"over missing points", DVGPM_LINE, {10, 20, 0, 20, 10}, 0, 1e37, {{3, 20}}, {}},
        {"or not", DVGPM_LINE, {10, 20, 0, 20, 10}, 1, 1e37, {{1.5, 15}, {4.5, 15}}, {{3, 20}}},
        {"over no wide distance", DVGPM_LINE, {10, 20, 0, 20, 10}, 0, 1.5, {{1.5, 15}}, {{3, 20}}},
        {"lone points have a symbol", DVGPM_LINE, {10, 0, 20, 0, 10}, 1, 1e37, {{1, 10}, {3, 20}, {5, 10}},
            {{2, 15}}},
        {"also between wide distances", DVGPM_STEP, {10, 0, 20, 0, 10}, 0, 1.5, {{1, 10}, {3, 20}, {5, 10}},
            {{2, 10}}},
    };
    for (const auto& c : cases) {
        const auto chart = chartOf(c.method, {c.values});
        chart->nLinesBrokenAtNulls = c.breakAtNulls;
        chart->dMaxLineGap = c.widestGap;
        const Pixels pixels = chart->draw(400, 300);
        for (const auto& [x, y] : c.drawn)
            EXPECT_TRUE(hasInk(*chart, pixels, x, y)) << c.what << " at " << x << ", " << y;
        for (const auto& [x, y] : c.empty)
            EXPECT_FALSE(hasInk(*chart, pixels, x, y)) << c.what << " at " << x << ", " << y;
    }
}

TEST(Lines, AreToldApartBySymbolsThatAreWiderThanThey)
{
    // These are least heights, not exact ones, and they need not grow with the point size.
    const struct {
        int pointSize, height;
    } cases[] = {{1, 5}, {2, 7}, {3, 5}};
    for (const auto& c : cases) {
        const auto chart = chartOf(DVGPM_LINE, {{10, 10, 10}, {20, 20, 20}});
        chart->nViewingStyle = 2;
        chart->nPointSize = c.pointSize;
        const Pixels pixels = chart->draw(320, 300);
        // Both lines are level, so halfway between two points the ink is no higher than the line
        // is thick, unless a symbol sits there.
        const POINT at = PlotMapping(*chart, FIRST_POSITION, AxisSide::First).at(1.5, 20);
        EXPECT_GE(pixels.ink({at.x - 9, at.y - 9, at.x + 9, at.y + 9}, PAPER).height(), c.height)
            << c.pointSize;
    }
}

TEST(Lines, WithThousandsOfPointsLoseNoPeak)
{
    // With 100000 points on 400 pixels, hundreds share each pixel column, and a single one among
    // them must still show.
    std::vector<float> values(100000, 10);
    values[33333] = 90;
    values[66666] = -90;
    // No point has the value 10.5, so the line is whole. With 10 as the missing value, all points
    // but the two peaks drop out, and these stand alone.
    for (const float missing : {10.5f, 10.0f}) {
        const auto chart = chartOf(DVGPM_LINE, {values});
        chart->dYNullValue = missing;
        const Pixels pixels = chart->draw(400, 300);
        // Index 33333 is x = 33334. Looking at 89 instead of 90 aims just inside the tip.
        EXPECT_TRUE(hasInk(*chart, pixels, 33334, 89)) << missing;
        EXPECT_TRUE(hasInk(*chart, pixels, 66667, -89)) << missing;
    }
}

TEST(Lines, TakeTheColorsOfTheirCells)
{
    const auto chart = chartOf(DVGPM_LINE, {{10, 10, 10}, {20, 20, 20}});
    // One color for each cell, three for each subset. Both subsets get the same three, so only the
    // list of subsets below can make them look different.
    for (const COLORREF color : {0x0000FF, 0x0000FF, 0x00FF00, 0x0000FF, 0x0000FF, 0x00FF00})
        chart->dwaCellColors.Add(color);
    // Only subset 1 uses its cell colors; subset 0 keeps its subset color.
    chart->naCellColorSubsets.Add(1);
    const Pixels pixels = chart->draw(400, 300);
    EXPECT_EQ(chart->colorAt(pixels, 1.5, 10), chart->dwaSubsetColors.GetAtSafe(0));
    EXPECT_EQ(chart->colorAt(pixels, 1.5, 20), 0x0000FF);
    // The line from point 2 to point 3 has the color of the point where it ends.
    EXPECT_EQ(chart->colorAt(pixels, 2.5, 20), 0x00FF00);
}

TEST(Lines, StayInsideThePlottingAreaInFrontOfAPaintedDesk)
{
    constexpr COLORREF RED = RGB(255, 0, 0);
    Graph chart;
    chart.InitDefaults();
    chart.nSubsets = 1;
    chart.nPoints = 3;
    // The middle value lies far above the manual maximum of 50, so the line would run out of the
    // top if it were not clipped.
    chart.faYData = {10, 90, 10};
    chart.dwaSubsetColors = {RED};
    AxisSettings& axis = chart.axes[FIRST_AXIS];
    axis.nYManualLimits = 3;
    axis.dYManualMin = 0;
    axis.dYManualMax = 50;
    chart.nBitmapsAndGradients = chart.nDeskGradientDirection = 1;
    chart.dwDeskBackColor = PAINTED_AREA;
    chart.Reinitialize();
    chart.ResetImage(400, 300);
    const Pixels pixels(chart);
    int outside = 0;
    // Only the rows above the plotting area are searched, over the full width.
    for (int y = 0; y < chart.rcGraphArea.top; ++y)
        for (int x = 0; x < 400; ++x)
            outside += pixels.at(x, y) == RED;
    EXPECT_EQ(outside, 0);
}

TEST(Lines, AndOtherDataCanBePointedAtFromTheFirstSubsetOn)
{
    constexpr int STICKS = 4;
    const struct {
        const char* what;
        int method;
        bool hasXValues;
    } cases[] = {{"lines", DVGPM_LINE, false}, {"steps", DVGPM_STEP, false}, {"areas", DVGPM_AREA, false},
        {"ribbons", DVGPM_RIBBON, false}, {"sticks", STICKS, true}};
    for (const auto& c : cases) {
        const auto chart = chartOf(c.method, {{10, 20}, {30, 40}, {50, 60}});
        chart->nDataHotSpots = 1;
        // Sticks need an x for each point of each subset, so 1, 2 is repeated for the three
        // subsets.
        if (c.hasXValues) {
            chart->nObjectType = DVOT_SGRAPH;
            chart->m_bPointXAxis = 0;
            chart->faXData = {1, 2, 1, 2, 1, 2};
        }
        chart->draw(400, 300);
        std::vector<int> subsets;
        for (const HotSpot& spot : chart->canvas.hsData)
            subsets.push_back(spot.value1);
        // Two points in each of three subsets give six spots, in the order of the subsets.
        EXPECT_EQ(subsets, (std::vector{0, 0, 1, 1, 2, 2})) << c.what;
    }
}

} // namespace
