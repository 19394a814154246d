#include "xy/plot/ThinnedGrid.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <numeric>
#include <ranges>
#include <type_traits>
#include <utility>

namespace {

/// A node that has a place, and its line
struct Place {
    int line = -1;
    float x = 0, y = 0;
};

/// What is known of the lines in one direction
struct Lines {
    explicit Lines(int count)
        : apart(static_cast<std::size_t>(count)),
          beyond(apart.size(), 15),
          sums(apart.size()),
          counts(apart.size())
    {}

    /// How far nodes are from those of the line before, at most
    std::vector<float> apart;
    /// A bit for each side of the area that all of the line lies beyond. Without a place it is beyond both.
    std::vector<int> beyond;
    /// How much higher nodes are than those of the line before, and how many there are
    std::vector<float> sums;
    std::vector<float> counts;

    /// A line as a whole can stand above the one before. Single nodes that do are none of its business.
    void addHeights()
    {
        for (std::size_t i = 1; i < apart.size(); ++i)
            if (counts[i] > 0)
                widen(apart[i], sums[i] / counts[i], 0);
    }
    /// A single one can't move a whole line, however far it stands out: the picture would shake
    /// (SolidPicture.KeepsItsLinesWhenValuesOfOneStandOut).
    void addHeight(std::size_t line, float height, float before)
    {
        constexpr float MOST = 24;
        const float higher = height - before;
        const bool isThere = higher == higher;
        sums[line] += isThere ? std::min(std::max(higher, -MOST), MOST) : 0;
        counts[line] += static_cast<float>(isThere);
    }
    static void widen(float& distance, float a, float b)
    {
        const float apart = std::abs(a - b);
        distance = apart > distance ? apart : distance;
    }

    bool isNowhere(std::size_t line) const { return (beyond[line] & 3) == 3 || (beyond[line] & 12) == 12; }
    bool isAnyNowhere() const
    {
        return std::ranges::any_of(std::views::iota(std::size_t{0}, apart.size()),
            [this](std::size_t line) { return isNowhere(line); });
    }
    /// Lines between two nodes, and that of the second, have the same share of the way.
    static void share(std::vector<float>& shares, const Place& from, const Place& to)
    {
        if (from.line < 0 || from.line + 1 == to.line)
            return;
        const auto first = shares.begin() + from.line + 1, end = shares.begin() + to.line + 1;
        const float way = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
        const float share = way / static_cast<float>(end - first);
        std::transform(first, end, first, [share](float before) { return std::max(share, before); });
    }
    /// Lines that are nowhere take their shares. Where nobody knows the way, those beside them are far.
    void placeBetween(const std::vector<float>& shares)
    {
        for (std::size_t i = 1; i < apart.size(); ++i)
            if (const int nowhere = isNowhere(i) + isNowhere(i - 1); nowhere > 0)
                apart[i] = shares[i] > 0 ? shares[i] : nowhere == 1 ? INFINITY : 0;
    }

    float closest() const
    {
        float closest = INFINITY;
        for (std::size_t i = 1; i < apart.size(); ++i)
            closest = isNowhere(i) ? closest : std::min(apart[i], closest);
        return closest;
    }

