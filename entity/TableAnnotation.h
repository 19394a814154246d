#pragma once

#include "entity/Settings.h"

/// A column of a table that stands in line with the data points: its middle and the cells it shows.
struct PointColumn {
    int x = 0;
    int column = 0;
};

/// A table that the host places around or inside the chart: its settings and where the last layout put it.
struct TableAnnotation : TableSettings {
    int nRowHeight = 0;
    int nCharWidth = 0;
    int nWidth = 0;
    int nHeight = 0;
    /// Height of a rotated header row, else 0
    int nHeaderHeight = 0;
    std::vector<int> naColumnWidths;
    int nTableShadowOffsetX = 0;
    int nTableShadowOffsetY = 0;
    RECT rcTable;
    /// Set by the x/y layout for placements 8 and 9, without the header column
    std::vector<PointColumn> pointColumns;
};
