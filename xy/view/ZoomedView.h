#pragma once

#include "xy/core/BaseGrph.h"

#include <optional>

/// The part of an axis that a zoomed view shows.
struct ZoomedRange {
    AxisRange shown;
    AxisRange whole;

    double span() const { return shown.dMax - shown.dMin; }
    double slack() const { return whole.dMax - whole.dMin - span(); }
    bool canMove() const { return span() > 0 && slack() > 0; }
};

/// The scroll bar of a zoomed view. All axes along it move together; the first that has room tells where they
/// are.
class ZoomBar {
public:
    static constexpr int POSITIONS = 30000;

    static ZoomBar AlongX(const BaseGrph& chart);
    static ZoomBar AlongY(const BaseGrph& chart);

    /// From 0 to POSITIONS.
    int position() const;
    /// How far the bar goes when the view moves by a part of itself; at least 1.
    int positionsFor(double part) const;

private:
    void take(const ZoomedRange& range);

    std::optional<ZoomedRange> m_range;
    /// The first position shows the highest values
    bool m_fromTop = false;
};

// Show what belongs to a position of the bar.
void scrollZoomedX(const BaseGrph& chart, int position, GraphSettings& graph);
void scrollZoomedY(const BaseGrph& chart, int position, PerAxis<AxisSettings>& axes);

/// Chooses the axes that a zoomed view shows. Along x it shows every y axis whole.
void chooseZoomedAxes(const BaseGrph& chart, ZoomState& zoom, PerAxis<AxisSettings>& axes);
/// Back to the ranges, and to the points that the user's own zoom has narrowed.
void leaveZoom(GraphSettings& graph, ZoomState& zoom, ScrollState& scrolling);
