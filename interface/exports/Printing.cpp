/*
 * Draws a chart on a printer, through the host's device context or one opened for the default
 * printer. DVprintgraph checks the size first and then takes one of two ways: on a page that is
 * already open it only draws, so starting and ending the document stay with the host, and
 * otherwise printPage wraps the drawing in a document of one page. A context that was opened here
 * is also deleted here.
 */
#include "entity/export/ExportPass.h"
#include "entity/export/PrintedPage.h"
#include "interface/HostCall.h"
#include "platform/print.h"

#include <algorithm>

namespace {

/// A printer's own setting, portrait, or landscape.
PrinterSettings settingsFor(int orientation)
{
    constexpr int PRINTERS = 0, PORTRAIT = 2;
    PrinterSettings settings;
    // The host's 0 stays 0, its 2 becomes 1, and every other value, such as 1, becomes 2.
    settings.orientation = orientation == PRINTERS ? 0 : orientation == PORTRAIT ? 1 : 2;
    return settings;
}

// The caller owns the context and has to delete it. 0 comes back when no listed printer bears the
// default name.
HDC openDefaultPrinter(int orientation)
{
    const std::string name = GetDefaultPrinter();
    const std::vector<PrinterInfo> printers = EnumPrinters();
    const auto printer = std::find_if(
        printers.begin(), printers.end(), [&](const PrinterInfo& info) { return info.name == name; });
    return printer == printers.end() ? 0 : CreatePrinterDC(*printer, settingsFor(orientation));
}

/// One page in a document of its own. What fails on the way leaves no document behind.
bool printPage(RBaseEnt& chart, HDC printer, int width, int height)
{
    const CString& title = chart.szMainTitle.empty() ? chart.szSubTitle : chart.szMainTitle;
    if (StartDoc(printer, title.c_str()) <= 0)
        return false;
    // The chain stops at the first step that fails, so EndPage runs only after a successful
    // drawing.
    const bool drawn = StartPage(printer) > 0 &&
                       drawOnPage(chart, printer, placeOnPage(printer, width, height)) &&
                       EndPage(printer) > 0;
    if (!drawn)
        AbortDoc(printer);
    return drawn && EndDoc(printer) > 0;
}

/// The part of the page that the host has mapped, or as on a page of the chart's own.
PagePlace placeOnOpenPage(HDC printer, int width, int height)
{
    if (width != 0 || height != 0 || GetMapMode(printer) != MM_ANISOTROPIC)
        return placeOnPage(printer, width, height);
    const POINT corner = GetViewportOrg(printer);
    const SIZE size = GetViewportExt(printer);
    return {corner.x, corner.y, size.cx, size.cy};
}

bool isPrintable(int width, int height)
{
    // This has to come before the height check, which would refuse 0 by 0. A size of 300 by 0 is
    // reported and refused, while 0 by 300 is left to hasExportProportions.
    if (width == 0 && height == 0)
        return true;
    if (height <= 0) {
        debugMessage(DebugMessage::IllegalExportDimension);
        return false;
    }
    return hasExportProportions(width, height);
}

} // namespace

int32_t DVprintgraph(DVH handle, DVHDC printer_or_0, int32_t width, int32_t height, int32_t orientation)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Checked before a printer is opened, so a refused size leaves no context to delete.
        if (!isPrintable(width, height))
            return 0;
        const HDC printer = printer_or_0 ? printer_or_0 : openDefaultPrinter(orientation);
        if (!printer)
            return 0;
        const OwnPicture own(chart);
        const bool printed = IsOnPage(printer)
                                 ? drawOnPage(chart, printer, placeOnOpenPage(printer, width, height))
                                 : printPage(chart, printer, width, height);
        if (!printer_or_0)
            DeleteDC(printer);
        return printed ? 1 : 0;
    });
}
