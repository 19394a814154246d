/*
 * Places table annotations around, inside and over the bands of the plot, and moves captions out
 * of their way. rowsAt() picks the tables of one location and gathers them into rows, which the
 * placing methods stack inward from an edge. placeRow() and placeAcross() then write the
 * rectangles: the vertical extent comes from the row, the horizontal one from the table's own
 * alignment. alignColumns() stands apart from this and ties table columns to the pixel places of
 * the points.
 */
#include "xy/layout/BandTables.h"

#include "xy/core/DataMatrix.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>

namespace {

// Added to the number of an axis or group, these make up a table's location: 203 lies outside band
// 3, 103 inside it and 403 over its data.
constexpr int OUTSIDE_BANDS = 200;
constexpr int INSIDE_BANDS = 100;
constexpr int OVER_BANDS = 400;

/// A table whose code is at most this much above that of a row's first table joins the row.
constexpr int ROW_RANGE = 80;

/// How a table lies along its row.
enum Alignment { Full = 0, Left = 1, Center = 2, Right = 3, AlignedAtTop = 8, AlignedAtBottom = 9 };

int alignmentOf(const TableAnnotation& table)
{
    // The last two digits give the alignment and the hundreds serve to tell rows apart, so 102 and
    // 302 are both centred, but in different rows.
    return table.nTablePlacement < 0 ? Full : table.nTablePlacement % 100;
}

bool standsAtTop(const TableAnnotation& table)
{
    // Codes 4 to 7 repeat the first four at the bottom: 6 is centred there, since placeAcross()
    // takes the code modulo 4.
    const int alignment = alignmentOf(table);
    return alignment < 4 || alignment == AlignedAtTop;
}

} // namespace

bool isPlaceInView(const BaseGrph& chart, const TableAnnotation& table)
{
    if (!table.isAnchored())
        return true;
    const int mode = chart.m_nCurGraphAndTable;
    if (table.isDataTable())
        return mode != DisplayMode::GraphOnly;
    if (mode == DisplayMode::TableOnly || (table.isOverData() && mode == DisplayMode::Both))
        return false;
    const int band = table.nTableLocation % 100;
    // Without groups the last two digits name an axis, which must be graphed; with groups they
    // must be found in m_naBands.
    return chart.m_naBands.IsEmpty() ? chart.positionOf(AxisNumber{band}) != NO_POSITION
                                     : chart.m_naBands.Contains(band);
}

int belowLegend(const BaseGrph& chart, AxisPosition position)
{
    const auto band = static_cast<std::size_t>(chart.bandOf(chart.numberAt(position)));
    return chart.m_rcAxisBand[position].top +
           (chart.nLegendStyle == LegendStyle::OverData ? chart.m_nLegendHeight[band] : 0);
}

RECT besideTables(const BaseGrph& chart, RECT caption, bool upward, int gap)
{
    const auto placeOf = [](const TableAnnotation& table) {
        RECT place = table.rcTable;
        place.bottom += table.nTableShadowOffsetY;
        return place;
    };
    const auto covers = [&](const TableAnnotation& table) {
        return table.isShown(chart) && isPlaceInView(chart, table) &&
               IntersectRect(nullptr, placeOf(table), caption);
    };
    const auto next = [&] { return std::ranges::find_if(chart.tables, covers); };
    // Moving past one table may push the caption onto another, so the search starts afresh after
    // each move. Moves go one way only, and with a gap of zero or more each clears the table it
    // found, so the loop ends.
    for (auto table = next(); table != chart.tables.end(); table = next()) {
        const int height = caption.height();
        const RECT place = placeOf(*table);
        caption.top = upward ? place.top - gap - height : place.bottom + gap;
        caption.bottom = caption.top + height;
    }
    return caption;
}

std::vector<BandTables::Row> BandTables::rowsAt(int location, bool atTop)
{
    std::vector<Row> rows;
    int lastOfRow = 0;
    for (TableAnnotation& table : m_tables) {
        if (!table.isShown(m_chart) || table.nTableLocation != location || standsAtTop(table) != atTop)
            continue;
        if (rows.empty() || table.nTablePlacement > lastOfRow) {
            rows.emplace_back();
            // A row opened by code 101 takes codes up to 181, so 103 joins it and 201 opens the
            // next. The minimum keeps the sum from overflowing. Rows follow the codes only if the
            // tables are listed in rising order.
            lastOfRow = std::min(table.nTablePlacement, INT32_MAX - ROW_RANGE) + ROW_RANGE;
        }
        rows.back().tables.push_back(&table);
        rows.back().height = std::max(rows.back().height, heightOf(table));
    }
    return rows;
}

