#include "kinds/pgraph/RimLabels.h"

#include "base/Angles.h"
#include <algorithm>

namespace {

/// Where a text lies beside the point that it belongs to: it moves around that point as the direction turns,
/// and touches it with a corner at the diagonals.
struct Side {
    explicit Side(double degrees)
        : cosine(std::cos(inRadians(degrees))),
          sine(std::sin(inRadians(degrees))),
          right(std::clamp(cosine * std::numbers::sqrt2, -1.0, 1.0)),
          up(std::clamp(sine * std::numbers::sqrt2, -1.0, 1.0))
    {}

    /// Toward the top the circle rises: long names must not reach so far over it. `distance` is that of the
    /// point from the circle.
    double rightBesideCircle(int width, double distance) const
    {
        const double free = distance * sine * sine / std::max(std::abs(cosine), 1e-6);
        const double least = 1 - 2 * free / std::max(width, 1);
        return std::abs(right) < least ? std::copysign(least, cosine) : right;
    }

    double cosine, sine;
    double right, up;
};

/// How far the circle may reach when that much of the text lies beyond it.
double reach(double room, double size, double beyond, double slope)
{
    constexpr double LEVEL = 0.01;
    return std::abs(slope) < LEVEL ? room : (room - size / 2 * (1 + std::abs(beyond))) / std::abs(slope);
}

bool meetsAny(const RECT& box, const std::vector<RECT>& others)
{
    return std::any_of(
        others.begin(), others.end(), [&](const RECT& other) { return IntersectRect(nullptr, other, box); });
}

} // namespace

RimLabels::RimLabels(const BaseGrph& chart, Canvas& canvas, HDC dc, SIZE cell)
    : m_area(chart.rcGraphArea), m_writer(chart, canvas, dc, cell), m_distance(std::max(cell.cy / 5.0, 2.0))
{}

double RimLabels::radiusBeside(const RECT& area, double direction, const std::string& text) const
{
    const SIZE size = m_writer.sizeOf(text);
    const Side side(direction);
    return std::min(reach(area.width() / 2.0, size.cx, side.right, side.cosine),
               reach(area.height() / 2.0, size.cy, side.up, side.sine)) -
           m_distance;
}

double RimLabels::radiusWithin(const RECT& area, const std::vector<RimLabel>& labels) const
{
    const double largest = std::min(area.width(), area.height()) / 2.0;
    double radius = largest;
    for (const RimLabel& label : labels)
        if (label.whole.empty() || radiusBeside(area, label.direction, label.whole) >= largest / 2)
            if (const double left = radiusBeside(area, label.direction, label.text); left >= largest / 2)
                radius = std::min(radius, left);
    return radius;
}

RECT RimLabels::boxOf(const PolarCircle& circle, const RimLabel& label) const
{
    const SIZE size = m_writer.sizeOf(label.text);
    const Side side(label.direction);
    const ExactPlace point = circle.at(label.direction, circle.radius + m_distance);
    const auto leftAt = [&](double right) {
        return ScaleMapping::nearest(point.x + (right - 1) * size.cx / 2);
    };
    const int beside = leftAt(side.rightBesideCircle(size.cx, m_distance));
    const int edge = ToInt(m_distance);
    // Where the plotting area ends they reach over it all the same, higher than the circle there.
    const int left = side.cosine > 0
                         ? std::max(leftAt(side.right), std::min(beside, m_area.right - edge - size.cx))
                         : std::min(leftAt(side.right), std::max(beside, m_area.left + edge));
    int top = ScaleMapping::nearest(point.y - (side.up + 1) * size.cy / 2);
    if (left != beside) {
        const double across = std::clamp<double>(circle.center.x, left, left + size.cx) - circle.center.x;
        const double height =
            std::sqrt(std::max(0.0, circle.radius * circle.radius - across * across)) + m_distance;
        top = side.sine > 0 ? std::min(top, ToInt(circle.center.y - height) - size.cy)
                            : std::max(top, ToInt(circle.center.y + height));
    }
    return {left, top, left + size.cx, top + size.cy};
}

bool RimLabels::hasRoom(const RECT& box) const
{
    return box.left >= m_area.left && box.right <= m_area.right;
}

RECT RimLabels::withGap(const RECT& box) const
{
    // Without one two numbers side by side would read as one.
    const int gap = ToInt(m_distance);
    return {box.left - gap, box.top, box.right + gap, box.bottom};
}

RECT RimLabels::bounds(const PolarCircle& circle, const std::vector<RimLabel>& labels) const
{
    const ExactPlace center = circle.center;
    RECT bounds = {ToInt(center.x - circle.radius), ToInt(center.y - circle.radius),
        ToInt(center.x + circle.radius), ToInt(center.y + circle.radius)};
    for (const RimLabel& label : labels) {
        const RECT box = boxOf(circle, label);
        bounds = {std::min(bounds.left, box.left), std::min(bounds.top, box.top),
            std::max(bounds.right, box.right), std::max(bounds.bottom, box.bottom)};
    }
    return bounds;
}

bool RimLabels::areApart(const PolarCircle& circle, const std::vector<RimLabel>& labels) const
{
    std::vector<RECT> taken;
    for (const RimLabel& label : labels) {
        const RECT box = boxOf(circle, label);
        if (!hasRoom(box))
            continue;
        if (meetsAny(withGap(box), taken))
            return false;
        taken.push_back(box);
    }
    return true;
}

void RimLabels::draw(const PolarCircle& circle, const std::vector<RimLabel>& labels) const
{
    std::vector<RECT> taken;
    for (const RimLabel& label : labels) {
        const RECT box = boxOf(circle, label);
        if (!hasRoom(box) || meetsAny(withGap(box), taken))
            continue;
        taken.push_back(box);
        m_writer.write(label.text, {box.left, box.top});
    }
}
