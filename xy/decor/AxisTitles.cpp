/*
 * Writes the titles of the axes, with an optional point symbol before the text and a hot spot
 * around it, and separately paints the gaps between stacked bands. Titles are upright or level
 * depending on the axis and on whether the bars are horizontal. Upright ones share one letter cell
 * that can only shrink, so the y titles are fitted in a first walk over the axes and drawn in a
 * second. Level ones are fitted one at a time when they are drawn.
 */
#include "base/Scope.h"
#include "entity/Symbols.h"
#include "entity/TextCell.h"
#include "resources/Texts.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Decor.h"
#include "xy/decor/TextWriter.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

namespace {

// Directions of text in tenths of a degree, counted counterclockwise from level: 90 degrees reads
// upward, 270 downward.
constexpr int UPWARD = 900;
constexpr int DOWNWARD = 2700;
constexpr int SYMBOLS = 100;

/// A title, and the point symbol that a number behind the separator puts beside it.
struct Title {
    std::string text;
    // Counted from 0; a negative number means no symbol.
    int symbol = -1;
    COLORREF color = 0;
    /// As a hot spot reports it
    int axis = 0;
    // For a y axis the axis number comes first and then 0 for left or 1 for right. For an x axis
    // the first number is 0 for bottom or 1 for top, and the second is 0, or for extra axes their
    // index plus 1.
    int side = 0;
};

// Lives for one round of drawing. It carries the shrunken cell from fitting to drawing, so both
// have to happen on the same object.
class TitlePainter {
public:
    // The upright cell starts as a copy of the full one, which therefore has to stay declared
    // before it.
    TitlePainter(const BaseGrph& chart, Canvas& canvas, HDC dc)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(dc),
          m_full(scaledCell(chart, chart.fAxisTitleTextScale)),
          m_upright(m_full)
    {
        SetBkColor(m_dc, m_chart.dwCurDeskBackColor);
        SetBkMode(m_dc, TRANSPARENT);
    }

    /// Shrinks the cell that all upright titles share until each fits its band.
    void fitYTitles()
    {
        // Fitting while drawing would leave the first titles larger than later ones. With
        // horizontal bars the y titles are level, and drawLevel fits them.
        forEachYTitle([&](AxisPosition position, const Title& title, AxisSide) {
            if (!m_chart.bHorizontalBars)
                fitUpright(title.text, m_chart.m_nYAxisPixels[position]);
        });
    }

    // Relies on fitYTitles having run. As the cell is shared, one title that is far too long takes
    // the other y titles with it.
    void drawYTitles()
    {
        // Titles that had to shrink that far cannot be read.
        if (m_upright.cy <= m_chart.nTextWidth)
            return;
        forEachYTitle([&](AxisPosition position, const Title& title, AxisSide side) {
            if (m_chart.bHorizontalBars)
                drawValueTitle(title, side);
            else
                drawBesideBand(position, title, side);
        });
    }

