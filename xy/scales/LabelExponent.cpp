/*
 * Splits the power of ten of an axis's labels into what a host wrote and what was taken out of the
 * data, and derives powers from the sizes of values. LabelExponent holds references, so its const
 * methods change the caller's numbers. Whatever write stores, exponentAsSet must be able to add up
 * again.
 */
#include "xy/scales/LabelExponent.h"

#include "platform/numbers.h"

#include <algorithm>
#include <cmath>

int exponentAsSet(int preset, const ExponentParts& parts)
{
    return (preset != 0 ? preset : parts.nWritten) + parts.nData;
}

void LabelExponent::write(int exponent) const
{
    inForce = exponent;
    // The data's part comes off because exponentAsSet adds it again: with 3 in the data, writing 5
    // stores 2.
    parts.nWritten = std::clamp(exponent, -300, 300) - parts.nData;
}

ExponentParts LabelExponent::partsFound(int asked, bool rescales) const
{
    const int stored = std::clamp(inForce, -300, 300);
    // The chart's own choice goes with the data that it was made for. It is a multiple of three.
    const bool isLikeAsked = (stored > 0 && asked > 0) || (stored < 0 && asked < 0);
    // If 3 was asked for, a stored 6 counts as chosen and leaves no parts, while a stored 4 stays
    // as written.
    const bool chosen = rescales || (isLikeAsked && stored % 3 == 0);
    return {chosen ? 0 : stored, rescales && stored != 0 ? stored - preset : 0};
}

void LabelExponent::load(const ExponentParts& stored, bool withData) const
{
    parts.nWritten = stored.nWritten;
    if (withData)
        parts.nData = stored.nData;
    else if (parts.nData != 0)
        inForce = preset + parts.nData;
}

double dividedByPower(double value, int power)
{
    // Powers above 1 are exact numbers, their inverses are not.
    return power < 0 ? value * std::pow(10, -power) : value / std::pow(10, power);
}

int exponentForSize(double size, double small)
{
    constexpr double LARGE = 99000;
    if (!std::isnormal(size))
        return 0;
    if (size > LARGE)
        return ToInt(std::floor(std::log10(size) / 3)) * 3;
    // Rounding up brings small sizes to 1 or more: 0.0005 gives -6 and reads 500.
    return size < small ? -ToInt(std::ceil(std::log10(1 / size) / 3)) * 3 : 0;
}

double largestInView(const AxisRange& data, const AxisRange& ends)
{
    const auto sizeOf = [](const AxisRange& range) {
        return std::max(std::abs(range.dMin), std::abs(range.dMax));
    };
    return std::min(sizeOf(data), sizeOf(ends));
}

AxisRange dataWithin(const AxisRange& ends, bool fixesMin, bool fixesMax, int marginPercent)
{
    const double margin = std::clamp(marginPercent, 0, 200) / 100.0;
    const bool atMin = !fixesMin && ends.dMin != 0;
    const bool atMax = !fixesMax && ends.dMax != 0;
    // Ends 0 and 110 with 10 percent: only the upper one has a margin, so the span is 110 / 1.1 =
    // 100.
    const double span = (ends.dMax - ends.dMin) / (1 + margin * (atMin + atMax));
    return {ends.dMin + (atMin ? margin * span : 0), ends.dMax - (atMax ? margin * span : 0)};
}
