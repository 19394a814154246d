#include "entity/RBaseEnt.h"
#include "entity/Scope.h"

#include <algorithm>
#include <span>

namespace {

constexpr int LEGEND_SPOT = 1;
constexpr int STYLE_BELOW = 0; ///< texts below their samples
constexpr int STYLE_BESIDE = 1;
constexpr int AT_LEFT = 2;
constexpr int AT_RIGHT = 3;

std::string textOf(const RBaseEnt& chart, const LegendItem& item, const char* text)
{
    if (text)
        return text;
    if (!item.szText.empty())
        return item.szText;
    return item.nSubset >= FIRST_LEGEND_LINE
               ? chart.szaLegendLineTexts.GetLabelCopy(item.nSubset - FIRST_LEGEND_LINE)
               : chart.szaSubsetLabels.GetLabel(item.nSubset);
}

int widthOf(const RBaseEnt& chart, std::string_view text, int extra)
{
    return chart.MeasureText({.height = chart.nLegendTextHeight,
        .width = chart.nLegendTextWidth,
        .bold = chart.nActiveLabelBold,
        .italic = chart.nActiveLabelItalic,
        .underline = chart.nActiveLabelUnderline,
        .face = chart.szActiveLabelFont,
        .text = text,
        .extra = extra});
}

MethodSample sampleOf(const LegendItem& item)
{
    return {.code = item.nSymbol,
        .color = item.crSymbol,
        .showSymbol = item.bMonoSymbols,
        .pointType = item.nPointType,
        .hatched = item.bHatched,
        .hatch = item.nHatch,
        .lineColor = item.crOutline};
}

/// The line, row or column, that holds the item, and its place there, both from 0.
struct Cell {
    int line = 0;
    int place = 0;
};
Cell cellOf(int item, std::span<const int> counts)
{
    Cell cell{0, item};
    for (const int count : counts) {
        if (cell.place < count)
            break;
        cell.place -= count;
        ++cell.line;
    }
    return cell;
}

/// Legend texts and samples go to this context in the legend's font and the desk's colors.
class LegendStep {
public:
    explicit LegendStep(RBaseEnt& chart)
        : dc(chart.target(Layer::Legend)),
          m_font(dc, chart.CreateLabelFont(chart.nLegendTextHeight, chart.nLegendTextWidth))
    {
        SetBkColor(dc, chart.dwCurDeskBackColor);
        SetBkMode(dc, TRANSPARENT);
        chart.SetTextColorTracked(dc, chart.dwCurDeskForeColor);
    }
    const HDC dc;

private:
    Selected m_font;
};

} // namespace

int RBaseEnt::GetLegendSymbol(LegendItem& item, const char* text)
{
    item.nSymbolWidth = GetSampleWidth(item.nSymbol, nLegendTextWidth, item.bMonoSymbols != 0);
    item.nTextWidth = widthOf(*this, textOf(*this, item, text), 0);
    const int width = item.nSymbolWidth + 2 * nLegendTextWidth + item.nTextWidth;
    nLegendItemMaxWidth = std::max(nLegendItemMaxWidth, width);
    return width;
}

void RBaseEnt::DrawLegendSymbols(HDC dc, int x, int y, int index, bool atLeftEdge, const char* text)
{
    if (!dc || index < 0 || static_cast<std::size_t>(index) >= pLegendItems.size())
        return;
    const LegendItem& item = pLegendItems[static_cast<std::size_t>(index)];
    const int middle = atLeftEdge ? x + item.nSymbolWidth / 2 : x;
    const int height = nLegendTextHeight;

    MethodSample sample = sampleOf(item);
    if (nActiveDataShadows) {
        MethodSample shadow = sample;
        shadow.color = shadow.lineColor = 0;
        shadow.shadow = 1;
        const int depth = std::max(ToInt(nCanvasWidth * 0.002), 1);
        DrawPlottingMethodSample(dc, middle + depth, y + depth, shadow);
    }
    sample.threeD = naSubset3DBar.GetAtSafe(item.nSubset) == 1;
    DrawPlottingMethodSample(dc, middle, y, sample);

    const std::string label = textOf(*this, item, text);
    const bool beside = nLegendStyle >= STYLE_BESIDE;
    const bool centered = !beside && !atLeftEdge;
    const int textX = beside       ? middle + item.nSymbolWidth / 2 + nLegendTextWidth
                      : atLeftEdge ? middle - item.nSymbolWidth / 2
                                   : middle;
    const int textY = beside ? y - 2 * height : y - height;
    SetTextAlign(dc, (centered ? TA_CENTER : TA_LEFT) | TA_TOP);
    if (nTextEffect == 2 || (nTextEffect == 1 && nActiveLabelBold))
        TextOutShadowedColor(dc, GetTextColor(dc), textX, textY, label);
    TextOut(dc, textX, textY, label);

    if (nSubsetLabelHotSpots && item.nSubset < FIRST_LEGEND_LINE) {
        const int width = widthOf(*this, label, centered ? 1 : 0);
        const int left = centered ? textX - width / 2 : textX;
        hsLegend.Add({left, textY, left + width, textY + height, LEGEND_SPOT, item.nSubset, 0});
    }
}

