/*
 * Draws lines at given values across the plotting area, with ticks and texts, from lists that the
 * chart holds. Two entry functions, one for values of the y axes and one for x values, choose what
 * is on the scale and describe each line; LineAnnotations then reads color and text settings and
 * draws it. Each function works in two passes: pass 0 draws lines, inward ticks, inside texts and
 * hot spots, and pass 1 draws outward ticks and outside texts. Polar graphs get rings or short
 * ticks instead, drawn in pass 0.
 */
#include "base/Scope.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Annotations.h"
#include "xy/decor/Decor.h"
#include "xy/decor/TextWriter.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <vector>

namespace {

// Added to a type in the list of the y lines: 1007 is type 7 at the right axis.
constexpr int RIGHT_AXIS = 1000;
// Line types that draw a tick at the edge, the second one a line too; 7 more: with a text in their color.
constexpr int TICK = 7;
constexpr int TICK_AND_LINE = 8;
constexpr int COLORED_TICK = 14;

/// Where a text stands at its line: the start is the left or lower end.
enum class At { OutsideStart, OutsideEnd, InsideStart, InsideMiddle, InsideEnd };

/// The letter behind the separator that begins a text, for level and for upright lines.
struct TextPlace {
    char code;
    At onLevel;
    At onUpright;
    Reading readingOnUpright;
    // With this set, the letter finds no entry at an x value, and the text falls back to kInside.
    bool onlyAtY = false; ///< lines at x values don't know the letter
};
constexpr TextPlace kPlaces[] = {
    {'L', At::OutsideStart, At::OutsideEnd, Reading::Downward, true},
    {'R', At::OutsideEnd, At::OutsideStart, Reading::Downward, true},
    {'T', At::OutsideStart, At::OutsideEnd, Reading::Downward},
    {'B', At::OutsideEnd, At::OutsideStart, Reading::Downward},
    {'H', At::OutsideStart, At::OutsideEnd, Reading::Level},
    {'h', At::OutsideEnd, At::OutsideStart, Reading::Level},
    {'c', At::InsideMiddle, At::InsideMiddle, Reading::Level},
    {'r', At::InsideEnd, At::InsideEnd, Reading::Level, true},
    {'t', At::InsideStart, At::InsideEnd, Reading::Level},
};
// Also the default for texts without a letter and for letters that are not in the table.
constexpr TextPlace kInside = {'b', At::InsideStart, At::InsideStart, Reading::Level};

/// The lists of the host for one direction.
struct LineLists {
    bool atY; ///< else at x values
    const NCDoubleArray& values;
    const CLabelArray& texts;
    const NCUIntArray& types;
    const DWordArrayMember& colors;
    const NCUIntArray& spotFlags;
    bool hasSpots;
    int spotKind;
};

/// One line across the plotting area.
struct Line {
    int index = 0;
    bool level = true;
    int place = 0; ///< across the line
    RECT band{};   ///< what it crosses
    int type = 0;
    COLORREF color = 0;
    COLORREF textColor = 0;
    std::string text{};
    TextPlace textPlace = kInside;
    /// Ticks at the start and at the end point out of the plotting area
    bool startOutward = false;
    bool endOutward = false;
    bool gridShown = false;
    // Set for x lines beside horizontal bars, where types 7 and 8 then draw a full line without
    // ticks.
    bool wholeOnly = false; ///< where there are no ticks to join

