/*
 * Checks the text written beside axes: plain numbers, powers, fractions, stations and masks, and
 * the ticks of logarithmic scales. Small builders fill a LabelStyle, LabelText turns a value or a
 * tick into text by it, and the tables compare the result. The LogTicks tests sweep over many
 * ranges instead and check limits on the number of ticks and labels.
 */
#include "kinds/pgraph/PGraph.h"
#include "xy/scaling/LabelText.h"

#include <gtest/gtest.h>

namespace {

LabelStyle styleWithFormat(const char* format)
{
    LabelStyle style;
    style.szFormat = format;
    return style;
}

LabelStyle thousands(const char* point, const char* comma)
{
    LabelStyle style = styleWithFormat("%.1f");
    style.bThousands = true;
    style.szDecimal = point;
    style.szThousand = comma;
    return style;
}

// The factor has to match the exponent, since it scales the value before the suffix is added: 2500
// with exponent 3 is multiplied by 0.001 and becomes 2.5K.
LabelStyle exponent(int exponent)
{
    LabelStyle style = styleWithFormat("%.1f");
    style.nExponent = exponent;
    style.dFactor = std::pow(10.0, -exponent);
    return style;
}

// The format is the fallback for steps that have no fraction, as when 0.9 in steps of 0.3 becomes
// 0.900. In steps of 0.25, 2.5 is two quarters and is reduced to 2 1/2.
LabelStyle fractions(double step)
{
    LabelStyle style = styleWithFormat("%.3f");
    style.dFractionStep = step;
    return style;
}

// Formats that pad to three digits leave one to stand before the plus sign: 5 is written 005 and
// becomes 0+05.
LabelStyle stations(const char* format, const char* point)
{
    LabelStyle style = styleWithFormat(format);
    style.bStations = true;
    style.szDecimal = point;
    return style;
}

/// All labels of an axis between two values.
std::string logLabels(double low, double high, bool powers, const char* decimal = ".")
{
    // Logarithmic scales hold exponents, so an axis from 1 to 1000 runs from 0 to 3.
    AxisScale scale;
    scale.dMin = std::log10(low);
    scale.dMax = std::log10(high);
    LabelStyle style;
    style.bPowers = powers;
    style.szDecimal = decimal;
    const LabelText text(style);
    std::string all;
    for (const LogTick& tick : LogTicks(scale)) {
        if (!tick.bLabeled)
            continue;
        const PowerLabel label = text.at(tick);
        all += (all.empty() ? "" : " ") + label.szNumber + (powers ? "^" + label.szPower : "");
    }
    return all;
}

TEST(LabelText, TellsHostsTheRadiusItself)
{
    // With exponent 3 rescaling the data, the axis works with 2 where the host means 2000, and the
    // factor has to be put back. Without rescaling, 2000 arrives as it is.
    for (const bool rescaled : {false, true}) {
        PGraph chart;
        chart.nExponentsRescaleData = rescaled;
        chart.axes[FIRST_AXIS].nYExponent = 3;
        const LabelText text = LabelText::ForYAxis(chart, FIRST_POSITION, AxisSide::First);
        EXPECT_EQ(text.reported(rescaled ? 2 : 2000), 2000);
    }
}

} // namespace

