/*
 * Turns the extremes in the survey into the range that each axis covers and writes the results
 * into the scales. An axis goes through settle, which applies fixed limits and picks exponent and
 * logarithmic scale, then has margins added and is stored by finish. The y axes come first,
 * because the range of stacked sums reads the extents of the axis that they stand on, and x comes
 * last. Opposite axes share results: a side without data or limits of its own copies the other
 * one. As the scales belong to the chart, values written here, such as the hidden time, are read
 * back through the chart within the same run.
 */
#include "xy/scaling/DataExtents.h"

#include "base/SerialDates.h"
#include "xy/core/AxisChoices.h"
#include "xy/scaling/DataScaling.h"
#include "xy/scaling/ShownHours.h"
#include "xy/scaling/StackedSums.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

double spanOf(const AxisRange& range)
{
    return range.dMax - range.dMin;
}

// A span that is NaN or infinite fails too, so missing extremes or the logarithm of 0 end up here
// as "nothing to draw".
bool isDrawable(const AxisRange& range)
{
    return std::isfinite(spanOf(range)) && spanOf(range) > 0;
}

// A span of 50 at 10 percent gives 5. A span of 0 would give no room at all, so the margin is 1
// then, unless the percentage itself is 0.
double marginFor(double span, int percent)
{
    // Clamping comes before the test for 0 below, so a negative percentage means no margin rather
    // than 1.
    percent = std::clamp(percent, 0, 200);
    const double margin = percent / 100.0 * span;
    return margin == 0 && percent != 0 ? 1.0 : margin;
}

/// Moves the automatic ends away from the data, but never across zero.
void widen(AxisRange& range, const AxisControls& controls, int percent)
{
    // Taken once from the range as it came in, so that moving the upper end does not enlarge the
    // step of the lower one.
    const double margin = marginFor(spanOf(range), percent);
    // With a margin of 5, an upper end of -2 stops at 0, while one of 20 goes to 25.
    if (!controls.fixesMax())
        range.dMax = range.dMax < 0 ? std::min(range.dMax + margin, 0.0) : range.dMax + margin;
    // A lower end of exactly 0 stays, so that bars and curves that start at zero keep their base
    // line on the edge. An end of 3 with a margin of 5 stops at 0.
    if (!controls.fixesMin() && range.dMin != 0)
        range.dMin = range.dMin > 0 ? std::max(range.dMin - margin, 0.0) : range.dMin - margin;
}

/// One axis on its way from data to extents.
struct AxisInWork {
    DataAxis axis;
    AxisControls controls;
    // Refers to the entry in the scales, so what settle, finish and repeat write is the result
    // itself, even through a const AxisInWork.
    AxisExtents& extents;
    Extremes data;
    bool mayHaveExponent = true;
    bool mayBeLogarithmic = true;
    /// The ends, in decades on a logarithmic axis
    AxisRange range{};
};

/// Turns what the data span into the extents of every axis.
class ExtentsFinder {
public:
    ExtentsFinder(const BaseGrph& chart, const DataSurvey& survey, XYScales& scales)
        : c(chart), m_scales(scales), m_survey(survey), m_stacks(chart, scales.m_pStackedTotals)
    {}

    bool run()
    {
        // The longest value is gathered over several axes, so it has to start afresh before the
        // first of them.
        m_scales.m_nLongestValueChars = 0;
        m_scales.m_dLongestValue = 100;
        m_scales.m_bUpperLimitShown = m_scales.m_bLowerLimitShown = 1;
        m_scales.m_nCurrentAxis = m_stacks.axis;
        // A failing axis ends the run at once; the extents of later axes then keep what they held
        // before.
        for (int a = 0; a < std::min(c.naSubsetsPerAxis.GetSize(), MAX_AXES); ++a)
            if (!findY(AxisNumber{a}))
                return false;
        // Has to follow the loop above: stackedRange reads bLog and dMax of the y axes found
        // there.
        m_scales.stackedRanges = {stackedRange(AxisSide::First), stackedRange(AxisSide::Second)};
        findZ();
        if (!findX())
            return false;
        // Judged by the x range just found, so it cannot be set earlier. When it is set, findX
        // runs again and replaces the x extents, the steps and the hidden time of the first pass.
        m_scales.m_bBeforeDates = startsBeforeDates(c, m_scales.xExtents.dMin);
        // Then they are numbers, which no night parts.
        return !m_scales.m_bBeforeDates || findX();
    }

private:
    AxisInWork startOn(DataAxis axis, const Extremes& data)
    {
        return {axis, controlsOf(c, axis), extentsOf(m_scales, axis), data};
    }

