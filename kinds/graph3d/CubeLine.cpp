/*
 * Cuts a polyline into the parts within the cube. A segment with an end outside is split where it
 * meets the planes of the sides, each piece is judged by its middle, and pieces without a gap
 * between them are joined.
 */
#include "kinds/graph3d/CubeLine.h"

#include <algorithm>
#include <utility>

namespace {

/// Where the way between two places passes the sides of the cube, and its ends
std::vector<double> cutsBetween(const Place& from, const Place& to)
{
    // From x = 0 to x = 2 * HALF_CUBE, the side at HALF_CUBE gives 0.5. Where both places agree on
    // an axis, the division gives an infinity or NaN, which fails the test and adds no cut.
    std::vector<double> cuts = {0, 1};
    for (double Place::*const axis : {&Place::x, &Place::y, &Place::z})
        for (const double side : {-HALF_CUBE, HALF_CUBE})
            if (const double cut = (side - from.*axis) / (to.*axis - from.*axis); cut > 0 && cut < 1)
                cuts.push_back(cut);
    std::ranges::sort(cuts);
    return cuts;
}

} // namespace

std::vector<std::vector<Place>> partsInCube(std::span<const Place> line, BeyondHeights beyond)
{
    std::vector<std::vector<Place>> parts;
    bool isOpen = false;
    const auto add = [&](const Place& from, const Place& to) {
        const Place middle = between(from, to, 0.5);
        if (!(beyond == BeyondHeights::Held ? isBetweenWalls(middle) : isInCube(middle))) {
            isOpen = false;
            return;
        }
        // Only the first piece after a gap opens a new part, with its start as the first place.
        if (!std::exchange(isOpen, true))
            parts.push_back({heldInCube(from)});
        parts.back().push_back(heldInCube(to));
    };
    for (std::size_t i = 1; i < line.size(); ++i) {
        const Place& from = line[i - 1];
        const Place& to = line[i];
        if (isInCube(from) && isInCube(to)) {
            add(from, to);
            continue;
        }
        const std::vector<double> cuts = cutsBetween(from, to);
        for (std::size_t k = 1; k < cuts.size(); ++k)
            add(between(from, to, cuts[k - 1]), between(from, to, cuts[k]));
    }
    return parts;
}
