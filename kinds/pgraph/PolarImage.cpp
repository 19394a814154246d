/*
 * Lays out the polar graph and draws it, in two separate phases. Compose surveys the data, takes
 * the wanted fonts and has layOut fit frame, legend and circle, with changed fonts where the
 * circle finds no room. Draw changes nothing in the chart and uses the labels that the layout has
 * stored. It reads m_rimLabels without a test, so a successful Compose must come first.
 */
#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/FontChoice.h"
#include "entity/FrameLayout.h"
#include "kinds/pgraph/PolarGrid.h"
#include "kinds/pgraph/PolarLayout.h"
#include "kinds/pgraph/StackedPolar.h"
#include "xy/decor/Decor.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/LegendRoom.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/AxisScaling.h"
#include "xy/scaling/Survey.h"
#include "xy/view/DataInView.h"

#include <algorithm>

namespace {

constexpr int SMALLEST_FIXED_FONT = 2;

} // namespace

bool PGraph::Compose()
{
    if (bSubsetScrolling)
        listSubsets(*this, scrolling(), groups());
    // Smaller boxes are clicks.
    szMinZoomBox = {nCanvasWidth / 20, nCanvasWidth / 20};
    surveyScales(*this, scales());
    // An earlier layout may have shrunk the fonts in force, so each one starts again from the
    // wanted ones.
    takeWantedFonts(settings(), inForce());
    return layOut();
}

void PGraph::Draw(Canvas& onto) const
{
    if (nPlotAreaHotSpots)
        onto.hsData.Add({rcGraphArea.left, rcGraphArea.top, rcGraphArea.right, rcGraphArea.bottom,
            SpotKind::PlotArea, 0, 0});
    onto.labels.SetOutsideClipRects();
    BandAreas(*this).DrawBackgrounds(onto);
    if (isSmithChart(*this))
        drawSmithGrid(*this, onto, m_resistanceLabels, *m_rimLabels);
    else
        drawPolarGrid(*this, onto, *m_rimLabels);
    if (!nAnnotationsInFront)
        drawAnnotations(*this, onto);
    if (isStackedPolarChart(*this))
        drawStackedBars(*this, onto, m_rimLabels->bounds(m_rcPolarArea));
    else
        plotSubsets(*this, onto);
    if (nAnnotationsInFront)
        drawAnnotations(*this, onto);
    // This must follow the plot and precede titles and legend, which it would otherwise paint
    // over.
    onto.FillDeskAroundGraph(rcGraphArea, nullptr);
    BandAreas(*this).DrawFrames(onto, onto.target(Layer::Data));
    drawAroundGraph(onto);
}

void PGraph::drawAroundGraph(Canvas& onto) const
{
    DrawTitles(onto);
    DrawTableAnnotations(TableGroup::Outside, onto);
    const GdiStep step(onto.gdi);
    drawSingleLegend(*this, onto);
}

bool PGraph::layOut()
{
    constexpr int MOST_ATTEMPTS = 4;
    if (nRangesFromView && !FindExtents())
        return false;
    // The negated comparison also rejects limits that are NaN.
    const auto hasNoSpan = [](const AxisExtents& extents) { return !(extents.dMax > extents.dMin); };
    if (hasNoSpan(xExtents) || (yAxis[FIRST_POSITION].bUsed && hasNoSpan(yExtents[FIRST_AXIS]))) {
        debugMessage(DebugMessage::InvalidData);
        return false;
    }
    if (isSmithChart(*this))
        m_resistanceLabels = resistanceLabels(*this, canvas);
    // The texts are made once, before the attempts, so the host is not asked again when only the
    // fonts change.
    const auto rimLabels = isSmithChart(*this) ? reactanceLabels(*this, canvas) : angleLabels(*this, canvas);
    chooseZSteps(*this, zAxis);
    for (int attempt = 0; attempt < MOST_ATTEMPTS; ++attempt) {
        layOutFrame(*this, picture(), tables);
        rcGraphArea.right -= nShadowOffsetX;
        rcGraphArea.bottom -= nShadowOffsetY;
        placeLegend(*this, picture(), legend());
        m_rimLabels.emplace(*this, rimLabels);
        if (placeCircle(*this, *m_rimLabels, layout())) {
            // The scales need the polar area that placeCircle has just set.
            scaleRadii(*this, scales());
            if (!isSmithChart(*this))
                publishSteps(*this, graphSettings(), axes);
            return true;
        }
        const bool isFixedAndSmall = nActiveFixedFonts && nActiveFontSize >= SMALLEST_FIXED_FONT;
        // Fixed fonts of sufficient size are released to follow the canvas; others shrink by a
        // step. When neither is possible, the layout fails.
        if (isFixedAndSmall ? !letFontsFollowCanvas(inForce()) : !shrinkFonts(inForce()))
            return false;
    }
    return false;
}
