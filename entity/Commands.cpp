#include "entity/ChartMenu.h"
#include "entity/Customs.h"
#include "entity/HelpContexts.h"
#include "entity/HostMenuItems.h"
#include "entity/RBaseEnt.h"
#include "platform/app.h"

#include <algorithm>
#include <iterator>

namespace {

int showHelp(RBaseEnt& chart)
{
    if (const int subject = getHelpContext(chart.GetSafeHwnd()))
        WinHelp(chart.GetSafeHwnd(), chart.szHelpFile.c_str(), subject);
    return 1;
}

/// Commands that are over with what they open.
constexpr struct {
    Command command;
    int (*launch)(RBaseEnt& chart);
} kLaunchers[] = {
    {Command::Maximize, [](RBaseEnt& chart) { return chart.ShowMaximized(); }},
    {Command::Export, [](RBaseEnt& chart) { return chart.LaunchExport(); }},
    {Command::Customize, [](RBaseEnt& chart) { return chart.LaunchCustomize(); }},
    {Command::Help, showHelp},
};

} // namespace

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
    if (command < Command::First || command > Command::Last)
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
    const auto launcher = std::find_if(std::begin(kLaunchers), std::end(kLaunchers),
        [command](const auto& row) { return row.command == command; });
    if (launcher != std::end(kLaunchers))
        return launcher->launch(*this);

    // The choice is stored with all that is in force.
    SettleSettings();
    if (command == Command::FontPage || command == Command::ColorPage) {
        const HWND window = m_hWnd;
        command == Command::FontPage ? LaunchFontPage() : LaunchColorPage();
        if (m_hWnd != window)
            return 1;
        // The dialog has stored what the user chose there.
        nCustomsChanged = 1;
        ApplyChanges();
        Notify(DVN_POPUPMENU);
        return 1;
    }
    const int wantedFontSize = nUserSetActive ? nUserFontSize : nFontSize;
    const MenuItem* item = ChartMenu::Find(*this, command);
    // Some items choose nothing: there is nothing to store in the copy that users customize.
    if (item && !item->setting && item->offered && item->offered(*this))
        return OnPopupMenuCommand(command);
    if (item && item->setting && !item->setting->choose(*this, command - item->setting->zero))
        return 1;
    // Layout passes shrink the texts to make a picture fit. Nobody chose that size: it must not be stored.
    if (command < Command::LargeFont || command > Command::SmallFont)
        nActiveFontSize = wantedFontSize;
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
