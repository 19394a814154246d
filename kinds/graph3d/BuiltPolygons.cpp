#include "kinds/graph3d/BuiltPolygons.h"

#include "kinds/graph3d/BodyFaces.h"

#include <algorithm>
#include <cstdint>

namespace {

DVPOLYGON polygonOf(const std::array<Place, 4>& corners, COLORREF color, int subset, int point)
{
    DVPOLYGON polygon{{}, 4, static_cast<std::uint32_t>(color), cellFlags(subset, point), 0};
    for (std::size_t i = 0; i < corners.size(); ++i) {
        polygon.v[i][0] = static_cast<float>(corners[i].x);
        polygon.v[i][1] = static_cast<float>(corners[i].y);
        polygon.v[i][2] = static_cast<float>(corners[i].z);
    }
    return polygon;
}

std::vector<DVPOLYGON> surface(const SGraph3D& chart)
{
    const COLORREF usual = chart.dw3DColorB == -1 ? chart.dwaSubsetColors.GetAtSafe(0) : chart.dw3DColorB;
    std::vector<DVPOLYGON> polygons;
    for (int subset = 0; subset + 1 < chart.nSubsets; ++subset)
        for (int point = 0; point + 1 < chart.nPoints; ++point) {
            const int cell = chart.cellOf(subset, point);
            const std::array cells = {cell, chart.cellOf(subset + 1, point),
                chart.cellOf(subset + 1, point + 1), chart.cellOf(subset, point + 1)};
            if (!std::ranges::all_of(cells, [&](int corner) { return chart.isFinite(corner); }))
                continue;
            std::array<Place, 4> corners;
            std::ranges::transform(cells, corners.begin(), [&](int corner) { return chart.placeOf(corner); });
            const COLORREF color =
                chart.dwaCellColors.IsEmpty() ? usual : chart.dwaCellColors.GetAtSafe(cell);
            polygons.push_back(polygonOf(corners, color, subset, point));
        }
    return polygons;
}

std::vector<DVPOLYGON> bars(const SGraph3D& chart)
{
    std::vector<DVPOLYGON> polygons;
    for (int subset = 0; subset < chart.nSubsets; ++subset)
        for (int point = 0; point < chart.nPoints; ++point)
            if (const std::optional<Bar> bar = barOf(chart, subset, point))
                for (const std::array<Place, 4>& side : sidesOf(*bar))
                    polygons.push_back(polygonOf(side, bar->color, subset, point));
    return polygons;
}

} // namespace

std::vector<DVPOLYGON> polygonsInView(const SGraph3D& chart)
{
    if (!chart.MeshList.polygons.empty())
        return chart.MeshList.polygons;
    // Nobody could tell more of them apart, and hosts may count without measure before they have data.
    constexpr std::int64_t MOST_CELLS = 2'000'000;
    if (std::int64_t{chart.nSubsets} * chart.nPoints > MOST_CELLS)
        return {};
    return chart.builtMode == PolyMode::Bars ? bars(chart) : surface(chart);
}
