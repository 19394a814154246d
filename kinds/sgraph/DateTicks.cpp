#include "kinds/sgraph/DateTicks.h"

#include "base/SerialDates.h"
#include "xy/scaling/DateTexts.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <iterator>

namespace {

constexpr double HOUR = 1.0 / 24;
constexpr double MINUTE = HOUR / 60;
constexpr double SECOND = MINUTE / 60;
constexpr double ROUNDING = 1e-9;
constexpr int MOST_STEPS = 1'000'000;
/// The end of an axis may lie before a night and a weekend.
constexpr double LONGEST_BREAK = 3;

constexpr struct {
    double above; ///< days
    DateTickUnits units;
} kSpans[] = {
    {36500, {TwentyYears, FiveYears}},
    {9125, {TenYears, FiveYears}},
    {3650, {FiveYears, OneYear}},
    {1095, {OneYear, Quarter}},
    {365, {Quarter, Month}},
    {96, {Month, Week}},
    {14, {Week, Day}},
    {3, {Day, HalfDay}},
    {2.25, {HalfDay, ThreeHours}},
    {6 * HOUR, {ThreeHours, OneHour}},
    {3 * HOUR, {OneHour, HalfHour}},
    {HOUR, {HalfHour, QuarterHour}},
    {15 * MINUTE, {FiveMinutes, OneMinute}},
    {MINUTE, {OneMinute, QuarterMinute}},
    {MINUTE / 4, {FiveSeconds, OneSecond}},
};

bool isDayOff(const HiddenTime& hidden, int weekday)
{
    return (weekday == 0 && hidden.bSundays) || (weekday == 6 && hidden.bSaturdays);
}

/// A week that begins on a weekend, which is left out, begins on the Monday after it.
void passWeekend(const BaseGrph& chart, const DateStepper& stepper, DateTick& tick)
{
    // The first week was counted back to, and still has the weekday from which.
    tick.date = stepper.dateOf(tick.serial);
    while (isDayOff(chart.hiddenTime, tick.date.weekday))
        tick.date = stepper.dateOf(++tick.serial);
}

/// Times of day outside business hours, and weekends. A month begins on any day.
bool isHidden(const BaseGrph& chart, DateUnit unit, const DateTick& tick)
{
    const HiddenTime& hidden = chart.hiddenTime;
    if (hidden.isNone() || unit <= Month)
        return false;
    const double time = tick.date.hour * HOUR + tick.date.minute * MINUTE + tick.date.second * SECOND;
    return time < hidden.dDayStart - SECOND / 2 || time >= hidden.dDayEnd - SECOND / 2 ||
           isDayOff(hidden, tick.date.weekday);
}

} // namespace

DateTickUnits chooseDateTickUnits(const BaseGrph& chart)
{
    double span = chart.xAxis.dMax - chart.xAxis.dMin;
    const bool business = chart.nXTradingHoursOnly && !chart.nZoomed;
    // Days of a week have more room without its weekend. Months and years all lack theirs: as many fit as
    // ever.
    if (business)
        span -= std::min(chart.hiddenTime.daysOff(), 2.0);
    const auto* const found = std::find_if(std::begin(kSpans), std::end(kSpans),
        [span](const auto& row) { return span > row.above + ROUNDING; });
    DateTickUnits units = found == std::end(kSpans) ? DateTickUnits{OneSecond, OneSecond} : found->units;
    if (business && span > 1) {
        // Days without nights have room for more.
        units.labels = DateUnit{std::min<int>(units.labels + 2, OneSecond)};
        units.ticks = DateUnit{std::min<int>(units.ticks + 2, OneSecond)};
    }
    return units;
}

std::vector<DateTick> dateTicks(const BaseGrph& chart, DateUnit unit)
{
    const AxisScale& scale = chart.xAxis;
    std::vector<DateTick> ticks;
    // In a mode that nobody knows no date is later than another.
    if (!isDateMode(chart.xDateMode()) || !(scale.dMin >= 0) || !(scale.dMax < INT32_MAX) ||
        !(scale.dPixelsPerUnit > 0))
        return ticks;
    const DateStepper stepper(chart);
    const HiddenTime& hidden = chart.hiddenTime;
    const double length = chart.rcGraphArea.width();
    const double end = hidden.putBack(scale.dMin + length / scale.dPixelsPerUnit) + LONGEST_BREAK;
    // Times without a date end before the midnight that has one.
    const bool areTimes = chart.xExtents.bFound && chart.xExtents.dFoundMax <= 1;
    DVDATE date = stepper.dateOf(scale.dMin);
    stepper.align(date, unit);
    int number = 0;
    for (int step = 0; step < MOST_STEPS; ++step) {
        DateTick tick{stepper.serialOf(date), date};
        stepper.advance(date, unit);
        if (unit == Week)
            passWeekend(chart, stepper, tick);
        if (tick.serial > end || (areTimes && tick.serial >= 1))
            break;
        if (isHidden(chart, unit, tick))
            continue;
        tick.number = number++;
        if (tick.serial <= scale.dMin)
            continue;
        // The clocks in use are ahead: what they show has come an hour earlier.
        if (unit <= ThreeHours && daylightTime(chart, tick.date)) {
            tick.serial -= HOUR;
            tick.date = stepper.dateOf(tick.serial);
        }
        tick.distance = (hidden.leftOut(tick.serial) - scale.dMin) * scale.dPixelsPerUnit;
        if (tick.distance > length + 0.5)
            break;
        tick.beginsYear = !ticks.empty() && ticks.back().date.year != tick.date.year;
        if (tick.distance >= 0 && (ticks.empty() || tick.distance - ticks.back().distance >= 1))
            ticks.push_back(tick);
    }
    return ticks;
}
