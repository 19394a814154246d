#include "kinds/graph/Graph.h"

namespace {

constexpr int LAST_CURSOR_AT_POINT = 4;

/// The position of the scroll bar that shows the point at the nearer end; 0 when it is in view.
int positionShowing(const BaseGrph& chart, int point)
{
    const NCUIntArray& inView = *chart.m_pVisiblePoints;
    if (!chart.bPointScrolling || inView.IsEmpty())
        return 0;
    const int step = chart.nPointScrollStep > 1 ? chart.nPointScrollStep : 1;
    if (point < inView[0])
        return point / step + 1;
    if (point > inView[inView.GetSize() - 1])
        return (point - inView.GetSize() + step) / step + 1;
    return 0;
}

} // namespace

void Graph::MoveCursor(int direction)
{
    if (nCursorMode == 0)
        return;
    BaseGrph::MoveCursor(direction);
    if (!ReportCursorMove())
        return;
    const int position =
        nCursorMode <= LAST_CURSOR_AT_POINT && m_pVisiblePoints ? positionShowing(*this, nCursorPointPos) : 0;
    if (position != 0)
        SendMessage(m_hWnd, PointScrollBar() == ScrollBar::Horizontal ? WM_HSCROLL : WM_VSCROLL,
            static_cast<WPARAM>(MakeLong(SB_THUMBPOSITION, position)), 0);
    DrawCursor(0, 1);
}