int BandTables::heightOf(const TableAnnotation& table) const
{
    // What is added here, placeRow() takes off again: with border style 0 and a shadow of 4, a
    // table of 50 claims 54 in its row, and its rectangle is 50 high.
    switch (table.nTableBorderStyle) {
    case 0:
        return table.nHeight + table.nTableShadowOffsetY;
    case 3:
        return table.nHeight + m_chart.nTextHeight / 2;
    default:
        return table.nHeight;
    }
}

void BandTables::placeRow(const Row& row, int top, int inset)
{
    for (TableAnnotation* table : row.tables) {
        table->rcTable.top = top;
        // Lower tables are stretched to the height of their row.
        table->rcTable.bottom = top + row.height;
        if (table->nTableBorderStyle == 0)
            table->rcTable.bottom -= table->nTableShadowOffsetY;
        if (table->nTableBorderStyle == 3) {
            table->rcTable.top += m_chart.nTextHeight / 4;
            table->rcTable.bottom -= m_chart.nTextHeight / 4;
        }
        // The inset is only a flag here; its size is one letter of the table.
        placeAcross(
            *table, m_chart.rcGraphArea.left, m_chart.rcGraphArea.right, inset ? table->nCharWidth : 0);
    }
}

void BandTables::placeAcross(TableAnnotation& table, int left, int right, int inset) const
{
    RECT& rect = table.rcTable;
    if (table.isPointAligned()) {
        // The header column has its room beside the plotting area, and over the data beside the labels.
        if (table.headerColumn() > 0 && table.isOverData()) {
            const int labels = m_chart.nYAxesSwapped ? m_chart.m_nRightLabelWidth : m_chart.m_nLeftLabelWidth;
            table.nHeaderDistance = std::max(labels - table.headerColumn(), 0);
        }
        rect.left = left - table.headerWidth();
        rect.right = right;
        return;
    }
    switch (alignmentOf(table) % 4) {
    case Left:
        rect.left = left + inset;
        rect.right = left + table.nWidth;
        break;
    case Center:
        rect.left = left + (right - left - table.nWidth) / 2;
        rect.right = rect.left + table.nWidth;
        break;
    case Right:
        rect.left = right - table.nWidth;
        rect.right = right - inset;
        break;
    default:
        rect.left = left + inset;
        rect.right = right - inset;
    }
}

RECT BandTables::placeOutside(int anchor, RECT band, int axesAbove, int axesBelow)
{
    const auto gapOf = [](const std::vector<Row>& rows) {
        return rows.front().tables.front()->nRowHeight / 3;
    };
    if (const auto rows = rowsAt(OUTSIDE_BANDS + anchor, true); !rows.empty()) {
        for (const Row& row : rows) {
            // Labels of the x axis lie between table and band, so the table goes up by axesAbove
            // while the band loses only the row. With a band top of 100, axesAbove of 30 and a row
            // of 40, the table spans 70 to 110 and the band starts at 140, before the gap.
            placeRow(row, band.top - axesAbove, 0);
            band.top += row.height;
        }
        band.top += gapOf(rows);
    }
    if (const auto rows = rowsAt(OUTSIDE_BANDS + anchor, false); !rows.empty()) {
        band.bottom -= m_chart.nLineWidth;
        for (const Row& row : rows) {
            // At the bottom the first row lies lowest and later ones stack upward.
            band.bottom -= row.height;
            placeRow(row, band.bottom + axesBelow, 0);
        }
        band.bottom -= gapOf(rows) + m_chart.nShadowOffsetY;
    }
    return band;
}

