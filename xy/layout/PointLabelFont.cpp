/*
 * Sets the size and direction of the point labels in the picture layout. startPointLabels puts
 * back the full size and the direction asked for; fitLevelPointLabels then compares the widest
 * text, times the number of slots, with the plotting area. Where that led to two rows,
 * CrowdedPointLabels counts the names that really find no place and looks for a better size.
 * Upright and slanted labels are limited by fitUprightPointLabels instead, from the distance
 * between labels.
 */
#include "xy/layout/PointLabelFont.h"

#include "base/Scope.h"
#include "entity/TextCell.h"
#include "xy/core/AxisChoices.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/LabelRows.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"
#include "xy/scaling/Histogram.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

/// How point labels stand along the axis.
struct PointLabelFit {
    SIZE cell;
    bool twoRows = false;
    bool upright = false;
};

/// Steps a cell down until its texts fit. A cell that would vanish becomes 0.
class PointLabelFitter {
public:
    PointLabelFitter(const BaseGrph& chart, std::string sample) : m_chart(chart), m_sample(std::move(sample))
    {}

    PointLabelFit fit(SIZE full) const
    {
        const int room = m_chart.rcGraphArea.width();
        std::int64_t needed = neededWidth(full);
        bool twoRows = false;
        if (room < needed && !m_chart.bPointLabelsSlanted) {
            twoRows = staysHorizontal();
            // Two rows need only half the width: 800 in a room of 500 keeps the full size, as 400
            // fits.
            if (room > needed / 2)
                return {full, true};
        }
        SIZE cell = full;
        for (; room < needed / (twoRows ? 2 : 1); needed = neededWidth(cell)) {
            const SIZE smaller = cellOfHeight(cell.cy * double{0.98f});
            // Level labels stop at the least size even if they still do not fit. Dates have no
            // such stop and go on shrinking.
            if (!hasDates(m_chart) && staysHorizontal() && smaller.cy < leastLevelText(m_chart, full.cy))
                return {cell, twoRows};
            // Labels that are free to turn go upright, at full size again, once shrinking has made
            // them too small. The full cell itself is not judged, so at least one smaller size is
            // tried.
            if (!hasDates(m_chart) && !staysHorizontal() && cell.cy != full.cy && isTooSmall(cell))
                return {full, twoRows, true};
            cell = smaller;
            if (cell.cy <= 1)
                return {{}, twoRows};
        }
        return {cell, twoRows};
    }

private:
    bool staysHorizontal() const { return m_chart.m_nPointLabelOrientation == LabelTurn::Level; }

    std::int64_t neededWidth(SIZE cell) const
    {
        // The product has 64 bits, as a million slots of 3000 pixels would overflow an int.
        return std::int64_t{countLabelSlots(m_chart)} * measureLabel(m_chart, cell, m_sample, 1);
    }

    bool isTooSmall(SIZE cell) const
    {
        const double least = m_chart.nFixedFonts ? 0.8 : 0.65;
        // The larger limit decides: a canvas 1000 wide gives 13, and a text height of 18 gives
        // 11.7, or 14.4 with fixed fonts.
        return cell.cy < m_chart.nCanvasWidth * 0.013 || cell.cy < m_chart.nTextHeight * least;
    }

    const BaseGrph& m_chart;
    std::string m_sample;
};

/// Of the names in two rows
std::ptrdiff_t countLeftOut(const BaseGrph& chart, SIZE cell)
{
    const Selected font(chart.ruler.dc(), chart.LabelFontOf(cell.cy));
    const TextSeparator separator = chart.textSeparator();
    const int lines = std::max(chart.nPointLabelLines, 1);
    LabelRows rows(chart, cell);
    int row = lines;
    return std::ranges::count_if(labeledPoints(chart), [&](int number) {
        const std::string label = chart.szaPointLabels.GetLabel(chart.visiblePoints.GetAtSafe(number - 1));
        const int center = pointLabelPlace(chart, number);
        row = lines - row;
        if (!chart.nPointLabelLines)
            return !rows.take(row, center, chart.ruler.widthOf(label));
        int line = row;
        // Counting, instead of stopping at the first failure, lets every line of the label try for
        // its place. The label still counts once.
        return std::ranges::count_if(separator.split(label), [&](std::string_view text) {
            return !rows.take(line++, center, chart.ruler.widthOf(text));
        }) > 0;
    });
}

} // namespace

