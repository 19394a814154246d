#pragma once

#include "interface/properties/Fields.h"

#include <algorithm>

// What there is to some properties beyond storing them.

namespace properties {

// Integers
template <int Least, int Most>
bool holdWithin(RBaseEnt&, int& field, int value)
{
    field = std::clamp(value, Least, Most);
    return true;
}
/// A value outside changes nothing and is no failure.
template <int Least, int Most>
bool ignoreOutside(RBaseEnt&, int& field, int value)
{
    if (value >= Least && value <= Most)
        field = value;
    return true;
}
template <int Least, int Most>
bool smithChartOutside(RBaseEnt&, int& field, int value)
{
    field = value >= Least && value <= Most ? value : 1;
    return true;
}
bool atLeastOneThenPresize(RBaseEnt& chart, int& field, int value);
bool atMostMaxPrecision(RBaseEnt& chart, int& field, int value);
bool allPointsUnlessFewer(RBaseEnt& chart, int& field, int value);
/// A category graph whose stacked methods are locked draws lines instead.
bool refuseLockedStacking(RBaseEnt& chart, int& field, int value);
bool applyQuickStyle(RBaseEnt& chart, int& field, int value);
bool restartPointScrolling(RBaseEnt& chart, int& field, int value);
/// In the modes that follow the mouse a coordinate, else the subset that the next movement starts from.
bool moveCursorToSubset(RBaseEnt& chart, int& field, int value);
/// The data move between the arrays of floats and doubles, each in its own size.
template <DataOf Data>
bool changePrecision(RBaseEnt& chart, int& field, int value);
/// The exponent in force: a host's own is kept apart from what the chart chooses.
bool writeExponent(RBaseEnt& chart, int& field, int value);
/// Refuses a point whose value is missing.
bool moveCursorToPoint(RBaseEnt& chart, int& field, int value);

// After any other type, and after integers without a rule of their own
void forgetSavedLegendStyles(RBaseEnt& chart);
void forgetDeskBitmap(RBaseEnt& chart);
void forgetGraphBitmap(RBaseEnt& chart);
void forgetTableBitmap(RBaseEnt& chart);
void useAsXFillValue(RBaseEnt& chart);
void useAsYFillValue(RBaseEnt& chart);
void useAsZFillValue(RBaseEnt& chart);
/// Texts in records come from hosts and need not end.
void endTexts(RBaseEnt& chart);
/// Hosts read what they have written until the next reinitialisation.
void askForDates(RBaseEnt& chart);
/// Dates that the chart has worked out begin at a new day.
void startDatesAnew(RBaseEnt& chart);
void takeSubsetCount(RBaseEnt& chart);
/// Records of settings may repeat a count that the host has only read.
void takeRecordedCount(RBaseEnt& chart, int before);
/// At once, since the chart may be stored before it is drawn again.
void forgetOutdatedStatistics(RBaseEnt& chart);
void takePointLabels(RBaseEnt& chart);
// What a host has written stays, also when the statistics go for which the chart had changed it.
template <auto Setting>
void keep(RBaseEnt& chart)
{
    if (isXYKind(chart.nObjectType))
        (static_cast<BaseGrph&>(chart).statistics.*Setting).reset();
}
template <auto Setting>
void keepOnFirstAxis(RBaseEnt& chart)
{
    if (workingAxis(chart) == FIRST_AXIS)
        keep<Setting>(chart);
}
/// Appended y values of a category graph show at once.
void redrawAppended(RBaseEnt& chart);

/// Cells 32000 to 32002 of a 3-D graph's subset colors are its own three colors.
int* surfaceColor(RBaseEnt& chart, int index);

} // namespace properties
