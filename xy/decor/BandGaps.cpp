#include "xy/core/BaseGrph.h"
#include "xy/decor/Decor.h"

#include <algorithm>

void BaseGrph::CalcAxisBands()
{
    m_nAxisBandGaps = 0;
    const auto add = [this](int top, int bottom) {
        const auto gap = static_cast<std::size_t>(m_nAxisBandGaps++);
        m_nBandGapTop[gap] = top;
        m_nBandGapBottom[gap] = bottom;
    };
    // A legend or a table may stand above the data of the first band.
    if (graphedAxisCount() > 0 && m_rcAxisBand[FIRST_POSITION].top > rcGraphArea.top)
        add(rcGraphArea.top, m_rcAxisBand[FIRST_POSITION].top);
    for (int i = 0; i + 1 < graphedAxisCount(); ++i) {
        const AxisPosition above{i};
        const AxisPosition below{i + 1};
        // Axes that share a band have no gap between them.
        if (m_rcAxisBandFull[above].top != m_rcAxisBandFull[below].top)
            add(m_rcAxisBand[above].bottom, m_rcAxisBand[below].top);
    }
}

void drawBrokenLine(const BaseGrph& chart, HDC dc, int x, int y1, int y2)
{
    int top = std::min(y1, y2);
    const int bottom = std::max(y1, y2);
    const auto draw = [&](int from, int to) {
        if (from >= to)
            return;
        MoveTo(dc, x, from);
        LineTo(dc, x, to);
    };
    for (std::size_t gap = 0; gap < static_cast<std::size_t>(chart.m_nAxisBandGaps); ++gap) {
        if (chart.m_nBandGapBottom[gap] <= top)
            continue;
        if (chart.m_nBandGapTop[gap] >= bottom)
            break;
        draw(top, chart.m_nBandGapTop[gap]);
        top = chart.m_nBandGapBottom[gap];
    }
    draw(top, bottom);
}
