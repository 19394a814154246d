/*
 * Breaks the legend's entries into rows or columns, makes texts smaller until they fit or are one
 * unit high, and takes the room for them off the plotting area. clearLegend comes first, as it
 * drops old entries and counts; then the entries are filled in, and arrangeLegend measures them
 * and writes counts, widths and heights. makeRoomForLegend and legendBaseline read these from the
 * chart afterwards. While texts shrink, their size is read from the legend that is being arranged.
 */
#include "entity/LegendArrangement.h"

#include "entity/RBaseEnt.h"
#include "entity/TextCell.h"

#include <algorithm>
#include <cmath>

namespace {

// Both limits must stay within the tables of LegendLayout, 180 rows and 30 columns, because
// fillLegendLines writes its counts unchecked.
constexpr int MOST_ROWS = 40;
constexpr int MOST_COLUMNS = 10;
/// Legends beside the plotting area are at least this many characters wide.
constexpr int LEAST_COLUMN_WIDTH = 12;

// Changes the text cell alone. The widths stored in the entries are those of the old cell until
// they are measured again.
void shrinkTexts(LegendLayout& legend)
{
    const SIZE cell = cellOfHeight(legend.nLegendTextHeight * SHRINK);
    legend.nLegendTextHeight = cell.cy;
    legend.nLegendTextWidth = cell.cx;
}

void layoutRows(const RBaseEnt& chart, LegendLayout& legend)
{
    const int count = static_cast<int>(legend.pLegendItems.size());
    const int room = std::max(chart.rcGraphArea.width(), 1);
    const auto width = [&] { return std::max(legend.nLegendItemMaxWidth, 1); };
    // Names of more than half the width get a row each.
    const int rows = width() > room / 2 ? count : linesFor(count, width(), room);
    legend.m_nLegendRows[0] = fillLegendLines(count, std::min(rows, MOST_ROWS), legend.m_nLegendRowItems[0]);
    // Whole entries may not fill a row as evenly as linesFor reckons. Seven entries of 100 in a
    // room of 250 make 3 rows of 3, 3 and 1, so each has only 83 and the texts must shrink.
    narrowLegendItems(chart, room / legend.m_nLegendRowItems[0][0], legend);
    legend.m_nLegendEntryWidth = width();
    legend.m_nLegendHeight[0] = legend.m_nLegendRows[0] * legend.nLegendTextHeight * 2;
}

void measureColumns(const RBaseEnt& chart, int leastCharacters, LegendLayout& legend)
{
    measureLegendItems(chart, legend);
    const int character = legend.nLegendTextWidth;
    // Text and sample share the width when they stand below each other, otherwise they add up: a
    // sample of 20, a text of 50 and characters of 6 need 62 or 82.
    const auto widthOf = [&](const LegendItem& item) {
        const int text = std::max(item.nTextWidth, legend.nScrolledNameWidth);
        return chart.nLegendStyle == LegendStyle::TextsBelow
                   ? std::max(item.nSymbolWidth, text) + 2 * character
                   : item.nSymbolWidth + text + 2 * character;
    };
    legend.m_nLegendWidth = 0;
    auto item = legend.pLegendItems.begin();
    for (std::size_t column = 0; column < static_cast<std::size_t>(legend.m_nLegendColumns); ++column) {
        int& width = legend.m_nLegendColumnWidths[column];
        width = leastCharacters * character;
        for (int i = 0; i < legend.m_nLegendColumnItems[column] && item != legend.pLegendItems.end(); ++i)
            width = std::max(width, widthOf(*item++));
        legend.m_nLegendWidth += width;
    }
}

/// Between the frame of the plotting area and a legend below it
int gapBelow(const RBaseEnt& chart)
{
    return std::max(chart.nLegendTextHeight / 4, 2);
}

} // namespace

void clearLegend(const RBaseEnt& chart, LegendLayout& legend)
{
    legend = {};
    const SIZE cell = scaledTextCell(chart, static_cast<double>(chart.fLegendTextScale));
    legend.nLegendTextHeight = cell.cy;
    legend.nLegendTextWidth = cell.cx;
}

int linesFor(int entries, int entrySize, int length)
{
    length = std::max(length, 1);
    // At least one line, even without entries. Seven entries of 30 in a length of 100 take 2.1
    // lines, so 3.
    return std::max(ToInt(std::ceil(static_cast<double>(entries) * entrySize / length)), 1);
}

int fillLegendLines(int entries, int lines, std::span<int> counts)
{
    // Rounding up may leave lines over: 9 entries in 4 lines become 3, 3, 3, and 3 is answered.
    // `lines` must be at least 1. Counts behind the used ones keep their old values, so readers
    // have to go by the answer.
    const int longest = (entries + lines - 1) / lines;
    std::size_t used = 0;
    for (int left = entries; left > 0; left -= longest)
        counts[used++] = std::min(longest, left);
    return static_cast<int>(used);
}

