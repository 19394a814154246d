#include "xy/layout/ContourBands.h"
#include "xy/layout/LabelFont.h"
#include "xy/scaling/AxisScaling.h"

#include <algorithm>
#include <cstdlib>

namespace {

/// A legend with more entries gets no room.
constexpr int MOST_ENTRIES = 60;
constexpr int MOST_ROWS = 40;
constexpr int MOST_COLUMNS = 10;
constexpr double SHRINK = 0.9f;

/// Divides the entries over as few lines as hold them: all lines but the last are equally long.
template <std::size_t Size>
int splitIntoLines(int entries, int entrySize, int room, int most, std::array<int, Size>& lines)
{
    int count = 1;
    while (count < most && std::int64_t{count} * room < std::int64_t{entries} * entrySize)
        ++count;
    const int longest = (entries + count - 1) / count;
    int used = 0;
    for (int left = entries; left > 0; left -= longest)
        lines[static_cast<std::size_t>(used++)] = std::min(longest, left);
    return used;
}

/// Measures the legend and breaks it into rows or columns.
class LegendRoom {
public:
    LegendRoom(BaseGrph& chart, int width) : m_chart(chart), m_width(width) {}

    void run()
    {
        clear();
        if (!m_chart.nLegendShown)
            return;
        if (ShowsContourBands(m_chart))
            chooseZSteps(m_chart, m_chart.zAxis);
        m_chart.contourBands = FindContourBands(m_chart);
        m_chart.nLegendItemMaxWidth = 0;
        m_chart.BuildLegendItems();
        if (m_width == 0)
            m_width = freeWidth();
        if (m_width < m_chart.nCanvasWidth / 100)
            return;

        const int entries = countEntries();
        if (ShowsContourColorBar(m_chart))
            return ColorBar(m_chart, ContourColorBands(m_chart)).makeRoom(m_chart);
        if (entries == 0 || entries > MOST_ENTRIES)
            return;
        if (m_chart.nLegendStyle > 1 || (m_chart.nLegendStyle == 1 && !standsBeside()))
            return fillRows();
        m_chart.m_nLegendEntryWidth = entryWidth();
        if (standsBeside())
            arrangeColumns(entries);
        else
            arrangeRows(entries);
    }

private:
    bool standsBeside() const { return m_chart.nLegendLocation == 2 || m_chart.nLegendLocation == 3; }

    void clear()
    {
        for (auto& rows : m_chart.m_nLegendRowItems)
            rows.fill(0);
        m_chart.m_nLegendColumnItems.fill(0);
        m_chart.m_nLegendRows.fill(0);
        m_chart.m_nLegendHeight.fill(0);
        m_chart.m_nLegendColumns = 0;
        m_chart.m_nLegendWidth = 0;
        m_chart.m_nLegendEntryWidth = 0;
        setCell(ScaledCell(m_chart, m_chart.fLegendTextScale));
    }

    void setCell(SIZE cell)
    {
        m_chart.nLegendTextHeight = cell.cy;
        m_chart.nLegendTextWidth = cell.cx;
    }

    int freeWidth() const
    {
        const BaseGrph& c = m_chart;
        return c.nCanvasWidth - c.m_nLeftTickSpace - c.m_nLeftLabelWidth - c.m_nLeftTitleWidth -
               c.m_nRightTickSpace - c.m_nRightLabelWidth - c.m_nRightTitleWidth - c.nShadowOffsetX -
               ToInt(c.nCanvasWidth * 0.01);
    }

    int countEntries() const
    {
        // One subset needs no name beside it unless the host lists it.
        const auto& items = m_chart.pLegendItems;
        const bool isAlone = m_chart.nSubsets == 1 && m_chart.naLegendSubsets.IsEmpty() &&
                             items.size() == 1 && items[0].szText.empty();
        if (!items.empty() && !isAlone)
            return static_cast<int>(items.size());
        // While subsets scroll the legend keeps its room.
        return m_chart.nScrollSubsetsActive && m_chart.naLegendSubsets.GetAtSafe(0) >= 0 ? 1 : 0;
    }

    int measure(std::string_view text, int extra) const
    {
        return MeasureLabel(m_chart, {m_chart.nLegendTextWidth, m_chart.nLegendTextHeight}, text, extra);
    }

