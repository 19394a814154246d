#include "entity/LegendArrangement.h"
#include "kinds/pie/PieChart.h"
#include "platform/app.h"

#include <algorithm>

namespace {

constexpr int TEXT_OTHER = 62082;

std::string legendText(const PieChart& chart, int item)
{
    const PieSlice& slice = chart.slices.drawn[static_cast<std::size_t>(item)];
    return slice.isGroup ? LoadString(TEXT_OTHER) : chart.szaPointLabels.GetLabel(slice.point);
}

} // namespace

void PieChart::BuildLegendItems()
{
    pLegendItems.clear();
    const int count = std::min(static_cast<int>(slices.drawn.size()), MAX_LEGEND_ITEMS);
    for (int i = 0; i < count; ++i) {
        LegendItem item;
        item.nSubset = i;
        item.szText = legendText(*this, i);
        GetLegendSymbol(item, item.szText.c_str());
        pLegendItems.push_back(item);
    }
}

int PieChart::GetLegendSymbol(LegendItem& item, const char* text)
{
    const PieSlice& slice = slices.drawn[static_cast<std::size_t>(item.nSubset)];
    item.crSymbol = slice.color;
    item.bMonoSymbols = nActiveViewingStyle == 2;
    item.bHatched = hasHatches();
    item.nHatch = slice.hatch;
    item.crOutline = dwCurGraphForeColor;
    return RBaseEnt::GetLegendSymbol(item, text);
}

void PieChart::layoutLegend()
{
    clearLegendLayout(*this);
    BuildLegendItems();
    arrangeLegend(*this);
}

void PieChart::DrawLegend(int baseline, Canvas& onto) const
{
    RBaseEnt::DrawLegend(legendBaseline(*this, baseline, 2 * nLegendTextHeight), onto);
}

void PieChart::DrawLegendStyled(int baseline, Canvas& onto) const
{
    RBaseEnt::DrawLegendStyled(legendBaseline(*this, baseline, nLegendTextHeight), onto);
}
