/*
 * Gives curves 200, 400 or 800 steps, more on wider canvases.
 */
#include "xy/plot/CurveLine.h"

#include <algorithm>

int curveSteps(const BaseGrph& chart)
{
    const int wanted = chart.nCurveDensity == 0 ? 200 : chart.nCurveDensity == 2 ? 800 : 400;
    return std::max(wanted, chart.nCanvasWidth);
}
