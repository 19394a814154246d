#pragma once

#include "xy/core/BaseGrph.h"

#include <climits>

/// The subsets that one call of a plotter draws.
struct PlotCall {
    static constexpr int ALL_ENTRIES = -1;

    AxisPosition position = FIRST_POSITION;
    /// One entry in the list of the subsets on that axis, or all
    int entry = ALL_ENTRIES;
    int method = 0;
    /// Only the comparison subsets of the axis, else only the others
    bool comparison = false;
    /// The part of the points in view that is drawn, by their places there
    int firstPoint = 0;
    int endPoint = INT_MAX;
    /// How many entries from `entry` on
    int entryCount = 1;
};

/// What tells subsets apart in the monochrome styles: shades, or else signs that all are drawn with in black.
enum class Distinction { Shade, LineType, PointType };

/// Draws into the data layer and answers how many list entries it used up.
using Plotter = int (*)(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);

// lines.cpp
int plotLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotSteps(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// sticks.cpp
int plotSticks(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// contours.cpp
int plotContourLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotContourColors(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// areas.cpp
int plotAreas(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotRibbons(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// stacked_areas.cpp
int plotStackedAreas(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// points.cpp
int plotPoints(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotPointsAndLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotBubbles(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// fits.cpp
int plotBestFitLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotBestFitCurves(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// splines.cpp
int plotSplines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotPointsAndSplines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// bars.cpp
int plotBars(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
int plotHistogram(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
// high_low.cpp
int plotHighLow(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);