void narrowLegendItems(const RBaseEnt& chart, int room, LegendLayout& legend)
{
    while (legend.nLegendItemMaxWidth > room && legend.nLegendTextHeight > 1) {
        shrinkTexts(legend);
        measureLegendItems(chart, legend);
    }
}

void packLegendColumns(
    const RBaseEnt& chart, int entries, int room, int leastCharacters, LegendLayout& legend)
{
    const int lines =
        chart.nLegendStyle == LegendStyle::TextsBelow ? 2 : 1; // texts below or beside their samples
    const auto entryHeight = [&] { return lines * legend.nLegendTextHeight; };
    const auto pack = [&] {
        const int columns = std::min(linesFor(entries, entryHeight(), room), MOST_COLUMNS);
        legend.m_nLegendColumns = fillLegendLines(entries, columns, legend.m_nLegendColumnItems);
        // The longest column may still be too high, since entries are not split or the number of
        // columns is capped. Five entries of 30 in a room of 80 make columns of 3 and 2, and 90 is
        // too much. Widths are measured only after this shrinking.
        while (legend.m_nLegendColumnItems[0] * entryHeight() > room && legend.nLegendTextHeight > 1)
            shrinkTexts(legend);
        measureColumns(chart, leastCharacters, legend);
    };
    pack();
    // Smaller texts may need fewer columns.
    while (legend.m_nLegendWidth > chart.nCanvasWidth / 2 && legend.nLegendTextHeight > 1) {
        shrinkTexts(legend);
        pack();
    }
}

void packLegendRows(std::span<const LegendItem> items, int room, std::size_t band, LegendLayout& legend)
{
    if (items.empty())
        return;
    auto& counts = legend.m_nLegendRowItems[band];
    std::size_t row = 0;
    int used = 0;
    for (const LegendItem& item : items) {
        const int width = item.nSymbolWidth + item.nTextWidth + legend.nLegendTextWidth;
        // The gap behind an entry is not asked for here, as the last one in a row needs none. An
        // entry wider than the room still gets a row, without an empty one before it, and the last
        // row of the table takes whatever is left.
        if (used + width > room && counts[row] > 0 && row + 1 < counts.size()) {
            ++row;
            used = 0;
        }
        // Adds to what the table holds, so the band's counts must be 0 on entry; clearLegend sees
        // to that.
        ++counts[row];
        used += width + 2 * legend.nLegendTextWidth;
    }
    legend.m_nLegendRows[band] = static_cast<int>(row) + 1;
    legend.m_nLegendHeight[band] = legend.m_nLegendRows[band] * legend.nLegendTextHeight;
}

void arrangeLegend(const RBaseEnt& chart, LegendLayout& legend)
{
    if (!chart.nLegendShown || legend.pLegendItems.empty())
        return;
    measureLegendItems(chart, legend);
    if (LegendSide::isUpright(chart.nLegendLocation))
        packLegendColumns(chart, static_cast<int>(legend.pLegendItems.size()), chart.rcGraphArea.height(),
            LEAST_COLUMN_WIDTH, legend);
    else if (chart.nLegendStyle == LegendStyle::TextsBeside) {
        const int room = chart.rcGraphArea.width() - legend.nLegendTextWidth;
        narrowLegendItems(chart, room, legend);
        packLegendRows(legend.pLegendItems, room, 0, legend);
    } else
        layoutRows(chart, legend);
}

void makeRoomForLegend(const RBaseEnt& chart, PictureLayout& picture)
{
    switch (chart.nLegendLocation) {
    case LegendSide::Top:
        picture.rcGraphArea.top += chart.m_nLegendHeight[0];
        break;
    case LegendSide::Bottom:
        picture.rcGraphArea.bottom -= chart.m_nLegendHeight[0] + gapBelow(chart);
        break;
    case LegendSide::Left:
        picture.rcGraphArea.left += chart.m_nLegendWidth;
        break;
    case LegendSide::Right:
        picture.rcGraphArea.right -= chart.m_nLegendWidth;
        break;
    default:
        break;
    }
}

int legendBaseline(const RBaseEnt& chart)
{
    // Reckons from the plotting area that makeRoomForLegend has already reduced. With a height of
    // 40 and a gap of 5, a bottom of 300 became 255, and 255 + 5 + 40 leads back to 300, plus the
    // shadow's offset.
    return chart.nLegendLocation == LegendSide::Top
               ? chart.rcGraphArea.top
               : chart.rcGraphArea.bottom + gapBelow(chart) + chart.nShadowOffsetY + chart.m_nLegendHeight[0];
}
