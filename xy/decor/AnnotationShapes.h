#pragma once

#include "entity/GdiCache.h"

/// What the code of a graph annotation draws.
enum class Shape {
    None,      ///< only its text
    Symbol,    ///< a point symbol
    Pointer,   ///< a text joined to its point by a line
    LineStart, ///< begins a line, and its detail says how the line is drawn
    LineOn,    ///< draws the line on to here
    CornerA,
    CornerB,
    Rectangle, ///< between the two corners, as the next two
    RoundRect,
    Ellipse,
    ListStart, ///< begins a list of points
    ListOn,
    Polygon, ///< ends the list and draws it
    Polyline,
    BlockStart, ///< begins a text of several lines
    BlockOn,
    BlockEnd, ///< writes them here
    Reserved, ///< keeps texts off the area between the two corners
};

constexpr int FILLED = -1;

struct AnnotationShape {
    Shape shape = Shape::None;
    /// Point symbol, or line type; FILLED for an area in the color of the annotation
    int detail = 0;
    /// Half the width of a symbol, as a share of the canvas
    double size = 0.005f;
    /// Smaller ones cannot be told apart.
    int leastHalf = 2;
};

AnnotationShape shapeOf(int code);
