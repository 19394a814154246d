/*
 * Draws subsets as straight lines or as steps; the two entry functions differ only in the Way they
 * hand to LinePainter. Its draw lays down the shadows first, then each line with its marked
 * points, and leaves finishPoints for the end. Each line is traced once more for its own drawing,
 * then cut into pieces for symbols and the label barrier.
 */
#include "xy/plot/DataLabels.h"
#include "xy/plot/LineStrokes.h"
#include "xy/plot/SeriesMarks.h"

#include <ranges>

namespace {

/// Draws subsets as lines or steps. The first one lies on top.
class LinePainter {
public:
    LinePainter(const BaseGrph& chart, const PlotCall& call, Way way, Canvas& canvas)
        : m_chart(chart),
          m_call(call),
          m_way(way),
          m_canvas(canvas),
          m_strokes(chart, call, way, canvas),
          m_marker(chart, canvas),
          m_symbols(chart, canvas),
          m_barrier(chart, canvas)
    {}

    void draw()
    {
        SetBkMode(m_canvas.target(Layer::Data), TRANSPARENT);
        // Ribbons of many points are lines, too.
        const std::vector<Series> drawn = seriesOf(m_chart, m_call, Distinction::LineType);
        // All shadows come before the first line, so that none falls on a line already drawn.
        if (lineShadowDistance(m_chart) > 0)
            for (const Series& series : drawn)
                m_strokes.drawShadow(trace(series, LineUse::Stroke));
        for (const Series& series : drawn | std::views::reverse) {
            // Stopping here also skips finishPoints.
            if (m_chart.nPlottingStopped)
                return;
            drawLine(series);
            m_marker.markPointsOf(m_call, series);
        }
        finishPoints(m_chart, m_call, drawn, m_canvas);
    }

private:
    TracedSeries trace(const Series& series, LineUse use) const
    {
        return {series, {m_chart, m_call, series, m_way, use}};
    }

    void drawLine(const Series& series)
    {
        const bool isBarrier = m_barrier.isWanted(series.subset);
        const bool isFollowed = isBarrier || m_symbols.areWanted();
        // Places along the line are asked for only when the barrier or the symbols will use them.
        const TracedSeries traced = trace(series, isFollowed ? LineUse::StrokeAndPlaces : LineUse::Stroke);
        m_strokes.draw(traced);
        // Between two gaps there would be nothing to see of a point.
        const bool showsLonely = traced.line.mayHaveGaps() && !m_chart.nActiveMarkDataPoints;
        // The pieces are walked only if something needs them. With values at points 1, 3, 5 and 6
        // and gaps between the others, the pieces hold 1, 1 and 2 points, and the first two get a
        // symbol of their own.
        for (int i = 0; (isFollowed || showsLonely) && i < traced.line.pieceCount(); ++i) {
            const std::span<const POINT> piece = traced.line.piece(i);
            if (isBarrier)
                m_barrier.add(piece);
            m_symbols.drawAlong(piece, series);
            if (showsLonely && piece.size() == 1)
                m_symbols.draw(piece.front(), series);
        }
    }

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    const Way m_way;
    Canvas& m_canvas;
    const LineStrokes m_strokes;
    PointMarker m_marker;
    LineSymbols m_symbols;
    LabelBarrier m_barrier;
};

} // namespace

int plotLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    LinePainter(chart, call, Way::Straight, canvas).draw();
    return 1;
}

int plotSteps(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    LinePainter(chart, call, Way::Steps, canvas).draw();
    return 1;
}
