#include "entity/LabelSpace.h"

#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double RADIANS = 0.0174532;
constexpr double WIDENING = 1.1;

/// A corner beside a point.
struct Corner {
    bool left, below;
};
/// In the order in which they are tried
constexpr Corner kCorners[] = {{false, false}, {true, false}, {true, true}, {false, true}};

RECT atCorner(Corner corner, int height, int width, POINT anchor, int dx, int dy)
{
    const int left = corner.left ? anchor.x - dx - width : anchor.x + dx;
    const int top = corner.below ? anchor.y + dy : anchor.y - dy - height;
    return {left, top, left + width, top + height};
}

/// The start of a length that lies beyond an offset, or around the middle when there is none.
int startBeyond(int middle, int offset, int length)
{
    if (offset == 0)
        return middle - length / 2;
    return offset > 0 ? middle + offset : middle + offset - length;
}

struct Distances {
    double x, y;
};

POINT offsetAt(int angle, Distances distance)
{
    switch (angle) {
    case 0:
        return {ToInt(distance.x), 0};
    case 90:
        return {0, ToInt(distance.y)};
    case 180:
        return {-ToInt(distance.x), 0};
    case 270:
        return {0, -ToInt(distance.y)};
    default:
        return {ToInt(std::cos(angle * RADIANS) * distance.x), ToInt(std::sin(angle * RADIANS) * distance.y)};
    }
}

} // namespace

void LabelSpace::RemoveAll()
{
    for (Part& part : m_parts)
        part.clear();
    m_partWidth = std::max(m_chart.nCanvasWidth / PARTS, 1);
    m_partHeight = std::max(m_chart.nCanvasHeight / PARTS, 1);
}

template <class Each>
bool LabelSpace::inParts(const RECT& rect, Each each) const
{
    // What lies outside the canvas belongs to the part at its edge.
    const auto part = [](int position, int size) { return std::clamp(position / size, 0, PARTS - 1); };
    for (int y = part(rect.top, m_partHeight); y <= part(rect.bottom, m_partHeight); ++y)
        for (int x = part(rect.left, m_partWidth); x <= part(rect.right, m_partWidth); ++x)
            if (!each(static_cast<std::size_t>(y * PARTS + x)))
                return false;
    return true;
}

void LabelSpace::Add(const RECT& rect)
{
    inParts(rect, [&](std::size_t part) {
        m_parts[part].push_back(rect);
        return true;
    });
}

bool LabelSpace::isTaken(const RECT& rect) const
{
    return !inParts(rect, [&](std::size_t part) {
        return std::ranges::none_of(
            m_parts[part], [&](const RECT& taken) { return IntersectRect(nullptr, taken, rect); });
    });
}

void LabelSpace::SetOutsideClipRects()
{
    RemoveAll();
    const RECT& graph = m_chart.rcGraphArea;
    constexpr int NEAR = -5000;
    const int far = std::max({10000, m_chart.nCanvasWidth, m_chart.nCanvasHeight});
    Add({NEAR, NEAR, graph.left, far});
    Add({graph.right, NEAR, far, far});
    Add({NEAR, NEAR, far, graph.top});
    Add({NEAR, graph.bottom, far, far});
}

bool LabelSpace::ComputeLabelRect(int height, int width, RECT& rect, POINT anchor, int dx, int dy, int type)
{
    const auto take = [&] {
        Add(rect);
        return true;
    };
    if (type == 1)
        return take();
    if (type == 2)
        return !isTaken(rect) && take();
    if (type >= 4 && type <= 7) {
        rect = atCorner(kCorners[type - 4], height, width, anchor, dx, dy);
        return !isTaken(rect) && take();
    }
    for (const Corner corner : kCorners) {
        rect = atCorner(corner, height, width, anchor, dx, dy);
        if (!isTaken(rect))
            return take();
    }
    return type != 3 && take();
}

bool LabelSpace::PlaceLabelByAngle(int height, int width, RECT& rect, POINT anchor, int dx, int dy, int type)
{
    const bool centered = dx == 0 && dy == 0;
    const NCUIntArray& angles = m_chart.naLabelAngles;
    const int angleCount = std::max(angles.GetSize(), 1);
    const int passes = std::clamp(m_chart.nLabelWideningPasses, 0, 100);
    const auto place = [&](int angle, Distances distance) {
        const POINT offset = offsetAt(angle, distance);
        const int left = centered ? anchor.x + offset.x - width / 2 : startBeyond(anchor.x, offset.x, width);
        const int top = centered ? anchor.y + offset.y - height / 2 : startBeyond(anchor.y, offset.y, height);
        rect = {left, top, left + width, top + height};
        return type == 8 || !isTaken(rect);
    };

    Distances distance{static_cast<double>(dx), static_cast<double>(dy)};
    int attempts = 0;
    for (int pass = 0; pass <= passes; ++pass) {
        for (int i = 0; i < angleCount; ++i) {
            if (place(angles.GetAtSafe(i), distance)) {
                Add(rect);
                return true;
            }
            if (type == 2 || type >= 4 || (type == 3 && ++attempts == 4))
                return false;
        }
        if (distance.x == 0)
            distance.x = std::max(m_chart.nTextWidth / 6, 2);
        if (distance.y == 0)
            distance.y = std::max(m_chart.nTextHeight / 6, 8);
        distance = {distance.x * WIDENING, distance.y * WIDENING};
    }
    Add(rect);
    return true;
}
