#pragma once

#include "xy/scales/AxisScale.h"

#include <cmath>
#include <vector>

/// One tick of a logarithmic axis: dMultiplier x 10^(nDecade - nDecimals).
struct LogTick {
    double dPosition = 0; ///< on the scale of the axis, in decades
    double dMultiplier = 1;
    int nDecimals = 0; ///< digits of the multiplier behind its first one
    int nDecade = 0;
    bool bPowerOfTen = false;
    /// A power of ten on an axis that is labeled by them; its line is a grid line like those of linear axes
    bool bMajor = false;
    bool bLabeled = false;

    double value() const { return std::pow(10.0, dPosition); }
};

/// The ticks that a logarithmic axis can show, in ascending order. Wide axes have labels at the powers of
/// ten, narrow ones between them too, down to fractions of the first digit. An axis without a span has none.
class LogTicks {
public:
    explicit LogTicks(const AxisScale& scale);

    auto begin() const { return m_ticks.begin(); }
    auto end() const { return m_ticks.end(); }
    /// Decades that the axis touches. Between the powers of ten it has lines only while these are few.
    int decades() const { return m_lastDecade - m_firstDecade; }

private:
    struct Multipliers;
    void addDecades(const Multipliers& multipliers);
    void addDecade(int decade, const Multipliers& multipliers);

    double m_low = 0;
    double m_high = 0;
    int m_firstDecade = 0;
    int m_lastDecade = 0;
    std::vector<LogTick> m_ticks;
};
