/*
 * Keeps the tables of plotting methods and answers what a chart's method codes mean. A code is
 * first stripped of its thousands, then looked up in the table for circles or in the general one,
 * among the rows that suit how the chart places its points. `plottingMethod` is the lookup for
 * drawing and withholds stacking methods while they are locked; order, stacking and room are all
 * read from the row it finds. The tables are constants, so references to their rows stay valid.
 */
#include "xy/plot/PlottingMethods.h"

#include "dvmethods.h"
#include "entity/Command.h"

#include <algorithm>
#include <iterator>
#include <span>

namespace {

// Short names keep each row of the tables below on two lines. A row with this one serves numbered
// points as well as those with x values.
constexpr auto ANY = PlacedBy::Any;
constexpr auto NUMBER = PlacedBy::Number;
constexpr auto VALUE = PlacedBy::Value;
constexpr auto UP = Direction::Up;
constexpr auto ASIDE = Direction::Aside;
constexpr auto POINTS = EndRoom::Points;
constexpr auto AREAS = EndRoom::Areas;
constexpr auto BARS = EndRoom::Bars;
// Rows with this one are never locked; the other two are refused while stacking is locked.
constexpr auto SINGLE = Stacking::None;
constexpr auto SUM = Stacking::Sum;
constexpr auto PERCENT = Stacking::Percent;
// A partial update passes over such a method, and its old picture stays as it is.
constexpr auto NOTHING = Updates::None;
// Only the given points are drawn again, with nothing before them.
constexpr auto ITSELF = Updates::Points;
// The range is extended back to the point that the line comes from, so that the new part joins the
// old.
constexpr auto WITH_WAY = Updates::WayToPoints;
constexpr auto BOX = Sample::Box;
constexpr auto HATCHES = Sample::Hatches;
constexpr auto LINE = Sample::Line;
constexpr auto SYMBOL = Sample::Symbol;
constexpr auto DISC = Sample::Disc;
constexpr auto OUTLINE = Sample::Outline;
constexpr auto BANDS = Sample::Bands;
constexpr auto SHADE = Distinction::Shade;
constexpr auto DASHES = Distinction::LineType;
constexpr auto SIGNS = Distinction::PointType;

using T = Text;
using G = BaseGrph;

// When users can choose a method
template <auto Item>
bool isSet(const RBaseEnt& chart)
{
    // The member is a template argument, so each row can hold a plain function pointer without
    // anything captured. The cast is unchecked: the entity handed over must be a `BaseGrph`.
    return static_cast<const G&>(chart).*Item != 0;
}
bool canStack(const RBaseEnt& chart)
{
    return !isSet<&G::nStackedMethodsLocked>(chart);
}
bool canStackSideways(const RBaseEnt& chart)
{
    // Both conditions must hold: stacking is not locked, and the item for stacked horizontal bars
    // is on.
    return canStack(chart) && isSet<&G::nHorizontalBarStackedItem>(chart);
}
bool canStackAreas(const RBaseEnt& chart)
{
    // Floating stacks rule out areas stacked by sums; the row for percent asks `canStack` alone
    // and stays on offer.
    return canStack(chart) && !isSet<&G::nStacksFloating>(chart);
}
template <int Variant>
bool isHighLow(const RBaseEnt& chart)
{
    // The variant is read from the first axis only, whatever other axes hold.
    return chart.axes[FIRST_AXIS].nHighLowVariant == Variant;
}
bool isHighLowUndefined(const RBaseEnt& chart)
{
    const int variant = chart.axes[FIRST_AXIS].nHighLowVariant;
    // Variants 1 to 5 have rows of their own, and 0 offers no high/low item at all. So -1 or 6
    // brings the undefined one, but 0 does not.
    return variant < 0 || variant > 5;
}

// clang-format off
/// In the order of the popup menu: points come first where they have x values.
constexpr PlottingMethod kMethods[] = {
    // number                 points  values draw                 rank room    stacks   compares  partial update
    //     sample   monochrome  in menus                        in lists                            offered
    {DVGPM_POINTS,            VALUE,  UP,    plotPoints,            5, POINTS, SINGLE,  true,     ITSELF,
        SYMBOL,  SIGNS,      T::Points,                      T::ListPoints,                      isSet<&G::nPointsItem>},
    {DVGPM_LINE,              ANY,    UP,    plotLines,             1, POINTS, SINGLE,  true,     WITH_WAY,
        LINE,    DASHES,     T::Line,                        T::ListLine,                        isSet<&G::nLineItem>},
    {DVGPM_STEP,              ANY,    UP,    plotSteps,             1, POINTS, SINGLE,  true,     WITH_WAY,
        LINE,    DASHES,     T::Step,                        T::ListStep,                        isSet<&G::nStepItem>},
    {DVGPM_BAR,               ANY,    UP,    plotBars,             10, BARS,   SINGLE,  false,    ITSELF,
        HATCHES, SHADE,      T::Bar,                         T::ListBar,                         isSet<&G::nBarItem>},
    {DVGPM_HORZBAR,           NUMBER, ASIDE, plotBars,             10, BARS,   SINGLE,  false,    NOTHING,
        HATCHES, SHADE,      T::HorizontalBar,               T::ListHorizontalBar,               isSet<&G::nHorizontalBarItem>},
    {DVGPM_HORZBARSTACKED,    NUMBER, ASIDE, plotBars,             12, BARS,   SUM,     false,    NOTHING,
        HATCHES, SHADE,      T::HorizontalBarStacked,        T::ListHorizontalBarStacked,        canStackSideways},
    {DVGPM_HORZBARSTACKEDPCT, NUMBER, ASIDE, plotBars,             12, BARS,   PERCENT, false,    NOTHING,
        HATCHES, SHADE,      T::HorizontalBarStackedPercent, T::ListHorizontalBarStackedPercent, canStackSideways},
    {DVGPM_POINTS,            NUMBER, UP,    plotPoints,            5, POINTS, SINGLE,  true,     ITSELF,
        SYMBOL,  SIGNS,      T::Points,                      T::ListPoints,                      isSet<&G::nPointsItem>},
    {DVGPM_AREA,              ANY,    UP,    plotAreas,            20, AREAS,  SINGLE,  false,    NOTHING,
        HATCHES, SHADE,      T::Area,                        T::ListArea,                        isSet<&G::nAreaItem>},
    {DVGPM_STICK,             VALUE,  UP,    plotSticks,           15, POINTS, SINGLE,  false,    ITSELF,
        LINE,    DASHES,     T::Stick,                       T::None,                            isSet<&G::nStickItem>},
    {DVGPM_BARSTACKED,        NUMBER, UP,    plotBars,             12, BARS,   SUM,     false,    ITSELF,
        HATCHES, SHADE,      T::BarStacked,                  T::ListBarStacked,                  canStack},
    {DVGPM_BARSTACKEDPCT,     NUMBER, UP,    plotBars,             12, BARS,   PERCENT, false,    ITSELF,
        HATCHES, SHADE,      T::BarStackedPercent,           T::ListBarStackedPercent,           canStack},
    {DVGPM_AREASTACKED,       NUMBER, UP,    plotStackedAreas,     15, AREAS,  SUM,     false,    NOTHING,
        HATCHES, SHADE,      T::AreaStacked,                 T::ListAreaStacked,                 canStackAreas},
    {DVGPM_AREASTACKEDPCT,    NUMBER, UP,    plotStackedAreas,     15, AREAS,  PERCENT, false,    NOTHING,
        HATCHES, SHADE,      T::AreaStackedPercent,          T::ListAreaStackedPercent,          canStack},
    {DVGPM_POINTSPLUSBFL,     ANY,    UP,    plotBestFitLines,      7, POINTS, SINGLE,  true,     NOTHING,
        SYMBOL,  SIGNS,      T::BestFitLine,                 T::ListBestFitLine,                 isSet<&G::nPointsPlusBestFitLineItem>},
    {DVGPM_POINTSPLUSBFL2,    NUMBER, UP,    plotBestFitLines,      7, POINTS, SINGLE,  true,     NOTHING,
        SYMBOL,  SIGNS,      T::BestFitLine2,                T::ListBestFitLine2,                isSet<&G::nPointsPlusBestFitLine2Item>},
    {DVGPM_POINTSPLUSBFC,     ANY,    UP,    plotBestFitCurves,     7, POINTS, SINGLE,  true,     NOTHING,
        SYMBOL,  SIGNS,      T::BestFitCurve,                T::ListBestFitCurve,                isSet<&G::nPointsPlusBestFitCurveItem>},
    {DVGPM_POINTSPLUSBFC2,    NUMBER, UP,    plotBestFitCurves,     7, POINTS, SINGLE,  true,     NOTHING,
        SYMBOL,  SIGNS,      T::BestFitCurve2,               T::ListBestFitCurve2,               isSet<&G::nPointsPlusBestFitCurve2Item>},
    {DVGPM_POINTSPLUSLINE,    ANY,    UP,    plotPointsAndLines,    7, POINTS, SINGLE,  true,     WITH_WAY,
        SYMBOL,  SIGNS,      T::PointsAndLine,               T::ListPointsAndLine,               isSet<&G::nPointsPlusLineItem>},
    {DVGPM_POINTSPLUSSPLINE,  ANY,    UP,    plotPointsAndSplines,  7, POINTS, SINGLE,  true,     NOTHING,
        SYMBOL,  SIGNS,      T::PointsAndSpline,             T::ListPointsAndSpline,             isSet<&G::nPointsPlusSplineItem>},
    {DVGPM_SPLINE,            ANY,    UP,    plotSplines,           1, POINTS, SINGLE,  true,     NOTHING,
        LINE,    SIGNS,      T::Spline,                      T::ListSpline,                      isSet<&G::nSplineItem>},
    {DVGPM_HISTOGRAM,         NUMBER, UP,    plotHistogram,        10, BARS,   SINGLE,  false,    NOTHING,
        OUTLINE, SHADE,      T::Histogram,                   T::ListHistogram,                   isSet<&G::nHistogramItem>},
    {DVGPM_BUBBLE,            VALUE,  UP,    plotBubbles,           5, POINTS, SINGLE,  false,    ITSELF,
        DISC,    SHADE,      T::Bubble,                      T::None,                            isSet<&G::nBubbleItem>},
    {DVGPM_RIBBON,            ANY,    UP,    plotRibbons,          19, POINTS, SINGLE,  true,     WITH_WAY,
        BOX,     SHADE,      T::Ribbon,                      T::ListRibbon,                      isSet<&G::nRibbonItem>},
    {DVGPM_CONTOURLINES,      VALUE,  UP,    plotContourLines,      2, POINTS, SINGLE,  false,    NOTHING,
        BANDS,   SHADE,      T::ContourLines,                T::ListContourLines,                isSet<&G::nContourLinesItem>},
    {DVGPM_CONTOURCOLORS,     VALUE,  UP,    plotContourColors,     2, POINTS, SINGLE,  false,    NOTHING,
        BANDS,   SHADE,      T::ContourColors,               T::ListContourColors,               isSet<&G::nContourColorsItem>},
    // High/low items of two, three or four subsets that follow each other. Axes have them all as DVGPM_HIGHLOW.
    {25,                      ANY,    UP,    plotHighLow,           8, BARS,   SINGLE,  false,    ITSELF,
        BOX,     SHADE,      T::HighLow,                     T::ListHighLow,                     isHighLow<1>},
    {26,                      ANY,    UP,    plotHighLow,           8, BARS,   SINGLE,  false,    ITSELF,
        BOX,     SHADE,      T::HighLow,                     T::ListHighLow,                     isHighLow<2>},
    {27,                      ANY,    UP,    plotHighLow,           8, BARS,   SINGLE,  false,    ITSELF,
        BOX,     SHADE,      T::HighLowClose,                T::ListHighLowClose,                isHighLow<3>},
    {28,                      ANY,    UP,    plotHighLow,           8, BARS,   SINGLE,  false,    ITSELF,
        BOX,     SHADE,      T::OpenHighLowClose,            T::ListOpenHighLowClose,            isHighLow<4>},
    {29,                      ANY,    UP,    plotHighLow,           8, BARS,   SINGLE,  false,    ITSELF,
        BOX,     SHADE,      T::CandleStick,                 T::ListCandleStick,                 isHighLow<5>},
    {DVGPM_HIGHLOW,           ANY,    UP,    plotHighLow,           8, BARS,   SINGLE,  false,    ITSELF,
        BOX,     SHADE,      T::UndefinedHighLow,            T::None,                            isHighLowUndefined},
};

/// Around a circle bars have no base line: their number means sticks from the center.
constexpr PlottingMethod kPolarMethods[] = {
    // number                 points  values draw                 rank room    stacks   compares  partial update
    //     sample   monochrome  in menus                        in lists                            offered
    {DVGPM_POINTS,            ANY,    UP,    plotPoints,            5, POINTS, SINGLE,  true,     ITSELF,
        SYMBOL,  SIGNS,      T::Points,                      T::ListPoints,                      isSet<&G::nPointsItem>},
    {DVGPM_LINE,              ANY,    UP,    plotLines,             1, POINTS, SINGLE,  true,     WITH_WAY,
        LINE,    DASHES,     T::Line,                        T::ListLine,                        isSet<&G::nLineItem>},
    {DVGPM_BAR,               ANY,    UP,    plotSticks,           10, POINTS, SINGLE,  false,    ITSELF,
        LINE,    DASHES,     T::Stick,                       T::None,                            isSet<&G::nStickItem>},
    {DVGPM_POINTSPLUSLINE,    ANY,    UP,    plotPointsAndLines,    7, POINTS, SINGLE,  true,     WITH_WAY,
        SYMBOL,  SIGNS,      T::PointsAndLine,               T::ListPointsAndLine,               isSet<&G::nPointsPlusLineItem>},
};
// clang-format on

static_assert(std::ranges::all_of(kMethods,
                  [](const PlottingMethod& method) {
                      // The number is an offset from the first of these commands, so it must stay
                      // below the distance to the next group. If that distance were 40, 39 would
                      // be the highest number allowed. A new row that breaks this does not
                      // compile.
                      return method.number < Command::TableAnnotations - Command::MorePlottingMethods;
                  }),
    "the popup menu has no command for this number");

// Stands for whatever cannot be drawn. `draw` and `offered` are null and must be tested before a
// call. The rank still counts: such a subset is sorted between lines with 1 and points with 5.
constexpr PlottingMethod kNoMethod = {
    -1, ANY, UP, nullptr, 2, POINTS, SINGLE, false, NOTHING, BOX, SHADE, T::None, T::None, nullptr};

std::span<const PlottingMethod> tableFor(PlacedBy points)
{
    // The tables differ in length, so both are turned into spans to give the conditional one type.
    return points == PlacedBy::Angle ? std::span<const PlottingMethod>(kPolarMethods)
                                     : std::span<const PlottingMethod>(kMethods);
}

bool isFor(const PlottingMethod& method, PlacedBy points)
{
    // A number may have several rows, as `DVGPM_POINTS` has for x values and for numbered points.
    // This test leaves one of them for each kind of chart, while their separate positions give
    // each kind its own menu order.
    return method.points == ANY || method.points == points;
}

/// Locked or not.
const PlottingMethod& methodInTable(const BaseGrph& chart, int code)
{
    const int number = methodOf(code);
    const PlacedBy points = pointsOf(chart);
    const auto methods = tableFor(points);
    // The first row that fits wins. The same number can mean different plotters: `DVGPM_BAR` finds
    // `plotBars` in the general table but `plotSticks` around a circle.
    const auto found = std::ranges::find_if(methods,
        [=](const PlottingMethod& method) { return method.number == number && isFor(method, points); });
    return found == methods.end() ? kNoMethod : *found;
}

} // namespace

