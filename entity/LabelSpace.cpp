/*
 * Finds places for labels that do not cover each other. Taken rectangles and discs are kept in a
 * grid of parts over the canvas, and a query looks only into the parts that its rectangle touches.
 * RemoveAll empties the grid and fits it to the canvas, so it belongs before the first label of a
 * picture; SetOutsideClipRects does this itself and then blocks all around the graph area. The
 * methods that take a place try candidates in a fixed order and enter the one they return.
 */
#include "entity/LabelSpace.h"

#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>

namespace {

constexpr double RADIANS = 0.0174532;
constexpr double WIDENING = 1.1;

/// In the order in which they are tried
constexpr Corner kCorners[] = {Corner::AboveRight, Corner::AboveLeft, Corner::BelowLeft, Corner::BelowRight};

// A text of 40 by 10 at (100, 100) with distances of 5 starts at (105, 85) above right and at (55,
// 105) below left.
RECT atCorner(Corner corner, const PointText& text)
{
    const bool isLeft = corner == Corner::AboveLeft || corner == Corner::BelowLeft;
    const bool isBelow = corner == Corner::BelowLeft || corner == Corner::BelowRight;
    const auto& [size, at, distance] = text;
    const int left = isLeft ? at.x - distance.cx - size.cx : at.x + distance.cx;
    const int top = isBelow ? at.y + distance.cy : at.y - distance.cy - size.cy;
    return {left, top, left + size.cx, top + size.cy};
}

/// The start of a length that lies beyond an offset, or around the middle when there is none.
int startBeyond(int middle, int offset, int length)
{
    // For a middle of 100 and a length of 40 the start is 80 without an offset, 110 for an offset
    // of 10 and 50 for -10.
    if (offset == 0)
        return middle - length / 2;
    return offset > 0 ? middle + offset : middle + offset - length;
}

struct Distances {
    double x, y;
};

POINT offsetAt(int angle, Distances distance)
{
    // Right angles do without cosine and sine, so that one offset is exactly 0 and startBeyond
    // centers the text on that axis. As y grows downwards, 90 lies below the point.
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
    m_discs.clear();
    // At least 1, since inParts divides by these sizes and a canvas may have fewer pixels than
    // there are parts.
    m_partWidth = std::max(m_chart.nCanvasWidth / PARTS, 1);
    m_partHeight = std::max(m_chart.nCanvasHeight / PARTS, 1);
}

// Calls each for the parts row by row until one returns false, and is true only if none did.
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
    // Entered in every part it touches, so that a later query finds it from whichever part they
    // share.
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

void LabelSpace::AddDisc(POINT center, int halfSquare)
{
    // Gets its parts with the first disc; until then the list is empty and isOnDisc ends early.
    m_discs.resize(m_parts.size());
    // The disc goes through the corners of the square: half a side of 10 gives a radius of 14.
    const int radius = ToInt(halfSquare * std::numbers::sqrt2);
    inParts(
        {center.x - radius, center.y - radius, center.x + radius, center.y + radius}, [&](std::size_t part) {
            m_discs[part].push_back({center, halfSquare});
            return true;
        });
}

bool LabelSpace::isOnDisc(const RECT& rect) const
{
    // Measures from the center to the nearest point of the rectangle, which is the center itself
    // when it lies inside. Twice the square of halfSquare is the squared radius; a rectangle that
    // just touches is not reached.
    const auto isReached = [&](const Disc& disc) {
        const double x = disc.center.x - std::clamp(disc.center.x, rect.left, rect.right);
        const double y = disc.center.y - std::clamp(disc.center.y, rect.top, rect.bottom);
        return x * x + y * y < 2.0 * disc.halfSquare * disc.halfSquare;
    };
    return !m_discs.empty() &&
           !inParts(rect, [&](std::size_t part) { return std::ranges::none_of(m_discs[part], isReached); });
}

void LabelSpace::SetOutsideClipRects()
{
    RemoveAll();
    const RECT& graph = m_chart.rcGraphArea;
    constexpr int NEAR = -5000;
    // The four bands overlap at the corners and reach beyond the canvas however large it is.
    const int far = std::max({10000, m_chart.nCanvasWidth, m_chart.nCanvasHeight});
    Add({NEAR, NEAR, graph.left, far});
    Add({graph.right, NEAR, far, far});
    Add({NEAR, NEAR, far, graph.top});
    Add({NEAR, graph.bottom, far, far});
}

bool LabelSpace::TakeIfFree(const RECT& rect)
{
    const bool isFree = !isTaken(rect);
    if (isFree)
        Add(rect);
    return isFree;
}

std::optional<RECT> LabelSpace::TakeFreeCorner(const PointText& text, std::optional<Corner> corner)
{
    // With a corner given, only that one passes the comparison; without one, value_or returns the
    // tried corner and all four have their turn.
    for (const Corner tried : kCorners)
        if (const RECT rect = atCorner(tried, text); tried == corner.value_or(tried) && TakeIfFree(rect))
            return rect;
    return std::nullopt;
}

RECT LabelSpace::TakeCorner(const PointText& text)
{
    if (const std::optional<RECT> free = TakeFreeCorner(text))
        return *free;
    // Nothing is free, so the text goes below right over what is there, and is entered all the
    // same.
    const RECT last = atCorner(std::end(kCorners)[-1], text);
    Add(last);
    return last;
}

// Moves a text only if it lies on a disc and another corner is free of both discs and labels.
// Otherwise the place comes back unchanged and is not entered here.
RECT LabelSpace::KeepOffDiscs(const PointText& text, const RECT& place)
{
    if (isOnDisc(place))
        for (const Corner corner : kCorners)
            if (const RECT rect = atCorner(corner, text); !isOnDisc(rect) && TakeIfFree(rect))
                return rect;
    return place;
}

RECT LabelSpace::TakeAngle(const PointText& text, bool onlyIfFree)
{
    const auto& [size, at, wanted] = text;
    // Judged by the distance asked for, not the widened one, so a text that began centered stays
    // centered on its offset in later passes.
    const bool centered = wanted.cx == 0 && wanted.cy == 0;
    const auto place = [&](int angle, Distances distance) {
        const POINT offset = offsetAt(angle, distance);
        const int left = centered ? at.x + offset.x - size.cx / 2 : startBeyond(at.x, offset.x, size.cx);
        const int top = centered ? at.y + offset.y - size.cy / 2 : startBeyond(at.y, offset.y, size.cy);
        return RECT{left, top, left + size.cx, top + size.cy};
    };

    const NCUIntArray& angles = m_chart.naLabelAngles;
    // At least one angle is tried, even when the host gave none.
    const int angleCount = std::max(angles.GetSize(), 1);
    const int passes = std::clamp(m_chart.nLabelWideningPasses, 0, 100);
    Distances distance{static_cast<double>(wanted.cx), static_cast<double>(wanted.cy)};
    RECT rect;
    for (int pass = 0; pass <= passes; ++pass) {
        for (int i = 0; i < angleCount; ++i) {
            rect = place(angles.GetAtSafe(i), distance);
            // Unless a free place is required, the first angle is taken at once.
            if (!onlyIfFree || !isTaken(rect)) {
                Add(rect);
                return rect;
            }
        }
        // A distance of 0 would stay 0 when multiplied, so it first gets a small start: a text
        // height of 60 gives 10, then 11 after widening and 12.1 a pass later.
        if (distance.x == 0)
            distance.x = std::max(m_chart.nTextWidth / 6, 2);
        if (distance.y == 0)
            distance.y = std::max(m_chart.nTextHeight / 6, 8);
        distance = {distance.x * WIDENING, distance.y * WIDENING};
    }
    // No pass found room, so the last place tried is taken despite the overlap.
    Add(rect);
    return rect;
}
