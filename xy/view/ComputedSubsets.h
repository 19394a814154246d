#pragma once

#include "xy/core/BaseGrph.h"

// Which subsets a chart has appended to those of its host, and what goes with them.

/// Codes of statistics: those from here on go to the right axis, all others are for comparison.
constexpr int FIRST_ACCUMULATED = 90;

bool isComputed(const SubsetGroups& groups, int subset);
/// A statistic that is for comparison, wherever the subsets on the right axis stand.
bool isComputedComparison(const SubsetGroups& groups, int subset);
/// How many of so many subsets are the host's: those before the statistics.
int hostSubsets(const NCUIntArray& codes, int subsets);

/// Remembers the settings that statistics are about to change.
void keepSettings(AppendedStatistics& before, EntitySettings& common, AxisSettings& firstAxis);
/// A host that begins anew, with its own subsets only, has lost the statistics of the data before.
void forgetStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
    AxisSettings& firstAxis, SubsetGroups& groups);
/// Takes over which subsets of a stored chart are statistics. Its settings may have come in alone: they count
/// some that the data here lack, until forgetStatistics looks at both.
void adoptStatistics(const BaseGrph& chart, const NCUIntArray& codes, const EntitySettings& common,
    const AxisSettings& firstAxis, SubsetGroups& groups);

/// Each axis has the subsets that follow those of the one before. The last that the host has handed in are on
/// its right side, and those before them for comparison.
void groupSubsets(const BaseGrph& chart, SubsetGroups& groups);
