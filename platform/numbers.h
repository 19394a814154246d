#pragma once

#include "platform/api.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

namespace dvp {

struct POINT {
    std::int32_t x = 0;
    std::int32_t y = 0;
    friend bool operator==(const POINT&, const POINT&) = default;
};

/// A place between whole units.
struct PointF {
    double x = 0;
    double y = 0;
    friend bool operator==(const PointF&, const PointF&) = default;
};

struct SIZE {
    std::int32_t cx = 0;
    std::int32_t cy = 0;
    friend bool operator==(const SIZE&, const SIZE&) = default;
};

struct RECT {
    std::int32_t left = 0;
    std::int32_t top = 0;
    std::int32_t right = 0;
    std::int32_t bottom = 0;
    /// Hosts set corners to whatever they like: sides saturate.
    constexpr int width() const { return distance(left, right); }
    constexpr int height() const { return distance(top, bottom); }
    friend bool operator==(const RECT&, const RECT&) = default;

private:
    static constexpr int distance(std::int64_t from, std::int64_t to)
    {
        return static_cast<int>(std::clamp<std::int64_t>(to - from, INT32_MIN, INT32_MAX));
    }
};

/// Red + 256 green + 65536 blue; -1 is no colour.
using COLORREF = std::int32_t;

constexpr COLORREF RGB(int red, int green, int blue)
{
    return (red & 255) | (green & 255) << 8 | (blue & 255) << 16;
}
constexpr int GetRValue(COLORREF color)
{
    return color & 255;
}
constexpr int GetGValue(COLORREF color)
{
    return color >> 8 & 255;
}
constexpr int GetBValue(COLORREF color)
{
    return color >> 16 & 255;
}

/// True when the two share an area: touching is not meeting.
DVPLATFORM_API bool IntersectRect(RECT* common, const RECT& a, const RECT& b);
/// Right and bottom are outside.
DVPLATFORM_API bool PtInRect(const RECT& rect, POINT point);

/// Toward zero, saturating; what is not a number gives 0.
constexpr std::int32_t ToInt(double value)
{
    if (value != value)
        return 0;
    if (value >= 2147483647.0)
        return 2147483647;
    if (value <= -2147483648.0)
        return -2147483647 - 1;
    return static_cast<std::int32_t>(value);
}

// Numbers as texts, the same whatever the C locale.
/// "%.Nf", or "%0W.Nf" with a width.
DVPLATFORM_API std::string FormatFixed(double value, int decimals, int width = 0);
/// "%g", or "%.Ng".
DVPLATFORM_API std::string FormatGeneral(double value, int digits = 6);
/// "%d", or "%0Wd" with a width.
DVPLATFORM_API std::string FormatInt(std::int64_t value, int width = 0);
/// One number in a printf format of the kinds above ("%.2f", "%02d", "%g", "%.3e"), texts around it kept.
DVPLATFORM_API std::string FormatNumber(std::string_view format, double value);
/// The number at the start of the text, 0 when there is none.
DVPLATFORM_API double ParseNumber(std::string_view text, bool* wholeText = nullptr);

} // namespace dvp

using namespace dvp;
