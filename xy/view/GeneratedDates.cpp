/*
 * Works out the dates of a category graph's points from a rule, and finds the rule again in dates
 * that are already stored. DateSeries walks through the dates of a rule: generateDates stores
 * them, dateRuleOf compares them with what is stored. As floats lose minutes, m_exactDates holds
 * the same dates as doubles; generateDates writes both, and refineDates estimates the doubles when
 * they no longer match the floats. Stored values without a rule in generatedBy count as the
 * host's, and generateDates leaves them alone.
 */
#include "xy/view/GeneratedData.h"

#include "base/SerialDates.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

namespace {

constexpr double MINUTES_PER_DAY = 1440;
/// Days of 400 years; they come to whole weeks.
constexpr double CALENDAR_CYCLE = 146097;

/// Serial dates one after the other: every so many minutes through each day, or one a day, week or month.
class DateSeries {
public:
    // Starts before day 1 are looked up some cycles later: 0 gives ceil(1) = 1 cycle, -10 gives 2.
    // Negative intervals drop the time of day. 24 values 60 minutes apart fill the 1440 minutes of
    // a day, so such a series runs around the clock.
    explicit DateSeries(const DateRule& rule)
        : m_interval(rule.interval),
          m_perDay(rule.perDay),
          m_mode(rule.mode),
          m_skipWeekends(rule.weekendsSkipped != 0),
          m_later(rule.start < 1 ? std::ceil(-rule.start / CALENDAR_CYCLE + 1) * CALENDAR_CYCLE : 0),
          m_day(std::floor(rule.start)),
          m_time(m_interval < 0 ? 0 : rule.start - m_day),
          m_untilMidnight(m_interval > 0 && m_time > 1e-6 &&
                          static_cast<double>(m_interval) * m_perDay == MINUTES_PER_DAY)
    {}

    double value() const { return m_interval > 0 ? atStep(m_step) : m_day + m_time; }
    /// The time of day at which the days of the series begin.
    double timeOfDay() const { return m_time; }

    void advance()
    {
        if (m_interval > 0)
            return advanceMinutes();
        if (m_interval == -3)
            m_day = monthLater(m_day);
        else if (m_interval == -2)
            m_day += 7;
        else
            nextDay();
    }

private:
    // Counts from the start of the day instead of adding up intervals, so that rounding errors
    // don't pile up.
    double atStep(int step) const
    {
        return m_day + m_time + static_cast<double>(m_interval) * step / MINUTES_PER_DAY;
    }

    void advanceMinutes()
    {
        // With 60 minutes, 24 values a day and a start at 06:00, step 18 reaches midnight: the
        // next day begins there at time 0 and has all 24 values. The 5e-7 of a day, some 0.04
        // seconds, catch sums that end just short of midnight.
        if (++m_step >= m_perDay) {
            m_step = 0;
            nextDay();
        } else if (m_untilMidnight && std::floor(atStep(m_step) + 5e-7) != m_day) {
            // Values around the clock: only the first day begins late.
            m_step = 0;
            m_time = 0;
            m_untilMidnight = false;
            nextDay();
        }
    }

    void nextDay()
    {
        // Friday, Saturday and Sunday all lead to Monday. Without skipping, weekday 0 matches
        // neither name and the step is one day. A start on a weekend stays where it is.
        enum WeekDay { Friday = 5, Saturday = 6 };
        const int weekday = m_skipWeekends ? dateOf(m_day).weekday : 0;
        m_day += weekday == Friday ? 3 : weekday == Saturday ? 2 : 1;
    }

    /// Days before the first one that serial dates know fall like those some calendar cycles later.
    DVDATE dateOf(double day) const
    {
        DVDATE date{};
        readSerialDate(day + m_later, m_mode, date);
        return date;
    }

    /// The same day of the next month. Days that it doesn't have carry over into the one after it.
    double monthLater(double day) const
    {
        // In December, 12 / 12 adds a year and 12 % 12 + 1 gives January. From 31 January, 1
        // February plus 30 days is 3 March in a common year, and the series goes on from the 3rd.
        const DVDATE date = dateOf(day);
        return firstDayOf(date.year + date.month / 12, date.month % 12 + 1) - m_later + date.day - 1;
    }

    double firstDayOf(int year, int month) const
    {
        DVDATE date{};
        date.year = year;
        date.month = month;
        date.day = 1;
        return std::floor(serialDate(date, m_mode));
    }

    // Above 0: minutes between values; -3: monthly, -2: weekly, anything else: daily. The
    // constructor's initializers read members set before them, so the order of these declarations
    // matters.
    const int m_interval;
    const int m_perDay;
    const int m_mode;
    const bool m_skipWeekends;
    const double m_later;
    double m_day;
    double m_time;
    int m_step = 0;
    bool m_untilMidnight;
};

/// The date that a float stands for: the one expected next, the start of a day, or else the roundest time.
double dateMeant(float value, double next, double dayStart)
{
    // Rounding moves a date by half the gap between floats at most; 0.75 leaves some slack. Near
    // day 45000 the gap is 1/256 of a day, so dates up to 4.2 minutes away match.
    const double precision =
        0.75 * (double{std::nextafter(value, std::numeric_limits<float>::max())} - double{value});
    const auto isMeant = [&](double date) { return std::abs(date - value) <= precision; };
    if (next != value && isMeant(next))
        return next;
    // Must come before the round times: 09:10 on day 45000 is stored as 09:11:15, which the loop
    // below would take for 09:15. Adding the precision brings a float just short of midnight into
    // the new day.
    if (const double start = std::floor(value + precision) + dayStart; isMeant(start))
        return start;
    for (const int minutes : {60, 30, 15, 10, 5, 1}) {
        const double perDay = MINUTES_PER_DAY / minutes;
        if (const double date = std::round(value * perDay) / perDay; isMeant(date))
            return date;
    }
    return value;
}

} // namespace

