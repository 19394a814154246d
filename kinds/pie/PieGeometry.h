#pragma once

#include "kinds/pie/PieSlices.h"
#include "platform/numbers.h"

#include <algorithm>
#include <cmath>

class PieChart;

/// Where the pie stands: an ellipse, how far exploded slices move out of it, and the line on which the
/// leaders of the labels end. Angles are those of PieSlice.
struct PieGeometry {
    double centerX = 0;
    double centerY = 0;
    double radiusX = 0;
    double radiusY = 0;
    /// Height over width: a 3-D pie is seen from the side
    double tilt = 1;
    int labelGap = 0;
    int explodeDistance = 0;
    /// Of a 3-D pie, downwards
    int depth = 0;

    struct Point {
        double x = 0;
        double y = 0;
        POINT whole() const { return {ToInt(std::round(x)), ToInt(std::round(y))}; }
        Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    };
    /// The same pie elsewhere
    PieGeometry at(Point center) const
    {
        PieGeometry moved = *this;
        moved.centerX = center.x;
        moved.centerY = center.y;
        return moved;
    }
    RECT frame() const
    {
        return {ToInt(std::round(centerX - radiusX)), ToInt(std::round(centerY - radiusY)),
            ToInt(std::round(centerX + radiusX)), ToInt(std::round(centerY + radiusY))};
    }
    /// To draw the ellipse in: right and bottom lie beside its last pixels.
    RECT box() const
    {
        const RECT all = frame();
        return {all.left, all.top, all.right + 1, all.bottom + 1};
    }
    Point center() const { return {centerX, centerY}; }
    Point rim(double angle) const
    {
        return {centerX + radiusX * std::cos(angle), centerY + radiusY * std::sin(angle)};
    }
    /// Where the leader of a label starts: on the rim, at the front of a 3-D pie on its wall.
    Point leaderStart(double angle) const { return rim(angle) + frontDrop(angle); }
    /// Where it bends.
    Point outer(double angle) const
    {
        const Point bend = {centerX + (radiusX + labelGap) * std::cos(angle),
            centerY + (radiusY + labelGap * tilt) * std::sin(angle)};
        return bend + frontDrop(angle);
    }
    /// How far the slice has moved out.
    Point offsetOf(const PieSlice& slice) const
    {
        const double distance = slice.isExploded ? explodeDistance : 0;
        return {distance * std::cos(slice.middle()), distance * std::sin(slice.middle()) * tilt};
    }

private:
    /// To the foot of the wall, at the sides of the pie less and less of it.
    Point frontDrop(double angle) const { return {0, depth * std::clamp(2 * std::sin(angle), 0.0, 1.0)}; }
};
