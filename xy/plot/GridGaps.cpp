#include "xy/plot/GridGaps.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <cstdint>

namespace {

/// The places that lines share in one direction
class Places {
public:
    explicit Places(const LastLines& lines) : m_lines(static_cast<std::size_t>(lines.back()) + 1)
    {
        constexpr double GOLDEN = 0.382; // See Contours.ShowHowManyRowsAreMissingAtEvenDistances.
        int line = lines.front();
        for (const int last : lines) {
            const int place = count(), sharing = last + 1 - line;
            for (int i = 1; i <= sharing; ++i, ++line) {
                const double turn = std::fmod(static_cast<double>(i) / sharing + GOLDEN * place, 1);
                m_lines[static_cast<std::size_t>(line)] = {
                    place, turn * sharing < 1 ? 0 : static_cast<float>(turn)};
            }
            m_counts.push_back(sharing);
        }
    }
    int count() const { return static_cast<int>(m_counts.size()); }
    int linesIn(int place) const { return m_counts[static_cast<std::size_t>(place)]; }
    /// Of those from the first line on
    int of(int line) const { return m_lines[static_cast<std::size_t>(line)].place; }
    /// Lines have their turn in an order that differs from place to place: they are missing at even
    /// distances, too. The first one, at 0, is what the place shows.
    float turnOf(int line) const { return m_lines[static_cast<std::size_t>(line)].turn; }

private:
    struct Line {
        int place;
        float turn;
    };
    std::vector<Line> m_lines;
    std::vector<int> m_counts;
};

/// What is missing in each place
class Gaps {
public:
    Gaps(const LastLines& rows, const LastLines& columns)
        : m_rows(rows), m_columns(columns), m_first(columns.front()), m_places(rows.size() * columns.size())
    {
        for (auto& row : m_lengths)
            row.resize(static_cast<std::size_t>(columns.back()) + 3);
    }

    void addRow(int row, const std::vector<float>& values)
    {
        for (int column = m_first; column < std::ssize(values); ++column) {
            std::uint8_t& length = lengthTo({row, column});
            length = 0;
            if (!std::isnan(values[static_cast<std::size_t>(column)]))
                continue;
            for (const GridCell before : touching({row, column}))
                length = std::max(length, lengthTo(before));
            length = std::min<std::uint8_t>(length + 1, TOGETHER + 1);
            ++placeOf({row, column}).missing;
            if (length >= TOGETHER || turnOf({row, column}) == 0)
                show({row, column});
            if (length == TOGETHER)
                showThoseBefore({row, column});
        }
    }

    std::vector<GridCell> empty()
    {
        keepIslands();
        std::vector<GridCell> empty;
        const int rows = m_rows.count(), columns = m_columns.count();
        const int down = rows / AROUND + 1, across = columns / AROUND + 1;
        for (int i = 0; i < down; ++i)
            for (int k = 0; k < across; ++k)
                addEmpty({rows * i / down, columns * k / across, rows * (i + 1) / down,
                             columns * (k + 1) / across},
                    empty);
        return empty;
    }

private:
    /// So many that touch are seen, not only their share
    /// (Contours.ShowWhatIsMissingTogetherHoweverDenseTheyAre),
    static constexpr int TOGETHER = 4;
    /// as long as no more than one in so many places is empty,
    static constexpr int SPARE = 10;
    /// of so many on a side (Contours.AreNotHiddenByWhatIsMissingTogether).
    static constexpr int AROUND = 32;
    struct Place {
        int missing = 0;
        float turn = INFINITY; ///< the earliest of what is to be seen
    };

    template <class Visit>
    static void eachIn(const GridWindow& places, Visit visit)
    {
        for (int row = places.top; row < places.bottom; ++row)
            for (int column = places.left; column < places.right; ++column)
                visit(GridCell{row, column});
    }
    Place& at(GridCell place)
    {
        return m_places[static_cast<std::size_t>(place.row) * static_cast<std::size_t>(m_columns.count()) +
                        static_cast<std::size_t>(place.column)];
    }
    Place& placeOf(GridCell node) { return at({m_rows.of(node.row), m_columns.of(node.column)}); }
    float turnOf(GridCell node) const
    {
        return std::max(m_rows.turnOf(node.row), m_columns.turnOf(node.column));
    }
    void show(GridCell node)
    {
        float& turn = placeOf(node).turn;
        turn = std::min(turn, turnOf(node));
    }

    /// So many missing values touch, one after the other, up to that one.
    std::uint8_t& lengthTo(GridCell node)
    {
        return m_lengths[static_cast<std::size_t>(node.row + TOGETHER) % TOGETHER]
                        [static_cast<std::size_t>(node.column + 1)];
    }
    static std::array<GridCell, 4> touching(GridCell node)
    {
        const auto [row, column] = node;
        return {{{row, column - 1}, {row - 1, column - 1}, {row - 1, column}, {row - 1, column + 1}}};
    }
    void showThoseBefore(GridCell node)
    {
        for (int length = TOGETHER - 1; length > 0; --length) {
            const auto before = touching(node);
            node = *std::ranges::find_if(before, [&](GridCell other) { return lengthTo(other) == length; });
            show(node);
        }
    }

    /// Nothing in the place has a value.
    bool isIsland(GridCell place)
    {
        return at(place).missing == m_rows.linesIn(place.row) * m_columns.linesIn(place.column);
    }
    /// Islands don't grow: a place beside one shows its share alone, unless what is missing there leads away.
    void keepIslands()
    {
        const GridWindow whole{0, 0, m_rows.count(), m_columns.count()};
        const auto isSeen = [&](int row, int column) {
            return whole.holds({row, column}) && at({row, column}).turn < INFINITY;
        };
        eachIn(whole, [&](GridCell island) {
            if (!isIsland(island))
                return;
            eachIn({-1, -1, 2, 2}, [&](GridCell way) {
                const int row = island.row + way.row, column = island.column + way.column;
                const bool leadsAway = (way.row != 0 && isSeen(row + way.row, column)) ||
                                       (way.column != 0 && isSeen(row, column + way.column));
                if (isSeen(row, column) && at({row, column}).turn > 0 && !leadsAway)
                    at({row, column}).turn = INFINITY;
            });
        });
    }
    void addEmpty(const GridWindow& places, std::vector<GridCell>& empty)
    {
        std::vector<float> turns;
        eachIn(places, [&](GridCell place) {
            if (!isIsland(place))
                turns.push_back(at(place).turn);
        });
        const auto end = turns.begin() + std::ssize(turns) / SPARE;
        std::ranges::nth_element(turns, end);
        eachIn(places, [&](GridCell place) {
            if (const float turn = at(place).turn; turn == 0 || (end != turns.end() && turn < *end))
                empty.push_back(place);
        });
    }

    const Places m_rows, m_columns;
    const int m_first;
    std::vector<Place> m_places;
    /// For the last rows, with one value more on each side
    std::array<std::vector<std::uint8_t>, TOGETHER> m_lengths;
};

} // namespace

std::vector<GridCell> emptyPlaces(const ReadGridRow& readRow, const LastLines& rows, const LastLines& columns)
{
    Gaps gaps(rows, columns);
    std::vector<float> values(static_cast<std::size_t>(columns.back()) + 1);
    for (int row = rows.front(); row <= rows.back(); ++row) {
        readRow(row, values);
        gaps.addRow(row, values);
    }
    return gaps.empty();
}
