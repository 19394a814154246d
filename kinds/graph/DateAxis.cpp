/*
 * Draws the x axis of a graph whose points are dates: ticks, grid lines, labels, captions for
 * larger units and the part of the date that the points share. Building the axis object does the
 * planning: it measures labels, picks the finest unit that has room, then collects the marks.
 * Drawing turns those marks into positions and texts for the general axis painter and adds
 * captions and context afterwards, depending on the pass. The graph also builds such an object
 * merely to learn the length of its longest label. Nothing may be drawn unless some point in view
 * has a date.
 */
#include "base/Scope.h"
#include "kinds/graph/DateMarks.h"
#include "kinds/graph/Graph.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/DateAxisLook.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

namespace {

constexpr int BOTTOM_X_AXIS = 2;

/// Labels are written that much smaller before they name a longer unit.
constexpr double SMALLEST = 0.8;

/// Labels of the points, captions where larger units begin at the top of the plotting area, and what both
/// leave open.
class DateAxis {
public:
    // The order of the members matters. The measuring function is called while m_steps is being
    // built and reads m_chart and m_cell, so both must exist by then, and m_marks needs the
    // finished steps.
    DateAxis(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_texts(DateTexts::OfAxis(chart)),
          m_cell(labelCell(chart)),
          m_steps(chart,
              [this](const std::string& label) {
                  // Vertical labels take the height of a line along the axis, whatever their text.
                  // Others take their width and one character as distance, scaled down: a width of
                  // 50 with a character of 6 counts as 0.8 * 56, about 45 pixels.
                  return m_chart.bPointLabelsVertical
                             ? m_cell.cy
                             : ToInt(SMALLEST * (measureLabel(m_chart, m_cell, label) + m_cell.cx));
              }),
          m_marks(chart, m_steps)
    {}

    bool hasDates() const { return m_marks.firstDate().has_value(); }
    int longestLabel() const;
    void draw(HDC dc, AxisPass pass) const;

private:
    std::string labelOf(const DateMark& mark) const;
    std::string captionOf(const DateMark& mark, bool first) const;
    /// The parts of the date that all points have in common, as far as the caption does not tell them.
    std::string withContext(std::string caption, const DateMark* mark) const;

    AxisLook look(AxisPass pass) const;
    void drawCaptionLines(HDC dc) const;
    void drawCaptions(HDC dc) const;
    void drawContext(HDC dc, const std::string& firstLabel) const;

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const DateTexts m_texts;
    SIZE m_cell;
    DateSteps m_steps;
    DateMarks m_marks;
};

// The mark must have a label. Measuring comes through here as well as drawing, so a label can be
// offered more than once.
std::string DateAxis::labelOf(const DateMark& mark) const
{
    std::string text = m_texts.at(*mark.label, mark.date, !hasDateCaptions(m_chart), mark.beginsYear);
    if (m_chart.nXLabelsOffered)
        m_canvas.OfferLabel(BOTTOM_X_AXIS, 0, mark.serial, text);
    return text;
}

// Marks that are lines or captions alone do not count, and without any label the result is 0.
int DateAxis::longestLabel() const
{
    int longest = 0;
    for (const DateMark& mark : m_marks)
        if (mark.label)
            longest = std::max(longest, measureLabel(m_chart, m_cell, labelOf(mark)));
    return longest;
}

AxisLook DateAxis::look(AxisPass pass) const
{
    AxisLook look = dateAxisLook(m_chart, m_cell, m_chart.bPointLabelsVertical != 0);
    // Only the lines that part the captions run between them.
    if (hasDateCaptions(m_chart) && look.bLabels)
        look.nFarEdge = dateCaptionRow(m_chart).bottom;
    // Inward ticks stay as they are; each other choice, also that of no ticks, becomes outward.
    look.nMinorTicks =
        m_chart.nBottomEdgeTicks == MinorTicks::Inward ? MinorTicks::Inward : MinorTicks::Outward;
    look.bMinorTicksCross = true;
    look.bLabelsShrink = !m_chart.bPointLabelsVertical;
    // A pass for labels alone leaves the spot of the axis out, so that drawing grid and labels in
    // separate passes does not add it twice.
    if (m_chart.nAxisHotSpots && pass != AxisPass::Labels)
        look.axisSpot = {SpotKind::XAxis};
    if (m_chart.nPointLabelHotSpots)
        look.labelSpot = {SpotKind::BottomLabel};
    return look;
}

void DateAxis::draw(HDC dc, AxisPass pass) const
{
    const AxisScale& scale = m_chart.xAxis;
    // Both lists get one entry per mark, in the same order, since the text of a mark is found by
    // its index.
    std::vector<AxisMark> marks;
    std::vector<std::string> texts;
    for (const DateMark& mark : m_marks) {
        AxisMark& next = marks.emplace_back();
        next.dDistance = (mark.number - scale.dMin) * scale.dPixelsPerUnit;
        next.dValue = mark.serial;
        next.bMajor = mark.hasLine;
        next.bLabeled = mark.label.has_value();
        next.bLabelFirst = mark.beginsYear;
        // In the grid pass, or when labels have no height or are switched off, the text stays
        // empty. labelOf is then not called, so nothing is offered to the host either.
        const bool isWritten = next.bLabeled && m_cell.cy > 0 && pass != AxisPass::Grid &&
                               AxisDisplay::hasLabels(m_chart.nXDisplayMode);
        texts.push_back(isWritten ? labelOf(mark) : "");
    }
    const auto labels = [&](const AxisMark& mark) {
        // The index comes from the address of the mark, so the painter must pass on the elements
        // of this very list and not copies.
        return PowerLabel{"", texts[static_cast<std::size_t>(&mark - marks.data())], "", ""};
    };
    const AxisLook axis = look(pass);
    AxisPainter(m_chart, m_canvas, dc, axis).draw(pass, marks, labels);
    // Lines come before captions, because a caption may paint its background over them.
    if (pass != AxisPass::Labels && hasDateCaptions(m_chart)) {
        drawCaptionLines(dc);
        if (axis.bLabels)
            drawCaptions(dc);
    }
    if (pass != AxisPass::Grid && hasDateContext(m_chart)) {
        // The context gets the first label that is really written, or an empty text if there is
        // none.
        const auto first =
            std::find_if(texts.begin(), texts.end(), [](const std::string& text) { return !text.empty(); });
        drawContext(dc, first != texts.end() ? *first : "");
    }
}

/// They lead to the captions, also in a graph without grid lines.
void DateAxis::drawCaptionLines(HDC dc) const
{
    std::vector<AxisMark> marks;
    for (const DateMark& mark : m_marks)
        if (mark.caption)
            marks.push_back({(mark.number - m_chart.xAxis.dMin) * m_chart.xAxis.dPixelsPerUnit});
    // The look of the labels pass carries no spot for the axis, which the painter has already been
    // given in draw. Labels are switched off below, as no function for their texts is passed.
    AxisLook lines = look(AxisPass::Labels);
    lines.bGridLines = true;
    lines.bLabels = lines.bOuterTicks = false;
    AxisPainter(m_chart, m_canvas, dc, lines).draw(AxisPass::Grid, marks, {});
}

std::string DateAxis::withContext(std::string caption, const DateMark* mark) const
{
    // Needs a date in view, which DrawDateAxis checks before it draws. Each of the three flags
    // includes the one before, so the 5th of two different months is not the same day.
    const DVDATE& first = *m_marks.firstDate();
    const DVDATE& last = *m_marks.lastDate();
    const bool sameYear = first.year == last.year;
    const bool sameMonth = sameYear && first.month == last.month;
    const bool sameDay = sameMonth && first.day == last.day;
    const bool beginsMonth = mark && mark->beginsMonth;
    const auto add = [&](const std::string& part) {
        if (caption.find(part) == std::string::npos)
            caption = joinTexts({caption, part});
    };
    if (sameDay && m_chart.nXWeekdayLabelForm != WeekdayForm::LetterAlone)
        add(FormatInt(first.day));
    if (sameMonth || beginsMonth)
        add(m_texts.month(beginsMonth ? mark->date : first));
    // Days of several months get their year where a month begins.
    const bool isDay = mark && *mark->caption >= Day;
    // For points from 28 April to 5 May of one year with captions for days, the first caption gets
    // neither month nor year; the one that begins May gets both. Without a mark the year is added
    // whenever all points share it.
    if (sameYear && (sameMonth || beginsMonth || !isDay))
        add(m_texts.year(first));
    return caption;
}

std::string DateAxis::captionOf(const DateMark& mark, bool first) const
{
    // Context goes to the first caption and to those where a month begins; repeating it in the
    // others would take up room.
    std::string caption = m_texts.at(*mark.caption, mark.date, true, mark.beginsYear);
    return first || mark.beginsMonth ? withContext(std::move(caption), &mark) : caption;
}

/// Above their lines, or inside the plotting area beside its edge.
void DateAxis::drawCaptions(HDC dc) const
{
    const TextWriter writer(m_chart, m_canvas, dc, m_cell);
    const RECT& area = m_chart.rcGraphArea;
    const int gap = m_chart.nTextWidth / 4;
    // No grid line crosses a caption, unless its background cannot be painted again.
    const bool isPlain = hasPlainBackground(m_chart, FIRST_POSITION);
    const HBRUSH paper = CreateSolidBrush(m_chart.dwCurGraphBackColor);
    const RECT row = dateCaptionRow(m_chart);
    int end = area.left;
    const auto write = [&](const std::string& text, int middle) {
        const int width = writer.sizeOf(text).cx;
        // Centers the text and then pushes it inside the area. The left limit is applied last, so
        // a text wider than the area starts at the left gap.
        const int left = std::max(std::min(middle - width / 2, area.right - gap - width), area.left + gap);
        if (text.empty() || left < end)
            return;
        // The next caption must start one character after this one. A caption at 100 with a width
        // of 60 and a character of 8 sets the end to 168, so that one at 150 is dropped; a dropped
        // one does not move the end.
        end = left + width + m_cell.cx;
        if (isPlain)
            FillRect(dc, {left, row.top, left + width, row.bottom}, paper);
        writer.write(text, {left, row.top}, m_chart.dwCurGraphForeColor);
    };
    bool first = true;
    for (const DateMark& mark : m_marks) {
        if (!mark.caption)
            continue;
        write(captionOf(mark, first),
            area.left + ToInt((mark.number - m_chart.xAxis.dMin) * m_chart.xAxis.dPixelsPerUnit + 0.5));
        first = false;
    }
    // No larger unit begins in view, so what all points share is written alone, pushed to the left
    // gap.
    if (first)
        write(withContext("", nullptr), area.left);
    DeleteObject(paper);
}

void DateAxis::drawContext(HDC dc, const std::string& firstLabel) const
{
    // The date comes from the first mark with a label, even if its text was not written, and
    // otherwise from the first point that has a date.
    const auto first = std::find_if(
        m_marks.begin(), m_marks.end(), [](const DateMark& mark) { return mark.label.has_value(); });
    drawDateContext(m_chart, m_canvas, dc, m_cell, m_steps.unit(),
        first != m_marks.end() ? first->date : *m_marks.firstDate(), firstLabel);
}

} // namespace

int Graph::LongestDateLabel(Canvas& host) const
{
    return DateAxis(*this, host).longestLabel();
}

void Graph::DrawDateAxis(AxisPass pass, Canvas& onto) const
{
    // The axis goes to the front layer together with a grid that lies in front of the data.
    const HDC dc = onto.target(m_bCurGridInFront ? Layer::Front : Layer::Data);
    const DateAxis axis(*this, onto);
    if (dc != 0 && axis.hasDates())
        axis.draw(dc, pass);
}
