/*
 * Checks the dates on a chart's X axis, from the text of one date to the marks of a whole axis.
 * DatedGraph gives the tests a graph whose settings they change before Reinitialize lays out its
 * dates. The helper labels() then sends the chart through DateSteps, which measures labels against
 * the point distance, DateMarks, which yields the points to mark, and DateTexts, which words them.
 * The text and daylight saving tests skip that path and hand over single dates.
 */
#include "PlottedChart.h"
#include "kinds/graph/DateMarks.h"
#include "resources/LibraryResources.h"
#include "xy/scaling/DateTexts.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;

// Dates count days, with the time as the fraction: adding 29 gives 30 January, adding 9.5 / 24
// gives 9:30 in the morning.
constexpr double JANUARY_2000 = 36526; // a Saturday

class DatedGraph : public Graph {
public:
    // Needs at least one point, as the first value is written here. Dates are not laid out yet: a
    // test that reads them calls Reinitialize after its own settings.
    explicit DatedGraph(int points = 1)
    {
        SetResources(&LibraryResources::instance());
        nXDateMode = 1;
        nXDataDouble = 1;
        dXStartTime = JANUARY_2000;
        nSubsets = 1;
        nPoints = points;
        faYData.SetSize(points);
        faYData[0] = 1;
    }
};

TEST(DateText, FollowsRegionAndForms)
{
    // The members are month, day, years since 1900, hour, minute, second, weekday with Sunday as
    // 0, and day of the year. So 104 is 2004, -48 is 1852, and 14 March 2004 is day 31 + 29 + 14 =
    // 74.
    const DVDATE january = {1, 31, 104, 0, 0, 0, 6, 31};
    const DVDATE lastCentury = {1, 31, 99, 0, 0, 0, 0, 31};
    const DVDATE before1900 = {1, 31, -48, 0, 0, 0, 6, 31};
    const DVDATE sunday = {3, 14, 104, 13, 5, 9, 0, 74};
    const DVDATE midnight = {3, 14, 104, 0, 0, 0, 0, 74};
    // Without a year form, 1999 shrinks to "99" while 2004 and 1852 keep four digits; form 1 cuts
    // 1852 to "52". At midnight the hour gives way to the day, "14 Sun". With daylight saving,
    // 13:00 reads "2pm" on 1 June but stays "1pm" on 14 March.
    const struct {
        DVDATE date;
        int unit;
        std::function<void(Graph&)> set;
        std::string text;
    } cases[] = {
        {january, OneYear, [](auto&) {}, "2004"},
        {january, OneYear, [](auto& c) { c.nXYearLabelForm = 1; }, "04"},
        {january, Month, [](auto&) {}, "Jan 2004"},
        {lastCentury, Month, [](auto&) {}, "Jan 99"},
        {before1900, Month, [](auto&) {}, "Jan 1852"},
        {before1900, Month, [](auto& c) { c.nXYearLabelForm = 1; }, "Jan 52"},
        {january, Month, [](auto& c) { c.nXYearLabelForm = 2; }, "Jan"},
        {sunday, Month, [](auto& c) { c.nXMonthLabelForm = 1; }, "M"},
        {sunday, Day, [](auto&) {}, "14 Sun"},
        {sunday, Day, [](auto& c) { c.objectIntl.iTime = 1; }, "Sun 14"},
        {sunday, Day, [](auto& c) { c.nXWeekdayLabelForm = 1; }, "14 S"},
        {sunday, Day, [](auto& c) { c.nXWeekdayLabelForm = 2; }, "14"},
        {sunday, Day, [](auto& c) { c.nXWeekdayLabelForm = 3; }, "S"},
        {sunday, OneHour, [](auto&) {}, "1pm"},
        {sunday, OneHour, [](auto& c) { c.nXHourLabelForm = 1; }, "1"},
        {sunday, OneHour, [](auto& c) { c.nXHourLabelForm = 2; }, "13:05"},
        {midnight, OneHour, [](auto&) {}, "14 Sun"},
        {midnight, OneMinute, [](auto& c) { c.nXDateLabelLayout = 2; }, "0:00"},
        {sunday, OneMinute, [](auto& c) { c.objectIntl.iTime = 1; }, "13:05"},
        {sunday, OneSecond, [](auto&) {}, "1:05:09"},
        {sunday, OneHour, [](auto& c) { c.nDaylightSavingApplied = 1; }, "1pm"},
        {{6, 1, 104, 13, 0, 0, 2, 153}, OneHour, [](auto& c) { c.nDaylightSavingApplied = 1; }, "2pm"},
        {{13, 0, 104, 0, 0, 0, 0, 0}, Month, [](auto&) {}, "Dec"},
    };
    for (const auto& c : cases) {
        DatedGraph chart;
        c.set(chart);
        EXPECT_EQ(DateTexts(chart, chart.objectIntl).at(c.unit, c.date, true), c.text) << "unit " << c.unit;
    }
}

