#pragma once

#include "entity/RBaseEnt.h"
#include "kinds/graph3d/SurfaceSettings.h"

/// The 3-D graph: surfaces, bars and points in space.
class SGraph3D : public RBaseEnt, public SurfaceSettings {
public:
    SGraph3D();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classSGraph3D;
};
