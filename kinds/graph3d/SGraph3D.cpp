#include "kinds/graph3d/SGraph3D.h"

const CRuntimeClass SGraph3D::classSGraph3D = {
    "SGraph3D", 1, []() -> CObject* { return new SGraph3D; }, &classRBaseEnt};

SGraph3D::SGraph3D()
{
    nObjectType = DVOT_SGRAPH3D;
}

const CRuntimeClass* SGraph3D::GetRuntimeClass() const
{
    return &classSGraph3D;
}
