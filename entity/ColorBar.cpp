/*
 * Draws the legend of a contour chart as a bar of colored boxes with the bounds of the bands at
 * their edges. makeRoomForColorBar comes first: it measures the labels and enters one column or
 * one row into the legend layout. drawColorBar later reads these figures from the chart and draws
 * upward if there is a column, across otherwise. Both directions share the same arithmetic for
 * edges and for leaving out labels that would overlap.
 */
#include "entity/ColorBar.h"

#include "base/Scope.h"
#include "entity/RBaseEnt.h"

#include <algorithm>

namespace {

int widestText(const RBaseEnt& chart, const LegendLayout& legend)
{
    // The font has to be selected while measuring, at the height of the layout being tried, which
    // may differ from the chart's.
    const Selected font(chart.ruler.dc(), chart.LabelFontOf(legend.nLegendTextHeight));
    const auto widthOf = [&](const std::string& text) { return chart.ruler.widthOf(text); };
    int widest = 0;
    for (int i = 0; i < chart.szaContourColorBarLabels.GetSize(); ++i)
        widest = std::max(widest, widthOf(chart.szaContourColorBarLabels.GetLabelCopy(i)));
    // Bounds count only when the chart has no labels of its own, as in drawText.
    if (chart.szaContourColorBarLabels.IsEmpty())
        for (const ContourBand& band : legend.contourBands)
            widest = std::max({widest, widthOf(band.szLow), widthOf(band.szHigh)});
    return widest;
}

/// Boxes that fill the length of the plotting area, with the bounds of the bands at their edges.
class ColorBar {
public:
    ColorBar(const RBaseEnt& chart, HDC dc, POINT start, Canvas& canvas)
        : m_chart(chart),
          m_dc(dc),
          m_start(start),
          m_canvas(canvas),
          m_count(static_cast<int>(chart.contourBands.size())),
          m_font(dc, chart.LabelFontOf(chart.nLegendTextHeight))
    {
        SetBkColor(dc, chart.dwCurDeskBackColor);
        SetBkMode(dc, TRANSPARENT);
        canvas.SetTextColorTracked(dc, chart.dwCurDeskForeColor);
    }

    void drawAcross() const;
    void drawUpward() const;

private:
    int spread(int length, int band) const;
    int labelStep(int textSize, int length) const;
    bool isLabeled(int band, int step) const;
    void drawBox(int band, const RECT& rect) const;
    void drawText(int x, int y, int band) const;

