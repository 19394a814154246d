#pragma once

#include "kinds/graph3d/FacePaint.h"

/// Draws bars, or the polygons of the host, the farthest first.
void drawBodies(const SGraph3D& chart, Canvas& canvas, HDC dc, Silhouette& covered);
