#include "kinds/pgraph/PGraph.h"

#include "xy/scaling/PolarMapping.h"

const CRuntimeClass PGraph::classPGraph = {
    "PGraph", 1, []() -> CObject* { return new PGraph; }, &classBaseGrph};

PGraph::PGraph()
{
    nObjectType = DVOT_PGRAPH;
    nMouseWheelMode = 0;
    nPlotUnclipped = 1;
    nSmithArcsShortened = 1;
    nSmithDiameters = 1;
    // For polar graphs the switch that labels the radii
    nGridInFront = nUserGridInFront = 1;
    nDataShadows = nUserDataShadows = 0;
    // Methods without a meaning around a circle are not offered.
    nBarItem = nAreaItem = nSplineItem = nStickItem = 0;
    nPointsPlusBestFitLineItem = nPointsPlusBestFitLine2Item = 0;
    nPointsPlusBestFitCurveItem = nPointsPlusBestFitCurve2Item = nPointsPlusSplineItem = 0;
}

const CRuntimeClass* PGraph::GetRuntimeClass() const
{
    return &classPGraph;
}

int PGraph::Reinitialize()
{
    enum ScaleType { Automatic, Linear };
    if (nXScaleType == Automatic)
        nXScaleType = Linear;
    if (axes[FIRST_AXIS].nYScaleType == Automatic)
        axes[FIRST_AXIS].nYScaleType = Linear;
    // A circle has one axis; subsets of others would have no scale.
    if (naSubsetsPerAxis.GetSize() > 1)
        naSubsetsPerAxis.RemoveAll();
    // Bars around a hub have no symbols.
    bMonoSymbolsOffered = nPolarMode != STACKED_POLAR_CHART;
    return BaseGrph::Reinitialize();
}

void PGraph::MoveCursor(int direction)
{
    if (nCursorMode == CursorMode::None)
        return;
    BaseGrph::MoveCursor(direction);
    if (ReportCursorMove())
        DrawCursor(0, 1);
}
