/*
 * Passes printing calls on to the printer device behind a device context handle. CreatePrinterDC
 * registers that device, and the steps of a job go through one helper that looks the handle up
 * anew each time, so a handle with no printer behind it gives SP_ERROR. Setting an abort procedure
 * on such a handle does nothing.
 */
#include "platform/print.h"

#include "platform/src/qt/PrinterDevice.h"
#include "platform/src/qt/QtApplication.h"

namespace dvp {

namespace {

/// Shared, because the abort procedure may delete the context that is printing.
std::shared_ptr<PrinterDevice> printerOf(HDC dc)
{
    return std::dynamic_pointer_cast<PrinterDevice>(Find<Device>(dc));
}

template <class... Parameters, class... Arguments>
int call(HDC dc, int (PrinterDevice::*step)(Parameters...), const Arguments&... arguments)
{
    const auto printer = printerOf(dc);
    return printer ? (printer.get()->*step)(arguments...) : SP_ERROR;
}

} // namespace

HDC CreatePrinterDC(const PrinterInfo& info, const PrinterSettings& settings)
{
    auto printer = FindPrinter(info.name);
    // The name is looked up first, so an unknown printer returns 0 before a Qt application is
    // asked for here.
    if (!printer || !EnsureQtApplication())
        return 0;
    // Taken while the printer still holds its data; the next line moves it into the device.
    const QPageLayout layout = printer->layoutFor(settings);
    return Register(std::make_shared<PrinterDevice>(std::move(*printer), layout));
}

void SetAbortProc(HDC dc, AbortProc proc, void* user)
{
    if (const auto printer = printerOf(dc))
        printer->setAbortProc(proc, user);
}

int StartDoc(HDC dc, const char* name)
{
    // A std::string must not be built from null, so a missing name becomes an empty one.
    return call(dc, &PrinterDevice::startDoc, std::string(name ? name : ""));
}

int StartPage(HDC dc)
{
    return call(dc, &PrinterDevice::startPage);
}

bool IsOnPage(HDC dc)
{
    // What a host's own painter draws on is a page, too.
    const auto page = std::dynamic_pointer_cast<PainterDevice>(Find<Device>(dc));
    return page && page->isReady();
}

int EndPage(HDC dc)
{
    return call(dc, &PrinterDevice::endPage);
}

int EndDoc(HDC dc)
{
    return call(dc, &PrinterDevice::endDoc);
}

int AbortDoc(HDC dc)
{
    return call(dc, &PrinterDevice::abortDoc);
}

} // namespace dvp
