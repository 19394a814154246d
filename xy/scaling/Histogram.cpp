/*
 * Sorts the values in view into equally wide bins and writes the bounds between them.
 * countHistogram() needs the extents of the first y axis and stores a row of counts per subset in
 * view; the other functions read its results from the chart, so they must have arrived there
 * first. On a logarithmic axis, extents, widths and bounds are logarithms to base 10.
 */
#include "xy/scaling/Histogram.h"

#include "xy/core/DataMatrix.h"
#include "xy/scaling/LabelText.h"
#include "xy/scaling/ValueText.h"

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
    const AxisExtents& values = scales.yExtents[FIRST_AXIS];
    const double width = (values.dFoundMax - values.dFoundMin) / bins;
    // Readings with few decimals lie on bounds, but for their rounding. They belong to the bin below.
    const double largest = std::max(std::abs(values.dFoundMin), std::abs(values.dFoundMax)) + values.bLog;
    // The gap between neighbouring numbers of that size: for 100 in single precision 2 to the
    // power of 6 - 23, about 0.0000076. Logarithms add 1 above because their error does not shrink
    // as they near 0.
    const double rounding = std::ldexp(1.0, std::ilogb(largest) - (c.nYDataDouble ? 52 : 23));
    const double tolerance = std::min(rounding / width, 0.1);

    NCFloatArray counts;
    counts.SetSize(c.visibleSubsets.GetSize() * bins);
    const DataMatrix data(c);
    int row = 0;
    for (const int subset : c.visibleSubsets) {
        // Skipped subsets use up their row too, because histogramCount() finds rows by the place
        // in view.
        const int first = row++ * bins;
        if (c.constantSubsets.holds(subset) || c.placeOf(subset).rightY)
            continue;
        for (const int point : c.visiblePoints) {
            const double value = data.y(subset, point);
            if (data.isMissingY(value))
                continue;
            const double distance = (values.bLog ? std::log10(value) : value) - values.dFoundMin;
            // With a minimum of 0 and a width of 10, a value of 20 gives 2 and falls into the bin
            // from 10 to 20. The minimum gives 0 and is lifted into bin 1.
            const int bin = std::clamp(ToInt(std::ceil(distance / width - tolerance)), 1, bins);
            ++counts[first + bin - 1];
        }
    }
    scales.m_nHistogramBins = bins;
    scales.m_dHistogramBinWidth = width;
    scales.m_nHistogramMaxCount =
        1 + (counts.IsEmpty() ? 0 : ToInt(*std::max_element(counts.begin(), counts.end())));
    scales.m_faHistogramCounts = counts;
}

std::string histogramBound(const BaseGrph& c, int bound)
{
    const AxisExtents& values = c.yExtents[FIRST_AXIS];
    LabelStyle style;
    style.szDecimal = c.objectIntl.sDecimal;
    style.szExponentLetters = c.szScaleSuffixes;
    style.nCharacterSet = c.nCharacterSet;
    if (values.bLog) {
        style.szPrefix = 'e';
    } else {
        style.nExponent = c.axes[FIRST_AXIS].nYExponent;
        style.dFactor = unitFactor(c, style.nExponent, Units::OfLabels);
    }
    // Bounds that lie close together need more decimals than the chart's values: the higher digit counts.
    const double distance = c.m_dHistogramBinWidth * style.dFactor;
    // A distance of 0.25 gives 0.6 and so one decimal. At most 9 keeps it to a single digit, which
    // the comparison of formats as texts relies on.
    const int decimals = distance > 0 ? std::clamp(ToInt(std::ceil(-std::log10(distance))), 0, 9) : 0;
    style.szFormat = std::max<std::string>(c.szValueFormat, "%." + FormatInt(decimals) + "f");
    return LabelText(std::move(style)).at(values.dFoundMin + bound * c.m_dHistogramBinWidth);
}

std::string longestHistogramBound(const BaseGrph& c)
{
    std::string longest;
    for (int bound = 0; bound <= c.m_nHistogramBins; ++bound)
        if (std::string text = histogramBound(c, bound); text.size() > longest.size())
            longest = std::move(text);
    return longest;
}

double histogramCount(const BaseGrph& c, int place, int bin)
{
    return static_cast<double>(c.m_faHistogramCounts.GetAtSafe(place * c.m_nHistogramBins + bin));
}
