#include "xy/scales/AxisSteps.h"

#include "platform/numbers.h"
#include "xy/scales/LabelExponent.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

/// Changes of a step never go on longer: each makes it at least a quarter larger or smaller.
constexpr int MOST_CHANGES = 50;
constexpr double SMALLEST_FRACTION = 1 / 64.0;

double tenTo(int power)
{
    return std::pow(10, power);
}

/// The fraction that is written for a tenth, a hundredth and so on; 0 for other steps.
double toFraction(double step)
{
    static constexpr struct {
        double decimal, fraction;
    } fractions[] = {{0.5, 1 / 2.0}, {0.2, 1 / 4.0}, {0.1, 1 / 8.0}, {0.05, 1 / 16.0}, {0.02, 1 / 32.0},
        {0.01, 1 / 32.0}, {0.005, SMALLEST_FRACTION}, {0.002, SMALLEST_FRACTION}, {0.001, SMALLEST_FRACTION}};
    for (const auto& f : fractions)
        if (std::abs(step - f.decimal) < 1e-6 * f.decimal)
            return f.fraction;
    return 0;
}

int ticksBetween(double decimalStep)
{
    return decimalStep < 0.099 ? 2 : 4;
}

/// A round number, held as its digits so that no rounding adds up.
class RoundStep {
public:
    /// About ten steps over the span.
    RoundStep(double span, bool fractions) : m_fractions(fractions)
    {
        const int decade = static_cast<int>(std::floor(std::log10(span)));
        const double digits = span / tenTo(decade);
        m_decade = decade - 1;
        if (digits >= 7.5)
            ++m_decade;
        else if (digits > 2.5)
            m_digits = 5;
        if (fractions && decimal() < 0.99)
            useFraction(std::max(toFraction(decimal()), SMALLEST_FRACTION), ticksBetween(decimal()));
    }

    double label() const { return m_fraction != 0 ? m_fraction : decimal(); }
    double tick() const { return label() / m_ticks; }

    void makeCoarser()
    {
        if (m_fraction != 0)
            return useFraction(m_fraction * 2, 4);
        if (m_digits == 1)
            set(2, 4);
        else if (m_digits == 5)
            set(10, 2);
        else
            set(5, 5);
    }

    void makeFiner()
    {
        if (m_fraction != 0 || (m_fractions && label() == 1))
            return useFraction(std::max(label() / 2, SMALLEST_FRACTION), 2);
        if (m_digits == 1)
            set(0.5, 5);
        else if (m_digits == 2)
            set(1, 2);
        else if (m_digits == 2.5)
            set(2, 4);
        else
            set(2.5, 5);
    }

private:
    double decimal() const { return m_decade < 0 ? m_digits / tenTo(-m_decade) : m_digits * tenTo(m_decade); }

    void set(double digits, int ticks)
    {
        m_digits = digits;
        m_ticks = ticks;
        if (digits == 10) {
            m_digits = 1;
            ++m_decade;
        } else if (digits < 1) {
            m_digits = 5;
            --m_decade;
        }
    }

    void useFraction(double step, int ticks)
    {
        m_ticks = ticks;
        m_fraction = step < 1 ? step : 0;
        if (m_fraction == 0) {
            m_digits = 1;
            m_decade = 0;
        }
    }

    double m_digits = 1;
    int m_decade = 0;
    int m_ticks = 5;
    bool m_fractions;
    /// 1/2, 1/4 ... while the step is one of them, else 0
    double m_fraction = 0;
};

int labelsWithin(const AxisRange& range, double step)
{
    return ToInt(std::floor(range.dMax / step) - std::ceil(range.dMin / step) + 1);
}

void fitToTexts(RoundStep& step, const AxisStepsRequest& request)
{
    const auto collide = [&](const RoundStep& s) {
        return s.label() * request.dPixelsPerUnit < request.labelRoom(s.label());
    };
    for (int i = 0; i < MOST_CHANGES && collide(step); ++i)
        step.makeCoarser();
    // Two intervals at least, or two labels where the texts leave no room for more.
    const double length = (request.range.dMax - request.range.dMin) * request.dPixelsPerUnit;
    for (int i = 0; i < MOST_CHANGES && length + 2 < 2 * step.label() * request.dPixelsPerUnit; ++i) {
        RoundStep closer = step;
        closer.makeFiner();
        if (collide(closer) && labelsWithin(request.range, step.label()) >= 2)
            break;
        step = closer;
    }
}

} // namespace

