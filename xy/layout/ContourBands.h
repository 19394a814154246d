#pragma once

#include "xy/core/BaseGrph.h"

/// The legend lists bands of z values, not subsets.
bool showsContourBands(const BaseGrph& chart);
/// The legend is a strip of the bands' colors.
bool showsContourColorBar(const BaseGrph& chart);
/// The style of the legend, but 1 for that strip: it never stands at the bands of the plotting area.
int drawnLegendStyle(const BaseGrph& chart);
/// All levels up to the highest value, in ascending order: the lower bounds of the bands.
std::vector<double> contourLevels(const BaseGrph& chart);
/// The z range, divided at the steps of the z scale: what the legend lists, lowest first.
std::vector<ContourBand> findContourBands(const BaseGrph& chart);
std::string contourLevelText(const BaseGrph& chart, double level);
COLORREF contourBandColor(const BaseGrph& chart, int band);
