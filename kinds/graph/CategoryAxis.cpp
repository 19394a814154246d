/*
 * Draws the names of points along the category axis, and the axes of charts whose categories run
 * down the left side. For a level axis, DrawCategoryLabels gathers the texts with their places
 * first, then hands them one by one to a single painter, which picks level, vertical or slanted
 * writing. For a standing axis, DrawVerticalCategoryAxis lets AxisPainter draw line, ticks and
 * grid and writes the names itself, while DrawGridNumbers puts the value axis at the top or bottom
 * edge. Labels get hot spots only where the chart asks for them.
 */
#include "base/Scope.h"
#include "entity/TextCell.h"
#include "kinds/graph/Graph.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/AxisPainter.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/LabelRows.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"
#include "xy/scaling/Histogram.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

/// Slanted labels read downward by 35 degrees.
constexpr int SLANTED = 3250;

/// One text below the axis.
struct CategoryLabel {
    std::string text;
    int x = 0;
    int point = 0; ///< whose hot spot it is
    int row = 0;   ///< 1 for the lower one of two staggered rows
};

// Turns each separator into a blank, so the length stays the same. With nPointLabelLines at 0
// separators have no meaning, and the text stays as it is.
std::string inOneLine(const BaseGrph& chart, std::string text)
{
    const TextSeparator separator = chart.textSeparator();
    std::size_t at = chart.nPointLabelLines ? separator.find(text) : std::string::npos;
    for (; at != std::string::npos; at = separator.find(text, at + 1))
        text[at] = ' ';
    return text;
}

// Histograms have bounds instead of point names: 3 bins give 4 labels, at places 0.5 to 3.5,
// halfway between the whole numbers.
std::vector<CategoryLabel> categoryLabels(const BaseGrph& chart)
{
    std::vector<CategoryLabel> labels;
    // Counts the labels taken so far, not the points. Points that are left out thus don't disturb
    // the alternation of upper and lower row.
    const auto row = [&] { return chart.bPointLabelsTwoRows ? static_cast<int>(labels.size()) % 2 : 0; };
    if (chart.m_bHistogram) {
        for (int bound = 0; bound <= chart.m_nHistogramBins; ++bound)
            labels.push_back(
                {histogramBound(chart, bound), pointLabelPlace(chart, bound + 0.5), bound, row()});
        return labels;
    }
    for (const int number : labeledPoints(chart)) {
        // Labeled numbers count visible points from 1. The list turns them into the index that
        // texts and hot spots use.
        const int point = chart.visiblePoints.GetAtSafe(number - 1);
        if (!isPointLabelLeftOut(chart, point))
            labels.push_back(
                {chart.szaPointLabels.GetLabel(point), pointLabelPlace(chart, number), point, row()});
    }
    return labels;
}

// One painter serves all labels of a drawing, since they share m_rows, which is asked for room
// before a level line is written.
class CategoryLabelPainter {
public:
    CategoryLabelPainter(const BaseGrph& chart, Canvas& canvas, HDC dc, int top)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(dc),
          m_top(top),
          m_cell{chart.nPointLabelWidth, chart.nPointLabelHeight},
          m_color(axisTextColor(chart, chart.nXLabelColor)),
          m_writer(chart, canvas, dc, m_cell, readingOf(chart)),
          m_rows(chart, m_cell)
    {
        SetBkMode(dc, TRANSPARENT);
    }

    void draw(CategoryLabel label)
    {
        // Only level text can have several lines. Slanted and vertical labels are joined into one.
        if (m_chart.bPointLabelsSlanted || m_writer.reading() != Reading::Level ||
            !m_chart.nPointLabelLines) {
            label.text = inOneLine(m_chart, std::move(label.text));
            return m_chart.bPointLabelsSlanted ? drawSlanted(label) : drawLine(label, label.text, 0);
        }
        int line = 0;
        for (const std::string_view text : m_chart.textSeparator().split(label.text))
            drawLine(label, std::string(text), line++);
    }

private:
    static Reading readingOf(const BaseGrph& chart)
    {
        // Slanting wins over vertical writing when both are set; drawSlanted turns the font
        // itself.
        if (!chart.bPointLabelsVertical || chart.bPointLabelsSlanted)
            return Reading::Level;
        return chart.nXLabelsUpward || chart.m_nCurGraphAndTable == DisplayMode::TableOnly
                   ? Reading::Upward
                   : Reading::Downward;
    }

