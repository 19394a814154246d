/*
 * Answers questions about single cells from the flat arrays of a table's settings. A row and a
 * column become one index, by which type, text, color and face are looked up; content widths
 * follow from these, and place() joins them with a drawn column to a rectangle. Only references
 * are kept, so chart and table must outlive the object. Row height, character width, column widths
 * and the table's rectangle must be set before positions are asked for.
 */
#include "entity/TableCells.h"

#include "base/Places.h"
#include "entity/Contrast.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cctype>
#include <cstdint>

namespace {

constexpr int CENTERED = 1;
constexpr int AT_RIGHT = 2;
/// Most point symbols that a character can name
constexpr int MAX_NAMED_SYMBOL = 150;

} // namespace

// A column counts if only a least width is given for it: 1000 announced columns with 6 cells and 8
// least widths make 8.
int TableCells::columns() const
{
    const int cells = std::max(m_table.naTableCellTypes.GetSize(), m_table.szaTableText.GetSize());
    return std::clamp(m_table.nTableColumns, 0, std::max(cells, m_table.naTableMinColumnWidths.GetSize()));
}

int TableCells::rows() const
{
    if (m_table.nTableColumns < 1)
        return 0;
    const int cells = std::max(m_table.naTableCellTypes.GetSize(), m_table.szaTableText.GetSize());
    // Rounds up, so that a last row that is partly filled counts: 7 cells in 3 columns give 6 / 3
    // + 1 = 3 rows.
    return std::clamp(m_table.nTableRows, 0, (cells - 1) / m_table.nTableColumns + 1);
}

int TableCells::cell(int row, int column) const
{
    // The stride is the announced number of columns, not columns(), which may be smaller. The
    // product is taken in double because large counts could overflow an int.
    return ToInt(static_cast<double>(row) * m_table.nTableColumns + column);
}

const std::string& TableCells::text(int row, int column) const
{
    return m_table.szaTableText.GetLabelCopy(cell(row, column));
}

// The first character names the symbol by its distance from '0': '5' is 5 and ';' is 11. Letters,
// an empty text and characters below '0' name none.
std::optional<int> TableCells::symbol(int row, int column) const
{
    const std::string& name = text(row, column);
    if (name.empty() || std::isalpha(static_cast<unsigned char>(name[0])))
        return {};
    const int code = static_cast<unsigned char>(name[0]) - '0';
    return code >= 0 && code <= MAX_NAMED_SYMBOL ? std::optional(code) : std::nullopt;
}

COLORREF TableCells::color(int row, int column) const
{
    const COLORREF own = m_table.dwaTableColors.IsEmpty()
                             ? m_table.nTableTextColor
                             : m_table.dwaTableColors.GetAtSafe(cell(row, column));
    if (own != DEFAULT_COLOR)
        return own;
    // Plotting text color is used only if the table's own text color is the default, too. A
    // default cell in a table with a set color goes through foreColor().
    const bool isOnData = m_table.nTableTextColor == DEFAULT_COLOR && m_table.isOnGraph();
    return isOnData ? plottingTextColor(m_chart) : m_table.foreColor(m_chart);
}

// This decides on bold type, not on position alone: without the chart's bold flag, no cell is a
// header here, not even in the header rows.
bool TableCells::isHeader(int row, int column) const
{
    return m_chart.nActiveLabelBold &&
           (row < m_table.nTableHeaderRows || (column == 0 && m_table.nTableHeaderColumn));
}

std::string_view TableCells::face(int row, int column) const
{
    const std::string& own = m_table.szaTableCellFontFaces.GetLabelCopy(cell(row, column));
    return own.empty() ? m_table.szTableFontFace : own;
}

FontRequest TableCells::font(int row, int column) const
{
    FontRequest font;
    font.height = m_table.nRowHeight;
    font.weight = isHeader(row, column) ? 800 : 400;
    font.charset = m_chart.nCharacterSet;
    font.face = face(row, column);
    // Tenths of a degree, counterclockwise: 900 reads upward, 2700 downward.
    if (isRotated(row))
        font.escapement = m_table.nTableHeaderOrientation == 1 ? 900 : 2700;
    return font;
}

int TableCells::length(int row, int column) const
{
    // Bold and face must be chosen as in font(), or the measured length would not fit the drawn
    // text.
    return type(row, column) == 0 ? m_chart.MeasureText({.height = m_table.nRowHeight,
                                        .width = m_table.nCharWidth,
                                        .bold = isHeader(row, column),
                                        .face = face(row, column),
                                        .text = text(row, column)})
                                  : 0;
}

