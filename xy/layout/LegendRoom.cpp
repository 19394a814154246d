/*
 * Works out the place of a chart's legend and writes it into the layout that is passed in.
 * layOutLegend clears that layout, lists the entries and then lets a short-lived LegendRoom
 * arrange them, in this order because the arrangement reads the items and widths found before.
 * Contours with a colour bar are handled first; other legends become packed rows, columns at the
 * left or right, or rows of equally wide entries.
 */
#include "xy/layout/LegendRoom.h"

#include "entity/ColorBar.h"
#include "entity/LegendArrangement.h"
#include "entity/TextCell.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/LabelFont.h"

#include <algorithm>

namespace {

/// A legend with more entries gets no room.
constexpr int MOST_ENTRIES = 60;
constexpr int MOST_ROWS = 40;

/// Breaks the legend into rows or columns.
class LegendRoom {
public:
    LegendRoom(const BaseGrph& chart, int width, LegendLayout& legend)
        : m_chart(chart), m_width(width), m_legend(legend)
    {}

    void arrange()
    {
        // The colour bar comes before the count, so the limits on the number of entries do not
        // touch it.
        if (showsContourColorBar(m_chart))
            return makeRoomForColorBar(m_chart, m_legend);
        const int entries = countEntries();
        if (entries == 0 || entries > MOST_ENTRIES)
            return;
        // A circle has no bands; the other styles only write its names beside their samples.
        const bool inBands =
            LegendStyle::isPerAxis(m_chart.nLegendStyle) && m_chart.nObjectType != DVOT_PGRAPH;
        // Per-axis styles are packed wherever the legend stands, TextsBeside only when it is not
        // at the left or right, where columns take over.
        if (inBands || (m_chart.nLegendStyle == LegendStyle::TextsBeside && !standsBeside()))
            return packRows();
        if (standsBeside())
            arrangeColumns(entries);
        else
            arrangeRows(entries);
    }

private:
    bool standsBeside() const
    {
        return m_chart.nLegendLocation == LegendSide::Left || m_chart.nLegendLocation == LegendSide::Right;
    }

    // Returns 0 for a legend that gets no room. While subsets scroll it can return 1 with an empty
    // item list, so the methods that follow must not count on an item being there.
    int countEntries() const
    {
        // One subset needs no name beside it unless the host lists it.
        const auto& items = m_legend.pLegendItems;
        const bool isAlone = m_chart.nSubsets == 1 && m_chart.naLegendSubsets.IsEmpty() &&
                             items.size() == 1 && m_legend.contourBands.empty();
        if (!items.empty() && !isAlone)
            return static_cast<int>(items.size());
        // While subsets scroll the legend keeps its room.
        return m_chart.nScrollSubsetsActive && m_chart.naLegendSubsets.GetAtSafe(0) >= 0 ? 1 : 0;
    }

    int entryWidth() const
    {
        // Side by side
        if (m_chart.nLegendStyle > LegendStyle::TextsBelow)
            return m_legend.nLegendItemMaxWidth + m_legend.nLegendTextWidth;
        // Starting from the scrolled name keeps room for it even when there are no items.
        int text = m_legend.nScrolledNameWidth;
        int sample = 0;
        for (const LegendItem& item : m_legend.pLegendItems) {
            text = std::max(text, item.nTextWidth);
            sample = std::max(sample, item.nSymbolWidth);
        }
        const int distance =
            measureLabel(m_chart, {m_legend.nLegendTextWidth, m_legend.nLegendTextHeight}, "", 1);
        return std::max(text + distance, sample + m_legend.nLegendTextWidth);
    }

    void arrangeRows(int entries)
    {
        auto& rows = m_legend.m_nLegendRowItems[0];
        int& width = m_legend.m_nLegendEntryWidth;
        width = entryWidth();
        const int needed = linesFor(entries, width, m_width);
        m_legend.m_nLegendRows[0] = fillLegendLines(entries, std::min(needed, MOST_ROWS), rows);
        // rows[0] serves as the number of entries side by side and must not be 0. A width of 600
        // with 4 of them gives each a share of 150.
        const int share = m_width / rows[0];
        if (width > share) {
            // The text shrinks by the same ratio as the entry: 200 squeezed into a share of 150
            // brings a height of 16 down to 12.
            const SIZE cell = cellOfHeight(static_cast<double>(m_legend.nLegendTextHeight) * share / width);
            m_legend.nLegendTextHeight = cell.cy;
            m_legend.nLegendTextWidth = cell.cx;
            measureLegendItems(m_chart, m_legend);
            // The share replaces the measured width, so that a full row stays within the room
            // whatever rounding did to the text.
            width = share;
        }
        // Each row takes two text heights, counted after any shrinking: 3 rows of 12 need 72.
        m_legend.m_nLegendHeight[0] = 2 * m_legend.m_nLegendRows[0] * m_legend.nLegendTextHeight;
    }

    void arrangeColumns(int entries)
    {
        const int room = columnHeight();
        // Room below a hundredth of the canvas height, or below 1, gets no columns. That covers
        // the 0 for a table without a graph.
        if (room >= std::max(m_chart.nCanvasHeight / 100, 1))
            packLegendColumns(m_chart, entries, room, 0, m_legend);
    }

    int columnHeight() const
    {
        const bool besideTable =
            m_chart.m_nCurGraphAndTable == DisplayMode::Both && m_chart.m_rcDataTable.bottom > 0;
        const int bottom = besideTable ? m_chart.m_rcDataTable.bottom : m_chart.rcGraphArea.bottom;
        return m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly
                   ? 0
                   : bottom - m_chart.rcGraphArea.top - m_chart.m_nTopTitleRoom - m_chart.m_nBottomTitleRoom;
    }

    /// Inside the plotting area every band has its own rows.
    void packRows()
    {
        // They end before the distance from the edge begins.
        const int room = m_width - m_legend.nLegendTextWidth - 1;
        // Those that stand beside the axes take their room from the plotting area.
        narrowLegendItems(m_chart,
            m_chart.nLegendStyle == LegendStyle::LeftOfAxes ? m_chart.nCanvasWidth / 2 : room, m_legend);
        if (m_chart.nLegendStyle == LegendStyle::TextsBeside)
            return packLegendRows(m_legend.pLegendItems, room, 0, m_legend);
        for (int band = 0; band < m_chart.bandCount(); ++band) {
            std::vector<LegendItem> items;
            // The items are copied after narrowLegendItems has run, so each band gets them as it
            // left them, in their listed order.
            std::ranges::copy_if(m_legend.pLegendItems, std::back_inserter(items),
                [&](const LegendItem& item) { return m_chart.bandOf(AxisNumber{item.nAxis}) == band; });
            packLegendRows(items, room, static_cast<std::size_t>(band), m_legend);
        }
    }

    const BaseGrph& m_chart;
    const int m_width;
    LegendLayout& m_legend;
};

} // namespace

void layOutLegend(const BaseGrph& chart, int width, LegendLayout& legend)
{
    clearLegend(chart, legend);
    listLegend(chart, legend);
    // Entries are listed even for a hidden legend. The lower bound of 1 keeps a zero or negative
    // width out of the arrangement.
    if (chart.nLegendShown && width >= std::max(chart.nCanvasWidth / 100, 1))
        LegendRoom(chart, width, legend).arrange();
}
