#pragma once

#include <cstdint>

/// A part of the whole, from 0 up to 1, for each of many turns: where there is room for one only, it says
/// which of several that is. Any longer stretch of turns meets all parts alike.
inline double goldenSection(int turn)
{
    return static_cast<double>(static_cast<std::uint32_t>(turn) * std::uint32_t{2654435769}) / 4294967296.0;
}
