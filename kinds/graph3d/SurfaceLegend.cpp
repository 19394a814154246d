#include "base/Scope.h"
#include "entity/ColorBar.h"
#include "entity/LegendArrangement.h"
#include "kinds/graph3d/AxisTexts.h"
#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>

namespace {

/// A legend with more entries gets no room.
constexpr std::size_t MOST_ENTRIES = 60;
/// Sample code of a box; others stand for symbols and lines.
constexpr int BOX = 0;
/// Line annotations of the legend may name their axis in the thousands, which says nothing here.
constexpr int OTHER_AXES = 1000;

std::vector<ColorBarBand> surfaceBands(const SGraph3D& chart)
{
    const ContourLevels levels(chart);
    std::vector<ColorBarBand> bands;
    for (int band = 0; band < levels.count(); ++band)
        bands.push_back({levels.text(band), levels.text(band + 1), levels.color(band)});
    return bands;
}

int pointSample(const SGraph3D& chart, int subset)
{
    const int first = chart.nPointSize == 0 ? 13 : chart.nPointSize == 2 ? 25 : 1;
    return first + chart.naSubsetPointTypes.GetAtSafe(subset);
}

int lineSample(const SGraph3D& chart, int subset)
{
    const int type = chart.naSubsetLineTypes.GetAtSafe(subset);
    return type + (type < 7 ? 38 : 78);
}

LegendItem subsetItem(const SGraph3D& chart, int subset)
{
    const bool compared = chart.comparisonSubsets.Contains(subset);
    const int method = compared ? chart.ActiveComparisonMethod : chart.ActivePlottingMethod;
    LegendItem item;
    item.nSubset = subset;
    item.nSymbol = method == 0 || method == 2 ? pointSample(chart, subset)
                   : method == 1              ? lineSample(chart, subset)
                                              : BOX;
    item.crSymbol = chart.subsetColor(subset);
    item.crOutline = chart.dwCurGraphForeColor;
    item.bMonoSymbols = method == 1 && chart.nActiveViewingStyle == 2;
    item.nPointType = chart.naSubsetPointTypes.GetAtSafe(subset);
    item.nMethod = method;
    item.szText = chart.szaSubsetLabels.GetLabel(subset);
    return item;
}

} // namespace

bool SGraph3D::showsContourLegend() const
{
    const bool colored = nShowContour >= 3 || ActivePlottingMethod == DVGPM_SURFACECONTOUR;
    return polyMode() != PolyMode::Points && nContourLegendShown && colored;
}

void SGraph3D::BuildLegendItems()
{
    pLegendItems.clear();
    const auto add = [this](LegendItem item) {
        if (pLegendItems.size() < MAX_LEGEND_ITEMS)
            pLegendItems.push_back(std::move(item));
    };
    if (showsContourLegend()) {
        for (const ColorBarBand& band : surfaceBands(*this)) {
            LegendItem item;
            item.nSubset = static_cast<int>(pLegendItems.size());
            item.crSymbol = band.color;
            item.crOutline = dwCurGraphForeColor;
            item.szText = band.low + " to " + band.high;
            add(std::move(item));
        }
    } else if (polyMode() == PolyMode::Points) {
        if (naLegendSubsets.IsEmpty())
            for (int subset = 0; subset < std::min(nSubsets, MAX_LEGEND_ITEMS); ++subset)
                add(subsetItem(*this, subset));
        else
            for (const int subset : naLegendSubsets)
                if (subset >= 0 && subset < nSubsets)
                    add(subsetItem(*this, subset));
    }
    if (!nActiveShowAnnotations)
        return;
    for (int line = 0; line < naLegendLineTypes.GetSize(); ++line) {
        LegendItem item;
        item.nSubset = FIRST_LEGEND_LINE + line;
        item.nSymbol = naLegendLineTypes[line] % OTHER_AXES;
        item.crSymbol = nActiveViewingStyle <= 0 ? dwaLegendLineColors.GetAtSafe(line) : 0;
        item.crOutline = dwCurGraphForeColor;
        item.szText = szaLegendLineTexts.GetLabelCopy(line);
        add(std::move(item));
    }
}

void SGraph3D::layoutLegend()
{
    clearLegendLayout(*this);
    BuildLegendItems();
    if (!nLegendShown || pLegendItems.empty())
        return;
    if (showsContourLegend() && nContourColorBarShown)
        ColorBar(*this, surfaceBands(*this)).makeRoom(*this);
    else if (pLegendItems.size() <= MOST_ENTRIES)
        arrangeLegend(*this);
    else
        return;
    makeRoomForLegend(*this);
}

void SGraph3D::drawLegend(Canvas& onto) const
{
    if (m_nLegendRows[0] < 1 && m_nLegendColumns < 1)
        return;
    if (showsContourLegend() && nContourColorBarShown)
        return drawColorBar(onto);
    if (nLegendStyle == 1 && nLegendLocation < 2)
        DrawLegendStyled(0, onto);
    else
        DrawLegend(0, onto);
}

void SGraph3D::drawColorBar(Canvas& onto) const
{
    const GdiStep step(onto.gdi);
    const int gap = nTextHeight / 6;
    const POINT start = {
        nLegendLocation == 2 ? rcGraphArea.left - m_nLegendWidth : rcGraphArea.right + nShadowOffsetX,
        nLegendLocation == 0 ? rcGraphArea.top - gap : rcGraphArea.bottom + gap + nShadowOffsetY};
    ColorBar(*this, surfaceBands(*this)).draw(onto.target(Layer::Legend), start, onto);
}

void SGraph3D::DrawLegend(int baseline, Canvas& onto) const
{
    RBaseEnt::DrawLegend(legendBaseline(*this, baseline, 2 * nLegendTextHeight), onto);
}

void SGraph3D::DrawLegendStyled(int baseline, Canvas& onto) const
{
    RBaseEnt::DrawLegendStyled(legendBaseline(*this, baseline, nLegendTextHeight), onto);
}
