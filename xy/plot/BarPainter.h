#pragma once

#include "xy/plot/BarPlaces.h"

/// How a bar is filled.
struct BarLook {
    COLORREF color = 0;
    int hatch = -1;

    friend bool operator==(const BarLook&, const BarLook&) = default;
    bool isHatched() const { return hatch >= HS_HORIZONTAL && hatch <= HS_DIAGCROSS; }
};

/// Draws bars flat, shaded or as solid ones.
class BarPainter {
public:
    /// Bars of a width, one for each of so many points.
    BarPainter(const BaseGrph& chart, double barWidth, int points, Canvas& canvas);

    void drawShadow(const Bar& bar, const BarLook& look) const;
    void draw(const RECT& rect, const BarLook& look, int subset);

private:
    /// True when the outline has a color of its own.
    bool selectPen(const BarLook& look);
    /// The faces behind the front: the upper or lower one, and the one on the right.
    void drawDepth(const RECT& front, COLORREF color);

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const int m_width;
    const bool m_solid;
    const int m_shadow;
    const int m_depth;
    SubsetFill m_fill;
};
