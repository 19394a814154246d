#include "kinds/graph3d/Walls.h"

#include <cmath>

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

Walls::Walls(const View& view) : m_view(view), m_base(view.isFloorSeen() ? -HALF_CUBE : HALF_CUBE)
{
    constexpr double h = HALF_CUBE;
    m_floor = {Place{-h, m_base, -h}, Place{h, m_base, -h}, Place{h, m_base, h}, Place{-h, m_base, h}};
    const auto upright = [&](double x1, double z1, double x2, double z2) {
        m_uprights.push_back({Place{x1, -h, z1}, Place{x2, -h, z2}, Place{x2, h, z2}, Place{x1, h, z1}});
    };
    // From close by, one sees the inner side of three walls: they come and go edge on while the cube turns.
    for (const double side : {-h, h}) {
        if (view.eye().x * side < h * h)
            upright(side, -h, side, h);
        if (view.eye().z * side < h * h)
            upright(-h, side, h, side);
    }
}

std::vector<SpaceLine> Walls::linesAt(SpaceDirection direction, double place) const
{
    constexpr double h = HALF_CUBE;
    if (direction == SpaceDirection::X)
        return {{Place{place, m_base, -h}, Place{place, m_base, h}}};
    if (direction == SpaceDirection::Z)
        return {{Place{-h, m_base, place}, Place{h, m_base, place}}};
    std::vector<SpaceLine> lines;
    for (const Corners& wall : m_uprights)
        lines.push_back({Place{wall[0].x, place, wall[0].z}, Place{wall[1].x, place, wall[1].z}});
    return lines;
}

AxisEdge Walls::edgeOf(SpaceDirection direction) const
{
    AxisEdge edge{direction, {0, m_base, 0}, {-1, 0}};
    if (direction == SpaceDirection::Y) {
        // The edge at the left of the picture
        PicturePoint leftmost{1e30, 0};
        for (const double x : {-HALF_CUBE, HALF_CUBE})
            for (const double z : {-HALF_CUBE, HALF_CUBE})
                if (const PicturePoint p = m_view({x, -HALF_CUBE, z}); p.x < leftmost.x) {
                    leftmost = p;
                    edge.middle = {x, 0, z};
                }
    } else if (direction == SpaceDirection::X) {
        edge.middle.z = -m_view.wallZ();
    } else {
        edge.middle.x = -m_view.wallX();
    }

    const PicturePoint from = m_view(edge.at(-HALF_CUBE));
    const PicturePoint to = m_view(edge.at(HALF_CUBE));
    const PicturePoint center = m_view({0, edge.middle.y, 0});
    const PicturePoint middle = m_view(edge.middle);
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    if (length < 1)
        return edge;
    edge.away = {(to.y - from.y) / length, (from.x - to.x) / length};
    const bool inward = edge.away.x * (center.x - middle.x) + edge.away.y * (center.y - middle.y) > 0;
    if (inward)
        edge.away = {-edge.away.x, -edge.away.y};
    return edge;
}
