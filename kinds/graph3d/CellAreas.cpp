#include "kinds/graph3d/CellAreas.h"

#include <bit>
#include <utility>

CellAreas::CellAreas(const SurfaceGrid& grid, std::vector<COLORREF> colors, std::vector<signed char> turns)
    : m_grid(grid), m_colors(std::move(colors)), m_turns(std::move(turns))
{}

std::span<const CellAreas::Layer> CellAreas::layersOf(const Window& part)
{
    m_part = part;
    m_stride = static_cast<std::size_t>(part.columns()) + 2;
    const auto row = static_cast<std::ptrdiff_t>(m_stride);
    m_steps = {-1, row, 1, -row};
    m_framed.assign(m_stride * (static_cast<std::size_t>(part.rows()) + 2), {});
    for (Layer& layer : m_layers)
        layer.cells.clear();
    std::size_t count = 0;
    const auto [rows, columns] = m_grid.farthestFirst(part);
    for (const int row : rows)
        for (const int column : columns) {
            const auto layer = static_cast<std::size_t>(layerFor({row, column}));
            count = std::max(count, layer + 1);
            while (m_layers.size() < count)
                m_layers.push_back({m_layers.size() % KINDS != 0, {}});
            m_layers[layer].cells.push_back({row, column});
        }
    return std::span(m_layers).first(count);
}

/// A line of sight goes on from cell to cell and never back to an earlier layer. Those of one layer follow
/// one another on it, and while a surface shows the same side, it hides nothing of itself.
int CellAreas::layerFor(Cell cell)
{
    Framed* const here = framed(cell);
    const std::size_t at = m_grid.indexOf(cell);
    // Nearer cells have none yet.
    int behind = 0;
    for (const std::ptrdiff_t step : m_steps)
        behind = std::max(behind, here[step].layer);
    const int kind = (m_turns[at] + KINDS) % KINDS;
    const int layer = behind + (kind - behind % KINDS + KINDS) % KINDS;
    *here = {layer, m_colors[at], 15, 0};
    for (unsigned edge = 0; edge < m_steps.size(); ++edge) {
        Framed& beside = here[m_steps[edge]];
        if (beside.layer != layer || beside.color != here->color)
            continue;
        here->ends ^= static_cast<std::uint8_t>(1 << edge);
        beside.ends ^= static_cast<std::uint8_t>(1 << (edge + 2) % 4);
    }
    return layer;
}

std::span<const CellAreas::Area> CellAreas::areasOf(const Layer& layer)
{
    m_places.clear();
    for (const Cell cell : layer.cells)
        if (const Framed& here = *framed(cell); here.color != NONE)
            while (const unsigned open = here.ends & ~here.passed)
                goAround(cell, std::countr_zero(open), areaIn(here.color));
    return std::span(m_areas).first(m_places.size());
}

CellAreas::Area& CellAreas::areaIn(COLORREF color)
{
    const auto [known, isNew] = m_places.try_emplace(color, m_places.size());
    if (m_places.size() > m_areas.size())
        m_areas.emplace_back();
    Area& area = m_areas[known->second];
    if (isNew) {
        area.color = color;
        area.points.clear();
        area.counts.clear();
    }
    return area;
}

/// Keeps the area on the same hand until the outline is closed.
void CellAreas::goAround(Cell cell, int edge, Area& area)
{
    const std::size_t first = area.points.size();
    Framed* here = framed(cell);
    while (!(here->passed >> edge & 1)) {
        here->passed |= static_cast<std::uint8_t>(1 << edge);
        area.points.push_back(m_grid.corner(cell, edge).at);
        edge = (edge + 1) % SurfaceGrid::CORNERS;
        while (!(here->ends >> edge & 1)) {
            here += m_steps[static_cast<std::size_t>(edge)];
            cell = SurfaceGrid::across(cell, edge);
            edge = (edge + 3) % SurfaceGrid::CORNERS;
        }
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
