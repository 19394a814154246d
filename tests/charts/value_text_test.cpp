/*
 * Checks how the value of a cell is written, in the units of the axis labels and in those of the
 * host. Each case draws the chart first and then asks for the text, with nExponentsRescaleData off
 * and on, which must make no difference.
 */
#include "PlottedChart.h"
#include "xy/scaling/ValueText.h"

#include <gtest/gtest.h>

TEST(ValueText, LeavesOutWhatLabelsLeaveOut)
{
    // With 5e6 as the largest value the labels count in millions, so the cell reads 5.000. A
    // logarithmic axis leaves nothing out, and both texts are the full number.
    const struct {
        bool isLogarithmic;
        const char *likeLabels, *likeData;
    } cases[] = {{false, "5.000", "5000000.000"}, {true, "5000000.000", "5000000.000"}};
    for (const auto& c : cases)
        for (const int rescales : {0, 1}) {
            PlottedChart chart({{10, 5e6f, 300}});
            chart.nExponentsRescaleData = rescales;
            chart.axes[FIRST_AXIS].nYScaleType = c.isLogarithmic ? 2 : 1;
            chart.nPromptContent = 2;
            chart.draw(400, 300);
            EXPECT_EQ(cellValueText(chart, 0, 1, Units::OfLabels), c.likeLabels) << rescales;
            EXPECT_EQ(cellValueText(chart, 0, 1, Units::OfHost), c.likeData) << rescales;
        }
}

TEST(ValueText, WithoutDecimalsIsWholeWhereLabelsLeaveOutNearlyAllOfMillions)
{
    // Among values up to 5e6, 4e6 is written as 4, but 1250000 in full, as without decimals 1.25
    // could not be shown. letters has a default, and the second case replaces it with a list that
    // ends at K. Where exported is null, the export isn't checked.
    const struct {
        float largest, value;
        const char *text, *exported;
        const char* letters = "p n u m K M B T";
    } cases[] = {
        {123e6f, 45e6f, "45", "45000000"},
        {5e6f, 4e6f, "4", "4000000", "p n u m K"},
        {5e6f, 1250000, "1250000", "1250000"},
        {5e6f, -450000, "-450000", "-450000"},
        {5e9f, 1e9f, "1000000000", "1000000000"},
        {500000, 250000, "250", nullptr},
        {5e-6f, 4e-6f, "4", nullptr},
    };
    for (const auto& c : cases)
        for (const int rescales : {0, 1}) {
            // The extremes stand on both sides of the tested value, so they set the scale and cell
            // 1 holds the value.
            PlottedChart chart({{-c.largest, c.value, c.largest}});
            chart.nExponentsRescaleData = rescales;
            chart.nDataPrecision = 0;
            chart.szScaleSuffixes = c.letters;
            chart.nPromptContent = 2;
            chart.draw(400, 300);
            EXPECT_EQ(cellValueText(chart, 0, 1, Units::OfLabels), c.text) << rescales;
            if (c.exported) {
                EXPECT_EQ(chart.TextExportValues({}, 0, 1), std::vector<std::string>{c.exported});
            }
        }
}
