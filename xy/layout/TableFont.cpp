/*
 * Chooses the text size of the data table by trying cells from the full size downwards. The widest
 * row name and the widest value are picked first, at full size, and stand for all the others at
 * smaller sizes, so a caller can keep them and fit again for another room. Each trial measures
 * these two texts, first against the width and then against the height. An empty cell means that
 * no size fits.
 */
#include "xy/layout/TableFont.h"

#include "entity/TextCell.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/scaling/Extremes.h"
#include "xy/scaling/LabelText.h"
#include "xy/scaling/StackedSums.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <utility>

namespace {

/// The least text of the data table with fixed fonts, for nDataTableMinTextSize from 1 on.
struct LeastText {
    double charsPerInch;
    double pixels;
};
constexpr LeastText kLeastTexts[] = {
    {18, 7}, {25, 6}, {30, 5}, {35, 4}, {40, 3}, {45, 2}, {50, 1}, {60, 0.1}};
/// The same on a device that does not tell its density: share of the canvas, by font size.
constexpr double kLeastShares[] = {0.039581, 0.027988, 0.0197906, 0.013994, 0.0088506, 0.0062583};

// An index outside the table gives its last entry, a negative one too. With the eight entries of
// kLeastTexts, index 2 gives {30, 5}, while 9 and -1 both give {60, 0.1}.
template <class Table>
const auto& entryOrLast(const Table& table, int index)
{
    const int last = static_cast<int>(std::size(table)) - 1;
    return table[index >= 0 && index < last ? index : last];
}

SIZE fullCell(const BaseGrph& chart)
{
    return scaledCell(chart, chart.fDataTableTextScale);
}

int valueWidth(const BaseGrph& chart, SIZE cell, std::string_view text, int extra = 0)
{
    return chart.MeasureText(
        {.height = cell.cy, .width = cell.cx, .face = chart.szActiveTableFont, .text = text, .extra = extra});
}

/// The ends of the rows that the longest value of all axes doesn't stand for: those beside shares and whole
/// millions, in the units that each is written in
Extremes endsOfTheirOwnLength(const BaseGrph& chart)
{
    const DataMatrix data(chart);
    Extremes written;
    for (const int subset : chart.graphedSubsets) {
        if (showsShares(chart, subset) || !isTableRow(chart, subset))
            continue;
        const SubsetPlace place = chart.placeOf(subset);
        const AxisSide side = place.rightY ? AxisSide::Second : AxisSide::First;
        // Values in units that are not written whole are covered by m_dLongestValue. With stacked
        // percent that number is not used, so the other rows count whatever their units are.
        if (chart.m_nStackedPercent == 0 && !yUnits(chart, place.axis, side).areWrittenWhole(chart))
            continue;
        // Stored values are turned into the units they are written in, since the length of the
        // written number is what matters.
        const double factor = yFactor(chart, place.axis, side);
        const Extremes ends = extremesOf(data.storedY, subset, 0, data.points, data.yNull);
        written.take({ends.min * factor, ends.max * factor});
    }
    return written;
}

std::string widestValue(const BaseGrph& chart)
{
    if (chart.m_bHistogram)
        return FormatFixed(chart.m_nHistogramMaxCount, 0);
    const CString& format = chart.szValueFormat;
    const CString& sample = chart.szDataTableSample;
    // The sample settles the width by itself unless shares are stacked. Then it is compared with
    // the text for 100 further down, in place of the values beside the shares.
    if (!sample.empty() && chart.m_nStackedPercent == 0)
        return FormatNumber(format, ParseNumber(sample));
    const SIZE cell = fullCell(chart);
    std::string widest = FormatNumber(format, chart.m_nStackedPercent ? 100 : chart.m_dLongestValue);
    const Extremes ends = endsOfTheirOwnLength(chart);
    if (!ends.any())
        return widest;
    // Both ends are tried, because a minimum such as -500 can be written wider than a maximum of
    // 900. Widths are compared instead of letter counts.
    for (const double value : {ends.min, ends.max})
        if (std::string text = FormatNumber(format, sample.empty() ? value : ParseNumber(sample));
            valueWidth(chart, cell, text) > valueWidth(chart, cell, widest))
            widest = std::move(text);
    return widest;
}

/// What the masks of the axes may add to a value
struct MaskRoom {
    /// as wide letters
    int characters = 0;
    /// of a whole number, which are narrow
    std::string separators;

    // The number is the widest value as already formatted; its digits decide how many separators
    // are added. Without label masks both members stay empty and add nothing.
    MaskRoom(const BaseGrph& chart, std::string_view number)
    {
        if (!chart.nDataTableUsesLabelMasks)
            return;
        bool arePartedAnywhere = false;
        for (const AxisSettings& axis : chart.axes)
            for (const CString* text : {&axis.szYLabelMask, &axis.szRightYLabelMask}) {
                const LabelMask mask = readLabelMask(*text, chart.textSeparator());
                // The longest single mask counts, not the sum over the axes. A separator counted
                // here is corrected at the end, when the separators are either measured as text or
                // estimated.
                characters = std::max(characters, mask.nPrefixLen + mask.nSuffixLen + mask.nThousands);
                arePartedAnywhere |= mask.nThousands != 0;
            }
        constexpr std::size_t GROUP = 3;
        const bool isWhole = number.find_first_not_of("-0123456789") == std::string_view::npos;
        // One separator for each full group with digits before it: 1234567 has 7 digits, then 4,
        // then 1, which makes two. The minus sign is no digit, so -123 gets none.
        if (arePartedAnywhere && isWhole && !chart.m_bHistogram && chart.m_nStackedPercent == 0)
            for (std::size_t digits = number.size() - number.starts_with('-'); digits > GROUP;
                 digits -= GROUP)
                separators += chart.objectIntl.sThousand;
        // Three wide letters stand for separators that are not known.
        if (characters > 0)
            characters += separators.empty() ? 2 : -1;
    }
};

class TableFontFitter {
public:
    // The texts and the room are kept as references and must outlive the fitter.
    TableFontFitter(const BaseGrph& chart, const TableTexts& widest, const TableRoom& room)
        : m_chart(chart),
          m_widest(widest),
          m_masks(chart, widest.value),
          m_room(room),
          m_cell(fullCell(chart))
    {}

