#include "platform/numbers.h"

#include <gtest/gtest.h>
#include <limits>

TEST(Numbers, TurnToTextsWhateverTheLocale)
{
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

TEST(Numbers, ToIntSaturatesAndIgnoresWhatIsNoNumber)
{
    EXPECT_EQ(ToInt(2.9), 2);
    EXPECT_EQ(ToInt(-2.9), -2);
    EXPECT_EQ(ToInt(1e300), std::numeric_limits<int>::max());
    EXPECT_EQ(ToInt(-1e300), std::numeric_limits<int>::min());
    EXPECT_EQ(ToInt(std::numeric_limits<double>::quiet_NaN()), 0);
}