    void drawXTitles()
    {
        const int mode = m_chart.nXDisplayMode;
        // With a data table below the chart the bottom title needs m_bLongXTitle, which also
        // brings it out where the axis itself is unused. The top title further down does not
        // depend on this.
        const bool hasRoom = m_chart.m_bLongXTitle || m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly;
        if (hasRoom && (m_chart.xAxis.bUsed || m_chart.m_bLongXTitle) && AxisDisplay::hasTitle(mode)) {
            // A histogram has the values of the first axis along x, so that axis's title moves
            // here. leftText puts a count of points in its place.
            const CString& text =
                m_chart.m_bHistogram ? m_chart.axes[FIRST_AXIS].szYAxisTitle : m_chart.szXAxisTitle;
            const Title title = titleOf(text, m_chart.nXLabelColor, 0, 0);
            // With horizontal bars the categories run up the left side, and their title stands
            // upright there.
            if (m_chart.bHorizontalBars)
                drawBesideCategories(title);
            else
                drawXTitle(title, m_chart.m_nBottomTickRoom, m_chart.m_nBottomLabelHeight,
                    m_chart.m_nBottomTitleRoom, m_chart.nXAxesSwapped != 0);
        }
        // Swapping exchanges the edges: the bottom title then stands above the plotting area and
        // this one below.
        if (m_chart.topXAxis.bUsed && AxisDisplay::hasTitle(m_chart.nTopXDisplayMode))
            drawXTitle(titleOf(m_chart.szTopXAxisTitle, m_chart.nTopXLabelColor, 1, 0),
                m_chart.m_nTopTickRoom, m_chart.m_nTopLabelHeight, m_chart.m_nTopTitleRoom,
                m_chart.nXAxesSwapped == 0);
        if (m_chart.nObjectType == DVOT_SGRAPH)
            drawExtraTitles();
    }

private:
    bool showsYTitle(int mode) const
    {
        // The setting that keeps the size of rotated titles also shows them in the mode NoTitle.
        return AxisDisplay::hasYTitle(mode) ||
               (mode == AxisDisplay::NoTitle && m_chart.nRotatedTitleSizeKept);
    }

    Title titleOf(const CString& text, COLORREF color, int axis, int side) const
    {
        const std::size_t separator = m_chart.textSeparator().find(text);
        Title title{text.substr(0, separator), -1, axisTextColor(m_chart, color), axis, side};
        // The number behind the separator counts from 1: 3 gives symbol 2, and 0 gives -1, which
        // means none.
        if (separator != std::string::npos)
            title.symbol = ToInt(ParseNumber(std::string_view(text).substr(separator + 1))) - 1;
        return title;
    }

    template <class Each>
    void forEachYTitle(Each each)
    {
        // Fitting and drawing both walk through here, so they see the same axes, texts and
        // conditions. The title is a temporary and must not be kept beyond the call.
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
            const AxisPosition position{k};
            const AxisNumber number = m_chart.numberAt(position);
            const AxisSettings& axis = m_chart.axes[number];
            const int a = static_cast<int>(number);
            if (m_chart.yAxis[position].bUsed && showsYTitle(axis.nYDisplayMode))
                each(position, titleOf(leftText(number), axis.nYLabelColor, a, 0), AxisSide::First);
            if (m_chart.rightYAxis[position].bUsed && showsYTitle(axis.nRightYDisplayMode))
                each(position, titleOf(rightText(number), axis.nRightYLabelColor, a, 1), AxisSide::Second);
        }
    }

    CString leftText(AxisNumber axis) const
    {
        // One bit for each side tells whether stacking to percent applies there. It concerns the
        // current axis alone and goes before a title that was set.
        if ((m_chart.m_nStackedPercent & bitOf(AxisSide::First)) && axis == m_chart.m_nCurrentAxis)
            return LoadString(Text::PercentAxisTitle);
        // The title begins with the number of points that the histogram counts.
        if (m_chart.m_bHistogram && m_chart.m_nStackedPercent == 0)
            return FormatInt(m_chart.m_nPointsToGraphActive) + LoadString(Text::HistogramAxisTitle);
        return m_chart.axes[axis].szYAxisTitle;
    }

    CString rightText(AxisNumber axis) const
    {
        if ((m_chart.m_nStackedPercent & bitOf(AxisSide::Second)) && axis == m_chart.m_nCurrentAxis)
            return LoadString(Text::PercentAxisTitle);
        return m_chart.axes[axis].szRightYAxisTitle;
    }

    /// Answers the length of the text in the cell that is left.
    int fitUpright(std::string_view text, int room)
    {
        // The cell stays small for the titles that follow, and a later call never enlarges it
        // again. A height of 1 ends the loop even if the text is still too long.
        int length = measureLabel(m_chart, m_upright, text);
        // Titles of bands above each other keep a letter's distance.
        while (m_upright.cy > 1 && length + m_upright.cx > room && !m_chart.nRotatedTitleSizeKept) {
            // The factor is the float value, slightly less than 0.9: a height of 10 gives just
            // under 9. A plain 0.9 would hand cellOfHeight other heights.
            m_upright = cellOfHeight(m_upright.cy * double{0.9f});
            length = measureLabel(m_chart, m_upright, text);
        }
        return length;
    }

