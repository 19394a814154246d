#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/scales/LabelExponent.h"

/// The values that one axis shows.
enum class ScaledData { X, TopX, Y, RightY };
constexpr bool isX(ScaledData values)
{
    return values == ScaledData::X || values == ScaledData::TopX;
}

/// The settings of one axis that its range depends on, whichever axis it is.
struct AxisControls {
    int fixed; ///< 0 none, 1 minimum, 2 maximum, 3 both
    double& min;
    double& max;
    int scaleType; ///< 0 automatic, 1 linear, 2 logarithmic
    LabelExponent exponent;

    bool fixesMin() const { return fixed == 1 || fixed == 3; }
    bool fixesMax() const { return fixed == 2 || fixed == 3; }
    /// Hosts read the ends that were found in the settings of the limits.
    void publish(const AxisRange& range, bool log) const;
};

/// An axis with what is known of it. X axes need no number.
struct ControlledAxis {
    ScaledData values;
    AxisNumber number;
    AxisControls controls;
    AxisExtents& extents;
};

/// The power of ten that labels of such a range leave out; 0 for values that read well as they are.
int exponentFor(const AxisRange& range);

ControlledAxis controlledAxis(BaseGrph& chart, ScaledData values, AxisNumber number = FIRST_AXIS);

/// Tells hosts what the x axes show unless they are zoomed: bars need more room than their points.
void publishXRanges(BaseGrph& chart);

/// Both x axes, or both sides of all y axes.
template <class Each>
void forEachAxis(BaseGrph& chart, bool x, Each each)
{
    if (x) {
        each(controlledAxis(chart, ScaledData::X));
        each(controlledAxis(chart, ScaledData::TopX));
        return;
    }
    for (int a = 0; a < MAX_AXES; ++a) {
        each(controlledAxis(chart, ScaledData::Y, AxisNumber{a}));
        each(controlledAxis(chart, ScaledData::RightY, AxisNumber{a}));
    }
}
