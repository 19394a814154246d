#include "xy/core/BaseGrph.h"
#include "xy/core/DataMatrix.h"

#include <algorithm>
#include <cmath>

namespace {

int binsFor(int points)
{
    return points < 30 ? 7 : points < 70 ? 9 : points < 150 ? 11 : points < 250 ? 13 : 15;
}

} // namespace

bool BaseGrph::ShowsHistogramCounts() const
{
    return !m_faHistogramCounts.IsEmpty() &&
           std::equal(faZData.begin(), faZData.end(), m_faHistogramCounts.begin(), m_faHistogramCounts.end());
}

void BaseGrph::BuildHistogram()
{
    // Plotters and hosts read the counts from the z values. What a host has set meanwhile is its own again.
    if (!ShowsHistogramCounts())
        m_faHostZData = faZData;
    const int bins = binsFor(m_pVisiblePoints->GetSize());
    const AxisExtents& values = yExtents[FIRST_AXIS];
    m_nHistogramBins = bins;
    m_dHistogramBinWidth = (values.dFoundMax - values.dFoundMin) / bins;

    NCFloatArray counts;
    counts.SetSize(m_pVisibleSubsets->GetSize() * bins);
    const DataMatrix data(*this);
    int row = 0;
    for (const int subset : *m_pVisibleSubsets) {
        const int first = row++ * bins;
        if (m_naConstantSubsets.Contains(subset) || subsetRuns[FIRST_AXIS].isRightY(subset))
            continue;
        for (const int point : *m_pVisiblePoints) {
            const double value = data.y(subset, point);
            if (data.isMissingY(value))
                continue;
            const double distance = (values.bLog ? std::log10(value) : value) - values.dFoundMin;
            const int bin = std::clamp(ToInt(std::ceil(distance / m_dHistogramBinWidth)), 1, bins);
            ++counts[first + bin - 1];
        }
    }
    m_nHistogramMaxCount =
        1 + (counts.IsEmpty() ? 0 : ToInt(*std::max_element(counts.begin(), counts.end())));
    m_faHistogramCounts = counts;
    faZData = counts;
}

void BaseGrph::RestoreZData()
{
    if (ShowsHistogramCounts())
        faZData = m_faHostZData;
    m_faHistogramCounts.RemoveAll();
    m_faHostZData.RemoveAll();
}
