#pragma once

#include "platform/src/Device.h"

#include <algorithm>
#include <array>
#include <span>
#include <utility>
#include <vector>

/// What all that draw agree on about shapes.
namespace dvp {

/// The nearest whole pixel, halves up.
int ToPixel(double value);
/// Pixels across the thinnest line where a screen has so many in each unit of its hosts.
int HairlineOf(double density);
/// Places between units are held in sixteenths, in recordings and wherever else something is drawn: so it
/// looks the same.
constexpr int kFineParts = 16;
inline int ToFineParts(double place)
{
    constexpr int kFar = 32768;
    return int(std::clamp<double>(place, -kFar, kFar - 1) * kFineParts + (kFineParts * kFar + 0.5)) -
           kFineParts * kFar;
}
/// A rectangle of whole pixels with its corners in order.
RECT ToPixels(const Scale& scale, const RECT& box);
/// The same for a shape that is filled: what is there at all takes a pixel at least.
RECT SeenPixels(const Scale& scale, const RECT& box);

/// Lines, and gaps between them, of a dashed or dotted pen in pixels of the screen.
std::span<const int> DashesOf(int penStyle);
/// Only pens up to one unit wide are dashed.
bool IsDashed(const Pen& pen);

const Brush::Rows& HatchRows(int hatch);

/// From where an arc starts and how far it goes, counter-clockwise, in radians of the box seen as a square.
std::pair<double, double> SweepOf(const RECT& box, POINT start, POINT end);
constexpr double kWholeTurn = 6.283185307179586;

/// Middle and radii of a curve that fills the box, right and bottom excluded. Counts from pixel centres.
struct Oval {
    PointF middle;
    double radiusX = 0, radiusY = 0;
    friend bool operator==(const Oval&, const Oval&) = default;
};
Oval OvalIn(const Scale& scale, const RECT& box);
/// Adds the curve to the outline, in steps that keep within a twentieth of a pixel.
void AppendCurve(const Oval& oval, double from, double sweep, std::vector<PointF>& outline);
/// Adds the closed outline of a rectangle that reaches as far as the oval, with round corners of that size.
void AppendRoundRect(const Oval& around, double radiusX, double radiusY, std::vector<PointF>& outline);

} // namespace dvp
