#include "kinds/graph3d/SpaceLines.h"

#include "kinds/graph3d/SpaceLabels.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Annotations.h"

#include <cmath>

namespace {

// Lines that look like those of the grid, and may come and go with them: those with ticks alone, those with
// grid lines, and both with texts in their own color.
constexpr int TICK_LINE = 7;
constexpr int GRID_LINE = 8;
constexpr int OWN_COLORS = 14;
constexpr std::size_t LONGEST_TEXT = 63;

std::string textOf(const SGraph3D& chart, const CLabelArray& texts, int index)
{
    if (texts.IsEmpty())
        return "";
    std::string text(CutText(texts.GetLabelCopy(index), LONGEST_TEXT, chart.nCharacterSet));
    // A bar and a letter place the texts of flat charts.
    return text.starts_with('|') ? text.substr(std::min<std::size_t>(2, text.size())) : text;
}

/// Lines that follow the grid are whole with its lines, where only one axis has some with those of their own.
/// Extended ticks go with those of the x axis, on all axes.
bool isWhole(int lineType, int grid, SpaceDirection direction, bool areTicksExtended)
{
    const bool hasGrid = grid == GridLines::All || (grid == GridLines::Y && direction == SpaceDirection::Y);
    return (lineType == GRID_LINE && hasGrid) || (areTicksExtended && GridLines::hasX(grid));
}

} // namespace

void selectGridPen(const SGraph3D& chart, Canvas& canvas, HDC dc, COLORREF color)
{
    constexpr int types[] = {LINE_THIN, LINE_THICK, PS_DOT, PS_DASH};
    const int style = chart.nGridLineStyle;
    if (style >= GridStyle::Thin && style < GridStyle::OnePixel)
        canvas.gdi.SelectCachedPen(dc, types[style], color);
    else
        canvas.gdi.SelectCachedPen(dc, LinePen::solid(), color);
}

void selectLinePen(const SGraph3D& chart, Canvas& canvas, HDC dc, int lineType, COLORREF color)
{
    if (lineType == TICK_LINE || lineType == GRID_LINE)
        selectGridPen(chart, canvas, dc, color);
    else if (lineType >= 0 && lineType <= LINE_FINE)
        canvas.gdi.SelectCachedPen(dc, lineType, color);
    else
        canvas.gdi.SelectCachedPen(dc, LinePen::none(), color);
}

std::vector<SpaceLineMark> lineMarksOf(const SGraph3D& chart, SpaceDirection direction)
{
    const SpaceAxisFields& fields = fieldsOf(direction);
    std::vector<SpaceLineMark> marks;
    if (!(chart.*fields.linesAlwaysShown) && !chart.nActiveShowAnnotations)
        return marks;
    const NCDoubleArray& values = chart.*fields.lineValues;
    const DWordArrayMember& colors = chart.*fields.lineColors;
    const COLORREF usual = spaceLineColor(chart, wallGround(chart, direction));
    for (int i = 0; i < values.GetSize(); ++i) {
        SpaceLineMark mark;
        mark.place = chart.spaceAxes[direction].at(values[i]);
        mark.lineType = (chart.*fields.lineTypes).GetAtSafe(i);
        const bool hasOwnColor = mark.lineType == OWN_COLORS || mark.lineType == OWN_COLORS + 1;
        if (hasOwnColor)
            mark.lineType -= OWN_COLORS - TICK_LINE;
        const bool isGridLike = mark.lineType == TICK_LINE || mark.lineType == GRID_LINE;
        if (!std::isfinite(mark.place) || (isGridLike && chart.isTurning() && chart.nRotationDetail != 2))
            continue;
        const COLORREF own = colors.IsEmpty() ? DEFAULT_COLOR : colors.GetAtSafe(i);
        mark.color = annotationColor(chart, own == DEFAULT_COLOR ? usual : own);
        // Texts stand beside the cube.
        if (chart.nActiveViewingStyle != 0)
            mark.textColor = contrastToArea(chart);
        else if (isGridLike && !hasOwnColor)
            mark.textColor = readableBesideCube(chart, chart.dwCurDeskForeColor);
        else
            mark.textColor = own == DEFAULT_COLOR ? readableBesideCube(chart, mark.color) : own;
        mark.text = textOf(chart, chart.*fields.lineTexts, i);
        mark.isTick = isGridLike && !isWhole(mark.lineType, chart.ActiveGridLineControl, direction,
                                        chart.*fields.ticksExtended != 0);
        marks.push_back(std::move(mark));
    }
    return marks;
}
