#pragma once

#include "xy/core/BaseGrph.h"

/// The legend lists bands of z values, not subsets.
bool ShowsContourBands(const BaseGrph& chart);
/// The legend is a strip of the bands' colors.
bool ShowsContourColorBar(const BaseGrph& chart);
/// The lowest contour level: the colors of the data count from here.
double FirstContourLevel(const BaseGrph& chart);
/// Divides the z range at the steps of the z scale.
void FindContourBands(BaseGrph& chart);
COLORREF ContourBandColor(const BaseGrph& chart, int band);
