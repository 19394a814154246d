#pragma once

#include "kinds/graph3d/SurfaceGrid.h"

/// Draws the contours of a surface on the floor or the top of the cube: lines, or the colors between them.
void drawContourMap(const SurfaceGrid& surface, const SGraph3D& chart, Canvas& canvas, HDC dc, bool onTop);
