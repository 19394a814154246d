#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/FontChoice.h"
#include "entity/FrameLayout.h"
#include "kinds/pgraph/PGraph.h"
#include "kinds/pgraph/PolarGrid.h"
#include "kinds/pgraph/StackedPolar.h"
#include "xy/core/PlottingMethods.h"
#include "xy/decor/Decor.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/LegendRoom.h"
#include "xy/layout/Surroundings.h"
#include "xy/scaling/AxisScaling.h"
#include "xy/scaling/Survey.h"
#include "xy/view/DataInView.h"

#include <algorithm>

namespace {

constexpr int SMALLEST_FIXED_FONT = 2;

} // namespace

bool PGraph::Compose(int level)
{
    if (level < 2 && bSubsetScrolling)
        listSubsets(*this, *this, *this);
    // Smaller boxes are clicks.
    szMinZoomBox = {nCanvasWidth / 20, nCanvasWidth / 20};
    surveyScales(*this, *this);
    takeWantedFonts(*this, *this);
    if (level != 0)
        ListLegend(*this, *this);
    else if (!layOut())
        return false;
    return true;
}

void PGraph::Draw(int level, Canvas& onto) const
{
    onto.ForgetAxisSpots();
    if (nPlotAreaHotSpots)
        onto.hsData.Add({rcGraphArea.left, rcGraphArea.top, rcGraphArea.right, rcGraphArea.bottom,
            SpotKind::PlotArea, 0, 0});
    onto.labels.SetOutsideClipRects();
    BandAreas(*this).DrawBackgrounds(onto);
    if (isSmithChart(*this))
        drawSmithGrid(*this, onto, m_resistanceLabels, m_rimLabels);
    else
        drawPolarGrid(*this, onto, m_rimLabels);
    if (!nAnnotationsInFront)
        drawAnnotations(*this, onto);
    if (isStackedPolarChart(*this))
        drawStackedBars(*this, onto);
    else
        plotSubsets(*this, onto);
    if (nAnnotationsInFront)
        drawAnnotations(*this, onto);
    onto.FillDeskAroundGraph(rcGraphArea, nullptr);
    BandAreas(*this).DrawFrames(onto, onto.target(Layer::Data));
    drawAroundGraph(level, onto);
}

void PGraph::drawAroundGraph(int level, Canvas& onto) const
{
    if (level == 0) {
        DrawTitles(onto);
        DrawTableAnnotations(TableGroup::Outside, onto);
    }
    if (level >= 2)
        return;
    const GdiStep step(onto.gdi);
    drawSideLegend(*this, onto);
}

bool PGraph::layOut()
{
    constexpr int MOST_ATTEMPTS = 4;
    const auto hasNoSpan = [](const AxisExtents& extents) { return !(extents.dMax > extents.dMin); };
    if (hasNoSpan(xExtents) || (yAxis[FIRST_POSITION].bUsed && hasNoSpan(yExtents[FIRST_AXIS]))) {
        debugMessage(DebugMessage::InvalidData);
        return false;
    }
    if (isSmithChart(*this))
        m_resistanceLabels = resistanceLabels(*this, canvas);
    m_rimLabels = isSmithChart(*this) ? reactanceLabels(*this, canvas) : angleLabels(*this, canvas);
    chooseZSteps(*this, zAxis);
    for (int attempt = 0; attempt < MOST_ATTEMPTS; ++attempt) {
        layOutFrame(*this, *this, tables);
        rcGraphArea.right -= nShadowOffsetX;
        rcGraphArea.bottom -= nShadowOffsetY;
        reserveLegend();
        if (placeCircle()) {
            scaleRadii();
            return true;
        }
        const bool isFixedAndSmall = nActiveFixedFonts && nActiveFontSize >= SMALLEST_FIXED_FONT;
        if (isFixedAndSmall ? !letFontsFollowCanvas(*this) : !shrinkFonts(*this))
            return false;
    }
    return false;
}

