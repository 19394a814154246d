#include "xy/plot/ThinnedGrid.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <numeric>
#include <type_traits>
#include <utility>

namespace {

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
    /// A bit for each side of the area that all of the line lies beyond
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
    /// A single one can't move a whole line, however far it stands out: the picture would shake.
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

    /// The first and the last line that can be seen, or where the way to it begins, and the last of each
    /// group between them that lies close together.
    std::vector<int> kept(float close) const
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
            if (i + 1 < last && way + apart[i + 1] <= close)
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

/// Nobody stands out who is not there: gives missing values that of the one before, or of the first there is.
/// True if there are any.
bool fillGaps(std::span<float> values)
{
    int missing = 0;
    for (const float value : values)
        missing |= value != value;
    if (missing == 0)
        return false;
    const auto first = std::ranges::find_if(values, [](float value) { return !std::isnan(value); });
    float last = first == values.end() ? 0 : *first;
    for (float& value : values)
        last = value = std::isnan(value) ? last : value;
    return true;
}

float lower(float a, float b)
{
    return a < b ? a : b;
}
float higher(float a, float b)
{
    return a > b ? a : b;
}
/// How much a value changes from one place to the next. One of the three may be an outlier.
float slope(float before, float here, float after)
{
    return lower(lower(std::abs(here - before), std::abs(after - here)), std::abs(after - before) / 2);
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
    if (grid.isInSpace)
        compareHeights(grid, rows, columns);
    m_rows = rows.kept(grid.close);
    m_columns = columns.kept(grid.close);
    // Less than a canvas unit nobody sees.
    keepOutliers(grid.readHeights, grid.isInSpace ? 1 : 0);
    if (m_hasGaps)
        keepGaps(grid.readHeights);
}

/// All values from one row to the next that is left, and what they come to in each block
struct ThinnedGrid::Strip {
    int firstRow = 0;
    std::size_t length = 0; ///< of a row
    std::vector<float> values;
    std::vector<float> shown, lowest, highest;

    float operator()(Node node) const
    {
        return values[static_cast<std::size_t>(node.row - firstRow) * length +
                      static_cast<std::size_t>(node.column)];
    }
};

void ThinnedGrid::read(std::size_t row, const SeenGrid::ReadValues& readRow, Strip& strip)
{
    const int last = m_rows[row];
    strip.firstRow = row == 0 ? last : m_rows[row - 1] + 1;
    strip.length = static_cast<std::size_t>(m_columns.back()) + 1;
    strip.values.resize(static_cast<std::size_t>(last - strip.firstRow + 1) * strip.length);
    strip.lowest.assign(strip.length, INFINITY);
    strip.highest.assign(strip.length, -INFINITY);
    for (int r = strip.firstRow; r <= last; ++r) {
        float* const values =
            strip.values.data() + static_cast<std::size_t>(r - strip.firstRow) * strip.length;
        readRow(r, {values, strip.length});
        m_hasGaps |= fillGaps({values, strip.length});
        float* const lowest = strip.lowest.data();
        float* const highest = strip.highest.data();
        for (std::size_t i = 0; i < strip.length; ++i) {
            lowest[i] = values[i] < lowest[i] ? values[i] : lowest[i];
            highest[i] = values[i] > highest[i] ? values[i] : highest[i];
        }
    }
    const std::span<const float> shown = std::span(strip.values).last(strip.length);
    strip.shown.resize(m_columns.size());
    auto column = static_cast<std::size_t>(m_columns[0]);
    for (std::size_t i = 0; i < m_columns.size(); ++i, ++column) {
        const auto end = static_cast<std::size_t>(m_columns[i]);
        float lowest = strip.lowest[end], highest = strip.highest[end];
        for (; column < end; ++column) {
            lowest = std::min(lowest, strip.lowest[column]);
            highest = std::max(highest, strip.highest[column]);
        }
        strip.shown[i] = shown[end];
        strip.lowest[i] = lowest;
        strip.highest[i] = highest;
    }
}

/// How much values scatter about those beside them. A few rows tell.
float ThinnedGrid::scatterOf(const SeenGrid::ReadValues& readRow) const
{
    constexpr std::size_t ROWS = 32;
    std::vector<float> values(static_cast<std::size_t>(m_columns.back()) + 1);
    double sum = 0;
    double count = 1;
    for (std::size_t i = 0; i < m_rows.size(); i += m_rows.size() / ROWS + 1) {
        readRow(m_rows[i], values);
        fillGaps(values);
        for (auto column = static_cast<std::size_t>(m_columns[0]) + 1; column + 1 < values.size();
             ++column, ++count)
            sum += std::abs(values[column] - (values[column - 1] + values[column + 1]) / 2);
    }
    return static_cast<float>(sum / count);
}

void ThinnedGrid::keepOutliers(const SeenGrid::ReadValues& readRow, float least)
{
    if (m_rows.empty() || m_columns.empty() || (areConsecutive(m_rows) && areConsecutive(m_columns)))
        return;
    // Among values that scatter anyway, only those far out stand out.
    constexpr float FAR = 4;
    least = std::max(least, FAR * scatterOf(readRow));
    m_isTaken.resize(m_rows.size() * m_columns.size());
    std::array<Strip, 3> strips;
    read(0, readRow, strips[0]);
    for (std::size_t row = 0; row < m_rows.size(); ++row) {
        const Strip& here = strips[row % 3];
        const Strip& above = row > 0 ? strips[(row + 2) % 3] : here;
        Strip& below = strips[(row + 1) % 3];
        if (row + 1 < m_rows.size())
            read(row + 1, readRow, below);
        compare(row, above, here, row + 1 < m_rows.size() ? below : here, least);
    }
    placeAside();
}

namespace {

/// A row of places, and how the lines go on above and below
struct Compared {
    const float *shown, *above, *below, *lowest, *highest;

