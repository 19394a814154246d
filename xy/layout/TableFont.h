#pragma once

#include "xy/core/BaseGrph.h"

#include <functional>

/// Room of the data table.
struct TableRoom {
    int height = 0;
    int rows = 0;
    /// What is left for the values when the names of the rows take that much
    std::function<int(int)> widthBeside;
};

/// What the names of the rows take when the widest is that long, with its distances.
int rowNameRoom(const BaseGrph& chart, SIZE cell, int widest);
/// The largest cell in which the data table fits; 0 when none does.
SIZE fitTableFont(const BaseGrph& chart, const TableRoom& room);
