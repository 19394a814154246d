#pragma once

#include "xy/core/BaseGrph.h"

#include <array>
#include <functional>
#include <span>
#include <vector>

/// The z values of an x/y chart over its points: subsets are the rows of a grid, points its columns. Levels
/// divide them into bands; a value on a level belongs to the band above it.
class ContourGrid {
public:
    ContourGrid(const BaseGrph& chart, AxisPosition position, const std::vector<double>& levels);

    /// Outlines of what lies above a level. Where it lies above the next one, too, there may be none: fill
    /// them in ascending order.
    void eachArea(int level, const std::function<void(std::span<const POINT>)>& fill) const;
    /// The lines along which the values pass a level.
    std::vector<std::vector<POINT>> lines(int level) const;

private:
    struct Node {
        double x = 0;
        double y = 0;
        double z = 0;
        /// The highest level that it reaches; -1 below all of them
        int band = 0;
        bool exists = false;

        POINT place() const;
    };
    /// Going around a cell: edge i leads from corner i to the next one.
    static constexpr int CORNERS = 4;
    struct Cell {
        std::array<const Node*, CORNERS> corners;

        const Node& corner(int i) const { return *corners[static_cast<std::size_t>(i % CORNERS)]; }
        bool exists() const;
        bool isAbove(int corner_, int level) const { return corner(corner_).band >= level; }
        bool isCrossed(int edge, int level) const { return isAbove(edge, level) != isAbove(edge + 1, level); }
        /// The other end of the line that enters at an edge.
        int exitOf(int edge, int level) const;
    };

    const Node& node(int row, int column) const { return m_nodes[indexOf(row, column)]; }
    std::size_t indexOf(int row, int column) const
    {
        return static_cast<std::size_t>(row) * static_cast<std::size_t>(m_columns) +
               static_cast<std::size_t>(column);
    }
    Cell cellAt(int row, int column) const;
    POINT crossing(const Node& from, const Node& to, int level) const;

    class Tracer;

    const std::vector<double>& m_levels;
    int m_rows;
    int m_columns;
    std::vector<Node> m_nodes;
};
