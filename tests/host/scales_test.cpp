/*
 * Tests which texts a chart writes on its scales, beside its points and in its tables, and where
 * they stand. A chart is filled through Scales, NamedBars or a plain HostChart, drawn at a given
 * size, and its texts are read back by writtenTexts or WrittenPicture. Many tests put them into
 * one string with joined, where a bar separates the texts in the order in which they were written,
 * so a change of that order fails them, too. Where marks matter instead of texts, SeenPicture
 * gives the pixels and DVgethotspotdata the places of the parts. Tests that drag a window call
 * DVreinitialize once and then only DVresetimage for each size.
 */
#include "HostChart.h"
#include "SeenPicture.h"
#include "WrittenTexts.h"

#include <functional>
#include <gmock/gmock.h>
#include <set>

using testing::HasSubstr;
using testing::Not;

namespace {

constexpr DVSIZE kScreen = {10000, 6400};

/// A chart whose texts are those of its scales only.
class Scales : public HostChart {
public:
    // The values of all subsets stand one after the other, so their number has to be a multiple of
    // the subsets: six values for two subsets make three points each. Legend, unit letters and
    // titles are turned off here, and a test that needs one of them turns it on again.
    Scales(int kind, const std::vector<float>& values, int subsets = 1) : HostChart(kind)
    {
        const int points = static_cast<int>(values.size()) / subsets;
        set({{DVP_nSUBSETS, subsets}, {DVP_nPOINTS, points}, {DVP_nLEGENDSHOWN, 0}, {DVP_nAUTOEXPONENTS, 0}});
        DVvset(*this, DVP_faYDATA, values.data(), static_cast<int>(values.size()));
        std::vector<float> places;
        // A scientific graph needs x values. Each subset gets 0, 1, 2 and so on, starting again at
        // 0. For other kinds the list stays empty and the call below passes a count of 0.
        for (int i = 0; kind == DVOT_SGRAPH && i < subsets * points; ++i)
            places.push_back(static_cast<float>(i % points));
        DVvset(*this, DVP_faXDATA, places.data(), static_cast<int>(places.size()));
        for (const int title :
            {DVP_szMAINTITLE, DVP_szSUBTITLE, DVP_szXAXISTITLE, DVP_szTOPXAXISTITLE, DVP_szYAXISTITLE})
            DVszset(*this, static_cast<std::uint32_t>(title), "");
    }
    // For whole numbers, set in the order in which they are listed. That order matters where one
    // property limits another: the lock of the stacked methods has to be opened before one of them
    // is chosen.
    void set(std::initializer_list<std::pair<std::uint32_t, int>> settings)
    {
        for (const auto& [id, value] : settings)
            DVnset(*this, id, value);
    }
    // For properties of type double. A call with an id and a plain number comes here even if the
    // number is an int, so properties that are whole numbers need the form with braces.
    void set(std::uint32_t id, double value) { DVvset(*this, id, &value, 1); }
};

} // namespace

TEST(DateScale, NamesTheFinestUnitThatHasRoom)
{
    // Dates are days counted so that 36526 is January 1st, 2000, and the time of day is the
    // fraction.
    constexpr double january2000 = 36526;
    // The rows show what the interval means: -3 goes on by months, -1 by days, and 30 by half
    // hours, of which "perDay" fit into a day before the next day starts at the same time. With 4
    // a day, 9:00 to 10:30 on January 31st is followed by 9:00 on February 1st.
    const struct {
        int interval, perDay, points;
        double start;
        int layout;
        const char* texts;
    } cases[] = {
        {-3, 0, 12, january2000, 0, "2000|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec|Jan 2000"},
        {-1, 0, 10, january2000 + 8, 0,
            "9 Sun|10 Mon|11 Tue|12 Wed|13 Thu|14 Fri|15 Sat|16 Sun|17 Mon|18 Tue|Jan 2000"},
        // Years tell everything, in captions too.
        {-3, 0, 120, january2000, 0, "2000|2001|2002|2003|2004|2005|2006|2007|2008|2009"},
        {-3, 0, 120, january2000, 2, "2000|2001|2002|2003|2004|2005|2006|2007|2008|2009"},
        // A caption stands at each boundary. Without one it tells what all points have in common.
        {-3, 0, 10, january2000 + 200, 2, "2001|Jul|Aug|Sep|Oct|Nov|Dec|Jan|Feb|Mar|Apr"},
        {-1, 0, 8, january2000 + 8, 2, "Jan 2000|9|10|11|12|13|14|15|16"},
        {30, 4, 8, january2000 + 30 + 9 / 24.0, 2,
            "31 Mon|1 Tue Feb 2000|9:00|9:30|10:00|10:30|9:00|9:30|10:00|10:30"},
    };
    for (const auto& c : cases) {
        // All values are the same, since only the x axis matters. The display mode set for the y
        // axis keeps its texts out of the comparison.
        Scales chart(DVOT_GRAPH, std::vector<float>(static_cast<std::size_t>(c.points), 1));
        chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXDATEINTERVAL, c.interval},
            {DVP_nXDATEVALUESPERDAY, c.perDay}, {DVP_nXDATELABELLAYOUT, c.layout}, {DVP_nYDISPLAYMODE, 3}});
        chart.set(DVP_dXSTARTTIME, c.start);
        EXPECT_EQ(joined(writtenTexts(chart, kScreen)), c.texts);
    }
}

/// The host's own dates, whatever steps they have
TEST(DateScale, TellsTheYearWhereItChangesAndThreeDatesAtLeast)
{
    constexpr double january2024 = 45292, day = 1;
    // The dates are first, first + step, first + 2 * step and so on. Multiplying instead of adding
    // up keeps small steps, such as seconds, from gathering rounding errors.
    const auto every = [](double step, int count, double first) {
        std::vector<double> dates;
        for (int i = 0; i < count; ++i)
            dates.push_back(first + i * step);
        return dates;
    };
    // Each entry is the day before a quarter begins. Year 120 with month 4 is April 1st, 2020, and
    // one day less gives March 31st. Month 13 runs over into January of the next year, so its
    // entry is December 31st, which is also the end of the year.
    std::vector<double> yearEnds, quarterEnds;
    for (int year = 120; year < 126; ++year)
        for (const int month : {4, 7, 10, 13}) {
            const DVDATE next = {month, 1, year, 0, 0, 0, 0, 0};
            double date = 0;
            DVcreateserialdate(&date, &next, 1);
            quarterEnds.push_back(date - day);
            if (month == 13)
                yearEnds.push_back(date - day);
        }
    // Fourteen days from December 27th, 2023, so that the turn of the year lies among them.
    const std::vector<double> days = every(day, 14, january2024 - 5);
    std::vector<double> businessDays = every(day, 42, january2024);
    // The first date is a Monday, so days 5 and 6 of each seven are Saturday and Sunday. Of the 42
    // days 30 are left.
    std::erase_if(businessDays, [&](double date) { return std::fmod(date - january2024, 7) > 4; });
    using Settings = std::vector<std::pair<std::uint32_t, int>>;
    // In most rows the last text is a caption that tells the month or year in which the labels
    // begin, which the first label alone would leave open. It is missing where the first label has
    // the year itself, or where the display mode asks for labels only.
    const struct {
        int kind;
        std::vector<double> dates;
        Settings settings;
        const char* texts;
        int width = 16000;
    } cases[] = {
        {DVOT_GRAPH, yearEnds, {{DVP_nXDATEINTERVAL, -3}}, "2020|2021|2022|2023|2024|2025"},
        {DVOT_GRAPH, {quarterEnds.begin(), quarterEnds.begin() + 6}, {},
            "2020|Jun|Sep|Dec|2021|Jun|Mar 2020"},
        {DVOT_GRAPH, days, {{DVP_nXDATEINTERVAL, -1}, {DVP_nXWEEKDAYLABELFORM, 2}},
            "27|28|29|30|31|Jan 2024|2|3|4|5|6|7|8|9|Dec 2023"},
        {DVOT_GRAPH, {january2024 - 1000, january2024 - 500, january2024 + 40, january2024 + 41}, {},
            "2021|2022|2024"},
        {DVOT_SGRAPH, days, {{DVP_nXWEEKDAYLABELFORM, 2}},
            "27|28|29|30|31|Jan 2024|2|3|4|5|6|7|8|9|Dec 2023"},
        // Where there is no room for all, the year stays.
        {DVOT_GRAPH, every(day, 24, january2024 - 5), {{DVP_nXWEEKDAYLABELFORM, 2}},
            "27|28|29|30|Jan 2024|2|3|4|5|6|7|8|9|10|11|12|13|14|15|16|17|18|19|Dec 2023", 10000},
        {DVOT_SGRAPH, every(1.0 / 24, 24, january2024 - 2.0 / 24), {},
            "Jan 2024|3am|6am|9am|12pm|3pm|6pm|9pm|31 Sun Dec 2023", 4000},
        // Each second one where not all have room
        {DVOT_SGRAPH, every(day, 13, january2024 + 7), {},
            "8 Mon|10 Wed|12 Fri|14 Sun|16 Tue|18 Thu|20 Sat|Jan 2024", 4500},
        {DVOT_SGRAPH, every(day, 13, january2024 + 24), {}, "26 Fri|28 Sun|30 Tue|Feb|3 Sat|5 Mon|Jan 2024",
            4500},
        // As many as with weekends where more would need small letters
        {DVOT_SGRAPH, businessDays, {{DVP_nXTRADINGHOURSONLY, 1}}, "Jan 2024|8 Mon|15 Mon|22 Mon|Feb|8 Thu",
            10000},
        // The name of a month stays, and only its neighbors go.
        {DVOT_SGRAPH, businessDays, {{DVP_nXTRADINGHOURSONLY, 1}, {DVP_nSGRAPHPOINTLABELORIENTATION, 1}},
            "Jan 2024|3 Wed|5 Fri|9 Tue|11 Thu|15 Mon|17 Wed|19 Fri|23 Tue|25 Thu|29 Mon|Feb|5 Mon|7 Wed|9 "
            "Fri",
            2900},
        // Labels only
        {DVOT_GRAPH, days, {{DVP_nXDATEINTERVAL, -1}, {DVP_nXWEEKDAYLABELFORM, 2}, {DVP_nXDISPLAYMODE, 2}},
            "27|28|29|30|31|Jan 2024|2|3|4|5|6|7|8|9"},
        {DVOT_SGRAPH, days, {{DVP_nXWEEKDAYLABELFORM, 2}, {DVP_nXDISPLAYMODE, 2}},
            "27|28|29|30|31|Jan 2024|2|3|4|5|6|7|8|9"},
        // 13 and 52 weeks, which may end in the quarter or year that they began in
        {DVOT_GRAPH, every(91, 7, january2024), {}, "2024|Apr|Jul|Sep|Dec|2025|Jun|Jan 2024"},
        {DVOT_GRAPH, every(364, 4, january2024), {}, "2024|Dec|2025|2026"},
        {DVOT_SGRAPH, every(day, 300, january2024), {{DVP_nXSCALETYPE, 2}},
            "Jan 2024|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov"},
        // Seconds, and hours over the turn of a year
        {DVOT_GRAPH, every(1.0 / 86400, 12, january2024 + 10.0 / 24), {},
            "1 Mon|10:00:01|10:00:02|10:00:03|10:00:04|10:00:05|10:00:06|10:00:07|10:00:08|10:00:09|10:00:10|"
            "10:00:11|Jan 2024"},
        {DVOT_SGRAPH, every(1.0 / 24, 20, january2024 - 0.4), {},
            "3pm|6pm|9pm|Jan 2024|3am|6am|9am|31 Sun Dec 2023"},
        {DVOT_GRAPH, every(1.0 / 24, 20, january2024 - 10.0 / 24), {},
            "31 Sun|3:00|4:00|5:00|6:00|7:00|8:00|9:00|10:00|11:00|Jan "
            "2024|1:00|2:00|3:00|4:00|5:00|6:00|7:00|"
            "8:00|9:00|Dec 2023"},
        // Times of day alone, and what lies before the first day
        {DVOT_SGRAPH, every(0.07, 14, 0.01), {}, "3am|6am|9am|12pm|3pm|6pm|9pm"},
        {DVOT_SGRAPH, every(5, 4, 0), {}, "0|2|4|6|8|10|12|14"},
    };
    for (const auto& c : cases) {
        const auto count = static_cast<int>(c.dates.size());
        Scales chart(c.kind, std::vector<float>(c.dates.size(), 1));
        chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nYDISPLAYMODE, 3}});
        // The settings of the row come after the common ones, so a row can override them.
        for (const auto& [id, value] : c.settings)
            DVnset(chart, id, value);
        // With this mark for missing values a date of 0 counts as a value like any other. The last
        // row begins with one.
        chart.set(DVP_dXNULLVALUE, -1e30);
        DVvset(chart, DVP_daXDATA, c.dates.data(), count);
        EXPECT_EQ(joined(writtenTexts(chart, {c.width, 6400})), c.texts);
    }
}