    // Expects the type after readSettings, which has turned 14 and 15 into 7 and 8.
    bool belongsToScale() const { return type == TICK || type == TICK_AND_LINE; }
    bool isTick() const { return belongsToScale() && !wholeOnly; }
    At textAt() const { return level ? textPlace.onLevel : textPlace.onUpright; }
    bool isOutside() const { return textAt() == At::OutsideStart || textAt() == At::OutsideEnd; }
};

/// As lines of subsets and graph annotations of the type look. Ticks look like the grid lines.
HPEN createPen(const BaseGrph& chart, const Canvas& canvas, COLORREF color, int type)
{
    // Types outside the known range give an invisible pen, so the line vanishes while its text can
    // still be written.
    if (type < 0 || type > LINE_FINE)
        return CreatePen(PS_NULL, 1, color);
    LinePen pen = type == PS_SOLID ? LinePen::solid() : canvas.gdi.penOf(type);
    if (type == TICK || type == TICK_AND_LINE) {
        const LinePen grid[] = {LinePen::solid(chart.nLineWidth), LinePen::solid(chart.nHeavyLineWidth),
            canvas.gdi.penOf(PS_DOT), canvas.gdi.penOf(PS_DASH), LinePen::solid()};
        const int style = chart.nGridLineStyle;
        // A grid style beyond the list falls back to the first entry, the solid pen with the
        // normal line width of the chart.
        pen = grid[style >= 0 && style < std::ssize(grid) ? style : 0];
    }
    return CreatePen(pen.style(), pen.width(), color);
}

std::vector<std::string> linesOf(const std::string& text)
{
    std::vector<std::string> lines;
    // Empty lines fall away: two texts with two breaks between them give two lines. Without a
    // further break the end is the size of the text, and start then passes it and ends the loop.
    for (std::size_t start = 0; start < text.size();) {
        const std::size_t end = std::min(text.find('\n', start), text.size());
        if (end > start)
            lines.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return lines;
}

// Serves one pass over one list. Lines come in by value, and readSettings completes the copy
// before anything else looks at its type, color or text place.
class LineAnnotations {
public:
    LineAnnotations(const BaseGrph& chart, Canvas& canvas, HDC dc, int pass)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(dc),
          m_afterScales(pass == 1),
          m_cell(annotationCell(chart, chart.nLineAnnotationTextSize)),
          m_levelText(chart, canvas, dc, m_cell),
          m_uprightText(chart, canvas, dc, m_cell, Reading::Downward)
    {
        // Gaps in dashed lines and the ground of texts stay clear. The mode has to hold for each
        // line, so drawRing sets it back after changing it.
        SetBkMode(dc, TRANSPARENT);
    }

    void draw(const LineLists& lists, Line line);
    /// Around the center of a polar graph, where lines have no ends.
    void drawRing(const LineLists& lists, Line line, const PolarMapping& mapping, AxisSide side);

private:
    void readSettings(const LineLists& lists, Line& line) const;
    int edgeOf(const Line& line, bool atEnd) const;
    void drawLine(const Line& line);
    void drawTick(const Line& line);
    void stroke(const Line& line, int from, int to);
    void drawText(const Line& line);
    void writeOutside(const Line& line, const std::vector<std::string>& lines);
    void writeInside(const Line& line, const std::vector<std::string>& lines);
    void addSpot(const LineLists& lists, const Line& line);

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    bool m_afterScales;
    // Has to stand before the two writers, as members are initialized in the order of their
    // declaration and both writers take it.
    SIZE m_cell;
    TextWriter m_levelText;
    TextWriter m_uprightText;
};

void LineAnnotations::readSettings(const LineLists& lists, Line& line) const
{
    const COLORREF fore = m_chart.dwCurGraphForeColor;
    const COLORREF own = lists.colors.IsEmpty() ? DEFAULT_COLOR : lists.colors.GetAtSafe(line.index);
    line.color = annotationColor(m_chart, own == DEFAULT_COLOR ? fore : own);
    const bool colored = line.type == COLORED_TICK || line.type == COLORED_TICK + 1;
    // Brings 14 to 7 and 15 to 8, so that the rest has two kinds of ticks to deal with. What the
    // type was before lives on in colored, which decides the text color.
    if (colored)
        line.type -= COLORED_TICK - TICK;
    // Such texts stand among the axis labels and take the desk color, even if the line has a color
    // of its own.
    const bool standsWithLabels = line.belongsToScale() && !colored;
    line.textColor = annotationColor(m_chart, standsWithLabels       ? m_chart.dwCurDeskForeColor
                                              : own == DEFAULT_COLOR ? plottingTextColor(m_chart)
                                                                     : own);

    line.text = lists.texts.IsEmpty() ? "" : lists.texts.GetLabel(line.index);
    // A text needs the separator and a letter to carry a place. Others are kept whole and use
    // kInside.
    if (line.text.size() < 2 || !m_chart.textSeparator().begins(line.text))
        return;
    const auto* place = std::find_if(std::begin(kPlaces), std::end(kPlaces),
        [&, code = line.text[1]](const TextPlace& p) { return p.code == code && (lists.atY || !p.onlyAtY); });
    if (place != std::end(kPlaces))
        line.textPlace = *place;
    // Separator and letter go even if the letter is unknown, so they are not written out with the
    // text.
    line.text.erase(0, 2);
}

void LineAnnotations::draw(const LineLists& lists, Line line)
{
    readSettings(lists, line);
    {
        const Selected pen(m_dc, createPen(m_chart, m_canvas, line.color, line.type));
        drawLine(line);
    }
    // Outside texts wait for pass 1 and inside texts go with pass 0, so no text is written in
    // both.
    if (line.isOutside() == m_afterScales)
        drawText(line);
    // Two passes would otherwise register the same hot spot twice.
    if (!m_afterScales)
        addSpot(lists, line);
}

void LineAnnotations::drawRing(const LineLists& lists, Line line, const PolarMapping& mapping, AxisSide side)
{
    readSettings(lists, line);
    const double radius = mapping.radii(lists.values[line.index]);
    const POINT center = mapping.center();
    // The first side takes the point right of the center, the second the one below it, as y grows
    // downward.
    const bool toTheRight = side == AxisSide::First;
    const POINT at =
        toTheRight ? POINT{center.x + ToInt(radius), center.y} : POINT{center.x, center.y + ToInt(radius)};
    const Selected pen(m_dc, createPen(m_chart, m_canvas, line.color, line.type));
    if (line.type == TICK || (line.type == TICK_AND_LINE && !line.gridShown)) {
        // The tick crosses the scale at a right angle: texts 24 high give 6 to each side, and
        // small ones still give 2.
        const int half = std::max(2, m_chart.nTextHeight / 4);
        const POINT reach = toTheRight ? POINT{0, half} : POINT{half, 0};
        MoveTo(m_dc, at.x - reach.x, at.y - reach.y);
        LineTo(m_dc, at.x + reach.x, at.y + reach.y);
    } else {
        // Without the hollow brush the circle could be filled and hide the data inside it.
        const Borrowed hollow(m_dc, GetStockObject(StockObject::NullBrush));
        drawCircle(m_dc, {static_cast<double>(center.x), static_cast<double>(center.y)}, radius);
    }
    // Texts with an outside place belong to rings, others to ticks.
    if (line.text.empty() || !m_chart.m_bCurGridInFront || line.isOutside() == line.isTick())
        return;
    // The labels of the radii stand on the other side of their scale.
    const SIZE size = m_levelText.sizeOf(line.text);
    const POINT corner = toTheRight ? POINT{at.x - size.cx / 2, at.y - size.cy - m_cell.cy / 4}
                                    : POINT{at.x - size.cx - m_cell.cx, at.y - size.cy / 2};
    const bool painted = m_chart.dwCurGraphBackColor == PAINTED_AREA;
    // An opaque ground keeps lines from running through the letters. A painted area has no single
    // color to fill with, so texts stay transparent there.
    SetBkColor(m_dc, m_chart.dwCurGraphBackColor);
    SetBkMode(m_dc, painted ? TRANSPARENT : OPAQUE);
    m_levelText.write(line.text, corner, line.textColor);
    SetBkMode(m_dc, TRANSPARENT);
}

void LineAnnotations::stroke(const Line& line, int from, int to)
{
    if (line.level) {
        MoveTo(m_dc, from, line.place);
        LineTo(m_dc, to, line.place);
    } else {
        // Either order of from and to will do, since drawBrokenLine sorts them.
        drawBrokenLine(m_chart, m_dc, line.place, from, to);
    }
}

/// Where the plotting area ends along the line. A legend or a table may stand between that and the data.
int LineAnnotations::edgeOf(const Line& line, bool atEnd) const
{
    if (line.level)
        return atEnd ? line.band.right : line.band.left;
    return atEnd ? m_chart.rcGraphArea.top : line.band.bottom;
}

void LineAnnotations::drawLine(const Line& line)
{
    // Type 7 has no line across, and type 8 has one just where the grid lines are shown. Without
    // ticks to join, both cross.
    const bool crosses = !line.isTick() || (line.type == TICK_AND_LINE && line.gridShown);
    if (crosses && !m_afterScales)
        line.level ? stroke(line, line.band.left, line.band.right)
                   : stroke(line, line.band.top, line.band.bottom);
    if (line.isTick())
        drawTick(line);
}

/// Inward ticks lie on the data, outward ones over what surrounds the plotting area.
void LineAnnotations::drawTick(const Line& line)
{
    // The tick stands at the start unless the text is placed outside at the end.
    const bool atEnd = line.textAt() == At::OutsideEnd;
    const bool outward = atEnd ? line.endOutward : line.startOutward;
    const int length = m_chart.nTextWidth;
    const int edge = edgeOf(line, atEnd);
    // The direction out of the plotting area: 1 is right or down, -1 is left or up. The end of a
    // level line is at the right and gives 1, the end of an upright line is at the top and gives
    // -1.
    const int out = atEnd == line.level ? 1 : -1;
    if (!m_afterScales && !outward)
        stroke(line, edge, edge - out * length);
    // Type 8 gets an outward tick whatever the ticks of the axis do. To the right and downward the
    // tick is longer by the shadow offset, so that it still comes out beyond the shadow.
    if (m_afterScales && (outward || line.type == TICK_AND_LINE))
        stroke(line, edge, edge + out * (length + (out > 0 ? m_chart.nShadowOffsetX : 0)));
}

void LineAnnotations::drawText(const Line& line)
{
    const std::vector<std::string> lines = linesOf(line.text);
    if (lines.empty())
        return;
    m_canvas.SetTextColorTracked(m_dc, line.textColor);
    if (line.isOutside())
        writeOutside(line, lines);
    else
        writeInside(line, lines);
}

void LineAnnotations::writeOutside(const Line& line, const std::vector<std::string>& lines)
{
    const bool atEnd = line.textAt() == At::OutsideEnd;
    const bool turned = !line.level && line.textPlace.readingOnUpright != Reading::Level;
    const TextWriter& writer = turned ? m_uprightText : m_levelText;
    const int shadow = m_chart.nShadowOffsetX;
    const int tick = line.isTick() ? m_chart.nTextWidth : 0;
    // Shadow, tick and half a character add up: 3, 8 and 4 put the text 15 away from the edge. The
    // shadow counts at the right and at the bottom.
    const int distance = (atEnd == line.level ? shadow : 0) + tick + m_cell.cx / 2;
    // Half the height of the block, used to center it on the line. Two turned rows of 10 give 10,
    // so the first begins at the line and the second 10 to its left.
    const int half = static_cast<int>(lines.size()) * m_cell.cy / 2;
    const int edge = edgeOf(line, atEnd);
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
        const std::string& text = lines[static_cast<std::size_t>(i)];
        const SIZE size = writer.sizeOf(text);
        POINT corner;
        if (line.level) {
            corner.x = atEnd ? edge + distance : edge - distance - size.cx;
            corner.y = line.place - half + i * m_cell.cy;
        } else {
            // A turned text takes up its own length along the line, while level rows at the top
            // need room for the whole block.
            const int rows = turned ? size.cy : 2 * half;
            corner.y = atEnd ? edge - distance - rows : edge + distance;
            corner.y += turned ? 0 : i * m_cell.cy;
            // Lines that read downward follow one another to the left.
            corner.x = line.place + (turned ? half - (i + 1) * m_cell.cy : -size.cx / 2);
        }
        writer.write(text, corner);
    }
}

void LineAnnotations::writeInside(const Line& line, const std::vector<std::string>& lines)
{
    int width = 0;
    for (const std::string& text : lines)
        width = std::max(width, m_levelText.sizeOf(text).cx);
    const int height = static_cast<int>(lines.size()) * m_cell.cy;
    const RECT& band = line.band;
    const bool atEnd = line.textAt() == At::InsideEnd;
    POINT anchor = {line.place, line.place};
    int& along = line.level ? anchor.x : anchor.y;
    const int first = line.level ? band.left + 2 * m_cell.cx : band.bottom;
    // On upright lines the anchor is the lower edge of the block: one 30 high in a band that
    // begins at 100 gives 130.
    const int last = line.level ? band.right - m_cell.cx : band.top + height;
    along = atEnd ? last : first;
    // For upright lines the mean of both anchors is the middle of the band plus half the height,
    // again the lower edge of a centered block.
    if (line.textAt() == At::InsideMiddle)
        along = line.level ? (band.left + band.right - width) / 2 : (first + last) / 2;
    // Beside the line, not on it.
    const int gap = line.level ? 0 : m_cell.cx / 3;
    // Without a free place the text is left out, though the line itself has been drawn before.
    const std::optional<RECT> box = m_canvas.labels.TakeFreeCorner({{width, height}, anchor, {gap, 0}});
    if (!box)
        return;
    for (int i = 0; i < static_cast<int>(lines.size()); ++i)
        m_levelText.write(lines[static_cast<std::size_t>(i)], {box->left, box->top + i * m_cell.cy});
}

void LineAnnotations::addSpot(const LineLists& lists, const Line& line)
{
    // An empty list of flags gives each line a hot spot; otherwise a flag of 0 turns it off.
    if (!lists.hasSpots || (!lists.spotFlags.IsEmpty() && lists.spotFlags.GetAtSafe(line.index) == 0))
        return;
    // A canvas 2000 wide gives 6 to either side of the line, and small ones still get 1.
    const int half = std::max(1, ToInt(m_chart.nCanvasWidth * 0.003));
    const RECT rect = line.level
                          ? RECT{line.band.left, line.place - half, line.band.right, line.place + half}
                          : RECT{line.place - half, line.band.top, line.place + half, line.band.bottom};
    m_canvas.hsData.Add({rect.left, rect.top, rect.right, rect.bottom, lists.spotKind, line.index, 0});
}

} // namespace

