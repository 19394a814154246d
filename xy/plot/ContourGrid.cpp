#include "xy/plot/ContourGrid.h"

#include "xy/core/DataMatrix.h"
#include "xy/plot/FineLine.h"
#include "xy/plot/GridGaps.h"
#include "xy/plot/ThinnedGrid.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <ranges>

namespace {

/// Counts of outlines and their corners are small in recorded pictures.
constexpr int MOST_IN_RECORD = 32000;

/// Between lines so far apart in canvas units a single node may cover no pixel.
constexpr float CLOSE = 2;

/// The place of a value that lies a share of the way from one to another. On a logarithmic axis it is nearer
/// to the higher one.
double between(const ScaleMapping& scale, double from, double to, double share)
{
    if (!scale.bLog)
        return from + share * (to - from);
    const double decades = (to - from) / scale.dUnits;
    return decades < 0 ? between(scale, to, from, 1 - share)
                       : to + scale.dUnits * std::log10(share + (1 - share) * std::pow(10, -decades));
}

} // namespace

/// The places of a grid that show a part of its nodes
static GridWindow placesOf(const GridWindow& nodes, const ThinnedGrid& grid)
{
    const auto firstFrom = [](const std::vector<int>& lines, int line) {
        return static_cast<int>(std::ranges::lower_bound(lines, line) - lines.begin());
    };
    return {firstFrom(grid.rows(), nodes.top), firstFrom(grid.columns(), nodes.left),
        firstFrom(grid.rows(), nodes.bottom), firstFrom(grid.columns(), nodes.right)};
}

/// Where the values of a chart stand, and how high they are
class ContourGrid::Data {
public:
    Data(const BaseGrph& chart, const PlotMapping& mapping)
        : m_data(chart),
          m_points(pointsWithPlaces()),
          m_mapping(mapping),
          m_null(static_cast<float>(chosen(m_data.zNull))),
          m_isStraight(
              !m_data.pointNumbers && areUpright(m_data.storedX, m_data.storedY, m_data.subsets, m_points)),
          m_lacksPlaces(isAnyNowhere()),
          m_isUpright(m_isStraight && !m_lacksPlaces)
    {}

    /// Of the first nodes in a row; in an upright grid the others stand at the same height.
    void readPlaces(int row, std::span<float> x, std::span<float> y) const
    {
        const auto read = [row](const DataCells& cells, const ScaleMapping& scale, std::span<float> places) {
            cells.withRow(row, [&](const auto& values) {
                for (std::size_t i = 0; i < places.size(); ++i)
                    places[i] = static_cast<float>(scale(values[static_cast<int>(i)]));
            });
        };
        if (m_data.pointNumbers)
            for (std::size_t i = 0; i < x.size(); ++i)
                x[i] = static_cast<float>(m_mapping.x(static_cast<double>(i) + 1));
        else
            read(m_data.storedX, m_mapping.x, x);
        read(m_data.storedY, m_mapping.y, m_isUpright ? y.first(1) : y);
        if (m_isUpright)
            std::ranges::fill(y, y[0]);
    }
    void readHeights(int row, std::span<float> heights) const
    {
        eachIn(m_data.storedZ, row, heights.size(),
            [&](std::size_t i, auto z) { heights[i] = heightOf(static_cast<float>(z)); });
        if (m_lacksPlaces)
            leaveOutThoseNowhere(row, heights);
    }

    /// There are no more lines than pixels.
    bool fits(const RECT& area) const { return m_data.subsets <= area.height() && m_points <= area.width(); }
    ThinnedGrid whole() const { return ThinnedGrid(m_data.subsets, m_points); }
    ThinnedGrid thinned(const RECT& area, float close, float least) const
    {
        std::vector<float> heights(m_isUpright ? 0 : length());
        const auto readAllPlaces = [&](int row, std::span<float> x, std::span<float> y) {
            readPlaces(row, x, y);
            if (m_isUpright)
                return;
            // Values that are missing in a bent grid can stand anywhere: they say nothing of its lines.
            readHeights(row, heights);
            for (std::size_t i = 0; i < heights.size(); ++i)
                x[i] = std::isnan(heights[i]) ? NAN : x[i];
            if (m_lacksPlaces)
                leaveOutThoseNowhere(row, y);
        };
        return ThinnedGrid({m_data.subsets, m_points, area, m_isUpright, readAllPlaces,
            [this](int row, std::span<float> heights) { readHeights(row, heights); }, false, close, least});
    }

