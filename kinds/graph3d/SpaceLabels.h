#pragma once

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/SpaceText.h"

#include <string>
#include <vector>

/// What an axis shows, by its display mode.
struct AxisParts {
    AxisParts(const SGraph3D& chart, SpaceDirection direction);
    bool any, ticks, labels, title;
};

/// One label as the host wants it
struct SpaceLabel {
    double value;
    /// Counts the steps from the value 0, or the bars
    int number;
    std::string text;
};
/// The name of a row of bars, counted from 0; its beginning where it is very long
std::string barName(const SGraph3D& chart, SpaceDirection direction, int index);
/// The labels of an axis: numbers, or the names of bars.
std::vector<SpaceLabel> spaceLabels(const SGraph3D& chart, Canvas& canvas, SpaceDirection direction);

/// The label of a value on an axis whose labels stand `step` apart, beginning anywhere.
std::string numberLabel(
    const SGraph3D& chart, SpaceDirection direction, double value, double step, double first = 0);
/// What the host knows as the value of a label, also while its data are rescaled
double trueValue(const SGraph3D& chart, SpaceDirection direction, double value);
/// Length of the ticks outside the cube
int spaceTickLength(const SGraph3D& chart);
/// The color of the lines around the cube
COLORREF spaceLineColor(const SGraph3D& chart);
/// Of those on its walls. Quick styles choose one color for all lines: where it can hardly be seen, a tone of
/// it takes its place while drawing.
COLORREF spaceLineColor(const SGraph3D& chart, std::span<const COLORREF> ground);
/// And where a text beside the cube could not be read in it, black or white.
COLORREF readableBesideCube(const SGraph3D& chart, COLORREF wanted);
/// Of texts without a color of their own: that of the lines, if it can be read.
COLORREF spaceTextColor(const SGraph3D& chart);
/// The font cell of texts of that scale
SIZE spaceTextCell(const SGraph3D& chart, float scale);

/// The angle of the view, written in a corner of the picture
struct Azimuth {
    std::string text;
    TextPlace place;
};
Azimuth azimuthOf(const SGraph3D& chart);
