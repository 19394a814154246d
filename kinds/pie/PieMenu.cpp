/*
 * Describes the pie's menu as constant tables. Two submenus, for the slice labels and for grouping
 * small slices, are tied to fields of PieChart, and MenuItems sets them among lines shared through
 * MenuLine.
 */
#include "entity/ChartMenu.h"
#include "kinds/pie/PieChart.h"
#include "resources/Texts.h"

namespace {

using S = EntitySettings;

// Both rows below point to this one setting, as they are alternatives for the same field.
constexpr MenuSetting kLabelType =
    choiceOf<&PieChart::nActiveSliceLabelType, PieChart>(Command::SliceLabelPercentage);
constexpr MenuItem kLabelTypes[] = {
    {Command::SliceLabelPercentage, Text::SliceLabelPercentage, {}, &kLabelType},
    {Command::SliceLabelValue, Text::SliceLabelValue, {}, &kLabelType},
};

constexpr MenuSetting kGrouping = choiceOf<&PieChart::nActiveGroupPercentage, PieChart>(Command::NoGrouping);
constexpr MenuItem kGroupings[] = {
    {Command::NoGrouping, Text::NoGrouping, {}, &kGrouping},
    {Command::GroupUpTo1Percent, Text::GroupUpTo1Percent, {}, &kGrouping},
    {Command::GroupUpTo2Percent, Text::GroupUpTo2Percent, {}, &kGrouping},
    {Command::GroupUpTo3Percent, Text::GroupUpTo3Percent, {}, &kGrouping},
    {Command::GroupUpTo4Percent, Text::GroupUpTo4Percent, {}, &kGrouping},
    {Command::GroupUpTo5Percent, Text::GroupUpTo5Percent, {}, &kGrouping},
};

} // namespace

std::span<const MenuItem> PieChart::MenuItems() const
{
    // Static, because the returned span only refers to the array and would dangle if it ended with
    // the call.
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        MenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        MenuLine::dataShadows,
        {{}, Text::SliceLabels, &S::nSliceLabelTypeItem, {}, {}, kLabelTypes},
        {{}, Text::GroupPercentages, &S::nGroupPercentageItem, {}, {}, kGroupings},
        MenuLine::tableAnnotations,
    };
    return items;
}
