#pragma once

#include "kinds/graph3d/SGraph3D.h"

/// Draws the symbols, lines and texts that the host has put at points of the cube. Filled surfaces carry them
/// only when the host wants it.
void drawSpaceAnnotations(const SGraph3D& chart, Canvas& canvas, HDC dc);
