#include "kinds/sgraph/SGraph.h"

const CRuntimeClass SGraph::classSGraph = {
    "SGraph", 1, []() -> CObject* { return new SGraph; }, &classBaseGrph};

SGraph::SGraph()
{
    nObjectType = DVOT_SGRAPH;
}

const CRuntimeClass* SGraph::GetRuntimeClass() const
{
    return &classSGraph;
}
