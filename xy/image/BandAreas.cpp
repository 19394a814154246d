/*
 * Works out the areas behind the axes, paints them and their frames, and decides which annotations
 * are drawn. The constructor reduces the axes in view to the distinct areas they stand in. Drawing
 * then takes one of two ways: a panel for each band, or a single panel over the whole plotting
 * area. The free functions read the chart's switches and leave the drawing itself to others.
 */
#include "xy/image/BandAreas.h"
#include "xy/decor/Decor.h"

namespace {

/// Axes that the host grouped share the background of their group.
AxisNumber backgroundOf(const BaseGrph& chart, AxisNumber axis)
{
    if (chart.naAxesPerBand.IsEmpty())
        return axis;
    // The index of the group serves as the axis number whose settings count. With the groups {0,
    // 2} and {1}, axis 2 gets the background of axis 0. An axis in no group keeps its own.
    for (std::size_t group = 0; group < chart.m_naAxesOfBand.size(); ++group)
        if (chart.m_naAxesOfBand[group].Contains(static_cast<int>(axis)))
            return AxisNumber{static_cast<int>(group)};
    return axis;
}

} // namespace

BandAreas::BandAreas(const BaseGrph& chart) : m_chart(chart)
{
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
        // Only the last area is compared, so axes that share a band must follow one another by
        // position, and the first of them decides the background. Tops of 0, 0 and 120 give two
        // areas.
        const RECT& rect = chart.m_rcAxisBandFull[position];
        // Axes that share a band have one area.
        if (m_bands.empty() || m_bands.back().rect.top != rect.top)
            m_bands.push_back({rect, backgroundOf(chart, chart.numberAt(position))});
    }
}

bool BandAreas::isPainted(const Area& area) const
{
    const AxisSettings& settings = m_chart.axes[area.settings];
    return settings.nGraphGradientDirection || settings.nGraphBitmapPlacement;
}

void BandAreas::DrawBackgrounds(Canvas& canvas) const
{
    const bool alone = m_chart.nAxesSeparated == 1 || m_bands.size() == 1;
    for (const Area& band : m_bands)
        canvas.backgrounds.AddGraphArea(band.settings, band.rect, alone);
    drawPanels(FILLED, canvas, canvas.target(Layer::Data));
}

void BandAreas::drawPanels(int type, Canvas& canvas, HDC dc) const
{
    // Only the value 1 gives each band its own panel. Any other value, zero or not, goes on to the
    // single panel over rcGraphArea.
    if (m_chart.nAxesSeparated == 1) {
        for (const Area& band : m_bands)
            canvas.DrawPanel({.type = type, .rect = band.rect, .outline = !isPainted(band)}, dc);
        return;
    }
    const bool isMarked =
        type == FILLED && m_bands.size() == 1 && m_chart.dwCurGraphBackColor == PAINTED_AREA;
    // The frame is left off only while filling a single painted band marked by PAINTED_AREA.
    // Testing isMarked first also ensures that there is a front area to look at.
    const bool frame = !isMarked || !isPainted(m_bands.front());
    canvas.DrawPanel({.type = type, .rect = m_chart.rcGraphArea, .frame = frame}, dc);
}

bool hasPlainBackground(const BaseGrph& chart, AxisPosition position)
{
    // The settings are those of the group, so a gradient set on a grouped axis itself has no
    // effect here.
    const AxisSettings& settings = chart.axes[backgroundOf(chart, chart.numberAt(position))];
    return chart.dwCurGraphBackColor != PAINTED_AREA && !settings.nGraphGradientDirection &&
           !settings.nGraphBitmapPlacement;
}

void drawLineAnnotations(const BaseGrph& chart, int pass, Canvas& canvas)
{
    const bool shown = chart.nActiveShowAnnotations != 0;
    // The always-shown switch works even with an empty list of values. Otherwise annotations must
    // be active and there must be at least one value.
    if (chart.nHorizontalLinesAlwaysShown || (shown && !chart.daHorizontalLineValues.IsEmpty()))
        drawLevelLines(chart, pass, canvas);
    // Around a circle there are only rings and notes.
    if (chart.nObjectType == DVOT_PGRAPH)
        return;
    if (chart.nVerticalLinesAlwaysShown || (shown && !chart.daVerticalLineValues.IsEmpty()))
        drawUprightLines(chart, pass, canvas);
}

bool showsAxisAnnotations(const BaseGrph& chart, bool xAxis)
{
    if (chart.m_bHistogram || chart.bHorizontalBars || chart.nObjectType == DVOT_PGRAPH)
        return false;
    if (xAxis ? chart.nXAxisAnnotationsAlwaysShown : chart.nYAxisAnnotationsAlwaysShown)
        return true;
    const NCDoubleArray& values = xAxis ? chart.daXAxisAnnotationValues : chart.daYAxisAnnotationValues;
    const CLabelArray& texts = xAxis ? chart.szaXAxisAnnotationTexts : chart.szaYAxisAnnotationTexts;
    // A value without a text, or a text without a value, is not enough unless the always-shown
    // switch has already decided.
    return chart.nActiveShowAnnotations && !values.IsEmpty() && !texts.IsEmpty();
}

void drawAnnotations(const BaseGrph& chart, Canvas& canvas)
{
    // This is pass 0 only. Pass 1 is called separately, once the scales are drawn.
    drawLineAnnotations(chart, 0, canvas);
    for (const bool xAxis : {true, false})
        if (showsAxisAnnotations(chart, xAxis))
            drawAxisAnnotations(chart, xAxis, canvas);
    if (chart.nGraphAnnotationsAlwaysShown ||
        (chart.nActiveShowAnnotations && !chart.daGraphAnnotationX.IsEmpty()))
        drawGraphAnnotations(chart, canvas);
}
