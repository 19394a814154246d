/*
 * Picks the x axes to draw: the first and second side for plain numbers, or a single date axis in
 * place of both.
 */
#include "kinds/sgraph/SGraph.h"

#include "xy/core/AxisChoices.h"
#include "xy/decor/Decor.h"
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
    if (!xDateMode()) {
        drawXAxis(*this, pass, {AxisSide::First}, onto);
        drawXAxis(*this, pass, {AxisSide::Second}, onto);
    } else if (AxisDisplay::hasLine(nXDisplayMode)) {
        // A display mode without a line leaves out the whole date axis, its labels included.
        DrawDateAxis(pass, onto);
    }
}

void SGraph::drawDetachedScales(Canvas& onto) const
{
    // Extra axes are drawn whole in one go, first side before second.
    for (const ExtraXAxis& axis : extraXAxes(*this, false))
        drawXAxis(*this, AxisPass::All, {AxisSide::First, axis.line, axis.index}, onto);
    for (const ExtraXAxis& axis : extraXAxes(*this, true))
        drawXAxis(*this, AxisPass::All, {AxisSide::Second, axis.line, axis.index}, onto);
}
