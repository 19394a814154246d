#include "entity/ChartMenu.h"
#include "entity/Customs.h"
#include "entity/HostMenuItems.h"
#include "entity/RBaseEnt.h"

int RBaseEnt::LaunchPopupMenu(int x, int y)
{
    if (!m_hWnd || !nPopupMenuAllowed || !readyToDraw)
        return 0;
    // A style that the menu does not offer could not be left again.
    if (!bMonoSymbolsOffered && nActiveViewingStyle == 2)
        nActiveViewingStyle = 1;
    const ChartMenu menu(*this);
    const RECT window = GetWindowRect(DrawWindow());
    // The pointer must not stand on the first line already.
    return TrackPopupMenu(menu.handle(), {window.left + x + 3, window.top + y + 3}, m_hWnd);
}

int RBaseEnt::OnCommand(WPARAM wParam, LPARAM lParam)
{
    const Command command{LOWORD(wParam)};
    if (command < Command::First || command >= Command::End)
        return CWnd::OnCommand(wParam, lParam);
    return RunCommand(command);
}

int RBaseEnt::RunCommand(Command command)
{
    HostMenuItems::Choice choice;
    if (HostMenuItems::Find(command, choice)) {
        nHostItemChosen = choice.item;
        nHostSubItemChosen = choice.subItem;
        Notify(DVN_HOSTMENUITEM);
        return 1;
    }
    const MenuItem* item = ChartMenu::Find(*this, command);
    if (item && item->does.action)
        return item->does.action(*this);
    // The choice is stored with all that is in force.
    SettleSettings();
    const MenuSetting* setting = item ? item->does.setting : nullptr;
    if (setting && !setting->choose(*this, command - setting->zero))
        return 1;
    return StoreChoice(command);
}

int RBaseEnt::StoreChoice(Command command)
{
    // Layout passes shrink the texts to make a picture fit. Nobody chose that size: it must not be stored.
    if (command < Command::LargeFont || command > Command::SmallFont)
        nActiveFontSize = nUserSetActive ? nUserFontSize : nFontSize;
    storeInForce(inForce(), settings(), nCustomizePrimary ? CustomsCopy::Primary : CustomsCopy::User);
    if (!nCustomizePrimary)
        nUserScrollingSubsets = nScrollSubsetsActive;
    return OnPopupMenuCommand(command);
}

int RBaseEnt::OnPopupMenuCommand(Command)
{
    nUserSetActive = !nCustomizePrimary;
    if (!nCustomizePrimary)
        bUserCustomized = 1;
    nCustomsChanged = 1;
    ApplyChanges();
    Notify(DVN_POPUPMENU);
    return 1;
}

void RBaseEnt::ApplyChanges()
{
    SettleSettings();
    ReinitializeCustoms();
    ResetImage();
    InvalidateChart();
}
