#pragma once

#include <array>
#include <string>
#include <vector>

/// What the user chose to export as text, and how the kind laid the cells out.
struct TextExportRequest {
    /// Captions of the data types; an empty one is not offered
    std::array<std::string, 3> typeText;
    /// Bit for each type that can be chosen
    int typeMask = 0;
    int dataType = 0;
    /// Chosen subsets and points; empty lists mean all data
    std::vector<int> selSubsets;
    std::vector<int> selPoints;
    int selection = 0;
    int withLabels = 0;
    /// A list's separator (tab or comma), or a table's order (subsets or points first)
    int delimiterOrOrder = 0;
    int isList = 0;
    int maxPrecision = 0;

    std::vector<int> rowList;
    std::vector<int> columnList;
    int rowsAreSubsets = 0;
    int labelRow = 0;
    int labelColumn = 0;
    int valuesPerLine = 1;
};
