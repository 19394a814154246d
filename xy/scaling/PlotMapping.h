#pragma once

#include "xy/scaling/PolarMapping.h"

#include <optional>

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
        x = of(xScale, horizontal ? chart.m_rcAxisBand[position].top : area.left, 1);
        y = horizontal ? of(yScale, area.left, 1) : of(yScale, chart.m_rcAxisBand[position].bottom, -1);
        if (xSide == AxisSide::First && !chart.hiddenTime.isNone()) {
            x.hidden = chart.hiddenTime;
            x.dMax = x.dMin + xScale.dSpan;
        }
        if (chart.nObjectType == DVOT_PGRAPH)
            polar.emplace(chart, yScale);
    }

    bool hasPlaceFor(double xValue, double yValue) const
    {
        return polar ? polar->hasPlaceFor(xValue, yValue) : x.hasPlaceFor(xValue) && y.hasPlaceFor(yValue);
    }

    /// Then every value has a place, and linearAt() finds it with nothing but arithmetic.
    bool isLinear() const { return !polar && !x.bLog && !y.bLog && x.hidden.isNone(); }
    POINT linearAt(double xValue, double yValue) const
    {
        const int along = ScaleMapping::nearest(x.fromScale(xValue));
        const int up = ScaleMapping::nearest(y.fromScale(yValue));
        return horizontal ? POINT{up, along} : POINT{along, up};
    }

    POINT at(double xValue, double yValue) const
    {
        if (polar) {
            const ExactPlace place = polar->at(xValue, yValue);
            return {ScaleMapping::nearest(place.x), ScaleMapping::nearest(place.y)};
        }
        const int along = x.place(xValue);
        const int up = y.place(yValue);
        return horizontal ? POINT{up, along} : POINT{along, up};
    }

    /// The same place between whole units, for lines that would look shaky otherwise, and however far away.
    PointF exactAt(double xValue, double yValue) const
    {
        if (polar) {
            const ExactPlace place = polar->at(xValue, yValue);
            return {place.x, place.y};
        }
        return horizontal ? PointF{y(yValue), x(xValue)} : PointF{x(xValue), y(yValue)};
    }

    ScaleMapping x;
    ScaleMapping y;
    /// The points stand below one another, and values grow to the right.
    bool horizontal;
    /// In polar graphs places come from here alone.
    std::optional<PolarMapping> polar;

private:
    static ScaleMapping of(const AxisScale& scale, int origin, int direction)
    {
        return {static_cast<double>(origin), direction * scale.dPixelsPerUnit, scale.dMin, scale.dMax,
            scale.bLog != 0};
    }
};
