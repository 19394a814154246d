#include "kinds/graph3d/BodyFaces.h"

#include "kinds/graph3d/BuiltPolygons.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numeric>
#include <utility>

namespace {

/// Part of its cell that a bar leaves free
constexpr double BAR_GAP = 1.0 / 3;

/// The places of bars in a row, the farthest from the eye first.
std::vector<int> farthestFirst(const SpaceAxis& axis, int count, double eye)
{
    std::vector<int> order(static_cast<std::size_t>(std::max(count, 0)));
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater{}, [&](int i) { return std::abs(axis.at(i + 1) - eye); });
    return order;
}

// Hosts give the cell of a polygon in its flags: these factors belong to their format.
constexpr std::uint32_t ROW_FACTOR = 63;
constexpr std::uint32_t ROW_BITS = 0x7FFC0;
constexpr std::uint32_t COLUMN_FACTOR = 0x7FFC0;
constexpr std::uint32_t COLUMN_BITS = 0xFFF80000;

BodyFace faceOf(const DVPOLYGON& polygon)
{
    BodyFace face{.color = static_cast<COLORREF>(polygon.color), .isTriangle = polygon.vertices == 3};
    for (std::size_t i = 0; i < face.corners.size(); ++i)
        face.corners[i] = {polygon.v[i][0], polygon.v[i][1], polygon.v[i][2]};
    const int row = static_cast<int>((polygon.flags & ROW_BITS) / ROW_FACTOR);
    const int column = static_cast<int>((polygon.flags & COLUMN_BITS) / COLUMN_FACTOR);
    if (row != NO_CELL && column != NO_CELL) {
        face.subset = row;
        face.point = column;
    }
    return face;
}

} // namespace

std::optional<SolidBar> barOf(const SGraph3D& chart, int subset, int point)
{
    const int cell = chart.cellOf(subset, point);
    const double value = chart.valueAt(SpaceDirection::Y, cell);
    if (!std::isfinite(value) || value == asStored(chart.dYNullValue, chart.nYDataDouble != 0))
        return {};
    const SpaceAxis& height = chart.spaceAxes[SpaceDirection::Y];
    // Where 0 lies beyond the axis, negative values hang from its upper end.
    const bool fromZero = chart.nZeroBaseline && height.dMin < 0;
    const auto placeOf = [&](double at) { return std::clamp(height.placeOf(at), -HALF_CUBE, HALF_CUBE); };
    const double base = placeOf(fromZero ? 0 : height.dMin);
    const double top = placeOf(value);
    const auto middle = [&](SpaceDirection direction, int row, int rows) {
        const double place = (row + 0.5) / rows * 2 * HALF_CUBE - HALF_CUBE;
        return chart.spaceAxes[direction].bNegated ? -place : place;
    };
    const double x = middle(SpaceDirection::X, point, chart.nPoints);
    const double z = middle(SpaceDirection::Z, subset, chart.nSubsets);
    const double halfX = HALF_CUBE / chart.nPoints * (1 - BAR_GAP);
    const double halfZ = HALF_CUBE / chart.nSubsets * (1 - BAR_GAP);
    return SolidBar{{x - halfX, std::min(base, top), z - halfZ}, {x + halfX, std::max(base, top), z + halfZ},
        chart.dwaCellColors.IsEmpty() ? chart.dwaSubsetColors.GetAtSafe(subset)
                                      : chart.dwaCellColors.GetAtSafe(cell)};
}

std::array<std::array<Place, 4>, 6> sidesOf(const SolidBar& bar)
{
    const auto& [from, to, color] = bar;
    const std::array top = {Place{from.x, to.y, from.z}, Place{from.x, to.y, to.z}, Place{to.x, to.y, to.z},
        Place{to.x, to.y, from.z}};
    const auto below = [&](std::size_t i) { return Place{top[i].x, from.y, top[i].z}; };
    const auto upright = [&](std::size_t i) {
        const std::size_t next = (i + 1) % top.size();
        return std::array{top[i], below(i), below(next), top[next]};
    };
    return {top, {below(0), below(3), below(2), below(1)}, upright(0), upright(1), upright(2), upright(3)};
}

std::uint32_t cellFlags(int subset, int point)
{
    const auto row = static_cast<std::uint32_t>(subset) + 1;
    const auto column = static_cast<std::uint32_t>(point) + 1;
    return ((column * COLUMN_FACTOR) & COLUMN_BITS) | ((row * ROW_FACTOR) & ROW_BITS) | 1;
}

std::vector<BodyFace> barFaces(const SGraph3D& chart)
{
    const SpaceAxis& x = chart.spaceAxes[SpaceDirection::X];
    const SpaceAxis& z = chart.spaceAxes[SpaceDirection::Z];
    std::vector<BodyFace> faces;
    // Rows and columns apart from each other: what is nearer in both can hide, and is never hidden.
    const std::vector<int> points = farthestFirst(x, chart.nPoints, chart.view.eye().x);
    for (const int subset : farthestFirst(z, chart.nSubsets, chart.view.eye().z))
        for (const int point : points) {
            const std::optional<SolidBar> bar = barOf(chart, subset, point);
            if (!bar)
                continue;
            // None of the sides that the camera sees covers another.
            for (const std::array<Place, 4>& side : sidesOf(*bar))
                if (chart.view.facesCamera(side[0], side[1], side[2]))
                    faces.push_back({side, bar->color, subset, point});
        }
    return faces;
}

std::vector<BodyFace> hostFaces(const SGraph3D& chart)
{
    std::vector<BodyFace> faces;
    for (const DVPOLYGON& polygon : polygonsInView(chart))
        // Hosts and files may bring anything.
        if (polygon.vertices == 3 || polygon.vertices == 4)
            faces.push_back(faceOf(polygon));
    // By their depth on the floor. Of those above each other the one at the height of the eye is nearer.
    const auto depth = [&](const BodyFace& face) {
        const std::size_t count = face.isTriangle ? 3 : 4;
        Place middle;
        for (std::size_t i = 0; i < count; ++i)
            middle = between(middle, face.corners[i], 1.0 / static_cast<double>(i + 1));
        return std::pair{
            chart.view.nearness({middle.x, 0, middle.z}), -std::abs(chart.view.eye().y - middle.y)};
    };
    std::ranges::stable_sort(faces, {}, depth);
    return faces;
}
