/*
 * Checks the value ranges that charts work out for their y, x and z axes. The tests fill public
 * fields, call Reinitialize and compare the extents it leaves with tables of cases. Reinitialize
 * also writes results into fields that it reads as settings, so several tests call it three times:
 * a later call must not widen, scale or misread what an earlier one left. Expected ends include a
 * margin of 5 percent of the span where a test does not set the margin to 0.
 */
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace {

constexpr double NONE = 1e30;

/// One subset over the given x values, or over point numbers.
template <class Chart>
void fill(Chart& chart, const std::vector<double>& y, const std::vector<double>& x = {})
{
    chart.nSubsets = 1;
    chart.nPoints = static_cast<int>(y.size());
    // The values go into the double arrays. In a float, 1e-310 would turn to 0, and NONE would no
    // longer equal the null value.
    chart.nXDataDouble = chart.nYDataDouble = 1;
    chart.dXNullValue = chart.dYNullValue = NONE;
    chart.daYData.SetFromBuffer(y.data(), static_cast<int>(y.size()));
    chart.daXData.SetFromBuffer(x.data(), static_cast<int>(x.size()));
}

TEST(YExtents, CoverTheDataWithAMargin)
{
    // The margin does not carry a range across zero: 2 to 102 would start at -3 and is held at 0.
    // Equal values are first spread by a tenth of their size, so 5 becomes 4.5 to 5.5 and then
    // 4.45 to 5.55; zeros are spread by 1. Without a usable value the range is that of 0 to 100.
    const struct {
        std::vector<double> data;
        double min, max;
    } cases[] = {
        {{10, 110}, 5, 115},
        {{2, 102}, 0, 107},
        {{-50, -10}, -52, -8},
        {{0, 100}, 0, 105},
        {{-100, -1}, -104.95, 0},
        {{5, 5}, 4.45, 5.55},
        {{-8}, -8.88, -7.12},
        {{0, 0}, -1.1, 1.1},
        {{NONE, NAN, INFINITY, 10, 110}, 5, 115},
        {{NONE}, 0, 105},
        {{1e-12, 3e-12}, 0.9e-12, 3.1e-12},
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, c.data);
        for (int i = 0; i < 3; ++i)
            ASSERT_EQ(chart.Reinitialize(), 1);
        const AxisExtents& y = chart.yExtents[FIRST_AXIS];
        EXPECT_NEAR(y.dMin, c.min, 1e-9 * (c.max - c.min)) << c.data[0];
        EXPECT_NEAR(y.dMax, c.max, 1e-9 * (c.max - c.min)) << c.data[0];
        EXPECT_EQ(chart.rightYExtents[FIRST_AXIS].dMax, y.dMax);
    }
}

TEST(YExtents, KeepFixedEnds)
{
    // Bit 1 fixes the lower end and bit 2 the upper one; the value of a free end is ignored.
    // Swapped limits are put in order. With only -10 fixed, the span up to 5 is 15, so the free
    // end gets 0.75 more. A lower end of 10 lies above the data, and the range becomes 5 to 10
    // with 0.25 added at the top.
    const struct {
        int fixed;
        double min, max; // as the host set them
        double shownMin, shownMax;
    } cases[] = {
        {3, -5, 7, -5, 7}, {3, 7, -5, -5, 7}, {1, -10, 100, -10, 5.75}, // 0 to 5 in the data
        {2, 50, 20, 0, 20}, {1, 10, 100, 5, 10.25},                     // behind the data
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, {0, 5});
        AxisSettings& axis = chart.axes[FIRST_AXIS];
        axis.nYManualLimits = c.fixed;
        axis.dYManualMin = c.min;
        axis.dYManualMax = c.max;
        for (int i = 0; i < 3; ++i)
            ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_DOUBLE_EQ(chart.yExtents[FIRST_AXIS].dMin, c.shownMin) << c.fixed << ' ' << c.min;
        EXPECT_DOUBLE_EQ(chart.yExtents[FIRST_AXIS].dMax, c.shownMax) << c.fixed << ' ' << c.min;
    }
}

