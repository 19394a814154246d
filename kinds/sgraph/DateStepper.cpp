#include "kinds/sgraph/DateStepper.h"
#include "base/SerialDates.h"
#include "xy/core/AxisChoices.h"

#include <cstdint>

namespace {

/// The part of a date that a unit counts.
struct Step {
    std::int32_t DVDATE::*part;
    int count;
};

constexpr Step kSteps[] = {
    {&DVDATE::year, 20},   // TwentyYears
    {&DVDATE::year, 10},   // TenYears
    {&DVDATE::year, 5},    // FiveYears
    {&DVDATE::year, 2},    // TwoYears
    {&DVDATE::year, 1},    // OneYear
    {&DVDATE::month, 3},   // Quarter
    {&DVDATE::month, 1},   // Month
    {&DVDATE::day, 7},     // Week
    {&DVDATE::day, 1},     // Day
    {&DVDATE::day, 1},     // HalfDay
    {&DVDATE::hour, 6},    // SixHours
    {&DVDATE::hour, 3},    // ThreeHours
    {&DVDATE::hour, 1},    // OneHour
    {&DVDATE::minute, 30}, // HalfHour
    {&DVDATE::minute, 15}, // QuarterHour
    {&DVDATE::minute, 5},  // FiveMinutes
    {&DVDATE::minute, 1},  // OneMinute
    {&DVDATE::second, 30}, // HalfMinute
    {&DVDATE::second, 15}, // QuarterMinute
    {&DVDATE::second, 5},  // FiveSeconds
    {&DVDATE::second, 1},  // OneSecond
};

constexpr int LAST_WEEK = 22;

int roundedUp(int year, int to)
{
    const int beyond = (year % to + to) % to;
    return beyond == 0 ? year : year + to - beyond;
}

} // namespace

double DateStepper::serialOf(const DVDATE& date) const
{
    return serialDate(date, m_chart.xDateMode());
}

DVDATE DateStepper::dateOf(double serial) const
{
    // Times without a date belong to the day before the first one.
    constexpr DVDATE modernDay = {12, 30, -1, 0, 0, 0, 6, 364};
    constexpr DVDATE ancientDay = {12, 31, -1900, 0, 0, 0, 0, 366};
    DVDATE date = m_chart.xDateMode() == DateMode::FromYear1 ? ancientDay : modernDay;
    readSerialDate(serial, m_chart.xDateMode(), date);
    return date;
}

void DateStepper::align(DVDATE& date, DateUnit unit) const
{
    date.second = 0;
    if (unit >= HalfMinute)
        return;
    date.minute = 0;
    if (unit >= HalfHour)
        return;
    beginDay(date);
    if (unit >= Day)
        return;
    if (unit == Week) {
        date.day = date.day < LAST_WEEK ? date.day - (date.day - 1) % 7 : LAST_WEEK;
        return;
    }
    date.day = 1;
    if (unit >= Quarter) {
        date.month -= (date.month - 1) % kSteps[unit].count;
        return;
    }
    date.month = 1;
    if (unit < TwoYears)
        date.year = roundedUp(date.year, kSteps[unit].count);
}

void DateStepper::beginDay(DVDATE& date) const
{
    const bool business = m_chart.nXTradingHoursOnly != 0;
    date.hour = business ? m_chart.m_nDayStartHour : 0;
    date.minute = business ? m_chart.m_nDayStartMinute : 0;
    date.second = 0;
}

void DateStepper::advance(DVDATE& date, DateUnit unit) const
{
    const Step& step = kSteps[unit];
    if (step.part == &DVDATE::hour && m_chart.nXTradingHoursOnly)
        advanceBusinessHours(date, step.count);
    else if (unit == Week && date.day >= LAST_WEEK)
        date = {date.month + 1, 1, date.year, date.hour, date.minute, date.second, 0, 0};
    else
        date.*step.part += step.count;
    // Puts what has run over into the larger parts.
    date = dateOf(serialOf(date));
}

/// Labels stand at whole hours, however early the day begins, and none shortly before its end.
void DateStepper::advanceBusinessHours(DVDATE& date, int hours) const
{
    constexpr int LONGEST = 6;
    const bool isStart = date.hour == m_chart.m_nDayStartHour && date.minute == m_chart.m_nDayStartMinute;
    const int toWholeHour = isStart && date.minute == 30 ? (hours == 1 ? 30 : -30) : 0;
    const int minutes = hours * 60 + toWholeHour;
    const bool mayEndDay = !isStart || hours == LONGEST;
    if (mayEndDay && date.hour * 60 + minutes > (m_chart.m_nDayEndHour - hours) * 60) {
        ++date.day;
        beginDay(date);
    } else {
        date.minute += minutes;
    }
}
