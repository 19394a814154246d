#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/scaling/DateUnits.h"

/// Leads from one beginning of a unit to the next. Weeks are the quarters of a month. Where an axis shows
/// only business hours, days begin with these.
class DateStepper {
public:
    explicit DateStepper(const BaseGrph& chart) : m_chart(chart) {}

    /// To a beginning of the unit from which steps reach all others. Years go up to a round number.
    void align(DVDATE& date, DateUnit unit) const;
    void advance(DVDATE& date, DateUnit unit) const;

    double serialOf(const DVDATE& date) const;
    DVDATE dateOf(double serial) const;

private:
    void beginDay(DVDATE& date) const;
    void advanceBusinessHours(DVDATE& date, int hours) const;

    const BaseGrph& m_chart;
};
