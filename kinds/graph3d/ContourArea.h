#pragma once

#include "kinds/graph3d/View.h"

#include <vector>

class ContourLevels;

/// A corner of an area, with the height that colors it.
struct ContourCorner {
    Place place;
    double height;
};
using ContourArea = std::vector<ContourCorner>;

/// The part of an area that is not below the level.
ContourArea areaAbove(const ContourArea& area, double level);
/// The part of an area on one side of a plane across the cube: sense 1 beyond it, -1 before it.
ContourArea areaBeside(const ContourArea& area, double Place::*axis, double plane, int sense);
/// The same area with a corner wherever a level crosses its edge.
ContourArea withLevels(const ContourArea& area, const ContourLevels& levels);
/// What of an area lies between the upright walls of the cube. Surfaces end there.
ContourArea areaBetweenWalls(ContourArea area);
/// What is seen of an area of a surface: nothing beyond the walls, and beyond the ends of the heights it is
/// flat.
std::vector<ContourArea> areasInCube(ContourArea area);
