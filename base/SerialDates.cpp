#include "base/SerialDates.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <iterator>

// Days are counted here from 1 January of year 1, which is day 0, in the Gregorian calendar of today.

namespace {

/// Day 0 of each date mode: 30 December 1899, 31 December of year 0. Mode 3 has no epoch of its own.
constexpr std::int64_t kEpochs[] = {693593, -1, 693593};

constexpr int kDaysBeforeMonth[2][12] = {{0, 31, 59, 90, 120, 151, 181, 212, 243, 273, 304, 334},
    {0, 31, 60, 91, 121, 152, 182, 213, 244, 274, 305, 335}};

constexpr std::int64_t floorDiv(std::int64_t value, std::int64_t by)
{
    return value / by - (value % by < 0 ? 1 : 0);
}

constexpr bool isLeapYear(std::int64_t year)
{
    return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
}

constexpr std::int64_t daysBeforeYear(std::int64_t year)
{
    const std::int64_t before = year - 1;
    return 365 * before + floorDiv(before, 4) - floorDiv(before, 100) + floorDiv(before, 400);
}

/// For days from 0 on.
constexpr std::int64_t yearOf(std::int64_t day)
{
    const std::int64_t estimate = day * 400 / daysBeforeYear(401) + 1;
    if (daysBeforeYear(estimate) > day)
        return estimate - 1;
    return daysBeforeYear(estimate + 1) <= day ? estimate + 1 : estimate;
}

void writeDate(DVDATE& date, std::int64_t day)
{
    const std::int64_t year = yearOf(day);
    const int dayOfYear = static_cast<int>(day - daysBeforeYear(year));
    const auto& before = kDaysBeforeMonth[isLeapYear(year)];
    const auto next = std::upper_bound(std::begin(before), std::end(before), dayOfYear);
    date.month = static_cast<int32_t>(next - std::begin(before));
    date.day = dayOfYear - *(next - 1) + 1;
    date.year = static_cast<int32_t>(year - 1900);
    date.weekday = static_cast<int32_t>((day + 1) % 7);
    date.yearday = dayOfYear + 1;
}

void writeTime(DVDATE& date, double fraction)
{
    const double hours = fraction * 24;
    date.hour = static_cast<int32_t>(hours);
    const double minutes = (hours - date.hour) * 60;
    date.minute = static_cast<int32_t>(minutes);
    date.second = static_cast<int32_t>((minutes - date.minute) * 60);
}

/// A time that was stored as a whole second must not read one second short.
constexpr double ROUNDING_ROOM = 1.57407e-06;

} // namespace

bool isDateMode(int mode)
{
    return mode >= 1 && mode <= static_cast<int>(std::size(kEpochs));
}

double serialDate(const DVDATE& date, int mode)
{
    if (!isDateMode(mode))
        return 0;
    // Months beyond the twelfth run on into the following years, as days and hours do.
    const std::int64_t month = std::max(date.month, 1) - 1;
    const std::int64_t year = std::int64_t{date.year} + 1900 + month / 12;
    const std::int64_t monthStart = daysBeforeYear(year) + kDaysBeforeMonth[isLeapYear(year)][month % 12];
    double serial = static_cast<double>(monthStart - 1 - kEpochs[mode - 1]);
    serial += date.day;
    serial += date.hour / 24.0;
    serial += date.minute / 1440.0;
    serial += date.second / 86400.0;
    return serial;
}

double dayOf(double serial)
{
    return std::floor(serial + ROUNDING_ROOM);
}

void readSerialDate(double serial, int mode, DVDATE& date)
{
    if (!isDateMode(mode))
        return;
    double whole = 0;
    const double fraction = std::modf(serial + ROUNDING_ROOM, &whole);
    if (!std::isfinite(whole) || std::abs(whole) > INT32_MAX)
        return writeTime(date, 0);
    if (whole > 0)
        writeDate(date, static_cast<std::int64_t>(whole) + kEpochs[mode - 1]);
    writeTime(date, fraction);
}
