#pragma once

#include "kinds/graph3d/ContourArea.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/View.h"
#include "xy/plot/GridCells.h"

#include <cstddef>
#include <utility>
#include <vector>

class ThinnedGrid;

/// The data of a surface as the view shows them: subsets are the rows of a grid, points its columns. Of nodes
/// that share a pixel only one is kept, so that the work goes by the size of the picture.
class SurfaceGrid {
public:
    explicit SurfaceGrid(const SGraph3D& chart);
    /// The same places, all at one height in the cube
    SurfaceGrid flattened(double height) const;

    struct Node {
        Place place;
        PointF at;     ///< in the picture
        double height; ///< of the data
        int cell;      ///< its index there
        /// All its values are numbers.
        bool isThere;
        bool isInCube;
        /// Most values between it and the lines before are missing.
        bool endsGap;
    };
    using Cell = GridCell;
    using Window = GridWindow;

    int rows() const { return m_rows; }
    int columns() const { return m_columns; }
    const Node& node(int row, int column) const { return m_nodes[indexOf({row, column})]; }
    const Node& corner(Cell cell, int i) const { return m_nodes[indexOf(cell.corner(i))]; }
    /// As the data count them
    int subsetOf(Cell cell) const
    {
        const int data = node(cell.row, cell.column).cell;
        return m_chart.nSubsetMajor ? data / m_chart.nPoints : data % m_chart.nSubsets;
    }
    int pointOf(Cell cell) const
    {
        const int data = node(cell.row, cell.column).cell;
        return m_chart.nSubsetMajor ? data % m_chart.nPoints : data / m_chart.nSubsets;
    }

    Window whole() const { return {0, 0, rows() - 1, columns() - 1}; }
    bool holds(Cell cell) const { return whole().holds(cell); }
    /// All four corners are there, and most of what lies between them.
    bool exists(Cell cell) const
    {
        return m_isWhole || (haveAll(cell, &Node::isThere) && !corner(cell, 2).endsGap);
    }
    bool isInCube(Cell cell) const { return m_isWhole || haveAll(cell, &Node::isInCube); }
    ContourArea areaOf(Cell cell) const;
    /// Around a part of it, in the picture
    std::vector<PointF> outlineOf(const Window& window) const;
    template <class Each>
    static void forEachCell(const Window& window, Each each)
    {
        for (int row = window.top; row < window.bottom; ++row)
            for (int column = window.left; column < window.right; ++column)
                each(Cell{row, column});
    }
    std::size_t size() const { return m_nodes.size(); }
    /// A place in lists with an entry for each node
    std::size_t indexOf(Cell cell) const
    {
        return static_cast<std::size_t>(cell.row) * static_cast<std::size_t>(m_columns) +
               static_cast<std::size_t>(cell.column);
    }

    /// The front of its cells is the other side.
    bool isMirrored() const { return m_isMirrored; }
    /// 1 or -1 where the picture shows one side of a cell, 0 where it is bent too much for that.
    int turnOf(Cell cell) const;
    /// What lies across that edge can be hidden by the cell, and never hides it.
    bool isBehind(Cell cell, int edge) const;

    /// Seen from above, the grid has four sides that are about straight. Any part of it can then be halved,
    /// and one half never hides the other.
    bool canBeHalved() const { return m_canBeHalved; }
    /// Two parts of a window with more than one cell: the farther one, which hides nothing of the other,
    /// comes first.
    std::pair<Window, Window> halvesOf(const Window& window) const;
    /// The rows and the columns of a window, in an order in which each cell may cover those before it
    std::pair<std::vector<int>, std::vector<int>> farthestFirst(const Window& window) const;
    /// The same for the cells of a grid that can't be halved
    std::vector<Cell> farthestFirst() const;

private:
    bool haveAll(Cell cell, bool Node::*quality) const;
    void readNodes(const ThinnedGrid& grid);
    void findSides();
    bool hasStraightSides() const;
    /// How clearly the eye stands beside a line of the grid; more than 0 on the side of later rows or columns
    double sideOfEye(const Node& from, const Node& to) const;
    double besideRow(const Window& window, int row) const
    {
        return sideOfEye(node(row, window.right), node(row, window.left));
    }
    double besideColumn(const Window& window, int column) const
    {
        return sideOfEye(node(window.top, column), node(window.bottom, column));
    }
    double areaOnFloor(Cell cell) const;

    const SGraph3D& m_chart;
    int m_rows = 0;
    int m_columns = 0;
    std::vector<Node> m_nodes;
    /// All nodes are there and in the cube.
    bool m_isWhole = true;
    bool m_isMirrored = false;
    bool m_canBeHalved = false;
};