int TableCells::width(int row, int column) const
{
    const int kind = type(row, column);
    const int character = m_table.nCharWidth;
    // A turned text takes one row height across, whatever its length.
    if (kind == 0)
        return isRotated(row) ? m_table.nRowHeight : length(row, column);
    if (!isLineSample(kind))
        return kind <= 36 && m_chart.nSymbolSamplesUnboxed ? ToInt(2.5 * character) : 4 * character;
    const bool asLine = m_chart.nLineSamplesAsLines != 0;
    const int symbolRoom = symbol(row, column) ? (asLine ? 2 : 1) : 0;
    // With a character width of 8, a sample with a symbol takes (8 + 2) * 8 = 80 as a line, else
    // (11 + 1) * 8 = 96.
    return ((asLine ? 8 : 11) + symbolRoom) * character;
}

int TableCells::leastWidth(int column) const
{
    const int characters = m_table.naTableMinColumnWidths.GetAtSafe(column);
    if (characters < 1 || m_table.isPointAligned())
        return 0;
    // One letter measures the same as many, and the host may ask for any number.
    const int ten = m_chart.MeasureText({.height = m_table.nRowHeight,
        .width = m_table.nCharWidth,
        .face = m_table.szTableFontFace,
        .extra = 10});
    // If ten letters measure 70, 25 characters ask for 70 * 2.5 = 175.
    return ToPlace(ten * (characters / 10.0));
}

std::vector<TableCells::Column> TableCells::drawnColumns() const
{
    const std::vector<int>& widths = m_table.naColumnWidths;
    const RECT& rect = m_table.rcTable;
    std::vector<Column> columns;
    if (m_table.isPointAligned()) {
        if (m_table.nTableHeaderColumn && !widths.empty())
            columns.push_back({0, rect.left, widths[0] - m_table.nCharWidth});
        for (const PointColumn& point : m_table.pointColumns)
            columns.push_back({point.column, point.x, 0});
        return columns;
    }
    // Only the first column's own start depends on this; the later ones stay where they are. With
    // the rectangle at 100, a character width of 8 and widths 50 and 40, the first starts at 100
    // or, indented, at 108, and the second at 158 either way.
    const bool indented = !m_table.nTableHeaderColumn && m_table.nTableBorderStyle != BORDER_NONE;
    int left = rect.left + m_table.nCharWidth;
    for (int c = 0; c < static_cast<int>(widths.size()); ++c) {
        const int width = widths[static_cast<std::size_t>(c)];
        const int gap = c + 1 < static_cast<int>(widths.size()) ? m_table.nCharWidth : 0;
        columns.push_back({c, c > 0 || indented ? left : rect.left, width - gap});
        left = ToPlace(static_cast<double>(left) + width);
    }
    return columns;
}

int TableCells::headerRise() const
{
    return m_table.nTableHeaderRows > 0 ? ToInt(0.15 * m_table.nRowHeight) : 0;
}

int TableCells::rowTop(int row) const
{
    const int height = m_table.nRowHeight;
    const int raised = row < m_table.nTableHeaderRows ? headerRise() : 0;
    // The first row stands at the bottom of a rotated header. With top 100, row height 20 and
    // header height 70, row 1 starts at 100 + 50 + 20 = 170, just below the header.
    const int above = m_table.hasRotatedHeader() ? m_table.nHeaderHeight - height : 0;
    return m_table.rcTable.top + above + row * height - raised;
}

RECT TableCells::place(int row, const Column& column) const
{
    const int taken = width(row, column.cells);
    const int alignment = column.width == 0 || type(row, column.cells) != 0
                              ? CENTERED
                              : m_table.naTableCellAlignments.GetAtSafe(cell(row, column.cells));
    // Negative where the content is wider than the column. In a column of width 0 at 200, a text
    // of 30 gets -30 / 2 and stands from 185 to 215, centered on the data point.
    const int spare = column.width - taken;
    const int left = column.left + (alignment == CENTERED ? spare / 2 : alignment == AT_RIGHT ? spare : 0);
    const int bottom = rowTop(row) + m_table.nRowHeight;
    // A turned text grows upward from the bottom of its row by its length.
    const int height = isRotated(row) ? length(row, column.cells) : m_table.nRowHeight;
    return {left, bottom - height, left + taken, bottom};
}
