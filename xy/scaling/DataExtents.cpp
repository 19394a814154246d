#include "xy/scaling/DataExtents.h"

#include "base/Debug.h"
#include "base/SerialDates.h"
#include "xy/scaling/DataScaling.h"
#include "xy/scaling/DataSurvey.h"
#include "xy/scaling/StackedSums.h"

#include <algorithm>
#include <cmath>

namespace {

double spanOf(const AxisRange& range)
{
    return range.dMax - range.dMin;
}

bool isDrawable(const AxisRange& range)
{
    return std::isfinite(spanOf(range)) && spanOf(range) > 0;
}

/// Opens a range that holds one value only.
void open(AxisRange& range)
{
    if (range.dMin != range.dMax)
        return;
    const double margin = range.dMax != 0 ? std::abs(0.1 * range.dMax) : 1.0;
    range.dMin -= margin;
    range.dMax += margin;
}

/// Limits that the host fixed in the wrong order, or at one value.
void repairFixedLimits(const AxisControls& controls)
{
    if (controls.fixed != 3 || controls.max > controls.min)
        return;
    if (controls.min > controls.max)
        return std::swap(controls.min, controls.max);
    controls.min -= 0.1f;
    controls.max += 0.1f;
}

/// Where the data lie, with the ends that the host fixed. Without data the last limits hold.
AxisRange rangeOf(const Extremes& data, const AxisControls& controls)
{
    AxisRange range{data.any() && !controls.fixesMin() ? data.min : controls.min,
        data.any() && !controls.fixesMax() ? data.max : controls.max};
    if (range.dMin > range.dMax)
        std::swap(range.dMin, range.dMax);
    open(range);
    return range;
}

bool isLogarithmic(const AxisRange& range, int scaleType)
{
    if (!(range.dMin > 0 && range.dMax > 0))
        return false;
    return scaleType == 2 ||
           (scaleType == 0 && std::ceil(std::log10(range.dMax)) - std::floor(std::log10(range.dMin)) > 3);
}

double marginFor(double span, int percent)
{
    percent = std::clamp(percent, 0, 200);
    const double margin = percent / 100.0 * span;
    return margin == 0 && percent != 0 ? 1.0 : margin;
}

/// Moves the automatic ends away from the data, but never across zero.
void widen(AxisRange& range, const AxisControls& controls, int percent)
{
    const double margin = marginFor(spanOf(range), percent);
    if (!controls.fixesMax())
        range.dMax = range.dMax < 0 ? std::min(range.dMax + margin, 0.0) : range.dMax + margin;
    if (!controls.fixesMin() && range.dMin != 0)
        range.dMin = range.dMin > 0 ? std::max(range.dMin - margin, 0.0) : range.dMin - margin;
}

/// One axis on its way from data to extents.
struct AxisInWork : ControlledAxis {
    Extremes data;
    bool mayHaveExponent = true;
    bool mayBeLogarithmic = true;
    /// The ends, in decades on a logarithmic axis
    AxisRange range{};
};

/// Turns what the data span into the extents of every axis.
class ExtentsFinder {
public:
    explicit ExtentsFinder(BaseGrph& chart)
        : c(chart), m_survey(chart), m_stacks(chart, chart.m_pStackedTotals)
    {}

    bool run()
    {
        c.m_nLongestValueChars = 0;
        c.m_dLongestValue = 100;
        c.m_bUpperLimitShown = c.m_bLowerLimitShown = 1;
        c.m_nCurrentAxis = m_stacks.axis;
        if (!c.m_bPointXAxis)
            c.nStackedMethodsLocked = 1;
        for (int a = 0; a < std::min(c.naSubsetsPerAxis.GetSize(), MAX_AXES); ++a)
            if (!findY(AxisNumber{a}))
                return false;
        findZ();
        return findX();
    }

private:
    /// Everything but the margins.
    bool settle(AxisInWork& axis)
    {
        AxisExtents& extents = axis.extents;
        const bool automatic = c.nAutoExponents && !c.nPolarMode;
        axis.controls.exponent.renew(automatic);
        repairFixedLimits(axis.controls);
        axis.range = rangeOf(axis.data, axis.controls);
        if (!isDrawable(axis.range))
            return false;
        if (axis.mayHaveExponent && automatic)
            chooseExponent(axis);
        noteLongestValue(axis);
        extents.bLog = axis.mayBeLogarithmic && isLogarithmic(axis.range, axis.controls.scaleType);
        if (extents.bLog)
            axis.range = {std::log10(axis.range.dMin), std::log10(axis.range.dMax)};
        extents.dFoundMin = axis.range.dMin;
        extents.dFoundMax = axis.range.dMax;
        return isDrawable(axis.range);
    }

