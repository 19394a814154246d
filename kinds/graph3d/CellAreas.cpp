#include "kinds/graph3d/CellAreas.h"

#include <algorithm>
#include <utility>

CellAreas::CellAreas(const SurfaceGrid& grid, std::vector<COLORREF> colors)
    : m_grid(grid), m_colors(std::move(colors)), m_passed(m_colors.size())
{}

std::vector<CellAreas::Area> CellAreas::areasIn(const Window& window)
{
    std::vector<Area> areas;
    const auto areaOf = [&](COLORREF color) -> Area& {
        const auto found = std::ranges::find(areas, color, &Area::color);
        return found != areas.end() ? *found : areas.emplace_back(Area{color, {}, {}});
    };
    SurfaceGrid::forEachCell(window, [&](Cell cell) {
        if (colorOf(cell) == NONE)
            return;
        for (int edge = 0; edge < SurfaceGrid::CORNERS; ++edge)
            if (!(m_passed[m_grid.indexOf(cell)] >> edge & 1) &&
                !areJoined(window, cell, SurfaceGrid::across(cell, edge)))
                goAround(window, {cell, edge}, areaOf(colorOf(cell)));
    });
    return areas;
}

/// Keeps the area on the same hand until the outline is closed.
void CellAreas::goAround(const Window& window, Side side, Area& area)
{
    const std::size_t first = area.points.size();
    for (;;) {
        std::uint8_t& passed = m_passed[m_grid.indexOf(side.cell)];
        if (passed >> side.edge & 1)
            break;
        passed |= static_cast<std::uint8_t>(1 << side.edge);
        area.points.push_back(m_grid.corner(side.cell, side.edge).at);
        side.edge = (side.edge + 1) % SurfaceGrid::CORNERS;
        for (Cell beside = SurfaceGrid::across(side.cell, side.edge); areJoined(window, side.cell, beside);
             beside = SurfaceGrid::across(side.cell, side.edge))
            side = {beside, (side.edge + 3) % SurfaceGrid::CORNERS};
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
