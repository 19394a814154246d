/*
 * Turns the ticks that AxisTicks yields for a scale into one line of text and compares it with the
 * expected line. The cases cover steps counted from zero and from the minimum, ranges and steps
 * that give no ticks, and steps too fine for the length of the axis.
 */
#include "xy/scales/AxisTicks.h"

#include "platform/numbers.h"

#include <gtest/gtest.h>

#include <string>

namespace {

/// "value" for a tick, "[value]" for a labeled one.
std::string ticksOf(
    double min, double max, double tickStep, double labelStep, bool fromMinimum, double length = 500)
{
    AxisScale scale;
    scale.dMin = min;
    scale.dMax = max;
    // The scale takes both steps in hundredths, so a step of 0.1 is stored as 10.
    scale.dTickStep = tickStep * 100;
    scale.dLabelStep = labelStep * 100;
    scale.dPixelsPerUnit = length / (max - min);
    std::string all;
    for (const AxisTick& tick : AxisTicks(scale, fromMinimum)) {
        const std::string value = FormatGeneral(tick.dValue);
        all += (all.empty() ? "" : " ") + (tick.bLabeled ? "[" + value + "]" : value);
    }
    return all;
}

} // namespace

TEST(AxisTicks, StandAtMultiplesOfTheStepOrCountFromTheMinimum)
{
    // In the first case ticks stand at each whole number and labels at multiples of 2. From the
    // minimum, 0.3 with a step of 0.5 gives 0.3, 0.8, 1.3.
    const struct {
        double min, max, tickStep, labelStep;
        bool fromMinimum;
        const char* ticks;
    } cases[] = {
        {-2.5, 2.5, 1, 2, false, "[-2] -1 [0] 1 [2]"},
        {0, 0.6, 0.1, 0.2, false, "[0] 0.1 [0.2] 0.3 [0.4] 0.5 [0.6]"},
        {0.3, 2.4, 0.5, 1, false, "0.5 [1] 1.5 [2]"},
        {0.3, 2.4, 0.5, 1, true, "[0.3] 0.8 [1.3] 1.8 [2.3]"},
        {1e12, 1e12 + 3, 1, 1, false, "[1e+12] [1e+12] [1e+12] [1e+12]"},
        {5, 5, 1, 1, false, ""},
        {5, 50, 1e9, 1e9, false, ""},
        {0, 1, 0, 1, false, ""},
        {0, 1, -1, 1, false, ""},
    };
    for (const auto& test : cases)
        EXPECT_EQ(ticksOf(test.min, test.max, test.tickStep, test.labelStep, test.fromMinimum), test.ticks);
}

TEST(AxisTicks, KeepOnlyWhatCanBeToldApart)
{
    // A billion steps fit into the range. On 500 pixels only the labeled ticks remain; on 4
    // pixels, where the labels are as dense, one for each pixel remains, 0.25 apart.
    EXPECT_EQ(ticksOf(0, 1, 1e-9, 0.5, false), "[0] [0.5] [1]");
    EXPECT_EQ(ticksOf(0, 1, 1e-9, 1e-9, false, 4), "[0] [0.25] [0.5] [0.75] [1]");
}
