#pragma once

#include "xy/decor/TextWriter.h"
#include "xy/scaling/PolarMapping.h"

#include <string>
#include <vector>

/// A text outside the circle of a polar graph.
struct RimLabel {
    double direction = 0; ///< in degrees, counterclockwise from the right
    std::string text;
    std::string whole{}; ///< a name that is written in part
};

/// Places texts around the circle, one size of letters for all.
class RimLabels {
public:
    RimLabels(const BaseGrph& chart, Canvas& canvas, HDC dc, SIZE cell);

    /// Radius of the largest circle in the middle of the area that leaves room for all labels but those that
    /// would take half of it as a whole.
    double radiusWithin(const RECT& area, const std::vector<RimLabel>& labels) const;
    /// Of the circle with its labels
    RECT bounds(const PolarCircle& circle, const std::vector<RimLabel>& labels) const;
    bool areApart(const PolarCircle& circle, const std::vector<RimLabel>& labels) const;
    /// Leaves out those that would lie on an earlier one or reach out of the plotting area.
    void draw(const PolarCircle& circle, const std::vector<RimLabel>& labels) const;

private:
    double radiusBeside(const RECT& area, double direction, const std::string& text) const;
    RECT boxOf(const PolarCircle& circle, const RimLabel& label) const;
    bool hasRoom(const RECT& box) const;
    RECT withGap(const RECT& box) const;

    const RECT& m_area;
    TextWriter m_writer;
    /// Between the circle and its labels
    double m_distance;
};
