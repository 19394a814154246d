#pragma once

#include "platform/src/Device.h"
#include "platform/src/FrontPixels.h"
#include "platform/src/Stamp.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <span>
#include <utility>
#include <vector>

namespace dvp {

bool CutLine(const RECT& box, double margin, PointF& from, PointF& to);
/// Cuts the line to what may touch the box grown by `margin`; false when nothing does.
inline bool ClipLine(const RECT& box, double margin, PointF& from, PointF& to)
{
    const auto isInside = [&](const PointF& p) {
        return p.x >= box.left - margin && p.x <= box.right + margin && p.y >= box.top - margin &&
               p.y <= box.bottom + margin;
    };
    if (isInside(from) && isInside(to))
        return true;
    // Copies, so that the places of all other lines stay in registers
    PointF start = from, end = to;
    const bool touches = CutLine(box, margin, start, end);
    from = start;
    to = end;
    return touches;
}

/// How much of each pixel one shape covers, from 0 to 255. Parts that overlap count once: a line's joints are
/// no darker than the line, and what inverts inverts once. Empty between two shapes.
class Coverage {
public:
    /// Nothing outside the limits will be covered.
    void begin(const RECT& limits);
    /// The pixels that shapes lie behind: what these hide is left out. Null for none.
    FrontPixels* front() const { return m_front; }
    void setFront(FrontPixels* front) { m_front = front; }

    /// Whole pixels.
    void box(int left, int top, int right, int bottom);
    /// Smooth: all within `radius` of the line between the points.
    void capsule(PointF from, PointF to, double radius);
    /// A smooth line, its ends counted from pixel centres. Those of even width run between pixels, so that
    /// level and slanted ones meet.
    void line(PointF from, PointF to, int width)
    {
        const double middle = width & 1 ? 0.5 : 0;
        capsule({from.x + middle, from.y + middle}, {to.x + middle, to.y + middle}, width / 2.0);
    }
    void polyline(std::span<const PointF> points, int width)
    {
        for (std::size_t i = 0; i + 1 < points.size(); ++i)
            line(points[i], points[i + 1], width);
    }
    /// A small shape that stands for itself at each place: where the smooth edges of several meet, they cover
    /// more. A unit of the places is so many pixels wide.
    void stamp(const Stamp& shape, std::span<const POINT> places, POINT origin, int unit);
    /// One pixel for each step along the longer side, without smoothing and without the last.
    void steps(POINT from, POINT to);

    /// Calls row(y, left, values) for each stretch with something in it, from the top, and empties the mask.
    template <class Row>
    void take(Row&& row)
    {
        for (int y = m_top; y < m_bottom; ++y) {
            std::uint64_t& parts = m_parts[std::size_t(y)];
            while (parts != 0) {
                const int first = std::countr_zero(parts), count = std::countr_one(parts >> first);
                const int left = first << m_partShift,
                          right = std::min((first + count) << m_partShift, m_width);
                const std::span values(line(y) + left, std::size_t(right - left));
                row(y + m_limits.top, left + m_limits.left, std::span<const std::uint8_t>(values));
                // What was reckoned beyond the last pixel would show with other limits.
                std::fill(line(y) + left, line(y) + (right < m_width ? std::size_t(right) : m_stride),
                    std::uint8_t(0));
                parts &= ~partsOf(first, first + count - 1);
            }
        }
        m_top = m_height;
        m_bottom = 0;
        m_lastRadius = 0;
    }

private:
    void stamp(const Stamp& shape, POINT corner);
    void fill(const SolidPixels& solid);
    void thin(PointF from, PointF to, double reach);
    void disc(PointF middle, double reach);
    void strip(PointF from, PointF to, double reach);
    static std::uint64_t partsOf(int first, int last)
    {
        return ~std::uint64_t(0) >> (63 - last) & ~std::uint64_t(0) << first;
    }
    /// Of pixels within the mask
    bool isHidden(int left, int top, int right, int bottom) const
    {
        return m_front && m_front->hide({left, top, right, bottom});
    }
    std::uint8_t* line(int y) { return m_values.data() + std::size_t(y) * m_stride; }
    void extend(int y, int left, int right)
    {
        m_parts[std::size_t(y)] |= partsOf(left >> m_partShift, (right - 1) >> m_partShift);
    }
    void extendRows(int top, int bottom)
    {
        m_top = std::min(m_top, top);
        m_bottom = std::max(m_bottom, bottom);
    }

    FrontPixels* m_front = nullptr;
    RECT m_limits;
    int m_width = 0, m_height = 0;
    std::size_t m_stride = 0;
    int m_top = 0, m_bottom = 0; ///< rows that may hold something
    /// Where the last line ended, whose round end also serves the next one.
    PointF m_lastEnd;
    double m_lastRadius = 0;
    std::vector<std::uint8_t> m_values;
    /// One bit for each 64th of a row, rounded up to a power of 2, that may hold something.
    std::vector<std::uint64_t> m_parts;
    int m_partShift = 0;
};

/// Finds the pixels whose centres lie inside a polygon. Polygons that share an edge share no pixel and leave
/// none out, whichever way round they are drawn.
class PolygonFill {
public:
    /// Coordinates count from pixel centres. Calls span(y, left, right) from the top down.
    template <class Span>
    void fill(std::span<const PointF> points, bool winding, const RECT& limits, Span&& span)
    {
        const int count = int(points.size());
        fill(points, {&count, 1}, winding, limits, span);
    }
    /// Several outlines, with so many corners each.
    template <class Span>
    void fill(std::span<const PointF> points, std::span<const int> counts, bool winding, const RECT& limits,
        Span&& span)
    {
        begin(limits);
        for (const int count : counts) {
            collect(points.first(std::size_t(count)), winding, limits);
            points = points.subspan(std::size_t(count));
        }
        for (int y = m_top; y < m_bottom; ++y) {
            const auto [first, last] = cross(y, limits);
            int depth = 0, from = 0;
            for (std::size_t part = first; part <= last; ++part)
                for (std::uint64_t marks = std::exchange(m_marks[part], 0); marks != 0; marks &= marks - 1) {
                    const std::size_t at = part * 64 + std::size_t(std::countr_zero(marks));
                    const int before = depth;
                    depth += std::exchange(m_turns[at], 0);
                    const bool wasInside = winding ? before != 0 : before & 1;
                    const bool isInside = winding ? depth != 0 : depth & 1;
                    const int x = limits.left + int(at);
                    if (!wasInside && isInside)
                        from = x;
                    else if (wasInside && !isInside)
                        span(y, from, x);
                }
        }
    }

private:
    struct Edge {
        double x, y, slope;
        int bottom; ///< first row below it
        int direction;
        int next; ///< of those that cross the same row
    };
    void begin(const RECT& limits);
    void collect(std::span<const PointF> points, bool winding, const RECT& limits);
    std::pair<std::size_t, std::size_t> cross(int y, const RECT& limits);

    int m_top = 0, m_bottom = 0;
    std::vector<Edge> m_edges;
    std::vector<int> m_first; ///< edge of each row, -1 for none
    // Where edges cross the row: a bit for each pixel that is the first right of one, and how often they turn
    // in or out there. Empty between two rows.
    std::vector<std::uint64_t> m_marks;
    std::vector<int> m_turns;
};

} // namespace dvp
