#pragma once

#include "xy/core/DataMatrix.h"
#include "xy/scaling/DateTexts.h"
#include "xy/scaling/DateUnits.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// A point of a date axis at which something begins.
struct DateMark {
    int number = 0; ///< among the points in view, from 1
    double serial = 0;
    DVDATE date{};
    /// What the label names; none for a line alone
    std::optional<DateUnit> label{};
    /// Without a grid line there is only a tick.
    bool hasLine = true;
    /// The larger unit that begins here and is named in a caption of its own
    std::optional<DateUnit> caption{};
    bool beginsMonth = false;
    /// Whichever month it is, its name goes with the year.
    bool beginsYear = false;
};

/// How far the points of a date axis are apart, and the finest unit whose labels have room on it.
class DateSteps {
public:
    /// What a label takes along the axis, with the distance to the next one
    using Measure = std::function<int(const std::string&)>;
    DateSteps(const BaseGrph& chart, Measure measure);

    DateUnit unit() const { return m_unit; }
    /// Above 0 seconds, -1 a day, -2 a week, -3 a month, -4 a quarter, -5 a year
    int interval() const { return m_interval; }
    /// A time of day stands far enough from the labels of its day and of the next.
    bool hasRoomAfter(int secondsSinceDayStart) const;

private:
    double pointsPer(DateUnit unit) const;
    int roomFor(DateUnit unit) const;
    /// The longest text that labels of the unit have, and that of a larger one which begins among them
    int longest(DateUnit unit) const;
    int longestBoundary(DateUnit unit) const;
    DateUnit finestWithRoom() const;

    const BaseGrph& m_chart;
    const DateTexts m_texts;
    const Measure m_measure;
    /// Of the points in view
    DVDATE m_first{};
    DVDATE m_last{};
    int m_interval;
    int m_valuesPerDay;
    DateUnit m_unit;
};

/// Goes through the points in view and marks those that begin something.
class DateMarks {
public:
    DateMarks(const BaseGrph& chart, const DateSteps& steps);

    auto begin() const { return m_marks.begin(); }
    auto end() const { return m_marks.end(); }
    /// Of the first and the last point in view that have one.
    const std::optional<DVDATE>& firstDate() const { return m_first; }
    const std::optional<DVDATE>& lastDate() const { return m_last; }

private:
    bool beginsDay(const DVDATE& date) const;
    /// The largest unit that a point begins in which a day does.
    DateUnit begunWith(const DVDATE& date) const;
    /// Each point has a label, also where 13 or 52 weeks end in the quarter or year that they began in.
    bool isStep(DateUnit begun) const;
    void mark(DateMark& mark);
    void markYear(DateMark& mark, DateUnit begun);
    void markMonth(DateMark& mark, DateUnit begun) const;
    void markWeek(DateMark& mark, DateUnit begun) const;
    void markDay(DateMark& mark, DateUnit begun) const;
    void markTime(DateMark& mark, DateUnit begun, bool newDay) const;
    void name(DateMark& mark, DateUnit larger) const;

    const DateSteps& m_steps;
    const bool m_withCaptions;
    /// Second of the day at which its values begin
    const int m_dayStart;
    std::vector<DateMark> m_marks;
    std::optional<DVDATE> m_first;
    std::optional<DVDATE> m_last;

    std::optional<DVDATE> m_before; ///< the point before the one being marked
    int m_week = 0;
    std::optional<DVDATE> m_told; ///< in the last month that was told
    int m_years = 0;
};
