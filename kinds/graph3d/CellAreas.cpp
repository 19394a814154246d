#include "kinds/graph3d/CellAreas.h"

#include <algorithm>
#include <bit>
#include <utility>

CellAreas::CellAreas(const SurfaceGrid& grid, std::vector<COLORREF> colors)
    : m_grid(grid), m_colors(std::move(colors)), m_ends(m_colors.size()), m_open(m_colors.size())
{}

std::span<const CellAreas::Area> CellAreas::areasIn(const Window& window)
{
    findEnds(window);
    std::size_t count = 0;
    const auto areaOf = [&](COLORREF color) -> Area& {
        const std::span<Area> known = std::span(m_areas).first(count);
        if (const auto found = std::ranges::find(known, color, &Area::color); found != known.end())
            return *found;
        if (count == m_areas.size())
            m_areas.emplace_back();
        Area& area = m_areas[count++];
        area.color = color;
        area.points.clear();
        area.counts.clear();
        return area;
    };
    SurfaceGrid::forEachCell(window, [&](Cell cell) {
        while (const unsigned open = m_open[m_grid.indexOf(cell)])
            goAround({cell, std::countr_zero(open)}, areaOf(colorOf(cell)));
    });
    return std::span(m_areas).first(count);
}

void CellAreas::findEnds(const Window& window)
{
    SurfaceGrid::forEachCell(window, [&](Cell cell) {
        const COLORREF color = colorOf(cell);
        if (color == NONE)
            return;
        unsigned ends = 0;
        for (int edge = 0; edge < SurfaceGrid::CORNERS; ++edge) {
            const Cell beside = SurfaceGrid::across(cell, edge);
            ends |= unsigned{!window.holds(beside) || colorOf(beside) != color} << edge;
        }
        m_ends[m_grid.indexOf(cell)] = m_open[m_grid.indexOf(cell)] = static_cast<std::uint8_t>(ends);
    });
}

/// Keeps the area on the same hand until the outline is closed.
void CellAreas::goAround(Side side, Area& area)
{
    const std::size_t first = area.points.size();
    const auto bit = [&](const std::vector<std::uint8_t>& edges) {
        return edges[m_grid.indexOf(side.cell)] >> side.edge & 1;
    };
    while (bit(m_open)) {
        m_open[m_grid.indexOf(side.cell)] ^= static_cast<std::uint8_t>(1 << side.edge);
        area.points.push_back(m_grid.corner(side.cell, side.edge).at);
        side.edge = (side.edge + 1) % SurfaceGrid::CORNERS;
        while (!bit(m_ends))
            side = {SurfaceGrid::across(side.cell, side.edge), (side.edge + 3) % SurfaceGrid::CORNERS};
    }
    area.counts.push_back(static_cast<int>(area.points.size() - first));
}

std::vector<COLORREF> colorsOfHeights(const SurfaceGrid& grid, const ContourLevels& levels)
{
    std::vector<COLORREF> colors(grid.size(), CellAreas::NONE);
    std::vector<int> bands(grid.size());
    const auto bandAt = [&](int row, int column) { return bands[grid.indexOf({row, column})]; };
    for (int row = 0; row < grid.rows(); ++row)
        for (int column = 0; column < grid.columns(); ++column)
            bands[grid.indexOf({row, column})] = levels.bandOf(levels.snapped(grid.node(row, column).height));
    SurfaceGrid::forEachCell(grid.whole(), [&](SurfaceGrid::Cell cell) {
        const auto [row, column] = cell;
        const int band = bandAt(row, column);
        if (band >= 0 && band == bandAt(row + 1, column) && band == bandAt(row, column + 1) &&
            band == bandAt(row + 1, column + 1) && grid.exists(cell) && grid.isInCube(cell))
            colors[grid.indexOf(cell)] = levels.color(band);
    });
    return colors;
}
