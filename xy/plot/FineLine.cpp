/*
 * Prepares lines with fractional corners for drawing. holdNearCanvas() brings far places near and
 * adds the corners that Bends finds, so that the visible part keeps its direction. makeCrisp()
 * shifts long level and upright runs to whole units, and addSimplified() drops points that a
 * straight line passes closely enough.
 */
#include "xy/plot/FineLine.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <utility>

namespace {

/// How far a line may lie beside what it stands for, in canvas units.
constexpr double TOLERANCE = 0.1;
/// From here on a level part is seen as such.
constexpr double LONG = 8;

double cross(PointF a, PointF b)
{
    return a.x * b.y - a.y * b.x;
}

// Handles runs of points that share exactly the same `across`. A run at y = 10.2 from x = 3 to 20
// is 17 long and moves to 10; one from 3 to 9 stays.
void straighten(std::span<PointF> line, double PointF::*across, double PointF::*along)
{
    for (std::size_t i = 0; i + 1 < line.size();) {
        std::size_t end = i + 1;
        while (end < line.size() && line[end].*across == line[i].*across)
            ++end;
        if (end > i + 1 && std::abs(line[end - 1].*along - line[i].*along) >= LONG) {
            const double whole = ScaleMapping::nearest(line[i].*across);
            for (std::size_t k = i; k < end; ++k)
                line[k].*across = whole;
        }
        i = end;
    }
}

/// The last point that a straight line from the first one reaches without leaving those on its way.
std::size_t reach(std::span<const PointF> line)
{
    const PointF start = line.front();
    PointF right, left; // directions between which all points so far are near enough
    bool isBound = false;
    double farthest = 0;
    std::size_t reached = 1;
    for (std::size_t i = 1; i < line.size(); ++i) {
        const PointF way{line[i].x - start.x, line[i].y - start.y};
        const double square = way.x * way.x + way.y * way.y;
        // Stops when the line turns back towards its start or leaves the directions that all
        // earlier points allow.
        if (square < farthest || (isBound && (cross(right, way) < 0 || cross(way, left) < 0)))
            break;
        reached = i;
        farthest = square;
        // Points this close to the start fit any direction, so they bind none; this also keeps
        // zero out of the division.
        if (square <= TOLERANCE * TOLERANCE)
            continue;
        // For a point 10 to the right, `turn` is 0.01 and the bounds are (10, -0.1) and (10, 0.1).
        const double turn = TOLERANCE / std::sqrt(square);
        const PointF mostRight{way.x + way.y * turn, way.y - way.x * turn};
        const PointF mostLeft{way.x - way.y * turn, way.y + way.x * turn};
        if (!isBound || cross(right, mostRight) > 0)
            right = mostRight;
        if (!isBound || cross(mostLeft, left) > 0)
            left = mostLeft;
        isBound = true;
    }
    return reached;
}

/// Far enough, and still a number to count with.
PointF finite(PointF place)
{
    // Infinite ends would give infinity minus infinity in Bends, which is no number.
    constexpr double LIMIT = 1e100;
    return {std::clamp(place.x, -LIMIT, LIMIT), std::clamp(place.y, -LIMIT, LIMIT)};
}

} // namespace

Bends::Bends(PointF from, PointF to)
{
    from = finite(from);
    to = finite(to);
    std::array<double, 4> shares{};
    const auto cross = [&](double start, double end) {
        // Each coordinate crosses at most two edges, so four places suffice. From x = 0 to 4 *
        // FAR, the crossing at FAR has the share 0.25.
        for (const double edge : {-ScaleMapping::FAR, ScaleMapping::FAR})
            if ((start < edge) != (end < edge))
                shares[m_count++] = (edge - start) / (end - start);
    };
    cross(from.x, to.x);
    cross(from.y, to.y);
    std::sort(shares.begin(), shares.begin() + m_count);
    for (std::size_t i = 0; i < m_count; ++i)
        m_places[i] =
            nearCanvas({from.x + shares[i] * (to.x - from.x), from.y + shares[i] * (to.y - from.y)});
}

void holdNearCanvas(std::vector<PointF>& line)
{
    if (std::ranges::none_of(line, [](const PointF& place) { return isFar(place); }))
        return;
    std::vector<PointF> held;
    LineFollower follower;
    for (const PointF& place : line)
        follower.goTo(place, [&](const PointF& corner) { held.push_back(corner); });
    line = std::move(held);
}

void makeCrisp(std::span<PointF> line)
{
    straighten(line, &PointF::y, &PointF::x);
    straighten(line, &PointF::x, &PointF::y);
}

void addSimplified(std::span<const PointF> line, std::vector<PointF>& to)
{
    if (line.empty())
        return;
    to.push_back(line.front());
    while (line.size() > 1) {
        // reach() gives at least 1, so each round gets on, and at most the last index, so the end
        // point is kept.
        line = line.subspan(reach(line));
        to.push_back(line.front());
    }
}
