#pragma once

#include "kinds/graph3d/View.h"
#include "platform/gdi.h"

#include <string_view>

class Canvas;
class SGraph3D;

/// Writes texts in the label font, each around a middle, level or turned.
class SpaceText {
public:
    /// The angle is counterclockwise, in degrees.
    SpaceText(const SGraph3D& chart, SIZE cell, double angle = 0);
    ~SpaceText();
    SpaceText(const SpaceText&) = delete;
    SpaceText& operator=(const SpaceText&) = delete;

    /// Along the text and across it
    SIZE sizeOf(std::string_view text) const;
    void write(
        Canvas& canvas, HDC dc, std::string_view text, const PicturePoint& middle, COLORREF color) const;

private:
    const SGraph3D& m_chart;
    SIZE m_cell;
    double m_angle;
    HFONT m_font;
};
