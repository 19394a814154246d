#include "xy/image/BandAreas.h"

namespace {

/// Axes that the host grouped share the background of their group.
AxisNumber backgroundOf(const BaseGrph& chart, AxisNumber axis)
{
    if (chart.naAxesPerBand.IsEmpty())
        return axis;
    for (std::size_t group = 0; group < chart.m_naAxesOfBand.size(); ++group)
        if (chart.m_naAxesOfBand[group].Contains(static_cast<int>(axis)))
            return AxisNumber{static_cast<int>(group)};
    return axis;
}

} // namespace

BandAreas::BandAreas(BaseGrph& chart) : m_chart(chart)
{
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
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

void BandAreas::DrawBackgrounds()
{
    const bool alone = m_chart.nAxesSeparated == 1 || m_bands.size() == 1;
    for (const Area& band : m_bands)
        m_chart.canvas.backgrounds.AddGraphArea(band.settings, band.rect, alone);
    drawPanels(FILLED, m_chart.canvas.target(Layer::Data));
}

void BandAreas::drawPanels(int type, HDC dc)
{
    if (m_chart.nAxesSeparated == 1) {
        for (const Area& band : m_bands)
            m_chart.canvas.DrawPanel({.type = type, .rect = band.rect, .outline = !isPainted(band)}, dc);
        return;
    }
    const bool isMarked = type == FILLED && m_bands.size() == 1 && m_chart.dwCurGraphBackColor == 1;
    const bool frame = !isMarked || !isPainted(m_bands.front());
    m_chart.canvas.DrawPanel({.type = type, .rect = m_chart.rcGraphArea, .frame = frame}, dc);
}

bool hasPlainBackground(const BaseGrph& chart, AxisPosition position)
{
    const AxisSettings& settings = chart.axes[backgroundOf(chart, chart.numberAt(position))];
    return chart.dwCurGraphBackColor != 1 && !settings.nGraphGradientDirection &&
           !settings.nGraphBitmapPlacement;
}

void drawLineAnnotations(BaseGrph& chart, int pass)
{
    const bool shown = chart.nActiveShowAnnotations != 0;
    if (chart.nHorizontalLinesAlwaysShown || (shown && !chart.daHorizontalLineValues.IsEmpty()))
        chart.DrawHorzLineAnnotations(pass);
    // Around a circle there are only rings and notes.
    if (chart.nObjectType == DVOT_PGRAPH)
        return;
    if (chart.nVerticalLinesAlwaysShown || (shown && !chart.daVerticalLineValues.IsEmpty()))
        chart.DrawVertLineAnnotations(pass);
}

void drawAnnotations(BaseGrph& chart)
{
    drawLineAnnotations(chart, 0);
    const bool shown = chart.nActiveShowAnnotations != 0;
    const auto has = [shown](const NCDoubleArray& values, const CLabelArray& texts) {
        return shown && !values.IsEmpty() && !texts.IsEmpty();
    };
    if (!chart.bHorizontalBars && chart.nObjectType != DVOT_PGRAPH) {
        if (chart.nXAxisAnnotationsAlwaysShown ||
            has(chart.daXAxisAnnotationValues, chart.szaXAxisAnnotationTexts))
            chart.DrawAxisAnnotations(true);
        if (chart.nYAxisAnnotationsAlwaysShown ||
            has(chart.daYAxisAnnotationValues, chart.szaYAxisAnnotationTexts))
            chart.DrawAxisAnnotations(false);
    }
    if (chart.nGraphAnnotationsAlwaysShown || (shown && !chart.daGraphAnnotationX.IsEmpty()))
        chart.DrawGraphAnnotations();
}
