/*
 * Turns values, dates and points into the texts shown for them, and finds the factors between
 * stored data, labels and the units of the host. cellValueText() gathers the x and y text of one
 * value. Numbers pass through xValueText() or yValueText(), which get their factor from
 * LabelUnits, and end in valueText(), where LabelText formats them. Dates are read from serial
 * numbers and end in dateTimeText(). Labels and host need different factors, so callers must say
 * which units they want.
 */
#include "xy/scaling/ValueText.h"

#include "base/SerialDates.h"
#include "xy/core/DataMatrix.h"
#include "xy/scaling/AxisControls.h"
#include "xy/scaling/DateTexts.h"
#include "xy/scaling/LabelText.h"

#include <array>
#include <cmath>

namespace {

// Settings not made here keep the defaults of LabelStyle, so the text has no prefix, suffix or
// thousands separator.
std::string valueText(const BaseGrph& chart, double value, double factor, bool negated)
{
    LabelStyle style;
    style.szFormat = chart.szValueFormat;
    style.szDecimal = chart.objectIntl.sDecimal;
    style.bNegated = negated;
    style.dFactor = factor;
    return LabelText(std::move(style)).at(value);
}

std::string twoDigits(int number)
{
    return (number < 10 ? "0" : "") + FormatInt(number);
}

std::string dateText(const IntlSettings& region, const DVDATE& date)
{
    const std::string month = FormatInt(date.month);
    const std::string day = FormatInt(date.day);
    // Years count from 1900. Those of the twentieth century are written as stored, others in full:
    // 124 becomes 2024.
    const std::string year = FormatInt(isTwentiethCentury(date) ? date.year : date.year + 1900);
    // Month, day, year is also the order for any setting other than 1 or 2.
    std::array<std::string, 3> parts = {month, day, year};
    if (region.iDate == 1)
        parts = {day, month, year};
    else if (region.iDate == 2)
        parts = {year, month, day};
    return parts[0] + region.sDate + parts[1] + region.sDate + parts[2];
}

} // namespace

// Data are already in label units if they were divided, and in host units if not; then the factor
// is 1. With an exponent of 3, undivided 5000 takes 0.001 to be labeled 5, and divided 5 takes
// 1000 to reach the host as 5000.
double unitFactor(const RBaseEnt& chart, int exponent, Units units)
{
    const bool areDivided = chart.nExponentsRescaleData != 0;
    if (areDivided == (units == Units::OfLabels))
        return 1;
    return std::pow(10.0, areDivided ? exponent : -exponent);
}

bool cutsMillions(const RBaseEnt& chart, int powerLeftOut)
{
    constexpr int MILLIONS = 6;
    return chart.nActiveDataPrecision == 0 && powerLeftOut >= MILLIONS;
}

double exportedNumber(const RBaseEnt& chart, double value, int power)
{
    // The power is negated because the value has to grow by it, not shrink.
    return cutsMillions(chart, power) ? dividedByPower(value, -power) : value;
}

int LabelUnits::leftOut(const RBaseEnt& chart) const
{
    // With 0 left out, cutsMillions() is false for every logarithmic axis.
    if (isLog)
        return 0;
    // Beside data that were divided the rest of an exponent tells the host's own unit.
    return chart.nExponentsRescaleData ? parts.nData : exponent;
}

// True when labels in millions or more would have fewer than three digits before the decimal point
// and no decimals to tell them apart. Undivided data up to 45000000 with an exponent of 6 would be
// labeled up to 45, which is below 100. The scale letter must also be visible; it is looked up
// last, only if the rest holds.
bool LabelUnits::areWrittenWhole(const RBaseEnt& chart) const
{
    constexpr double THREE_DIGITS = 100;
    const auto isLettered = [&] {
        const std::string letter = scaleLetter(exponent, chart.szScaleSuffixes, chart.nCharacterSet);
        // A suffix of nothing but spaces counts as none.
        return letter.find_first_not_of(' ') != std::string::npos;
    };
    return cutsMillions(chart, leftOut(chart)) &&
           largest * unitFactor(chart, exponent, Units::OfLabels) < THREE_DIGITS && isLettered();
}

double LabelUnits::factor(const RBaseEnt& chart, Units units) const
{
    // Puts back the power that was left out: undivided data get 1 and show 45000000, divided data
    // are multiplied by their own part of the exponent.
    if (units == Units::OfLabels && areWrittenWhole(chart))
        return unitFactor(chart, leftOut(chart), Units::OfHost);
    // Logarithmic axes use the host's units even for labels, so no exponent is taken out of their
    // values.
    return unitFactor(chart, exponent, isLog ? Units::OfHost : units);
}

LabelUnits xUnits(const BaseGrph& chart, AxisSide side)
{
    const bool isBottom = side == AxisSide::First;
    const DataAxis axis{isBottom ? ScaledData::X : ScaledData::TopX};
    return {isBottom ? chart.nXExponent : chart.nTopXExponent, chart.exponentParts[axis],
        extentsOf(chart, axis).dLargest, (isBottom ? chart.xAxis : chart.topXAxis).bLog != 0};
}

