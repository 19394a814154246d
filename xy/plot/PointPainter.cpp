/*
 * Draws the subsets of one plot call as symbols or bubbles, with any lines that join them. draw()
 * first gathers the subsets and their lines in m_series, which the later passes share, so that a
 * line is worked out once for both its shadow and itself. Shadows of all subsets come first, then
 * line and figures subset by subset, then marks and hot spots, and labels last. On the way, lines
 * and figures are reported to the label barrier, so labels have to wait until everything else is
 * drawn.
 */
#include "xy/plot/PointPainter.h"
#include "entity/Symbols.h"

#include "xy/plot/DataLabels.h"

#include <algorithm>
#include <array>
#include <cstddef>

namespace {

constexpr int DISC = 3;

/// What the host can ask for in windows: symbols below a size are all of one size, in pixels.
struct WindowSize {
    int below;
    int size;
};
// The row is chosen by nMinPointSize. With {8, 3} a size of 5 or 7 becomes 3, while 8 stays 8. The
// first row changes nothing, as symbolSize() gives at least 1.
constexpr WindowSize kSizesInWindow[] = {{0, 0}, {1, 1}, {8, 3}, {12, 5}};

// Without a window, or with a setting outside 0 to 3, the size stays a share of the canvas.
int pointSymbolSize(const BaseGrph& chart)
{
    const int size = symbolSize(chart, chart.nPointSize);
    const bool isChosen = chart.m_hWnd && chart.nMinPointSize >= 0 && chart.nMinPointSize < 4;
    const WindowSize inWindow = kSizesInWindow[isChosen ? chart.nMinPointSize : 0];
    return size < inWindow.below ? inWindow.size : size;
}

/// Bubbles show the z values of their points.
class BubbleSizes {
public:
    // On a canvas 1000 wide the largest bubble has half a size of 34, 50 or 75, for nBubbleSize 0,
    // any other value and 2.
    explicit BubbleSizes(const BaseGrph& chart)
        : m_least(chart.zExtents.dMin),
          m_span(chart.zExtents.dMax - chart.zExtents.dMin),
          m_largest(chart.nCanvasWidth * (chart.nBubbleSize == 0      ? 0.034
                                             : chart.nBubbleSize == 2 ? 0.075
                                                                      : 0.05))
    {}

    /// Half of it.
    int of(double z) const
    {
        // If all z values are equal the span is 0, and every bubble gets the smallest size instead
        // of a division by zero. Clamping keeps values outside the extents from growing or
        // shrinking further.
        const double share = m_span > 0 ? std::clamp((z - m_least) / m_span, 0.0, 1.0) : 0;
        // The lowest value still gets a tenth of the largest size. With extents 10 to 30 and a
        // largest size of 100, z = 20 has the share 0.5 and a size of about 55.
        return std::max(ToInt(m_largest * (0.1 + 0.9 * share)), 2);
    }

private:
    const double m_least;
    const double m_span;
    const double m_largest;
};

} // namespace

// Chart, call, method and canvas are kept by reference and must outlive the painter. m_size has to
// be declared before m_signs, whose size is worked out from it.
PointPainter::PointPainter(
    const BaseGrph& chart, const PlotCall& call, const PointMethod& method, Canvas& canvas)
    : m_chart(chart),
      m_call(call),
      m_method(method),
      m_canvas(canvas),
      m_dc(canvas.target(Layer::Data)),
      m_strokes(chart, call, method.way, canvas),
      m_spots(chart, call, canvas),
      m_marker(chart, canvas),
      m_barrier(chart, canvas),
      m_size(pointSymbolSize(chart)),
      // Smaller than the points, so that nobody takes them for some.
      m_signs(chart, method.signs == LineSigns::Along ? std::max(m_size / 2, 1) : m_size, canvas)
{}

void PointPainter::draw()
{
    SetBkMode(m_dc, TRANSPARENT);
    for (const Series& series : seriesOf(m_chart, m_call)) {
        // When plotting is stopped, nothing is drawn at all; stopped in the second loop, the chart
        // stays without marks, hot spots and labels.
        if (m_chart.nPlottingStopped)
            return;
        m_series.push_back({series, m_method.line ? m_method.line(series) : SeriesLine({})});
    }
    // All shadows go before the first line, or the shadow of a later subset would fall on the
    // figures of an earlier one.
    drawShadows();
    for (const TracedSeries& traced : m_series) {
        if (m_chart.nPlottingStopped)
            return;
        drawLine(traced);
        drawFigures(traced.series);
    }
    // A loop of its own, so that figures of later subsets cannot cover the marks of earlier ones.
    for (const TracedSeries& traced : m_series) {
        // Symbols are marks themselves.
        if (m_method.figure != PointFigure::Symbol)
            m_marker.markPointsOf(m_call, traced.series);
        m_spots.addPointsOf(m_call, traced.series);
    }
    labelPoints();
}

