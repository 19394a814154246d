#pragma once

#include "xy/core/BaseGrph.h"

/// Chooses the axes that a zoomed view shows. Along x it shows every y axis whole.
void chooseZoomedAxes(const BaseGrph& chart, ZoomState& zoom, PerAxis<AxisSettings>& axes);
/// Chooses the axes in view with their subsets, and groups them into bands. False when a zoom shows no axis
/// that has subsets in view.
bool chooseAxesInView(const BaseGrph& chart, SubsetGroups& groups);
/// Gives each axis or band in view its share of the height.
void shareHeights(const BaseGrph& chart, GraphSettings& graph);
