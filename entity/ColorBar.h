#pragma once

#include "entity/Legend.h"

// A legend of contour colors as one strip along the plotting area, with the bounds of the bands at the edges
// of its boxes.

/// Finds its size. The bands are known, and so is the text cell.
void makeRoomForColorBar(const RBaseEnt& chart, LegendLayout& legend);
/// Beside the plotting area from x on, or above or below it, ending at y on the side of the chart.
void drawColorBar(const RBaseEnt& chart, POINT start, Canvas& canvas);
