#include "xy/scaling/DataScaling.h"

#include "xy/core/DataMatrix.h"

#include <algorithm>

namespace {

template <class Value>
void divideRow(DataArray<Value>& values, const DataMatrix& data, int subset, double null, int power)
{
    for (int p = 0; p < data.points; ++p) {
        const int cell = data.cell(subset, p);
        if (cell < values.GetSize() && static_cast<double>(values[cell]) != null)
            values[cell] = static_cast<Value>(dividedByPower(static_cast<double>(values[cell]), power));
    }
}

ScaledData shownValues(const SubsetPlace& place, bool x)
{
    if (x)
        return place.topX ? ScaledData::TopX : ScaledData::X;
    return place.rightY ? ScaledData::RightY : ScaledData::Y;
}

/// Limits that the last picture showed keep their place among the data; a host may have written others since.
void moveLimits(const ControlledAxis& axis, int power)
{
    const auto move = [&](double& limit, double shown) {
        const double value = axis.extents.bLog ? std::pow(10, shown) : shown;
        if (std::abs(limit - value) <= 1e-9 * std::abs(value))
            limit = dividedByPower(limit, power);
    };
    move(axis.controls.min, axis.extents.dMin);
    move(axis.controls.max, axis.extents.dMax);
}

} // namespace

void divideData(BaseGrph& c, const ControlledAxis& axis, int power)
{
    const DataMatrix data(c);
    const bool x = isX(axis.values);
    for (int s = 0; s < c.nSubsets; ++s) {
        const SubsetPlace place = c.placeOf(s);
        if (shownValues(place, x) != axis.values || (!x && place.axis != axis.number))
            continue;
        if (x && c.nXDataDouble)
            divideRow(c.daXData, data, s, data.xNull, power);
        else if (x)
            divideRow(c.faXData, data, s, data.xNull, power);
        else if (c.nYDataDouble)
            divideRow(c.daYData, data, s, data.yNull, power);
        else
            divideRow(c.faYData, data, s, data.yNull, power);
    }
    axis.controls.exponent.moveIntoData(power);
}

void restoreData(BaseGrph& c, bool x)
{
    forEachAxis(c, x, [&](const ControlledAxis& axis) {
        if (const int power = axis.extents.exponent.nData; power != 0) {
            moveLimits(axis, -power);
            divideData(c, axis, -power);
        }
    });
}

void forgetDataPowers(BaseGrph& c, bool x)
{
    forEachAxis(c, x, [](const ControlledAxis& axis) {
        if (const int power = axis.extents.exponent.nData; power != 0) {
            moveLimits(axis, -power);
            axis.controls.exponent.moveIntoData(-power);
        }
    });
}

bool hasDataPowers(const BaseGrph& c, bool x)
{
    if (x)
        return c.xExtents.exponent.nData != 0 || c.topXExtents.exponent.nData != 0;
    const auto isDivided = [](const AxisExtents& extents) { return extents.exponent.nData != 0; };
    return std::ranges::any_of(c.yExtents, isDivided) || std::ranges::any_of(c.rightYExtents, isDivided);
}

int dataPowerOf(const BaseGrph& c, bool x, int subset)
{
    const SubsetPlace place = c.placeOf(subset);
    if (x)
        return (place.topX ? c.topXExtents : c.xExtents).exponent.nData;
    return (place.rightY ? c.rightYExtents : c.yExtents)[place.axis].exponent.nData;
}
