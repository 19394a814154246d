#include "entity/Scope.h"
#include "xy/plot/PlottingMethods.h"

#include <algorithm>

namespace {

constexpr int INSET_BORDER = 3;

/// Nothing is drawn beyond the band, but its frame may be covered.
class BandClip {
public:
    BandClip(const BaseGrph& chart, AxisPosition position) : m_dc(chart.target(Layer::Data))
    {
        if (chart.metafileExport || chart.nPlotUnclipped)
            return;
        RECT band = chart.m_rcAxisBand[position];
        if (chart.nBorderStyle == INSET_BORDER) {
            --band.left;
            --band.top;
        } else {
            ++band.right;
            ++band.bottom;
        }
        m_region = CreateRectRgn(band);
        SelectClipRgn(m_dc, m_region);
    }
    ~BandClip()
    {
        if (!m_region)
            return;
        SelectClipRgn(m_dc, 0);
        DeleteObject(m_region);
    }
    BandClip(const BandClip&) = delete;
    BandClip& operator=(const BandClip&) = delete;

private:
    HDC m_dc;
    HRGN m_region = 0;
};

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
        const BandClip clip(chart, position);
        if (chart.naSubsetPlottingMethods.IsEmpty())
            plotByAxis(chart, position);
        else
            plotByCodes(chart, position);
    }
}
