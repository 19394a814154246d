#pragma once

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Walls.h"

#include <string>
#include <vector>

/// A line that the host has put at one value of an axis.
struct SpaceLineMark {
    double place;
    int lineType;
    COLORREF color;
    COLORREF textColor;
    std::string text;
    /// Only its ends are marked, like the ticks of an axis
    bool isTick;
};

/// The pen of a line type. Two of them look like the grid lines, and unknown ones draw nothing.
void selectLinePen(const SGraph3D& chart, Canvas& canvas, HDC dc, int lineType, COLORREF color);
void selectGridPen(const SGraph3D& chart, Canvas& canvas, HDC dc, COLORREF color);

/// The lines of an axis that are to be seen now.
std::vector<SpaceLineMark> lineMarksOf(const SGraph3D& chart, SpaceDirection direction);