TEST(YExtents, TakeDecadesAndExponentsWhereTheyHelp)
{
    // Scale type 0 lets the chart choose, 1 keeps the axis linear and 2 asks for decades, which
    // are refused when the data reach 0. Exponents are multiples of 3 and follow the largest
    // magnitude: 250000 gives 3, but -5 beside 0.002 gives 0.
    const struct {
        std::vector<double> data;
        int scaleType, log, exponent;
    } cases[] = {
        {{0.5, 2000}, 0, 1, 0},
        {{1, 500}, 0, 0, 0},
        {{1, 500}, 2, 1, 0},
        {{0, 500}, 2, 0, 0},
        {{0.5, 2000}, 1, 0, 0},
        {{1, 250000}, 1, 0, 3},
        {{1, 1e6}, 1, 0, 6},
        {{0, 0.002}, 1, 0, -3},
        {{0, 1e-310}, 1, 0, 0},
        {{-5, 0.002}, 1, 0, 0},
        {{-50, 0}, 1, 0, 0},
        {{249950, 250000}, 1, 0, 3},
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, c.data);
        chart.axes[FIRST_AXIS].nYScaleType = c.scaleType;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(chart.yExtents[FIRST_AXIS].bLog, c.log) << c.data[1];
        EXPECT_EQ(chart.axes[FIRST_AXIS].nYExponent, c.exponent) << c.data[1];
        EXPECT_LE(chart.axes[FIRST_AXIS].dYManualMin, c.data[0]) << "hosts read values";
        // The ends are written back in the units of the data. A logarithm or a value divided by
        // the exponent would fail here, as 250000 would read 250.
        EXPECT_GE(chart.axes[FIRST_AXIS].dYManualMax, c.data[1]);
    }
}

TEST(YExtents, RescaleTheDataOnceAndKeepTheHostsPreset)
{
    Graph chart;
    fill(chart, {100000, 250000, NONE});
    chart.nExponentsRescaleData = 1;
    chart.axes[FIRST_AXIS].nYExponentPreset = 3;
    for (int i = 0; i < 3; ++i) {
        ASSERT_EQ(chart.Reinitialize(), 1);
        // The exponent 3 found in the data divides 250000 to 250 and is added to the preset 3,
        // which makes 6. Later rounds meet divided data and must change neither number. The null
        // value stays undivided, or it would count as data.
        EXPECT_FLOAT_EQ(static_cast<float>(chart.daYData[1]), 250);
        EXPECT_EQ(chart.daYData[2], NONE);
        EXPECT_EQ(chart.axes[FIRST_AXIS].nYExponent, 6);
    }
}

TEST(YExtents, GoToTheAxisOfEachSubset)
{
    Graph chart;
    chart.nSubsets = 3;
    chart.nPoints = 2;
    chart.nSubsetMajor = 0;
    // Stored point by point, so subset 0 is 10 and 110, subset 1 is 1000 and 2000, and subset 2 is
    // -10 and -20.
    chart.faYData = {10, 1000, -10, 110, 2000, -20};
    chart.naSubsetsPerAxis = {2, 1};
    chart.axes[FIRST_AXIS].nRightYSubsets = 1;
    ASSERT_EQ(chart.Reinitialize(), 1);
    EXPECT_DOUBLE_EQ(chart.yExtents[FIRST_AXIS].dFoundMax, 110);
    EXPECT_DOUBLE_EQ(chart.rightYExtents[FIRST_AXIS].dFoundMax, 2000);
    EXPECT_DOUBLE_EQ(chart.yExtents[AxisNumber{1}].dFoundMin, -20);
    EXPECT_DOUBLE_EQ(chart.xExtents.dMin, 0.5);
    EXPECT_DOUBLE_EQ(chart.xExtents.dMax, 2.5);
}

TEST(YExtents, SumUpStacks)
{
    Graph chart;
    chart.nSubsets = 3;
    chart.nPoints = 2;
    chart.nStackedMethodsLocked = 0;
    chart.nRangeMarginPercent = 0;
    chart.faYData = {1, 2, 3, -4, 500, 500};
    chart.axes[FIRST_AXIS].nComparisonSubsets = 1;
    chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_BARSTACKED;
    ASSERT_EQ(chart.Reinitialize(), 1);
    // Totals add magnitudes, 2 and 4 for the second point, while the range keeps positive and
    // negative parts apart and reaches down to -4.
    EXPECT_EQ(chart.m_pStackedTotals, (std::vector<double>{4, 6}));
    EXPECT_EQ(chart.stackedRanges[0].dMin, -4);
    EXPECT_EQ(chart.stackedRanges[0].dMax, 500) << "and what stands beside them";
}

TEST(YExtents, LimitStacksAloneByTheirOwnLimits)
{
    // Stacked limits of 0 and 0 mean that none are set for sums, and the limits of single values
    // then do not apply to them. In the last case a comparison subset stands beside the stack,
    // which brings in -100 to 500.
    const struct {
        const char* what;
        int fixed, comparisons;
        double stackedMin, stackedMax, min, max;
    } cases[] = {
        {"no limits", 0, 0, -10, 8, -4, 4},
        {"those of single values", 3, 0, 0, 0, -4, 4},
        {"those of sums", 3, 0, -10, 8, -10, 8},
        {"only the upper one", 2, 0, -10, 8, -4, 8},
        {"with values beside them", 3, 1, 0, 0, -100, 500},
    };
    for (const auto& c : cases) {
        Graph chart;
        chart.nSubsets = 2 + c.comparisons;
        chart.nPoints = 2;
        chart.nStackedMethodsLocked = 0;
        chart.nRangeMarginPercent = 0;
        chart.faYData = {1, 2, 3, -4};
        if (c.comparisons)
            chart.faYData = {1, 2, 3, -4, 2, 3};
        chart.dStackedManualMin = c.stackedMin;
        chart.dStackedManualMax = c.stackedMax;
        AxisSettings& axis = chart.axes[FIRST_AXIS];
        axis.nComparisonSubsets = c.comparisons;
        axis.nPlottingMethod = DVGPM_BARSTACKED;
        axis.nYManualLimits = c.fixed;
        axis.dYManualMin = -100;
        axis.dYManualMax = 500;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(chart.stackedRanges[0].dMin, c.min) << c.what;
        EXPECT_EQ(chart.stackedRanges[0].dMax, c.max) << c.what;
    }
}

