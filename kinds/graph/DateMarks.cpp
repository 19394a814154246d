/*
 * Decides which points of a date axis get a label, a line or a caption, and what these name. First
 * the distance between points is settled, told by the host or measured, and from it and the room
 * for labels the finest usable unit. Then the points in view are gone through in order, each
 * compared with the one before and with the last date that was told, and those that begin
 * something are kept. Units are ordered from long to short, so a smaller value is a longer unit.
 * Intervals are seconds when positive and named by negative codes from a day upward, where a lower
 * code is longer.
 */
#include "kinds/graph/DateMarks.h"
#include "base/SerialDates.h"
#include "xy/core/AxisChoices.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {

constexpr int SECONDS_PER_DAY = 86400;
constexpr int A_DAY = -1;
constexpr int A_WEEK = -2;
constexpr int A_MONTH = -3;
constexpr int A_QUARTER = -4;
constexpr int A_YEAR = -5;
constexpr int FIRST_WEEK = 7;

/// Points that are at least so many days apart, and what each of them can name.
constexpr struct {
    int interval;
    double days;
    DateUnit unit;
} kIntervals[] = {
    {A_YEAR, 300, OneYear},
    {A_QUARTER, 80, Quarter},
    {A_MONTH, 28, Month},
    {A_WEEK, 7, Week},
    {A_DAY, 0, Day},
};

// A negative interval must be one of the codes in the table, since the result of the search is not
// checked. intervalOf returns no others.
DateUnit unitOfPoints(int interval)
{
    constexpr int A_MINUTE = 60;
    if (interval >= 0)
        return interval < A_MINUTE ? OneSecond : OneMinute;
    return std::ranges::find(kIntervals, interval, [](const auto& row) { return row.interval; })->unit;
}

/// Length of each unit in days on which business is done.
constexpr double kDays[] = {5300, 2650, 1325, 530, 265, 66.25, 22, 5, 1, 0.125, 0.125, 2.0 / 24, 1.0 / 24,
    1.0 / 48, 1.0 / 96, 1.0 / 288, 1.0 / 1440, 1.0 / 2880, 1.0 / 5760, 1.0 / 17280, 1.0 / 86400};

/// The seconds of the day that get a label.
constexpr struct {
    DateUnit unit;
    int every;
    // The remainder that a labeled second leaves when divided by every. With 10800 and 7200 the
    // labels stand at 2:00, 5:00, 8:00, 11:00 and so on.
    int first;
} kTimes[] = {
    {HalfDay, 43200, 0},
    {SixHours, 21600, 0},
    {ThreeHours, 10800, 7200},
    {OneHour, 3600, 0},
    {HalfHour, 1800, 0},
    {QuarterHour, 900, 0},
    {FiveMinutes, 300, 0},
    {OneMinute, 60, 0},
    {HalfMinute, 30, 0},
    {QuarterMinute, 15, 0},
    {FiveSeconds, 5, 0},
    {OneSecond, 1, 0},
};

int secondOf(const DVDATE& date)
{
    return (date.hour * 60 + date.minute) * 60 + date.second;
}

/// The day on which its week begins.
int weekOf(double serial, const DVDATE& date)
{
    // The weekday grows with the day, so their difference is the same all week: day 45000 with
    // weekday 3 and day 45001 with weekday 4 both give 44997.
    return ToInt(dayOf(serial) - date.weekday);
}

bool isSameDay(const DVDATE& a, const DVDATE& b)
{
    return a.year == b.year && a.yearday == b.yearday;
}

/// How far a point in view is from the next one, for half of them or more. Some tell it for all.
double usualDistance(const BaseGrph& chart, const DataMatrix& data)
{
    constexpr int SAMPLES = 50;
    const IndexList& points = chart.visiblePoints;
    const int steps = points.GetSize() - 1;
    // With fewer than two points in view, the first two points of the data have to tell.
    if (steps < 1)
        return data.storedX(0, 1) - data.storedX(0, 0);
    std::vector<double> distances;
    for (int sample = 0; sample < std::min(steps, SAMPLES); ++sample) {
        // Samples are spread over the view, but each is the distance between direct neighbors.
        // With 120 steps every second one is taken, from 0 to 98.
        const int i = steps <= SAMPLES ? sample : steps / SAMPLES * sample;
        distances.push_back(data.storedX(0, points[i + 1]) - data.storedX(0, points[i]));
    }
    // The median ignores gaps such as weekends: of the distances 1, 1, 1, 1 and 3 it is 1.
    const auto middle = distances.begin() + static_cast<std::ptrdiff_t>(distances.size() / 2);
    std::ranges::nth_element(distances, middle);
    return *middle;
}

