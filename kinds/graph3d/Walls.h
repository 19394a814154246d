#pragma once

#include "kinds/graph3d/SpaceAxis.h"
#include "kinds/graph3d/View.h"

#include <array>
#include <optional>
#include <vector>

class SGraph3D;

/// The user wants grid lines at the labels of that axis.
bool showsGrid(const SGraph3D& chart, SpaceDirection direction);

/// What fills the floor, which belongs to x and z, or the upright walls, which belong to y; nothing where
/// they are open.
std::optional<COLORREF> wallColor(const SGraph3D& chart, SpaceDirection direction);

/// The colors behind what is drawn on them
std::vector<COLORREF> wallGround(const SGraph3D& chart, SpaceDirection direction);

/// The coordinate of one axis
double& along(Place& place, SpaceDirection direction);

using SpaceLine = std::array<Place, 2>;

/// The edge of the cube that has the labels of an axis.
struct AxisEdge {
    SpaceDirection direction;
    Place middle;
    /// Where its ticks point, in the picture: away from the cube and one canvas unit long
    PicturePoint away;

    Place at(double place) const;
    /// The same place on the axis, away from the edge toward the middle
    Place inward(double place) const;
};

/// The planes behind the data: the floor and two upright walls.
class Walls {
public:
    explicit Walls(const View& view);

    using Corners = std::array<Place, 4>;
    const Corners& floor() const { return m_floor; }
    const std::vector<Corners>& uprights() const { return m_uprights; }
    /// The lines that mark one value of an axis: across the floor, or around the walls.
    std::vector<SpaceLine> linesAt(SpaceDirection direction, double place) const;
    AxisEdge edgeOf(SpaceDirection direction) const;
    /// The other end of the walls, where the labels of the heights are not.
    AxisEdge oppositeHeightEdge() const;

private:
    Place outerCorner() const;
    void pointAway(AxisEdge& edge) const;

    const View& m_view;
    Corners m_floor;
    std::vector<Corners> m_uprights;
};
