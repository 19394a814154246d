#include "xy/decor/AxisPainter.h"

#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/scales/AxisTicks.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace {

/// Label values that hot spots refer to
constexpr std::size_t MOST_LABEL_SPOTS = 200;

/// Styles of the grid: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel.
int lineTypeOf(int style)
{
    switch (style) {
    case 1:
        return LINE_THICK;
    case 2:
        return PS_DOT;
    case 3:
        return PS_DASH;
    case 4:
        return PS_SOLID;
    default:
        return LINE_THIN;
    }
}

/// Ticks are too short for a pattern.
int tickTypeOf(int style)
{
    return style >= 2 && style <= 4 ? PS_SOLID : lineTypeOf(style);
}

/// The marks whose grid lines leave the data between them visible, main marks first.
std::vector<AxisMark> apartFromEachOther(const std::vector<AxisMark>& marks)
{
    std::vector<AxisMark> chosen;
    std::set<double> places;
    for (const bool major : {true, false})
        for (const AxisMark& mark : marks) {
            const double least = major ? 3 : 1.5;
            const auto next = places.upper_bound(mark.dDistance - least);
            if (mark.bMajor != major || (next != places.end() && *next < mark.dDistance + least))
                continue;
            places.insert(mark.dDistance);
            chosen.push_back(mark);
        }
    return chosen;
}

} // namespace

void selectGridPen(BaseGrph& chart, HDC dc, bool major, bool gridLine)
{
    const int style = major || !chart.nTickLineStyle ? chart.nGridLineStyle : chart.nTickLineStyle;
    const COLORREF color = major || chart.nTickColor == 1 ? chart.dwCurGraphForeColor : chart.nTickColor;
    chart.gdi.SelectCachedPen(dc, gridLine ? lineTypeOf(style) : tickTypeOf(style), 0, color);
}

std::vector<AxisMark> marksOf(const BaseGrph& chart, const AxisScale& scale)
{
    std::vector<AxisMark> marks;
    if (!scale.bLog) {
        for (const AxisTick& tick : AxisTicks(scale, chart.nStepsFromMinimum != 0))
            marks.push_back({tick.dDistance, tick.dValue, tick.bLabeled, tick.bLabeled});
        return marks;
    }
    const LogTicks ticks(scale);
    const bool allShown = ticks.decades() < chart.nLogMinorTickDecades;
    for (const LogTick& tick : ticks)
        if (allShown || tick.bPowerOfTen || tick.bLabeled)
            marks.push_back({(tick.dPosition - scale.dMin) * scale.dPixelsPerUnit, tick.value(), tick.bMajor,
                tick.bLabeled, tick});
    return marks;
}

std::vector<AxisMark> pointMarks(const BaseGrph& chart)
{
    std::vector<AxisMark> marks;
    for (const int number : LabeledPoints(chart))
        marks.push_back({(number - chart.xAxis.dMin) * chart.xAxis.dPixelsPerUnit,
            static_cast<double>(number), true, true});
    return marks;
}

LabelSource labelsFrom(const LabelText& texts, const AxisScale& scale)
{
    if (scale.bLog)
        return [&texts](const AxisMark& mark) { return texts.at(mark.logTick); };
    return [&texts](const AxisMark& mark) { return PowerLabel{"", texts.at(mark.dValue), "", ""}; };
}

SIZE CellForLabels(BaseGrph& chart, const std::vector<AxisMark>& marks, const LabelSource& labels)
{
    constexpr double SMALLEST = 0.7;
    const SIZE cell = ScaledCell(chart, chart.fLabelTextScale);
    double size = 1;
    double lastPlace = 0;
    int lastWidth = -1;
    for (const AxisMark& mark : marks) {
        if (!mark.bLabeled)
            continue;
        const int width = MeasureLabel(chart, cell, labels(mark).szNumber);
        if (lastWidth >= 0)
            size = std::min(size, (mark.dDistance - lastPlace) / ((lastWidth + width) / 2.0 + cell.cx));
        lastPlace = mark.dDistance;
        lastWidth = width;
    }
    return size < 1 ? CellOfHeight(cell.cy * std::max(SMALLEST, size)) : cell;
}

void AxisPainter::draw(AxisPass pass, const std::vector<AxisMark>& marks, const LabelSource& labels)
{
    const GdiStep step(m_chart.gdi);
    SetBkMode(m_dc, TRANSPARENT);
    if (pass != AxisPass::Labels) {
        addAxisSpot();
        for (const AxisMark& mark : apartFromEachOther(marks))
            drawGridLine(mark);
    }
    if (m_look.bOwnLine && pass != AxisPass::Grid)
        drawOwnLine();
    for (const AxisMark& mark : marks)
        drawTick(mark, pass);
    if (m_look.bLabels && pass != AxisPass::Grid)
        drawLabels(marks, labels);
}

int AxisPainter::place(const AxisMark& mark) const
{
    // Farther away there is no canvas, whatever steps a host sets.
    constexpr double FAR = 1e6;
    const int distance = ToInt(std::clamp(std::floor(mark.dDistance + 0.5), -FAR, FAR));
    return m_look.nStart < m_look.nEnd ? m_look.nStart + distance : m_look.nStart - distance;
}

/// The frame of the plotting area runs there.
bool AxisPainter::isAtEnd(const AxisMark& mark) const
{
    constexpr int NEAR = 2;
    const int along = place(mark);
    const RECT& area = m_chart.rcGraphArea;
    const int first = isUpright() ? area.top : area.left;
    const int last = isUpright() ? area.bottom : area.right;
    return along < first + NEAR || along > last - NEAR;
}

