#pragma once

#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/SurfaceGrid.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>
#include <unordered_map>
#include <vector>

/// Of each cell that lies between two levels as a whole; NONE for others.
std::vector<COLORREF> colorsOfHeights(const SurfaceGrid& grid, const ContourLevels& levels);

/// Joins the cells of a surface into areas, so that it takes few of them. They lie in layers: later ones may
/// hide earlier ones.
class CellAreas {
public:
    using Cell = SurfaceGrid::Cell;
    using Window = SurfaceGrid::Window;

    /// Cells without a color take no part.
    static constexpr COLORREF NONE = -1;
    /// Each cell at its place in the grid's lists, with what SurfaceGrid::turnOf tells of it; cells that show
    /// no side as a whole are not joined.
    CellAreas(const SurfaceGrid& grid, std::vector<COLORREF> colors, std::vector<signed char> turns);

    COLORREF colorOf(Cell cell) const { return m_colors[m_grid.indexOf(cell)]; }

    struct Layer {
        /// All its cells show the same side, and none hides another one.
        bool isEven;
        /// The farthest first
        std::vector<Cell> cells;
    };
    /// Calls each(layer) for those of the whole grid.
    template <class Each>
    void forEachLayer(Each each)
    {
        forEachLayer(m_grid.whole(), each);
    }

    /// All areas of one color: outlines that follow each other with so many corners each.
    struct Area {
        COLORREF color;
        std::vector<PointF> points;
        std::vector<int> counts;
    };
    /// In the layer that was given last, if it is even; valid until the next one.
    std::span<const Area> areasOf(const Layer& layer);

private:
    template <class Each>
    void forEachLayer(const Window& part, Each each)
    {
        // Outlines of larger parts could have too many corners.
        constexpr int MOST = 15000;
        if (part.rows() < 1 || part.columns() < 1)
            return;
        if (part.rows() * part.columns() <= MOST) {
            std::ranges::for_each(layersOf(part), each);
            return;
        }
        const auto [far, near] = m_grid.halvesOf(part);
        forEachLayer(far, each);
        forEachLayer(near, each);
    }
    std::span<const Layer> layersOf(const Window& part);

    /// What is known of a cell of the part. A frame of empty ones gives all others four neighbors.
    struct Framed {
        int layer = 0;
        COLORREF color = NONE;
        // A bit for each edge
        std::uint8_t ends = 15;  ///< its area ends there
        std::uint8_t passed = 0; ///< by an outline
    };
    Framed* framed(Cell cell)
    {
        return m_framed.data() + (cell.row - m_part.top + 1) * m_stride + (cell.column - m_part.left + 1);
    }
    /// Cells of each layer are alike: bent or cut, or with one side toward the camera, or with the other.
    static constexpr int KINDS = 3;
    int layerFor(Cell cell);
    void joinNeighbors();
    void goAround(Cell cell, int edge, Area& area);
    Area& areaIn(COLORREF color);

    const SurfaceGrid& m_grid;
    std::vector<COLORREF> m_colors;
    std::vector<signed char> m_turns;
    Window m_part{};
    std::ptrdiff_t m_stride = 0;
    std::vector<Framed> m_framed;
    // Kept for their memory
    std::vector<Layer> m_layers;
    std::vector<Area> m_areas;
    /// Where the areas of each color are
    std::unordered_map<COLORREF, std::size_t> m_places;
};
