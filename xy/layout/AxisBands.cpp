/*
 * Stacks the bands of the y axes down the plotting area and shares out each band among legend,
 * tables and data. place() walks the bands from top to bottom; placeBand() cuts legend and tables
 * off a band's rectangle in turn and stores what remains in the layout, once for each axis of the
 * band. The gaps are read back from these rectangles, so they can be found only after the last
 * band has its place.
 */
#include "xy/layout/AxisBands.h"

#include "xy/layout/BandTables.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

void AxisBands::place()
{
    const RECT& area = m_chart.rcGraphArea;
    const int count = m_chart.bandCount();
    const double height = area.height();
    // Each band gives up as much, so that their sum is one gap for each separation.
    double givenUp = 0;
    // With two bands of 200 and gaps of 20, each band gives up 10: the first ends at 190, the
    // second starts at 210 and still ends at 400. Gaps may take half the height at most.
    if (m_chart.nAxesSeparated == 1 && count > 1) {
        const double gaps = m_chart.nAxisGapPercent / 100.0 * m_chart.nTextHeight * (count - 1);
        givenUp = std::clamp(gaps, 0.0, height / 2) / count;
    }
    int used = 0;
    for (int band = 0; band < count; ++band) {
        const int share = ToInt(std::clamp(m_chart.faActiveAxisHeights.GetAtSafe(band), 0.0f, 1.0f) * height);
        const double shift = count > 1 ? givenUp * band / (count - 1) : 0;
        const int top = ToInt(area.top + used + shift);
        placeBand(band, {area.left, top, area.right, ToInt(top + share - givenUp)});
        used += share;
    }
    findGaps();
}

void AxisBands::placeBand(int band, RECT rect)
{
    const int anchor =
        m_chart.m_naBands.IsEmpty() ? m_chart.m_naGraphedAxes.GetAtSafe(band) : m_chart.m_naBands[band];
    BandTables tables(m_chart, m_tables);
    const bool isLast = band == m_chart.bandCount() - 1;
    const int axesAbove = band == 0 ? roomAbove(m_chart) : 0;
    // With a data table the labels head its columns, and other tables stand above them.
    const int axesBelow =
        isLast && m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly ? roomBelow(m_chart) : 0;
    if (drawnLegendStyle(m_chart) == LegendStyle::AboveBands)
        makeRoomForLegend(band, rect, axesAbove);
    // The frame is kept before a legend in the band and the inner tables come off, so that
    // findGaps() can tell the two rectangles apart.
    const RECT frame = tables.placeOutside(anchor, rect, axesAbove, axesBelow);
    rect = frame;
    if (drawnLegendStyle(m_chart) == LegendStyle::InBands)
        makeRoomForLegend(band, rect, 0);
    rect = tables.placeInside(anchor, rect);

    for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
        const AxisPosition position{k};
        if (m_chart.bandOf(m_chart.numberAt(position)) != band)
            continue;
        m_layout.m_rcAxisBandFull[position] = frame;
        m_layout.m_rcAxisBand[position] = rect;
        m_layout.m_nYAxisPixels[position] = rect.height();
    }
}

void AxisBands::makeRoomForLegend(int band, RECT& rect, int axesAbove)
{
    const auto b = static_cast<std::size_t>(band);
    rect.top += m_legendHeights[b];
    // The band's top moves by the legend height alone. The legend itself lies higher by axesAbove,
    // beyond the labels of the x axis at the top.
    m_layout.m_nBandLegendBottom[b] = rect.top - axesAbove;
}

void AxisBands::findGaps()
{
    m_layout.m_nAxisBandGaps = 0;
    const auto add = [this](int top, int bottom) {
        const auto gap = static_cast<std::size_t>(m_layout.m_nAxisBandGaps++);
        m_layout.m_nBandGapTop[gap] = top;
        m_layout.m_nBandGapBottom[gap] = bottom;
    };
    // A legend or a table may stand above the data of the first band.
    const int top = m_layout.m_rcAxisBandFull[FIRST_POSITION].top;
    if (m_chart.graphedAxisCount() > 0 && m_layout.m_rcAxisBand[FIRST_POSITION].top > top)
        add(top, m_layout.m_rcAxisBand[FIRST_POSITION].top);
    for (int i = 0; i + 1 < m_chart.graphedAxisCount(); ++i) {
        const AxisPosition above{i};
        const AxisPosition below{i + 1};
        // Axes that share a band have no gap between them.
        if (m_layout.m_rcAxisBandFull[above].top != m_layout.m_rcAxisBandFull[below].top)
            add(m_layout.m_rcAxisBand[above].bottom, m_layout.m_rcAxisBand[below].top);
    }
}
