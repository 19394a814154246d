#pragma once

#include "kinds/graph3d/SpaceText.h"
#include "kinds/graph3d/Walls.h"

#include <optional>

/// The place beyond an edge of the floor where a line of the other axis would go on. Names stand there,
/// turned along that line or another way, which is one canvas unit long.
class FloorName {
public:
    FloorName(const View& view, const AxisEdge& edge, double place, std::optional<PicturePoint> way = {});

    PicturePoint way() const { return m_out; }
    /// How far the lines of two names pass each other
    double distanceTo(const FloorName& other) const;
    /// Of a name that begins so far from the edge. It reads from the left, or upward.
    TextPlace at(SIZE size, double distance) const;
    /// How far a name reaches from the edge
    double reach(const TextPlace& place) const;
    PicturePoint endOf(const TextPlace& place) const;
    /// How long a name may be that begins so far from the edge and ends in the area
    double roomWithin(const RECT& area, double distance) const;

private:
    PicturePoint m_end;
    PicturePoint m_out; ///< one canvas unit long
    PicturePoint m_away;
};

/// Names that lie close together get smaller, to that part of their size, before some are left out.
constexpr double SMALLEST_CLOSE_NAME = 0.7;
/// The way that all names at an edge take where they would cover each other along the lines of the floor:
/// these lie close together in the picture, or they meet.
std::optional<PicturePoint> commonWayOfNames(const SGraph3D& chart, const View& view, const AxisEdge& edge);

/// What names find beside the cube in any view. Longer ones are written smaller, and the cube makes room for
/// them; they are cut only where that is not enough.
int usualNameWidth(const SGraph3D& chart);
int leastNameHeight(const SGraph3D& chart);
