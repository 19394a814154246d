#pragma once

#include "xy/core/BaseGrph.h"

/// The scientific graph: numeric x values on linear, logarithmic or date axes.
class SGraph : public BaseGrph {
public:
    SGraph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classSGraph;
};
