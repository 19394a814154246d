/*
 * Translates an annotation code into its shape, line type or point symbol, and size by looking it
 * up in a table of code ranges. Codes outside the ranges give a shape of None, which shows just a
 * text.
 */
#include "xy/decor/AnnotationShapes.h"

#include <iterator>

namespace {

struct Codes {
    int first;
    int last;
    Shape shape;
    /// Of the first code; the others count on, or look up their line type
    int detail = 0;
    // If set, it must hold an entry for each code of the row, since the lookup checks no bounds.
    const int* lineTypes = nullptr;
    double size = 0.005f;
    int leastHalf = 2;
};

// The order follows the codes: 50 is the third of 48 to 55 and so gives PS_DOT. The row 38 to 44
// stops before FILLED.
constexpr int kOutlines[] = {
    PS_SOLID, PS_DASH, PS_DOT, PS_DASHDOT, PS_DASHDOTDOT, LINE_THICK, LINE_DOUBLE, FILLED};
constexpr int kPolylines[] = {PS_SOLID, LINE_THICK, LINE_DOUBLE, PS_DASH, PS_DOT, PS_DASHDOT, PS_DASHDOTDOT};
constexpr int kWideLines[] = {LINE_MEDIUM, LINE_BROAD, LINE_TRIPLE};

// clang-format off
constexpr Codes kCodes[] = {
    {1,   12,  Shape::Symbol,     0,  nullptr, 0.01f},
    {13,  24,  Shape::Symbol,     12, nullptr, 0.005f},
    {25,  36,  Shape::Symbol,     24, nullptr, 0.015f},
    {37,  37,  Shape::Pointer,    3,  nullptr, 0.0175f / 6, 1},
    {38,  44,  Shape::LineStart,  0,  kOutlines},
    {45,  45,  Shape::LineOn},
    {46,  46,  Shape::CornerA},
    {47,  47,  Shape::CornerB},
    {48,  55,  Shape::Rectangle,  0,  kOutlines},
    {56,  63,  Shape::RoundRect,  0,  kOutlines},
    {64,  71,  Shape::Ellipse,    0,  kOutlines},
    {72,  73,  Shape::Symbol,     72},
    {74,  74,  Shape::ListStart},
    {75,  75,  Shape::ListOn},
    {76,  76,  Shape::Polygon},
    {77,  83,  Shape::Polyline,   0,  kPolylines},
    {84,  84,  Shape::BlockStart},
    {85,  85,  Shape::BlockOn},
    {86,  86,  Shape::BlockEnd},
    {87,  89,  Shape::LineStart,  0,  kWideLines},
    {92,  99,  Shape::Symbol,     92, nullptr, 0.005f, 3},
    {100, 100, Shape::Symbol,     99, nullptr, 0.005f, 3},
    {103, 103, Shape::Reserved},
};
// clang-format on

} // namespace

AnnotationShape shapeOf(int code)
{
    for (const Codes& row : kCodes)
        if (code >= row.first && code <= row.last) {
            // Code 15 lies in the row 13 to 24, so its index is 2 and its detail 12 + 2 = 14.
            const int index = code - row.first;
            return {row.shape, row.lineTypes ? row.lineTypes[index] : row.detail + index, row.size,
                row.leastHalf};
        }
    return {};
}
