/*
 * Plays mouse gestures on charts in a window and checks what they change: zoom boxes, dragged band
 * separators, dragged annotation texts and the values shown under the mouse. The tests turn chart
 * values into pixels, send the mouse messages a user would cause, then read the chart's fields and
 * the notifications its host got. Pixels come from the chart's present scales, so a chart has to
 * be shown before a place is asked for, and the same value may lie elsewhere after a gesture.
 */
#include "GraphWindow.h"

#include "dvmethods.h"
#include "kinds/sgraph/SGraph.h"
#include "xy/scaling/PlotMapping.h"

#include <QImage>
#include <QWidget>

#include <gmock/gmock.h>

namespace {

using testing::Contains;
using testing::Not;

// A chart window that is operated by values instead of pixels. A gesture is a press, one or more
// moves and a release; drag() does all three, while press() and moveTo() leave the button down so
// that a test can look at the chart in the middle of a gesture.
class DraggedChart : public GraphWindow {
public:
    using GraphWindow::GraphWindow;

    POINT placeOf(double x, double y, int position = 0)
    {
        // The mapping is made anew for each call, so it follows scales that a zoom or a scroll has
        // changed.
        return PlotMapping(*chart, AxisPosition{position}, AxisSide::First).at(x, y);
    }
    void press(POINT at, int flags = MK_LBUTTON)
    {
        // The mouse arrives without a button before it is pressed, as a real one does.
        send(WM_MOUSEMOVE, 0, MakeLong(at.x, at.y));
        send(WM_LBUTTONDOWN, static_cast<WPARAM>(flags), MakeLong(at.x, at.y));
    }
    void moveTo(POINT at) { send(WM_MOUSEMOVE, MK_LBUTTON, MakeLong(at.x, at.y)); }
    void drag(POINT from, POINT to)
    {
        press(from);
        moveTo(to);
        send(WM_LBUTTONUP, 0, MakeLong(to.x, to.y));
    }
};

} // namespace

TEST(ZoomBox, ShowsWhatItCovers)
{
    // A box from 20.5 to 40.5 covers points 21 to 40, which are 20 points with the first at index
    // 20. Directions are bits: 1 for points, 2 for values, 3 for both. A minimum or maximum of -1
    // means that the axis keeps the scale it had. The click moves half a point and 0.1 in value,
    // too little to count as a box.
    const struct {
        const char* what;
        int directions;
        double x1, y1, x2, y2;
        int zoomed, firstPoint, points;
        double min, max;
    } cases[] = {
        {"both ways", 3, 20.5, 5, 40.5, 2, 1, 20, 20, 2, 5},
        {"from the lower right corner", 3, 40.5, 2, 20.5, 5, 1, 20, 20, 2, 5},
        {"points only", 1, 20.5, 5, 40.5, 4.9, 1, 20, 20, -1, -1},
        {"values only", 2, 50, 5, 52, 2, 1, 0, 100, 2, 5},
        {"a click", 3, 20.5, 5, 21, 4.9, 0, 0, 100, -1, -1},
        {"nothing may be zoomed", 0, 20.5, 5, 40.5, 2, 0, 0, 100, -1, -1},
    };
    for (const auto& c : cases) {
        DraggedChart window(1, 100);
        Graph& chart = *window.chart;
        chart.nZoomDirections = c.directions;
        window.show();
        // A copy from before the drag, for the cases in which the values must stay as they were.
        const AxisScale whole = chart.yAxis[FIRST_POSITION];
        window.drag(window.placeOf(c.x1, c.y1), window.placeOf(c.x2, c.y2));
        EXPECT_EQ(chart.nZoomed, c.zoomed) << c.what;
        EXPECT_EQ(testing::Value(window.notifications, Contains(DVN_ZOOMIN)), c.zoomed == 1) << c.what;
        EXPECT_EQ(window.firstPoint(), c.firstPoint) << c.what;
        EXPECT_EQ(chart.visiblePoints.GetSize(), c.points) << c.what;
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMin, c.min < 0 ? whole.dMin : c.min, 0.05) << c.what;
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMax, c.max < 0 ? whole.dMax : c.max, 0.05) << c.what;
        // The chart must let go of the mouse at the end of the drag, whether or not it zoomed.
        EXPECT_EQ(GetCapture(), 0) << c.what;
    }
}

