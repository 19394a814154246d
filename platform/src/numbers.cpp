/*
 * Intersects rectangles and converts numbers to text and back. The formatting functions for
 * floating point take their digits from toText, and padded fills up to a width where one is given.
 * Since to_chars and from_chars do not depend on the locale, the decimal sign is a point.
 * ParseNumber answers unusable input with 0 and tells of it through its flag.
 */
#include "platform/numbers.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

namespace dvp {

namespace {

std::string toText(double value, std::chars_format format, int precision)
{
    // The longest double in fixed form has 309 digits before the point.
    std::array<char, 512> buffer;
    // A sign, 309 digits, a point and 100 decimals make 411 characters, so the clamped precision
    // fits the buffer.
    const auto [end, error] = std::to_chars(
        buffer.data(), buffer.data() + buffer.size(), value, format, std::clamp(precision, 0, 100));
    return error == std::errc() ? std::string(buffer.data(), end) : std::string();
}

std::string padded(std::string text, int width, char fill)
{
    const auto wanted = static_cast<std::size_t>(std::clamp(width, 0, 100));
    if (text.size() >= wanted)
        return text;
    // Zeros go behind a minus: -5 at width 4 becomes -005, while blanks go in front of it.
    const std::size_t sign = fill == '0' && !text.empty() && text[0] == '-' ? 1 : 0;
    return text.insert(sign, wanted - text.size(), fill);
}

} // namespace

bool IntersectRect(RECT* common, const RECT& a, const RECT& b)
{
    // Worked out before common is written, which may be a or b itself. Boxes that just touch, one
    // ending at 10 and the other starting there, do not meet.
    const RECT r{std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right),
        std::min(a.bottom, b.bottom)};
    const bool meet = r.left < r.right && r.top < r.bottom;
    if (common)
        *common = meet ? r : RECT{};
    return meet;
}

bool PtInRect(const RECT& rect, POINT point)
{
    return point.x >= rect.left && point.x < rect.right && point.y >= rect.top && point.y < rect.bottom;
}

std::string FormatFixed(double value, int decimals, int width)
{
    return padded(toText(value, std::chars_format::fixed, decimals), width, '0');
}

std::string FormatGeneral(double value, int digits)
{
    return toText(value, std::chars_format::general, std::max(digits, 1));
}

std::string FormatInt(std::int64_t value, int width)
{
    return padded(std::to_string(value), width, '0');
}

// Fills the first place in a printf-like format: "%06.2f m" with 3.14159 has fill 0, width 6 and
// precision 2, and gives "003.14 m". A kind it does not know returns the format unchanged, and
// later percent signs are copied as they are.
std::string FormatNumber(std::string_view format, double value)
{
    const std::size_t start = format.find('%');
    if (start == std::string_view::npos)
        return std::string(format);
    std::size_t at = start + 1;
    const auto number = [&] {
        int n = 0;
        // The cap keeps a long run of digits from overflowing n.
        for (; at < format.size() && format[at] >= '0' && format[at] <= '9'; ++at)
            n = std::min(n * 10 + (format[at] - '0'), 1000);
        return n;
    };
    // Looked at but not passed over: number reads it as a leading digit of the width.
    const char fill = at < format.size() && format[at] == '0' ? '0' : ' ';
    const int width = number();
    int precision = -1;
    if (at < format.size() && format[at] == '.') {
        ++at;
        precision = number();
    }
    while (at < format.size() && format[at] == 'l')
        ++at;
    const char kind = at < format.size() ? format[at] : '\0';
    std::string text;
    switch (kind) {
    case 'f':
        text = toText(value, std::chars_format::fixed, precision < 0 ? 6 : precision);
        break;
    case 'e':
        text = toText(value, std::chars_format::scientific, precision < 0 ? 6 : precision);
        break;
    case 'g':
        text = toText(value, std::chars_format::general, precision < 0 ? 6 : std::max(precision, 1));
        break;
    case 'd':
        text = std::to_string(static_cast<std::int64_t>(ToInt(value)));
        break;
    default:
        return std::string(format);
    }
    return std::string(format.substr(0, start)) + padded(std::move(text), width, fill) +
           std::string(format.substr(at + 1));
}

double ParseNumber(std::string_view text, bool* wholeText)
{
    const auto isBlank = [](char c) { return c == ' ' || c == '\t'; };
    while (!text.empty() && isBlank(text.front()))
        text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back()))
        text.remove_suffix(1);
    // from_chars takes a minus but no plus.
    if (text.starts_with('+'))
        text.remove_prefix(1);
    double value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Text such as 1e999 is out of range and gives 0; 12abc gives 12 with wholeText false.
    const bool sound = error == std::errc() && std::isfinite(value);
    if (wholeText)
        *wholeText = sound && end == text.data() + text.size();
    return sound ? value : 0;
}

} // namespace dvp
