#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// The place where the table stands is in this picture.
bool isPlaceInView(const BaseGrph& chart, const TableAnnotation& table);
/// Where the band of an axis shows no legend any more that lies over the data.
int belowLegend(const BaseGrph& chart, AxisPosition position);
/// Where a caption stands that would lie below tables: past them, upward or downward.
RECT besideTables(const BaseGrph& chart, RECT caption, bool upward, int gap);

/// Table annotations that stand at the bands of the plotting area or with the data table. They are stacked in
/// rows from the outside inward; the band gets what they leave.
class BandTables {
public:
    BandTables(const BaseGrph& chart, ChartTables& tables) : m_chart(chart), m_tables(tables) {}

    /// Tables between the band's place and its frame; answers what is left for the frame. At the first and
    /// the last band they stand beyond the labels and titles of the x axes, which need that much.
    RECT placeOutside(int anchor, RECT band, int axesAbove, int axesBelow);
    /// Tables inside the frame; answers the plotting part.
    RECT placeInside(int anchor, RECT frame);
    /// Tables below the rows of the data table, and those between its top and its rows.
    void placeWithDataTable();

    /// Puts the columns that stand in line with the data under their points.
    void alignColumns();

private:
    struct Row {
        int height = 0;
        std::vector<TableAnnotation*> tables;
    };
    std::vector<Row> rowsAt(int location, bool atTop);
    int heightOf(const TableAnnotation& table) const;
    void placeRow(const Row& row, int top, int inset);
    void placeAcross(TableAnnotation& table, int left, int right, int inset) const;
    void placeOver(int anchor, RECT band, int inset);

    const BaseGrph& m_chart;
    ChartTables& m_tables;
};
