/*
 * Finds single nodes of a grid that stand out from those around them, working on strips of rows.
 * slopesOf() samples how much values scatter and rise between neighbors. read() loads a strip and
 * sums it up by the highest and lowest values of each column and place. eachException() compares
 * these with the strips above and below, which must have been read with the same columns, and
 * calls farthest() just for places that pass. isInLine() tells whether such a node belongs to a
 * line of like values.
 */
#include "xy/plot/GridStrip.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

// Returns `b` whenever the comparison fails, as higher() does, so a missing value loses as `a` but
// wins as `b`. What may be missing has to come first.
float lower(float a, float b)
{
    return a < b ? a : b;
}
float higher(float a, float b)
{
    return a > b ? a : b;
}

/// How much higher a value is than both others; nothing where there are none
float rise(float value, float a, float b)
{
    const float more = value - higher(a, b);
    return more < INFINITY ? more : -INFINITY;
}

bool isAnyMissing(std::span<const float> values)
{
    int missing = 0;
    for (const float value : values)
        missing |= value != value;
    return missing != 0;
}

/// Gives missing values that of the one before, or of the first there is.
void fillGaps(std::span<float> values)
{
    const auto first = std::ranges::find_if(values, [](float value) { return !std::isnan(value); });
    float last = first == values.end() ? 0 : *first;
    for (float& value : values)
        last = value = std::isnan(value) ? last : value;
}

// Values by the million: the loops below know their arrays apart, and what is missing loses each comparison.

/// What a row adds to its strip
void addRow(const float* __restrict values, const float* __restrict beside, std::size_t length,
    std::ptrdiff_t apart, float* __restrict highest, float* __restrict lowest, float* __restrict out)
{
    // `beside` needs `apart` readable values before its start and after its end; read() sees to
    // that.
    const float* const left = beside - apart;
    const float* const right = beside + apart;
    for (std::size_t i = 0; i < length; ++i) {
        const float value = values[i];
        // A 7 between 2 and 4 is 3 over and -5 under, so it stands out by 3.
        const float over = value - higher(left[i], right[i]), under = lower(left[i], right[i]) - value;
        highest[i] = higher(value, highest[i]);
        // The lowest value is kept as the highest of the negated ones, so that peaks and hollows
        // go through the same comparisons.
        lowest[i] = higher(-value, lowest[i]);
        out[i] = higher(over, higher(under, out[i]));
    }
}

/// Whether any value is higher than those above and below it by more than that
int standOut(const float* __restrict here, const float* __restrict up, const float* __restrict down,
    std::size_t count, float least, float* __restrict out)
{
    int isAny = 0;
    for (std::size_t i = 0; i < count; ++i) {
        out[i] = higher(rise(here[i], up[i], down[i]) - least, out[i]);
        isAny |= out[i] > 0;
    }
    return isAny;
}

} // namespace

int linesInPlace(const LastLines& lines)
{
    return (lines.back() - lines.front()) / static_cast<int>(lines.size()) + 1;
}

GridSlopes slopesOf(const ReadGridRow& readRow, const LastLines& rows, const LastLines& columns)
{
    constexpr int ROWS = 16, STEP = 3;
    const int first = rows.front(), last = rows.back();
    const int down = linesInPlace(rows);
    const auto aside = static_cast<std::size_t>(linesInPlace(columns));
    std::vector<float> above(static_cast<std::size_t>(columns.back()) + 1), here(above), below(above);
    struct Sums {
        // Counting starts at 1, so that a grid with nothing to sample gives slopes of 0 instead of
        // a division by zero.
        double scatter = 0, rise = 0, count = 1;
        void add(float before, float value, float after)
        {
            // 1, 5, 3 has a scatter of 3, from the middle 2 of its neighbors, and a rise of 1.
            // With one missing, `apart` is no number and the three count for nothing.
            const float apart = std::abs(value - (before + after) / 2), higher = std::abs(after - before) / 2;
            scatter += apart == apart ? apart : 0;
            rise += apart == apart ? higher : 0;
            count += apart == apart;
        }
    } along, across;
    // Takes at most 16 rows, far enough from both ends to have a row `down` away on either side.
    // Rows 0 to 159 are sampled every 159 / 16 + 1 = 10.
    for (int row = first + down; row + down <= last; row += (last - first) / ROWS + 1) {
        readRow(row - down, above);
        readRow(row, here);
        readRow(row + down, below);
        for (auto i = static_cast<std::size_t>(columns[0]) + aside; i + aside < here.size(); i += STEP) {
            along.add(here[i - aside], here[i], here[i + aside]);
            across.add(above[i], here[i], below[i]);
        }
    }
    const auto mean = [](const Sums& sums) {
        return GridSlope{
            static_cast<float>(sums.scatter / sums.count), static_cast<float>(sums.rise / sums.count)};
    };
    return {mean(along), mean(across)};
}