/// The interval that the host gave its dates, unless they lie further apart.
int intervalOf(const BaseGrph& chart, const DataMatrix& data)
{
    const int told = chart.nXDateInterval;
    // Positive values are minutes and become seconds; the limit keeps the product within an int.
    if (told > 0)
        return std::min(told, SECONDS_PER_DAY) * 60;
    // Just day, week and month are accepted as told. Any other value that is not positive leaves
    // the interval to be measured.
    const bool isTold = told < 0 && told >= A_MONTH;
    const double days = usualDistance(chart, data);
    if (!isTold && days > 0 && days < 1)
        return std::max(1, ToInt(days * SECONDS_PER_DAY + 0.5));
    // The lowest code whose minimum is reached wins. A distance of 31 days passes the rows for 28,
    // 7 and 0 and gives a month, also if the host told a week. A distance of 0 gives a day.
    int found = A_DAY;
    for (const auto& row : kIntervals)
        if (days >= row.days)
            found = std::min(found, row.interval);
    return isTold ? std::min(told, found) : found;
}

} // namespace

DateSteps::DateSteps(const BaseGrph& chart, Measure measure)
    : m_chart(chart),
      m_texts(DateTexts::OfAxis(chart)),
      m_measure(std::move(measure)),
      m_interval(intervalOf(chart, DataMatrix(chart))),
      m_valuesPerDay(chart.nXDateValuesPerDay > 0 ? chart.nXDateValuesPerDay
                                                  : std::max(1, SECONDS_PER_DAY / std::max(m_interval, 1)))
{
    const DataMatrix data(chart);
    const IndexList& points = chart.visiblePoints;
    if (!points.IsEmpty()) {
        readSerialDate(data.storedX(0, points[0]), chart.xDateMode(), m_first);
        readSerialDate(data.storedX(0, points[points.GetSize() - 1]), chart.xDateMode(), m_last);
    }
    // Comes last, because the choice of a unit reads the interval, the values per day and both
    // dates.
    m_unit = finestWithRoom();
}

// How many points one unit spans. Months on an axis of years give 265 / 22, about 12. For values
// every 300 seconds an hour spans 3600 / 300 = 12 points, and a unit below a day spans at most the
// values of a day.
double DateSteps::pointsPer(DateUnit unit) const
{
    const double days = kDays[unit];
    if (m_interval < 0)
        return days / kDays[unitOfPoints(m_interval)];
    return days >= 1 ? days * m_valuesPerDay
                     : std::min<double>(days * SECONDS_PER_DAY / m_interval, m_valuesPerDay);
}

// Measures sample dates instead of all labels in view. Years are represented by the last date,
// days by seven in a row with two digits, and times by hours with two digits.
int DateSteps::longest(DateUnit unit) const
{
    const bool full = m_chart.nXDateLabelLayout != DateLabels::WithCaptions;
    int longest = 0;
    const auto add = [&](const DVDATE& date) {
        longest = std::max(longest, m_measure(m_texts.at(unit, date, full)));
    };
    if (unit <= OneYear) {
        add(m_last);
    } else if (unit <= Month) {
        // January is told by its year.
        for (int month = full ? 2 : 1; month <= 12; ++month)
            add({month, 1, 100, 0, 0, 0, 0, 0});
    } else if (unit <= Day) {
        for (int day = 24; day <= 30; ++day)
            add({4, day, 100, 0, 0, 0, 0, 0});
    } else {
        for (const int hour : {10, 12, 20, 23})
            add({4, 30, 100, hour, 30, 0, 0, 0});
    }
    return longest;
}

// Is 0 where no larger name can stand among the labels: captions have a row of their own, and
// years have nothing above them.
int DateSteps::longestBoundary(DateUnit unit) const
{
    if (m_chart.nXDateLabelLayout == DateLabels::WithCaptions || unit <= OneYear)
        return 0;
    if (unit <= Month)
        return longest(OneYear);
    if (unit > Day)
        return longest(Day);
    // For days and weeks the name of a month counts only if one begins in view, or else it would
    // take room for nothing.
    const bool beginsMonth = m_first.day <= (unit == Week ? FIRST_WEEK : 1);
    // Beside the name of a year a few others may have no room.
    return beginsMonth || m_first.year != m_last.year || m_first.month != m_last.month ? longest(Month) : 0;
}

int DateSteps::roomFor(DateUnit unit) const
{
    // Neighboring labels each need half their length between them. With 20 for its own and 40 for
    // the larger unit, the room is (20 + 40) / 2 = 30.
    const int own = longest(unit);
    // Labels of no size would leave room for one at each point.
    return std::max({own, (own + longestBoundary(unit)) / 2, 1});
}

