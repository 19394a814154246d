#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

// How readouts write the values of the axes: in the chart's number format and with the sign of the labels.

/// Labels of a linear axis may leave out a power of ten.
enum class Units { OfLabels, OfHost };
std::string xValueText(const BaseGrph& chart, AxisSide side, double value, Units units = Units::OfLabels);
std::string yValueText(
    const BaseGrph& chart, AxisNumber axis, AxisSide side, double value, Units units = Units::OfLabels);
/// What stored values are multiplied with to read so.
double yFactor(const BaseGrph& chart, AxisNumber axis, AxisSide side, Units units = Units::OfLabels);
/// For an axis with such an exponent
double unitFactor(const RBaseEnt& chart, int exponent, Units units);

/// What labels leave out of the host's values. Beside data that were divided the rest of an exponent tells
/// the host's own unit.
int powerLeftOut(const RBaseEnt& chart, int exponent, const ExponentParts& parts);
/// Without decimals too little would be left of millions in the units of their labels: 1 for 1,200,000.
bool areWrittenWhole(const RBaseEnt& chart, int powerLeftOut);
/// The same for the values of a linear axis.
bool areXWrittenWhole(const BaseGrph& chart, AxisSide side);
bool areYWrittenWhole(const BaseGrph& chart, AxisNumber axis, AxisSide side);

/// Numbers that belong to no axis.
std::string plainValueText(const BaseGrph& chart, double value);

/// Date and time in the order of the user's region.
std::string dateTimeText(const BaseGrph& chart, const DVDATE& date);
/// The same for a serial date of an x axis.
std::string dateTimeText(const BaseGrph& chart, double serial);

/// What a readout shows: the x value, the y value or both, as the host chose.
std::string chosenValueText(const BaseGrph& chart, const std::string& x, const std::string& y);
/// The values of a data point.
std::string cellValueText(const BaseGrph& chart, int subset, int point, Units units);
/// Points of a category graph are numbers, or the dates that the host gave them.
std::string pointText(const BaseGrph& chart, int point);
/// What a point is called beside its horizontal bars: the label that the host gave it, else its date, without
/// the time at midnight.
std::string rowName(const BaseGrph& chart, int point);
