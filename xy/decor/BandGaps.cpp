/*
 * Draws an upright line piece by piece, moving its upper end below each band gap it meets.
 */
#include "xy/core/BaseGrph.h"
#include "xy/decor/Decor.h"

#include <algorithm>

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
    // Relies on gaps sorted from top to bottom, since the first one at or below the end stops the
    // loop.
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