DateUnit DateSteps::finestWithRoom() const
{
    const double distance = m_chart.xAxis.dPixelsPerUnit;
    // When every point has room for a label the points themselves are the unit.
    const DateUnit ofPoints = unitOfPoints(m_interval);
    if (distance >= roomFor(ofPoints))
        return ofPoints;
    // Goes to longer units until one has room. Daily points 4 pixels apart, with 30 needed, give 4
    // for a day, 4 * 5 = 20 for a week and 4 * 22 = 88 for a month, which is taken. The longest
    // unit is used even without room.
    int unit = ofPoints;
    while (unit > 0 && distance * pointsPer(DateUnit(unit)) < roomFor(DateUnit(unit)))
        --unit;
    // Captions name the days, so that few hours among them would tell little.
    const bool fewHours = unit > Day && unit < OneHour;
    return m_chart.nXDateLabelLayout == DateLabels::WithCaptions && fewHours ? Day : DateUnit(unit);
}

// Checks both sides of a time. With values every 300 seconds, 78 a day, 2 pixels apart and 30
// needed, one hour after the start is 12 points or 24 pixels and fails, while two hours give 48
// and pass.
bool DateSteps::hasRoomAfter(int seconds) const
{
    const int needed = roomFor(m_unit);
    const double points = static_cast<double>(seconds) / std::max(m_interval, 1);
    const double distance = m_chart.xAxis.dPixelsPerUnit;
    return distance * points >= needed && distance * (m_valuesPerDay - points) >= needed;
}

// Reads the points in order, since each mark depends on the state that the ones before it have
// left. The start of the day is rounded to a minute: a fraction of 0.395833 gives 570 minutes, or
// 34200 seconds.
DateMarks::DateMarks(const BaseGrph& chart, const DateSteps& steps)
    : m_steps(steps),
      m_withCaptions(chart.nXDateLabelLayout == DateLabels::WithCaptions),
      m_dayStart(ToInt((chart.dXStartTime - std::floor(chart.dXStartTime)) * 1440 + 0.5) * 60)
{
    const DataMatrix data(chart);
    const IndexList& points = chart.visiblePoints;
    DVDATE date{1, 1, 0, 0, 0, 0, 1, 1};
    const auto read = [&](int point) {
        const double serial = data.storedX(0, point);
        readSerialDate(serial, chart.xDateMode(), date);
        return serial;
    };
    // Takes over the date that read has left behind, so it must follow the read of the same point.
    const auto remember = [&](double serial) {
        m_before = date;
        m_week = weekOf(serial, date);
    };
    // The point just before the view sets the state, so that the first one in view is not taken
    // for a beginning when it continues a day or month.
    if (!points.IsEmpty() && points[0] > 0)
        if (const double before = read(points[0] - 1); before >= 1) {
            remember(before);
            m_told = date;
        }
    for (int i = 0; i < points.GetSize(); ++i) {
        DateMark next;
        next.number = i + 1;
        next.serial = read(points[i]);
        next.date = date;
        // Serials below 1 count as no date and touch neither the first nor the last one. Such a
        // point is skipped as long as no dated one came before it.
        if (next.serial >= 1) {
            m_first = m_first.value_or(date);
            m_last = date;
        } else if (!m_before) {
            continue;
        }
        mark(next);
        if (next.label || next.caption)
            m_marks.push_back(next);
        // Must follow mark, which compares the point with the one before.
        remember(next.serial);
    }
}

/// Where the first value of a day is missing, the next one stands for it.
bool DateMarks::beginsDay(const DVDATE& date) const
{
    const int second = secondOf(date) / 60 * 60;
    const bool isNewDay = !m_before || !isSameDay(*m_before, date);
    // An earlier value of the same day does not hide the start. With a start at 9:30, a point at
    // 9:00 begins nothing and the one at 9:30 begins the day; if a day's first point is at 9:35,
    // that one does.
    if (second == m_dayStart)
        return isNewDay || secondOf(*m_before) < second || m_steps.interval() < 0;
    return m_steps.interval() < 0 || (second > m_dayStart && isNewDay);
}

DateUnit DateMarks::begunWith(const DVDATE& date) const
{
    const auto quarterOf = [](const DVDATE& of) { return (of.month - 1) / 3; };
    // Compares with the last date told and not with the point before. From 30 March to 2 April a
    // quarter begins, from 28 December to 2 January a year.
    if (m_told)
        return m_told->year != date.year               ? OneYear
               : quarterOf(*m_told) != quarterOf(date) ? Quarter
               : m_told->month != date.month           ? Month
                                                       : Day;
    const int interval = m_steps.interval();
    // Nothing has been told yet, so the month itself decides: January passes for a year, April,
    // July and October for a quarter, others for a month. Whether a first point deep within its
    // month is marked is left to the methods for each unit.
    if (date.month == 1 || interval == A_YEAR || (interval == A_QUARTER && quarterOf(date) == 0))
        return OneYear;
    return date.month % 3 == 1 || interval == A_QUARTER ? Quarter : Month;
}