// The x values that Scales fills in, 0 to 3, are no dates. The date mode asked for is then set
// aside: the axis shows numbers and the property reads 0 after drawing. The request isn't lost,
// though. Once real dates arrive the same chart shows them, and the property reads 1 again without
// being set.
TEST(DateScale, ShowsNumbersOnlyUntilItHasDates)
{
    Scales chart(DVOT_SGRAPH, {1, 2, 1, 2});
    chart.set({{DVP_nXDATEMODE, 1}, {DVP_nYDISPLAYMODE, 3}});
    chart.set(DVP_dXNULLVALUE, -1e30);
    // Single precision holds whole days of this size exactly, so the labels fall on the days
    // themselves.
    const float monday = 45292, dates[] = {monday, monday + 1, monday + 2, monday + 3};
    EXPECT_EQ(DVnget(chart, DVP_nXDATEMODE), 1);
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "0.0|0.5|1.0|1.5|2.0|2.5|3.0");
    EXPECT_EQ(DVnget(chart, DVP_nXDATEMODE), 0);
    DVvset(chart, DVP_faXDATA, dates, 4);
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "Jan 2024|2 Tue|3 Wed|4 Thu");
    EXPECT_EQ(DVnget(chart, DVP_nXDATEMODE), 1);
}

/// Also where the host gives its hours with a date, or leaves out weekends alone.
TEST(DateScale, LeavesOutNightsAndWeekends)
{
    // May 8th, 2024. The offsets 0, 1, 2, 5, 6, 7 and 8 below are the business days up to Thursday
    // the 16th, with the weekend of the 11th and 12th left out.
    constexpr double wednesday = 45420;
    // The start may be a time of day alone or have a date before it: the first two rows expect the
    // same texts. Hour 24 puts a value on midnight of the next day, so Friday's last value carries
    // the date of Saturday. It gets a label of its own only in the row where no other hours show
    // that it belongs to Friday.
    const struct {
        double start, end;
        const char* texts;
        std::vector<int> hours = {10, 12, 15};
        int layout = 0;
    } cases[] = {
        {9.5 / 24, 16.0 / 24, "8 Wed|9 Thu|10 Fri|13 Mon|14 Tue|15 Wed|16 Thu|May 2024"},
        {wednesday + 9.5 / 24, 16.0 / 24, "8 Wed|9 Thu|10 Fri|13 Mon|14 Tue|15 Wed|16 Thu|May 2024"},
        {0, 1, "9 Thu|10 Fri|13 Mon|14 Tue|15 Wed|16 Thu|May 2024"},
        // The last value of a Friday may be one of Saturday, 0:00, but a Saturday's only value is its own.
        {0, 1, "9 Thu|10 Fri|13 Mon|14 Tue|15 Wed|16 Thu|17 Fri|May 2024", {8, 16, 24}},
        {0, 1, "9 Thu|10 Fri|11 Sat|13 Mon|14 Tue|15 Wed|16 Thu|17 Fri|May 2024", {24}},
        // Hours that tell no day are for one day only.
        {0, 1, "9 Thu|10 Fri|13 Mon|14 Tue|15 Wed|16 Thu|May 2024", {10, 12, 15}, 2},
        {9.5 / 24, 16.0 / 24, "8 Wed|9 Thu|10 Fri|13 Mon|14 Tue|15 Wed|16 Thu|May 2024", {10, 12, 15}, 2},
    };
    for (const auto& c : cases) {
        std::vector<double> dates;
        for (const int day : {0, 1, 2, 5, 6, 7, 8})
            for (const int hour : c.hours)
                dates.push_back(wednesday + day + hour / 24.0);
        Scales chart(DVOT_SGRAPH, std::vector<float>(dates.size(), 1));
        chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXTRADINGHOURSONLY, 1},
            {DVP_nXDATELABELLAYOUT, c.layout}, {DVP_nYDISPLAYMODE, 3}});
        DVvset(chart, DVP_daXDATA, dates.data(), static_cast<int>(dates.size()));
        chart.set(DVP_dXSTARTTIME, c.start);
        chart.set(DVP_dXENDTIME, c.end);
        EXPECT_EQ(joined(writtenTexts(chart, kScreen)), c.texts) << &c - cases;
    }
}

/// Whatever day they begin on, and where the host fixes the limits to whole days, too
TEST(DateScale, LeavesOutNoValuesWithTheNights)
{
    // March 2nd, 2024. Offsets from it that leave 0 or 1 when divided by 7 are weekends.
    constexpr double saturday = 45353;
    const struct {
        double from, to;
        int first, days;
        bool fixed = false, atWeekends = false;
    } cases[] = {{8, 22, 2, 5}, {8, 22, 2, 5, true}, {9.5, 16, 4, 9}, {9.5, 16, 4, 9, true}, {13, 24, 6, 20},
        {8, 22, 1, 1, false, true}, {8, 22, 1, 2, false, true}, {9, 17, 1, 12, true, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.from << " h, day " << c.first << ", " << c.days << " days");
        std::vector<double> dates;
        // Values stand every second hour, from one hour after the start and before the end: from 8
        // to 22 these are 9, 11 and so on up to 21, seven a day. Weekends have none unless the row
        // asks for them.
        for (int day = c.first; day < c.first + c.days; ++day)
            for (double hour = c.from + 1; (c.atWeekends || day % 7 > 1) && hour < c.to; hour += 2)
                dates.push_back(saturday + day + hour / 24);
        Scales chart(DVOT_SGRAPH, std::vector<float>(dates.size(), 1));
        chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXTRADINGHOURSONLY, 1},
            {DVP_nPLOTTINGMETHOD, DVGPM_POINTS}, {DVP_nDATAHOTSPOTS, 1}, {DVP_nPLOTAREAHOTSPOTS, 1},
            {DVP_nXMANUALLIMITS, c.fixed ? 3 : 0}});
        DVvset(chart, DVP_daXDATA, dates.data(), static_cast<int>(dates.size()));
        chart.set(DVP_dXSTARTTIME, c.from / 24);
        chart.set(DVP_dXENDTIME, c.to / 24);
        // These limits are whole days, from midnight to midnight, though the values lie only
        // within the hours of the day. They count where the row fixes them.
        chart.set(DVP_dXMANUALMIN, saturday + c.first);
        chart.set(DVP_dXMANUALMAX, saturday + c.first + c.days);
        const SeenPicture seen(chart, {1600, 600});
        DVHOTSPOT area = {};
        std::set<int> places;
        // An index of -1 returns the number of spots in the list. Kind 3 is the plotting area and
        // kind 5 a data point. The area has to come first in the list, because the points after it
        // are compared with its edges.
        for (int i = 0; i < DVgethotspotdata(chart, 2, -1, nullptr); ++i) {
            DVHOTSPOT spot = {};
            DVgethotspotdata(chart, 2, i, &spot);
            if (spot.kind == 3)
                area = spot;
            else if (spot.kind == 5 && spot.left + spot.right > 2 * area.left &&
                     spot.left + spot.right < 2 * area.right)
                places.insert(spot.left + spot.right);
        }
        // A place is the sum of the left and right edge, that is, twice the center, which avoids
        // halves. If two values shared a place, or one stood outside the area, the set would have
        // fewer members than there are dates.
        ASSERT_EQ(places.size(), dates.size());
        // No night takes room.
        EXPECT_GT(*places.rbegin() - *places.begin(), 2 * 0.8 * (area.right - area.left));
    }
}

/// Those that begin on a weekend are named by their Monday.
TEST(DateScale, LeavesOutNoBusinessWeeks)
{
    constexpr double firstOfJanuary = 46023; // 2026, whose February and March begin on Sundays
    std::vector<double> dates;
    for (int day = 4; day < 88; ++day)
        if ((day + 4) % 7 > 1)
            dates.push_back(firstOfJanuary + day + 0.5);
    Scales chart(DVOT_SGRAPH, std::vector<float>(dates.size(), 1));
    chart.set(
        {{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXTRADINGHOURSONLY, 1}, {DVP_nYDISPLAYMODE, 3}});
    DVvset(chart, DVP_daXDATA, dates.data(), static_cast<int>(dates.size()));
    // January counts its weeks from the Thursday that it begins on. In February and March the name
    // stands for Monday the 2nd, and the labels after it go on by weeks from there: 9, 16 and 23.
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)),
        "8 Thu|15 Thu|22 Thu|Feb|9 Mon|16 Mon|23 Mon|Mar|9 Mon|16 Mon|23 Mon|Apr|Jan 2026");
}

/// Where not all have room, as on upright pages
TEST(DateScale, CountsOnlyBusinessDays)
{
    // February 5th, 2024. The second row starts 35 days later, on March 11th.
    constexpr double monday = 45327;
    // Steps are counted in business days, not in calendar days. The first row names each fourth
    // one: from the 5th to the 9th are four, and from there to the 15th are four again, since the
    // weekend isn't counted. The second row names each second one, so that Friday the 15th is
    // followed by Tuesday the 19th.
    const struct {
        int first, days;
        DVSIZE size;
        const char* texts;
    } cases[] = {
        {0, 17, {4000, 12000}, "5 Mon|9 Fri|15 Thu|21 Wed|Feb 2024"},
        // The axis begins on a weekend after the beginning of a week.
        {35, 17, {4000, 6000}, "11 Mon|13 Wed|15 Fri|19 Tue|21 Thu|25 Mon|27 Wed|Mar 2024"},
    };
    for (const auto& c : cases) {
        std::vector<double> dates;
        for (int day = c.first; day < c.first + c.days; ++day)
            if (day % 7 < 5)
                dates.push_back(monday + day);
        Scales chart(DVOT_SGRAPH, std::vector<float>(dates.size(), 1));
        chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXTRADINGHOURSONLY, 1},
            {DVP_nYDISPLAYMODE, 3}});
        DVvset(chart, DVP_daXDATA, dates.data(), static_cast<int>(dates.size()));
        EXPECT_EQ(joined(writtenTexts(chart, c.size)), c.texts);
    }
}

TEST(DateScale, StandsAboveTheDataWhereTheXAxesAreSwapped)
{
    Scales chart(DVOT_SGRAPH, {1, 2, 3, 4, 5});
    chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXAXESSWAPPED, 1}, {DVP_nYDISPLAYMODE, 3}});
    const WrittenPicture picture(chart, kScreen);
    EXPECT_GE(picture.texts.size(), 4U);
    // The boxes are compared with the size that the picture itself reports. All dates must lie in
    // its top quarter, where swapping the axes puts them.
    for (const WrittenText& text : picture.texts)
        EXPECT_TRUE(text.box.top >= 0 && text.box.bottom < picture.size.height / 4) << text.text;
}

