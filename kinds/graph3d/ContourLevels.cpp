/*
 * Places the levels that divide heights into bands of color. The constructor settles the step, the
 * first level and the counts, in this order, as each builds on the one before; bandOf and snapped
 * then measure heights in steps from the first level. Both allow for the same small rounding, so
 * that values meant to be on a level count as being there.
 */
#include "kinds/graph3d/ContourLevels.h"

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/SpaceLabels.h"
#include "xy/core/AxisChoices.h"
#include "xy/scales/AxisSteps.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int MOST_LEVELS = 1026;
/// Part of an interval by which heights may miss their level: data are often floats.
constexpr double ROUNDING = 3e-5;

} // namespace

ContourLevels::ContourLevels(const SGraph3D& chart) : m_chart(chart)
{
    const SpaceAxis& axis = chart.spaceAxes[SpaceDirection::Y];
    const double wanted = chart.dContourInterval;
    m_step = wanted > 0 && std::isfinite(wanted) ? wanted : axis.dLabelStep;
    m_first = axis.data.dMin;
    if (!chart.nStepsFromMinimum) {
        const double steps = m_first / m_step;
        // With step 10, a minimum of 25 starts at 20 and -25 at -30. A minimum of 20 stays, but
        // -20 goes down to -30.
        const bool isWhole = std::abs(steps - std::round(steps)) < 1e-9;
        // Below a negative minimum lies a whole band, whatever its place in the interval.
        m_first = m_step * (isWhole ? std::round(steps) - (m_first < 0 ? 1 : 0) : std::floor(steps));
    }
    const int limits = chart.nContourManualLimits;
    if (FixedLimits::hasMin(limits))
        m_first = chart.dContourManualMin;
    const auto countTo = [&](double highest) {
        return std::clamp(ToInt(std::floor((highest - m_first) / m_step + ROUNDING) + 1), 1, MOST_LEVELS);
    };
    const double last = FixedLimits::hasMax(limits) ? chart.dContourManualMax : axis.data.dMax;
    m_count = m_namedCount = countTo(last);
    // Goes on to the next multiple of the step: from 20 by 10, a maximum of 47 has 3 bands, but
    // names are counted up to 50, which makes 4.
    if (!FixedLimits::hasMax(limits) && !chart.nStepsFromMinimum)
        m_namedCount = countTo(last + m_step * (1 - beyondStep(last)));
}

double ContourLevels::beyondStep(double height) const
{
    // The part of a step past the last multiple, without regard to the sign: 47 by 10 gives 0.7.
    // Nearly whole steps give 0, not almost 1.
    const double steps = std::abs(height / m_step);
    return std::abs(steps - std::round(steps)) < ROUNDING ? 0 : steps - std::floor(steps);
}

COLORREF ContourLevels::color(int band) const
{
    return (m_chart.nActiveViewingStyle <= 0 ? m_chart.dwaSubsetColors : m_chart.dwaMonoSubsetColors)
        .GetAtSafe(band);
}

std::string ContourLevels::text(int band) const
{
    const double level = (*this)[band];
    // Added up, steps miss the 0 a little.
    const bool isZero = std::abs(level) < ROUNDING * m_step;
    return numberLabel(m_chart, SpaceDirection::Y, isZero ? 0 : level, writtenLevelStep(m_step), m_first);
}

int ContourLevels::bandOf(double height) const
{
    // -1 stands for heights below the first level; those above the last one belong to its band.
    // From 0 by 10, 9.9998 is in band 1 already, 9.999 still in band 0.
    return std::clamp(ToInt(std::floor((height - m_first) / m_step + ROUNDING)), -1, m_count - 1);
}

double ContourLevels::snapped(double height) const
{
    const double steps = std::round((height - m_first) / m_step);
    const double level = m_first + steps * m_step;
    // Works from both sides: with step 10, heights less than 0.0003 from a level move onto it.
    return std::abs(height - level) < ROUNDING * m_step ? level : height;
}
