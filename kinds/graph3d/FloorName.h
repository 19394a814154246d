#pragma once

#include "kinds/graph3d/SpaceText.h"
#include "kinds/graph3d/Walls.h"

/// The place beyond an edge of the floor where a line of the other axis would go on. Names stand there,
/// turned along that line.
class FloorName {
public:
    FloorName(const View& view, const AxisEdge& edge, double place);

    /// How far the lines of two names pass each other
    double distanceTo(const FloorName& other) const;
    /// Of a name that begins so far from the edge. It reads from the left, or upward.
    TextPlace at(SIZE size, double distance) const;
    /// How far a name reaches from the edge
    double reach(const TextPlace& place) const;
    PicturePoint endOf(const TextPlace& place) const;

private:
    PicturePoint m_end;
    PicturePoint m_out; ///< one canvas unit long
    PicturePoint m_away;
};

/// The longest name that has room beside the cube; others are cut.
int mostNameWidth(const SGraph3D& chart);