/// Many hosts work them out in single precision, and those of extra axes always come so. Then the last label
/// stands at the end of the axis, too.
TEST(Scales, TellTheStepsOfTheHostInFull)
{
    // The float 2.4 is a little more than 2.4 as a double, but the labels must not show that.
    // Seven such steps give 16.8000007 while the float end is 16.7999992, and the last label is
    // still expected. With an end of 99.999 the label 100 has to be missing, so the tolerance must
    // lie between these two.
    const struct {
        double step, end;
        const char* texts;
    } cases[] = {
        {1234.5, 3000, "0.0|1234.5|2469.0"},
        {static_cast<double>(2.4F), 24, "0.0|2.4|4.8|7.2|9.6|12.0|14.4|16.8|19.2|21.6|24.0"},
        // The end is in single precision, and less than seven steps.
        {static_cast<double>(2.4F), static_cast<double>(16.8F), "0.0|2.4|4.8|7.2|9.6|12.0|14.4|16.8"},
        {static_cast<double>(1 / 3.0F), 2, "0.0000|0.3333|0.6667|1.0000|1.3333|1.6667|2.0000"},
        // The host leaves out the last label.
        {10, 99.999, "0|10|20|30|40|50|60|70|80|90"},
    };
    // Fixes the limits and steps of the y axis and hides the texts of the x axis. There are five
    // ticks to each label.
    const auto setYScale = [](Scales& chart, double step, double end) {
        chart.set({{DVP_nYMANUALSTEPS, 1}, {DVP_nYMANUALLIMITS, 3}, {DVP_nXDISPLAYMODE, 3}});
        chart.set(DVP_dYMANUALLABELSTEP, step);
        chart.set(DVP_dYMANUALTICKSTEP, step / 5);
        chart.set(DVP_dYMANUALMIN, 0);
        chart.set(DVP_dYMANUALMAX, end);
    };
    for (const auto& c : cases) {
        Scales chart(DVOT_SGRAPH, {1, 3000});
        setYScale(chart, c.step, c.end);
        const auto step = static_cast<float>(c.step), end = static_cast<float>(c.end);
        // An extra axis takes its end and steps as floats. It gets the same scale as the y axis,
        // so the picture must show the same labels twice, one set after the other.
        const DVEXTRAAXIS extra = {120, 0, end, "", step, step / 5, "", 0, 0, 0, 0, 1};
        DVvset(chart, DVP_stEXTRAXAXIS, &extra, 1);
        EXPECT_EQ(joined(writtenTexts(chart, {30000, 15000})), std::string(c.texts) + "|" + c.texts);

        // A surface writes other texts before those of its y axis, so only the end of the string
        // is compared.
        Scales surface(DVOT_SGRAPH3D, {1, 2, 3, 4}, 2);
        surface.set({{DVP_nZDISPLAYMODE, 3}});
        setYScale(surface, c.step, c.end);
        EXPECT_THAT(
            joined(writtenTexts(surface, {30000, 15000})), testing::EndsWith(std::string("|") + c.texts));
    }
}

/// Seven steps in single precision end just before the full circle.
TEST(Scales, NameEachAngleOfThePolarGraphOnce)
{
    // 360 / 7 is 51.4286, and seven such steps come back to where 0 already stands. Seven names
    // are expected, from 0 to 308.571, and none for the full circle.
    Scales chart(DVOT_PGRAPH, {1, 4});
    chart.set({{DVP_nXMANUALSTEPS, 1}});
    for (const std::uint32_t step : {DVP_dXMANUALLABELSTEP, DVP_dXMANUALTICKSTEP})
        chart.set(step, static_cast<double>(360 / 7.0F));
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)),
        testing::EndsWith("|0|51.4286|102.857|154.286|205.714|257.143|308.571"));
}

TEST(Scales, LeaveOutEachSecondOrThirdLabelWhereStepsOfTheHostAreTooShort)
{
    // The values run from 1 to 400 and the steps are 5, which gives far more labels than have
    // room. "alongX" tells which axis gets the steps. The other one is hidden, so that each text
    // read back is a number of the axis in question.
    const struct {
        const char* name;
        int kind, method;
        bool alongX;
    } cases[] = {
        {"x axis", DVOT_SGRAPH, DVGPM_LINE, true},
        {"y axis", DVOT_GRAPH, DVGPM_LINE, false},
        {"horizontal bars", DVOT_GRAPH, DVGPM_HORZBAR, false},
    };
    for (const auto& c : cases) {
        std::vector<float> values;
        for (int i = 1; i <= 400; ++i)
            values.push_back(static_cast<float>(i));
        Scales chart(c.kind, values);
        chart.set({{DVP_nPLOTTINGMETHOD, c.method}, {c.alongX ? DVP_nXMANUALSTEPS : DVP_nYMANUALSTEPS, 1},
            {c.alongX ? DVP_nYDISPLAYMODE : DVP_nXDISPLAYMODE, 3}});
        // Steps are given to both axes, but only the one whose manual steps are switched on uses
        // them.
        for (const auto id :
            {DVP_dXMANUALLABELSTEP, DVP_dXMANUALTICKSTEP, DVP_dYMANUALLABELSTEP, DVP_dYMANUALTICKSTEP})
            chart.set(static_cast<std::uint32_t>(id), 5);
        std::vector<int> labels;
        for (const WrittenText& text : writtenTexts(chart, kScreen))
            labels.push_back(std::stoi(text.text));
        ASSERT_GT(labels.size(), 5U) << c.name;
        // The distance of the first two labels must hold for all of them. It has to be larger than
        // the 5 asked for, and each label has to be a multiple of it, so labels are left out
        // evenly and counted from zero.
        const int step = labels[1] - labels[0];
        EXPECT_GT(step, 5) << c.name;
        for (std::size_t i = 0; i < labels.size(); ++i) {
            EXPECT_EQ(labels[i] % step, 0) << c.name;
            EXPECT_EQ(labels[i], labels[0] + static_cast<int>(i) * step) << c.name;
        }
    }
}

/// Labels are small before each second one goes. The others then need no small letters, but a window that is
/// dragged must not change them at once.
TEST(Scales, LabelsGrowAgainWhereOthersWereLeftOut)
{
    const struct {
        const char* name;
        int kind, points, method;
        DVSIZE few, all; ///< where some are left out, and where none are
        int height;      ///< of the letters where they are few
    } cases[] = {
        {"dates", DVOT_SGRAPH, 13, DVGPM_LINE, {520, 842}, {700, 842}, 17},
        {"rows", DVOT_GRAPH, 24, DVGPM_HORZBAR, {900, 180}, {900, 300}, 15},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Scales chart(c.kind, std::vector<float>(static_cast<std::size_t>(c.points), 5));
        chart.set({{DVP_nPLOTTINGMETHOD, c.method}, {DVP_nYDISPLAYMODE, 3}});
        if (c.kind == DVOT_SGRAPH) {
            std::vector<double> days;
            for (int day = 0; day < c.points; ++day)
                days.push_back(45292 + day);
            chart.set({{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}});
            DVvset(chart, DVP_daXDATA, days.data(), c.points);
        }
        // The chart is prepared once. After that only the size of the picture changes, as it does
        // when a user drags the edge of a window.
        DVreinitialize(chart);
        const auto textsAt = [&](DVSIZE size) {
            DVresetimage(chart, size.width, size.height);
            return WrittenPicture(DVgetmeta(chart)).texts;
        };
        // The second text stands for all labels. At the small size its letters must be large
        // already, since some of the labels have gone, and the next line makes sure that they
        // have.
        EXPECT_GE(textsAt(c.few)[1].height, c.height);
        EXPECT_LT(textsAt(c.few).size(), textsAt(c.all).size());
        double before = textsAt(c.few)[1].height;
        // Both sides grow by five pixels at a time and stop at the larger size. From 520 to 700
        // this makes 36 pictures, and each is compared with the one before it.
        for (DVSIZE size = c.few; size.width < c.all.width || size.height < c.all.height;) {
            size = {std::min(size.width + 5, c.all.width), std::min(size.height + 5, c.all.height)};
            const double now = textsAt(size)[1].height;
            // The ratio of the larger to the smaller height catches jumps in both directions:
            // letters may shrink when left out labels return, but by no more than about a third at
            // once.
            EXPECT_LT(std::max(now, before) / std::min(now, before), 1.35) << size.width;
            before = now;
        }
    }
}

TEST(Scales, NumbersThatHaveNoRoomDoNotShrinkInAGrowingWindow)
{
    Scales chart(DVOT_GRAPH, {90, 110});
    chart.set({{DVP_nYMANUALSTEPS, 1}, {DVP_nXDISPLAYMODE, 3}});
    // Steps of one half between values of 90 and 110 are too many to be labeled in a low window.
    // Their letters must never become smaller from one height to the next.
    chart.set(DVP_dYMANUALTICKSTEP, 0.5);
    chart.set(DVP_dYMANUALLABELSTEP, 0.5);
    DVreinitialize(chart);
    int before = 0;
    for (int height = 300; height <= 800; height += 5) {
        DVresetimage(chart, 800, height);
        const int now = WrittenPicture(DVgetmeta(chart)).texts.at(0).height;
        EXPECT_GE(now, before) << height;
        before = now;
    }
}

TEST(Scales, HaveTheStepsOfTheHostInItsOwnUnits)
{
    // "fixed" switches the steps of the host on, "label" and "tick" are the steps themselves, and
    // "others" hides the axis that isn't tested. With "onTopX" one subset moves to the upper x
    // axis and the lower one is hidden as well.
    const struct {
        int kind, method;
        std::uint32_t fixed, label, tick, others;
        bool onTopX = false;
    } axes[] = {
        {DVOT_GRAPH, DVGPM_LINE, DVP_nYMANUALSTEPS, DVP_dYMANUALLABELSTEP, DVP_dYMANUALTICKSTEP,
            DVP_nXDISPLAYMODE},
        {DVOT_GRAPH, DVGPM_HORZBAR, DVP_nYMANUALSTEPS, DVP_dYMANUALLABELSTEP, DVP_dYMANUALTICKSTEP,
            DVP_nXDISPLAYMODE},
        {DVOT_SGRAPH, DVGPM_LINE, DVP_nXMANUALSTEPS, DVP_dXMANUALLABELSTEP, DVP_dXMANUALTICKSTEP,
            DVP_nYDISPLAYMODE},
        {DVOT_SGRAPH, DVGPM_LINE, DVP_nTOPXMANUALSTEPS, DVP_dTOPXMANUALLABELSTEP, DVP_dTOPXMANUALTICKSTEP,
            DVP_nYDISPLAYMODE, true},
    };
    const std::vector<float> values = {100000, 400000, 250000, 100000, 400000, 250000};
    for (const auto& axis : axes)
        for (const int dividesData : {0, 1}) {
            // Steps are meant in the units of the host's data whether or not the shown numbers are
            // divided, so both settings of the property must give the same texts.
            Scales chart(axis.kind, values, 2);
            if (axis.kind == DVOT_SGRAPH)
                DVvset(chart, DVP_faXDATA, values.data(), 6);
            if (axis.onTopX)
                chart.set({{DVP_nTOPXSUBSETS, 1}, {DVP_nXDISPLAYMODE, 3}});
            chart.set({{DVP_nPLOTTINGMETHOD, axis.method}, {DVP_nAUTOEXPONENTS, 1}, {axis.others, 3},
                {DVP_nEXPONENTSRESCALEDATA, dividesData}});
            const std::string automatic = joined(writtenTexts(chart, kScreen));
            // Switching manual steps on without giving any has to leave the labels as they were.
            chart.set({{axis.fixed, 1}});
            EXPECT_EQ(joined(writtenTexts(chart, kScreen)), automatic);
            // The labels are written in thousands, but the step is still 150000 and not 150. Up to
            // the largest value of 400000 there is room for 150K and 300K.
            chart.set(axis.label, 150000);
            chart.set(axis.tick, 150000);
            EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "150K|300K");
            // Thirds in single precision
            for (const std::uint32_t step : {axis.label, axis.tick})
                chart.set(step, static_cast<double>(400000 / 3.0F));
            // The float third is 133333.328, and three of them make 399999.98, just short of the
            // largest value. The last label still reads 400.0K.
            EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "133.3K|266.7K|400.0K");
            // Far above the values: there are no labels, but data.
            chart.set(axis.label, 1e15);
            chart.set(axis.tick, 1e15);
            DVszset(chart, DVP_szMAINTITLE, "Title");
            EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "Title");
        }
}

