#pragma once

#include "xy/core/BaseGrph.h"

// What is in view. While subsets or points scroll, the scroll bars of the chart's window say where.

/// Lists the subsets in view, and the rows of a data table.
void listSubsets(const BaseGrph& chart, ScrollState& scrolling, SubsetGroups& groups);
void listPoints(const BaseGrph& chart, ScrollState& scrolling, SubsetGroups& groups);
