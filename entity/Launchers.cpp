#include "entity/RBaseEnt.h"

#include <span>

int RBaseEnt::GetCustomizePageIndex(int page)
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
    int position = 0;
    for (const auto& p : pages) {
        if (p.id == page)
            return p.shown ? position : 0;
        position += p.shown;
    }
    return 0;
}

int RBaseEnt::LaunchCustomize()
{
    const int startPage = GetCustomizePageIndex(std::exchange(nCustomizePage, 0));
    const auto make = [&] { return dialogs.Make(dialogFactory().customize, startPage); };
    if (!nModalDialogs) {
        if (!dialogs.BringForward(DialogSet::Customize))
            dialogs.Open(DialogSet::Customize, make());
        return 0;
    }
    const int result = nDialogResult = dialogs.RunModal(make());
    switch (result) {
    case DVDR_OK:
    case DVDR_ORIGINAL:
        nCustomsChanged = 1;
        nUserSetActive = result == DVDR_OK && !nCustomizePrimary;
        if (nUserSetActive)
            bUserCustomized = 1;
        ApplyChanges();
        break;
    case DVDR_EXPORT:
        UpdateWindow(m_hWnd);
        LaunchExport();
        break;
    case DVDR_MAXIMIZE:
        UpdateWindow(m_hWnd);
        ShowMaximized();
        break;
    case DVDR_CANCEL:
        // The dialog has wiped away the lines of a cursor that follows the mouse.
        if (nCachedBitmapUsed && nCachedBitmapKept && nCachedBitmapDC && nCursorMode >= 4 && nCursorMode <= 7)
            InvalidateRect(DrawWindow(), nullptr);
        return result;
    default:
        break;
    }
    if (result != -1)
        Notify(DVN_CUSTOMIZEDONE);
    return result;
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
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    Serialize(ar, false);
    const std::span<const std::byte> bytes = memory.bytes();
    auto dialog = dialogs.Make(dialogFactory().maximize, std::vector<std::byte>(bytes.begin(), bytes.end()));
    if (!nModalDialogs)
        return dialogs.Open(DialogSet::Maximize, std::move(dialog));
    return dialogs.RunModal(std::move(dialog)) != -1;
}
