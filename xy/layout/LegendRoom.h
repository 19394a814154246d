#pragma once

#include "xy/core/BaseGrph.h"

// The legend of an x/y chart: what it lists, and where. Both steps write only its layout, the chart's own.

/// Finds and measures the entries.
void listLegend(const BaseGrph& chart, LegendLayout& legend);
/// The same, and breaks them into rows or columns beside a plotting area of that width. Contours have their
/// levels already.
void layOutLegend(const BaseGrph& chart, int width, LegendLayout& legend);
