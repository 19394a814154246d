/*
 * Turns mouse messages into hit tests, keyboard focus, dialogs, cursor shapes and notifications.
 * Points arrive in client pixels and go through CanvasPoint, since the hot spot lists are searched
 * in canvas units. PointAt leaves its result in stCurrentHotSpot before Notify is called, so
 * whoever is notified finds the spot already set. Mouse movement only chooses a cursor and leaves
 * stCurrentHotSpot alone.
 */
#include "entity/RBaseEnt.h"

#include <cstdlib>

namespace {

/// Hot spots that the pointer tells, and the setting with the cursor for each list.
struct PointedAt {
    const CHotSpotArray& spots;
    std::int32_t cursor;
};

// In other modes the notifications still go out, but no focus is taken and no dialog or menu
// opens.
bool takesMouse(const RBaseEnt& chart)
{
    return chart.nInteractionMode == 1 || chart.nInteractionMode == 2;
}

void takeFocus(const RBaseEnt& chart)
{
    const HWND window = chart.DrawWindow();
    if (GetFocus() != window)
        SetFocus(window);
}

/// The same place on a picture of another size.
POINT scaled(POINT point, SIZE from, SIZE to)
{
    // The product is formed in double, so large coordinates cannot overflow: x = 100 of 400 on a
    // canvas of 5000 gives 1250. The sides of from must not be 0.
    return {ToInt(static_cast<double>(point.x) * to.cx / from.cx),
        ToInt(static_cast<double>(point.y) * to.cy / from.cy)};
}

/// Minimums of more than 300 are meant in canvas units.
bool isZoomBoxLargeEnough(const RBaseEnt& chart)
{
    SIZE box = {
        std::abs(chart.ptDragNow.x - chart.ptDragStart.x), std::abs(chart.ptDragNow.y - chart.ptDragStart.y)};
    const SIZE least = chart.szMinZoomBox;
    // One large side switches both to canvas units. With a minimum of 400 by 10 and a canvas of
    // 5000 by 5000 shown at 500 by 500, a drag of 50 by 30 pixels counts as 500 by 300 and is
    // enough.
    if (least.cx > 300 || least.cy > 300) {
        const POINT extent = chart.CanvasPoint({box.cx, box.cy});
        box = {extent.x, extent.y};
    }
    return box.cx > least.cx && box.cy > least.cy;
}

} // namespace

POINT RBaseEnt::CanvasPoint(POINT client) const
{
    const SIZE shown = ShownSize();
    // Also keeps scaled from dividing by 0 when the window has collapsed.
    if (!m_hWnd || shown.cx <= 0 || shown.cy <= 0)
        return {-1, -1};
    return scaled(client, shown, {nCanvasWidth, nCanvasHeight});
}

POINT RBaseEnt::PointIn(SIZE target, POINT canvasPoint) const
{
    return scaled(canvasPoint, {nCanvasWidth, nCanvasHeight}, target);
}

RECT RBaseEnt::RectIn(SIZE target, const RECT& canvasRect) const
{
    const POINT first = PointIn(target, {canvasRect.left, canvasRect.top});
    const POINT last = PointIn(target, {canvasRect.right, canvasRect.bottom});
    return {first.x, first.y, last.x, last.y};
}

int RBaseEnt::HitTest(int x, int y)
{
    const POINT point = CanvasPoint({x, y});
    // The legend comes first, so it wins where it overlaps a shape. A miss leaves stCurrentHotSpot
    // as it was.
    for (const CHotSpotArray* spots : {&canvas.hsLegend, &canvas.hsShapes}) {
        const int index = spots->Find(point);
        if (index >= 0) {
            stCurrentHotSpot = spots->GetAt(index);
            return 1;
        }
    }
    return 0;
}

void RBaseEnt::PointAt(POINT client)
{
    // Only the kind is reset; the other fields keep the last hit, so test the kind before reading
    // them.
    stCurrentHotSpot.kind = 0;
    HitTest(client.x, client.y);
}

void RBaseEnt::OnLButtonDown(int, POINT point)
{
    PointAt(point);
    if (takesMouse(*this))
        takeFocus(*this);
    Notify(DVN_LBUTTONDOWN);
}

void RBaseEnt::OnLButtonUp(int, POINT)
{
    Notify(DVN_LBUTTONUP);
}

void RBaseEnt::OnLButtonDblClk(int, POINT point)
{
    PointAt(point);
    // Depends on PointAt just above: kind 0 means that the double click hit no spot.
    if (takesMouse(*this) && nCustomizeAllowed && nObjectType != DVOT_SGRAPH3D && stCurrentHotSpot.kind == 0)
        LaunchCustomize();
    Notify(DVN_LBUTTONDBLCLK);
}

void RBaseEnt::OnRButtonDown(int, POINT point)
{
    if (takesMouse(*this) && nPopupMenuAllowed) {
        takeFocus(*this);
        LaunchPopupMenu(point.x, point.y);
    } else if (takesMouse(*this)) {
        PointAt(point);
    }
    Notify(DVN_RBUTTONDOWN);
}

void RBaseEnt::OnRButtonUp(int, POINT)
{
    Notify(DVN_RBUTTONUP);
}

void RBaseEnt::OnRButtonDblClk(int, POINT point)
{
    PointAt(point);
    Notify(DVN_RBUTTONDBLCLK);
}

void RBaseEnt::OnMouseMove(int, POINT point)
{
    ptMouse = point;
    const std::optional<int> cursor = SpecialCursorAt(CanvasPoint(point));
    // Set before value_or replaces the empty result, which stands for the default cursor.
    bDefaultCursorShown = !cursor;
    SetCursorByType(cursor.value_or(nDefaultMouseCursor));
    Notify(DVN_MOUSEMOVE);
}

// The order of the tests is the priority: a running drag hides what lies under the pointer.
std::optional<int> RBaseEnt::SpecialCursorAt(POINT canvasPoint) const
{
    if (bSeparatorDrag)
        return nDragMouseCursor;
    if (bZoomDrag && bZoomBoxIsLine)
        return {};
    if (bZoomDrag)
        return isZoomBoxLargeEnough(*this) ? nZoomMouseCursor : nZoomTooSmallMouseCursor;
    const PointedAt lists[] = {
        {canvas.hsLegend, nHotSpotMouseCursor},
        {canvas.hsShapes, nHotSpotMouseCursor},
        {canvas.hsTitles, nHotSpotMouseCursor},
        {canvas.hsAxisLabels, nBandSeparatorsDraggable ? nDragMouseCursor : nHotSpotMouseCursor},
    };
    // Titles and axis labels change the cursor only; HitTest does not search them.
    for (const PointedAt& list : lists)
        if (list.spots.Find(canvasPoint) >= 0)
            return list.cursor;
    return {};
}

void RBaseEnt::SetCursorByType(int type)
{
    if (type == 0)
        return;
    // Numbers outside 1 to 11 are used as cursor handles themselves.
    const bool isSystemShape = type >= 1 && type <= 11;
    SetCursor(isSystemShape ? LoadCursor(type) : type);
}