    // The width comes first, and the height can then shrink the cell further, even below the least
    // text. One row more than the data rows is counted: 4 rows in a height of 100 allow a cell 20
    // high. The product is taken in 64 bits.
    SIZE fit()
    {
        fitWidth();
        while (m_cell.cy > 0 && m_room.height < (std::int64_t{m_room.rows} + 1) * m_cell.cy)
            shrink();
        return m_cell;
    }

private:
    // The factor is the float nearest to 0.95, which lies slightly below it. A height of 1 or less
    // becomes the empty cell, at which the loops of both fits stop.
    void shrink()
    {
        const SIZE smaller = cellOfHeight(m_cell.cy * double{0.95f});
        m_cell = smaller.cy <= 1 ? SIZE{} : smaller;
    }

    // With a least text set, each trial takes two steps instead of one. As soon as either side of
    // the cell falls below the least one, that one is taken although the table may still be too
    // wide.
    void fitWidth()
    {
        const std::optional<SIZE> least = leastCell();
        while (m_cell.cy > 0 && !fitsWidth()) {
            shrink();
            if (m_chart.nDataTableMinTextSize != 0)
                shrink();
            if (least && (m_cell.cy < least->cy || m_cell.cx < least->cx)) {
                m_cell = *least;
                return;
            }
        }
    }

    // The names are measured anew in each cell, since smaller names leave more width for the
    // values. There is one value width more than label slots: 9 slots with values 30 wide need
    // 300. The count is widened to 64 bits because many points could overflow the product.
    bool fitsWidth() const
    {
        const int names =
            rowNameRoom(m_chart, m_cell, {measureLabel(m_chart, m_cell, m_widest.name), m_widest.name});
        const int value = valueWidth(m_chart, m_cell, m_widest.value + m_masks.separators,
            (m_chart.m_nStackedPercent ? 2 : 0) + m_masks.characters + 1);
        return (std::int64_t{countLabelSlots(m_chart)} + 1) * value <= m_room.widthBeside(names);
    }

    // No value means that the text may shrink until nothing is left. A least size needs the
    // setting, a window and fixed fonts together.
    std::optional<SIZE> leastCell() const
    {
        if (m_chart.nDataTableMinTextSize == 0 || m_chart.GetSafeHwnd() == 0 || !m_chart.nActiveFixedFonts)
            return std::nullopt;
        // The setting counts from 1, so 1 gives the first entry.
        const LeastText& least = entryOrLast(kLeastTexts, m_chart.nDataTableMinTextSize - 1);
        if (m_chart.nPlaceWidth == 0)
            return cellOfWidth(least.pixels * double{m_chart.fBaseTextScale});
        if (m_chart.nDeviceLogPixelsX == 0 || m_chart.nDeviceLogPixelsY == 0)
            return SIZE{ToInt(m_chart.nTextHeight * CELL_ASPECT),
                ToInt(m_chart.nCanvasWidth * entryOrLast(kLeastShares, m_chart.nActiveFontSize))};
        return cellOnPaper(m_chart, least.charsPerInch);
    }

    const BaseGrph& m_chart;
    const TableTexts& m_widest;
    const MaskRoom m_masks;
    const TableRoom& m_room;
    SIZE m_cell;
};

} // namespace

FontRequest rowNameFont(const BaseGrph& chart, SIZE cell, bool isEmphasized)
{
    constexpr int BOLD = 800;
    FontRequest font = chart.FontInForce(FontSet::Label);
    font.height = cell.cy;
    font.weight = isEmphasized ? BOLD : font.weight;
    return font;
}

// The width in widest must have been measured in the same cell. Bold letters are usually wider, so
// the same text is measured again in bold where rows can be emphasized, and the larger width
// counts.
int rowNameRoom(const BaseGrph& chart, SIZE cell, const WidestLabel& widest)
{
    const int emphasized =
        emphasizesRows(chart) ? chart.MeasureTitle(rowNameFont(chart, cell, true), widest.text, 0) : 0;
    return std::max(widest.width, emphasized) + cell.cx / 2 + rowNameDistance(chart, cell);
}

// Both texts are chosen in the full cell, where rounding of letter widths distorts the comparison
// least.
TableTexts widestTableTexts(const BaseGrph& chart)
{
    return {findWidestSubsetLabel(chart, fullCell(chart)).text, widestValue(chart)};
}

SIZE fitTableFont(const BaseGrph& chart, const TableTexts& widest, const TableRoom& room)
{
    return TableFontFitter(chart, widest, room).fit();
}
