#include "xy/scales/AxisTicks.h"

#include "xy/scales/AxisSteps.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double MOST_TICKS = 20000;

/// Steps are products of factors such as 2.5: a tick that lies this close to an end is on it, as a share of
/// the step, or of the range where that is shorter.
constexpr double END_TOLERANCE = 1e-6;
/// The same for steps of hosts, who may have worked them out in single precision: enough for 400 of them. An
/// axis that they end at 99.999 has no label at 100.
constexpr double HOST_END_TOLERANCE = 5e-5;

bool isMultiple(double value, double step)
{
    const double quotient = value / step;
    return std::abs(quotient - std::round(quotient)) <= LABEL_TOLERANCE;
}

/// That of the ticks, or of labels, whichever is not too fine.
double visibleStep(double tickStep, double labelStep, double finest)
{
    if (tickStep >= finest)
        return tickStep;
    return labelStep * std::max(1.0, std::ceil(finest / labelStep));
}

} // namespace

AxisTicks::AxisTicks(const AxisScale& scale, bool fromMinimum)
{
    const double labelStep = scale.dLabelStep / 100;
    const double span = scale.dMax - scale.dMin;
    if (!(scale.dTickStep > 0) || !(labelStep > 0) || !(span > 0) || !(scale.dPixelsPerUnit > 0))
        return;
    // Ticks can be told apart on the canvas, and as numbers.
    const double finest = std::max(1 / scale.dPixelsPerUnit, finestStep({scale.dMin, scale.dMax}));
    const double step = visibleStep(scale.dTickStep / 100, labelStep, finest);
    if (!(span / step < MOST_TICKS))
        return;

    const bool isZoomed = scale.dUnzoomedMin != 0 || scale.dUnzoomedMax != 0;
    const double start = fromMinimum ? scale.dMin : 0;
    const bool isChosen = scale.dChosenLabelStep != 0;
    const double tolerance = (isChosen ? END_TOLERANCE : HOST_END_TOLERANCE) * std::min(step, span);
    const double first = fromMinimum ? 0 : std::ceil((scale.dMin - tolerance) / step);
    const double last = std::floor((scale.dMax - start + tolerance) / step);
    for (double number = first; number <= last; ++number) {
        const double value = start + number * step;
        if (isZoomed && (value < scale.dUnzoomedMin - tolerance || value > scale.dUnzoomedMax + tolerance))
            continue;
        m_ticks.push_back(
            {value, (value - scale.dMin) * scale.dPixelsPerUnit, isMultiple(number * step, labelStep)});
    }
}
