#include "kinds/sgraph/SGraph.h"
#include "xy/core/PlottingMethods.h"
#include "xy/interact/GraphMenu.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;
using PlottingMethodMenu::highLowItem;
using PlottingMethodMenu::item;

constexpr MenuItem kPlottingMethods[] = {
    item<&C::nPointsItem>(DVGPM_POINTS, 62017),
    item<&C::nLineItem>(DVGPM_LINE, 62014),
    item<&C::nStepItem>(DVGPM_STEP, 62138),
    item<&C::nBarItem>(DVGPM_BAR, 62015),
    item<&C::nAreaItem>(DVGPM_AREA, 62018),
    item<&C::nStickItem>(DVGPM_STICK, 62053),
    item<&C::nPointsPlusBestFitLineItem>(DVGPM_POINTSPLUSBFL, 62023),
    item<&C::nPointsPlusBestFitCurveItem>(DVGPM_POINTSPLUSBFC, 62025),
    item<&C::nPointsPlusLineItem>(DVGPM_POINTSPLUSLINE, 62027),
    item<&C::nPointsPlusSplineItem>(DVGPM_POINTSPLUSSPLINE, 62028),
    item<&C::nSplineItem>(DVGPM_SPLINE, 62029),
    item<&C::nBubbleItem>(DVGPM_BUBBLE, 62054),
    item<&C::nRibbonItem>(DVGPM_RIBBON, 62144),
    item<&C::nContourLinesItem>(DVGPM_CONTOURLINES, 62145),
    item<&C::nContourColorsItem>(DVGPM_CONTOURCOLORS, 62146),
    highLowItem<1, 2>(62031),
    highLowItem<3>(62032),
    highLowItem<4>(62033),
    highLowItem<5>(62034),
    PlottingMethodMenu::undefinedHighLowItem,
};

constexpr MenuSetting kDataLabels = switchOf<&C::m_nDataLabelsActive, C>(53063);

} // namespace

std::span<const MenuItem> SGraph::MenuItems() const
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
        {53063, 62055, &S::nDataLabelsShownItem, &kDataLabels, isSet<&C::nDataLabelContent, C>},
        GraphMenuLine::comparisonAsNormal,
        GraphMenuLine::markDataPoints,
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        GraphMenuLine::undoZoom,
    };
    return items;
}
