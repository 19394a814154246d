#pragma once

#include "entity/RBaseEnt.h"
#include "kinds/graph3d/PolygonList.h"
#include "kinds/graph3d/SurfaceSettings.h"

/// The 3-D graph: surfaces, bars and points in space.
class SGraph3D : public RBaseEnt, public SurfaceSettings {
public:
    SGraph3D();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classSGraph3D;

    /// The surface or the bars, or what the host brought in their place
    PolygonList MeshList;
    // Cells 32000 to 32002 of the subset colors; -1 is the first subset color.
    COLORREF dw3DColorA = -1; ///< lines and pixels
    COLORREF dw3DColorB = -1; ///< filled surfaces
    COLORREF dw3DColorC = -1;
};
