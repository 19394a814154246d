/*
 * Keeps statistics apart from the subsets of the host and takes them away once the host's data
 * make them outdated. A code other than 0 in statisticCodes marks a subset as computed.
 * keepSettings saves what statistics change before they are appended, adoptStatistics works out
 * the same for a stored chart, and forgetStatistics puts it back. groupSubsets then turns codes
 * and counts per axis into the role of each subset.
 */
#include "xy/view/ComputedSubsets.h"

#include <algorithm>
#include <cstdint>
#include <utility>

namespace {

/// Calls `visit` with each setting that statistics change, and with the place for what it was before.
template <class Visitor>
void visitChanged(AppendedStatistics& before, EntitySettings& common, AxisSettings& firstAxis, Visitor visit)
{
    // Saving and restoring both run through this list, so a setting added here is covered in both
    // directions.
    visit(before.subsetLabels, common.szaSubsetLabels);
    visit(before.pointLabels, common.szaPointLabels);
    visit(before.comparisonSubsets, firstAxis.nComparisonSubsets);
    visit(before.rightYSubsets, firstAxis.nRightYSubsets);
    visit(before.rightYLimits, firstAxis.nRightYManualLimits);
    visit(before.rightYMin, firstAxis.dRightYManualMin);
    visit(before.rightYMax, firstAxis.dRightYManualMax);
    visit(before.rightYTitle, firstAxis.szRightYAxisTitle);
}

/// Statistics among so many subsets, by the settings that count them.
struct ComputedCounts {
    // Codes past the number of subsets are not counted. Codes 0, 0, 51, 90 with four subsets give
    // one comparison and one on the right axis, with three subsets only the comparison.
    ComputedCounts(const NCUIntArray& codes, int subsets)
    {
        for (int s = 0; s < std::min(codes.GetSize(), subsets); ++s)
            if (codes[s] != 0)
                ++(codes[s] < FIRST_ACCUMULATED ? comparisons : rightY);
    }
    int comparisons = 0;
    int rightY = 0;
};

int countOfValues(const BaseGrph& chart)
{
    return chart.nYDataDouble ? chart.daYData.GetSize() : chart.faYData.GetSize();
}

/// Charts with statistics have all subsets on one axis.
void setSubsetCount(int subsets, GraphSettings& graph, EntitySettings& common)
{
    // The axis changes by the difference to the old count, so common.nSubsets must be overwritten
    // last: going from 5 to 3 takes 2 from the axis.
    if (graph.naSubsetsPerAxis.GetSize() == 1)
        graph.naSubsetsPerAxis[0] += subsets - common.nSubsets;
    common.nSubsets = subsets;
}

/// Settings that came in alone count the statistics of other data in place of those that are here.
void countOwnStatistics(
    GraphSettings& graph, EntitySettings& common, AxisSettings& firstAxis, SubsetGroups& groups)
{
    AppendedStatistics& appended = groups.statistics;
    // Taken out here, so that the correction happens once for each time that settings come in
    // alone.
    const auto own = std::exchange(appended.ownData, {});
    if (!own || groups.statisticCodes.IsEmpty())
        return;
    // The limits come from the codes that arrived with the settings, so this has to precede their
    // replacement below. With 3 host subsets among 5, a count of 4 is kept, while 2 becomes 3 and
    // 7 becomes 5.
    if (!appended.hasNewCount)
        setSubsetCount(
            std::clamp(own->subsets, hostSubsets(groups.statisticCodes, common.nSubsets), common.nSubsets),
            graph, common);
    groups.statisticCodes = own->codes;
    const ComputedCounts here(own->codes, common.nSubsets);
    // The kept number is without statistics, so those of the data here are added: 1 kept and 2
    // computed make 3.
    if (appended.comparisonSubsets)
        firstAxis.nComparisonSubsets = *appended.comparisonSubsets + here.comparisons;
    if (appended.rightYSubsets)
        firstAxis.nRightYSubsets = *appended.rightYSubsets + here.rightY;
    appended.subsets = here.comparisons + here.rightY > 0 ? common.nSubsets : 0;
}

} // namespace

bool isComputed(const SubsetGroups& groups, int subset)
{
    return groups.statisticCodes.GetAtSafe(subset) != 0;
}

bool isComputedComparison(const SubsetGroups& groups, int subset)
{
    return isComputed(groups, subset) && groups.statisticCodes[subset] < FIRST_ACCUMULATED;
}

int hostSubsets(const NCUIntArray& codes, int subsets)
{
    // Stops at the last subset of the host, so only statistics at the very end are taken off:
    // codes 0, 51, 0, 90 leave 3 of 4.
    while (subsets > 0 && codes.GetAtSafe(subsets - 1) != 0)
        --subsets;
    return subsets;
}