    /// The first and the last line that can be seen, or where the way to it begins, and the last of each
    /// group between them that lies close together.
    std::vector<int> kept(float close, float least) const
    {
        if (apart.size() < 2)
            return std::vector<int>(apart.size(), 0);
        std::size_t first = 0;
        std::size_t last = apart.size() - 1;
        while (first + 1 < last && beyond[first] & beyond[first + 1])
            ++first;
        while (last > first + 1 && beyond[last] & beyond[last - 1])
            --last;
        std::vector<int> kept = {static_cast<int>(first)};
        float way = 0;
        for (std::size_t i = first + 1; i <= last; ++i) {
            way += apart[i];
            // Lines that stand in one place make steps: before a long way both are kept.
            const auto isCrowded = [&](float next) {
                return way + next <= close || (way < least && next <= 2 * least);
            };
            if (i + 1 < last && isCrowded(apart[i + 1]))
                continue;
            kept.push_back(static_cast<int>(i));
            way = 0;
        }
        return kept;
    }
};

/// Lines on the edge are still seen. What is nowhere does not count.
int sidesBeyond(float place, int first, int last)
{
    const bool isBefore = !(place >= static_cast<float>(first - 1));
    const bool isBehind = !(place <= static_cast<float>(last + 1));
    return isBefore | isBehind << 1;
}

void comparePlaces(const SeenGrid& grid, Lines& rows, Lines& columns)
{
    const std::size_t count = columns.apart.size();
    std::vector<float> x(count), y(count), lastX(count), lastY(count);
    for (std::size_t row = 0; row < rows.apart.size(); ++row) {
        const std::size_t needed = row == 0 || !grid.isUpright ? count : 1;
        std::swap(x, lastX);
        std::swap(y, lastY);
        grid.readPlaces(static_cast<int>(row), std::span(x).first(needed), std::span(y).first(needed));
        for (std::size_t i = 0; i < needed; ++i) {
            const int besideX = sidesBeyond(x[i], grid.area.left, grid.area.right);
            const int besideY = sidesBeyond(y[i], grid.area.top, grid.area.bottom) << 2;
            rows.beyond[row] &= grid.isUpright ? besideY : besideX | besideY;
            if (needed == count)
                columns.beyond[i] &= grid.isUpright ? besideX : besideX | besideY;
        }
        for (std::size_t i = 1; i < needed; ++i) {
            Lines::widen(columns.apart[i], x[i], x[i - 1]);
            Lines::widen(columns.apart[i], y[i], y[i - 1]);
        }
        for (std::size_t i = 0; row > 0 && i < needed; ++i) {
            Lines::widen(rows.apart[row], x[i], lastX[i]);
            Lines::widen(rows.apart[row], y[i], lastY[i]);
        }
    }
}

/// Lines without any place stand at even distances between the others.
void placeThoseNowhere(const SeenGrid& grid, Lines& rows, Lines& columns)
{
    const std::size_t count = columns.apart.size();
    std::vector<float> x(count), y(count), down(rows.apart.size()), aside(count);
    std::vector<Place> above(count);
    for (int row = 0; row < grid.rows; ++row) {
        grid.readPlaces(row, x, y);
        Place before;
        for (int column = 0; column < grid.columns; ++column) {
            const auto i = static_cast<std::size_t>(column);
            if (std::isnan(x[i] + y[i]))
                continue;
            Lines::share(aside, std::exchange(before, {column, x[i], y[i]}), {column, x[i], y[i]});
            Lines::share(down, std::exchange(above[i], {row, x[i], y[i]}), {row, x[i], y[i]});
        }
    }
    rows.placeBetween(down);
    columns.placeBetween(aside);
}

void compareHeights(const SeenGrid& grid, Lines& rows, Lines& columns)
{
    std::vector<float> heights(columns.apart.size()), above(heights.size(), NAN);
    for (std::size_t row = 0; row < rows.apart.size(); ++row) {
        grid.readHeights(static_cast<int>(row), heights);
        for (std::size_t i = 0; i < heights.size(); ++i)
            rows.addHeight(row, heights[i], above[i]);
        for (std::size_t i = 1; i < heights.size(); ++i)
            columns.addHeight(i, heights[i], heights[i - 1]);
        std::swap(heights, above);
    }
    rows.addHeights();
    columns.addHeights();
}

template <class Value>
bool areSame(const Value* a, const Value* b, std::size_t count)
{
    return std::memcmp(a, b, count * sizeof(Value)) == 0;
}

std::vector<int> allOf(int count)
{
    std::vector<int> lines(static_cast<std::size_t>(std::max(count, 0)));
    std::iota(lines.begin(), lines.end(), 0);
    return lines;
}

bool areConsecutive(const std::vector<int>& lines)
{
    return lines.empty() || lines.back() - lines.front() + 1 == static_cast<int>(lines.size());
}

/// So many places on a side are drawn together.
constexpr int CROWD = 32;
/// So many single values, one in 32 places, can stand out in a crowd without hiding the rest
/// (Contours.HideNoPlainUnderItsExceptions).
constexpr std::ptrdiff_t MOST_SINGLE = CROWD * CROWD / 32;

/// So many times farther than others scatter are values that stand out from their row or column, and those
/// that do from all around
constexpr float FAR = 4, NEAR = 1.5f;

GridStrip::Least leastOf(const GridSlopes& slopes, float least)
{
    const auto& [along, across] = slopes;
    return {std::max(FAR * along.scatter, least), FAR * along.rise, std::max(FAR * across.scatter, least),
        std::max(NEAR * std::min(along.scatter, across.scatter), least)};
}

/// The last node of a place that has a value; there must be one.
ThinnedGrid::Node lastValueIn(const GridWindow& block, const GridStrip& strip)
{
    ThinnedGrid::Node node = {block.bottom - 1, block.right - 1};
    while (std::isnan(strip.at(node.row, node.column)))
        node = node.column > block.left ? ThinnedGrid::Node{node.row, node.column - 1}
                                        : ThinnedGrid::Node{node.row - 1, block.right - 1};
    return node;
}

/// The farther out, the earlier. Equal ones stay all over the place.
auto orderOf(const ThinnedGrid::Outlier& outlier, float most)
{
    const auto [row, column] = outlier.node;
    const std::uint32_t any =
        (static_cast<std::uint32_t>(row) * 0x9E3779B1U + static_cast<std::uint32_t>(column)) * 0x85EBCA6BU;
    return std::pair(-most, any ^ any >> 15);
}

} // namespace

