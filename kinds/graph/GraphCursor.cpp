/*
 * Finds the scroll position that brings the cursor's point into view, or 0 when it is there
 * already or nothing scrolls.
 */
#include "kinds/graph/Graph.h"

int Graph::scrollPositionForCursor() const
{
    if (!bPointScrolling || visiblePoints.IsEmpty())
        return 0;
    const IndexList& inView = visiblePoints;
    const int point = nCursorPointPos;
    const int step = nPointScrollStep > 1 ? nPointScrollStep : 1;
    if (point < inView[0])
        return point / step + 1;
    // With 10 points in view, a step of 5 and point 23, this gives (23 - 10 + 5) / 5 + 1 = 4.
    if (point > inView[inView.GetSize() - 1])
        return (point - inView.GetSize() + step) / step + 1;
    return 0;
}