TEST(ZoomBox, CutsTheAxesAtItsEndsOnly)
{
    DraggedChart window(3, 20);
    Graph& chart = *window.chart;
    chart.naSubsetsPerAxis = {1, 1, 1};
    chart.nZoomDirections = 2;
    window.show();
    // Copied because the drag changes the scales, while the expected ends are in terms of the old
    // ones.
    const auto whole = chart.yAxis;
    const auto middle = [&](int i) {
        const AxisScale& scale = whole[AxisPosition{i}];
        return (scale.dMin + scale.dMax) / 2;
    };
    // The box goes from the middle of the top band down to the middle of the bottom one. So it
    // covers the lower half of the first axis, the whole second and the upper half of the third.
    window.drag(window.placeOf(5, middle(0), 0), window.placeOf(15, middle(2), 2));
    ASSERT_EQ(chart.graphedAxisCount(), 3);
    const double ends[][2] = {
        {whole[AxisPosition{0}].dMin, middle(0)},
        {whole[AxisPosition{1}].dMin, whole[AxisPosition{1}].dMax},
        {middle(2), whole[AxisPosition{2}].dMax},
    };
    for (int i = 0; i < 3; ++i) {
        EXPECT_NEAR(chart.yAxis[AxisPosition{i}].dMin, ends[i][0], 0.1) << i;
        EXPECT_NEAR(chart.yAxis[AxisPosition{i}].dMax, ends[i][1], 0.1) << i;
    }
    EXPECT_EQ(chart.nZoomBoxUpperAxis, 0);
    EXPECT_EQ(chart.nZoomBoxLowerAxis, 2);
}

TEST(ZoomBox, EndsWhereValuesBecomeShares)
{
    for (const int method : {DVGPM_BARSTACKEDPCT, DVGPM_BAR}) {
        DraggedChart window(2, 20);
        Graph& chart = *window.chart;
        chart.nStackedMethodsLocked = 0;
        chart.nZoomDirections = 2;
        window.show();
        window.drag(window.placeOf(3, 5), window.placeOf(9, 2));
        ASSERT_TRUE(chart.nZoomed);
        chart.axes[FIRST_AXIS].nPlottingMethod = method;
        chart.Reinitialize();
        // The zoom to values from 2 to 5 means nothing on an axis of percentages, so it ends with
        // a stacked percent method and survives a change to bars.
        EXPECT_EQ(chart.nZoomed != 0, method == DVGPM_BAR);
    }
}

TEST(ZoomBox, IsTheHostsToUse)
{
    // Mode 1 reports a box and mode 2 a line. Both leave the points on view to the host; they are
    // tried with horizontal bars too, where the expected numbers are the same.
    for (const auto& [mode, method] :
        {std::pair{1, DVGPM_LINE}, {2, DVGPM_LINE}, {1, DVGPM_HORZBAR}, {2, DVGPM_HORZBAR}}) {
        DraggedChart window(1, 100);
        Graph& chart = *window.chart;
        chart.axes[FIRST_AXIS].nPlottingMethod = method;
        chart.nZoomDirections = 3;
        chart.nZoomReportMode = mode;
        // A page of points, which the axis counts from 1
        chart.nPointsToGraph = 50;
        // With point 51 first, place 10 on the axis is point 60 of the data and place 40 is point
        // 90, which is how the chart has to report them.
        chart.nFirstPointShown = 51;
        window.show();
        window.drag(window.placeOf(10, 2), window.placeOf(40, 5));
        const bool isLine = mode == 2;
        // A line starts where the maximums say.
        EXPECT_NEAR(chart.dXZoomBoxMin, isLine ? 90 : 60, 0.5);
        // The box is in order, from 60 to 90. The line keeps its direction, so its start at point
        // 60 and value 2 is in the maximums and its end at point 90 and value 5 in the minimums.
        EXPECT_NEAR(chart.dXZoomBoxMax, isLine ? 60 : 90, 0.5);
        EXPECT_NEAR(chart.dYZoomBoxMin, isLine ? 5 : 2, 0.1);
        EXPECT_NEAR(chart.dYZoomBoxMax, isLine ? 2 : 5, 0.1);
        EXPECT_EQ(chart.nZoomed, isLine ? 0 : 1);
        EXPECT_THAT(window.notifications, Contains(DVN_ZOOMIN));
        // The page keeps its 50 points even in mode 1, where the chart counts as zoomed.
        EXPECT_EQ(chart.visiblePoints.GetSize(), 50);
    }
}

