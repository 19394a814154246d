#pragma once

#include "entity/RBaseEnt.h"

// How a legend stands above, below or beside a plotting area that is alone in the picture.

/// No legend, and texts of their full size.
void clearLegendLayout(RBaseEnt& chart);
/// Measures the items and breaks them into rows or columns that fit around the plotting area.
void arrangeLegend(RBaseEnt& chart);
/// Takes the legend's room off the plotting area.
void makeRoomForLegend(RBaseEnt& chart);
/// Where the last row of a legend above or below ends; otherwise the baseline as it is.
int legendBaseline(const RBaseEnt& chart, int baseline, int lineHeight);
