#pragma once

#include <algorithm>
#include <cmath>

/// What a date axis leaves out between two dates: the nights, and the days off at weekends. Later dates move
/// up. Nothing moves before the first of the two, and what lies beyond the second one keeps its distance from
/// it, so that there is room at both ends.
struct HiddenTime {
    double dFrom = 0;
    double dTo = 0;
    /// What is shown of each day: fractions of it
    double dDayStart = 0;
    double dDayEnd = 1;
    int nFirstWeekday = 0; ///< of day 0, Sunday 0
    bool bSaturdays = false;
    bool bSundays = false;

    bool isNone() const { return !(dDayEnd - dDayStart < 1 || bSaturdays || bSundays); }
    double leftOut(double serial) const
    {
        if (isNone() || serial <= dFrom)
            return serial;
        return dFrom + shownUntil(std::min(serial, dTo)) - shownUntil(dFrom) + std::max(serial - dTo, 0.0);
    }
    /// The date that has moved there. Where one day ends the next begins: that is the answer.
    double putBack(double place) const
    {
        if (isNone() || place <= dFrom)
            return place;
        const double end = leftOut(dTo);
        if (place >= end)
            return dTo + place - end;
        const double shown = place - dFrom + shownUntil(dFrom);
        constexpr double ROUNDING = 1e-9;
        const double days = std::floor(shown / perDay() + ROUNDING);
        const double weeks = std::floor(days / daysPerWeek());
        const double weekday = days - weeks * daysPerWeek() + bSundays;
        return 7 * weeks + weekday - nFirstWeekday + dDayStart + shown - days * perDay();
    }
    /// Whole days that are left out.
    double daysOff() const { return daysOffBefore(std::floor(dTo)) - daysOffBefore(std::floor(dFrom)); }

private:
    double perDay() const { return dDayEnd - dDayStart; }
    int daysPerWeek() const { return 7 - bSaturdays - bSundays; }
    double daysOffBefore(double day) const
    {
        const double weeks = std::floor((day + nFirstWeekday) / 7);
        const bool afterSunday = day + nFirstWeekday > 7 * weeks;
        return weeks * (bSaturdays + bSundays) + (afterSunday && bSundays);
    }
    /// Days that the axis shows before a date, since the Sunday before day 0.
    double shownUntil(double serial) const
    {
        const double day = std::floor(serial);
        const double offBefore = daysOffBefore(day);
        const bool isOff = (bSaturdays || bSundays) && daysOffBefore(day + 1) > offBefore;
        const double time = isOff ? 0 : std::clamp(serial - day, dDayStart, dDayEnd) - dDayStart;
        return (day + nFirstWeekday - offBefore) * perDay() + time;
    }
};
