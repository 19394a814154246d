#include "xy/scales/LogTicks.h"

#include "platform/numbers.h"

#include <algorithm>

namespace {

/// Positions are sums of logarithms: an end that is a round number must still count. On the narrowest axes
/// that much would be a step.
constexpr double TOLERANCE = 1e-9;
constexpr double TOLERATED_SHARE = 1e-3;
constexpr int MOST_DECADES = 330;
constexpr int MOST_DECIMALS = 12;

/// What the labels of an axis are, from wide to narrow.
enum class Detail { Powers, EvenDigits, Digits, Decimals };

} // namespace

/// By the range alone: labels whose texts have no room are left out when they are drawn.
struct LogTicks::Multipliers {
    Detail detail = Detail::Powers;
    int decimals = 0;
    double step = 1;
    /// Decades that have ticks
    int first;
    int end;

    Multipliers(double low, double high) : first(ToInt(std::floor(low))), end(ToInt(std::ceil(high)))
    {
        if (std::floor(high) - std::floor(low) >= 2)
            return;
        if (high - low > 0.6) {
            detail = Detail::EvenDigits;
            return;
        }
        detail = Detail::Digits;
        // The next multiplier follows m after 1 / (m ln 10) decades, and m is about ten times the part of its
        // decade that lies below it. So the range holds some 23 * reach of them: below five, decimals in
        // steps of 5, 2 or 1 make five to twelve.
        const double part = std::max(low - std::floor(low), high - std::floor(high));
        const double reach = (high - low) / std::min(10.0, 1 / part) * (1 - TOLERANCE);
        for (double few = 0.2; reach <= few && decimals < MOST_DECIMALS;
             few = 0.2 * std::pow(10.0, -decimals)) {
            detail = Detail::Decimals;
            ++decimals;
            step = few / 4 >= reach ? 1 : few / 2 >= reach ? 2 : 5;
        }
    }

    /// The next finer ones, if there are any.
    bool refine()
    {
        if (detail != Detail::Decimals || step == 1) {
            if (decimals == MOST_DECIMALS)
                return false;
            detail = Detail::Decimals;
            ++decimals;
            step = 5;
        } else {
            step = step == 5 ? 2 : 1;
        }
        return true;
    }

    bool labels(double multiplier, bool isPower) const
    {
        if (detail == Detail::EvenDigits)
            return isPower || std::fmod(multiplier, 2) == 0;
        return isPower || detail != Detail::Powers;
    }
};

LogTicks::LogTicks(const AxisScale& scale) : m_low(scale.dMin), m_high(scale.dMax)
{
    if (!(m_high > m_low) || std::abs(m_low) > MOST_DECADES || std::abs(m_high) > MOST_DECADES)
        return;
    m_firstDecade = ToInt(std::floor(m_low));
    m_lastDecade = ToInt(std::ceil(m_high));
    // A view that is zoomed out has no ticks beyond the data.
    if (scale.dUnzoomedMin < scale.dUnzoomedMax) {
        m_low = std::max(m_low, scale.dUnzoomedMin);
        m_high = std::min(m_high, scale.dUnzoomedMax);
        if (m_low >= m_high)
            return;
    }
    Multipliers multipliers(m_low, m_high);
    addDecades(multipliers);
    // One label tells no scale.
    const auto hasScale = [this] { return std::ranges::count_if(m_ticks, &LogTick::bLabeled) > 1; };
    while (!hasScale() && multipliers.refine()) {
        m_ticks.clear();
        addDecades(multipliers);
    }
}

void LogTicks::addDecades(const Multipliers& multipliers)
{
    for (int decade = multipliers.first; decade < multipliers.end; ++decade)
        addDecade(decade, multipliers);
}

void LogTicks::addDecade(int decade, const Multipliers& multipliers)
{
    const double tolerance = std::min(TOLERANCE, TOLERATED_SHARE * (m_high - m_low));
    const bool isFirst = decade == multipliers.first;
    const double one = std::pow(10.0, multipliers.decimals);
    double step = multipliers.step;
    double last = 10 * one;
    double multiplier = isFirst ? 1 : 2;
    if (multipliers.detail == Detail::Decimals) {
        if (!isFirst)
            step = 1;
        // The next decade begins with this one's last.
        if (decade < multipliers.end - 1)
            last -= step;
        const double lowest = std::pow(10.0, std::max(0.0, m_low - decade)) * one;
        multiplier = std::floor(lowest / step) * step;
    }
    for (; multiplier <= last; multiplier += step) {
        const double position = std::log10(multiplier / one) + decade;
        if (position > m_high + tolerance)
            return;
        if (position < m_low - tolerance)
            continue;
        LogTick tick;
        tick.dPosition = position;
        tick.dMultiplier = multiplier;
        tick.nDecimals = multipliers.decimals;
        tick.nDecade = decade;
        tick.bPowerOfTen = multiplier == one || multiplier == 10 * one;
        tick.bMajor = tick.bPowerOfTen &&
                      (multipliers.detail == Detail::Powers || multipliers.detail == Detail::EvenDigits);
        tick.bLabeled = multipliers.labels(multiplier, tick.bPowerOfTen);
        m_ticks.push_back(tick);
    }
}
