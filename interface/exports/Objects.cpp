#include "entity/HelpContexts.h"
#include "entity/State.h"
#include "interface/HostCall.h"
#include "kinds/Kinds.h"

namespace {

/// The chart's own copies of what the library has read from the system.
void takeOverRegion(RBaseEnt& chart)
{
    chart.objectIntl = Library::get().intl;
    chart.objectIntl.sList += ' ';
    if (Library::get().characterSet)
        chart.nCharacterSet = Library::get().characterSet;
    chart.szScaleSuffixes = usualScaleSuffixes(chart.nCharacterSet);
}

/// A chart with the defaults of its kind, which hosts do not know yet; null when there is no such kind.
std::shared_ptr<RBaseEnt> newChart(int type)
{
    const ChartKind* kind = findKind(type);
    if (!kind) {
        debugMessage(DebugMessage::InvalidObjectType);
        return nullptr;
    }
    std::shared_ptr<RBaseEnt> chart = kind->create();
    takeOverRegion(*chart);
    return chart->InitDefaults() ? chart : nullptr;
}

/// Gives the chart a window in the parent. Answers it, or 0 when it did not survive its creation.
HWND openWindow(RBaseEnt& chart, std::uint32_t style, const DVRECT& place, HWND parent, std::uint32_t id)
{
    const ChartKind* kind = findKind(chart.nObjectType);
    const RECT rect = {place.left, place.top, place.right, place.bottom};
    if (!kind ||
        !chart.Create(kind->windowClass, style | WS_CHILD | WS_VSCROLL | WS_HSCROLL, rect, parent, id))
        return 0;
    setHelpContext(chart.GetSafeHwnd(), kind->helpContext);
    return chart.GetSafeHwnd();
}

} // namespace

DVH DVcreate(int32_t type_or_handle, uint32_t style, const DVRECT* rect, DVHWND parent, uint32_t id)
{
    return hostCall(0, [&]() -> DVH {
        Library& library = Library::get();
        if (!rect || id == 0) {
            debugMessage(DebugMessage::InvalidCreateArguments);
            return 0;
        }
        if (!EnsureStarted())
            return 0;
        if (!CanDraw()) {
            urgentMessage(DebugMessage::NoGuiApplication);
            return 0;
        }
        std::shared_ptr<RBaseEnt> chart = library.charts.remove(type_or_handle);
        if (chart)
            chart->DestroyWindow();
        else
            chart = newChart(type_or_handle);
        if (!chart)
            return 0;
        const DVH handle =
            parent ? openWindow(*chart, style, *rect, parent, id) : library.charts.freeNumber();
        if (handle)
            library.charts.add(handle, chart);
        else
            chart->DestroyWindow();
        return handle;
    });
}

int32_t DVdestroy(DVH handle)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        Library::get().charts.remove(handle);
        chart.DestroyWindow();
        return 1;
    });
}

int32_t DVreset(DVH handle)
{
    const int type = DVnget(handle, DVP_nOBJECTTYPE); // reports an unknown chart
    return hostCall(0, [&] {
        const std::shared_ptr<RBaseEnt> fresh = newChart(type);
        CMemFile defaults;
        if (!fresh || !storeState(*fresh, false, defaults))
            return 0;
        return onChart(handle, 0, [&](RBaseEnt& chart) {
            const bool loaded = loadState(chart, false, defaults.bytes());
            chart.Reinitialize();
            return loaded ? 1 : 0;
        });
    });
}