    void chooseExponent(AxisInWork& axis)
    {
        const int exponent = exponentFor(axis.range);
        if (exponent == 0)
            return;
        if (!c.nExponentsRescaleData) {
            axis.controls.exponent.inForce = exponent;
            return;
        }
        if (axis.controls.fixed)
            return;
        divideData(c, axis, exponent);
        const auto divide = [exponent](double& value) { value = dividedByPower(value, exponent); };
        divide(axis.range.dMin);
        divide(axis.range.dMax);
        if (axis.values != ScaledData::Y || axis.number != m_stacks.axis)
            return;
        divide(m_stacks.min);
        divide(m_stacks.max);
        std::ranges::for_each(c.m_pStackedTotals, divide);
    }

    /// The data table of a category graph makes room for it.
    void noteLongestValue(const AxisInWork& axis)
    {
        if (c.nObjectType != DVOT_GRAPH || !axis.data.any() || axis.values == ScaledData::X)
            return;
        const double factor = c.nExponentsRescaleData ? 1 : std::pow(10, -axis.controls.exponent.inForce);
        for (const double end : {axis.range.dMax, axis.range.dMin}) {
            const int length = static_cast<int>(FormatFixed(end * factor, 3).size());
            if (length <= c.m_nLongestValueChars)
                continue;
            c.m_nLongestValueChars = length;
            c.m_dLongestValue = end * factor;
        }
    }

    void finish(const AxisInWork& axis)
    {
        axis.extents.dMin = axis.range.dMin;
        axis.extents.dMax = axis.range.dMax;
        axis.extents.bFound = axis.data.any();
        // Without data the limits are all that is known: they must not grow at every call.
        if (axis.data.any())
            axis.controls.publish(axis.range, axis.extents.bLog != 0);
    }

    bool findY(AxisNumber a)
    {
        AxisInWork left{controlledAxis(c, ScaledData::Y, a), m_survey.y[a]};
        left.mayBeLogarithmic = c.nLimitZones <= 0 || (c.dUpperLimit > 0 && c.dLowerLimit > 0);
        if (c.nBarsFloating)
            left.data.take(m_survey.z[a]);
        if (!settle(left))
            return false;
        const Extremes leftData = left.data;
        if (a == m_stacks.axis && !c.m_pStackedTotals.empty())
            findStacked(left);
        if (c.nLimitZones > 0)
            makeRoomForLimitZones(left);
        widen(left.range, left.controls, c.nRangeMarginPercent);
        finish(left);
        AxisInWork right{controlledAxis(c, ScaledData::RightY, a), m_survey.rightY[a]};
        return findSecond(right, left, leftData, m_survey.usesRightY[a]);
    }

    /// The axis on the other side repeats the first one unless it has data or limits of its own.
    bool findSecond(AxisInWork& second, const AxisInWork& first, const Extremes& firstData, bool hasData)
    {
        if (!hasData && second.controls.fixed == 0) {
            const ExponentParts own = second.extents.exponent;
            second.extents = first.extents;
            second.extents.exponent = own;
            second.controls.exponent.inForce = first.controls.exponent.inForce;
            second.controls.publish({second.extents.dMin, second.extents.dMax}, second.extents.bLog != 0);
            return true;
        }
        if (!hasData) {
            second.data = firstData;
            second.mayHaveExponent = !isX(second.values);
        }
        if (!settle(second))
            return false;
        widen(second.range, second.controls, c.nRangeMarginPercent);
        finish(second);
        return true;
    }