TEST(ZoomBox, EndsWhenTheMouseIsTakenAway)
{
    DraggedChart window(1, 100);
    window.chart->nZoomDirections = 3;
    window.show();
    window.press(window.placeOf(20, 5));
    window.moveTo(window.placeOf(40, 2));
    EXPECT_TRUE(window.chart->bZoomDrag);
    // Another window takes the mouse, which has to end the box at once; the release that follows
    // must not zoom any more.
    SetCapture(window.host);
    EXPECT_FALSE(window.chart->bZoomDrag);
    ReleaseCapture();
    const POINT at = window.placeOf(40, 2);
    window.send(WM_LBUTTONUP, 0, MakeLong(at.x, at.y));
    EXPECT_FALSE(window.chart->nZoomed);
}

/// A week of trading from 9 to 17 o'clock.
TEST(ZoomBox, CoversTradingHours)
{
    // Dates are in days, with the time as a fraction: 11 / 24.0 is 11 o'clock.
    constexpr double MONDAY = 45292;
    WindowWith<SGraph> window;
    SGraph& chart = *window.chart;
    chart.InitDefaults();
    chart.nSubsets = 1;
    // Five days with nine full hours each. Whole division gives the day and the remainder the
    // hour, so i = 10 is 10 o'clock on the second day.
    chart.nPoints = 5 * 9;
    chart.nXDataDouble = 1;
    chart.faYData.RemoveAll();
    for (int i = 0; i < chart.nPoints; ++i) {
        chart.daXData.Add(MONDAY + i / 9 + (9 + i % 9) / 24.0);
        chart.faYData.Add(static_cast<float>(1 + i % 7));
    }
    chart.nXDateMode = 1;
    chart.nXTradingHoursOnly = 1;
    chart.dXStartTime = 9 / 24.0;
    chart.dXEndTime = 17 / 24.0;
    chart.nZoomDirections = 1;
    ASSERT_EQ(chart.Reinitialize(), 1);
    ASSERT_EQ(chart.ResetImage(), 1);
    // The drag goes from 11 o'clock on the second day to 14 o'clock on the fourth, over two nights
    // for which the axis has no room.
    const double from = MONDAY + 1 + 11 / 24.0;
    const double to = MONDAY + 3 + 14 / 24.0;
    const auto placeOf = [&](double date) {
        // Calculated for each call, so that after the zoom the same two dates can be looked up at
        // the edges of the graph.
        return PlotMapping(chart, FIRST_POSITION, AxisSide::First).x.place(date);
    };
    const auto drag = [&] {
        // One height will do for the whole drag, since just the points may be zoomed.
        const int y = chart.rcGraphArea.top + 10;
        window.send(WM_LBUTTONDOWN, MK_LBUTTON, MakeLong(placeOf(from), y));
        window.send(WM_MOUSEMOVE, MK_LBUTTON, MakeLong(placeOf(to), y));
        window.send(WM_LBUTTONUP, 0, MakeLong(placeOf(to), y));
    };
    chart.nZoomReportMode = 1;
    drag();
    constexpr double MINUTES = 1 / 1440.0;
    EXPECT_NEAR(chart.dXZoomBoxMin, from, 10 * MINUTES);
    EXPECT_NEAR(chart.dXZoomBoxMax, to, 10 * MINUTES);
    // The first drag only reported its box. Both fields go back to 0 so that the second drag zooms
    // the chart itself.
    chart.nZoomReportMode = chart.nZoomed = 0;
    drag();
    EXPECT_TRUE(chart.nZoomed);
    EXPECT_NEAR(placeOf(from), chart.rcGraphArea.left, 2);
    EXPECT_NEAR(placeOf(to), chart.rcGraphArea.right, 2);
}

