#pragma once

#include "kinds/graph3d/SGraph3D.h"

/// What the labels and titles of the heights need beside the cube, and what all need at least above and
/// below.
RECT roomAroundCube(const SGraph3D& chart, Canvas& canvas);
/// How far the texts along the floor reach, whichever way it is turned.
RECT reachOfFloorTexts(const SGraph3D& chart);