    int entryWidth() const
    {
        if (m_chart.nLegendStyle == 1)
            return m_chart.nLegendItemMaxWidth;
        int text = 0;
        int sample = 0;
        for (const LegendItem& item : m_chart.pLegendItems) {
            text = std::max(text, item.nTextWidth);
            sample = std::max(sample, item.nSymbolWidth);
        }
        return std::max(text + measure("", 1), sample + m_chart.nLegendTextWidth);
    }

    void shrink(double factor)
    {
        setCell(CellOfHeight(m_chart.nLegendTextHeight * factor));
        m_chart.nLegendItemMaxWidth = ToInt(m_chart.nLegendItemMaxWidth * factor);
        m_chart.m_nLegendEntryWidth = ToInt(m_chart.m_nLegendEntryWidth * factor);
    }

    void arrangeRows(int entries)
    {
        auto& rows = m_chart.m_nLegendRowItems[0];
        m_chart.m_nLegendRows[0] =
            splitIntoLines(entries, m_chart.m_nLegendEntryWidth, m_width, MOST_ROWS, rows);
        const int share = m_width / rows[0];
        if (m_chart.m_nLegendEntryWidth > share)
            shrink(static_cast<double>(share) / m_chart.m_nLegendEntryWidth);
        m_chart.m_nLegendHeight[0] = 2 * m_chart.m_nLegendRows[0] * m_chart.nLegendTextHeight;
    }

    void arrangeColumns(int entries)
    {
        const int room = columnHeight();
        if (room < std::max(m_chart.nCanvasHeight / 100, 1)) {
            m_chart.m_nLegendEntryWidth = 0;
            return;
        }
        const auto entryHeight = [&] {
            return m_chart.nLegendTextHeight * (m_chart.nLegendStyle == 0 ? 2 : 1);
        };
        auto& columns = m_chart.m_nLegendColumnItems;
        m_chart.m_nLegendColumns = splitIntoLines(entries, entryHeight(), room, MOST_COLUMNS, columns);
        while (columns[0] * entryHeight() > room)
            shrink(SHRINK);
        m_chart.m_nLegendWidth = m_chart.m_nLegendColumns * m_chart.m_nLegendEntryWidth;
    }

    int columnHeight() const
    {
        const bool besideTable =
            m_chart.m_nCurGraphAndTable == DisplayMode::Both && m_chart.m_rcDataTable.bottom > 0;
        const int bottom = besideTable ? m_chart.m_rcDataTable.bottom : m_chart.rcGraphArea.bottom;
        return m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly
                   ? 0
                   : bottom - m_chart.rcGraphArea.top - m_chart.m_nTopTickSpace - m_chart.m_nBottomTickSpace;
    }

    /// Entries follow one another, each as wide as it is; every band of the plotting area has its own rows.
    void fillRows()
    {
        const int bands = m_chart.nLegendStyle == 1 ? 1 : m_chart.bandCount();
        for (int band = 0; band < bands; ++band)
            fillRowsOf(band);
    }

    void fillRowsOf(int band)
    {
        const auto b = static_cast<std::size_t>(band);
        auto& rows = m_chart.m_nLegendRowItems[b];
        std::size_t row = 0;
        int used = 0;
        for (const LegendItem& item : m_chart.pLegendItems) {
            if (m_chart.nLegendStyle != 1 && m_chart.bandOf(AxisNumber{item.nAxis}) != band)
                continue;
            const int width = item.nSymbolWidth + item.nTextWidth + m_chart.nLegendTextWidth;
            if (rows[row] > 0 && used + width >= m_width - m_chart.nLegendTextWidth) {
                if (++row == rows.size())
                    return;
                used = 0;
            }
            ++rows[row];
            used += width + 2 * m_chart.nLegendTextWidth;
        }
        if (rows[0] == 0)
            return;
        m_chart.m_nLegendRows[b] = static_cast<int>(row) + 1;
        m_chart.m_nLegendHeight[b] = m_chart.m_nLegendRows[b] * m_chart.nLegendTextHeight;
    }

    BaseGrph& m_chart;
    int m_width;
};

} // namespace

void BaseGrph::CalcLegend(int width)
{
    LegendRoom(*this, width).run();
}
