#pragma once

#include "entity/RBaseEnt.h"
#include "kinds/pie/PieSettings.h"

/// The pie chart: one pie for each subset.
class PieChart : public RBaseEnt, public PieSettings {
public:
    PieChart();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classPieChart;
};
