#include "xy/interact/Gestures.h"

#include <algorithm>

namespace {

/// What each mode of the data cursor shows.
enum CursorMode { FIRST_AT_POINT = 1, LAST_AT_POINT = 3, POINT_AND_MOUSE, MOUSE_CROSS, MOUSE_X, MOUSE_Y };

int indexIn(const NCUIntArray& list, int entry)
{
    const auto found = std::find(list.begin(), list.end(), entry);
    return found == list.end() ? 0 : static_cast<int>(found - list.begin());
}

void followMouse(BaseGrph& chart)
{
    const int mode = chart.nCursorMode;
    if (mode < POINT_AND_MOUSE || mode > MOUSE_Y)
        return;
    if (chart.nMouseMovesCursor && mode != MOUSE_X)
        chart.nCursorSubset = chart.ptMouse.y;
    if (chart.nMouseMovesCursor && (mode == MOUSE_CROSS || mode == MOUSE_X))
        chart.nCursorPoint = chart.ptMouse.x;
    chart.DrawCursor(0, 1);
}

} // namespace

void pickPoint(BaseGrph& chart, POINT client)
{
    const bool picks = chart.nCursorMode >= FIRST_AT_POINT && chart.nCursorMode <= LAST_AT_POINT;
    if (!chart.nMouseMovesCursor || !picks || chart.m_bHistogram || chart.m_nPointsToGraphModeActive ||
        spotKindAt(chart, client) != SpotKind::DataPoint)
        return;
    const NCUIntArray& points = *chart.m_pVisiblePoints;
    chart.nCursorSubsetPos = indexIn(*chart.m_pVisibleSubsets, chart.stCurrentHotSpot.value1);
    chart.nCursorPointPos = indexIn(points, chart.stCurrentHotSpot.value2);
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
    bZoomRefused = nZoomReportMode == 2;
    const bool takesMouse = nInteractionMode != 0 && nInteractionMode != 3;
    if (takesMouse) {
        if (startTextDrag(*this))
            return;
        pickPoint(*this, point);
        if (!m_hWnd || startSeparatorDrag(*this, point))
            return;
        startZoomBox(*this, flags, point);
    }
    RBaseEnt::OnLButtonDown(flags, point);
}

void BaseGrph::OnMouseMove(int flags, POINT point)
{
    ptMouse = point;
    if (m_nDraggedText >= 0)
        return dragText(*this);
    followMouse(*this);
    showPrompt();
    if (!m_hWnd)
        return;
    if (bMouseCaptured)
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
        abandonGesture(*this);
        ReleaseCapture();
    } else if (bMouseCaptured) {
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