    /// Everything but the margins.
    bool settle(AxisInWork& axis)
    {
        AxisExtents& extents = axis.extents;
        // Up to the logarithms below the range is in plain values, which the exponent and the test
        // for a logarithmic axis need.
        axis.range = axis.controls.rangeOf(axis.data);
        if (!isDrawable(axis.range))
            return false;
        extents.dLargest = largestInView({axis.data.min, axis.data.max}, axis.range);
        extents.nExponent = exponentOf(axis);
        extents.bLog = axis.mayBeLogarithmic && axis.controls.makeLogarithmic(axis.range);
        noteLongestValue(axis);
        if (extents.bLog)
            axis.range = {std::log10(axis.range.dMin), std::log10(axis.range.dMax)};
        // These ends stay without margins, while finish stores the widened ones in dMin and dMax.
        extents.dFoundMin = axis.range.dMin;
        extents.dFoundMax = axis.range.dMax;
        // Checked a second time because taking logarithms can make an end infinite.
        return isDrawable(axis.range);
    }

    // An automatic exponent of 0 counts as no choice and falls through to the one that was set.
    int exponentOf(const AxisInWork& axis) const
    {
        // Data that were divided for their axis ask for no more.
        if (choosesExponents(c) && axis.mayHaveExponent && !c.nExponentsRescaleData)
            if (const int exponent = exponentFor(axis.range); exponent != 0)
                return exponent;
        return exponentAsSet(axis.controls.exponentPreset, c.exponentParts[axis.axis]);
    }

    /// The data table of a category graph makes room for it.
    void noteLongestValue(const AxisInWork& axis)
    {
        if (c.nObjectType != DVOT_GRAPH || !axis.data.any() || axis.axis.values == ScaledData::X)
            return;
        const double factor =
            unitFactor(c, axis.extents.nExponent, axis.extents.bLog ? Units::OfHost : Units::OfLabels);
        // Both ends are tried since a minus sign can make the smaller value the longer text. At
        // equal length the value noted first stays.
        for (const double end : {axis.data.max, axis.data.min}) {
            const int length = static_cast<int>(FormatFixed(end * factor, 3).size());
            if (length <= m_scales.m_nLongestValueChars)
                continue;
            m_scales.m_nLongestValueChars = length;
            m_scales.m_dLongestValue = end * factor;
        }
    }

    // Clearing bRepeated matters as the extents outlive a run and limitOnAxis picks the side by
    // it.
    static void finish(const AxisInWork& axis)
    {
        axis.extents.dMin = axis.range.dMin;
        axis.extents.dMax = axis.range.dMax;
        axis.extents.bFound = axis.data.any();
        axis.extents.bRepeated = false;
    }

    // The left side normally leads, even when it is empty. Only where it has neither data nor
    // limits and the right side has data does the right one lead, and the left then repeats it.
    bool findY(AxisNumber a)
    {
        AxisInWork left = startOn({ScaledData::Y, a}, m_survey.y[a]);
        AxisInWork right = startOn({ScaledData::RightY, a}, m_survey.rightY[a]);
        if (!left.data.any() && left.controls.fixed == FixedLimits::None && right.data.any())
            return findWithLimitZones(right) && repeat(right, left);
        return findWithLimitZones(left) && findSecond(right, left, m_survey.usesRightY[a]);
    }

