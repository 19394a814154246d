#include "xy/scaling/DataScaling.h"

#include "xy/core/DataMatrix.h"

namespace {

template <class Value>
void scaleArray(DataArray<Value>& values, const DataMatrix& data, int subset, double null, float factor)
{
    for (int p = 0; p < data.points; ++p) {
        const int cell = data.cell(subset, p);
        if (cell < values.GetSize() && static_cast<double>(values[cell]) != null)
            values[cell] = static_cast<Value>(values[cell] * static_cast<double>(factor));
    }
}

} // namespace

void scaleData(BaseGrph& c, ScaledData what, AxisNumber axis, float factor)
{
    const DataMatrix data(c);
    const bool ofX = what == ScaledData::X || what == ScaledData::TopX;
    for (int s = 0; s < c.nSubsets; ++s) {
        const SubsetPlace place = c.placeOf(s);
        const bool onSecondAxis = ofX ? place.topX : place.rightY;
        if (onSecondAxis != (what == ScaledData::TopX || what == ScaledData::RightY))
            continue;
        if (!ofX && place.axis != axis)
            continue;
        if (ofX && c.nXDataDouble)
            scaleArray(c.daXData, data, s, c.dXNullValue, factor);
        else if (ofX)
            scaleArray(c.faXData, data, s, c.dXNullValue, factor);
        else if (c.nYDataDouble)
            scaleArray(c.daYData, data, s, c.dYNullValue, factor);
        else
            scaleArray(c.faYData, data, s, c.dYNullValue, factor);
    }
}