TEST(LabelText, WritesNumbersAsTheAxisAsks)
{
    LabelStyle masked = thousands(".", ",");
    masked.szPrefix = "$ ";
    masked.szSuffix = "/kg";
    LabelStyle negated = styleWithFormat("%.0f");
    negated.bNegated = true;
    // An exponent of 4 takes the fifth of the host's letters, so the "e" expected below is a
    // letter from this list and not the start of "e4".
    LabelStyle ownLetters = exponent(4);
    ownLetters.szExponentLetters = "a b c d e f g h";

    // The µ takes two bytes in UTF-8, so letters have to be found by their separators and not by a
    // byte offset.
    LabelStyle wideLetters = exponent(3);
    wideLetters.szExponentLetters = "p n µ m K M B T";

    // A step close to 1/n counts as exactly 1/n. With 0.24999999, the value 0.124999997 is
    // 0.499999988 quarters and rounds down to 0; divided by the step itself it would be just over
    // a half and round up. Values that round to zero lose their minus sign, but -0 3/4 keeps it.
    const struct {
        LabelStyle style;
        double value;
        const char* text;
    } cases[] = {
        {styleWithFormat("%.2f"), 0.25, "0.25"},
        {styleWithFormat("%.1f"), -1e-17, "0.0"},
        {negated, 0, "0"},
        {negated, 20, "-20"},
        {thousands(".", ","), 1234567.5, "1,234,567.5"},
        {thousands(",", "."), -1234, "-1.234,0"},
        {thousands(".", ","), -123, "-123.0"},
        {thousands(".", ","), 1234567890123, "1,234,567,890,123.0"},
        {masked, 1500, "$ 1,500.0/kg"},
        {exponent(3), 2500, "2.5K"},
        {exponent(3), 0, "0.0"},
        {exponent(-12), 1.5e-12, "1.5p"},
        {exponent(12), 2e12, "2.0T"},
        {exponent(15), 2.5e15, "2.5e15"},
        {exponent(4), 25000, "2.5e4"},
        {ownLetters, 25000, "2.5e"},
        {wideLetters, 25000, "25.0K"},
        {fractions(0.25), 2.75, "2 3/4"},
        {fractions(0.25), 2.5, "2 1/2"},
        {fractions(0.25), -3, "-3"},
        {fractions(0.03125), 2.03125, "2 1/32"},
        {fractions(0.2), 2.2, "2.200"},
        // Only steps of 1/n have fractions.
        {fractions(0.3), 0.9, "0.900"},
        {fractions(0.3), -3, "-3"},
        {fractions(0.333333), 1.999998, "2"},
        {fractions(0.24999999), 0.9999999, "1"},
        {fractions(0.24999999), -0.7499999, "-0 3/4"},
        {fractions(0.24999999), 0.124999997, "0"},
        {fractions(0.25), 0.875, "1"},
        {fractions(1e-30), 0.5, "0.500"},
        {stations("%03.1f", "."), 1234.5, "12+34.5"},
        {stations("%03.1f", ","), 1234.5, "12+34,5"},
        {stations("%03.0f", "."), 5, "0+05"},
        {stations("%03.0f", "."), 12, "0+12"},
    };
    for (const auto& test : cases)
        EXPECT_EQ(LabelText(test.style).at(test.value), test.text);
}

TEST(LabelText, ReadsMasks)
{
    // The bars part prefix, number and suffix. In the number, a comma asks for thousands and each
    // 0 for a decimal, up to 9. With a single bar the first part serves as prefix and number at
    // once: "10, |%" has a prefix of 4 characters and also gives one decimal and thousands, while
    // "10, ||%" has an empty number and gives neither.
    const struct {
        const char* mask;
        int prefix, suffix, thousands, decimals;
    } cases[] = {
        {"", 0, 0, 0, 0},
        {"$|,00|", 1, 0, 1, 2},
        {"|0| m", 0, 2, 0, 1},
        {"10, |%", 4, 1, 1, 1},
        {"10, ||%", 4, 1, 0, 0},
        {",", 0, 0, 1, 0},
        {"|000000000000|", 0, 0, 0, 9},
    };
    for (const auto& test : cases) {
        const LabelMask mask = readLabelMask(test.mask, '|');
        EXPECT_EQ(mask.nPrefixLen, test.prefix) << test.mask;
        EXPECT_EQ(mask.nSuffixLen, test.suffix) << test.mask;
        EXPECT_EQ(mask.nThousands, test.thousands) << test.mask;
        EXPECT_EQ(mask.nMinDecimals, test.decimals) << test.mask;
    }
}

