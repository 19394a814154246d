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
    PolygonList MeshList;
    /// Which data its polygons show
    std::vector<MeshCell> meshCells;
};

/// Builds the chart's surface or bars. The polygons are not turned: the view does that.
void buildMesh(const SGraph3D& chart, SurfaceMesh& mesh);
/// Finds out what the polygons of a host show.
void readMeshCells(SurfaceMesh& mesh);
