#pragma once

#include "kinds/graph3d/View.h"

#include <span>
#include <vector>

/// What happens to a line where it goes beyond the heights of the cube
enum class BeyondHeights { Cut, Held };

/// The parts of a line that lie between the walls of the cube.
std::vector<std::vector<Place>> partsInCube(std::span<const Place> line, BeyondHeights beyond);
