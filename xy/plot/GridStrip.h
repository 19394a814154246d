#pragma once

#include "xy/plot/GridCells.h"

#include <array>
#include <cmath>
#include <cstddef>
#include <functional>
#include <span>
#include <vector>

/// Fills in a value for each node in a row of a grid, or for the first ones. What is missing is no number.
using ReadGridRow = std::function<void(int row, std::span<float> values)>;

/// The last rows or columns of all places, which the nodes between them share, from the first line on
using LastLines = std::vector<int>;
/// So many lines share a place, as a rule.
int linesInPlace(const LastLines& lines);

/// How much values scatter about those beside them in one direction, and how much they rise or fall from
/// place to place
struct GridSlope {
    float scatter, rise;
};
struct GridSlopes {
    GridSlope along, across; ///< in rows, and in columns
};
/// A few values tell.
GridSlopes slopesOf(const ReadGridRow& readRow, const LastLines& rows, const LastLines& columns);

/// All nodes of a grid whose places lie in one row. Knows which of their values stand out from those around
/// them, high ones like low ones.
class GridStrip {
public:
    /// Rows from top to bottom, ends excluded; the columns must outlive the strip.
    void read(int top, int bottom, const LastLines& columns, const ReadGridRow& readRow);

    /// Where its nodes lie that share a place
    GridWindow block(std::size_t place) const;
    float at(int row, int column) const { return valuesOf(row)[column]; }
    bool hasGaps() const { return !m_missing.empty(); }
    int countMissing(const GridWindow& block) const;
    bool isMissing(int column) const
    {
        return m_sides[0].ofColumns[static_cast<std::size_t>(column)] == -INFINITY;
    }

    struct Exception {
        int row, column;
        float most;    ///< how far it stands out
        bool isSingle; ///< It is no part of a line.
    };
    /// It is part of a line in any direction, with others that stand out at least half as far.
    bool isInLine(const Exception& found, const GridStrip& above, const GridStrip& below) const;

    /// So far values must stand out in their row, even farther at its ends, and in their column, and the
    /// outermost of a place from all around, which scatter less.
    struct Least {
        float along, alongEdge, across, outermost;
    };
    /// The highest and the lowest of each place that stand out from the strips beside this one, too
    void eachException(const GridStrip& above, const GridStrip& below, const Least& least,
        const std::function<void(std::size_t place, const Exception&)>& found) const;

private:
    /// The highest values, or the lowest with their signs changed
    struct Side {
        std::vector<float> ofColumns, ofPlaces;
    };
    const float* valuesOf(int row) const
    {
        return m_values.data() + static_cast<std::size_t>(row - m_top) * m_stride + m_apart;
    }
    Exception farthest(std::size_t side, std::size_t place, const GridStrip& above, const GridStrip& below,
        const Least& least, float outermost) const;

    int m_top = 0, m_bottom = 0;
    const LastLines* m_columns = nullptr;
    std::size_t m_stride = 0;
    /// So far from a value are those in its row that it is compared with; rows go on for as long at their
    /// ends.
    std::ptrdiff_t m_apart = 0;
    std::vector<float> m_values;
    std::array<Side, 2> m_sides;
    /// How far a value of each column stands out in its row
    std::vector<float> m_out;
    std::vector<int> m_missing;
};