    /// They belong to the left side, or to the right one where all subsets are.
    bool findWithLimitZones(AxisInWork& axis)
    {
        // With zones on, both limits must be above 0, or makeRoomForLimitZones could not take
        // their logarithms.
        axis.mayBeLogarithmic = c.nLimitZones <= LimitZones::None || (c.dUpperLimit > 0 && c.dLowerLimit > 0);
        if (!settle(axis))
            return false;
        if (c.nLimitZones > LimitZones::None)
            makeRoomForLimitZones(axis);
        // Comes after the room for the zones, so the margin is a share of the range that includes
        // them.
        widen(axis.range, axis.controls, c.nRangeMarginPercent);
        finish(axis);
        return true;
    }

    /// The axis on the other side repeats the first one unless it has data or limits of its own.
    bool findSecond(AxisInWork second, const AxisInWork& first, bool hasData)
    {
        if (!hasData && second.controls.fixed == FixedLimits::None)
            return repeat(first, second);
        // The axis has limits but no data. It borrows the data of the first one, so that an end
        // that is not fixed still has something to go by.
        if (!hasData) {
            second.data = first.data;
            second.mayHaveExponent = !isX(second.axis.values);
        }
        return findAlone(second);
    }

    bool findAlone(AxisInWork& axis)
    {
        if (!settle(axis))
            return false;
        widen(axis.range, axis.controls, c.nRangeMarginPercent);
        finish(axis);
        return true;
    }

    static bool repeat(const AxisInWork& shown, const AxisInWork& empty)
    {
        // The copy overwrites the whole entry, so the mark has to be set after it.
        empty.extents = shown.extents;
        empty.extents.bRepeated = true;
        return true;
    }

    /// The host can set limits for sums. Others are meant for single values: they make room for those beside
    /// the stacks.
    AxisRange stackedRange(AxisSide side) const
    {
        const auto index = static_cast<std::size_t>(side);
        const DataAxis axis{side == AxisSide::First ? ScaledData::Y : ScaledData::RightY, m_stacks.axis};
        const AxisControls controls = controlsOf(c, axis);
        const AxisExtents& extents = extentsOf(m_scales, axis);
        const AxisControls left = controlsOf(c, {ScaledData::Y, m_stacks.axis});
        // A stacked limit of 0 counts as not set. Fixing that end on either the axis of this side
        // or the left one lets the stacked limit apply.
        const bool hasMin = (controls.fixesMin() || left.fixesMin()) && c.dStackedManualMin != 0;
        const bool hasMax = (controls.fixesMax() || left.fixesMax()) && c.dStackedManualMax != 0;
        AxisRange range{m_stacks.sides[index].min, m_stacks.sides[index].max};
        // Floating stacks begin at their start values. Sums up to 50 with starts from 10 to 20
        // give a range from 10 to 70, which is enough even if the highest stack has the highest
        // start.
        if (const Extremes& starts = m_survey.starts[m_stacks.axis]; c.nStacksFloating && starts.any())
            range = {starts.min, range.dMax + starts.max};
        if (hasMin)
            range.dMin = c.dStackedManualMin;
        if (hasMax)
            range.dMax = c.dStackedManualMax;
        // Without any extent the stacked limits serve as the range; if both are 0, that is 0 to
        // 100.
        if (range.dMin == range.dMax)
            range = {c.dStackedManualMin, c.dStackedManualMax > 0 ? c.dStackedManualMax : 100};

        Extremes beside = m_survey.besideStacks[index];
        if (beside.any())
            beside = {controls.fixesMin() ? controls.min : beside.min,
                controls.fixesMax() ? controls.max : beside.max};
        // Decided before the margins are added, since these move the two ranges by different
        // amounts.
        const bool isLower = !hasMin && beside.min < range.dMin;
        AxisRange all{std::min(range.dMin, beside.min), std::max(range.dMax, beside.max)};
        widen(range, controls, c.nRangeMarginPercent);
        widen(all, controls, c.nRangeMarginPercent);
        // With the room for limit zones
        if (!controls.fixesMax() && !extents.bLog)
            all.dMax = std::max(range.dMax, extents.dMax);
        // The lower end follows the values beside the stacks only where they reach below the sums.
        // The upper end takes them in unless a limit for sums was set.
        return {isLower ? all.dMin : range.dMin, hasMax ? range.dMax : all.dMax};
    }

