/*
 * Draws table annotations, either a group of them as part of a picture or a single one again in
 * place. Both ways lay a panel first and then leave the cells to one painter, which asks
 * TableCells for columns, places, fonts and colors. The full drawing takes its context from the
 * canvas by layer and records hot spots. The single one chooses between a given context, the
 * cached bitmap and the window, and erases the old table within a clip before it draws.
 */
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "entity/TableCells.h"

#include <optional>
#include <utility>

namespace {

/// Draws the cells of a table annotation.
class TablePainter {
public:
    TablePainter(const RBaseEnt& chart, int index, HDC dc, Canvas& canvas)
        : m_chart(chart),
          m_index(index),
          m_table(chart.tables[static_cast<std::size_t>(index)]),
          m_cells(chart, m_table),
          m_dc(dc),
          m_canvas(canvas)
    {}
    void drawCells(bool withHotSpots);

private:
    void drawSample(int row, const TableCells::Column& column);
    void drawText(int row, const TableCells::Column& column, const RECT& place);
    void selectFont(const FontRequest& font);

    const RBaseEnt& m_chart;
    int m_index;
    // Must stay declared before m_cells, which is built from it: members are initialized in the
    // order of their declaration.
    const TableAnnotation& m_table;
    TableCells m_cells;
    HDC m_dc;
    Canvas& m_canvas;
    /// Neighbours mostly share a font.
    FontRequest m_request;
    std::optional<Selected> m_font;
};

void TablePainter::drawCells(bool withHotSpots)
{
    const std::vector<TableCells::Column> columns = m_cells.drawnColumns();
    for (int row = 0; row < m_cells.rows(); ++row)
        for (const TableCells::Column& column : columns) {
            // Serves the text and the hot spot; a sample is drawn from its column and row instead.
            const RECT place = m_cells.place(row, column);
            if (m_cells.type(row, column.cells) != 0)
                drawSample(row, column);
            else
                drawText(row, column, place);
            // DrawTable passes false, since drawing a table again would otherwise add spots for
            // cells that the full drawing has already recorded.
            if (withHotSpots && m_cells.hasHotSpot(row, column.cells))
                m_canvas.hsData.Add({place.left, place.top, place.right, place.bottom,
                    SpotKind::FirstTable + m_index, row, column.cells});
        }
}

void TablePainter::drawSample(int row, const TableCells::Column& column)
{
    SetBkMode(m_dc, m_table.nTableSampleBackColor == DEFAULT_COLOR ? TRANSPARENT : OPAQUE);
    const std::optional<int> symbol = m_cells.symbol(row, column.cells);
    // The height passed on lies one row below the cell's bottom: a row at 100 with height 20 ends
    // at 120, and the sample gets 140.
    m_canvas.DrawPlottingMethodSample(m_dc, column.left, m_cells.rowTop(row) + 2 * m_table.nRowHeight,
        {.code = m_cells.type(row, column.cells),
            .color = m_cells.color(row, column.cells),
            .showSymbol = symbol.has_value(),
            .pointType = symbol.value_or(0),
            .lineColor = m_chart.dwCurGraphForeColor,
            .cellWidth = column.width,
            .table = m_index});
}

void TablePainter::drawText(int row, const TableCells::Column& column, const RECT& place)
{
    const std::string& text = m_cells.text(row, column.cells);
    if (text.empty())
        return;
    const FontRequest font = m_cells.font(row, column.cells);
    selectFont(font);
    SetBkMode(m_dc, TRANSPARENT);
    // The start point below is the text's upper left corner, so an alignment left in the context
    // by other drawing must not apply.
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    m_canvas.SetTextColorTracked(m_dc, m_cells.color(row, column.cells));
    // A turned text starts where its own upper left corner comes to lie.
    const POINT start = font.escapement == 900    ? POINT{place.left, place.bottom}
                        : font.escapement == 2700 ? POINT{place.right, place.top}
                                                  : POINT{place.left, place.top};
    if (m_cells.isHeader(row, column.cells) || isShadowed(m_chart, false))
        m_canvas.TextOutShadowed(m_dc, start.x, start.y, text);
    // Comes last, so that the plain text lies over what the shadowed call has drawn.
    TextOut(m_dc, start.x, start.y, text);
}

void TablePainter::selectFont(const FontRequest& font)
{
    // Height and character set are missing here because they come from the table and the chart and
    // are the same for all cells of one painter. Anything else that TableCells::font() varies by
    // cell must be added, or a cell would keep its neighbour's font.
    const auto key = [](const FontRequest& f) { return std::tie(f.face, f.weight, f.escapement); };
    if (m_font && key(font) == key(m_request))
        return;
    // Ends the old selection before the next font is created.
    m_font.reset();
    m_font.emplace(m_dc, CreateFont(font));
    m_request = font;
}

// Locations from 100 on are neither inside nor outside, although isOnGraph() holds up to 199. For
// a single table everything passes, and the caller compares the index.
bool isInGroup(const TableAnnotation& table, TableGroup group)
{
    const int location = table.nTableLocation;
    return group == TableGroup::Inside    ? location >= 8 && location < 100
           : group == TableGroup::Outside ? table.isAroundChart()
                                          : true;
}

/// Behind tables at an axis with a column of headers, which stand outside the frame
void fillHeaderBand(const RBaseEnt& chart, const TableAnnotation& table, HDC dc)
{
    // A painted area is no plain color that a brush could be made of. Point-aligned tables get no
    // band either.
    if (chart.dwCurGraphBackColor == PAINTED_AREA || !table.nTableHeaderColumn || !table.isAnchored() ||
        table.isPointAligned())
        return;
    const HBRUSH brush =
        CreateSolidBrush(table.isOnGraph() ? chart.dwCurGraphBackColor : chart.dwCurDeskBackColor);
    // The top edge lies a sixth of a row above the table, close to the 0.15 of a row by which
    // TableCells raises the header rows.
    FillRect(dc,
        {table.rcTable.left + table.nCharWidth / 4, table.rcTable.top - table.nRowHeight / 6,
            table.rcTable.right, table.rcTable.bottom},
        brush);
    DeleteObject(brush);
}

/// New texts must not stand on the old ones.
void eraseBelow(const RBaseEnt& chart, const TableAnnotation& table, HDC dc, SIZE shown, Canvas& canvas)
{
    const COLORREF color = table.isOnGraph() ? chart.dwCurGraphBackColor : chart.dwCurDeskBackColor;
    if (color == PAINTED_AREA) {
        // The background is drawn over the whole shown area in device pixels, so the chart's
        // mapping is switched off and must be set again for the panel and cells that follow. The
        // caller's clip keeps the rest of the picture untouched.
        SetMapMode(dc, MM_TEXT);
        canvas.backgrounds.DrawBackground(dc, dc, {0, 0, shown.cx - 1, shown.cy - 1});
        return chart.MapCanvas(dc, shown);
    }
    const HBRUSH brush = CreateSolidBrush(color);
    FillRect(dc, table.rcTable, brush);
    DeleteObject(brush);
}

} // namespace

