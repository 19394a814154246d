#include "entity/Command.h"
#include "kinds/pie/PieChart.h"

namespace {

/// The host's copy, the user's, the one in force, and the commands that choose a value.
constexpr struct {
    int PieSettings::*primary;
    int PieSettings::*user;
    int PieChart::*inForce;
    Command first;
    Command last;
} kCustoms[] = {
    {&PieChart::nSliceLabelType, &PieChart::nUserSliceLabelType, &PieChart::nActiveSliceLabelType,
        Command::SliceLabelPercentage, Command::SliceLabelValue},
    {&PieChart::nGroupPercentage, &PieChart::nUserGroupPercentage, &PieChart::nActiveGroupPercentage,
        Command::NoGrouping, Command::GroupUpTo5Percent},
};

} // namespace

void PieChart::StartUserCustoms()
{
    RBaseEnt::StartUserCustoms();
    for (const auto& setting : kCustoms)
        this->*setting.user = this->*setting.primary;
    nUserSliceMode = SliceMode::Default;
}

void PieChart::putCustomsInForce()
{
    for (const auto& setting : kCustoms)
        this->*setting.inForce = this->*(nUserSetActive ? setting.user : setting.primary);
    // Hosts choose slices by their data.
    nActiveSliceMode = nUserSetActive ? nUserSliceMode : SliceMode::Default;
}

int PieChart::OnPopupMenuCommand(Command command)
{
    for (const auto& setting : kCustoms) {
        // What is in force may come from the user's copy: only the choice itself goes to the host's.
        if (!nCustomizePrimary)
            this->*setting.user = this->*setting.inForce;
        else if (command >= setting.first && command <= setting.last)
            this->*setting.primary = this->*setting.inForce;
    }
    if (!nCustomizePrimary)
        nUserSliceMode = nActiveSliceMode;
    return RBaseEnt::OnPopupMenuCommand(command);
}
