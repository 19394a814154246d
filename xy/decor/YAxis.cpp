/*
 * Draws the left or right y axis of a band with the separator below it, and tells whether the
 * labels of different y axes would overlap. A short-lived YAxis object picks the settings and
 * scale of its side, and its look() turns them into the AxisLook that both drawing and measuring
 * start from. Drawing passes that look on to AxisPainter, while labelBoxes() only computes
 * rectangles from it. A separator with ticks goes through drawXAxis, which paints the x axis ticks
 * along the border.
 */
#include "xy/core/AxisChoices.h"
#include "xy/decor/AxisPainter.h"
#include "xy/decor/DateAxisLook.h"
#include "xy/decor/Decor.h"
#include "xy/layout/BandTables.h"
#include "xy/layout/LabelFont.h"

#include <algorithm>

namespace {

/// The left or right y axis at one position, as settings and layout have it.
class YAxis {
public:
    YAxis(const BaseGrph& chart, AxisPosition position, AxisSide side)
        : m_chart(chart),
          m_position(position),
          m_side(side),
          m_number(chart.numberAt(position)),
          m_settings(chart.axes[m_number]),
          m_scale((isLeft() ? chart.yAxis : chart.rightYAxis)[position])
    {}

    void draw(AxisPass pass, Canvas& canvas) const;
    /// The places of its labels; none where there are none to see.
    std::vector<RECT> labelBoxes() const;

private:
    // Tells which of the two axes this is, and so whose settings and scale count. Where it stands
    // is another matter: look() works that out as atLeft, which is the opposite once the axes are
    // swapped.
    bool isLeft() const { return m_side == AxisSide::First; }
    int displayMode() const { return isLeft() ? m_settings.nYDisplayMode : m_settings.nRightYDisplayMode; }
    int offset() const
    {
        return (isLeft() ? m_chart.m_nYAxisOffset : m_chart.m_nRightYAxisOffset)[m_position];
    }
    /// Beside another one nothing is left of an axis without labels.
    bool isDrawn() const
    {
        const bool hasPlace = hasLabels() || (AxisDisplay::hasLine(displayMode()) && offset() == 0);
        return m_scale.bUsed && hasPlace;
    }
    bool hasLabels() const { return AxisDisplay::hasLabels(displayMode()) || hasLabelsInside(); }
    bool hasLabelsInside() const { return displayMode() == AxisDisplay::LabelsInside; }
    AxisLook look() const;
    std::vector<RECT> placesOverData() const;
    RECT titleAmongLabels(const AxisLook& look) const;

