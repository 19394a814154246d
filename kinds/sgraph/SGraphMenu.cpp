#include "kinds/sgraph/SGraph.h"
#include "resources/Texts.h"
#include "xy/core/PlottingMethods.h"
#include "xy/interact/GraphMenu.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;
using PlottingMethodMenu::highLowItem;
using PlottingMethodMenu::item;

constexpr MenuItem kPlottingMethods[] = {
    item<&C::nPointsItem>(DVGPM_POINTS, Text::Points),
    item<&C::nLineItem>(DVGPM_LINE, Text::Line),
    item<&C::nStepItem>(DVGPM_STEP, Text::Step),
    item<&C::nBarItem>(DVGPM_BAR, Text::Bar),
    item<&C::nAreaItem>(DVGPM_AREA, Text::Area),
    item<&C::nStickItem>(DVGPM_STICK, Text::Stick),
    item<&C::nPointsPlusBestFitLineItem>(DVGPM_POINTSPLUSBFL, Text::BestFitLine),
    item<&C::nPointsPlusBestFitCurveItem>(DVGPM_POINTSPLUSBFC, Text::BestFitCurve),
    item<&C::nPointsPlusLineItem>(DVGPM_POINTSPLUSLINE, Text::PointsAndLine),
    item<&C::nPointsPlusSplineItem>(DVGPM_POINTSPLUSSPLINE, Text::PointsAndSpline),
    item<&C::nSplineItem>(DVGPM_SPLINE, Text::Spline),
    item<&C::nBubbleItem>(DVGPM_BUBBLE, Text::Bubble),
    item<&C::nRibbonItem>(DVGPM_RIBBON, Text::Ribbon),
    item<&C::nContourLinesItem>(DVGPM_CONTOURLINES, Text::ContourLines),
    item<&C::nContourColorsItem>(DVGPM_CONTOURCOLORS, Text::ContourColors),
    highLowItem<1, 2>(Text::HighLow),
    highLowItem<3>(Text::HighLowClose),
    highLowItem<4>(Text::OpenHighLowClose),
    highLowItem<5>(Text::CandleStick),
    PlottingMethodMenu::undefinedHighLowItem,
};

constexpr MenuSetting kDataLabels = switchOf<&C::m_nDataLabelsActive, C>(Command::DataLabels);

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
        {Command::DataLabels, Text::DataLabels, &S::nDataLabelsShownItem, &kDataLabels,
            isSet<&C::nDataLabelContent, C>},
        GraphMenuLine::comparisonAsNormal,
        GraphMenuLine::markDataPoints,
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        GraphMenuLine::undoZoom,
    };
    return items;
}
