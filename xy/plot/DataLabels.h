#pragma once

#include "entity/LabelSpace.h"
#include "xy/decor/TextWriter.h"
#include "xy/plot/Series.h"

#include <functional>
#include <string>
#include <vector>

/// From the middle of a disc to the text at its corner, in both directions
int textDistance(int halfSize);

/// The texts beside data points, when the user wants them. A chart whose x axis only counts points has none.
/// Where points stand so close that there is no room, they go without.
class DataLabels {
public:
    DataLabels(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);

    using SizeAt = std::function<int(const PlottedPoint&)>;
    /// Places those of a subset. The function tells half the size of what stands at a point.
    void add(
        const Series& series, const SizeAt& sizeAt = [](const PlottedPoint&) { return 0; });
    /// Writes them all. Those that stand on bubbles move to places that no other needs.
    void draw() const;

private:
    struct Label {
        std::string text;
        PointText room;
        RECT place;
        bool mustBeWhole; ///< Without its last digits it would read as another number.
    };
    std::string textOf(const PlottedPoint& point, const Series& series, int cell) const;
    std::string xText(double x, const Series& series) const;

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    Canvas& m_canvas;
    const bool m_wanted;
    const SIZE m_cell;
    const TextWriter m_writer;
    std::vector<Label> m_labels;
};

/// What all methods end with, so that nothing covers it: points can be pointed at, and have their labels.
void finishPoints(
    const BaseGrph& chart, const PlotCall& call, const std::vector<Series>& drawn, Canvas& canvas);
