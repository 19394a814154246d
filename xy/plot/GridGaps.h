#pragma once

#include "xy/plot/GridCells.h"
#include "xy/plot/GridStrip.h"

#include <vector>

/// The places of a grid that look empty, by their rows and columns. Each place shows what one of its nodes
/// lacks or has, so that missing values take their share of the picture. Where some that touch are missing,
/// that is seen too, as long as no more than a tenth of the places around are empty.
std::vector<GridCell> emptyPlaces(
    const ReadGridRow& readRow, const LastLines& rows, const LastLines& columns);
