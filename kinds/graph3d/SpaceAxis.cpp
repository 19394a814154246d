/*
 * Finds for each axis of the cube the range of its data, a power of ten for its labels, its limits
 * and its steps. One table of member pointers lets the same code serve x, y and z, and an
 * AxisRequest carries the chart, the direction and what follows from them. scaleSpaceAxes runs the
 * stages in a fixed order, because each reads what the one before has left in the SpaceAxis.
 * Exponents either act on the labels alone or are divided out of the stored data, which
 * restoreSpaceData can take back.
 */
#include "kinds/graph3d/SpaceAxis.h"

#include "kinds/graph3d/SGraph3D.h"
#include "xy/core/AxisChoices.h"
#include "xy/scales/AxisSteps.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace {

using S = SurfaceSettings;
using E = EntitySettings;

// Wraps a member pointer in a plain function, so that x and z fit the same table column as y,
// whose setting lies in the axes array and has no such pointer.
template <auto Field>
int wholeSteps(const RBaseEnt& chart)
{
    return chart.*Field;
}
int wholeYSteps(const RBaseEnt& chart)
{
    return chart.axes[FIRST_AXIS].nYWholeSteps;
}

// clang-format off
constexpr SpaceAxisFields kFields[] = {
    {&E::faXData, &S::daXData, &S::nXDataDouble, &S::dXNullValue,
     &S::nXManualLimits, &S::dXManualMin, &S::dXManualMax,
     &S::nXManualSteps, &S::dXManualTickStep, &S::dXManualLabelStep, wholeSteps<&E::nXWholeSteps>,
     &S::nXExponentPreset, &S::nXExponent, &S::nXAxisNegated, &S::nXDisplayMode, &S::nXTicksExtended,
     &S::nXLabelColor, &S::nXLabelsOffered, &S::nXLabelHotSpots, &S::szXAxisTitle,
     &S::nVerticalLinesAlwaysShown, &S::daVerticalLineValues, &S::naVerticalLineTypes,
     &S::dwaVerticalLineColors, &S::szaVerticalLineTexts},
    {&E::faYData, &S::daYData, &S::nYDataDouble, &S::dYNullValue,
     &S::nYManualLimits, &S::dYManualMin, &S::dYManualMax,
     &S::nYManualSteps, &S::dYManualTickStep, &S::dYManualLabelStep, wholeYSteps,
     &S::nYExponentPreset, &S::nYExponent, &S::nYAxisNegated, &S::nYDisplayMode, &S::nYTicksExtended,
     &S::nYLabelColor, &S::nYLabelsOffered, &S::nYLabelHotSpots, &S::szYAxisTitle,
     &S::nHorizontalLinesAlwaysShown, &S::daHorizontalLineValues, &S::naHorizontalLineTypes,
     &S::dwaHorizontalLineColors, &S::szaHorizontalLineTexts},
    {&E::faZData, &S::daZData, &S::nZDataDouble, &S::dZNullValue,
     &S::nZManualLimits, &S::dZManualMin, &S::dZManualMax,
     &S::nZManualSteps, &S::dZManualTickStep, &S::dZManualLabelStep, wholeSteps<&E::nZWholeSteps>,
     &S::nZExponentPreset, &S::nZExponent, &S::nZAxisNegated, &S::nZDisplayMode, &S::nZTicksExtended,
     &S::nZLabelColor, &S::nZLabelsOffered, &S::nZLabelHotSpots, &S::szZAxisTitle,
     &S::nZLinesAlwaysShown, &S::daZLineValues, &S::naZLineTypes,
     &S::dwaZLineColors, &S::szaZLineTexts},
};
// clang-format on

constexpr int MOST_INTERVALS = 6;

// The last three members are initialized from the first two, so their order matters. As chart and
// axis are references, functions that take a const request still change the chart.
struct AxisRequest {
    SGraph3D& chart;
    SpaceDirection direction;
    const SpaceAxisFields& fields = fieldsOf(direction);
    SpaceAxis& axis = chart.spaceAxes[direction];
    LabelExponent exponent = labelExponentOf(chart, direction);
};

/// Limits in the wrong order are turned around, equal ones parted.
void repairLimits(double& low, double& high)
{
    if (low > high)
        std::swap(low, high);
    // SpaceAxis::at divides by the distance of the limits. Limits of 5 and 5 become 4.9 and 5.1.
    if (low == high) {
        low -= 0.1;
        high += 0.1;
    }
}

// In bar mode x counts points and z counts subsets, so neither takes its range from data values; y
// still does.
bool countsCells(const AxisRequest& r)
{
    return r.chart.polyMode() == PolyMode::Bars && r.direction != SpaceDirection::Y;
}