void generateDates(GraphSettings& graph, EntitySettings& common, XValues& x)
{
    const int stored = graph.nXDataDouble ? graph.daXData.GetSize() : common.faXData.GetSize();
    if (common.nObjectType != DVOT_GRAPH || graph.nXDateMode == 0 || (stored > 0 && !x.generatedBy))
        return;
    // Kept dates go on by their old rule, whatever the settings say now. With 10 stored and 15
    // points, all 15 are worked out, but only 10 to 14 are written.
    x.areKept = x.areKept && stored > 0;
    const int first = x.areKept ? stored : 0;
    // The start in the settings is only the time of day from then on, unless the host writes another one.
    DateRule rule =
        x.areKept ? *x.generatedBy
                  : DateRule{stored > 0 ? x.generatedBy->start : graph.dXStartTime, graph.nXDateInterval,
                        graph.nXDateValuesPerDay, graph.nXDateMode, graph.nXDateWeekendsSkipped};
    rule.count = common.nPoints;
    if (first >= rule.count || (stored > 0 && rule == x.generatedBy))
        return;
    x.generatedBy = rule;
    DateSeries dates(rule);
    x.m_exactDates.clear();
    x.m_exactDates.reserve(static_cast<std::size_t>(rule.count));
    for (int p = 0; p < rule.count; ++p, dates.advance())
        x.m_exactDates.push_back(dates.value());
    // Read after the loop: a series around the clock that began at 06:00 and passed midnight has
    // time 0 by now. The full start stays in generatedBy, for when the rule changes.
    if (!x.areKept)
        graph.dXStartTime = dates.timeOfDay();
    const auto store = [&](auto& array) {
        array.SetSize(rule.count);
        std::transform(x.m_exactDates.begin() + first, x.m_exactDates.end(), array.values().begin() + first,
            [&](double date) { return static_cast<std::remove_cvref_t<decltype(array[0])>>(date); });
    };
    if (graph.nXDataDouble)
        store(graph.daXData);
    else
        store(common.faXData);
}

std::optional<DateRule> dateRuleOf(const BaseGrph& chart)
{
    const bool isDouble = chart.nXDataDouble != 0;
    const int count = isDouble ? chart.daXData.GetSize() : chart.faXData.GetSize();
    const auto stored = [&](int i) { return isDouble ? chart.daXData[i] : double{chart.faXData[i]}; };
    if (count == 0 || chart.nXDateMode == 0 || chart.nXDateInterval == 0)
        return {};
    // A first float that is minutes off would shift the whole series, and later values would not
    // match.
    const double start = chart.m_exactDates.empty() ? stored(0) : chart.m_exactDates.front();
    const DateRule rule = {start, chart.nXDateInterval, chart.nXDateValuesPerDay, chart.nXDateMode,
        chart.nXDateWeekendsSkipped, count};
    DateSeries dates(rule);
    for (int i = 0; i < count; ++i, dates.advance())
        if (stored(i) != asStored(dates.value(), isDouble))
            return {};
    return rule;
}

void recognizeDates(const BaseGrph& chart, XValues& x)
{
    if (chart.nObjectType != DVOT_GRAPH)
        return;
    // Not kept, so that a changed rule rewrites the dates from the first one on. refineDates must
    // run before dateRuleOf, which starts from the first exact date.
    x.areKept = false;
    refineDates(chart, x);
    x.generatedBy = dateRuleOf(chart);
}

void refineDates(const BaseGrph& chart, XValues& x)
{
    std::vector<double>& exact = x.m_exactDates;
    const auto stored = chart.faXData.values();
    if (chart.nObjectType != DVOT_GRAPH || chart.nXDateMode == 0 || chart.nXDateInterval <= 0 ||
        chart.nXDataDouble) {
        exact.clear();
        return;
    }
    const auto isStoredAs = [](double date, float value) { return static_cast<float>(date) == value; };
    // Doubles that still round to the stored floats are better than an estimate, such as those
    // that generateDates has just written.
    if (std::ranges::equal(exact, stored, isStoredAs))
        return;
    exact.clear();
    const double step = chart.nXDateInterval / MINUTES_PER_DAY;
    // The setting may hold a whole date or just a time; the fraction is the same. It decides where
    // a new day begins and the expected step misses.
    const double dayStart = chart.dXStartTime - std::floor(chart.dXStartTime);
    for (const float value : stored)
        exact.push_back(dateMeant(value, exact.empty() ? value : exact.back() + step, dayStart));
}
