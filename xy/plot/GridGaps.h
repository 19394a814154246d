#pragma once

#include "xy/plot/GridCells.h"
#include "xy/plot/GridStrip.h"

#include <vector>

/// The places of a grid that look empty, by their rows and columns. Each place shows what one of its nodes
/// lacks or has, so that values missing here and there take their share of the picture. Those that are
/// missing together leave a trace in each of their places, unless chance would have put as many side by side.
std::vector<GridCell> emptyPlaces(
    const ReadGridRow& readRow, const LastLines& rows, const LastLines& columns);
