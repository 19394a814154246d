#pragma once

#include "xy/plot/SeriesLine.h"

/// A subset with its line.
struct TracedSeries {
    Series series;
    SeriesLine line;
};

/// How a line gets from point to point.
enum class Way { Straight, Steps, Curve };

/// Draws the lines of subsets in their line types. A subset whose cells bring their own colors has them in
/// its line, too, except in a curve.
class LineStrokes {
public:
    LineStrokes(BaseGrph& chart, HDC dc, const PlotCall& call, Way way)
        : m_chart(chart), m_dc(dc), m_call(call), m_way(way)
    {}

    void draw(const TracedSeries& traced) const;
    void drawShadow(const TracedSeries& traced) const;

private:
    void strokePieces(const TracedSeries& traced, COLORREF color, int shift) const;

    BaseGrph& m_chart;
    HDC m_dc;
    const PlotCall& m_call;
    const Way m_way;
};

/// How far to the right and down the shadows of lines and points fall; 0 when they have none.
int lineShadowDistance(const BaseGrph& chart);
