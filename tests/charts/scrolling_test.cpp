/*
 * Sends scroll codes and wheel turns to a chart in a host window and checks the new position, the
 * subsets or points then in view, and what the host hears. The settings are made first, then
 * show() brings up the chart, and scroll() or scrollFrom() gives back the new position, or NOTHING
 * if there was no move. Handlers in onNotification play the host and may change or refuse a scroll
 * while it is under way. The last tests compare pixels, to find changes that were not reported or
 * remains of an earlier page.
 */
#include "DrawnChart.h"
#include "GraphWindow.h"
#include "dvmethods.h"
#include "entity/Command.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// A handler writes this into nNotifyValue1 to refuse a scroll; bar and picture then stay where
// they are.
constexpr int FORBIDDEN = -1;
constexpr ScrollBar V = ScrollBar::Vertical;
constexpr ScrollBar H = ScrollBar::Horizontal;

} // namespace

TEST(Scrolling, MovesThroughTheSubsets)
{
    // With 3 of 10 subsets in view the positions run from 1 to 10 - 3 + 1 = 8. A page is 3
    // subsets, so a page up from 2 stops at 1, and a thumb at 999 stops at 8. `thumb` matters only
    // for SB_THUMBPOSITION.
    const struct {
        int from, code, thumb, to;
    } cases[] = {
        {1, SB_LINEUP, 0, NOTHING},
        {1, SB_LINEDOWN, 0, 2},
        {2, SB_PAGEUP, 0, 1},
        {7, SB_PAGEDOWN, 0, 8},
        {8, SB_PAGEDOWN, 0, NOTHING},
        {1, SB_THUMBPOSITION, 5, 5},
        {1, SB_THUMBPOSITION, 999, 8},
        {5, SB_TOP, 0, 1},
        {5, SB_BOTTOM, 0, 8},
        {5, SB_ENDSCROLL, 0, 5},
    };
    GraphWindow window(10, 5);
    window.chart->nScrollingSubsets = 3;
    window.show();
    for (const auto& c : cases) {
        EXPECT_EQ(window.scrollFrom(c.from, V, c.code, c.thumb), c.to) << c.from << ", code " << c.code;
        // Positions count from 1 and subsets from 0, so position 5 shows the subsets 4, 5 and 6.
        // Without a move there is no new picture to look at.
        if (c.to != NOTHING && c.code != SB_ENDSCROLL) {
            EXPECT_THAT(window.subsets(), ElementsAre(c.to - 1, c.to, c.to + 1));
        }
    }
    // The picture follows when the user lets go.
    EXPECT_EQ(window.scroll(V, SB_THUMBTRACK, 4), 4);
    EXPECT_THAT(window.subsets(), ElementsAre(7, 8, 9));
}

TEST(Scrolling, IsTheHostsToChangeOrForbid)
{
    GraphWindow window(10, 5);
    Graph& chart = *window.chart;
    chart.nScrollingSubsets = 3;
    window.show();
    // nNotifyValue2 counts from 0, so a host that writes 4 gets position 5 on the bar instead of
    // 2.
    window.onNotification = [&](int code) {
        if (code == DVN_VERTSCROLL)
            chart.nNotifyValue2 = 4;
    };
    EXPECT_EQ(window.scroll(V, SB_LINEDOWN), 5);
    window.onNotification = [&](int code) {
        if (code == DVN_VERTSCROLL)
            chart.nNotifyValue1 = FORBIDDEN;
    };
    EXPECT_EQ(window.scroll(V, SB_LINEDOWN), NOTHING);
    EXPECT_EQ(GetScrollPos(chart.GetSafeHwnd(), V), 5);
    // The wheel and the bar have codes of their own: with others nothing moves, but the host hears them.
    chart.nMouseWheelMode = 0;
    // The high word of a wheel message holds the turn, so -120 * 65536 is one notch down. Each
    // answer is a code that the device in question does not take: a wheel code for the bar, bar
    // codes for the wheel.
    for (const auto& [message, code, answer] : {std::tuple{WM_VSCROLL, SB_LINEDOWN, WHEEL_DOWN},
             {WM_MOUSEWHEEL, -120 * 65536, SB_BOTTOM}, {WM_MOUSEWHEEL, -120 * 65536, SB_LINEUP}}) {
        window.onNotification = [&](int) { chart.nNotifyValue1 = answer; };
        window.forwarded.clear();
        window.send(message, static_cast<std::uint32_t>(code));
        EXPECT_EQ(window.forwarded, (std::vector{std::pair{V, 5}})) << answer;
        EXPECT_EQ(chart.nFirstSubsetShown, 5) << answer;
    }
    // One that scrolls again from inside is not heard twice.
    window.onNotification = [&](int code) {
        // The window is gone when the handler returns, and the scroll has to end there without
        // reporting a position.
        if (code == DVN_VERTSCROLL)
            DestroyWindow(chart.GetSafeHwnd());
    };
    EXPECT_EQ(window.scroll(V, SB_LINEDOWN), NOTHING);
}

