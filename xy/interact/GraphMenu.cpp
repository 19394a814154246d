/*
 * Builds popup menu lines that several kinds of x/y chart share. A line refers to a MenuSetting,
 * whose functions read the choice in force from the chart and store a new one; a choice is
 * numbered by its command's distance from the setting's first command, so the order of the
 * commands is part of the logic. The lines for plotting methods are put together on request from
 * methodsFor, and undoing a zoom has a function of its own in place of a setting.
 */
#include "xy/interact/GraphMenu.h"

#include "dvmethods.h"
#include "resources/Texts.h"
#include "xy/scaling/AxisControls.h"
#include "xy/scaling/StackedSums.h"
#include "xy/view/Customs.h"
#include "xy/view/ZoomedView.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace {

using C = BaseGrph;
using S = EntitySettings;

template <auto Field>
constexpr MenuSetting graphChoice(Command zero)
{
    return choiceOf<Field, C>(zero);
}
template <auto Field>
constexpr MenuSetting graphSwitch(Command command)
{
    return switchOf<Field, C>(command);
}

/// One of the menu's places for the legend, beside those of LegendSide
enum LegendPlace { Hidden = -1, InsideAxis = 4, OutsideAxis = 5 };

// The style outranks the location: nLegendLocation says where the legend is only while the style
// is none of the three that go with the axes.
int legendPlace(const RBaseEnt& chart)
{
    // nLegendShown counts only while the line for hiding is offered; without that line the legend
    // passes for shown.
    if (chart.nLegendShownItem && !chart.nLegendShown)
        return Hidden;
    switch (chart.nLegendStyle) {
    case LegendStyle::InBands:
    case LegendStyle::OverData:
        return InsideAxis;
    case LegendStyle::AboveBands:
        return OutsideAxis;
    default:
        return chart.nLegendLocation;
    }
}

/// A legend that comes back to a place looks as it did there before.
void rememberLegendStyle(RBaseEnt& chart)
{
    // A style already saved stays, unless it is one per axis. The limit at TextsBeside keeps
    // higher style numbers from being saved for the places outside the axes.
    if (chart.nSavedLegendStyle < 0 || LegendStyle::isPerAxis(chart.nSavedLegendStyle))
        chart.nSavedLegendStyle = std::min<int>(chart.nLegendStyle, LegendStyle::TextsBeside);
    if (chart.m_savedLegendInsideMode < 0)
        chart.m_savedLegendInsideMode =
            chart.nLegendStyle == LegendStyle::OverData ? LegendStyle::OverData : LegendStyle::InBands;
}

bool placeLegend(RBaseEnt& chart, int place)
{
    // Hiding keeps style and location for later. The answer is false when the legend was hidden
    // already.
    if (place == Hidden)
        return std::exchange(chart.nLegendShown, 0) != 0;
    // Has to come before the assignments below, which overwrite the style that it saves.
    rememberLegendStyle(chart);
    if (place == InsideAxis) {
        chart.nLegendStyle = chart.m_savedLegendInsideMode;
    } else if (place == OutsideAxis) {
        chart.nLegendStyle = LegendStyle::AboveBands;
        // A legend above the bands goes with bands that stand apart, so this choice separates the
        // axes too; the other places leave that as it is.
        static_cast<C&>(chart).nAxesSeparated = 1;
    } else {
        chart.nLegendStyle = chart.nSavedLegendStyle;
        chart.nLegendLocation = place;
    }
    if (chart.nLegendShownItem)
        chart.nLegendShown = 1;
    return true;
}

// LegendOnTop is place 0, so HideLegend has to be the command just before it, to match -1, and the
// commands for 4 and 5 have to follow in step with LegendPlace.
constexpr MenuSetting kLegendPlace = {Command::LegendOnTop, legendPlace, placeLegend};

/// The legend of contour colors has its own place.
bool canStandInside(const RBaseEnt& chart)
{
    return !hasHeights(static_cast<const C&>(chart));
}

bool canStandBesideAxes(const RBaseEnt& chart)
{
    const auto& graph = static_cast<const C&>(chart);
    // Without naAxesPerBand each entry of naSubsetsPerAxis counts as a band: three axes with no
    // grouping make three.
    const NCUIntArray& bands = graph.naAxesPerBand.IsEmpty() ? graph.naSubsetsPerAxis : graph.naAxesPerBand;
    return canStandInside(chart) && bands.GetSize() > 1;
}

