/*
 * Divides the stored x and y values by a power of ten for their axis and multiplies them back
 * later. divideData picks the powers from the survey, changes the host's arrays, limits and
 * exponents together, and then notes the power of each subset. These notes let restoreData undo
 * the right division even after a subset has moved to another axis. Limits and exponents have to
 * move along with the values, or the axis would no longer fit its data.
 */
#include "xy/scaling/DataScaling.h"

#include "xy/core/DataMatrix.h"

#include <algorithm>
#include <cmath>

namespace {

// A power of 3 turns 5000 into 5, and -3 turns 5 back into 5000. Restoring is therefore the same
// call with the sign changed.
template <class Value>
void divideRow(DataArray<Value>& values, const DataMatrix& data, int subset, double null, int power)
{
    // The factor is at least 1 for either sign, which avoids multiplying by an inexact fraction
    // such as 0.001.
    const double size = std::pow(10, std::abs(power));
    for (int p = 0; p < data.points; ++p) {
        const int cell = data.cell(subset, p);
        // The host's array may be shorter than subsets and points call for; cells beyond its end
        // are skipped.
        if (cell >= values.GetSize())
            continue;
        if (const auto value = static_cast<double>(values[cell]); value != null)
            values[cell] = static_cast<Value>(power < 0 ? value * size : value / size);
    }
}

void divideSubset(const BaseGrph& c, bool x, int subset, int power, HostData host)
{
    const DataMatrix data(c);
    if (x && c.nXDataDouble)
        divideRow(host.graph.daXData, data, subset, data.xNull, power);
    else if (x)
        divideRow(host.common.faXData, data, subset, data.xNull, power);
    else if (c.nYDataDouble)
        divideRow(host.graph.daYData, data, subset, data.yNull, power);
    else
        divideRow(host.common.faYData, data, subset, data.yNull, power);
}

// Changes values, limits and label exponent of one axis in one go, so that they stay in the same
// units.
void divideAxis(const BaseGrph& c, DataAxis axis, int power, HostData host)
{
    const bool x = isX(axis.values);
    for (int s = 0; s < c.nSubsets; ++s)
        if (axisOf(c, x, s) == axis)
            divideSubset(c, x, s, power, host);
    // Without data the limits are what the axis shows.
    const AxisReadings settings = readingsOf(axis, host.graph, host.axes);
    settings.min = dividedByPower(settings.min, power);
    settings.max = dividedByPower(settings.max, power);
    labelExponentOf(host, axis).moveIntoData(power);
}

/// Subsets may go to another axis before their data are next looked at.
void noteSubsetPowers(const BaseGrph& c, DataPowers& powers)
{
    // Must run after the axes were divided, as it copies their powers to the subsets.
    const auto note = [&](bool x, std::vector<int>& ofSubsets) {
        ofSubsets.resize(static_cast<std::size_t>(c.nSubsets));
        for (int s = 0; s < c.nSubsets; ++s)
            ofSubsets[static_cast<std::size_t>(s)] = powers.exponentParts[axisOf(c, x, s)].nData;
    };
    note(true, powers.xSubsetPowers);
    note(false, powers.ySubsetPowers);
}

/// Limits that the last picture showed keep their place among the data; a host may have written others since.
void moveLimits(const AxisExtents& extents, int power, AxisReadings settings)
{
    // A limit moves only if it equals the shown one to within a billionth of its size; any other
    // is taken as newly set, in its own units. Ends of logarithmic axes are stored in decades and
    // are raised to values first.
    const auto move = [&](double& limit, double shown) {
        const double value = extents.bLog ? std::pow(10, shown) : shown;
        if (std::abs(limit - value) <= 1e-9 * std::abs(value))
            limit = dividedByPower(limit, power);
    };
    // Without data the axis goes beyond the limits.
    move(settings.min, extents.bFound ? extents.dMin : extents.dFoundMin);
    move(settings.max, extents.bFound ? extents.dMax : extents.dFoundMax);
}

bool isOutdated(const BaseGrph& c, bool x)
{
    // Statistics are computed from values in their own size, whatever axis they go to.
    if (!c.nExponentsRescaleData || !c.naAutoStatSubsets.IsEmpty())
        return hasDataPowers(c, x);
    // A subset that was divided by 1000 and now belongs to an axis with power 0 is enough to have
    // all x or all y values restored.
    for (int s = 0; s < c.nSubsets; ++s)
        if (dataPowerOf(c, x, s) != c.exponentParts[axisOf(c, x, s)].nData)
            return true;
    return false;
}

} // namespace

