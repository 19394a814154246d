/*
 * Tests a point for a hot spot and lets the host read the lists of them.
 */
#include "interface/HostCall.h"

int32_t DVgethotspot(DVH handle, int32_t x, int32_t y)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Cleared first, so an earlier hit does not linger; the answer is 1 even without a hit.
        chart.stCurrentHotSpot.kind = 0;
        chart.HitTest(x, y);
        return 1;
    });
}

int32_t DVgethotspotdata(DVH handle, int32_t list, int32_t index, DVHOTSPOT* spot)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // The order is the host's list number, from 0 for the legend to 4 for axis labels.
        const CHotSpotArray* const lists[] = {&chart.canvas.hsLegend, &chart.canvas.hsShapes,
            &chart.canvas.hsData, &chart.canvas.hsTitles, &chart.canvas.hsAxisLabels};
        if (list < 0 || list >= static_cast<int32_t>(std::size(lists)))
            return 0;
        const CHotSpotArray& spots = *lists[list];
        if (index == -1)
            return spots.GetSize();
        if (!spot || spots.GetSize() == 0)
            return 0;
        *spot = spots.GetAt(index);
        return 1;
    });
}