    void drawBesideBand(AxisPosition position, const Title& title, AxisSide side)
    {
        const bool isLeftAxis = side == AxisSide::First;
        const RECT& band = m_chart.m_rcAxisBand[position];
        // The room is the height of the band here, while fitYTitles went by the pixels of the
        // axis. If the text already fits, this just answers its length.
        const int length = fitUpright(title.text, band.height());
        const int middle = (band.top + band.bottom) / 2;
        const int distance = isLeftAxis
                                 ? distanceOf(position, m_chart.m_nLeftTickRoom, m_chart.m_nLeftLabelWidth,
                                       m_chart.m_nYLabelWidth, m_chart.m_nYAxisOffset)
                                 : distanceOf(position, m_chart.m_nRightTickRoom, m_chart.m_nRightLabelWidth,
                                       m_chart.m_nRightYLabelWidth, m_chart.m_nRightYAxisOffset);
        const int height = m_upright.cy;
        // Centers a shrunken title in a strip of full height: with 20 and 12 the outer side is 16
        // beyond the distance, which leaves 4 on both sides.
        const int outer = distance + (m_full.cy + height) / 2;
        // True for the left axis in its usual place and for the right axis when the two are
        // swapped. Upward text starts at its lower end and extends to the right of x, downward
        // text starts at its upper end and extends to the left, so the two cases are mirrored.
        if (isLeftAxis != (m_chart.nYAxesSwapped != 0))
            drawUpright(title, std::max(m_chart.rcGraphArea.left - outer, m_chart.rcDrawArea.left),
                middle + length / 2, UPWARD, length);
        else
            drawUpright(title,
                std::min(
                    m_chart.rcGraphArea.right + m_chart.nShadowOffsetX + outer, m_chart.rcDrawArea.right),
                middle - length / 2, DOWNWARD, length);
    }

    /// From the plotting area to the room of the title. Bands below one another have their titles in one
    /// line.
    int distanceOf(AxisPosition position, int ticks, int labels, const PerPosition<int>& widths,
        const PerPosition<int>& offsets) const
    {
        // Without separate bands one label width serves the whole side. With bands, each position
        // brings its own offset and width.
        return ticks / 2 + (m_chart.m_naBands.IsEmpty() ? labels : offsets[position] + widths[position]);
    }

    void drawBesideCategories(const Title& title)
    {
        // fitYTitles passes over charts with horizontal bars, so this title is fitted here.
        const int length = fitUpright(title.text, m_chart.rcGraphArea.height());
        // Counts with the full cell, so the outer side of the title stays where it is when the
        // letters shrink.
        const int distance = m_chart.m_nLeftTickRoom / 2 + m_chart.m_nLeftLabelWidth + m_full.cy;
        drawUpright(title, std::max(m_chart.rcGraphArea.left - distance, m_chart.rcDrawArea.left),
            (m_chart.rcGraphArea.top + m_chart.rcGraphArea.bottom + length) / 2, UPWARD, length);
    }

    void drawUpright(const Title& title, int x, int y, int escapement, int length)
    {
        const int height = m_upright.cy;
        const int width = m_upright.cx;
        const Selected font(m_dc, m_chart.LabelFontOf(height, escapement));
        const bool upward = escapement == UPWARD;
        SetTextAlign(m_dc, TA_LEFT | TA_TOP);
        // The point is the upper left corner as seen along the text, hence the lower left one on
        // the canvas for upward text and the upper right one for downward text.
        write(title, x, y);
        // The symbol stands before the first letter.
        drawSymbol(title, upward ? x + height / 2 : x - height / 2, upward ? y + height : y - height, width);
        // Turns the starting point into an ordered rectangle. From (50, 200) with length 80 and
        // height 12, upward text covers 50 to 62 by 120 to 200, downward text 38 to 50 by 200 to
        // 280.
        addHotSpot(title, upward ? RECT{x, y - length, x + height, y} : RECT{x - height, y, x, y + length},
            m_chart.bHorizontalBars ? SpotKind::XTitle : SpotKind::YTitle);
    }