LabelUnits yUnits(const BaseGrph& chart, AxisNumber number, AxisSide side)
{
    const bool isLeft = side == AxisSide::First;
    const DataAxis axis{isLeft ? ScaledData::Y : ScaledData::RightY, number};
    const AxisExtents& extents = extentsOf(chart, axis);
    // The data table has values of axes that are not in view, too.
    const AxisPosition position = chart.positionOf(number);
    // An axis out of view has no position to index the scales with, so its extents tell whether it
    // is logarithmic.
    const int isLog =
        position == NO_POSITION ? extents.bLog : (isLeft ? chart.yAxis : chart.rightYAxis)[position].bLog;
    return {isLeft ? chart.axes[number].nYExponent : chart.axes[number].nRightYExponent,
        chart.exponentParts[axis], extents.dLargest, isLog != 0};
}

double yFactor(const BaseGrph& chart, AxisNumber number, AxisSide side, Units units)
{
    return countsItsOwnUnits(chart, number, side) ? 1 : yUnits(chart, number, side).factor(chart, units);
}

std::string xValueText(const BaseGrph& chart, AxisSide side, double value, Units units)
{
    // There the same setting lets the angles run clockwise.
    if (chart.nObjectType == DVOT_PGRAPH)
        return plainValueText(chart, value);
    return valueText(chart, value, xUnits(chart, side).factor(chart, units),
        (side == AxisSide::First ? chart.nXAxisNegated : chart.nTopXAxisNegated) != 0);
}

std::string yValueText(const BaseGrph& chart, AxisNumber number, AxisSide side, double value, Units units)
{
    const AxisSettings& axis = chart.axes[number];
    return valueText(chart, value, yFactor(chart, number, side, units),
        (side == AxisSide::First ? axis.nYAxisNegated : axis.nRightYAxisNegated) != 0);
}

std::string plainValueText(const BaseGrph& chart, double value)
{
    return valueText(chart, value, 1, false);
}

std::string dateTimeText(const BaseGrph& chart, const DVDATE& given)
{
    // If no daylight time results, the date stays as given.
    const DVDATE date = daylightTime(chart, given).value_or(given);
    const IntlSettings& region = chart.objectIntl;
    // Only the hour depends on the regional setting: 9:05 or 09:05. Minutes always have two
    // digits.
    const std::string hour = region.iTLZero ? twoDigits(date.hour) : FormatInt(date.hour);
    std::string text = dateText(region, date) + ' ' + hour + region.sTime + twoDigits(date.minute);
    if (chart.nSecondsShown)
        text += ' ' + twoDigits(date.second);
    return text;
}

std::string dateTimeText(const BaseGrph& chart, double serial)
{
    DVDATE date{};
    readSerialDate(serial, chart.xDateMode(), date);
    return dateTimeText(chart, date);
}

std::string chosenValueText(const BaseGrph& chart, const std::string& x, const std::string& y)
{
    enum { X = 1, Y = 2, BOTH = 3 };
    switch (chart.nPromptContent) {
    case X:
        return x;
    case Y:
        return y;
    case BOTH:
        return x + chart.objectIntl.sList + y;
    // Any other setting gives an empty text.
    default:
        return {};
    }
}

std::string cellValueText(const BaseGrph& chart, int subset, int point, Units units)
{
    const DataMatrix data(chart);
    const SubsetPlace place = chart.placeOf(subset);
    const auto side = [](bool isSecond) { return isSecond ? AxisSide::Second : AxisSide::First; };
    const double x = data.x(subset, point);
    // Point numbers come first, and pointText() may still turn them into dates. The date mode does
    // not hold for the top axis, whose values are written as numbers.
    const std::string xText = data.pointNumbers ? pointText(chart, point)
                              : chart.xDateMode() && !place.topX
                                  ? dateTimeText(chart, x)
                                  : xValueText(chart, side(place.topX), x, units);
    return chosenValueText(
        chart, xText, yValueText(chart, place.axis, side(place.rightY), data.y(subset, point), units));
}

std::string pointText(const BaseGrph& chart, int point)
{
    // Dates of points are taken from the first subset. Points count from 0 but are shown from 1.
    return chart.xDateMode() ? dateTimeText(chart, DataMatrix(chart).storedX(0, point))
                             : FormatInt(point + 1);
}

std::string rowName(const BaseGrph& chart, int point)
{
    // On a date axis a label given for the point takes precedence over its date.
    if (!chart.xDateMode() || !chart.szaPointLabels.GetLabelCopy(point).empty())
        return chart.szaPointLabels.GetLabel(point);
    DVDATE date{};
    readSerialDate(DataMatrix(chart).storedX(0, point), chart.xDateMode(), date);
    // Tested on the date as stored, before dateTimeText() may shift it to daylight time. A date at
    // midnight is shown without a time.
    const bool isMidnight = date.hour == 0 && date.minute == 0 && date.second == 0;
    return isMidnight ? dateText(chart.objectIntl, date) : dateTimeText(chart, date);
}
