/*
 * Turns a direction into a new place for the data cursor and tells the host. MoveCursor changes
 * only nCursorPointPos and nCursorSubsetPos, the cursor's places in view. PublishCursorCell
 * translates them into nCursorPoint and nCursorSubset, the numbers of the data. ReportCursorMove
 * belongs after a move: it publishes the cell, notifies the host and publishes once more.
 */
#include "containers/IndexSet.h"
#include "xy/core/BaseGrph.h"
#include "xy/core/DataMatrix.h"

#include <algorithm>

namespace {

/// The directions 0 to 5 lead along the points, 6 to 11 in the same order along the subsets.
constexpr struct CursorMove {
    enum From { First, Last, Here } from;
    int steps;
    int pages;
    /// Where to go on while there are no data
    int search;
} kMoves[] = {
    {CursorMove::First, 0, 0, 1},
    {CursorMove::Last, 0, 0, -1},
    {CursorMove::Here, 1, 0, 1},
    {CursorMove::Here, 0, 1, 1},
    {CursorMove::Here, -1, 0, -1},
    {CursorMove::Here, 0, -1, -1},
};
constexpr int DIRECTIONS = 6;
constexpr int SUBSETS_PER_PAGE = 5;

int target(const CursorMove& move, int here, int last, int page)
{
    // The result may lie outside the range, and go() brings it back. From place 7 with a page of
    // 5, a page on leads to 12 and a page back to 2.
    const int from = move.from == CursorMove::First ? 0 : move.from == CursorMove::Last ? last : here;
    return from + move.steps + move.pages * page;
}

/// Category graphs count all points, the others those in view.
int pointAtCursor(const BaseGrph& chart)
{
    return chart.m_bPointXAxis || chart.visiblePoints.IsEmpty()
               ? chart.nCursorPointPos
               : chart.visiblePoints.GetAtSafe(chart.nCursorPointPos);
}

/// The place in view of the first subset that has data at a point; -1 for none.
int firstWithData(const BaseGrph& chart, const DataMatrix& data, int point)
{
    // The result is a place in visibleSubsets, not the number of a subset, so it can be stored in
    // nCursorSubsetPos directly.
    const IndexList& subsets = chart.visibleSubsets;
    for (int i = 0; i < subsets.GetSize(); ++i)
        if (!data.isMissing(subsets[i], point))
            return i;
    return -1;
}

/// Steps the cursor through the cells that have data.
class CursorWalk {
public:
    // The last places are counted in the same way as pointAtCursor reads them: over all points
    // with m_bPointXAxis, else over those in view.
    explicit CursorWalk(BaseGrph& chart)
        : m_chart(chart),
          m_data(chart),
          m_pointsInView(chart.visiblePoints, chart.nPoints),
          m_lastPoint((chart.m_bPointXAxis ? chart.nPoints : chart.visiblePoints.GetSize()) - 1),
          m_lastSubset(chart.visibleSubsets.GetSize() - 1)
    {}

    void go(int direction)
    {
        const int pointBefore = m_chart.nCursorPointPos;
        const int subsetBefore = m_chart.nCursorSubsetPos;
        // An unknown direction neither moves nor searches; it only brings the present place into
        // range.
        const bool moves = direction >= 0 && direction < 2 * DIRECTIONS;
        // The points of horizontal bars run downward.
        const bool alongPoints = (direction < DIRECTIONS) != (m_chart.bHorizontalBars != 0);
        int search = 0;
        if (moves) {
            // Direction 8 uses row 2, one step forward, along the subsets. With horizontal bars
            // the two halves change places, and the same direction leads along the points.
            const CursorMove& move = kMoves[direction % DIRECTIONS];
            search = move.search;
            if (alongPoints)
                m_chart.nCursorPointPos = target(move, pointBefore, m_lastPoint, pointsPerPage());
            else
                m_chart.nCursorSubsetPos = target(move, subsetBefore, m_lastSubset, SUBSETS_PER_PAGE);
        }
        // Points stop at the ends, whereas subsets wrap around: from point 3, a page of 10 back
        // ends at 0.
        m_chart.nCursorPointPos = std::clamp(m_chart.nCursorPointPos, 0, std::max(m_lastPoint, 0));
        wrapSubset();
        // Both places are restored if no data are found, because isEmpty can change the subset
        // even in a search along the points.
        if (search != 0 && !(alongPoints ? findPoint(search) : findSubset(search))) {
            m_chart.nCursorPointPos = pointBefore;
            m_chart.nCursorSubsetPos = subsetBefore;
        }
    }

private:
    int pointsPerPage() const
    {
        // In a category graph that shows a limited number of points, a page is what fits into
        // view.
        return m_chart.m_bPointXAxis && m_chart.m_nPointsToGraphActive ? m_chart.m_nPointsToGraphActive
                                                                       : m_chart.nCursorPageStep;
    }

