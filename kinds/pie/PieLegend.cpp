#include "kinds/pie/PieChart.h"
#include "platform/app.h"

#include <algorithm>

namespace {

constexpr int TEXT_OTHER = 62082;
constexpr int MOST_ROWS = 40;
constexpr int MOST_COLUMNS = 10;
/// Legends beside the pie are at least this many characters wide.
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
    nLegendTextHeight = ToInt(nTextHeight * static_cast<double>(fLegendTextScale));
    nLegendTextWidth = ToInt(nTextWidth * static_cast<double>(fLegendTextScale));
    for (auto& rows : m_nLegendRowItems)
        rows.fill(0);
    m_nLegendRows.fill(0);
    m_nLegendColumnItems.fill(0);
    m_nLegendColumns = 0;
    m_nLegendHeight.fill(0);
    m_nLegendWidth = 0;
    m_nLegendEntryWidth = 0;
    nLegendItemMaxWidth = 0;
    BuildLegendItems();
    if (!nLegendShown || pLegendItems.empty())
        return;
    if (nLegendLocation >= 2)
        layoutLegendColumns();
    else if (nLegendStyle == 1)
        packLegendRows();
    else
        layoutLegendRows();
}

int PieChart::widestLegendEntry()
{
    int widest = 0;
    for (LegendItem& item : pLegendItems)
        widest = std::max(widest, GetLegendSymbol(item, item.szText.c_str()));
    return widest;
}

void PieChart::layoutLegendRows()
{
    const int count = static_cast<int>(pLegendItems.size());
    const int room = std::max(rcGraphArea.width(), 1);
    int width = std::max(widestLegendEntry(), 1);
    // A single long name must not push the others off the picture.
    while (width > room && nLegendTextHeight > 1) {
        nLegendTextHeight = ToInt(nLegendTextHeight * 0.9);
        nLegendTextWidth = ToInt(nLegendTextWidth * 0.9);
        width = std::max(widestLegendEntry(), 1);
    }
    m_nLegendEntryWidth = width;
    const int rows = std::clamp((count * width + room - 1) / room, 1, MOST_ROWS);
    m_nLegendRows[0] = distribute(count, rows, m_nLegendRowItems[0]);
    m_nLegendHeight[0] = m_nLegendRows[0] * nLegendTextHeight * 2;
}

void PieChart::layoutLegendColumns()
{
    const int count = static_cast<int>(pLegendItems.size());
    const int room = std::max(rcGraphArea.height(), 1);
    const int lines = nLegendStyle == 0 ? 2 : 1; // texts below or beside their samples
    const auto columnsFor = [&] { return (lines * nLegendTextHeight * count + room - 1) / room; };
    while (columnsFor() > MOST_COLUMNS && nLegendTextHeight > 1) {
        nLegendTextHeight = ToInt(nLegendTextHeight * 0.9);
        nLegendTextWidth = ToInt(nLegendTextWidth * 0.9);
    }
    m_nLegendColumns = distribute(count, std::max(columnsFor(), 1), m_nLegendColumnItems);
    m_nLegendEntryWidth =
        std::max(widestLegendEntry() + nLegendTextWidth, LEAST_COLUMN_WIDTH * nLegendTextWidth);
    m_nLegendWidth = m_nLegendColumns * m_nLegendEntryWidth;
}

void PieChart::packLegendRows()
{
    const int room = rcGraphArea.width() - nLegendTextWidth;
    std::size_t row = 0;
    int used = 0;
    auto& counts = m_nLegendRowItems[0];
    for (const LegendItem& item : pLegendItems) {
        const int width = item.nSymbolWidth + item.nTextWidth + nLegendTextWidth;
        if (used + width > room && counts[row] > 0 && row + 1 < counts.size()) {
            ++row;
            used = 0;
        }
        ++counts[row];
        used += width + 2 * nLegendTextWidth;
    }
    m_nLegendRows[0] = static_cast<int>(row) + 1;
    m_nLegendHeight[0] = m_nLegendRows[0] * nLegendTextHeight;
}

int PieChart::legendBaseline(int baseline, int lineHeight) const
{
    if (nLegendLocation == 0)
        return rcGraphArea.top;
    if (nLegendLocation == 1)
        return rcGraphArea.bottom + legendGap() + nShadowOffsetY + lineHeight * m_nLegendRows[0];
    return baseline;
}

void PieChart::DrawLegend(int baseline)
{
    RBaseEnt::DrawLegend(legendBaseline(baseline, 2 * nLegendTextHeight));
}

void PieChart::DrawLegendStyled(int baseline)
{
    RBaseEnt::DrawLegendStyled(legendBaseline(baseline, nLegendTextHeight));
}
