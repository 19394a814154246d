/*
 * Reduces the data of a surface to a grid of nodes that suits the picture, and finds orders in
 * which its cells can be painted from far to near. The constructor thins the data, reads the nodes
 * that remain and then judges the grid's shape on the floor. That judgment tells which way suits:
 * halving and sorting by rows and columns, or an order of single cells. These orders rest on which
 * side of a grid line the eye stands.
 */
#include "kinds/graph3d/SurfaceGrid.h"

#include "xy/plot/ThinnedGrid.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

/// On which side of the way from a to b something stands, seen from above: twice the area between them.
double sideOf(const Place& a, const Place& b, const Place& c)
{
    // Positive when c lies toward greater x of a way that runs toward greater z: with a (0, 0), b
    // (0, 1) and c (1, 0), given as x and z, it is 1.
    return (b.z - a.z) * (c.x - a.x) - (b.x - a.x) * (c.z - a.z);
}

/// Numbers from first to end, each after the next one where that lies behind it
template <class IsBehind>
std::vector<int> sorted(int first, int end, IsBehind isBehind)
{
    std::vector<int> numbers;
    // A run of numbers, each behind the one before it, is turned round as a whole. From 0 to 4,
    // with 1 and 2 behind their forerunners, the result is 2, 1, 0, 3.
    while (first < end) {
        int last = first;
        while (last + 1 < end && isBehind(last + 1))
            ++last;
        for (int i = last; i >= first; --i)
            numbers.push_back(i);
        first = last + 1;
    }
    return numbers;
}

/// One coordinate of all nodes
struct Coordinate {
    Coordinate(const SGraph3D& chart, SpaceDirection direction)
        : axis(chart.spaceAxes[direction]), length(chart.view.sideLength())
    {
        const SpaceValues values = chart.valuesOf(direction);
        const auto points = static_cast<std::size_t>(std::max(chart.nPoints, 1));
        const auto subsets = static_cast<std::size_t>(std::max(chart.nSubsets, 1));
        // The last two arguments are strides: in subset-major order the next subset is nPoints
        // cells on and the next point one, otherwise one and nSubsets.
        cells = DataCells(values.floats, values.doubles, !values.doubles.empty(), chart.nPoints,
            chart.nSubsetMajor ? points : 1, chart.nSubsetMajor ? 1 : subsets);
    }
    /// In canvas units along a side of the cube
    void read(int row, std::span<float> places) const
    {
        const double factor = length / (axis.dMax - axis.dMin);
        cells.withRow(row, [&](const auto& values) {
            for (std::size_t i = 0; i < places.size(); ++i)
                places[i] = static_cast<float>((values[static_cast<int>(i)] - axis.dMin) * factor);
        });
    }

    const SpaceAxis& axis;
    const double length;
    DataCells cells;
};

/// The lines of a surface that its picture needs, and what stands out between them
ThinnedGrid thinned(const SGraph3D& chart)
{
    const Coordinate x(chart, SpaceDirection::X), y(chart, SpaceDirection::Y), z(chart, SpaceDirection::Z);
    const auto length = static_cast<float>(x.length);
    const int side = ToInt(std::ceil(x.length));
    const bool isUpright = areUpright(x.cells, z.cells, chart.nSubsets, chart.nPoints);
    const auto readPlaces = [&](int row, std::span<float> toX, std::span<float> toZ) {
        x.read(row, toX);
        z.read(row, toZ);
    };
    std::vector<float> atX, atZ;
    const auto readHeights = [&](int row, std::span<float> heights) {
        y.read(row, heights);
        // Beyond the cube they are held at its ends.
        for (float& height : heights)
            height = std::abs(height) < INFINITY ? std::min(std::max(height, 0.0f), length) : NAN;
        // In a grid that is not upright, a node without a finite x and z loses its height as well;
        // the sum below is finite only if both are.
        if (isUpright)
            return;
        atX.resize(heights.size());
        atZ.resize(heights.size());
        readPlaces(row, atX, atZ);
        for (std::size_t i = 0; i < heights.size(); ++i)
            heights[i] = std::isfinite(atX[i] + atZ[i]) ? heights[i] : NAN;
    };
    constexpr float CLOSE = 1.5f;
    ThinnedGrid grid(
        {chart.nSubsets, chart.nPoints, {0, 0, side, side}, isUpright, readPlaces, readHeights, true, CLOSE});
    if (chart.dwaCellColors.IsEmpty())
        return grid;
    for (const int shift : {0, 8, 16})
        grid.keepOutliers(
            [&](int row, std::span<float> channel) {
                for (std::size_t i = 0; i < channel.size(); ++i) {
                    const int cell = chart.cellOf(row, static_cast<int>(i));
                    channel[i] = static_cast<float>(chart.dwaCellColors.GetAtSafe(cell) >> shift & 0xFF);
                }
            },
            0);
    return grid;
}

} // namespace

