/*
 * Lets the user drag a box with the left button and zooms the graph to it. The press picks a point
 * and may start the drag, moves adjust the box, and the release turns it into canvas coordinates
 * and stores it in zoom. bZoomDrag, ptDragStart and ptDragNow carry the gesture from one message
 * to the next.
 */
#include "entity/MessageRow.h"
#include "kinds/pgraph/PGraph.h"
#include "xy/interact/Gestures.h"

#include <algorithm>
#include <cstdlib>

namespace {

bool startsZoom(const PGraph& chart, int flags, POINT client)
{
    // Where the plotting area has hot spots, a plain press starts no zoom and Shift is needed. A
    // graph that is already zoomed starts no further box.
    const bool asked = chart.nPlotAreaHotSpots ? (flags & MK_SHIFT) != 0 : chart.bDefaultCursorShown != 0;
    return asked && chart.nZoomDirections && !chart.nZoomed && !chart.m_nPointsToGraphModeActive &&
           PtInRect(onWindow(chart, chart.m_rcPolarArea), client);
}

/// The free corner of the zoom box: inside the circle's bounds, and the box in the proportions of the
/// plotting area that it is to fill.
POINT cornerOfBox(const PGraph& chart, POINT mouse)
{
    const RECT circle = onWindow(chart, chart.m_rcPolarArea);
    const RECT area = onWindow(chart, chart.rcGraphArea);
    const double aspect = static_cast<double>(area.width()) / std::max(area.height(), 1);
    const POINT start = chart.ptDragStart;
    const int dx = std::clamp(mouse.x, circle.left, circle.right - 1) - start.x;
    const int dy = std::clamp(mouse.y, circle.top, circle.bottom - 1) - start.y;
    // The shorter side decides. In an area of 400 by 200 the aspect is 2; a drag by 100 and -30
    // gives a width of min(100, 60) = 60 and a height of 30 upward.
    const double width = std::min<double>(std::abs(dx), std::abs(dy) * aspect);
    return {
        start.x + ToInt(dx < 0 ? -width : width), start.y + ToInt(dy < 0 ? -width / aspect : width / aspect)};
}

} // namespace

const MessageMap* PGraph::GetMessageMap() const
{
    static constexpr MessageMapEntry rows[] = {
        onMessage<&PGraph::OnLButtonDown>(WM_LBUTTONDOWN),
        onMessage<&PGraph::OnMouseMove>(WM_MOUSEMOVE),
        onMessage<&PGraph::OnLButtonUp>(WM_LBUTTONUP),
    };
    static const MessageMap map = {BaseGrph::GetMessageMap(), rows};
    return &map;
}

void PGraph::OnLButtonDown(int flags, POINT point)
{
    if (nInteractionMode == 0 || nInteractionMode == 3)
        return;
    pickPoint(*this, point);
    // The window may be gone once a point has been picked, and nothing below may run without one.
    if (!m_hWnd)
        return;
    if (startsZoom(*this, flags, point)) {
        ptDragStart = ptDragNow = point;
        // Keeps moves and the release coming when the mouse leaves the window.
        SetCapture(DrawWindow());
        bZoomDrag = 1;
    }
    RBaseEnt::OnLButtonDown(flags, point);
}

void PGraph::OnMouseMove(int flags, POINT point)
{
    ptMouse = ptCursor = point;
    showPrompt();
    if (!m_hWnd)
        return;
    if (bZoomDrag)
        moveDragMark(*this, cornerOfBox(*this, point));
    else if (isOverData(*this))
        return pointAtData(*this);
    RBaseEnt::OnMouseMove(flags, point);
}

void PGraph::OnLButtonUp(int flags, POINT point)
{
    if (!bZoomDrag)
        return RBaseEnt::OnLButtonUp(flags, point);
    abandonGesture(*this);
    ReleaseCapture();
    const POINT from = CanvasPoint(ptDragStart);
    const POINT to = CanvasPoint(ptDragNow);
    const RECT box = {
        std::min(from.x, to.x), std::min(from.y, to.y), std::max(from.x, to.x), std::max(from.y, to.y)};
    // A box this small counts as a click: the view stays as it is.
    if (box.width() < szMinZoomBox.cx || box.height() < szMinZoomBox.cy)
        return RBaseEnt::OnLButtonUp(flags, point);

    zoom.ShowBox(box, m_rcPolarArea, rcGraphArea);
    nZoomBoxLowerAxis = nZoomBoxUpperAxis = 0;
    nZoomed = 1;
    nCustomsChanged = 1;
    ResetImage();
    InvalidateChart();
    if (Notify(DVN_ZOOMIN))
        RBaseEnt::OnLButtonUp(flags, point);
}
