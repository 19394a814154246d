#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/scaling/PolarMapping.h"

/// What a place in the plotting area means on the axes that it is read from.
struct PlotReading {
    AxisPosition position = FIRST_POSITION;
    AxisSide ySide = AxisSide::First;
    AxisSide xSide = AxisSide::First;
    /// Points of a category graph count from its first one, whatever page is in view.
    double x = 0;
    double y = 0;
};
/// Between two bands the first axis counts.
PlotReading readPlot(const BaseGrph& chart, POINT canvas);

/// Angle in degrees and radius; resistance and reactance in a Smith chart.
struct PolarValue {
    double first = 0;
    double second = 0;
    AxisSide ySide = AxisSide::First;
};
/// `radius` measures across and `height` downward.
PolarValue readPolar(
    const BaseGrph& chart, POINT canvas, const AxisScale& radius, const AxisScale& height, int mode);
/// On the scale that has the rings.
PolarValue readPolar(const BaseGrph& chart, POINT canvas);
