#include "base/Scope.h"
#include "kinds/graph/DateMarks.h"
#include "kinds/graph/Graph.h"
#include "xy/decor/DateAxisLook.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"

#include <algorithm>

namespace {

constexpr int X_AXIS_SPOT = 18;
constexpr int LABEL_SPOT = 21;
constexpr int BOTTOM_X_AXIS = 2;

constexpr int WITH_CAPTIONS = 2;

bool showsLabels(int displayMode)
{
    return displayMode == 0 || displayMode == 2;
}

/// Labels of the points, captions of larger units at the top of the plotting area, and what both leave open.
class DateAxis {
public:
    explicit DateAxis(BaseGrph& chart)
        : m_chart(chart),
          m_cell(ScaledCell(chart, chart.fLabelTextScale)),
          // Six characters with the room between two labels
          m_character{std::max(MeasureLabel(chart, m_cell, "30 Wed") / 5, 1), m_cell.cy},
          m_steps(chart, m_character, chart.bPointLabelsVertical != 0),
          m_marks(chart, m_steps)
    {}

    bool hasDates() const { return m_marks.firstDate().has_value(); }
    int longestLabel() const;
    void draw(HDC dc, AxisPass pass);

private:
    /// Of what begins at x
    struct Caption {
        int x;
        DVDATE date;
        bool beginsMonth;
    };
    std::vector<Caption> captions() const;

    std::string labelOf(const DateMark& mark) const;
    std::string captionOf(const DVDATE& date, DateUnit unit, bool first, bool withMonth) const;

    AxisLook look(AxisPass pass) const;
    int captionTop() const { return m_chart.rcGraphArea.top + m_chart.nTextHeight / 4; }
    void drawCaptionLines(HDC dc) const;
    void drawCaptions(HDC dc) const;
    void drawContext(HDC dc) const;