TEST(Scrolling, PagesThroughThePoints)
{
    // `to` is the bar's position and `first` the first point in view, counted from 0. Page moves
    // stop at 1000 - 120 = 880. A wheel notch moves 12 points when 120 are shown, but 3 when 20
    // are. With 100000 points one step of the bar stands for 4 points: position 31 is point 30 * 4
    // = 120.
    const struct {
        int points, shown, from, code, to, first;
    } cases[] = {
        {1000, 120, 1, SB_PAGEDOWN, 121, 120},
        {1000, 120, 800, SB_PAGEDOWN, 881, 880},
        {1000, 120, 1, WHEEL_DOWN, 13, 12},
        {1000, 20, 10, WHEEL_DOWN, 13, 12},
        {1000, 20, 2, WHEEL_UP, 1, 0},
        {100000, 120, 1, SB_PAGEDOWN, 31, 120},
        {100000, 120, 31, SB_BOTTOM, 24971, 99880},
        {100000, 120, 31, SB_TOP, 1, 0},
    };
    for (const auto& c : cases) {
        GraphWindow window(1, c.points);
        window.chart->nPointsToGraph = c.shown;
        window.chart->nMouseWheelMode = 1;
        window.show();
        if (c.code == WHEEL_DOWN || c.code == WHEEL_UP) {
            // The wheel message does not pass through scrollFrom(), so the bar is put at its start
            // by hand.
            SetScrollPos(window.chart->GetSafeHwnd(), H, c.from);
            window.send(
                WM_MOUSEWHEEL, static_cast<std::uint32_t>(MakeLong(0, c.code == WHEEL_UP ? 120 : -120)));
            EXPECT_EQ(GetScrollPos(window.chart->GetSafeHwnd(), H), c.to);
        } else {
            EXPECT_EQ(window.scrollFrom(c.from, H, c.code), c.to);
        }
        EXPECT_EQ(window.firstPoint(), c.first) << c.points << ", code " << c.code;
    }
}

TEST(Scrolling, ExchangesTheBarsOfHorizontalCharts)
{
    // Horizontal bars turn the axes around: the horizontal bar pages through the subsets, from 1
    // to 3 with 2 in view, and the vertical one through the points, from 1 to 11 with 10 in view.
    GraphWindow window(6, 40);
    window.chart->axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
    window.chart->nScrollingSubsets = 2;
    window.chart->nPointsToGraph = 10;
    window.show();
    EXPECT_EQ(window.scroll(H, SB_PAGEDOWN), 3);
    EXPECT_THAT(window.subsets(), ElementsAre(2, 3));
    EXPECT_EQ(window.scroll(V, SB_PAGEDOWN), 11);
    EXPECT_EQ(window.firstPoint(), 10);
    EXPECT_THAT(window.notifications, testing::IsSupersetOf({DVN_VERTSCROLL, DVN_HORZSCROLL}));
}