int methodOf(int code)
{
    // Takes off up to three thousands: 2005 becomes 5, and 5 stays 5. Because of the limit 4005
    // becomes 1005, not 5, and negative codes come back unchanged.
    return code - std::clamp(code / 1000, 0, 3) * 1000;
}

PlacedBy pointsOf(const BaseGrph& chart)
{
    // The type of the object is asked first, so a polar chart counts as placed by angle whatever
    // `m_bPointXAxis` says.
    return chart.nObjectType == DVOT_PGRAPH ? PlacedBy::Angle
           : chart.m_bPointXAxis            ? PlacedBy::Number
                                            : PlacedBy::Value;
}

bool isLockedMethod(const BaseGrph& chart, int code)
{
    // Must look into the table directly: `plottingMethod` calls this function, so asking it here
    // would never end. It would also hide the stacking that is asked for.
    return chart.nStackedMethodsLocked && methodInTable(chart, code).stacking != Stacking::None;
}

COLORREF PlottingMethod::colorOf(const RBaseEnt& chart, int subset) const
{
    // Goes by the order of the enumerators: all from `Line` to `Outline` take the line color. A
    // sample inserted between them changes its color with that, and moving one of the two ends
    // shifts the choice for others.
    const bool isThin = sample >= Sample::Line && sample <= Sample::Outline;
    return isThin ? lineColorOf(chart, subset) : chart.dwaSubsetColors.GetAtSafe(subset);
}

