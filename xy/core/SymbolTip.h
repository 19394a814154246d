#pragma once

#include "platform/numbers.h"

/// Where a point symbol moves so that its tip lies on the point, in half symbols: triangles and arrows have
/// one. Symbols are counted as drawPointSymbol does.
constexpr POINT symbolTipShift(int symbol)
{
    constexpr POINT arrows[] = {{0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}};
    constexpr int FIRST_ARROW = 92;
    if (symbol >= FIRST_ARROW && symbol < FIRST_ARROW + 8)
        return arrows[symbol - FIRST_ARROW];
    // Three groups of the same twelve figures, the last four of which are triangles.
    if (symbol < 0 || symbol >= 36 || symbol % 12 < 8)
        return {0, 0};
    return {0, symbol % 12 < 10 ? 1 : -1};
}
