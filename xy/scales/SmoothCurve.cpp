#include "xy/scales/SmoothCurve.h"

#include <algorithm>
#include <cstddef>

namespace {

/// So many points make up a spline; the curve takes only the middle of each.
constexpr std::size_t WINDOW = 6;
constexpr std::size_t BEFORE = 2;

/// How strongly the spline through the points bends at each of them: its second derivatives. It runs out
/// straight at both ends.
std::array<double, WINDOW> bendsOf(std::span<const DataPlace> points)
{
    // Equations for the points between the ends; each was rid of the bend before it.
    std::array<double, WINDOW> diagonal{};
    std::array<double, WINDOW> right{};
    const auto width = [&](std::size_t i) { return points[i + 1].x - points[i].x; };
    const auto slope = [&](std::size_t i) { return (points[i + 1].y - points[i].y) / width(i); };
    for (std::size_t i = 1; i + 1 < points.size(); ++i) {
        diagonal[i] = 2 * (width(i - 1) + width(i));
        right[i] = 6 * (slope(i) - slope(i - 1));
        if (i > 1) {
            const double factor = width(i - 1) / diagonal[i - 1];
            diagonal[i] -= factor * width(i - 1);
            right[i] -= factor * right[i - 1];
        }
    }
    std::array<double, WINDOW> bends{};
    for (std::size_t i = points.size() - 2; i > 0; --i)
        bends[i] = (right[i] - width(i) * bends[i + 1]) / diagonal[i];
    return bends;
}

} // namespace

SmoothCurve::SmoothCurve(std::vector<DataPlace> points) : m_points(std::move(points))
{
    if (!std::ranges::is_sorted(m_points, {}, &DataPlace::x))
        std::ranges::stable_sort(m_points, {}, &DataPlace::x);
    if (std::ranges::adjacent_find(m_points, {}, &DataPlace::x) == m_points.end())
        return;
    for (const DataPlace& point : m_points) {
        if (m_reaches.empty() || m_points[m_reaches.size() - 1].x != point.x) {
            m_points[m_reaches.size()] = point;
            m_reaches.push_back({point.y, point.y});
        }
        Reach& reach = m_reaches.back();
        reach = {std::min(reach.low, point.y), std::max(reach.high, point.y)};
    }
    m_points.resize(m_reaches.size());
}

SmoothCurve::Part SmoothCurve::from(std::size_t point) const
{
    const std::size_t size = std::min(m_points.size(), WINDOW);
    const std::size_t first = std::min(point - std::min(point, BEFORE), m_points.size() - size);
    const auto window = std::span(m_points).subspan(first, size);
    const std::array<double, WINDOW> bends = bendsOf(window);

    const std::size_t i = point - first;
    const double width = window[i + 1].x - window[i].x;
    Part part;
    part.m_start = window[i];
    part.m_slope = (window[i + 1].y - window[i].y) / width - width * (2 * bends[i] + bends[i + 1]) / 6;
    part.m_square = bends[i] / 2;
    part.m_cube = (bends[i + 1] - bends[i]) / (6 * width);
    return part;
}

double SmoothCurve::Part::operator()(double x) const
{
    const double t = x - m_start.x;
    return ((m_cube * t + m_square) * t + m_slope) * t + m_start.y;
}