    const RBaseEnt& m_chart;
    HDC m_dc;
    POINT m_start;
    Canvas& m_canvas;
    int m_count;
    Selected m_font;
};

void ColorBar::drawAcross() const
{
    const bool above = m_chart.nLegendLocation == LegendSide::Top;
    const int height = m_chart.nLegendTextHeight;
    const RECT& area = m_chart.rcGraphArea;
    // At the top the bar grows upward from the start: with y at 40 and a height of 10, the boxes
    // span 30 to 40 and the labels begin at 20.
    const int top = m_start.y - (above ? height : 0);
    const auto edge = [&](int band) { return area.left + spread(area.width(), band); };
    for (int band = 0; band < m_count; ++band)
        drawBox(band, {edge(band), top, edge(band + 1), top + height});

    SetTextAlign(m_dc, TA_CENTER | TA_TOP);
    const int textTop = above ? top - height : top + height;
    const int half = m_chart.m_nLegendEntryWidth / 2;
    // Keeps centered labels within the canvas. The inner max covers a canvas narrower than a
    // label, where the upper limit would fall below the lower one, which std::clamp does not
    // allow.
    const auto place = [&](int band) {
        return std::clamp(edge(band), half, std::max(m_chart.nCanvasWidth - half, half));
    };
    // Those at the ends may have moved inward, toward their neighbors.
    int step = labelStep(m_chart.m_nLegendEntryWidth, area.width());
    const int least = m_chart.m_nLegendEntryWidth - m_chart.nLegendTextWidth / 2;
    // Compares the first and last gaps after the clamping and widens the step until both hold a
    // label. It ends at m_count at the latest.
    while (step < m_count && std::min(place(step) - place(0), place(m_count) - place(m_count - step)) < least)
        ++step;
    for (int band = 0; band <= m_count; ++band)
        if (isLabeled(band, step))
            drawText(place(band), textTop, band);
}

void ColorBar::drawUpward() const
{
    const bool atLeft = m_chart.nLegendLocation == LegendSide::Left;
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
    // Multiplying before dividing spreads the remainder: a length of 100 with 3 bands has edges at
    // 0, 33, 66 and 100, without gaps. The wide type prevents an overflow.
    return static_cast<int>(std::int64_t{length} * band / m_count);
}

int ColorBar::labelStep(int textSize, int length) const
{
    const std::int64_t needed = std::int64_t{m_count} * textSize;
    // Ten labels of 20 need 200; on a length of 90 that gives 200 / 90 + 1 = 3, so every third
    // bound is a candidate.
    return length < 1 || needed <= length ? 1 : static_cast<int>(needed / length) + 1;
}

/// The uppermost bound always stands, and what would come too close to it does not.
bool ColorBar::isLabeled(int band, int step) const
{
    // The chart's own labels go with the starts of the boxes, so the far end gets none; computed
    // bounds also need the last upper one.
    if (band == m_count)
        return m_chart.szaContourColorBarLabels.IsEmpty();
    // With 10 bands and a step of 3, the bounds 0, 3 and 6 stand; 9 is left out because it is only
    // one box from the end.
    return band % step == 0 && (band == 0 || m_count - band >= step);
}

void ColorBar::drawBox(int band, const RECT& rect) const
{
    const COLORREF color = m_chart.contourBands[static_cast<std::size_t>(band)].crBand;
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), color);
    m_canvas.gdi.SelectCachedBrush(m_dc, color);
    Rectangle(m_dc, rect.left, rect.top, rect.right, rect.bottom);
}

void ColorBar::drawText(int x, int y, int band) const
{
    // The far end has no band of its own, so its text is the upper bound of the band before it.
    const auto at = static_cast<std::size_t>(band);
    const std::string text = !m_chart.szaContourColorBarLabels.IsEmpty()
                                 ? m_chart.szaContourColorBarLabels.GetLabelCopy(band)
                             : band < m_count ? m_chart.contourBands[at].szLow
                                              : m_chart.contourBands[at - 1].szHigh;
    if (areLabelsShadowed(m_chart))
        m_canvas.TextOutShadowed(m_dc, x, y, text);
    TextOut(m_dc, x, y, text);
}

} // namespace

void makeRoomForColorBar(const RBaseEnt& chart, LegendLayout& legend)
{
    const int count = static_cast<int>(legend.contourBands.size());
    if (count == 0)
        return;
    legend.m_nLegendEntryWidth = widestText(chart, legend) + legend.nLegendTextWidth;
    if (chart.nLegendLocation == LegendSide::Left || chart.nLegendLocation == LegendSide::Right) {
        legend.m_nLegendColumnItems[0] = count;
        legend.m_nLegendColumns = 1;
        // Three and a half characters beside the labels: with a width of 8 that is 28, of which
        // the box takes 20.
        legend.m_nLegendWidth = legend.m_nLegendEntryWidth + 7 * legend.nLegendTextWidth / 2;
    } else {
        legend.m_nLegendRowItems[0][0] = count;
        legend.m_nLegendRows[0] = 1;
        // One text height for the boxes and one for the labels.
        legend.m_nLegendHeight[0] = 2 * legend.nLegendTextHeight;
    }
}

void drawColorBar(const RBaseEnt& chart, POINT start, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Legend);
    // Leaving on an empty list also keeps spread from dividing by zero.
    if (dc == 0 || chart.contourBands.empty() || (chart.m_nLegendRows[0] < 1 && chart.m_nLegendColumns < 1))
        return;
    const GdiStep step(canvas.gdi);
    const ColorBar bar(chart, dc, start, canvas);
    if (chart.m_nLegendColumns > 0)
        bar.drawUpward();
    else
        bar.drawAcross();
}
