/*
 * Draws the table of values that goes with a graph, one row for each subset that counts as a table
 * row, and the title in its corner. The painter works out the columns once, in pixels, when it is
 * built; each row then writes its name and asks a text source for the string of each column. In a
 * histogram the columns are bins and the cells hold counts instead of the values of points. Rows
 * go to the data layer and the title to the front layer, and without a device context nothing is
 * drawn.
 */
#include "base/Scope.h"
#include "kinds/graph/Graph.h"
#include "xy/core/DataMatrix.h"
#include "xy/decor/TextWriter.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/TableFont.h"
#include "xy/scaling/Histogram.h"
#include "xy/scaling/StackedSums.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

constexpr int BOLD = 800;

/// How the values of one row are written.
class CellTexts {
public:
    CellTexts(const BaseGrph& chart, const DataMatrix& data, int subset, int listIndex)
        : m_chart(chart),
          m_data(data),
          m_subset(subset),
          m_listIndex(listIndex),
          m_text(styleOf(chart, subset)),
          m_percent(showsShares(chart, subset))
    {}

    /// Empty for a missing value.
    std::string at(int point, int slot) const
    {
        // Comes before the data is read, because in a histogram the point is a bin counted from 0
        // and no index into the data. The slot picks the count.
        if (m_chart.m_bHistogram)
            return FormatFixed(histogramCount(m_chart, m_listIndex, slot), 0);
        const double value = m_data.y(m_subset, point);
        if (m_data.isMissingY(value))
            return "";
        if (!m_percent)
            return m_text.at(value);
        // A share goes through the same style as a value, so that it keeps the separators, prefix
        // and suffix of its axis; the percent sign follows the suffix.
        return m_text.at(shareOfStack(m_chart, point, value)) + "%";
    }

private:
    static LabelStyle styleOf(const BaseGrph& chart, int subset)
    {
        const SubsetPlace place = chart.placeOf(subset);
        const AxisSettings& axis = chart.axes[place.axis];
        LabelStyle style;
        style.szFormat = chart.szValueFormat;
        style.szDecimal = chart.objectIntl.sDecimal;
        style.szThousand = chart.objectIntl.sThousand;
        const AxisSide side = place.rightY ? AxisSide::Second : AxisSide::First;
        style.dFactor = yFactor(chart, place.axis, side);
        // Leaves prefix, suffix and the thousands flag at their defaults when masks are not wanted
        // or the axis counts in units of its own.
        if (!chart.nDataTableUsesLabelMasks || countsItsOwnUnits(chart, place.axis, side))
            return style;
        const CString& text = place.rightY ? axis.szRightYLabelMask : axis.szYLabelMask;
        const LabelMask mask = readLabelMask(text, chart.textSeparator());
        style.szPrefix = text.substr(0, static_cast<std::size_t>(mask.nPrefixLen));
        // The suffix is cut from the end of the mask: 8 characters with a suffix length of 2 start
        // at 6. The minimum keeps the unsigned subtraction from wrapping when the length exceeds
        // the text.
        style.szSuffix =
            text.substr(text.size() - std::min(text.size(), static_cast<std::size_t>(mask.nSuffixLen)));
        style.bThousands = mask.nThousands != 0;
        return style;
    }

    const BaseGrph& m_chart;
    const DataMatrix& m_data;
    int m_subset;
    int m_listIndex;
    LabelText m_text;
    bool m_percent;
};

class DataTablePainter {
public:
    DataTablePainter(const BaseGrph& chart, Canvas& canvas, HDC dc)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(dc),
          m_cell{chart.nTableTextWidth, chart.nTableTextHeight},
          m_data(chart)
    {
        const AxisScale& scale = chart.xAxis;
        // Until the next loop has run, x holds the number of the point in view, from 1, and not a
        // pixel. Bins need no number there, since it follows from their index.
        if (chart.m_bHistogram)
            for (int bin = 1; bin <= chart.m_nHistogramBins; ++bin)
                m_columns.push_back({bin - 1, 0});
        else
            for (const int number : labeledPoints(chart))
                m_columns.push_back({chart.visiblePoints.GetAtSafe(number - 1), number});
        // Turns numbers into pixels with the scale of the x axis, so that cells stand below their
        // points. Number 3 with dMin 0.5 and 40 pixels per unit lies 2.5 * 40 = 100 pixels right
        // of the plotting area's left edge.
        for (std::size_t i = 0; i < m_columns.size(); ++i) {
            const double number = chart.m_bHistogram ? static_cast<double>(i + 1) : m_columns[i].x;
            m_columns[i].x =
                chart.rcGraphArea.left + ToInt((number - scale.dMin) * scale.dPixelsPerUnit + 0.5);
        }
        SetBkMode(dc, TRANSPARENT);
    }

    void drawRow(int row, int subset, int listIndex)
    {
        // Rows follow each other at the height of a cell. With a height of 14, row 2 starts 4 + 28
        // = 32 pixels below the table's top, plus the aligned height.
        const int y = m_chart.m_rcDataTable.top + ToInt(m_cell.cy / 3.5) + m_chart.m_nAlignedTableHeight +
                      row * m_cell.cy;
        const bool bold = isRowEmphasized(m_chart, subset, listIndex);
        drawRowLabel(subset, y, bold);
        drawCells(CellTexts(m_chart, m_data, subset, listIndex), subset, y, bold);
    }

private:
    struct Column {
        int point;
        int x;
    };

