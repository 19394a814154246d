#pragma once

#include "xy/core/BaseGrph.h"

/// Chooses which points get a label: every point, or every so many, from the first that the host wants.
void ChoosePointLabels(BaseGrph& chart);

/// Finds the largest cell in which the point labels stand side by side in the plotting area. Where shrinking
/// is not enough they are staggered in two rows or turned upright.
void FitPointLabels(BaseGrph& chart);

/// Finds the largest cell in which the data table fits across the canvas and, from `top` on, above its lower
/// edge. The cell is 0 when none does.
void FitTableFont(BaseGrph& chart, int top, int rows);
