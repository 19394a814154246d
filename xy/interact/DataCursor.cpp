#include "base/Scope.h"
#include "xy/core/BandClip.h"
#include "xy/core/DataMatrix.h"
#include "xy/interact/Gestures.h"
#include "xy/interact/Readout.h"
#include "xy/scaling/PlotMapping.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>

namespace {

/// Why the cursor is drawn.
enum Occasion { Repainted, Moved, Erased };

/// The context of a host, or that of the window for as long as it is drawn on.
class CursorContext {
public:
    CursorContext(HDC given, HWND window)
        : m_window(window), m_own(given ? 0 : GetDC(window)), m_dc(given ? given : m_own)
    {}
    ~CursorContext()
    {
        if (m_own)
            ReleaseDC(m_window, m_own);
    }
    CursorContext(const CursorContext&) = delete;
    CursorContext& operator=(const CursorContext&) = delete;
    operator HDC() const { return m_dc; }

private:
    HWND m_window;
    HDC m_own;
    HDC m_dc;
};

/// Finds the cursor's place in the window.
class CursorPlace {
public:
    CursorPlace(const BaseGrph& chart, SIZE client)
        : m_chart(chart), m_client(client), m_area(chart.RectIn(client, chart.rcGraphArea))
    {}

    std::vector<RECT> marks() const
    {
        const POINT mouse = {std::clamp(m_chart.nCursorPoint, m_area.left, m_area.right),
            std::clamp(m_chart.nCursorSubset, m_area.top, m_area.bottom)};
        switch (m_chart.nCursorMode) {
        case CursorMode::MouseCross:
            return {upright(mouse.x), level(mouse.y)};
        case CursorMode::MouseX:
            return {upright(mouse.x)};
        case CursorMode::MouseY:
            return {level(mouse.y)};
        default:
            return marksAtData(mouse);
        }
    }

private:
    // Points often lie on grid lines: a single inverted one would look as if it were missing.
    RECT upright(int x) const { return {x - 1, m_area.top, x + 2, m_area.bottom}; }
    RECT level(int y) const { return {m_area.left, y - 1, m_area.right, y + 2}; }

    std::vector<RECT> marksAtData(POINT mouse) const
    {
        const int mode = m_chart.nCursorMode;
        const int subset = mode == CursorMode::PointAndMouse ? 0 : m_chart.nCursorSubset;
        const SubsetPlace place = m_chart.placeOf(subset);
        const AxisPosition position = m_chart.positionOf(place.axis);
        if (position == NO_POSITION)
            return {};
        const PlotMapping map(m_chart, position, place.rightY ? AxisSide::Second : AxisSide::First,
            place.topX ? AxisSide::Second : AxisSide::First);
        const DataMatrix data(m_chart);
        const double x = m_chart.m_bPointXAxis ? numberInView() : data.x(subset, m_chart.nCursorPoint);
        const double y = data.y(subset, m_chart.nCursorPoint);
        const bool needsValue = mode == CursorMode::Crosshair || mode == CursorMode::Box || map.polar;
        if (needsValue ? data.isMissing(subset, m_chart.nCursorPoint)
                       : !data.pointNumbers && data.isMissingX(x))
            return {};
        const POINT canvas = map.at(x, needsValue ? y : map.y.dMin);
        if (map.polar ? !map.hasPlaceFor(x, y) || !isInFrame(m_chart.rcGraphArea, canvas)
                      : !map.x.shows(x) || (needsValue && !map.y.shows(y)))
            return {};
        const POINT at = m_chart.PointIn(m_client, canvas);
        // Where the points stand below one another their line runs across.
        const RECT pointLine = map.horizontal ? level(at.y) : upright(at.x);
        switch (mode) {
        case CursorMode::PointLine:
            return {pointLine};
        case CursorMode::Crosshair:
            return {upright(at.x), level(at.y)};
        case CursorMode::Box:
            return {{at.x - 5, at.y - 5, at.x + 6, at.y + 6}};
        default:
            return {pointLine, level(mouse.y)};
        }
    }

