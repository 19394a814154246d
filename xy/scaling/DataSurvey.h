#pragma once

#include "xy/scaling/Extremes.h"

#include <array>

/// What the data span on each axis that they are drawn against: all cells, or only those in view while the
/// axes follow the view.
struct DataSurvey {
    explicit DataSurvey(const BaseGrph& chart);

    Extremes x, topX;
    PerAxis<Extremes> y, rightY, z;
    /// What stands beside the stacks of a chart, on the left and right side of their axis
    std::array<Extremes, 2> besideStacks;
    /// Where floating bars and stacks begin: z values in the size of the y values. Bars span both.
    PerAxis<Extremes> starts;
    /// Some subset is drawn against the top x axis, the right y axis.
    bool usesTopX = false;
    PerAxis<bool> usesRightY;
};