bool areUpright(const DataCells& x, const DataCells& y, int rows, int columns)
{
    const auto count = static_cast<std::size_t>(columns);
    const auto holdsFor = [&](const DataCells& cells, auto rule) {
        return cells.withRow(0, [&](const auto& first) {
            using Values = decltype(first.together());
            const Values start = first.together();
            for (int row = 0; row < rows; ++row) {
                const bool holds = cells.withRow(row, [&](const auto& stored) {
                    if constexpr (std::is_same_v<decltype(stored.together()), Values>)
                        return stored.together().size() == count &&
                               rule(start.data(), stored.together().data());
                    else
                        return false;
                });
                if (!holds)
                    return false;
            }
            return true;
        });
    };
    return columns > 0 &&
           holdsFor(x, [&](const auto* first, const auto* row) { return areSame(first, row, count); }) &&
           holdsFor(y, [&](const auto*, const auto* row) { return areSame(row, row + 1, count - 1); });
}

ThinnedGrid::ThinnedGrid(int rows, int columns) : m_rows(allOf(rows)), m_columns(allOf(columns)) {}

ThinnedGrid::ThinnedGrid(const SeenGrid& grid)
{
    Lines rows(grid.rows), columns(grid.columns);
    comparePlaces(grid, rows, columns);
    if (rows.isAnyNowhere() || columns.isAnyNowhere())
        placeThoseNowhere(grid, rows, columns);
    if (grid.isInSpace)
        compareHeights(grid, rows, columns);
    if (grid.rows > 1 && grid.columns > 1)
        m_closest = std::min(rows.closest(), columns.closest());
    m_rows = rows.kept(grid.close, grid.least);
    m_columns = columns.kept(grid.close, grid.least);
    // Less than a canvas unit nobody sees.
    keepOutliers(grid.readHeights, grid.isInSpace ? 1 : 0, grid.isInSpace);
}

void ThinnedGrid::keepOutliers(const ReadGridRow& readRow, float least, bool hasWalls)
{
    if (m_rows.size() < 2 || m_columns.size() < 2 || (areConsecutive(m_rows) && areConsecutive(m_columns)))
        return;
    const GridSlopes slopes = slopesOf(readRow, m_rows, m_columns);
    const GridStrip::Least inside = leastOf(slopes, least);
    GridStrip::Least atEdge = inside;
    atEdge.across += FAR * slopes.across.rise;
    m_isTaken.resize(m_rows.size() * m_columns.size());
    std::vector<std::vector<Found>> crowds(m_columns.size() / CROWD + 1);
    const int last = static_cast<int>(m_rows.size()) - 1;
    std::array<GridStrip, 3> strips;
    const auto read = [&](int row) {
        GridStrip& strip = strips[static_cast<std::size_t>(row) % strips.size()];
        const GridWindow rows = blockOf({row, 0});
        strip.read(rows.top, rows.bottom, m_columns, readRow);
        if (strip.hasGaps())
            findGaps(row, strip);
        return &strip;
    };
    const GridStrip *here = read(0), *below = read(1), *above = below;
    for (int row = 0; row <= last; ++row) {
        here->eachException(*above, *below, row == 0 || row == last ? atEdge : inside,
            [&](std::size_t place, const GridStrip::Exception& found) {
                // Beside a gap of a map, too, a value has a neighbor on one side alone.
                const bool isAtGap =
                    !hasWalls && (above->isMissing(found.column) || below->isMissing(found.column));
                if (isAtGap && found.most <= FAR * slopes.across.rise)
                    return;
                const bool isInWall = hasWalls && here->isInLine(found, *above, *below);
                crowds[place / CROWD].push_back({{{found.row, found.column}, {row, static_cast<int>(place)}},
                    found.most, found.isSingle, isInWall});
            });
        if (row == last || (row + 1) % CROWD == 0)
            std::ranges::for_each(crowds, [this](auto& crowd) { keepMost(crowd); });
        above = std::exchange(here, below);
        below = row + 2 <= last ? read(row + 2) : above; // Those at the edge have a neighbor on one side.
    }
    closeWalls();
    placeAside();
}

