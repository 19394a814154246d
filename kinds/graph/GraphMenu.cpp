#include "xy/interact/GraphMenu.h"
#include "kinds/graph/Graph.h"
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

constexpr MenuItem stackedItem(int method, int text, bool (*offered)(const RBaseEnt&))
{
    return {53010 + method, text, {}, &PlottingMethodMenu::choice, offered};
}

constexpr MenuItem kPlottingMethods[] = {
    item<&C::nLineItem>(DVGPM_LINE, 62014),
    item<&C::nStepItem>(DVGPM_STEP, 62138),
    item<&C::nBarItem>(DVGPM_BAR, 62015),
    item<&C::nHorizontalBarItem>(DVGPM_HORZBAR, 62016),
    stackedItem(DVGPM_HORZBARSTACKED, 62134, canStackBars),
    stackedItem(DVGPM_HORZBARSTACKEDPCT, 62135, canStackHorizontalShares),
    item<&C::nPointsItem>(DVGPM_POINTS, 62017),
    item<&C::nAreaItem>(DVGPM_AREA, 62018),
    stackedItem(DVGPM_BARSTACKED, 62019, canStack),
    stackedItem(DVGPM_BARSTACKEDPCT, 62020, canStackShares),
    stackedItem(DVGPM_AREASTACKED, 62021, canStackAreas),
    stackedItem(DVGPM_AREASTACKEDPCT, 62022, canStackShares),
    item<&C::nPointsPlusBestFitLineItem>(DVGPM_POINTSPLUSBFL, 62023),
    item<&C::nPointsPlusBestFitLine2Item>(DVGPM_POINTSPLUSBFL2, 62024),
    item<&C::nPointsPlusBestFitCurveItem>(DVGPM_POINTSPLUSBFC, 62025),
    item<&C::nPointsPlusBestFitCurve2Item>(DVGPM_POINTSPLUSBFC2, 62026),
    item<&C::nPointsPlusLineItem>(DVGPM_POINTSPLUSLINE, 62027),
    item<&C::nPointsPlusSplineItem>(DVGPM_POINTSPLUSSPLINE, 62028),
    item<&C::nSplineItem>(DVGPM_SPLINE, 62029),
    item<&C::nHistogramItem>(DVGPM_HISTOGRAM, 62030),
    item<&C::nRibbonItem>(DVGPM_RIBBON, 62144),
    highLowItem<1, 2>(62031),
    highLowItem<3>(62032),
    highLowItem<4>(62033),
    highLowItem<5>(62034),
    PlottingMethodMenu::undefinedHighLowItem,
};

constexpr MenuSetting kGraphAndTable = choiceOf<&C::m_nCurGraphAndTable, C>(53047);
constexpr MenuItem kGraphAndTables[] = {
    {53047, 62003, {}, &kGraphAndTable},
    {53048, 62004, {}, &kGraphAndTable},
    {53049, 62005, {}, &kGraphAndTable},
};

constexpr MenuSetting kTableWhat = choiceOf<&C::m_nTableWhatActive, C>(53050);
constexpr MenuItem kTableWhats[] = {
    {53050, 62009, {}, &kTableWhat},
    {53051, 62010, {}, &kTableWhat},
};

constexpr MenuSetting kOrientation = choiceOf<&C::m_nPointLabelOrientation, C>(53066);
constexpr MenuItem kOrientations[] = {
    {53066, 62006, {}, &kOrientation},
    {53067, 62007, {}, &kOrientation},
    {53068, 62008, {}, &kOrientation},
    {53069, 62254, {}, &kOrientation, isClear<&C::nXDateMode, C>},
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
        {0, 62040, &S::nGraphAndTableItem, {}, isSet<&C::nAnyTableItem>, kGraphAndTables},
        {0, 62041, &S::nTableWhatItem, {}, isSet<&C::nAnyTableItem>, kTableWhats},
        {0, 62042, &S::nPointLabelOrientationItem, {}, {}, kOrientations},
        GraphMenuLine::comparisonAsNormal,
        GraphMenuLine::markDataPoints,
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        GraphMenuLine::undoZoom,
    };
    return items;
}
