/*
 * Draws the small samples of plotting methods for the legend and for table annotations, and tells
 * how wide each one is. The method's code decides the form: markerOf is asked first, then lineOf,
 * and a code that neither knows becomes a filled box. SamplePainter settles cell size and
 * background once, in its constructor, and its drawing methods place everything by them.
 * sampleWidth works without a painter but uses the same lookups and LinePieces, so a change to
 * those affects both the measured and the drawn width.
 */
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "entity/Symbols.h"

#include <algorithm>
#include <utility>

namespace {

constexpr COLORREF BLACK = RGB(0, 0, 0);
constexpr COLORREF WHITE = RGB(255, 255, 255);

/// A sample of a point method: the symbol that a code shows, and its size against the usual one.
struct MarkerSample {
    int pointType = -1; ///< -1 for the codes of other samples
    double size = 1;
};

// The first three ranges show the same twelve symbols in three sizes: codes 3, 15 and 27 all give
// symbol 2, at 1, 0.8 and 1.2 times the usual size. The later codes map straight to the symbol one
// below them, so 73 gives 72.
MarkerSample markerOf(int code)
{
    if (code >= 1 && code <= 12)
        return {code - 1};
    if (code >= 13 && code <= 24)
        return {code - 13, 0.8};
    if (code >= 25 && code <= 36)
        return {code - 25, 1.2};
    if (code == 73 || code == 74 || (code >= 93 && code <= 100))
        return {code - 1};
    return {};
}

/// A sample of a line method. Drawn with bars it is a row of dashes, then dots.
struct LineSample {
    int code;
    int lineType;
    double thickness; ///< of the bars, in text heights
    int dashes = 0;
    int dots = 0;
};
// Entries without dashes and dots are drawn as one unbroken bar.
constexpr LineSample kLineSamples[] = {
    {38, PS_SOLID, 0.3},
    {39, PS_DASH, 0.3, 2, 0},
    {40, PS_DOT, 0.3, 0, 4},
    {41, PS_DASHDOT, 0.3, 1, 1},
    {42, PS_DASHDOTDOT, 0.3, 1, 2},
    {43, LINE_THICK, 0.5},
    {44, LINE_DOUBLE, 0.75},
    {87, LINE_MEDIUM, 0.4},
    {88, LINE_BROAD, 0.63},
    {89, LINE_TRIPLE, 0.9},
    {90, LINE_THIN, 0.25},
    {91, LINE_FINE, 0.2},
};

const LineSample* lineOf(int code)
{
    const auto* line = std::ranges::find(kLineSamples, code, &LineSample::code);
    return line == std::end(kLineSamples) ? nullptr : line;
}

/// Lengths of a line sample's pieces.
struct LinePieces {
    // A character width of 10 gives 65 for the whole line, 50 for a dash, 15 for a dot and 7 for a
    // gap. The gap is computed from the dot, so dot must stay declared before it.
    explicit LinePieces(int charWidth)
        : whole(ToInt(charWidth * 6.5)), dash(charWidth * 5), dot(ToInt(charWidth * 1.5)), gap(dot / 2)
    {}
    int lengthOf(const LineSample& line, bool asLine) const
    {
        const int pieces = line.dashes + line.dots;
        // Gaps lie only between pieces: at character width 10, one dash and two dots take 50 + 30
        // + 2 * 7 = 94.
        return asLine || pieces == 0 ? whole : line.dashes * dash + line.dots * dot + (pieces - 1) * gap;
    }
    int whole, dash, dot, gap;
};

class SamplePainter {
public:
    SamplePainter(const RBaseEnt& chart, Canvas& canvas, HDC dc, POINT at, const MethodSample& sample);
    void draw();

private:
    void drawMarker(const MarkerSample& marker);
    void drawLine(const LineSample& line);
    void drawBars(const LineSample& line, int left, int middle);
    void drawBox();