    void drawValueTitle(const Title& title, AxisSide side)
    {
        // The first side of a chart with horizontal bars is the top, the second the bottom. The
        // shadow falls below the plotting area, so just the lower title has to clear it.
        if (side == AxisSide::First)
            drawLevel(
                title, topOfTitle(m_chart.m_nTopTickRoom, m_chart.m_nTopLabelHeight, true), SpotKind::YTitle);
        else
            drawLevel(title,
                topOfTitle(m_chart.m_nBottomTickRoom, m_chart.m_nBottomLabelHeight, false) +
                    m_chart.nShadowOffsetY,
                SpotKind::YTitle);
    }

    int topOfTitle(int ticks, int labels, bool above) const
    {
        // The result is the upper side of the line of text, so a title above has to go up by its
        // own full height as well: top 100, ticks 10, labels 15 and a height of 12 give 68.
        return above ? m_chart.rcGraphArea.top - ticks / 2 - labels - m_full.cy
                     : m_chart.rcGraphArea.bottom + ticks / 2 + labels;
    }

    void drawXTitle(const Title& title, int ticks, int labels, int room, bool above)
    {
        // The table takes the place directly under the plotting area, so the title moves below it.
        const bool belowTable = !above && m_chart.m_nCurGraphAndTable != DisplayMode::GraphOnly;
        const int y = belowTable ? m_chart.m_rcDataTable.bottom + m_chart.nShadowOffsetY
                                 : topOfTitle(ticks, labels, above);
        // Keeps the reserved room on the canvas: with a height of 400 and a room of 20, the title
        // starts at 380 at the latest.
        drawLevel(title, std::min(y, m_chart.nCanvasHeight - room), SpotKind::XTitle);
    }

    /// Centered at the plotting area, in a line whose full height begins at y.
    void drawLevel(const Title& title, int y, int spot)
    {
        // A copy, so that a long title shrinks alone and the other level ones keep their size.
        SIZE cell = m_full;
        m_chart.FitFontToWidth(cell, m_chart.m_nXAxisPixels, title.text, 0, FontSet::Label);
        const Selected font(m_dc, m_chart.LabelFontOf(cell.cy));
        const int x = m_chart.rcGraphArea.left + m_chart.m_nXAxisPixels / 2;
        // A smaller title moves down to the middle of its line: by 3 for 14 instead of 20.
        y += (m_full.cy - cell.cy) / 2;
        SetTextAlign(m_dc, TA_CENTER | TA_TOP);
        write(title, x, y);
        // Measured in the fitted cell, so that symbol and hot spot follow the text as written.
        const int half = measureLabel(m_chart, cell, title.text) / 2;
        drawSymbol(title, x - half - cell.cy, y + cell.cy / 2, cell.cx);
        addHotSpot(title, {x - half, y, x + half, y + cell.cy}, spot);
    }

    void drawExtraTitles()
    {
        const auto settings = [&](const ExtraXAxis& axis) -> const AxisSettings& {
            return m_chart.axes[AxisNumber{axis.index}];
        };
        for (const ExtraXAxis& axis : extraXAxes(m_chart, false))
            drawLevel(extraTitle(settings(axis).stExtraXAxis, 0, axis.index), axis.title, SpotKind::XTitle);
        // For extra axes at the top the stored place is the lower side of the title, for those at
        // the bottom its upper side.
        for (const ExtraXAxis& axis : extraXAxes(m_chart, true))
            drawLevel(extraTitle(settings(axis).stExtraTopXAxis, 1, axis.index), axis.title - m_full.cy,
                SpotKind::XTitle);
    }

