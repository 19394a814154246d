/*
 * Measures the entries of the legend and draws them from a finished arrangement.
 * measureLegendItems leaves the widths of sample and text in each entry, and drawing relies on
 * them, so it has to run before drawing and again after the text cell has changed. drawSideLegend
 * picks the counts per row or column and hands them to LegendPainter, whose forEach gives each
 * entry its line and place. The painter's methods turn these into points, from which
 * drawLegendItem draws sample, text and hot spot.
 */
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "entity/TextCell.h"

#include <algorithm>
#include <span>

namespace {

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

/// Places the entries of the legend as the kind's layout arranged them.
class LegendPainter {
public:
    LegendPainter(const RBaseEnt& chart, HDC dc, Canvas& canvas)
        : m_chart(chart), m_dc(dc), m_canvas(canvas), m_font(dc, chart.LabelFontOf(chart.nLegendTextHeight))
    {
        SetBkColor(dc, chart.dwCurDeskBackColor);
        SetBkMode(dc, TRANSPARENT);
        canvas.SetTextColorTracked(dc, chart.dwCurDeskForeColor);
    }

    /// Rows with equal distances between the entries
    void drawRows(std::span<const int> rows, int baseline) const;
    void drawColumns(std::span<const int> columns) const;
    /// Rows in which each entry takes what it needs
    void drawPacked(std::span<const int> rows, int baseline) const;

private:
    /// Where the plotting area begins at the edge of the picture, the samples don't.
    int leftEnd() const
    {
        return std::max(m_chart.rcGraphArea.left, m_chart.rcDrawArea.left + m_chart.nLegendTextWidth / 2);
    }
    /// Calls `each` with every entry, its line and its place there, both from 0.
    template <class Each>
    void forEach(std::span<const int> lines, Each each) const;
    void draw(const LegendItem& item, int x, int y, bool atLeftEdge) const
    {
        if (item.nSymbol != HIDDEN_LEGEND_ITEM)
            drawLegendItem(m_chart, item, m_dc, {x, y}, atLeftEdge, m_canvas);
    }

