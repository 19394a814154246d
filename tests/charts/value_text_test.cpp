#include "PlottedChart.h"
#include "xy/scaling/ValueText.h"

#include <gtest/gtest.h>

TEST(ValueText, LeavesOutWhatLabelsLeaveOut)
{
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
