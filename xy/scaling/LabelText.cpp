/*
 * Turns axis values into label texts. ForYAxis() and ForXAxis() gather a style from chart, scale
 * and mask; at() then applies factor and sign, formats a number or fraction, adds separators,
 * prefix, scale letter and suffix, and lets a host change the result. Logarithmic ticks take their
 * own way, as plain numbers or as powers of ten. Numbers keep a point as decimal sign until
 * withSeparators() puts in that of the region.
 */
#include "xy/scaling/LabelText.h"

#include "xy/core/AxisChoices.h"
#include "xy/scales/AxisTicks.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace {

constexpr std::string_view DIGITS = "0123456789";
constexpr int MOST_DECIMALS = 9;

/// The n of a step that is 1/n, from halves to 64ths; 1 for all others.
int denominatorOf(double step)
{
    // Steps of hosts may come in single precision.
    constexpr double TOLERANCE = 1e-6;
    constexpr int MOST = 64;
    // A step of 0.125 matches at 8; a step of 0.3 matches nowhere and yields 1.
    for (int denominator = 2; denominator <= MOST; denominator *= 2)
        if (std::abs(step * denominator - 1) < TOLERANCE)
            return denominator;
    return 1;
}

/// The part of a mask between its separators; all of it when there are no two.
std::string_view digitsOf(std::string_view mask, TextSeparator separator)
{
    // With | as the separator, "$|,00|k" leaves ",00". With one separator or none, both searches
    // give the same result and the whole mask is read.
    const std::size_t first = separator.find(mask);
    const std::size_t last = separator.findLast(mask);
    return first == last ? mask : mask.substr(first + 1, last - first - 1);
}

void applyMask(LabelStyle& style, std::string_view text, TextSeparator separator)
{
    const LabelMask mask = readLabelMask(text, separator);
    style.szPrefix = text.substr(0, static_cast<std::size_t>(mask.nPrefixLen));
    style.szSuffix = text.substr(text.size() - static_cast<std::size_t>(mask.nSuffixLen));
    style.bThousands = mask.nThousands != 0;
}

void applyExponent(LabelStyle& style, const BaseGrph& chart, int exponent)
{
    if (exponent == 0)
        return;
    style.nExponent = exponent;
    if (chart.nExponentsRescaleData)
        style.nPowerShift = exponent;
    else
        style.dFactor = std::pow(10.0, -exponent);
}

/// Turns values of an axis into those that the host has given.
double unscaledFactor(const BaseGrph& chart, int exponent)
{
    return chart.nExponentsRescaleData ? std::pow(10.0, exponent) : 1;
}

// What labels of x and y axes share; the callers add exponent, mask and sign.
LabelStyle regionalStyle(const BaseGrph& chart, const AxisScale& scale)
{
    LabelStyle style;
    style.szFormat = scale.szLabelFormat;
    style.bPowers = chart.nLogLabelsAsPowers != 0;
    style.szThousand = chart.objectIntl.sThousand;
    style.szDecimal = chart.objectIntl.sDecimal;
    style.szExponentLetters = chart.szScaleSuffixes;
    style.nCharacterSet = chart.nCharacterSet;
    return style;
}

} // namespace

bool countsItsOwnUnits(const BaseGrph& chart, AxisNumber axis, AxisSide side)
{
    // Percentages and counts are not in the units of the data, so no exponent may be applied to
    // them. Percentages concern only the current axis, counts only the first side.
    const bool inPercent = (chart.m_nStackedPercent & bitOf(side)) && axis == chart.m_nCurrentAxis;
    return inPercent || (side == AxisSide::First && chart.m_bHistogram);
}

std::string scaleLetter(int exponent, std::string_view letters, int characterSet)
{
    if (exponent == 0)
        return {};
    const bool areHosts = letters != kScaleLetters;
    // Beyond 12 either way there is no letter, so 15 is written as "e15". The built-in letters
    // also serve only multiples of three.
    if (exponent < -12 || exponent > 12 || (exponent % 3 != 0 && !areHosts))
        return "e" + FormatInt(exponent);
    const int group = exponent / 3 + 4;
    // Zero has no letter, so groups above it move down by one. Letters stand in every second
    // place: exponent -3 is group 3 at place 6, and 3 is group 5, moved to 4, at place 8.
    const auto place = static_cast<std::size_t>(group > 3 ? group - 1 : group) * 2;
    return std::string(LetterAt(letters, place, characterSet));
}

LabelMask readLabelMask(std::string_view mask, TextSeparator separator)
{
    LabelMask result;
    const std::size_t first = separator.find(mask);
    if (first != std::string_view::npos) {
        result.nPrefixLen = static_cast<int>(first);
        // The text behind the last separator: "$|,00|k" has 7 characters with the last separator
        // at 5, which leaves 1.
        result.nSuffixLen = static_cast<int>(mask.size() - 1 - separator.findLast(mask));
    }
    const std::string_view digits = digitsOf(mask, separator);
    result.nThousands = digits.find(',') != std::string_view::npos;
    const std::size_t zero = digits.find('0');
    // Counts from the first 0 to the last, so ",00" asks for 2 decimals.
    if (zero != std::string_view::npos)
        result.nMinDecimals = std::min(MOST_DECIMALS, static_cast<int>(digits.rfind('0') - zero + 1));
    return result;
}

