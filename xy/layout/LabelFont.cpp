#include "xy/layout/LabelFont.h"

#include <algorithm>

namespace {

/// Width over height of a text cell
constexpr double CELL_ASPECT = 0.425532;

} // namespace

SIZE CellOfHeight(double height)
{
    const int whole = ToInt(height);
    return whole < 1 ? SIZE{} : SIZE{std::max(1, ToInt(whole * CELL_ASPECT)), whole};
}

SIZE ScaledCell(const BaseGrph& chart, double scale)
{
    return {ToInt(chart.nTextWidth * scale), ToInt(chart.nTextHeight * scale)};
}

int MeasureLabel(const BaseGrph& chart, SIZE cell, std::string_view text, int extra)
{
    return chart.MeasureText({.height = cell.cy,
        .width = cell.cx,
        .bold = chart.nActiveLabelBold,
        .italic = chart.nActiveLabelItalic,
        .underline = chart.nActiveLabelUnderline,
        .face = chart.szActiveLabelFont,
        .text = text,
        .extra = extra});
}
