/*
 * Places the floor and the two upright walls of a cube around the origin, picks their colors and
 * finds the cube edges that carry the labels of the axes. The constructor sets the planes from the
 * wall positions of the view. For an edge, edgeOf chooses the place in cube coordinates, and
 * pointAway then projects it to get the direction of its ticks in the picture. The view is held by
 * reference, so it must outlive the Walls object.
 */
#include "kinds/graph3d/Walls.h"

#include "entity/Contrast.h"
#include "kinds/graph3d/SGraph3D.h"
#include "xy/core/AxisChoices.h"

#include <cmath>

bool showsGrid(const SGraph3D& chart, SpaceDirection direction)
{
    const int grid = chart.ActiveGridLineControl;
    // X and z share one setting, so the two directions of the floor show or hide their lines
    // together.
    return grid == GridLines::All || grid == (direction == SpaceDirection::Y ? GridLines::Y : GridLines::X);
}

std::optional<COLORREF> wallColor(const SGraph3D& chart, SpaceDirection direction)
{
    // This value is also RGB(1, 0, 0), so a wall cannot have that color.
    constexpr COLORREF OPEN = 1;
    const bool isFloor = direction != SpaceDirection::Y;
    const COLORREF color = isFloor ? chart.nFloorColor : chart.nBackWallColor;
    // The floor follows the display mode of x, also when it is asked for z.
    if (color == OPEN || (isFloor ? chart.nXDisplayMode : chart.nYDisplayMode) == AxisDisplay::Nothing)
        return std::nullopt;
    return chart.nActiveViewingStyle != 0 ? RGB(255, 255, 255) : color;
}

std::vector<COLORREF> wallGround(const SGraph3D& chart, SpaceDirection direction)
{
    const std::optional<COLORREF> color = wallColor(chart, direction);
    return color ? std::vector{*color} : plottingGround(chart);
}

double& along(Place& place, SpaceDirection direction)
{
    return direction == SpaceDirection::X ? place.x : direction == SpaceDirection::Y ? place.y : place.z;
}

Place AxisEdge::at(double place) const
{
    Place result = middle;
    along(result, direction) = place;
    return result;
}

Place AxisEdge::inward(double place) const
{
    // Halving x and z moves the point toward the upright center line and keeps its height; the
    // coordinate along the axis is then replaced by the place.
    Place result = {middle.x / 2, middle.y, middle.z / 2};
    along(result, direction) = place;
    return result;
}

Walls::Walls(const View& view) : m_view(view)
{
    constexpr double h = HALF_CUBE;
    m_floor = {Place{-h, -h, -h}, Place{h, -h, -h}, Place{h, -h, h}, Place{-h, -h, h}};
    const auto upright = [&](double x1, double z1, double x2, double z2) {
        // The two bottom corners come first; linesAt takes x and z of its lines from them.
        m_uprights.push_back({Place{x1, -h, z1}, Place{x2, -h, z2}, Place{x2, h, z2}, Place{x1, h, z1}});
    };
    upright(view.wallX(), -h, view.wallX(), h);
    upright(-h, view.wallZ(), h, view.wallZ());
}

std::vector<SpaceLine> Walls::linesAt(SpaceDirection direction, double place) const
{
    constexpr double h = HALF_CUBE;
    if (direction == SpaceDirection::X)
        return {{Place{place, -h, -h}, Place{place, -h, h}}};
    if (direction == SpaceDirection::Z)
        return {{Place{-h, -h, place}, Place{h, -h, place}}};
    std::vector<SpaceLine> lines;
    for (const Corners& wall : m_uprights)
        lines.push_back({Place{wall[0].x, place, wall[0].z}, Place{wall[1].x, place, wall[1].z}});
    return lines;
}

/// At the left end of the walls, or at the right one where the left one stands behind the floor.
Place Walls::outerCorner() const
{
    // The walls meet at (wallX, wallZ), so these are their free ends, and near is the corner
    // opposite to the meeting point.
    const Place ends[] = {{m_view.wallX(), 0, -m_view.wallZ()}, {-m_view.wallX(), 0, m_view.wallZ()}};
    const bool isFirstLeft = m_view(ends[0]).x < m_view(ends[1]).x;
    const Place& left = ends[isFirstLeft ? 0 : 1];
    const Place near = {-m_view.wallX(), 0, -m_view.wallZ()};
    return m_view(near).x < m_view(left).x ? ends[isFirstLeft ? 1 : 0] : left;
}

AxisEdge Walls::edgeOf(SpaceDirection direction) const
{
    AxisEdge edge{direction, {0, -HALF_CUBE, 0}, {-1, 0}};
    // The near edges of the floor, or the far ones when it is seen from below: they are the lower ones then.
    const int side = m_view.isFloorSeen() ? -1 : 1;
    if (direction == SpaceDirection::Y) {
        edge.middle = outerCorner();
    } else if (direction == SpaceDirection::X) {
        edge.middle.z = side * m_view.wallZ();
    } else {
        edge.middle.x = side * m_view.wallX();
    }

    pointAway(edge);
    return edge;
}

AxisEdge Walls::oppositeHeightEdge() const
{
    AxisEdge edge = edgeOf(SpaceDirection::Y);
    // This mirrors the edge to the other free end. The ticks must be pointed again, as their
    // direction still belongs to the first edge.
    edge.middle = {-edge.middle.x, 0, -edge.middle.z};
    pointAway(edge);
    return edge;
}

void Walls::pointAway(AxisEdge& edge) const
{
    const PicturePoint from = m_view(edge.at(-HALF_CUBE));
    const PicturePoint to = m_view(edge.at(HALF_CUBE));
    const PicturePoint center = m_view({0, edge.middle.y, 0});
    const PicturePoint middle = m_view(edge.middle);
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    // An edge seen end on has no usable direction and would divide by nearly 0; the direction set
    // before stays.
    if (length < 1)
        return;
    // A quarter turn of the edge, divided by its length: from (0, 0) to (30, 40) the length is 50
    // and the result (0.8, -0.6).
    edge.away = {(to.y - from.y) / length, (from.x - to.x) / length};
    // A positive product means that the normal points toward the center of the cube, so it is
    // reversed.
    const bool inward = edge.away.x * (center.x - middle.x) + edge.away.y * (center.y - middle.y) > 0;
    if (inward)
        edge.away = {-edge.away.x, -edge.away.y};
}
