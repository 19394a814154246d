/*
 * Checks the ranges, steps and label texts of axes along the path that a layout takes. prepare
 * fills a chart and reinitializes it, scale sets up the ranges, fits the axis to a length in
 * pixels and has steps chosen and published, and labels joins the texts of the labeled ticks.
 * Tests of ranges and histograms stop after SetUpRanges, and those of LabelFormat and of AxisSteps
 * with a request need no chart at all.
 */
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"
#include "xy/scales/AxisSteps.h"
#include "xy/scales/AxisTicks.h"
#include "xy/scaling/AxisScaling.h"
#include "xy/scaling/Histogram.h"
#include "xy/scaling/LabelText.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

// Serves as the null value of both axes, so a data point equal to it counts as missing.
constexpr double NONE = 1e30;

template <class Chart>
void prepare(Chart& chart, const std::vector<double>& y, const std::vector<double>& x = {})
{
    chart.nSubsets = 1;
    chart.nPoints = static_cast<int>(y.size());
    chart.nXDataDouble = chart.nYDataDouble = 1;
    chart.dXNullValue = chart.dYNullValue = NONE;
    chart.daYData.SetFromBuffer(y.data(), static_cast<int>(y.size()));
    chart.daXData.SetFromBuffer(x.data(), static_cast<int>(x.size()));
    chart.nTextHeight = 14;
    chart.nTextWidth = 6;
    chart.yAxis[FIRST_POSITION].bUsed = 1;
    // Comes last because it works on the data and sizes set above. A failed ASSERT leaves only
    // this helper, not the test that called it.
    ASSERT_EQ(chart.Reinitialize(), 1);
}

/// What the layout does: gives the axis its length, then asks for the steps.
void scale(BaseGrph& chart, AxisScale& axis, double length)
{
    ASSERT_TRUE(chart.SetUpRanges());
    // Needs the span from SetUpRanges and has to precede chooseSteps, which depends on the room
    // for labels: a span of 5 on 60 pixels gives 12 pixels per unit.
    axis.dPixelsPerUnit = length / axis.dSpan;
    chooseSteps(chart, chart.scales());
    publishSteps(chart, chart.graphSettings(), chart.axes);
}

std::string labels(const AxisScale& axis, const LabelText& text, bool fromMinimum = false)
{
    std::string all;
    for (const AxisTick& tick : AxisTicks(axis, fromMinimum))
        if (tick.bLabeled)
            all += (all.empty() ? "" : " ") + text.at(tick.dValue);
    return all;
}

TEST(YAxisLabels, AreRoundAndFarEnoughApart)
{
    // The range 0 to 100 gets eleven labels on 170 pixels, six on 60 and two on 15. One suffix
    // serves the whole axis, hence 0.2T beside 1.0T and not 200B. Equal ends, as in 5 to 5, still
    // yield an axis around the value.
    const struct {
        double min, max;
        int length;
        const char* labels;
    } cases[] = {
        {0, 100, 170, "0 10 20 30 40 50 60 70 80 90 100"},
        {0, 100, 60, "0 20 40 60 80 100"},
        {0, 7.3, 300, "0 1 2 3 4 5 6 7"},
        {0, 2.5, 300, "0.0 0.5 1.0 1.5 2.0 2.5"},
        {-50, 50, 60, "-40 -20 0 20 40"},
        {12, 17, 60, "12 13 14 15 16 17"},
        {1e-12, 3e-12, 60, "1.0p 1.5p 2.0p 2.5p 3.0p"},
        {0, 1e12, 60, "0.0 0.2T 0.4T 0.6T 0.8T 1.0T"},
        {-8e9, -1e9, 60, "-8B -6B -4B -2B"},
        {100000, 100010, 40, "100.000K 100.005K 100.010K"},
        {3, 3.0001, 40, "3.00000 3.00005 3.00010"},
        {5, 5, 60, "4.6 4.8 5.0 5.2 5.4"},
        {0, 100, 15, "0 100"},
    };
    for (const auto& c : cases) {
        Graph chart;
        prepare(chart, {c.min, c.max});
        AxisScale& axis = chart.yAxis[FIRST_POSITION];
        scale(chart, axis, c.length);
        EXPECT_EQ(labels(axis, LabelText::ForYAxis(chart, FIRST_POSITION, AxisSide::First)), c.labels);
        // dLabelStep counts hundredths of a unit: labels 10 apart have a dLabelStep of 1000 and
        // are published as 10.
        EXPECT_DOUBLE_EQ(chart.axes[FIRST_AXIS].dYManualLabelStep, axis.dLabelStep / 100);
    }
}