TEST(Scales, GiveDataLabelsTheUnitsOfTheirOwnAxis)
{
    // The second subset, with x values in millions, belongs to the upper x axis. Its numbers are
    // divided by the unit of that axis and read 5.000 and 7.000, while those of the first subset
    // stay 1.000 and 2.000.
    Scales chart(DVOT_SGRAPH, {1, 2, 3, 4}, 2);
    const float places[] = {1, 2, 5e6F, 7e6F};
    DVvset(chart, DVP_faXDATA, places, 4);
    chart.set({{DVP_nAUTOEXPONENTS, 1}, {DVP_nTOPXSUBSETS, 1}, {DVP_nDATALABELSSHOWN, 1},
        {DVP_nDATALABELCONTENT, 1}});
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)),
        HasSubstr("1.000, 1.000|2.000, 2.000|5.000, 3.000|7.000, 4.000"));
    // Without decimals the unit would leave a single digit of each number, so the large x values
    // are written in full.
    chart.set({{DVP_nDATAPRECISION, 0}});
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)), HasSubstr("1, 1|2, 2|5000000, 3|7000000, 4"));

    // Where all places beside a point are taken its number is complete, too.
    for (const float unit : {1e6F, 1e8F}) {
        // Five points share one x value at the right end and nearly touch, so there isn't a free
        // place for each number. A number must still end within the picture instead of being cut
        // off at its right edge.
        Scales crowded(DVOT_SGRAPH, {1, 5 * unit, 5.02F * unit, 5.04F * unit, 5.06F * unit, 5.08F * unit});
        const float ends[] = {1, 7 * unit, 7 * unit, 7 * unit, 7 * unit, 7 * unit};
        DVvset(crowded, DVP_faXDATA, ends, 6);
        crowded.set({{DVP_nAUTOEXPONENTS, 1}, {DVP_nDATALABELSSHOWN, 1}, {DVP_nDATALABELCONTENT, 1},
            {DVP_nDATAPRECISION, 0}});
        const WrittenPicture picture(crowded, kScreen);
        for (const WrittenText& text : picture.texts)
            EXPECT_LE(text.box.right, picture.size.width) << text.text;
    }

    Scales space(DVOT_SGRAPH3D, {1, 2, 250000, 300000});
    DVvset(space, DVP_faXDATA, places, 4);
    DVvset(space, DVP_faZDATA, places, 4);
    space.set({{DVP_nPOLYMODE, 4}, {DVP_nAUTOEXPONENTS, 1}, {DVP_nDATALABELSSHOWN, 1},
        {DVP_nDATALABELCONTENT, 1}, {DVP_nDATAPRECISION, 0}});
    // Both rules meet in one label. The y values keep three digits as thousands, 250 and 300, and
    // are shortened. The x values would keep only one digit as millions and are not.
    EXPECT_THAT(joined(writtenTexts(space, kScreen)), HasSubstr("5000000, 250|7000000, 300"));
}

TEST(Scales, ShareTheirUnitWithValuesWithoutDecimalsThatKeepThreeDigits)
{
    // Where unit letters are given, 45 and 123 million share their unit, because the larger number
    // keeps three digits. 4 and 5 million would be left with one digit each and are written as
    // 4000000 and 5000000.
    const struct {
        const char* letters;
        std::vector<float> values;
        const char *inTable, *besidePoints;
    } cases[] = {
        {"p n u m K M B T", {45e6F, 123e6F}, "|45|123", "1, 45|2, 123"},
        {"", {45e6F, 123e6F}, "|45|123", "1, 45|2, 123"},
        {"", {4e6F, 5e6F}, "|4|5", "1, 4|2, 5"},
        {"p n u m K M B T", {4e6F, 5e6F}, "|4000000|5000000", "1, 4000000|2, 5000000"},
    };
    // The same rule is tested in two places: in the data table of a category graph, and beside the
    // points of the two other kinds, where the x value comes first.
    for (const auto& c : cases)
        for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_SGRAPH3D}) {
            Scales chart(kind, c.values);
            const float places[] = {1, 2};
            DVvset(chart, DVP_faXDATA, places, 2);
            DVvset(chart, DVP_faZDATA, places, 2);
            DVszset(chart, DVP_szSCALESUFFIXES, c.letters);
            chart.set({{DVP_nAUTOEXPONENTS, 1}, {DVP_nDATAPRECISION, 0}});
            if (kind == DVOT_GRAPH)
                chart.set({{DVP_nGRAPHANDTABLE, 2}});
            else
                chart.set({{DVP_nDATALABELSSHOWN, 1}, {DVP_nDATALABELCONTENT, 1}});
            if (kind == DVOT_SGRAPH3D)
                chart.set({{DVP_nPOLYMODE, 4}});
            EXPECT_THAT(joined(writtenTexts(chart, kScreen)),
                HasSubstr(kind == DVOT_GRAPH ? c.inTable : c.besidePoints))
                << kind;
        }
}

TEST(Scales, LeaveOutNightsOfDatesOnly)
{
    Scales chart(DVOT_SGRAPH, {1, 2, 3, 4, 5, 6, 7, 8});
    const std::string texts = joined(writtenTexts(chart, kScreen));
    // Without this check two empty pictures would agree below and the test would show nothing.
    EXPECT_FALSE(texts.empty());
    // The x values are plain numbers, so there are no nights to leave out and the texts must stay
    // the same.
    chart.set({{DVP_nXTRADINGHOURSONLY, 1}});
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), texts);
}

TEST(Scales, OfStacksAndCountsAreWholeWhateverTheHostZooms)
{
    for (const int method : {DVGPM_BARSTACKED, DVGPM_AREASTACKEDPCT, DVGPM_HISTOGRAM}) {
        Scales chart(DVOT_GRAPH, {10, 20, 30, 5, 6, 7});
        // The lock comes first in the list. While it is on, choosing a stacked method leaves the
        // graph with lines, and the test would look at the wrong scale.
        chart.set({{DVP_nSTACKEDMETHODSLOCKED, 0}, {DVP_nPLOTTINGMETHOD, method}});
        const std::string whole = joined(writtenTexts(chart, kScreen));
        // A stack or a count makes sense only when its whole height is seen, so the zoom must not
        // change the labels.
        chart.set({{DVP_nYZOOMPERCENT, 300}});
        EXPECT_EQ(joined(writtenTexts(chart, kScreen)), whole) << method;
    }
}

/// One at the end of a band moves into it. It may take its neighbor's place, but no other's.
TEST(Scales, StackedAxesShowTheirEndsAndEvenSteps)
{
    // Two axes with one subset each share the height. Both run from 0 to 100, so each label is
    // expected twice.
    Scales chart(DVOT_GRAPH, {0.01f, 50, 100, 0.01f, 50, 100}, 2);
    const int subsets[] = {1, 1};
    DVvset(chart, DVP_naSUBSETSPERAXIS, subsets, 2);
    chart.set({{DVP_nXDISPLAYMODE, 3}});
    // The working axis is chosen first in each round, because the limits and the title set after
    // it go to that axis alone.
    for (const int axis : {0, 1}) {
        chart.set({{DVP_nWORKINGAXIS, axis}, {DVP_nYMANUALLIMITS, 3}});
        DVszset(chart, DVP_szYAXISTITLE, "");
        chart.set(DVP_dYMANUALMIN, 0);
        chart.set(DVP_dYMANUALMAX, 100);
    }
    for (int height = 2000; height <= 9000; height += 250) {
        // The multiset counts how often each label occurs, and the set made from it below gives
        // the different values in ascending order.
        std::multiset<int> labels;
        for (const WrittenText& text : writtenTexts(chart, {10000, height}))
            labels.insert(std::stoi(text.text));
        const std::set<int> values(labels.begin(), labels.end());
        ASSERT_GE(values.size(), 3U) << height;
        // The step is taken between the second and the third value, as the first one is the end at
        // 0. The check before it makes sure that there are three.
        const int step = *std::next(values.begin(), 2) - *std::next(values.begin());
        for (const int end : {0, 100})
            EXPECT_EQ(labels.count(end), 2U) << end << " at " << height;
        // The labels next to the ends are not asked for, since an end that moves into its band may
        // take their place. With steps of 10 the loop checks 20 to 80.
        for (int label = 2 * step; label <= 100 - 2 * step; label += step)
            EXPECT_EQ(labels.count(label), 2U) << label << " at " << height;
        // From there on eleven labels would have room if those at the ends didn't move.
        EXPECT_TRUE(height < 3000 || step == 10) << height;
    }
}

TEST(Scales, LeaveMissingValuesOutThatSinglePrecisionHoldsOnlyNearly)
{
    constexpr float missing = -1e30f;
    for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D}) {
        std::string texts[2];
        for (const bool exact : {false, true}) {
            Scales chart(kind, {10, 0, missing, 40});
            DVnset(chart, DVP_nPOLYMODE, 4);
            // The double -1e30 and the float of that name differ a little when compared as
            // doubles. The host may give either as the mark of a missing value, and the float in
            // the data has to be recognized with both, so the two pictures must have the same
            // texts.
            chart.set(DVP_dYNULLVALUE, exact ? double{missing} : -1e30);
            texts[exact] = joined(writtenTexts(chart, kScreen));
        }
        EXPECT_EQ(texts[0], texts[1]);
        EXPECT_THAT(texts[0], HasSubstr("0"));
    }
}

TEST(Scales, OfTinyRangesFarFromZeroHaveTheLabelsThatNumbersCanTellApart)
{
    // Doubles of this size are 256 apart, so a range of 4096 holds only 16 steps that can be told
    // apart. Adding the label step of 10 or the tick step of 1 to such a number gives the same
    // number again, and code that walks along the axis by adding them would not get on. The label
    // expected below is that at 2048 above the start.
    constexpr double start = 1.7e18;
    for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_SGRAPH3D})
        for (const int ownSteps : {0, 1}) {
            Scales chart(kind, {1, 2, 3});
            chart.set({{DVP_nYMANUALLIMITS, 3}, {DVP_nYMANUALSTEPS, ownSteps}, {DVP_nXDISPLAYMODE, 3}});
            chart.set(DVP_dYMANUALMIN, start);
            chart.set(DVP_dYMANUALMAX, start + 4096);
            chart.set(DVP_dYMANUALLABELSTEP, 10);
            chart.set(DVP_dYMANUALTICKSTEP, 1);
            EXPECT_THAT(joined(writtenTexts(chart, kScreen)), HasSubstr("1.700000000000002"))
                << kind << " " << ownSteps;
        }
}

