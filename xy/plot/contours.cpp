/*
 * Draws contour lines with their values written on them, or fills the bands between levels with
 * color. Both plotters trace the same levels on a grid, one level after the other, and look for a
 * stop only between levels. Labels find their places while the lines are drawn but are written
 * after the last line, so that no line of a later level runs across a text.
 */
#include "entity/Contrast.h"
#include "entity/TextCell.h"
#include "xy/decor/TextWriter.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/LabelFont.h"
#include "xy/plot/ContourGrid.h"
#include "xy/plot/Plotters.h"
#include "xy/scales/ScaleMapping.h"

#include <algorithm>
#include <cmath>

namespace {

/// Smaller than the labels of the axes, as long as they can be read.
SIZE levelCell(const BaseGrph& chart)
{
    constexpr double SMALLER = 0.75;
    constexpr int READABLE = 11;
    const SIZE usual = labelCell(chart);
    const SIZE smaller = cellOfHeight(usual.cy * SMALLER);
    // A usual height of 20 asks for 15. At 12, three quarters would be 9, so 11 is asked for; a
    // usual height of 8 stays 8, as labels never get larger than those of the axes.
    return smaller.cy >= READABLE ? smaller : cellOfHeight(std::min<int>(usual.cy, READABLE));
}

/// The values of contour lines, written on them.
class ContourLabels {
public:
    ContourLabels(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_cell(levelCell(chart)),
          m_writer(chart, canvas, canvas.target(Layer::Data), m_cell)
    {
        constexpr int DENSEST = 9;
        const int density = std::clamp(chart.nContourLabelDensity, 0, DENSEST);
        // On a canvas of 1000 by 500, density 0 puts labels 1000 apart and density 9 about 143.
        // The clamp also keeps the divisor positive.
        m_distance = (chart.nCanvasWidth + chart.nCanvasHeight) / (1.5 + density);
    }

    /// Finds room along a line, now and then on a long one. Neighboring levels begin at different places.
    void place(const std::vector<PointF>& line, const std::string& text, std::size_t level)
    {
        constexpr double GOLDEN = 0.618;
        const SIZE size = m_writer.sizeOf(text);
        const double length = lengthOf(line);
        // On short lines there would be more text than line.
        if (length < 3 * size.cx)
            return;
        // The fraction is 0.5 for level 0, 0.118 for level 1 and 0.736 for level 2. Taking it of
        // the shorter of both lengths lets the first label fall within the line, however short
        // that is.
        double next = std::min(length, m_distance) * std::fmod(0.5 + static_cast<double>(level) * GOLDEN, 1);
        double passed = 0;
        for (std::size_t i = 1; i < line.size(); ++i) {
            passed += distance(line[i - 1], line[i]);
            if (passed < next)
                continue;
            // Labels are centered on corners of the line, not between them: a text of 30 by 12 at
            // (100, 50) takes the room from (85, 44) to (115, 56).
            const POINT corner{ScaleMapping::nearest(line[i].x) - size.cx / 2,
                ScaleMapping::nearest(line[i].y) - size.cy / 2};
            const RECT rect{corner.x, corner.y, corner.x + size.cx, corner.y + size.cy};
            // Where the room is refused, the distance to reach stays as it is, so the very next
            // corner is tried.
            if (!m_canvas.labels.TakeIfFree(rect))
                continue;
            m_labels.push_back({text, rect});
            next = passed + m_distance;
        }
    }

    void draw(bool onPaper) const
    {
        // One brush serves all labels and must be deleted after the last of them, as GDI does not
        // free it by itself.
        const HBRUSH paper = CreateSolidBrush(m_chart.dwCurGraphBackColor);
        for (const auto& [text, rect] : m_labels) {
            if (onPaper)
                FillRect(m_canvas.target(Layer::Data), rect, paper);
            m_writer.write(text, {rect.left, rect.top}, plottingTextColor(m_chart));
        }
        DeleteObject(paper);
    }

private:
    struct Label {
        std::string text;
        RECT rect;
    };

    static double distance(PointF a, PointF b) { return std::hypot(a.x - b.x, a.y - b.y); }
    static double lengthOf(const std::vector<PointF>& line)
    {
        double length = 0;
        for (std::size_t i = 1; i < line.size(); ++i)
            length += distance(line[i - 1], line[i]);
        return length;
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    // Must stay declared before the writer, which is constructed from it.
    const SIZE m_cell;
    const TextWriter m_writer;
    double m_distance = 0;
    std::vector<Label> m_labels;
};

} // namespace

int plotContourLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const std::vector<double> levels = contourLevels(chart);
    ContourGrid grid(chart, call.position, levels);
    // -1 stands for no color of its own, and the lines take the foreground color.
    const COLORREF color = chart.nOutlineColor == -1 ? chart.dwCurGraphForeColor : chart.nOutlineColor;
    ContourLabels labels(chart, canvas);
    for (std::size_t level = 0; level < levels.size() && !chart.nPlottingStopped; ++level) {
        const std::string text = contourLevelText(chart, levels[level]);
        canvas.gdi.SelectCachedPen(dc, LinePen::solid(), color);
        for (const std::vector<PointF>& line : grid.lines(static_cast<int>(level))) {
            Polyline(dc, line);
            if (chart.m_nDataLabelsActive)
                labels.place(line, text, level);
        }
    }
    labels.draw(hasPlainBackground(chart, call.position));
    return 1;
}

int plotContourColors(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const std::vector<double> levels = contourLevels(chart);
    ContourGrid grid(chart, call.position, levels);
    for (int level = 0; level < static_cast<int>(levels.size()) && !chart.nPlottingStopped; ++level) {
        const COLORREF color = contourBandColor(chart, level);
        canvas.gdi.SelectCachedBrush(dc, color);
        grid.eachArea(level, [&](const ContourGrid::Area& area) {
            // An outline in the color of the fill widens the area by part of the pen's width, so
            // it is left out where the grid has narrow gaps.
            canvas.gdi.SelectCachedPen(dc, grid.hasNarrowGaps() ? LinePen::none() : LinePen::solid(), color);
            PolyPolygon(dc, area.points, area.counts);
            if (area.lines.empty())
                return;
            // The pen may just have been set to none, which would leave these lines invisible.
            // Each is a run of the area's own points, given by its first index and its count.
            canvas.gdi.SelectCachedPen(dc, LinePen::solid(), color);
            for (const auto& [first, count] : area.lines)
                Polyline(dc, std::span(area.points).subspan(first, count));
        });
    }
    return 1;
}