    struct Standing {
        float over, under;
        float most() const { return higher(over, under); }
    };
    /// How far values stand out: they are higher than their neighbors in one direction, or lower, by more
    /// than all values of a place differ anyway.
    Standing at(std::size_t i, std::size_t left, std::size_t right) const
    {
        const float along = slope(shown[left], shown[i], shown[right]);
        const float across = slope(above[i], shown[i], below[i]);
        return {highest[i] -
                    lower(higher(shown[left], shown[right]) + across, higher(above[i], below[i]) + along),
            higher(lower(shown[left], shown[right]) - across, lower(above[i], below[i]) - along) - lowest[i]};
    }
    Standing at(std::size_t i, std::size_t count) const
    {
        return at(i, i == 0 ? 0 : i - 1, i + 1 == count ? i : i + 1);
    }
    /// Of all of them at once
    void findMost(float* __restrict most, std::size_t count) const
    {
        const Compared here = *this;
        most[0] = at(0, count).most();
        for (std::size_t i = 1; i + 1 < count; ++i)
            most[i] = here.at(i, i - 1, i + 1).most();
        most[count - 1] = at(count - 1, count).most();
    }
};

} // namespace

void ThinnedGrid::compare(
    std::size_t row, const Strip& above, const Strip& here, const Strip& below, float least)
{
    const Compared compared = {
        here.shown.data(), above.shown.data(), below.shown.data(), here.lowest.data(), here.highest.data()};
    const std::size_t count = m_columns.size();
    std::vector<float> most(count);
    compared.findMost(most.data(), count);
    // Where a whole line stands out, its places hold some of the others, too: those are all around.
    const auto amongAll = [&](std::size_t i) -> Compared::Standing {
        const std::size_t left = i == 0 ? i : i - 1, right = i + 1 == count ? i : i + 1;
        return {here.highest[i] - lower(higher(here.highest[left], here.highest[right]),
                                      higher(above.highest[i], below.highest[i])),
            higher(lower(here.lowest[left], here.lowest[right]), lower(above.lowest[i], below.lowest[i])) -
                here.lowest[i]};
    };
    for (std::size_t i = 0; i < count; ++i) {
        if (most[i] <= least)
            continue;
        const Node at = {static_cast<int>(row), static_cast<int>(i)};
        const auto [over, under] = amongAll(i);
        const auto [first, second] = over >= under ? std::pair(here.highest[i], here.lowest[i])
                                                   : std::pair(here.lowest[i], here.highest[i]);
        if (m_isTaken[indexOf(at)])
            m_aside.push_back({find(first, at, here), at});
        else
            put(find(first, at, here), at);
        if (std::min(over, under) > least)
            m_aside.push_back({find(second, at, here), at});
    }
}

GridWindow ThinnedGrid::blockOf(Node at) const
{
    const auto firstOf = [](const std::vector<int>& lines, int i) {
        return i == 0 ? lines[0] : lines[static_cast<std::size_t>(i) - 1] + 1;
    };
    return {firstOf(m_rows, at.row), firstOf(m_columns, at.column),
        m_rows[static_cast<std::size_t>(at.row)] + 1, m_columns[static_cast<std::size_t>(at.column)] + 1};
}

ThinnedGrid::Node ThinnedGrid::find(float value, Node at, const Strip& strip) const
{
    const GridWindow block = blockOf(at);
    for (int row = block.top; row < block.bottom; ++row)
        for (int column = block.left; column < block.right; ++column)
            if (strip({row, column}) == value)
                return {row, column};
    return {block.bottom - 1, block.right - 1};
}

void ThinnedGrid::put(Node node, Node at)
{
    m_isTaken[indexOf(at)] = true;
    m_outliers.push_back({node, at});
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
            put(node, beside);
            break;
        }
    m_aside.clear();
}

/// Where values are missing all over the grid, they are no exception: then the lines show how many.
void ThinnedGrid::keepGaps(const SeenGrid::ReadValues& readRow)
{
    constexpr std::size_t PART = 16;
    const std::size_t before = m_outliers.size();
    keepOutliers(
        [&](int row, std::span<float> values) {
            readRow(row, values);
            for (float& value : values)
                value = std::isnan(value) ? 1 : 0;
        },
        0.5f);
    if ((m_outliers.size() - before) * PART < m_isTaken.size())
        return;
    for (std::size_t i = before; i < m_outliers.size(); ++i)
        m_isTaken[indexOf(m_outliers[i].at)] = false;
    m_outliers.resize(before);
}
