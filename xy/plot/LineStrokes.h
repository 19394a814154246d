#pragma once

#include "xy/plot/SeriesLine.h"

/// A subset with its line.
struct TracedSeries {
    Series series;
    SeriesLine line;
};

/// Draws the lines of subsets in their line types. A subset whose cells bring their own colors has them in
/// its line, too, except in a curve.
class LineStrokes {
public:
    LineStrokes(const BaseGrph& chart, const PlotCall& call, Way way, Canvas& canvas)
        : m_chart(chart), m_call(call), m_way(way), m_canvas(canvas), m_dc(canvas.target(Layer::Data))
    {}

    void draw(const TracedSeries& traced) const;
    void drawShadow(const TracedSeries& traced) const;

private:
    void strokePieces(const TracedSeries& traced, COLORREF color, int shift) const;

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    const Way m_way;
    Canvas& m_canvas;
    HDC m_dc;
};

/// How far to the right and down the shadows of lines and points fall; 0 when they have none.
int lineShadowDistance(const BaseGrph& chart);
