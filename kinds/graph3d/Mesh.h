#pragma once

#include "kinds/graph3d/PolygonList.h"

#include <vector>

class SGraph3D;

/// The data cell that a polygon shows. Skirts belong to none.
struct MeshCell {
    int subset = -1;
    int point = -1;
    /// Polygons of solid bodies are seen from one side only.
    bool bSolid = false;
};

/// The surface or the bars, or what the host brought in their place.
struct SurfaceMesh {
    std::vector<DVPOLYGON> polygons;
    /// Which data they show: one for each
    std::vector<MeshCell> cells;
};

/// What a chart shows at this moment. The polygons are not turned: the view does that.
SurfaceMesh meshOf(const SGraph3D& chart);
