/*
 * Runs the customize dialog and the maximized view of a chart and carries the user's answer back
 * into the chart. LaunchCustomize gathers the pages that may be shown, then either runs the dialog
 * modally and passes its result to OnCustomized, or leaves it open and returns 0 at once.
 * OnCustomized puts the choices in force, notifies the host and goes on to export or to
 * ShowMaximized when the result asks for it.
 */
#include "entity/Customs.h"
#include "entity/RBaseEnt.h"
#include "talvordl.h"

#include <algorithm>
#include <span>

std::vector<int> RBaseEnt::CustomizePages() const
{
    const bool pie = nObjectType == DVOT_PIECHART;
    const struct {
        int id;
        bool shown;
    } pages[] = {
        {DVP_nSHOWGENERALPAGE, nShowGeneralPage != 0},
        // The choice of slices belongs to the user alone.
        {DVP_nSHOWPLOTPAGE, nShowPlotPage && !(pie && nCustomizePrimary)},
        {DVP_nSHOWFONTPAGE, nShowFontPage != 0},
        {DVP_nSHOWCOLORPAGE, nShowColorPage != 0},
        {DVP_nSHOWSTYLEPAGE, nShowStylePage != 0},
    };
    std::vector<int> shown;
    for (const auto& page : pages)
        if (page.shown)
            shown.push_back(page.id);
    return shown;
}

void RBaseEnt::StartUserCustoms()
{
    SettingsInForce host;
    putInForce(*this, CustomsCopy::Primary, host);
    storeInForce(host, settings(), CustomsCopy::User);
    nUserScrollingSubsets = nScrollingSubsets;
}

int RBaseEnt::LaunchCustomize()
{
    const std::vector<int> pages = CustomizePages();
    // The wish for a page holds for one launch: exchange sets it back to 0. The start page is an
    // index among the shown pages, not an id, so without the plot page the font page is 1 instead
    // of 2. A page that is not shown leads to index 0.
    const auto wanted = std::find(pages.begin(), pages.end(), std::exchange(nCustomizePage, 0));
    const int startPage = wanted == pages.end() ? 0 : static_cast<int>(wanted - pages.begin());
    const auto make = [&] { return dialogs.Make(dialogFactory().customize, startPage); };
    if (!nModalDialogs) {
        if (!dialogs.BringForward(DialogSet::Customize))
            dialogs.Open(DialogSet::Customize, make());
        return 0;
    }
    const int result = dialogs.RunModal(make());
    OnCustomized(result);
    return result;
}

void RBaseEnt::OnCustomized(int result)
{
    nDialogResult = result;
    if (result == DVDR_CANCEL) {
        // The dialog has wiped away the lines of a cursor that follows the mouse.
        if (nCachedBitmapUsed && nCachedBitmapKept && nCachedBitmapDC &&
            CursorMode::followsMouse(nCursorMode))
            InvalidateRect(DrawWindow(), nullptr);
        return;
    }
    // An open dialog has applied its choices itself.
    if ((result == DVDR_OK && nModalDialogs) || result == DVDR_ORIGINAL) {
        // Has to be asked before nUserSetActive changes below. The user's set is copied from the
        // host's only while it is not active yet, so a later OK does not start it afresh.
        if (result == DVDR_OK && !nCustomizePrimary && !nUserSetActive)
            StartUserCustoms();
        nCustomsChanged = 1;
        nUserSetActive = result == DVDR_OK && !nCustomizePrimary;
        if (nUserSetActive)
            bUserCustomized = 1;
        ApplyChanges();
    }
    // A modal dialog ends for the host when all is done that it led to.
    const bool first = !nModalDialogs;
    // An open dialog is reported before export or maximizing, and an answer of 0 stops both. After
    // a modal one the notification comes last and its answer is not used.
    if (result != -1 && first && !Notify(DVN_CUSTOMIZEDONE))
        return;
    if (result == DVDR_EXPORT || result == DVDR_MAXIMIZE)
        UpdateWindow(m_hWnd);
    if (result == DVDR_EXPORT)
        LaunchExport();
    else if (result == DVDR_MAXIMIZE)
        ShowMaximized();
    if (result != -1 && !first)
        Notify(DVN_CUSTOMIZEDONE);
}

int RBaseEnt::LaunchColorPage()
{
    nCustomizePage = DVP_nSHOWCOLORPAGE;
    return LaunchCustomize();
}

int RBaseEnt::LaunchFontPage()
{
    nCustomizePage = DVP_nSHOWFONTPAGE;
    return LaunchCustomize();
}

int RBaseEnt::ShowMaximized()
{
    if (!nMaximizeAllowed)
        return 0;
    if (!nModalDialogs && dialogs.BringForward(DialogSet::Maximize))
        return 1;
    // The dialog gets the serialized chart as a vector of its own, because `memory` ends with this
    // method while an open dialog stays.
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    Serialize(ar, false);
    const std::span<const std::byte> bytes = memory.bytes();
    auto dialog = dialogs.Make(dialogFactory().maximize, std::vector<std::byte>(bytes.begin(), bytes.end()));
    if (!nModalDialogs)
        return dialogs.Open(DialogSet::Maximize, std::move(dialog));
    return dialogs.RunModal(std::move(dialog)) != -1;
}