void keepSettings(AppendedStatistics& before, EntitySettings& common, AxisSettings& firstAxis)
{
    visitChanged(before, common, firstAxis, [](auto& kept, const auto& setting) { kept = setting; });
}

void forgetStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
    AxisSettings& firstAxis, SubsetGroups& groups)
{
    AppendedStatistics& appended = groups.statistics;
    // Hosts that set cell by cell come here with each of them.
    if (appended.subsets == 0 && !appended.ownData)
        return;
    countOwnStatistics(graph, common, firstAxis, groups);
    const bool isOutdated =
        appended.hasNewData && (appended.hasNewCount || !chart.naAutoStatSubsets.IsEmpty());
    // Fewer subsets than there were with the statistics mean that some of these are gone, so the
    // rest is cleared even without new data.
    if (appended.subsets == 0 || (!isOutdated && chart.nSubsets >= appended.subsets))
        return;
    const int own = hostSubsets(groups.statisticCodes, chart.nSubsets);
    const int given = countOfValues(chart);
    // A count that was set again to the same number is ambiguous, and the number of values
    // decides. With 3 host subsets of 4 points and a count of 5, 20 values make all 5 the host's,
    // whereas 12 bring the count back to 3.
    const bool isCountOfHost =
        appended.hasNewCount || (appended.hasSameCount && given > std::int64_t{own} * chart.nPoints);
    if (!isCountOfHost)
        setSubsetCount(own, graph, common);
    // Settings that were not kept stay as they are. After adoptStatistics alone these are the
    // limits and the title of the right axis, whose earlier values are not known.
    visitChanged(appended, common, firstAxis, [](const auto& kept, auto& setting) {
        if (kept)
            setting = *kept;
    });
    appended = {};
    groups.statisticCodes.RemoveAll();
}

void adoptStatistics(const BaseGrph& chart, const NCUIntArray& codes, const EntitySettings& common,
    const AxisSettings& firstAxis, SubsetGroups& groups)
{
    AppendedStatistics& appended = groups.statistics;
    groups.statisticCodes = codes;
    if (codes.IsEmpty())
        return;
    const ComputedCounts counted(codes, common.nSubsets);
    appended.subsets = common.nSubsets;
    // Statistics are taken out of the stored count: 3 comparisons with 2 computed among them leave
    // 1 to go back to.
    appended.comparisonSubsets = firstAxis.nComparisonSubsets - counted.comparisons;
    appended.rightYSubsets = firstAxis.nRightYSubsets - counted.rightY;
    const auto data = appended.ownData.value_or(AppendedStatistics::OwnData{common.nSubsets, codes});
    const int own = hostSubsets(data.codes, data.subsets);
    // Values that end before the statistics were handed in since the last picture.
    appended.hasNewData = own < data.subsets && countOfValues(chart) <= std::int64_t{own} * common.nPoints;
    appended.subsetLabels = common.szaSubsetLabels;
    // Names of statistics are cut off, or they would come back as names of host subsets.
    appended.subsetLabels->SetSize(std::min(common.szaSubsetLabels.GetSize(), own));
}

void groupSubsets(const BaseGrph& chart, SubsetGroups& groups)
{
    const int subsets = std::max(chart.nSubsets, 0);
    groups.subsetRoles.assign(static_cast<std::size_t>(subsets), SubsetRole::Plain);
    // Goes backwards from the end of the run and lowers the caller's count, so what one call
    // leaves over is there for the next.
    const auto give = [&](SubsetRole role, int& count, const SubsetRun& run, bool toComputed) {
        for (int s = run.end - 1; s >= run.first && count > 0; --s)
            if (isComputedComparison(groups, s) == toComputed && groups.roleOf(s) == SubsetRole::Plain) {
                groups.subsetRoles[static_cast<std::size_t>(s)] = role;
                --count;
            }
    };
    int first = 0;
    for (int i = 0; i < MAX_AXES; ++i) {
        // Counts that exceed the subsets are cut: 3 and 4 with 5 subsets give the runs 0 to 2 and
        // 3 to 4, and later axes get empty ones.
        const int count = std::clamp(chart.naSubsetsPerAxis.GetAtSafe(i), 0, subsets - first);
        const SubsetRun run{first, first + count};
        int comparisons = chart.axes[AxisNumber{i}].nComparisonSubsets;
        int rightY = chart.axes[AxisNumber{i}].nRightYSubsets;
        // Computed comparisons go first so that they cannot take a place on the right axis. Of
        // five subsets with the last computed, 2 comparisons and 1 on the right, subset 4 is a
        // comparison, 3 goes right, 2 is the other comparison, and 0 and 1 stay plain.
        give(SubsetRole::Comparison, comparisons, run, true);
        give(SubsetRole::RightY, rightY, run, false);
        give(SubsetRole::Comparison, comparisons, run, false);
        groups.subsetRuns[AxisNumber{i}] = run;
        first = run.end;
    }
}
