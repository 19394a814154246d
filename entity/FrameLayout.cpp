/*
 * Works out the text and line sizes of a picture and cuts the canvas down to the area left for the
 * chart. layOutFrame measures first, then takes off margins, frame, titles and outer tables in
 * turn. Its steps write to the layout, which is the chart's own part, and later steps read the
 * results back through the chart, so their order matters.
 */
#include "entity/FrameLayout.h"

#include "entity/RBaseEnt.h"
#include "entity/TextCell.h"

#include <algorithm>

namespace {

/// On larger targets thin lines would be too thin to see.
constexpr int LARGE_FOR_LINES = 2000;

void measureTexts(const RBaseEnt& chart, PictureLayout& picture, int highestText)
{
    const SIZE whole = baseTextCell(chart);
    const SIZE cell = whole.cy > highestText ? cellOfHeight(highestText) : whole;
    picture.nTextWidth = cell.cx;
    picture.nTextHeight = cell.cy;
    picture.nMainTitleHeight = scaledTextCell(chart, chart.fTitleTextScale * 1.5).cy;
    picture.nSubTitleHeight = scaledTextCell(chart, chart.fTitleTextScale).cy;
}

void measureLines(const RBaseEnt& chart, PictureLayout& picture)
{
    picture.nShadowOffsetX = picture.nShadowOffsetY = shadowDepth(chart, chart.nBorderStyle);
    const double line = chart.nCanvasWidth * 0.0276759;
    const bool large = chart.nCanvasWidth >= LARGE_FOR_LINES || chart.nCanvasHeight >= LARGE_FOR_LINES;
    // At a canvas width of 2000 this is about 3.3 pixels.
    picture.nLineWidth = large ? ToInt(line * 0.06) : 1;
    picture.nHeavyLineWidth = ToInt(line * 0.11);
    // In a window this is 0.2 percent of the width: 1500 gives 3, while 800 would give 1.6 and
    // ends up as 2.
    picture.nBevelWidth = std::max(ToInt(chart.nCanvasWidth * (chart.GetSafeHwnd() ? 0.002 : 0.0014434)), 2);
}

RECT insideMargins(const RBaseEnt& chart)
{
    const auto across = [&](int setting) {
        return ToInt(chart.nTextWidth / CELL_ASPECT * usableMargin(setting) / 100);
    };
    const auto down = [&](int setting) {
        // Heights start from the text's width too, so equal settings give margins of about equal
        // size on all sides.
        return ToInt(ToInt(chart.nTextWidth * usableMargin(setting) / 100.0) / CELL_ASPECT);
    };
    return {across(chart.nLeftMargin), down(chart.nTopMargin),
        chart.nCanvasWidth - across(chart.nRightMargin), chart.nCanvasHeight - down(chart.nBottomMargin)};
}

/// The area without what its frame needs outside it. Kinds take off the shadow's offset themselves.
RECT insideFrame(const RBaseEnt& chart, RECT area)
{
    const int bevel = chart.nBorderStyle == BORDER_INSET ? chart.nBevelWidth : 0;
    const int line = chart.nBorderStyle == BORDER_SHADOW ? SHADOW_BEYOND
                     : chart.nBorderStyle == BORDER_NONE ? 0
                                                         : chart.nLineWidth;
    // The line is taken off at the right and bottom only. An inset border with a bevel of 2 and a
    // line of 1 costs 2 pixels at the left and 3 at the right.
    return {area.left + bevel, area.top + bevel, area.right - bevel - line, area.bottom - bevel - line};
}

RECT betweenTitles(const RBaseEnt& chart, RECT area)
{
    const auto linesHeight = [&](const CLabelArray& lines, float scale) {
        return scaledLength(chart, chart.nTextHeight, static_cast<double>(scale) * lines.GetSize());
    };
    const int above = (chart.szMainTitle.empty() ? 0 : chart.nMainTitleHeight) +
                      (chart.szSubTitle.empty() ? 0 : chart.nSubTitleHeight) +
                      linesHeight(chart.szaTopLines, chart.fTopLineTextScale);
    const int below = linesHeight(chart.szaBottomLines, chart.fBottomLineTextScale);
    // The gap is added at the top even when there are only bottom lines.
    area.top += above + (above + below > 0 ? chart.nSubTitleHeight / 4 : 0);
    area.bottom -= below;
    return area;
}

} // namespace

void layOutFrame(const RBaseEnt& chart, PictureLayout& picture, ChartTables& tables, int highestText)
{
    measureTexts(chart, picture, highestText);
    measureLines(chart, picture);
    picture.rcDrawArea = insideMargins(chart);
    picture.rcGraphArea = betweenTitles(chart, insideFrame(chart, picture.rcDrawArea));
    layOutOuterTables(chart, picture, tables);
}
