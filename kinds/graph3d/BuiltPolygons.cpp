/*
 * Supplies the polygons for the host's mode: the stored ones, or while those are due, ones built
 * from the data. A surface gives a quadrilateral for each cell with four finite corners, and
 * skirts along its outer edges if wanted; bars give six sides each. Cell numbers travel in the
 * flags, from which BodyFaces.cpp reads them again. Both builders pad their list to the length it
 * would have with no value missing.
 */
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

/// The cells of a surface, each followed by the skirts that hang from it.
class SurfacePolygons {
public:
    explicit SurfacePolygons(const SGraph3D& chart)
        : m_chart(chart),
          m_color(chart.dw3DColorB == -1 ? chart.dwaSubsetColors.GetAtSafe(0) : chart.dw3DColorB)
    {}

    // Can be called once for each object, as it gives the list away.
    std::vector<DVPOLYGON> all()
    {
        for (int subset = 0; subset + 1 < m_chart.nSubsets; ++subset)
            for (int point = 0; point + 1 < m_chart.nPoints; ++point)
                addCell(subset, point);
        const auto rows = static_cast<std::size_t>(std::max(m_chart.nSubsets - 1, 0));
        const auto columns = static_cast<std::size_t>(std::max(m_chart.nPoints - 1, 0));
        // 4 subsets of 5 points make 3 * 4 = 12 cells and 2 * (3 + 4) = 14 skirts, so 26 records.
        // Added ones are zeroed: they have no vertices, and hostFaces passes over them.
        m_polygons.resize(rows * columns + (m_chart.nSkirts ? 2 * (rows + columns) : 0));
        return std::move(m_polygons);
    }

private:
    void addCell(int subset, int point)
    {
        const int cell = m_chart.cellOf(subset, point);
        // Goes around the cell: subset 2 and point 5 give (2, 5), (3, 5), (3, 6), (2, 6). The
        // skirts below and the point spots of drawBodies rely on this order.
        const std::array cells = {cell, m_chart.cellOf(subset + 1, point),
            m_chart.cellOf(subset + 1, point + 1), m_chart.cellOf(subset, point + 1)};
        if (!std::ranges::all_of(cells, [&](int corner) { return m_chart.isFinite(corner); }))
            return;
        std::array<Place, 4> corners;
        std::ranges::transform(cells, corners.begin(), [&](int corner) { return m_chart.placeOf(corner); });
        const COLORREF color =
            m_chart.dwaCellColors.IsEmpty() ? m_color : m_chart.dwaCellColors.GetAtSafe(cell);
        m_polygons.push_back(polygonOf(corners, color, subset, point));
        if (!m_chart.nSkirts)
            return;
        // Each skirt runs along its edge against the direction of the cell, so that both turn the
        // same way. The tests are independent of each other: a surface of one cell gets all four
        // skirts.
        const auto& [a, b, c, d] = corners;
        if (subset == 0)
            addSkirt(a, d, NO_CELL, point);
        if (subset == m_chart.nSubsets - 2)
            addSkirt(c, b, NO_CELL, point);
        if (point == 0)
            addSkirt(b, a, subset, NO_CELL);
        if (point == m_chart.nPoints - 2)
            addSkirt(d, c, subset, NO_CELL);
    }

    void addSkirt(const Place& from, const Place& to, int subset, int point)
    {
        // Hangs down to the floor of the cube. One NO_CELL is enough for faceOf to leave the
        // polygon without data.
        const auto below = [](const Place& place) { return Place{place.x, -HALF_CUBE, place.z}; };
        m_polygons.push_back(polygonOf({from, to, below(to), below(from)}, m_color, subset, point));
    }

    const SGraph3D& m_chart;
    const COLORREF m_color;
    std::vector<DVPOLYGON> m_polygons;
};

std::vector<DVPOLYGON> bars(const SGraph3D& chart)
{
    constexpr std::size_t SIDES = 6;
    std::vector<DVPOLYGON> polygons;
    for (int subset = 0; subset < chart.nSubsets; ++subset)
        for (int point = 0; point < chart.nPoints; ++point)
            if (const std::optional<SolidBar> bar = barOf(chart, subset, point))
                for (const std::array<Place, 4>& side : sidesOf(*bar))
                    polygons.push_back(polygonOf(side, bar->color, subset, point));
    // A negative count would turn into a huge size.
    const auto atLeastNone = [](int count) { return static_cast<std::size_t>(std::max(count, 0)); };
    polygons.resize(atLeastNone(chart.nSubsets) * atLeastNone(chart.nPoints) * SIDES);
    return polygons;
}

} // namespace

std::vector<DVPOLYGON> polygonsInView(const SGraph3D& chart)
{
    if (!chart.MeshList.isDue)
        return chart.MeshList.polygons;
    // Nobody could tell more of them apart, and hosts may count without measure before they have data.
    constexpr std::int64_t MOST_CELLS = 2'000'000;
    // Multiplied as 64 bits, since 50000 * 50000 would already overflow an int.
    if (std::int64_t{chart.nSubsets} * chart.nPoints > MOST_CELLS)
        return {};
    return chart.builtMode == PolyMode::Bars ? bars(chart) : SurfacePolygons(chart).all();
}