AxisRange rangeOfData(const AxisRequest& r)
{
    const SGraph3D& chart = r.chart;
    if (countsCells(r))
        return {1, static_cast<double>(r.direction == SpaceDirection::X ? chart.nPoints : chart.nSubsets)};
    constexpr double FAR = std::numeric_limits<double>::infinity();
    // The range starts inside out, so the first usable value sets both ends. If none comes, it is
    // still inside out after the loop.
    AxisRange range = {FAR, -FAR};
    // Damaged states count less than nothing.
    const int cells = std::max(chart.nSubsets, 0) * std::max(chart.nPoints, 0);
    const SpaceValues values = chart.valuesOf(r.direction);
    for (int cell = 0; cell < cells; ++cell) {
        const double value = values[cell];
        // Values within the range found so far cannot widen it, and skipping them here saves the
        // call of isMissing.
        const bool isKnown = value >= range.dMin && value <= range.dMax;
        if (isKnown || !std::isfinite(value) || chart.isMissing(cell))
            continue;
        range = {std::min(range.dMin, value), std::max(range.dMax, value)};
    }
    if (range.dMin > range.dMax)
        return {0, 100};
    // Equal values get room on both sides: 50 gives 45 to 55, and 0 gives -1 to 1.
    if (range.dMin == range.dMax) {
        const double margin = range.dMax != 0 ? std::abs(range.dMax * 0.1) : 1;
        return {range.dMin - margin, range.dMax + margin};
    }
    return range;
}

/// What the ends of the axis say about data that are not there
AxisRange dataWithinEnds(const AxisRequest& r)
{
    const int fixed = r.chart.*r.fields.manualLimits;
    return dataWithin({r.chart.*r.fields.manualMin, r.chart.*r.fields.manualMax}, FixedLimits::hasMin(fixed),
        FixedLimits::hasMax(fixed), r.chart.nRangeMarginPercent);
}

template <class Value>
void divide(DataArray<Value>& values, int power, double nullValue)
{
    // Cells that hold the null value keep it, or they could no longer be told by it.
    for (Value& value : values.values())
        if (static_cast<double>(value) != nullValue)
            value = static_cast<Value>(dividedByPower(static_cast<double>(value), power));
}

// Changes the stored values and the record of their exponent together; doing one without the other
// would make a later restore wrong. A negative power undoes an earlier division.
void divideData(SGraph3D& chart, SpaceDirection direction, int power)
{
    const SpaceAxisFields& fields = fieldsOf(direction);
    const double nullValue = asStored(chart.*fields.nullValue, chart.*fields.useDoubles != 0);
    if (chart.*fields.useDoubles)
        divide(chart.*fields.doubles, power, nullValue);
    else
        divide(chart.*fields.floats, power, nullValue);
    labelExponentOf(chart, direction).moveIntoData(power);
}

// Only the width of the range counts, not the size of its values: 1000 to 1005 is judged as 5.
int exponentForSpan(const AxisRange& data)
{
    constexpr double SMALL_SPAN = 0.1;
    return exponentForSize(data.dMax - data.dMin, SMALL_SPAN);
}

/// The power of ten that the chart takes for data of that range; 0 leaves the choice to the host.
int exponentFor(const AxisRequest& r, const AxisRange& data)
{
    const bool isAutomatic = r.chart.nAutoExponents && !countsCells(r);
    return isAutomatic ? exponentForSpan(data) : 0;
}

void chooseExponent(const AxisRequest& r)
{
    SGraph3D& chart = r.chart;
    // Hosts take a preset back by 0, and with it what it stands in place of.
    if (r.exponent.preset != 0)
        r.exponent.parts.nWritten = 0;
    r.exponent.renew();
    const int found = exponentFor(r, r.axis.data);
    if (found == 0)
        return;
    // Without rescaling the data stay as they are and the labels are divided instead. With it the
    // stored data are divided, but only if the host has fixed no limit, as its limits are not
    // converted here. The range found must follow the data: 0 to 5000000 with a power of 6 becomes
    // 0 to 5.
    if (!chart.nExponentsRescaleData) {
        r.exponent.inForce = found;
    } else if (chart.*r.fields.manualLimits == FixedLimits::None) {
        divideData(chart, r.direction, found);
        r.axis.data = {dividedByPower(r.axis.data.dMin, found), dividedByPower(r.axis.data.dMax, found)};
    }
}

/// Room beyond the data. An axis does not cross zero for it, and only x axes go beyond data that begin there.
void addMargins(const AxisRequest& r)
{
    // With a margin of 10 percent, data from 2 to 102 give 0 to 112, since 2 - 10 would cross
    // zero. Data from 0 to 100 give -10 to 110 on x, but 0 to 110 on y and z.
    const auto [low, high] = r.axis.data;
    const double margin = (high - low) * r.chart.nRangeMarginPercent / 100;
    r.axis.dMax = high < 0 ? std::min(high + margin, 0.0) : high + margin;
    const bool startsAtZero = low == 0 && r.direction != SpaceDirection::X;
    r.axis.dMin = low > 0 ? std::max(low - margin, 0.0) : startsAtZero ? 0 : low - margin;
}

