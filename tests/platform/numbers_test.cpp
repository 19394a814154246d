/*
 * Checks that numbers are formatted and narrowed predictably: formats with no usable place for a
 * number come back unchanged, and values too large for an int stop at its limits.
 */
#include "platform/numbers.h"

#include <gtest/gtest.h>
#include <limits>

TEST(Numbers, TurnToTextsWhateverTheLocale)
{
    // 1.25 is exact in binary, so it lies halfway and goes to the even digit, 1.2. A double also
    // fits the whole-number formats: 7 gives "07".
    const struct {
        const char* format;
        double value;
        const char* text;
    } cases[] = {
        {"%.1f", 1.25, "1.2"},
        {"%.0f", -0.4, "-0"},
        {"%05.1f", -2.5, "-02.5"},
        {"%02d", 7, "07"},
        {"%4d", 42, "  42"},
        {"%g", 1e-7, "1e-07"},
        {"%.3e", 12345, "1.234e+04"},
        {"<%.2f>", 3, "<3.00>"},
        {"plain", 3, "plain"},
        {"%", 3, "%"},
        {"%s", 3, "%s"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(FormatNumber(c.format, c.value), c.text) << c.format;
}

TEST(Numbers, SaturateWhereTheyDontFit)
{
    constexpr int kLeast = std::numeric_limits<int>::min(), kMost = std::numeric_limits<int>::max();
    // From -1 to kMost is one more than an int holds, so the width stays at kMost.
    const struct {
        RECT box;
        int width, height;
    } cases[] = {
        {{-3, 2, 4, 1}, 7, -1},
        {{kLeast, kMost, kMost, kLeast}, kMost, kLeast},
        {{-1, 1, kMost, kLeast}, kMost, kLeast},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.box.width(), c.width);
        EXPECT_EQ(c.box.height(), c.height);
    }
    EXPECT_EQ(ToInt(2.9), 2);
    EXPECT_EQ(ToInt(-2.9), -2);
    EXPECT_EQ(ToInt(1e300), kMost);
    EXPECT_EQ(ToInt(-1e300), kLeast);
    EXPECT_EQ(ToInt(std::numeric_limits<double>::quiet_NaN()), 0);
}
