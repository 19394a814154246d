#include "xy/plot/DataLabels.h"
#include "xy/plot/LineStrokes.h"
#include "xy/plot/SeriesMarks.h"

#include <ranges>

namespace {

/// Draws subsets as lines or steps. The first one lies on top.
class LinePainter {
public:
    LinePainter(BaseGrph& chart, const PlotCall& call, bool steps)
        : m_chart(chart),
          m_call(call),
          m_steps(steps),
          m_dc(chart.canvas.target(Layer::Data)),
          m_strokes(chart, m_dc, call, steps ? Way::Steps : Way::Straight),
          m_marker(chart, m_dc),
          m_symbols(chart, m_dc),
          m_barrier(chart)
    {}

    void draw()
    {
        SetBkMode(m_dc, TRANSPARENT);
        trace();
        drawShadows();
        for (const TracedSeries& traced : m_lines | std::views::reverse) {
            if (m_chart.nPlottingStopped)
                return;
            drawLine(traced);
            m_marker.markPointsOf(m_call, traced.series);
        }
        DataHotSpots spots(m_chart);
        for (const TracedSeries& traced : m_lines)
            spots.addPointsOf(m_call, traced.series);
        const DataLabels labels(m_chart, m_dc, m_call);
        for (const TracedSeries& traced : m_lines)
            labels.draw(traced.series);
    }

private:
    void trace()
    {
        for (const Series& series : seriesOf(m_chart, m_call, Distinction::LineType)) {
            if (m_chart.nPlottingStopped)
                return;
            m_lines.push_back(
                {series, SeriesLine(m_chart, m_call, series, LineGaps(m_chart, series.subset))});
            if (m_steps)
                m_lines.back().line.makeSteps(m_chart.bHorizontalBars != 0);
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

    BaseGrph& m_chart;
    const PlotCall& m_call;
    const bool m_steps;
    HDC m_dc;
    const LineStrokes m_strokes;
    PointMarker m_marker;
    LineSymbols m_symbols;
    LabelBarrier m_barrier;
    std::vector<TracedSeries> m_lines;
};

} // namespace

int plotLines(BaseGrph& chart, const PlotCall& call)
{
    LinePainter(chart, call, false).draw();
    return 1;
}

int plotSteps(BaseGrph& chart, const PlotCall& call)
{
    LinePainter(chart, call, true).draw();
    return 1;
}
