#pragma once

#include "xy/core/DataMatrix.h"
#include "xy/scaling/PlotMapping.h"

#include <span>
#include <vector>

/// Where the points of a grid stand on the canvas: subsets are its rows. Keeps only rows and columns that lie
/// apart from each other somewhere in the plotting area.
class ThinnedGrid {
public:
    ThinnedGrid(const BaseGrph& chart, AxisPosition position);

    const std::vector<int>& rows() const { return m_rows; }
    const std::vector<int>& columns() const { return m_columns; }

    /// Places of all points in a row, not finite where there is none.
    struct Row {
        std::vector<float> x, y;
    };
    /// Holds until the next call.
    const Row& placesIn(int row);

private:
    bool isUpright() const;
    void thin(const RECT& area);
    void place(const DataCells& values, const ScaleMapping& scale, int row, std::vector<float>& to) const;

    const DataMatrix m_data;
    const PlotMapping m_mapping;
    std::vector<int> m_rows;
    std::vector<int> m_columns;
    /// All rows have the same x values, and each row has one y value.
    const bool m_isUpright;
    Row m_places;
};
