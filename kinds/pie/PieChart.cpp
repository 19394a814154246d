/*
 * Keeps the data and settings of the pie chart ready for its picture. Reinitialize checks the
 * values and goes on to ReinitializeCustoms, which brings the chosen settings into force and fits
 * the scroll bar to the subsets. The picture and the mouse then ask here which pie is in view,
 * which slices stand out and what lies under a point.
 */
#include "kinds/pie/PieChart.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/SpotSearch.h"
#include "kinds/pie/PiePicture.h"

#include <algorithm>
#include <cmath>

const CRuntimeClass PieChart::classPieChart = {
    "PieChart", 1, []() -> CObject* { return new PieChart; }, &classRBaseEnt};

PieChart::PieChart()
{
    nObjectType = DVOT_PIECHART;
    bMonoSymbolsOffered = 0;
    nFirstSubsetShown = 1;
    nLegendShownItem = 0;
    nLegendStyleItem = 0;
}

PieChart::~PieChart() = default;

const CRuntimeClass* PieChart::GetRuntimeClass() const
{
    return &classPieChart;
}

int PieChart::InitDefaults()
{
    if (!RBaseEnt::InitDefaults())
        return 0;
    faXData = {100, 150, 75, 175};
    faYData.RemoveAll();
    return 1;
}

int PieChart::Reinitialize()
{
    if (!RBaseEnt::Reinitialize())
        return 0;
    // Stays 0 when the values are refused below.
    readyToDraw = 0;
    if (const int cells = nSubsets * nPoints; faXData.GetSize() != cells)
        faXData.SetSize(cells);
    // Double clicks look for the slice in the hot spots of the labels.
    if (nDoubleClickExplodes)
        nPointLabelHotSpots = 1;
    bSubsetScrolling = bSubsetScrollBar = nSubsets > 1;
    if (bSubsetScrolling)
        nScrollLast = nSubsets;
    const auto values = faXData.values();
    // NaN fails the comparison and infinity the second test. Zeros pass, even if there is nothing
    // else.
    if (!std::all_of(values.begin(), values.end(), [](float v) { return v >= 0 && std::isfinite(v); })) {
        debugMessage(DebugMessage::InvalidData);
        return 0;
    }
    readyToDraw = 1;
    return ReinitializeCustoms();
}

int PieChart::ReinitializeCustoms()
{
    {
        // Ends with this block, before the host is notified.
        const Raised busy{bSizeSuspended};
        RBaseEnt::ReinitializeCustoms();
        putCustomsInForce();
        nFirstSubsetShown = std::clamp(nFirstSubsetShown, 1, std::max(nSubsets, 1));
        if (m_hWnd) {
            // Equal limits make Windows hide the bar.
            SetScrollRange(
                m_hWnd, ScrollBar::Vertical, bSubsetScrolling ? 1 : 0, bSubsetScrolling ? nSubsets : 0);
            if (bSubsetScrolling)
                SetScrollPos(m_hWnd, ScrollBar::Vertical, nFirstSubsetShown);
            SetScrollRange(m_hWnd, ScrollBar::Horizontal, 0, 0);
        }
    }
    Notify(DVN_CUSTOMSAPPLIED);
    return 1;
}

int PieChart::shownSubset() const
{
    // Without a window there is nothing to scroll, so the first pie is shown.
    return bSubsetScrolling && m_hWnd ? nFirstSubsetShown : 1;
}

bool PieChart::isExploded(int point) const
{
    if (nActiveSliceMode == SliceMode::Explode)
        return SlicesToExplode.Contains(point);
    // Hosts mark the points themselves; double clicks mark the cells of a subset.
    const int cell = nDoubleClickExplodes == 1   ? cellOf(0, point)
                     : nDoubleClickExplodes == 2 ? cellOf(shownSubset() - 1, point)
                                                 : point;
    return faYData.GetAtSafe(cell) == 1.0f;
}

int PieChart::HitTest(int x, int y)
{
    // The chart's own spots take precedence over those of the base class.
    return findSpot(*this, {&canvas.hsTitles, &canvas.hsData}, CanvasPoint({x, y})) ||
           RBaseEnt::HitTest(x, y);
}
