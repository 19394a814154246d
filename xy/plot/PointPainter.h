#pragma once

#include "xy/plot/LineStrokes.h"
#include "xy/plot/SeriesMarks.h"

#include <functional>
#include <vector>

/// Where the style with symbols puts them on the lines of point methods.
enum class LineSigns { None, OnPoints, Along };

/// What stands at the points themselves.
enum class PointFigure { None, Symbol, Bubble };

/// What a point method draws of a subset.
struct PointMethod {
    PointFigure figure = PointFigure::Symbol;
    /// The line below the points; without it there is none.
    std::function<SeriesLine(const Series&)> line{};
    Way way = Way::Straight;
    LineSigns signs = LineSigns::None;
};

/// Draws subsets point by point, with the lines that belong to them. The last one lies on top.
class PointPainter {
public:
    PointPainter(const BaseGrph& chart, const PlotCall& call, const PointMethod& method, Canvas& canvas);

    void draw();

private:
    void drawShadows();
    void drawLine(const TracedSeries& traced);
    /// With a shift: only their shadows, so far to the right and down.
    void drawFigures(const Series& series, int shift = 0);
    void drawSymbols(const Series& series, int shift);
    void keepLabelsOff(const SeriesPoints& points);
    void drawBubbles(const Series& series, int shift);
    void labelPoints();

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    const PointMethod& m_method;
    Canvas& m_canvas;
    HDC m_dc;
    const LineStrokes m_strokes;
    DataHotSpots m_spots;
    PointMarker m_marker;
    LabelBarrier m_barrier;
    const int m_size;
    LineSymbols m_signs;
    std::vector<TracedSeries> m_series;
};
