/*
 * Makes room for the legend, fits the circle into what remains, and turns the extents of the data
 * into scales for the radii. The functions build on each other: placeLegend reduces the graph
 * area, placeCircle sets the polar area within the space left by the labels, and scaleRadii
 * divides its radius by the span of the values.
 */
#include "kinds/pgraph/PolarLayout.h"

#include "kinds/pgraph/PolarGrid.h"
#include "kinds/pgraph/StackedPolar.h"
#include "xy/core/AxisChoices.h"
#include "xy/layout/LegendRoom.h"
#include "xy/layout/Surroundings.h"
#include "xy/scaling/AxisScaling.h"

#include <algorithm>
#include <cmath>

void placeLegend(const BaseGrph& chart, PictureLayout& picture, LegendLayout& legend)
{
    RECT& area = picture.rcGraphArea;
    const RECT whole = area;
    constexpr int MOST_CHANGES = 5;
    int height = 0;
    for (int i = 0; i < MOST_CHANGES; ++i) {
        layOutLegend(chart, area.width(), legend);
        if (chart.nLegendLocation == LegendSide::Left)
            area.left += legend.m_nLegendWidth;
        if (chart.nLegendLocation == LegendSide::Right)
            area.right -= legend.m_nLegendWidth;
        // A legend at the side needs one pass. Above or below, the loop ends once the height
        // repeats; a height of 0 ends it at once, so no distance is taken off for an empty legend.
        if (LegendSide::isUpright(chart.nLegendLocation) || legend.m_nLegendHeight[0] == height)
            return;
        height = legend.m_nLegendHeight[0];
        const int room = height + legendDistance(chart);
        // Each pass starts from the whole area, or the rooms of several passes would add up.
        area = whole;
        if (chart.nLegendLocation == LegendSide::Top)
            area.top += room;
        else
            area.bottom -= room;
    }
}

bool placeCircle(const PGraph& chart, const RimLabels& labels, XYLayoutState& layout)
{
    const RECT& whole = chart.rcGraphArea;
    const RECT circle = labels.largestCircle();
    // The caller answers this with other fonts and a new attempt.
    if (circle.width() < 2 * leastRadius(chart))
        return false;
    layout.m_rcPolarArea = chart.nZoomed ? chart.zoom.Enlarged(circle, whole) : circle;
    layout.m_rcAxisBand[FIRST_POSITION] = layout.m_rcAxisBandFull[FIRST_POSITION] = whole;
    // These counts come from the circle before zooming, whereas scaleRadii uses the polar area,
    // which a zoom enlarges.
    layout.m_nXAxisPixels = layout.m_nYAxisPixels[FIRST_POSITION] = circle.width() / 2;
    return true;
}

void scaleRadii(const BaseGrph& chart, XYScales& scales)
{
    const double radius = chart.m_rcPolarArea.width() / 2.0;
    const AxisSettings& settings = chart.axes[FIRST_AXIS];
    const auto show = [&](AxisScale& scale, const AxisExtents& extents, int manualLimits, double manualMin) {
        scale.bLog = extents.bLog;
        // Levels below a peak of 0 end there, without the margin, also where rounding puts it a little
        // higher.
        constexpr double ROUNDING = 1e-6;
        // Levels from -60 to 0.00001 end at 0, since the peak is below 60 millionths.
        const bool endsAtZero = !extents.bLog && std::abs(extents.dFoundMax) <= -ROUNDING * extents.dFoundMin;
        scale.dMax = endsAtZero ? 0 : extents.dMax;
        // Radii count from the center, not from the smallest value. But levels do, such as decibels: on the
        // opposite side they would leave the circle.
        constexpr double LEAST_EXCESS = 1.1;
        // Values from -5 to 10 are no levels, as 5 is not above 11, and the center stands for 0.
        // From -60 to 0 they are, and the center stands for the lower limit.
        const bool areLevels = -extents.dFoundMin > LEAST_EXCESS * scale.dMax;
        scale.dMin = extents.bLog || areLevels ? extents.dMin : 0;
        // A fixed minimum replaces either choice, but only on linear scales.
        if (!extents.bLog && manualLimits % 2 == FixedLimits::Minimum)
            scale.dMin = manualMin;
        // A fixed minimum of 20 with a maximum of 10 would turn the scale around, so the minimum
        // of the extents takes over.
        if (scale.dMin >= scale.dMax)
            scale.dMin = extents.dMin;
        scale.dSpan = scale.dMax - scale.dMin;
        scale.dPixelsPerUnit = scale.dSpan > 0 ? radius / scale.dSpan : 0;
    };
    AxisScale& left = scales.yAxis[FIRST_POSITION];
    AxisScale& right = scales.rightYAxis[FIRST_POSITION];
    if (isSmithChart(chart)) {
        // The rim of a Smith chart has the radius 1, so one unit is the whole radius on each of
        // these scales.
        for (AxisScale* scale : {&left, &right, &scales.xAxis, &scales.topXAxis}) {
            scale->dMin = 0;
            scale->dMax = scale->dSpan = 1;
            scale->bLog = 0;
            scale->dPixelsPerUnit = radius;
        }
        return;
    }
    show(left, scales.yExtents[FIRST_AXIS], settings.nYManualLimits, settings.dYManualMin);
    show(right, scales.rightYExtents[FIRST_AXIS], settings.nRightYManualLimits, settings.dRightYManualMin);
    // Stacked bars replace the left scale computed above; the right one stays.
    if (isStackedPolarChart(chart)) {
        const AxisRange radii = stackedRadii(chart);
        left.bLog = 0;
        left.dMin = radii.dMin;
        left.dMax = radii.dMax;
        left.dSpan = radii.dMax - radii.dMin;
        left.dPixelsPerUnit = left.dSpan > 0 ? radius / left.dSpan : 0;
    }
    // Readers of the picture measure its height along the x axes.
    scales.xAxis.dPixelsPerUnit = left.dPixelsPerUnit;
    scales.topXAxis.dPixelsPerUnit = right.dPixelsPerUnit;
    // The steps come last so that they are chosen for the final limits, including those of stacked
    // bars.
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        chooseYSteps(chart, scales, FIRST_POSITION, side);
}
