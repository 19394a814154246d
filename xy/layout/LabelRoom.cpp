/*
 * Measures how much room axis labels need, both away from their axis and beyond its ends. The
 * of... methods return the depth beside an axis, from the widest or highest label plus a distance.
 * beyondEnds and beyondBands return how far the outer labels stick out past the axis, mostly
 * through extend, which places each text centered on its tick. Ticks come from the scales, so
 * these must be complete before anything is asked here.
 */
#include "xy/layout/LabelRoom.h"

#include "base/Places.h"
#include "xy/core/AxisChoices.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/scales/AxisTicks.h"
#include "xy/scaling/Histogram.h"
#include "xy/scaling/LabelText.h"

#include <algorithm>
#include <cmath>

namespace {

/// Raised powers are that much smaller.
constexpr double POWER_SIZE = 0.8;

} // namespace

// The cell is computed once, here. A later change of the label scale in the chart does not reach
// an existing object.
LabelRoom::LabelRoom(const BaseGrph& chart, Canvas& canvas)
    : m_chart(chart), m_canvas(canvas), m_cell(labelCell(chart))
{}

int LabelRoom::ofYAxis(AxisPosition position, AxisSide side) const
{
    const bool isLeft = side == AxisSide::First;
    const AxisScale& scale = (isLeft ? m_chart.yAxis : m_chart.rightYAxis)[position];
    const AxisSettings& axis = m_chart.axes[m_chart.numberAt(position)];
    const int mode = isLeft ? axis.nYDisplayMode : axis.nRightYDisplayMode;
    // An axis without labels needs no distance either, so the result is zero and not just the
    // spacing.
    if (!scale.bUsed || !AxisDisplay::hasLabels(mode))
        return 0;
    const int distance =
        lengthInPicture(m_chart, m_chart.nTextWidth * (m_chart.dYLabelRoom + m_chart.dYLabelDistance));
    // Upright labels take one text height beside the axis, whatever they say, so no text has to be
    // measured.
    if (m_chart.nYLabelsVertical)
        return m_cell.cy + distance;
    const LabelText texts = LabelText::ForYAxis(m_chart, position, side).offerTo(m_canvas);
    return (scale.bLog ? logarithmic(texts, scale) : linear(texts, scale)) + distance;
}

int LabelRoom::ofXAxis(AxisSide side) const
{
    const bool isBottom = side == AxisSide::First;
    const AxisScale& scale = isBottom ? m_chart.xAxis : m_chart.topXAxis;
    const int mode = isBottom ? m_chart.nXDisplayMode : m_chart.nTopXDisplayMode;
    if (!scale.bUsed || !AxisDisplay::hasLabels(mode))
        return 0;
    // The order of these cases matters. Level labels need one line, whatever they show; only for
    // the others does the length of the text become the height, with dates measured by their own
    // longest label.
    if (m_chart.m_nPointLabelOrientation == LabelTurn::Automatic)
        return m_cell.cy + xLabelSpacing(m_chart);
    if (isBottom && hasDates(m_chart))
        return m_chart.LongestDateLabel(m_canvas) + xLabelSpacing(m_chart);
    // The labels of points are not measured here; this is only their spacing.
    if (m_chart.m_bPointXAxis)
        return xLabelSpacing(m_chart);
    const LabelText texts = LabelText::ForXAxis(m_chart, side).offerTo(m_canvas);
    return (scale.bLog ? logarithmic(texts, scale) : linear(texts, scale)) + xLabelSpacing(m_chart);
}

int LabelRoom::ofExtraXAxes() const
{
    // Starting with one line of text keeps that much room even when the labels are level or
    // narrower than they are high.
    int highest = m_cell.cy;
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        for (const ExtraXAxis& axis : extraXAxes(m_chart, side == AxisSide::Second)) {
            const AxisScale& scale = extraScale(side, axis.index);
            const LabelText texts = LabelText::ForXAxis(m_chart, side, axis.index).offerTo(m_canvas);
            if (m_chart.m_nPointLabelOrientation != LabelTurn::Automatic)
                highest = std::max(highest, scale.bLog ? logarithmic(texts, scale) : linear(texts, scale));
        }
    return highest + xLabelSpacing(m_chart);
}

const AxisScale& LabelRoom::extraScale(AxisSide side, int index) const
{
    return (side == AxisSide::First ? m_chart.extraXAxis
                                    : m_chart.extraTopXAxis)[static_cast<std::size_t>(index)];
}

