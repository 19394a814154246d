#pragma once

#include "xy/decor/TextWriter.h"
#include "xy/plot/Series.h"

#include <functional>
#include <string>

/// The texts beside data points, when the user wants them. A chart whose x axis only counts points has none.
/// Where points stand so close that there is no room, they go without.
class DataLabels {
public:
    DataLabels(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);

    using SizeAt = std::function<int(const PlottedPoint&)>;
    /// Those of a subset. The function tells half the size of what stands at a point.
    void draw(
        const Series& series, const SizeAt& sizeAt = [](const PlottedPoint&) { return 0; }) const;

private:
    std::string textOf(const PlottedPoint& point, const Series& series, int cell) const;
    std::string xText(double x, const Series& series) const;

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    Canvas& m_canvas;
    const bool m_wanted;
    const SIZE m_cell;
    const TextWriter m_writer;
};

/// What all methods end with, so that nothing covers it: points can be pointed at, and have their labels.
void finishPoints(
    const BaseGrph& chart, const PlotCall& call, const std::vector<Series>& drawn, Canvas& canvas);
