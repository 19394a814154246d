#pragma once

#include "interface/properties/Property.h"

// Charts may keep their data in thousands or millions, while hosts write values in their own size. Called
// after the write; arrays of other things than data, and those not in use, stay as they are.

namespace properties {

/// The subsets that hosts hand in points for. Statistics stand behind them.
int subsetsOfHost(RBaseEnt& chart);
/// All values are new.
void takeNewData(RBaseEnt& chart, const Property& property);
/// Cells of the array are new.
void takeNewCells(RBaseEnt& chart, const Property& property, int first, int count);
/// Each subset has new points, the last ones or the first.
void takeNewPoints(RBaseEnt& chart, const Property& property, int count, bool atEnd);

} // namespace properties