double leastLevelText(const BaseGrph& chart, int full)
{
    constexpr int READABLE = 8;
    // A canvas height of 600 gives max(8, 3) = 8, but a full height of 10 lowers that to 6.5.
    return std::min<double>(std::max(READABLE, chart.nCanvasHeight / 200), 0.65 * full);
}

void setPointLabelCell(PictureLayout& picture, SIZE cell)
{
    picture.nPointLabelWidth = cell.cx;
    picture.nPointLabelHeight = cell.cy;
}

void startPointLabels(const BaseGrph& chart, PictureLayout& picture)
{
    setPointLabelCell(picture, labelCell(chart));
    picture.nLongestPointLabel = PictureLayout::NO_LIMIT;
    const bool canTurn = chart.m_bPointXAxis && !chart.bHorizontalBars;
    picture.bPointLabelsSlanted = canTurn && chart.m_nPointLabelOrientation == LabelTurn::Slanted;
    picture.bPointLabelsVertical =
        canTurn && (chart.m_nPointLabelOrientation == LabelTurn::Upright || picture.bPointLabelsSlanted);
    picture.bPointLabelsTwoRows = 0;
}

bool fitLevelPointLabels(const BaseGrph& chart, PictureLayout& picture)
{
    // Once labels are upright or in two rows, nothing happens here until startPointLabels resets
    // them.
    if (!hasPointLabels(chart) || chart.bHorizontalBars || picture.bPointLabelsVertical ||
        picture.bPointLabelsTwoRows || !AxisDisplay::hasLabels(chart.nXDisplayMode))
        return false;
    const SIZE full = labelCell(chart);
    setPointLabelCell(picture, full);
    const std::string sample =
        chart.m_bHistogram ? longestHistogramBound(chart) : findWidestPointLabel(chart, picture).text;
    const PointLabelFit found = PointLabelFitter(chart, sample).fit(full);
    picture.bPointLabelsVertical = found.upright;
    picture.bPointLabelsTwoRows = found.twoRows;
    setPointLabelCell(picture, found.cell);
    return found.upright || found.twoRows;
}

bool CrowdedPointLabels::fit(const BaseGrph& chart, PictureLayout& picture)
{
    if (!hasPointLabels(chart) || !picture.bPointLabelsTwoRows || chart.m_bHistogram || hasDates(chart) ||
        chart.m_nPointLabelOrientation != LabelTurn::Level)
        return false;
    const SIZE now = {picture.nPointLabelWidth, picture.nPointLabelHeight};
    if (countLeftOut(chart, now) == 0)
        return false;
    const SIZE full = labelCell(chart);
    const int least = std::min(now.cy, ToInt(std::ceil(leastLevelText(chart, full.cy))));
    const auto fewest = countLeftOut(chart, cellOfHeight(least));
    SIZE cell = m_most < full.cy ? cellOfHeight(m_most) : full;
    // Stops at the first size, going down, that leaves out no more names than the least size
    // would. If 8 leaves out 3, 12 leaves out 5 and 11 leaves out 3, the result is 11.
    while (cell.cy > least && countLeftOut(chart, cell) > fewest)
        cell = cellOfHeight(cell.cy - 1);
    m_most = cell.cy;
    setPointLabelCell(picture, cell);
    return cell.cy != now.cy;
}

bool fitUprightPointLabels(const BaseGrph& chart, PictureLayout& picture)
{
    if (!picture.bPointLabelsVertical || chart.xAxis.bLog)
        return false;
    // Slanted ones are closer to each other than their points.
    const double share = picture.bPointLabelsSlanted ? 0.82 : 1.428;
    // The label step holds 100 per point: 200 with 10 pixels per point puts labels 20 pixels
    // apart, which allows 28.56 before rounding, or 16.4 when slanted.
    const int room = ToInt(chart.xAxis.dLabelStep / 100 * chart.xAxis.dPixelsPerUnit * share);
    if (room >= picture.nPointLabelHeight)
        return false;
    setPointLabelCell(picture, cellOfHeight(room));
    return true;
}
