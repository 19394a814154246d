/*
 * Works out how a date axis looks and what is written around it. One part fills the description of
 * the axis from the plotting area and the settings of the chart, another finds the row for
 * captions above the data, and the last writes the day, month or year that the first label does
 * not already show. Nothing is kept between calls.
 */
#include "xy/decor/DateAxisLook.h"

#include "xy/core/AxisChoices.h"
#include "xy/layout/BandTables.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

AxisLook dateAxisLook(const BaseGrph& chart, SIZE cell, bool upright)
{
    const RECT& area = chart.rcGraphArea;
    AxisLook look;
    const bool atTop = chart.nXAxesSwapped != 0;
    look.edge = atTop ? Edge::Top : Edge::Bottom;
    look.nLine = atTop ? area.top : area.bottom;
    look.nFarEdge = atTop ? area.bottom : area.top;
    look.nStart = area.left;
    look.nEnd = area.right;
    look.bGridLines = GridLines::hasX(chart.m_nCurGridLineControl);
    look.nTickLength = chart.nTextWidth;
    look.bLabels = look.bOuterTicks = AxisDisplay::hasLabels(chart.nXDisplayMode);
    // Measured from the edge of the plotting area, so the coordinate from labelEdgeBelow has
    // area.bottom taken off. At the top that part is 0.
    look.nLabelDistance = (atTop ? 0 : labelEdgeBelow(chart) - area.bottom) + chart.m_nBottomTickRoom / 2 +
                          lengthInPicture(chart, chart.nTextHeight * chart.dXLabelDistance);
    look.labelColor = axisTextColor(chart, chart.nXLabelColor);
    look.labelCell = cell;
    // Before the names in a data table stands the title.
    const bool hasTable = chart.m_nCurGraphAndTable == DisplayMode::Both;
    look.labelBounds = RECT{hasTable ? area.left : 0, 0, chart.nCanvasWidth, chart.nCanvasHeight};
    if (upright)
        look.reading = chart.nXLabelsUpward ? Reading::Upward : Reading::Downward;
    return look;
}

bool hasDateCaptions(const BaseGrph& chart)
{
    return chart.nObjectType == DVOT_GRAPH && hasDates(chart) &&
           chart.nXDateLabelLayout == DateLabels::WithCaptions;
}

RECT dateCaptionRow(const BaseGrph& chart)
{
    const RECT& band = chart.m_rcAxisBand[FIRST_POSITION];
    const int gap = chart.nTextHeight / 4;
    const int height = labelCell(chart).cy;
    const int wanted = belowLegend(chart, FIRST_POSITION) + gap;
    // Just the top is taken from the place found beside the tables; the row keeps the width of the
    // band and its own height.
    const int top = besideTables(chart, {band.left, wanted, band.right, wanted + height}, false, gap).top;
    return {band.left, top, band.right, top + height};
}

std::string joinTexts(std::initializer_list<std::string> parts)
{
    std::string text;
    for (const std::string& part : parts)
        text += (text.empty() || part.empty() ? "" : " ") + part;
    return text;
}

void drawDateContext(const BaseGrph& chart, Canvas& canvas, HDC dc, SIZE cell, DateUnit unit,
    const DVDATE& date, std::string_view firstLabel)
{
    if (unit <= OneYear)
        return;
    const DateTexts texts = DateTexts::OfAxis(chart);
    // An empty part stays empty, since any text starts with the empty one.
    const auto leftOpen = [&](const std::string& part) {
        return firstLabel.starts_with(part) ? std::string() : part;
    };
    const std::string day = unit > HalfDay ? leftOpen(texts.at(Day, date, true)) : "";
    const std::string month = texts.month(date);
    const std::string year = texts.year(date);
    const std::string whole = leftOpen(joinTexts({month, year}));
    // With May and 2024, a first label "May 2024" leaves neither to add, "May 3" leaves "2024",
    // and "3" leaves "May 2024".
    const std::string text = joinTexts({day, whole.empty() ? "" : joinTexts({leftOpen(month), year})});
    const int distance = chart.m_nBottomTickRoom / 2 + chart.m_nBottomLabelHeight;
    const int top = chart.nXAxesSwapped ? chart.rcGraphArea.top - distance - cell.cy
                                        : chart.rcGraphArea.bottom + distance;
    // Without the upper bound on its height the text would run past the lower edge of the canvas
    // when little room is left there.
    TextWriter(chart, canvas, dc, cell)
        .write(text, {cell.cx, std::min(top, chart.nCanvasHeight - cell.cy)},
            axisTextColor(chart, chart.nXLabelColor));
}
