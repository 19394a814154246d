#pragma once

#include "platform/numbers.h"

#include <algorithm>
#include <cmath>
#include <optional>

/// Half the side of the cube that everything is drawn in: its axes run from -10 to 10, y upward.
constexpr double HALF_CUBE = 10;

/// A place in the cube.
struct Place {
    double x = 0;
    double y = 0;
    double z = 0;
};

inline Place operator-(const Place& a, const Place& b)
{
    return {a.x - b.x, a.y - b.y, a.z - b.z};
}

inline double dot(const Place& a, const Place& b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

/// Upright on a face whose corners go around counterclockwise, toward who sees them so
inline Place normalOf(const Place& a, const Place& b, const Place& c)
{
    const Place u = b - a, v = c - a;
    return {u.y * v.z - u.z * v.y, u.z * v.x - u.x * v.z, u.x * v.y - u.y * v.x};
}

/// Where the cube ends; places may miss it by rounding.
constexpr double CUBE_END = HALF_CUBE + 1e-6;
inline bool isBetweenWalls(const Place& place)
{
    return std::max(std::abs(place.x), std::abs(place.z)) <= CUBE_END;
}
inline bool isInCube(const Place& place)
{
    return isBetweenWalls(place) && std::abs(place.y) <= CUBE_END;
}
/// With its height held at the ends of their axis
Place heldInCube(const Place& place);
/// On the straight way from one place to another
Place between(const Place& a, const Place& b, double part);

/// A place in the picture, in fractions of canvas units.
struct PicturePoint {
    double x = 0;
    double y = 0;
    POINT whole() const;
    PointF fine() const { return {std::clamp(x, -FARTHEST, FARTHEST), std::clamp(y, -FARTHEST, FARTHEST)}; }

    /// Hosts may put polygons anywhere in the picture; painters still move and widen what they get.
    static constexpr double FARTHEST = 1e6;
};

/// The camera. It goes around the cube, is lifted by the elevation and looks at the middle.
class View {
public:
    View() : View(0, 0, -25) {}
    /// Azimuth in degrees, elevation -50 to 50, and the distance as hosts give it: negative.
    View(double azimuth, int elevation, double distance);

    /// Chooses the size of the cube: it fits into the area whichever way it is turned, so that it keeps its
    /// size while it turns. Farther than the usual distance it is smaller.
    void Fit(const RECT& area);
    /// The same camera after it went on around the cube
    View turnedTo(double azimuth) const;

    PicturePoint operator()(const Place& place) const
    {
        const Seen s = seen(place);
        // What lies beside or behind the camera is far out.
        const double size = m_scale * m_distance / std::max(m_distance - s.toward, 0.5);
        return {m_centerX + s.right * size * m_stretchX, m_centerY - s.up * size * m_stretchY};
    }
    POINT at(const Place& place) const { return (*this)(place).whole(); }
    /// The nearer, the larger.
    double nearness(const Place& place) const { return seen(place).toward; }
    /// Where the camera stands, in the measures of the cube.
    const Place& eye() const { return m_eye; }

    // The two upright walls behind the data: at x and at z.
    double wallX() const { return m_eye.x > 0 ? -HALF_CUBE : HALF_CUBE; }
    double wallZ() const { return m_eye.z > 0 ? -HALF_CUBE : HALF_CUBE; }
    bool isFloorSeen() const { return m_eye.y > -HALF_CUBE; }
    bool isTopSeen() const { return m_eye.y > HALF_CUBE; }

    /// How much light falls on a side, 0 to 1, by what stands upright on it. It comes level over the right
    /// shoulder of whoever looks.
    double lightOn(const Place& normal) const
    {
        const double toward = dot(normal, m_light);
        return toward > 0 ? toward / std::sqrt(dot(normal, normal)) : 0;
    }
    /// How long the sides of the cube are where they lie across the view
    double sideLength() const { return 2 * HALF_CUBE * m_scale * m_stretchX; }
    /// True when the corners go around counterclockwise as the picture shows them.
    bool facesCamera(const Place& a, const Place& b, const Place& c) const
    {
        return frontOf(a, b, c).has_value();
    }
    /// What stands upright on the front of an area; nothing where the picture shows its back. Areas are bent:
    /// three corners that show their front are enough.
    std::optional<Place> frontOf(const Place& a, const Place& b, const Place& c, const Place& d) const
    {
        if (const std::optional<Place> front = frontOf(a, b, c))
            return front;
        if (const std::optional<Place> front = frontOf(b, c, d))
            return front;
        return frontOf(c, d, a);
    }

private:
    std::optional<Place> frontOf(const Place& a, const Place& b, const Place& c) const
    {
        const Place normal = normalOf(a, b, c);
        return dot(normal, m_eye - a) > 0 ? std::optional(normal) : std::nullopt;
    }
    /// Places as the camera sees them: to the right, up, and toward it.
    struct Seen {
        double right, up, toward;
    };
    Seen seen(const Place& place) const
    {
        const double up = place.y * m_height;
        const double forward = place.z * m_cos - place.x * m_sin;
        return {-(place.x * m_cos + place.z * m_sin), up * m_cosPitch - forward * m_sinPitch,
            up * m_sinPitch + forward * m_cosPitch};
    }
    void setHeight(double height);

    double m_sin, m_cos; ///< of the azimuth
    double m_sinPitch, m_cosPitch;
    double m_groundDistance;
    double m_lift;
    double m_distance;
    /// Flat cubes fill wide areas better.
    double m_height = 1;
    Place m_eye;
    /// To the right and toward the camera in equal parts
    Place m_light;
    /// 1 at the usual distance
    double m_size;
    double m_scale = 1;
    /// Wide areas stretch the picture, within reason.
    double m_stretchX = 1;
    double m_stretchY = 1;
    double m_centerX = 0;
    double m_centerY = 0;
};