TEST(Scales, AgreeWithTheDataOnTheWidestPictures)
{
    Scales chart(DVOT_SGRAPH, {5, 5, 5});
    chart.set({{DVP_nDATALABELSSHOWN, 1}, {DVP_nDATALABELCONTENT, 2}, {DVP_nYDISPLAYMODE, 3}});
    DVszset(chart, DVP_szaPOINTLABELS, "first\tsecond\tlast");
    // The width is close to 32767, the largest number that 16 bits with a sign can hold.
    const std::vector<WrittenText> texts = writtenTexts(chart, {32700, 10000});
    std::map<std::string, int> places;
    for (const WrittenText& text : texts)
        places[text.text] = text.x;
    // The distance between the text at a point and the number of the axis below it has to be the
    // same at x = 1 and at x = 2. If data and axis were scaled differently, it would change along
    // the picture.
    EXPECT_NEAR(places["last"] - places["2.0"], places["second"] - places["1.0"], 3);
}

TEST(Scales, LeaveRoomForBarsByTheDistanceOfTheirOwnPoints)
{
    constexpr float missing = -1e30f;
    constexpr int barsAbove = 3000 + DVGPM_BAR;
    // The room beside the outermost bars is a quarter of the smallest distance between neighbors.
    // For 2, 3 and 4 this gives 1.75 to 4.25. In the last row only the second subset counts, whose
    // points are 0.1 apart: 0.1 and 0.2 give 0.075 to 0.225, and the distance of 10 in the first
    // subset must not matter.
    const struct {
        std::vector<float> places;
        std::vector<int> methods;
        std::uint32_t first, last;
        double min, max;
    } cases[] = {
        {{missing, 2, 3, 4}, {}, DVP_dXMANUALMIN, DVP_dXMANUALMAX, 1.75, 4.25},
        {{1, missing, 3, 4}, {}, DVP_dXMANUALMIN, DVP_dXMANUALMAX, 0.75, 4.25},
        {{10, 20, 0.1f, 0.2f}, {0, barsAbove}, DVP_dTOPXMANUALMIN, DVP_dTOPXMANUALMAX, 0.075, 0.225},
    };
    for (const auto& c : cases) {
        Scales chart(DVOT_SGRAPH, {1, 2, 3, 4}, c.methods.empty() ? 1 : 2);
        // Without a margin of the range itself, what lies beyond the outermost points is the room
        // for the bars.
        chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_BAR}, {DVP_nRANGEMARGINPERCENT, 0}});
        chart.set(DVP_dXNULLVALUE, double{missing});
        DVvset(chart, DVP_faXDATA, c.places.data(), 4);
        DVvset(chart, DVP_naSUBSETPLOTTINGMETHODS, c.methods.data(), static_cast<int>(c.methods.size()));
        // The picture is made for its side effect: after drawing, the properties of the manual
        // limits tell the limits that the axis was given.
        writtenTexts(chart, kScreen);
        double min = 0, max = 0;
        DVvget(chart, c.first, &min);
        DVvget(chart, c.last, &max);
        EXPECT_NEAR(min, c.min, 1e-6);
        EXPECT_NEAR(max, c.max, 1e-6);
    }
}

/// A live chart shows its newest values there.
TEST(Scales, OfManyPointsKeepTheFirstAndLastOnesOffTheFrame)
{
    // The outlier is either the first or the last point, and it is tested with few and with very
    // many points, for marks that stand upright and for bars that lie.
    for (const int method : {DVGPM_LINE, DVGPM_AREA, DVGPM_BAR, DVGPM_HORZBAR})
        for (const int points : {1000, 50000})
            for (const int outlier : {0, points - 1}) {
                SCOPED_TRACE(testing::Message() << method << ": no. " << outlier << " of " << points);
                std::vector<float> values;
                for (int i = 0; i < points; ++i)
                    values.push_back(static_cast<float>(40 + i * 7 % 20));
                Scales chart(DVOT_GRAPH, values);
                chart.set(
                    {{DVP_nPLOTTINGMETHOD, method}, {DVP_nYMANUALLIMITS, 3}, {DVP_nPLOTAREAHOTSPOTS, 1}});
                // Two pictures are made that differ in one value only. It rises to 90 while the
                // others lie between 40 and 59, so the pixels that change show where that value is
                // drawn.
                const SeenPicture without(chart, {600, 400});
                DVHOTSPOT area = {};
                DVgethotspotdata(chart, 2, 0, &area);
                ASSERT_EQ(area.kind, 3);
                values[static_cast<std::size_t>(outlier)] = 90;
                DVvset(chart, DVP_faYDATA, values.data(), points);
                const SeenPicture with(chart, {600, 400});
                // Only pixels strictly inside the plotting area count. A value drawn onto the
                // frame would be hidden by it and would not be found here.
                const DVRECT inside = without.boxWhere([&](int x, int y) {
                    return x > area.left && x < area.right && y > area.top && y < area.bottom &&
                           with.colorAt(x, y) != without.colorAt(x, y);
                });
                // The larger side of the changed box is taken, because the values of horizontal
                // bars run sideways.
                EXPECT_GT(std::max(inside.right - inside.left, inside.bottom - inside.top), 100);
            }
}

/// Their axis ends at zero, which such data all but reach.
TEST(Scales, ThatEndAtZeroKeepTheValueBesideItOffTheFrame)
{
    constexpr int points = 20000;
    for (const int method : {DVGPM_LINE, DVGPM_POINTS, DVGPM_AREA, DVGPM_BAR, DVGPM_STICK})
        for (const float first : {1.0F, -1.0F * points}) {
            SCOPED_TRACE(testing::Message() << method << " from " << first);
            std::vector<float> values;
            std::vector<float> places;
            for (int i = 0; i < points; ++i) {
                values.push_back(static_cast<float>(40 + i * 7 % 20));
                places.push_back(first + static_cast<float>(i));
            }
            Scales chart(DVOT_SGRAPH, values);
            DVvset(chart, DVP_faXDATA, places.data(), points);
            chart.set({{DVP_nPLOTTINGMETHOD, method}, {DVP_nYMANUALLIMITS, 3}});
            chart.set(DVP_dYMANUALMAX, 100);
            const SeenPicture without(chart, {600, 400});
            // The value next to zero is the one that is raised, so the pixels that change belong
            // to the point that stands closest to the frame.
            values[first > 0 ? 0 : points - 1] = 90;
            DVvset(chart, DVP_faYDATA, values.data(), points);
            const SeenPicture with(chart, {600, 400});
            const DVRECT changed =
                without.boxWhere([&](int x, int y) { return with.colorAt(x, y) != without.colorAt(x, y); });
            // A single point mark changes only a few pixels, while a line, an area, a bar or a
            // stick reaches over a good part of the height.
            EXPECT_GT(changed.bottom - changed.top, method == DVGPM_POINTS ? 2 : 50);
        }
}

TEST(Scales, OfPowersHaveNoStations)
{
    Scales chart(DVOT_SGRAPH, {1, 2, 3});
    const float places[] = {1, 10, 100};
    DVvset(chart, DVP_faXDATA, places, 3);
    // On an axis of powers the station labels have to be ignored: 1, 10 and 100 are written as
    // plain numbers.
    chart.set({{DVP_nXSCALETYPE, 2}, {DVP_nXSTATIONLABELS, 1}, {DVP_nLOGLABELSASPOWERS, 0},
        {DVP_nYDISPLAYMODE, 3}});
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "1|10|100");
}

TEST(Scales, LabelsKeepOffATitleOfFixedSize)
{
    Scales chart(DVOT_GRAPH, {1, 5, 10});
    DVszset(chart, DVP_szYAXISTITLE, "A rather long title");
    chart.set({{DVP_nXDISPLAYMODE, 3}, {DVP_nYDISPLAYMODE, 2}, {DVP_nYLABELSVERTICAL, 1},
        {DVP_nROTATEDTITLESIZEKEPT, 1}});
    // The texts read upward, so one covers the pixels from its y up to y less its length. Of any
    // two, one must begin where the other has ended or beyond: if one begins at 1000 and is 300
    // long, a text above it may begin at 700 at the lowest.
    const std::vector<WrittenText> texts = writtenTexts(chart, kScreen);
    EXPECT_GE(texts.size(), 4U);
    // All of them read upward.
    for (const WrittenText& a : texts)
        for (const WrittenText& b : texts)
            EXPECT_TRUE(&a == &b || a.y <= b.y - b.length || b.y <= a.y - a.length)
                << a.text << " " << b.text;
}

TEST(Scales, OfHorizontalBarsStandInsideThePictureAndBelowItsTitles)
{
    Scales logarithmic(DVOT_GRAPH, {1, 10, 1000});
    logarithmic.set({{DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nYSCALETYPE, 2}, {DVP_nXDISPLAYMODE, 3}});
    // A text that begins at a negative x would stick out on the left of the picture.
    for (const WrittenText& text : writtenTexts(logarithmic, kScreen))
        EXPECT_GE(text.x, 0) << text.text;

    Scales titled(DVOT_GRAPH, {1, 2, 3});
    DVszset(titled, DVP_szSUBTITLE, "Subtitle");
    DVszset(titled, DVP_szYAXISTITLE, "Title");
    // The display modes leave just the two titles: first the subtitle, then that of the axis.
    titled.set({{DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nXDISPLAYMODE, 3}, {DVP_nYDISPLAYMODE, 6}});
    const std::vector<WrittenText> texts = writtenTexts(titled, kScreen);
    ASSERT_EQ(texts.size(), 2U);
    // A fortieth of the height, 160 here, stands for one line. The title of the axis has to begin
    // more than that below the subtitle.
    const int lineHeight = kScreen.height / 40;
    EXPECT_GT(texts[1].y, texts[0].y + lineHeight);
}

TEST(Scales, OfHorizontalBarsHaveTheirLowerTitleBelowTheirLabels)
{
    Scales chart(DVOT_GRAPH, {1, 2, 3, 100, 200, 300}, 2);
    // The last subset has the right axis, and both other scales are hidden, so what remains is
    // that axis with its labels and its title.
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nXDISPLAYMODE, 3}, {DVP_nYDISPLAYMODE, 3},
        {DVP_nRIGHTYSUBSETS, 1}, {DVP_nFIXEDFONTS, 1}, {DVP_nFONTSIZE, 2}, {DVP_nBORDERSTYLE, 0}});
    DVszset(chart, DVP_szRIGHTYAXISTITLE, "Title");
    std::vector<WrittenText> texts = writtenTexts(chart, {40000, 30000});
    const auto title = std::ranges::find(texts, "Title", &WrittenText::text);
    ASSERT_NE(title, texts.end());
    // The position is copied before the title is removed from the list, because erasing makes the
    // iterator invalid.
    const int top = title->box.top;
    texts.erase(title);
    for (const WrittenText& label : texts)
        EXPECT_GE(top, label.box.bottom) << label.text;
}

/// Only one scale of values has room across the plotting area.
TEST(Scales, OfSeveralAxesStandOnTopOfEachOtherForHorizontalBarsToo)
{
    const auto scalesFor = [](int method) {
        Scales chart(DVOT_GRAPH, {1, 2, 3, 100, 200, 300}, 2);
        // One subset for each axis. The method has to be set once per axis, and the loop ends with
        // axis 0 so that this is the working one when the picture is drawn.
        const int each[] = {1, 1};
        DVvset(chart, DVP_naSUBSETSPERAXIS, each, 2);
        for (const int axis : {1, 0})
            chart.set({{DVP_nWORKINGAXIS, axis}, {DVP_nPLOTTINGMETHOD, method}});
        return joined(writtenTexts(chart, kScreen));
    };
    EXPECT_EQ(scalesFor(DVGPM_HORZBAR), scalesFor(DVGPM_BAR));
}