TEST(YExtents, BringLimitZonesIntoView)
{
    // The range runs 20 percent of the data span beyond a limit: 110 leads to 130. A limit at 50
    // needs no more room, and one at 200 is too far off to be shown.
    const struct {
        double limit, end;
        int shown;
    } cases[] = {{110, 130, 1}, {90, 110, 1}, {50, 100, 1}, {200, 100, 0}};
    for (const auto& c : cases) {
        Graph above, below;
        fill(above, {0, 100});
        fill(below, {0, -100});
        above.nRangeMarginPercent = below.nRangeMarginPercent = 0;
        above.nLimitZones = 1;
        below.nLimitZones = 2;
        above.dUpperLimit = c.limit;
        below.dLowerLimit = -c.limit;
        ASSERT_EQ(above.Reinitialize() + below.Reinitialize(), 2);
        EXPECT_NEAR(above.yExtents[FIRST_AXIS].dMax, c.end, 1e-5);
        EXPECT_NEAR(below.yExtents[FIRST_AXIS].dMin, -c.end, 1e-5);
        EXPECT_EQ(above.m_bUpperLimitShown, c.shown);
        EXPECT_EQ(below.m_bLowerLimitShown, c.shown);
        EXPECT_EQ(above.dUpperLimit, c.limit);
    }
}

TEST(XExtents, TellTheRoomThatBarsTake)
{
    for (const int method : {DVGPM_BAR, DVGPM_LINE}) {
        SGraph chart;
        fill(chart, {1, 2, 3}, {10, 20, 30});
        chart.nRangeMarginPercent = 0;
        chart.axes[FIRST_AXIS].nPlottingMethod = method;
        // Bars stand 10 apart and get a quarter of that at both ends.
        const double room = method == DVGPM_BAR ? 2.5 : 0;
        for (int i = 0; i < 3; ++i) {
            ASSERT_EQ(chart.Reinitialize(), 1);
            EXPECT_DOUBLE_EQ(chart.dXManualMin, 10 - room);
            EXPECT_DOUBLE_EQ(chart.dXManualMax, 30 + room);
            ASSERT_TRUE(chart.SetUpRanges());
            EXPECT_DOUBLE_EQ(chart.xAxis.dMin, 10 - room);
            EXPECT_DOUBLE_EQ(chart.dXManualMax, 30 + room);
        }
    }
}

TEST(ZExtents, LeaveOutMissingValuesButNotZeros)
{
    // The y null value also marks missing z values, so 30 drops out in the last case. With a null
    // value of 0, a zero still counts as the minimum.
    const struct {
        double null, min, max;
    } cases[] = {{0, 0, 30}, {-999, 0, 30}, {30, 0, 20}};
    for (const auto& c : cases) {
        SGraph chart;
        fill(chart, {1, 2, 3, 4}, {1, 2, 3, 4});
        chart.dYNullValue = c.null;
        chart.nContourColorsItem = 1;
        chart.faZData = {0, 20, 30, c.null == -999 ? -999.0f : 10};
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(chart.zExtents.dMin, c.min) << c.null;
        EXPECT_EQ(chart.zExtents.dMax, c.max) << c.null;
    }
}

TEST(XExtents, HaveTheirOwnRulesAtZero)
{
    // Unlike y, data that begin at x = 0 do get their margin, down to -5. Data above zero are held
    // at 0, or at 1 for dates, when the margin would go below.
    const struct {
        std::vector<double> x;
        int dates;
        double min, max;
    } cases[] = {
        {{0, 100}, 0, -5, 105},
        {{2, 102}, 0, 0, 107},
        {{2, 102}, 1, 1, 107},
        {{40000, 40100}, 1, 39995, 40105},
    };
    for (const auto& c : cases) {
        SGraph chart;
        fill(chart, {1, 2}, c.x);
        chart.nXDateMode = c.dates;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_DOUBLE_EQ(chart.xExtents.dMin, c.min);
        EXPECT_DOUBLE_EQ(chart.xExtents.dMax, c.max);
        EXPECT_DOUBLE_EQ(chart.dXManualMax, c.max);
    }
}

} // namespace
