/*
 * Cuts areas of a surface at levels of height and at the faces of the cube. areaFrom does the
 * cutting: it goes around an area, keeps the corners that reach a bound and adds a crossing where
 * an edge passes it. Heights and places along an axis are both just quantities to it. areasInCube
 * combines these cuts into the pieces that are seen.
 */
#include "kinds/graph3d/ContourArea.h"

#include "kinds/graph3d/ContourLevels.h"

#include <algorithm>

namespace {

/// Where a quantity reaches a value on the way from the lower to the higher corner. Areas that share this
/// edge get the very same point.
template <class Quantity>
ContourCorner crossing(const ContourCorner& a, const ContourCorner& b, Quantity quantity, double value)
{
    // Starting from the lower corner makes the result independent of the direction of the edge;
    // otherwise rounding could leave cracks between neighbors. Callers make sure that the
    // quantities differ, or this would divide by 0.
    const ContourCorner& low = quantity(a) < quantity(b) ? a : b;
    const ContourCorner& high = quantity(a) < quantity(b) ? b : a;
    const double part = (value - quantity(low)) / (quantity(high) - quantity(low));
    return {between(low.place, high.place, part), low.height + (high.height - low.height) * part};
}

template <class Quantity>
ContourArea areaFrom(const ContourArea& area, Quantity quantity, double least)
{
    ContourArea kept;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const ContourCorner& corner = area[i];
        const ContourCorner& next = area[(i + 1) % area.size()];
        // Corners right at the bound are kept. If the next one is below, the crossing falls on the
        // same place again.
        const bool isKept = quantity(corner) >= least;
        if (isKept)
            kept.push_back(corner);
        if (isKept != (quantity(next) >= least))
            kept.push_back(crossing(corner, next, quantity, least));
    }
    return kept;
}

double heightOf(const ContourCorner& corner)
{
    return corner.height;
}

} // namespace

ContourArea areaAbove(const ContourArea& area, double level)
{
    return areaFrom(area, heightOf, level);
}

ContourArea areaBeside(const ContourArea& area, double Place::*axis, double plane, int sense)
{
    // The sign turns "at most" into "at least": for plane 2 and sense -1, x = 3 gives -3 < -2 and
    // is dropped, while x = 1 is kept.
    return areaFrom(
        area, [&](const ContourCorner& corner) { return sense * (corner.place.*axis); }, sense * plane);
}

ContourArea withLevels(const ContourArea& area, const ContourLevels& levels)
{
    ContourArea result;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const ContourCorner& corner = area[i];
        const ContourCorner& next = area[(i + 1) % area.size()];
        result.push_back(corner);
        const bool rises = corner.height < next.height;
        const auto [low, high] = std::minmax(corner.height, next.height);
        const int first = levels.bandOf(low) + 1;
        const int last = levels.bandOf(high);
        for (int i = first; i <= last; ++i) {
            // Cuts must follow the edge. With levels every 10 from 0, an edge from 35 down to 5
            // has first 1 and last 3, and gets 30, 20, 10.
            const int band = rises ? i : first + last - i;
            // bandOf rounds up a little, so a level may lie at or just above the higher corner.
            if (levels[band] <= low || levels[band] >= high)
                continue;
            ContourCorner cut = crossing(corner, next, heightOf, levels[band]);
            // Interpolation may miss the level slightly.
            cut.height = levels[band];
            result.push_back(cut);
        }
    }
    return result;
}

ContourArea areaBetweenWalls(ContourArea area)
{
    // Cuts only where a corner is beyond the wall, so other areas keep their exact corners.
    for (double Place::*const axis : {&Place::x, &Place::z})
        for (const int sense : {-1, 1})
            if (std::ranges::any_of(area,
                    [&](const ContourCorner& corner) { return sense * (corner.place.*axis) > HALF_CUBE; }))
                area = areaBeside(area, axis, sense * HALF_CUBE, -sense);
    return area;
}

std::vector<ContourArea> areasInCube(ContourArea area)
{
    if (std::ranges::all_of(area, [](const ContourCorner& corner) { return isInCube(corner.place); }))
        return {std::move(area)};
    // Comes before the corners are held in the cube, which would press what is beyond a wall
    // against it instead of ending it there.
    area = areaBetweenWalls(std::move(area));
    std::vector<ContourArea> pieces;
    const auto add = [&](ContourArea piece) {
        for (ContourCorner& corner : piece)
            corner.place = heldInCube(corner.place);
        if (piece.size() >= 3)
            pieces.push_back(std::move(piece));
    };
    // Split at floor and ceiling into what is below, between and above. Only then can the outer
    // pieces be flattened without bending the slope between them; their heights stay and still
    // color them.
    add(areaBeside(area, &Place::y, -HALF_CUBE, -1));
    add(areaBeside(areaBeside(area, &Place::y, -HALF_CUBE, 1), &Place::y, HALF_CUBE, -1));
    add(areaBeside(area, &Place::y, HALF_CUBE, 1));
    return pieces;
}
