#include "xy/plot/GridGaps.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

namespace {

/// The places that lines share in one direction
class Places {
public:
    explicit Places(const LastLines& lines) : m_of(static_cast<std::size_t>(lines.back()) + 1, -1)
    {
        constexpr double GOLDEN = 0.618; // See Contours.ShowHowManyRowsAreMissingAtEvenDistances.
        int first = lines.front();
        for (int place = 0; place < std::ssize(lines); ++place) {
            const int end = lines[static_cast<std::size_t>(place)] + 1;
            std::fill(m_of.begin() + first, m_of.begin() + end, place);
            // Not always the same one: lines are missing at even distances, too.
            m_shown.push_back(first + static_cast<int>(std::fmod(GOLDEN * place, 1) * (end - first)));
            m_counts.push_back(end - first);
            first = end;
        }
    }
    int count() const { return static_cast<int>(m_shown.size()); }
    /// Of those from the first line on
    int of(int line) const { return m_of[static_cast<std::size_t>(line)]; }
    int linesIn(int place) const { return m_counts[static_cast<std::size_t>(place)]; }
    bool isShown(int line) const { return m_shown[static_cast<std::size_t>(of(line))] == line; }

private:
    std::vector<int> m_of, m_shown, m_counts;
};

/// What is missing in each place
class Gaps {
public:
    Gaps(const LastLines& rows, const LastLines& columns)
        : m_rows(rows),
          m_columns(columns),
          m_first(columns.front()),
          m_places(rows.size() * columns.size()),
          m_down(static_cast<std::size_t>(columns.back()) + 1),
          m_toTheRight(m_down),
          m_toTheLeft(m_down)
    {}

    void addRow(int row, const std::vector<float>& values)
    {
        followLines(row, values);
        int along = 0;
        for (int column = m_first; column < std::ssize(values); ++column) {
            int& down = m_down[static_cast<std::size_t>(column)];
            if (!std::isnan(values[static_cast<std::size_t>(column)])) {
                along = down = 0;
                continue;
            }
            ++along;
            ++down;
            Place& place = placeOf(row, column);
            ++place.missing;
            place.isEmpty |= m_rows.isShown(row) && m_columns.isShown(column);
            if (along >= TOGETHER)
                place.areTogether = placeOf(row, column - TOGETHER + 1).areTogether = true;
            if (down >= TOGETHER)
                place.areTogether = placeOf(row - TOGETHER + 1, column).areTogether = true;
            if (along > 1 && down > 1 && m_down[static_cast<std::size_t>(column) - 1] > 1)
                place.areTogether |= !isSquareShown(row, column);
        }
    }

    std::vector<GridCell> empty()
    {
        std::vector<GridCell> empty;
        for (int row = 0; row < m_rows.count(); ++row)
            for (int column = 0; column < m_columns.count(); ++column)
                if (const Place& place = at(row, column);
                    place.isEmpty || ((place.areTogether || place.isInLine) && standOut(row, column)))
                    empty.push_back({row, column});
        return empty;
    }

private:
    /// So many in a line, or in a square. With fewer, or if chance could do more, scattered gaps would take
    /// more than their share (Contours.AreAsEmptyAsTheirData); with more, or if it could do less, islands
    /// vanish (Contours.ShowWhatIsMissingTogetherHoweverDenseTheyAre).
    static constexpr int TOGETHER = 4;
    /// So many in a line that runs aslant, which chance finds more easily than a straight one. Lines begin
    /// the later, the more there have to be.
    static constexpr int LINE = 12;
    /// Chance does less often than that what stands out.
    static constexpr double HARDLY = 0.02;
    struct Place {
        int missing = 0;
        bool isEmpty = false;
        bool areTogether = false;
        bool isInLine = false;
    };
    /// A line that runs aslant goes on below, beside or across from its last value.
    void followLines(int row, const std::vector<float>& values)
    {
        const int last = static_cast<int>(values.size()) - 1;
        for (const int step : {1, -1}) {
            std::vector<int>& lengths = step > 0 ? m_toTheRight : m_toTheLeft;
            int across = 0, beside = 0;
            for (int column = step > 0 ? m_first : last; column >= m_first && column <= last;
                 column += step) {
                int& length = lengths[static_cast<std::size_t>(column)];
                const int above = length;
                const bool isMissing = std::isnan(values[static_cast<std::size_t>(column)]);
                length = isMissing ? 1 + std::max({above, across, beside}) : 0;
                if (length >= LINE)
                    placeOf(row, column).isInLine = true;
                across = above;
                beside = length;
            }
        }
    }
    Place& placeOf(int row, int column) { return at(m_rows.of(row), m_columns.of(column)); }
    /// Of the four values up to that one
    bool isSquareShown(int row, int column) const
    {
        return (m_rows.isShown(row) || m_rows.isShown(row - 1)) &&
               (m_columns.isShown(column) || m_columns.isShown(column - 1));
    }
    Place& at(int row, int column)
    {
        return m_places[static_cast<std::size_t>(row) * static_cast<std::size_t>(m_columns.count()) +
                        static_cast<std::size_t>(column)];
    }
    int nodesIn(int row, int column) const { return m_rows.linesIn(row) * m_columns.linesIn(column); }

    /// Values that are missing at random as often as beside a place would hardly ever meet there. A line goes
    /// on in the next places, and is missed on both sides of it.
    bool standOut(int row, int column)
    {
        constexpr int FORMS = 3; // level, upright, square
        constexpr int WAYS = 3;  // to go on with a line that runs aslant
        // What is missing at an edge has values on one side only, and takes a part of them: twice as many
        // count.
        const int top = row + 1 == m_rows.count() ? row - 2 : row - 1, bottom = row == 0 ? 3 : row + 2;
        const int left = column + 1 == m_columns.count() ? column - 2 : column - 1,
                  right = column == 0 ? 3 : column + 2;
        const double share =
            std::min(missingIn({top, column - 1, row, column + 2}, {row + 1, column - 1, bottom, column + 2}),
                missingIn({row - 1, left, row + 2, column}, {row - 1, column + 1, row + 2, right}));
        const double chance =
            at(row, column).areTogether ? FORMS * std::pow(share, TOGETHER) : std::pow(WAYS * share, LINE);
        return nodesIn(row, column) * chance < HARDLY;
    }
    /// The share of the values in two parts of the grid
    double missingIn(const GridWindow& one, const GridWindow& other)
    {
        double missing = 0, all = 0;
        for (const GridWindow& part : {one, other})
            for (int row = std::max(part.top, 0); row < std::min(part.bottom, m_rows.count()); ++row)
                for (int column = std::max(part.left, 0); column < std::min(part.right, m_columns.count());
                     ++column) {
                    missing += at(row, column).missing;
                    all += nodesIn(row, column);
                }
        return all > 0 ? missing / all : 0;
    }

    const Places m_rows, m_columns;
    const int m_first;
    std::vector<Place> m_places;
    /// So many values are missing above one another, down to the last row.
    std::vector<int> m_down;
    /// So long are the lines that run aslant, down to there.
    std::vector<int> m_toTheRight, m_toTheLeft;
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
