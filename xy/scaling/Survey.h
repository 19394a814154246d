#pragma once

#include "xy/core/BaseGrph.h"

// What a picture has to show, found out before its layout.

/// Which axes the subsets in view are drawn against.
void surveyScales(BaseGrph& chart);
/// How far an axis of points goes on beyond the first and the last one.
void chooseEndMargin(BaseGrph& chart);
/// Whether subsets add up or are counted, and on which y axis.
void chooseStacking(BaseGrph& chart);
