#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/layout/WidestLabels.h"

#include <functional>
#include <string>

/// Room of the data table.
struct TableRoom {
    int height = 0;
    int rows = 0;
    /// What is left for the values when the names of the rows take that much
    std::function<int(int)> widthBeside;
};

FontRequest rowNameFont(const BaseGrph& chart, SIZE cell, bool isEmphasized);
/// What the names of the rows take with their distances. Any of them may be emphasized where some are.
int rowNameRoom(const BaseGrph& chart, SIZE cell, const WidestLabel& widest);
/// The widest name of a row and the widest value of a data table, in any size
struct TableTexts {
    std::string name;
    std::string value;
};
TableTexts widestTableTexts(const BaseGrph& chart);
/// The largest cell in which the data table fits; 0 when none does.
SIZE fitTableFont(const BaseGrph& chart, const TableTexts& widest, const TableRoom& room);
