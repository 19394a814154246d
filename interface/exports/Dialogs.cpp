/*
 * Opens the dialogs, the popup menu and the maximized view of a chart for the host, each through a
 * method of the chart. The color and font dialogs are followed by a redraw when their result calls
 * for one.
 */
#include "entity/Command.h"
#include "interface/HostCall.h"

namespace {

/// Choosing the present viewing style again redraws the chart with the colors or fonts that a dialog has just
/// changed.
void reapplyViewingStyle(RBaseEnt& chart)
{
    // Imitates a menu choice: the command number goes in the low word. The commands for the
    // viewing styles must follow Color in the order of the style numbers, as style 2 sends Color +
    // 2. SendMessage returns only after the window has handled it.
    SendMessage(chart.GetSafeHwnd(), WM_COMMAND,
        static_cast<WPARAM>(MakeLong(static_cast<int>(Command::Color + chart.nActiveViewingStyle), 0)), 0);
}

} // namespace

int32_t DVlaunchcustomize(DVH handle)
{
    return onChart(handle, -1, [](RBaseEnt& chart) { return chart.LaunchCustomize(); });
}

int32_t DVlaunchcustomizeEx(DVH handle, int32_t page)
{
    return onChart(handle, -1, [&](RBaseEnt& chart) {
        // Must be set before the dialog opens, and is not put back afterwards.
        chart.nCustomizePage = page;
        return chart.LaunchCustomize();
    });
}

int32_t DVlaunchexport(DVH handle)
{
    return onChart(handle, 0, [](RBaseEnt& chart) { return chart.LaunchExport(); });
}

int32_t DVlaunchprintdialog(DVH handle, int32_t full_page, const DVSIZE* size)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Without a size the dialog gets 0 by 0.
        const DVSIZE wanted = size ? *size : DVSIZE{};
        return chart.LaunchPrintDialog(wanted.width, wanted.height, full_page != 0);
    });
}

int32_t DVlaunchmaximize(DVH handle)
{
    return onChart(handle, 0, [](RBaseEnt& chart) { return chart.ShowMaximized(); });
}

int32_t DVlaunchtextexport(DVH handle, int32_t to_file, const char* file)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) { return chart.LaunchTextExport(to_file, file); });
}

int32_t DVlaunchcolordialog(DVH handle)
{
    return onChart(handle, -1, [](RBaseEnt& chart) {
        const int result = chart.LaunchColorPage();
        if (result == DVDR_OK)
            reapplyViewingStyle(chart);
        return result;
    });
}

int32_t DVlaunchfontdialog(DVH handle)
{
    return onChart(handle, -1, [](RBaseEnt& chart) {
        const int result = chart.LaunchFontPage();
        if (result != 0)
            reapplyViewingStyle(chart);
        return result;
    });
}

int32_t DVlaunchpopupmenu(DVH handle, const DVPOINT* client)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Without a point, or when the chart does not allow the menu, nothing opens and the answer
        // is 0.
        return client && chart.nPopupMenuAllowed ? chart.LaunchPopupMenu(client->x, client->y) : 0;
    });
}