SurfaceGrid::SurfaceGrid(const SGraph3D& chart) : m_chart(chart)
{
    const ThinnedGrid grid = thinned(chart);
    // The counts come first, because readNodes finds its places through indexOf, which multiplies
    // by m_columns. findSides then walks over the finished nodes.
    m_rows = static_cast<int>(grid.rows().size());
    m_columns = static_cast<int>(grid.columns().size());
    readNodes(grid);
    findSides();
}

void SurfaceGrid::readNodes(const ThinnedGrid& grid)
{
    const SpaceAxis& xAxis = m_chart.spaceAxes[SpaceDirection::X];
    const SpaceAxis& yAxis = m_chart.spaceAxes[SpaceDirection::Y];
    const SpaceAxis& zAxis = m_chart.spaceAxes[SpaceDirection::Z];
    const SpaceValues xValues = m_chart.valuesOf(SpaceDirection::X);
    const SpaceValues yValues = m_chart.valuesOf(SpaceDirection::Y);
    const SpaceValues zValues = m_chart.valuesOf(SpaceDirection::Z);
    const auto nodeAt = [&](int subset, int point) -> Node {
        const int cell = m_chart.cellOf(subset, point);
        const double x = xValues[cell], y = yValues[cell], z = zValues[cell];
        const Place place = {xAxis.placeOf(x), yAxis.placeOf(y), zAxis.placeOf(z)};
        const bool isThere = std::isfinite(x) && std::isfinite(y) && std::isfinite(z);
        return {place, m_chart.view(place).fine(), y, cell, isThere, ::isInCube(place), false};
    };
    m_nodes.reserve(grid.rows().size() * grid.columns().size());
    for (const int subset : grid.rows())
        for (const int point : grid.columns())
            m_nodes.push_back(nodeAt(subset, point));
    for (const auto* const nodes : {&grid.standIns(), &grid.outliers()})
        for (const auto& [node, at] : *nodes)
            m_nodes[indexOf({at.row, at.column})] = nodeAt(node.row, node.column);
    for (const auto& [row, column] : grid.gaps())
        m_nodes[indexOf({row, column})].endsGap = true;
    m_isWhole = grid.gaps().empty() &&
                std::ranges::all_of(m_nodes, [](const Node& node) { return node.isThere && node.isInCube; });
}

SurfaceGrid SurfaceGrid::flattened(double height) const
{
    // The copy keeps the data heights and the sides found for the uneven surface, since findSides
    // does not run again. Only the place, its picture point and isInCube follow the new height.
    SurfaceGrid flat = *this;
    for (Node& node : flat.m_nodes) {
        node.place.y = height;
        node.at = m_chart.view(node.place).fine();
        node.isInCube = isBetweenWalls(node.place);
    }
    return flat;
}

void SurfaceGrid::findSides()
{
    double up = 0, down = 0, volume = 0;
    forEachCell(whole(), [&](Cell cell) {
        // A surface that folds over itself fills both sums. In a closed one, positive cells above
        // negative ones make volume positive: areas 1 and -1 at heights 0.8 and 0.2 give 1.6 - 0.4
        // = 1.2, so it is not mirrored.
        const double area = areaOnFloor(cell);
        (area > 0 ? up : down) += std::abs(area);
        volume += area * (corner(cell, 0).place.y + corner(cell, 2).place.y);
    });
    // Measured places may run back a little. Closed surfaces have as much below as above.
    const double folded = std::min(up, down) / std::max(up, down);
    // Less than one percent may run back: 100 up and 0.5 down give 0.005. Without any area the
    // quotient is not a number, both comparisons with it fail, and the grid is neither halved nor
    // mirrored.
    m_canBeHalved = folded < 0.01 && hasStraightSides();
    // Data that run backward turn the whole surface over; its upper side stays the front, or its outer side.
    m_isMirrored = folded > 0.9 ? volume < 0 : down > up;
}

