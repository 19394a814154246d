/*
 * Sizes the annotation tables of a chart and gives them rectangles around the plotting area or
 * inside it. TableSizes measures one group of tables in its constructor and shrinks their text
 * until they fit or the steps run out; TablesAround or placeInside then turns those sizes into
 * rcTable. Outer tables also take their room from the graph area, so the ones above and below are
 * placed before those at the sides. All steps work in place on one shared array of tables.
 */
#include "entity/FrameLayout.h"
#include "entity/RBaseEnt.h"
#include "entity/TableCells.h"
#include "entity/TextCell.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr int MAX_SHRINKS = 40;
/// A table that would be larger is as large as this: its parts stay countable.
constexpr double HUGE_TABLE = 100000;

/// Where a table stands in one direction.
enum class Side { Near, Middle, Far };
struct Place {
    Side x, y;
};
/// Around the chart, and in the same order inside its plotting area
constexpr Place kPlaces[] = {{Side::Middle, Side::Near}, {Side::Near, Side::Near}, {Side::Near, Side::Middle},
    {Side::Near, Side::Far}, {Side::Middle, Side::Far}, {Side::Far, Side::Far}, {Side::Far, Side::Middle},
    {Side::Far, Side::Near}};
// Locations 0 to 7 stand outside and 8 to 15 inside; both ranges use the same rows of kPlaces.
constexpr int PLACE_COUNT = static_cast<int>(std::size(kPlaces));

int startOf(Side side, int near, int far, int length)
{
    return side == Side::Near ? near : side == Side::Far ? far - length : (near + far) / 2 - length / 2;
}

// What a table at the side takes from the chart's width: itself, its shadow and one character, or
// two with an inset border. Placing and roomOfSideTables share it, so that both count alike.
int roomBeside(const RBaseEnt& chart, const TableAnnotation& table)
{
    const int inset = table.nTableBorderStyle == BORDER_INSET ? chart.nTextWidth : 0;
    return table.nWidth + chart.nTextWidth + table.nTableShadowOffsetX + inset;
}

/// Sizes the texts, columns and outlines of the tables that stand outside the plotting area, or of those
/// inside and at its axes.
class TableSizes {
public:
    TableSizes(const RBaseEnt& chart, ChartTables& tables, bool outside, int availableWidth)
        : m_chart(chart), m_tables(tables), m_outside(outside), m_availableWidth(availableWidth)
    {
        // Rising order matters: measure may take over the width of the table before, which must be
        // sized by then.
        for (int i = 0; i < MAX_TABLES; ++i)
            if (belongsHere(at(i)))
                start(i);
    }

    /// Tables that have one of the common places outside or inside.
    bool isPlaced(int index) const
    {
        const TableAnnotation& table = at(index);
        // Negative locations are sized but get no place here. The upper bound keeps the index into
        // kPlaces within 0 to 7, after placeInside has subtracted PLACE_COUNT.
        return belongsHere(table) && table.nTableLocation >= 0 && table.nTableLocation < 2 * PLACE_COUNT;
    }
    /// Tables beside the chart shrink when those above and below leave less.
    void fitHeight(int index)
    {
        if (isTooHigh(at(index)))
            fit(index);
    }

private:
    bool belongsHere(const TableAnnotation& table) const;
    void start(int index);
    void fit(int index);
    void measure(int index);
    int widthLimit(const TableAnnotation& table) const;
    bool isTooHigh(const TableAnnotation& table) const;

    TableAnnotation& at(int index) const { return m_tables[static_cast<std::size_t>(index)]; }

    const RBaseEnt& m_chart;
    ChartTables& m_tables;
    bool m_outside;
    int m_availableWidth;
};

bool TableSizes::belongsHere(const TableAnnotation& table) const
{
    if (!table.isShown(m_chart))
        return false;
    const int location = table.nTableLocation;
    // Negative locations belong to both groups; otherwise 0 to 7 is outside and anything higher
    // inside.
    return location < 0 || (location < PLACE_COUNT) == m_outside;
}

