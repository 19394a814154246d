#pragma once

#include "platform/numbers.h"

#include <array>
#include <optional>
#include <span>
#include <vector>

/// Makes small letters crisp: their level strokes and their ends fall on whole pixels. Widths stay as they
/// are, so that no text grows or shrinks with its size.
namespace dvp {

/// A level stretch of an outline, in master pixels above the base line.
struct FlatEdge {
    double height = 0;
    bool isTop = false; ///< ink lies below it
};
/// From the lowest up. Contours are closed, in master pixels below the base line.
std::vector<FlatEdge> FlatEdgesOf(std::span<const std::vector<PointF>> contours);

/// Heights at which the letters of a typeface end.
struct Heights {
    double descender = 0, small = 0, capital = 0, ascender = 0;
};

/// Moves the heights of one letter to where they are drawn at a size.
class Fitting {
public:
    /// `scale` is pixels a master pixel.
    Fitting(std::span<const FlatEdge> edges, const Heights& heights, double scale);
    /// In master pixels, both.
    double operator()(double height) const;

private:
    struct Anchor {
        double from; ///< master pixels
        double to;   ///< whole pixels
    };
    std::optional<double> lineAt(const FlatEdge& edge) const;
    void add(double from, double to);
    double place(double height) const;

    double m_scale;
    std::array<Anchor, 5> m_lines; ///< where letters end, and where that is drawn
    std::vector<Anchor> m_anchors;
};

} // namespace dvp
