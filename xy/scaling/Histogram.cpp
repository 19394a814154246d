#include "xy/scaling/Histogram.h"

#include "xy/core/DataMatrix.h"

#include <algorithm>
#include <cmath>

namespace {

int binsFor(int points)
{
    return points < 30 ? 7 : points < 70 ? 9 : points < 150 ? 11 : points < 250 ? 13 : 15;
}

} // namespace

void countHistogram(const BaseGrph& c, XYScales& scales)
{
    const int bins = binsFor(c.visiblePoints.GetSize());
    const AxisExtents& values = c.yExtents[FIRST_AXIS];
    const double width = (values.dFoundMax - values.dFoundMin) / bins;

    NCFloatArray counts;
    counts.SetSize(c.visibleSubsets.GetSize() * bins);
    const DataMatrix data(c);
    int row = 0;
    for (const int subset : c.visibleSubsets) {
        const int first = row++ * bins;
        if (c.constantSubsets.holds(subset) || c.subsetRuns[FIRST_AXIS].isRightY(subset))
            continue;
        for (const int point : c.visiblePoints) {
            const double value = data.y(subset, point);
            if (data.isMissingY(value))
                continue;
            const double distance = (values.bLog ? std::log10(value) : value) - values.dFoundMin;
            const int bin = std::clamp(ToInt(std::ceil(distance / width)), 1, bins);
            ++counts[first + bin - 1];
        }
    }
    scales.m_nHistogramBins = bins;
    scales.m_dHistogramBinWidth = width;
    scales.m_nHistogramMaxCount =
        1 + (counts.IsEmpty() ? 0 : ToInt(*std::max_element(counts.begin(), counts.end())));
    scales.m_faHistogramCounts = counts;
}

double histogramCount(const BaseGrph& c, int place, int bin)
{
    return static_cast<double>(c.m_faHistogramCounts.GetAtSafe(place * c.m_nHistogramBins + bin));
}
