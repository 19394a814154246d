/*
 * Sets up the camera and fits the cube into an area of the picture. The constructor turns azimuth,
 * elevation and distance into a position, and setHeight derives from it the eye and the light,
 * which must be renewed whenever the angle or the height changes. Fit tries several heights of the
 * cube and keeps the one that covers most.
 */
#include "kinds/graph3d/View.h"

#include "base/Angles.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace {

/// The camera stays outside the cube.
constexpr double LEAST_DISTANCE = 18;
constexpr double MOST_DISTANCE = 10000;
constexpr double USUAL_DISTANCE = 25;
/// How far the camera is lifted by one step of the elevation, at the distance of 25.
constexpr double LIFT = 1.1 / 25;

/// From the side the floor shows only from close by. Higher up the camera steps back, which makes it look
/// less through a wide angle.
double groundDistance(int elevation, double distance)
{
    constexpr double HIGH = 15;
    // At distance -25 this gives 1.3 * 25 = 32.5 for elevation 0, and 2 * 25 = 50 from elevation
    // 15 on, up or down.
    const double back = 1.3 + 0.7 * std::min(std::abs(elevation) / HIGH, 1.0);
    return std::clamp(std::abs(distance) * back, LEAST_DISTANCE, MOST_DISTANCE);
}

} // namespace

Place heldInCube(const Place& place)
{
    return {place.x, std::clamp(place.y, -HALF_CUBE, HALF_CUBE), place.z};
}

Place between(const Place& a, const Place& b, double part)
{
    return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part, a.z + (b.z - a.z) * part};
}

POINT PicturePoint::whole() const
{
    const auto nearest = [](double value) {
        // Halves go up: 2.5 becomes 3 and -2.5 becomes -2. Clamping comes first so that the number
        // fits an int.
        return ToInt(std::clamp(std::floor(value + 0.5), -FARTHEST, FARTHEST));
    };
    return {nearest(x), nearest(y)};
}

// Members are initialized in the order View.h declares them, so the ground distance must stay
// before the lift, and both before the distance.
View::View(double azimuth, int elevation, double distance)
    : m_sin(std::sin(inRadians(azimuth))),
      m_cos(std::cos(inRadians(azimuth))),
      m_groundDistance(groundDistance(elevation, distance)),
      m_lift(m_groundDistance * elevation * LIFT),
      m_distance(std::hypot(m_groundDistance, m_lift)),
      m_size(USUAL_DISTANCE / std::max(std::abs(distance), USUAL_DISTANCE))
{
    m_sinPitch = m_lift / m_distance;
    m_cosPitch = m_groundDistance / m_distance;
    setHeight(1);
}

void View::setHeight(double height)
{
    m_height = height;
    // Drawing multiplies heights by m_height, so the eye is divided by it to stand in the cube's
    // own measures, where normals are compared with it.
    m_eye = {-m_groundDistance * m_sin, m_lift / height, m_groundDistance * m_cos};
    constexpr double PART = std::numbers::sqrt2 / 2;
    m_light = {-PART * (m_cos + m_sin), 0, PART * (m_cos - m_sin)};
}

void View::Fit(const RECT& area)
{
    constexpr double MOST_STRETCH_X = 2.4;
    constexpr double MOST_STRETCH_Y = 1.6;
    // Measured at scale 1 around the origin, so that an earlier fit has no influence.
    m_scale = m_stretchX = m_stretchY = 1;
    m_centerX = m_centerY = 0;
    const double width = std::max(area.width(), 1);
    const double height = std::max(area.height(), 1);

    // Corners go around on a circle: what one of them covers in a turn is what all cover in any view.
    double best = 0;
    View fitted = *this;
    for (double flatness = 1; flatness > 0.55; flatness -= 0.05) {
        View flat = *this;
        flat.setHeight(flatness);
        double aside = 0, top = 0, bottom = 0;
        for (int degrees = 0; degrees < 360; degrees += 5) {
            const View turning = flat.turnedTo(degrees);
            for (const double y : {-HALF_CUBE, HALF_CUBE}) {
                const PicturePoint p = turning({HALF_CUBE, y, HALF_CUBE});
                aside = std::max(aside, std::abs(p.x));
                top = std::min(top, p.y);
                bottom = std::max(bottom, p.y);
            }
        }
        // The tighter direction sets the scale, the other may be stretched. For an area of 400 by
        // 100, with aside 10 and a span of 10, the scale is min(20, 10) = 10; X is stretched by 2,
        // Y by 1.
        const double scale = std::min(width / (2 * aside), height / (bottom - top));
        const double stretchX = std::min(width / (2 * aside * scale), MOST_STRETCH_X);
        const double stretchY = std::min(height / ((bottom - top) * scale), MOST_STRETCH_Y);
        // Flatter cubes count a little less, so they must gain enough area to win.
        const double covered = scale * std::sqrt(stretchX * stretchY * std::sqrt(flatness));
        if (covered <= best)
            continue;
        best = covered;
        fitted.setHeight(flatness);
        // The distance enters only here and does not sway the choice of height.
        fitted.m_scale = scale * m_size;
        fitted.m_stretchX = stretchX;
        fitted.m_stretchY = stretchY;
        fitted.m_centerX = (area.left + area.right) / 2.0;
        // Perspective makes top and bottom unequal; this puts their middle at the middle of the
        // area.
        fitted.m_centerY = (area.top + area.bottom) / 2.0 - fitted.m_scale * stretchY * (top + bottom) / 2;
    }
    *this = fitted;
}

View View::turnedTo(double azimuth) const
{
    View turned = *this;
    turned.m_sin = std::sin(inRadians(azimuth));
    turned.m_cos = std::cos(inRadians(azimuth));
    turned.setHeight(m_height);
    return turned;
}
