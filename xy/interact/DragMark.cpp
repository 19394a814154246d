/*
 * Draws the line or box of a drag by inverting pixels between ptDragStart and ptDragNow. Whoever
 * changes a corner while the mark is on the window has to invert once before and once after, as
 * moveDragMark does.
 */
#include "base/Scope.h"
#include "xy/interact/Gestures.h"

#include <array>

RECT onWindow(const BaseGrph& chart, const RECT& r)
{
    return chart.RectIn(chart.ShownSize(), r);
}

int spotKindAt(BaseGrph& chart, POINT client)
{
    // Cleared first, so that a kind left by an earlier test cannot pass for a hit.
    chart.stCurrentHotSpot.kind = 0;
    chart.HitTest(client.x, client.y);
    return chart.stCurrentHotSpot.kind;
}

std::vector<AxisPosition> bandsInView(const BaseGrph& chart)
{
    std::vector<AxisPosition> bands;
    // No band yet. Axes in bands 0, 0, 1 give positions 0 and 2; this needs the axes of a band to
    // be neighbors.
    int last = -1;
    for (int i = 0; i < chart.graphedAxisCount(); ++i)
        if (const int band = chart.bandOf(chart.numberAt(AxisPosition{i})); band != last) {
            bands.push_back(AxisPosition{i});
            last = band;
        }
    return bands;
}

void invertDragMark(const BaseGrph& chart)
{
    const HWND window = chart.DrawWindow();
    const HDC dc = GetDC(window);
    invertDragMark(chart, dc);
    ReleaseDC(window, dc);
}

void invertDragMark(const BaseGrph& chart, HDC dc)
{
    const POINT from = chart.ptDragStart;
    const POINT to = chart.ptDragNow;
    const bool isLine = chart.bSeparatorDrag || chart.bZoomBoxIsLine;
    if (!isLine && chart.nZoomBoxFilled) {
        InvertRect(dc, {from.x, from.y, to.x, to.y});
    } else {
        const Borrowed pen(dc, GetStockObject(StockObject::BlackPen));
        const Borrowed brush(dc, GetStockObject(StockObject::NullBrush));
        // R2_NOT ignores the pen's color, and the null brush keeps the inside of the box
        // untouched.
        const int before = SetROP2(dc, R2_NOT);
        if (isLine)
            Polyline(dc, std::array{from, to});
        else
            Rectangle(dc, from.x, from.y, to.x, to.y);
        SetROP2(dc, before);
    }
}

void moveDragMark(BaseGrph& chart, POINT client)
{
    if (client == chart.ptDragNow)
        return;
    invertDragMark(chart);
    // The old mark has to go while ptDragNow still holds its corner.
    chart.ptDragNow = client;
    invertDragMark(chart);
}

void abandonGesture(BaseGrph& chart)
{
    // The flags are cleared only afterwards: they tell whether a mark is there and what shape it
    // has.
    if (chart.bSeparatorDrag || chart.bZoomDrag)
        invertDragMark(chart);
    // Lines that follow the mouse have made room for the box.
    if (chart.bZoomDrag && CursorMode::followsMouse(chart.nCursorMode))
        InvalidateRect(chart.DrawWindow(), nullptr);
    chart.bSeparatorDrag = chart.bZoomDrag = 0;
    chart.m_nDraggedText = -1;
}
