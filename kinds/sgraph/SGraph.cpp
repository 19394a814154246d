#include "kinds/sgraph/SGraph.h"

#include "xy/layout/Surroundings.h"

const CRuntimeClass SGraph::classSGraph = {
    "SGraph", 1, []() -> CObject* { return new SGraph; }, &classBaseGrph};

SGraph::SGraph()
{
    nObjectType = DVOT_SGRAPH;
    nMouseWheelMode = 1;
}

const CRuntimeClass* SGraph::GetRuntimeClass() const
{
    return &classSGraph;
}

void SGraph::drawXScales(AxisPass pass, Canvas& onto) const
{
    constexpr int HIDDEN = 4;
    if (!nXDateMode) {
        DrawXAxis(pass, AxisSide::First, 0, 0, 0, onto);
        DrawXAxis(pass, AxisSide::Second, 0, 0, 0, onto);
    } else if (nXDisplayMode < HIDDEN) {
        DrawDateAxis(pass, onto);
    }
}

void SGraph::drawDetachedScales(Canvas& onto) const
{
    for (const ExtraXAxis& axis : ExtraXAxes(*this, false))
        DrawXAxis(AxisPass::All, AxisSide::First, 0, axis.line, axis.index, onto);
    for (const ExtraXAxis& axis : ExtraXAxes(*this, true))
        DrawXAxis(AxisPass::All, AxisSide::Second, 0, axis.line, axis.index, onto);
}
