/*
 * Writes the texts of a date axis: for a moment and a unit it picks year, month, day or time of
 * day, in the forms the chart asks for and with the signs of a region. DateTexts first moves the
 * date to daylight-saving time where that applies, then a short-lived DateLabel words it. Without
 * captions, times of day give way to the day at midnight. Calendar arithmetic goes through serial
 * day numbers, which keeps weekdays and carried days right.
 */
#include "xy/scaling/DateTexts.h"

#include "base/SerialDates.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/AxisChoices.h"
#include "xy/scaling/DateUnits.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {

// Days are counted from year 1 here, so that no date of a chart lies before the first day.
double serialOf(const DVDATE& date)
{
    return serialDate(date, DateMode::FromYear1);
}

// The way back from serialOf(). It also yields the weekday, which callers need for dates that were
// computed.
DVDATE dateOf(double serial)
{
    DVDATE date{};
    readSerialDate(serial, DateMode::FromYear1, date);
    return date;
}

/// The day on which a rule such as "last Sunday in October" falls, at midnight.
double dayOfRule(const DVDATE& rule, int year)
{
    // Rules out of range are brought into it: a month of 0 counts as January, a week of 9 as the
    // fifth.
    const int month = std::clamp(rule.month, 1, 12);
    const int weekday = std::clamp(rule.weekday, 0, 6);
    const double first = serialOf({month, 1, year, 0, 0, 0, 0, 0});
    // For December this asks for month 13, which serialDate() has to take as the next January.
    const double end = serialOf({month + 1, 1, year, 0, 0, 0, 0, 0});
    // Goes to the first wanted weekday of the month, then on by whole weeks. If the month begins
    // on weekday 3, weekday 0 in week 5 gives 4 + 28 = 32 days, which is past the end, and one
    // week back gives the 26th.
    double day = first + (weekday - dateOf(first).weekday + 7) % 7 + 7 * (std::clamp(rule.day, 1, 5) - 1);
    // Not every month has a fifth week.
    while (day >= end)
        day -= 7;
    return day;
}

/// The texts that one moment has on a date axis.
class DateLabel {
public:
    // Keeps references to chart, region and date, so all three must outlive the label.
    DateLabel(const BaseGrph& chart, const IntlSettings& region, const DVDATE& date)
        : m_chart(chart),
          m_region(region),
          m_date(date),
          m_withCaptions(chart.nXDateLabelLayout == DateLabels::WithCaptions)
    {}

    // Units run from long to short, so the first bound that holds decides: a quarter is named by
    // its month, a week by its day, a half day by its hour.
    std::string text(int unit, bool full, bool beginsYear) const
    {
        if (unit <= OneYear)
            return year();
        if (unit <= Month)
            return month(full && (beginsYear || m_date.month == 1));
        if (unit <= Day)
            return day(full);
        if (unit <= OneHour)
            return hour();
        return unit <= OneMinute ? minute() : second();
    }

private:
    std::string year() const
    {
        // Years count from 1900: 124 is written as 2024, or as 24 with two digits.
        return m_chart.nXYearLabelForm == YearForm::TwoDigits ? lastDigits() : FormatInt(m_date.year + 1900);
    }

    std::string lastDigits() const { return FormatInt((m_date.year + 1900) % 100, 2); }

    std::string month(bool withYear) const
    {
        // An index outside the twelve names would reach past the positions collected in name().
        const int index = std::clamp(m_date.month, 1, 12) - 1;
        std::string text = name(Text::MonthNames, index, 12, m_chart.nXMonthLabelForm == MonthForm::Letter);
        if (!withYear || m_chart.nXYearLabelForm == YearForm::None)
            return text;
        // A date in 1998 gets two digits even where years are written in full, while 2005 follows
        // the form that the chart has chosen.
        return text + " " + (isTwentiethCentury(m_date) ? lastDigits() : year());
    }

