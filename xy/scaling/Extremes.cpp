/*
 * Finds the smallest and largest of values that lie together, skipping null and whatever is not
 * finite. Both entry points settle what null means for their type; one template then takes 16
 * bytes at a time and the rest singly.
 */
#include "xy/scaling/Extremes.h"

#include <cstddef>
#include <cstring>

namespace {

// Four floats or two doubles at once. Compilers find this by themselves only at some levels of optimisation.
template <class Value>
struct Lanes;
template <>
struct Lanes<float> {
    using Vector __attribute__((vector_size(16))) = float;
};
template <>
struct Lanes<double> {
    using Vector __attribute__((vector_size(16))) = double;
};

template <class Value>
Extremes find(std::span<const Value> values, Value null)
{
    using Vector = typename Lanes<Value>::Vector;
    constexpr std::size_t LANES = sizeof(Vector) / sizeof(Value);
    const Vector infinity = Vector{} + static_cast<Value>(INFINITY);
    const Vector nulls = Vector{} + null;
    Vector low = infinity;
    Vector high = -infinity;
    std::size_t i = 0;
    for (; i + LANES <= values.size(); i += LANES) {
        Vector v;
        std::memcpy(&v, values.data() + i, sizeof v);
        // NaN or infinity minus itself is NaN, which never equals 0, so both drop out. Compiling
        // for finite numbers only would break this test.
        const auto present = (v != nulls) & (v - v == 0);
        const Vector below = present ? v : infinity;
        const Vector above = present ? v : -infinity;
        low = below < low ? below : low;
        high = above > high ? above : high;
    }
    // Lanes that met no value still hold the infinities, which change nothing here.
    Extremes found;
    for (std::size_t lane = 0; lane < LANES; ++lane)
        found.take(Extremes{low[lane], high[lane]});
    for (; i < values.size(); ++i)
        if (values[i] != null && std::isfinite(values[i]))
            found.take(values[i]);
    return found;
}

} // namespace

Extremes extremesOf(std::span<const float> values, double null)
{
    // A null value that no float can hold is never met.
    const auto nearest = static_cast<float>(null);
    // For a null of 0.1, which no float holds exactly, NAN is passed: nothing equals it, so no
    // value is taken for null.
    return find(values, static_cast<double>(nearest) == null ? nearest : NAN);
}

Extremes extremesOf(std::span<const double> values, double null)
{
    return find(values, null);
}
