/*
 * Sorts the cells of a surface into layers that can be painted one after another, and joins cells
 * of one layer and color into outlines. layersOf walks a part from the farthest cell on, gives
 * each cell a layer and then clears the edges between joined cells; areasOf follows the edges that
 * remain. Both share the framed cells of the current part, so areas must be taken before the next
 * part is laid out. colorsOfHeights finds the cells that need just one color.
 */
#include "kinds/graph3d/CellAreas.h"

#include <bit>
#include <utility>

// The grid is kept by reference and has to outlive this object.
CellAreas::CellAreas(const SurfaceGrid& grid, std::vector<COLORREF> colors, std::vector<signed char> turns)
    : m_grid(grid), m_colors(std::move(colors)), m_turns(std::move(turns))
{}

std::span<const CellAreas::Layer> CellAreas::layersOf(const Window& part)
{
    // framed() computes with the part and the stride, so both are set before any cell is looked
    // up.
    m_part = part;
    m_stride = part.columns() + 2;
    m_framed.assign(static_cast<std::size_t>(m_stride * (part.rows() + 2)), {});
    for (Layer& layer : m_layers)
        layer.cells.clear();
    std::size_t count = 0;
    const auto [rows, columns] = m_grid.farthestFirst(part);
    for (const int row : rows)
        for (const int column : columns) {
            const auto layer = static_cast<std::size_t>(layerFor({row, column}));
            count = std::max(count, layer + 1);
            // Layers stay from part to part with their cells cleared. Their kind depends on their
            // index alone, so it remains right; count tells how many this part uses.
            while (m_layers.size() < count)
                m_layers.push_back({m_layers.size() % KINDS != 0, {}});
            m_layers[layer].cells.push_back({row, column});
        }
    joinNeighbors();
    return std::span(m_layers).first(count);
}

/// A line of sight goes on from cell to cell and never back to an earlier layer. Those of one layer follow
/// one another on it, and while a surface shows the same side, it hides nothing of itself.
int CellAreas::layerFor(Cell cell)
{
    Framed* const here = framed(cell);
    const std::size_t at = m_grid.indexOf(cell);
    // Nearer cells have none yet.
    const int behind = std::max(
        std::max(here[-1].layer, here[1].layer), std::max(here[-m_stride].layer, here[m_stride].layer));
    const int kind = (m_turns[at] + KINDS) % KINDS;
    // The first layer from behind on whose remainder is the kind. Behind layer 4, with remainder
    // 1, kind 1 stays in 4, kind 2 goes to 5 and kind 0 to 6. A turn of -1 counts as kind 2.
    const int layer = behind + (kind - behind % KINDS + KINDS) % KINDS;
    *here = {layer, m_colors[at]};
    return layer;
}

void CellAreas::joinNeighbors()
{
    // Edges 0 to 3 face the previous column, the next row, the next column and the previous row,
    // so edge + 2 is the same edge seen from the neighbor. Each pair is met once; a second time
    // would set the bits again.
    const auto join = [](Framed& cell, unsigned edge, Framed& beside) {
        const bool isOne = cell.layer == beside.layer && cell.color == beside.color;
        cell.ends ^= static_cast<std::uint8_t>(isOne << edge);
        beside.ends ^= static_cast<std::uint8_t>(isOne << (edge + 2) % GridCell::CORNERS);
    };
    for (int row = m_part.top; row < m_part.bottom; ++row) {
        Framed* here = framed({row, m_part.left});
        for (const Framed* const end = here + m_part.columns(); here != end; ++here) {
            join(*here, 1, here[m_stride]);
            join(*here, 2, here[1]);
        }
    }
}

std::span<const CellAreas::Area> CellAreas::areasOf(const Layer& layer)
{
    m_places.clear();
    // An area with holes has several outlines, so each cell is asked until no open edge is left.
    // Passed edges stay marked: asking for the same layer again gives nothing.
    for (const Cell cell : layer.cells)
        if (const Framed& here = *framed(cell); here.color != NONE)
            while (const unsigned open = here.ends & ~here.passed)
                goAround(cell, std::countr_zero(open), areaIn(here.color));
    return std::span(m_areas).first(m_places.size());
}

CellAreas::Area& CellAreas::areaIn(COLORREF color)
{
    // The size before the insertion is the index of a new color. Areas of earlier layers are
    // reused, hence emptied when their color is new.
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
    // To the cells across the edges
    const std::ptrdiff_t steps[] = {-1, m_stride, 1, -m_stride};
    Framed* here = framed(cell);
    while (!(here->passed >> edge & 1)) {
        here->passed |= static_cast<std::uint8_t>(1 << edge);
        area.points.push_back(m_grid.corner(cell, edge).at);
        edge = (edge + 1) % GridCell::CORNERS;
        // Where the next edge is no end, the outline goes on in the cell across it, turning about
        // the same corner. Two cells side by side give 6 points, as corners on straight lines
        // stay.
        while (!(here->ends >> edge & 1)) {
            here += steps[edge];
            cell = cell.across(edge);
            edge = (edge + 3) % GridCell::CORNERS;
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
    // Needs the bands of all nodes, as a cell looks at the next row and column. Band -1 lies below
    // the first level and has no color.
    SurfaceGrid::forEachCell(grid.whole(), [&](SurfaceGrid::Cell cell) {
        const auto [row, column] = cell;
        const int band = bandAt(row, column);
        if (band >= 0 && band == bandAt(row + 1, column) && band == bandAt(row, column + 1) &&
            band == bandAt(row + 1, column + 1) && grid.exists(cell) && grid.isInCube(cell))
            colors[grid.indexOf(cell)] = levels.color(band);
    });
    return colors;
}