void GridStrip::read(int top, int bottom, const LastLines& columns, const ReadGridRow& readRow)
{
    m_top = top;
    m_bottom = bottom;
    // Only the address is kept, so the caller's columns must outlive the use of this strip.
    m_columns = &columns;
    m_apart = linesInPlace(columns);
    const std::size_t length = static_cast<std::size_t>(columns.back()) + 1;
    m_stride = length + 2 * static_cast<std::size_t>(m_apart);
    m_values.resize(static_cast<std::size_t>(bottom - top) * m_stride);
    m_missing.clear();
    m_out.assign(length, -INFINITY);
    for (Side& side : m_sides) {
        side.ofColumns.assign(length, -INFINITY);
        side.ofPlaces.resize(columns.size());
    }
    std::vector<float> filled;
    for (int row = top; row < bottom; ++row) {
        float* const values = m_values.data() + static_cast<std::size_t>(row - top) * m_stride + m_apart;
        readRow(row, {values, length});
        // Those that have a neighbor on one side alone are compared with that one.
        const std::ptrdiff_t end = std::ssize(m_out) - 1;
        // With m_apart = 3, column 1 has its left neighbor at -2, which gets the value of column
        // 4, its right neighbor. Rows too short for that use their last or first value.
        for (std::ptrdiff_t i = 1; i <= m_apart; ++i) {
            values[-i] = values[std::min(2 * m_apart - i, end)];
            values[end + i] = values[std::max<std::ptrdiff_t>(end + i - 2 * m_apart, 0)];
        }
        const float* beside = values;
        if (isAnyMissing({values, length})) {
            m_missing.resize(length);
            for (std::size_t i = 0; i < length; ++i)
                m_missing[i] += std::isnan(values[i]);
            // Neighbors are compared from a filled copy, since a missing one would spoil the
            // comparison. `values` keeps its gaps, so that a missing node never stands out itself.
            filled.assign(values - m_apart, values - m_apart + m_stride);
            fillGaps(filled);
            beside = filled.data() + m_apart;
        }
        addRow(values, beside, length, m_apart, m_sides[0].ofColumns.data(), m_sides[1].ofColumns.data(),
            m_out.data());
    }
    for (Side& side : m_sides) {
        const float* column = side.ofColumns.data() + columns[0];
        for (std::size_t i = 0; i < columns.size(); ++i) {
            const float* const last = side.ofColumns.data() + columns[i];
            float highest = *column;
            // The test that ends the loop also moves `column` past `last`, to the first one of the
            // next place.
            while (column++ < last)
                highest = higher(*column, highest);
            side.ofPlaces[i] = highest;
        }
    }
}

GridWindow GridStrip::block(std::size_t place) const
{
    // Last columns 0, 4 and 8 make place 1 the columns 1 to 4, with 5 as the excluded end. The
    // first place has one column alone.
    const LastLines& columns = *m_columns;
    return {m_top, place == 0 ? columns[0] : columns[place - 1] + 1, m_bottom, columns[place] + 1};
}

int GridStrip::countMissing(const GridWindow& block) const
{
    return std::accumulate(m_missing.begin() + block.left, m_missing.begin() + block.right, 0);
}

void GridStrip::eachException(const GridStrip& above, const GridStrip& below, const Least& least,
    const std::function<void(std::size_t place, const Exception&)>& found) const
{
    const std::size_t count = m_columns->size();
    std::vector<float> single(m_out.size());
    std::ranges::transform(m_out, single.begin(), [&](float out) { return out - least.along; });
    // Near the left and right ends both neighbors are the same mirrored value, so `alongEdge` is
    // asked for on top.
    for (std::size_t i = 0; i < std::min<std::size_t>(m_apart, single.size()); ++i) {
        single[i] -= least.alongEdge;
        single[single.size() - 1 - i] -= least.alongEdge;
    }
    std::array<std::vector<float>, 2> outermost;
    int isAny = 0;
    for (std::size_t i = 0; i < m_sides.size(); ++i) {
        const Side &here = m_sides[i], &up = above.m_sides[i], &down = below.m_sides[i];
        isAny |= standOut(here.ofColumns.data(), up.ofColumns.data(), down.ofColumns.data(), single.size(),
            least.across, single.data());
        // From those on the left and right, too: all are seen from the right one.
        outermost[i].assign(count, -INFINITY);
        std::vector<float> around(count);
        // The outer places have one neighbor beside them, so there must be at least two places.
        around[0] = here.ofPlaces[1];
        around[count - 1] = here.ofPlaces[count - 2];
        for (std::size_t place = 1; place + 1 < count; ++place)
            around[place] = higher(here.ofPlaces[place - 1], here.ofPlaces[place + 1]);
        // With the place above folded in, standOut() compares each place with all four around it.
        for (std::size_t place = 0; place < count; ++place)
            around[place] = higher(around[place], up.ofPlaces[place]);
        isAny |= standOut(here.ofPlaces.data(), around.data(), down.ofPlaces.data(), count, least.outermost,
            outermost[i].data());
    }
    if (isAny == 0)
        return;
    for (std::size_t place = 0; place < count; ++place) {
        const GridWindow columns = block(place);
        float most = higher(outermost[0][place], outermost[1][place]);
        for (int column = columns.left; column < columns.right; ++column)
            most = higher(single[static_cast<std::size_t>(column)], most);
        if (most <= 0)
            continue;
        for (std::size_t side = 0; side < m_sides.size(); ++side)
            if (const Exception exception =
                    farthest(side, place, above, below, least, outermost[side][place]);
                exception.most > 0)
                found(place, exception);
    }
}