TEST(DaylightSaving, BeginsAndEndsOnTheDaysOfItsRules)
{
    // In a rule the second number picks the Sunday of the month, and 5 means the last one. {4, 1}
    // is 4 April 2004, {10, 5} is 31 October 2004, and {3, 5} is 26 March 2023, a fourth Sunday.
    const DVDATE americanStart = {4, 1, 0, 2, 0, 0, 0, 0};
    const DVDATE europeanStart = {3, 5, 0, 2, 0, 0, 0, 0};
    const DVDATE october = {10, 5, 0, 2, 0, 0, 0, 0};
    const DVDATE firstOfNovember = {11, 1, 0, 2, 0, 0, 0, 0};
    const DVDATE noMonth = {INT32_MAX, 1, 0, 2, 0, 0, 0, 0};
    // The dates are in standard time. Saving ends at 2:00 on the advanced clock, which is 1:00
    // standard time, so on 31 October hour 0 still applies and hour 1 does not.
    const struct {
        DVDATE start, end;
        int year, month, day, hour;
        bool applies;
    } cases[] = {
        {americanStart, october, 2004, 4, 3, 12, false},
        {americanStart, october, 2004, 4, 4, 1, false},
        {americanStart, october, 2004, 4, 4, 2, true},
        {americanStart, october, 2004, 6, 1, 0, true},
        {americanStart, october, 2004, 10, 31, 0, true},
        {americanStart, october, 2004, 10, 31, 1, false},
        {americanStart, october, 2004, 12, 1, 0, false},
        {europeanStart, october, 2023, 3, 26, 12, true}, // a March with four Sundays
        {europeanStart, firstOfNovember, 2023, 11, 4, 12, true},
        {europeanStart, firstOfNovember, 2023, 11, 5, 12, false},
        {noMonth, october, 2023, 6, 1, 12, false},
    };
    DatedGraph chart;
    chart.nDaylightSavingApplied = 1;
    for (const auto& c : cases) {
        chart.stDaylightSavingStart = c.start;
        chart.stDaylightSavingEnd = c.end;
        const DVDATE date = {c.month, c.day, c.year - 1900, c.hour, 0, 0, 0, 0};
        const auto shown = daylightTime(chart, date);
        EXPECT_EQ(shown.has_value(), c.applies) << c.month << "/" << c.day;
        EXPECT_EQ(shown.value_or(date).hour, c.hour + c.applies);
        EXPECT_EQ(shown.value_or(date).day, c.day);
    }
}

/// Labels of an axis on which a character is 10 units wide: point, text, and a caption in brackets.
std::vector<std::string> labels(Graph& chart, double pointDistance)
{
    chart.objectIntl.iTime = 0;
    // Set before DateSteps is built from the chart. A label is measured with one extra character
    // as a gap, so "Jan 2000" takes 10 * 9 = 90 units.
    chart.xAxis.dPixelsPerUnit = pointDistance;
    const DateSteps steps(
        chart, [](const std::string& label) { return 10 * static_cast<int>(label.size() + 1); });
    std::vector<std::string> texts;
    for (const DateMark& mark : DateMarks(chart, steps)) {
        std::string text = std::to_string(mark.number);
        if (mark.label)
            text +=
                " " +
                DateTexts(chart, chart.objectIntl).at(*mark.label, mark.date, chart.nXDateLabelLayout != 2);
        if (mark.caption)
            text += " [" + DateTexts(chart, chart.objectIntl).at(*mark.caption, mark.date, true) + "]";
        texts.push_back(text);
    }
    return texts;
}

TEST(DateMarks, NameTheFinestUnitThatHasRoom)
{
    // Intervals -1, -2 and -3 are days, weeks and months; positive ones are minutes. In the second
    // case "16 Sun" needs 70 units: a day has 20, a week 140, so Sundays are marked. At 0.4 units
    // per day a month has about 12 and a year 146, which leaves the years.
    const struct {
        int interval, perDay, points;
        double start, distance;
        int layout;
        std::vector<std::string> texts;
    } cases[] = {
        // days, with room for each, for weeks, for months, for years
        {-1, 0, 4, JANUARY_2000 + 29, 80, 0, {"1 30 Sun", "2 31 Mon", "3 Feb", "4 2 Wed"}},
        {-1, 0, 20, JANUARY_2000 + 2, 20, 0, {"1 Jan 2000", "7 9 Sun", "14 16 Sun"}},
        {-1, 0, 100, JANUARY_2000, 5, 0, {"1 2000", "32 Feb", "61 Mar", "92 Apr"}},
        {-1, 0, 800, JANUARY_2000 + 20, 0.4, 0, {"1 2000", "347 2001", "712 2002"}},
        // weeks and months
        {-2, 0, 6, JANUARY_2000 + 2, 80, 0,
            {"1 Jan 2000", "2 10 Mon", "3 17 Mon", "4 24 Mon", "5 31 Mon", "6 Feb"}},
        {-3, 0, 13, JANUARY_2000, 30, 0, {"1 2000", "4 Apr", "7 Jul", "10 Oct", "13 2001"}},
        // business hours from 9:30 on; nobody told their interval
        {30, 4, 6, JANUARY_2000 + 9.5 / 24, 80, 0,
            {"1 1 Sat", "2 10:00", "3 10:30", "4 11:00", "5 2 Sun", "6 10:00"}},
        {0, 4, 6, JANUARY_2000 + 9.5 / 24, 80, 0,
            {"1 1 Sat", "2 10:00", "3 10:30", "4 11:00", "5 2 Sun", "6 10:00"}},
        {30, 4, 6, JANUARY_2000 + 9.5 / 24, 80, 2,
            {"1 9:30 [1 Sat]", "2 10:00", "3 10:30", "4 11:00", "5 9:30 [2 Sun]", "6 10:00"}},
    };
    for (const auto& c : cases) {
        DatedGraph chart(c.points);
        chart.dXStartTime = c.start;
        // For the case with interval 0 the dates are laid out with 30 minutes, and the 0 is put
        // back after Reinitialize. The labels must then find the interval in the dates themselves
        // and match the case that states it.
        chart.nXDateInterval = c.interval ? c.interval : 30;
        chart.nXDateValuesPerDay = c.perDay;
        chart.Reinitialize();
        chart.nXDateInterval = c.interval;
        chart.nXDateLabelLayout = c.layout;
        EXPECT_THAT(labels(chart, c.distance), ElementsAreArray(c.texts));
    }
}