void PGraph::reserveLegend()
{
    const RECT whole = rcGraphArea;
    constexpr int MOST_CHANGES = 5;
    int height = 0;
    for (int i = 0; i < MOST_CHANGES; ++i) {
        LayOutLegend(*this, rcGraphArea.width(), *this);
        if (nLegendLocation == 2)
            rcGraphArea.left += m_nLegendWidth;
        if (nLegendLocation == 3)
            rcGraphArea.right -= m_nLegendWidth;
        if (nLegendLocation > 1 || m_nLegendHeight[0] == height)
            return;
        height = m_nLegendHeight[0];
        const int room = height + LegendDistance(*this);
        rcGraphArea = whole;
        if (nLegendLocation == 0)
            rcGraphArea.top += room;
        else
            rcGraphArea.bottom -= room;
    }
}

bool PGraph::placeCircle()
{
    constexpr double LEAST_SHARE = 0.2;
    const int margin = nTextHeight / 4;
    RECT area = {rcGraphArea.left + margin, rcGraphArea.top + margin, rcGraphArea.right - margin,
        rcGraphArea.bottom - margin};
    if (isStackedPolarChart(*this)) {
        const StackedRoom room(*this, canvas);
        area.right -= room.right;
        area.bottom -= room.below;
    }
    const RimLabels places(*this, canvas, ruler.dc(), polarLabelCell(*this));
    const int radius = ToInt(places.radiusWithin(area, m_rimLabels));
    if (2 * radius < LEAST_SHARE * std::min(nCanvasWidth, nCanvasHeight))
        return false;
    const POINT center = {(area.left + area.right) / 2, (area.top + area.bottom) / 2};
    m_rcPolarArea = {center.x - radius, center.y - radius, center.x + radius, center.y + radius};
    if (nZoomed)
        m_rcPolarArea = zoom.Enlarged(m_rcPolarArea, rcGraphArea);
    m_rcAxisBand[FIRST_POSITION] = m_rcAxisBandFull[FIRST_POSITION] = rcGraphArea;
    m_nXAxisPixels = m_nYAxisPixels[FIRST_POSITION] = radius;
    return true;
}

void PGraph::scaleRadii()
{
    const double radius = m_rcPolarArea.width() / 2.0;
    const AxisSettings& settings = axes[FIRST_AXIS];
    const auto show = [&](AxisScale& scale, const AxisExtents& extents, int manualLimits, double manualMin) {
        scale.bLog = extents.bLog;
        scale.dMax = extents.dMax;
        // Radii count from the center, not from the smallest value.
        scale.dMin = extents.bLog ? extents.dMin : manualLimits % 2 == 1 ? manualMin : 0;
        if (scale.dMin >= scale.dMax)
            scale.dMin = extents.dMin;
        scale.dSpan = scale.dMax - scale.dMin;
        scale.dPixelsPerUnit = scale.dSpan > 0 ? radius / scale.dSpan : 0;
        scale.bApplyExponent = 1;
    };
    AxisScale& left = yAxis[FIRST_POSITION];
    AxisScale& right = rightYAxis[FIRST_POSITION];
    if (isSmithChart(*this)) {
        for (AxisScale* scale : {&left, &right, &xAxis, &topXAxis}) {
            scale->dMin = 0;
            scale->dMax = scale->dSpan = 1;
            scale->bLog = 0;
            scale->dPixelsPerUnit = radius;
        }
        return;
    }
    show(left, yExtents[FIRST_AXIS], settings.nYManualLimits, settings.dYManualMin);
    show(right, rightYExtents[FIRST_AXIS], settings.nRightYManualLimits, settings.dRightYManualMin);
    if (isStackedPolarChart(*this)) {
        const AxisRange radii = stackedRadii(*this);
        left.bLog = 0;
        left.dMin = radii.dMin;
        left.dMax = radii.dMax;
        left.dSpan = radii.dMax - radii.dMin;
        left.dPixelsPerUnit = left.dSpan > 0 ? radius / left.dSpan : 0;
    }
    // Readers of the picture measure its height along the x axes.
    xAxis.dPixelsPerUnit = left.dPixelsPerUnit;
    topXAxis.dPixelsPerUnit = right.dPixelsPerUnit;
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        chooseYSteps(*this, *this, FIRST_POSITION, side);
    publishSteps(*this, *this, axes);
}