TEST(PointLabels, StandInOneLineBesideHorizontalBars)
{
    Scales chart(DVOT_GRAPH, {1, 2});
    // The bar inside a label breaks it into two lines where there is room for them. Beside
    // horizontal bars it becomes a blank. The bar in the expected string is the one that joined
    // puts between two texts.
    DVszset(chart, DVP_szaPOINTLABELS, "Jan|2020\tFeb|2020");
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nPOINTLABELLINES, 2}});
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)), HasSubstr("Jan 2020|Feb 2020"));
}

TEST(PointLabels, AreDatesBesideHorizontalBarsToo)
{
    Scales chart(DVOT_GRAPH, {1, 2, 3});
    // An interval of 720 minutes with two values a day gives midnight, noon and the next midnight.
    // Each label carries its date, and only the one at noon a time.
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1},
        {DVP_nXDATEINTERVAL, 720}, {DVP_nXDATEVALUESPERDAY, 2}, {DVP_nYDISPLAYMODE, 3}});
    chart.set(DVP_dXSTARTTIME, 36526);
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "1/1/2000|1/1/2000 12:00|1/2/2000");

    // One text is given for three points. It replaces the first date, and the other two stay.
    DVszset(chart, DVP_szaPOINTLABELS, "Mon");
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "Mon|1/1/2000 12:00|1/2/2000");
    // A window that its user drags: the longest go first.
    const int listed = 0;
    // The legend adds the text "Subset 1" to each picture and takes room from the labels, so that
    // they have to give way as the window becomes narrow.
    DVvset(chart, DVP_naLEGENDSUBSETS, &listed, 1);
    chart.set({{DVP_nFIXEDFONTS, 1}, {DVP_nLEGENDSHOWN, 1}, {DVP_nLEGENDSTYLE, 5}});
    DVreinitialize(chart);
    std::set<std::string> seen;
    // The window shrinks by five pixels at a time, and the set keeps each combination of texts
    // once. The expected ones show the order in which labels go: first the date with its time,
    // then the plain date, and last the short name.
    for (int width = 230; width > 80; width -= 5) {
        DVresetimage(chart, width, 300);
        seen.insert(joined(WrittenPicture(DVgetmeta(chart)).texts));
    }
    EXPECT_THAT(seen, testing::IsSupersetOf({"Subset 1", "Mon|Subset 1", "Mon|1/2/2000|Subset 1",
                          "Mon|1/1/2000 12:00|1/2/2000|Subset 1"}));
}

namespace {

/// Bars with names of so many letters
class NamedBars : public HostChart {
public:
    // The name of a point is one letter repeated: with three letters, point 2 is called "ccc". The
    // letters start at "a", so up to 26 points have names of the alphabet. All values are 12.5,
    // which a data table writes as 12.500.
    NamedBars(int subsets, int points, std::size_t letters)
    {
        DVnset(*this, DVP_nSUBSETS, subsets);
        DVnset(*this, DVP_nPOINTS, points);
        DVnset(*this, DVP_nPLOTTINGMETHOD, DVGPM_BAR);
        DVvset(*this, DVP_faYDATA,
            std::vector<float>(static_cast<std::size_t>(subsets * points), 12.5F).data(), subsets * points);
        std::string all;
        for (int point = 0; point < points; ++point) {
            names.insert(std::string(letters, static_cast<char>('a' + point)));
            all += std::string(letters, static_cast<char>('a' + point)) + '\t';
        }
        DVszset(*this, DVP_szaPOINTLABELS, all.c_str());
    }

    /// On a screen of that size
    std::vector<WrittenText> textsAt(DVSIZE size) const
    {
        // Prepares the chart anew each time, because the tests change its properties between
        // making it and looking at it.
        DVreinitialize(*this);
        DVresetimage(*this, size.width, size.height);
        return WrittenPicture(DVgetmeta(*this)).texts;
    }
    // Tells the height of the plotting area in the last picture drawn, so textsAt has to be called
    // before it.
    int dataHeight() const
    {
        DVRECT area = {};
        DVvget(*this, DVP_rcPLOTAREA, &area);
        return area.bottom - area.top;
    }

    std::set<std::string> names;
};

} // namespace

TEST(PointLabels, ThatMustNotTurnAreSmallerBeforeAnyIsLeftOut)
{
    constexpr int level = 2;
    const struct {
        int width, points, letters, onTheRight;
    } cases[] = {{800, 16, 17, 0}, {1200, 16, 17, 0}, {1600, 16, 17, 0}, {1000, 12, 14, 1}};
    for (const auto& c : cases) {
        const NamedBars chart(2, c.points, static_cast<std::size_t>(c.letters));
        DVnset(chart, DVP_nPOINTLABELORIENTATION, level);
        DVnset(chart, DVP_nRIGHTYSUBSETS, c.onTheRight);
        std::set<std::string> seen;
        // The screen has the proportions 8 to 5: 800 pixels are 500 high. Only texts that equal a
        // whole name are collected, so a name that was cut short would be missing in the
        // comparison after the loop.
        for (const WrittenText& text : chart.textsAt({c.width, c.width * 5 / 8}))
            if (chart.names.contains(text.text)) {
                seen.insert(text.text);
                EXPECT_GE(text.height, 8);
            }
        // Each name must be there, and none of them with letters lower than 8 pixels: shrinking
        // comes before leaving out, but it has a limit.
        EXPECT_EQ(seen, chart.names) << c.width;
    }
}

TEST(PointLabels, ThatMustNotTurnAreNoSmallerThanMakesRoomForMore)
{
    // The single letters are replaced at once by 24 equal long names, so the labels have to be
    // counted instead of collected in a set.
    const NamedBars chart(1, 24, 1);
    std::string names;
    for (int i = 0; i < 24; ++i)
        names += "Frankfurt am Main\t";
    DVszset(chart, DVP_szaPOINTLABELS, names.c_str());
    DVnset(chart, DVP_nPOINTLABELORIENTATION, 2);
    int count = 0;
    for (const WrittenText& text : chart.textsAt({740, 480}))
        if (text.text.starts_with("Frankfurt")) {
            ++count;
            EXPECT_GE(text.height, 12);
        }
    // Each second name stays. Smaller letters would not have made room for all 24, so those that
    // are left must keep a height of 12 or more.
    EXPECT_EQ(count, 12);
}

TEST(PointLabels, AndTheTableBelowThemShareTheirRoom)
{
    constexpr int both = 2;
    // The number of values is that of subsets times eight points: 24 and 80. With 50 subsets no
    // value is written at all, but the eight names are still expected.
    const struct {
        int width, subsets, letters, values;
    } cases[] = {{800, 3, 30, 24}, {800, 10, 30, 80},
        // Nobody could read so many rows: the names need not make room for them.
        {1600, 50, 50, 0}};
    for (const auto& c : cases) {
        const NamedBars chart(c.subsets, 8, static_cast<std::size_t>(c.letters));
        DVnset(chart, DVP_nGRAPHANDTABLE, both);
        int names = 0, values = 0;
        for (const WrittenText& text : chart.textsAt({c.width, c.width * 5 / 8})) {
            const bool isName = chart.names.contains(text.text);
            const bool isValue = text.text == "12.500";
            names += isName;
            values += isValue;
            if (isName || isValue) {
                EXPECT_GE(text.height, 8) << text.text << ' ' << c.subsets;
            }
        }
        EXPECT_EQ(names, 8) << c.subsets;
        EXPECT_EQ(values, c.values);
        // An eighth of the width is a fifth of the height, so the names and the table together
        // must leave at least that much for the data.
        EXPECT_GE(chart.dataHeight(), c.width / 8) << c.subsets;
    }
}

TEST(PointLabels, AreSmallOnlyWhereTheDataNeedTheRoom)
{
    const NamedBars chart(3, 8, 50);
    const std::string name(40, 'n');
    DVszset(chart, DVP_szaSUBSETLABELS, (name + '\t' + name + '\t' + name).c_str());
    // Called for its drawing only, since dataHeight needs a picture. The plotting area has to be
    // lower than 250 of the 1000 pixels: the long names keep their size as long as the data can do
    // with less.
    chart.textsAt({1600, 1000});
    EXPECT_LT(chart.dataHeight(), 1000 / 4);
}

TEST(PointLabels, StayInThePictureWhereTheyAreTurned)
{
    for (const int orientation : {1, 3}) {
        Scales chart(DVOT_GRAPH, {5, 6, 7, 8});
        DVszset(chart, DVP_szaPOINTLABELS, "North\tEast\tSouth\tWest");
        chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_AREA}, {DVP_nPOINTLABELORIENTATION, orientation},
            {DVP_nYDISPLAYMODE, 5}, {DVP_nBORDERSTYLE, 1}});
        // A turned name may reach to the left of its point, and the first point of an area stands
        // close to the left side, so the left edge of each box is checked.
        for (const WrittenText& text : writtenTexts(chart, kScreen))
            EXPECT_GE(text.box.left, 0) << text.text << ' ' << orientation;
    }
}

TEST(PointLabels, KeepApartBesideManyHorizontalBars)
{
    Scales chart(DVOT_GRAPH, std::vector<float>(22, 5));
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nYDISPLAYMODE, 3}});
    // The same 22 bars in ever lower pictures. Names have to be left out as the room shrinks, but
    // at least seven must stay.
    for (const int height : {6400, 3600, 2000, 1200}) {
        const std::vector<WrittenText> texts = writtenTexts(chart, {10000, height});
        EXPECT_GE(texts.size(), 7U);
        // The texts come from top to bottom, and the distance of two neighbors must be at least
        // four fifths of the height of their letters.
        for (std::size_t i = 1; i < texts.size(); ++i)
            EXPECT_GE(texts[i].y - texts[i - 1].y, texts[i].height * 4 / 5) << height << " " << texts[i].text;
    }
}

TEST(PointLabels, OfHistogramsDiffer)
{
    // The values run from 1000000 to 1000021. In millions they differ only from the fifth decimal
    // on, so with the usual three decimals all bounds would read 1.000M. The labels need as many
    // decimals as tell them apart.
    std::vector<float> values;
    for (int i = 0; i < 22; ++i)
        values.push_back(static_cast<float>(1000000 + i));
    Scales chart(DVOT_GRAPH, values);
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_HISTOGRAM}, {DVP_nAUTOEXPONENTS, 1}, {DVP_nYDISPLAYMODE, 3}});
    const std::string bounds = joined(writtenTexts(chart, kScreen));
    EXPECT_THAT(bounds, HasSubstr("1.000003M|1.000006M"));
    chart.set({{DVP_nXDATEMODE, 1}});
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), bounds) << "the points have dates, the counts none";
}

TEST(PointLabels, OfHistogramsStayInside)
{
    std::vector<float> values;
    // The values run from 48.5 to about 51.485, and three decimals make the bounds long for narrow
    // pictures. The last one stands at the right end, where it could stick out.
    for (int i = 0; i < 200; ++i)
        values.push_back(48.5F + 0.015F * static_cast<float>(i));
    Scales chart(DVOT_GRAPH, values);
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_HISTOGRAM}, {DVP_nDATAPRECISION, 3}});
    for (const int width : {3000, 4000, 6000}) {
        const WrittenPicture picture(chart, {width, 5000});
        for (const WrittenText& text : picture.texts)
            EXPECT_LE(text.box.right, picture.size.width) << width << " " << text.text;
    }
}