    const RBaseEnt& m_chart;
    HDC m_dc;
    Canvas& m_canvas;
    Selected m_font;
};

template <class Each>
void LegendPainter::forEach(std::span<const int> lines, Each each) const
{
    std::size_t line = 0;
    int place = 0;
    for (const LegendItem& item : m_chart.pLegendItems) {
        while (line + 1 < lines.size() && place >= lines[line]) {
            ++line;
            place = 0;
        }
        each(item, static_cast<int>(line), place++);
    }
}

void LegendPainter::drawRows(std::span<const int> rows, int baseline) const
{
    const RECT& graph = m_chart.rcGraphArea;
    const int height = m_chart.nLegendTextHeight;
    // The first row sets the spacing for all rows, so entries stand below each other. In a width
    // of 600 with 3 entries it is 200, and samples with texts below have their middles at 100, 300
    // and 500.
    const int spacing = graph.width() / (rows[0] == 1 ? 3 : rows[0]);
    // In the middle of its place stands a sample with its text below, or both side by side.
    const bool beside = m_chart.nLegendStyle >= LegendStyle::TextsBeside;
    const int toItem = (beside ? std::max(spacing - m_chart.nLegendItemMaxWidth, 0) : spacing) / 2;
    // A text beside its sample ends one height above the point it is drawn at. Half a height
    // lower, it stands in the middle of its row, which is two heights high.
    const int lowered = beside ? height / 2 : 0;
    forEach(rows, [&](const LegendItem& item, int row, int place) {
        const bool alone = rows[0] == 1 && rows[static_cast<std::size_t>(row)] == 1;
        // Counts rows from the bottom, because the last one stands on the baseline. With a text
        // height of 10, three rows lie 40, 20 and 0 above it.
        const int below = static_cast<int>(rows.size()) - row - 1;
        draw(item, alone ? leftEnd() : graph.left + spacing * place + toItem,
            baseline - 2 * height * below + lowered, alone || beside);
    });
}

void LegendPainter::drawColumns(std::span<const int> columns) const
{
    const bool beside = m_chart.nLegendStyle >= LegendStyle::TextsBeside;
    int left =
        m_chart.nLegendLocation == LegendSide::Left
            ? m_chart.rcDrawArea.left + roomOfSideTables(m_chart, TABLES_LEFT)
            : m_chart.rcDrawArea.right - roomOfSideTables(m_chart, TABLES_RIGHT) - m_chart.m_nLegendWidth;
    int drawn = 0;
    forEach(columns, [&](const LegendItem& item, int column, int place) {
        for (; drawn < column; ++drawn)
            left += m_chart.m_nLegendColumnWidths[static_cast<std::size_t>(drawn)];
        const int width = m_chart.m_nLegendColumnWidths[static_cast<std::size_t>(column)];
        const int inside = beside ? m_chart.nLegendTextWidth / 2 : width / 2;
        // Texts beside their samples begin two heights above the point, so place 0 starts level
        // with the top of the plotting area. With texts below, an entry takes two lines, the upper
        // one for the sample.
        const int linesDown = beside ? place + 2 : 2 * place + 2;
        draw(item, left + inside, m_chart.rcGraphArea.top + linesDown * m_chart.nLegendTextHeight, beside);
    });
}

void LegendPainter::drawPacked(std::span<const int> rows, int baseline) const
{
    const int height = m_chart.nLegendTextHeight;
    int x = 0;
    forEach(rows, [&](const LegendItem& item, int row, int place) {
        if (place == 0)
            x = leftEnd();
        // The last row gets 1 and is drawn one height below the baseline. Its text begins two
        // heights above that point and so ends on the baseline, less the tenth of a height taken
        // off.
        const int above = row - static_cast<int>(rows.size()) + 2;
        draw(item, x, baseline + height * above - ToInt(height * 0.1), true);
        // The three characters are the same room that packLegendRows reckons for each entry.
        // Change both together, or rows run past the width they were packed for.
        x += item.nSymbolWidth + item.nTextWidth + 3 * m_chart.nLegendTextWidth;
    });
}

/// The lines that are in use, of a table that a kind's layout filled.
std::span<const int> usedLines(std::span<const int> items, int count)
{
    // The count is held within the table, so neither a negative one nor one that is too large
    // makes a span outside it.
    return items.first(static_cast<std::size_t>(std::clamp<int>(count, 0, std::ssize(items))));
}

} // namespace

std::vector<LegendItem> bandItems(const RBaseEnt& chart, const std::vector<ContourBand>& bands)
{
    std::vector<LegendItem> items;
    for (const ContourBand& band : bands) {
        LegendItem item;
        item.nSubset = static_cast<int>(items.size());
        item.crSymbol = band.crBand;
        item.crOutline = chart.dwCurGraphForeColor;
        item.szText = band.text();
        items.push_back(std::move(item));
    }
    return items;
}

void measureLegendItems(const RBaseEnt& chart, LegendLayout& legend)
{
    const SIZE cell = {legend.nLegendTextWidth, legend.nLegendTextHeight};
    // Starts from 0 each time, because the entries are measured again with smaller texts and the
    // maximum could not fall otherwise.
    legend.nLegendItemMaxWidth = legend.nScrolledNameWidth = 0;
    for (const std::string& name : legend.scrolledNames)
        legend.nScrolledNameWidth = std::max(legend.nScrolledNameWidth, labelLength(chart, cell, name));
    for (LegendItem& item : legend.pLegendItems) {
        item.nSymbolWidth = sampleWidth(chart, item.nSymbol, legend.nLegendTextWidth, item.bMonoSymbols != 0);
        item.nTextWidth = labelLength(chart, cell, item.szText);
        // Each entry keeps room for the widest name that may scroll in, so the arrangement holds
        // when names change. A sample of 20, characters of 6, a text of 40 and a scrolled name of
        // 70 make 20 + 12 + 70 = 102.
        const int width = item.nSymbolWidth + 2 * legend.nLegendTextWidth +
                          std::max(item.nTextWidth, legend.nScrolledNameWidth);
        legend.nLegendItemMaxWidth = std::max(legend.nLegendItemMaxWidth, width);
    }
}