void ThinnedGrid::findGaps(int row, const GridStrip& strip)
{
    m_hasGaps = true;
    for (std::size_t place = 0; place < m_columns.size(); ++place) {
        const GridWindow block = strip.block(place);
        const Node at = {row, static_cast<int>(place)};
        const int missing = strip.countMissing(block), all = block.rows() * block.columns();
        if (2 * missing > all)
            m_gaps.push_back(at);
        if (missing < all && std::isnan(strip.at(block.bottom - 1, block.right - 1)))
            m_standIns.push_back({lastValueIn(block, strip), at});
    }
}

/// Where many stand out, they are no exceptions: then the lines that are left show how many there are, and of
/// the others only a few that stand out most. What is connected stays connected.
void ThinnedGrid::keepMost(std::vector<Found>& crowd)
{
    const auto lines = std::ranges::partition(crowd, &Found::isSingle);
    const auto kept = crowd.begin() + std::min(lines.begin() - crowd.begin(), MOST_SINGLE);
    std::ranges::partial_sort(crowd.begin(), kept, lines.begin(), {},
        [](const Found& found) { return orderOf(found.outlier, found.most); });
    std::for_each(crowd.begin(), kept, [this](const Found& found) { put(found.outlier); });
    std::for_each(kept, crowd.end(), [this](const Found& found) {
        if ((found.isInWall || !found.isSingle) && !m_isTaken[indexOf(found.outlier.at)])
            put(found.outlier);
    });
    for (const Found& found : crowd)
        if (found.isInWall)
            m_walls.push_back(found.outlier);
    crowd.clear();
}

GridWindow ThinnedGrid::blockOf(Node at) const
{
    const auto firstOf = [](const std::vector<int>& lines, int i) {
        return i == 0 ? lines[0] : lines[static_cast<std::size_t>(i) - 1] + 1;
    };
    return {firstOf(m_rows, at.row), firstOf(m_columns, at.column),
        m_rows[static_cast<std::size_t>(at.row)] + 1, m_columns[static_cast<std::size_t>(at.column)] + 1};
}

void ThinnedGrid::put(const Outlier& outlier)
{
    if (m_isTaken[indexOf(outlier.at)]) {
        m_aside.push_back(outlier);
        return;
    }
    m_isTaken[indexOf(outlier.at)] = true;
    m_outliers.push_back(outlier);
}

/// Two that stand out in one place are seen side by side, unless others do there.
void ThinnedGrid::placeAside()
{
    const int lastRow = static_cast<int>(m_rows.size()) - 1,
              lastColumn = static_cast<int>(m_columns.size()) - 1;
    for (const auto& [node, at] : m_aside)
        for (const Node beside : {Node{at.row, at.column + 1}, Node{at.row, at.column - 1},
                 Node{at.row + 1, at.column}, Node{at.row - 1, at.column}}) {
            const bool isInside =
                beside.row > 0 && beside.column > 0 && beside.row < lastRow && beside.column < lastColumn;
            if (!isInside || m_isTaken[indexOf(beside)])
                continue;
            put({node, beside});
            break;
        }
    m_aside.clear();
}

/// One can look through a wall whose places touch at their corners alone.
void ThinnedGrid::closeWalls()
{
    std::vector<bool> isWall(m_walls.empty() ? 0 : m_isTaken.size());
    for (const Outlier& wall : m_walls)
        isWall[indexOf(wall.at)] = true;
    for (const auto& [node, at] : m_walls)
        for (const int aside : {-1, 1}) {
            const Node next = {at.row + 1, at.column + aside};
            if (next.row >= std::ssize(m_rows) || next.column < 0 || next.column >= std::ssize(m_columns) ||
                !isWall[indexOf(next)])
                continue;
            const Node between = {at.row, next.column};
            if (!m_isTaken[indexOf(between)] && !m_isTaken[indexOf({next.row, at.column})])
                put({node, between});
        }
    m_walls.clear();
}