TEST(PointLabels, TellWhichPointsOfALaterPageTheyName)
{
    for (const auto& [method, orientation] :
        {std::pair{DVGPM_LINE, 0}, {DVGPM_LINE, 1}, {DVGPM_LINE, 3}, {DVGPM_HORZBAR, 0}}) {
        Scales chart(DVOT_GRAPH, std::vector<float>(10, 1));
        // Pages of three points, starting with the fifth one. The property counts from 1, but the
        // spots count from 0, so points 4, 5 and 6 are expected.
        chart.set({{DVP_nPLOTTINGMETHOD, method}, {DVP_nPOINTLABELORIENTATION, orientation},
            {DVP_nPOINTSTOGRAPH, 3}, {DVP_nFIRSTPOINTSHOWN, 5}, {DVP_nPOINTLABELHOTSPOTS, 1}});
        DVreinitialize(chart);
        DVresetimage(chart, 640, 480);
        constexpr int pointLabel = 2;
        std::set<int> named;
        DVHOTSPOT spot = {};
        // Searches the lists 0 to 4 in turn. An index of -1 asks for the length of a list, and
        // value1 of a spot is the number of the point that its label names.
        for (int list = 0; list < 5; ++list)
            for (int i = 0; i < DVgethotspotdata(chart, list, -1, nullptr); ++i)
                if (DVgethotspotdata(chart, list, i, &spot) && spot.kind == pointLabel)
                    named.insert(spot.value1);
        EXPECT_EQ(named, (std::set{4, 5, 6})) << method << ' ' << orientation;
    }
}

TEST(DataTable, HasItsTitleOnce)
{
    Scales chart(DVOT_GRAPH, {1, 2});
    DVszset(chart, DVP_szXAXISTITLE, "Month");
    chart.set({{DVP_nGRAPHANDTABLE, 2}});
    const std::string texts = joined(writtenTexts(chart, kScreen));
    // Makes sure that the title is there at all. Without it both searches in the next line would
    // fail alike and still be equal.
    EXPECT_THAT(texts, HasSubstr("Month"));
    EXPECT_EQ(texts.find("Month"), texts.rfind("Month"));
}

TEST(DataTable, HasNoNameBelowItsTitle)
{
    Scales chart(DVOT_GRAPH, std::vector<float>(31, 7));
    DVszset(chart, DVP_szXAXISTITLE, "Month");
    // Six names are given for 31 points, and only the sixth is long. It needs several lines, or a
    // good deal of room to the left, and may come close to the title beside the names.
    DVszset(chart, DVP_szaPOINTLABELS, "a\tb\tc\td\te\tThe pressure of the boiler in the large hall");
    chart.set({{DVP_nGRAPHANDTABLE, 1}, {DVP_nPOINTLABELORIENTATION, 2}, {DVP_nFIXEDFONTS, 1}});
    const std::vector<WrittenText> texts = writtenTexts(chart, {7600, 6700});
    const auto title = std::ranges::find(texts, "Month", &WrittenText::text);
    ASSERT_NE(title, texts.end());
    EXPECT_THAT(joined(texts), HasSubstr("the large hall"));
    // Each other text has to lie to the right of the title, above it or below it, so that no box
    // overlaps the title.
    for (const WrittenText& text : texts)
        EXPECT_TRUE(text.box.left >= title->box.right || text.box.bottom <= title->box.top ||
                    text.box.top >= title->box.bottom || text.text == "Month")
            << text.text;
}

TEST(DataTable, HasTheUnitsOfAllAxesAlsoOfThoseOutOfView)
{
    Scales chart(DVOT_GRAPH, {250000, 260000, 3, 4}, 2);
    // One subset for each axis, and only the second one is shown in the graph. The table is told
    // to list both.
    const int each[] = {1, 1}, second = 1;
    DVvset(chart, DVP_naSUBSETSPERAXIS, each, 2);
    DVvset(chart, DVP_naRANDOMSUBSETSTOGRAPH, &second, 1);
    chart.set({{DVP_nAUTOEXPONENTS, 1}, {DVP_nGRAPHANDTABLE, 1}, {DVP_nTABLEWHAT, 1}});
    // The row that is out of view is still divided by the unit of its own axis, 250000 to 250.000,
    // while the small values of the other axis stay as they are.
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)), HasSubstr("250.000|260.000|Subset 2|3.000|4.000"));
}

TEST(DataTable, HasItsValuesInTheirOwnColor)
{
    constexpr int RED = 0x0000FF;
    Scales chart(DVOT_GRAPH, {250000, 260000});
    chart.set({{DVP_nGRAPHANDTABLE, 1}, {DVP_dwTABLEFORECOLOR, RED}});
    const SeenPicture picture(chart, {1000, 700});
    // Within the frame, which has it, too
    const DVRECT frame = picture.boxOf(RED);
    const DVRECT values = picture.boxWhere([&](int x, int y) {
        return x > frame.left + 4 && x < frame.right - 8 && y > frame.top + 4 && y < frame.bottom - 8 &&
               picture.colorAt(x, y) == RED;
    });
    EXPECT_LT(values.left, values.right);
}

TEST(DataTable, HasPercentOnlyForShares)
{
    // The first two subsets are shares of a whole and the third one isn't. The numbers are chosen
    // so that both columns add up to 100, 30 + 70 and 60 + 40: the shares equal the values, and
    // only the percent sign tells the rows apart.
    for (const std::vector<int>& methods : {std::vector<int>{DVGPM_BARSTACKEDPCT, DVGPM_BARSTACKEDPCT, 0},
             {DVGPM_AREASTACKEDPCT, DVGPM_AREASTACKEDPCT, 0},
             {DVGPM_BARSTACKEDPCT, DVGPM_BARSTACKEDPCT, 1000}}) {
        Scales chart(DVOT_GRAPH, {30, 60, 70, 40, 4, 50}, 3);
        DVvset(chart, DVP_naSUBSETPLOTTINGMETHODS, methods.data(), 3);
        chart.set({{DVP_nSTACKEDMETHODSLOCKED, 0}, {DVP_nGRAPHANDTABLE, 1}});
        EXPECT_THAT(joined(writtenTexts(chart, kScreen)),
            HasSubstr("30.000%|60.000%|Subset 2|70.000%|40.000%|Subset 3|4.000|50.000"));
    }
}

TEST(DataTable, IsNoSmallerForValuesThatItShowsAsShares)
{
    std::set<int> heights;
    // Two subsets with twelve equal values are stacked to 100 percent, and the third stands beside
    // them on the right axis. The pairs vary the size of both, but the table shows shares for the
    // stacked ones, so their size must not cost the letters any height.
    for (const auto& [stacked, unitBeside] : {std::pair{1.0F, 1e6F}, {1e6F, 1e6F}, {1.0F, 1.0F}}) {
        std::vector<float> values(24, stacked);
        values.insert(values.end(), 12, 6.909297F * unitBeside);
        values.back() = 4 * unitBeside;
        Scales chart(DVOT_GRAPH, values, 3);
        chart.set({{DVP_nSTACKEDMETHODSLOCKED, 0}, {DVP_nPLOTTINGMETHOD, DVGPM_BARSTACKEDPCT},
            {DVP_nRIGHTYSUBSETS, 1}, {DVP_nAUTOEXPONENTS, 1}, {DVP_nGRAPHANDTABLE, 2}});
        for (const WrittenText& text : writtenTexts(chart, kScreen))
            if (text.text == "6.909")
                heights.insert(text.height);
    }
    // One height for all three charts. An empty set would fail as well, so the text must have been
    // found.
    EXPECT_THAT(heights, testing::SizeIs(1));
}

TEST(DataTable, HasRoomForWholeMillionsWithoutDecimals)
{
    // Rows out of view are written, too.
    std::vector<float> values(24, 1);
    std::fill_n(values.begin(), 12, -1250000.0F);
    Scales chart(DVOT_GRAPH, values, 2);
    const int each[] = {1, 1}, second = 1;
    DVvset(chart, DVP_naSUBSETSPERAXIS, each, 2);
    // The order matters: the restriction to the second subset stays once it is made. In the second
    // round the row with the millions is therefore out of view, but it still needs wide columns.
    for (const bool isInView : {true, false}) {
        if (!isInView)
            DVvset(chart, DVP_naRANDOMSUBSETSTOGRAPH, &second, 1);
        chart.set(
            {{DVP_nAUTOEXPONENTS, 1}, {DVP_nDATAPRECISION, 0}, {DVP_nGRAPHANDTABLE, 2}, {DVP_nTABLEWHAT, 1}});
        std::vector<WrittenText> cells = writtenTexts(chart, kScreen);
        // Only the cells with the long number are kept, one for each of the twelve points. Each
        // must end before the next one begins.
        std::erase_if(cells, [](const WrittenText& text) { return text.text != "-1250000"; });
        ASSERT_EQ(cells.size(), 12U);
        for (std::size_t i = 1; i < cells.size(); ++i)
            EXPECT_LT(cells[i - 1].box.right, cells[i].box.left) << isInView;
    }
}

TEST(DataTable, HasLargeLettersForWholeMillionsWithSeparators)
{
    const Scales chart(DVOT_GRAPH, std::vector<float>(12, 1234567));
    DVnset(chart, DVP_nDATAPRECISION, 0);
    DVnset(chart, DVP_nGRAPHANDTABLE, 2);
    // Draws the chart as it is set at the moment and returns the cells that have just this text.
    // There must be one for each point.
    const auto cells = [&](const char* text) {
        std::vector<WrittenText> texts = writtenTexts(chart, kScreen);
        std::erase_if(texts, [&](const WrittenText& cell) { return cell.text != text; });
        EXPECT_EQ(texts.size(), 12U) << text;
        return texts;
    };
    const int plain = cells("1234567").front().height;
    DVnset(chart, DVP_nDATATABLEUSESLABELMASKS, 1);
    DVszset(chart, DVP_szYLABELMASK, "|,|");
    const std::vector<WrittenText> separated = cells("1,234,567");
    // Two commas make the text only a little wider, so the letters may lose less than a fifth of
    // their height.
    EXPECT_GT(separated.front().height, 0.8 * plain);
    for (std::size_t i = 1; i < separated.size(); ++i)
        EXPECT_LT(separated[i - 1].box.right, separated[i].box.left);
}

TEST(DataTable, HasRoomForTheBoldNamesOfRowsInView)
{
    Scales chart(DVOT_GRAPH, {1, 2, 3, 4, 5, 6, 7, 8}, 2);
    const int shown = 1;
    DVvset(chart, DVP_naRANDOMSUBSETSTOGRAPH, &shown, 1);
    chart.set({{DVP_nTABLEWHAT, 1}, {DVP_nGRAPHANDTABLE, 2}});
    // Thirty wide letters, and the same name for both subsets. The one in view is written in bold
    // and needs more room, and neither may begin left of the picture.
    const std::string name(30, 'm');
    DVszset(chart, DVP_szaSUBSETLABELS, (name + '\t' + name + '\t').c_str());
    int names = 0;
    for (const WrittenText& text : writtenTexts(chart, kScreen))
        if (text.text == name) {
            ++names;
            EXPECT_GE(text.box.left, 0);
        }
    EXPECT_EQ(names, 2);
}

TEST(DataTable, StandsBelowTwoPointsOfAnArea)
{
    Scales chart(DVOT_GRAPH, {30, 50});
    chart.set({{DVP_nPLOTTINGMETHOD, DVGPM_AREA}, {DVP_nGRAPHANDTABLE, 2}});
    // The names of the points are written after the values, as the table stands between the graph
    // and them.
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)), HasSubstr("Subset 1|30.000|50.000|1|2"));
}

