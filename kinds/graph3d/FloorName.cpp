/*
 * Works out where the names along an edge of the floor stand and how they are turned. A name
 * starts where a line of the floor meets the edge and goes on outward along it, or along a way
 * that the caller sets. For that way commonWayOfNames weighs the room between neighbors: an empty
 * result lets each name follow its own line, any other is shared by all names of the edge.
 */
#include "kinds/graph3d/FloorName.h"

#include "base/Angles.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/SpaceLabels.h"

#include <algorithm>
#include <cmath>

FloorName::FloorName(const View& view, const AxisEdge& edge, double place, std::optional<PicturePoint> way)
    : m_end(view(edge.at(place))), m_out(way.value_or(edge.away)), m_away(edge.away)
{
    const PicturePoint inside = view(edge.inward(place));
    const double length = std::hypot(m_end.x - inside.x, m_end.y - inside.y);
    // Over less than one canvas unit the direction would be unreliable, so that of the edge stays.
    if (!way && length >= 1)
        m_out = {(m_end.x - inside.x) / length, (m_end.y - inside.y) / length};
}

double FloorName::distanceTo(const FloorName& other) const
{
    // The cross product with a way of length 1 is the distance across it: ends 10 apart in x, with
    // the way (0.6, 0.8), pass at 8. If the ways differ, that of this name counts.
    return std::abs((other.m_end.x - m_end.x) * m_out.y - (other.m_end.y - m_end.y) * m_out.x);
}

TextPlace FloorName::at(SIZE size, double distance) const
{
    // The minus is there because y grows downward on the canvas. Angles from -75 to 105 stay as
    // they are; the way (-0.7, 0.7) gives -135 and is turned to 45, which keeps the text upright.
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
    // Half the height covers the corners at the end, however the name is turned.
    return (end.x - m_end.x) * m_away.x + (end.y - m_end.y) * m_away.y + place.size.cy / 2.0;
}

double FloorName::roomWithin(const RECT& area, double distance) const
{
    const auto until = [](double from, double direction, double low, double high) {
        constexpr double NEVER = 1e9;
        // From 80 in direction 0.5, a border at 100 is 40 away. A way almost parallel to the
        // borders is taken never to reach them.
        return direction > 0.001    ? (high - from) / direction
               : direction < -0.001 ? (low - from) / direction
                                    : NEVER;
    };
    return std::min(until(m_end.x, m_out.x, area.left, area.right),
               until(m_end.y, m_out.y, area.top, area.bottom)) -
           distance;
}

std::optional<PicturePoint> commonWayOfNames(const SGraph3D& chart, const View& view, const AxisEdge& edge)
{
    const SpaceAxis& axis = chart.spaceAxes[edge.direction];
    using Way = std::optional<PicturePoint>;
    // They are closest at one of the ends.
    const auto apart = [&](const Way& way) {
        const auto between = [&](double value, double next) {
            return FloorName(view, edge, axis.at(value), way)
                .distanceTo(FloorName(view, edge, axis.at(next), way));
        };
        return std::min(
            between(axis.data.dMin, axis.data.dMin + 1), between(axis.data.dMax, axis.data.dMax - 1));
    };
    constexpr double HARDLY_CLOSER = 0.6;
    const int height = spaceTextCell(chart, chart.fLabelTextScale).cy;
    const double most = apart(edge.away);
    const double smallest = SMALLEST_CLOSE_NAME * height;
    // With a height of 20 and most at 18, smallest is 14 and 0.6 * 18 is 10.8, so 1.02 * 14 =
    // 14.28 is enough.
    const double enough =
        std::min<double>(height, std::max(HARDLY_CLOSER * most, most > smallest ? 1.02 * smallest : 0));
    // Seen from below, the lines go on toward the horizon.
    const double alongLines = apart({});
    if (view.isFloorSeen() && alongLines >= enough)
        return {};
    // Some names along the lines are better than all in tiny letters, unless the floor is seen on edge.
    constexpr double NEARLY_WHOLE = 0.85, ON_EDGE = 0.25, READABLE = 8;
    const bool mayFollowLines = view.isFloorSeen() && alongLines >= ON_EDGE * most;
    if (mayFollowLines && most < NEARLY_WHOLE * height)
        return {};
    const PicturePoint along = FloorName(view, edge, 0).way();
    constexpr double STEP = 0.1;
    // Leans from the line at the middle of the edge toward the edge's own way, a tenth at a time.
    // The first way with enough room wins, as it strays least from the lines.
    for (double lean = 0; lean < 1; lean += STEP) {
        const PicturePoint sum = {
            along.x + (edge.away.x - along.x) * lean, along.y + (edge.away.y - along.y) * lean};
        const double length = std::max(std::hypot(sum.x, sum.y), 0.01);
        const PicturePoint way = {sum.x / length, sum.y / length};
        if (const double room = apart(way); room >= enough)
            return mayFollowLines && room < std::min<double>(READABLE, height) ? Way{} : way;
    }
    return edge.away;
}

int usualNameWidth(const SGraph3D& chart)
{
    // Never nothing: names get shorter by a share of their room until it is as narrow as this.
    return std::max(std::min(chart.rcGraphArea.width() / 5, chart.rcGraphArea.height() / 4), 1);
}

int leastNameHeight(const SGraph3D& chart)
{
    constexpr double SHARE = 0.007;
    constexpr int PIXELS = 7;
    // A canvas of 1000 by 1000 gives 14, a small one 7. The height of the label text is the upper
    // limit.
    const int least = std::max(ToInt(SHARE * (chart.nCanvasWidth + chart.nCanvasHeight)), PIXELS);
    return std::min<int>(least, spaceTextCell(chart, chart.fLabelTextScale).cy);
}
