#pragma once

#include "platform/numbers.h"

#include <algorithm>

/// Texts of less contrast to their ground are hard to read.
constexpr double READABLE = 2.8;

/// Contrast of two colors as eyes see it, 1 to 21.
inline double contrast(COLORREF a, COLORREF b)
{
    const auto brightness = [](COLORREF color) {
        const auto square = [](int channel) { return channel / 255.0 * channel / 255.0; };
        return 0.2126 * square(GetRValue(color)) + 0.7152 * square(GetGValue(color)) +
               0.0722 * square(GetBValue(color)) + 0.05;
    };
    const double ratio = brightness(a) / brightness(b);
    return std::max(ratio, 1 / ratio);
}
