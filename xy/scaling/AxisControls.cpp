/*
 * Reads what a host asks of one axis out of the chart's settings and writes the range that was
 * found back into them. A central helper picks the settings structure and a table of member
 * pointers for the axis, so one generic body serves bottom, top, left and right axes. Reading
 * gives repaired copies, while publishing goes through references into the settings and changes
 * them in place. The rest are questions about the chart that decide which scale, exponent or axis
 * applies.
 */
#include "xy/scaling/AxisControls.h"

#include "xy/core/AxisChoices.h"
#include "xy/plot/PlottingMethods.h"

#include <cmath>
#include <utility>

namespace {

/// Where the settings of one axis lie.
template <class Settings>
struct ControlFields {
    // Pointers to members and not values: one table serves every object of the settings type,
    // const or not.
    int Settings::*fixed;
    double Settings::*min;
    double Settings::*max;
    int Settings::*scaleType;
    int Settings::*exponentPreset;
    int Settings::*exponent;
};

using G = GraphSettings;
using A = AxisSettings;
constexpr ControlFields<G> kX = {&G::nXManualLimits, &G::dXManualMin, &G::dXManualMax, &G::nXScaleType,
    &G::nXExponentPreset, &G::nXExponent};
constexpr ControlFields<G> kTopX = {&G::nTopXManualLimits, &G::dTopXManualMin, &G::dTopXManualMax,
    &G::nTopXScaleType, &G::nTopXExponentPreset, &G::nTopXExponent};
constexpr ControlFields<A> kY = {&A::nYManualLimits, &A::dYManualMin, &A::dYManualMax, &A::nYScaleType,
    &A::nYExponentPreset, &A::nYExponent};
constexpr ControlFields<A> kRightY = {&A::nRightYManualLimits, &A::dRightYManualMin, &A::dRightYManualMax,
    &A::nRightYScaleType, &A::nRightYExponentPreset, &A::nRightYExponent};

/// Calls `use` with the settings that hold those of the axis, and where they lie in them.
template <class Graph, class Axes, class Use>
auto onAxis(Graph& graph, Axes& axes, DataAxis axis, Use use)
{
    // X settings lie once in the graph, y settings once for each axis number. The return type is
    // deduced, so `use` must give the same type for both structures.
    switch (axis.values) {
    case ScaledData::X:
        return use(graph, kX);
    case ScaledData::TopX:
        return use(graph, kTopX);
    case ScaledData::Y:
        return use(axes[axis.number], kY);
    case ScaledData::RightY:
        break;
    }
    return use(axes[axis.number], kRightY);
}

/// Opens a range that holds one value only.
void open(AxisRange& range)
{
    if (range.dMin != range.dMax)
        return;
    // The margin is taken without sign, so the ends stay in order: 50 opens to 45 and 55, -50 to
    // -55 and -45, and 0 to -1 and 1.
    const double margin = range.dMax != 0 ? std::abs(0.1 * range.dMax) : 1.0;
    range.dMin -= margin;
    range.dMax += margin;
}

} // namespace

AxisRange AxisControls::rangeOf(const Extremes& data) const
{
    // Each end is chosen on its own. Data from 3 to 8 with only the minimum fixed at 20 give 20
    // and 8, which the swap below turns into 8 and 20.
    AxisRange range{data.any() && !fixesMin() ? data.min : min, data.any() && !fixesMax() ? data.max : max};
    if (range.dMin > range.dMax)
        std::swap(range.dMin, range.dMax);
    open(range);
    return range;
}

bool AxisControls::makeLogarithmic(const AxisRange& range) const
{
    // Written as a negation so that a NaN end is refused too.
    if (!(range.dMin > 0 && range.dMax > 0))
        return false;
    // Automatic counts the whole decades that the range touches: 5 to 2000 touches 4 and becomes
    // logarithmic, 10 to 10000 touches 3 and stays linear.
    return scaleType == ScaleType::Logarithmic ||
           (scaleType == ScaleType::Automatic &&
               std::ceil(std::log10(range.dMax)) - std::floor(std::log10(range.dMin)) > 3);
}