TEST(YAxisLabels, FromTheMinimumOnHaveItsDecimals)
{
    const struct {
        double min, max;
        const char* labels;
    } cases[] = {
        {0.3, 5.3, "0.3 1.3 2.3 3.3 4.3 5.3"},
        {0.125, 5.125, "0.125 1.125 2.125 3.125 4.125 5.125"},
        {1 / 3.0, 4, "0.333 1.333 2.333 3.333"},
        {250000, 1000000, "0.25M 0.45M 0.65M 0.85M"},
        {2, 7, "2 3 4 5 6 7"},
    };
    for (const auto& c : cases) {
        Graph chart;
        // Without a margin the axis starts exactly at c.min, which is the first label expected.
        chart.nRangeMarginPercent = 0;
        chart.nStepsFromMinimum = 1;
        prepare(chart, {c.min, c.max});
        scale(chart, chart.yAxis[FIRST_POSITION], 60);
        // AxisTicks sees only the axis, so starting from the minimum has to be passed as true
        // besides being set in the chart.
        EXPECT_EQ(labels(chart.yAxis[FIRST_POSITION],
                      LabelText::ForYAxis(chart, FIRST_POSITION, AxisSide::First), true),
            c.labels);
    }
}

TEST(XAxisLabels, NeverTouchEachOther)
{
    for (const double size : {1e-9, 0.02, 1.0, 730.0, 54321.0, 1e10})
        for (const int length : {120, 400, 1500}) {
            SGraph chart;
            prepare(chart, {1, 2}, {-size, 2 * size});
            scale(chart, chart.xAxis, length);
            const LabelText text = LabelText::ForXAxis(chart, AxisSide::First);
            const double distance = chart.xAxis.dLabelStep / 100 * chart.xAxis.dPixelsPerUnit;
            int count = 0;
            for (const AxisTick& tick : AxisTicks(chart.xAxis, false)) {
                if (!tick.bLabeled)
                    continue;
                ++count;
                // Each character counts as 6 pixels, the nTextWidth from prepare. A label of seven
                // characters thus needs labels more than 42 pixels apart.
                EXPECT_GT(distance, 6.0 * static_cast<double>(text.at(tick.dValue).size())) << size;
            }
            EXPECT_GE(count, 2) << size << ' ' << length;
            EXPECT_LE(count, 15) << size << ' ' << length;
        }
}

TEST(LabelFormat, HasTheDigitsThatStepsNeed)
{
    // The step decides the decimals: 0.125 needs three. A third never ends, so it stops at seven.
    // Very small or large steps switch to an exponent. Printing three times the step shows that
    // multiples fit the format too.
    const struct {
        double step, largest;
        const char *format, *third;
    } cases[] = {
        {2.5e-7, 0.00077, "%.8f", "0.00000075"},
        {5e-8, 0.00077, "%.8f", "0.00000015"},
        {0.125, 100, "%.3f", "0.375"},
        {1234.5, 3000, "%.1f", "3703.5"},
        {1 / 3.0, 1, "%.7f", "1.0000000"},
        {2e13 * 1e-3, 1e11, "%.0f", "60000000000"},
        {5e-13, 3e-12, "%.1e", "1.5e-12"},
        {5e17, 3e18, "%.1e", "1.5e+18"},
    };
    for (const auto& c : cases) {
        const std::string format = LabelFormat(c.step, c.largest, 0, false).format;
        EXPECT_EQ(format, c.format);
        EXPECT_EQ(FormatNumber(format, 3 * c.step), c.third);
    }
}

TEST(AxisSteps, ObeyTheHost)
{
    // The limit on intervals decides: 7.3 in steps of 0.5 makes 14.6 intervals, too many for 14,
    // so the step is 1; a limit of 4 leads to 2. A limit of -1 gives the same as 14. Whole steps
    // bind labels but not ticks, and fractions halve repeatedly, as in 0.25 and 0.125. Empty,
    // reversed and infinite ranges give steps of 0.
    const struct {
        double max;
        int maxIntervals;
        bool whole, fractions;
        double label, tick;
    } cases[] = {
        {7.3, 14, false, false, 1, 0.5},
        {7.3, 100, false, false, 0.5, 0.1},
        {7.3, 4, false, false, 2, 0.5},
        {7.3, -1, false, false, 1, 0.5},
        {2.4, 14, true, false, 1, 0.5},
        {2.4, 100, false, true, 0.125, 0.03125},
        {2.4, 14, false, true, 0.25, 0.0625},
        {0, 14, true, true, 0, 0},
        {-3, 14, true, true, 0, 0},
        {INFINITY, 14, true, true, 0, 0},
    };
    for (const auto& c : cases) {
        AxisStepsRequest request;
        request.range = {0, c.max};
        request.nMaxIntervals = c.maxIntervals;
        request.bWhole = c.whole;
        request.bFractions = c.fractions;
        EXPECT_DOUBLE_EQ(AxisSteps(request).labelStep(), c.label) << c.max << ' ' << c.maxIntervals;
        EXPECT_DOUBLE_EQ(AxisSteps(request).tickStep(), c.tick) << c.max << ' ' << c.maxIntervals;
    }
}