    /// Zones a little beyond the data are brought into view, far ones are not shown.
    void makeRoomForLimitZones(AxisInWork& axis)
    {
        AxisRange& range = axis.range;
        const double span = spanOf(range);
        // The limits come in the host's units, whereas the data may have been divided: with a
        // power of 3, a limit of 5000 is compared as 5.
        const int power = c.exponentParts[axis.axis].nData;
        double upper = dividedByPower(c.dUpperLimit, power);
        double lower = dividedByPower(c.dLowerLimit, power);
        // In decades the range is left as it is. A zone shows only if the upper limit lies below
        // the top of the range, or the lower one above its bottom.
        if (axis.extents.bLog) {
            upper = std::log10(upper);
            lower = std::log10(lower);
            m_scales.m_bUpperLimitShown = range.dMax + 0.333f * span >= upper && range.dMax > upper;
            m_scales.m_bLowerLimitShown = range.dMin - 0.333f * span <= lower && range.dMin < lower;
            return;
        }
        // On a range from 0 to 100, an upper limit of 130 is near enough, as 133.3 reaches it, and
        // the range grows to 150. One of 140 is not shown and changes nothing.
        m_scales.m_bUpperLimitShown = range.dMax + 0.333f * span >= upper;
        m_scales.m_bLowerLimitShown = range.dMin - 0.333f * span <= lower;
        if (m_scales.m_bLowerLimitShown && c.nLimitZones >= LimitZones::Lower)
            range.dMin = std::min(range.dMin, lower - 0.2f * span);
        if (m_scales.m_bUpperLimitShown && c.nLimitZones != LimitZones::Lower)
            range.dMax = std::max(range.dMax, upper + 0.2f * span);
    }

    bool findX()
    {
        const bool scientific = c.nObjectType == DVOT_SGRAPH;
        AxisInWork x = startOn({ScaledData::X}, m_survey.x);
        x.mayHaveExponent = hasXExponent(c);
        x.mayBeLogarithmic = mayXBeLogarithmic(c);
        if (!settle(x))
            return false;
        if (scientific)
            measurePoints(x);
        // The hidden time must be known before widenX, whose margin depends on it, and it is
        // derived from the range without margins.
        hideTime(x.range);
        widenX(x);
        finish(x);
        const AxisInWork top = startOn({ScaledData::TopX}, m_survey.topX);
        if (!findSecond(top, x, m_survey.usesTopX))
            return false;
        if (m_survey.usesTopX) {
            measurePoints(top);
        } else {
            // With no subset on the top axis there are no points to measure, so it takes the steps
            // of the bottom one.
            top.extents.dHalfStep = x.extents.dHalfStep;
            top.extents.dMeanStep = x.extents.dMeanStep;
        }
        return true;
    }

    /// Finds the distances of points on an x axis: that of the first two neighbors, or of all on the average
    /// where they do not follow each other. On a logarithmic axis in decades.
    void measurePoints(const AxisInWork& axis) const
    {
        const DataMatrix data(c);
        // The first subset on this axis stands for the others; if none is on it, the search stops
        // at the last subset.
        int subset = 0;
        while (subset + 1 < data.subsets && axisOf(c, true, subset) != axis.axis)
            ++subset;
        Extremes all;
        int count = 0;
        double distance = 0;
        double last = NAN; // of the point before, if it has one
        bool follow = true;
        for (int p = 0; p < data.points; ++p) {
            const double value = data.storedX(subset, p);
            // Values of 0 or less have no place on a logarithmic axis and are treated like missing
            // ones.
            const bool isThere = !data.isMissingX(value) && (!axis.extents.bLog || value > 0);
            const double x = !isThere ? NAN : axis.extents.bLog ? std::log10(value) : value;
            // Comparisons with NaN are false, so a gap counts only between two adjacent points
            // that both have a value. For 1, 3, 7 the distance is 2 and the mean 3.
            if (distance == 0 && x > last)
                distance = x - last;
            // Missing points do not break the order, as NaN is not less than anything. For 1, 5, 3
            // the order is broken, and the distance becomes the mean of (5 - 1) / 2 = 2.
            follow = follow && !(x < all.max);
            last = x;
            count += isThere;
            if (isThere)
                all.take(x);
        }
        const double mean = count > 1 ? (all.max - all.min) / (count - 1) : INFINITY;
        if ((!follow || distance == 0) && count > 1)
            distance = mean;
        // A single point, or points that all share one x, have no distance; a half step of 1 gives
        // them some width.
        axis.extents.dHalfStep = distance > 0 && std::isfinite(distance) ? distance / 2 : 1;
        axis.extents.dMeanStep = mean;
    }