AxisControls repaired(AxisControls controls)
{
    // A single fixed end has nothing to clash with here, as the other one comes from the data
    // later.
    if (controls.fixed != FixedLimits::Both || controls.max > controls.min)
        return controls;
    if (controls.min > controls.max) {
        std::swap(controls.min, controls.max);
    } else {
        controls.min -= 0.1f;
        controls.max += 0.1f;
    }
    return controls;
}

AxisControls controlsOf(const BaseGrph& chart, DataAxis axis)
{
    // The chart itself stands in for the graph settings: member pointers of a base class work on
    // objects derived from it.
    return onAxis(chart, chart.axes, axis, [](const auto& settings, const auto& fields) {
        return repaired({settings.*fields.fixed, settings.*fields.min, settings.*fields.max,
            settings.*fields.scaleType, settings.*fields.exponentPreset, settings.*fields.exponent});
    });
}

bool mayXBeLogarithmic(const BaseGrph& c)
{
    return c.nObjectType == DVOT_SGRAPH && !c.xDateMode() &&
           (c.m_nXLimitMode <= 0 || (c.m_dXLimitA > 0 && c.m_dXLimitB > 0));
}

AxisReadings readingsOf(DataAxis axis, GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    // The limits and the exponent are references into `graph` or `axes`, so the result must not
    // outlive them; the preset is a copy.
    return onAxis(graph, axes, axis, [](auto& settings, const auto& fields) {
        return AxisReadings{settings.*fields.min, settings.*fields.max, settings.*fields.exponent,
            settings.*fields.exponentPreset};
    });
}

void publishRange(
    const BaseGrph& chart, DataAxis axis, AxisRange range, GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    const AxisExtents& extents = extentsOf(chart, axis);
    const AxisControls controls = controlsOf(chart, axis);
    const AxisReadings shown = readingsOf(axis, graph, axes);
    // Without data the limits are all that is known: they must not grow with every picture.
    const bool isKnown = extents.bFound || extents.bRepeated;
    // A fixed end gets the repaired limit: a host that fixed 10 and 2 reads back 2 and 10. An open
    // end on a logarithmic axis is held in decades, so 3 is published as 1000.
    const auto publish = [&](double& limit, bool fixed, double asked, double end) {
        if (fixed)
            limit = asked;
        else if (isKnown)
            limit = extents.bLog ? std::pow(10, end) : end;
    };
    publish(shown.min, controls.fixesMin(), controls.min, range.dMin);
    publish(shown.max, controls.fixesMax(), controls.max, range.dMax);
}

DataAxis axisOf(const BaseGrph& chart, bool x, int subset)
{
    const SubsetPlace place = chart.placeOf(subset);
    if (x)
        return {place.topX ? ScaledData::TopX : ScaledData::X};
    return {place.rightY ? ScaledData::RightY : ScaledData::Y, place.axis};
}

int exponentFor(const AxisRange& range)
{
    // The float literal lies slightly below 0.01, so an end that was stored as the float 0.01 does
    // not count as small.
    constexpr double SMALL = 0.01f;
    return exponentForSize(std::abs(range.dMax), std::abs(range.dMin) < SMALL ? SMALL : 0);
}

bool choosesExponents(const BaseGrph& c)
{
    return c.nAutoExponents && !c.nPolarMode;
}

bool startsBeforeDates(const BaseGrph& c, double start)
{
    return c.nObjectType == DVOT_SGRAPH && c.nXDateMode && c.xExtents.bFound && start < 0;
}

bool hasXExponent(const BaseGrph& c)
{
    return c.nObjectType == DVOT_SGRAPH && !c.xDateMode() && !c.m_bPointXAxis;
}

bool hasHeights(const BaseGrph& c)
{
    const AxisSettings& first = c.axes[FIRST_AXIS];
    // The settings in force may not have been chosen yet.
    const int method = c.nUserSetActive ? first.nUserPlottingMethod : first.nPlottingMethod;
    return !c.m_bPointXAxis &&
           (c.nContourLinesItem || c.nContourColorsItem || plottingMethod(c, method).sample == Sample::Bands);
}