TEST(DateMarks, DependOnWhatLiesBeforeTheView)
{
    // Mark numbers count from the first point shown. From point 1 nothing lies before, so 1
    // January is marked; from point 2 the view holds 2 to 31 January, where no month begins, hence
    // no marks.
    const struct {
        int firstPoint;
        std::vector<std::string> texts;
    } cases[] = {{1, {"1 2000"}}, {2, {}}, {31, {"2 Feb"}}, {32, {"1 Feb", "30 Mar"}}, {33, {"29 Mar"}}};
    for (const auto& c : cases) {
        DatedGraph chart(100);
        chart.nXDateInterval = -1;
        chart.nPointsToGraph = 30;
        chart.nFirstPointShown = c.firstPoint;
        chart.Reinitialize();
        EXPECT_EQ(labels(chart, 5), c.texts) << c.firstPoint;
    }
}

/// Hours added one by one come to a little less than midnight.
TEST(DateMarks, NameWeeksOnceWhateverTheirHoursAddUpTo)
{
    DatedGraph chart(150);
    chart.nXDateInterval = 60;
    chart.nXDateValuesPerDay = 24;
    chart.Reinitialize();
    // Index 24, the 25th point, ends up 24e-12 days short of midnight. It must still count as
    // Sunday 2 January, without a second mark on the point after it.
    for (int point = 1; point < 150; ++point)
        chart.daXData[point] = chart.daXData[point - 1] + 1.0 / 24 - 1e-12;
    EXPECT_THAT(labels(chart, 2), ElementsAre("25 2 Sun"));
}

TEST(GeneratedDates, CarryOverWhereAMonthIsShorter)
{
    DatedGraph chart(4);
    chart.nXDateInterval = -3;
    chart.dXStartTime = JANUARY_2000 + 30;
    chart.Reinitialize();
    // A month is added to the date before: 31 January leads to 31 February, which is 2 March (day
    // 61), and from there the day stays at 2.
    for (const auto& [point, days] : {std::pair{0, 30}, {1, 61}, {2, 92}, {3, 122}})
        EXPECT_EQ(chart.nXDataDouble ? chart.daXData[point] : chart.faXData[point], JANUARY_2000 + days);
}

TEST(GeneratedDates, KeepTheirMinutesInFloats)
{
    constexpr double halfPastNine = 9.5 / 24;
    constexpr double minute = 1.0 / 1440;
    // A float near 36526 has steps of 1/256 day, over five minutes, too coarse for these dates.
    // With 78 values 5 minutes apart a day runs from 9:30 to 15:55, so index 77 ends the first day
    // and index 79 is 9:35 on the next.
    const struct {
        int interval, perDay, point;
        double date;
    } cases[] = {
        {1, 1440, 59, JANUARY_2000 + halfPastNine + 59 * minute},
        {5, 78, 77, JANUARY_2000 + 15.0 / 24 + 55 * minute},
        {5, 78, 79, JANUARY_2000 + 1 + halfPastNine + 5 * minute},
    };
    for (const auto& test : cases)
        for (const bool loaded : {false, true}) {
            DatedGraph chart(100);
            chart.nXDataDouble = 0;
            chart.nXDateInterval = test.interval;
            chart.nXDateValuesPerDay = test.perDay;
            chart.dXStartTime = JANUARY_2000 + halfPastNine;
            chart.Reinitialize();
            if (loaded) {
                // A stored chart has only its floats.
                chart.m_exactDates.clear();
                // With the exact dates gone, this call has to bring the minutes back from what the
                // chart still holds.
                chart.ReinitializeCustoms();
            }
            EXPECT_NEAR(DataMatrix(chart).storedX(0, test.point), test.date, minute / 10)
                << test.interval << " " << test.point << " " << loaded;
        }
}

} // namespace
