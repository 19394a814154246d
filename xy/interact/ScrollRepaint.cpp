#include "base/Scope.h"
#include "xy/core/BaseGrph.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

namespace {

/// The layout itself may change, or something outside the areas that are repainted.
bool needsWholePicture(const BaseGrph& chart)
{
    return chart.m_bHistogram || hasPointAlignedTables(chart) || chart.nRangesFromView;
}

} // namespace

void BaseGrph::ScrollSubsetsTo(int position)
{
    if (ScrollRedrawBusy)
        return;
    if (bSubsetScrolling)
        nFirstSubsetShown = position;
    // Other legend styles stand where the layout found room for them.
    const bool whole = needsWholePicture(*this) || bHorizontalBars || nBitmapsAndGradients ||
                       m_bYZoomScroll || nLegendStyle >= 2;
    redrawScrolled(whole ? 0 : 1, false);
}

void BaseGrph::ScrollPointsTo(int position)
{
    if (ScrollRedrawBusy)
        return;
    nFirstPointShown = position;
    if (nPointScrollStep > 1) {
        m_nPointScrollPos = position;
        // The last page ends with the last point, although its position may stand for an earlier one.
        nFirstPointShown = position >= nPointScrollMax ? nPoints - m_nPointsToGraphActive + 1
                                                       : (position - 1) * nPointScrollStep + 1;
    }
    const bool zoomed = nObjectType == DVOT_SGRAPH && nZoomed && nZoomReportMode == 0;
    const bool whole = needsWholePicture(*this) || !nPartialScrollRepaint || zoomed;
    redrawScrolled(whole ? 0 : 2, true);
}

void BaseGrph::redrawScrolled(int level, bool labelsMove)
{
    const Raised busy{ScrollRedrawBusy};
    nCustomsChanged = 1;
    const SIZE before = {nCanvasWidth, nCanvasHeight};
    ResetImage(nAxisHotSpots ? 0 : level, 0, 0);
    if (level == 0 || before != SIZE{nCanvasWidth, nCanvasHeight}) {
        invalidateInside({0, 0, nCanvasWidth, nCanvasHeight});
    } else {
        if (!labelsMove)
            invalidateLegend();
        InvalidateGraphArea(labelsMove);
        InvalidateTableArea();
    }
    if (!hDrawWindow)
        UpdateWindow(m_hWnd);
}

void BaseGrph::invalidateInside(RECT r)
{
    const int frame = nFocusFrameShown ? 1 : 0;
    r = {std::max(r.left, frame), std::max(r.top, frame), std::min(r.right, nCanvasWidth - frame),
        std::min(r.bottom, nCanvasHeight - frame)};
    if (r.left < r.right && r.top < r.bottom)
        InvalidateChart(&r);
}

void BaseGrph::InvalidateGraphArea(bool withAxes)
{
    if (m_nCurGraphAndTable == DisplayMode::TableOnly)
        return;
    // Symbols and labels of points at the edge reach beyond it.
    RECT r = {rcGraphArea.left - nTextWidth, rcGraphArea.top - nTextHeight, rcGraphArea.right + nTextWidth,
        rcGraphArea.bottom + nTextHeight};
    if (withAxes && bHorizontalBars) {
        r.left = 0;
    } else if (withAxes) {
        r.left = 0;
        r.right = nCanvasWidth;
        r.top = std::min(r.top, rcGraphArea.top - m_nTopLabelHeight - 2 * m_nTopTitleHeight);
        r.bottom = std::max(r.bottom, rcGraphArea.bottom + m_nBottomLabelHeight + 2 * m_nBottomTitleHeight);
    }
    invalidateInside(r);
}

void BaseGrph::InvalidateTableArea()
{
    if (m_nCurGraphAndTable == DisplayMode::GraphOnly)
        return;
    // With the labels of its rows and, while it stands alone, those of its columns.
    RECT r = {0, m_rcDataTable.top, nCanvasWidth, m_rcDataTable.bottom};
    if (m_nCurGraphAndTable == DisplayMode::TableOnly)
        r.top -= m_nBottomLabelHeight + m_nBottomTitleHeight;
    invalidateInside(r);
}

void BaseGrph::invalidateLegend()
{
    if (m_nCurGraphAndTable == DisplayMode::TableOnly)
        return;
    enum { TOP, BOTTOM, LEFT, RIGHT };
    // Its rows are as long as the plotting area, and letters have a little air.
    const int air = nLegendTextHeight / 2;
    const int edge = LegendEdge(*this);
    RECT r = {rcGraphArea.left - air, rcGraphArea.top - air, rcGraphArea.right + air, nCanvasHeight};
    switch (nLegendLocation) {
    case TOP:
        r.top = edge - m_nLegendHeight[0] - air;
        r.bottom = edge + air;
        break;
    case BOTTOM:
        r.top = edge - air;
        r.bottom = edge + m_nLegendHeight[0] + air;
        break;
    case LEFT:
        r.left = 0;
        r.right = rcGraphArea.left;
        break;
    case RIGHT:
        r.left = rcGraphArea.right;
        r.right = nCanvasWidth;
        break;
    default:
        break;
    }
    invalidateInside(r);
}
