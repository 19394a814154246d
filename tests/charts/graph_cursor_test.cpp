/*
 * Moves a chart's data cursor and checks which cell it reaches, what it marks and what the host
 * hears. The tests write the wished cell into nCursorSubsetPos and nCursorPointPos, call
 * MoveCursor or DrawCursor and read the cell that was really taken from nCursorSubset and
 * nCursorPoint. Marks and the widths of the values in the corner show what was drawn.
 */
#include "DrawnChart.h"
#include "LiveChart.h"
#include "dvmethods.h"
#include "kinds/graph/Graph.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// The charts here take a value of 0 for one that is missing.
constexpr float MISSING = 0;

/// Shows where its data cursor is.
class CursorGraph : public Graph {
public:
    CursorGraph() { SetResources(&LibraryResources::instance()); }

    // Stores the rows one after another, one for each subset. There must be at least one row, and
    // all need the length of the first, from which the number of points is taken. The picture
    // comes last, as it needs what Reinitialize calculates.
    void show(const std::vector<std::vector<float>>& rows)
    {
        nSubsets = static_cast<int>(rows.size());
        nPoints = static_cast<int>(rows.front().size());
        faYData.RemoveAll();
        for (const auto& row : rows)
            for (const float value : row)
                faYData.Add(value);
        Reinitialize();
        ResetImage();
    }
};

TEST(DataCursor, GoesToTheNextCellWithData)
{
    // Cells count from 0. In modes 2 and 3 the cursor stays with cells that have a value: from
    // point 0 of the first subset it goes on to 2, as 1 is missing. In mode 1 it is a line through
    // all subsets, so at point 3 it takes the second subset, where the first has nothing.
    const struct {
        int mode, subset, point, direction;
        int newSubset, newPoint;
    } cases[] = {
        {2, 0, 0, 2, 0, 2},  // over a missing value
        {2, 0, 2, 2, 0, 2},  // nothing but missing values follows
        {2, 0, 2, 0, 0, 0},  // first
        {2, 1, 0, 1, 1, 4},  // last
        {2, 0, 0, 1, 0, 2},  // last that has a value
        {2, 1, 4, 5, 1, 0},  // a page back
        {3, 1, 1, 8, 2, 1},  // next subset
        {3, 2, 1, 8, 1, 1},  // around, over a missing value
        {2, 1, 2, 10, 0, 2}, // previous subset
        {1, 0, 2, 2, 1, 3},  // a line takes any subset
        {2, 1, 1, -1, 1, 1}, // only looks
    };
    WindowWith<CursorGraph> window;
    CursorGraph& chart = *window.chart;
    chart.show({{5, MISSING, 6, MISSING, MISSING}, {1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}});
    for (const auto& c : cases) {
        chart.nCursorMode = c.mode;
        chart.nCursorSubsetPos = c.subset;
        chart.nCursorPointPos = c.point;
        chart.MoveCursor(c.direction);
        EXPECT_EQ(chart.nCursorSubset, c.newSubset) << "from " << c.point << ", direction " << c.direction;
        EXPECT_EQ(chart.nCursorPoint, c.newPoint) << "from " << c.point << ", direction " << c.direction;
    }
    // Horizontal bars stand below one another.
    chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
    chart.Reinitialize();
    chart.nCursorMode = 2;
    chart.nCursorSubsetPos = chart.nCursorPointPos = 1;
    // Direction 8, which led to the next subset above, leads from point 1 to point 2 here.
    chart.MoveCursor(8);
    EXPECT_EQ(chart.nCursorPoint, 2);
}

TEST(DataCursor, ReadsNoMissingValue)
{
    // At point 2 both subsets lack a value: the line of mode 1 is still drawn, but there is
    // nothing to read. In mode 2 a missing value gets no mark either.
    const struct {
        int mode, point, subset;
        bool isMarked, isRead;
    } cases[] = {
        {1, 0, 1, true, true}, {1, 2, 0, true, false}, {2, 0, 0, false, false}, {2, 1, 0, true, true}};
    for (const auto& c : cases) {
        WindowWith<CursorGraph> window;
        CursorGraph& chart = *window.chart;
        chart.axes[FIRST_AXIS].nYManualLimits = 3;
        // With the axis starting below 0, the 0 of a missing value would have a place inside the
        // graph, so a mark there could not go unseen.
        chart.axes[FIRST_AXIS].dYManualMin = -1;
        chart.show({{MISSING, 5, MISSING}, {1, 2, MISSING}});
        chart.nCursorMode = c.mode;
        chart.nCursorPointPos = c.point;
        chart.DrawCursor(0, 1);
        EXPECT_EQ(chart.nCursorSubset, c.subset);
        EXPECT_EQ(!chart.rcCursorMarks.empty(), c.isMarked) << c.mode << ' ' << c.point;
        EXPECT_EQ(chart.nReadoutWidths[0] > 0, c.isRead) << c.mode << ' ' << c.point;
    }
}