    struct Value {
        PointF place;
        float height;
    };
    Value at(int row, int column) const
    {
        return {{m_mapping.x(m_data.x(row, column)), m_mapping.y(m_data.y(row, column))},
            heightOf(static_cast<float>(m_data.z(row, column)))};
    }
    bool isUpright() const { return m_isUpright; }
    bool lacksPlaces() const { return m_lacksPlaces; }
    /// of a row
    std::size_t length() const { return static_cast<std::size_t>(m_points); }

private:
    /// Hosts may have room for more points than they have handed in.
    int pointsWithPlaces() const
    {
        int points = std::max(m_data.points, 0);
        while (points > 1 && std::ranges::all_of(std::views::iota(0, m_data.subsets),
                                 [&](int row) { return hasNoPlace(row, points - 1); }))
            --points;
        return points;
    }
    bool hasNoPlace(int row, int column) const
    {
        return !isThere(m_data.x(row, column), chosen(m_data.xNull)) ||
               !isThere(m_data.y(row, column), chosen(m_data.yNull));
    }
    /// Nodes without a place lose their numbers.
    void leaveOutThoseNowhere(int row, std::span<float> numbers) const
    {
        const auto leaveOut = [&](const DataCells& cells, double null) {
            eachIn(cells, row, numbers.size(), [&, null = chosen(null)](std::size_t i, auto value) {
                numbers[i] = isThere(value, static_cast<decltype(value)>(null)) ? numbers[i] : NAN;
            });
        };
        if (!m_data.pointNumbers)
            leaveOut(m_data.storedX, m_data.xNull);
        leaveOut(m_data.storedY, m_data.yNull);
    }
    /// Of a straight grid the first row and column tell.
    bool isAnyNowhere() const
    {
        std::vector<float> numbers(length());
        for (int row = 0; row < m_data.subsets; ++row)
            leaveOutThoseNowhere(row, std::span(numbers).first(m_isStraight && row > 0 ? 1 : length()));
        return std::ranges::any_of(numbers, [](float number) { return std::isnan(number); });
    }
    /// Zeros are values like others, as long as nobody chose them to mean that there is none.
    static double chosen(double null) { return null == 0 ? NAN : null; }
    template <class Value>
    static bool isThere(Value value, Value null)
    {
        return std::abs(value) < INFINITY && value != null;
    }
    template <class Visit>
    static void eachIn(const DataCells& cells, int row, std::size_t count, Visit visit)
    {
        cells.withRow(row, [&](const auto& values) {
            const auto together = values.together();
            if (together.size() >= count)
                for (std::size_t i = 0; i < count; ++i)
                    visit(i, together[i]);
            else
                for (std::size_t i = 0; i < count; ++i)
                    visit(i, values[static_cast<int>(i)]);
        });
    }
    float heightOf(float z) const { return isThere(z, m_null) ? z : NAN; }

    const DataMatrix m_data;
    const int m_points;
    const PlotMapping& m_mapping;
    const float m_null;
    const bool m_isStraight;
    const bool m_lacksPlaces;
    const bool m_isUpright;
};

bool ContourGrid::Node::hasPlace() const
{
    return std::hypot(x, y) < ScaleMapping::FAR;
}

/// Tells the band of a height. Neighbors are mostly in one.
class ContourGrid::Bands {
public:
    explicit Bands(const std::vector<double>& levels) : m_levels(levels) {}

    Node nodeAt(float x, float y, float z)
    {
        return {x, y, z, std::isfinite(x + y + z) ? bandOf(z) : MISSING};
    }

private:
    int bandOf(double z)
    {
        if (z >= m_low && z < m_high)
            return m_band;
        const auto above = std::ranges::upper_bound(m_levels, z);
        m_low = above == m_levels.begin() ? -INFINITY : above[-1];
        m_high = above == m_levels.end() ? INFINITY : *above;
        m_band = static_cast<int>(above - m_levels.begin()) - 1;
        return m_band;
    }

    const std::vector<double>& m_levels;
    double m_low = INFINITY, m_high = -INFINITY;
    int m_band = -1;
};

