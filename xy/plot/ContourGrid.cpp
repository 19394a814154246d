#include "xy/plot/ContourGrid.h"

#include "xy/core/DataMatrix.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>
#include <cmath>

namespace {

/// Places that lie further out look the same.
double nearCanvas(double place)
{
    constexpr double FAR = 30000;
    return std::clamp(place, -FAR, FAR);
}

} // namespace

ContourGrid::ContourGrid(const BaseGrph& chart, AxisPosition position, const std::vector<double>& levels)
    : m_levels(levels), m_rows(chart.nSubsets), m_columns(chart.nPoints)
{
    const DataMatrix data(chart);
    const PlotMapping mapping(chart, position, AxisSide::First);
    m_nodes.reserve(indexOf(m_rows, 0));
    for (int row = 0; row < m_rows; ++row)
        for (int column = 0; column < m_columns; ++column) {
            Node node{mapping.x(data.x(row, column)), mapping.y(data.y(row, column)), data.z(row, column)};
            node.exists = std::isfinite(node.x) && std::isfinite(node.y) && std::isfinite(node.z);
            if (node.exists) {
                node.x = nearCanvas(node.x);
                node.y = nearCanvas(node.y);
                node.band = static_cast<int>(
                    std::upper_bound(levels.begin(), levels.end(), node.z) - levels.begin() - 1);
            }
            m_nodes.push_back(node);
        }
}

POINT ContourGrid::Node::place() const
{
    return {ScaleMapping::nearest(x), ScaleMapping::nearest(y)};
}

bool ContourGrid::Cell::exists() const
{
    return std::ranges::all_of(corners, [](const Node* node) { return node->exists; });
}

int ContourGrid::Cell::exitOf(int edge, int level) const
{
    int crossed = 0;
    int exit = edge;
    for (int other = 0; other < CORNERS; ++other)
        if (isCrossed(other, level)) {
            ++crossed;
            exit = other == edge ? exit : other;
        }
    if (crossed < CORNERS)
        return exit;
    // Two hills meet: the line goes around the one that the edge belongs to.
    return isAbove(edge, level) ? (edge + CORNERS - 1) % CORNERS : (edge + 1) % CORNERS;
}

ContourGrid::Cell ContourGrid::cellAt(int row, int column) const
{
    return {{&node(row, column), &node(row, column + 1), &node(row + 1, column + 1), &node(row + 1, column)}};
}

/// Cells on both sides of an edge find the same place.
POINT ContourGrid::crossing(const Node& from, const Node& to, int level) const
{
    const Node& low = from.band < to.band ? from : to;
    const Node& high = from.band < to.band ? to : from;
    const double share = (m_levels[static_cast<std::size_t>(level)] - low.z) / (high.z - low.z);
    return {ScaleMapping::nearest(low.x + share * (high.x - low.x)),
        ScaleMapping::nearest(low.y + share * (high.y - low.y))};
}

void ContourGrid::eachArea(int level, const std::function<void(std::span<const POINT>)>& fill) const
{
    std::vector<POINT> outline;
    const auto finish = [&] {
        if (outline.size() > 2)
            fill(outline);
        outline.clear();
    };
    /// Cells side by side that lie in the band as a whole
    const auto fillRun = [&](int row, int first, int end) {
        for (int column = first; column <= end; ++column)
            outline.push_back(node(row, column).place());
        for (int column = end; column >= first; --column)
            outline.push_back(node(row + 1, column).place());
        finish();
    };
    const auto fillPart = [&](const Cell& cell) {
        int start = 0;
        while (cell.isAbove(start, level))
            ++start;
        for (int corner = start; corner < start + CORNERS; ++corner) {
            if (cell.isAbove(corner, level))
                outline.push_back(cell.corner(corner).place());
            if (!cell.isCrossed(corner, level))
                continue;
            outline.push_back(crossing(cell.corner(corner), cell.corner(corner + 1), level));
            if (cell.isAbove(corner, level))
                finish();
        }
    };

    for (int row = 0; row + 1 < m_rows; ++row) {
        int run = 0;
        int column = 0;
        for (; column + 1 < m_columns; ++column) {
            const Cell cell = cellAt(row, column);
            const auto [low, high] = std::minmax(
                {cell.corner(0).band, cell.corner(1).band, cell.corner(2).band, cell.corner(3).band});
            if (low == level && cell.exists())
                continue;
            if (run < column)
                fillRun(row, run, column);
            run = column + 1;
            if (low < level && high >= level && cell.exists())
                fillPart(cell);
        }
        if (run < column)
            fillRun(row, run, column);
    }
}

/// Follows the lines of one level from cell to cell.
class ContourGrid::Tracer {
public:
    Tracer(const ContourGrid& grid, int level)
        : m_grid(grid), m_level(level), m_done(grid.indexOf(grid.m_rows, 0))
    {}

    std::vector<std::vector<POINT>> lines()
    {
        std::vector<std::vector<POINT>> lines;
        for (int row = 0; row + 1 < m_grid.m_rows; ++row)
            for (int column = 0; column + 1 < m_grid.m_columns; ++column)
                for (int edge = 0; edge < CORNERS; ++edge)
                    if (isLineLeft(row, column, edge))
                        lines.push_back(lineFrom(row, column, edge));
        return lines;
    }

private:
    bool isLineLeft(int row, int column, int edge) const
    {
        const Cell cell = m_grid.cellAt(row, column);
        return cell.isCrossed(edge, m_level) && cell.exists() && !isDone(row, column, edge);
    }

    std::vector<POINT> lineFrom(int row, int column, int edge)
    {
        const Cell cell = m_grid.cellAt(row, column);
        const int exit = cell.exitOf(edge, m_level);
        markDone(row, column, edge);
        markDone(row, column, exit);
        std::vector<POINT> before;
        add(before, cell, edge);
        follow(before, row, column, edge);
        std::vector<POINT> line(before.rbegin(), before.rend());
        add(line, cell, exit);
        follow(line, row, column, exit);
        return line;
    }

    /// Goes on from an edge until the grid ends, or the line meets itself.
    void follow(std::vector<POINT>& line, int row, int column, int edge)
    {
        for (;;) {
            row += edge == 0 ? -1 : edge == 2 ? 1 : 0;
            column += edge == 3 ? -1 : edge == 1 ? 1 : 0;
            edge = (edge + 2) % CORNERS;
            if (row < 0 || column < 0 || row + 1 >= m_grid.m_rows || column + 1 >= m_grid.m_columns)
                return;
            const Cell cell = m_grid.cellAt(row, column);
            if (!cell.exists() || isDone(row, column, edge))
                return;
            markDone(row, column, edge);
            edge = cell.exitOf(edge, m_level);
            markDone(row, column, edge);
            add(line, cell, edge);
        }
    }

    void add(std::vector<POINT>& line, const Cell& cell, int edge) const
    {
        const POINT place = m_grid.crossing(cell.corner(edge), cell.corner(edge + 1), m_level);
        if (line.empty() || line.back() != place)
            line.push_back(place);
    }

    bool isDone(int row, int column, int edge) const
    {
        return m_done[m_grid.indexOf(row, column)] >> edge & 1;
    }
    void markDone(int row, int column, int edge)
    {
        m_done[m_grid.indexOf(row, column)] |= static_cast<std::uint8_t>(1 << edge);
    }

    const ContourGrid& m_grid;
    const int m_level;
    /// A bit for each edge of each cell
    std::vector<std::uint8_t> m_done;
};

std::vector<std::vector<POINT>> ContourGrid::lines(int level) const
{
    return Tracer(*this, level).lines();
}
