/*
 * Turns the drawn slices into the entries of the legend and has them arranged. The layout is
 * cleared first and filled before arrangeLegend runs, so these three calls must keep their order.
 */
#include "kinds/pie/PieLegend.h"

#include "entity/LegendArrangement.h"
#include "kinds/pie/PieChart.h"
#include "platform/app.h"
#include "resources/Texts.h"

#include <algorithm>

namespace {

std::string nameOf(const PieChart& chart, const PieSlice& slice)
{
    return slice.isGroup ? LoadString(Text::OtherSlices) : chart.szaPointLabels.GetLabel(slice.point);
}

// Entries follow the drawing order and stop at MAX_LEGEND_ITEMS; further slices get none.
std::vector<LegendItem> legendItems(const PieChart& chart)
{
    std::vector<LegendItem> items;
    const int count = std::min(static_cast<int>(chart.slices.drawn.size()), MAX_LEGEND_ITEMS);
    for (int i = 0; i < count; ++i) {
        const PieSlice& slice = chart.slices.drawn[static_cast<std::size_t>(i)];
        LegendItem item;
        // Holds the index among the drawn slices, not a subset or a point of the data.
        item.nSubset = i;
        item.crSymbol = slice.color;
        item.bMonoSymbols = chart.nActiveViewingStyle == 2;
        item.bHatched = chart.hasHatches();
        item.nHatch = slice.hatch;
        item.crOutline = chart.dwCurGraphForeColor;
        item.szText = nameOf(chart, slice);
        items.push_back(std::move(item));
    }
    return items;
}

} // namespace

void layOutLegend(const PieChart& chart, LegendLayout& legend)
{
    clearLegend(chart, legend);
    legend.pLegendItems = legendItems(chart);
    arrangeLegend(chart, legend);
}