const PlottingMethod& plottingMethod(const BaseGrph& chart, int code)
{
    // Every caller that draws or sorts sees a locked stacking method as no method, so none of them
    // has to ask for the lock.
    return isLockedMethod(chart, code) ? kNoMethod : methodInTable(chart, code);
}

std::vector<PlottingMethod> methodsFor(PlacedBy points)
{
    std::vector<PlottingMethod> methods;
    // Copies the rows in table order, which menus rely on. For numbered points this starts with
    // line, step and bar, and points follow after the horizontal bars. Locked methods are
    // included, as the chart itself is not known here.
    std::ranges::copy_if(tableFor(points), std::back_inserter(methods),
        [=](const PlottingMethod& method) { return isFor(method, points); });
    return methods;
}

Stacking stackingOn(const BaseGrph& chart, AxisPosition position, int code)
{
    // Only the current axis can stack. On any other the answer is `None`, even for a code whose
    // row has sums or percent.
    return chart.numberAt(position) == chart.m_nCurrentAxis ? plottingMethod(chart, code).stacking
                                                            : Stacking::None;
}

void orderForDrawing(const BaseGrph& chart, NCUIntArray& subsets)
{
    // Without codes of their own the subsets have no ranks to compare, and a chart can ask to keep
    // the order as it is.
    if (chart.naSubsetPlottingMethods.IsEmpty() || chart.nSubsetOrderKept)
        return;
    const auto rankOf = [&](int subset) {
        return plottingMethod(chart, chart.naSubsetPlottingMethods.GetAtSafe(subset)).rank;
    };
    // High ranks are drawn first and end up beneath. A bar (10), a line (1) and an area (20) as
    // subsets 0, 1 and 2 become 2, 0, 1, so the line lies on top. The sort must be stable: equal
    // ranks keep their order, which high/low items need because they are made of subsets that
    // follow each other.
    std::stable_sort(subsets.values().begin(), subsets.values().end(),
        [&](int a, int b) { return rankOf(a) > rankOf(b); });
}

