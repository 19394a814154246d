/*
 * Makes a repeatable stream of numbers by the SplitMix64 method: each call moves a 64-bit state on
 * by a constant and mixes a copy of it, and the other draws are derived from that.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>

/// The same numbers from the same seed, everywhere.
class Random {
public:
    explicit Random(std::uint64_t seed) : m_state(seed) {}

    std::uint64_t next()
    {
        std::uint64_t mixed = m_state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }
    /// From 0 to one less
    int below(std::size_t count) { return static_cast<int>(next() % count); }
    bool chance(int percent) { return below(100) < percent; }
    /// From 0 to 1
    double share() { return static_cast<double>(next() >> 11) / (1ULL << 53); }
    double between(double low, double high) { return low + share() * (high - low); }
    template <class List>
    const auto& pick(const List& list)
    {
        // The list must not be empty, as below(0) would divide by zero, and must outlive the
        // reference returned.
        return *std::next(std::begin(list), below(std::size(list)));
    }

private:
    std::uint64_t m_state;
};