TEST(DataCursor, ScrollsItsPointIntoView)
{
    // The page has 10 points; the first one shown counts from 1, the cursor from 0. A step from 9
    // to 10 reaches the 11th point, so the page starts at 2. The last of the 40 points makes it
    // start at 31.
    const struct {
        int firstShown, point, direction, newFirst;
    } cases[] = {{1, 8, 2, 1}, {1, 9, 2, 2}, {1, 0, 1, 31}, {21, 20, 4, 20}};
    for (const auto& c : cases) {
        WindowWith<CursorGraph> window;
        CursorGraph& chart = *window.chart;
        chart.nPointsToGraph = 10;
        chart.nFirstPointShown = c.firstShown;
        chart.show({std::vector<float>(40, 3)});
        chart.nCursorMode = 1;
        chart.nCursorPointPos = c.point;
        // Showing the chart may have notified the host already; just what the move causes is of
        // interest.
        window.notifications.clear();
        chart.MoveCursor(c.direction);
        EXPECT_EQ(chart.nFirstPointShown, c.newFirst) << c.point;
        const bool scrolls = c.newFirst != c.firstShown;
        EXPECT_EQ(testing::Value(window.notifications, testing::Contains(DVN_HORZSCROLL)), scrolls)
            << c.point;
    }
}

TEST(DataCursor, AsksTheHostBeforeItIsDrawn)
{
    WindowWith<CursorGraph> window;
    CursorGraph& chart = *window.chart;
    chart.show({{1, 2, 3, 4}});
    chart.MoveCursor(2);
    EXPECT_THAT(window.notifications, testing::Not(testing::Contains(DVN_CURSORMOVE))) << "it is off";

    chart.nCursorMode = 1;
    window.notifications.clear();
    // Plays a host that answers the notification by choosing another cell. The step alone would
    // have led to point 1, but the chart must read the position again and take 3.
    window.react = [&](std::uint32_t message, WPARAM wParam) {
        if (message == WM_COMMAND && HIWORD(wParam) == DVN_CURSORMOVE)
            chart.nCursorPointPos = 3;
    };
    chart.MoveCursor(2);
    EXPECT_EQ(chart.nCursorPoint, 3);
    // The host hears of the move first, while it can still change it, and of the cell reached
    // after that.
    EXPECT_THAT(window.notifications, ElementsAre(DVN_CURSORMOVE, DVN_CURSORCELL));

    // A host may close the chart at any time.
    window.react = [&](std::uint32_t message, WPARAM wParam) {
        if (message == WM_COMMAND && HIWORD(wParam) == DVN_CURSORMOVE)
            DestroyWindow(chart.GetSafeHwnd());
    };
    const auto alive = window.chart;
    // MoveCursor has to return properly although its own window was destroyed during the
    // notification.
    chart.MoveCursor(4);
    EXPECT_EQ(chart.GetSafeHwnd(), 0);
}

TEST(DataCursor, MarksItsCell)
{
    WindowWith<CursorGraph> window;
    CursorGraph& chart = *window.chart;
    chart.show({{1, 2, 3, 4}});
    const RECT area = chart.rcGraphArea;
    // Each of the four points has a quarter of the width, so the middle of the second is at 1/4 +
    // 1/8 = 3/8.
    const int second = area.left + area.width() * 3 / 8;
    const auto marks = [&](int mode) {
        chart.nCursorMode = mode;
        chart.nCursorPointPos = 1;
        chart.DrawCursor(0, 1);
        return chart.rcCursorMarks;
    };
    // Mode 1 draws one line over the full height, mode 2 two lines that cross, and mode 3 a small
    // box, 11 pixels wide, around the point.
    ASSERT_EQ(marks(1).size(), 1U);
    EXPECT_NEAR(chart.rcCursorMarks[0].left + 1, second, 1);
    EXPECT_EQ(chart.rcCursorMarks[0].height(), area.height());
    EXPECT_EQ(marks(2).size(), 2U);
    ASSERT_EQ(marks(3).size(), 1U);
    EXPECT_NEAR((chart.rcCursorMarks[0].left + chart.rcCursorMarks[0].right) / 2, second, 1);
    EXPECT_EQ(chart.rcCursorMarks[0].width(), 11);

    // A point that is not shown has no mark, and its values leave the corner.
    EXPECT_GT(chart.nReadoutWidths[0], 0);
    chart.nPointsToGraph = 2;
    chart.Reinitialize();
    chart.ResetImage();
    // Point 3 is the fourth, but two are shown now. The mode is still 3 from the last call of
    // marks().
    chart.nCursorPointPos = 3;
    chart.DrawCursor(0, 1);
    EXPECT_TRUE(chart.rcCursorMarks.empty());
    EXPECT_EQ(chart.nReadoutWidths[0], 0);
}

} // namespace
