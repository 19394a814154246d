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
/// Whether millions lose their last digits where such a power is left out: without decimals.
bool cutsMillions(const RBaseEnt& chart, int powerLeftOut);
/// A value as text exports have it, which tell no unit: so millions that were divided by a power are whole.
double exportedNumber(const RBaseEnt& chart, double value, int power);

/// How the labels of an axis write its values.
struct LabelUnits {
    int exponent = 0;
    ExponentParts parts;
    /// The largest value in view, as it is stored and whatever its sign
    double largest = 0;
    bool isLog = false;

    /// The power of ten that labels leave out of the host's values.
    int leftOut(const RBaseEnt& chart) const;
    /// Whether readouts write all digits, since too few would be left in the unit of the labels: 1 for
    /// 1,200,000. Where no letter tells that unit the host does, and it goes for all numbers.
    bool areWrittenWhole(const RBaseEnt& chart) const;
    /// What stored values are multiplied with to read so.
    double factor(const RBaseEnt& chart, Units units = Units::OfLabels) const;
};
LabelUnits xUnits(const BaseGrph& chart, AxisSide side);
LabelUnits yUnits(const BaseGrph& chart, AxisNumber axis, AxisSide side);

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
