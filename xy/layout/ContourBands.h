#pragma once

#include "xy/core/BaseGrph.h"

/// The legend lists bands of z values, not subsets.
bool ShowsContourBands(const BaseGrph& chart);
/// The legend is a strip of the bands' colors.
bool ShowsContourColorBar(const BaseGrph& chart);
/// The style of the legend, but 1 for that strip: it never stands at the bands of the plotting area.
int DrawnLegendStyle(const BaseGrph& chart);
/// All levels up to the highest value, in ascending order: the lower bounds of the bands.
std::vector<double> ContourLevels(const BaseGrph& chart);
/// The z range, divided at the steps of the z scale: what the legend lists, lowest first.
std::vector<ContourBand> FindContourBands(const BaseGrph& chart);
std::string ContourLevelText(const BaseGrph& chart, double level);
COLORREF ContourBandColor(const BaseGrph& chart, int band);
