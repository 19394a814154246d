#include "xy/interact/GraphMenu.h"

#include "xy/view/Customs.h"
#include "xy/view/ZoomedView.h"

#include <utility>

namespace {

using C = BaseGrph;
using S = EntitySettings;

constexpr int UNDO_ZOOM = 53053;

template <auto Field>
constexpr MenuSetting graphChoice(int zeroCommand)
{
    return choiceOf<Field, C>(zeroCommand);
}
template <auto Field>
constexpr MenuSetting graphSwitch(int command)
{
    return switchOf<Field, C>(command);
}

// Legend styles: below 2 at a side of the chart, then in the plotting area, or beside the axes.
constexpr int AT_A_SIDE = 1;
constexpr int IN_GRAPH = 2;
constexpr int BESIDE_AXES = 3;
constexpr int IN_GRAPH_FREE = 4;

/// The sides are 0 to 3, as in nLegendLocation.
enum LegendPlace { Hidden = -1, InsideAxis = 4, OutsideAxis = 5 };

int legendPlace(const RBaseEnt& chart)
{
    if (chart.nLegendShownItem && !chart.nLegendShown)
        return Hidden;
    switch (chart.nLegendStyle) {
    case IN_GRAPH:
    case IN_GRAPH_FREE:
        return InsideAxis;
    case BESIDE_AXES:
        return OutsideAxis;
    default:
        return chart.nLegendLocation;
    }
}

/// A legend that comes back to a place looks as it did there before.
void rememberLegendStyle(RBaseEnt& chart)
{
    if (chart.nSavedLegendStyle < 0 || chart.nSavedLegendStyle > AT_A_SIDE)
        chart.nSavedLegendStyle = chart.nLegendStyle <= AT_A_SIDE ? chart.nLegendStyle : AT_A_SIDE;
    if (chart.m_savedLegendInsideMode < 0)
        chart.m_savedLegendInsideMode = chart.nLegendStyle == IN_GRAPH_FREE ? IN_GRAPH_FREE : IN_GRAPH;
}

bool placeLegend(RBaseEnt& chart, int place)
{
    if (place == Hidden)
        return std::exchange(chart.nLegendShown, 0) != 0;
    rememberLegendStyle(chart);
    if (place == InsideAxis) {
        chart.nLegendStyle = chart.m_savedLegendInsideMode;
    } else if (place == OutsideAxis) {
        chart.nLegendStyle = BESIDE_AXES;
        static_cast<C&>(chart).nAxesSeparated = 1;
    } else {
        chart.nLegendStyle = chart.nSavedLegendStyle;
        chart.nLegendLocation = place;
    }
    if (chart.nLegendShownItem)
        chart.nLegendShown = 1;
    return true;
}

constexpr MenuSetting kLegendPlace = {53107, legendPlace, placeLegend};

/// The legend of contour colors has its own place.
bool canStandInside(const RBaseEnt& chart)
{
    const auto& graph = static_cast<const C&>(chart);
    constexpr int contourLines = 23;
    const bool hasContours = graph.nContourLinesItem || graph.nContourColorsItem ||
                             chart.axes[FIRST_AXIS].nPlottingMethod >= contourLines;
    return graph.m_bPointXAxis || !hasContours;
}

bool canStandBesideAxes(const RBaseEnt& chart)
{
    const auto& graph = static_cast<const C&>(chart);
    const NCUIntArray& bands = graph.naAxesPerBand.IsEmpty() ? graph.naSubsetsPerAxis : graph.naAxesPerBand;
    return canStandInside(chart) && bands.GetSize() > 1;
}

constexpr MenuItem kLegendPlaces[] = {
    {53106, 62204, &S::nLegendShownItem, &kLegendPlace},
    {53107, 62205, {}, &kLegendPlace},
    {53108, 62206, {}, &kLegendPlace},
    {53109, 62207, {}, &kLegendPlace},
    {53110, 62208, {}, &kLegendPlace},
    {53111, 62221, {}, &kLegendPlace, canStandInside},
    {53112, 62222, {}, &kLegendPlace, canStandBesideAxes},
};

constexpr MenuSetting kGridInFront = graphSwitch<&C::m_bCurGridInFront>(53046);
constexpr MenuSetting kXTicksExtended = graphSwitch<&C::nXTicksExtended>(54145);
constexpr MenuSetting kGridLines = graphChoice<&C::m_nCurGridLineControl>(53042);
constexpr MenuSetting kGridLineStyle = graphChoice<&C::nGridLineStyle>(53114);
/// All axes follow the first one.
constexpr MenuSetting kYTicksExtended = {53142,
    [](const RBaseEnt& chart) -> int { return chart.axes[FIRST_AXIS].nYTicksExtended != 0; },
    [](RBaseEnt& chart, int) {
        const int extended = !chart.axes[FIRST_AXIS].nYTicksExtended;
        for (AxisSettings& axis : chart.axes)
            axis.nYTicksExtended = extended;
        return true;
    }};

constexpr MenuItem SEPARATOR;
constexpr MenuItem kGridOptions[] = {
    {53046, 62039, &S::nGridInFrontItem, &kGridInFront},
    {53143, 62241, &S::nYTicksExtendedItem, &kYTicksExtended},
    // Points have no minor ticks between them.
    {54145, 62244, &S::nXTicksExtendedItem, &kXTicksExtended, isClear<&C::m_bPointXAxis, C>},
    SEPARATOR,
    {53042, 61999, {}, &kGridLines},
    {53043, 62000, {}, &kGridLines},
    {53044, 62001, {}, &kGridLines},
    {53045, 62002, {}, &kGridLines},
    SEPARATOR,
    {53114, 62223, {}, &kGridLineStyle},
    {53115, 62224, {}, &kGridLineStyle},
    {53116, 62225, {}, &kGridLineStyle},
    {53117, 62226, {}, &kGridLineStyle},
    {53118, 62227, {}, &kGridLineStyle},
};

constexpr MenuSetting kAxesSeparated = graphChoice<&C::nAxesSeparated>(53124);
constexpr MenuItem kAxisStyles[] = {
    {53124, 62215, {}, &kAxesSeparated},
    {53125, 62216, {}, &kAxesSeparated},
};

constexpr MenuSetting kComparisonAsNormal = graphSwitch<&C::m_bComparisonAsNormal>(53041);
constexpr MenuSetting kMarkDataPoints = graphSwitch<&C::nActiveMarkDataPoints>(53064);

bool hasComparisonSubsets(const RBaseEnt& chart)
{
    const SubsetRun& run = static_cast<const C&>(chart).subsetRuns[FIRST_AXIS];
    return run.comparison < run.end;
}

} // namespace

