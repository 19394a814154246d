#include "kinds/pgraph/PGraph.h"

const CRuntimeClass PGraph::classPGraph = {
    "PGraph", 1, []() -> CObject* { return new PGraph; }, &classBaseGrph};

PGraph::PGraph()
{
    nObjectType = DVOT_PGRAPH;
}

const CRuntimeClass* PGraph::GetRuntimeClass() const
{
    return &classPGraph;
}
