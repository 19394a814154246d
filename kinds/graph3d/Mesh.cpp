/*
 * Builds the polygons of a surface or of bars in the coordinates of the cube, or takes over those
 * of the host, and lists which data cell each of them shows. The poly mode decides which way
 * meshOf goes; with points the mesh stays empty. Polygons and cells belong together by index, so
 * both lists must grow in step: add sees to that for built polygons, readCells for those of the
 * host.
 */
#include "kinds/graph3d/Mesh.h"

#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

/// Hosts and stored charts find the cell of a polygon in its flags. These factors belong to that format; the
/// first makes rows beyond 62 ambiguous, so the chart itself remembers the cells beside the mesh.
constexpr std::uint32_t ROW_FACTOR = 63;
constexpr std::uint32_t ROW_BITS = 0x7FFC0;
constexpr std::uint32_t COLUMN_FACTOR = 0x7FFC0;
constexpr std::uint32_t COLUMN_BITS = 0xFFF80000;
/// Stands for the row or column of a skirt.
constexpr int SKIRT = 8001;
constexpr float FLOOR = -HALF_CUBE;
/// Part of its cell that a bar leaves free
constexpr double BAR_GAP = 1.0 / 3;

// Both factors are slightly less than a power of two, so the mask cuts off the remainder and a
// division by the factor gives the number back. Row 5 gives 6 * 63 = 378, masked to 320, and 320 /
// 63 is 5 again. Rows and columns use separate bits, and bit 0 is always set.
std::uint32_t flagsOf(int row, int column)
{
    const auto r = static_cast<std::uint32_t>(row + 1) * ROW_FACTOR & ROW_BITS;
    const auto c = static_cast<std::uint32_t>(column + 1) * COLUMN_FACTOR & COLUMN_BITS;
    return c | r | 1;
}

// Appends to the mesh it is given and keeps references to it and to the chart, so both must
// outlive it.
class MeshBuilder {
public:
    MeshBuilder(const SGraph3D& chart, SurfaceMesh& mesh)
        : m_chart(chart), m_mesh(mesh), m_polygons(mesh.polygons)
    {}

    void buildSurface();
    void buildBars();

private:
    using Corners = std::array<Place, 4>;
    void reserve(std::size_t count)
    {
        // A grid that is too large ends in the exception before any memory is asked for.
        if (count > MAX_ARRAY_BYTES / sizeof(DVPOLYGON))
            throw CMemoryException();
        m_polygons.reserve(count);
        m_mesh.cells.reserve(count);
    }
    void add(const Corners& corners, COLORREF color, std::uint32_t flags, MeshCell cell);
    void addSkirt(Place a, Place b, int row, int column);
    void addBar(const Place& from, const Place& to, COLORREF color, MeshCell cell);
    COLORREF colorOf(int cell, COLORREF otherwise) const
    {
        return m_chart.dwaCellColors.IsEmpty() ? otherwise : m_chart.dwaCellColors.GetAtSafe(cell);
    }

    const SGraph3D& m_chart;
    SurfaceMesh& m_mesh;
    std::vector<DVPOLYGON>& m_polygons;
};

void MeshBuilder::add(const Corners& corners, COLORREF color, std::uint32_t flags, MeshCell cell)
{
    DVPOLYGON polygon{};
    for (std::size_t i = 0; i < corners.size(); ++i) {
        polygon.v[i][0] = static_cast<float>(corners[i].x);
        polygon.v[i][1] = static_cast<float>(corners[i].y);
        polygon.v[i][2] = static_cast<float>(corners[i].z);
    }
    polygon.vertices = 4;
    polygon.color = static_cast<std::uint32_t>(color);
    polygon.flags = flags;
    m_polygons.push_back(polygon);
    m_mesh.cells.push_back(cell);
}

// Hangs a wall from the line between two corners down to the floor. It gets an empty cell, because
// it shows no data of its own.
void MeshBuilder::addSkirt(Place a, Place b, int row, int column)
{
    const Place belowB = {b.x, FLOOR, b.z};
    const Place belowA = {a.x, FLOOR, a.z};
    add({a, b, belowB, belowA}, m_chart.surfaceColor(), flagsOf(row, column), {});
}

void MeshBuilder::buildSurface()
{
    // A quad lies between four neighboring points, so 4 subsets of 5 points give 3 * 4 = 12 quads
    // and 2 * (3 + 4) = 14 skirts around them. A single subset or a single point gives no quads at
    // all.
    const int rows = std::max(m_chart.nSubsets - 1, 0);
    const int columns = std::max(m_chart.nPoints - 1, 0);
    const auto quads = static_cast<std::size_t>(rows) * static_cast<std::size_t>(columns);
    reserve(quads + (m_chart.nSkirts ? 2 * static_cast<std::size_t>(rows + columns) : 0));
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const std::array cells = {m_chart.cellOf(row, column), m_chart.cellOf(row + 1, column),
                m_chart.cellOf(row + 1, column + 1), m_chart.cellOf(row, column + 1)};
            Corners c;
            std::ranges::transform(cells, c.begin(), [&](int cell) { return m_chart.placeOf(cell); });
            // Color and cell of the quad are those of its first corner.
            add(c, colorOf(cells[0], m_chart.surfaceColor()), flagsOf(row, column), {row, column});
            if (!std::ranges::all_of(cells, [&](int cell) { return m_chart.isFinite(cell); })) {
                // A quad with a corner that isn't finite stays in the list together with its cell,
                // but has no vertices and gets no skirts.
                m_polygons.back().vertices = 0;
                continue;
            }
            if (!m_chart.nSkirts)
                continue;
            // Each skirt runs along the shared edge against the direction of the quad, here from
            // c[0] to c[3] where the quad goes from c[3] to c[0]. This way the same side of all of
            // them faces outward.
            if (row == 0)
                addSkirt(c[0], c[3], SKIRT, column);
            if (row == rows - 1)
                addSkirt(c[2], c[1], SKIRT, column);
            if (column == 0)
                addSkirt(c[1], c[0], row, SKIRT);
            if (column == columns - 1)
                addSkirt(c[3], c[2], row, SKIRT);
        }
}

