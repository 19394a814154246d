#pragma once

class SGraph3D;

/// The data cell that a polygon shows. Skirts belong to none.
struct MeshCell {
    int subset = -1;
    int point = -1;
    /// Polygons of solid bodies are seen from one side only.
    bool bSolid = false;
};

/// Builds the chart's surface or bars. The polygons are not turned: the view does that.
void buildMesh(SGraph3D& chart);
/// Finds out what the polygons of a host show.
void readMeshCells(SGraph3D& chart);