void drawLevelLines(const BaseGrph& chart, int pass, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    if (dc == 0)
        return;
    const LineLists lists{true, chart.daHorizontalLineValues, chart.szaHorizontalLineTexts,
        chart.naHorizontalLineTypes, chart.dwaHorizontalLineColors, chart.naHorizontalLineHotSpotFlags,
        chart.nHorizontalLineHotSpots != 0, SpotKind::HorizontalLine};
    LineAnnotations annotations(chart, canvas, dc, pass);
    for (int i = 0; i < lists.values.GetSize(); ++i) {
        const int type = lists.types.GetAtSafe(i);
        const AxisSide side = type >= RIGHT_AXIS ? AxisSide::Second : AxisSide::First;
        const AxisNumber number{chart.naHorizontalLineAxes.GetAtSafe(i)};
        const AxisPosition position = chart.positionOf(number);
        // The position has to be tested first, as it is the index of the axis looked up after it.
        if (position == NO_POSITION ||
            !(side == AxisSide::First ? chart.yAxis : chart.rightYAxis)[position].bUsed)
            continue;
        const PlotMapping mapping(chart, position, side);
        const double value = lists.values[i];
        if (!mapping.y.shows(value))
            continue;
        if (mapping.polar) {
            const Line ring{.index = i,
                .type = type % RIGHT_AXIS,
                .gridShown = GridLines::hasRings(chart.m_nCurGridLineControl)};
            // Rings get their line and text in one go, so pass 1 has nothing to do for them.
            if (pass == 0)
                annotations.drawRing(lists, ring, *mapping.polar, side);
            continue;
        }
        // Horizontal bars turn the y scale, so lines at y values are upright there.
        annotations.draw(lists, {.index = i,
                                    .level = !chart.bHorizontalBars,
                                    .place = mapping.y.place(value),
                                    .band = chart.m_rcAxisBand[position],
                                    .type = type >= RIGHT_AXIS ? type - RIGHT_AXIS : type,
                                    .startOutward = chart.axes[number].nLeftEdgeTicks != MinorTicks::Inward,
                                    .endOutward = chart.axes[number].nRightEdgeTicks != MinorTicks::Inward,
                                    .gridShown = GridLines::hasY(chart.m_nCurGridLineControl)});
    }
}

