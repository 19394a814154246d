#pragma once

#include "entity/Settings.h"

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
};
