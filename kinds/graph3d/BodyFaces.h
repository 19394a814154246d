#pragma once

#include "kinds/graph3d/FacePaint.h"

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

/// A side of a bar, or a polygon of the host.
struct BodyFace {
    std::array<Place, 4> corners{};
    COLORREF color = 0;
    /// Which data it shows; those of the host may show none.
    int subset = -1;
    int point = -1;
    bool isTriangle = false;
};

/// A box that stands for one value
struct SolidBar {
    Place from, to;
    COLORREF color;
};
/// Missing values have none.
std::optional<SolidBar> barOf(const SGraph3D& chart, int subset, int point);
std::array<std::array<Place, 4>, 6> sidesOf(const SolidBar& bar);

/// Stands for the row or column of polygons that show none.
constexpr int NO_CELL = 8001;
/// The cell that a polygon shows, as hosts write it into its flags
std::uint32_t cellFlags(int subset, int point);

/// The sides of all bars that can be seen, the farthest first.
std::vector<BodyFace> barFaces(const SGraph3D& chart);
/// What the host wants to be drawn in place of its data, the farthest first.
std::vector<BodyFace> hostFaces(const SGraph3D& chart);
