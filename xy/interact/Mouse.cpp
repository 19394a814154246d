/*
 * Leads the left button and mouse moves to the gesture under way, or else to the data cursor and
 * the base class. A press offers itself to the text drag, the separator and the zoom box in turn;
 * m_nDraggedText, bSeparatorDrag and bZoomDrag then tell the later messages which of them holds
 * the mouse.
 */
#include "xy/interact/Gestures.h"

#include <algorithm>

namespace {

void followMouse(BaseGrph& chart)
{
    const int mode = chart.nCursorMode;
    if (!CursorMode::followsMouse(mode))
        return;
    // MouseCross sets both fields, MouseX only the point, the others only the subset. They hold
    // window pixels here, not indexes.
    if (chart.nMouseMovesCursor && mode != CursorMode::MouseX)
        chart.nCursorSubset = chart.ptMouse.y;
    if (chart.nMouseMovesCursor && (mode == CursorMode::MouseCross || mode == CursorMode::MouseX))
        chart.nCursorPoint = chart.ptMouse.x;
    chart.DrawCursor(0, 1);
}

} // namespace

void pickPoint(BaseGrph& chart, POINT client)
{
    if (!chart.nMouseMovesCursor || !CursorMode::isAtCell(chart.nCursorMode) || chart.m_bHistogram ||
        chart.m_nPointsToGraphModeActive || spotKindAt(chart, client) != SpotKind::DataPoint)
        return;
    const IndexList& points = chart.visiblePoints;
    chart.nCursorSubsetPos = std::max(chart.visibleSubsets.PlaceOf(chart.stCurrentHotSpot.value1), 0);
    chart.nCursorPointPos = std::max(points.PlaceOf(chart.stCurrentHotSpot.value2), 0);
    // Places count within the page, positions from the first point: place 3 on a page that starts
    // at point 20 gives 23.
    if (chart.nObjectType == DVOT_GRAPH)
        chart.nCursorPointPos += points.GetAtSafe(0);
    chart.DrawCursor(0, 1);
}

bool isOverData(const BaseGrph& chart)
{
    const int found = chart.canvas.hsData.Find(chart.CanvasPoint(chart.ptMouse), true);
    return found >= 0 &&
           !(chart.canvas.hsData.GetAt(found).kind == SpotKind::PlotArea && chart.nDataHotSpots);
}

void pointAtData(BaseGrph& chart)
{
    chart.SetCursorByType(chart.nHotSpotMouseCursor);
    chart.bDefaultCursorShown = 0;
    chart.Notify(DVN_MOUSEMOVE);
}

void BaseGrph::OnLButtonDown(int flags, POINT point)
{
    // Set before a gesture starts, since invertDragMark picks the shape of the mark by it.
    bZoomBoxIsLine = nZoomReportMode == 2;
    const bool takesMouse = nInteractionMode != 0 && nInteractionMode != 3;
    if (takesMouse) {
        if (startTextDrag(*this))
            return;
        // Picking does not use up the press, which may still start a drag.
        pickPoint(*this, point);
        if (!m_hWnd || startSeparatorDrag(*this, point))
            return;
        startZoomBox(*this, flags, point);
    }
    RBaseEnt::OnLButtonDown(flags, point);
}

void BaseGrph::OnMouseMove(int flags, POINT point)
{
    // Comes first, because the cursor, the prompt and isOverData read the position from ptMouse.
    ptMouse = ptCursor = point;
    if (m_nDraggedText >= 0)
        return dragText(*this);
    followMouse(*this);
    showPrompt();
    if (!m_hWnd)
        return;
    if (bSeparatorDrag)
        dragSeparator(*this, point);
    else if (bZoomDrag)
        dragZoomBox(*this, point);
    else if (isOverData(*this))
        return pointAtData(*this);
    RBaseEnt::OnMouseMove(flags, point);
}

void BaseGrph::OnLButtonUp(int flags, POINT point)
{
    if (m_nDraggedText >= 0) {
        // Releasing the capture brings OnCaptureChanged, which abandons again and then finds no
        // gesture left.
        abandonGesture(*this);
        ReleaseCapture();
    } else if (bSeparatorDrag) {
        dropSeparator(*this);
    } else if (bZoomDrag) {
        dropZoomBox(*this);
    } else {
        RBaseEnt::OnLButtonUp(flags, point);
    }
}

void BaseGrph::OnCaptureChanged()
{
    abandonGesture(*this);
}
