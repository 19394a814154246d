#pragma once

#include "xy/scaling/AxisControls.h"
#include "xy/scaling/DataSurvey.h"

// Charts may keep their data in thousands or millions, a power of ten for each axis. Missing values stay as
// they are.

/// The values that a host has handed in, and what changes with them.
struct HostData {
    explicit HostData(BaseGrph& chart) : graph(chart), common(chart), axes(chart.axes), powers(chart) {}
    GraphSettings& graph;
    EntitySettings& common;
    PerAxis<AxisSettings>& axes;
    DataPowers& powers;
};

/// Divides the stored values of each axis that would leave out a power of ten, where the host wants that.
/// True when some were.
bool divideData(const BaseGrph& chart, const DataSurvey& survey, HostData host);
/// The stored x or y values take their own size again.
void restoreData(const BaseGrph& chart, bool x, HostData host);
/// So do those that were divided for another axis than their own, or that are to stay as they are.
void restoreOutdatedData(const BaseGrph& chart, HostData host);
/// The host has handed in all x or y values, which have their own size.
void forgetDataPowers(const BaseGrph& chart, bool x, HostData host);

/// Some stored x or y values were divided.
bool hasDataPowers(const BaseGrph& chart, bool x);
/// The power that the stored x or y values of a subset were divided by.
int dataPowerOf(const BaseGrph& chart, bool x, int subset);

LabelExponent labelExponentOf(HostData host, DataAxis axis);
/// What it consists of, as far as a saved state tells.
ExponentParts exponentPartsFound(BaseGrph& chart, DataAxis axis);
/// Divided data came with a saved state: the limits in it are those that they were last shown between.
void takeLimitsAsShown(BaseGrph& chart);