    std::string day(bool full) const
    {
        const std::string number = FormatInt(m_date.day);
        // With iTime 1 a lone letter does not replace the number; join() puts it in front instead.
        const bool letterOnly = m_chart.nXWeekdayLabelForm == WeekdayForm::LetterAlone && m_region.iTime != 1;
        std::string weekday = full ? weekdayName() : "";
        if (full && letterOnly)
            return weekday;
        return join(number, weekday);
    }

    /// Among times of day the letter of a weekday would tell nothing.
    std::string dayAmongTimes() const
    {
        const bool isLetter = m_chart.nXWeekdayLabelForm == WeekdayForm::LetterAlone;
        return join(FormatInt(m_date.day), isLetter ? weekday(false) : weekdayName());
    }

    std::string join(const std::string& number, const std::string& weekday) const
    {
        if (weekday.empty())
            return number;
        return m_region.iTime == 1 ? weekday + " " + number : number + " " + weekday;
    }

    std::string hour() const
    {
        // An axis of trading hours may have no midnight, so the opening time also counts as the
        // beginning of a day.
        const bool dayBegins = m_chart.nXTradingHoursOnly && m_date.hour == m_chart.m_nDayStartHour &&
                               m_date.minute == m_chart.m_nDayStartMinute;
        if (!m_withCaptions && (m_date.hour == 0 || dayBegins))
            return day(true);
        if (m_region.iTime != 0 || m_chart.nXHourLabelForm == HourForm::WithMinutes)
            return FormatInt(m_date.hour) + minutes();
        // Twelve-hour times from here on: 15 becomes 3 and takes the letters of s2359, as does 12,
        // which stays 12.
        const std::string half = m_date.hour >= 12 ? m_region.s2359 : m_region.s1159;
        const bool bare = m_withCaptions || m_chart.nXHourLabelForm == HourForm::TwelveHours;
        return FormatInt(m_date.hour > 12 ? m_date.hour - 12 : m_date.hour) + (bare ? "" : half);
    }

    std::string minute() const
    {
        // Midnight names the new day, because without captions nothing else would tell it.
        if (!m_withCaptions && m_date.hour == 0 && m_date.minute == 0)
            return dayAmongTimes();
        return FormatInt(clockHour()) + minutes();
    }

    std::string second() const
    {
        if (!m_withCaptions && m_date.hour == 0 && m_date.minute == 0 && m_date.second == 0)
            return dayAmongTimes();
        return FormatInt(clockHour()) + minutes() + m_region.sTime + FormatInt(m_date.second, 2);
    }

    std::string minutes() const { return m_region.sTime + FormatInt(m_date.minute, 2); }

    // The hour in front of minutes, without letters for the half of the day. The regional form
    // means twelve hours with captions, and on date axes unless iTime is 1. OfAxis() sets iTime to
    // 0 for such axes, so 13 becomes 1 there.
    int clockHour() const
    {
        const bool dates = m_chart.nObjectType == DVOT_GRAPH
                               ? m_chart.xDateMode() != 0
                               : m_chart.nObjectType == DVOT_SGRAPH && m_chart.nXTradingHoursOnly;
        const int form = m_chart.nXHourLabelForm;
        const bool twelve =
            form == HourForm::TwelveHours ||
            (form == HourForm::Regional && (m_withCaptions || (dates && m_region.iTime != 1)));
        return twelve && m_date.hour > 12 ? m_date.hour - 12 : m_date.hour;
    }

    std::string weekdayName() const
    {
        switch (m_chart.nXWeekdayLabelForm) {
        case WeekdayForm::Letter:
        case WeekdayForm::LetterAlone:
            return weekday(true);
        case WeekdayForm::None:
            return {};
        default:
            return weekday(false);
        }
    }
    std::string weekday(bool letterOnly) const
    {
        // Dates that were counted on do not keep their weekday.
        return name(Text::WeekdayNames, dateOf(serialOf(m_date)).weekday, 7, letterOnly);
    }