void PointPainter::drawShadows()
{
    // The distance doubles as a flag further on: any shift other than 0 means that a shadow is
    // drawn, so a distance of 0 must end here.
    const int distance = lineShadowDistance(m_chart);
    if (distance == 0)
        return;
    for (const TracedSeries& traced : m_series) {
        m_strokes.drawShadow(traced);
        drawFigures(traced.series, distance);
    }
}

void PointPainter::drawLine(const TracedSeries& traced)
{
    const auto& [series, line] = traced;
    // Without a line the cells' colors would still lead from point to point.
    if (m_method.line)
        m_strokes.draw(traced);
    for (int i = 0; i < line.pieceCount(); ++i) {
        // Pieces are reported here and not with the shadows, so each counts once as an obstacle
        // for labels.
        if (m_barrier.isWanted(series.subset))
            m_barrier.add(line.piece(i));
        if (m_method.signs == LineSigns::Along)
            m_signs.drawAlong(line.piece(i), series);
    }
    if (m_method.signs != LineSigns::OnPoints || !m_signs.areWanted())
        return;
    // The method's line may take another way than from point to point, so signs on points need a
    // line made from the data itself.
    const SeriesLine points(m_chart, m_call, series);
    for (int i = 0; i < points.pieceCount(); ++i)
        m_signs.drawOn(points.piece(i), series);
}

void PointPainter::drawFigures(const Series& series, int shift)
{
    if (m_method.figure == PointFigure::Symbol)
        drawSymbols(series, shift);
    else if (m_method.figure == PointFigure::Bubble)
        drawBubbles(series, shift);
}

void PointPainter::drawSymbols(const Series& series, int shift)
{
    const SeriesPoints points(m_chart, m_call, series);
    const CellColors colors(m_chart, series);
    const CellSymbols symbols(m_chart, series);
    SymbolRuns runs(m_chart, m_canvas, m_size, m_chart.nLineWidth, std::nullopt, shift);
    // Symbols reach m_size to each side, hence a spacing of twice that. The flag tells whether
    // cells can differ in color or symbol, in which case one mark cannot simply stand for its
    // neighbor.
    MarksInSight marks(m_chart, 2 * m_size, colors.areUsed() || symbols.areUsed(), runs);
    points.each([&](const PlottedPoint& point) {
        marks.add(point.at, [&] {
            const int cell = points.data.cell(series.subset, point.point);
            // Shadows are black, whatever the cell's color. The place is left unshifted because
            // the runs got the shift already.
            return MarksInSight::Mark{point.at, symbols.of(cell), shift ? 0 : colors.of(cell)};
        });
    });
    marks.finish();
    if (!shift && m_barrier.isWanted(series.subset))
        keepLabelsOff(points);
}

void PointPainter::keepLabelsOff(const SeriesPoints& points)
{
    // Symbols in a crowd would only repeat the same obstacle, so just those at fresh places are
    // added.
    FreshPlaces fresh(m_chart, 2 * m_size, thinningOf(m_chart));
    points.each([&](const PlottedPoint& point) {
        if (fresh.take(point.at))
            m_barrier.addSymbol(point.at, m_size);
    });
}

void PointPainter::drawBubbles(const Series& series, int shift)
{
    const SeriesPoints points(m_chart, m_call, series);
    const CellColors colors(m_chart, series);
    const BubbleSizes sizes(m_chart);
    // Only the bubbles themselves keep labels off, not their shadows, and only while data labels
    // are active.
    const bool keepsLabelsOff = !shift && m_chart.m_nDataLabelsActive && m_barrier.isWanted(series.subset);
    // Bubbles that overlap stay apart by their edges.
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), shift ? 0 : m_chart.dwCurGraphBackColor);
    points.each([&](const PlottedPoint& point) {
        const double z = points.data.z(series.subset, point.point);
        // A point can have x and y but no z; it gets no bubble, and no obstacle for labels either.
        if (points.data.isMissingZ(z))
            return;
        const int cell = points.data.cell(series.subset, point.point);
        m_canvas.gdi.SelectCachedBrush(m_dc, shift ? 0 : colors.of(cell));
        const int size = sizes.of(z);
        drawPointSymbol(DISC, m_dc, point.at.x + shift, point.at.y + shift, size, size);
        if (keepsLabelsOff)
            m_canvas.labels.AddDisc(point.at, textDistance(size));
    });
}

void PointPainter::labelPoints()
{
    if (m_method.figure == PointFigure::None)
        return;
    DataLabels labels(m_chart, m_call, m_canvas);
    const DataMatrix data(m_chart);
    const BubbleSizes bubbles(m_chart);
    // Each label is told half the size of its own figure: bubbles differ from point to point,
    // while symbols all have m_size. Labels of all subsets are gathered before any is drawn.
    for (const auto& [series, line] : m_series)
        labels.add(series, [&, subset = series.subset](const PlottedPoint& point) {
            return m_method.figure == PointFigure::Bubble ? bubbles.of(data.z(subset, point.point)) : m_size;
        });
    labels.draw();
}