void RBaseEnt::DrawLegend(int baseline)
{
    hsLegend.RemoveAll();
    const auto counts = [](const auto& items, int lines) {
        return std::span<const int>(items).first(
            static_cast<std::size_t>(std::clamp<int>(lines, 0, std::ssize(items))));
    };
    const std::span<const int> rows = counts(m_nLegendRowItems[0], m_nLegendRows[0]);
    const std::span<const int> columns = counts(m_nLegendColumnItems, m_nLegendColumns);
    const bool inColumns = nLegendLocation == AT_LEFT || nLegendLocation == AT_RIGHT;
    const std::span<const int> lines = inColumns ? columns : rows;
    if (lines.empty() || lines[0] < 1)
        return;

    const LegendStep step(*this);
    const bool beside = nLegendStyle >= STYLE_BESIDE;
    const int height = nLegendTextHeight;
    const int columnsLeft = nLegendLocation == AT_LEFT
                                ? rcDrawArea.left + roomOfSideTables(*this, TABLES_LEFT)
                                : rcDrawArea.right - roomOfSideTables(*this, TABLES_RIGHT) -
                                      m_nLegendColumns * m_nLegendEntryWidth;
    const int spacing = rcGraphArea.width() / (lines[0] == 1 ? 3 : lines[0]);

    for (int i = 0; i < static_cast<int>(pLegendItems.size()); ++i) {
        if (pLegendItems[static_cast<std::size_t>(i)].nSymbol == HIDDEN_LEGEND_ITEM)
            continue;
        const auto [line, place] = cellOf(i, lines);
        if (inColumns) {
            const int left = columnsLeft + line * m_nLegendEntryWidth;
            const int x = left + (beside ? nLegendTextWidth / 2 : m_nLegendEntryWidth / 2);
            const int y = rcGraphArea.top + height * (beside ? place + 2 : 2 * place + 2);
            DrawLegendSymbols(step.dc, x, y, i, beside, nullptr);
            continue;
        }
        const bool alone = lines[0] == 1 && line < static_cast<int>(lines.size()) &&
                           lines[static_cast<std::size_t>(line)] == 1;
        const int x = alone ? rcGraphArea.left : rcGraphArea.left + spacing * place + spacing / 2;
        const int y = baseline - 2 * height * (static_cast<int>(lines.size()) - line - 1);
        DrawLegendSymbols(step.dc, x, y, i, alone, nullptr);
    }
}

void RBaseEnt::DrawLegendStyled(int baseline)
{
    hsLegend.RemoveAll();
    const int rows = std::clamp<int>(m_nLegendRows[0], 0, std::ssize(m_nLegendRowItems[0]));
    if (rows == 0)
        return;
    const LegendStep step(*this);
    const int height = nLegendTextHeight;
    const int gap = 3 * nLegendTextWidth;
    int row = 0;
    int place = 0;
    int x = rcGraphArea.left;
    for (int i = 0; i < static_cast<int>(pLegendItems.size()); ++i) {
        const LegendItem& item = pLegendItems[static_cast<std::size_t>(i)];
        const int y = baseline + height * (row - rows + 2) - ToInt(height * 0.1);
        if (item.nSymbol != HIDDEN_LEGEND_ITEM)
            DrawLegendSymbols(step.dc, x, y, i, true, nullptr);
        x += item.nSymbolWidth + item.nTextWidth + gap;
        if (row < rows && ++place >= m_nLegendRowItems[0][static_cast<std::size_t>(row)]) {
            ++row;
            place = 0;
            x = rcGraphArea.left;
        }
    }
}
