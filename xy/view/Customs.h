#pragma once

#include "xy/core/BaseGrph.h"

// Settings that host and user choose separately. Drawing reads the copy in force.

/// Puts the copy that is active in force.
void putInForce(const BaseGrph& chart, SettingsInForce& common, XYSettingsInForce& inForce);
/// Stores what is in force, and how much of the data is shown at a time, in the copy that users customize.
void storeInForce(
    const BaseGrph& chart, GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes);

/// The subsets that the active copy chooses; none: all are shown. While subsets scroll, these stay in view.
const NCUIntArray& chosenSubsets(const BaseGrph& chart);
/// The points that it chooses while it shows points by choice; none: all are shown.
const NCUIntArray& chosenPoints(const BaseGrph& chart);
