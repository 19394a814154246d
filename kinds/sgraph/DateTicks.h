#pragma once

#include "kinds/sgraph/DateStepper.h"

#include <vector>

/// One beginning of a unit on a date axis.
struct DateTick {
    double serial = 0;
    /// What a label tells
    DVDATE date{};
    double distance = 0; ///< from the start of the axis, in canvas units
    int number = 0;      ///< of its unit, counted from a day, an hour or a minute, without hidden ones
    /// The tick before lies in another year.
    bool beginsYear = false;
};

/// The units of the labels and of the ticks between them.
struct DateTickUnits {
    DateUnit labels;
    DateUnit ticks;
    /// What labels name where nights and weekends are shown, too
    DateUnit usual = labels;
};

/// As the span of the axis allows.
DateTickUnits chooseDateTickUnits(const BaseGrph& chart);
/// In ascending order, at most one for each canvas unit. None when the axis has no span in the calendar.
std::vector<DateTick> dateTicks(const BaseGrph& chart, DateUnit unit);