TEST(DataTable, LeavesOutLimitsThatNeverChange)
{
    // A second subset that is the same all along is only a line in the graph and needs no row. A 0
    // after the first value doesn't count as a change, as in 4, 0, 4. A 0 at the beginning does,
    // and so does a different value at the end.
    const struct {
        std::vector<float> limit;
        bool isRow;
    } cases[] = {
        {{4, 4, 4}, false}, {{4, 0, 4}, false}, {{0, 0, 0}, false}, {{0, 4, 4}, true}, {{4, 4, 5}, true}};
    for (const auto& c : cases) {
        std::vector<float> values = {1, 2, 3};
        values.insert(values.end(), c.limit.begin(), c.limit.end());
        Scales chart(DVOT_GRAPH, values, 2);
        chart.set({{DVP_nRIGHTYSUBSETS, 1}, {DVP_nGRAPHANDTABLE, 1}});
        EXPECT_EQ(joined(writtenTexts(chart, kScreen)).find("Subset 2") != std::string::npos, c.isRow);
    }
}

TEST(DataTable, AloneHasRoomForAllItsRows)
{
    constexpr int subsets = 25;
    const Scales chart(DVOT_GRAPH, std::vector<float>(subsets * 4, 1000), subsets);
    DVnset(chart, DVP_nLEGENDSHOWN, 1);
    DVnset(chart, DVP_nGRAPHANDTABLE, 1);
    for (const DVSIZE size : {DVSIZE{10000, 3600}, DVSIZE{4000, 3000}}) {
        const WrittenPicture picture(chart, size);
        // 25 rows with a name and four values, and four names of points, make 129 texts. The
        // number also shows that the legend, though switched on, writes none of its own.
        EXPECT_EQ(picture.texts.size(), std::size_t{subsets * 5 + 4});
        for (const WrittenText& text : picture.texts)
            EXPECT_LE(text.box.bottom, picture.size.height) << text.text;
    }
}

TEST(DataTable, AloneEndsAboveWhatStandsAtTheBottom)
{
    constexpr int subsets = 25, bottom = 4;
    Scales chart(DVOT_GRAPH, std::vector<float>(subsets * 4, 1000), subsets);
    chart.set({{DVP_nGRAPHANDTABLE, 1}, {DVP_nTABLEROWS, 1}, {DVP_nTABLECOLUMNS, 1}, {DVP_nTABLESHOWN, 1},
        {DVP_nTABLELOCATION, bottom}});
    // The line at the bottom and the table there get the same text, so the loop below needn't tell
    // them apart.
    for (const std::uint32_t text : {DVP_szaBOTTOMLINES, DVP_szaTABLETEXT})
        DVvsetcell(chart, text, 0, "Below");
    for (const DVSIZE size : {DVSIZE{10000, 3600}, DVSIZE{4000, 3000}, DVSIZE{16000, 10000}}) {
        // "end" becomes the lowest edge of the names in the table and "next" the highest edge of
        // what stands below it, whatever the order of the texts.
        int end = 0, next = INT32_MAX;
        for (const WrittenText& text : writtenTexts(chart, size))
            if (text.text == "Below")
                next = std::min(next, text.box.top);
            else if (text.text.starts_with("Subset"))
                end = std::max(end, text.box.bottom);
        EXPECT_GT(end, 0);
        EXPECT_LE(end, next) << size.width;
    }
}

TEST(Tables, EndTheirRowsWithTheirColumns)
{
    for (const int placement : {8, 9}) {
        // There are six points but three columns. The cells must come out row by row, with the
        // columns that the table has and not with one for each point.
        Scales chart(DVOT_GRAPH, {1, 2, 3, 4, 5, 6});
        chart.set(
            {{DVP_nTABLESHOWN, 1}, {DVP_nTABLEROWS, 2}, {DVP_nTABLECOLUMNS, 3}, {DVP_nTABLELOCATION, 200},
                {DVP_nTABLEPLACEMENT, placement}, {DVP_nXDISPLAYMODE, 3}, {DVP_nYDISPLAYMODE, 3}});
        DVvset(chart, DVP_szaTABLETEXT, "a\tb\tc\td\te\tf", 6);
        EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "a|b|c|d|e|f");
    }
}

TEST(PolarScales, HaveANumberAtTheOutermostRing)
{
    for (const int radius : {10, 100, 10000}) {
        Scales chart(DVOT_PGRAPH, {1, static_cast<float>(radius)});
        // The bar after the number makes sure that the label ends there, so that 100 isn't found
        // within 1000.
        EXPECT_NE(joined(writtenTexts(chart, kScreen)).find(std::to_string(radius) + "|"), std::string::npos)
            << radius;
    }
}

TEST(PolarScales, HaveANumberBesideTheCenter)
{
    Scales chart(DVOT_PGRAPH, {19, 24});
    chart.set({{DVP_nYMANUALLIMITS, 3}, {DVP_nDATAPRECISION, 0}});
    // The center is 18.9, so 19 stands at only a fiftieth of the radius from it, 0.1 of 5.1. It
    // must be named nevertheless.
    chart.set(DVP_dYMANUALMIN, 18.9);
    chart.set(DVP_dYMANUALMAX, 24);
    EXPECT_THAT(joined(writtenTexts(chart, kScreen)), testing::StartsWith("19|20|21|22|23|"));
}

TEST(PolarScales, HaveTheirLabelsWhereTheirValuesLie)
{
    enum { Degrees, Smith, MirroredSmith = 3 };
    // "right" and "down" give the direction from the center as -1, 0 or 1. Eight names are 45
    // degrees apart, so C, the third, stands at 90 degrees, which is at the top when counting
    // starts on the right. A start angle of 90 turns 0 to the top, and clockwise counting then
    // puts 90 on the right.
    const struct {
        int mode, startAngle, clockwise;
        const char *names, *label;
        int right, down; ///< from the center
    } cases[] = {
        {Degrees, 0, 0, "", "90", 0, -1},
        {Degrees, 90, 0, "", "0", 0, -1},
        {Degrees, 90, 1, "", "90", 1, 0},
        {Degrees, 0, 0, "A\tB\tC\tD\tE\tF\tG\tH", "C", 0, -1},
        {Degrees, 90, 0, "A\tB\tC\tD\tE\tF\tG\tH", "A", 0, -1},
        {Smith, 0, 0, "", "-1", 0, 1},
        {MirroredSmith, 0, 0, "", "-1", 0, -1},
    };
    for (const auto& c : cases) {
        Scales chart(DVOT_PGRAPH, {0, 100});
        chart.set({{DVP_nPOLARMODE, c.mode}, {DVP_nSTARTANGLE, c.startAngle},
            {DVP_nXAXISNEGATED, c.clockwise}, {DVP_nYDISPLAYMODE, 5}});
        const float one = 1;
        DVvset(chart, DVP_faZDATA, &one, 1);
        if (*c.names)
            DVvset(chart, DVP_szaPOINTLABELS, c.names, 8);
        const WrittenPicture picture(chart, kScreen);
        const auto found = std::ranges::find(picture.texts, c.label, &WrittenText::text);
        ASSERT_NE(found, picture.texts.end()) << c.label;
        // Compares the middle of a box with the middle of the picture. Less than a tenth of the
        // height counts as centered: at a height of 6400 a text may be up to 639 off. The same
        // measure is used for both directions.
        const auto towards = [&](int low, int high, int length) {
            const int distance = (low + high - length) / 2;
            return std::abs(distance) < picture.size.height / 10 ? 0 : distance < 0 ? -1 : 1;
        };
        EXPECT_EQ(towards(found->box.left, found->box.right, picture.size.width), c.right) << c.label;
        EXPECT_EQ(towards(found->box.top, found->box.bottom, picture.size.height), c.down) << c.label;
    }
}

TEST(Tables, InLineWithThePointsStandUnderThem)
{
    for (const bool hasHeader : {false, true}) {
        Scales chart(DVOT_GRAPH, {1, 2});
        // The header column comes before the columns for the points, so a table with a header
        // needs three columns for two points.
        chart.set({{DVP_nTABLESHOWN, 1}, {DVP_nTABLEROWS, 1}, {DVP_nTABLECOLUMNS, hasHeader ? 3 : 2},
            {DVP_nTABLEHEADERCOLUMN, hasHeader}, {DVP_nTABLELOCATION, 200}, {DVP_nTABLEPLACEMENT, 8},
            {DVP_nYDISPLAYMODE, 3}});
        DVszset(chart, DVP_szaPOINTLABELS, "A\tB");
        DVvset(chart, DVP_szaTABLETEXT, hasHeader ? "Row\ta\tb" : "a\tb", hasHeader ? 3 : 2);
        std::map<std::string, int> places;
        // The middle of each box is compared, because the names and the cells differ in width. A
        // cell may be at most 10 units beside the name of its point.
        for (const WrittenText& text : writtenTexts(chart, kScreen))
            places[text.text] = (text.box.left + text.box.right) / 2;
        EXPECT_EQ(places.size(), hasHeader ? 5U : 4U);
        EXPECT_NEAR(places["a"], places["A"], 10) << hasHeader;
        EXPECT_NEAR(places["b"], places["B"], 10) << hasHeader;
    }
}

TEST(Tables, StandLeftOrRightInTheirBand)
{
    for (const int band : {100, 200, 400}) {
        std::vector<int> places;
        for (const int placement : {1, 2, 3}) {
            Scales chart(DVOT_GRAPH, {1, 2});
            chart.set({{DVP_nTABLESHOWN, 1}, {DVP_nTABLEROWS, 1}, {DVP_nTABLECOLUMNS, 1},
                {DVP_nTABLELOCATION, band}, {DVP_nTABLEPLACEMENT, placement}, {DVP_nXDISPLAYMODE, 3},
                {DVP_nYDISPLAYMODE, 3}});
            DVvsetcell(chart, DVP_szaTABLETEXT, 0, "Note");
            const std::vector<WrittenText> texts = writtenTexts(chart, kScreen);
            ASSERT_EQ(texts.size(), 1U);
            // Turns the left edge into tenths of the width. Text at the left side gives 0, text in
            // the middle begins shortly before the center and gives 4, and text at the right side
            // gives 9.
            places.push_back(texts[0].box.left * 10 / kScreen.width);
        }
        EXPECT_EQ(places, (std::vector{0, 4, 9})) << band;
    }
}

TEST(SmithChart, NamesNoArcThatIsTooFlat)
{
    const HostChart chart(DVOT_PGRAPH);
    DVnset(chart, DVP_nPOLARMODE, 1);
    // The first value belongs to an arc that is almost a straight line. It gets no name, while the
    // arc for 2 has one on either side, of which the negative is looked for.
    const float values[] = {0.00001f, 2};
    DVvset(chart, DVP_faZDATA, values, 2);
    const std::string texts = joined(writtenTexts(chart, kScreen));
    EXPECT_THAT(texts, HasSubstr("-2"));
    EXPECT_THAT(texts, Not(HasSubstr("e-05")));
}

TEST(SmithChart, NamesItsMiddleWhereThereIsNoRoomForAll)
{
    const HostChart chart(DVOT_PGRAPH);
    DVnset(chart, DVP_nPOLARMODE, 1);
    // The two values are so close that their names would overlap on the circle. The 1 belongs to
    // the middle and stays, and 0.98 is named on both sides. The titles appear because this is a
    // plain HostChart, which keeps the default ones.
    const float values[] = {0.98f, 1};
    DVvset(chart, DVP_faZDATA, values, 2);
    EXPECT_EQ(joined(writtenTexts(chart, kScreen)), "1|0.98|-0.98|Main Title|Sub Title");
}

TEST(SmithChart, HasItsGridInPicturesOfAnySize)
{
    const HostChart chart(DVOT_PGRAPH);
    DVnset(chart, DVP_nPOLARMODE, 1);
    const float values[] = {0.2f, 1};
    DVvset(chart, DVP_faZDATA, values, 2);
    // Pictures of the same proportions at three sizes. The name of the negative arc has to be
    // there in each, between two other texts.
    for (const int width : {4000, 10000, 20000})
        EXPECT_THAT(joined(writtenTexts(chart, {width, width * 5 / 8})), HasSubstr("|-0.2|")) << width;
}