LabelText LabelText::ForYAxis(const BaseGrph& chart, AxisPosition position, AxisSide side)
{
    const bool isLeft = side == AxisSide::First;
    const AxisNumber number = chart.numberAt(position);
    const AxisSettings& axis = chart.axes[number];
    const AxisScale& scale = (isLeft ? chart.yAxis : chart.rightYAxis)[position];

    LabelStyle style = regionalStyle(chart, scale);
    if (!countsItsOwnUnits(chart, number, side))
        applyExponent(style, chart, isLeft ? axis.nYExponent : axis.nRightYExponent);
    applyMask(style, isLeft ? axis.szYLabelMask : axis.szRightYLabelMask, chart.textSeparator());
    style.bNegated = (isLeft ? axis.nYAxisNegated : axis.nRightYAxisNegated) != 0;
    // Needs the factor that applyExponent() has set above. A label step of 25 becomes 0.25 with a
    // factor of 1, and labels then count in quarters.
    if ((isLeft ? axis.nYFractionLabels : axis.nRightYFractionLabels) == 1)
        style.dFractionStep = scale.dLabelStep / 100 * style.dFactor;

    // Has to be read before the next line moves the style away.
    const double fullFactor = unscaledFactor(chart, style.nExponent);
    LabelText text(std::move(style));
    const bool asGiven = chart.bHorizontalBars || chart.nObjectType == DVOT_PGRAPH;
    // Horizontal bars and DVOT_PGRAPH report values in the units of the host, other charts in
    // those that the labels show.
    text.m_reportedFactor = asGiven ? fullFactor : text.m_style.dFactor;
    text.m_isOffered = (isLeft ? axis.nYLabelsOffered : axis.nRightYLabelsOffered) != 0;
    text.m_kind = isLeft ? 0 : 1;
    text.m_axis = static_cast<int>(number);
    return text;
}

LabelText LabelText::ForXAxis(const BaseGrph& chart, AxisSide side, int extraIndex)
{
    const bool isBottom = side == AxisSide::First;
    // A negative index means the main axis. It is raised to 0 because the array index is worked
    // out in either case.
    const auto extra = static_cast<std::size_t>(std::clamp(extraIndex, 0, EXTRA_X_AXES - 1));
    const AxisScale& scale = extraIndex < 0 ? (isBottom ? chart.xAxis : chart.topXAxis)
                                            : (isBottom ? chart.extraXAxis : chart.extraTopXAxis)[extra];

    LabelStyle style = regionalStyle(chart, scale);
    if (extraIndex < 0) {
        applyExponent(style, chart, isBottom ? chart.nXExponent : chart.nTopXExponent);
        applyMask(style, isBottom ? chart.szXLabelMask : chart.szTopXLabelMask, chart.textSeparator());
        style.bNegated = (isBottom ? chart.nXAxisNegated : chart.nTopXAxisNegated) != 0;
    } else {
        const AxisSettings& axis = chart.axes[AxisNumber{extraIndex}];
        const DVEXTRAAXIS& record = isBottom ? axis.stExtraXAxis : axis.stExtraTopXAxis;
        // The length is bounded by the array, so a mask that fills it needs no closing zero.
        applyMask(style, {record.mask, strnlen(record.mask, sizeof record.mask)}, chart.textSeparator());
        style.bNegated = record.labeloption != 0;
    }
    style.bStations = chart.nXStationLabels != 0 && chart.nPointLabelOrientation != LabelTurn::Automatic;

    const double fullFactor = unscaledFactor(chart, style.nExponent);
    LabelText text(std::move(style));
    text.m_reportedFactor = fullFactor;
    text.m_isOffered = (isBottom ? chart.nXLabelsOffered : chart.nTopXLabelsOffered) != 0;
    text.m_kind = isBottom ? 2 : 3;
    return text;
}

double LabelText::reported(double value) const
{
    // The sign is turned as on the label, so the host hears of the same side of zero that is
    // shown.
    return m_reportedFactor * (m_style.bNegated ? -value : value);
}

std::string LabelText::at(double value) const
{
    const double shown = value * m_style.dFactor * (m_style.bNegated ? -1 : 1);
    std::string text = number(shown);
    // The text decides, not the value: -0.04 with one decimal reads "-0.0" and counts as zero.
    // Zero loses its sign and exponent and gets no scale letter.
    const bool isZero = text.find_first_of("123456789") == std::string::npos;
    // "-0" would stand on many axes whose steps are not exact.
    if (isZero)
        std::erase(text.erase(std::min(text.find('e'), text.size())), '-');
    text = m_style.szPrefix + withSeparators(std::move(text));
    if (!isZero)
        text += scaleLetter(m_style.nExponent, m_style.szExponentLetters, m_style.nCharacterSet);
    text += m_style.szSuffix;
    // The offer comes before the station sign, since the host may change the text and
    // withStation() has to split the digits that finally stand.
    offer(reported(value), text);
    return m_style.bStations ? withStation(std::move(text)) : text;
}

