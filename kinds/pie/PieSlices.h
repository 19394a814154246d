#pragma once

#include "platform/numbers.h"

#include <vector>

class PieChart;

/// One slice as it is drawn. Angles are radians on the screen, where y points down: they fall from slice to
/// slice, so the pie runs counterclockwise.
struct PieSlice {
    int point = 0; ///< of the group: the last charted point
    bool isGroup = false;
    bool isExploded = false;
    double value = 0;
    double share = 0; ///< of the whole pie, 0 to 1
    COLORREF color = 0;
    int hatch = 0;
    double start = 0;
    double end = 0;

    double middle() const { return (start + end) / 2; }
};

/// Turns the values of the pie in view into slices: the small ones are put together as one group when the
/// chart asks for that, empty ones are left out. Colors stay with their points.
class PieSlices {
public:
    void Compute(const PieChart& chart);
    /// The same slices, were they equally large
    PieSlices SpreadEvenly(int firstAngle) const;

    /// Nothing to draw unless it is above 0.
    double total = 0;
    std::vector<PieSlice> drawn;
    /// Points inside the group, or else the empty ones
    std::vector<int> folded;
    bool hasGroup = false;

private:
    void chooseGroup(const std::vector<double>& values, int percent);
    void assignColors(
        const PieChart& chart, const std::vector<int>& points, const std::vector<double>& values);
    void assignAngles(int firstAngle);
    std::vector<bool> m_isFolded;
};
