#include "xy/plot/PlottingMethods.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr auto POINTS = EndRoom::Points;
constexpr auto AREAS = EndRoom::Areas;
constexpr auto BARS = EndRoom::Bars;
constexpr auto SINGLE = Stacking::None;
constexpr auto SUM = Stacking::Sum;
constexpr auto PERCENT = Stacking::Percent;

// clang-format off
constexpr PlottingMethod kMethods[] = {
    // number                 draw                  rank  room    stacking  for comparison
    {DVGPM_LINE,              plotLines,               1, POINTS, SINGLE,   true},
    {DVGPM_BAR,               plotBars,               10, BARS,   SINGLE,   false},
    {DVGPM_POINTS,            plotPoints,              5, POINTS, SINGLE,   true},
    {DVGPM_AREA,              plotAreas,              20, AREAS,  SINGLE,   false},
    {DVGPM_AREASTACKED,       plotStackedAreas,       15, AREAS,  SUM,      false},
    {DVGPM_AREASTACKEDPCT,    plotPercentAreas,       15, AREAS,  PERCENT,  false},
    {DVGPM_BARSTACKED,        plotBars,               12, BARS,   SUM,      false},
    {DVGPM_BARSTACKEDPCT,     plotBars,               12, BARS,   PERCENT,  false},
    {DVGPM_POINTSPLUSBFL,     plotBestFitLines,        7, POINTS, SINGLE,   true},
    {DVGPM_POINTSPLUSBFL2,    plotBestFitLines,        7, POINTS, SINGLE,   true},
    {DVGPM_HISTOGRAM,         plotHistogram,          10, POINTS, SINGLE,   false},
    {DVGPM_HIGHLOW,           plotHighLow,             8, BARS,   SINGLE,   false},
    {DVGPM_POINTSPLUSBFC,     plotBestFitCurves,       7, POINTS, SINGLE,   true},
    {DVGPM_POINTSPLUSBFC2,    plotBestFitCurves,       7, POINTS, SINGLE,   true},
    {DVGPM_POINTSPLUSSPLINE,  plotPointsAndSplines,    7, POINTS, SINGLE,   true},
    {DVGPM_SPLINE,            plotSplines,             1, POINTS, SINGLE,   true},
    {DVGPM_POINTSPLUSLINE,    plotPointsAndLines,      7, POINTS, SINGLE,   true},
    {DVGPM_HORZBAR,           plotBars,               10, BARS,   SINGLE,   false},
    {DVGPM_HORZBARSTACKED,    plotBars,               12, BARS,   SUM,      false},
    {DVGPM_HORZBARSTACKEDPCT, plotBars,               12, BARS,   PERCENT,  false},
    {DVGPM_STEP,              plotSteps,               1, POINTS, SINGLE,   true},
    {DVGPM_RIBBON,            plotRibbons,            19, POINTS, SINGLE,   true},
    // High/low items of two, three or four subsets that follow each other
    {25,                      plotHighLow,             8, BARS,   SINGLE,   false},
    {26,                      plotHighLow,             8, BARS,   SINGLE,   false},
    {27,                      plotHighLow,             8, BARS,   SINGLE,   false},
    {28,                      plotHighLow,             8, BARS,   SINGLE,   false},
    {29,                      plotHighLow,             8, BARS,   SINGLE,   false},
};
// clang-format on

constexpr PlottingMethod kNoMethod = {-1, nullptr, 2, POINTS, SINGLE, false};

} // namespace

int methodOf(int code)
{
    return code - std::clamp(code / 1000, 0, 3) * 1000;
}

const PlottingMethod& plottingMethod(int code)
{
    const auto found = std::find_if(std::begin(kMethods), std::end(kMethods),
        [method = methodOf(code)](const PlottingMethod& m) { return m.number == method; });
    return found == std::end(kMethods) ? kNoMethod : *found;
}