void drawLegendItem(
    const RBaseEnt& chart, const LegendItem& item, HDC dc, POINT at, bool atLeftEdge, Canvas& canvas)
{
    if (!dc)
        return;
    // The point is the left end of the sample when atLeftEdge is set, otherwise its middle.
    const int middle = atLeftEdge ? at.x + item.nSymbolWidth / 2 : at.x;
    const int height = chart.nLegendTextHeight;

    MethodSample sample = sampleOf(item);
    if (chart.nActiveDataShadows && !(item.bHatched && canvas.gdi.hasOpenHatches())) {
        MethodSample shadow = sample;
        shadow.color = shadow.lineColor = 0;
        shadow.shadow = 1;
        // A canvas 1000 wide gives a depth of 2; small ones still get 1, or the sample would cover
        // its shadow completely. The shadow is drawn first so that the sample lies on top.
        const int depth = std::max(ToInt(chart.nCanvasWidth * 0.002), 1);
        canvas.DrawPlottingMethodSample(dc, middle + depth, at.y + depth, shadow);
    }
    sample.threeD = canvas.naSubset3DBar.GetAtSafe(item.nSubset) == 1;
    canvas.DrawPlottingMethodSample(dc, middle, at.y, sample);

    const bool beside = chart.nLegendStyle >= LegendStyle::TextsBeside;
    const bool centered = !beside && !atLeftEdge;
    const int textX = beside       ? middle + item.nSymbolWidth / 2 + chart.nLegendTextWidth
                      : atLeftEdge ? middle - item.nSymbolWidth / 2
                                   : middle;
    // A text below its sample ends at the point's y, one beside it a height further up. The
    // offsets in LegendPainter are built on this.
    const int textY = beside ? at.y - 2 * height : at.y - height;
    SetTextAlign(dc, (centered ? TA_CENTER : TA_LEFT) | TA_TOP);
    if (areLabelsShadowed(chart))
        canvas.TextOutShadowedColor(dc, GetTextColor(dc), textX, textY, item.szText);
    TextOut(dc, textX, textY, item.szText);

    // Line annotations have ids from FIRST_LEGEND_LINE on and belong to no subset, so they get no
    // hot spot.
    if (chart.nSubsetLabelHotSpots && item.nSubset < FIRST_LEGEND_LINE) {
        // A centered text gets half a character more on both sides: a text of 50 with characters
        // of 6 has a spot of 56, beginning 28 left of the middle.
        const int width = item.nTextWidth + (centered ? chart.nLegendTextWidth : 0);
        const int left = centered ? textX - width / 2 : textX;
        canvas.hsLegend.Add(
            {left, textY, left + width, textY + height, SpotKind::SubsetLabel, item.nSubset, 0});
    }
}

void drawSideLegend(const RBaseEnt& chart, int baseline, Canvas& canvas)
{
    const bool inColumns =
        chart.nLegendLocation == LegendSide::Left || chart.nLegendLocation == LegendSide::Right;
    const std::span<const int> lines = inColumns
                                           ? usedLines(chart.m_nLegendColumnItems, chart.m_nLegendColumns)
                                           : usedLines(chart.m_nLegendRowItems[0], chart.m_nLegendRows[0]);
    // drawRows divides by the first count, so a legend without lines or with an empty first one
    // must end here.
    if (lines.empty() || lines[0] < 1)
        return;
    const LegendPainter painter(chart, canvas.target(Layer::Legend), canvas);
    if (inColumns)
        painter.drawColumns(lines);
    else if (chart.nLegendStyle == LegendStyle::TextsBeside)
        painter.drawPacked(lines, baseline);
    else
        painter.drawRows(lines, baseline);
}
