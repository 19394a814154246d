#pragma once

#include "kinds/pgraph/RimLabels.h"

/// The angles that spokes, ticks and labels stand at.
struct AngleSteps {
    explicit AngleSteps(const BaseGrph& chart);
    double tick = 5;
    double label = 45;
};

/// The labels of the angles around the circle, as the host may have replaced them.
std::vector<RimLabel> angleLabels(BaseGrph& chart);

/// Draws the circle of a polar chart, its spokes and rings with their labels.
void drawPolarGrid(BaseGrph& chart, const std::vector<RimLabel>& rimLabels);

/// Cell of the labels in and around the circle.
SIZE polarLabelCell(const BaseGrph& chart);