void chooseRange(const AxisRequest& r)
{
    SpaceAxis& axis = r.axis;
    // These refer to the host's own settings. While no limit is fixed, they receive the range that
    // was found.
    double& low = r.chart.*r.fields.manualMin;
    double& high = r.chart.*r.fields.manualMax;
    const int limits = r.chart.*r.fields.manualLimits;
    if (countsCells(r)) {
        if (limits == FixedLimits::None) {
            low = axis.data.dMin;
            high = axis.data.dMax;
        }
        // Half a cell on each side leaves room for whole bars: 4 points give 0.5 to 4.5, with bar
        // 1 centered on 1.
        axis.dMin = axis.data.dMin - 0.5;
        axis.dMax = axis.data.dMax + 0.5;
        return;
    }
    addMargins(r);
    if (FixedLimits::hasMin(limits))
        axis.dMin = low;
    if (FixedLimits::hasMax(limits))
        axis.dMax = high;
    // A single fixed limit can lie beyond the other end: a minimum of 50 with data that end near
    // 20 is turned around here.
    repairLimits(axis.dMin, axis.dMax);
    if (limits == FixedLimits::None) {
        low = axis.dMin;
        high = axis.dMax;
    }
}

void chooseSteps(const AxisRequest& r)
{
    SpaceAxis& axis = r.axis;
    if (countsCells(r)) {
        axis.dLabelStep = axis.dTickStep = 1;
        return;
    }
    const double span = axis.dMax - axis.dMin;
    // Steps have to be coarser than this, as forEachStep stops after MOST_SPACE_STEPS. On a range
    // of 0 to 500 it is at least 0.5, so a label step of 0.2 is replaced by an automatic one, and
    // a tick step of 0.2 by the label step.
    const double finest = std::max(span / MOST_SPACE_STEPS, finestStep({axis.dMin, axis.dMax}));
    // Hosts count them in their own units.
    const AxisSteps fixed = AxisSteps::fixed(
        r.chart.*r.fields.manualLabelStep, r.chart.*r.fields.manualTickStep, r.exponent.parts.nData);
    if (r.chart.*r.fields.manualSteps && fixed.labelStep() > finest) {
        axis.dLabelStep = fixed.labelStep();
        axis.dWrittenStep = fixed.writtenStep();
        axis.dTickStep = fixed.tickStep() > finest ? fixed.tickStep() : fixed.labelStep();
        return;
    }
    AxisStepsRequest request;
    request.range = {axis.dMin, axis.dMax};
    request.nMaxIntervals = MOST_INTERVALS;
    request.bWhole = r.fields.wholeSteps(r.chart) != 0;
    const AxisSteps steps(request);
    axis.dLabelStep = axis.dWrittenStep = steps.labelStep() > 0 ? steps.labelStep() : span;
    axis.dTickStep = steps.tickStep() > 0 ? steps.tickStep() : span;
}

} // namespace

// The rows of kFields have to stand in the order of SpaceDirection, whose value is the index.
const SpaceAxisFields& fieldsOf(SpaceDirection direction)
{
    return kFields[static_cast<std::size_t>(direction)];
}

LabelExponent labelExponentOf(SGraph3D& chart, SpaceDirection direction)
{
    const SpaceAxisFields& fields = fieldsOf(direction);
    return {chart.*fields.exponent, chart.*fields.exponentPreset, chart.spaceAxes[direction].exponent};
}

ExponentParts exponentPartsFound(SGraph3D& chart, SpaceDirection direction, bool withData)
{
    const AxisRequest r{chart, direction};
    // It is the chart's own where its data ask for it.
    int asked = exponentFor(r, withData ? rangeOfData(r) : dataWithinEnds(r));
    // An exponent in force that differs from what the data ask for is not counted as the chart's
    // own choice.
    if (withData && asked != r.exponent.inForce)
        asked = 0;
    return r.exponent.partsFound(asked, chart.nExponentsRescaleData != 0);
}

void loadSpaceExponents(SGraph3D& chart, bool withData)
{
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        labelExponentOf(chart, direction).load(exponentPartsFound(chart, direction, withData), withData);
}

void restoreSpaceData(SGraph3D& chart, SpaceDirection direction)
{
    // nData is the power by which the stored values are divided at present; at 0 there is nothing
    // to undo.
    if (const int power = chart.spaceAxes[direction].exponent.nData; power != 0)
        divideData(chart, direction, -power);
}

void scaleSpaceAxes(SGraph3D& chart)
{
    for (const SpaceDirection direction : SPACE_DIRECTIONS) {
        // Has to come before the range is taken, or it would be found from values that are still
        // divided.
        if (!chart.nExponentsRescaleData)
            restoreSpaceData(chart, direction);
        const AxisRequest request{chart, direction};
        request.axis.bNegated = chart.*request.fields.negated != 0;
        request.axis.bCounts = countsCells(request);
        // Only two fixed limits are repaired in the host's settings. With one or none, chooseRange
        // puts the resulting range in order instead.
        if (const int limits = chart.*request.fields.manualLimits; limits == FixedLimits::Both)
            repairLimits(chart.*request.fields.manualMin, chart.*request.fields.manualMax);
        request.axis.data = rangeOfData(request);
        // May divide the data and their range, so limits and steps are chosen after it, in the
        // units then in force.
        chooseExponent(request);
        chooseRange(request);
        chooseSteps(request);
    }
}