/// Small grids are drawn whole, others thinned. What stands out is known by the places of the thinned grid
/// all the same.
ContourGrid::ContourGrid(const BaseGrph& chart, AxisPosition position, const std::vector<double>& levels)
    : m_mapping(chart, position, AxisSide::First), m_levels(levels), m_crossed(levels.size())
{
    const Data data(chart, m_mapping);
    const ThinnedGrid thinned = data.thinned(chart.rcGraphArea, CLOSE, 0);
    m_isWhole = data.fits(chart.rcGraphArea);
    readNodes(data, m_isWhole ? data.whole() : thinned);
    if (m_rows < 2 || m_columns < 2)
        return;
    if (thinned.hasGaps() || std::ranges::find(m_nodes, MISSING, &Node::band) != m_nodes.end())
        showGaps(chart, data, thinned);
    else
        showOutliers(data, thinned, m_isWhole ? data.whole() : thinned);
    findCells();
}

/// With gaps a grid is thinned until each of its lines can be seen.
void ContourGrid::showGaps(const BaseGrph& chart, const Data& data, ThinnedGrid thinned)
{
    // Viewers enlarge small metafiles.
    constexpr int SMALLEST = 400;
    constexpr float FAR = 4;
    m_pixel = std::clamp(static_cast<float>(chart.nCanvasWidth) / SMALLEST, 1.0f, chart.fPixel);
    m_far = FAR * std::max(m_pixel, chart.canvas.isExport() ? static_cast<float>(chart.nLineWidth) : 1);
    // On a bitmap gaps are moved onto pixels.
    const float least = m_pixel > 1 ? m_pixel : 0.9f;
    if (m_pixel > 1)
        thinned = data.thinned(chart.rcGraphArea, CLOSE * m_pixel, 0);
    const bool areSeen = m_isWhole ? thinned.closest() >= least : m_pixel == 1;
    ThinnedGrid grid = m_isWhole ? data.whole() : thinned;
    if (!areSeen) {
        if (m_isWhole)
            grid = data.thinned(chart.rcGraphArea, 0, least);
        m_isWhole = false;
        readNodes(data, grid);
    }
    // On logarithmic axes lines are close here and far apart there: each gap has its share.
    const RECT& area = chart.rcGraphArea;
    if ((m_mapping.x.bLog || m_mapping.y.bLog) && area.width() <= m_far * m_columns &&
        area.height() <= m_far * m_rows)
        m_far = INFINITY;
    if (data.lacksPlaces())
        placeGaps();
    leaveGaps(data, grid);
    showOutliers(data, thinned, grid);
    bridgeGaps();
}

void ContourGrid::readNodes(const Data& data, const ThinnedGrid& grid)
{
    m_rows = static_cast<int>(grid.rows().size());
    m_columns = static_cast<int>(grid.columns().size());
    m_nodes.clear();
    m_nodes.reserve(indexOf(m_rows, 0));
    m_marks.resize(indexOf(m_rows, 0));
    Bands bands(m_levels);
    std::vector<float> x(data.length()), y(x), heights(x);
    for (const int row : grid.rows()) {
        data.readPlaces(row, data.isUpright() && row != grid.rows()[0] ? std::span<float>() : x, y);
        data.readHeights(row, heights);
        for (const int column : grid.columns()) {
            const auto at = static_cast<std::size_t>(column);
            m_nodes.push_back(bands.nodeAt(x[at], y[at], heights[at]));
        }
    }
}

/// What has no place, but neighbors on both sides, stands in their middle.
void ContourGrid::placeGaps()
{
    for (int row = 0; row < m_rows; ++row)
        for (int column = 0; column < m_columns; ++column) {
            Node& node = m_nodes[indexOf(row, column)];
            if (node.band != MISSING || node.hasPlace())
                continue;
            for (const auto& [down, aside] : {Cell{1, 0}, {0, 1}}) {
                if (row < down || column < aside || row + down == m_rows || column + aside == m_columns)
                    continue;
                const Node &before = m_nodes[indexOf(row - down, column - aside)],
                           &behind = m_nodes[indexOf(row + down, column + aside)];
                if (before.hasPlace() && behind.hasPlace()) {
                    node.x = (before.x + behind.x) / 2;
                    node.y = (before.y + behind.y) / 2;
                    break;
                }
            }
        }
}

