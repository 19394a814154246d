#pragma once

#include "platform/numbers.h"

#include "xy/scales/ScaleMapping.h"

#include <array>
#include <cmath>
#include <span>
#include <vector>

// Lines with corners between whole canvas units.

/// Far places are held near the canvas, each coordinate by itself.
inline PointF nearCanvas(PointF place)
{
    return {ScaleMapping::nearCanvas(place.x), ScaleMapping::nearCanvas(place.y)};
}
inline bool isFar(PointF place)
{
    return std::abs(place.x) >= ScaleMapping::FAR || std::abs(place.y) >= ScaleMapping::FAR;
}
inline bool isFar(POINT place)
{
    return std::abs(place.x) >= ScaleMapping::FAR || std::abs(place.y) >= ScaleMapping::FAR;
}
inline POINT nearestUnits(PointF place)
{
    return {ScaleMapping::nearest(place.x), ScaleMapping::nearest(place.y)};
}

/// The corners that a straight line needs on its way, so that it keeps its direction where it can be seen
/// although its ends are held near the canvas.
class Bends {
public:
    Bends(PointF from, PointF to);
    const PointF* begin() const { return m_places.data(); }
    const PointF* end() const { return m_places.data() + m_count; }

private:
    std::array<PointF, 4> m_places;
    std::size_t m_count = 0;
};

/// Follows a line over places anywhere, and tells all corners it needs near the canvas.
class LineFollower {
public:
    template <class Visit>
    void goTo(PointF place, Visit visit)
    {
        if (m_hasBegun && (isFar(m_last) || isFar(place)))
            for (const PointF& bend : Bends(m_last, place))
                visit(bend);
        visit(nearCanvas(place));
        m_last = place;
        m_hasBegun = true;
    }

private:
    PointF m_last;
    bool m_hasBegun = false;
};

/// The same for a whole line.
void holdNearCanvas(std::vector<PointF>& line);

/// Long level and upright parts move to whole units, where they are crisp.
void makeCrisp(std::span<PointF> line);
/// Adds a line to another with as few corners as it needs to look the same.
void addSimplified(std::span<const PointF> line, std::vector<PointF>& to);
