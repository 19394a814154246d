#include "base/Scope.h"
#include "entity/ColorBar.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/Surroundings.h"

std::vector<ColorBarBand> ContourColorBands(const BaseGrph& chart)
{
    std::vector<ColorBarBand> bands;
    for (const ContourBand& band : chart.contourBands)
        bands.push_back({band.szLow, band.szHigh, ContourBandColor(chart, static_cast<int>(bands.size()))});
    return bands;
}

void BaseGrph::DrawContourLegend(Canvas& onto) const
{
    onto.hsLegend.RemoveAll();
    const HDC dc = onto.target(Layer::Legend);
    if (dc == 0 || (m_nLegendRowItems[0][0] < 1 && m_nLegendColumnItems[0] < 1))
        return;
    const GdiStep step(onto.gdi);
    ColorBar(*this, ContourColorBands(*this)).draw(dc, {m_nLegendLeft, LegendEdge(*this)}, onto);
}
