#pragma once

#include "xy/core/BaseGrph.h"

/// Y axes, in view or not.
int axisCount(const BaseGrph& chart);
/// Chooses the axes in view with their subsets, and groups them into bands. False when a zoom shows no axis
/// that has subsets in view.
bool chooseAxesInView(const BaseGrph& chart, SubsetGroups& groups);
/// Gives each axis or band in view its share of the height.
void shareHeights(const BaseGrph& chart, GraphSettings& graph);
