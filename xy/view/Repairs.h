#pragma once

#include "xy/core/BaseGrph.h"

// Hosts and files may bring any settings. These steps change those that the data, or each other, do not
// allow.

/// Settings whose values have bounds of their own.
void repairSettings(GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes);
/// Numbers of subsets on axes and sides that are more than there are, and what depends on them.
void repairGroups(
    const BaseGrph& chart, GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes);

/// Methods, counts and lists that the data do not allow, in the copies of host and user.
void repairCustomSettings(
    const BaseGrph& chart, GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes);