    void findStacked(const AxisInWork& left)
    {
        AxisRange range{m_stacks.min, m_stacks.max};
        const Extremes& z = m_survey.z[m_stacks.axis];
        if (c.nStacksFloating && z.any())
            range = {z.min, range.dMax + z.max};
        if (left.controls.fixesMin() && c.dStackedManualMin != 0)
            range.dMin = c.dStackedManualMin;
        if (left.controls.fixesMax() && c.dStackedManualMax != 0)
            range.dMax = c.dStackedManualMax;
        if (range.dMin == range.dMax)
            range = {c.dStackedManualMin, c.dStackedManualMax > 0 ? c.dStackedManualMax : 100};
        widen(range, left.controls, c.nRangeMarginPercent);
        c.m_dStackedMin = range.dMin;
        c.m_dStackedMax = range.dMax;
    }

    /// Zones a little beyond the data are brought into view, far ones are not shown.
    void makeRoomForLimitZones(AxisInWork& left)
    {
        AxisRange& range = left.range;
        const double span = spanOf(range);
        double upper = limitOnAxis(c, c.dUpperLimit);
        double lower = limitOnAxis(c, c.dLowerLimit);
        if (left.extents.bLog) {
            upper = std::log10(upper);
            lower = std::log10(lower);
            c.m_bUpperLimitShown = range.dMax + 0.333f * span >= upper && range.dMax > upper;
            c.m_bLowerLimitShown = range.dMin - 0.333f * span <= lower && range.dMin < lower;
            return;
        }
        c.m_bUpperLimitShown = range.dMax + 0.333f * span >= upper;
        c.m_bLowerLimitShown = range.dMin - 0.333f * span <= lower;
        if (c.m_bLowerLimitShown && c.nLimitZones >= 2)
            range.dMin = std::min(range.dMin, lower - 0.2f * span);
        if (c.m_bUpperLimitShown && c.nLimitZones != 2)
            range.dMax = std::max(range.dMax, upper + 0.2f * span);
    }

    bool findX()
    {
        const bool scientific = c.nObjectType == DVOT_SGRAPH;
        AxisInWork x{controlledAxis(c, ScaledData::X), m_survey.x};
        x.mayHaveExponent = scientific && !c.nXDateMode && !c.m_bPointXAxis;
        x.mayBeLogarithmic = scientific && (c.m_nXLimitMode <= 0 || (c.m_dXLimitA > 0 && c.m_dXLimitB > 0));
        if (!settle(x))
            return false;
        if (scientific)
            c.m_dXHalfStep = distanceOfPoints(x.extents.bLog != 0) / 2;
        if (c.nXTradingHoursOnly)
            leaveOutNights(x.range);
        widenX(x);
        finish(x);
        AxisInWork top{controlledAxis(c, ScaledData::TopX), m_survey.topX};
        return findSecond(top, x, m_survey.x, m_survey.usesTopX);
    }

    /// That of the first two, or of all on the average where they do not follow each other. On a logarithmic
    /// axis in decades.
    double distanceOfPoints(bool inDecades) const
    {
        const DataMatrix data(c);
        const auto xAt = [&](int point) {
            const double x = data.storedX(0, point);
            return inDecades ? std::log10(x) : x;
        };
        double distance = data.points > 1 ? xAt(1) - xAt(0) : 0;
        for (int p = 2; p < data.points && distance > 0; ++p)
            if (xAt(p) < xAt(p - 1))
                distance = 0;
        if (!(distance > 0) && data.points > 1) {
            double low = xAt(0);
            double high = low;
            for (int p = 1; p < data.points; ++p) {
                low = std::fmin(low, xAt(p));
                high = std::fmax(high, xAt(p));
            }
            distance = (high - low) / (data.points - 1);
        }
        return distance > 0 && std::isfinite(distance) ? distance : 2;
    }

