/*
 * Decides which y axes a picture shows, which bands they form and how high each one is.
 * chooseAxesInView empties the groups it is given and fills them again, axes first and bands
 * second, since groupBands works from the list of graphed axes. shareHeights reads the axes and
 * bands from the chart itself, so that choice has to be in the chart before heights are shared.
 */
#include "xy/view/AxesInView.h"

#include "xy/plot/PlottingMethods.h"

#include <algorithm>
#include <cstddef>
#include <utility>

namespace {

int groupCount(const BaseGrph& chart)
{
    return std::min(chart.naAxesPerBand.GetSize(), MAX_AXES);
}

void addAxis(const BaseGrph& chart, AxisNumber axis, SubsetGroups& groups)
{
    NCUIntArray subsets = subsetsInView(chart, axis);
    if (subsets.IsEmpty())
        return;
    // The size of the list before Add is the place of the new axis, so both lists agree: if only
    // axes 0 and 2 have subsets in view, those of axis 2 lie at place 1. Adding the axis first
    // would shift them by one.
    groups.m_naVisibleSubsetsOfAxis[AxisPosition{groups.m_naGraphedAxes.GetSize()}] = std::move(subsets);
    groups.m_naGraphedAxes.Add(static_cast<int>(axis));
}

void groupBands(const BaseGrph& chart, SubsetGroups& groups)
{
    for (int b = 0; b < groupCount(chart); ++b) {
        NCUIntArray axes;
        for (const int a : groups.m_naGraphedAxes)
            if (groups.m_naAxesOfBand[static_cast<std::size_t>(b)].Contains(a))
                axes.Add(a);
        if (axes.IsEmpty())
            continue;
        // Bands without an axis in view leave no gap. If only band 2 has one, its axes go to place
        // 0, and m_naBands holds 2 to lead back to the host's band.
        groups.m_naBandAxes[static_cast<std::size_t>(groups.m_naBands.GetSize())] = axes;
        groups.m_naBands.Add(b);
    }
}

bool showsZoomedAxes(const BaseGrph& chart)
{
    return chart.nZoomed && chart.nZoomReportMode == 0 && !chart.m_naViewAxes.IsEmpty();
}

/// Shares of another number of bands, that do not fill the height, or that leave an axis without a readable
/// part of it, are made equal.
void repairShares(NCFloatArray& shares, int count)
{
    float sum = 0;
    bool valid = shares.GetSize() == count;
    for (const float share : shares) {
        // A single share of 1 fails the upper limit too, but is then set to 1 again.
        valid = valid && share >= 0.05f && share <= 0.95f;
        sum += share;
    }
    if (valid && sum >= 0.99f && sum <= 1.01f)
        return;
    shares.SetSize(count);
    for (int i = 0; i < count; ++i)
        shares[i] = 1.0f / static_cast<float>(count);
}

} // namespace

int axisCount(const BaseGrph& chart)
{
    return std::min(chart.naSubsetsPerAxis.GetSize(), MAX_AXES);
}

bool chooseAxesInView(const BaseGrph& chart, SubsetGroups& groups)
{
    for (NCUIntArray& subsets : groups.m_naVisibleSubsetsOfAxis)
        subsets.RemoveAll();
    for (NCUIntArray& axes : groups.m_naBandAxes)
        axes.RemoveAll();
    groups.m_naGraphedAxes.RemoveAll();
    groups.m_naBands.RemoveAll();

    const bool zoomed = showsZoomedAxes(chart);
    if (zoomed)
        for (const int a : chart.m_naViewAxes)
            addAxis(chart, AxisNumber{a}, groups);
    else
        for (int a = 0; a < axisCount(chart); ++a)
            addAxis(chart, AxisNumber{a}, groups);
    // Bands are not grouped then, so the caller gets empty groups along with false.
    if (zoomed && groups.m_naGraphedAxes.IsEmpty())
        return false;
    groupBands(chart, groups);
    return true;
}

void shareHeights(const BaseGrph& chart, GraphSettings& graph)
{
    const bool banded = !graph.naAxesPerBand.IsEmpty();
    const int count = banded ? groupCount(chart) : axisCount(chart);
    const NCUIntArray& inView = banded ? chart.m_naBands : chart.m_naGraphedAxes;
    repairShares(graph.faAxisHeights, count);
    graph.faActiveAxisHeights.RemoveAll();

    const int zoomedShares = showsZoomedAxes(chart) ? chart.m_faViewAxisShares.GetSize() : 0;
    if (zoomedShares > 0 && zoomedShares == inView.GetSize()) {
        graph.faActiveAxisHeights = chart.m_faViewAxisShares;
        return;
    }
    float sum = 0;
    for (const int i : inView)
        sum += graph.faAxisHeights.GetAtSafe(i);
    // Shares in view are stretched to fill the height: of 0.5, 0.3 and 0.2 without the last, 0.625
    // and 0.375 remain. With all in view they stay as the host set them, even if their sum is
    // 0.995.
    for (const int i : inView)
        graph.faActiveAxisHeights.Add(
            graph.faAxisHeights.GetAtSafe(i) / (inView.GetSize() == count ? 1 : sum));
}
