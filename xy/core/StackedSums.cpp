/*
 * Adds up, point by point, the subsets stacked on one axis. That axis is found first, from the
 * subsets' own methods if there are any, otherwise from the axis methods. One pass over the stored
 * rows then fills separate positive and negative sums, which yield the range and the totals.
 */
#include "xy/core/StackedSums.h"

#include "xy/core/DataMatrix.h"

#include <algorithm>

namespace {

int methodOf(const BaseGrph& c, AxisNumber axis)
{
    // Asked before the settings in force are chosen.
    return c.nUserSetActive ? c.axes[axis].nUserPlottingMethod : c.axes[axis].nPlottingMethod;
}

AxisNumber findStackedAxis(const BaseGrph& c)
{
    if (!c.naSubsetPlottingMethods.IsEmpty()) {
        for (int s = 0; s < c.nSubsets; ++s)
            if (const SubsetPlace place = c.placeOf(s); isStackedMethod(place.method))
                return place.axis;
    } else {
        for (int a = 0; a < c.naSubsetsPerAxis.GetSize(); ++a)
            if (isStackedMethod(methodOf(c, AxisNumber{a})))
                return AxisNumber{a};
    }
    return FIRST_AXIS;
}

} // namespace

StackedSums::StackedSums(const BaseGrph& c) : axis(findStackedAxis(c))
{
    const bool horizontal = methodOf(c, axis) >= DVGPM_HORZBARSTACKED;
    // Returning here leaves the range at 0 and the totals empty, though the axis is already set.
    // The lock does not stop horizontal stacked methods.
    if (!c.m_bPointXAxis || (c.nStackedMethodsLocked && !(horizontal && isStackedMethod(methodOf(c, axis)))))
        return;
    const DataMatrix data(c);
    const auto points = static_cast<std::size_t>(c.nPoints);
    std::vector<double> above(points);
    std::vector<double> below(points);
    const SubsetRun& run = c.subsetRuns[axis];
    for (int s = run.first; s < run.comparison; ++s) {
        // Subsets with other methods can share the axis and must not raise its stacks.
        if (!c.naSubsetPlottingMethods.IsEmpty() && !isStackedMethod(c.placeOf(s).method))
            continue;
        data.storedY.withRow(s, [&](const auto& row) {
            for (int p = 0; p < row.count; ++p) {
                const double value = data.isMissingY(row[p]) ? 0 : row[p];
                above[static_cast<std::size_t>(p)] += value > 0 ? value : 0;
                below[static_cast<std::size_t>(p)] += value < 0 ? value : 0;
            }
        });
    }
    max = *std::max_element(above.begin(), above.end());
    min = *std::min_element(below.begin(), below.end());
    totals.resize(points);
    // The lower sum is at most 0, so subtracting it adds magnitudes: 3, -2 and 4 give 7 and -2,
    // total 9.
    for (std::size_t p = 0; p < points; ++p)
        totals[p] = above[p] - below[p];
}