    /// The names stand side by side in one text, each with as many characters as the others.
    static std::string name(Text text, int index, int count, bool letterOnly)
    {
        const std::string names = LoadString(text);
        std::vector<std::size_t> starts;
        // Collects where characters begin. In UTF-8 a byte of the form 10xxxxxx continues a
        // character, and cutting by bytes could split one.
        for (std::size_t at = 0; at < names.size(); ++at)
            if ((names[at] & 0xC0) != 0x80)
                starts.push_back(at);
        // 36 characters for 12 names make a width of 3, so index 2 takes characters 6 to 8. The
        // end of the text joins the list only after this division: it is no character, but the
        // last name needs it as its bound.
        const std::size_t width = starts.size() / static_cast<std::size_t>(count);
        starts.push_back(names.size());
        if (width == 0)
            return {};
        const std::size_t first = static_cast<std::size_t>(index) * width;
        const std::size_t start = starts[first];
        std::string found = names.substr(start, starts[first + (letterOnly ? 1 : width)] - start);
        // Blanks that fill up shorter names are cut off. For a name of blanks only, npos + 1 is 0
        // and the text becomes empty.
        return found.substr(0, found.find_last_not_of(' ') + 1);
    }

    const BaseGrph& m_chart;
    const IntlSettings& m_region;
    const DVDATE& m_date;
    /// Captions tell the day, and labels only the time
    const bool m_withCaptions;
};

} // namespace

DateTexts DateTexts::OfAxis(const BaseGrph& chart)
{
    IntlSettings region = chart.objectIntl;
    if (chart.nObjectType == DVOT_GRAPH || chart.nXTradingHoursOnly) {
        // This leads hour() to its twelve-hour branch unless the chart wants minutes, and makes
        // day() replace the number where a lone letter is chosen.
        region.iTime = 0;
        for (std::string* text : {&region.s1159, &region.s2359})
            for (char& letter : *text)
                if (letter >= 'A' && letter <= 'Z')
                    letter = static_cast<char>(letter - 'A' + 'a');
    }
    return {chart, std::move(region)};
}

std::string DateTexts::at(int unit, const DVDATE& date, bool full, bool beginsYear) const
{
    // The shifted date is a temporary that lasts until the end of this statement, and the label
    // merely refers to it, so creating the label and asking for its text must stay in one
    // expression.
    return DateLabel(m_chart, m_region, daylightTime(m_chart, date).value_or(date))
        .text(unit, full, beginsYear);
}

std::string DateTexts::month(const DVDATE& date) const
{
    // Not asking for the full text keeps the year away even from a January.
    return m_chart.nXMonthLabelForm == MonthForm::NotInContext ? "" : at(Month, date, false);
}

std::string DateTexts::year(const DVDATE& date) const
{
    return m_chart.nXYearLabelForm == YearForm::None ? "" : at(OneYear, date, false);
}

bool isTwentiethCentury(const DVDATE& date)
{
    // Years count from 1900, so 0 to 99 stand for 1900 to 1999.
    return date.year >= 0 && date.year < 100;
}

std::optional<DVDATE> daylightTime(const GraphSettings& settings, const DVDATE& date)
{
    if (!settings.nDaylightSavingApplied)
        return std::nullopt;
    constexpr double HOUR = 1.0 / 24;
    const DVDATE& from = settings.stDaylightSavingStart;
    const DVDATE& to = settings.stDaylightSavingEnd;
    const double moment = serialOf(date);
    const double start = dayOfRule(from, date.year) + HOUR * from.hour;
    // The rule tells the hour of the clocks in use, which are one hour ahead.
    const double end = dayOfRule(to, date.year) + HOUR * (to.hour - 1);
    constexpr double SECOND = HOUR / 3600;
    // Half a second takes up the rounding of day fractions, so that a tick on the very hour falls
    // on the right side. If both rules say 2 o'clock, 2:00 becomes 3:00 on the first day; on the
    // last, 0:30 becomes 1:30 and 1:00 stays.
    if (moment < start - SECOND / 2 || moment >= end - SECOND / 2)
        return std::nullopt;
    // Adding in serial days carries 23:30 over into the next day, month or year.
    return dateOf(moment + HOUR);
}
