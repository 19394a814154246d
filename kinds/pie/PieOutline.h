#pragma once

#include "kinds/pie/PieGeometry.h"

#include <array>
#include <vector>

/// How far the drawn slices reach to either side at each height, exploded ones and the walls of a 3-D pie
/// included. Distances are from the center outwards.
class PieOutline {
public:
    /// Heights are told apart in steps of `rowHeight`.
    PieOutline(const PieGeometry& pie, const std::vector<PieSlice>& slices, double rowHeight);
    /// The farthest reach between two heights; 0 above and below the pie.
    double reach(double top, double bottom, bool right) const;

private:
    void cover(PieGeometry::Point point);
    void coverLine(PieGeometry::Point from, PieGeometry::Point to);
    std::size_t rowAt(double y) const;

    double m_centerX, m_top, m_rowHeight;
    int m_depth;
    std::array<std::vector<double>, 2> m_reach; ///< left, right
};
