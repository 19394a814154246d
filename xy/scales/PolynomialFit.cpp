/*
 * Fits a polynomial to points by least squares, as a weighted sum of polynomials that are
 * orthogonal over those points. The constructor builds them one degree at a time and keeps a
 * weight, a shift and a share for each. Evaluation and coefficients() repeat the same recurrence
 * from these numbers, so all three loops must stay alike. Only through() tells whether a fit
 * exists.
 */
#include "xy/scales/PolynomialFit.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <vector>

namespace {

/// Squares below this share of the first are nothing but rounding.
constexpr double ROUNDING = 1e-22;

/// A point with the values of the last two polynomials there.
struct Sample {
    double x;
    double y;
    double last = 0;
    double current = 1;
};

} // namespace

std::optional<PolynomialFit> PolynomialFit::through(std::span<const DataPlace> points, int degree)
{
    if (points.empty())
        return std::nullopt;
    const PolynomialFit fit(points, std::clamp(degree, 0, HIGHEST_DEGREE));
    // One weight that is NAN or infinite, from the points or from too high a degree, makes the
    // whole fit void.
    const bool isSound =
        std::ranges::all_of(fit.m_weight, [](double weight) { return std::isfinite(weight); });
    return isSound ? std::optional(fit) : std::nullopt;
}

PolynomialFit::PolynomialFit(std::span<const DataPlace> points, int degree) : m_degree(degree)
{
    const auto [low, high] = std::ranges::minmax_element(points, {}, &DataPlace::x);
    // Halved before they are added, so that the sum of two huge values can't overflow.
    m_middle = low->x / 2 + high->x / 2;
    // With a single x the reach would be 0, and it is a divisor.
    m_reach = high->x > low->x ? high->x / 2 - low->x / 2 : 1;

    std::vector<Sample> samples;
    samples.reserve(points.size());
    for (const DataPlace& point : points)
        samples.push_back({toUnit(point.x), point.y});

    const double count = static_cast<double>(points.size());
    double lastSquares = 0;
    for (std::size_t k = 0; k <= static_cast<std::size_t>(degree); ++k) {
        double squares = 0;
        double moment = 0;
        double product = 0;
        for (const Sample& s : samples) {
            squares += s.current * s.current;
            moment += s.x * s.current * s.current;
            product += s.y * s.current;
        }
        // With fewer different x than degree + 1, a polynomial vanishes at all points: for x at -1
        // and 1 the second one is x * x - 1. Its weight would be 0 / 0 or noise.
        m_weight[k] = squares > count * ROUNDING ? product / squares : NAN;
        // The shift makes the next polynomial orthogonal to the current one, the share to the
        // last.
        m_shift[k] = moment / squares;
        m_share[k] = k > 0 ? squares / lastSquares : 0;
        lastSquares = squares;
        for (Sample& s : samples) {
            const double next = (s.x - m_shift[k]) * s.current - m_share[k] * s.last;
            s.last = s.current;
            s.current = next;
        }
    }
}

double PolynomialFit::operator()(double x) const
{
    const double unit = toUnit(x);
    double last = 0;
    double current = 1;
    double sum = 0;
    for (std::size_t k = 0; k <= static_cast<std::size_t>(m_degree); ++k) {
        sum += m_weight[k] * current;
        const double next = (unit - m_shift[k]) * current - m_share[k] * last;
        last = current;
        current = next;
    }
    return sum;
}

PolynomialFit::Coefficients PolynomialFit::coefficients(double origin) const
{
    // First in powers of the unit that the points lie in.
    const auto size = static_cast<std::size_t>(m_degree) + 1;
    Coefficients last{};
    Coefficients current{1};
    Coefficients sum{};
    for (std::size_t k = 0; k < size; ++k) {
        Coefficients next{};
        for (std::size_t power = 0; power < size; ++power) {
            sum[power] += m_weight[k] * current[power];
            // Multiplying by x moves each coefficient up one power. What the final round pushes
            // beyond the array is not needed.
            next[power] =
                (power > 0 ? current[power - 1] : 0) - m_shift[k] * current[power] - m_share[k] * last[power];
        }
        last = current;
        current = next;
    }
    // Then x - origin takes its place, from the highest power down.
    const double start = toUnit(origin);
    Coefficients result{};
    for (std::size_t k = size; k-- > 0;) {
        // Downwards, so that result[power - 1] is still the old value. Sums {1, 2} with start 3
        // and reach 2 become {7, 1}, as 1 + 2 * (3 + t / 2) = 7 + t.
        for (std::size_t power = size; power-- > 0;)
            result[power] = start * result[power] + (power > 0 ? result[power - 1] / m_reach : 0);
        result[0] += sum[k];
    }
    return result;
}
