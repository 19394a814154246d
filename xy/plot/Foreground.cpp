#include "xy/plot/Foreground.h"

#include <algorithm>
#include <array>
#include <cstddef>

Foreground::Foreground(const BaseGrph& chart)
    : m_horizontal(chart.bHorizontalBars != 0),
      m_covered(
          static_cast<std::size_t>(std::max(m_horizontal ? chart.nCanvasHeight : chart.nCanvasWidth, 0)))
{}

bool Foreground::leavesInSight(const RECT& rect)
{
    const auto [left, right, from, to] = m_horizontal
                                             ? std::array{rect.top, rect.bottom, rect.left, rect.right}
                                             : std::array{rect.left, rect.right, rect.top, rect.bottom};
    const int end = std::min(right, static_cast<int>(m_covered.size()));
    bool isSeen = false;
    for (int line = std::max(left, 0); line < end; ++line) {
        Span& covered = m_covered[static_cast<std::size_t>(line)];
        if (from >= covered.from && to <= covered.to)
            continue;
        isSeen = true;
        if (from <= covered.to && to >= covered.from)
            covered = {std::min(from, covered.from), std::max(to, covered.to)};
        else if (to - from > covered.to - covered.from)
            covered = {from, to};
    }
    return isSeen;
}
