#pragma once

#include "xy/image/XYGraph.h"

/// The scientific graph: numeric x values on linear, logarithmic or date axes.
class SGraph : public XYGraph {
public:
    SGraph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classSGraph;

private:
    void drawXScales(AxisPass pass) override;
    void drawDetachedScales() override;
};
