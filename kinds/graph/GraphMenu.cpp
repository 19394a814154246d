#include "xy/interact/GraphMenu.h"
#include "kinds/graph/Graph.h"
#include "resources/Texts.h"
#include "xy/scaling/StackedSums.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;
using PlottingMethodMenu::highLowItem;
using PlottingMethodMenu::item;

bool canStack(const RBaseEnt& chart)
{
    return !static_cast<const C&>(chart).nStackedMethodsLocked;
}
/// Parts of a whole cannot be negative.
bool canStackShares(const RBaseEnt& chart)
{
    return canStack(chart) && !hasNegativeInStacks(static_cast<const C&>(chart), FIRST_AXIS);
}
bool canStackAreas(const RBaseEnt& chart)
{
    return canStackShares(chart) && !static_cast<const C&>(chart).nStacksFloating;
}
bool canStackBars(const RBaseEnt& chart)
{
    return canStack(chart) && static_cast<const C&>(chart).nHorizontalBarStackedItem;
}
bool canStackHorizontalShares(const RBaseEnt& chart)
{
    return canStackBars(chart) && canStackShares(chart);
}

constexpr MenuItem stackedItem(int method, Text text, bool (*offered)(const RBaseEnt&))
{
    return {Command::PlottingMethod + method, text, {}, &PlottingMethodMenu::choice, offered};
}

constexpr MenuItem kPlottingMethods[] = {
    item<&C::nLineItem>(DVGPM_LINE, Text::Line),
    item<&C::nStepItem>(DVGPM_STEP, Text::Step),
    item<&C::nBarItem>(DVGPM_BAR, Text::Bar),
    item<&C::nHorizontalBarItem>(DVGPM_HORZBAR, Text::HorizontalBar),
    stackedItem(DVGPM_HORZBARSTACKED, Text::HorizontalBarStacked, canStackBars),
    stackedItem(DVGPM_HORZBARSTACKEDPCT, Text::HorizontalBarStackedPercent, canStackHorizontalShares),
    item<&C::nPointsItem>(DVGPM_POINTS, Text::Points),
    item<&C::nAreaItem>(DVGPM_AREA, Text::Area),
    stackedItem(DVGPM_BARSTACKED, Text::BarStacked, canStack),
    stackedItem(DVGPM_BARSTACKEDPCT, Text::BarStackedPercent, canStackShares),
    stackedItem(DVGPM_AREASTACKED, Text::AreaStacked, canStackAreas),
    stackedItem(DVGPM_AREASTACKEDPCT, Text::AreaStackedPercent, canStackShares),
    item<&C::nPointsPlusBestFitLineItem>(DVGPM_POINTSPLUSBFL, Text::BestFitLine),
    item<&C::nPointsPlusBestFitLine2Item>(DVGPM_POINTSPLUSBFL2, Text::BestFitLine2),
    item<&C::nPointsPlusBestFitCurveItem>(DVGPM_POINTSPLUSBFC, Text::BestFitCurve),
    item<&C::nPointsPlusBestFitCurve2Item>(DVGPM_POINTSPLUSBFC2, Text::BestFitCurve2),
    item<&C::nPointsPlusLineItem>(DVGPM_POINTSPLUSLINE, Text::PointsAndLine),
    item<&C::nPointsPlusSplineItem>(DVGPM_POINTSPLUSSPLINE, Text::PointsAndSpline),
    item<&C::nSplineItem>(DVGPM_SPLINE, Text::Spline),
    item<&C::nHistogramItem>(DVGPM_HISTOGRAM, Text::Histogram),
    item<&C::nRibbonItem>(DVGPM_RIBBON, Text::Ribbon),
    highLowItem<1, 2>(Text::HighLow),
    highLowItem<3>(Text::HighLowClose),
    highLowItem<4>(Text::OpenHighLowClose),
    highLowItem<5>(Text::CandleStick),
    PlottingMethodMenu::undefinedHighLowItem,
};

constexpr MenuSetting kGraphAndTable = choiceOf<&C::m_nCurGraphAndTable, C>(Command::Graph);
constexpr MenuItem kGraphAndTables[] = {
    {Command::Graph, Text::Graph, {}, &kGraphAndTable},
    {Command::Table, Text::Table, {}, &kGraphAndTable},
    {Command::GraphAndTable, Text::GraphAndTable, {}, &kGraphAndTable},
};

constexpr MenuSetting kTableWhat = choiceOf<&C::m_nTableWhatActive, C>(Command::TableGraphedSubsets);
constexpr MenuItem kTableWhats[] = {
    {Command::TableGraphedSubsets, Text::GraphedSubsets, {}, &kTableWhat},
    {Command::TableAllSubsets, Text::AllSubsets, {}, &kTableWhat},
};

constexpr MenuSetting kOrientation = choiceOf<&C::m_nPointLabelOrientation, C>(Command::LabelsAuto);
constexpr MenuItem kOrientations[] = {
    {Command::LabelsAuto, Text::LabelsAuto, {}, &kOrientation},
    {Command::LabelsVertical, Text::LabelsVertical, {}, &kOrientation},
    {Command::LabelsHorizontal, Text::LabelsHorizontal, {}, &kOrientation},
    {Command::LabelsSlanted, Text::LabelsSlanted, {}, &kOrientation, isClear<&C::nXDateMode, C>},
};

} // namespace

std::span<const MenuItem> Graph::MenuItems() const
{
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        GraphMenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        PlottingMethodMenu::submenu(kPlottingMethods),
        MenuLine::dataShadows,
        GraphMenuLine::gridOptions,
        GraphMenuLine::axesSeparated,
        {{}, Text::GraphAndOrTable, &S::nGraphAndTableItem, {}, isSet<&C::nAnyTableItem>, kGraphAndTables},
        {{}, Text::WhatToTable, &S::nTableWhatItem, {}, isSet<&C::nAnyTableItem>, kTableWhats},
        {{}, Text::PointLabelOrientation, &S::nPointLabelOrientationItem, {}, {}, kOrientations},
        GraphMenuLine::comparisonAsNormal,
        GraphMenuLine::markDataPoints,
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        GraphMenuLine::undoZoom,
    };
    return items;
}