LabelRoom::Overhang LabelRoom::beyondEnds(int length) const
{
    Overhang overhang;
    // With horizontal bars the y axis of the first position runs along the edge, so its labels are
    // the ones that can stick out sideways. Otherwise it is the x axes: with level numbers through
    // extend, with turned point labels through the special cases below. Other combinations leave
    // both ends at zero.
    if (m_chart.bHorizontalBars) {
        const AxisSettings& axis = m_chart.axes[m_chart.numberAt(FIRST_POSITION)];
        if (m_chart.yAxis[FIRST_POSITION].bUsed && AxisDisplay::hasLabels(axis.nYDisplayMode))
            extend(overhang, LabelText::ForYAxis(m_chart, FIRST_POSITION, AxisSide::First),
                m_chart.yAxis[FIRST_POSITION], length);
        if (m_chart.rightYAxis[FIRST_POSITION].bUsed && AxisDisplay::hasLabels(axis.nRightYDisplayMode))
            extend(overhang, LabelText::ForYAxis(m_chart, FIRST_POSITION, AxisSide::Second),
                m_chart.rightYAxis[FIRST_POSITION], length);
    } else if (!m_chart.m_bPointXAxis && !m_chart.xDateMode() &&
               m_chart.m_nPointLabelOrientation == LabelTurn::Automatic) {
        if (m_chart.xAxis.bUsed && AxisDisplay::hasLabels(m_chart.nXDisplayMode))
            extend(overhang, LabelText::ForXAxis(m_chart, AxisSide::First), m_chart.xAxis, length);
        if (m_chart.topXAxis.bUsed && AxisDisplay::hasLabels(m_chart.nTopXDisplayMode))
            extend(overhang, LabelText::ForXAxis(m_chart, AxisSide::Second), m_chart.topXAxis, length);
        for (const AxisSide side : {AxisSide::First, AxisSide::Second})
            for (const ExtraXAxis& axis : extraXAxes(m_chart, side == AxisSide::Second))
                extend(overhang, LabelText::ForXAxis(m_chart, side, axis.index), extraScale(side, axis.index),
                    length);
    } else if (m_chart.m_bPointXAxis && m_chart.bPointLabelsVertical &&
               AxisDisplay::hasLabels(m_chart.nXDisplayMode)) {
        // These two are assigned as they come and can be negative when the labels end inside the
        // axis. What extend yields never drops below zero.
        overhang.start = beforeFirst();
        overhang.end = (m_chart.bPointLabelsSlanted ? endOfSlanted() : endOfUpright()) - length;
    }
    return overhang;
}

/// What the first letter of turned labels takes before the axis begins
int LabelRoom::beforeFirst() const
{
    const std::vector<int> points = labeledPoints(m_chart);
    if (points.empty() || m_chart.m_bHistogram)
        return 0;
    // Half the text height, less the distance from the start of the axis to the first point. With
    // an upright height of 16, a first point at 1, a minimum of 0.5 and 10 pixels per unit, 8 - 5
    // = 3 pixels stick out.
    const double half = m_chart.nPointLabelHeight / 2.0 * (m_chart.bPointLabelsSlanted ? SLANT_SIN : 1);
    return ToPlace(std::ceil(half - (points.front() - m_chart.xAxis.dMin) * m_chart.xAxis.dPixelsPerUnit));
}

/// Half of the last upright label stands beyond its point.
int LabelRoom::endOfUpright() const
{
    // The maximum of the scale plays no part here; the caller subtracts the length of the axis.
    const std::vector<int> points = labeledPoints(m_chart);
    const double last = points.empty() ? 0 : points.back() - m_chart.xAxis.dMin;
    return ToInt(last * m_chart.xAxis.dPixelsPerUnit) + m_chart.nPointLabelHeight / 2;
}

int LabelRoom::endOfSlanted() const
{
    const SIZE cell = {m_chart.nPointLabelWidth, m_chart.nPointLabelHeight};
    if (cell.cy == 0)
        return 0;
    // Longer ones are left out instead of taking the room of the data.
    const double longest = 0.4 * m_chart.nCanvasWidth;
    // All labeled points are compared, because a long text at an earlier point can reach further
    // than a short one at the last.
    double end = 0;
    const auto add = [&](double number, int length) {
        // The slanted text reaches as far as its length and half its height project onto the axis.
        const double reach = cell.cy / 2.0 * SLANT_SIN + length * SLANT_COS;
        end = std::max(
            end, (number - m_chart.xAxis.dMin) * m_chart.xAxis.dPixelsPerUnit + std::min(reach, longest));
    };
    // A histogram needs one measurement, its longest bound at the end of the scale. Point numbers
    // count from 1, hence the - 1 when looking up the visible point.
    if (m_chart.m_bHistogram)
        add(m_chart.xAxis.dMax, histogramLabelLength(m_chart));
    else
        for (const int number : labeledPoints(m_chart))
            add(number, measureLabel(m_chart, cell,
                            m_chart.szaPointLabels.GetLabel(m_chart.visiblePoints.GetAtSafe(number - 1))));
    return ToInt(std::ceil(end)) + 1;
}