    void wrapSubset()
    {
        int& position = m_chart.nCursorSubsetPos;
        // Leaving the range leads to the opposite end, however far the move went. With 6 as the
        // last place, a page of 5 from place 4 gives 9 and so 0, not 2.
        if (position < 0)
            position = std::max(m_lastSubset, 0);
        else if (position > m_lastSubset)
            position = 0;
    }

    bool findPoint(int step)
    {
        // The starting cell is tested first, so a target that has data is kept. The search ends in
        // failure at either end.
        while (isEmpty()) {
            m_chart.nCursorPointPos += step;
            if (m_chart.nCursorPointPos < 0 || m_chart.nCursorPointPos > m_lastPoint)
                return false;
        }
        return true;
    }

    bool findSubset(int step)
    {
        // The number of tries is limited because wrapSubset never lets the position run out of
        // range. Without the limit, a point with no data at all would keep the loop going.
        for (int tried = 0; tried <= m_lastSubset; ++tried) {
            if (!isEmpty())
                return true;
            m_chart.nCursorSubsetPos += step;
            wrapSubset();
        }
        return false;
    }

    /// A line through a point belongs to the first subset that has data there.
    bool isEmpty()
    {
        const int mode = m_chart.nCursorMode;
        const IndexList& subsets = m_chart.visibleSubsets;
        // This relies on the order of the CursorMode values: modes beyond PointAndMouse are not
        // bound to data, so no place counts as empty for them.
        if (mode > CursorMode::PointAndMouse)
            return false;
        const int point = pointAtCursor(m_chart);
        // While points scroll those out of view can be reached, too.
        if (m_chart.m_nPointsToGraphModeActive && !m_pointsInView.holds(point))
            return true;
        if (mode != CursorMode::PointLine && mode != CursorMode::PointAndMouse)
            return m_data.isMissing(subsets.GetAtSafe(m_chart.nCursorSubsetPos), point);
        // More than a test: it also moves the cursor to the first subset with data, or to place 0
        // if there is none.
        const int first = firstWithData(m_chart, m_data, point);
        m_chart.nCursorSubsetPos = std::max(first, 0);
        return first < 0;
    }

    BaseGrph& m_chart;
    DataMatrix m_data;
    IndexSet m_pointsInView;
    int m_lastPoint;
    int m_lastSubset;
};

} // namespace

void BaseGrph::PublishCursorCell()
{
    if (!CursorMode::isAtPoint(nCursorMode))
        return;
    // The point is published even if the mode has no cell or no subset is in view; nCursorSubset
    // then keeps its value.
    nCursorPoint = pointAtCursor(*this);
    if (!CursorMode::isAtCell(nCursorMode) || visibleSubsets.IsEmpty())
        return;
    // Fewer may be in view than when it was placed.
    if (nCursorSubsetPos >= visibleSubsets.GetSize())
        nCursorSubsetPos = 0;
    const DataMatrix data(*this);
    // A point line whose subset has no data here passes to the first subset that has some.
    if (nCursorMode == CursorMode::PointLine &&
        data.isMissing(visibleSubsets.GetAtSafe(nCursorSubsetPos), nCursorPoint))
        nCursorSubsetPos = std::max(firstWithData(*this, data, nCursorPoint), 0);
    nCursorSubset = visibleSubsets.GetAtSafe(nCursorSubsetPos);
}

void BaseGrph::MoveCursor(int direction)
{
    // CursorWalk reads subsets and points by place, so both lists need at least one entry.
    if (!visibleSubsets.IsEmpty() && !visiblePoints.IsEmpty())
        CursorWalk(*this).go(direction);
}

bool BaseGrph::ReportCursorMove()
{
    // The host must find the new cell when it is notified, so publishing comes first.
    PublishCursorCell();
    // In modes that follow the mouse, the two numbers carry window coordinates instead of data
    // numbers.
    if (nMouseMovesCursor && CursorMode::followsMouse(nCursorMode))
        nCursorSubset = ptCursor.y;
    if (nMouseMovesCursor && nCursorMode == CursorMode::MouseCross)
        nCursorPoint = ptCursor.x;
    if (!Notify(DVN_CURSORMOVE))
        return false;
    // The host may have changed the cursor while it was notified, so the cell is worked out again
    // from the places now in force.
    PublishCursorCell();
    return true;
}