    // The order of these members matters: m_settings is looked up with m_number, and m_scale calls
    // isLeft(), which reads m_side.
    const BaseGrph& m_chart;
    AxisPosition m_position;
    AxisSide m_side;
    AxisNumber m_number;
    const AxisSettings& m_settings;
    const AxisScale& m_scale;
};

// Fills in all but the reported factor, which draw() adds once the host has been offered the
// texts.
AxisLook YAxis::look() const
{
    const RECT& band = m_chart.m_rcAxisBand[m_position];
    const RECT& area = m_chart.rcGraphArea;
    const bool atLeft = isLeft() != (m_chart.nYAxesSwapped != 0);
    const int offset = this->offset();
    const bool inside = hasLabelsInside();

    AxisLook look;
    look.edge = atLeft ? Edge::Left : Edge::Right;
    // An axis moved out to the right also clears the shadow: area edge 500, offset 40 and shadow 3
    // give 543. At offset 0 the line stays at 500, and nShadow below carries the 3 instead.
    look.nLine = atLeft ? area.left - offset : area.right + offset + (offset ? m_chart.nShadowOffsetX : 0);
    look.nFarEdge = atLeft ? area.right : area.left;
    look.nStart = band.bottom;
    look.nEnd = band.top;

    const bool gridShown = GridLines::hasY(m_chart.m_nCurGridLineControl);
    const bool ownsGrid = offset == 0 && (isLeft() || !m_chart.yAxis[m_position].bUsed);
    look.bGridLines = gridShown && ownsGrid && !inside;
    look.nMinorTicks = atLeft ? m_settings.nLeftEdgeTicks : m_settings.nRightEdgeTicks;
    look.setMinorGridLines(
        m_scale.bLog, isLeft() ? m_settings.nYTicksExtended : m_settings.nRightYTicksExtended);
    look.nTickLength = m_chart.nTextWidth;
    look.nShadow = atLeft || offset ? 0 : m_chart.nShadowOffsetX;
    look.bInnerTicks = !inside;
    // Labels inside the area need no outer ticks, unless minor ticks point outward on a scale that
    // isn't logarithmic.
    look.bOuterTicks = hasLabels() && (!inside || (look.nMinorTicks == MinorTicks::Outward && !m_scale.bLog));
    look.bOwnLine = offset != 0 && !inside;

    look.bLabels = hasLabels();
    look.bLabelsInside = inside;
    look.nLabelDistance = look.nShadow + m_chart.nTextWidth +
                          lengthInPicture(m_chart, m_chart.nTextWidth * m_chart.dYLabelDistance);
    const int color = isLeft() ? m_settings.nYLabelColor : m_settings.nRightYLabelColor;
    look.labelColor = axisTextColor(m_chart, color);
    look.labelCell = labelCell(m_chart);
    look.bLabelsShrink = look.bEvenSteps = !m_scale.bLog;
    if (m_chart.nYLabelsVertical)
        look.reading = atLeft ? Reading::Upward : Reading::Downward;
    // Only labels inside the area, or those of several bands that may overlap, are held to their
    // band. For others no bounds are set here.
    if (inside || (m_chart.m_bYLabelOverlap && !m_chart.nAxesSeparated && m_chart.bandCount() > 1)) {
        // The letters leave the edges of their cells free, but not their ends.
        look.dBeyondBounds = m_chart.nYLabelsVertical ? -0.1 : 0.15;
        look.labelBounds = band;
    }
    look.taken = inside ? placesOverData() : std::vector<RECT>{};
    // Has to follow the assignment above, which would otherwise throw the title's place away.
    // Where no title is in the way the rectangle is empty.
    look.taken.push_back(titleAmongLabels(look));

    const int number = static_cast<int>(m_number);
    if (m_chart.nAxisHotSpots)
        look.axisSpot = {SpotKind::YAxis, number, isLeft() ? 0 : 1};
    if (m_chart.nYLabelHotSpots)
        look.labelSpot = {atLeft ? SpotKind::LeftLabel : SpotKind::RightLabel, number};
    return look;
}

/// What labels inside the plotting area keep off.
std::vector<RECT> YAxis::placesOverData() const
{
    const RECT& band = m_chart.m_rcAxisBand[m_position];
    // The strip from the top of the band down to the end of the legend, over the full width of the
    // band.
    std::vector<RECT> places = {{band.left, band.top, band.right, belowLegend(m_chart, m_position)}};
    for (const TableAnnotation& table : m_chart.tables)
        if (table.isShown(m_chart) && isPlaceInView(m_chart, table))
            places.push_back(table.rcTable);
    if (hasDateCaptions(m_chart))
        places.push_back(dateCaptionRow(m_chart));
    return places;
}

/// A title that keeps its size has no room of its own where only labels are wanted.
RECT YAxis::titleAmongLabels(const AxisLook& look) const
{
    if (displayMode() != AxisDisplay::NoTitle || !m_chart.nRotatedTitleSizeKept)
        return {};
    const CString& title = isLeft() ? m_settings.szYAxisTitle : m_settings.szRightYAxisTitle;
    const int half = measureLabel(m_chart, scaledCell(m_chart, m_chart.fAxisTitleTextScale), title,
                         title.empty() ? 0 : 1) /
                     2;
    // With a band from 300 up to 100 and half a title of 40, rows 160 to 240 are taken. They span
    // the whole canvas, so only the height of a label decides whether it meets the title.
    const int middle = (look.nStart + look.nEnd) / 2;
    return {0, middle - half, m_chart.nCanvasWidth, middle + half};
}

void YAxis::draw(AxisPass pass, Canvas& canvas) const
{
    if (!isDrawn())
        return;
    AxisLook axis = look();
    // Axes that stand apart from the plotting area lie over what surrounds it.
    const HDC dc = canvas.target(m_chart.m_bCurGridInFront || offset() != 0 ? Layer::Front : Layer::Data);
    // Leaves before the texts are offered, so the host isn't asked about an axis that won't be
    // painted.
    if (dc == 0)
        return;
    const LabelText texts = LabelText::ForYAxis(m_chart, m_position, m_side).offerTo(canvas);
    axis.dReportedFactor = m_scale.bLog ? 1 : texts.reported(1);
    AxisPainter(m_chart, canvas, dc, axis).draw(pass, marksOf(m_chart, m_scale), labelsFrom(texts, m_scale));
}

std::vector<RECT> YAxis::labelBoxes() const
{
    std::vector<RECT> boxes;
    if (!isDrawn() || !hasLabels())
        return boxes;
    AxisLook axis = look();
    // Where they stand as long as nothing keeps them apart.
    axis.labelBounds.reset();
    // Level labels all count with the width of the widest one, so a box may be larger than its
    // text.
    const int widest = (isLeft() ? m_chart.m_nYLabelWidth : m_chart.m_nRightYLabelWidth)[m_position];
    const SIZE size = {m_chart.nYLabelsVertical ? axis.labelCell.cx : widest, axis.labelCell.cy};
    for (const AxisMark& mark : marksOf(m_chart, m_scale))
        if (mark.bLabeled)
            boxes.push_back(axis.labelBox(mark, size));
    return boxes;
}

/// The line below a band, which users may drag.
void drawBandSeparator(const BaseGrph& chart, Canvas& canvas, AxisPosition position)
{
    const int next = static_cast<int>(position) + 1;
    const int y = chart.m_rcAxisBandFull[position].bottom;
    const RECT& area = chart.rcGraphArea;
    // Nothing separates the last band from a next one, a border at or below the end of the area,
    // or two bands with the same top, which share their place.
    if (next >= chart.graphedAxisCount() || y >= area.bottom ||
        chart.m_rcAxisBandFull[AxisPosition{next}].top == chart.m_rcAxisBandFull[position].top)
        return;
    // The hot spot reaches half a text height to either side: a height of 16 at y 200 gives 192 to
    // 208. It is added before the line style is checked, so a border without a visible line can
    // still be dragged.
    if (chart.nBandSeparatorsDraggable)
        canvas.hsAxisLabels.Add({area.left, y - chart.nTextHeight / 2, area.right, y + chart.nTextHeight / 2,
            SpotKind::BandBorder, 0, static_cast<int>(position)});
    const HDC dc = canvas.target(chart.m_bCurGridInFront ? Layer::Front : Layer::Data);
    if (chart.nBandSeparator <= BandSeparator::None || dc == 0)
        return;
    constexpr int types[] = {LINE_THIN, LINE_THICK, LINE_DOUBLE};
    const GdiStep step(canvas.gdi);
    // The style less one picks the pen. Styles above Double are held to the double line, as the
    // array has no entry for them.
    canvas.gdi.SelectCachedPen(
        dc, types[std::min<int>(chart.nBandSeparator, BandSeparator::Double) - 1], chart.dwCurGraphForeColor);
    MoveTo(dc, area.left, y);
    LineTo(dc, area.right, y);
    if (chart.nBandSeparator != BandSeparator::WithTicks)
        return;
    drawXAxis(chart, AxisPass::All, {chart.xAxis.bUsed ? AxisSide::First : AxisSide::Second, y}, canvas);
}

} // namespace

void drawYAxis(const BaseGrph& chart, AxisPosition position, AxisPass pass, AxisSide side, Canvas& canvas)
{
    YAxis(chart, position, side).draw(pass, canvas);
    // The right axis draws the separator only where the left one is unused. A pass for labels
    // alone leaves it out.
    const bool isFirst = side == AxisSide::First || !chart.yAxis[position].bUsed;
    if (pass != AxisPass::Labels && isFirst)
        drawBandSeparator(chart, canvas, position);
}

bool yAxisLabelsMeet(const BaseGrph& chart)
{
    std::vector<RECT> taken;
    const auto meetsOther = [&taken](const RECT& box) {
        return std::any_of(taken.begin(), taken.end(),
            [&](const RECT& other) { return IntersectRect(nullptr, box, other); });
    };
    for (int i = 0; i < chart.graphedAxisCount(); ++i)
        for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
            const std::vector<RECT> boxes = YAxis(chart, AxisPosition{i}, side).labelBoxes();
            if (std::any_of(boxes.begin(), boxes.end(), meetsOther))
                return true;
            // Added only after the test, so the labels of one axis are compared with those of the
            // axes before it and never with each other.
            taken.insert(taken.end(), boxes.begin(), boxes.end());
        }
    return false;
}
