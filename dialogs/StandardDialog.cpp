/*
 * Holds what chart dialogs share: creation with help, cancelling, and closing on deactivation.
 * RunModal sets m_modal before the dialog runs, because WindowProc and Finish depend on it.
 */
#include "dialogs/StandardDialog.h"

#include "entity/HelpContexts.h"
#include "platform/app.h"

#include <algorithm>

int StandardDialog::RunModal()
{
    m_modal = true;
    return DoModal();
}

bool StandardDialog::Create(HWND owner, const std::string& caption, std::span<const DialogItem> items)
{
    // A copy, since the help button is taken out of it when the chart hides help; m_helpButton
    // then stays 0.
    std::vector<DialogItem> offered(items.begin(), items.end());
    const auto help = std::find_if(offered.begin(), offered.end(),
        [](const DialogItem& item) { return item.kind == ItemKind::HelpPush; });
    if (help != offered.end() && m_chart.nHelpHidden)
        offered.erase(help);
    else if (help != offered.end())
        m_helpButton = help->id;
    if (!CDialog::Create(owner, caption, offered))
        return false;
    setHelpContext(GetSafeHwnd(), m_helpContext);
    for (const auto& [id, window] : Items())
        setHelpContext(window, m_helpContext);
    return true;
}

LRESULT StandardDialog::WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    // Posted and not sent, so that the change of activation is over before the window closes. A
    // modal dialog stays open.
    if (message == WM_ACTIVATE && !wParam && !m_modal && m_chart.nCloseOnDeactivate)
        PostMessage(GetSafeHwnd(), WM_CLOSE, 0, 0);
    return CDialog::WindowProc(message, wParam, lParam);
}

void StandardDialog::OnItem(int id)
{
    if (id == IDCANCEL)
        EndDialog(DVDR_CANCEL);
    else if (id == m_helpButton)
        WinHelp(GetParent(GetSafeHwnd()), m_chart.szHelpFile.c_str(), m_helpContext);
}

// Falls back to the subtitle if there is no main title, with 48 as the limit for the length.
std::string shortTitle(const RBaseEnt& chart)
{
    constexpr std::size_t LONGEST = 48;
    return ToUtf8(
        chart.szMainTitle.empty() ? chart.szSubTitle : chart.szMainTitle, chart.nCharacterSet, LONGEST);
}
