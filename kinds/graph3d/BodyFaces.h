#pragma once

#include "kinds/graph3d/FacePaint.h"

#include <array>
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

/// The sides of all bars that can be seen, the farthest first.
std::vector<BodyFace> barFaces(const SGraph3D& chart);
/// What the host wants to be drawn in place of its data, the farthest first.
std::vector<BodyFace> hostFaces(const SGraph3D& chart);