void DateMarks::mark(DateMark& mark)
{
    const DateUnit unit = m_steps.unit();
    const bool newDay = beginsDay(mark.date);
    // Within a day the begun unit is set to one shorter than a day, so that no test for a month or
    // longer holds.
    const DateUnit begun = newDay ? begunWith(mark.date) : OneMinute;
    mark.beginsYear = begun == OneYear;
    if (unit > Day)
        markTime(mark, begun, newDay);
    else if (!newDay)
        return;
    else if (unit <= OneYear)
        markYear(mark, begun);
    else if (unit <= Month)
        markMonth(mark, begun);
    else if (unit == Week)
        markWeek(mark, begun);
    else
        markDay(mark, begun);
    // A month that begins within a week is told at the next one.
    if (newDay && (unit != Week || mark.label || mark.caption || !m_before))
        m_told = mark.date;
}

// Of quarterly points on 1 July and 30 September the second begins no new quarter, but it still
// gets a label when the unit is that of the points.
bool DateMarks::isStep(DateUnit begun) const
{
    const int interval = m_steps.interval();
    return begun <= Month && interval <= A_QUARTER && m_steps.unit() == unitOfPoints(interval);
}

// With captions the label of the smaller unit stays beside the larger name; without them the
// larger name replaces it. The line is set again because markWeek takes it away.
void DateMarks::name(DateMark& mark, DateUnit larger) const
{
    if (m_withCaptions)
        mark.caption = larger;
    else
        mark.label = larger;
    mark.hasLine = true;
}

void DateMarks::markYear(DateMark& mark, DateUnit begun)
{
    constexpr int years[] = {20, 10, 5, 2, 1};
    // The unit serves as index, which holds as this is called for units up to a year. The counter
    // moves on just where a year begins, so with a unit of five years the first one found gets a
    // label, then the sixth.
    if (begun == OneYear && m_years++ % years[m_steps.unit()] == 0)
        mark.label = m_steps.unit();
    else if (begun != OneYear && isStep(begun))
        mark.label = Month;
}

void DateMarks::markMonth(DateMark& mark, DateUnit begun) const
{
    // A view of daily points that starts on 15 March gets no label there, as the month began
    // earlier; April is the first one.
    const bool fromStart = m_before || mark.date.day <= FIRST_WEEK || m_steps.interval() <= A_MONTH;
    if ((begun > m_steps.unit() && !isStep(begun)) || !fromStart)
        return;
    mark.label = m_steps.unit();
    if (begun == OneYear)
        name(mark, OneYear);
}

void DateMarks::markWeek(DateMark& mark, DateUnit begun) const
{
    const bool everyPoint = m_steps.interval() <= A_WEEK;
    // Without a point before it, the first one counts as a new week if it stands at most one day
    // after the week's beginning.
    const bool newWeek =
        everyPoint || (m_before ? weekOf(mark.serial, mark.date) != m_week : mark.date.weekday <= 1);
    if (newWeek) {
        mark.label = Week;
        // Weeks get a tick alone, and a line is added where a month is named.
        mark.hasLine = false;
    }
    const bool monthBegins = begun <= Month && (m_before || mark.date.day <= FIRST_WEEK);
    // Without captions a month that begins in midweek waits for the next week's label, and mark
    // keeps the told date back until then. A caption needs no label and is set at once.
    if (monthBegins && (newWeek || m_withCaptions))
        name(mark, Month);
}

void DateMarks::markDay(DateMark& mark, DateUnit begun) const
{
    mark.label = Day;
    // The first point in view keeps its day unless a dated point before it shows that a month has
    // begun.
    if (begun <= Month && m_before)
        name(mark, Month);
}

void DateMarks::markTime(DateMark& mark, DateUnit begun, bool newDay) const
{
    const DateUnit unit = m_steps.unit();
    const int second = secondOf(mark.date);
    // Here the label for the time lasts only with captions; otherwise name replaces it with the
    // day or month.
    if (newDay) {
        // Hours are written without their minutes.
        if (unit != OneHour || mark.date.minute == 0)
            mark.label = unit;
        // The next day tells little where the year is another one.
        name(mark, begun == OneYear && m_before && !m_withCaptions ? Month : Day);
        mark.beginsMonth = begun <= Month && m_before.has_value();
        return;
    }
    // The unit is shorter than a day here, and the table must have a row for each such unit,
    // because the result is used unchecked.
    const auto& times = *std::find_if(
        std::begin(kTimes), std::end(kTimes), [unit](const auto& row) { return row.unit == unit; });
    // Counts across midnight: with a start at 18:00, the time 2:00 gives 7200 - 64800 + 86400 =
    // 28800 seconds, or 8 hours.
    const int sinceStart = (second - m_dayStart + SECONDS_PER_DAY) % SECONDS_PER_DAY;
    if (second % times.every == times.first && m_steps.hasRoomAfter(sinceStart))
        mark.label = unit;
}
