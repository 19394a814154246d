#pragma once

#include <vector>

class SGraph3D;

/// The rows and columns of a surface that its picture needs: of those that lie closer together than anybody
/// can see, one is enough. Peaks that stand out from their neighbors are kept.
struct SurfaceLines {
    explicit SurfaceLines(const SGraph3D& chart);

    std::vector<int> rows;
    std::vector<int> columns;
};
