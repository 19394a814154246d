/*
 * Draws a point symbol around a pixel position. The code first picks a constant record, which
 * holds a figure and, for strokes, outlines and solid shapes, corners in units of the half sizes.
 * The units are scaled to points, and the figure decides which drawing call takes them. A code
 * without a record draws nothing.
 */
#include "entity/Symbols.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <span>

namespace {

enum class Figure {
    Strokes, ///< pairs of points
    Outline,
    Solid,
    Circle,
    Disc,
    Box,
    Pixel
};

/// A point symbol. Corners are given in half widths and half heights from its middle.
struct Symbol {
    Figure figure;
    std::array<std::array<signed char, 2>, 6> corners{};
    std::size_t count = 0;
};

// The place in this table is the code, so the order must stay: code 15 gives 15 % 12 = 3, the
// disc. Outlines repeat their first corner because Polyline leaves a figure open, while Polygon
// closes the solid ones itself.
constexpr Symbol kSymbols[] = {
    {Figure::Strokes, {{{0, -1}, {0, 1}, {-1, 0}, {1, 0}}}, 4},
    {Figure::Strokes, {{{-1, -1}, {1, 1}, {1, -1}, {-1, 1}}}, 4},
    {Figure::Circle},
    {Figure::Disc},
    {Figure::Outline, {{{-1, -1}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}}}, 5},
    {Figure::Box},
    {Figure::Outline, {{{0, -1}, {1, 0}, {0, 1}, {-1, 0}, {0, -1}}}, 5},
    {Figure::Solid, {{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}}, 4},
    {Figure::Outline, {{{0, -1}, {1, 1}, {-1, 1}, {0, -1}}}, 4},
    {Figure::Solid, {{{0, -1}, {1, 1}, {-1, 1}}}, 3},
    {Figure::Outline, {{{-1, -1}, {1, -1}, {0, 1}, {-1, -1}}}, 4},
    {Figure::Solid, {{{-1, -1}, {1, -1}, {0, 1}}}, 3},
};
constexpr Symbol kDash = {Figure::Strokes, {{{-1, 0}, {1, 0}}}, 2};
constexpr Symbol kPixel = {Figure::Pixel};
/// From upward in steps of an eighth of a turn, clockwise
constexpr Symbol kArrows[] = {
    {Figure::Strokes, {{{0, -1}, {1, 0}, {0, -1}, {-1, 0}, {0, -1}, {0, 1}}}, 6},
    {Figure::Strokes, {{{1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, -1}, {-1, 1}}}, 6},
    {Figure::Strokes, {{{1, 0}, {0, -1}, {1, 0}, {0, 1}, {1, 0}, {-1, 0}}}, 6},
    {Figure::Strokes, {{{1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, 1}, {-1, -1}}}, 6},
    {Figure::Strokes, {{{0, 1}, {1, 0}, {0, 1}, {-1, 0}, {0, 1}, {0, -1}}}, 6},
    {Figure::Strokes, {{{-1, 1}, {-1, 0}, {-1, 1}, {0, 1}, {-1, 1}, {1, -1}}}, 6},
    {Figure::Strokes, {{{-1, 0}, {0, -1}, {-1, 0}, {0, 1}, {-1, 0}, {1, 0}}}, 6},
    {Figure::Strokes, {{{-1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, -1}, {1, 1}}}, 6},
};
constexpr int SYMBOL_COUNT = static_cast<int>(std::size(kSymbols));
constexpr int DASH = 72;
constexpr int PIXEL = 73;
// The range must be as long as kArrows: 99 - 92 + 1 = 8.
constexpr int FIRST_ARROW = 92;
constexpr int LAST_ARROW = 99;

// Null for codes outside the groups, such as negative ones and 36 to 71.
const Symbol* symbolOf(int code)
{
    // Three groups of the same figures; their users draw them in different sizes.
    if (code >= 0 && code < 3 * SYMBOL_COUNT)
        return &kSymbols[code % SYMBOL_COUNT];
    if (code >= FIRST_ARROW && code <= LAST_ARROW)
        return &kArrows[code - FIRST_ARROW];
    return code == DASH ? &kDash : code == PIXEL ? &kPixel : nullptr;
}

/// Level and upright lines lack their last pixel, which would make a symbol lopsided.
void drawStroke(HDC dc, POINT from, POINT to)
{
    // Moving the end by one pixel makes up for it: a stroke from y 5 to 15 goes to 16 and so
    // paints 15 as well. Slanted strokes stay as they are.
    if (from.x == to.x)
        to.y += to.y > from.y ? 1 : -1;
    else if (from.y == to.y)
        to.x += to.x > from.x ? 1 : -1;
    Polyline(dc, std::array{from, to});
}

} // namespace

void drawPointSymbol(int code, HDC dc, int x, int y, int halfWidth, int halfHeight, COLORREF color)
{
    const Symbol* const symbol = symbolOf(code);
    if (!symbol)
        return;
    std::array<POINT, 6> corners;
    std::ranges::transform(
        std::span(symbol->corners).first(symbol->count), corners.begin(), [&](const auto& corner) {
            return POINT{x + corner[0] * halfWidth, y + corner[1] * halfHeight};
        });
    // Only the first `count` entries are filled, so the span ends there. It is empty for figures
    // that are drawn from the box.
    const std::span<const POINT> points(corners.data(), symbol->count);
    // Round and square symbols have their middle on the point, too.
    const RECT box{x - halfWidth, y - halfHeight, x + halfWidth + 1, y + halfHeight + 1};
    switch (symbol->figure) {
    case Figure::Strokes:
        for (std::size_t i = 0; i < points.size(); i += 2)
            drawStroke(dc, points[i], points[i + 1]);
        break;
    case Figure::Outline:
        Polyline(dc, points);
        break;
    case Figure::Solid:
        Polygon(dc, points);
        break;
    case Figure::Circle:
        // Equal start and end points make the arc a full ellipse; unlike Ellipse, it leaves the
        // inside unfilled.
        Arc(dc, box.left, box.top, box.right, box.bottom, {box.left, y}, {box.left, y});
        break;
    case Figure::Disc:
        Ellipse(dc, box.left, box.top, box.right, box.bottom);
        break;
    case Figure::Box:
        // The right and bottom edges are not painted, hence the one more in the box: x 10 and half
        // width 3 give 7 to 14 and paint 7 to 13.
        Rectangle(dc, box.left, box.top, box.right, box.bottom);
        break;
    case Figure::Pixel:
        SetPixel(dc, x, y, color);
        break;
    }
}
