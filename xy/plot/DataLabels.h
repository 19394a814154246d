#pragma once

#include "xy/decor/TextWriter.h"
#include "xy/plot/Series.h"

#include <functional>
#include <string>

/// The texts beside data points, when the user wants them. A chart whose x axis only counts points has none.
/// Where points stand so close that there is no room, they go without.
class DataLabels {
public:
    DataLabels(BaseGrph& chart, HDC dc, const PlotCall& call);

    using SizeAt = std::function<int(const PlottedPoint&)>;
    /// Those of a subset. The function tells half the size of what stands at a point.
    void draw(
        const Series& series, const SizeAt& sizeAt = [](const PlottedPoint&) { return 0; }) const;

private:
    std::string textOf(const PlottedPoint& point, const Series& series, int cell) const;
    std::string xText(double x, const Series& series) const;

    BaseGrph& m_chart;
    const PlotCall& m_call;
    const bool m_wanted;
    const SIZE m_cell;
    const TextWriter m_writer;
};
