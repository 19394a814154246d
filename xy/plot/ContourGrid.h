#pragma once

#include "xy/plot/GridCells.h"
#include "xy/plot/ThinnedGrid.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <span>
#include <vector>

/// The z values of an x/y chart over its points: subsets are the rows of a grid, points its columns. Levels
/// divide them into bands; a value on a level belongs to the band above it. Of rows and columns that share a
/// pixel only one is kept, so that the work goes by the size of the picture.
class ContourGrid {
public:
    ContourGrid(const BaseGrph& chart, AxisPosition position, const std::vector<double>& levels);

    /// Islands, and holes in them: outlines that follow each other with so many corners each.
    struct Area {
        std::vector<PointF> points;
        std::vector<int> counts;
        /// Outlines would close gaps as narrow as themselves. Where there are any, only these parts are
        /// drawn.
        struct Line {
            std::size_t first, count;
        };
        std::vector<Line> lines;
    };
    /// All that lies above a level, in as few areas as recorded pictures can hold. Fill them in ascending
    /// order.
    void eachArea(int level, const std::function<void(const Area&)>& fill);
    /// The lines along which the values pass a level.
    std::vector<std::vector<PointF>> lines(int level);
    bool hasNarrowGaps() const { return m_hasNarrowGaps; }

private:
    struct Node {
        float x = 0;
        float y = 0;
        float z = 0;
        /// The highest level that it reaches; -1 below all of them
        std::int32_t band = 0;

        bool hasPlace() const;
    };
    static constexpr int MISSING = -2;
    static constexpr std::uint8_t EDGES = 15, EXISTS = 16, GAP = 32, NARROW = 64;
    using Cell = GridCell;
    using Window = GridWindow;
    static constexpr int CORNERS = Cell::CORNERS;
    struct Side {
        Cell cell;
        int edge;
    };

    class Data;
    class Bands;
    void readNodes(const Data& data, const ThinnedGrid& grid);
    void showGaps(const BaseGrph& chart, const Data& data, ThinnedGrid thinned);
    void placeGaps();
    void leaveGaps(const Data& data, const ThinnedGrid& grid);
    void leaveOut(Cell place);
    void alignNarrowGaps();
    void mark(const Window& cells, std::uint8_t with);
    void showOutliers(const Data& data, const ThinnedGrid& thinned, const ThinnedGrid& grid);
    void keepOpen(Cell at);
    void bridgeGaps();
    void findCells();
    std::size_t indexOf(int row, int column) const
    {
        return static_cast<std::size_t>(row) * static_cast<std::size_t>(m_columns) +
               static_cast<std::size_t>(column);
    }
    /// In canvas units
    float distance(Cell from, Cell to) const
    {
        const Node &a = m_nodes[indexOf(from.row, from.column)], &b = m_nodes[indexOf(to.row, to.column)];
        return std::hypot(a.x - b.x, a.y - b.y);
    }
    /// From one to the other
    float pixels(Cell from, Cell to) const
    {
        const Node &a = m_nodes[indexOf(from.row, from.column)], &b = m_nodes[indexOf(to.row, to.column)];
        return std::abs(std::ceil(a.x) - std::ceil(b.x)) + std::abs(std::ceil(a.y) - std::ceil(b.y));
    }
    const Node& corner(Cell cell, int i) const
    {
        const auto [row, column] = cell.corner(i);
        return m_nodes[indexOf(row, column)];
    }
    std::uint8_t& marks(Cell cell) { return m_marks[indexOf(cell.row, cell.column)]; }
    Window whole() const { return {0, 0, m_rows - 1, m_columns - 1}; }
    /// It is the own cell of a node.
    static Cell cellBefore(Cell node) { return {std::max(node.row - 1, 0), std::max(node.column - 1, 0)}; }
    /// All its corners have values.
    bool exists(Cell cell) const
    {
        return whole().holds(cell) && m_marks[indexOf(cell.row, cell.column)] & EXISTS;
    }
    std::vector<Side> borderOf(const Window& window) const;
    bool isAbove(Cell cell, int i, int level) const { return corner(cell, i).band >= level; }
    bool isCrossed(Cell cell, int edge, int level) const
    {
        return isAbove(cell, edge, level) != isAbove(cell, edge + 1, level);
    }
    /// The other end of the line that enters at an edge.
    int exitOf(Cell cell, int edge, int level) const;
    PointF crossing(Cell cell, int edge, int level) const;

    void fillPart(int level, const Window& window, std::span<const Side> border,
        const std::function<void(const Area&)>& fill);

    class Tracer;
    class Surrounder;

    const PlotMapping m_mapping;
    const std::vector<double>& m_levels;
    int m_rows = 0;
    int m_columns = 0;
    bool m_isWhole = false;
    bool m_hasNarrowGaps = false;
    /// The least that can be seen of a gap, in canvas units like all distances
    float m_pixel = 1;
    /// Lines farther apart are seen one by one, and gaps between them have holes on both sides. Closer ones
    /// have their share (Contours.AreAsEmptyAsTheirData).
    float m_far = 0;
    std::vector<Node> m_nodes;
    /// For each level the cells that it crosses
    std::vector<std::vector<Cell>> m_crossed;
    std::vector<Side> m_border;
    /// Sides of cells beside one that lacks a value
    std::vector<Side> m_gaps;
    /// A bit for each edge of each cell that a line has passed, all clear between two levels, one for a cell
    /// that exists, one for those that are left out, and one for those around which no outline fits
    std::vector<std::uint8_t> m_marks;
};
