#pragma once

#include "entity/Legend.h"

class PieChart;

/// Lists the slices and breaks their names into rows or columns beside the pie. Writes only the layout, the
/// chart's own.
void layOutLegend(const PieChart& chart, LegendLayout& legend);
