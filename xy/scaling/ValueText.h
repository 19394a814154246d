#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

// How readouts write the values of the axes: in the chart's number format, with the sign and the power of ten
// that the labels show.

std::string xValueText(const BaseGrph& chart, AxisSide side, double value);
std::string yValueText(const BaseGrph& chart, AxisNumber axis, AxisSide side, double value);
/// Numbers that belong to no axis.
std::string plainValueText(const BaseGrph& chart, double value);

/// Date and time in the order of the user's region.
std::string dateTimeText(const BaseGrph& chart, const DVDATE& date);
/// The same for a serial date of an x axis.
std::string dateTimeText(const BaseGrph& chart, double serial);

/// What a readout shows: the x value, the y value or both, as the host chose.
std::string chosenValueText(const BaseGrph& chart, const std::string& x, const std::string& y);
/// The values of a data point.
std::string cellValueText(const BaseGrph& chart, int subset, int point);
/// Points of a category graph are numbers, or the dates that the host gave them.
std::string pointText(const BaseGrph& chart, int point);
