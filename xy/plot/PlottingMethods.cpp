#include "xy/core/PlottingMethods.h"

#include <algorithm>
#include <span>

namespace {

constexpr auto ANY = PlacedBy::Any;
constexpr auto NUMBER = PlacedBy::Number;
constexpr auto VALUE = PlacedBy::Value;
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
    // number                 points  draw                  rank  room    stacking  compares  partial update
    {DVGPM_LINE,              ANY,    plotLines,               1, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_BAR,               ANY,    plotBars,               10, BARS,   SINGLE,   false,    ITSELF},
    {DVGPM_POINTS,            ANY,    plotPoints,              5, POINTS, SINGLE,   true,     ITSELF},
    {DVGPM_AREA,              ANY,    plotAreas,              20, AREAS,  SINGLE,   false,    NOTHING},
    {DVGPM_AREASTACKED,       NUMBER, plotStackedAreas,       15, AREAS,  SUM,      false,    NOTHING},
    {DVGPM_AREASTACKEDPCT,    NUMBER, plotStackedAreas,       15, AREAS,  PERCENT,  false,    NOTHING},
    {DVGPM_BARSTACKED,        NUMBER, plotBars,               12, BARS,   SUM,      false,    ITSELF},
    {DVGPM_BARSTACKEDPCT,     NUMBER, plotBars,               12, BARS,   PERCENT,  false,    ITSELF},
    {DVGPM_POINTSPLUSBFL,     ANY,    plotBestFitLines,        7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSBFL2,    NUMBER, plotBestFitLines,        7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_HISTOGRAM,         NUMBER, plotHistogram,          10, POINTS, SINGLE,   false,    NOTHING},
    {DVGPM_HIGHLOW,           ANY,    plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {DVGPM_POINTSPLUSBFC,     ANY,    plotBestFitCurves,       7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSBFC2,    NUMBER, plotBestFitCurves,       7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSSPLINE,  ANY,    plotPointsAndSplines,    7, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_SPLINE,            ANY,    plotSplines,             1, POINTS, SINGLE,   true,     NOTHING},
    {DVGPM_POINTSPLUSLINE,    ANY,    plotPointsAndLines,      7, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_HORZBAR,           NUMBER, plotBars,               10, BARS,   SINGLE,   false,    NOTHING},
    {DVGPM_HORZBARSTACKED,    NUMBER, plotBars,               12, BARS,   SUM,      false,    NOTHING},
    {DVGPM_HORZBARSTACKEDPCT, NUMBER, plotBars,               12, BARS,   PERCENT,  false,    NOTHING},
    {DVGPM_STEP,              ANY,    plotSteps,               1, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_RIBBON,            ANY,    plotRibbons,            19, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_BUBBLE,          VALUE,  plotBubbles,             5, POINTS, SINGLE,   false,    ITSELF},
    {DVGPM_STICK,           VALUE,  plotSticks,             15, POINTS, SINGLE,   false,    ITSELF},
    {DVGPM_CONTOURLINES,    VALUE,  plotContourLines,        2, POINTS, SINGLE,   false,    NOTHING},
    {DVGPM_CONTOURCOLORS,     VALUE,  plotContourColors,       2, POINTS, SINGLE,   false,    NOTHING},
    // High/low items of two, three or four subsets that follow each other
    {25,                      ANY,    plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {26,                      ANY,    plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {27,                      ANY,    plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {28,                      ANY,    plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
    {29,                      ANY,    plotHighLow,             8, BARS,   SINGLE,   false,    ITSELF},
};

/// Around a circle bars have no base line: their number means sticks from the center.
constexpr PlottingMethod kPolarMethods[] = {
    {DVGPM_LINE,              ANY,    plotLines,               1, POINTS, SINGLE,   true,     WITH_WAY},
    {DVGPM_BAR,               ANY,    plotSticks,             10, POINTS, SINGLE,   false,    ITSELF},
    {DVGPM_POINTS,            ANY,    plotPoints,              5, POINTS, SINGLE,   true,     ITSELF},
    {DVGPM_POINTSPLUSLINE,    ANY,    plotPointsAndLines,      7, POINTS, SINGLE,   true,     WITH_WAY},
};
// clang-format on

constexpr PlottingMethod kNoMethod = {-1, ANY, nullptr, 2, POINTS, SINGLE, false, NOTHING};

} // namespace

int methodOf(int code)
{
    return code - std::clamp(code / 1000, 0, 3) * 1000;
}

const PlottingMethod& plottingMethod(const BaseGrph& chart, int code)
{
    const int number = methodOf(code);
    const PlacedBy other = chart.m_bPointXAxis ? PlacedBy::Value : PlacedBy::Number;
    const std::span<const PlottingMethod> methods = chart.nObjectType == DVOT_PGRAPH
                                                        ? std::span<const PlottingMethod>(kPolarMethods)
                                                        : std::span<const PlottingMethod>(kMethods);
    const auto found = std::find_if(methods.begin(), methods.end(),
        [&](const PlottingMethod& method) { return method.number == number && method.points != other; });
    return found == methods.end() ? kNoMethod : *found;
}

Stacking stackingOn(const BaseGrph& chart, AxisPosition position, int code)
{
    return chart.numberAt(position) == chart.m_nCurrentAxis ? plottingMethod(chart, code).stacking
                                                            : Stacking::None;
}

void orderForDrawing(const BaseGrph& chart, NCUIntArray& subsets)
{
    if (chart.naSubsetPlottingMethods.IsEmpty() || chart.nSubsetOrderKept)
        return;
    const auto rankOf = [&](int subset) {
        return plottingMethod(chart, chart.naSubsetPlottingMethods.GetAtSafe(subset)).rank;
    };
    std::stable_sort(subsets.values().begin(), subsets.values().end(),
        [&](int a, int b) { return rankOf(a) > rankOf(b); });
}

bool drawsBars(const BaseGrph& chart)
{
    bool found = false;
    forEachMethod(chart, [&](const PlottingMethod& method) { found |= method.room == EndRoom::Bars; });
    return found;
}

bool drawsShares(const BaseGrph& chart)
{
    bool found = false;
    forEachMethod(
        chart, [&](const PlottingMethod& method) { found |= method.stacking == Stacking::Percent; });
    return found;
}
