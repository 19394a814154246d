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
        const std::vector<Series> drawn = seriesOf(m_chart, m_call, Distinction::LineType);
        trace(drawn);
        drawShadows();
        for (const TracedSeries& traced : m_lines | std::views::reverse) {
            if (m_chart.nPlottingStopped)
                return;
            drawLine(traced);
            m_marker.markPointsOf(m_call, traced.series);
        }
        finishPoints(m_chart, m_call, drawn, m_canvas);
    }

private:
    void trace(const std::vector<Series>& drawn)
    {
        for (const Series& series : drawn) {
            SeriesLine line(m_chart, m_call, series, LineGaps(m_chart, series.subset), m_way);
            if (line.pieceCount() > 0)
                m_lines.push_back({series, std::move(line)});
        }
    }

    void drawShadows()
    {
        if (lineShadowDistance(m_chart) > 0)
            for (const TracedSeries& traced : m_lines)
                m_strokes.drawShadow(traced);
    }

    void drawLine(const TracedSeries& traced)
    {
        const auto& [series, line] = traced;
        m_strokes.draw(traced);
        for (int i = 0; i < line.pieceCount(); ++i) {
            const std::span<const POINT> piece = line.piece(i);
            if (m_barrier.isWanted(series.subset))
                m_barrier.add(piece);
            m_symbols.drawAlong(piece, series);
            // Between two gaps there would be nothing to see of it.
            if (piece.size() == 1 && LineGaps(m_chart, series.subset).exist() &&
                !m_chart.nActiveMarkDataPoints)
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
    std::vector<TracedSeries> m_lines;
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
