#pragma once

#include "platform/numbers.h"

#include <cstdint>
#include <vector>

namespace dvp {

/// Lines and curves around the ink of a letter, in master pixels right of its origin and below the base line.
struct OutlinePoint {
    enum class Step : std::uint8_t {
        Start, ///< another contour
        Line,
        Curve, ///< the first of three: two that pull the curve, and its end
    };
    PointF at;
    Step step;
};
using Outline = std::vector<OutlinePoint>;

/// From a typeface's master pixels to device pixels: x right, y down.
struct GlyphMatrix {
    double xx, xy, yx, yy; ///< x' = xx x + xy y, y' = yx x + yy y
    friend bool operator==(const GlyphMatrix&, const GlyphMatrix&) = default;
};

/// All contours as one that can be filled, with its curves in short steps.
std::vector<PointF> InStraightLines(const Outline& outline, const GlyphMatrix& matrix, PointF origin);

} // namespace dvp
