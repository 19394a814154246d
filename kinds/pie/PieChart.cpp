#include "kinds/pie/PieChart.h"

const CRuntimeClass PieChart::classPieChart = {
    "PieChart", 1, []() -> CObject* { return new PieChart; }, &classRBaseEnt};

PieChart::PieChart()
{
    nObjectType = DVOT_PIECHART;
}

const CRuntimeClass* PieChart::GetRuntimeClass() const
{
    return &classPieChart;
}
