#include "entity/RBaseEnt.h"

#include <algorithm>

namespace {

/// Half the bar in strips of one color each: wide bars take wider strips, so that none needs more than about
/// a hundred.
int stripWidth(int half)
{
    if (half <= 100)
        return 1;
    return std::min((half - 1) / 100 * 2, 26);
}

/// From the dark edge to the light middle.
COLORREF shade(COLORREF color, int step, int steps)
{
    const auto channel = [=](int value) {
        const int dark = ToInt(value * 0.55);
        return dark + (225 - dark) * step / steps;
    };
    return RGB(channel(GetRValue(color)), channel(GetGValue(color)), channel(GetBValue(color)));
}

} // namespace

bool Canvas::Draw3DBar(HDC dc, const RECT& rect, COLORREF color) const
{
    const int span = m_chart.bHorizontalBars ? rect.height() : rect.width();
    if (span < 1 || span > m_chart.nCanvasWidth)
        return false;
    const int half = span / 2;
    const int strip = stripWidth(half);
    const int steps = half / strip;
    if (m_chart.nMinShadedBarWidth == 0 || m_chart.nMinShadedBarWidth > span || steps == 0) {
        Rectangle(dc, rect.left, rect.top, rect.right, rect.bottom);
        return false;
    }

    // The strip from `first` to `end`, counted from the bar's left or upper edge.
    const auto fill = [&](int first, int end, HBRUSH brush) {
        FillRect(dc,
            m_chart.bHorizontalBars ? RECT{rect.left, rect.top + first, rect.right, rect.top + end}
                                    : RECT{rect.left + first, rect.top, rect.left + end, rect.bottom},
            brush);
    };
    for (int step = 0; step <= steps; ++step) {
        const HBRUSH brush = CreateSolidBrush(shade(color, step, steps));
        const int first = step * strip;
        if (step == steps) {
            fill(first, span - first, brush);
        } else {
            fill(first, first + strip, brush);
            fill(span - first - strip, span - first, brush);
        }
        DeleteObject(brush);
    }
    return true;
}
