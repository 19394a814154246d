#include "entity/LegendArrangement.h"

#include "entity/TextCell.h"

#include <algorithm>

namespace {

constexpr int MOST_ROWS = 40;
constexpr int MOST_COLUMNS = 10;
/// Legends beside the plotting area are at least this many characters wide.
constexpr int LEAST_COLUMN_WIDTH = 12;

/// Spreads the items over the lines, none longer than the one before; answers the lines used.
template <std::size_t Size>
int distribute(int items, int lines, std::array<int, Size>& counts)
{
    counts.fill(0);
    int used = 0;
    for (; items > 0 && used < static_cast<int>(Size); ++used) {
        const int left = std::max(lines - used, 1);
        const int count = (items + left - 1) / left;
        counts[static_cast<std::size_t>(used)] = count;
        items -= count;
    }
    return used;
}

int widestEntry(RBaseEnt& chart)
{
    int widest = 0;
    for (LegendItem& item : chart.pLegendItems)
        widest = std::max(widest, chart.GetLegendSymbol(item, item.szText.c_str()));
    return widest;
}

void shrinkTexts(RBaseEnt& chart)
{
    chart.nLegendTextHeight = ToInt(chart.nLegendTextHeight * 0.9);
    chart.nLegendTextWidth = ToInt(chart.nLegendTextWidth * 0.9);
}

void layoutRows(RBaseEnt& chart)
{
    const int count = static_cast<int>(chart.pLegendItems.size());
    const int room = std::max(chart.rcGraphArea.width(), 1);
    int width = std::max(widestEntry(chart), 1);
    // Names of more than half the width get a row each.
    const int rows = width > room / 2 ? count : (count * width + room - 1) / room;
    chart.m_nLegendRows[0] = distribute(count, std::clamp(rows, 1, MOST_ROWS), chart.m_nLegendRowItems[0]);
    while (width > room / chart.m_nLegendRowItems[0][0] && chart.nLegendTextHeight > 1) {
        shrinkTexts(chart);
        width = std::max(widestEntry(chart), 1);
    }
    chart.m_nLegendEntryWidth = width;
    chart.m_nLegendHeight[0] = chart.m_nLegendRows[0] * chart.nLegendTextHeight * 2;
}

void layoutColumns(RBaseEnt& chart)
{
    const int count = static_cast<int>(chart.pLegendItems.size());
    const int room = std::max(chart.rcGraphArea.height(), 1);
    const int lines = chart.nLegendStyle == 0 ? 2 : 1; // texts below or beside their samples
    const auto columnsFor = [&] { return (lines * chart.nLegendTextHeight * count + room - 1) / room; };
    while (columnsFor() > MOST_COLUMNS && chart.nLegendTextHeight > 1)
        shrinkTexts(chart);
    chart.m_nLegendColumns = distribute(count, std::max(columnsFor(), 1), chart.m_nLegendColumnItems);
    chart.m_nLegendEntryWidth =
        std::max(widestEntry(chart) + chart.nLegendTextWidth, LEAST_COLUMN_WIDTH * chart.nLegendTextWidth);
    chart.m_nLegendWidth = chart.m_nLegendColumns * chart.m_nLegendEntryWidth;
}

void packRows(RBaseEnt& chart)
{
    const int room = chart.rcGraphArea.width() - chart.nLegendTextWidth;
    std::size_t row = 0;
    int used = 0;
    auto& counts = chart.m_nLegendRowItems[0];
    for (const LegendItem& item : chart.pLegendItems) {
        const int width = item.nSymbolWidth + item.nTextWidth + chart.nLegendTextWidth;
        if (used + width > room && counts[row] > 0 && row + 1 < counts.size()) {
            ++row;
            used = 0;
        }
        ++counts[row];
        used += width + 2 * chart.nLegendTextWidth;
    }
    chart.m_nLegendRows[0] = static_cast<int>(row) + 1;
    chart.m_nLegendHeight[0] = chart.m_nLegendRows[0] * chart.nLegendTextHeight;
}

/// Between the frame of the plotting area and a legend below it
int gapBelow(const RBaseEnt& chart)
{
    return chart.nLegendTextHeight / 8;
}

} // namespace

void clearLegendLayout(RBaseEnt& chart)
{
    const SIZE cell = scaledTextCell(chart, static_cast<double>(chart.fLegendTextScale));
    chart.nLegendTextHeight = cell.cy;
    chart.nLegendTextWidth = cell.cx;
    for (auto& rows : chart.m_nLegendRowItems)
        rows.fill(0);
    chart.m_nLegendRows.fill(0);
    chart.m_nLegendColumnItems.fill(0);
    chart.m_nLegendColumns = 0;
    chart.m_nLegendHeight.fill(0);
    chart.m_nLegendWidth = 0;
    chart.m_nLegendEntryWidth = 0;
    chart.nLegendItemMaxWidth = 0;
}

void arrangeLegend(RBaseEnt& chart)
{
    if (!chart.nLegendShown || chart.pLegendItems.empty())
        return;
    widestEntry(chart); // leaves the width of each entry with it
    if (chart.nLegendLocation >= 2)
        layoutColumns(chart);
    else if (chart.nLegendStyle == 1)
        packRows(chart);
    else
        layoutRows(chart);
}

void makeRoomForLegend(RBaseEnt& chart)
{
    switch (chart.nLegendLocation) {
    case 0:
        chart.rcGraphArea.top += chart.m_nLegendHeight[0];
        break;
    case 1:
        chart.rcGraphArea.bottom -= chart.m_nLegendHeight[0] + gapBelow(chart);
        break;
    case 2:
        chart.rcGraphArea.left += chart.m_nLegendWidth;
        break;
    case 3:
        chart.rcGraphArea.right -= chart.m_nLegendWidth;
        break;
    default:
        break;
    }
}

int legendBaseline(const RBaseEnt& chart, int baseline, int lineHeight)
{
    if (chart.nLegendLocation == 0)
        return chart.rcGraphArea.top;
    if (chart.nLegendLocation == 1)
        return chart.rcGraphArea.bottom + gapBelow(chart) + chart.nShadowOffsetY +
               lineHeight * chart.m_nLegendRows[0];
    return baseline;
}
