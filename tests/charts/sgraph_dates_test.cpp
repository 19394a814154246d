/*
 * Checks how an axis of dates finds, steps through and labels the beginnings of calendar units,
 * also when nights and weekends are hidden. DatedGraph is a chart without a window whose axis is
 * set by hand: hideNights() has to come before show(), which works out the scale from the time
 * left in view. DateStepper moves single dates, chooseDateTickUnits() and dateTicks() make the
 * marks of an axis, and HiddenTime converts between real dates and those with the hidden time left
 * out.
 */
#include "DrawnChart.h"
#include "kinds/sgraph/DateTicks.h"
#include "kinds/sgraph/SGraph.h"
#include "resources/LibraryResources.h"
#include "xy/scaling/DateTexts.h"
#include "xy/scaling/PlotMapping.h"

#include <gmock/gmock.h>

#include <functional>

namespace {

using testing::ElementsAreArray;

/// An axis of dates, 1000 canvas units long.
class DatedGraph : public SGraph {
public:
    DatedGraph()
    {
        SetResources(&LibraryResources::instance());
        objectIntl.iTime = 0;
        nXDateMode = 1;
        rcGraphArea = {0, 0, 1000, 500};
    }
    /// From 9:30 to 16:00, with the weekend of 3 March 2024.
    void hideNights()
    {
        nXTradingHoursOnly = 1;
        // Times are fractions of a day here, while the m_nDay members hold the same hours as whole
        // numbers.
        dXStartTime = 9.5 / 24;
        dXEndTime = 16.0 / 24;
        m_nDayStartHour = 9;
        m_nDayStartMinute = 30;
        m_nDayEndHour = 16;
    }
    void show(double first, double last)
    {
        xExtents.dMin = xAxis.dMin = first;
        xExtents.dMax = xAxis.dMax = last;
        // Must be set before the next statement, whose leftOut() takes nights and weekends out of
        // the span. The 1000 units are then shared by the visible time alone.
        if (nXTradingHoursOnly)
            hiddenTime = {first, last, dXStartTime, dXEndTime, 6, true, true};
        xAxis.dPixelsPerUnit = 1000 / (hiddenTime.leftOut(last) - first);
    }
};

std::string show(const DVDATE& date)
{
    // DVDATE counts years from 1900 and months from 1, so 87 stands for 1987 and 100 for 2000.
    char text[40];
    std::snprintf(text, sizeof text, "%d-%d-%d %d:%02d:%02d", date.year + 1900, date.month, date.day,
        date.hour, date.minute, date.second);
    return text;
}

TEST(DateStepper, FindsTheBeginningsOfUnits)
{
    // 17 May 1987, 14:22:09, a Sunday and the 137th day of its year. Units of several years go up,
    // to 1990 and 2000; the others go down. Weeks count from the first of the month, so the 17th
    // goes back to the 15th. Steps of some minutes begin at the full hour and those of some
    // seconds at the full minute, not at the nearest multiple.
    const DVDATE date = {5, 17, 87, 14, 22, 9, 0, 137};
    const struct {
        DateUnit unit;
        std::string begins;
    } cases[] = {
        {TwentyYears, "2000-1-1 0:00:00"},
        {FiveYears, "1990-1-1 0:00:00"},
        {OneYear, "1987-1-1 0:00:00"},
        {Quarter, "1987-4-1 0:00:00"},
        {Week, "1987-5-15 0:00:00"},
        {ThreeHours, "1987-5-17 0:00:00"},
        {FiveMinutes, "1987-5-17 14:00:00"},
        {FiveSeconds, "1987-5-17 14:22:00"},
    };
    const DatedGraph chart;
    for (const auto& c : cases) {
        DVDATE begins = date;
        DateStepper(chart).align(begins, c.unit);
        EXPECT_EQ(show(begins), c.begins);
    }
}

TEST(DateStepper, GoesOnFromBeginningToBeginning)
{
    // 2000 has a 29 February and 1900 has none. The last week of a month ends with the month, so
    // the 22nd is followed by the 1st. In business hours the first step from 9:30 goes to a full
    // unit, 11:00 for hours and 12:00 for three hours, and a step from 15:00, which would end at
    // closing time, goes to 9:30 of the next day. Weekends are not skipped by the stepper: Friday
    // the 29th is followed by the 30th.
    const struct {
        DVDATE date;
        DateUnit unit;
        bool business;
        std::string next;
    } cases[] = {
        {{10, 1, 99, 0, 0, 0, 0, 0}, Quarter, false, "2000-1-1 0:00:00"},
        {{12, 22, 87, 0, 0, 0, 0, 0}, Week, false, "1988-1-1 0:00:00"},
        {{2, 28, 100, 0, 0, 0, 0, 0}, Day, false, "2000-2-29 0:00:00"},
        {{2, 28, 0, 0, 0, 0, 0, 0}, Day, false, "1900-3-1 0:00:00"},
        {{5, 31, 87, 23, 0, 0, 0, 0}, OneHour, false, "1987-6-1 0:00:00"},
        {{5, 31, 87, 23, 59, 59, 0, 0}, OneSecond, false, "1987-6-1 0:00:00"},
        {{5, 29, 87, 9, 30, 0, 0, 0}, SixHours, true, "1987-5-30 9:30:00"},
        {{5, 29, 87, 9, 30, 0, 0, 0}, ThreeHours, true, "1987-5-29 12:00:00"},
        {{5, 31, 87, 12, 0, 0, 0, 0}, ThreeHours, true, "1987-6-1 9:30:00"},
        {{5, 29, 87, 9, 30, 0, 0, 0}, OneHour, true, "1987-5-29 11:00:00"},
        {{5, 29, 87, 14, 0, 0, 0, 0}, OneHour, true, "1987-5-29 15:00:00"},
        {{5, 29, 87, 15, 0, 0, 0, 0}, OneHour, true, "1987-5-30 9:30:00"},
    };
    for (const auto& c : cases) {
        DatedGraph chart;
        if (c.business)
            chart.hideNights();
        DVDATE date = c.date;
        DateStepper(chart).advance(date, c.unit);
        EXPECT_EQ(show(date), c.next);
    }
}

TEST(DateTicks, LabelCalendarUnits)
{
    // Serial dates count days from 30 December 1899; 45352 is Friday, 1 March 2024.
    constexpr double MARCH_2024 = 45352;
    constexpr double FRIDAY_OPENING = MARCH_2024 + 9.4 / 24;
    const auto nothing = [](DatedGraph&) {};
    const auto business = [](DatedGraph& c) { c.hideNights(); };
    const auto summerTime = [](DatedGraph& c) {
        c.nDaylightSavingApplied = 1;
        c.stDaylightSavingStart = {3, 5, 0, 2, 0, 0, 0, 0};
        c.stDaylightSavingEnd = {10, 5, 0, 2, 0, 0, 0, 0};
    };
    // `first` is a serial date and `days` the length of the axis. In the first business case 30.7
    // open hours are in view, so a day of 6.5 hours takes 212 of 1000 units. In the first case of
    // summer time 2 July would stand at 0.65 / 5 * 1000 = 130, but an hour earlier it is 122.
    const struct {
        std::function<void(DatedGraph&)> set;
        double first, days;
        std::vector<std::string> labels; ///< with their places
    } cases[] = {
        {nothing, MARCH_2024 - 1, 730,
            {"44 Apr", "168 Jul", "295 Oct", "421 Jan 2025", "544 Apr", "668 Jul", "795 Oct",
                "921 Jan 2026"}},
        {nothing, MARCH_2024 - 1, 365,
            {"3 Mar", "88 Apr", "170 May", "255 Jun", "337 Jul", "422 Aug", "507 Sep", "589 Oct", "674 Nov",
                "756 Dec", "841 Jan 2025", "926 Feb"}},
        {nothing, MARCH_2024 + 0.99, 2.0 / 24, {"120 2 Sat", "370 0:30", "620 1:00", "870 1:30"}},
        // Nights and the weekend take no room.
        {business, FRIDAY_OPENING, 6.2, {"0 1 Fri", "212 4 Mon", "423 5 Tue", "635 6 Wed", "847 7 Thu"}},
        {business, FRIDAY_OPENING, 9200,
            {"73 2026", "152 2028", "232 2030", "311 2032", "391 2034", "470 2036", "549 2038", "629 2040",
                "708 2042", "788 2044", "867 2046", "946 2048"}},
        // Midnight and noon of the clocks in use have come an hour earlier.
        {summerTime, 45474.35, 5, {"122 2 Tue", "322 3 Wed", "522 4 Thu", "722 5 Fri", "922 6 Sat"}},
        {summerTime, 45474.35, 0.25, {"100 10am", "267 11am", "433 12pm", "600 1pm", "767 2pm", "933 3pm"}},
    };
    for (const auto& c : cases) {
        DatedGraph chart;
        c.set(chart);
        chart.show(c.first, c.first + c.days);
        // The chart has to be scaled by now: the choice of units depends on how much time the axis
        // shows.
        const DateUnit unit = chooseDateTickUnits(chart).labels;
        std::vector<std::string> labels;
        for (const DateTick& tick : dateTicks(chart, unit))
            labels.push_back(std::to_string(ToInt(tick.distance + 0.5)) + " " +
                             DateTexts(chart, chart.objectIntl).at(unit, tick.date, true));
        EXPECT_THAT(labels, ElementsAreArray(c.labels));
    }
}

TEST(DateTicks, EndWhereTheCalendarDoes)
{
    // Dates before the calendar, an end beyond it, an end that is no number, less than a day, no
    // time at all, and modes other than 1. Stepping from date to date has to end for each of them,
    // with no more than 1001 ticks.
    const struct {
        double first, last;
        int mode = 1;
    } cases[] = {{-5, 100}, {1, 1e300}, {1, NAN}, {0.2, 0.9}, {5, 5}, {45352, 46352, 4}, {45352, 46352, -1}};
    for (const auto& c : cases) {
        DatedGraph chart;
        chart.nXDateMode = c.mode;
        if (c.mode != 1)
            chart.hideNights();
        chart.show(c.first, c.last);
        EXPECT_LE(dateTicks(chart, chooseDateTickUnits(chart).labels).size(), 1001U) << c.last;
    }
}

TEST(HiddenTime, MovesDatesAndPutsThemBack)
{
    constexpr double THURSDAY = 45351, HOUR = 1.0 / 24;
    // Shown from 9 to 17 o'clock, between Thursday 12 o'clock and the Tuesday after next
    HiddenTime hidden{THURSDAY + 12 * HOUR, THURSDAY + 12, 9 * HOUR, 17 * HOUR, 6, true, true};
    // Visible hours since Thursday 12 o'clock. Friday 10 o'clock gives 6: five hours of Thursday
    // until 17 o'clock and one of Friday.
    const auto hours = [&](double serial) { return (hidden.leftOut(serial) - hidden.dFrom) / HOUR; };
    const struct {
        // Days count from that Thursday. Monday, day 4, at 9:30 comes to 5 + 8 + 0.5 = 13.5, or
        // 21.5 when Sunday adds its 8 hours. Times before the start are negative, and after the
        // end each hour counts: day 12, 3 o'clock, is 61 + 3.
        double days, hour, shown;
        bool sundayShown = false;
    } cases[] = {{0, 10, -2}, {0, 16, 4}, {1, 10, 6}, {1, 16, 12}, {4, 9.5, 13.5}, {8, 12, 48}, {12, 3, 64},
        {3, 10, 14, true}, {4, 9.5, 21.5, true}, {10, 12, 64, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << "day " << c.days << ", " << c.hour);
        // The member says that Sundays are hidden, so it is the opposite of the case's flag.
        hidden.bSundays = !c.sundayShown;
        const double serial = THURSDAY + c.days + c.hour * HOUR;
        EXPECT_NEAR(hours(serial), c.shown, 1e-6);
        EXPECT_NEAR(hidden.putBack(hidden.leftOut(serial)), serial, 1e-6);
    }
    // The last cases showed Sundays. The four times below lie between Friday 17 o'clock and Monday
    // 9 o'clock and fall on the same place, 5 + 8 = 13 hours from the start.
    hidden.bSundays = true;
    // Nights stand where one day ends and the next begins, and weekends, too.
    for (const double night : {20.0, 24.0, 50.0, 80.0})
        EXPECT_NEAR(hours(THURSDAY + 1 + night * HOUR), 13, 1e-6);
}

} // namespace
