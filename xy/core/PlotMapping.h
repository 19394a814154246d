#pragma once

#include "xy/core/BaseGrph.h"

#include <algorithm>
#include <cmath>

/// Where the values of one axis stand along the canvas, and back.
struct ScaleMapping {
    double dOrigin = 0; ///< of the lower end of the axis
    double dUnits = 1;  ///< canvas units for each data unit, or decade; negative where values grow upward
    double dMin = 0;
    double dMax = 1;
    bool bLog = false;

    bool hasPlaceFor(double value) const { return !bLog || value > 0; }
    /// As the axis counts: decades on a logarithmic one.
    double onScale(double value) const { return bLog ? std::log10(value) : value; }
    /// The place of a value; not finite where a logarithmic axis has none for it.
    double operator()(double value) const { return fromScale(onScale(value)); }
    double fromScale(double value) const { return dOrigin + (value - dMin) * dUnits; }
    double valueAt(double place) const
    {
        const double value = dMin + (place - dOrigin) / dUnits;
        return bLog ? std::pow(10.0, value) : value;
    }
    /// Both ends count.
    bool shows(double value) const { return onScale(value) >= dMin && onScale(value) <= dMax; }
    /// Nearest canvas unit. Far places are held near the canvas, where what is drawn is the same.
    int place(double value) const { return nearest((*this)(value)); }
    /// Where the zero line stands, or the end of the axis that is next to it. A logarithmic one has its lower
    /// end there.
    int zeroPlace() const { return bLog ? lowerEnd() : place(std::clamp(0.0, dMin, dMax)); }
    int lowerEnd() const { return nearest(dOrigin); }
    static int nearest(double place)
    {
        // Millions of values come through here: no calls, and no negative numbers to round down.
        constexpr int FAR = 30000;
        return place > -FAR ? place < FAR ? static_cast<int>(place + (FAR + 0.5)) - FAR : FAR : -FAR;
    }
};

/// Where the points of one y axis stand in the plotting area. Everything that stands at data values takes its
/// place from here: series, annotations, cursor and hit tests.
struct PlotMapping {
    PlotMapping(
        const BaseGrph& chart, AxisPosition position, AxisSide ySide, AxisSide xSide = AxisSide::First)
        : horizontal(chart.bHorizontalBars != 0)
    {
        const RECT& area = chart.rcGraphArea;
        const AxisScale& xScale = xSide == AxisSide::First ? chart.xAxis : chart.topXAxis;
        const AxisScale& yScale = (ySide == AxisSide::First ? chart.yAxis : chart.rightYAxis)[position];
        x = of(xScale, horizontal ? area.top : area.left, 1);
        y = horizontal ? of(yScale, area.left, 1) : of(yScale, chart.m_rcAxisBand[position].bottom, -1);
    }

    POINT at(double xValue, double yValue) const
    {
        const int along = x.place(xValue);
        const int up = y.place(yValue);
        return horizontal ? POINT{up, along} : POINT{along, up};
    }

    ScaleMapping x;
    ScaleMapping y;
    /// The points stand below one another, and values grow to the right.
    bool horizontal;

private:
    static ScaleMapping of(const AxisScale& scale, int origin, int direction)
    {
        return {static_cast<double>(origin), direction * scale.dPixelsPerUnit, scale.dMin, scale.dMax,
            scale.bLog != 0};
    }
};