AxisSteps::AxisSteps(const AxisStepsRequest& request)
{
    const double span = request.range.dMax - request.range.dMin;
    if (!std::isnormal(span) || span < 0)
        return;
    RoundStep step(span, request.bFractions);
    if (request.labelRoom && request.dPixelsPerUnit > 0)
        fitToTexts(step, request);
    const int most = request.nMaxIntervals > 0 ? request.nMaxIntervals : 14;
    const double finest = finestStep(request.range);
    while (span / step.label() > most || (request.bWhole && step.label() < 1) || step.label() < finest)
        step.makeCoarser();
    m_label = m_written = step.label();
    m_tick = step.tick() < finest ? m_label : step.tick();
}

namespace {

double withDigits(double value, int digits)
{
    return ParseNumber(FormatGeneral(value, digits));
}

/// What a number in single precision stands for; others stay as they are.
double asDecimal(double step)
{
    constexpr int DIGITS = 6;
    const double decimal = withDigits(step, DIGITS);
    return static_cast<double>(static_cast<float>(decimal)) == step ? decimal : step;
}

/// In single precision, as thirds do
bool goesOn(double step)
{
    // Numbers of so few digits are exact there, too.
    constexpr int EXACT = 8;
    return static_cast<double>(static_cast<float>(step)) == step && withDigits(step, EXACT) != step;
}

/// With the fewest digits that tell all that can be seen of it
double toThousandth(double step)
{
    // A little less, since thirds are just a thousandth away from their first three digits.
    constexpr double THOUSANDTH = 0.999e-3;
    int digits = 1;
    while (std::abs(withDigits(step, digits) - step) > THOUSANDTH * std::abs(step))
        ++digits;
    return withDigits(step, digits);
}

} // namespace

AxisSteps AxisSteps::fixed(double label, double tick, int power, bool fractions)
{
    const double decimal = asDecimal(label);
    // Labels stand at ticks, so those that divide their distance follow it.
    const double ticks = std::round(label / tick);
    const bool divideLabels = std::abs(ticks * tick - label) < 1e-6 * label;
    AxisSteps steps;
    steps.m_label = dividedByPower(decimal, power);
    steps.m_tick = divideLabels ? steps.m_label / ticks : dividedByPower(tick, power);
    steps.m_written = dividedByPower(goesOn(decimal) ? toThousandth(decimal) : decimal, power);
    if (const double fraction = fractions ? toFraction(steps.m_label) : 0; fraction > 0) {
        steps.m_tick = fraction / ticksBetween(steps.m_label);
        steps.m_label = steps.m_written = fraction;
    }
    return steps;
}

double finestStep(const AxisRange& range)
{
    return std::max(std::abs(range.dMin), std::abs(range.dMax)) * 4 * std::numeric_limits<double>::epsilon();
}

namespace {

/// Of sums and quotients, as a share of them
constexpr double NOISE = 1e-15;

/// The fewest that bring a number so close to its value.
int decimalsWithin(double value, double error)
{
    constexpr int MOST = 16;
    int decimals = 0;
    for (double unit = 1; decimals < MOST && std::abs(value - std::round(value * unit) / unit) > error;
         unit *= 10)
        ++decimals;
    return decimals;
}

/// Each label is some steps away from zero, so seven decimals are none too many. Those of larger numbers
/// are noise, and finer steps have more.
int decimalsOfStep(double step)
{
    constexpr double SEVEN_DECIMALS = 0.5e-7;
    return decimalsWithin(step, std::max(std::min(step / 1000, SEVEN_DECIMALS), step * NOISE));
}

} // namespace

double writtenLevelStep(double step)
{
    const double decimal = asDecimal(step);
    const bool isLong = decimalsWithin(decimal, std::max(1e-9, decimal * NOISE)) > 7;
    return isLong || goesOn(decimal) ? toThousandth(decimal) : decimal;
}

int decimalsOf(double value, double step)
{
    // Nobody sees less than a thousandth of a step.
    return decimalsWithin(value, step / 1000);
}

LabelFormat::LabelFormat(double step, double largest, int minDecimals, bool fractions)
{
    largest = std::max(largest, step);
    int decimals = decimalsOfStep(step);
    // Numbers with more zeros than anybody counts are written with a power of ten.
    if (largest >= 1e15 || (largest < 1e-3 && decimals > 9)) {
        const double size = std::pow(10, std::floor(std::log10(largest)));
        format = "%." + FormatInt(decimalsOfStep(step / size)) + "e";
        return;
    }
    if (fractions && step < 1 && decimals > 0 && decimals < 4)
        decimals = 3;
    format = "%." + FormatInt(std::max(decimals, minDecimals)) + "f";
}