RECT BandTables::placeInside(int anchor, RECT frame)
{
    const bool hasSeparator = !m_chart.nAxesSeparated && m_chart.nBandSeparator;
    const auto insetOf = [&](const TableAnnotation& table) {
        return table.nRowHeight / (hasSeparator ? 4 : 6);
    };
    // Between a table and the data there is room for a label on the edge of the band.
    const int distance = ToInt(m_chart.nTextHeight / 1.75);

    RECT band = frame;
    if (const auto rows = rowsAt(INSIDE_BANDS + anchor, true); !rows.empty()) {
        band.top += insetOf(*rows.front().tables.front());
        for (const Row& row : rows) {
            placeRow(row, band.top, 1);
            band.top += row.height;
        }
        band.top += distance;
    }
    if (const auto rows = rowsAt(INSIDE_BANDS + anchor, false); !rows.empty()) {
        band.bottom -= insetOf(*rows.front().tables.front());
        for (const Row& row : rows) {
            band.bottom -= row.height;
            placeRow(row, band.bottom, 1);
        }
        band.bottom -= distance;
    }
    // The band is passed by value: tables over the data take nothing from the plotting part.
    if (m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly)
        placeOver(anchor, band, m_chart.nTextHeight / (hasSeparator ? 4 : 6));
    return band;
}

void BandTables::placeOver(int anchor, RECT band, int inset)
{
    band.top += inset;
    for (const Row& row : rowsAt(OVER_BANDS + anchor, true)) {
        placeRow(row, band.top, 1);
        band.top += row.height;
    }
    band.bottom -= inset;
    for (const Row& row : rowsAt(OVER_BANDS + anchor, false)) {
        band.bottom -= row.height;
        placeRow(row, band.bottom, 1);
    }
}

void BandTables::placeWithDataTable()
{
    const int rowHeight = m_chart.nTableTextHeight;
    const RECT& data = m_chart.m_rcDataTable;
    const int first = data.top + ToInt(rowHeight / 3.5);
    int above = first;
    // Reckons with m_nAlignedTableHeight, not with where the other mark ends, so both kinds may be
    // mixed in the list. With data.top 300, text 14, aligned tables of 20 and 3 rows, one mark
    // starts at 304 and the other at 366.
    int below = first + m_chart.m_nAlignedTableHeight + rowHeight * m_chart.m_nTableRows;
    for (TableAnnotation& table : m_tables) {
        if (!table.isShown(m_chart) || !table.isDataTable())
            continue;
        int& top = alignmentOf(table) == AlignedAtTop ? above : below;
        table.rcTable.top = top;
        top += table.nHeight;
        table.rcTable.bottom = top;
        placeAcross(table, data.left, data.right, table.nCharWidth);
    }
}

void BandTables::alignColumns()
{
    // Cleared ahead of the early return, so that no table keeps columns of a former call.
    for (TableAnnotation& table : m_tables)
        table.pointColumns.clear();
    // Points of horizontal bars stand below one another.
    if (!hasPointAlignedTables(m_chart) || m_chart.bHorizontalBars)
        return;
    const bool hasNumbers = m_chart.m_bPointXAxis != 0;
    const DataMatrix data(m_chart);
    const ScaleMapping mapping = PlotMapping(m_chart, FIRST_POSITION, AxisSide::First).x;
    const int step = hasNumbers ? std::max(1, ToInt(m_chart.xAxis.dLabelStep / 100)) : 1;
    const int inView = m_chart.visiblePoints.GetSize();
    const int count = m_chart.m_nZoomPointCount != 0 ? m_chart.m_nZoomPointCount : inView;
    for (int slot = 1; slot <= count && inView > 0; ++slot) {
        // With a step of 5 and 12 points in view, the slots give 5, 10 and then 12; the bound
        // keeps the index inside visiblePoints.
        const int number = std::min(slot * step, inView);
        const int point = m_chart.visiblePoints.GetAtSafe(number - 1);
        const double x = hasNumbers ? number : data.storedX(m_chart.visibleSubsets.GetAtSafe(0), point);
        if (!mapping.shows(x))
            continue;
        for (TableAnnotation& table : m_tables) {
            // A header column shifts the points by one: point 4 then stands in column 5. Points
            // beyond the table's last column are passed over.
            const int column = point + (table.nTableHeaderColumn ? 1 : 0);
            if (table.isShown(m_chart) && table.isPointAligned() && column < table.nTableColumns)
                table.pointColumns.push_back({mapping.place(x), column});
        }
    }
}