    void widenX(AxisInWork& x)
    {
        if (c.m_bPointXAxis) {
            if (x.controls.fixed != 3)
                x.range = {x.range.dMin - c.m_fPointAxisMargin, x.range.dMax + c.m_fPointAxisMargin};
            return;
        }
        const double start = x.range.dMin;
        const double end = c.nXTradingHoursOnly ? c.m_dCompressedXMax : x.range.dMax;
        const double margin = marginFor(end - start, c.nRangeMarginPercent);
        const double last = x.range.dMax;
        widen(x.range, x.controls, c.nRangeMarginPercent);
        if (c.nXTradingHoursOnly && !x.controls.fixesMax())
            x.range.dMax = last + margin;
        // Points at 0 must not lie on the edge; dates begin with day 1.
        if (!x.controls.fixesMin())
            x.range.dMin = start <= 0 || start > margin ? start - margin : c.nXDateMode ? 1 : 0;
    }

    /// Finds what a date axis gains by showing only some hours of each day, and no weekends.
    void leaveOutNights(const AxisRange& range)
    {
        const auto timeOf = [](double timeOfDay, int& hour, int& minute) {
            const double serial = timeOfDay + 35000; // any day will do
            DVDATE date{};
            readSerialDate(serial, 1, date);
            hour = date.hour;
            minute = date.minute;
        };
        timeOf(c.dXStartTime, c.m_nDayStartHour, c.m_nDayStartMinute);
        timeOf(c.dXEndTime, c.m_nDayEndHour, c.m_nDayEndMinute);
        c.m_dOffHoursFraction = 1 - (c.dXEndTime - c.dXStartTime);

        const double first = std::floor(range.dMin);
        const double last = std::floor(range.dMax);
        c.m_nFirstWeekBreakDay = 0;
        for (double day = std::max(first, 1.0); day <= std::min(last, std::max(first, 1.0) + 6); ++day) {
            DVDATE date{};
            readSerialDate(day, 1, date);
            if (date.weekday != 0)
                continue;
            c.m_nFirstWeekBreakDay = ToInt(day);
            break;
        }
        const double weekend = c.m_nFirstWeekBreakDay ? 2 : 0;
        c.m_dCompressedXMax = range.dMax - (last - first - weekend) * c.m_dOffHoursFraction - weekend;
    }

    void findZ()
    {
        const bool contours = c.nContourLinesItem || c.nContourColorsItem;
        if (c.m_bPointXAxis || (!contours && !c.nBubbleItem))
            return;
        Extremes data;
        for (const Extremes& z : m_survey.z)
            data.take(z);
        int noExponent = 0;
        AxisRange limits{0, 100};
        const bool fixed = contours && c.naSubsetsPerAxis.GetSize() == 1;
        if (fixed)
            limits = {c.dZManualMin, c.dZManualMax};
        ExponentParts noParts;
        const AxisControls controls{
            fixed ? c.nZManualLimits : 0, limits.dMin, limits.dMax, 1, {noExponent, 0, noParts}};
        repairFixedLimits(controls);
        const AxisRange range = data.any() ? rangeOf(data, controls) : AxisRange{0, 100};
        c.zExtents.dMin = range.dMin;
        c.zExtents.dMax = range.dMax;
    }

    BaseGrph& c;
    const DataSurvey m_survey;
    StackedSums m_stacks;
};

} // namespace

double limitOnAxis(const BaseGrph& c, double limit)
{
    const int last = std::clamp(c.naSubsetsPerAxis.GetSize(), 1, MAX_AXES) - 1;
    return dividedByPower(limit, c.yExtents[AxisNumber{last}].exponent.nData);
}

bool findDataExtents(BaseGrph& c)
{
    if (!c.nExponentsRescaleData)
        for (const bool x : {true, false})
            restoreData(c, x);
    if (ExtentsFinder(c).run())
        return true;
    debugMessage(DebugMessage::InvalidData);
    return false;
}
