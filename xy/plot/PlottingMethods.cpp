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
constexpr auto NOTHING = Updates::None;
constexpr auto ITSELF = Updates::Points;
constexpr auto WITH_WAY = Updates::WayToPoints;

// clang-format off
constexpr PlottingMethod kMethods[] = {
    // number                 draw                  rank  room    stacking  compares  partial update
    {DVGPM_LINE,              plotLines,               1, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_BAR,               plotBars,               10, BARS,   SINGLE,   false,    ITSELF},
    {DVGPM_POINTS,            plotPoints,              5, POINTS, SINGLE,   true,     ITSELF},
    {DVGPM_AREA,              plotAreas,              20, AREAS,  SINGLE,   false,    NOTHING},
    {DVGPM_AREASTACKED,       plotStackedAreas,       15, AREAS,  SUM,      false,    NOTHING},
    {DVGPM_AREASTACKEDPCT,    plotStackedAreas,       15, AREAS,  PERCENT,  false,    NOTHING},
    {DVGPM_BARSTACKED,        plotBars,               12, BARS,   SUM,      false,    ITSELF},
    {DVGPM_BARSTACKEDPCT,     plotBars,               12, BARS,   PERCENT,  false,    ITSELF},
    {DVGPM_POINTSPLUSBFL,     plotBestFitLines,        7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSBFL2,    plotBestFitLines,        7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_HISTOGRAM,         plotHistogram,          10, POINTS, SINGLE,   false,    NOTHING},
    {DVGPM_HIGHLOW,           plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {DVGPM_POINTSPLUSBFC,     plotBestFitCurves,       7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSBFC2,    plotBestFitCurves,       7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSSPLINE,  plotPointsAndSplines,    7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_SPLINE,            plotSplines,             1, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSLINE,    plotPointsAndLines,      7, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_HORZBAR,           plotBars,               10, BARS,   SINGLE,   false,    NOTHING},
    {DVGPM_HORZBARSTACKED,    plotBars,               12, BARS,   SUM,      false,    NOTHING},
    {DVGPM_HORZBARSTACKEDPCT, plotBars,               12, BARS,   PERCENT,  false,    NOTHING},
    {DVGPM_STEP,              plotSteps,               1, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_RIBBON,            plotRibbons,            19, POINTS, SINGLE,   true,     WITH_WAY},
    // Bubbles of scientific graphs
    {12,                      plotBubbles,             5, POINTS, SINGLE,   false,    ITSELF},
    // High/low items of two, three or four subsets that follow each other
    {25,                      plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {26,                      plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {27,                      plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {28,                      plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {29,                      plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
};
// clang-format on

constexpr PlottingMethod kNoMethod = {-1, nullptr, 2, POINTS, SINGLE, false, NOTHING};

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