LabelRoom::Overhang LabelRoom::beyondBands() const
{
    Overhang overhang;
    // Only upright labels beside a vertical axis can reach past its upper and lower end.
    if (!m_chart.nYLabelsVertical || m_chart.bHorizontalBars)
        return overhang;
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k)
        for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
            const AxisPosition position{k};
            const bool isLeft = side == AxisSide::First;
            const AxisNumber number = m_chart.numberAt(position);
            const AxisScale& scale = (isLeft ? m_chart.yAxis : m_chart.rightYAxis)[position];
            const AxisSettings& axis = m_chart.axes[number];
            if (!scale.bUsed ||
                !AxisDisplay::hasLabels(isLeft ? axis.nYDisplayMode : axis.nRightYDisplayMode))
                continue;
            Overhang own;
            extend(
                own, LabelText::ForYAxis(m_chart, position, side), scale, m_chart.m_nYAxisPixels[position]);
            // Band 0 is the uppermost, so its labels count for the end, and those of the last band
            // for the start. With a single band the same axis counts for both.
            if (m_chart.bandOf(number) == 0)
                overhang.end = std::max(overhang.end, own.end);
            if (m_chart.bandOf(number) == m_chart.bandCount() - 1)
                overhang.start = std::max(overhang.start, own.start);
        }
    return overhang;
}

void LabelRoom::extend(Overhang& overhang, const LabelText& texts, const AxisScale& scale, int length) const
{
    // Labels are drawn centered and only measured here: the host is asked once, when they are drawn.
    const auto add = [&](double distance, int width) {
        // Half the width is rounded up. A text 31 wide has a half of 16: at place 10 it sticks out
        // 6 before the start, and at place 195 of an axis of 200 it sticks out 11 after the end.
        const int half = (width + 1) / 2, place = ToPlace(distance + 0.5);
        overhang.start = std::max(overhang.start, half - place);
        overhang.end = std::max(overhang.end, half + place - length);
    };
    if (scale.bLog) {
        for (const LogTick& tick : LogTicks(scale))
            if (tick.bLabeled)
                add((tick.dPosition - scale.dMin) * scale.dPixelsPerUnit, width(texts.at(tick)));
        return;
    }
    // On a linear scale the first and the last labeled tick are enough, whereas the logarithmic
    // branch above tries each labeled one.
    const AxisTicks ticks(scale, m_chart.nStepsFromMinimum != 0);
    const auto isLabeled = [](const AxisTick& tick) { return tick.bLabeled; };
    const auto first = std::find_if(ticks.begin(), ticks.end(), isLabeled);
    if (first == ticks.end())
        return;
    auto last = ticks.end();
    // This needs no check for the beginning, since a labeled tick is known to exist. If it is the
    // only one, it is added twice, which does not change a maximum.
    while (!(--last)->bLabeled) {
    }
    for (const AxisTick& tick : {*first, *last})
        add(tick.dDistance, width(texts.at(tick.dValue)));
}

int LabelRoom::linear(const LabelText& texts, const AxisScale& scale) const
{
    // Stays zero if no tick is labeled; the callers then add just their distance.
    int widest = 0;
    for (const AxisTick& tick : AxisTicks(scale, m_chart.nStepsFromMinimum != 0))
        if (tick.bLabeled)
            widest = std::max(widest, width(texts.at(tick.dValue)));
    return widest;
}

int LabelRoom::logarithmic(const LabelText& texts, const AxisScale& scale) const
{
    int widest = 0;
    for (const LogTick& tick : LogTicks(scale))
        if (tick.bLabeled)
            widest = std::max(widest, width(texts.at(tick)));
    return widest;
}

int LabelRoom::width(const PowerLabel& label) const
{
    // The power is measured apart from the rest because it is drawn in a smaller cell: one of 10
    // by 20 shrinks to 8 by 16.
    return width(label.szPrefix + label.szNumber + label.szSuffix) + width(label.szPower, POWER_SIZE);
}

int LabelRoom::width(std::string_view text, double size) const
{
    if (text.empty())
        return 0;
    return measureLabel(m_chart, {ToInt(m_cell.cx * size), ToInt(m_cell.cy * size)}, text);
}

int histogramLabelLength(const BaseGrph& chart)
{
    // The bound is measured with two more characters than it has.
    return measureLabel(
        chart, {chart.nPointLabelWidth, chart.nPointLabelHeight}, longestHistogramBound(chart), 2);
}
