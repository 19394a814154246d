#include "xy/scaling/AxisControls.h"

#include <cmath>

void AxisControls::publish(const AxisRange& range, bool log) const
{
    const auto value = [log](double end) { return log ? std::pow(10, end) : end; };
    if (!fixesMax())
        max = value(range.dMax);
    if (!fixesMin())
        min = value(range.dMin);
}

int exponentFor(const AxisRange& range)
{
    constexpr double SMALL = 0.01f;
    return exponentForSize(std::abs(range.dMax), std::abs(range.dMin) < SMALL ? SMALL : 0);
}

ControlledAxis controlledAxis(BaseGrph& c, ScaledData values, AxisNumber number)
{
    AxisSettings& a = c.axes[number];
    const auto axis = [&](AxisExtents& extents, int fixed, double& min, double& max, int scaleType,
                          int preset, int& exponent) {
        return ControlledAxis{
            values, number, {fixed, min, max, scaleType, {exponent, preset, extents.exponent}}, extents};
    };
    switch (values) {
    case ScaledData::X:
        return axis(c.xExtents, c.nXManualLimits, c.dXManualMin, c.dXManualMax, c.nXScaleType,
            c.nXExponentPreset, c.nXExponent);
    case ScaledData::TopX:
        return axis(c.topXExtents, c.nTopXManualLimits, c.dTopXManualMin, c.dTopXManualMax, c.nTopXScaleType,
            c.nTopXExponentPreset, c.nTopXExponent);
    case ScaledData::Y:
        return axis(c.yExtents[number], a.nYManualLimits, a.dYManualMin, a.dYManualMax, a.nYScaleType,
            a.nYExponentPreset, a.nYExponent);
    case ScaledData::RightY:
        break;
    }
    return axis(c.rightYExtents[number], a.nRightYManualLimits, a.dRightYManualMin, a.dRightYManualMax,
        a.nRightYScaleType, a.nRightYExponentPreset, a.nRightYExponent);
}