void MeshBuilder::addBar(const Place& from, const Place& to, COLORREF color, MeshCell cell)
{
    const std::uint32_t flags = flagsOf(cell.subset, cell.point);
    const Corners top = {Place{from.x, to.y, from.z}, Place{from.x, to.y, to.z}, Place{to.x, to.y, to.z},
        Place{to.x, to.y, from.z}};
    const auto below = [&](std::size_t i) { return Place{top[i].x, from.y, top[i].z}; };
    add(top, color, flags, cell);
    // The bottom goes around against the order of the top, and the sides run against both along
    // the shared edges, so that all six faces turn the same side outward.
    add({below(0), below(3), below(2), below(1)}, color, flags, cell);
    for (std::size_t i = 0; i < top.size(); ++i) {
        const std::size_t next = (i + 1) % top.size();
        add({top[i], below(i), below(next), top[next]}, color, flags, cell);
    }
}

void MeshBuilder::buildBars()
{
    // Six faces for each bar. Missing values are counted too, so this may be more than is needed.
    const std::size_t count =
        static_cast<std::size_t>(m_chart.nSubsets) * static_cast<std::size_t>(m_chart.nPoints) * 6;
    reserve(count);
    const SpaceAxis& height = m_chart.spaceAxes[SpaceDirection::Y];
    // Bars start at zero only if it lies strictly within the axis. Otherwise they stand on the
    // floor, or hang from the top of the cube if the axis is negated.
    const bool fromZero = m_chart.nZeroBaseline && height.dMin < 0 && height.dMax > 0;
    const double base = fromZero ? height.at(0) : height.bNegated ? HALF_CUBE : FLOOR;
    // With 4 points a cell is HALF_CUBE / 2 wide. Half a bar is HALF_CUBE / 4 * 2 / 3 = HALF_CUBE
    // / 6, which leaves a third of the cell free.
    const double halfX = HALF_CUBE / m_chart.nPoints * (1 - BAR_GAP);
    const double halfZ = HALF_CUBE / m_chart.nSubsets * (1 - BAR_GAP);
    for (int subset = 0; subset < m_chart.nSubsets; ++subset)
        for (int point = 0; point < m_chart.nPoints; ++point) {
            const int cell = m_chart.cellOf(subset, point);
            if (m_chart.isMissing(cell) || !std::isfinite(m_chart.valueAt(SpaceDirection::Y, cell)))
                continue;
            // Values beyond the axis end at the cube. The top may lie below the base, which is why
            // the corners are put in order with min and max.
            const double top = std::clamp(m_chart.placeOf(cell).y, -HALF_CUBE, HALF_CUBE);
            // Points and subsets count from 1 on their axes, but from 0 in the cells.
            const double x = m_chart.spaceAxes[SpaceDirection::X].at(point + 1);
            const double z = m_chart.spaceAxes[SpaceDirection::Z].at(subset + 1);
            addBar({x - halfX, std::min(base, top), z - halfZ}, {x + halfX, std::max(base, top), z + halfZ},
                colorOf(cell, m_chart.dwaSubsetColors.GetAtSafe(subset)), {subset, point, true});
        }
}

/// Finds out what the polygons of a host show.
void readCells(SurfaceMesh& mesh)
{
    for (const DVPOLYGON& polygon : mesh.polygons) {
        // Undoes flagsOf: the masked bits are slightly more than the number times its factor, and
        // the whole-number division drops the excess.
        const int row = static_cast<int>((polygon.flags & ROW_BITS) / ROW_FACTOR);
        const int column = static_cast<int>((polygon.flags & COLUMN_BITS) / COLUMN_FACTOR);
        const bool isSkirt = row == SKIRT || column == SKIRT;
        mesh.cells.push_back(isSkirt ? MeshCell{} : MeshCell{row, column});
    }
}

} // namespace

SurfaceMesh meshOf(const SGraph3D& chart)
{
    SurfaceMesh mesh;
    if (chart.polyMode() == PolyMode::HostPolygons) {
        mesh.polygons = chart.MeshList.polygons;
        readCells(mesh);
    } else if (chart.polyMode() == PolyMode::Bars) {
        MeshBuilder(chart, mesh).buildBars();
    } else if (chart.polyMode() != PolyMode::Points) {
        MeshBuilder(chart, mesh).buildSurface();
    }
    return mesh;
}
