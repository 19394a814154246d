#pragma once

#include "platform/gdi.h"

#include <string_view>

/// Measures texts. They have the same size on every target, so one context serves all pictures of a chart.
class Ruler {
public:
    Ruler() : m_dc(CreateCompatibleDC(0)) {}
    ~Ruler() { DeleteDC(m_dc); }
    Ruler(const Ruler&) = delete;
    Ruler& operator=(const Ruler&) = delete;

    /// For selecting the font to measure in
    HDC dc() const { return m_dc; }
    int widthOf(std::string_view text) const { return GetTextExtent(m_dc, text).cx; }

private:
    HDC m_dc;
};