bool SurfaceGrid::hasStraightSides() const
{
    const auto isStraight = [](int count, auto nodeAt) {
        const Place& first = nodeAt(0).place;
        const Place& last = nodeAt(count - 1).place;
        const double length = std::hypot(last.x - first.x, last.z - first.z);
        // In parts of a cell
        constexpr double MOST = 0.5;
        // sideOf is the length times the distance from the straight line, so a node may stray by
        // half an average cell: 0.05 for 11 nodes on a length of 1. The negated comparison also
        // turns down values that are not numbers.
        for (int i = 1; i + 1 < count; ++i)
            if (!(std::abs(sideOf(first, last, nodeAt(i).place)) * (count - 1) <= MOST * length * length))
                return false;
        // A side that ends where it began, as around a tube, does not count as straight.
        return length > 0;
    };
    const int lastRow = rows() - 1, lastColumn = columns() - 1;
    const auto node = [this](int row, int column) -> const Node& { return this->node(row, column); };
    return isStraight(columns(), [&](int i) { return node(0, i); }) &&
           isStraight(columns(), [&](int i) { return node(lastRow, i); }) &&
           isStraight(rows(), [&](int i) { return node(i, 0); }) &&
           isStraight(rows(), [&](int i) { return node(i, lastColumn); });
}

/// Positive for cells whose rows and columns run as the axes do
double SurfaceGrid::areaOnFloor(Cell cell) const
{
    return sideOf(corner(cell, 0).place, corner(cell, 1).place, corner(cell, 2).place) +
           sideOf(corner(cell, 0).place, corner(cell, 2).place, corner(cell, 3).place);
}

bool SurfaceGrid::haveAll(Cell cell, bool Node::*quality) const
{
    return corner(cell, 0).*quality && corner(cell, 1).*quality && corner(cell, 2).*quality &&
           corner(cell, 3).*quality;
}

ContourArea SurfaceGrid::areaOf(Cell cell) const
{
    ContourArea area;
    for (int i = 0; i < Cell::CORNERS; ++i)
        area.push_back({corner(cell, i).place, corner(cell, i).height});
    return area;
}

std::vector<PointF> SurfaceGrid::outlineOf(const Window& w) const
{
    std::vector<PointF> outline;
    // Each side leaves its last node to the next one, so no node comes twice: two rows by three
    // columns of cells give ten.
    for (int row = w.top; row < w.bottom; ++row)
        outline.push_back(node(row, w.left).at);
    for (int column = w.left; column < w.right; ++column)
        outline.push_back(node(w.bottom, column).at);
    for (int row = w.bottom; row > w.top; --row)
        outline.push_back(node(row, w.right).at);
    for (int column = w.right; column > w.left; --column)
        outline.push_back(node(w.top, column).at);
    return outline;
}

int SurfaceGrid::turnOf(Cell cell) const
{
    const PointF& first = corner(cell, 0).at;
    const PointF& middle = corner(cell, 2).at;
    const auto turn = [&](const PointF& a, const PointF& b) {
        return (a.x - first.x) * (b.y - first.y) - (a.y - first.y) * (b.x - first.x);
    };
    // The cell is cut along the diagonal from corner 0 to 2. Both triangles must turn the same way
    // in the picture; a folded cell or one seen edge-on gives 0.
    const double one = turn(corner(cell, 1).at, middle);
    const double other = turn(middle, corner(cell, 3).at);
    return one > 0 && other > 0 ? 1 : one < 0 && other < 0 ? -1 : 0;
}

bool SurfaceGrid::isBehind(Cell cell, int edge) const
{
    // If the eye is on the cell's own side of the edge, the neighbor lies beyond it. A cell of
    // negative area has its inside on the other side, hence the turned comparison. In line with
    // the edge, neither is behind.
    const double side =
        sideOf(corner(cell, edge).place, corner(cell, (edge + 1) % Cell::CORNERS).place, m_chart.view.eye());
    return areaOnFloor(cell) < 0 ? side < 0 : side > 0;
}