    const RBaseEnt& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    POINT m_at;
    const MethodSample& m_sample;
    COLORREF m_background;
    int m_height; ///< of the text cell
    int m_width;
};

SamplePainter::SamplePainter(
    const RBaseEnt& chart, Canvas& canvas, HDC dc, POINT at, const MethodSample& sample)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_at(at),
      m_sample(sample),
      m_background(chart.dwCurGraphBackColor),
      m_height(chart.nLegendTextHeight),
      m_width(chart.nLegendTextWidth)
{
    // A negative index stands for the legend, whose cell size and background are set above.
    if (sample.table < 0)
        return;
    const TableAnnotation& table = chart.tables[static_cast<std::size_t>(sample.table)];
    m_background = table.backColor(chart);
    m_height = table.nRowHeight;
    m_width = table.nCharWidth;
    // The drawing methods center on this x, so a table's position moves to the middle of its cell,
    // while the legend's is used as it comes.
    m_at.x += sample.cellWidth / 2;
}

void SamplePainter::draw()
{
    const Selected pen(
        m_dc, CreatePen(PS_SOLID, m_chart.nLineWidth, m_sample.shadow ? BLACK : m_sample.color));
    const Selected brush(m_dc, CreateSolidBrush(m_sample.color));
    if (const MarkerSample marker = markerOf(m_sample.code); marker.pointType >= 0)
        drawMarker(marker);
    else if (const LineSample* const line = lineOf(m_sample.code))
        drawLine(*line);
    else
        drawBox();
}

void SamplePainter::drawMarker(const MarkerSample& marker)
{
    // The box ends one text height above the given y. With height 20 and y 100 it reaches from 62
    // to 80, the inset of 2 keeping it off the row above.
    const int inset = ToInt(0.1 * m_height);
    const RECT box{
        m_at.x - 2 * m_width, m_at.y - 2 * m_height + inset, m_at.x + 2 * m_width, m_at.y - m_height};
    const bool open = m_background == PAINTED_AREA;
    if (!m_chart.nSymbolSamplesUnboxed && !(open && m_chart.nBitmapsAndGradients)) {
        const Selected ground(m_dc, CreateSolidBrush(open ? HOLLOW : m_sample.shadow ? BLACK : m_background));
        Rectangle(m_dc, box.left, box.top, box.right, box.bottom);
    }
    // At character width 8 the half size is 6 for a usual symbol and 7 for one of size 1.2.
    const int half = ToInt(0.7 * m_width * marker.size + 0.5);
    drawPointSymbol(
        marker.pointType, m_dc, (box.left + box.right) / 2, (box.top + box.bottom) / 2, half, half);
}

void SamplePainter::drawLine(const LineSample& line)
{
    const LinePieces pieces(m_width);
    const bool asLine = m_chart.nLineSamplesAsLines != 0;
    const int room = m_sample.showSymbol ? m_width : 0;
    // Symbol and line are centered together: at character width 10 a solid line with a symbol
    // takes 10 + 65 = 75 and starts 37 left of the middle.
    const int length = room + pieces.lengthOf(line, asLine);
    const int left = m_at.x - length / 2;
    const int y = m_at.y - m_height - m_height / 2;
    SetBkMode(m_dc, TRANSPARENT);
    if (m_sample.showSymbol) {
        const Selected pen(m_dc, CreatePen(PS_SOLID, 1, m_sample.color));
        drawPointSymbol(m_sample.pointType, m_dc, left + room / 2, y, m_height / 4, m_height / 4);
    }
    if (!asLine) {
        drawBars(line, left + room, y);
        return;
    }
    const LinePen linePen = m_canvas.gdi.penOf(line.lineType);
    const Selected pen(m_dc, CreatePen(linePen.style(), linePen.width(), m_sample.color));
    // The line is six characters long and centered in the 6.5 that LinePieces reserves, which at
    // width 10 leaves 2 on the left.
    const int start = left + room + (pieces.whole - 6 * m_width) / 2;
    MoveTo(m_dc, start, y);
    LineTo(m_dc, start + 6 * m_width, y);
}

void SamplePainter::drawBars(const LineSample& line, int left, int middle)
{
    const LinePieces pieces(m_width);
    // At least 1, so that a fine line in a tiny font does not vanish. At height 20 code 38 gives
    // 6: a pen of width 1 then outlines in lineColor, but one of width 2 would need more than 8
    // and takes the sample's color.
    const int thickness = std::max(ToInt(line.thickness * m_height), 1);
    // An outline must leave the color to be seen.
    const bool outlined = thickness > 4 * m_chart.nLineWidth;
    const Selected pen(
        m_dc, CreatePen(PS_SOLID, m_chart.nLineWidth, outlined ? m_sample.lineColor : m_sample.color));
    const int top = middle - thickness / 2;
    // Each call moves left past its bar and the gap, so the order of the calls is the order on
    // screen.
    const auto bar = [&](int width) {
        Rectangle(m_dc, left, top, left + width, top + thickness);
        left += width + pieces.gap;
    };
    if (line.dashes + line.dots == 0)
        bar(pieces.whole);
    for (int i = 0; i < line.dashes; ++i)
        bar(pieces.dash);
    for (int i = 0; i < line.dots; ++i)
        bar(pieces.dot);
}

void SamplePainter::drawBox()
{
    // Lower than a marker's box: at text height 20 it reaches from 38 to 24 above y, which makes
    // it 14 high.
    const RECT box{m_at.x - 2 * m_width, m_at.y - 2 * m_height + ToInt(0.1 * m_height), m_at.x + 2 * m_width,
        m_at.y - m_height - ToInt(0.2 * m_height)};
    // 0 to 5 are the hatch styles that GDI knows; with another value, or for a shadow, the box is
    // filled solid.
    const bool hatched = m_sample.hatched && !m_sample.shadow && m_sample.hatch >= 0 && m_sample.hatch <= 5;
    if (hatched)
        m_canvas.gdi.SetHatchGround(m_dc);
    {
        const Selected brush(m_dc,
            hatched ? CreateHatchBrush(m_sample.hatch, m_sample.color) : CreateSolidBrush(m_sample.color));
        const Selected pen(m_dc,
            CreatePen(PS_SOLID, m_chart.nLineWidth, m_sample.shadow ? BLACK : m_chart.dwCurGraphForeColor));
        if (m_sample.threeD)
            m_canvas.Draw3DBar(m_dc, box, m_sample.color);
        else
            Rectangle(m_dc, box.left, box.top, box.right, box.bottom);
    }
    // The level lines of a hatch may all miss a small box.
    constexpr int LINE_DISTANCE = 8;
    // At text height 10 the box is only 7 high and can fall between two level lines, so one is
    // drawn through its middle by hand. At height 20 it is 14 high and needs none.
    if (hatched && (m_sample.hatch == HS_HORIZONTAL || m_sample.hatch == HS_CROSS) &&
        box.height() <= LINE_DISTANCE) {
        const Selected pen(m_dc, CreatePen(PS_SOLID, 1, m_sample.color));
        const int middle = (box.top + box.bottom) / 2;
        MoveTo(m_dc, box.left + 1, middle);
        LineTo(m_dc, box.right - 1, middle);
    }
    if (m_sample.showSymbol) {
        // Black shows on white and between hatch lines; other fills get a white symbol.
        const COLORREF color = m_sample.color == WHITE || m_sample.hatched ? BLACK : WHITE;
        const Selected pen(m_dc, CreatePen(PS_SOLID, m_chart.nLineWidth, color));
        const Selected brush(m_dc, CreateSolidBrush(color));
        drawPointSymbol(m_sample.pointType, m_dc, (box.left + box.right) / 2 - 1, (box.top + box.bottom) / 2,
            m_height / 4, m_height / 4);
    }
    // Leaves the context in the same state whether or not a hatch ground was set above.
    SetBkMode(m_dc, TRANSPARENT);
    SetBkColor(m_dc, m_chart.dwCurDeskBackColor);
}

} // namespace

void Canvas::DrawPlottingMethodSample(HDC dc, int x, int y, const MethodSample& sample)
{
    if (dc && sample.code != HIDDEN_LEGEND_ITEM)
        SamplePainter(m_chart, *this, dc, {x, y}, sample).draw();
}

// Has to match what SamplePainter draws. At character width 10 a solid line takes 65, or 75 with
// its symbol, and a box 40. Markers up to code 36 shrink to 20 when drawn without boxes; those
// with higher codes keep 40.
int sampleWidth(const RBaseEnt& chart, int code, int charWidth, bool withSymbol)
{
    if (const LineSample* const line = lineOf(code))
        return (withSymbol ? charWidth : 0) +
               LinePieces(charWidth).lengthOf(*line, chart.nLineSamplesAsLines != 0);
    return markerOf(code).pointType >= 0 && code <= 36 && chart.nSymbolSamplesUnboxed ? 2 * charWidth
                                                                                      : 4 * charWidth;
}