void drawUprightLines(const BaseGrph& chart, int pass, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    if (dc == 0)
        return;
    const LineLists lists{false, chart.daVerticalLineValues, chart.szaVerticalLineTexts,
        chart.naVerticalLineTypes, chart.dwaVerticalLineColors, chart.naVerticalLineHotSpotFlags,
        chart.nVerticalLineHotSpots != 0, SpotKind::VerticalLine};
    LineAnnotations annotations(chart, canvas, dc, pass);
    const ScaleMapping mapping = PlotMapping(chart, FIRST_POSITION, AxisSide::First).x;
    // Reaches from the first band down over the others, too; the gaps between them are left out
    // when an upright line is drawn.
    const RECT area = {chart.rcGraphArea.left, chart.m_rcAxisBand[FIRST_POSITION].top,
        chart.rcGraphArea.right, chart.rcGraphArea.bottom};
    for (int i = 0; i < lists.values.GetSize(); ++i) {
        const double value = annotationX(chart, lists.values[i]);
        if (!mapping.shows(value))
            continue;
        // Beside horizontal bars the x values run along the upright direction, so their lines are
        // level.
        annotations.draw(lists, {.index = i,
                                    .level = chart.bHorizontalBars != 0,
                                    .place = mapping.place(value),
                                    .band = area,
                                    .type = lists.types.GetAtSafe(i),
                                    .startOutward = chart.nBottomEdgeTicks != MinorTicks::Inward,
                                    .endOutward = chart.nTopEdgeTicks != MinorTicks::Inward,
                                    .gridShown = GridLines::hasRings(chart.m_nCurGridLineControl),
                                    .wholeOnly = chart.bHorizontalBars != 0});
    }
}
