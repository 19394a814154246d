#include "entity/ChartMenu.h"
#include "kinds/pie/PieChart.h"

namespace {

using S = EntitySettings;

constexpr MenuSetting kLabelType = choiceOf<&PieChart::DataLabelMode, PieChart>(53054);
constexpr MenuItem kLabelTypes[] = {
    {53054, 62070, {}, &kLabelType},
    {53055, 62071, {}, &kLabelType},
};

constexpr MenuSetting kGrouping = choiceOf<&PieChart::GroupingPercent, PieChart>(53057);
constexpr MenuItem kGroupings[] = {
    {53057, 62072, {}, &kGrouping},
    {53058, 62073, {}, &kGrouping},
    {53059, 62074, {}, &kGrouping},
    {53060, 62075, {}, &kGrouping},
    {53061, 62076, {}, &kGrouping},
    {53062, 62077, {}, &kGrouping},
};

} // namespace

std::span<const MenuItem> PieChart::MenuItems() const
{
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        MenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        MenuLine::dataShadows,
        {0, 62078, &S::nSliceLabelTypeItem, {}, {}, kLabelTypes},
        {0, 62079, &S::nGroupPercentageItem, {}, {}, kGroupings},
        MenuLine::tableAnnotations,
    };
    return items;
}

int PieChart::OnPopupMenuCommand(int command)
{
    if (nCustomizePrimary) {
        nSliceLabelType = DataLabelMode;
        nGroupPercentage = GroupingPercent;
    } else {
        nUserSliceLabelType = DataLabelMode;
        nUserGroupPercentage = GroupingPercent;
        userSliceMode = sliceMode;
    }
    return RBaseEnt::OnPopupMenuCommand(command);
}