TEST(LabelText, LabelsLogarithmicAxesFromWideToNarrow)
{
    const struct {
        double low, high;
        const char* numbers;
        const char* powers;
    } cases[] = {
        {1, 1000, "1 10 100 1000", "10^0 10^1 10^2 10^3"},
        {0.001, 0.1, ".001 .01 .1", "10^-3 10^-2 10^-1"},
        {1, 50, "1 2 4 6 8 10 20 40", "10^0 2*10^0 4*10^0 6*10^0 8*10^0 10^1 2*10^1 4*10^1"},
        {1, 11, "1 2 4 6 8 10", "10^0 2*10^0 4*10^0 6*10^0 8*10^0 10^1"},
        {2.5, 7.5, "3 4 5 6 7", "3*10^0 4*10^0 5*10^0 6*10^0 7*10^0"},
        {1, 1.04, "1.000 1.005 1.010 1.015 1.020 1.025 1.030 1.035 1.040",
            "1.000*10^0 1.005*10^0 1.010*10^0 1.015*10^0 1.020*10^0 1.025*10^0 1.030*10^0 1.035*10^0 "
            "1.040*10^0"},
        {1, std::pow(10, 0.05), "1.00 1.01 1.02 1.03 1.04 1.05 1.06 1.07 1.08 1.09 1.10 1.11 1.12",
            "1.00*10^0 1.01*10^0 1.02*10^0 1.03*10^0 1.04*10^0 1.05*10^0 1.06*10^0 1.07*10^0 1.08*10^0 "
            "1.09*10^0 1.10*10^0 1.11*10^0 1.12*10^0"},
        {9.9, 10.1, "9.90 9.92 9.94 9.96 9.98 10.0 10.1",
            "9.90*10^0 9.92*10^0 9.94*10^0 9.96*10^0 9.98*10^0 1.00*10^1 1.01*10^1"},
        {5, 5, "", ""},
        {7, 3, "", ""},
    };
    for (const auto& test : cases) {
        EXPECT_EQ(logLabels(test.low, test.high, false), test.numbers);
        EXPECT_EQ(logLabels(test.low, test.high, true), test.powers);
    }
    EXPECT_EQ(logLabels(9.97, 10, true, ","),
        "9,970*10^0 9,975*10^0 9,980*10^0 9,985*10^0 9,990*10^0 9,995*10^0 1,000*10^1");
}

TEST(LogTicks, TellAScaleInEachView)
{
    // Spans are in decades. Steps of 0.037 let the low end fall at ever different places between
    // ticks, and each of the 1100 scales needs two labels, because one alone does not tell a
    // scale.
    for (const double span : {0.001, 0.02, 0.1, 0.17, 0.34, 0.5, 0.7, 1.2, 2.0, 3.5})
        for (double low = -2; low < 0; low += 0.037)
            for (const bool zoomed : {false, true}) {
                AxisScale scale;
                scale.dMin = low;
                scale.dMax = low + span;
                scale.dUnzoomedMin = zoomed ? low + span / 4 : 0;
                scale.dUnzoomedMax = zoomed ? 3 : 0;
                const LogTicks ticks(scale);
                EXPECT_GE(std::ranges::count_if(ticks, &LogTick::bLabeled), 2) << low << " " << span;
            }
}

TEST(LogTicks, StayFewWhateverTheRange)
{
    // These are exponents too, so 1e9 lies far beyond what a double can hold as a value. The pairs
    // include equal and reversed ends, and the limit keeps the number of ticks from growing with
    // the range.
    const double ends[] = {-1e9, -300, -12.5, 0, 1e-15, 0.0101, 0.3, 0.95, 1, 1.00001, 40, 300, 1e9};
    for (const double low : ends)
        for (const double high : ends)
            for (const double zoomed : {0.0, 0.5, 1.00001}) {
                AxisScale scale;
                scale.dMin = low;
                scale.dMax = high;
                scale.dUnzoomedMax = zoomed;
                const LogTicks ticks(scale);
                EXPECT_LT(ticks.end() - ticks.begin(), 7000) << low << " " << high << " " << zoomed;
            }
}