void TableSizes::start(int index)
{
    TableAnnotation& table = at(index);
    table.nTableShadowOffsetX = table.nTableShadowOffsetY = shadowDepth(m_chart, table.nTableBorderStyle);
    if (table.isInDataTable()) {
        table.nRowHeight = m_chart.nTableTextHeight;
        table.nCharWidth = m_chart.nTableTextWidth;
    } else {
        table.nRowHeight =
            std::clamp(ToInt(m_chart.nTextHeight * (table.nTableTextSize / 100.0)), 0, MAX_TEXT_SIZE);
        table.nCharWidth =
            std::clamp(ToInt(m_chart.nTextWidth * (table.nTableTextSize / 100.0)), 0, MAX_TEXT_SIZE);
    }
    fit(index);
}

// The width above which fit shrinks the text. Anchored tables get the length handed in, or the
// graph width if that is 0, less one character for a header column. Other outer tables may take
// 996 of 1000 canvas pixels.
int TableSizes::widthLimit(const TableAnnotation& table) const
{
    const int graphWidth = m_chart.rcGraphArea.width();
    if (table.isAnchored())
        return (m_availableWidth ? m_availableWidth : graphWidth) -
               (table.nTableHeaderColumn ? table.nCharWidth : 0);
    return m_outside ? ToInt(m_chart.nCanvasWidth * 0.996) : graphWidth;
}

bool TableSizes::isTooHigh(const TableAnnotation& table) const
{
    if (table.nTableLocation != TABLES_LEFT && table.nTableLocation != TABLES_RIGHT)
        return false;
    const int room = m_chart.rcGraphArea.height() - table.headerRows() * table.nRowHeight;
    // A room of exactly 0 sets no limit, but a negative one, where the header rows alone exceed
    // the graph area, does.
    return room != 0 && table.nHeight > room;
}

// Measures, then shrinks the text cell in steps and measures again, because the column widths
// depend on the cell. After MAX_SHRINKS steps the table stays as it is, even if still too large.
void TableSizes::fit(int index)
{
    TableAnnotation& table = at(index);
    measure(index);
    // Point-aligned tables are left out, since their columns take their places from the data
    // points.
    for (int i = 0;
         i < MAX_SHRINKS && !table.isPointAligned() && (table.nWidth > widthLimit(table) || isTooHigh(table));
         ++i) {
        const SIZE cell = cellOfHeight(table.nRowHeight * SHRINK);
        table.nRowHeight = cell.cy;
        table.nCharWidth = cell.cx;
        measure(index);
    }
}

void TableSizes::measure(int index)
{
    TableAnnotation& table = at(index);
    const TableCells cells(m_chart, table);
    const int rows = cells.rows();
    const int columns = cells.columns();
    // The header height is a running maximum below; without this reset the value of a larger cell
    // would survive the shrinking.
    table.nHeaderHeight = table.nHeaderDistance = 0;
    table.naColumnWidths.assign(static_cast<std::size_t>(columns), 0);
    for (int column = 0; column < columns; ++column) {
        int& width = table.naColumnWidths[static_cast<std::size_t>(column)];
        width = cells.leastWidth(column);
        // Columns in line with the data points take their places from those.
        if (table.isPointAligned() && column > 0)
            continue;
        const int gap = column + 1 < columns ? table.nCharWidth : 0;
        for (int row = 0; row < rows; ++row)
            width = std::max(width, cells.width(row, column) + gap);
    }
    if (table.hasRotatedHeader())
        for (int column = 0; column < columns; ++column)
            table.nHeaderHeight = std::max(table.nHeaderHeight, cells.length(0, column));

    const auto bounded = [](double size) { return ToInt(std::min(size, HUGE_TABLE)); };
    // A rotated header replaces one plain row: 5 rows of 12 with a header of 60 give 4 * 12 + 60 =
    // 108.
    const double plainRows = table.nTableRows - (table.hasRotatedHeader() ? 1 : 0);
    table.nHeight = bounded(plainRows * table.nRowHeight + table.nHeaderHeight);
    // One character of margin at either side: columns of 40 and 50 with characters of 5 make 100.
    // The sum starts as a double, so it can pass the range of int before it is bounded.
    table.nWidth = bounded(
        std::accumulate(table.naColumnWidths.begin(), table.naColumnWidths.end(), 2.0 * table.nCharWidth));

    // Tables below each other with the same columns become equally wide.
    if (index == 0 || table.nTablePlacement < 100)
        return;
    const auto columnChars = [](const TableAnnotation& t) {
        const auto widths = t.naTableMinColumnWidths.values();
        return static_cast<int>(widths.size()) == t.nTableColumns
                   ? std::accumulate(widths.begin(), widths.end(), std::int64_t{0})
                   : -1;
    };
    // columnChars gives -1 if the list does not hold one width per column; the test against 0
    // keeps two such tables from matching. The width taken over is what fit then checks.
    const std::int64_t chars = columnChars(table);
    if (chars >= 0 && chars == columnChars(at(index - 1)))
        table.nWidth = at(index - 1).nWidth;
}

