#pragma once

#include "xy/core/BaseGrph.h"

/// What each axis shows in this picture. False when an axis shows nothing. The scales are the chart's own.
bool chooseRanges(const BaseGrph& chart, XYScales& scales);

/// The same with what comes before and after: the extents where they go by the view, and what hosts read in
/// their settings. False (with the debug message) when nothing can be drawn.
bool setUpRanges(BaseGrph& chart);