bool divideData(const BaseGrph& c, const DataSurvey& survey, HostData host)
{
    if (!c.nExponentsRescaleData || !choosesExponents(c))
        return false;
    bool any = false;
    const auto divide = [&](DataAxis axis, const Extremes& data) {
        const AxisControls controls = controlsOf(c, axis);
        // An axis with any fixed limit is left undivided.
        const int power = controls.fixed ? 0 : exponentFor(controls.rangeOf(data));
        if (power == 0)
            return;
        divideAxis(c, axis, power, host);
        any = true;
    };
    if (hasXExponent(c))
        divide({ScaledData::X}, survey.x);
    if (survey.usesTopX)
        divide({ScaledData::TopX}, survey.topX);
    for (int i = 0; i < std::min(c.naSubsetsPerAxis.GetSize(), MAX_AXES); ++i) {
        const AxisNumber a{i};
        divide({ScaledData::Y, a}, survey.y[a]);
        if (survey.usesRightY[a])
            divide({ScaledData::RightY, a}, survey.rightY[a]);
    }
    // Done even if no axis was divided, so that the notes match the axes as they are now.
    noteSubsetPowers(c, host.powers);
    return any;
}

void restoreData(const BaseGrph& c, bool x, HostData host)
{
    for (int s = 0; s < c.nSubsets; ++s)
        if (const int power = dataPowerOf(c, x, s); power != 0)
            divideSubset(c, x, s, -power, host);
    // Has to come last: it clears the powers that dataPowerOf reads in the loop above.
    forgetDataPowers(c, x, host);
}

void restoreOutdatedData(const BaseGrph& c, HostData host)
{
    for (const bool x : {true, false})
        if (isOutdated(c, x))
            restoreData(c, x, host);
}

void forgetDataPowers(const BaseGrph& c, bool x, HostData host)
{
    (x ? host.powers.xSubsetPowers : host.powers.ySubsetPowers).clear();
    // The values themselves are not touched here. Limits that still match the last picture and the
    // label exponent go back to full size: with a power of 3, a limit of 5 becomes 5000.
    forEachAxis(x, [&](DataAxis axis) {
        const int power = c.exponentParts[axis].nData;
        if (power == 0)
            return;
        moveLimits(extentsOf(c, axis), -power, readingsOf(axis, host.graph, host.axes));
        labelExponentOf(host, axis).moveIntoData(-power);
    });
}

bool hasDataPowers(const BaseGrph& c, bool x)
{
    bool any = false;
    forEachAxis(x, [&](DataAxis axis) { any = any || c.exponentParts[axis].nData != 0; });
    return any;
}

// Without notes the power of the subset's present axis holds. A subset beyond the end of the notes
// was not there when data were divided and has power 0.
int dataPowerOf(const BaseGrph& c, bool x, int subset)
{
    const std::vector<int>& powers = x ? c.xSubsetPowers : c.ySubsetPowers;
    if (powers.empty())
        return c.exponentParts[axisOf(c, x, subset)].nData;
    const auto s = static_cast<std::size_t>(subset);
    return s < powers.size() ? powers[s] : 0;
}

LabelExponent labelExponentOf(HostData host, DataAxis axis)
{
    const AxisReadings settings = readingsOf(axis, host.graph, host.axes);
    return {settings.exponent, settings.exponentPreset, host.powers.exponentParts[axis]};
}

ExponentParts exponentPartsFound(BaseGrph& chart, DataAxis axis)
{
    const AxisControls controls = controlsOf(chart, axis);
    // No data are looked at here; the saved limits stand in for them, with the margin percentage
    // handed along.
    const AxisRange data = dataWithin(
        {controls.min, controls.max}, controls.fixesMin(), controls.fixesMax(), chart.nRangeMarginPercent);
    const int asked = choosesExponents(chart) ? exponentFor(data) : 0;
    return labelExponentOf(HostData(chart), axis).partsFound(asked, chart.nExponentsRescaleData != 0);
}

void takeLimitsAsShown(BaseGrph& chart)
{
    for (const bool x : {true, false})
        forEachAxis(x, [&](DataAxis axis) {
            if (chart.exponentParts[axis].nData == 0)
                return;
            const AxisControls controls = controlsOf(chart, axis);
            AxisExtents& extents = extentsOf(chart.scales(), axis);
            // With bFound set, moveLimits compares against dMin and dMax, which equal the limits,
            // so restoring the data later moves these too. Members not named take their defaults.
            extents = {.dMin = controls.min, .dMax = controls.max, .bFound = true};
        });
}
