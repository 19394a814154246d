#include "base/Scope.h"
#include "kinds/sgraph/DateTicks.h"
#include "kinds/sgraph/SGraph.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/DateAxisLook.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"

#include <algorithm>

namespace {

constexpr int BOTTOM_X_AXIS = 2;
/// One or two dates tell no scale.
constexpr std::size_t FEWEST = 3;

/// The beginnings of a unit with their labels, and ticks between them.
class DateScale {
public:
    DateScale(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_texts(DateTexts::OfAxis(chart)),
          m_units(chooseDateTickUnits(chart)),
          m_labeled(dateTicks(chart, m_units.labels))
    {
        // There labels of hours never tell a day.
        if (chart.nXDateLabelLayout == DateLabels::WithCaptions && m_units.labels > Day)
            preferDays();
        while (areTooMany()) {
            m_units.labels = m_units.labels > OneHour    ? DateUnit{m_units.labels - 1}
                             : m_units.labels == OneHour ? ThreeHours
                             : m_units.labels > Day      ? Day
                                                         : DateUnit{m_units.labels - 1};
            m_labeled = dateTicks(chart, m_units.labels);
            if (m_units.labels < Day)
                m_units.ticks = std::max(DateUnit{m_units.labels + 1}, OneYear);
        }
        if (m_labeled.size() < FEWEST)
            nameMore();
    }

    int longestLabel() const;
    void draw(HDC dc, AxisPass pass) const;

private:
    bool isUpright() const { return m_chart.m_nPointLabelOrientation != LabelTurn::Automatic; }
    /// Hours that say nothing of their day are for those who see little else.
    void preferDays();
    /// Those of a smaller unit join them where there is room.
    void nameMore();
    bool areTooMany() const;
    /// All labels do, or one of so many, when they are written a little smaller.
    bool haveRoom(int each = 1) const;
    DateUnit toldBy(const DateTick& tick) const;
    /// A month among days or weeks, a year among months
    bool beginsLonger(const DateTick& tick) const;
    std::string textOf(const DateTick& tick) const
    {
        return m_texts.at(toldBy(tick), tick.date, true, tick.beginsYear);
    }
    std::vector<AxisMark> marks() const;
    std::vector<std::string> texts(AxisPass pass) const;

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const DateTexts m_texts;
    DateTickUnits m_units;
    std::vector<DateTick> m_labeled;
};

void DateScale::preferDays()
{
    if (!m_chart.nXTradingHoursOnly && m_units.labels > HalfDay)
        return;
    std::vector<DateTick> days = dateTicks(m_chart, Day);
    if (days.size() < FEWEST)
        return;
    m_units.labels = Day;
    m_labeled = std::move(days);
}

void DateScale::nameMore()
{
    constexpr int MOST_SMALLER = 3;
    const DateUnit chosen = m_units.labels;
    const int smallest = std::min<int>(chosen + MOST_SMALLER, OneSecond);
    const std::vector<DateTick> few = m_labeled;
    std::vector<DateTick> all = few;
    while (all.size() < FEWEST && m_units.labels < smallest) {
        m_units.labels = DateUnit{m_units.labels + 1};
        all = dateTicks(m_chart, m_units.labels);
    }
    // Days are counted from the beginning of a month, whose name must not go.
    const auto month = std::ranges::find(all, 1, [](const DateTick& tick) { return tick.date.day; });
    const int first = m_units.labels == Day && month != all.end() ? month->number : 0;
    for (const int each : {1, 2, 4}) {
        m_labeled.clear();
        std::ranges::copy_if(all, std::back_inserter(m_labeled),
            [&](const DateTick& tick) { return (tick.number - first) % each == 0; });
        if (m_labeled.size() >= FEWEST && haveRoom())
            return;
        if (m_chart.nXTradingHoursOnly && m_units.labels > Day)
            break;
    }
    m_units.labels = chosen;
    m_labeled = few;
}

bool DateScale::areTooMany() const
{
    // Where some times of day had to be left out, the others would look like uneven steps.
    if (m_units.labels > Day)
        return !haveRoom();
    if (!m_chart.nXTradingHoursOnly || m_units.labels == TwentyYears)
        return false;
    // Where nights take no room there are more dates than usual if they need no small letters. Of others
    // every second may go.
    const bool someMayGo = isUpright() || m_units.labels <= m_units.usual;
    return !haveRoom(someMayGo ? 2 : 1);
}

bool DateScale::haveRoom(int each) const
{
    constexpr double SMALLEST = 0.85;
    const SIZE cell = labelCell(m_chart);
    const bool upright = isUpright();
    const auto half = [&](const DateTick& tick) {
        return SMALLEST / 2 * (upright ? cell.cy : measureLabel(m_chart, cell, textOf(tick)) + cell.cx);
    };
    return std::ranges::adjacent_find(m_labeled, [&](const DateTick& a, const DateTick& b) {
        return (b.distance - a.distance) * each < half(a) + half(b);
    }) == m_labeled.end();
}

/// Days and weeks that begin a month tell its name, and so does whatever begins a year.
DateUnit DateScale::toldBy(const DateTick& tick) const
{
    const DVDATE shown = daylightTime(m_chart, tick.date).value_or(tick.date);
    const int firstDays = m_units.labels == Week ? 7 : m_units.labels == Day ? 1 : 0;
    const bool beginsMonth = (tick.beginsYear && m_units.labels > OneYear) || shown.day <= firstDays;
    return beginsMonth ? Month : m_units.labels;
}

bool DateScale::beginsLonger(const DateTick& tick) const
{
    return tick.beginsYear || (m_units.labels > Month ? toldBy(tick) == Month
                                                      : m_units.labels > OneYear && tick.date.month == 1);
}

int DateScale::longestLabel() const
{
    int longest = 0;
    for (const std::string& text : texts(AxisPass::Labels))
        longest = std::max(longest, measureLabel(m_chart, labelCell(m_chart), text));
    return longest;
}

/// The labeled ones first.
std::vector<AxisMark> DateScale::marks() const
{
    std::vector<AxisMark> marks;
    // They are counted from the longer units, whose names must not go.
    const auto first =
        std::ranges::find_if(m_labeled, [this](const DateTick& tick) { return beginsLonger(tick); });
    double order = first == m_labeled.end() ? 0 : static_cast<double>(m_labeled.begin() - first);
    for (const DateTick& tick : m_labeled) {
        const bool isLonger = beginsLonger(tick);
        order = isLonger ? 0 : order;
        marks.push_back({tick.distance, tick.serial, true, true, order++, {}, isLonger});
    }
    for (const DateTick& tick : dateTicks(m_chart, m_units.ticks))
        if (std::ranges::none_of(m_labeled,
                [&](const DateTick& labeled) { return std::abs(labeled.distance - tick.distance) < 1; }))
            marks.push_back({tick.distance, tick.serial, false, false});
    return marks;
}

std::vector<std::string> DateScale::texts(AxisPass pass) const
{
    std::vector<std::string> texts;
    for (const DateTick& tick : m_labeled) {
        texts.push_back(textOf(tick));
        if (m_chart.nXLabelsOffered && pass != AxisPass::Grid)
            m_canvas.OfferLabel(BOTTOM_X_AXIS, 0, tick.serial, texts.back());
    }
    return texts;
}

void DateScale::draw(HDC dc, AxisPass pass) const
{
    const std::vector<AxisMark> all = marks();
    const std::vector<std::string> written = texts(pass);
    const auto labels = [&](const AxisMark& mark) {
        return PowerLabel{"", written[static_cast<std::size_t>(&mark - all.data())], "", ""};
    };
    const SIZE cell = labelCell(m_chart);
    AxisLook look = dateAxisLook(m_chart, cell, isUpright());
    look.bLabelsShrink = look.bLabelsGrow = !isUpright();
    // Times of day have room, and years, all as long as each other, stay at even steps by themselves.
    look.bEvenSteps = m_units.labels > OneYear && m_units.labels <= Day;
    const bool atTop = look.edge == Edge::Top;
    look.nMinorTicks = atTop ? m_chart.nTopEdgeTicks : m_chart.nBottomEdgeTicks;
    look.bInnerTicks = look.nMinorTicks != MinorTicks::None;
    if (m_chart.nAxisHotSpots && pass != AxisPass::Labels)
        look.axisSpot = {SpotKind::XAxis, atTop ? 1 : 0};
    if (m_chart.nXLabelHotSpots)
        look.labelSpot = {atTop ? SpotKind::TopLabel : SpotKind::BottomLabel};
    AxisPainter(m_chart, m_canvas, dc, look).draw(pass, all, labels);
    if (pass != AxisPass::Grid && hasDateContext(m_chart) && !m_labeled.empty() &&
        m_labeled.front().serial >= 1)
        drawDateContext(m_chart, m_canvas, dc, cell, m_units.labels, m_labeled.front().date, written.front());
}

} // namespace

int SGraph::LongestDateLabel(Canvas& host) const
{
    return DateScale(*this, host).longestLabel();
}

void SGraph::DrawDateAxis(AxisPass pass, Canvas& onto) const
{
    const HDC dc = onto.target(m_bCurGridInFront ? Layer::Front : Layer::Data);
    if (dc != 0 && xAxis.dMin >= 0)
        DateScale(*this, onto).draw(dc, pass);
}
