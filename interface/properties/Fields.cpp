/*
 * Finds the fields that need more than a member's address. Some functions return a pointer into
 * the chart or the library, so a write through it takes effect there; others build an Answer from
 * the present state, such as the mouse position or a rectangle in pixels.
 */
#include "interface/properties/Fields.h"

#include "base/Debug.h"
#include "interface/Library.h"

namespace properties {

namespace {

/// A part of the picture as it is shown.
DVRECT inPixels(const RBaseEnt& chart, const RECT& rect)
{
    const RECT place = chart.RectIn(chart.ShownSize(), rect);
    return {place.left, place.top, place.right, place.bottom};
}

} // namespace

Field debugSwitch(RBaseEnt&)
{
    return &debugOutput;
}

Field ownZData(RBaseEnt& chart)
{
    // Merely asking for this field ends the use of the histogram counts, so code that only reads
    // has to go through shownZData.
    if (isXYKind(chart.nObjectType))
        static_cast<BaseGrph&>(chart).m_bCountsAsZData = 0;
    return &chart.faZData;
}

Field shownZData(RBaseEnt& chart)
{
    if (isXYKind(chart.nObjectType))
        if (auto& graph = static_cast<BaseGrph&>(chart); graph.m_bCountsAsZData)
            return &graph.m_faHistogramCounts;
    return &chart.faZData;
}

Field dateModeInForce(RBaseEnt& chart)
{
    auto& graph = static_cast<BaseGrph&>(chart);
    // The null pointer makes DVnget answer 0 while the stored mode is kept.
    return graph.m_bBeforeDates ? nullptr : &graph.nXDateMode;
}

Field lastKey(RBaseEnt& chart)
{
    return Answer(DVKEY{chart.nLastKey, chart.nLastKeyRepeat, chart.nLastKeyFlags});
}

Field fitCoefficients(RBaseEnt& chart)
{
    return &chart.canvas.fitCoefficients;
}

Field mousePosition(RBaseEnt& chart)
{
    return Answer(DVPOINT{chart.ptMouse.x, chart.ptMouse.y});
}

Field lastConversion(RBaseEnt& chart)
{
    const auto& graph = static_cast<BaseGrph&>(chart);
    return Answer(DVHIT{graph.HitAxis, 0, graph.HitX, graph.HitY});
}

Field plotAreaInPixels(RBaseEnt& chart)
{
    return Answer(inPixels(chart, chart.rcGraphArea));
}

Field bandInPixels(RBaseEnt& chart)
{
    const auto& graph = static_cast<BaseGrph&>(chart);
    if (chart.nObjectType == DVOT_PGRAPH)
        return Answer(inPixels(chart, graph.m_rcPolarArea));
    // An axis without a position has no band to index, so the first band stands in.
    const AxisPosition position = graph.positionOf(workingAxis(chart));
    return Answer(inPixels(chart, graph.m_rcAxisBand[position == NO_POSITION ? FIRST_POSITION : position]));
}

} // namespace properties
