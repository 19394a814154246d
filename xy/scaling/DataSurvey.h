#pragma once

#include "xy/scaling/Extremes.h"

/// What the data span on each axis that they are drawn against: all cells, or only those in view while the
/// axes follow the view.
struct DataSurvey {
    explicit DataSurvey(const BaseGrph& chart);

    Extremes x, topX;
    PerAxis<Extremes> y, rightY, z;
    /// Where floating bars and stacks begin: z values in the size of the y values. Bars span both.
    PerAxis<Extremes> starts;
    /// Some subset is drawn against the top x axis, the right y axis.
    bool usesTopX = false;
    PerAxis<bool> usesRightY;
};