    void drawRowLabel(int subset, int y, bool bold)
    {
        const FontRequest request = rowNameFont(m_chart, m_cell, bold);
        const Selected font(m_dc, CreateFont(request));
        const std::string text = m_chart.szaSubsetLabels.GetLabel(subset);
        const int right = m_chart.m_rcDataTable.left - rowNameDistance(m_chart, m_cell);
        m_canvas.SetTextColorTracked(m_dc, m_chart.dwCurDeskForeColor);
        SetTextAlign(m_dc, TA_RIGHT | TA_TOP);
        if (areLabelsShadowed(m_chart))
            m_canvas.TextOutShadowed(m_dc, right, y, text);
        // Runs with or without a shadow, and after it, so that the plain text ends up on top.
        TextOut(m_dc, right, y, text);
        // The text is aligned to the right, so its spot reaches from the measured width left of
        // that edge up to the edge, one cell high.
        if (m_chart.nSubsetLabelHotSpots)
            m_canvas.hsLegend.Add({right - m_chart.MeasureTitle(request, text, 0), y, right, y + m_cell.cy,
                SpotKind::SubsetLabel, subset, 0});
    }

    void drawCells(const CellTexts& texts, int subset, int y, bool bold)
    {
        const FontRequest request{.height = m_cell.cy,
            .weight = bold ? BOLD : 400,
            .charset = m_chart.nCharacterSet,
            .face = m_chart.szActiveTableFont};
        const Selected font(m_dc, CreateFont(request));
        m_canvas.SetTextColorTracked(m_dc, m_chart.dwCurTableForeColor);
        SetTextAlign(m_dc, TA_CENTER | TA_TOP);
        const auto halfOf = [&](const std::string& text) {
            return m_chart.MeasureTitle(request, text, 0) / 2;
        };
        for (std::size_t i = 0; i < m_columns.size(); ++i) {
            const Column& column = m_columns[i];
            // The slot is the index of the column and matters to histograms, while the point
            // matters to all other graphs.
            const std::string text = texts.at(column.point, static_cast<int>(i));
            if (text.empty())
                continue;
            // The last labeled point may stand close to the edge.
            const bool isLast = i + 1 == m_columns.size();
            // Text is centered on x, so half its width must fit to the right of it. With the
            // table's right edge at 500 and a half width of 20, x is at most 479.
            const int x =
                isLast ? std::min(column.x, m_chart.m_rcDataTable.right - halfOf(text) - 1) : column.x;
            if (isShadowed(m_chart, false))
                m_canvas.TextOutShadowed(m_dc, x, y, text);
            TextOut(m_dc, x, y, text);
            // Bins get no spot, because a spot reports the number of a data point and the column
            // holds that of a bin.
            if (!m_chart.nDataTableHotSpots || m_chart.m_bHistogram)
                continue;
            const int half = halfOf(text);
            m_canvas.hsData.Add(
                {x - half, y, x + half, y + m_cell.cy, SpotKind::DataTableCell, subset, column.point});
        }
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    SIZE m_cell;
    DataMatrix m_data;
    std::vector<Column> m_columns;
};

} // namespace

void Graph::DrawDataTable(Canvas& onto) const
{
    const HDC dc = onto.target(Layer::Data);
    if (dc == 0)
        return;
    DataTablePainter painter(*this, onto, dc);
    int row = 0;
    int listIndex = 0;
    // Two counters run here: row moves on for subsets that are drawn, listIndex for each graphed
    // one. If the second of three subsets has no row, the third is drawn in row 1 with listIndex
    // 2. Using one for the other would leave gaps or look up the wrong subset.
    for (const int subset : graphedSubsets) {
        if (isTableRow(*this, subset))
            painter.drawRow(row++, subset, listIndex);
        ++listIndex;
    }
}

/// In the corner above the row labels of the table.
void Graph::DrawXAxisTitle(Canvas& onto) const
{
    const HDC dc = onto.target(Layer::Front);
    const CString& title = m_bHistogram ? axes[FIRST_AXIS].szYAxisTitle : szXAxisTitle;
    SIZE cell = {nPointLabelWidth, nPointLabelHeight};
    const int right = m_rcDataTable.left - rowNameDistance(*this, {nTableTextWidth, nTableTextHeight});
    // The title may reach left from the row labels' right edge to half a character from the
    // image's edge. The cell is tested after this call, and one below a pixel either way means
    // that no title is drawn.
    FitFontToWidth(cell, right - nTextWidth / 2, title, 0, FontSet::Label);
    if (dc == 0 || cell.cx < 1 || cell.cy < 1)
        return;
    SetBkMode(dc, TRANSPARENT);
    const TextWriter writer(*this, onto, dc, cell);
    const int width = writer.sizeOf(title).cx;
    // Keeps the middle of the title at the same height whatever its size. With nTextHeight 16, a
    // cell of 16 starts 2 + 16 + 0 = 18 pixels above the table and one of 12 starts 2 + 12 + 2 =
    // 16 above it; both have their middle 10 above.
    const int top = m_rcDataTable.top - nTextHeight / 8 - cell.cy - (nTextHeight - cell.cy) / 2;
    writer.write(title, {right - width, top}, dwCurDeskForeColor);
    if (nAxisTitleHotSpots)
        onto.hsTitles.Add({right - width, top, right, top + cell.cy, SpotKind::XTitle, 0, 0});
}