PowerLabel LabelText::at(const LogTick& tick) const
{
    // The tick that ends a decade is the next power of ten.
    const bool endsDecade = tick.dMultiplier == std::pow(10.0, tick.nDecimals + 1);
    // Multipliers hold their digits without a point: 25 with one decimal in decade 3 means 2500. A
    // 10 without decimals in decade 3 ends it and becomes a 1 in decade 4.
    const double digits = endsDecade ? tick.dMultiplier / 10 : tick.dMultiplier;
    const int power = tick.nDecade + (endsDecade ? 1 : 0) + m_style.nPowerShift;
    PowerLabel label;
    if (!m_style.bPowers) {
        label.szNumber =
            m_style.szPrefix + withSeparators(plainPower(digits, tick.nDecimals, power)) + m_style.szSuffix;
    } else {
        label.szPrefix = m_style.szPrefix;
        label.szSuffix = m_style.szSuffix;
        label.szPower = FormatInt(power);
        const std::string multiplier = FormatFixed(digits * std::pow(10.0, -tick.nDecimals), tick.nDecimals);
        // 25 with one decimal gives "2.5*10", with the power kept apart. A multiplier of 1 is left
        // out, so only "10" remains.
        label.szNumber = multiplier == "1" ? "10" : withSeparators(multiplier) + "*10";
    }
    offer(tick.value(), label.szNumber);
    return label;
}

// Power is that of the first digit. The digits 25 with one decimal give ".025" for power -2 and
// "2500" for power 3; 125 with two decimals gives "12.5" for power 1.
std::string LabelText::plainPower(double digits, int decimals, int power) const
{
    const std::string written = FormatFixed(digits, 0);
    if (power < 0)
        return "." + std::string(static_cast<std::size_t>(-power - 1), '0') + written;
    if (power < decimals)
        return FormatFixed(digits * std::pow(10.0, power - decimals), decimals - power);
    return written + std::string(static_cast<std::size_t>(power - decimals), '0');
}

std::string LabelText::number(double value) const
{
    if (m_style.dFractionStep > 0 && m_style.dFractionStep < 1)
        return fraction(value);
    return FormatNumber(m_style.szFormat, value);
}

std::string LabelText::fraction(double value) const
{
    const double size = std::abs(value);
    int denominator = denominatorOf(m_style.dFractionStep);
    // For a step of 0.25, a value of 1.5 makes 6 quarters, which are shortened to 3/2 and written
    // as "1 1/2".
    double parts = std::round(size * denominator);
    // Steps without a denominator can only name whole numbers; values that are not close enough to
    // one take the usual format.
    if (denominator == 1 && !(std::abs(size - parts) <= LABEL_TOLERANCE * m_style.dFractionStep))
        return FormatNumber(m_style.szFormat, value);
    // Zero parts are halved until the denominator is 1, so zero has no fraction behind it.
    for (; denominator > 1 && std::fmod(parts, 2) == 0; denominator /= 2)
        parts /= 2;
    const double whole = std::floor(parts / denominator);
    std::string text = (value < 0 ? "-" : "") + FormatFixed(whole, 0);
    if (denominator > 1)
        text += " " + FormatFixed(parts - whole * denominator, 0) + "/" + FormatInt(denominator);
    return text;
}

std::string LabelText::withSeparators(std::string number) const
{
    const std::size_t point = std::min(number.find('.'), number.size());
    const std::size_t start = std::min(number.find_first_of(DIGITS), point);
    const std::size_t end = std::min(number.find_first_not_of(DIGITS, start), point);
    // The point lies at or behind the end of the whole digits, so a longer decimal sign does not
    // move the places used below.
    if (point < number.size())
        number.replace(point, 1, m_style.szDecimal);
    // Working from the right keeps the places still to come: 1234567 is split at 4, then at 1.
    // Stations get no separators because withStation() needs an unbroken run of digits.
    if (m_style.bThousands && !m_style.bStations)
        for (std::size_t place = end; place > start + 3;)
            number.insert(place -= 3, m_style.szThousand);
    return number;
}

std::string LabelText::withStation(std::string text) const
{
    // Only the first run of digits counts, so decimals stay untouched: 1234.5 becomes 12+34.5, and
    // 50 becomes 0+50.
    const std::size_t start = std::min(text.find_first_of(DIGITS), text.size());
    const std::size_t end = std::min(text.find_first_not_of(DIGITS, start), text.size());
    if (end - start > 2)
        text.insert(end - 2, "+");
    else
        text.insert(start, "0+");
    return text;
}

void LabelText::offer(double value, std::string& text) const
{
    // The host gets the text by reference and can replace it; without a host it stays as written.
    if (m_host)
        m_host->OfferLabel(m_kind, m_axis, value, text);
}
