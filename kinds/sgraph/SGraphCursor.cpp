#include "kinds/sgraph/SGraph.h"
#include "xy/core/DataMatrix.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>

/// The view of a zoomed axis moves until the point stands a little inside its nearer end: at most a tenth of
/// the view, and less where there is little to scroll.
int SGraph::scrollPositionForCursor() const
{
    constexpr int POSITIONS = 30000;
    const double span = dXZoomMax - dXZoomMin;
    const double slack = hiddenTime.leftOut(xExtents.dMax) - xExtents.dMin - span;
    const ScaleMapping scale = PlotMapping(*this, FIRST_POSITION, AxisSide::First).x;
    const double x =
        DataMatrix(*this).x(nCursorMode == CursorMode::PointAndMouse ? 0 : nCursorSubset, nCursorPoint);
    if (!nZoomed || !(slack > 0) || !scale.hasPlaceFor(x) || scale.shows(x))
        return 0;
    // Positions are whole: without one more, a narrow view could end before the point.
    const int margin = std::max(ToInt(span / (slack + span) * POSITIONS / 10), 1);
    const double place = scale.onScale(x);
    const bool isBefore = place < scale.dMin;
    const double start = isBefore ? place : place - span;
    const int position = ToInt((start - xExtents.dMin) / slack * POSITIONS);
    return std::clamp(isBefore ? position - margin : position + margin, 1, POSITIONS);
}