    BaseGrph& m_chart;
    SIZE m_cell;
    SIZE m_character;
    DateSteps m_steps;
    DateMarks m_marks;
};

std::string DateAxis::labelOf(const DateMark& mark) const
{
    std::string text =
        m_chart.FormatDateTimeText(*mark.label, mark.date, m_chart.nXDateLabelLayout != WITH_CAPTIONS);
    if (m_chart.nXLabelsOffered)
        m_chart.OfferLabel(BOTTOM_X_AXIS, 0, mark.serial, text);
    return text;
}

int DateAxis::longestLabel() const
{
    int longest = 0;
    for (const DateMark& mark : m_marks)
        if (mark.label)
            longest = std::max(longest, MeasureLabel(m_chart, m_cell, labelOf(mark)));
    return longest;
}

AxisLook DateAxis::look(AxisPass pass) const
{
    AxisLook look = DateAxisLook(m_chart, m_cell, m_chart.bPointLabelsVertical != 0);
    // Only the lines that part the captions run between them.
    if (m_chart.nXDateLabelLayout == WITH_CAPTIONS && look.bLabels)
        look.nFarEdge = captionTop() + m_cell.cy;
    look.nMinorTicks = 1;
    if (m_chart.nAxisHotSpots && pass != AxisPass::Labels)
        look.axisSpot = {X_AXIS_SPOT};
    if (m_chart.nPointLabelHotSpots)
        look.labelSpot = {LABEL_SPOT};
    return look;
}

void DateAxis::draw(HDC dc, AxisPass pass)
{
    const AxisScale& scale = m_chart.xAxis;
    std::vector<AxisMark> marks;
    std::vector<std::string> texts;
    for (const DateMark& mark : m_marks) {
        AxisMark& next = marks.emplace_back();
        next.dDistance = (mark.number - scale.dMin) * scale.dPixelsPerUnit;
        next.dValue = mark.serial;
        next.bMajor = mark.hasLine;
        next.bLabeled = mark.label.has_value();
        const bool isWritten = next.bLabeled && pass != AxisPass::Grid && showsLabels(m_chart.nXDisplayMode);
        texts.push_back(isWritten ? labelOf(mark) : "");
    }
    const auto labels = [&](const AxisMark& mark) {
        return PowerLabel{"", texts[static_cast<std::size_t>(&mark - marks.data())], "", ""};
    };
    const AxisLook axis = look(pass);
    AxisPainter(m_chart, dc, axis).draw(pass, marks, labels);
    if (pass != AxisPass::Labels && m_chart.nXDateLabelLayout == WITH_CAPTIONS) {
        drawCaptionLines(dc);
        if (axis.bLabels)
            drawCaptions(dc);
    }
    if (pass != AxisPass::Grid && HasDateContext(m_chart))
        drawContext(dc);
}

/// They part the captions, also in a graph without grid lines.
void DateAxis::drawCaptionLines(HDC dc) const
{
    std::vector<AxisMark> marks;
    for (const DateMark& mark : m_marks)
        if (mark.caption)
            marks.push_back({(mark.number - m_chart.xAxis.dMin) * m_chart.xAxis.dPixelsPerUnit});
    AxisLook lines = look(AxisPass::Labels);
    lines.nFarEdge = m_chart.rcGraphArea.top;
    lines.bGridLines = true;
    lines.bLabels = lines.bOuterTicks = false;
    AxisPainter(m_chart, dc, lines).draw(AxisPass::Grid, marks, {});
}

/// The first caption tells the whole date, the others what is new.
std::string DateAxis::captionOf(const DVDATE& date, DateUnit unit, bool first, bool withMonth) const
{
    if (unit == OneYear)
        return m_chart.FormatDateTimeText(OneYear, date, true);
    const bool withYear = first || (date.month == 1 && (withMonth || unit == Month));
    const std::string year = withYear ? YearText(m_chart, date) : "";
    if (unit == Month)
        return JoinTexts({m_chart.FormatDateTimeText(Month, date, false), year});
    return JoinTexts({m_chart.FormatDateTimeText(Day, date, true),
        first || withMonth ? MonthText(m_chart, date) : "", year});
}

std::vector<DateAxis::Caption> DateAxis::captions() const
{
    const AxisScale& scale = m_chart.xAxis;
    const int left = m_chart.rcGraphArea.left;
    // What lies before the first boundary has a name, too.
    std::vector<Caption> captions = {{left, *m_marks.firstDate(), false}};
    for (const DateMark& mark : m_marks)
        if (mark.caption)
            captions.push_back({left + ToInt((mark.number - scale.dMin) * scale.dPixelsPerUnit + 0.5),
                mark.date, mark.beginsMonth});
    return captions;
}

void DateAxis::drawCaptions(HDC dc) const
{
    const TextWriter writer(m_chart, dc, m_cell);
    const int gap = m_character.cx / 2 + 1;
    const DateUnit unit = m_steps.unit() > Day ? Day : m_steps.unit() > Month ? Month : OneYear;
    // No grid line crosses a caption, unless its background cannot be painted again.
    const bool isPlain = hasPlainBackground(m_chart, FIRST_POSITION);
    const HBRUSH paper = CreateSolidBrush(m_chart.dwCurGraphBackColor);

    const std::vector<Caption> all = captions();
    bool first = true;
    for (std::size_t i = 0; i < all.size(); ++i) {
        const int end = i + 1 < all.size() ? all[i + 1].x : m_chart.rcGraphArea.right;
        const std::string text = captionOf(all[i].date, unit, first, all[i].beginsMonth);
        const int left = all[i].x + gap;
        const int right = left + writer.sizeOf(text).cx;
        if (right > end)
            continue;
        if (isPlain)
            FillRect(dc, {left, captionTop(), right, captionTop() + m_cell.cy}, paper);
        writer.write(text, {left, captionTop()}, m_chart.dwCurGraphForeColor);
        first = false;
    }
    DeleteObject(paper);
}

void DateAxis::drawContext(HDC dc) const
{
    const auto first = std::find_if(
        m_marks.begin(), m_marks.end(), [](const DateMark& mark) { return mark.label.has_value(); });
    if (first != m_marks.end())
        DrawDateContext(m_chart, dc, m_cell, first->date, first->label);
    else
        DrawDateContext(m_chart, dc, m_cell, *m_marks.firstDate(), {});
}

} // namespace

int Graph::DrawDateTimeAxisLabels(AxisPass pass, bool measuring)
{
    // Short hours leave more room for labels.
    const Substituted twelveHours{objectIntl.iTime, 0};
    LowerDayHalves(*this);
    DateAxis axis(*this);
    if (measuring)
        return axis.longestLabel();
    const HDC dc = target(m_bCurGridInFront ? Layer::Front : Layer::Data);
    if (pass != AxisPass::Grid)
        hsShapes.RemoveAll();
    if (dc == 0 || !axis.hasDates())
        return 0;
    axis.draw(dc, pass);
    return 1;
}