void placeInside(const RBaseEnt& chart, TableAnnotation& table)
{
    const Place place = kPlaces[table.nTableLocation - PLACE_COUNT];
    const RECT& graph = chart.rcGraphArea;
    const int gap = ToInt(chart.nTextHeight / 1.5);
    const int shadow = table.nTableShadowOffsetX;
    // Tables at the sides keep off the edges of the graph. With a right edge of 500, characters of
    // 6, a shadow of 4 and a width of 80, a table at the right starts at 410.
    const int left = place.x == Side::Middle ? startOf(place.x, graph.left, graph.right, table.nWidth)
                                             : startOf(place.x, graph.left + 2 * chart.nTextWidth,
                                                   graph.right - chart.nTextWidth - shadow, table.nWidth);
    const int top = place.y == Side::Middle
                        ? startOf(place.y, graph.top, graph.bottom, table.nHeight)
                        : startOf(place.y, graph.top + gap, graph.bottom - shadow - gap, table.nHeight);
    table.rcTable = {left, top, left + table.nWidth, top + table.nHeight};
}

/// Places tables around the chart, which gets what they leave.
class TablesAround {
public:
    TablesAround(const RBaseEnt& chart, PictureLayout& picture, ChartTables& tables)
        : m_chart(chart), m_area(picture.rcGraphArea), m_tables(tables)
    {}
    void place(int index);

private:
    const RBaseEnt& m_chart;
    RECT& m_area;
    ChartTables& m_tables;
    /// What the tables placed beside the chart leave
    RECT m_between = m_chart.rcDrawArea;
    /// Tables that follow each other and leave room for each other share a row above or below the chart.
    struct Row {
        // Not -1, because table 0 compares this with -1 and would then read before the start of
        // the array.
        int last = -2; ///< index of the table that was placed last
        Side side = Side::Middle;
        int start = 0;
        int depth = 0;
    } m_row;
};

// Needs a location from 0 to 7. Within a round the calls must come in rising index, as a row is
// shared only with the table placed just before.
void TablesAround::place(int index)
{
    TableAnnotation& table = m_tables[static_cast<std::size_t>(index)];
    const Place place = kPlaces[table.nTableLocation];
    const bool inset = table.nTableBorderStyle == BORDER_INSET;
    const int shadow = table.nTableShadowOffsetX;
    const int gap = m_chart.nTextHeight / 4;
    // The frame's last line lies outside the table.
    const int edge = std::max(ToInt(m_chart.nCanvasWidth * 0.002), m_chart.nLineWidth);

    int left = place.x == Side::Middle
                   ? startOf(place.x, 0, m_chart.nCanvasWidth, table.nWidth)
                   : startOf(place.x, m_between.left, m_between.right - edge - shadow, table.nWidth);
    if (place.x != Side::Middle)
        left += place.x == Side::Near ? m_chart.nTextWidth / 2 : -m_chart.nTextWidth / 2;

    int top = 0;
    if (place.y == Side::Middle) {
        // Centered on the canvas, then kept inside the graph area. The top is applied last and so
        // wins for a table that is too high: on a canvas of 400 with an area from 100 to 300, a
        // height of 250 gives 75, then 50, then 100.
        top = startOf(place.y, 0, m_chart.nCanvasHeight, table.nHeight);
        top = std::max(std::min(top, m_area.bottom - table.nHeight), m_area.top);
        const int room = roomBeside(m_chart, table);
        // The graph area gives way for the chart, and m_between so that the next table on this
        // side stands further inwards.
        for (RECT* area : {&m_area, &m_between})
            (place.x == Side::Near ? area->left : area->right) += place.x == Side::Near ? room : -room;
    } else {
        // The table before must have the index just below, the same side and a right edge left of
        // this one. The index test comes first, because m_row.last is a valid index only if it
        // holds.
        const bool shared = m_row.last == index - 1 && m_row.side == place.y &&
                            m_tables[static_cast<std::size_t>(m_row.last)].rcTable.right < left;
        if (!shared)
            m_row = {index, place.y, m_area.top, 0};
        m_row.last = index;
        // Titles leave room for a raised header, the edge of the picture does not.
        const int above = m_row.start + (inset ? gap : 0) - m_between.top;
        // How far a raised header would pass the top of the drawing area; the table moves down by
        // that. A rise of 30 with 20 pixels above gives 10.
        const int lower =
            place.y == Side::Near ? std::max(TableCells(m_chart, table).headerRise() - above, 0) : 0;
        const int needed = table.nHeight + lower + shadow + gap + (inset ? m_chart.nTextHeight / 2 : 0);
        // A shared row grows only by what it lacks: if its tables need 60 and 85, the graph area
        // loses 60 and then 25.
        const int more = std::max(needed - m_row.depth, 0);
        m_row.depth += more;
        if (place.y == Side::Near) {
            m_area.top += more;
            top = m_row.start + lower;
        } else {
            m_area.bottom -= more;
            // Counts from the bottom edge after it has moved up, so the area must change first.
            top = m_area.bottom + gap - edge;
        }
        top += inset ? gap : 0;
    }
    table.rcTable = {left, top, left + table.nWidth, top + table.nHeight};
}

} // namespace

