#pragma once

#include "kinds/pgraph/PGraph.h"

// The layout of a polar graph inside its frame. Each step reads the chart and writes only its part of it.

/// Arranges the legend and takes its room from the plotting area.
void placeLegend(const BaseGrph& chart, PictureLayout& picture, LegendLayout& legend);
/// Finds the circle. False when the labels around it leave too little.
bool placeCircle(const PGraph& chart, const RimLabels& labels, XYLayoutState& layout);
/// Chooses what the radii show of the circle, and the steps of their axes.
void scaleRadii(const BaseGrph& chart, XYScales& scales);