GridStrip::Exception GridStrip::farthest(std::size_t side, std::size_t place, const GridStrip& above,
    const GridStrip& below, const Least& least, float outermost) const
{
    const GridWindow nodes = block(place);
    const float sign = side == 0 ? 1 : -1;
    const std::vector<float>&up = above.m_sides[side].ofColumns, &down = below.m_sides[side].ofColumns;
    const int length = m_columns->back() + 1;
    const bool isAtEdge = nodes.left == 0 || nodes.right == length;
    const float leastAlong = least.along + (isAtEdge ? least.alongEdge : 0);
    const int reach = std::max(static_cast<int>(m_apart), 4); // Fewer don't tell how much values scatter.
    Exception farthest = {0, 0, 0, false};
    for (int row = nodes.top; row < nodes.bottom; ++row) {
        const float* const values = valuesOf(row);
        float left = -INFINITY, right = -INFINITY;
        for (int column = std::max(nodes.left - reach, 0); column < nodes.left; ++column)
            left = higher(sign * values[column], left);
        for (int column = nodes.right; column < std::min(nodes.right + reach, length); ++column)
            right = higher(sign * values[column], right);
        for (int column = nodes.left; column < nodes.right; ++column) {
            const auto i = static_cast<std::size_t>(column);
            const float value = sign * values[column];
            float most =
                higher(rise(value, left, right) - leastAlong, rise(value, up[i], down[i]) - least.across);
            // Only a node that holds the extreme of its place may count by `outermost`, which was
            // worked out for the place as a whole.
            if (value == m_sides[side].ofPlaces[place])
                most = higher(outermost, most);
            // Of equal ones the first stays. A place without an exception returns `most` as 0,
            // which eachException() skips.
            if (!(most > farthest.most))
                continue;
            // fmin passes over a missing neighbor. A 5 between 6 and 7 is in its row, one between
            // 3 and 7 isn't. The padding from read() makes both reads valid at the ends.
            const bool isInRow =
                value <= std::fmin(sign * values[column - m_apart], sign * values[column + m_apart]);
            // Compared with the nearest rows of the adjoining strips, not with the next rows of
            // this one.
            const bool isInColumn = value <= std::fmin(sign * above.valuesOf(above.m_bottom - 1)[column],
                                                 sign * below.valuesOf(below.m_top)[column]);
            farthest = {row, column, most, !isInRow && !isInColumn};
        }
    }
    return farthest;
}

bool GridStrip::isInLine(const Exception& found, const GridStrip& above, const GridStrip& below) const
{
    constexpr int LENGTH = 2; // on both sides: few stand in so long a line by chance.
    const float value = at(found.row, found.column);
    // Half of what the node stands out by is tolerated: for 10 with a `most` of 4, values from 8
    // to 12 are like it. Missing ones aren't.
    const auto isLike = [&](int row, int column) {
        const GridStrip& strip = row < m_top ? above : row < m_bottom ? *this : below;
        return row >= strip.m_top && row < strip.m_bottom && column >= 0 && column <= m_columns->back() &&
               std::abs(strip.at(row, column) - value) <= found.most / 2;
    };
    const auto goesOn = [&](int down, int aside) {
        int row = found.row, column = found.column;
        for (int i = 0; i < LENGTH; ++i) {
            row += down;
            column += aside;
            // Straight on is tried first, then one node to either side, so a slanting line is
            // followed too. The first match is taken without going back.
            const auto turns = {0, 1, -1};
            const auto* const turn = std::ranges::find_if(
                turns, [&](int turn) { return isLike(row + turn * aside, column + turn * down); });
            if (turn == turns.end())
                return false;
            row += *turn * aside;
            column += *turn * down;
        }
        return true;
    };
    return (goesOn(0, 1) && goesOn(0, -1)) || (goesOn(1, 0) && goesOn(-1, 0));
}
