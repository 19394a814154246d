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

void SGraph::drawXScales(AxisPass pass)
{
    constexpr int HIDDEN = 4;
    if (!nXDateMode) {
        DrawXAxis(pass, AxisSide::First, 0, 0, 0);
        DrawXAxis(pass, AxisSide::Second, 0, 0, 0);
    } else if (nXDisplayMode < HIDDEN) {
        DrawDateTimeAxisLabels(pass, false);
    }
}

/// Extra x axes stand one behind the other, away from the plotting area.
void SGraph::drawDetachedScales()
{
    constexpr int HIDDEN = 5;
    if (nXDateMode && !m_bCurGridInFront)
        return;
    int below = rcGraphArea.bottom;
    int above = rcGraphArea.top;
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        const AxisSettings& axis = axes[AxisNumber{i}];
        if (axis.stExtraXAxis.location != HIDDEN)
            DrawXAxis(AxisPass::All, AxisSide::First, 0, below += ExtraXAxisRoom(*this, false), i);
        if (axis.stExtraTopXAxis.location != HIDDEN)
            DrawXAxis(AxisPass::All, AxisSide::Second, 0, above -= ExtraXAxisRoom(*this, true), i);
    }
}
