/*
 * Builds the menu of this graph kind as one fixed table of shared lines, plus a data-label line
 * bound to its own setting.
 */
#include "kinds/sgraph/SGraph.h"
#include "resources/Texts.h"
#include "xy/interact/GraphMenu.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;

constexpr MenuSetting kDataLabels = switchOf<&C::m_nDataLabelsActive, C>(Command::DataLabels);

} // namespace

std::span<const MenuItem> SGraph::MenuItems() const
{
    // On the heap and never deleted, so the lines outlive static destruction; it must come before
    // the table, whose initializer reads it.
    static const auto& methods = *new auto(PlottingMethodMenu::lines(PlacedBy::Value));
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        GraphMenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        PlottingMethodMenu::submenu(methods),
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
    // The span views a static array, so it stays valid after the return.
    return items;
}
