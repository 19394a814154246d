#pragma once

#include <string>
#include <vector>

class RBaseEnt;

/// The shortest text that reads back as the same value in the precision that it is stored in.
std::string allDigits(const RBaseEnt& chart, double value, bool isDouble);

/// What the user chose to export as text.
struct TextExportRequest {
    /// Which of the kind's data types, from 0
    int dataType = 0;
    // Empty lists mean all data.
    std::vector<int> selSubsets = {};
    std::vector<int> selPoints = {};
    bool withLabels = false;
    /// All digits of the values, not only those that the chart shows
    bool maxPrecision = false;
    /// A line for each value, and not a table
    bool isList = false;
    /// Lists: commas between the cells instead of tabs
    bool commas = false;
    /// Tables: the points are the rows, and the subsets the columns
    bool pointsAsRows = false;
    /// Where it goes: the file, or else the clipboard
    bool toFile = false;
    std::string file = {};
};
