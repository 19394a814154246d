#pragma once

#include "entity/Legend.h"

class SGraph3D;

/// Lists contours, subsets and lines, and makes them rows or columns beside the cube. Writes only the layout,
/// the chart's own.
void layOutLegend(const SGraph3D& chart, LegendLayout& legend);
void drawLegend(const SGraph3D& chart, Canvas& canvas);