void ContourGrid::leaveGaps(const Data& data, const ThinnedGrid& grid)
{
    Bands bands(m_levels);
    for (const auto& [from, at] : grid.standIns()) {
        const auto [place, height] = data.at(from.row, from.column);
        Node& node = m_nodes[indexOf(at.row, at.column)];
        const float near = 2 * CLOSE * m_pixel;
        const bool isNear = std::abs(node.x - place.x) <= near && std::abs(node.y - place.y) <= near;
        node = bands.nodeAt(isNear ? node.x : static_cast<float>(place.x),
            isNear ? node.y : static_cast<float>(place.y), height);
    }
    const auto readHeights = [&data](int row, std::span<float> heights) { data.readHeights(row, heights); };
    for (const Cell place : emptyPlaces(readHeights, grid.rows(), grid.columns()))
        leaveOut(place);
}

/// A gap takes the cell before its node, and between lines that are far apart the one behind it, too. Without
/// a pixel it takes one more.
void ContourGrid::leaveOut(Cell place)
{
    Node& node = m_nodes[indexOf(place.row, place.column)];
    node.band = MISSING;
    // Cells that lead nowhere are left out anyway.
    if (!node.hasPlace())
        return;
    const auto [top, left] = cellBefore(place);
    Window cells{top, left, top + 1, left + 1};
    const float down = distance({top, place.column}, {top + 1, place.column}),
                aside = distance({place.row, left}, {place.row, left + 1});
    if (down == 0 && aside == 0)
        return; // All that lacks a place may stand in one.
    // The one behind is seen, too, where lines stand twice to make steps.
    const Cell next{std::min(place.row + 1, m_rows - 1), std::min(place.column + 1, m_columns - 1)};
    const bool areRowsFar = !(down <= m_far && distance(place, {next.row, place.column}) <= m_far),
               areColumnsFar = !(aside <= m_far && distance(place, {place.row, next.column}) <= m_far);
    // At the border the frame of the plot may hide one.
    const auto least = [this](int line, int lines) { return line + 1 == lines ? 1 + m_pixel : 1; };
    if (!areRowsFar && top > 0 &&
        pixels({top, place.column}, {top + 1, place.column}) < least(place.row, m_rows))
        --cells.top;
    if (!areColumnsFar && left > 0 &&
        pixels({place.row, left}, {place.row, left + 1}) < least(place.column, m_columns))
        --cells.left;
    if (areRowsFar)
        cells.bottom = next.row;
    if (areColumnsFar)
        cells.right = next.column;
    mark(cells, GAP);
    if (areRowsFar && areColumnsFar)
        return;
    m_hasNarrowGaps = true;
    constexpr int AWAY = 2; // In half the size outlines are as wide as two cells.
    mark({std::max(cells.top - AWAY, 0), std::max(cells.left - AWAY, 0),
             std::min(cells.bottom + AWAY, m_rows - 1), std::min(cells.right + AWAY, m_columns - 1)},
        NARROW);
}

/// Areas end between pixels beside narrow gaps, so that these are seen wherever they lie. Each node stands
/// close to the pixel in its own cell, or single values between pixels would color none of them.
void ContourGrid::alignNarrowGaps()
{
    constexpr float BESIDE = 0.125f;
    const Node &first = m_nodes.front(), &last = m_nodes.back();
    const float x = last.x > first.x ? 1 - BESIDE : BESIDE, y = last.y > first.y ? 1 - BESIDE : BESIDE;
    for (int row = 0; row + 1 < m_rows; ++row)
        for (int column = 0; column + 1 < m_columns; ++column)
            if (marks({row, column}) & NARROW)
                for (int i = 0; i < CORNERS; ++i) {
                    const auto [down, aside] = Cell{row, column}.corner(i);
                    Node& node = m_nodes[indexOf(down, aside)];
                    // The outer border stays straight.
                    if (aside > 0 && aside + 1 < m_columns)
                        node.x = std::ceil(node.x) - x;
                    if (down > 0 && down + 1 < m_rows)
                        node.y = std::ceil(node.y) - y;
                }
}

