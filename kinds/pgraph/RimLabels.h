#pragma once

#include "kinds/pgraph/StackedPolar.h"
#include "xy/scaling/PolarMapping.h"

#include <optional>
#include <string>
#include <vector>

/// A text outside the circle of a polar graph.
struct RimLabel {
    double direction = 0; ///< in degrees, counterclockwise from the right
    std::string text;
    bool isName = false; ///< each direction has its own
    SIZE size{};         ///< once it is measured
};

/// The least radius of a circle that shows anything
double leastRadius(const BaseGrph& chart);

/// Places texts around the circle, one size of letters for all.
class RimLabels {
public:
    RimLabels(const BaseGrph& chart, std::vector<RimLabel> labels);

    /// The largest circle in the middle of the plotting area that leaves room for them. It gives way to a
    /// number by half at most, to names by two thirds.
    RECT largestCircle() const;
    /// Of the circle with its labels
    RECT bounds(const RECT& circle) const;
    /// All of them, or every so many that they keep apart and still go evenly around the circle.
    RimLabels thinnedOut(const RECT& circle) const;
    /// Leaves out those that have no room, or lie upon an earlier one.
    void draw(const RECT& circle, Canvas& canvas, HDC dc) const;

private:
    struct Placed {
        const RimLabel* label;
        RECT box;
    };
    void measure(SIZE cell);
    /// Letters are no smaller than they must be for all names, and for a circle that has most of its room.
    void fitNames();
    double leastBesideNames() const;
    double radiusBeside(const RimLabel& label) const;
    RECT circleOf(double radius) const;
    RECT boxOf(const PolarCircle& circle, const RimLabel& label) const;
    bool hasRoom(const RECT& circle, const RECT& box) const;
    std::vector<Placed> place(const RECT& circle) const;
    bool areApart(const RECT& circle) const;

    const BaseGrph& m_chart;
    std::vector<RimLabel> m_labels;
    bool m_areNames;                 ///< which give way outward where they would lie upon others
    const RECT& m_area;              ///< for plotting
    RECT m_room;                     ///< in the middle of which the circle lies
    std::optional<StackedKey> m_key; ///< which names keep off
    SIZE m_cell;
    /// Between the circle and its labels
    double m_distance;
};