    // A staggered label moves down by whole labels, not by single lines: with 2 lines each, the
    // lower one takes rows 2 and 3.
    void drawLine(const CategoryLabel& label, const std::string& text, int line)
    {
        const SIZE size = m_writer.sizeOf(text);
        const int lines = std::max(m_chart.nPointLabelLines, 1);
        const int row = label.row * lines + line;
        const POINT corner = {label.x - size.cx / 2, m_top + row * m_cell.cy};
        // A line that gets no room is left out along with its hot spot, while other lines of the
        // label may still appear. Vertical text never asks for room.
        if (m_writer.reading() == Reading::Level && !m_rows.take(row, label.x, size.cx))
            return;
        m_writer.write(text, corner, m_color);
        if (m_chart.nPointLabelHotSpots)
            m_canvas.hsShapes.Add({corner.x, corner.y, corner.x + size.cx, corner.y + size.cy,
                SpotKind::PointLabel, label.point, 0});
    }

    /// The middle of the first letter's edge stands below the point.
    void drawSlanted(const CategoryLabel& label)
    {
        const double height = m_cell.cy;
        const int length = m_writer.sizeOf(label.text).cx;
        // The text turns about its top left corner, so that corner moves right by half the height
        // times the sine. With a height of 20 this is about 6 pixels, which brings the middle of
        // the left edge back to label.x.
        const POINT start = {label.x + ToInt(height / 2 * SLANT_SIN), m_top};
        // A label that would run past the right edge of the canvas is left out whole, not cut.
        if (start.x + length * SLANT_COS > m_chart.nCanvasWidth)
            return;
        {
            const Selected font(m_dc, m_chart.LabelFontOf(m_cell.cy, SLANTED));
            SetTextAlign(m_dc, TA_LEFT | TA_TOP);
            m_canvas.SetTextColorTracked(m_dc, m_color);
            TextOut(m_dc, start.x, start.y, label.text);
        }
        if (!m_chart.nPointLabelHotSpots)
            return;
        const POINT along = {ToInt(length * SLANT_COS), ToInt(length * SLANT_SIN)};
        const POINT down = {-ToInt(height * SLANT_SIN), ToInt(height * SLANT_COS)};
        // The corners go around the text in order. Swapping two would make the outline cross
        // itself and spoil the region.
        const std::array<POINT, 4> corners = {start, POINT{start.x + along.x, start.y + along.y},
            POINT{start.x + along.x + down.x, start.y + along.y + down.y},
            POINT{start.x + down.x, start.y + down.y}};
        m_canvas.hsData.Add(regionSpot(CreatePolygonRgn(corners), SpotKind::PointLabel, label.point, 0));
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    int m_top;
    // Must stay declared before m_writer and m_rows: members are built in this order, and both are
    // built from it.
    SIZE m_cell;
    COLORREF m_color;
    TextWriter m_writer;
    LabelRows m_rows;
};

} // namespace

void Graph::DrawCategoryLabels(bool aboveTable, Canvas& onto) const
{
    const HDC dc = onto.target(Layer::Labels);
    if (dc == 0 || !AxisDisplay::hasLabels(nXDisplayMode))
        return;
    const int distance = lengthInPicture(*this, nTextHeight * dXLabelDistance);
    // Where only the table is shown, labels are placed upward from its top edge. In all other
    // cases they hang below the axis, past half of the tick room.
    const int top = aboveTable && m_nCurGraphAndTable == DisplayMode::TableOnly
                        ? m_rcDataTable.top - m_nBottomLabelHeight - nTextHeight / 8
                        : labelEdgeBelow(*this) + m_nBottomTickRoom / 2;
    CategoryLabelPainter painter(*this, onto, dc, top + distance);
    for (CategoryLabel& label : categoryLabels(*this))
        painter.draw(std::move(label));
}

