/*
 * Builds the popup menu of the category graph as constant tables. Each group of exclusive choices
 * shares one setting that is tied to a chart member, and the main list refers to these groups as
 * submenus. Shared lines from the general menus are mixed with lines that belong to this kind of
 * graph.
 */
#include "xy/interact/GraphMenu.h"
#include "kinds/graph/Graph.h"
#include "resources/Texts.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;

// All items of a group must point to the same setting, which is given the command of the group's
// first item.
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
    // Built on the first call and never deleted, so the lines last until the program ends.
    static const auto& methods = *new auto(PlottingMethodMenu::lines(PlacedBy::Number));
    // Static, because the returned span owns nothing: a local array would be gone when the caller
    // reads it.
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
