/*
 * Describes the class for run-time creation by name and sets what each new graph starts with.
 */
#include "kinds/graph/Graph.h"

const CRuntimeClass Graph::classGraph = {"Graph", 1, []() -> CObject* { return new Graph; }, &classBaseGrph};

Graph::Graph()
{
    nObjectType = DVOT_GRAPH;
    m_bPointXAxis = 1;
    nMouseWheelMode = 1;
}

const CRuntimeClass* Graph::GetRuntimeClass() const
{
    return &classGraph;
}