    // With a margin of 10, a start of 20 moves to 10 and one of 0 to -10. A start of 5 would cross
    // zero, so it stops at 0, or at 1 on a date axis.
    void widenX(AxisInWork& x) const
    {
        if (c.m_bPointXAxis) {
            // One fixed limit is not enough to hold an end here: both ends move unless both are
            // fixed.
            if (x.controls.fixed != FixedLimits::Both)
                x.range = {x.range.dMin - c.m_fPointAxisMargin, x.range.dMax + c.m_fPointAxisMargin};
            return;
        }
        // Both ends are kept because widen changes them, and the corrections below start from the
        // unwidened values.
        const double start = x.range.dMin;
        const double last = x.range.dMax;
        // Measured with the hidden time taken out, so that nights and weekends do not inflate the
        // margin.
        const double margin = marginFor(c.hiddenTime.leftOut(last) - start, c.nRangeMarginPercent);
        widen(x.range, x.controls, c.nRangeMarginPercent);
        if (!c.hiddenTime.isNone() && !x.controls.fixesMax())
            x.range.dMax = last + margin;
        // Points at 0 must not lie on the edge; dates begin with day 1, times of day before it.
        if (!x.controls.fixesMin())
            x.range.dMin = start <= 0 || start > margin  ? start - margin
                           : c.xDateMode() && start >= 1 ? 1
                                                         : 0;
    }

    /// Finds what a date axis leaves out to show only some hours of each day, and no weekends.
    void hideTime(const AxisRange& range)
    {
        // Cleared before any return, so that nothing hidden by an earlier run or pass survives.
        m_scales.hiddenTime = {};
        if (!c.nXTradingHoursOnly || !c.xDateMode())
            return;
        const auto dateAt = [](double timeOfDay) {
            DVDATE date{};
            readSerialDate(timeOfDay + 35000, DateMode::From1899, date); // any day will do
            return date;
        };
        const ShownHours hours(c);
        const DVDATE start = dateAt(hours.start);
        m_scales.m_nDayStartHour = start.hour;
        m_scales.m_nDayStartMinute = start.minute;
        // An end of 1 is midnight, which would be read as hour 0 of the next day, so it is written
        // as 24.
        m_scales.m_nDayEndHour = hours.end < 1 ? dateAt(hours.end).hour : 24;

        // A point axis gets the hours of the day but no hidden time.
        if (c.m_bPointXAxis)
            return;
        DVDATE date{};
        // Whole weeks: the weekday read at this serial number is also that of day 0, to which
        // weekendsWithValues adds the day.
        constexpr int WEEKS = 7 * 1000;
        readSerialDate(WEEKS, c.xDateMode(), date);
        const auto [saturdays, sundays] = weekendsWithValues(range, date.weekday);
        const HiddenTime hidden{
            range.dMin, range.dMax, hours.start, hours.end, date.weekday, !saturdays, !sundays};
        // Hiding is accepted only if some of the range is left to show.
        if (hidden.leftOut(range.dMax) > range.dMin) {
            m_scales.hiddenTime = hidden;
            return;
        }
        // Data that lie in the nights alone are shown all the same.
        m_scales.m_nDayStartHour = m_scales.m_nDayStartMinute = 0;
        m_scales.m_nDayEndHour = 24;
    }

