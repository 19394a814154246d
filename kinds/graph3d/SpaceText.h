#pragma once

#include "kinds/graph3d/View.h"
#include "platform/gdi.h"

#include <array>
#include <string_view>
#include <vector>

class Canvas;
class SGraph3D;

/// Where a text stands that may be turned, counterclockwise in degrees.
struct TextPlace {
    PicturePoint middle;
    /// Along the text and across it
    SIZE size;
    double angle = 0;

    PicturePoint ahead() const;
    /// What it covers, letter by letter
    std::vector<RECT> boxes() const;
    std::array<POINT, 4> corners() const;
};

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
