/*
 * Turns shapes in units into pixels and outlines. Boxes go through the scale and are rounded to
 * whole pixels, while curves stay in fractions: OvalIn gives middle and radii, SweepOf the angles,
 * and AppendCurve makes points of them at the end of the caller's outline. Angles run
 * counter-clockwise although y grows downwards, so y is negated wherever the two meet.
 */
#include "platform/src/Shapes.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace dvp {

namespace {

constexpr int kDash[] = {18, 6};
constexpr int kDot[] = {3, 3};
constexpr int kDashDot[] = {9, 6, 3, 6};
constexpr int kDashDotDot[] = {9, 3, 3, 3, 3, 3};

// Indexed by the hatch style itself, so the order has to follow the HS_ constants.
constexpr Brush::Rows kHatches[] = {
    {0, 0, 0, 0xFF, 0, 0, 0, 0},
    {0x08, 0x08, 0x08, 0x08, 0x08, 0x08, 0x08, 0x08},
    {0x80, 0x40, 0x20, 0x10, 0x08, 0x04, 0x02, 0x01},
    {0x01, 0x02, 0x04, 0x08, 0x10, 0x20, 0x40, 0x80},
    {0x08, 0x08, 0x08, 0xFF, 0x08, 0x08, 0x08, 0x08},
    {0x81, 0x42, 0x24, 0x18, 0x18, 0x24, 0x42, 0x81},
};

/// Twice the way from the middle of the box to the point.
PointF fromMiddle(const RECT& box, POINT point)
{
    // Doubling avoids halves when the sides add up to an odd number, and 2.0 keeps the sums out of
    // int.
    return {2.0 * point.x - box.left - box.right, 2.0 * point.y - box.top - box.bottom};
}

} // namespace

int ToPixel(double value)
{
    // The clamp keeps the result within int.
    const double half = std::clamp(value, -1e9, 1e9) + 0.5;
    const int whole = ToInt(half);
    // Takes one off where ToInt landed above the value, as cutting off does below zero: -2.7 gives
    // -2.2, then -2, then -3.
    return whole - (whole > half);
}

int HairlineOf(double density)
{
    // At one and a half, two would look bold.
    return std::max(int(std::ceil(density - 0.5)), 1);
}

RECT ToPixels(const Scale& scale, const RECT& box)
{
    return Ordered(ToPixel(scale.toX(box.left)), ToPixel(scale.toY(box.top)), ToPixel(scale.toX(box.right)),
        ToPixel(scale.toY(box.bottom)));
}

RECT SeenPixels(const Scale& scale, const RECT& box)
{
    RECT pixels = ToPixels(scale, box);
    const auto widen = [](int& from, int& to, double start, double end) {
        if (from == to && start != end) {
            // From 2.6 to 3.2 both sides round to 3; the middle, 2.9, picks pixel 2. Boxes without
            // any extent stay empty.
            from = ToPixel((start + end - 1) / 2);
            to = from + 1;
        }
    };
    widen(pixels.left, pixels.right, scale.toX(box.left), scale.toX(box.right));
    widen(pixels.top, pixels.bottom, scale.toY(box.top), scale.toY(box.bottom));
    return pixels;
}

std::span<const int> DashesOf(int penStyle)
{
    switch (penStyle) {
    case PS_DOT:
        return kDot;
    case PS_DASHDOT:
        return kDashDot;
    case PS_DASHDOTDOT:
        return kDashDotDot;
    // Solid pens end up here too, so ask IsDashed first.
    default:
        return kDash;
    }
}

bool IsDashed(const Pen& pen)
{
    return pen.style != PS_SOLID && pen.style != PS_NULL && pen.width <= 1;
}

const Brush::Rows& HatchRows(int hatch)
{
    return kHatches[std::clamp(hatch, HS_HORIZONTAL, HS_DIAGCROSS)];
}

std::pair<double, double> SweepOf(const RECT& box, POINT start, POINT end)
{
    const PointF a = fromMiddle(box, start), b = fromMiddle(box, end);
    const double width = std::max(box.width(), 1), height = std::max(box.height(), 1);
    const double from = std::atan2(-a.y / height, a.x / width);
    // Tested before the angles are taken, as rounding there could turn a whole turn into a tiny
    // sweep. A point in the very middle counts as the same ray too.
    const bool isSameRay = a.x * b.y == a.y * b.x && a.x * b.x + a.y * b.y >= 0;
    if (isSameRay)
        return {from, kWholeTurn};
    const double sweep = std::atan2(-b.y / height, b.x / width) - from;
    // From the top to the right side is -90 degrees, which becomes 270; the result is above zero
    // and at most a whole turn.
    return {from, sweep <= 0 ? sweep + kWholeTurn : sweep};
}

Oval OvalIn(const Scale& scale, const RECT& box)
{
    const auto [left, right] = std::minmax({scale.toX(box.left), scale.toX(box.right)});
    const auto [top, bottom] = std::minmax({scale.toY(box.top), scale.toY(box.bottom)});
    // A box from 0 to 10 gets middle 4.5 and radius 4.5, from the centre of pixel 0 to that of
    // pixel 9. Less than a pixel gives radius 0.
    return {{(left + right - 1) / 2, (top + bottom - 1) / 2}, std::max((right - left - 1) / 2, 0.0),
        std::max((bottom - top - 1) / 2, 0.0)};
}

void AppendCurve(const Oval& oval, double from, double sweep, std::vector<PointF>& outline)
{
    const double radius = std::max({oval.radiusX, oval.radiusY, 1.0});
    // The gap between chord and arc is about radius * (pi / steps)² / 2 for a whole turn, so steps
    // must grow with the root of the radius: 25 takes 50 steps and strays 0.049.
    const int steps = int(std::clamp(std::ceil(10 * std::sqrt(radius) * sweep / kWholeTurn), 2.0, 2000.0));
    const double c = std::cos(sweep / steps), s = std::sin(sweep / steps);
    double x = std::cos(from), y = std::sin(from);
    for (int i = 0; i <= steps; ++i) {
        outline.push_back({oval.middle.x + oval.radiusX * x, oval.middle.y - oval.radiusY * y});
        // Turns the point by one step without new sines; y still needs the old x, hence the extra
        // variable.
        const double turned = x * c - y * s;
        y = y * c + x * s;
        x = turned;
    }
}

void AppendRoundRect(const Oval& around, double radiusX, double radiusY, std::vector<PointF>& outline)
{
    // Corners larger than the oval shrink to it, so opposite ones meet but do not cross.
    const double cornerX = std::min(std::abs(radiusX), around.radiusX);
    const double cornerY = std::min(std::abs(radiusY), around.radiusY);
    const double left = around.middle.x - around.radiusX + cornerX;
    const double right = around.middle.x + around.radiusX - cornerX;
    const double top = around.middle.y - around.radiusY + cornerY;
    const double bottom = around.middle.y + around.radiusY - cornerY;
    const std::size_t first = outline.size();
    constexpr double kQuarter = kWholeTurn / 4;
    AppendCurve({{right, top}, cornerX, cornerY}, 0, kQuarter, outline);
    AppendCurve({{left, top}, cornerX, cornerY}, kQuarter, kQuarter, outline);
    AppendCurve({{left, bottom}, cornerX, cornerY}, 2 * kQuarter, kQuarter, outline);
    AppendCurve({{right, bottom}, cornerX, cornerY}, 3 * kQuarter, kQuarter, outline);
    // The outline may have held points before, so it closes on its own first one.
    outline.push_back(PointF(outline[first]));
}

} // namespace dvp
