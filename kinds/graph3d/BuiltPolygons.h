#pragma once

#include "kinds/graph3d/SGraph3D.h"

#include <vector>

/// What the mode for polygons of the host shows: those, or until there are any the surface or the bars that
/// were there before. Empty records at the end stand for missing cells and bars.
std::vector<DVPOLYGON> polygonsInView(const SGraph3D& chart);