constexpr MenuItem kLegendPlaces[] = {
    {Command::HideLegend, Text::HideLegend, &S::nLegendShownItem, &kLegendPlace},
    {Command::LegendOnTop, Text::LegendOnTop, {}, &kLegendPlace},
    {Command::LegendAtBottom, Text::LegendAtBottom, {}, &kLegendPlace},
    {Command::LegendAtLeft, Text::LegendAtLeft, {}, &kLegendPlace},
    {Command::LegendAtRight, Text::LegendAtRight, {}, &kLegendPlace},
    {Command::LegendInsideAxis, Text::LegendInsideAxis, {}, &kLegendPlace, canStandInside},
    {Command::LegendOutsideAxis, Text::LegendOutsideAxis, {}, &kLegendPlace, canStandBesideAxes},
};

constexpr MenuSetting kGridInFront = graphSwitch<&C::m_bCurGridInFront>(Command::GridInFront);
constexpr MenuSetting kXTicksExtended = graphSwitch<&C::nXTicksExtended>(Command::XTicksExtended);
constexpr MenuSetting kGridLines = graphChoice<&C::m_nCurGridLineControl>(Command::GridOfBothAxes);
constexpr MenuSetting kGridLineStyle = graphChoice<&C::nGridLineStyle>(Command::ThinGridLines);
/// All axes follow the first one.
constexpr MenuSetting kYTicksExtended = {Command::YTicksExtended - 1,
    [](const RBaseEnt& chart) -> int { return chart.axes[FIRST_AXIS].nYTicksExtended != 0; },
    [](RBaseEnt& chart, int) {
        // Taken before the loop, which overwrites the first axis as well: first on and second off
        // end up both off.
        const int extended = !chart.axes[FIRST_AXIS].nYTicksExtended;
        for (AxisSettings& axis : chart.axes)
            axis.nYTicksExtended = extended;
        return true;
    }};

constexpr MenuItem SEPARATOR;
constexpr MenuItem kGridOptions[] = {
    {Command::GridInFront, Text::GridInFront, &S::nGridInFrontItem, &kGridInFront},
    {Command::YTicksExtended, Text::YTicksExtended, &S::nYTicksExtendedItem, &kYTicksExtended},
    // Points have no minor ticks between them.
    {Command::XTicksExtended, Text::XTicksExtended, &S::nXTicksExtendedItem, &kXTicksExtended,
        isClear<&C::m_bPointXAxis, C>},
    SEPARATOR,
    {Command::GridOfBothAxes, Text::GridOfBothAxes, {}, &kGridLines},
    {Command::GridOfYAxis, Text::GridOfYAxis, {}, &kGridLines},
    {Command::GridOfXAxis, Text::GridOfXAxis, {}, &kGridLines},
    {Command::NoGrid, Text::NoGrid, {}, &kGridLines},
    SEPARATOR,
    {Command::ThinGridLines, Text::ThinGridLines, {}, &kGridLineStyle},
    {Command::ThickGridLines, Text::ThickGridLines, {}, &kGridLineStyle},
    {Command::DottedGridLines, Text::DottedGridLines, {}, &kGridLineStyle},
    {Command::DashedGridLines, Text::DashedGridLines, {}, &kGridLineStyle},
    {Command::OnePixelGridLines, Text::OnePixelGridLines, {}, &kGridLineStyle},
};

constexpr MenuSetting kAxesSeparated = graphChoice<&C::nAxesSeparated>(Command::AxesGrouped);
constexpr MenuItem kAxisStyles[] = {
    {Command::AxesGrouped, Text::AxesGrouped, {}, &kAxesSeparated},
    {Command::AxesSeparated, Text::AxesSeparated, {}, &kAxesSeparated},
};

constexpr MenuSetting kComparisonAsNormal =
    graphSwitch<&C::m_bComparisonAsNormal>(Command::ComparisonAsNormal);
constexpr MenuSetting kMarkDataPoints = graphSwitch<&C::nActiveMarkDataPoints>(Command::MarkDataPoints);

bool hasComparisonSubsets(const RBaseEnt& chart)
{
    const auto& graph = static_cast<const C&>(chart);
    const SubsetRun& run = graph.subsetRuns[FIRST_AXIS];
    return std::ranges::any_of(std::views::iota(run.first, run.end),
        [&](int subset) { return graph.roleOf(subset) != SubsetRole::Plain; });
}

