/*
 * Finds what lies under a mouse position, trying titles, axis labels, the spots among the data and
 * then the base class. The spot goes into stCurrentHotSpot; over labels and the bare plot area
 * PixelToData also leaves the values there in HitAxis, HitX and HitY.
 */
#include "xy/interact/PlotReading.h"

#include <cmath>

int BaseGrph::HitTest(int x, int y)
{
    const POINT point = CanvasPoint({x, y});
    // What was drawn last lies on top.
    if (const int title = canvas.hsTitles.Find(point, true); title >= 0) {
        stCurrentHotSpot = canvas.hsTitles.GetAt(title);
        return 1;
    }
    if (const int axis = canvas.hsAxisLabels.Find(point, true); axis >= 0) {
        stCurrentHotSpot = canvas.hsAxisLabels.GetAt(axis);
        PixelToData(point);
        return 1;
    }
    const int found = canvas.hsData.Find(point, true);
    if (found < 0)
        return RBaseEnt::HitTest(x, y);
    stCurrentHotSpot = canvas.hsData.GetAt(found);
    const int kind = stCurrentHotSpot.kind;
    if (isRegionSpot(stCurrentHotSpot))
        return 1;
    if (kind == SpotKind::PlotArea)
        PixelToData(point);
    // Other kinds go on to the base class with the spot already stored.
    return kind >= SpotKind::PlotArea && kind <= SpotKind::DataPoint ? 1 : RBaseEnt::HitTest(x, y);
}

void BaseGrph::PixelToData(POINT canvas)
{
    if (nObjectType == DVOT_PGRAPH) {
        const PolarValue value = readPolar(*this, canvas);
        HitAxis = 0;
        HitX = value.first;
        HitY = value.second;
        return;
    }
    const PlotReading reading = readPlot(*this, canvas);
    const AxisNumber number = numberAt(reading.position);
    HitAxis = static_cast<int>(number);
    HitX = reading.x;
    HitY = reading.y;
    if (!nExponentsRescaleData)
        return;
    const AxisSettings& axis = axes[number];
    // The axes show divided numbers, the host gets those of the data: 1.5 at an exponent of 3
    // becomes 1500. Each side has its own exponent.
    HitX *= std::pow(10.0, reading.xSide == AxisSide::First ? nXExponent : nTopXExponent);
    HitY *= std::pow(10.0, reading.ySide == AxisSide::First ? axis.nYExponent : axis.nRightYExponent);
}