    /// Points are numbered as they stand side by side; 0 for those out of view.
    int numberInView() const { return m_chart.visiblePoints.PlaceOf(m_chart.nCursorPoint) + 1; }

    const BaseGrph& m_chart;
    SIZE m_client;
    RECT m_area;
};

void invert(HDC dc, const std::vector<RECT>& marks)
{
    for (const RECT& mark : marks)
        InvertRect(dc, mark);
}

/// What stood over the picture that a new one has covered: the line or box of a gesture, values under the
/// mouse.
void drawOverNewPicture(BaseGrph& chart, HDC dc)
{
    if (chart.bZoomDrag || chart.bSeparatorDrag)
        invertDragMark(chart, dc);
    if (!chart.bMouseValuesShown)
        return;
    // The host may still be asking what was hit last.
    const Substituted hit{chart.stCurrentHotSpot, HotSpot{}};
    chart.bMouseValuesShown = drawMouseValues(chart, dc);
    if (!chart.bMouseValuesShown)
        eraseReadout(chart, chart.nPromptAtRight == 1);
}

/// Whether there is a picture that data have a place in.
bool showsData(const BaseGrph& chart)
{
    return chart.readyToDraw && chart.canvas.layers.picture() && chart.rcGraphArea.width() > 0 &&
           chart.rcGraphArea.height() > 0 && chart.m_nCurGraphAndTable != DisplayMode::TableOnly &&
           !chart.visibleSubsets.IsEmpty() && !chart.visiblePoints.IsEmpty();
}

void drawMarks(BaseGrph& chart, HDC dc, SIZE client, int occasion)
{
    if (chart.nCursorMode != CursorMode::None && showsData(chart))
        chart.rcCursorMarks = CursorPlace(chart, client).marks();
    const bool sharesCorner = chart.bMouseValuesShown && chart.nPromptAtRight != 1;
    const bool isAtValue = !chart.rcCursorMarks.empty() && CursorMode::isAtCell(chart.nCursorMode) &&
                           !DataMatrix(chart).isMissing(chart.nCursorSubset, chart.nCursorPoint);
    if (isAtValue && chart.nPromptContent != 0) {
        drawReadout(chart, dc, cellValueText(chart, chart.nCursorSubset, chart.nCursorPoint, Units::OfHost));
        if (sharesCorner && occasion == Moved)
            chart.bMouseValuesShown = 0;
    } else if (!sharesCorner) {
        eraseReadout(chart);
    }
    invert(dc, chart.rcCursorMarks);
}

} // namespace

void BaseGrph::DrawCursor(HDC given, int occasion)
{
    const HWND window = DrawWindow();
    const RECT client = GetClientRect(window);
    if (!window || client.width() <= 0 || client.height() <= 0)
        return;
    PublishCursorCell();
    {
        // Lines that follow the mouse go when it begins to drag a box.
        const bool givesWay = bZoomDrag && CursorMode::followsMouse(nCursorMode) &&
                              (occasion == Moved || rcCursorMarks.empty());
        const CursorContext dc(given, window);
        if (occasion == Repainted)
            nReadoutWidths.fill(0);
        else
            invert(dc, rcCursorMarks);
        rcCursorMarks.clear();
        if (!givesWay && occasion != Erased)
            drawMarks(*this, dc, {client.width(), client.height()}, occasion);
        if (occasion == Repainted)
            drawOverNewPicture(*this, dc);
    }
    if (occasion != Moved || bZoomDrag || nCursorMode == CursorMode::None ||
        (nCursorSubset == nToldCursorSubset && nCursorPoint == nToldCursorPoint))
        return;
    nToldCursorSubset = nCursorSubset;
    nToldCursorPoint = nCursorPoint;
    Notify(DVN_CURSORCELL);
}