namespace {

struct RowLabels {
    SIZE cell;
    std::size_t each; ///< row that has one
};

/// Labels of rows that lie close together are smaller. They stay readable: then not every row has one, and
/// those that are left grow with the rows that lack room.
RowLabels rowLabels(const BaseGrph& chart, const std::vector<AxisMark>& marks)
{
    constexpr double LETTERS = 0.85;
    constexpr double SMALLEST = 0.7;
    const int height = chart.nPointLabelHeight;
    // The first two marks stand for all, so even spacing is assumed. A single mark counts as
    // having full room.
    const double distance = marks.size() > 1 ? marks[1].dDistance - marks[0].dDistance : height;
    if (!(distance > 0) || distance >= height * LETTERS)
        return {{chart.nPointLabelWidth, height}, 1};
    // With a height of 20, full size needs 17 pixels per row. At 15 the size is 0.88, still
    // readable, so each row keeps a label of height 17.6.
    const double size = distance / (height * LETTERS);
    if (size >= SMALLEST)
        return {cellOfHeight(height * size), 1};
    // At 10 pixels per row the size is 0.59, and 0.7 / 0.59 = 1.19 rounds up to every 2nd row. The
    // cap at the number of marks keeps the step finite, and it can't be 0, which would make the
    // caller's loop endless.
    const double each = std::ceil(std::min(SMALLEST / size, static_cast<double>(marks.size())));
    const double crowding = SMALLEST / size / std::max(each - 1, 1.0);
    // The smallest of three limits counts: full size, the room that skipped rows free, and growth
    // with crowding. For 10 pixels per row and a height of 20 they are 1, 1.18 and 0.99, so
    // letters get 19.8.
    const double letters = std::min({1.0, size * each, SMALLEST * crowding * crowding});
    return {cellOfHeight(height * std::max(letters, SMALLEST)), static_cast<std::size_t>(each)};
}

} // namespace

void Graph::DrawVerticalCategoryAxis(AxisPass pass, Canvas& onto) const
{
    const HDC dc = onto.target(m_bCurGridInFront ? Layer::Front : Layer::Data);
    if (dc == 0 || !AxisDisplay::hasLine(nXDisplayMode))
        return;
    AxisLook look;
    look.edge = Edge::Left;
    look.nLine = rcGraphArea.left;
    look.nFarEdge = rcGraphArea.right;
    // Tables and a legend may stand inside the frame.
    const RECT& band = m_rcAxisBand[FIRST_POSITION];
    look.nStart = band.top;
    look.nEnd = band.bottom;
    look.bGridLines = GridLines::hasX(m_nCurGridLineControl);
    // Ticks take half of their room; the other half stays as a gap before the names, which end at
    // the full room.
    look.nTickLength = m_nLeftTickRoom / 2;
    look.bOuterTicks = AxisDisplay::hasLabels(nXDisplayMode);
    // The painter writes no labels, since names need their own cell size and may skip rows.
    look.bLabels = false;
    if (nAxisHotSpots)
        look.axisSpot = {SpotKind::XAxis};
    const std::vector<AxisMark> marks = pointMarks(*this);
    AxisPainter(*this, onto, dc, look).draw(pass, marks, {});
    // The grid pass ends here, so that names aren't written in it too.
    if (pass == AxisPass::Grid || !AxisDisplay::hasLabels(nXDisplayMode))
        return;

    const auto [cell, each] = rowLabels(*this, marks);
    const TextWriter writer(*this, onto, dc, cell);
    const int right = rcGraphArea.left - m_nLeftTickRoom;
    const COLORREF color = axisTextColor(*this, nXLabelColor);
    for (std::size_t i = 0; i < marks.size(); i += each) {
        const AxisMark& mark = marks[i];
        // Marks carry the number of a visible point, counted from 1. A left-out point leaves its
        // place empty; no neighbor takes it over.
        const int point = visiblePoints.GetAtSafe(ToInt(mark.dValue) - 1);
        if (isPointLabelLeftOut(*this, point))
            continue;
        const std::string text = inOneLine(*this, rowName(*this, point));
        const int width = writer.sizeOf(text).cx;
        const POINT corner = {right - width, band.top + ToInt(mark.dDistance + 0.5) - cell.cy / 2};
        writer.write(text, corner, color);
        if (nPointLabelHotSpots)
            onto.hsShapes.Add(
                {corner.x, corner.y, right, corner.y + cell.cy, SpotKind::PointLabel, point, 0});
    }
}

