/*
 * Strokes the lines of subsets into the data layer as polylines. Where the cells bring their own
 * colors and the way is no curve, a helper walks the points and breaks the line wherever the color
 * changes. All else, shadows included, takes the pieces that the traced line holds ready and
 * strokes them with one pen.
 */
#include "xy/plot/LineStrokes.h"

#include "xy/plot/FineLine.h"
#include "xy/plot/SeriesMarks.h"

#include <algorithm>

namespace {

/// A subset whose cells bring their own colors: each point draws the way to it.
class MulticolorLine {
public:
    MulticolorLine(const BaseGrph& chart, const TracedSeries& traced, bool steps, Canvas& canvas)
        : m_chart(chart),
          m_series(traced.series),
          m_behindGaps(traced.line.behindGaps()),
          m_colors(chart, traced.series),
          m_steps(steps),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data))
    {}

    // Collects corners in `m_way` as long as pen and line go on, and strokes them when either
    // ends. The gaps are used up on the way, so an object can draw only once.
    void draw(const PlotCall& call)
    {
        const SeriesPoints points(m_chart, call, m_series);
        const int lineType = m_chart.naSubsetLineTypes.GetAtSafe(m_series.subset);
        PlottedPoint last{};
        points.each([&](const PlottedPoint& point) {
            // Only the front of the list is compared, so the places behind gaps must come in the
            // order in which the points are visited.
            const bool isBehindGap = !m_behindGaps.empty() && m_behindGaps.front() == point.place;
            if (isBehindGap)
                m_behindGaps = m_behindGaps.subspan(1);
            const bool begins = m_way.empty() || isBehindGap;
            // A point on the same unit as the last one adds no corner and changes no color.
            const bool moves = begins || point.at != last.at;
            const COLORREF color = m_colors.of(points.data.cell(m_series.subset, point.point));
            // With A and B red and C blue, reaching C strokes A to B in red and keeps B; then blue
            // is selected and B to C becomes blue.
            if (begins || (moves && color != m_color)) {
                finish();
                m_canvas.gdi.SelectCachedPen(m_dc, lineType, color);
                m_color = color;
            }
            // This also drops the corner that `finish` kept, or a line would bridge the gap.
            if (begins)
                m_way = {point.at};
            else if (moves && m_steps)
                stepTo(point.at, points.mapping.horizontal);
            else if (moves)
                goTo(points.mapping, last, point);
            last = point;
        });
        finish();
    }

private:
    void stepTo(POINT at, bool horizontal)
    {
        const POINT last = m_way.back();
        // The corner keeps the old value up to the new place: from (10, 50) to (30, 20) it is (30,
        // 50), or (10, 20) in a horizontal chart.
        m_way.push_back(horizontal ? POINT{last.x, at.y} : POINT{at.x, last.y});
        m_way.push_back(at);
    }
    void goTo(const PlotMapping& mapping, const PlottedPoint& from, const PlottedPoint& to)
    {
        if (isFar(from.at) || isFar(to.at))
            for (const PointF& bend : Bends(mapping.exactAt(from.x, from.y), mapping.exactAt(to.x, to.y)))
                m_way.push_back(nearestUnits(bend));
        m_way.push_back(to.at);
    }
    /// What comes next goes on from where this ends.
    void finish()
    {
        // A single corner makes no line, so a point between two gaps leaves nothing here.
        if (m_way.size() > 1)
            Polyline(m_dc, m_way);
        if (!m_way.empty())
            m_way = {m_way.back()};
    }

    const BaseGrph& m_chart;
    const Series& m_series;
    std::span<const int> m_behindGaps;
    const CellColors m_colors;
    const bool m_steps;
    Canvas& m_canvas;
    HDC m_dc;
    std::vector<POINT> m_way;
    COLORREF m_color = -1;
};

} // namespace

void LineStrokes::draw(const TracedSeries& traced) const
{
    // Curves never get here with several colors; they are stroked in the color of the subset.
    if (m_way != Way::Curve && CellColors(m_chart, traced.series).areUsed())
        MulticolorLine(m_chart, traced, m_way == Way::Steps, m_canvas).draw(m_call);
    else
        strokePieces(traced, traced.series.color, 0);
}

void LineStrokes::drawShadow(const TracedSeries& traced) const
{
    // A distance of 0 does not skip the drawing: the pieces would then be stroked in black where
    // they are.
    strokePieces(traced, 0, lineShadowDistance(m_chart));
}

void LineStrokes::strokePieces(const TracedSeries& traced, COLORREF color, int shift) const
{
    const auto& [series, line] = traced;
    m_canvas.gdi.SelectCachedPen(m_dc, m_chart.naSubsetLineTypes.GetAtSafe(series.subset), color);
    const auto stroke = [&](auto piece) {
        if (shift)
            Polyline(m_dc, moved(piece, shift, shift));
        else
            Polyline(m_dc, piece);
    };
    // The fine piece has fractions of units and goes first; where it is empty, the piece with the
    // same index stands in.
    for (int i = 0; i < line.pieceCount(); ++i)
        if (const std::span<const PointF> fine = line.finePiece(i); !fine.empty())
            stroke(fine);
        else
            stroke(line.piece(i));
}

int lineShadowDistance(const BaseGrph& chart)
{
    if (!chart.nLineShadows || !chart.nActiveDataShadows || chart.nActiveViewingStyle > 0)
        return 0;
    // Half the line width, rounded down, but at least 1: a width of 5 gives 2, a width of 1 gives
    // 1.
    return std::max(chart.nLineWidth / 2, 1);
}