int undoZoomBox(RBaseEnt& chart)
{
    auto& graph = static_cast<C&>(chart);
    graph.SettleSettings();
    // The key is there without zooming, too, and then a command like any other.
    if (!graph.nZoomDirections)
        return graph.StoreChoice(Command::UndoZoom);
    // leaveZoom works on the settings directly, hence the mark and ApplyChanges after it. The host
    // is told last, when the change has been applied.
    leaveZoom(graph.graphSettings(), graph.zoomState(), graph.scrolling());
    graph.nCustomsChanged = 1;
    graph.ApplyChanges();
    graph.Notify(DVN_ZOOMOUT);
    return 1;
}

} // namespace

namespace GraphMenuLine {
constexpr MenuItem legendPlace = {{}, Text::LegendStyle, &S::nLegendStyleItem, {}, {}, kLegendPlaces};
constexpr MenuItem gridOptions = {{}, Text::GridOptions, &S::nGridOptionsItem, {}, {}, kGridOptions};
constexpr MenuItem axesSeparated = {{}, Text::MultipleAxisStyle, &S::nAxesSeparatedItem, {}, {}, kAxisStyles};
constexpr MenuItem comparisonAsNormal = {Command::ComparisonAsNormal, Text::ComparisonAsNormal,
    &S::nComparisonAsNormalItem, &kComparisonAsNormal, hasComparisonSubsets};
constexpr MenuItem markDataPoints = {
    Command::MarkDataPoints, Text::MarkDataPoints, &S::nMarkDataPointsItem, &kMarkDataPoints};
constexpr MenuItem undoZoom = {Command::UndoZoom, Text::UndoZoom, &S::nUndoZoomItem, undoZoomBox,
    isSet<&C::nZoomDirections, C>, {}, isSet<&C::nZoomed, C>};
} // namespace GraphMenuLine

namespace PlottingMethodMenu {
namespace {
// Both method settings work on the first axis and differ only in the command they count from. The
// exchange stores the method and answers whether it is a new one.
constexpr MenuSetting methodFrom(Command zero)
{
    return {zero,
        [](const RBaseEnt& chart) { return static_cast<const C&>(chart).m_nAxisMethod[FIRST_AXIS]; },
        [](RBaseEnt& chart, int method) {
            return std::exchange(static_cast<C&>(chart).m_nAxisMethod[FIRST_AXIS], method) != method;
        },
        [](const RBaseEnt& chart, int method) {
            const auto& graph = static_cast<const C&>(chart);
            // A method for positive values only is refused while the stacks of the first axis hold
            // negative ones; other methods pass without a look at the data.
            return !plottingMethod(graph, method).isPositiveOnly() || !hasNegativeInStacks(graph, FIRST_AXIS);
        }};
}
constexpr MenuSetting kMethod = methodFrom(Command::PlottingMethod);
constexpr MenuSetting kLaterMethod = methodFrom(Command::MorePlottingMethods);
// The first run of commands ends where ComparisonAsNormal begins. If that were 30 commands on,
// method 29 would still count from PlottingMethod and method 30 would become MorePlottingMethods +
// 30, not + 0.
constexpr int LATER_METHODS = Command::ComparisonAsNormal - Command::PlottingMethod;
} // namespace

std::vector<MenuItem> lines(PlacedBy points)
{
    std::vector<MenuItem> items;
    for (const PlottingMethod& method : methodsFor(points)) {
        // The variants of high-low share one command and choose DVGPM_HIGHLOW for the axis.
        const int ofAxis = isHighLowVariant(method.number) ? DVGPM_HIGHLOW : method.number;
        // The items keep the address of the setting, so it has to be one of the constants above,
        // not a local object.
        const MenuSetting& setting = ofAxis < LATER_METHODS ? kMethod : kLaterMethod;
        items.push_back({setting.zero + ofAxis, method.menuText, {}, &setting, method.offered});
    }
    return items;
}

bool isOffered(const RBaseEnt& chart)
{
    const auto& graph = static_cast<const C&>(chart);
    return graph.nPlottingMethodsChangeable && graph.naSubsetsPerAxis.GetSize() < 2;
}
} // namespace PlottingMethodMenu

int BaseGrph::LaunchPopupMenu(int x, int y)
{
    // A cursor that follows the mouse would stand still behind the menu.
    if (CursorMode::followsMouse(nCursorMode))
        DrawCursor(0, 2);
    return RBaseEnt::LaunchPopupMenu(x, y);
}

int BaseGrph::OnPopupMenuCommand(Command command)
{
    // Has to run ahead of the base class, which handles the command and may alter these settings.
    storeInForce(*this, graphSettings(), settings(), axes);
    return RBaseEnt::OnPopupMenuCommand(command);
}
