#include "xy/layout/AxisBands.h"

#include "xy/layout/BandTables.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

void AxisBands::place()
{
    const RECT& area = m_chart.rcGraphArea;
    const int count = m_chart.bandCount();
    const double height = area.height();
    // Each band gives up as much, so that their sum is one gap for each separation.
    double givenUp = 0;
    if (m_chart.nAxesSeparated == 1 && count > 1) {
        const double gaps = m_chart.nAxisGapPercent / 100.0 * m_chart.nTextHeight * (count - 1);
        givenUp = std::clamp(gaps, 0.0, height / 2) / count;
    }
    int used = 0;
    for (int band = 0; band < count; ++band) {
        const int share = ToInt(m_chart.faActiveAxisHeights.GetAtSafe(band) * height);
        const double shift = count > 1 ? givenUp * band / (count - 1) : 0;
        const int top = ToInt(area.top + used + shift);
        placeBand(band, {area.left, top, area.right, ToInt(top + share - givenUp)});
        used += share;
    }
}

void AxisBands::placeBand(int band, RECT rect)
{
    const int anchor =
        m_chart.m_naBands.IsEmpty() ? m_chart.m_naGraphedAxes.GetAtSafe(band) : m_chart.m_naBands[band];
    BandTables tables(m_chart, m_tables);
    if (m_chart.nLegendStyle == 3)
        makeRoomForLegend(band, rect);
    const bool isLast = band == m_chart.bandCount() - 1;
    const RECT frame = tables.placeOutside(
        anchor, rect, band == 0 ? RoomAbove(m_chart) : 0, isLast ? RoomBelow(m_chart) : 0);
    rect = frame;
    if (m_chart.nLegendStyle == 2)
        makeRoomForLegend(band, rect);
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

void AxisBands::makeRoomForLegend(int band, RECT& rect)
{
    const auto b = static_cast<std::size_t>(band);
    rect.top += m_legendHeights[b];
    m_layout.m_nBandLegendBottom[b] = rect.top;
}
