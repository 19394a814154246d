/*
 * Paints the cube around the data: filled walls, grid lines and ticks of each axis, marks at given
 * places, and the twelve edges. Places in the cube go through the view of the chart to canvas
 * points, and Walls tells which faces and axis edges to use. The pen is state of the device
 * context, so each step selects its own before it draws.
 */
#include "kinds/graph3d/CubePainter.h"

#include "kinds/graph3d/SpaceLabels.h"
#include "kinds/graph3d/SpaceLines.h"

#include <algorithm>
#include <array>
#include <cmath>

CubePainter::CubePainter(const SGraph3D& chart, Canvas& canvas, HDC dc)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_view(chart.view),
      m_walls(chart.view),
      m_lineColor(spaceLineColor(chart)),
      m_tickLength(spaceTickLength(chart))
{}

void CubePainter::line(const Place& from, const Place& to)
{
    Polyline(m_dc, std::array{m_view.at(from), m_view.at(to)});
}

void CubePainter::drawWalls()
{
    SetBkMode(m_dc, TRANSPARENT);
    // The polygons of fillWalls are outlined with this pen, so it must be selected before them;
    // drawGrid replaces it.
    selectGridPen(m_chart, m_canvas, m_dc, m_lineColor);
    fillWalls();
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        if (AxisParts(m_chart, direction).ticks)
            drawGrid(direction);
}

void CubePainter::fillWalls()
{
    const auto fill = [&](const Walls::Corners& corners, SpaceDirection direction) {
        std::array<POINT, 4> points;
        std::ranges::transform(corners, points.begin(), [&](const Place& place) { return m_view.at(place); });
        m_canvas.gdi.SelectCachedBrush(m_dc, wallColor(m_chart, direction).value_or(-1));
        Polygon(m_dc, points);
    };
    if (AxisParts(m_chart, SpaceDirection::X).any)
        fill(m_walls.floor(), SpaceDirection::X);
    if (AxisParts(m_chart, SpaceDirection::Y).any)
        for (const Walls::Corners& wall : m_walls.uprights())
            fill(wall, SpaceDirection::Y);
}

void CubePainter::drawTick(const AxisEdge& edge, double place, double length)
{
    const PicturePoint from = m_view(edge.at(place));
    // Rounding comes after the length is added to the exact start, so that it doesn't bend the
    // tick.
    const PicturePoint to = {from.x + edge.away.x * length, from.y + edge.away.y * length};
    Polyline(m_dc, std::array{from.whole(), to.whole()});
}

// Goes through the ticks twice, because grid lines and ticks have different colors: this way each
// pass needs one pen.
void CubePainter::drawGrid(SpaceDirection direction)
{
    const SpaceAxis& axis = m_chart.spaceAxes[direction];
    const AxisEdge edge = m_walls.edgeOf(direction);
    const bool hasGrid = showsGrid(m_chart, direction);
    const bool extended = hasGrid && m_chart.*fieldsOf(direction).ticksExtended != 0;
    const auto forEachTick = [&](auto each) {
        axis.forEachStep(axis.dTickStep, [&](double value, int) {
            // A tick has a label where its value is nearly a whole multiple of the label step.
            // With a label step of 2, the value 4 gives 2 and counts, while 3 gives 1.5 and
            // doesn't. The tolerance of 0.02 absorbs rounding.
            const double steps = value / axis.dLabelStep;
            each(axis.at(value), std::abs(steps - std::round(steps)) < 0.02);
        });
    };
    selectGridPen(m_chart, m_canvas, m_dc, spaceLineColor(m_chart, wallGround(m_chart, direction)));
    forEachTick([&](double place, bool isLabeled) {
        if (isLabeled ? hasGrid : extended)
            for (const SpaceLine& mark : m_walls.linesAt(direction, place))
                line(mark[0], mark[1]);
    });
    selectGridPen(m_chart, m_canvas, m_dc, m_lineColor);
    forEachTick([&](double place, bool isLabeled) {
        drawTick(edge, place, isLabeled ? m_tickLength : m_tickLength / 2.0);
    });
}

void CubePainter::drawLineMarks()
{
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        for (const SpaceLineMark& mark : lineMarksOf(m_chart, direction)) {
            selectLinePen(m_chart, m_canvas, m_dc, mark.lineType, mark.color);
            if (mark.isTick)
                drawTick(m_walls.edgeOf(direction), mark.place, m_tickLength);
            else
                for (const SpaceLine& ends : m_walls.linesAt(direction, mark.place))
                    line(ends[0], ends[1]);
        }
}

void CubePainter::drawEdges(bool inFront)
{
    constexpr double H = HALF_CUBE;
    // With the eye at y = 3H, the side at H gives 3 * H * H and shows its outside; the side at -H
    // gives a negative product and shows its inside. Each edge fits just one value of inFront, so
    // the two calls together draw all twelve once.
    const Place& eye = m_view.eye();
    // An edge is behind the data when both faces that meet there show their inner side.
    const auto isInner = [&](double coordinate, double side) { return coordinate * side < H * H; };
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), m_lineColor);
    for (const double a : {-H, H})
        for (const double b : {-H, H}) {
            if ((isInner(eye.y, a) && isInner(eye.z, b)) != inFront)
                line({-H, a, b}, {H, a, b});
            if ((isInner(eye.x, a) && isInner(eye.z, b)) != inFront)
                line({a, -H, b}, {a, H, b});
            if ((isInner(eye.x, a) && isInner(eye.y, b)) != inFront)
                line({a, b, -H}, {a, b, H});
        }
}
