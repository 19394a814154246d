/*
 * Draws sticks to the points of each subset, all shadows first and then the subsets from last to
 * first, each with its marked points. drawSticks chooses between two ways: drawEach strokes every
 * point by itself, while drawLongest merges the points of a pixel column into one stroke.
 * finishPoints follows once all sticks are there.
 */
#include "xy/plot/DataLabels.h"
#include "xy/plot/LineStrokes.h"
#include "xy/plot/SeriesMarks.h"

#include <ranges>

namespace {

/// Draws a line to each point: from the base line, in polar graphs from the center. The first subset lies on
/// top.
class StickPainter {
public:
    StickPainter(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
        : m_chart(chart),
          m_call(call),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data)),
          m_marker(chart, canvas)
    {}

    void draw()
    {
        SetBkMode(m_dc, TRANSPARENT);
        const std::vector<Series> drawn = seriesOf(m_chart, m_call);
        // A distance of 0 means no shadows, and drawSticks reads a shift of 0 as the sticks
        // themselves.
        if (const int shadow = lineShadowDistance(m_chart))
            for (const Series& series : drawn)
                drawSticks(series, shadow);
        for (const Series& series : drawn | std::views::reverse) {
            if (m_chart.nPlottingStopped)
                return;
            drawSticks(series, 0);
            m_marker.markPointsOf(m_call, series);
        }
        finishPoints(m_chart, m_call, drawn, m_canvas);
    }

private:
    /// With a shift: only their shadows, so far to the right and down.
    void drawSticks(const Series& series, int shift) const
    {
        const SeriesPoints points(m_chart, m_call, series);
        const CellColors colors(m_chart, series);
        // Shadows are black, whatever the color of the subset.
        selectPen(series, shift ? 0 : series.color);
        if (points.mapping.polar)
            drawEach(
                points, series, [&](POINT) { return points.mapping.polar->center(); }, shift);
        else if (const int base = baseLine(m_chart, m_call, points.mapping); colors.areUsed() && !shift)
            drawEach(
                points, series,
                [&](POINT at) {
                    return POINT{at.x, base};
                },
                shift);
        else
            drawLongest(points, base, shift);
    }

    void selectPen(const Series& series, COLORREF color) const
    {
        m_canvas.gdi.SelectCachedPen(m_dc, m_chart.naSubsetLineTypes.GetAtSafe(series.subset), color);
    }

    void stroke(POINT from, POINT to, int shift) const
    {
        MoveTo(m_dc, from.x + shift, from.y + shift);
        LineTo(m_dc, to.x + shift, to.y + shift);
    }

    template <class FootOf>
    void drawEach(const SeriesPoints& points, const Series& series, FootOf footOf, int shift) const
    {
        const CellColors colors(m_chart, series);
        points.each([&](const PlottedPoint& point) {
            // The pen chosen in drawSticks holds for the whole subset; here it is replaced before
            // each stick by one in the color of its cell.
            if (colors.areUsed() && !shift)
                selectPen(series, colors.of(points.data.cell(series.subset, point.point)));
            stroke(footOf(point.at), point.at, shift);
        });
    }

    /// Of the sticks in one pixel column only the longest ones upward and downward can be seen.
    void drawLongest(const SeriesPoints& points, int base, int shift) const
    {
        struct Reach {
            int top, bottom;
        };
        // Each column starts with no length at the base line, so one without points is never
        // stroked. With the base at 300 and points at 120, 200 and 350 in one column, top becomes
        // 120 and bottom 350: a single stroke covers all three sticks.
        std::vector<Reach> columns(static_cast<std::size_t>(m_chart.nCanvasWidth), {base, base});
        points.each([&](const PlottedPoint& point) {
            // Points beyond the canvas have no column, and their x would index outside the vector.
            if (point.at.x < 0 || point.at.x >= m_chart.nCanvasWidth)
                return;
            Reach& reach = columns[static_cast<std::size_t>(point.at.x)];
            reach.top = std::min(reach.top, point.at.y);
            reach.bottom = std::max(reach.bottom, point.at.y);
        });
        for (int x = 0; const auto& [top, bottom] : columns) {
            // Also leaves out columns whose points all lie on the base line.
            if (top < bottom)
                stroke({x, top}, {x, bottom}, shift);
            ++x;
        }
    }

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    Canvas& m_canvas;
    HDC m_dc;
    PointMarker m_marker;
};

} // namespace

int plotSticks(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    StickPainter(chart, call, canvas).draw();
    return 1;
}
