#pragma once

#include "xy/scales/AxisScale.h"

#include <functional>
#include <string>

/// What the steps of one axis depend on.
struct AxisStepsRequest {
    AxisRange range;
    double dPixelsPerUnit = 0;
    /// Canvas units that a label needs along the axis when labels stand so many data units apart. Without it
    /// the first choice holds, unless it has too many intervals.
    std::function<double(double)> labelRoom;
    int nMaxIntervals = 14;
    /// Labels stand at whole numbers only
    bool bWhole = false;
    /// Below one unit steps are 1/2, 1/4, ... 1/64
    bool bFractions = false;
};

/// Round distances for the labels and ticks of a linear axis: 1, 2 or 5 times a power of ten, as close as the
/// texts allow but no more than the wanted intervals. A range without a span has no steps.
class AxisSteps {
public:
    explicit AxisSteps(const AxisStepsRequest& request);
    /// The host's own steps, for data that are divided by ten to the power. As fractions its tenths and
    /// hundredths become 1/8, 1/32 and the like.
    /// Many hosts work in single precision, where 2.4 is 2.4000001: such a step counts as the decimal of six
    /// digits that it stands for, if there is one.
    static AxisSteps fixed(double label, double tick, int power = 0, bool fractions = false);

    double labelStep() const { return m_label; }
    double tickStep() const { return m_tick; }
    /// The label step with as many digits as labels have
    double writtenStep() const { return m_written; }

private:
    AxisSteps() = default;

    double m_label = 0;
    double m_tick = 0;
    double m_written = 0;
};

/// The closest steps that doubles can count at the ends of a range.
double finestStep(const AxisRange& range);

/// The decimals that a value needs among labels that stand `step` apart.
int decimalsOf(double value, double step);

/// The step of levels with as many digits as they have in legends: one of more than seven decimals is rounded
/// to a thousandth.
double writtenLevelStep(double step);

/// The printf format of labels that stand `step` apart, none further from 0 than `largest`.
struct LabelFormat {
    LabelFormat(double step, double largest, int minDecimals, bool fractions);
    std::string format;
};
