#pragma once

#include "kinds/pgraph/RimLabels.h"

// Stacked polar charts: each point is a bar that the subsets lengthen one after the other, from the hub
// outward. Later subsets are broader, and a key beside or below the circle shows how broad each one is.

/// The radii from the center to the rim; empty without values. The hub, where 0 lies, takes a tenth.
AxisRange stackedRadii(const BaseGrph& chart);

/// Room that the scale below the circle and the key need around its labels.
struct StackedRoom {
    explicit StackedRoom(const BaseGrph& chart);
    int right = 0;
    int below = 0;
};

/// The hub with its caption, and the scale below the circle.
void drawHub(const BaseGrph& chart, Canvas& canvas);
void drawOuterScale(const BaseGrph& chart, Canvas& canvas);
/// The key keeps clear of the labels around the circle.
void drawStackedBars(const BaseGrph& chart, Canvas& canvas, const std::vector<RimLabel>& rimLabels);
