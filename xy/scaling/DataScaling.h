#pragma once

#include "xy/scaling/AxisControls.h"

// Charts may keep their data in thousands or millions, a power of ten for each axis. Missing values stay as
// they are.

/// Divides the stored values of an axis by a further power of ten.
void divideData(BaseGrph& chart, const ControlledAxis& axis, int power);
/// The stored x or y values take their own size again.
void restoreData(BaseGrph& chart, bool x);
/// A host has handed in all x or y values, which have their own size.
void forgetDataPowers(BaseGrph& chart, bool x);
/// Some stored x or y values were divided.
bool hasDataPowers(const BaseGrph& chart, bool x);
/// The power that the stored x or y values of a subset were divided by.
int dataPowerOf(const BaseGrph& chart, bool x, int subset);