// The value axis lies level here: the first side is drawn at the top from yAxis, the other at the
// bottom from rightYAxis. Each has the opposite edge of the graph as its far edge.
void Graph::DrawGridNumbers(AxisPass pass, AxisSide side, Canvas& onto) const
{
    const bool atTop = side == AxisSide::First;
    const AxisScale& scale = (atTop ? yAxis : rightYAxis)[FIRST_POSITION];
    const AxisSettings& axis = axes[numberAt(FIRST_POSITION)];
    const int mode = atTop ? axis.nYDisplayMode : axis.nRightYDisplayMode;
    const HDC dc = onto.target(m_bCurGridInFront ? Layer::Front : Layer::Data);
    if (dc == 0 || !AxisDisplay::hasLine(mode))
        return;

    AxisLook look;
    look.edge = atTop ? Edge::Top : Edge::Bottom;
    look.nLine = atTop ? rcGraphArea.top : rcGraphArea.bottom;
    look.nFarEdge = atTop ? rcGraphArea.bottom : rcGraphArea.top;
    look.nStart = rcGraphArea.left;
    look.nEnd = rcGraphArea.right;
    // The bottom axis has grid lines only if the top one isn't used, or two sets with different
    // steps could cross the graph.
    look.bGridLines = GridLines::hasY(m_nCurGridLineControl) && (atTop || !yAxis[FIRST_POSITION].bUsed);
    look.nTicksNearEnds = nShadowOffsetY;
    look.nMinorTicks = atTop ? axis.nLeftEdgeTicks : axis.nRightEdgeTicks;
    look.setMinorGridLines(scale.bLog, atTop ? axis.nYTicksExtended : axis.nRightYTicksExtended);
    const int room = (atTop ? m_nTopTickRoom : m_nBottomTickRoom) / 2;
    look.nShadow = atTop ? 0 : nShadowOffsetY;
    // The shadow lies at the bottom only. There it shortens the ticks and pushes the numbers away:
    // room 6 and shadow 4 give ticks of 2 and a distance of 10. A larger shadow still leaves a
    // tick of 1.
    look.nTickLength = std::max(room - look.nShadow, 1);
    look.bOuterTicks = look.bLabels = AxisDisplay::hasLabels(mode);
    look.nLabelDistance = room + look.nShadow;
    const int color = atTop ? axis.nYLabelColor : axis.nRightYLabelColor;
    look.labelColor = axisTextColor(*this, color);
    look.labelCell = labelCell(*this);
    // Logarithmic scales neither shrink their labels nor count as evenly stepped, and they report
    // a factor of 1.
    look.bLabelsShrink = look.bEvenSteps = !scale.bLog;
    const LabelText texts = LabelText::ForYAxis(*this, FIRST_POSITION, side).offerTo(onto);
    look.dReportedFactor = scale.bLog ? 1 : texts.reported(1);
    const int number = static_cast<int>(numberAt(FIRST_POSITION));
    if (nAxisHotSpots)
        look.axisSpot = {SpotKind::YAxis, number, atTop ? 0 : 1};
    if (nYLabelHotSpots)
        look.labelSpot = {atTop ? SpotKind::TopLabel : SpotKind::BottomLabel, number};
    AxisPainter(*this, onto, dc, look).draw(pass, marksOf(*this, scale), labelsFrom(texts, scale));
}
