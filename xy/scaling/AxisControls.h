#pragma once

#include "xy/core/AxisChoices.h"
#include "xy/core/BaseGrph.h"
#include "xy/scaling/Extremes.h"

/// What a host asks of the range of one axis.
struct AxisControls {
    int fixed = FixedLimits::None;
    double min = 0;
    double max = 100;
    int scaleType = ScaleType::Linear;
    int exponentPreset = 0;
    int exponent = 0;

    bool fixesMin() const { return FixedLimits::hasMin(fixed); }
    bool fixesMax() const { return FixedLimits::hasMax(fixed); }
    /// Where the data lie, with the ends that the host fixed. Without data the last limits hold.
    AxisRange rangeOf(const Extremes& data) const;
    bool makeLogarithmic(const AxisRange& range) const;
};

/// Limits that are fixed in the wrong order, or at one value, are brought apart.
AxisControls repaired(AxisControls controls);
/// As they hold, repaired.
AxisControls controlsOf(const BaseGrph& chart, DataAxis axis);
/// Points by number, and limits at or below zero, keep the bottom x axis linear.
bool mayXBeLogarithmic(const BaseGrph& chart);

/// The settings of one axis in which hosts read what was found.
struct AxisReadings {
    double& min;
    double& max;
    int& exponent;
    int exponentPreset;
};
AxisReadings readingsOf(DataAxis axis, GraphSettings& graph, PerAxis<AxisSettings>& axes);

/// The ends that the host left open become those of the range, as values also on a logarithmic axis.
void publishRange(
    const BaseGrph& chart, DataAxis axis, AxisRange range, GraphSettings& graph, PerAxis<AxisSettings>& axes);

/// The axis that a subset's x or y values are drawn against.
DataAxis axisOf(const BaseGrph& chart, bool x, int subset);

template <class Scales>
auto& extentsOf(Scales& scales, DataAxis axis)
{
    switch (axis.values) {
    case ScaledData::X:
        return scales.xExtents;
    case ScaledData::TopX:
        return scales.topXExtents;
    case ScaledData::Y:
        return scales.yExtents[axis.number];
    case ScaledData::RightY:
        break;
    }
    return scales.rightYExtents[axis.number];
}

/// The power of ten that labels of such a range leave out; 0 for values that read well as they are.
int exponentFor(const AxisRange& range);
/// The chart chooses such powers.
bool choosesExponents(const BaseGrph& chart);
/// Z values are heights that contours are drawn at, or that the user can choose to see so.
bool hasHeights(const BaseGrph& chart);
/// An axis with data that starts there shows numbers where the host asks for dates.
bool startsBeforeDates(const BaseGrph& chart, double start);
/// Labels of the bottom x axis can leave one out: they are neither dates nor points.
bool hasXExponent(const BaseGrph& chart);