/// Live charts get a new picture every moment.
TEST(Gestures, GoOnOverANewPicture)
{
    const struct {
        const char* what;
        bool zoomBox;
        int promptAtRight;
    } cases[] = {{"values under the mouse", false, 0}, {"at the right", false, 1}, {"a zoom box", true, 0}};
    for (const auto& c : cases) {
        DraggedChart window(1, 20);
        Graph& chart = *window.chart;
        chart.nZoomDirections = 3;
        chart.nPromptShown = !c.zoomBox;
        chart.nPromptContent = 3;
        chart.nPromptAtRight = c.promptAtRight;
        window.show();
        const auto shown = [&] {
            // Handles a paint that is still waiting, so that the picture taken next is up to date.
            UpdateWindow(chart.GetSafeHwnd());
            return static_cast<QWidget*>(dvhost_widget(chart.GetSafeHwnd()))->grab().toImage();
        };
        chart.InvalidateChart();
        const QImage bare = shown();
        if (c.zoomBox)
            window.press(window.placeOf(5, 5));
        window.moveTo(window.placeOf(12, 2));
        const QImage before = shown();
        EXPECT_NE(before, bare) << c.what;
        // A new picture without any mouse message: the values or the box must be put on it again
        // from what the chart remembers.
        chart.ResetImage();
        chart.InvalidateChart();
        EXPECT_EQ(shown(), before) << c.what;
        // In the lower left corner there are no values to show. The zoom box would follow the
        // mouse there, so it is ended by taking the capture away.
        window.moveTo({1, chart.nCanvasHeight - 2});
        if (c.zoomBox)
            SetCapture(0);
        EXPECT_EQ(shown(), bare) << c.what;
    }
}

TEST(SeparatorDrag, SharesTheHeightAnew)
{
    // Both bands start with half the height, so a separator dropped at 0.6 of the upper band
    // leaves it 0.6 * 0.5 = 0.3. A move to 1.02 is too small to count, and one far below the chart
    // stops at 0.88, which leaves the lower band some room.
    const struct {
        double to; ///< in heights of the upper band
        double upper;
        int notification;
    } cases[] = {{0.6, 0.3, DVN_PROPORTIONSMOVED}, {1.5, 0.75, DVN_PROPORTIONSMOVED}, {1.02, 0.5, 0},
        {9, 0.88, DVN_PROPORTIONSMOVED}};
    for (const auto& c : cases) {
        DraggedChart window(2, 20);
        Graph& chart = *window.chart;
        chart.naSubsetsPerAxis = {1, 1};
        chart.nBandSeparatorsDraggable = 1;
        window.show();
        const RECT band = chart.m_rcAxisBandFull[FIRST_POSITION];
        // The separator is gripped at the bottom edge of the upper band; the 10 pixels to the side
        // must not matter.
        window.drag({band.left + 50, band.bottom}, {band.left + 60, band.top + ToInt(c.to * band.height())});
        EXPECT_NEAR(chart.faAxisHeights[0], c.upper, 0.03);
        EXPECT_NEAR(chart.faAxisHeights[0] + chart.faAxisHeights[1], 1, 1e-5);
        if (c.notification) {
            EXPECT_THAT(window.notifications, Contains(c.notification));
        } else {
            EXPECT_THAT(window.notifications, Not(Contains(DVN_PROPORTIONSMOVED)));
        }
    }
}

TEST(TextDrag, MovesTheTextAndKeepsItsWords)
{
    // The second text has a bar of its own, the sign that also ends the place put before a dragged
    // text.
    for (const std::string shown : {"Peak", "A|B"}) {
        DraggedChart window(1, 20);
        Graph& chart = *window.chart;
        chart.nGraphAnnotationsDraggable = 1;
        chart.nShowAnnotations = 1;
        chart.nGraphAnnotationHotSpots = 1;
        chart.naGraphAnnotationTypes.Add(37);
        chart.daGraphAnnotationX.Add(10);
        chart.daGraphAnnotationY.Add(3);
        chart.szaGraphAnnotationTexts.SetAtGrow(0, shown);
        window.show();
        // The second drag starts from a text that already carries a place, and the new x must then
        // be the one in front.
        for (const double x : {14.0, 5.0}) {
            // Stays at -1 if no hot spot of the text is found, which the check below reports. It
            // is looked up for each drag because the text has moved.
            POINT from = {-1, -1};
            for (const HotSpot& spot : chart.canvas.hsData)
                if (spot.kind == 6)
                    from = {(spot.left + spot.right) / 2, (spot.top + spot.bottom) / 2};
            ASSERT_GE(from.x, 0);
            window.drag(from, window.placeOf(x, 4));
            const std::string text = chart.szaGraphAnnotationTexts.GetLabel(0);
            EXPECT_TRUE(text.starts_with("|H")) << text;
            EXPECT_TRUE(text.ends_with("|" + shown)) << text;
            // After "|H" comes x; stod reads up to the first character that is not part of a
            // number.
            EXPECT_NEAR(std::stod(text.substr(2)), x, 0.2);
        }
    }
}
