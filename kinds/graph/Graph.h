#pragma once

#include "xy/core/BaseGrph.h"

/// The category graph: points stand side by side, each with its label.
class Graph : public BaseGrph {
public:
    Graph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classGraph;
};
