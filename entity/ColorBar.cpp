#include "entity/ColorBar.h"

#include "base/Scope.h"

#include <algorithm>

ColorBar::ColorBar(const RBaseEnt& chart, std::vector<ColorBarBand> bands)
    : m_chart(chart), m_bands(std::move(bands)), m_count(static_cast<int>(m_bands.size()))
{}

int ColorBar::widestText() const
{
    const Selected font(
        m_chart.ruler.dc(), m_chart.CreateLabelFont(m_chart.nLegendTextHeight, m_chart.nLegendTextWidth));
    const auto widthOf = [&](const std::string& text) { return m_chart.ruler.widthOf(text); };
    int widest = 0;
    for (int i = 0; i < m_chart.szaContourColorBarLabels.GetSize(); ++i)
        widest = std::max(widest, widthOf(m_chart.szaContourColorBarLabels.GetLabelCopy(i)));
    if (m_chart.szaContourColorBarLabels.IsEmpty())
        for (const ColorBarBand& band : m_bands)
            widest = std::max({widest, widthOf(band.low), widthOf(band.high)});
    return widest;
}

void ColorBar::makeRoom(LegendLayout& layout) const
{
    if (m_count == 0)
        return;
    layout.m_nLegendEntryWidth = widestText() + m_chart.nLegendTextWidth;
    if (m_chart.nLegendLocation == 2 || m_chart.nLegendLocation == 3) {
        layout.m_nLegendColumnItems[0] = m_count;
        layout.m_nLegendColumns = 1;
        layout.m_nLegendWidth = layout.m_nLegendEntryWidth + 7 * m_chart.nLegendTextWidth / 2;
    } else {
        layout.m_nLegendRowItems[0][0] = m_count;
        layout.m_nLegendRows[0] = 1;
        layout.m_nLegendHeight[0] = 2 * m_chart.nLegendTextHeight;
    }
}

void ColorBar::draw(HDC dc, POINT start, Canvas& canvas)
{
    if (m_count == 0)
        return;
    m_canvas = &canvas;
    m_dc = dc;
    m_start = start;
    SetBkColor(m_dc, m_chart.dwCurDeskBackColor);
    SetBkMode(m_dc, TRANSPARENT);
    m_canvas->SetTextColorTracked(m_dc, m_chart.dwCurDeskForeColor);
    const Selected font(m_dc, m_chart.CreateLabelFont(m_chart.nLegendTextHeight, m_chart.nLegendTextWidth));
    if (m_chart.m_nLegendColumns > 0)
        drawUpward();
    else
        drawAcross();
}

void ColorBar::drawAcross()
{
    const bool above = m_chart.nLegendLocation == 0;
    const int height = m_chart.nLegendTextHeight;
    const RECT& area = m_chart.rcGraphArea;
    const int top = m_start.y - (above ? height : 0);
    const auto edge = [&](int band) { return area.left + spread(area.width(), band); };
    for (int band = 0; band < m_count; ++band)
        drawBox(band, {edge(band), top, edge(band + 1), top + height});

    SetTextAlign(m_dc, TA_CENTER | TA_TOP);
    const int textTop = above ? top - height : top + height;
    const int step = labelStep(m_chart.m_nLegendEntryWidth, area.width());
    const int half = m_chart.m_nLegendEntryWidth / 2;
    for (int band = 0; band <= m_count; ++band)
        if (isLabeled(band, step))
            drawText(
                std::clamp(edge(band), half, std::max(m_chart.nCanvasWidth - half, half)), textTop, band);
}

void ColorBar::drawUpward()
{
    const bool atLeft = m_chart.nLegendLocation == 2;
    const int height = m_chart.nLegendTextHeight;
    const int width = m_chart.nLegendTextWidth;
    const RECT& area = m_chart.rcGraphArea;
    const int length = area.height() - 2 * height;
    const int boxWidth = ToInt(2.5 * width);
    const int left = m_start.x + (atLeft ? m_chart.m_nLegendEntryWidth : width);
    const auto edge = [&](int band) { return area.bottom - height - spread(length, band); };
    for (int band = 0; band < m_count; ++band)
        drawBox(band, {left, edge(band + 1), left + boxWidth, edge(band)});

    SetTextAlign(m_dc, (atLeft ? TA_RIGHT : TA_LEFT) | TA_TOP);
    const int x = atLeft ? left - width / 2 : left + boxWidth + width / 2;
    const int step = labelStep(height, length);
    for (int band = 0; band <= m_count; ++band)
        if (isLabeled(band, step))
            drawText(x, edge(band) - height / 2, band);
}

/// The boxes fill the length whatever their number.
int ColorBar::spread(int length, int band) const
{
    return static_cast<int>(std::int64_t{length} * band / m_count);
}

int ColorBar::labelStep(int textSize, int length) const
{
    const std::int64_t needed = std::int64_t{m_count} * textSize;
    return length < 1 || needed <= length ? 1 : static_cast<int>(needed / length) + 1;
}

/// The uppermost bound always stands, and what would come too close to it does not.
bool ColorBar::isLabeled(int band, int step) const
{
    if (band == m_count)
        return m_chart.szaContourColorBarLabels.IsEmpty();
    return band % step == 0 && (band == 0 || m_count - band >= step);
}

void ColorBar::drawBox(int band, const RECT& rect)
{
    m_canvas->gdi.SelectCachedPen(m_dc, PS_SOLID, 1, m_bands[static_cast<std::size_t>(band)].color);
    m_canvas->gdi.SelectCachedBrush(m_dc, m_bands[static_cast<std::size_t>(band)].color);
    Rectangle(m_dc, rect.left, rect.top, rect.right, rect.bottom);
}

void ColorBar::drawText(int x, int y, int band)
{
    const auto at = static_cast<std::size_t>(band);
    const std::string text = !m_chart.szaContourColorBarLabels.IsEmpty()
                                 ? m_chart.szaContourColorBarLabels.GetLabelCopy(band)
                             : band < m_count ? m_bands[at].low
                                              : m_bands[at - 1].high;
    if (m_chart.nTextEffect == 2 || (m_chart.nTextEffect == 1 && m_chart.nActiveLabelBold))
        m_canvas->TextOutShadowed(m_dc, x, y, text);
    TextOut(m_dc, x, y, text);
}