void ContourGrid::mark(const Window& cells, std::uint8_t with)
{
    for (int row = cells.top; row < cells.bottom; ++row)
        for (int column = cells.left; column < cells.right; ++column)
            marks({row, column}) |= with;
}

void ContourGrid::showOutliers(const Data& data, const ThinnedGrid& thinned, const ThinnedGrid& grid)
{
    Bands bands(m_levels);
    const float near = 2 * CLOSE * m_pixel;
    for (const auto& [from, at] : thinned.outliers()) {
        const auto [place, height] = data.at(from.row, from.column);
        const Window nodes = placesOf(thinned.blockOf(at), grid);
        const bool isOne = !m_isWhole && nodes.rows() == 1 && nodes.columns() == 1;
        for (int row = nodes.top; row < nodes.bottom; ++row)
            for (int column = nodes.left; column < nodes.right; ++column) {
                Node& node = m_nodes[indexOf(row, column)];
                std::uint8_t& before = marks(cellBefore({row, column}));
                if (isOne && !(before & NARROW))
                    node = bands.nodeAt(static_cast<float>(place.x), static_cast<float>(place.y), height);
                else if (std::abs(node.x - place.x) <= near && std::abs(node.y - place.y) <= near) {
                    const int around = std::exchange(node, bands.nodeAt(node.x, node.y, height)).band;
                    if (isOne && node.band != around)
                        before &= ~GAP; // Among gaps it keeps a cell of its own.
                }
            }
        if (!data.isUpright() && nodes.rows() > 0 && nodes.columns() > 0)
            keepOpen(m_isWhole ? Cell{from.row, from.column} : Cell{nodes.top, nodes.left});
    }
}

/// Where the lines of a bent grid run together, a low value may be a hole that the outline around it closes.
/// Its neighbors make room.
void ContourGrid::keepOpen(Cell at)
{
    constexpr double OUTLINES = 1.75; // on both sides, with their soft edges
    const auto nodeAt = [this](int row, int column) -> Node& {
        return m_nodes[indexOf(std::clamp(row, 0, m_rows - 1), std::clamp(column, 0, m_columns - 1))];
    };
    const Node& low = nodeAt(at.row, at.column);
    if (low.band == MISSING)
        return;
    for (const auto& [down, aside] : {Cell{1, 0}, Cell{0, 1}}) {
        if (at.row < down || at.column < aside || at.row + down == m_rows || at.column + aside == m_columns)
            continue;
        // The hole is as long as the way to its other neighbors, whatever their direction: this is its width.
        const Node &start = nodeAt(at.row - aside, at.column - down),
                   &end = nodeAt(at.row + aside, at.column + down);
        const double x = end.x - start.x, y = end.y - start.y;
        const auto apart = [&](const Node& node) {
            return std::abs((node.x - low.x) * y - (node.y - low.y) * x) / std::hypot(x, y);
        };
        // How far it reaches toward a neighbor, at the highest level between them
        const auto reach = [&](const Node& node) {
            if (node.band <= low.band)
                return double{INFINITY};
            const double level = m_levels[static_cast<std::size_t>(node.band)];
            return apart(node) * (level - low.z) / (node.z - low.z);
        };
        Node &before = nodeAt(at.row - down, at.column - aside),
             &behind = nodeAt(at.row + down, at.column + aside);
        if (!(reach(before) + reach(behind) <= OUTLINES))
            continue;
        for (Node* node : {&before, &behind})
            if (apart(*node) < OUTLINES)
                *node = {node->x, node->y, low.z, low.band};
    }
}

/// Cells beside a gap have corners there. They lie between opposite neighbors that are much alike, so that
/// lines go straight on, or else are as high as the next one.
void ContourGrid::bridgeGaps()
{
    Bands bands(m_levels);
    const auto bridge = [&](int row, int column) {
        Node& node = m_nodes[indexOf(row, column)];
        const auto neighbor = [&](int down, int aside) -> const Node* {
            const Cell at{row + down, column + aside};
            if (at.row < 0 || at.row == m_rows || at.column < 0 || at.column == m_columns)
                return nullptr;
            const Node& other = m_nodes[indexOf(at.row, at.column)];
            const bool isNear = std::abs(other.x - node.x) <= m_far && std::abs(other.y - node.y) <= m_far;
            return isNear && other.band != MISSING ? &other : nullptr;
        };
        const Node* next = nullptr;
        for (const auto& [down, aside] : {Cell{1, 0}, {0, 1}, {1, 1}, {1, -1}}) {
            const Node *behind = neighbor(down, aside), *before = neighbor(-down, -aside);
            if (behind && before && std::abs(behind->band - before->band) <= 1) {
                node = bands.nodeAt(node.x, node.y, (behind->z + before->z) / 2);
                return;
            }
            next = next ? next : behind;
        }
        if (next)
            node = {node.x, node.y, next->z, next->band};
    };
    for (int row = 0; row < m_rows; ++row)
        for (int column = 0; column < m_columns; ++column)
            if (m_nodes[indexOf(row, column)].band == MISSING)
                bridge(row, column);
}