    Title extraTitle(const DVEXTRAAXIS& axis, int side, int index) const
    {
        // The text lies in an array of fixed size and may fill it without a terminator. The view
        // is limited to the array, and if no zero is found the whole of it is taken.
        const std::string_view field(axis.title, sizeof axis.title);
        // Adding 1 to the index keeps 0 for the ordinary x axis in the hot spot.
        return titleOf(CString(field.substr(0, field.find('\0'))), axis.color, side, index + 1);
    }

    void write(const Title& title, int x, int y)
    {
        m_canvas.SetTextColorTracked(m_dc, title.color);
        // The shadowed text goes first, so that the plain one lies on top of it.
        if (areLabelsShadowed(m_chart))
            m_canvas.TextOutShadowed(m_dc, x, y, title.text);
        TextOut(m_dc, x, y, title.text);
    }

    void drawSymbol(const Title& title, int x, int y, int width)
    {
        if (title.symbol < 0 || title.symbol >= SYMBOLS)
            return;
        const Selected pen(m_dc, CreatePen(PS_SOLID, m_chart.nLineWidth, title.color));
        const Selected brush(m_dc, CreateSolidBrush(title.color));
        // The symbol reaches three quarters of a letter's width to each side: 6 for a width of 8.
        const int half = ToInt(width * 0.75);
        drawPointSymbol(title.symbol, m_dc, x, y, half, half, title.color);
    }

    void addHotSpot(const Title& title, const RECT& rect, int spot)
    {
        if (m_chart.nAxisTitleHotSpots)
            m_canvas.hsTitles.Add(
                {rect.left, rect.top, rect.right, rect.bottom, spot, title.axis, title.side});
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    /// Text cell before any fitting
    SIZE m_full;
    /// What all upright titles share
    SIZE m_upright;
};

} // namespace

void drawAxisTitles(const BaseGrph& chart, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Front);
    if (dc == 0)
        return;
    TitlePainter painter(chart, canvas, dc);
    // Has to come before drawYTitles, which would otherwise start with the full size and shrink
    // from title to title.
    painter.fitYTitles();
    painter.drawYTitles();
    painter.drawXTitles();
}

void drawXAxisTitles(const BaseGrph& chart, Canvas& canvas)
{
    // Needs no fitting beforehand: x titles are fitted as they are drawn, including the upright
    // one of horizontal bars.
    if (const HDC dc = canvas.target(Layer::Front))
        TitlePainter(chart, canvas, dc).drawXTitles();
}

void fillBandGaps(const BaseGrph& chart, bool frontLayer, Canvas& canvas)
{
    const HDC dc = canvas.target(frontLayer ? Layer::Front : Layer::Data);
    // Returns before the brush exists, so there is nothing to release. PAINTED_AREA stands for a
    // background that is not one plain color.
    if (dc == 0 || chart.nAxesSeparated != 1 || chart.dwCurDeskBackColor == PAINTED_AREA)
        return;
    const HBRUSH brush = CreateSolidBrush(chart.dwCurDeskBackColor);
    // Bands that touch or overlap leave nothing to fill. FillRect leaves out the right edge, so 1
    // is added to cover the last column.
    const auto fill = [&](int top, int bottom) {
        if (top < bottom)
            FillRect(dc, {chart.rcGraphArea.left, top, chart.rcGraphArea.right + 1, bottom}, brush);
    };
    // The last line of a frame lies outside its band.
    const int line = chart.nBorderStyle == BORDER_NONE ? 0 : 1;
    // The lower end of what is covered so far. With the area and a first band starting at 50, that
    // band ending at 120 and a second one starting at 130, nothing is filled above the first, then
    // 121 to 130 with a frame.
    int above = chart.rcGraphArea.top;
    for (int k = 0; k < chart.graphedAxisCount(); ++k) {
        const RECT& band = chart.m_rcAxisBandFull[AxisPosition{k}];
        fill(above, band.top);
        // The maximum keeps a band that ends higher up from reopening space that an earlier one
        // covers.
        above = std::max(above, band.bottom + line);
    }
    DeleteObject(brush);
}
