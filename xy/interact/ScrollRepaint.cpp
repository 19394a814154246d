#include "xy/interact/ScrollRepaint.h"

#include "base/Scope.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

namespace {

/// The layout itself may change, or something outside the areas that are repainted.
bool needsWholePicture(const BaseGrph& chart)
{
    return chart.m_bHistogram || hasPointAlignedTables(chart) || chart.nRangesFromView;
}

void repaint(BaseGrph& chart, RECT r)
{
    const int frame = chart.nFocusFrameShown ? 1 : 0;
    r = {std::max(r.left, frame), std::max(r.top, frame), std::min(r.right, chart.nCanvasWidth - frame),
        std::min(r.bottom, chart.nCanvasHeight - frame)};
    if (r.left < r.right && r.top < r.bottom)
        chart.InvalidateChart(&r);
}

/// The data, and the labels of the x axes when they move, too.
RECT plottingArea(const BaseGrph& chart, bool withAxes)
{
    // Symbols and labels of points at the edge reach beyond it.
    const RECT& area = chart.rcGraphArea;
    RECT r = {area.left - chart.nTextWidth, area.top - chart.nTextHeight, area.right + chart.nTextWidth,
        area.bottom + chart.nTextHeight};
    if (!withAxes)
        return r;
    r.left = 0;
    if (chart.bHorizontalBars)
        return r;
    r.right = chart.nCanvasWidth;
    r.top = std::min(r.top, area.top - chart.m_nTopLabelHeight - 2 * chart.m_nTopTitleHeight);
    r.bottom = std::max(r.bottom, area.bottom + chart.m_nBottomLabelHeight + 2 * chart.m_nBottomTitleHeight);
    return r;
}

/// With the labels of its rows and, while it stands alone, those of its columns.
RECT tableArea(const BaseGrph& chart)
{
    const bool alone = chart.m_nCurGraphAndTable == DisplayMode::TableOnly;
    const int labels = alone ? chart.m_nBottomLabelHeight + chart.m_nBottomTitleHeight : 0;
    return {0, chart.m_rcDataTable.top - labels, chart.nCanvasWidth, chart.m_rcDataTable.bottom};
}

RECT legendArea(const BaseGrph& chart)
{
    enum { TOP, BOTTOM, LEFT, RIGHT };
    // Its rows are as long as the plotting area, and letters have a little air.
    const int air = chart.nLegendTextHeight / 2;
    const int edge = LegendEdge(chart);
    const RECT& area = chart.rcGraphArea;
    RECT r = {area.left - air, area.top - air, area.right + air, chart.nCanvasHeight};
    switch (chart.nLegendLocation) {
    case TOP:
        r.top = edge - chart.m_nLegendHeight[0] - air;
        r.bottom = edge + air;
        break;
    case BOTTOM:
        r.top = edge - air;
        r.bottom = edge + chart.m_nLegendHeight[0] + air;
        break;
    case LEFT:
        r.left = 0;
        r.right = area.left;
        break;
    case RIGHT:
        r.left = area.right;
        r.right = chart.nCanvasWidth;
        break;
    default:
        break;
    }
    return r;
}

void redraw(BaseGrph& chart, int level)
{
    constexpr int POINTS_MOVE = 2;
    const Raised busy{chart.ScrollRedrawBusy};
    chart.nCustomsChanged = 1;
    const SIZE before = {chart.nCanvasWidth, chart.nCanvasHeight};
    chart.ResetImage(chart.nAxisHotSpots ? 0 : level, 0, 0);
    const SIZE canvas = {chart.nCanvasWidth, chart.nCanvasHeight};
    const int shown = chart.m_nCurGraphAndTable;
    if (level == 0 || before != canvas) {
        repaint(chart, {0, 0, canvas.cx, canvas.cy});
    } else {
        if (level != POINTS_MOVE && shown != DisplayMode::TableOnly)
            repaint(chart, legendArea(chart));
        if (shown != DisplayMode::TableOnly)
            repaint(chart, plottingArea(chart, level == POINTS_MOVE));
        if (shown != DisplayMode::GraphOnly)
            repaint(chart, tableArea(chart));
    }
    if (!chart.hDrawWindow)
        UpdateWindow(chart.m_hWnd);
}

} // namespace

void scrollSubsetsTo(BaseGrph& chart, int position)
{
    if (chart.ScrollRedrawBusy)
        return;
    if (chart.bSubsetScrolling)
        chart.nFirstSubsetShown = position;
    // Other legend styles stand where the layout found room for them.
    const bool whole = needsWholePicture(chart) || chart.bHorizontalBars || chart.nBitmapsAndGradients ||
                       chart.m_bYZoomScroll || chart.nLegendStyle >= 2;
    redraw(chart, whole ? 0 : 1);
}

void scrollPointsTo(BaseGrph& chart, int position)
{
    if (chart.ScrollRedrawBusy)
        return;
    chart.nFirstPointShown = position;
    if (chart.nPointScrollStep > 1) {
        chart.m_nPointScrollPos = position;
        // The last page ends with the last point, although its position may stand for an earlier one.
        chart.nFirstPointShown = position >= chart.nPointScrollMax
                                     ? chart.nPoints - chart.m_nPointsToGraphActive + 1
                                     : (position - 1) * chart.nPointScrollStep + 1;
    }
    const bool zoomed = chart.nObjectType == DVOT_SGRAPH && chart.nZoomed && chart.nZoomReportMode == 0;
    const bool whole = needsWholePicture(chart) || !chart.nPartialScrollRepaint || zoomed;
    redraw(chart, whole ? 0 : 2);
}
