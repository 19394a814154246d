/*
 * Lets the host rebuild, resize and draw a chart or parts of it, mostly by passing the call on to
 * the chart. Where a finished picture is handed out or drawn from, the chart first returns to its
 * own picture.
 */
#include "base/Scope.h"
#include "interface/HostCall.h"
#include "platform/bitmap.h"

int32_t DVreinitialize(DVH handle)
{
    return onChart(handle, 0, [](RBaseEnt& chart) { return chart.Reinitialize(); });
}

int32_t DVreinitializecustoms(DVH handle)
{
    return onChart(handle, 0, [](RBaseEnt& chart) { return chart.ReinitializeCustoms(); });
}

int32_t DVresetimage(DVH handle, int32_t width, int32_t height)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) { return chart.ResetImage(width, height); });
}

int32_t DVresetimageEx(DVH handle, int32_t width, int32_t height, int32_t, int32_t)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Needs its name: an unnamed object would end before ResetImage runs, while this one lasts
        // until the image is reset. The last two arguments of the call are not used.
        const Substituted placeWidth{chart.nPlaceWidth, width};
        return chart.ResetImage(width, height);
    });
}

int32_t DVpartialresetimage(DVH handle, int32_t first_point, int32_t count)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) { return chart.PartialResetImage(first_point, count); });
}

DVHMETA DVgetmeta(DVH handle)
{
    return onChart(handle, 0, [](RBaseEnt& chart) {
        // Comes first, so that the handle taken below belongs to an up-to-date picture.
        chart.UpdateImage();
        chart.ReturnToOwnPicture();
        return chart.canvas.layers.picture();
    });
}

int32_t DVdrawcursor(DVH handle, DVHDC context, int32_t kind)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        chart.DrawCursor(context, kind);
        return 1;
    });
}

int32_t DVdrawtable(DVH handle, int32_t table, DVHDC context)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // A table number out of range or a chart without a window draws nothing, yet answers 1.
        if (table < 0 || table >= MAX_TABLES || !chart.GetSafeHwnd())
            return 1;
        // The rest of the cached picture may be older than the table.
        if (!context)
            chart.cachedPicture.Refresh();
        chart.DrawTable(table, context, chart.canvas);
        return 1;
    });
}

int32_t DVbitmapandgradients(DVH handle, DVHDC reference, DVHDC target, const DVRECT* rect)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // The rectangle is read below, so without one nothing is drawn and the answer is 0.
        if (!rect)
            return 0;
        chart.ReturnToOwnPicture();
        chart.canvas.backgrounds.DrawBackground(
            reference, target, {rect->left, rect->top, rect->right, rect->bottom});
        return 1;
    });
}

int32_t DVallocateindmemory(DVH handle)
{
    return onChart(handle, 0, [](RBaseEnt& chart) { return chart.cachedPicture.Allocate() ? 1 : 0; });
}