    /// Who has values on a Saturday or Sunday has no days off then. Midnight belongs to the day that it ends,
    /// if that has values, too.
    std::pair<bool, bool> weekendsWithValues(const AxisRange& range, int firstWeekday) const
    {
        const DataMatrix data(c);
        bool saturdays = false;
        bool sundays = false;
        for (int s = 0; s < data.subsets && !(saturdays && sundays); ++s) {
            if (axisOf(c, true, s).values != ScaledData::X)
                continue;
            // Midnight at the start of the day is not enough, the value must lie after it. A
            // neighbor beyond either end of the data becomes NaN and fails both comparisons.
            const auto isIn = [&](double day, int point) {
                const double x = point >= 0 && point < data.points ? data.storedX(s, point) : NAN;
                return x > day && x < day + 1 && !data.isMissing(s, point);
            };
            // NaN makes the first point of each subset count as a new day.
            double day = NAN;
            for (int p = 0; p < data.points; ++p) {
                const double x = data.storedX(s, p);
                const bool isSameDay = x >= day && x < day + 1;
                // Further points of a day already judged are skipped, as they cannot change the
                // result.
                if (isSameDay || !(x >= range.dMin && x <= range.dMax) || data.isMissing(s, p))
                    continue;
                day = std::floor(x);
                // A value at 7.0 belongs to day 6 if the point before or after it lies between 6
                // and 7.
                if (x == day && (isIn(day - 1, p - 1) || isIn(day - 1, p + 1)))
                    --day;
                // Rounding down keeps the weekday between 0 and 6 for negative days too. With a
                // first weekday of 3, day 10 gives 13 - 7 = 6, a Saturday.
                const double weeks = std::floor((day + firstWeekday) / 7);
                const double weekday = day + firstWeekday - 7 * weeks;
                saturdays = saturdays || weekday == 6;
                sundays = sundays || weekday == 0;
            }
        }
        return {saturdays, sundays};
    }

    // One z range serves all axes and gets no margin. Without data it is 0 to 100.
    void findZ()
    {
        const bool contours = hasHeights(c);
        if (c.m_bPointXAxis || (!contours && !c.nBubbleItem))
            return;
        Extremes data;
        for (const Extremes& z : m_survey.z)
            data.take(z);
        AxisControls controls;
        // The z limits apply to contours with a single y axis; otherwise the default controls
        // leave the data to decide.
        if (contours && c.naSubsetsPerAxis.GetSize() == 1)
            controls = repaired({c.nZManualLimits, c.dZManualMin, c.dZManualMax});
        const AxisRange range = data.any() ? controls.rangeOf(data) : AxisRange{0, 100};
        m_scales.zExtents.dMin = range.dMin;
        m_scales.zExtents.dMax = range.dMax;
    }

    const BaseGrph& c;
    XYScales& m_scales;
    const DataSurvey& m_survey;
    StackedSums m_stacks;
};

} // namespace

// Uses the last y axis. If its left side merely repeats the right one, the data were divided by
// the power of the right side, so that one is taken.
double limitOnAxis(const BaseGrph& c, double limit)
{
    const int last = std::clamp(c.naSubsetsPerAxis.GetSize(), 1, MAX_AXES) - 1;
    const ScaledData values = c.yExtents[AxisNumber{last}].bRepeated ? ScaledData::RightY : ScaledData::Y;
    return dividedByPower(limit, c.exponentParts[{values, AxisNumber{last}}].nData);
}

bool chooseExtents(const BaseGrph& chart, const DataSurvey& survey, XYScales& scales)
{
    return ExtentsFinder(chart, survey, scales).run();
}

void publishExtents(const BaseGrph& c, GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    const auto publish = [&](DataAxis axis) {
        const AxisExtents& extents = extentsOf(c, axis);
        readingsOf(axis, graph, axes).exponent = extents.nExponent;
        publishRange(c, axis, {extents.dMin, extents.dMax}, graph, axes);
    };
    forEachAxis(true, publish);
    // Y axes beyond those in use are passed over, so their settings stay as the host left them.
    forEachAxis(false, [&](DataAxis axis) {
        if (axis.number < AxisNumber{graph.naSubsetsPerAxis.GetSize()})
            publish(axis);
    });
}
