#pragma once

#include "entity/Layers.h"
#include "entity/Settings.h"

#include <algorithm>
#include <array>
#include <vector>

class RBaseEnt;

/// Places of the tables that stand beside the chart
constexpr int TABLES_LEFT = 2;
constexpr int TABLES_RIGHT = 6;

/// No canvas shows more of them, whatever number a host sets.
constexpr int MOST_TABLE_ROWS = 10000;

/// A column of a table that stands in line with the data points: its middle and the cells it shows.
struct PointColumn {
    int x = 0;
    int column = 0;
};

/// A table that the host places around or inside the chart: its settings and where the last layout put it.
struct TableAnnotation : TableSettings {
    bool isShown(const EntitySettings& chart) const;
    /// Where every kind of chart has tables
    bool isAroundChart() const { return nTableLocation < 8; }
    /// Below the plotting area, as part of the data table
    bool isDataTable() const { return nTableLocation == 300; }
    bool isOnGraph() const { return nTableLocation >= 8 && nTableLocation < 200; }
    /// At an axis, on the data
    bool isOverData() const { return nTableLocation >= 400; }
    /// At an axis; the x/y layout places it.
    bool isAnchored() const { return nTableLocation >= 100; }
    /// Tables on the plotting area lie with the data, those around it above.
    Layer layer() const { return isOnGraph() || nTableLocation >= 300 ? Layer::Data : Layer::Front; }
    /// Its columns stand in line with the data points.
    bool isPointAligned() const
    {
        return isAnchored() && (nTablePlacement % 100 == 8 || nTablePlacement % 100 == 9);
    }
    /// Its letters are those of the data table.
    bool isInDataTable() const { return isDataTable() || isPointAligned(); }
    bool hasRotatedHeader() const { return nTableHeaderRows == 1 && nTableHeaderOrientation != 0; }

    // For sizes
    int rows() const { return std::clamp(nTableRows, 0, MOST_TABLE_ROWS); }
    int headerRows() const { return std::clamp(nTableHeaderRows, 0, MOST_TABLE_ROWS); }

    // Color 1 is the default of the place.
    COLORREF foreColor(const SettingsInForce& colors) const;
    COLORREF backColor(const SettingsInForce& colors) const;

    /// Width of the column that stands outside the frame
    int headerColumn() const;
    // All that stands outside the frame.
    int headerHeight() const { return hasRotatedHeader() ? nHeaderHeight : headerRows() * nRowHeight; }
    int headerWidth() const { return headerColumn() + nHeaderDistance; }

    int nRowHeight = 0;
    int nCharWidth = 0;
    int nWidth = 0;
    int nHeight = 0;
    /// Height of a rotated header row, else 0
    int nHeaderHeight = 0;
    std::vector<int> naColumnWidths;
    /// Labels of an axis that stand between the first column and the frame
    int nHeaderDistance = 0;
    int nTableShadowOffsetX = 0;
    int nTableShadowOffsetY = 0;
    RECT rcTable;
    /// Set by the x/y layout for placements 8 and 9, without the header column
    std::vector<PointColumn> pointColumns;
};

using ChartTables = std::array<TableAnnotation, MAX_TABLES>;

/// What the tables at one side take from the chart's width.
int roomOfSideTables(const RBaseEnt& chart, int location);
/// A shown table stands in line with the data points.
bool hasPointAlignedTables(const RBaseEnt& chart);