void ContourGrid::findCells()
{
    std::vector<Cell> gaps;
    for (int row = 0; row + 1 < m_rows; ++row) {
        const Node* upper = &m_nodes[indexOf(row, 0)];
        const Node* lower = &m_nodes[indexOf(row + 1, 0)];
        for (int column = 0; column + 1 < m_columns; ++column, ++upper, ++lower) {
            const int band = upper->band;
            const Cell cell{row, column};
            const bool isEven = ((band ^ upper[1].band) | (band ^ lower->band) | (band ^ lower[1].band)) == 0;
            if (marks(cell) & GAP) {
                gaps.push_back(cell);
                continue;
            }
            if (isEven && band != MISSING) {
                marks(cell) |= EXISTS;
                continue;
            }
            const auto [low, high] = std::minmax({band, upper[1].band, lower->band, lower[1].band});
            if (low == MISSING) {
                gaps.push_back(cell);
                continue;
            }
            marks(cell) |= EXISTS;
            for (int level = low + 1; level <= high; ++level)
                m_crossed[static_cast<std::size_t>(level)].push_back(cell);
        }
    }
    for (const Cell cell : gaps)
        for (int edge = 0; edge < CORNERS; ++edge)
            if (const Cell beside = cell.across(edge); exists(beside))
                m_gaps.push_back({beside, (edge + 2) % CORNERS});
}

std::vector<ContourGrid::Side> ContourGrid::borderOf(const Window& window) const
{
    std::vector<Side> border;
    const auto add = [&](const Side& side) {
        if (window.holds(side.cell) && exists(side.cell))
            border.push_back(side);
    };
    for (int column = window.left; column < window.right; ++column) {
        add({{window.top, column}, 3});
        add({{window.bottom - 1, column}, 1});
    }
    for (int row = window.top; row < window.bottom; ++row) {
        add({{row, window.right - 1}, 2});
        add({{row, window.left}, 0});
    }
    std::ranges::for_each(m_gaps, add);
    return border;
}

int ContourGrid::exitOf(Cell cell, int edge, int level) const
{
    int crossed = 0;
    int exit = edge;
    for (int other = 0; other < CORNERS; ++other)
        if (isCrossed(cell, other, level)) {
            ++crossed;
            exit = other == edge ? exit : other;
        }
    if (crossed < CORNERS)
        return exit;
    // Two hills meet: the line goes around the one that the edge belongs to.
    return isAbove(cell, edge, level) ? (edge + CORNERS - 1) % CORNERS : (edge + 1) % CORNERS;
}

/// Cells on both sides of an edge find the same place.
PointF ContourGrid::crossing(Cell cell, int edge, int level) const
{
    const Node& from = corner(cell, edge);
    const Node& to = corner(cell, edge + 1);
    const Node& low = from.band < to.band ? from : to;
    const Node& high = from.band < to.band ? to : from;
    const double share =
        (m_levels[static_cast<std::size_t>(level)] - low.z) / (static_cast<double>(high.z) - low.z);
    return {between(m_mapping.x, low.x, high.x, share), between(m_mapping.y, low.y, high.y, share)};
}

/// Goes around what lies above a level. It is always on the same hand: inside the grid that follows the line
/// of the level, and where the grid ends, its border.
class ContourGrid::Surrounder {
public:
    Surrounder(ContourGrid& grid, int level, const Window& window, std::span<const Side> border)
        : m_grid(grid), m_level(level), m_window(window), m_border(border)
    {}

