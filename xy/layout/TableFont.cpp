#include "xy/layout/TableFont.h"

#include "entity/TextCell.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"
#include "xy/scaling/LabelText.h"
#include "xy/scaling/StackedSums.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <iterator>
#include <optional>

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

template <class Table>
const auto& entryOrLast(const Table& table, int index)
{
    const int last = static_cast<int>(std::size(table)) - 1;
    return table[index >= 0 && index < last ? index : last];
}

class TableFontFitter {
public:
    TableFontFitter(const BaseGrph& chart, const TableRoom& room)
        : m_chart(chart),
          m_room(room),
          m_cell(scaledCell(chart, chart.fDataTableTextScale)),
          m_header(findWidestSubsetLabel(chart, m_cell).text),
          m_value(sampleValue())
    {}

    SIZE fit()
    {
        fitWidth();
        while (m_cell.cy > 0 && m_room.height < (std::int64_t{m_room.rows} + 1) * m_cell.cy)
            shrink();
        return m_cell;
    }

private:
    void shrink()
    {
        const SIZE smaller = cellOfHeight(m_cell.cy * double{0.95f});
        m_cell = smaller.cy <= 1 ? SIZE{} : smaller;
    }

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

    bool fitsWidth() const
    {
        const int names = rowNameRoom(m_chart, m_cell, measureLabel(m_chart, m_cell, m_header));
        const int value = valueWidth(m_value, (m_chart.m_nStackedPercent ? 2 : 0) + maskCharacters() + 1);
        return (std::int64_t{countLabelSlots(m_chart)} + 1) * value <= m_room.widthBeside(names);
    }

    int valueWidth(std::string_view text, int extra) const
    {
        return m_chart.MeasureText({.height = m_cell.cy,
            .width = m_cell.cx,
            .face = m_chart.szActiveTableFont,
            .text = text,
            .extra = extra});
    }

    std::string sampleValue() const
    {
        if (m_chart.m_bHistogram)
            return FormatFixed(m_chart.m_nHistogramMaxCount, 0);
        const double longest =
            m_chart.szDataTableSample.empty() ? longestValue() : ParseNumber(m_chart.szDataTableSample);
        std::string text = FormatNumber(m_chart.szValueFormat, longest);
        if (m_chart.m_nStackedPercent == 0)
            return text;
        std::string whole = FormatNumber(m_chart.szValueFormat, 100);
        return !showsComparisons() || valueWidth(whole, 2) > valueWidth(text, 2) ? whole : text;
    }

    /// Beside percentages values are written whole, whatever exponent was found for their axis.
    double longestValue() const
    {
        if (m_chart.m_nStackedPercent == 0)
            return m_chart.m_dLongestValue;
        const int exponent = m_chart.yExtents[m_chart.m_nCurrentAxis].nExponent;
        return m_chart.m_dLongestValue / unitFactor(m_chart, exponent, Units::OfLabels);
    }

    /// Comparison subsets keep their own values beside the percentages.
    bool showsComparisons() const
    {
        const IndexList& shown = m_chart.graphedSubsets;
        return std::any_of(
            shown.begin(), shown.end(), [&](int subset) { return !showsShares(m_chart, subset); });
    }

    int maskCharacters() const
    {
        if (!m_chart.nDataTableUsesLabelMasks)
            return 0;
        int most = 0;
        for (const AxisSettings& axis : m_chart.axes)
            for (const CString* text : {&axis.szYLabelMask, &axis.szRightYLabelMask}) {
                const LabelMask mask = readLabelMask(*text, m_chart.textSeparator());
                most = std::max(most, mask.nPrefixLen + mask.nSuffixLen + mask.nThousands);
            }
        return most > 0 ? most + 2 : 0;
    }

    std::optional<SIZE> leastCell() const
    {
        if (m_chart.nDataTableMinTextSize == 0 || m_chart.GetSafeHwnd() == 0 || !m_chart.nActiveFixedFonts)
            return std::nullopt;
        const LeastText& least = entryOrLast(kLeastTexts, m_chart.nDataTableMinTextSize - 1);
        if (m_chart.nPlaceWidth == 0)
            return cellOfWidth(least.pixels * double{m_chart.fBaseTextScale});
        if (m_chart.nDeviceLogPixelsX == 0 || m_chart.nDeviceLogPixelsY == 0)
            return SIZE{ToInt(m_chart.nTextHeight * CELL_ASPECT),
                ToInt(m_chart.nCanvasWidth * entryOrLast(kLeastShares, m_chart.nActiveFontSize))};
        return cellOnPaper(m_chart, least.charsPerInch);
    }

    const BaseGrph& m_chart;
    const TableRoom& m_room;
    SIZE m_cell;
    std::string m_header;
    std::string m_value;
};

} // namespace

int rowNameRoom(const BaseGrph& chart, SIZE cell, int widest)
{
    return widest + cell.cx / 2 + rowNameDistance(chart, cell);
}

SIZE fitTableFont(const BaseGrph& chart, const TableRoom& room)
{
    return TableFontFitter(chart, room).fit();
}