void AxisPainter::selectPen(const AxisMark& mark, bool gridLine)
{
    selectGridPen(m_chart, m_dc, mark.bMajor, gridLine);
}

void AxisPainter::stroke(int along, int from, int to)
{
    if (isUpright()) {
        MoveTo(m_dc, from, along);
        LineTo(m_dc, to, along);
    } else {
        m_chart.DrawBrokenVLine(m_dc, along, from, to);
    }
}

void AxisPainter::drawOwnLine()
{
    selectPen({}, false);
    if (isUpright()) {
        MoveTo(m_dc, m_look.nLine, m_look.nStart);
        LineTo(m_dc, m_look.nLine, m_look.nEnd);
    } else {
        MoveTo(m_dc, m_look.nStart, m_look.nLine);
        LineTo(m_dc, m_look.nEnd, m_look.nLine);
    }
}

void AxisPainter::drawGridLine(const AxisMark& mark)
{
    if (!(mark.bMajor ? m_look.bGridLines : m_look.bMinorGridLines) || isAtEnd(mark))
        return;
    selectPen(mark, true);
    stroke(place(mark), m_look.nLine, m_look.nFarEdge);
}

void AxisPainter::drawTick(const AxisMark& mark, AxisPass pass)
{
    if (!mark.bMajor && m_look.nMinorTicks == 2)
        return;
    selectPen(mark, false);
    const int along = place(mark);
    const int length = mark.bMajor ? m_look.nTickLength : (m_look.nTickLength + 1) / 2;
    const bool hasGridLine = mark.bMajor ? m_look.bGridLines : m_look.bMinorGridLines;
    if (pass != AxisPass::Labels && m_look.bInnerTicks && m_look.nMinorTicks == 0 && !hasGridLine &&
        !isAtEnd(mark))
        stroke(along, m_look.nLine, m_look.nLine - outward() * length);
    const bool reachesOut = mark.bMajor || m_look.nMinorTicks == 1;
    if (pass != AxisPass::Grid && m_look.bOuterTicks && reachesOut)
        stroke(along, m_look.nLine, m_look.nLine + outward() * (length + m_look.nShadow));
}

RECT AxisPainter::labelBox(const AxisMark& mark, SIZE size) const
{
    const int along = place(mark);
    const int line = m_look.nLine;
    const int distance = m_look.nLabelDistance;
    const bool before = (outward() < 0) != m_look.bLabelsInside;
    POINT corner;
    if (isUpright())
        corner = {before ? line - distance - size.cx : line + distance, along - size.cy / 2};
    else
        corner = {along - size.cx / 2, before ? line - distance - size.cy : line + distance};
    if (m_look.labelBounds) {
        const RECT& bounds = *m_look.labelBounds;
        int& place = isUpright() ? corner.y : corner.x;
        const int first = isUpright() ? bounds.top : bounds.left;
        const int end = isUpright() ? bounds.bottom - size.cy : bounds.right - size.cx;
        place = std::max(std::min(place, end), first);
    }
    return {corner.x, corner.y, corner.x + size.cx, corner.y + size.cy};
}

void AxisPainter::drawLabels(const std::vector<AxisMark>& marks, const LabelSource& labels)
{
    const LabelWriter writer(m_chart, m_dc, m_look.labelCell, m_look.reading);
    SetBkColor(m_dc, m_chart.dwCurDeskBackColor);
    const bool level = m_look.reading == Reading::Level;
    // The cell of a font is higher than its digits.
    const int air = m_look.labelCell.cy / 8;
    std::vector<RECT> taken;
    const auto draw = [&](const AxisMark& mark) {
        const PowerLabel label = labels(mark);
        const RECT box = labelBox(mark, writer.sizeOf(label));
        const RECT letters = level ? RECT{box.left - air, box.top + air, box.right + air, box.bottom - air}
                                   : RECT{box.left + air, box.top - air, box.right - air, box.bottom + air};
        if (std::any_of(taken.begin(), taken.end(),
                [&](const RECT& other) { return IntersectRect(nullptr, other, letters); }))
            return;
        taken.push_back(letters);
        writer.write(label, {box.left, box.top}, m_look.labelColor);
        addLabelSpot(mark, box);
    };
    // Where not all labels have room, those of the main marks stay.
    for (const bool major : {true, false})
        for (const AxisMark& mark : marks)
            if (mark.bLabeled && mark.bMajor == major)
                draw(mark);
}

void AxisPainter::addAxisSpot()
{
    const AxisLook::Spot& spot = m_look.axisSpot;
    if (spot.kind == 0)
        return;
    const int first = std::min(m_look.nStart, m_look.nEnd);
    const int last = std::max(m_look.nStart, m_look.nEnd);
    const int half = isUpright() ? m_chart.nTextWidth : m_chart.nTextHeight / 2;
    const int line = m_look.nLine;
    const RECT rect = isUpright() ? RECT{line - half, first, line + half, last}
                                  : RECT{first, line - half, last, line + half};
    m_chart.hsAxisLabels.Add(
        {rect.left, rect.top, rect.right, rect.bottom, spot.kind, spot.first, spot.second});
}

void AxisPainter::addLabelSpot(const AxisMark& mark, const RECT& box)
{
    std::vector<double>& values = m_chart.dGridLabelValues;
    if (m_look.labelSpot.kind == 0 || values.size() >= MOST_LABEL_SPOTS)
        return;
    m_chart.hsTitles.Add({box.left, box.top, box.right, box.bottom, m_look.labelSpot.kind,
        m_look.labelSpot.first, static_cast<int>(values.size())});
    values.push_back(mark.dValue * m_look.dReportedFactor);
}
