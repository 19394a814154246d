/*
 * Brings the recorded picture to the window or to a device context that a message hands over.
 * OnPaint first lets UpdateImage do the pending work, then copies the cached bitmap or, failing
 * that, plays the recording through DrawPicture. The message functions return the recording's
 * handle, or 0 while it does not match the chart. The value of imageResetPending steers both
 * paths.
 */
#include "entity/Paint.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/PendingWork.h"
#include "entity/RBaseEnt.h"

#include <array>

namespace {

// R2_NOT inverts what is there, so drawing the same frame a second time removes it. The last pixel
// of a side is at its length minus 1.
void drawFocusFrame(HDC dc, SIZE client)
{
    const int before = SetROP2(dc, R2_NOT);
    const int right = client.cx - 1;
    const int bottom = client.cy - 1;
    Polyline(dc, std::array<POINT, 5>{{{0, 0}, {right, 0}, {right, bottom}, {0, bottom}, {0, 0}}});
    SetROP2(dc, before);
}

/// In fifths of the canvas
constexpr struct {
    double left, top, right, bottom;
} kPlaceholder[] = {{1, 1, 2, 2}, {3, 1, 4, 2}, {2.25, 2.25, 2.75, 2.75}, {1, 3, 4, 4}};

/// What stands for a picture that there is not.
void drawPlaceholder(HDC dc, SIZE canvas)
{
    FillRect(dc, {0, 0, canvas.cx, canvas.cy}, GetStockObject(StockObject::WhiteBrush));
    const Borrowed pen(dc, GetStockObject(StockObject::BlackPen));
    const Borrowed brush(dc, GetStockObject(StockObject::WhiteBrush));
    // On a side of 5000, 2.25 fifths end at 2250.
    const auto unit = [](int side, double fifths) { return ToInt(side * fifths / 5); };
    for (const auto& oval : kPlaceholder)
        Ellipse(dc, unit(canvas.cx, oval.left), unit(canvas.cy, oval.top), unit(canvas.cx, oval.right),
            unit(canvas.cy, oval.bottom));
}

} // namespace

void RBaseEnt::ReturnToOwnPicture()
{
    if (szOwnCanvas.cx)
        ResetImage(szAsked.cx, szAsked.cy);
}

void RBaseEnt::UpdateImage()
{
    // Without nAutomaticUpdate both steps are skipped and the old picture is painted. The second
    // test comes after the first block, so it sees whatever that left pending.
    if (nAutomaticUpdate && reinitPending) {
        debugMessage(DebugMessage::ForcingReinitializeAndReset);
        Reinitialize();
        ResetImage();
    }
    if (nAutomaticUpdate && imageResetPending) {
        debugMessage(DebugMessage::ForcingReset);
        ResetImage();
    }
}

void RBaseEnt::OnPaint()
{
    // Building the picture can run code of the host; a paint that arrives meanwhile ends here,
    // before BeginPaint.
    if (nPaintUnderWay)
        return;
    const Raised painting(nPaintUnderWay);
    // The bitmap already shows the newest state, so making a new picture would be wasted unless a
    // Reinitialize is pending too.
    const bool isAhead = imageResetPending == RESET_RECORDING && nCachedBitmap && !nCachedBitmapOutdated;
    if (reinitPending || !isAhead)
        UpdateImage();

    // What the host did while the picture was built may have closed the window.
    const HWND window = GetSafeHwnd();
    if (!window)
        return;
    const RECT rect = GetClientRect(window);
    const SIZE client{rect.width(), rect.height()};
    PAINTSTRUCT paint;
    const HDC dc = BeginPaint(window, paint);
    // Inverted lines outside the dirty part are still there.
    SetDeviceClip(dc, &paint.rcPaint);
    if (cachedPicture.Refresh())
        cachedPicture.CopyTo(dc);
    else
        DrawPicture(dc, client);
    if (!nCachedBitmapKept)
        cachedPicture.Release();
    if (bHasFocus && nFocusFrameShown)
        drawFocusFrame(dc, client);
    // Comes after the picture and the focus frame so that neither covers it.
    DrawCursor(dc, 0);
    SetDeviceClip(dc, nullptr);
    EndPaint(window, paint);
}

void RBaseEnt::MapCanvas(HDC dc, SIZE shown) const
{
    // The mode has to be set first: window and viewport extents are ignored in MM_TEXT. Both
    // directions scale on their own, so the canvas fills the place whatever its proportions.
    SetMapMode(dc, MM_ANISOTROPIC);
    SetWindowOrg(dc, 0, 0);
    SetWindowExt(dc, nCanvasWidth, nCanvasHeight);
    SetViewportOrg(dc, 0, 0);
    SetViewportExt(dc, shown.cx, shown.cy);
}

void RBaseEnt::DrawPicture(HDC dc, SIZE shown) const
{
    MapCanvas(dc, shown);
    if (const HMETAFILE picture = canvas.layers.picture())
        PlayMetaFile(dc, picture);
    else
        drawPlaceholder(dc, {nCanvasWidth, nCanvasHeight});
    // Callers go on in pixels, as OnPaint does with the focus frame.
    SetMapMode(dc, MM_TEXT);
}

void drawWithBackground(RBaseEnt& chart, HDC dc, SIZE shown)
{
    // A picture for which there was no room is empty.
    FillRect(dc, {0, 0, shown.cx, shown.cy}, GetStockObject(StockObject::WhiteBrush));
    chart.canvas.backgrounds.DrawBackground(dc, dc, {0, 0, shown.cx - 1, shown.cy - 1});
    chart.DrawPicture(dc, shown);
}

LRESULT drawForPrint(CWnd& window, WPARAM dc, LPARAM)
{
    auto& chart = static_cast<RBaseEnt&>(window);
    // What was drawn onto the cached bitmap alone is not recorded yet. After an export the places of the
    // backgrounds are its own.
    if (chart.imageResetPending == RESET_RECORDING || (chart.szOwnCanvas.cx && chart.nBitmapsAndGradients))
        return 0;
    const RECT client = GetClientRect(chart.GetSafeHwnd());
    // With a dc of 0 nothing is drawn and only the handle is returned, which is how paintWindow
    // calls it.
    if (dc)
        drawWithBackground(chart, static_cast<HDC>(dc), {client.width(), client.height()});
    // The layers keep the handle and delete it when the next picture replaces it, so the receiver
    // may play it but must not delete it.
    return chart.canvas.layers.picture();
}

LRESULT paintWindow(CWnd& window, WPARAM, LPARAM)
{
    static_cast<RBaseEnt&>(window).OnPaint();
    return drawForPrint(window, 0, 0);
}
