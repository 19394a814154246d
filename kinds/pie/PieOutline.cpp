/*
 * Samples the edges of the slices into rows of equal height and keeps the farthest distance from
 * the center for each row and side. The constructor fills the rows through cover and coverLine;
 * after that reach only reads them.
 */
#include "kinds/pie/PieOutline.h"

#include <algorithm>
#include <cmath>

PieOutline::PieOutline(const PieGeometry& pie, const std::vector<PieSlice>& slices, double rowHeight)
    : m_centerX(pie.centerX), m_top(pie.centerY - pie.radiusY - pie.explodeDistance), m_depth(pie.depth)
{
    constexpr double MOST_ROWS = 500;
    const double height = 2 * (pie.radiusY + pie.explodeDistance) + pie.depth;
    // At least one pixel, and high enough for about 500 rows at most, however small the asked
    // height is.
    m_rowHeight = std::max({rowHeight, height / MOST_ROWS, 1.0});
    for (std::vector<double>& side : m_reach)
        side.assign(static_cast<std::size_t>(height / m_rowHeight) + 1, 0);
    // The angle that moves a rim point by no more than one row, so that no row is skipped: rows of
    // 10 on a radius of 100 give 0.1.
    const double most = m_rowHeight / std::max(pie.radiusX, m_rowHeight);
    const bool isWhole = std::ranges::none_of(slices, &PieSlice::isExploded);
    for (const PieSlice& slice : slices) {
        const PieGeometry::Point offset = pie.offsetOf(slice);
        const int steps = ToInt((slice.start - slice.end) / most) + 1;
        for (int i = 0; i <= steps; ++i)
            cover(pie.rim(slice.start + (slice.end - slice.start) * i / steps) + offset);
        if (isWhole)
            continue;
        // Next to a slice that has moved out, the sides can be seen, too.
        for (const double angle : {slice.start, slice.end})
            coverLine(pie.center() + offset, pie.rim(angle) + offset);
    }
}

std::size_t PieOutline::rowAt(double y) const
{
    const double last = static_cast<double>(m_reach[0].size() - 1);
    // Heights outside the pie fall into the first or last row, so the index is valid in any case.
    return static_cast<std::size_t>(std::clamp((y - m_top) / m_rowHeight, 0.0, last));
}

void PieOutline::cover(PieGeometry::Point point)
{
    const double distance = point.x - m_centerX;
    std::vector<double>& side = m_reach[distance > 0];
    // Each point also counts for the rows down to the depth below it, which takes in the wall.
    for (std::size_t row = rowAt(point.y), last = rowAt(point.y + m_depth); row <= last; ++row)
        side[row] = std::max(side[row], std::abs(distance));
}

void PieOutline::coverLine(PieGeometry::Point from, PieGeometry::Point to)
{
    const int steps = ToInt(std::abs(to.y - from.y) / m_rowHeight) + 1;
    for (int i = 0; i <= steps; ++i)
        cover({from.x + (to.x - from.x) * i / steps, from.y + (to.y - from.y) * i / steps});
}

double PieOutline::reach(double top, double bottom, bool right) const
{
    const std::vector<double>& side = m_reach[right];
    // Needed before rowAt, which would otherwise answer with the outermost row for heights beyond
    // the pie.
    if (bottom < m_top || top > m_top + m_rowHeight * static_cast<double>(side.size()))
        return 0;
    const auto first = side.begin() + static_cast<std::ptrdiff_t>(rowAt(top));
    const auto last = side.begin() + static_cast<std::ptrdiff_t>(rowAt(bottom));
    return *std::max_element(first, last + 1);
}
