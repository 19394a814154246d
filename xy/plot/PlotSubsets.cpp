#include "entity/Scope.h"
#include "xy/core/BandClip.h"
#include "xy/plot/PlottingMethods.h"

#include <algorithm>

namespace {

int draw(BaseGrph& chart, const PlotCall& call)
{
    const PlottingMethod& method = plottingMethod(call.method);
    const bool isLocked = method.stacking != Stacking::None && chart.nStackedMethodsLocked;
    if (!method.draw || isLocked || (call.comparison && !method.forComparison))
        return 1;
    chart.nColorCycle = 0;
    return std::max(method.draw(chart, call), 1);
}

/// Every subset has a method of its own.
void plotByCodes(BaseGrph& chart, AxisPosition position)
{
    const auto codeOf = [&chart](int subset) { return chart.naSubsetPlottingMethods.GetAtSafe(subset); };
    NCUIntArray& subsets = chart.m_naVisibleSubsetsOfAxis[position];
    if (!chart.nSubsetOrderKept)
        std::stable_sort(subsets.values().begin(), subsets.values().end(),
            [&](int a, int b) { return plottingMethod(codeOf(a)).rank > plottingMethod(codeOf(b)).rank; });
    for (int entry = 0; entry < subsets.GetSize() && !chart.nPlottingStopped;)
        entry += draw(chart, {position, entry, methodOf(codeOf(subsets[entry]))});
}

void plotByAxis(BaseGrph& chart, AxisPosition position)
{
    const AxisNumber axis = chart.numberAt(position);
    draw(chart, {position, PlotCall::ALL_ENTRIES, chart.m_nAxisMethod[axis]});
    if (chart.m_bComparisonAsNormal)
        return;
    const Raised comparing{chart.nDrawingComparisonSubsets};
    draw(chart, {position, PlotCall::ALL_ENTRIES, chart.m_nComparisonMethod[axis], true});
}

} // namespace

void plotSubsets(BaseGrph& chart)
{
    const GdiStep step(chart.gdi);
    for (int i = 0; i < chart.graphedAxisCount() && !chart.nPlottingStopped; ++i) {
        const AxisPosition position{i};
        const BandClip clip(chart, chart.target(Layer::Data), position);
        if (chart.naSubsetPlottingMethods.IsEmpty())
            plotByAxis(chart, position);
        else
            plotByCodes(chart, position);
    }
}
