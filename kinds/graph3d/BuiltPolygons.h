#pragma once

#include "kinds/graph3d/SGraph3D.h"

#include <vector>

/// What the mode for polygons of the host shows: those, or as long as there are none the surface or the bars
/// that were there before.
std::vector<DVPOLYGON> polygonsInView(const SGraph3D& chart);
