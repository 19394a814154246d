#pragma once

#include "kinds/pgraph/RimLabels.h"
#include "xy/core/BaseGrph.h"

/// The polar graph: angles and radii, stacked bars around a circle, or a Smith chart.
class PGraph : public BaseGrph {
public:
    PGraph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classPGraph;

    int Reinitialize() override;

private:
    void DrawImage(int level) override;
    bool layOut();
    void reserveLegend();
    bool placeCircle();
    void scaleRadii();
    void drawBackground();
    void drawGrid();
    void drawAroundGraph(int level);

    std::vector<RimLabel> m_rimLabels;
};
