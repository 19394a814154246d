/*
 * Keeps one covered stretch for each canvas line across the x axis. Rectangles come in from the
 * last drawn to the first: partInSight() returns what is still seen of one and adds it to the
 * cover, while covers() only asks.
 */
#include "xy/plot/Foreground.h"

#include <algorithm>

Foreground::Foreground(const BaseGrph& chart)
    : m_horizontal(chart.bHorizontalBars != 0),
      m_covered(
          static_cast<std::size_t>(std::max(m_horizontal ? chart.nCanvasHeight : chart.nCanvasWidth, 0)))
{}

Foreground::Lines Foreground::linesOf(const RECT& rect) const
{
    const auto line = [this](int place) {
        return std::min(static_cast<std::size_t>(std::max(place, 0)), m_covered.size());
    };
    return m_horizontal ? Lines{line(rect.top), line(rect.bottom), {rect.left, rect.right}}
                        : Lines{line(rect.left), line(rect.right), {rect.top, rect.bottom}};
}

RECT Foreground::partInSight(const RECT& rect)
{
    const auto [first, end, taken] = linesOf(rect);
    // Starts inside out, so the first visible line sets both ends.
    Span seen{taken.to, taken.from};
    bool isSeen = false;
    for (std::size_t line = first; line < end; ++line) {
        Span& covered = m_covered[line];
        if (covered.holds(taken))
            continue;
        isSeen = true;
        const bool meet = taken.from <= covered.to && taken.to >= covered.from;
        // With 10 to 50 covered, 30 to 80 leaves 50 to 80 in sight, and 10 to 80 is covered
        // afterwards.
        seen.from = std::min(seen.from, meet && covered.from <= taken.from ? covered.to : taken.from);
        seen.to = std::max(seen.to, meet && covered.to >= taken.to ? covered.from : taken.to);
        // Two separate pieces can't both be kept. The longer one stays, so too little may count as
        // covered, never too much.
        if (meet)
            covered = {std::min(taken.from, covered.from), std::max(taken.to, covered.to)};
        else if (taken.to - taken.from > covered.to - covered.from)
            covered = taken;
    }
    if (!isSeen)
        return {};
    return m_horizontal ? RECT{seen.from, rect.top, seen.to, rect.bottom}
                        : RECT{rect.left, seen.from, rect.right, seen.to};
}

bool Foreground::covers(const RECT& rect) const
{
    const auto [first, end, taken] = linesOf(rect);
    for (std::size_t line = first; line < end; ++line)
        if (!m_covered[line].holds(taken))
            return false;
    return true;
}
