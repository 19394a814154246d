#pragma once

#include "resources/Texts.h"
#include "xy/plot/Plotters.h"

#include <vector>

/// Where larger values lie.
enum class Direction { Up, Aside };

/// Room that a point axis leaves at both ends.
enum class EndRoom { Points, Areas, Bars };

/// How a stacked method adds up.
enum class Stacking { None, Sum, Percent };

/// Points of category graphs stand side by side, others at their x values or around a circle.
enum class PlacedBy { Any, Number, Value, Angle };

/// What a partial update can draw over the old picture: single points, or these with the way to them.
enum class Updates { None, Points, WayToPoints };

/// What stands for a subset in the legend. An outline is a line where several subsets share the picture, else
/// a box; bands have a legend of their own.
enum class Sample { Box, Hatches, Line, Symbol, Disc, Outline, Bands };

/// Everything about a plotting method: drawing, menu, dialog and legend read it here.
struct PlottingMethod {
    int number;
    PlacedBy points;
    Direction values;
    /// Null draws nothing.
    Plotter draw;
    /// Methods of a higher rank are drawn first: areas lie under bars, and lines on top.
    int rank;
    EndRoom room;
    Stacking stacking;
    /// Comparison subsets can be drawn with it over another method.
    bool forComparison;
    Updates updates;
    Sample sample;
    Distinction distinction;
    /// Names in the popup menu and in the lists of the dialog, which may lack it
    Text menuText;
    Text listText;
    /// Whether the host offers it to users.
    bool (*offered)(const RBaseEnt& chart);

    /// Of a subset where charts have colors. Thin figures are only seen by it.
    COLORREF colorOf(const RBaseEnt& chart, int subset) const;
    bool isStacked() const { return stacking != Stacking::None; }
    /// Shares of a whole, and areas on top of each other, cannot be negative.
    bool isPositiveOnly() const
    {
        return stacking == Stacking::Percent || (isStacked() && room == EndRoom::Areas);
    }
};

/// High/low items have one method and five variants. Single subsets have a method for each of them, whose
/// number is this and the variant's.
constexpr int HIGH_LOW_VARIANTS = 24;
constexpr bool isHighLowVariant(int method)
{
    return method > HIGH_LOW_VARIANTS && method <= HIGH_LOW_VARIANTS + 5;
}

/// Codes of single subsets also say which axes they use; only the method counts here. A number that is no
/// method, or a locked one, draws nothing.
const PlottingMethod& plottingMethod(const BaseGrph& chart, int code);
/// The host doesn't allow such a stack.
bool isLockedMethod(const BaseGrph& chart, int code);
PlacedBy pointsOf(const BaseGrph& chart);
/// All that such charts have, in the order of their menu.
std::vector<PlottingMethod> methodsFor(PlacedBy points);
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
/// The subsets in view that belong to the axis, in that order.
NCUIntArray subsetsInView(const BaseGrph& chart, AxisNumber axis);

/// The sides of the axis with stacks that the subsets in view add up against, and where they do so in
/// percent.
struct StackedSides {
    int any = 0;
    int percent = 0;
};
StackedSides stackedSides(const BaseGrph& chart);

/// Whether some subsets are drawn as shares of a whole.
bool drawsShares(const BaseGrph& chart);
/// Whether things as wide as bars stand on the graphed axes.
bool drawsBars(const BaseGrph& chart);

/// Draws the subsets in view, axis by axis, in the order of their lists.
void plotSubsets(const BaseGrph& chart, Canvas& canvas);
/// Draws only the points at these places in view, from `first` up to `end`, where the method allows it.
void plotPointsAgain(const BaseGrph& chart, int first, int end, Canvas& canvas);
