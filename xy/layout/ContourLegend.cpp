/*
 * Draws the legend of a contour chart as a strip of colored boxes with the band bounds written at
 * their edges. DrawContourLegend clears the old state, checks that there is something to draw and
 * hands over to ContourColorBar, which runs the strip upward or across, depending on the legend's
 * columns. Both directions compute an edge from the band number alone, so boxes and texts meet at
 * the same pixel.
 */
#include "entity/Scope.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/Surroundings.h"

namespace {

/// The colors of the contour bands in a strip along the plotting area, with the bounds at the edges of the
/// boxes.
class ContourColorBar {
public:
    ContourColorBar(BaseGrph& chart, HDC dc)
        : m_chart(chart), m_dc(dc), m_bands(static_cast<int>(chart.contourBands.size()))
    {}

    void draw()
    {
        // Without bands there is nothing to draw, and spread would divide by zero.
        if (m_bands == 0)
            return;
        SetBkColor(m_dc, m_chart.dwCurDeskBackColor);
        SetBkMode(m_dc, TRANSPARENT);
        m_chart.SetTextColorTracked(m_dc, m_chart.dwCurDeskForeColor);
        const Selected font(
            m_dc, m_chart.CreateLabelFont(m_chart.nLegendTextHeight, m_chart.nLegendTextWidth));
        if (m_chart.m_nLegendColumns > 0)
            drawUpward();
        else
            drawAcross();
    }

private:
    void drawAcross()
    {
        // At location 0 the strip lies above the edge of the legend and the texts above the strip;
        // otherwise both follow downward from that edge.
        const bool above = m_chart.nLegendLocation == 0;
        const int height = m_chart.nLegendTextHeight;
        const RECT& area = m_chart.rcGraphArea;
        const int top = LegendEdge(m_chart) - (above ? height : 0);
        const auto edge = [&](int band) { return area.left + spread(area.width(), band); };
        for (int band = 0; band < m_bands; ++band)
            drawBox(band, {edge(band), top, edge(band + 1), top + height});

        SetTextAlign(m_dc, TA_CENTER | TA_TOP);
        const int textTop = above ? top - height : top + height;
        const int step = labelStep(m_chart.m_nLegendEntryWidth, area.width());
        for (int band = 0; band <= m_bands; ++band)
            if (isLabeled(band, step))
                drawText(edge(band), textTop, band);
    }

    void drawUpward()
    {
        const bool atLeft = m_chart.nLegendLocation == 2;
        const int height = m_chart.nLegendTextHeight;
        const int width = m_chart.nLegendTextWidth;
        const RECT& area = m_chart.rcGraphArea;
        // One text height stays free at both ends, because the texts at the outermost bounds are
        // centered on them and reach half a height beyond.
        const int length = area.height() - 2 * height;
        const int boxWidth = ToInt(2.5 * width);
        // On the left the texts come before the boxes, right-aligned, so the boxes start after the
        // width of an entry.
        const int left = m_chart.m_nLegendLeft + (atLeft ? m_chart.m_nLegendEntryWidth : width);
        const auto edge = [&](int band) { return area.bottom - height - spread(length, band); };
        // y grows downward, so the bound above a band is the top of its box and band 0 stands at
        // the bottom.
        for (int band = 0; band < m_bands; ++band)
            drawBox(band, {left, edge(band + 1), left + boxWidth, edge(band)});

        SetTextAlign(m_dc, (atLeft ? TA_RIGHT : TA_LEFT) | TA_TOP);
        const int x = atLeft ? left - width / 2 : left + boxWidth + width / 2;
        const int step = labelStep(height, length);
        for (int band = 0; band <= m_bands; ++band)
            if (isLabeled(band, step))
                drawText(x, edge(band) - height / 2, band);
    }

    /// The boxes fill the length whatever their number.
    int spread(int length, int band) const { return static_cast<int>(std::int64_t{length} * band / m_bands); }

    // Every how many bounds a text fits. Ten bands with texts of 30 need 300; on a length of 200
    // that gives 300 / 200 + 1 = 2, so texts are 40 apart. The product is taken in 64 bits as it
    // may exceed an int.
    int labelStep(int textSize, int length) const
    {
        const std::int64_t needed = std::int64_t{m_bands} * textSize;
        return length < 1 || needed <= length ? 1 : static_cast<int>(needed / length) + 1;
    }

    /// The uppermost bound always stands, and what would come too close to it does not.
    bool isLabeled(int band, int step) const
    {
        // Texts set by the host go by band, so the bound after the last band gets none of them.
        if (band == m_bands)
            return m_chart.szaContourColorBarLabels.IsEmpty();
        // With 10 bands and a step of 3, the bounds 0, 3, 6 and 10 are labeled; 9 is dropped
        // because it is only one band away from the last.
        return band % step == 0 && (band == 0 || m_bands - band >= step);
    }

    void drawBox(int band, const RECT& rect)
    {
        // The pen has the color of the brush, so no outline separates the boxes.
        m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, ContourBandColor(m_chart, band));
        m_chart.gdi.SelectCachedBrush(m_dc, ContourBandColor(m_chart, band));
        Rectangle(m_dc, rect.left, rect.top, rect.right, rect.bottom);
    }

    void drawText(int x, int y, int band)
    {
        const auto at = static_cast<std::size_t>(band);
        // The last bound has no band of its own and takes the upper text of the band below it.
        const std::string text = !m_chart.szaContourColorBarLabels.IsEmpty()
                                     ? m_chart.szaContourColorBarLabels.GetLabelCopy(band)
                                 : band < m_bands ? m_chart.contourBands[at].szLow
                                                  : m_chart.contourBands[at - 1].szHigh;
        if (m_chart.nTextEffect == 2 || (m_chart.nTextEffect == 1 && m_chart.nActiveLabelBold))
            m_chart.TextOutShadowed(m_dc, x, y, text);
        TextOut(m_dc, x, y, text);
    }

    BaseGrph& m_chart;
    HDC m_dc;
    int m_bands;
};

} // namespace

void BaseGrph::DrawContourLegend()
{
    // Emptied before the checks, so nothing from an earlier drawing remains when this one draws
    // nothing.
    hsLegend.RemoveAll();
    const HDC dc = target(Layer::Legend);
    if (dc == 0 || (m_nLegendRowItems[0][0] < 1 && m_nLegendColumnItems[0] < 1))
        return;
    const GdiStep step(gdi);
    ContourColorBar(*this, dc).draw();
}