TEST(AxisSteps, FixedStepsAreUsedAndNotReplaced)
{
    Graph chart;
    prepare(chart, {0, 10});
    AxisSettings& settings = chart.axes[FIRST_AXIS];
    settings.nYManualSteps = 1;
    settings.dYManualLabelStep = 2.5;
    settings.dYManualTickStep = 1.25;
    // The part between the bars formats the number and the rest is put around it, so 2.5 becomes
    // $2.50 a day.
    settings.szYLabelMask = "$|#.00| a day";
    AxisScale& axis = chart.yAxis[FIRST_POSITION];
    scale(chart, axis, 300);
    EXPECT_EQ(labels(axis, LabelText::ForYAxis(chart, FIRST_POSITION, AxisSide::First)),
        "$0.00 a day $2.50 a day $5.00 a day $7.50 a day $10.00 a day");
    // publishSteps writes chosen steps into these same settings, so it has to leave them alone
    // when they are fixed.
    EXPECT_EQ(settings.dYManualTickStep, 1.25);
}

TEST(AxisRanges, ZoomAndScrollByPercent)
{
    // A zoom of 200 halves the span of 10 to 5. Scrolling is a share of the visible span, and
    // negative values move up: -50 shifts by 2.5, to 2.5 through 7.5. With a zoom of 0 the scroll
    // of 50 has no effect.
    const struct {
        int zoom, scroll;
        double min, max;
    } cases[] = {{0, 50, 0, 10}, {200, 0, 0, 5}, {200, -50, 2.5, 7.5}, {50, 0, 0, 20}};
    for (const auto& c : cases) {
        Graph chart;
        chart.nRangeMarginPercent = 0;
        prepare(chart, {0, 10});
        chart.axes[FIRST_AXIS].nYZoomPercent = c.zoom;
        chart.axes[FIRST_AXIS].nYScrollPercent = c.scroll;
        ASSERT_TRUE(chart.SetUpRanges());
        EXPECT_DOUBLE_EQ(chart.yAxis[FIRST_POSITION].dMin, c.min);
        EXPECT_DOUBLE_EQ(chart.yAxis[FIRST_POSITION].dMax, c.max);
        EXPECT_DOUBLE_EQ(chart.yAxis[FIRST_POSITION].dUnzoomedMax, c.zoom ? 10 : 0);
    }
}

TEST(AxisRanges, ShowTheZoomBoxWhicheverWayItWasDrawn)
{
    const struct {
        double min, max;
        bool drawable;
    } cases[] = {{2, 4, true}, {4, 2, true}, {3, 3, false}, {NAN, 3, false}};
    for (const auto& c : cases) {
        SGraph chart;
        prepare(chart, {1, 10}, {1, 10});
        chart.nZoomed = 1;
        chart.dXZoomMin = c.min;
        chart.dXZoomMax = c.max;
        EXPECT_EQ(chart.SetUpRanges(), c.drawable);
        // A box from 4 to 2 also has a span of +2, so its ends have been swapped; one without
        // width or with NAN is refused.
        EXPECT_EQ(chart.xAxis.dSpan == 2, c.drawable);
    }
}

TEST(AxisRanges, MakeRoomForStacks)
{
    Graph chart;
    chart.nStackedMethodsLocked = 0;
    chart.nRangeMarginPercent = 0;
    chart.nSubsets = 2;
    chart.nPoints = 2;
    // The values lie subset by subset, so the stacks are 10 + 30 = 40 and 20 + 40 = 60, and the
    // axis has to reach 60.
    chart.faYData = {10, 20, 30, 40};
    ASSERT_EQ(chart.Reinitialize(), 1);
    // The user chooses another method.
    chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_AREASTACKED;
    ASSERT_EQ(chart.ReinitializeCustoms(), 1);
    AxisScale& axis = chart.yAxis[FIRST_POSITION];
    axis.bUsed = 1;
    chart.m_nStacked = 1;
    ASSERT_TRUE(chart.SetUpRanges());
    EXPECT_EQ(axis.dMin, 0);
    EXPECT_EQ(axis.dMax, 60);
    chart.m_nStackedPercent = 1;
    ASSERT_TRUE(chart.SetUpRanges());
    EXPECT_EQ(axis.dMax, 102);
}

TEST(Histogram, CountsIntoBins)
{
    Graph chart;
    // Of 30 values one is missing. With nine bins from 0 to 100 the 27 tens and the 0 share the
    // first, which makes 28, and the 100 is alone in the last.
    std::vector<double> values(30, 10);
    values[0] = 0;
    values[1] = 100;
    values[2] = NONE;
    prepare(chart, values);
    chart.m_bHistogram = 1;
    ASSERT_TRUE(chart.SetUpRanges());
    EXPECT_EQ(chart.m_nHistogramBins, 9);
    EXPECT_EQ(histogramCount(chart, 0, 0), 28);
    EXPECT_EQ(histogramCount(chart, 0, 8), 1);
    EXPECT_EQ(chart.yAxis[FIRST_POSITION].dMax, 29);
}

} // namespace
