#include "base/Scope.h"
#include "xy/core/BandClip.h"
#include "xy/core/PlottingMethods.h"

#include <algorithm>
#include <climits>

namespace {

class SubsetsInView {
public:
    explicit SubsetsInView(BaseGrph& chart) : m_chart(chart) {}
    /// Only these points, as far as the methods can draw them over the old picture.
    SubsetsInView(BaseGrph& chart, int first, int end)
        : m_chart(chart), m_first(first), m_end(end), m_updates(true)
    {}

    void plot()
    {
        const GdiStep step(m_chart.gdi);
        for (int i = 0; i < m_chart.graphedAxisCount() && !m_chart.nPlottingStopped; ++i) {
            const AxisPosition position{i};
            const BandClip clip(m_chart, m_chart.target(Layer::Data), position);
            if (m_chart.naSubsetPlottingMethods.IsEmpty())
                plotByAxis(position);
            else
                plotByCodes(position);
        }
    }

private:
    /// Every subset has a method of its own.
    void plotByCodes(AxisPosition position)
    {
        const auto codeOf = [this](int subset) { return m_chart.naSubsetPlottingMethods.GetAtSafe(subset); };
        NCUIntArray& subsets = m_chart.m_naVisibleSubsetsOfAxis[position];
        if (!m_chart.nSubsetOrderKept)
            std::stable_sort(subsets.values().begin(), subsets.values().end(), [&](int a, int b) {
                return plottingMethod(m_chart, codeOf(a)).rank > plottingMethod(m_chart, codeOf(b)).rank;
            });
        for (int entry = 0; entry < subsets.GetSize() && !m_chart.nPlottingStopped;)
            entry += draw({position, entry, methodOf(codeOf(subsets[entry]))});
    }

    void plotByAxis(AxisPosition position)
    {
        const AxisNumber axis = m_chart.numberAt(position);
        draw({position, PlotCall::ALL_ENTRIES, m_chart.m_nAxisMethod[axis]});
        // A histogram shows the comparison subsets itself.
        if (m_chart.m_bComparisonAsNormal || m_chart.m_bHistogram)
            return;
        const Raised comparing{m_chart.nDrawingComparisonSubsets};
        draw({position, PlotCall::ALL_ENTRIES, m_chart.m_nComparisonMethod[axis], true});
    }

    /// Answers how many list entries it used up.
    int draw(PlotCall call)
    {
        const PlottingMethod& method = plottingMethod(m_chart, call.method);
        const bool isLocked = method.stacking != Stacking::None && m_chart.nStackedMethodsLocked;
        if (!method.draw || isLocked || (call.comparison && !method.forComparison) ||
            (m_updates && method.updates == Updates::None))
            return 1;
        const bool withWay = m_updates && method.updates == Updates::WayToPoints;
        call.firstPoint = withWay ? std::max(m_first - 1, 0) : m_first;
        call.endPoint = m_end;
        m_chart.nColorCycle = 0;
        return std::max(method.draw(m_chart, call), 1);
    }

    BaseGrph& m_chart;
    const int m_first = 0;
    const int m_end = INT_MAX;
    const bool m_updates = false;
};

} // namespace

void plotSubsets(BaseGrph& chart)
{
    SubsetsInView(chart).plot();
}

void plotPointsAgain(BaseGrph& chart, int first, int end)
{
    SubsetsInView(chart, first, end).plot();
}
