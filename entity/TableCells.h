#pragma once

#include "entity/TableAnnotation.h"
#include "platform/gdi.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// What the cells of a table annotation show, in which font and where. Layout and drawing both ask here.
class TableCells {
public:
    TableCells(const RBaseEnt& chart, const TableAnnotation& table) : m_chart(chart), m_table(table) {}

    /// Rows and columns that hold anything: a host may announce more cells than it fills.
    int rows() const;
    int columns() const;

    /// 0 for a text, else the code of a sample
    int type(int row, int column) const { return m_table.naTableCellTypes.GetAtSafe(cell(row, column)); }
    static bool isLineSample(int type) { return (type >= 38 && type <= 44) || (type >= 87 && type <= 91); }
    /// The symbol that stands on a line sample
    std::optional<int> symbol(int row, int column) const;
    const std::string& text(int row, int column) const;
    COLORREF color(int row, int column) const;
    bool hasHotSpot(int row, int column) const
    {
        return m_table.naTableCellHotSpotFlags.GetAtSafe(cell(row, column)) != 0;
    }
    bool isHeader(int row, int column) const;
    bool isRotated(int row) const { return row == 0 && m_table.hasRotatedHeader(); }
    FontRequest font(int row, int column) const;

    /// Length of a text along its line; 0 for a sample
    int length(int row, int column) const;
    /// What a cell's content takes from its row
    int width(int row, int column) const;
    /// The least width that the host asks for
    int leastWidth(int column) const;

    /// A column as it is drawn, without its distance to the next one. Those in line with data points have no
    /// width and are centered on `left`.
    struct Column {
        int cells;
        int left;
        int width;
    };
    std::vector<Column> drawnColumns() const;
    /// Header rows stand so far above their places, off the frame of the others.
    int headerRise() const;
    int rowTop(int row) const;
    /// Where the content of a cell stands
    RECT place(int row, const Column& column) const;

private:
    int cell(int row, int column) const;
    std::string_view face(int row, int column) const;

    const RBaseEnt& m_chart;
    const TableAnnotation& m_table;
};
