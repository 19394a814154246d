#include "kinds/pgraph/PGraph.h"
#include "xy/interact/GraphMenu.h"
#include "xy/scaling/PolarMapping.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;
using PlottingMethodMenu::item;

bool showsAngles(const RBaseEnt& chart)
{
    return !isSmithChart(static_cast<const C&>(chart));
}
bool showsImpedances(const RBaseEnt& chart)
{
    return !showsAngles(chart);
}
/// Bars around a hub know no other method and no marks.
bool showsPoints(const RBaseEnt& chart)
{
    return !isStackedPolarChart(static_cast<const C&>(chart));
}
bool hasMethods(const RBaseEnt& chart)
{
    return showsPoints(chart) && PlottingMethodMenu::isOffered(chart);
}
bool hasDataLabels(const RBaseEnt& chart)
{
    return showsPoints(chart) && isSet<&C::nDataLabelContent, C>(chart);
}

constexpr MenuItem kPlottingMethods[] = {
    item<&C::nPointsItem>(DVGPM_POINTS, 62017),
    item<&C::nLineItem>(DVGPM_LINE, 62014),
    item<&C::nStickItem>(DVGPM_BAR, 62053),
    item<&C::nPointsPlusLineItem>(DVGPM_POINTSPLUSLINE, 62027),
};

constexpr MenuSetting kRadiusLabels = switchOf<&C::m_bCurGridInFront, C>(53046);
constexpr MenuSetting kAngleTicksExtended = switchOf<&C::nXTicksExtended, C>(53143);
constexpr MenuSetting kRadiusTicksExtended = {54144,
    [](const RBaseEnt& chart) -> int { return chart.axes[FIRST_AXIS].nYTicksExtended != 0; },
    [](RBaseEnt& chart, int) {
        int& extended = chart.axes[FIRST_AXIS].nYTicksExtended;
        extended = !extended;
        return true;
    }};
constexpr MenuSetting kGridLines = choiceOf<&C::m_nCurGridLineControl, C>(53042);
constexpr MenuSetting kGridLineStyle = choiceOf<&C::nGridLineStyle, C>(53114);

constexpr MenuItem SEPARATOR;
constexpr MenuItem kGridOptions[] = {
    {53046, 62066, &S::nGridInFrontItem, &kRadiusLabels, showsAngles},
    {53046, 62067, &S::nGridInFrontItem, &kRadiusLabels, showsImpedances},
    {54145, 62246, &S::nYTicksExtendedItem, &kRadiusTicksExtended},
    {53143, 62245, &S::nXTicksExtendedItem, &kAngleTicksExtended},
    SEPARATOR,
    {53042, 62060, {}, &kGridLines, showsAngles},
    {53042, 62063, {}, &kGridLines, showsImpedances},
    {53043, 62061, {}, &kGridLines, showsAngles},
    {53043, 62064, {}, &kGridLines, showsImpedances},
    {53044, 62062, {}, &kGridLines, showsAngles},
    {53044, 62065, {}, &kGridLines, showsImpedances},
    {53045, 62002, {}, &kGridLines},
    SEPARATOR,
    {53114, 62223, {}, &kGridLineStyle},
    {53115, 62224, {}, &kGridLineStyle},
    {53116, 62225, {}, &kGridLineStyle},
    {53117, 62226, {}, &kGridLineStyle},
    {53118, 62227, {}, &kGridLineStyle},
};

constexpr MenuSetting kDataLabels = switchOf<&C::m_nDataLabelsActive, C>(53063);

MenuItem when(bool (*offered)(const RBaseEnt&), MenuItem item)
{
    item.offered = offered;
    return item;
}

} // namespace

std::span<const MenuItem> PGraph::MenuItems() const
{
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        MenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        when(hasMethods, PlottingMethodMenu::submenu(kPlottingMethods)),
        when(showsPoints, MenuLine::dataShadows),
        {53063, 62055, &S::nDataLabelsShownItem, &kDataLabels, hasDataLabels},
        when(showsPoints, GraphMenuLine::markDataPoints),
        {0, 62038, &S::nGridOptionsItem, {}, {}, kGridOptions},
        GraphMenuLine::comparisonAsNormal,
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        GraphMenuLine::undoZoom,
    };
    return items;
}
