#pragma once

#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/SurfaceGrid.h"

#include <cstdint>
#include <span>
#include <vector>

/// Of each cell that lies between two levels as a whole; NONE for others.
std::vector<COLORREF> colorsOfHeights(const SurfaceGrid& grid, const ContourLevels& levels);

/// Joins cells of one color into areas, so that a surface takes few of them.
class CellAreas {
public:
    using Cell = SurfaceGrid::Cell;
    using Window = SurfaceGrid::Window;

    /// Cells without a color take no part.
    static constexpr COLORREF NONE = -1;
    /// One color for each cell, at its place in the grid's lists
    CellAreas(const SurfaceGrid& grid, std::vector<COLORREF> colors);

    COLORREF colorOf(Cell cell) const { return m_colors[m_grid.indexOf(cell)]; }

    /// All areas of one color: outlines that follow each other with so many corners each.
    struct Area {
        COLORREF color;
        std::vector<PointF> points;
        std::vector<int> counts;
    };
    /// In a part of the grid that was not asked for before; valid until the next one is.
    std::span<const Area> areasIn(const Window& window);

private:
    struct Side {
        Cell cell;
        int edge;
    };
    void findEnds(const Window& window);
    void goAround(Side side, Area& area);

    const SurfaceGrid& m_grid;
    std::vector<COLORREF> m_colors;
    /// Kept for their memory: there are thousands of small parts.
    std::vector<Area> m_areas;
    // A bit for each edge of each cell
    std::vector<std::uint8_t> m_ends; ///< its area ends there
    std::vector<std::uint8_t> m_open; ///< and no outline has passed it
};