void RBaseEnt::DrawTableAnnotations(TableGroup group, Canvas& onto, int only) const
{
    for (int i = 0; i < MAX_TABLES; ++i) {
        const TableAnnotation& table = tables[static_cast<std::size_t>(i)];
        if ((group == TableGroup::One && i != only) || !table.isShown(*this) || !isInGroup(table, group))
            continue;
        const HDC dc = onto.target(table.layer());
        // A missing context ends the whole call, not just this table.
        if (!dc)
            return;
        // The band has to come before panel and cells, which it would otherwise cover.
        fillHeaderBand(*this, table, dc);
        if (!table.isDataTable())
            onto.DrawPanel({.type = 1, .rect = table.rcTable, .table = i}, dc);
        TablePainter(*this, i, dc, onto).drawCells(true);
    }
}

void RBaseEnt::DrawTable(int index, HDC given, Canvas& onto) const
{
    const HWND window = GetSafeHwnd();
    if (!window || index < 0 || index >= MAX_TABLES)
        return;
    const TableAnnotation& table = tables[static_cast<std::size_t>(index)];
    const HWND shownIn = DrawWindow();
    // A host that shows the chart in a window of its own sees the cached bitmap only where it asked for it.
    const bool usesCache = shownIn == window || (nCachedBitmapUsed && nCachedBitmapKept);
    const bool cached = !given && usesCache && cachedPicture.isInUse();
    // Only a context from GetDC is released at the end; a given one stays with the caller, and
    // that of the cached bitmap is kept for later use.
    const HDC dc = given ? given : cached ? nCachedBitmapDC : GetDC(shownIn);
    const RECT client = GetClientRect(cached ? window : shownIn);
    const auto onDevice = [&](const RECT& r) { return RectIn({client.width(), client.height()}, r); };
    // Clipping and invalidating need device pixels, while the table's rectangle is in the units of
    // the chart's mapping.
    const RECT place = onDevice(table.rcTable);

    if (table.isShown(*this) && (!table.isDataTable() || m_nCurGraphAndTable > 0)) {
        std::optional<Borrowed> bitmap;
        // Selected before SaveDC and held until the block ends, so RestoreDC returns to a state in
        // which the bitmap is still selected.
        if (cached)
            bitmap.emplace(dc, nCachedBitmap);
        SaveDC(dc);
        MapCanvas(dc, {client.width(), client.height()});
        // Must be set before erasing, which may paint the background of the whole chart.
        SetDeviceClip(dc, &place);
        eraseBelow(*this, table, dc, {client.width(), client.height()}, onto);
        onto.DrawTablePanel({.type = 1, .rect = table.rcTable, .table = index}, dc);
        TablePainter(*this, index, dc, onto).drawCells(false);
        SetDeviceClip(dc, nullptr);
        RestoreDC(dc);
    }
    // The cached bitmap alone has changed so far, so the window has to repaint this place.
    if (cached)
        InvalidateRect(shownIn, &place);
    else if (!given)
        ReleaseDC(shownIn, dc);
}
