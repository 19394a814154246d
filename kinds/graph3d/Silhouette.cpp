/*
 * Keeps the highest and lowest y that added lines reach in each pixel column, and tells whether a
 * rectangle touches that span. Lines and outlines are split into segments, and each segment widens
 * the columns it crosses. Since everything between the two extremes counts as covered, an area
 * needs only its edges.
 */
#include "kinds/graph3d/Silhouette.h"

#include <algorithm>
#include <utility>

Silhouette::Silhouette(int width) : m_columns(static_cast<std::size_t>(std::max(width, 0)) + 1) {}

void Silhouette::addLine(std::span<const POINT> line)
{
    // The last point is paired with itself, so that a line of one point still marks its column.
    for (std::size_t i = 0; i < line.size(); ++i)
        add(line[i], line[std::min(i + 1, line.size() - 1)]);
}

void Silhouette::addArea(std::span<const POINT> outline)
{
    for (std::size_t i = 0; i < outline.size(); ++i)
        add(outline[i], outline[(i + 1) % outline.size()]);
}

void Silhouette::add(POINT from, POINT to)
{
    if (from.x > to.x)
        std::swap(from, to);
    const int last = std::min(to.x, static_cast<int>(m_columns.size()) - 1);
    const double slope = from.x < to.x ? static_cast<double>(to.y - from.y) / (to.x - from.x) : 0;
    for (int x = std::max(from.x, 0); x <= last; ++x) {
        Column& column = m_columns[static_cast<std::size_t>(x)];
        // An upright line covers all of its column.
        const double y = from.y + slope * (x - from.x);
        const double end = from.x < to.x ? y : to.y;
        column.top = std::min({column.top, y, end});
        column.bottom = std::max({column.bottom, y, end});
    }
}

bool Silhouette::meets(const RECT& box) const
{
    // Lines have a width.
    const int last = std::min(box.right + 1, static_cast<int>(m_columns.size()) - 1);
    for (int x = std::max(box.left - 1, 0); x <= last; ++x) {
        // A column without lines has its top far below its bottom and so meets no box.
        const Column& column = m_columns[static_cast<std::size_t>(x)];
        if (column.top <= box.bottom + 1 && column.bottom >= box.top - 1)
            return true;
    }
    return false;
}
