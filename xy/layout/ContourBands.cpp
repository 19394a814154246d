#include "xy/layout/ContourBands.h"

#include <cmath>

namespace {

constexpr std::size_t MOST_BANDS = 1025;

} // namespace

bool ShowsContourBands(const BaseGrph& chart)
{
    return chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURCOLORS &&
           (chart.nContourLinesItem || chart.nContourColorsItem);
}

bool ShowsContourColorBar(const BaseGrph& chart)
{
    return chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURCOLORS && chart.nContourColorBarShown;
}

double FirstContourLevel(const BaseGrph& chart)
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

void FindContourBands(BaseGrph& chart)
{
    chart.contourBands.clear();
    if (!ShowsContourBands(chart) || chart.naLegendSubsets.GetAtSafe(0) < 0)
        return;
    const double interval = chart.zAxis.dLabelStep / 100;
    double low = FirstContourLevel(chart);
    while (low <= chart.zExtents.dMax && chart.contourBands.size() < MOST_BANDS) {
        const double high = low + interval;
        if (!(high > low))
            return;
        chart.contourBands.push_back(
            {FormatNumber(chart.zAxis.szLabelFormat, low), FormatNumber(chart.zAxis.szLabelFormat, high)});
        low = high;
    }
}

COLORREF ContourBandColor(const BaseGrph& chart, int band)
{
    return (chart.nActiveViewingStyle <= 0 ? chart.dwaSubsetColors : chart.dwaMonoSubsetColors)
        .GetAtSafe(band);
}
