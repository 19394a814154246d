#pragma once

#include "xy/plot/Plotters.h"

/// Room that a point axis leaves at both ends.
enum class EndRoom { Points, Areas, Bars };

/// How a stacked method adds up.
enum class Stacking { None, Sum, Percent };

/// Points of category graphs stand side by side, others at their x values.
enum class PlacedBy { Any, Number, Value };

/// What a partial update can draw over the old picture: single points, or these with the way to them.
enum class Updates { None, Points, WayToPoints };

struct PlottingMethod {
    int number;
    PlacedBy points;
    /// Null draws nothing.
    Plotter draw;
    /// Methods of a higher rank are drawn first: areas lie under bars, and lines on top.
    int rank;
    EndRoom room;
    Stacking stacking;
    /// Comparison subsets can be drawn with it over another method.
    bool forComparison;
    Updates updates;
};

/// Codes of single subsets also say which axes they use; only the method counts here. A number that is no
/// method draws nothing.
const PlottingMethod& plottingMethod(const BaseGrph& chart, int code);
/// Calls `visit` with the methods that are drawn on the graphed axes.
template <class Visitor>
void forEachMethod(const BaseGrph& chart, Visitor visit)
{
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
        if (chart.naSubsetPlottingMethods.IsEmpty())
            visit(plottingMethod(chart, chart.m_nAxisMethod[chart.numberAt(position)]));
        else
            for (const int subset : chart.m_naVisibleSubsetsOfAxis[position])
                visit(plottingMethod(chart, chart.naSubsetPlottingMethods.GetAtSafe(subset)));
    }
}
/// How such subsets add up on an axis: only one of a chart has room for sums.
Stacking stackingOn(const BaseGrph& chart, AxisPosition position, int code);
/// The method in the code of a single subset.
int methodOf(int code);

/// Puts subsets with methods of their own into the order in which they are drawn.
void orderForDrawing(const BaseGrph& chart, NCUIntArray& subsets);

/// Whether some subsets are drawn as shares of a whole.
bool drawsShares(const BaseGrph& chart);
/// Whether things as wide as bars stand on the graphed axes.
bool drawsBars(const BaseGrph& chart);

/// Draws the subsets in view, axis by axis, in the order of their lists.
void plotSubsets(const BaseGrph& chart, Canvas& canvas);
/// Draws only the points at these places in view, from `first` up to `end`, where the method allows it.
void plotPointsAgain(const BaseGrph& chart, int first, int end, Canvas& canvas);
