/*
 * Adds up the values of stacked subsets point by point, to find how far the stacks reach and what
 * each point totals. StackedSums first lets findStackedAxis() name the axis, then sorts its
 * stacked subsets by side. It works through the points in blocks, and each block feeds the
 * extremes of both sides and the totals of its points. shareOfStack() divides by the totals that
 * the chart holds, so percentages are 0 until those are filled.
 */
#include "xy/scaling/StackedSums.h"

#include "xy/core/DataMatrix.h"
#include "xy/plot/PlottingMethods.h"

#include <algorithm>
#include <array>

namespace {

/// Points whose sums are formed together, so that they stay in the processor's cache.
constexpr int POINTS_AT_ONCE = 2048;

// Positive and negative values are summed apart, since they grow away from zero in opposite
// directions: 5, -3 and 4 give 9 above and -3 below, not 6.
struct PointSums {
    std::array<double, POINTS_AT_ONCE> above{};
    std::array<double, POINTS_AT_ONCE> below{};

    template <class Value>
    void add(const DataRow<Value>& row, const DataMatrix& data, int first)
    {
        // The last block is usually shorter; its remaining slots stay 0.
        const int count = std::min(row.count - first, POINTS_AT_ONCE);
        for (int i = 0; i < count; ++i) {
            // A missing value adds nothing, so the other subsets still stack at that point.
            const double value = data.isMissingY(row[first + i]) ? 0 : row[first + i];
            above[static_cast<std::size_t>(i)] += value > 0 ? value : 0;
            below[static_cast<std::size_t>(i)] += value < 0 ? value : 0;
        }
    }
    void add(const PointSums& other)
    {
        for (std::size_t i = 0; i < above.size(); ++i) {
            above[i] += other.above[i];
            below[i] += other.below[i];
        }
    }
    Extremes extremesOf(int count) const
    {
        // Looks at the filled slots alone. The count must be at least 1, because the iterator
        // found is read at once.
        return {*std::min_element(below.begin(), below.begin() + count),
            *std::max_element(above.begin(), above.begin() + count)};
    }
};

} // namespace

bool findStackedAxis(const BaseGrph& c, AxisNumber& axis)
{
    if (!c.m_bPointXAxis || c.nStackedMethodsLocked)
        return false;
    if (!c.naSubsetPlottingMethods.IsEmpty()) {
        // The axis is overwritten on the way to a match, so after a false result it means nothing
        // to the caller.
        for (int s = 0; s < c.nSubsets; ++s) {
            const SubsetPlace place = c.placeOf(s);
            axis = place.axis;
            if (place.standing == Standing::InStack)
                return true;
        }
        return false;
    }
    for (int a = 0; a < std::min(c.naSubsetsPerAxis.GetSize(), MAX_AXES); ++a) {
        axis = AxisNumber{a};
        // The settings in force may not have been chosen yet.
        const AxisSettings& settings = c.axes[axis];
        const int method = c.nUserSetActive ? settings.nUserPlottingMethod : settings.nPlottingMethod;
        if (plottingMethod(c, method).isStacked())
            return true;
    }
    return false;
}

bool hasNegativeInStacks(const BaseGrph& c, AxisNumber axis, int subset)
{
    const DataMatrix data(c);
    const auto isNegative = [&](double value) { return value < 0 && !data.isMissingY(value); };
    for (int s = c.subsetRuns[axis].first; s < c.subsetRuns[axis].end; ++s) {
        // The default subset of -1 equals no index, which leaves only the subsets that are
        // stacked.
        const bool counts = s == subset || c.placeOf(s).standing == Standing::InStack;
        for (int p = 0; counts && p < data.points; ++p)
            if (isNegative(data.y(s, p)))
                return true;
    }
    return false;
}

bool showsShares(const BaseGrph& c, int subset)
{
    const SubsetPlace place = c.placeOf(subset);
    // A negative method means that the subset has none of its own and follows its axis.
    const int method = place.method < 0 ? c.m_nAxisMethod[place.axis] : place.method;
    return c.m_nStackedPercent && place.axis == c.m_nCurrentAxis && place.standing == Standing::InStack &&
           plottingMethod(c, method).stacking == Stacking::Percent;
}

double shareOfStack(const BaseGrph& c, int point, double value)
{
    const auto p = static_cast<std::size_t>(point);
    // A point without a total, or with a total of 0, gets 0 percent instead of a division by zero.
    // Since totals add magnitudes, 3 and -1 total 4, and -1 is -25 percent.
    const double total = p < c.m_pStackedTotals.size() ? c.m_pStackedTotals[p] : 0;
    return total == 0 ? 0 : value / total * 100;
}

StackedSums::StackedSums(const BaseGrph& c, std::vector<double>& totals)
{
    if (!findStackedAxis(c, axis)) {
        // The search may have left another axis here.
        axis = FIRST_AXIS;
        totals.clear();
        return;
    }
    std::array<std::vector<int>, 2> subsets;
    bool areAreas = false;
    for (int s = c.subsetRuns[axis].first; s < c.subsetRuns[axis].end; ++s) {
        const SubsetPlace place = c.placeOf(s);
        if (place.standing != Standing::InStack)
            continue;
        // The side serves as the index: 0 is left, 1 is right.
        subsets[place.rightY].push_back(s);
        areAreas = areAreas || plottingMethod(c, place.method).room == EndRoom::Areas;
    }
    const DataMatrix data(c);
    totals.resize(static_cast<std::size_t>(c.nPoints));
    for (int first = 0; first < c.nPoints; first += POINTS_AT_ONCE) {
        const int count = std::min(c.nPoints - first, POINTS_AT_ONCE);
        const auto sumsOf = [&](const std::vector<int>& side) {
            PointSums sums;
            for (const int s : side)
                data.storedY.withRow(s, [&](const auto& row) { sums.add(row, data, first); });
            return sums;
        };
        PointSums all = sumsOf(subsets[0]);
        if (!subsets[1].empty()) {
            const PointSums right = sumsOf(subsets[1]);
            // With subsets on the right, each side first takes its own extremes; this must come
            // before the right sums are added to the left ones.
            sides[0].take(all.extremesOf(count));
            sides[1].take(right.extremesOf(count));
            all.add(right);
        }
        Extremes together;
        for (std::size_t i = 0; i < static_cast<std::size_t>(count); ++i) {
            together.take(Extremes{all.below[i], all.above[i]});
            // The lower sum is never positive, so subtracting it adds its magnitude: 9 and -3 give
            // 12.
            totals[static_cast<std::size_t>(first) + i] = all.above[i] - all.below[i];
        }
        // With 5 on the left and 4 on the right, separate stacks reach 5 and 4, but areas need
        // room for 9 on both axes.
        if (subsets[1].empty())
            sides[0].take(together);
        else if (areAreas && !subsets[0].empty()) // those of both sides stand on each other
            for (Extremes& side : sides)
                side.take(together);
    }
}
