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

    bool holds(int anEntry) const
    {
        return entry == ALL_ENTRIES || (anEntry >= entry && anEntry - entry < entryCount);
    }
};

/// Draws into the data layer and answers how many list entries it used up.
using Plotter = int (*)(BaseGrph& chart, const PlotCall& call);

// lines.cpp
int plotLines(BaseGrph& chart, const PlotCall& call);
int plotSteps(BaseGrph& chart, const PlotCall& call);
// sticks.cpp
int plotSticks(BaseGrph& chart, const PlotCall& call);
// contours.cpp
int plotContourLines(BaseGrph& chart, const PlotCall& call);
int plotContourColors(BaseGrph& chart, const PlotCall& call);
// areas.cpp
int plotAreas(BaseGrph& chart, const PlotCall& call);
int plotRibbons(BaseGrph& chart, const PlotCall& call);
// stacked_areas.cpp
int plotStackedAreas(BaseGrph& chart, const PlotCall& call);
// points.cpp
int plotPoints(BaseGrph& chart, const PlotCall& call);
int plotPointsAndLines(BaseGrph& chart, const PlotCall& call);
int plotBubbles(BaseGrph& chart, const PlotCall& call);
// fits.cpp
int plotBestFitLines(BaseGrph& chart, const PlotCall& call);
int plotBestFitCurves(BaseGrph& chart, const PlotCall& call);
// splines.cpp
int plotSplines(BaseGrph& chart, const PlotCall& call);
int plotPointsAndSplines(BaseGrph& chart, const PlotCall& call);
// bars.cpp
int plotBars(BaseGrph& chart, const PlotCall& call);
int plotHistogram(BaseGrph& chart, const PlotCall& call);
// high_low.cpp
int plotHighLow(BaseGrph& chart, const PlotCall& call);