    Area area()
    {
        const std::vector<Cell>& crossed = m_grid.m_crossed[static_cast<std::size_t>(m_level)];
        for (const Cell cell : crossed)
            if (m_window.holds(cell))
                for (int edge = CORNERS; edge-- > 0;)
                    if (m_grid.isCrossed(cell, edge, m_level))
                        goAround({cell, edge});
        for (const Side& side : m_border)
            goAround(side);
        for (const Cell cell : crossed)
            m_grid.marks(cell) &= ~EDGES;
        for (const Side& side : m_border)
            m_grid.marks(side.cell) &= ~EDGES;
        return std::move(m_area);
    }

private:
    bool exists(Cell cell) const { return m_window.holds(cell) && m_grid.exists(cell); }
    bool isDone(const Side& side) const { return m_grid.marks(side.cell) >> side.edge & 1; }

    /// Begins where the outline leaves a side of a cell, or runs along a side of the border.
    void goAround(Side at)
    {
        if (!m_grid.isAbove(at.cell, at.edge + 1, m_level) || isDone(at))
            return;
        m_outline.clear();
        m_parts.clear();
        while (!isDone(at)) {
            m_grid.marks(at.cell) |= static_cast<std::uint8_t>(1 << at.edge);
            if (m_grid.isCrossed(at.cell, at.edge, m_level)) {
                add(m_grid.crossing(at.cell, at.edge, m_level), isDrawn(at.cell));
                at.edge = m_grid.exitOf(at.cell, at.edge, m_level);
                if (const Cell next = at.cell.across(at.edge); exists(next)) {
                    at = {next, (at.edge + 2) % CORNERS};
                    continue;
                }
                add(m_grid.crossing(at.cell, at.edge, m_level), false);
            }
            const Node& corner = m_grid.corner(at.cell, at.edge);
            add({corner.x, corner.y}, false);
            at = borderFrom({at.cell, (at.edge + 3) % CORNERS});
        }
        finish();
    }

    /// The next side of the border from the corner where the side begins.
    Side borderFrom(Side side) const
    {
        for (;;) {
            const Cell next = side.cell.across(side.edge);
            if (!exists(next))
                return side;
            side = {next, (side.edge + 1) % CORNERS};
        }
    }

    /// An outline there would not close a narrow gap.
    bool isDrawn(Cell cell) const { return m_grid.m_hasNarrowGaps && !(m_grid.marks(cell) & NARROW); }
    /// Whether the way from there on is drawn
    void add(PointF place, bool isDrawn)
    {
        if (m_parts.empty() || m_parts.back().isDrawn != isDrawn)
            m_parts.push_back({m_outline.size(), isDrawn});
        m_outline.push_back(place);
    }

    void finish()
    {
        const std::size_t first = m_area.points.size(), lines = m_area.lines.size();
        m_outline.push_back(m_outline.front());
        m_parts.push_back({m_outline.size() - 1, false});
        for (std::size_t i = 0; i + 1 < m_parts.size(); ++i) {
            const auto from = m_outline.begin() + static_cast<std::ptrdiff_t>(m_parts[i].first),
                       to = m_outline.begin() + static_cast<std::ptrdiff_t>(m_parts[i + 1].first) + 1;
            m_part.assign(from, to);
            holdNearCanvas(m_part);
            // Moved onto whole places, long level parts would take pixels from narrow gaps.
            if (m_parts[i].isDrawn || !m_grid.m_hasNarrowGaps)
                makeCrisp(m_part);
            else
                std::ranges::for_each(m_part, [this](PointF& place) { reachOut(place); });
            const std::size_t start = m_area.points.size();
            addSimplified(m_part, m_area.points);
            if (m_parts[i].isDrawn)
                m_area.lines.push_back({start, m_area.points.size() - start});
        }
        if (m_area.lines.size() == lines)
            m_area.points.pop_back();
        if (const std::size_t count = m_area.points.size() - first; count < 3) {
            m_area.points.resize(first);
            m_area.lines.resize(lines);
        } else
            m_area.counts.push_back(static_cast<int>(count));
    }

