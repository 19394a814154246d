#include "xy/plot/SeriesLine.h"
#include "xy/plot/SeriesMarks.h"

#include <ranges>

namespace {

/// A subset with its line.
struct TracedSeries {
    Series series;
    SeriesLine line;
};

/// A subset whose cells bring their own colors: each point draws the way to it.
class MulticolorLine {
public:
    MulticolorLine(BaseGrph& chart, HDC dc, const Series& series, bool steps)
        : m_chart(chart), m_dc(dc), m_series(series), m_colors(chart, series), m_steps(steps)
    {}

    void draw(const PlotCall& call)
    {
        const SeriesPoints points(m_chart, call, m_series);
        const LineGaps gaps(m_chart);
        const int lineType = m_chart.naSubsetLineTypes.GetAtSafe(m_series.subset);
        PlottedPoint last{};
        points.each([&](const PlottedPoint& point) {
            const bool begins = m_way.empty() || gaps.isBetween(last, point);
            const bool moves = begins || point.at != last.at;
            const COLORREF color = m_colors.of(points.data.cell(m_series.subset, point.point));
            if (begins || (moves && color != m_color)) {
                finish();
                m_chart.gdi.SelectCachedPen(m_dc, lineType, 0, color);
                m_color = color;
            }
            if (begins)
                m_way = {point.at};
            else if (moves)
                goOn(point.at, points.mapping.horizontal);
            last = point;
        });
        finish();
    }

private:
    void goOn(POINT at, bool horizontal)
    {
        const POINT last = m_way.back();
        if (m_steps)
            m_way.push_back(horizontal ? POINT{last.x, at.y} : POINT{at.x, last.y});
        m_way.push_back(at);
    }
    /// What comes next goes on from where this ends.
    void finish()
    {
        if (m_way.size() > 1)
            Polyline(m_dc, m_way);
        if (!m_way.empty())
            m_way = {m_way.back()};
    }

    BaseGrph& m_chart;
    HDC m_dc;
    const Series& m_series;
    const CellColors m_colors;
    const bool m_steps;
    std::vector<POINT> m_way;
    COLORREF m_color = -1;
};

/// Draws subsets as lines or steps. The first one lies on top.
class LinePainter {
public:
    LinePainter(BaseGrph& chart, const PlotCall& call, bool steps)
        : m_chart(chart),
          m_call(call),
          m_steps(steps),
          m_dc(chart.target(Layer::Data)),
          m_spots(chart),
          m_marks(chart, m_dc),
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
            drawPoints(traced.series);
        }
    }

private:
    void trace()
    {
        const LineGaps gaps(m_chart);
        for (const Series& series : seriesOf(m_chart, m_call, Distinction::LineType)) {
            if (m_chart.nPlottingStopped)
                return;
            m_lines.push_back({series, SeriesLine(m_chart, m_call, series, gaps)});
            if (m_steps)
                m_lines.back().line.makeSteps(m_chart.bHorizontalBars != 0);
        }
    }

    void selectPen(const Series& series, COLORREF color)
    {
        m_chart.gdi.SelectCachedPen(m_dc, m_chart.naSubsetLineTypes.GetAtSafe(series.subset), 0, color);
    }

    void drawShadows()
    {
        if (!m_chart.nLineShadows || !m_chart.nActiveDataShadows || m_chart.nActiveViewingStyle > 0)
            return;
        const int distance = std::max(m_chart.nLineWidth / 2, 1);
        for (const auto& [series, line] : m_lines) {
            selectPen(series, 0);
            for (int i = 0; i < line.pieceCount(); ++i)
                Polyline(m_dc, moved(line.piece(i), distance, distance));
        }
    }

    void drawLine(const TracedSeries& traced)
    {
        const auto& [series, line] = traced;
        if (CellColors(m_chart, series).areUsed()) {
            MulticolorLine(m_chart, m_dc, series, m_steps).draw(m_call);
        } else {
            selectPen(series, series.color);
            for (int i = 0; i < line.pieceCount(); ++i)
                Polyline(m_dc, line.piece(i));
        }
        for (int i = 0; i < line.pieceCount(); ++i) {
            const std::span<const POINT> piece = line.piece(i);
            if (m_barrier.isWanted(series.subset))
                m_barrier.add(piece);
            m_symbols.drawAlong(piece, series);
            // Between two gaps there would be nothing to see of it.
            if (piece.size() == 1 && m_chart.nLinesBrokenAtNulls && !m_marks.areWanted())
                m_symbols.draw(piece.front(), series);
        }
    }

    void drawPoints(const Series& series)
    {
        if (!m_marks.areWanted() && !m_spots.areWanted())
            return;
        const SeriesPoints points(m_chart, m_call, series);
        const CellColors colors(m_chart, series);
        FreshPlaces fresh(m_chart, 2 * pointMarkSize(m_chart));
        points.each([&](const PlottedPoint& point) {
            m_spots.add(point, series.subset);
            if (m_marks.areWanted() && fresh.take(point.at))
                m_marks.draw(point.at, colors.of(points.data.cell(series.subset, point.point)));
        });
    }

    BaseGrph& m_chart;
    const PlotCall& m_call;
    const bool m_steps;
    HDC m_dc;
    DataHotSpots m_spots;
    DataMarks m_marks;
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