NCUIntArray subsetsInView(const BaseGrph& chart, AxisNumber axis)
{
    NCUIntArray subsets;
    // Keeps the order of the visible subsets, which then decides between equal ranks in the sort.
    for (const int subset : chart.visibleSubsets)
        if (chart.subsetRuns[axis].holds(subset))
            subsets.Add(subset);
    orderForDrawing(chart, subsets);
    return subsets;
}

// Both answers are sets of bits, one for each side, so that stacks on the two sides can be told
// apart.
StackedSides stackedSides(const BaseGrph& chart)
{
    StackedSides sides;
    const auto add = [&](int code, bool onRightAxis) {
        const int side = bitOf(onRightAxis ? AxisSide::Second : AxisSide::First);
        // Looked up with the lock in mind: while stacking is locked, no side is reported.
        const Stacking stacking = plottingMethod(chart, code).stacking;
        sides.any |= stacking != Stacking::None ? side : 0;
        // A percent side is always among the sides in `any` too. With sums on the first side and
        // percent on the second, `any` has both bits and `percent` only the second.
        sides.percent |= stacking == Stacking::Percent ? side : 0;
    };
    const AxisNumber axis = chart.m_nCurrentAxis;
    // One method for the whole axis counts for the first side.
    if (chart.naSubsetPlottingMethods.IsEmpty())
        add(chart.m_nAxisMethod[axis], false);
    else
        for (const int subset : subsetsInView(chart, axis))
            if (const SubsetPlace place = chart.placeOf(subset); place.standing == Standing::InStack)
                add(place.method, place.rightY);
    return sides;
}

bool drawsBars(const BaseGrph& chart)
{
    bool found = false;
    // Goes by the room at the ends, not by the number. Histograms and high/low items therefore
    // count as bars, while `DVGPM_BAR` around a circle does not, since its sticks have the room of
    // points.
    forEachMethod(chart, [&](const PlottingMethod& method) { found |= method.room == EndRoom::Bars; });
    return found;
}

bool drawsShares(const BaseGrph& chart)
{
    bool found = false;
    // Stacks of plain sums do not count; only rows with percent do, be they bars or areas.
    forEachMethod(
        chart, [&](const PlottingMethod& method) { found |= method.stacking == Stacking::Percent; });
    return found;
}
