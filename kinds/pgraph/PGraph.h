#pragma once

#include "xy/core/BaseGrph.h"

/// The polar graph: angles and radii.
class PGraph : public BaseGrph {
public:
    PGraph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classPGraph;
};