    /// Without an outline areas reach as far beyond the outermost nodes as it would.
    void reachOut(PointF& place) const
    {
        const auto reach = [](double& at, double first, double last) {
            const double half = std::copysign(0.5, last - first);
            if (at == first || at == last)
                at = ScaleMapping::nearest(at) + (at == last ? half : -half);
        };
        const Node &first = m_grid.m_nodes.front(), &last = m_grid.m_nodes.back();
        reach(place.x, first.x, last.x);
        reach(place.y, first.y, last.y);
    }

    struct Part {
        std::size_t first;
        bool isDrawn;
    };
    ContourGrid& m_grid;
    const int m_level;
    const Window m_window;
    const std::span<const Side> m_border;
    Area m_area;
    std::vector<PointF> m_outline, m_part; ///< that is being followed
    std::vector<Part> m_parts;             ///< of it, drawn and not
};

void ContourGrid::eachArea(int level, const std::function<void(const Area&)>& fill)
{
    if (m_border.empty()) {
        m_border = borderOf(whole());
        if (m_hasNarrowGaps)
            alignNarrowGaps();
    }
    fillPart(level, whole(), m_border, fill);
}

void ContourGrid::fillPart(int level, const Window& window, std::span<const Side> border,
    const std::function<void(const Area&)>& fill)
{
    const Area area = Surrounder(*this, level, window, border).area();
    if (area.counts.empty())
        return;
    const bool fits =
        std::ssize(area.counts) <= MOST_IN_RECORD && std::ranges::max(area.counts) <= MOST_IN_RECORD;
    if (fits || window.rows() < 3) {
        fill(area);
        return;
    }
    // Both have the row in the middle, so that nothing shines through between them.
    const int middle = (window.top + window.bottom) / 2;
    const Window upper{window.top, window.left, middle + 1, window.right};
    const Window lower{middle, window.left, window.bottom, window.right};
    fillPart(level, upper, borderOf(upper), fill);
    fillPart(level, lower, borderOf(lower), fill);
}

/// Follows the lines of one level from cell to cell.
class ContourGrid::Tracer {
public:
    Tracer(ContourGrid& grid, int level) : m_grid(grid), m_level(level) {}

    std::vector<std::vector<PointF>> lines()
    {
        std::vector<std::vector<PointF>> lines;
        const std::vector<Cell>& crossed = m_grid.m_crossed[static_cast<std::size_t>(m_level)];
        for (const Cell cell : crossed)
            for (int edge = CORNERS; edge-- > 0;)
                if (!isDone(cell, edge) && m_grid.isCrossed(cell, edge, m_level))
                    lines.push_back(lineFrom(cell, edge));
        for (const Cell cell : crossed)
            m_grid.marks(cell) &= ~EDGES;
        return lines;
    }

private:
    std::vector<PointF> lineFrom(Cell cell, int edge)
    {
        const int exit = m_grid.exitOf(cell, edge, m_level);
        markDone(cell, edge);
        markDone(cell, exit);
        m_line.clear();
        add(cell, edge);
        follow(cell, edge);
        std::ranges::reverse(m_line);
        add(cell, exit);
        follow(cell, exit);
        holdNearCanvas(m_line);
        makeCrisp(m_line);
        std::vector<PointF> fine;
        addSimplified(m_line, fine);
        return fine;
    }

    /// Goes on from an edge until the grid ends, or the line meets itself.
    void follow(Cell cell, int edge)
    {
        for (;;) {
            cell = cell.across(edge);
            edge = (edge + 2) % CORNERS;
            if (!m_grid.exists(cell) || isDone(cell, edge))
                return;
            markDone(cell, edge);
            edge = m_grid.exitOf(cell, edge, m_level);
            markDone(cell, edge);
            add(cell, edge);
        }
    }

    void add(Cell cell, int edge)
    {
        const PointF place = m_grid.crossing(cell, edge, m_level);
        if (m_line.empty() || m_line.back() != place)
            m_line.push_back(place);
    }

    bool isDone(Cell cell, int edge) const { return m_grid.marks(cell) >> edge & 1; }
    void markDone(Cell cell, int edge) { m_grid.marks(cell) |= static_cast<std::uint8_t>(1 << edge); }

    ContourGrid& m_grid;
    const int m_level;
    std::vector<PointF> m_line; ///< that is being followed
};

std::vector<std::vector<PointF>> ContourGrid::lines(int level)
{
    return Tracer(*this, level).lines();
}
