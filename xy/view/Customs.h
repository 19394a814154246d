#pragma once

class BaseGrph;
struct SubsetGroups;

// The steps of BaseGrph::ReinitializeCustoms that have a subject of their own.

/// Fills the x values of a category graph that shows dates but got none from the host.
void generateDates(BaseGrph& chart);
/// Works out dates with minutes again: floats keep the dates of our time only to some six minutes.
void refineDates(BaseGrph& chart);

/// Sets the scroll bars for subsets, points and zoomed axes, and what scrolls with them.
void setUpScrolling(BaseGrph& chart);

/// The rows of a data table: the subsets in view, or all.
void listTableSubsets(const BaseGrph& chart, SubsetGroups& groups);

/// Chooses the axes in view with their subsets, and groups them into bands. False when a zoom shows no axis
/// that has subsets in view.
bool chooseAxesInView(BaseGrph& chart);

/// Gives each axis or band in view its share of the height.
void shareHeights(BaseGrph& chart);

/// Stores what is in force, and how much of the data is shown at a time, in the copy that users customize.
void storeCustomSettings(BaseGrph& chart);
