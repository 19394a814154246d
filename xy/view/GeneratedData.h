#pragma once

#include "xy/core/BaseGrph.h"

// Data that a chart works out by itself. They go into the arrays of the host, who reads them there.

/// The x values of a category graph that shows dates but got none from the host.
void generateDates(GraphSettings& graph, EntitySettings& common, XValues& x);
/// The rule in the settings, if the stored dates follow it.
std::optional<DateRule> dateRuleOf(const BaseGrph& chart);
/// Dates of a saved state that follow the rule in its settings go on with it when there are more points, and
/// follow another one that the host sets from then on.
void recognizeDates(const BaseGrph& chart, XValues& x);
/// Works out dates with minutes again: floats keep the dates of our time only to some six minutes. The host's
/// values stay as they are.
void refineDates(const BaseGrph& chart, XValues& x);

/// Appends the statistics that the host asked for, as comparison subsets of the first axis. Accumulated ones
/// go to its right y axis, and the points are sorted for them.
void appendStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
    AxisSettings& firstAxis, SubsetGroups& groups);
/// Works them out again, from the values that are there now.
void renewStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common);
