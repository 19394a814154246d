#pragma once

#include "entity/Settings.h"

#include <vector>

/// Quadrilaterals in the space of the 3-D graph, -10 to 10 along each axis. Hosts hand in whole lists.
struct PolygonList {
    std::vector<DVPOLYGON> polygons;
    /// They are those of the surface or the bars in view, and nobody has asked for them yet.
    bool isDue = false;

    void Serialize(CArchive& ar);
};
