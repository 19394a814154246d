#include "entity/ChartMenu.h"
#include "kinds/pie/PieChart.h"

namespace {

using S = EntitySettings;

constexpr int LABEL_AS_PERCENTAGE = 53054;
constexpr int LABEL_AS_VALUE = 53055;
constexpr int NO_GROUPS = 53057;
constexpr int GROUPS_OF_5_PERCENT = 53062;

constexpr MenuSetting kLabelType = choiceOf<&PieChart::DataLabelMode, PieChart>(LABEL_AS_PERCENTAGE);
constexpr MenuItem kLabelTypes[] = {
    {LABEL_AS_PERCENTAGE, 62070, {}, &kLabelType},
    {LABEL_AS_VALUE, 62071, {}, &kLabelType},
};

constexpr MenuSetting kGrouping = choiceOf<&PieChart::GroupingPercent, PieChart>(NO_GROUPS);
constexpr MenuItem kGroupings[] = {
    {NO_GROUPS, 62072, {}, &kGrouping},
    {53058, 62073, {}, &kGrouping},
    {53059, 62074, {}, &kGrouping},
    {53060, 62075, {}, &kGrouping},
    {53061, 62076, {}, &kGrouping},
    {GROUPS_OF_5_PERCENT, 62077, {}, &kGrouping},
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
        // What is in force may come from the user's copy: only the choice itself goes to the host's.
        if (command == LABEL_AS_PERCENTAGE || command == LABEL_AS_VALUE)
            nSliceLabelType = DataLabelMode;
        else if (command >= NO_GROUPS && command <= GROUPS_OF_5_PERCENT)
            nGroupPercentage = GroupingPercent;
    } else {
        nUserSliceLabelType = DataLabelMode;
        nUserGroupPercentage = GroupingPercent;
        userSliceMode = sliceMode;
    }
    return RBaseEnt::OnPopupMenuCommand(command);
}
