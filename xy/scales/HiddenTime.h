#pragma once

#include <cmath>

/// What a date axis leaves out: the nights, and one weekend. Later dates move up.
struct HiddenTime {
    double dPerDay = 0;    ///< share of a day
    double dDayStart = 0;  ///< time at which days begin
    double dFirstDay = 0;  ///< of the axis
    double dWeekBreak = 0; ///< the Sunday of the weekend, 0 without one

    bool isNone() const { return dPerDay == 0 && dWeekBreak == 0; }
    double leftOut(double serial) const
    {
        if (isNone())
            return serial;
        const double days = std::trunc(serial) - dFirstDay;
        const bool afterWeekend = dWeekBreak != 0 && std::trunc(serial) >= dWeekBreak;
        return afterWeekend ? serial - (days - 2) * dPerDay - 2 : serial - days * dPerDay;
    }
    /// The date that has moved there.
    double putBack(double place) const
    {
        if (isNone())
            return place;
        const double visible = 1 - dPerDay;
        const double days = std::floor((place - dFirstDay - dDayStart) / visible);
        const double day = dFirstDay + days;
        const bool afterWeekend = dWeekBreak != 0 && day >= dWeekBreak - 1;
        return place + days * dPerDay + (afterWeekend ? 2 : 0);
    }
};
