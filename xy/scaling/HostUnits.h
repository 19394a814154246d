#pragma once

#include "xy/scales/LabelExponent.h"
#include "xy/scaling/LabelText.h"

// Charts may divide their data by a power of ten. What hosts put beside the data stays in the units that they
// gave those in.

/// Values of the bottom x axis are divided by ten to this power.
inline int xPowerOf(const BaseGrph& chart)
{
    return chart.exponentParts[{ScaledData::X}].nData;
}
/// The same for a y axis; percentages and counts are not.
inline int yPowerOf(const BaseGrph& chart, AxisNumber axis, AxisSide side)
{
    const ScaledData values = side == AxisSide::First ? ScaledData::Y : ScaledData::RightY;
    return countsItsOwnUnits(chart, axis, side) ? 0 : chart.exponentParts[{values, axis}].nData;
}

inline double xOnAxis(const BaseGrph& chart, double ofHost)
{
    return dividedByPower(ofHost, xPowerOf(chart));
}
inline double yOnAxis(const BaseGrph& chart, AxisNumber axis, AxisSide side, double ofHost)
{
    return dividedByPower(ofHost, yPowerOf(chart, axis, side));
}
