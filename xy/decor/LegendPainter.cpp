/*
 * Draws the legend in one of three forms: a color bar for contours, a single legend at a side of
 * the chart, or one for each band of the plotting area. For the last form the text settings of the
 * device context are made once, and then the bands are gone through, skipping those without rows.
 * Rows and columns both pick from the whole list the items whose axis lies in the band, so they
 * keep the order of the list. Sizes and counts come from the chart and have to be worked out
 * before.
 */
#include "base/Scope.h"
#include "entity/ColorBar.h"
#include "entity/Contrast.h"
#include "xy/decor/Decor.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/Surroundings.h"

namespace {

/// Legends that stand in or above each band of the plotting area.
class BandLegends {
public:
    BandLegends(const BaseGrph& chart, HDC dc, Canvas& canvas) : m_chart(chart), m_dc(dc), m_canvas(canvas) {}

    void draw()
    {
        const bool outside = m_chart.nLegendStyle == LegendStyle::AboveBands ||
                             m_chart.nLegendStyle == LegendStyle::LeftOfAxes;
        // Legends outside the plotting area stand on the desk and take its colors, those inside
        // take the colors of the graph.
        SetBkColor(m_dc, outside ? m_chart.dwCurDeskBackColor : m_chart.dwCurGraphBackColor);
        SetBkMode(m_dc, TRANSPARENT);
        SetTextAlign(m_dc, TA_CENTER);
        m_canvas.SetTextColorTracked(m_dc, outside ? m_chart.dwCurDeskForeColor : plottingTextColor(m_chart));
        const Selected font(m_dc, m_chart.LabelFontOf(m_chart.nLegendTextHeight));
        m_left = m_chart.rcGraphArea.left + (outside ? 0 : m_chart.nTextWidth / 2);
        for (int band = 0; band < m_chart.bandCount(); ++band) {
            if (m_chart.m_nLegendRows[static_cast<std::size_t>(band)] == 0)
                continue;
            if (m_chart.nLegendStyle == LegendStyle::LeftOfAxes)
                drawColumn(band);
            else
                drawRows(band);
        }
    }

private:
    /// Where the texts of the last row end.
    int bottomOf(int band) const
    {
        const auto b = static_cast<std::size_t>(band);
        // For texts 20 high this is 2.4: the bottom moves up by it above the bands, else down.
        const double distance = 0.12 * m_chart.nLegendTextHeight;
        if (m_chart.nLegendStyle == LegendStyle::OverData)
            return topOf(band) + m_chart.m_nLegendHeight[b] + ToInt(distance);
        return ToInt(m_chart.m_nBandLegendBottom[b] +
                     (m_chart.nLegendStyle == LegendStyle::AboveBands ? -distance : distance));
    }

    int topOf(int band) const
    {
        // Several axes can share a band, and the first one found gives its top. The top of the
        // plotting area serves when no axis lies in the band.
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k)
            if (m_chart.bandOf(m_chart.numberAt(AxisPosition{k})) == band)
                return m_chart.m_rcAxisBand[AxisPosition{k}].top;
        return m_chart.rcGraphArea.top;
    }

    void drawRows(int band)
    {
        const auto b = static_cast<std::size_t>(band);
        const int height = m_chart.nLegendTextHeight;
        std::size_t row = 0;
        int count = 0;
        int offset = 0;
        for (const LegendItem& item : m_chart.pLegendItems) {
            if (m_chart.bandOf(AxisNumber{item.nAxis}) != band)
                continue;
            // The row is full when it holds the count stored for it. The next item then starts a
            // new row at the left, and items beyond the last row are left out.
            if (count == m_chart.m_nLegendRowItems[b][row]) {
                if (++row >= static_cast<std::size_t>(m_chart.m_nLegendRows[b]))
                    return;
                count = offset = 0;
            }
            const int rowsBelow = m_chart.m_nLegendRows[b] - static_cast<int>(row) - 1;
            draw(item, m_left + offset, bottomOf(band) - (rowsBelow - 1) * height);
            // A symbol 20, a text 60 and characters 8 wide put the next item 104 further right.
            offset += item.nSymbolWidth + item.nTextWidth + 3 * m_chart.nLegendTextWidth;
            ++count;
        }
    }

    /// Left of the labels at that edge. Where axes share a band their titles stand beside the labels, too.
    void drawColumn(int band)
    {
        const int height = m_chart.nLegendTextHeight;
        // With swapped axes the right axis has its labels at the left edge, so the rooms measured
        // for the right one count here.
        const bool swapped = m_chart.nYAxesSwapped && !m_chart.bHorizontalBars;
        const int room = swapped ? m_chart.m_nRightTickRoom / 2 + m_chart.m_nRightLabelWidth +
                                       (m_chart.m_naBands.IsEmpty() ? 0 : m_chart.m_nRightTitleRoom)
                                 : m_chart.m_nLeftTickRoom / 2 + m_chart.m_nLeftLabelWidth +
                                       (m_chart.m_naBands.IsEmpty() ? 0 : m_chart.m_nLeftTitleRoom);
        const int x = m_chart.rcGraphArea.left - room + m_chart.nTextWidth / 2;
        int y = topOf(band) + ToInt(2.12 * height);
        for (const LegendItem& item : m_chart.pLegendItems) {
            if (m_chart.bandOf(AxisNumber{item.nAxis}) != band)
                continue;
            // A hidden item is not drawn but still takes up its row.
            if (item.nSymbol != HIDDEN_LEGEND_ITEM)
                draw(item, x, y);
            y += height;
        }
    }

    void draw(const LegendItem& item, int x, int y)
    {
        drawLegendItem(m_chart, item, m_dc, {x, y}, true, m_canvas);
    }

    const BaseGrph& m_chart;
    HDC m_dc;
    Canvas& m_canvas;
    int m_left = 0;
};

} // namespace

void drawSingleLegend(const BaseGrph& chart, Canvas& canvas)
{
    int baseline = legendEdge(chart);
    if (chart.nLegendLocation == LegendSide::Bottom)
        baseline += chart.m_nLegendHeight[0];
    // Packed rows stand a tenth of their height above the baseline.
    if (chart.nLegendLocation == LegendSide::Bottom && chart.nLegendStyle > LegendStyle::TextsBelow)
        baseline += ToInt(0.1 * chart.nLegendTextHeight);
    drawSideLegend(chart, baseline, canvas);
}

void drawLegend(const BaseGrph& chart, Canvas& canvas)
{
    // Comes before the question of style, so a contour color bar replaces the legend whatever its
    // style.
    if (showsContourColorBar(chart))
        return drawColorBar(chart, {chart.m_nLegendLeft, legendEdge(chart)}, canvas);
    const GdiStep step(canvas.gdi);
    const HDC dc = canvas.target(Layer::Legend);
    if (!LegendStyle::isPerAxis(chart.nLegendStyle))
        drawSingleLegend(chart, canvas);
    else if (dc != 0)
        BandLegends(chart, dc, canvas).draw();
}