namespace GraphMenuLine {
constexpr MenuItem legendPlace = {0, 62209, &S::nLegendStyleItem, {}, {}, kLegendPlaces};
constexpr MenuItem gridOptions = {0, 62038, &S::nGridOptionsItem, {}, {}, kGridOptions};
constexpr MenuItem axesSeparated = {0, 62217, &S::nAxesSeparatedItem, {}, {}, kAxisStyles};
constexpr MenuItem comparisonAsNormal = {
    53041, 62043, &S::nComparisonAsNormalItem, &kComparisonAsNormal, hasComparisonSubsets};
constexpr MenuItem markDataPoints = {53064, 62044, &S::nMarkDataPointsItem, &kMarkDataPoints};
constexpr MenuItem undoZoom = {
    UNDO_ZOOM, 62046, &S::nUndoZoomItem, {}, isSet<&C::nZoomDirections, C>, {}, isSet<&C::nZoomed, C>};
} // namespace GraphMenuLine

namespace PlottingMethodMenu {
constexpr MenuSetting choice = {53010,
    [](const RBaseEnt& chart) { return static_cast<const C&>(chart).m_nAxisMethod[FIRST_AXIS]; },
    [](RBaseEnt& chart, int method) {
        return std::exchange(static_cast<C&>(chart).m_nAxisMethod[FIRST_AXIS], method) != method;
    }};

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

int BaseGrph::OnPopupMenuCommand(int command)
{
    if (command != UNDO_ZOOM || !nZoomDirections) {
        storeInForce(*this, *this, *this, axes);
        return RBaseEnt::OnPopupMenuCommand(command);
    }
    leaveZoom(*this, *this, *this);
    if (!bUserCustomized)
        StartUserCustoms();
    bUserCustomized = 1;
    nCustomsChanged = 1;
    ApplyChanges();
    Notify(DVN_ZOOMOUT);
    return 1;
}
