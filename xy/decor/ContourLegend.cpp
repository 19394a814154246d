/*
 * Builds the bands of a color bar from the contour bands of the chart and draws it on the legend
 * layer.
 */
#include "base/Scope.h"
#include "entity/ColorBar.h"
#include "xy/decor/Decor.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/Surroundings.h"

std::vector<ColorBarBand> ContourColorBands(const BaseGrph& chart)
{
    std::vector<ColorBarBand> bands;
    // The size of the list before each insertion numbers the band, so the first one takes color 0.
    for (const ContourBand& band : chart.contourBands)
        bands.push_back({band.szLow, band.szHigh, ContourBandColor(chart, static_cast<int>(bands.size()))});
    return bands;
}

void drawContourLegend(const BaseGrph& chart, Canvas& canvas)
{
    // Emptied before the early return, so no old entries stay when nothing is drawn.
    canvas.hsLegend.RemoveAll();
    const HDC dc = canvas.target(Layer::Legend);
    if (dc == 0 || (chart.m_nLegendRowItems[0][0] < 1 && chart.m_nLegendColumnItems[0] < 1))
        return;
    const GdiStep step(canvas.gdi);
    ColorBar(chart, ContourColorBands(chart)).draw(dc, {chart.m_nLegendLeft, LegendEdge(chart)}, canvas);
}
