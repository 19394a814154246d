#pragma once

#include "platform/numbers.h"
#include "platform/src/Lanes.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace dvp {

constexpr Lanes kNumbers = {0, 1, 2, 3, 4, 5, 6, 7};

/// For places that are known to lie in or around a picture.
inline int ceilNearby(double value)
{
    constexpr int kFar = 1 << 20;
    return kFar - int(kFar - value);
}

/// The pixels around a line, as far as they lie in a picture of that size.
inline RECT AreaAround(PointF from, PointF to, double reach, SIZE size)
{
    return {std::max(ceilNearby(std::min(from.x, to.x) - reach), 0),
        std::max(ceilNearby(std::min(from.y, to.y) - reach), 0),
        std::min(ceilNearby(std::max(from.x, to.x) + reach), size.cx),
        std::min(ceilNearby(std::max(from.y, to.y) + reach), size.cy)};
}

/// How much of each pixel a line covers, its round ends included, for blocks of eight columns. It is up to
/// four pixels wide and lies in or around the picture; places count from pixel centres.
class ThinLine {
public:
    ThinLine(PointF from, PointF to, double reach) : m_from(from), m_reach(Lanes{} + inParts(reach))
    {
        const double dx = to.x - from.x, dy = to.y - from.y;
        m_length = std::sqrt(dx * dx + dy * dy);
        // A dot has any direction.
        if (m_length > 0)
            m_direction = {dx / m_length, dy / m_length};
        m_acrossStep = inParts(m_direction.y);
        m_alongStep = inParts(m_direction.x);
    }

    PointF direction() const { return m_direction; }

    /// Calls row(covered) from the top, for up to 15 rows from this pixel on.
    template <class Row>
    void cover(int x, int y, int rows, Row&& row) const
    {
        // The numbers hold 32 pixels: half for where a block lies, and half for the way within it.
        constexpr double kFar = 16;
        const double aside = x - m_from.x, down = y - m_from.y;
        const double along = aside * m_direction.x + down * m_direction.y;
        Lanes beside = kNumbers * m_acrossStep + inParts(aside * m_direction.y - down * m_direction.x);
        const double toRight = m_direction.x * (kBlock - 1), toBottom = m_direction.y * (rows - 1);
        const double nearest = along + std::min(toRight, 0.0) + std::min(toBottom, 0.0);
        const double farthest = along + std::max(toRight, 0.0) + std::max(toBottom, 0.0);
        if (nearest >= 0 && farthest <= m_length) {
            for (; rows > 0; --rows, beside -= m_alongStep)
                row(within(larger(beside, -beside)));
            return;
        }
        Lanes before = inParts(std::max(-along, -kFar)) - kNumbers * m_alongStep;
        Lanes behind = kNumbers * m_alongStep + inParts(std::max(along - m_length, -kFar));
        for (; rows > 0; --rows) {
            const Lanes beyond = larger(larger(before, behind), Lanes{});
            row(within(hypotenuse(larger(beside, -beside), beyond)));
            beside -= m_alongStep;
            before -= m_acrossStep;
            behind += m_acrossStep;
        }
    }

private:
    static constexpr int kPixel = 1024; ///< parts
    static std::int16_t inParts(double distance) { return std::int16_t(int(distance * kPixel)); }
    static Lanes larger(Lanes a, Lanes b) { return a > b ? a : b; }
    static Lanes smaller(Lanes a, Lanes b) { return a < b ? a : b; }
    /// Up to a twentyfifth too long, but hardly ever too short, by a 200th: more would leave traces around
    /// the ends.
    static Lanes hypotenuse(Lanes a, Lanes b)
    {
        const Lanes high = larger(a, b), low = smaller(a, b);
        return high + larger(low >> 3, (low >> 1) + (low >> 4) - (high >> 3));
    }
    Lanes within(Lanes distance) const
    {
        return smaller(larger(m_reach - distance, Lanes{}) >> 2, Lanes{} + std::int16_t(255));
    }

    PointF m_from;
    PointF m_direction{1, 0};
    double m_length;
    Lanes m_reach;
    std::int16_t m_acrossStep, m_alongStep;
};

/// Where a thin line runs through blocks of eight columns.
class LineRows {
public:
    LineRows(PointF from, PointF direction, double reach) : m_from(from)
    {
        // As good as upright
        constexpr double kLeast = 1e-9;
        const double run = std::abs(direction.x) < kLeast ? kLeast : direction.x;
        m_perColumn = direction.y / run;
        const double halfHeight = reach / std::abs(run), rise = m_perColumn * (kBlock - 1);
        m_above = std::min(rise, 0.0) - halfHeight;
        m_below = std::max(rise, 0.0) + halfHeight;
    }

    struct Rows {
        int first, end;
    };
    /// Those of the area that it touches in the columns from `x` on; may be none.
    Rows at(int x, const RECT& area) const
    {
        const double middle = m_from.y + (x - m_from.x) * m_perColumn;
        const auto inArea = [&](double row) {
            return ceilNearby(std::min(std::max(row, double(area.top)), double(area.bottom)));
        };
        return {inArea(middle + m_above), inArea(middle + m_below)};
    }

private:
    PointF m_from;
    double m_perColumn, m_above, m_below;
};

} // namespace dvp
