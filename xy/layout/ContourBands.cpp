/*
 * Divides the z range of a contour chart at the steps of its z scale and supplies the bounds,
 * texts and colors of the resulting bands. firstLevel finds where the lowest band starts,
 * contourLevels counts upward from there, and findContourBands turns each level into a band with
 * two texts and a color.
 */
#include "xy/layout/ContourBands.h"

#include "dvmethods.h"
#include "xy/scaling/AxisControls.h"
#include "xy/scaling/LabelText.h"

#include <cmath>

namespace {

constexpr int MOST_BANDS = 1025;

// With an interval of 5, a minimum of 12 is 2.4 steps and gives 10, while -12 gives -15. A minimum
// of -10 is exactly -2 steps and moves one further, also to -15. The tolerance keeps a quotient
// such as 2.9999999999 from being floored to 2.
double firstLevel(const BaseGrph& chart)
{
    const double interval = chart.zAxis.dLabelStep / 100;
    const double low = chart.zExtents.dMin;
    if (chart.nStepsFromMinimum || !(interval > 0))
        return low;
    const double steps = low / interval;
    const bool isWhole = std::abs(steps - std::round(steps)) < 1e-9;
    const double level = isWhole ? std::round(steps) : std::floor(steps);
    // Below a negative minimum lies a whole band, whatever its place in the interval.
    return interval * (low < 0 && isWhole ? level - 1 : level);
}

} // namespace

bool showsContourBands(const BaseGrph& chart)
{
    return chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURCOLORS && hasHeights(chart);
}

bool showsContourColorBar(const BaseGrph& chart)
{
    return chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURCOLORS && chart.nContourColorBarShown;
}

int drawnLegendStyle(const BaseGrph& chart)
{
    return showsContourColorBar(chart) ? LegendStyle::TextsBeside : chart.nLegendStyle;
}

std::vector<double> contourLevels(const BaseGrph& chart)
{
    std::vector<double> levels;
    const double interval = chart.zAxis.dLabelStep / 100;
    const double first = firstLevel(chart);
    // An interval of zero or less yields no level, as the very first one is not below its
    // successor.
    for (int band = 0; band < MOST_BANDS; ++band) {
        // Multiplying instead of adding up keeps rounding errors from growing with the band.
        const double level = first + band * interval;
        // Steps may be too small to make a difference.
        if (!(level <= chart.zExtents.dMax) || !(level + interval > level))
            break;
        levels.push_back(level);
    }
    return levels;
}

std::string contourLevelText(const BaseGrph& chart, double level)
{
    LabelStyle style;
    style.szFormat = chart.zAxis.szLabelFormat;
    style.szDecimal = chart.objectIntl.sDecimal;
    return LabelText(std::move(style)).at(level);
}

std::vector<ContourBand> findContourBands(const BaseGrph& chart)
{
    std::vector<ContourBand> bands;
    if (!showsContourBands(chart) || chart.naLegendSubsets.GetAtSafe(0) < 0)
        return bands;
    const double interval = chart.zAxis.dLabelStep / 100;
    // The number of bands stored so far is the color index of the next. The last upper bound may
    // lie above the maximum.
    for (const double level : contourLevels(chart))
        bands.push_back({contourLevelText(chart, level), contourLevelText(chart, level + interval),
            contourBandColor(chart, static_cast<int>(bands.size()))});
    return bands;
}

COLORREF contourBandColor(const BaseGrph& chart, int band)
{
    return (chart.nActiveViewingStyle <= 0 ? chart.dwaSubsetColors : chart.dwaMonoSubsetColors)
        .GetAtSafe(band);
}