bool TableAnnotation::isShown(const EntitySettings& chart) const
{
    return chart.nShowTableAnnotations && nTableShown && nTableRows > 0 && nTableColumns > 0;
}

COLORREF TableAnnotation::foreColor(const SettingsInForce& colors) const
{
    if (nTableTextColor != DEFAULT_COLOR)
        return nTableTextColor;
    return isOnGraph() ? colors.dwCurGraphForeColor : colors.dwCurDeskForeColor;
}

COLORREF TableAnnotation::backColor(const SettingsInForce& colors) const
{
    if (nTableSampleBackColor != DEFAULT_COLOR)
        return nTableSampleBackColor;
    return isDataTable() ? colors.dwCurTableBackColor
           : isOnGraph() ? colors.dwCurGraphBackColor
                         : colors.dwCurDeskBackColor;
}

int TableAnnotation::headerColumn() const
{
    return nTableHeaderColumn && !naColumnWidths.empty() ? naColumnWidths[0] : 0;
}

// Reads the widths and shadow offsets that TableSizes has set, so the chart's tables must have
// been sized before.
int roomOfSideTables(const RBaseEnt& chart, int location)
{
    int room = 0;
    for (const TableAnnotation& table : chart.tables)
        if (table.nTableLocation == location && table.isShown(chart))
            room += roomBeside(chart, table);
    return room;
}

bool hasPointAlignedTables(const RBaseEnt& chart)
{
    return std::any_of(chart.tables.begin(), chart.tables.end(), [&](const TableAnnotation& table) {
        return table.isPointAligned() && table.isShown(chart) &&
               (!table.isDataTable() || chart.m_nCurGraphAndTable != DisplayMode::GraphOnly);
    });
}

void layOutOuterTables(const RBaseEnt& chart, PictureLayout& picture, ChartTables& tables)
{
    TableSizes sizes(chart, tables, true, 0);
    TablesAround places(chart, picture, tables);
    // Those beside the chart stand between the ones above and below, whatever their numbers are.
    for (const bool beside : {false, true})
        for (int i = 0; i < MAX_TABLES; ++i) {
            const int location = tables[static_cast<std::size_t>(i)].nTableLocation;
            if (!sizes.isPlaced(i) || (location == TABLES_LEFT || location == TABLES_RIGHT) != beside)
                continue;
            // Has no effect in the first round, as only side tables are limited in height. By the
            // second, those above and below have been placed.
            sizes.fitHeight(i);
            places.place(i);
        }
}

// The constructor of TableSizes does all the sizing here. An axisLength of 0 lets anchored tables
// use the width of the graph area.
void layOutInnerTables(const RBaseEnt& chart, int axisLength, ChartTables& tables)
{
    const TableSizes sizes(chart, tables, false, axisLength);
    for (int i = 0; i < MAX_TABLES; ++i)
        if (sizes.isPlaced(i))
            placeInside(chart, tables[static_cast<std::size_t>(i)]);
}
