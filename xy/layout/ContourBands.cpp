#include "xy/layout/ContourBands.h"

#include "xy/scaling/AxisControls.h"
#include "xy/scaling/LabelText.h"

#include <cmath>

namespace {

constexpr int MOST_BANDS = 1025;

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

bool ShowsContourBands(const BaseGrph& chart)
{
    return chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURCOLORS && hasHeights(chart);
}

bool ShowsContourColorBar(const BaseGrph& chart)
{
    return chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURCOLORS && chart.nContourColorBarShown;
}

int DrawnLegendStyle(const BaseGrph& chart)
{
    return ShowsContourColorBar(chart) ? 1 : chart.nLegendStyle;
}

std::vector<double> ContourLevels(const BaseGrph& chart)
{
    std::vector<double> levels;
    const double interval = chart.zAxis.dLabelStep / 100;
    const double first = firstLevel(chart);
    for (int band = 0; band < MOST_BANDS; ++band) {
        const double level = first + band * interval;
        // Steps may be too small to make a difference.
        if (!(level <= chart.zExtents.dMax) || !(level + interval > level))
            break;
        levels.push_back(level);
    }
    return levels;
}

std::string ContourLevelText(const BaseGrph& chart, double level)
{
    LabelStyle style;
    style.szFormat = chart.zAxis.szLabelFormat;
    style.szDecimal = chart.objectIntl.sDecimal;
    return LabelText(std::move(style)).at(level);
}

std::vector<ContourBand> FindContourBands(const BaseGrph& chart)
{
    std::vector<ContourBand> bands;
    if (!ShowsContourBands(chart) || chart.naLegendSubsets.GetAtSafe(0) < 0)
        return bands;
    const double interval = chart.zAxis.dLabelStep / 100;
    for (const double level : ContourLevels(chart))
        bands.push_back({ContourLevelText(chart, level), ContourLevelText(chart, level + interval),
            ContourBandColor(chart, static_cast<int>(bands.size()))});
    return bands;
}

COLORREF ContourBandColor(const BaseGrph& chart, int band)
{
    return (chart.nActiveViewingStyle <= 0 ? chart.dwaSubsetColors : chart.dwaMonoSubsetColors)
        .GetAtSafe(band);
}
