#include "xy/core/PlottingMethods.h"
#include "xy/view/Customs.h"
#include "xy/view/ZoomedRanges.h"

#include <algorithm>
#include <cstddef>

namespace {

int axisCount(const BaseGrph& c)
{
    return std::min(c.naSubsetsPerAxis.GetSize(), MAX_AXES);
}

int bandCount(const BaseGrph& c)
{
    return std::min(c.naAxesPerBand.GetSize(), MAX_AXES);
}

/// The subsets in view that belong to the axis, in drawing order.
NCUIntArray subsetsInView(const BaseGrph& c, AxisNumber axis)
{
    NCUIntArray subsets;
    for (const int subset : c.visibleSubsets)
        if (c.subsetRuns[axis].holds(subset))
            subsets.Add(subset);
    orderForDrawing(c, subsets);
    return subsets;
}

/// A saved state may name axes that do not exist, or one twice.
void repairViewAxes(BaseGrph& c)
{
    NCUIntArray axes;
    for (const int a : c.m_naViewAxes)
        if (a >= 0 && a < axisCount(c) && !axes.Contains(a))
            axes.Add(a);
    bool valid = axes.GetSize() == c.m_naViewAxes.GetSize();
    for (const float share : c.m_faViewAxisShares)
        valid = valid && share >= 0 && share <= 1.01f;
    c.m_naViewAxes = axes;
    if (!valid)
        c.m_faViewAxisShares.RemoveAll();
}

/// A zoom along x shows every y axis whole.
void viewWholeYAxes(BaseGrph& c)
{
    c.m_naViewAxes.RemoveAll();
    c.m_faViewAxisShares.RemoveAll();
    float sum = 0;
    for (int i = 0; i < axisCount(c); ++i) {
        const AxisNumber a{i};
        if (subsetsInView(c, a).IsEmpty())
            continue;
        AxisSettings& zoom = c.yZoomAt(AxisPosition{c.m_naViewAxes.GetSize()});
        const AxisRange left = wholeYRange(c, a, AxisSide::First);
        const AxisRange right = wholeYRange(c, a, AxisSide::Second);
        zoom.dYZoomMin = left.dMin;
        zoom.dYZoomMax = left.dMax;
        zoom.dRightYZoomMin = right.dMin;
        zoom.dRightYZoomMax = right.dMax;
        c.m_naViewAxes.Add(i);
        sum += c.faAxisHeights.GetAtSafe(i);
    }
    if (sum > 0 && c.naAxesPerBand.IsEmpty())
        for (const int a : c.m_naViewAxes)
            c.m_faViewAxisShares.Add(c.faAxisHeights.GetAtSafe(a) / sum);
}

void graph(BaseGrph& c, AxisNumber axis)
{
    NCUIntArray subsets = subsetsInView(c, axis);
    if (subsets.IsEmpty())
        return;
    c.m_naVisibleSubsetsOfAxis[AxisPosition{c.m_naGraphedAxes.GetSize()}] = std::move(subsets);
    c.m_naGraphedAxes.Add(static_cast<int>(axis));
}

void groupBands(BaseGrph& c)
{
    for (int b = 0; b < bandCount(c); ++b) {
        NCUIntArray axes;
        for (const int a : c.m_naGraphedAxes)
            if (c.m_naAxesOfBand[static_cast<std::size_t>(b)].Contains(a))
                axes.Add(a);
        if (axes.IsEmpty())
            continue;
        c.m_naBandAxes[static_cast<std::size_t>(c.m_naBands.GetSize())] = axes;
        c.m_naBands.Add(b);
    }
}

bool isZoomedView(const BaseGrph& c)
{
    return c.nZoomed && c.nZoomReportMode == 0 && !c.m_naViewAxes.IsEmpty();
}

/// Shares of another number of bands, that do not fill the height, or that leave an axis without a readable
/// part of it, are made equal.
void repairShares(NCFloatArray& shares, int count)
{
    float sum = 0;
    bool valid = shares.GetSize() == count;
    for (const float share : shares) {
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

bool chooseAxesInView(BaseGrph& c)
{
    for (NCUIntArray& subsets : c.m_naVisibleSubsetsOfAxis)
        subsets.RemoveAll();
    for (NCUIntArray& axes : c.m_naBandAxes)
        axes.RemoveAll();
    c.m_naGraphedAxes.RemoveAll();
    c.m_naBands.RemoveAll();
    if (c.naAxesPerBand.GetSize() == 1 && (c.naAxesPerBand[0] == 0 || c.naAxesPerBand[0] == 1))
        c.naAxesPerBand.RemoveAll();

    repairViewAxes(c);
    if (!c.nZoomed)
        c.m_faViewAxisShares.RemoveAll();
    else if (c.nZoomDirections == 1)
        viewWholeYAxes(c);
    else if (axisCount(c) == 1)
        c.m_naViewAxes = {0};

    if (isZoomedView(c)) {
        const NCUIntArray axes = c.m_naViewAxes;
        for (const int a : axes)
            graph(c, AxisNumber{a});
        if (c.m_naGraphedAxes.IsEmpty())
            return false;
    } else {
        for (int a = 0; a < axisCount(c); ++a)
            graph(c, AxisNumber{a});
    }
    groupBands(c);
    return true;
}

void shareHeights(BaseGrph& c)
{
    const bool banded = !c.naAxesPerBand.IsEmpty();
    const int count = banded ? bandCount(c) : axisCount(c);
    const NCUIntArray& inView = banded ? c.m_naBands : c.m_naGraphedAxes;
    repairShares(c.faAxisHeights, count);
    c.faActiveAxisHeights.RemoveAll();

    const int zoomedShares = isZoomedView(c) ? c.m_faViewAxisShares.GetSize() : 0;
    if (zoomedShares > 0 && zoomedShares == inView.GetSize()) {
        c.faActiveAxisHeights = c.m_faViewAxisShares;
        return;
    }
    float sum = 0;
    for (const int i : inView)
        sum += c.faAxisHeights.GetAtSafe(i);
    for (const int i : inView)
        c.faActiveAxisHeights.Add(c.faAxisHeights.GetAtSafe(i) / (inView.GetSize() == count ? 1 : sum));
}
