#include "kinds/graph3d/FloorName.h"

#include "base/Angles.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <cmath>

FloorName::FloorName(const View& view, const AxisEdge& edge, double place)
    : m_end(view(edge.at(place))), m_out(edge.away), m_away(edge.away)
{
    const PicturePoint inside = view(edge.inward(place));
    const double length = std::hypot(m_end.x - inside.x, m_end.y - inside.y);
    if (length >= 1)
        m_out = {(m_end.x - inside.x) / length, (m_end.y - inside.y) / length};
}

double FloorName::distanceTo(const FloorName& other) const
{
    return std::abs((other.m_end.x - m_end.x) * m_out.y - (other.m_end.y - m_end.y) * m_out.x);
}

TextPlace FloorName::at(SIZE size, double distance) const
{
    double angle = inDegrees(std::atan2(-m_out.y, m_out.x));
    constexpr double STEEP = 75;
    if (angle > 180 - STEEP || angle < -STEEP)
        angle += angle > 0 ? -180 : 180;
    const double way = distance + size.cx / 2.0;
    return {{m_end.x + m_out.x * way, m_end.y + m_out.y * way}, size, angle};
}

PicturePoint FloorName::endOf(const TextPlace& place) const
{
    return {place.middle.x + m_out.x * place.size.cx / 2, place.middle.y + m_out.y * place.size.cx / 2};
}

double FloorName::reach(const TextPlace& place) const
{
    const PicturePoint end = endOf(place);
    return (end.x - m_end.x) * m_away.x + (end.y - m_end.y) * m_away.y + place.size.cy / 2.0;
}

int mostNameWidth(const SGraph3D& chart)
{
    return std::min(chart.rcGraphArea.width() / 5, chart.rcGraphArea.height() / 4);
}