TEST(Scrolling, MovesAZoomedViewWithinTheWholeRange)
{
    // The view is 10 high in a range of 100, so its lower end can go from 90 at position 1 down to
    // 0 at position 30000. A line is 0.5, which is about 167 positions, and a page is the height
    // of the view, about 3333.
    const struct {
        int from, code, thumb, to;
        double min;
    } cases[] = {
        {15000, SB_LINEUP, 0, 14834, 45.5},
        {15000, SB_PAGEDOWN, 0, 18333, 35},
        {1, SB_THUMBPOSITION, 30000, 30000, 0},
        {15000, SB_TOP, 0, 1, 90},
    };
    for (const auto& c : cases) {
        GraphWindow window(1, 5);
        Graph& chart = *window.chart;
        AxisSettings& axis = chart.axes[FIRST_AXIS];
        axis.nYManualLimits = 3;
        axis.dYManualMin = 0;
        axis.dYManualMax = 100;
        chart.nYZoomScrollBarShown = 1;
        chart.nZoomDirections = 2;
        chart.nZoomed = 1;
        axis.dYZoomMin = 45;
        axis.dYZoomMax = 55;
        window.show();
        EXPECT_EQ(GetScrollPos(chart.GetSafeHwnd(), V), 15000);
        EXPECT_EQ(window.scrollFrom(c.from, V, c.code, c.thumb), c.to);
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMin, c.min, 0.01);
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMax, c.min + 10, 0.01);
    }
}

/// A host that shows the chart itself is told what to paint: all that has changed.
TEST(Scrolling, TellsTheHostsWindowWhatToPaint)
{
    for (const int legend : {0, 1, 2, 3}) {
        GraphWindow window(10, 5);
        Graph& chart = *window.chart;
        chart.nScrollingSubsets = 6;
        chart.nLegendLocation = legend;
        chart.hDrawWindow = window.host;
        std::vector<RECT> told;
        window.show();
        window.onRepaint = [&](const RECT& rect) { told.push_back(rect); };
        const Pixels before(chart);
        window.scroll(V, SB_LINEDOWN);
        const Pixels after(chart);
        int missed = 0;
        // A changed pixel counts as missed if none of the reported rectangles holds it. The
        // legend's place varies because scrolling may change the legend as well.
        for (int y = 0; y < chart.nCanvasHeight; ++y)
            for (int x = 0; x < chart.nCanvasWidth; ++x)
                missed += before.at(x, y) != after.at(x, y) && std::ranges::none_of(told, [&](const RECT& r) {
                    return PtInRect(r, {x, y});
                });
        EXPECT_EQ(missed, 0) << legend;

        told.clear();
        chart.RunCommand(Command::Monochrome);
        EXPECT_TRUE(told.empty()) << "all of it, without a word on where";
    }
}

/// Scrolling draws only some layers again: nothing may stay behind from the page before.
TEST(Scrolling, LeavesThePictureOfAnUnscrolledChart)
{
    const struct {
        const char* what;
        int scrollingSubsets, pointsShown, table, legend;
    } cases[] = {
        {"subsets", 2, 0, 0, 1},
        {"subsets with a table", 2, 0, 2, 1},
        {"points", 0, 6, 0, 3},
        {"points with a table", 0, 6, 2, 0},
    };
    for (const auto& c : cases) {
        GraphWindow window(4, 12);
        Graph& chart = *window.chart;
        chart.nScrollingSubsets = c.scrollingSubsets;
        chart.nPointsToGraph = c.pointsShown;
        chart.nGraphAndTable = c.table;
        chart.nLegendLocation = c.legend;
        window.show();
        window.scroll(c.pointsShown ? H : V, SB_LINEDOWN);
        window.scroll(c.pointsShown ? H : V, SB_LINEDOWN);
        const Pixels scrolled(chart);
        // Draws everything anew at the position already reached, as the measure for the picture
        // that two scrolls have left.
        chart.ResetImage();
        const Pixels fresh(chart);
        int different = 0;
        for (int y = 0; y < chart.nCanvasHeight; ++y)
            for (int x = 0; x < chart.nCanvasWidth; ++x)
                different += scrolled.at(x, y) != fresh.at(x, y);
        EXPECT_EQ(different, 0) << c.what;
    }
}