double SurfaceGrid::sideOfEye(const Node& from, const Node& to) const
{
    // Twice the area divided by the length is the distance of the eye from the line on the floor.
    // The lower bound avoids a division by zero where both nodes coincide.
    const double side = sideOf(from.place, to.place, m_chart.view.eye());
    const double length = std::hypot(to.place.x - from.place.x, to.place.z - from.place.z);
    return (m_isMirrored ? -side : side) / std::max(length, 1e-9);
}

std::pair<SurfaceGrid::Window, SurfaceGrid::Window> SurfaceGrid::halvesOf(const Window& w) const
{
    // A window of a single cell must not come here: one half would be empty and the other the same
    // window again.
    const int row = (w.top + w.bottom) / 2, column = (w.left + w.right) / 2;
    const double besideRow = w.rows() > 1 ? this->besideRow(w, row) : 0;
    const double besideColumn = w.columns() > 1 ? this->besideColumn(w, column) : 0;
    // The cut goes where the eye stands most clearly to one side, weighted by the number of lines.
    // For 8 rows, 4 columns and distances of 0.2 and -0.5, 1.6 loses to 2: columns are cut, and
    // the negative sign puts the later ones first.
    const bool byRow = w.columns() < 2 || (w.rows() > 1 && std::abs(besideRow) * w.rows() >
                                                               std::abs(besideColumn) * w.columns());
    std::pair<Window, Window> halves = {w, w};
    if (byRow)
        halves.first.bottom = halves.second.top = row;
    else
        halves.first.right = halves.second.left = column;
    if ((byRow ? besideRow : besideColumn) < 0)
        std::swap(halves.first, halves.second);
    return halves;
}

std::pair<std::vector<int>, std::vector<int>> SurfaceGrid::farthestFirst(const Window& w) const
{
    // Where the eye is on the earlier side of a line, the row after that line lies behind the row
    // before it. If this holds for all lines, the order runs from last to first.
    return {sorted(w.top, w.bottom, [&](int row) { return besideRow(w, row) < 0; }),
        sorted(w.left, w.right, [&](int column) { return besideColumn(w, column) < 0; })};
}

/// By their depth on the floor, but never before a neighbor that lies behind: lines of sight pass from cell
/// to cell.
std::vector<SurfaceGrid::Cell> SurfaceGrid::farthestFirst() const
{
    std::vector<std::pair<double, Cell>> starts;
    starts.reserve(m_nodes.size());
    forEachCell(whole(), [&](Cell cell) {
        double depth = 0;
        for (int i = 0; i < Cell::CORNERS; ++i)
            depth += m_chart.view.nearness({corner(cell, i).place.x, 0, corner(cell, i).place.z});
        starts.push_back({depth, cell});
    });
    std::ranges::sort(starts, {}, &std::pair<double, Cell>::first);

    std::vector<Cell> order;
    order.reserve(starts.size());
    std::vector<bool> seen(m_nodes.size());
    struct Step {
        Cell cell;
        int asked = 0; ///< so many of its neighbors
    };
    // A stack of its own takes the place of recursion, which could go as deep as there are cells.
    // Cells are flagged on entering, so each is taken once even if neighbors point at each other
    // in a ring.
    std::vector<Step> open;
    const auto enter = [&](Cell cell) {
        if (!seen[indexOf(cell)])
            open.push_back({cell});
        seen[indexOf(cell)] = true;
    };
    for (const auto& [depth, start] : starts) {
        enter(start);
        while (!open.empty()) {
            const Cell cell = open.back().cell;
            // A cell joins the order only after its four neighbors were asked, so that those
            // entered from it already stand before it.
            if (open.back().asked == Cell::CORNERS) {
                order.push_back(cell);
                open.pop_back();
                continue;
            }
            // Counted before enter, which may put another cell on top.
            const int edge = open.back().asked++;
            const Cell beside = cell.across(edge);
            // Where the surface folds, neighbors lie above each other.
            if (holds(beside) && areaOnFloor(cell) * areaOnFloor(beside) > 0 && isBehind(cell, edge))
                enter(beside);
        }
    }
    return order;
}
