/*
 * Sends keys, mouse messages and window messages to a live chart and checks how it reacts. Two
 * records are compared: the actions the chart logged, read with take(), and the notifications that
 * its host window received. Messages are delivered synchronously, so both records are complete
 * when the sending call returns. Settings are written straight into the chart's fields before the
 * message that depends on them.
 */
#include "LiveChart.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <QWidget>
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// Hands the event straight to the widget behind the chart's window handle. sendEvent returns after
// the key has been handled and needs no keyboard focus, so callers can check the result on the
// next line.
void press(RBaseEnt& chart, Qt::Key key, Qt::KeyboardModifiers held = {})
{
    auto* widget = static_cast<QWidget*>(dvhost_widget(chart.GetSafeHwnd()));
    QKeyEvent event(QEvent::KeyPress, key, held);
    QCoreApplication::sendEvent(widget, &event);
}

TEST(Keys, ScrollOrMoveTheDataCursor)
{
    const struct {
        int cursorMode;
        Qt::Key key;
        Qt::KeyboardModifiers held;
        std::string done;
    } cases[] = {
        {0, Qt::Key_Down, {}, "v1"},
        {0, Qt::Key_Left, {}, "h0"},
        {0, Qt::Key_PageUp, {}, "v2"},
        {0, Qt::Key_PageUp, Qt::ShiftModifier, "h2"},
        {0, Qt::Key_PageDown, {}, "v3"},
        {0, Qt::Key_End, Qt::ShiftModifier, "h7"},
        {1, Qt::Key_Down, {}, "v1"},
        {2, Qt::Key_Down, {}, "cursor8"},
        {3, Qt::Key_PageUp, Qt::ShiftModifier, "cursor9"},
        {3, Qt::Key_PageDown, Qt::ShiftModifier, "cursor11"},
        {4, Qt::Key_PageUp, Qt::ShiftModifier, "h2"},
        {4, Qt::Key_PageUp, {}, "cursor5"},
        {1, Qt::Key_Home, Qt::ShiftModifier, "cursor6"},
        {5, Qt::Key_Home, {}, "v6"},
        {2, Qt::Key_Home, Qt::ControlModifier, ""},
    };
    // One window serves all these cases, which works because take() empties the log: anything left
    // over would appear in front of the next case's action.
    ChartWindow window;
    for (const auto& c : cases) {
        window.chart->nCursorMode = c.cursorMode;
        press(*window.chart, c.key, c.held);
        EXPECT_EQ(window.chart->take(), c.done) << "mode " << c.cursorMode << ", key " << c.key;
    }
}

TEST(Keys, AreShortcutsWhereTheHostAllowsThem)
{
    const struct {
        int mode;
        // The setting that forbids the key when it is 0, or null where a case has none to test. It
        // is switched off for a second press, so the window cannot be shared between cases.
        int EntitySettings::*permission;
        Qt::Key key;
        std::string done;
    } cases[] = {
        {1, &EntitySettings::nCustomizeAllowed, Qt::Key_Space, "customize0"},
        {3, &EntitySettings::nCustomizeAllowed, Qt::Key_Space, "customize0"},
        {1, &EntitySettings::nCustomizeAllowed, Qt::Key_C, "customize2935 draw"},
        {1, &EntitySettings::nCustomizeAllowed, Qt::Key_F, "customize2934 draw"},
        {0, nullptr, Qt::Key_Space, ""},
        {2, nullptr, Qt::Key_S, ""},
        {1, nullptr, Qt::Key_S, "draw"},
        {1, nullptr, Qt::Key_T, ""},
        {1, nullptr, Qt::Key_Z, "draw"},
    };
    for (const auto& c : cases) {
        ChartWindow window;
        window.chart->nInteractionMode = c.mode;
        press(*window.chart, c.key);
        EXPECT_EQ(window.chart->take(), c.done) << "key " << c.key;
        // The host hears of the key even where the chart does nothing with it, as in modes 0 and
        // 2.
        EXPECT_EQ(window.notifications.front(), DVN_KEYDOWN);
        if (!c.permission)
            continue;
        (*window.chart).*c.permission = 0;
        press(*window.chart, c.key);
        EXPECT_EQ(window.chart->take(), "") << "forbidden key " << c.key;
    }
}

TEST(Keys, ThatOpenAPageLeaveTheCopiesToIt)
{
    for (const Qt::Key key : {Qt::Key_C, Qt::Key_F})
        for (const int primary : {0, 1})
            for (const int user : {0, 1}) {
                ChartWindow window;
                RBaseEnt& chart = *window.chart;
                chart.nInteractionMode = 1;
                chart.nCustomizePrimary = primary;
                chart.nUserSetActive = user;
                // The two copies get different values, so that copying either one over the other
                // would be noticed in all eight combinations.
                chart.nDataPrecision = 2;
                chart.nUserDataPrecision = 5;
                chart.ReinitializeCustoms();
                press(*window.chart, key);
                EXPECT_EQ(chart.nUserSetActive, user);
                EXPECT_EQ(chart.nDataPrecision, 2);
                EXPECT_EQ(chart.nUserDataPrecision, 5);
            }
}

TEST(Keys, SAndTSwitchTheCopyInForce)
{
    ChartWindow window;
    LiveChart& chart = *window.chart;
    chart.nMonoWithSymbols = 1;
    press(chart, Qt::Key_S);
    EXPECT_EQ(chart.nViewingStyle, 2);
    EXPECT_EQ(chart.nActiveViewingStyle, 2);
    press(chart, Qt::Key_S);
    EXPECT_EQ(chart.nViewingStyle, 0);

    // Set before T is pressed: on a chart as ChartWindow makes it, the shortcut table above
    // expects T to do nothing. Once the user's copy is in force, S changes that copy and leaves
    // the host's style at 0.
    chart.bUserCustomized = 1;
    press(chart, Qt::Key_T);
    EXPECT_EQ(chart.nUserSetActive, 1);
    chart.nMonoWithSymbols = 0;
    press(chart, Qt::Key_S);
    EXPECT_EQ(chart.nUserViewingStyle, 1);
    EXPECT_EQ(chart.nViewingStyle, 0);
}

TEST(Keys, AreClaimedFromDialogsOnlyWhenTheyDoSomething)
{
    const struct {
        std::uint32_t message;
        int key;
        std::function<void(RBaseEnt&)> set;
        LRESULT codes;
    } cases[] = {
        {WM_KEYDOWN, VK_TAB, [](auto&) {}, 0},
        {WM_KEYDOWN, VK_UP, [](auto&) {}, DLGC_WANTALLKEYS},
        {WM_KEYDOWN, VK_HOME, [](auto&) {}, 0},
        {WM_KEYDOWN, VK_HOME, [](auto& c) { c.bSubsetScrolling = 1; }, DLGC_WANTALLKEYS},
        {WM_KEYDOWN, VK_LEFT, [](auto& c) { c.bSubsetScrolling = 1; }, 0},
        {WM_KEYDOWN, VK_LEFT, [](auto& c) { c.nCursorMode = 1; }, DLGC_WANTALLKEYS},
        {WM_KEYDOWN, 'X', [](auto&) {}, DLGC_WANTALLKEYS},
        {WM_KEYDOWN, 'X', [](auto& c) { c.nExportAllowed = 0; }, 0},
        {WM_CHAR, 'x', [](auto&) {}, DLGC_WANTCHARS},
        {WM_CHAR, 'b', [](auto&) {}, 0},
        {WM_CHAR, 'b', [](auto& c) { c.nInteractionMode = 0; }, DLGC_WANTCHARS},
        {WM_KEYDOWN, VK_UP, [](auto& c) { c.nInteractionMode = 2; }, 0},
    };
    for (const auto& c : cases) {
        ChartWindow window;
        c.set(*window.chart);
        // A dialog asks with the message it is about to handle, and the answer depends on that
        // message and the chart's state: Home is claimed once subsets scroll, Left once there is a
        // data cursor. Asked without a message, the chart claims nothing.
        const MSG tested = {window.chart->GetSafeHwnd(), c.message, static_cast<WPARAM>(c.key), 0, 0, {}};
        EXPECT_EQ(window.send(WM_GETDLGCODE, 0, reinterpret_cast<LPARAM>(&tested)), c.codes)
            << "message " << c.message << ", key " << c.key;
        EXPECT_EQ(window.send(WM_GETDLGCODE), 0);
    }
}

TEST(Mouse, FindsHotSpotsAndOpensTheDialogBesideThem)
{
    ChartWindow window;
    LiveChart& chart = *window.chart;
    chart.nCanvasWidth = 800; // twice the window
    chart.nCanvasHeight = 600;
    chart.canvas.hsShapes.Add({100, 100, 200, 200, 2, 7, 8});
    // The window is half the canvas, so the hot spot from 100 to 200 covers 50 to 100 here. (60,
    // 60) maps to (120, 120) on the canvas and hits; (110, 60) maps to (220, 120) and misses.
    const LPARAM on = MakeLong(60, 60);
    const LPARAM beside = MakeLong(110, 60);

    window.send(WM_LBUTTONDBLCLK, MK_LBUTTON, on);
    EXPECT_EQ(chart.stCurrentHotSpot.value1, 7);
    EXPECT_EQ(chart.take(), "");
    window.send(WM_LBUTTONDBLCLK, MK_LBUTTON, beside);
    EXPECT_EQ(chart.stCurrentHotSpot.kind, 0);
    EXPECT_EQ(chart.take(), "customize0");

    window.send(WM_MOUSEMOVE, 0, on);
    EXPECT_FALSE(chart.bDefaultCursorShown);
    window.send(WM_MOUSEMOVE, 0, beside);
    EXPECT_TRUE(chart.bDefaultCursorShown);
    EXPECT_THAT(window.notifications,
        ElementsAre(DVN_LBUTTONDBLCLK, DVN_LBUTTONDBLCLK, DVN_MOUSEMOVE, DVN_MOUSEMOVE));
}

TEST(Mouse, HitsNothingWithoutAWindow)
{
    LiveChart chart;
    // The hot spot fills a whole 5000 x 5000 canvas, so the miss comes from the absent window and
    // not from the position.
    chart.canvas.hsLegend.Add({0, 0, 5000, 5000, 1, 0, 0});
    EXPECT_EQ(chart.HitTest(10, 10), 0);
    EXPECT_EQ(chart.stCurrentHotSpot.kind, 0);
}

TEST(Window, TakesItsPlaceOnThePage)
{
    const struct {
        int pageWidth, pageHeight;
        RECT place;
    } cases[] = {
        {800, 600, {50, 30, 350, 270}},
        {0, 600, {100, 30, 700, 270}},
        {800, 600, {50, 30, 100, 80}},
    };
    ChartWindow window;
    // Taken by reference, because the third case is told apart by its address; it has to stay
    // third. The page is twice the host's size, so 100 to 700 becomes 50 to 350, while a page
    // width of 0 leaves the horizontal values unscaled. The last place would shrink to 10 x 5 and
    // is raised to 50 x 50.
    for (const auto& c : cases) {
        RBaseEnt& chart = *window.chart;
        chart.nPageWidth = c.pageWidth;
        chart.nPageHeight = c.pageHeight;
        // The last place is less than a chart can be.
        chart.rcPagePosition = &c == &cases[2] ? RECT{100, 60, 120, 70} : RECT{100, 60, 700, 540};
        window.send(DVM_LAYOUTTOPAGE);
        const RECT client = GetClientRect(chart.GetSafeHwnd());
        EXPECT_EQ(client, (RECT{0, 0, c.place.width(), c.place.height()}));
        EXPECT_EQ(ScreenToClient(window.host, ClientToScreen(chart.GetSafeHwnd(), {})),
            (POINT{c.place.left, c.place.top}));
    }
}

TEST(Window, ANewSizeRedrawsAndKeepsWhatIsPending)
{
    ChartWindow window;
    // A resize draws again but must not use up the reinitialization that is still waiting, so this
    // flag has to survive it.
    window.chart->reinitPending = 1;
    MoveWindow(window.chart->GetSafeHwnd(), 0, 0, 300, 200, false);
    EXPECT_EQ(window.chart->take(), "draw");
    EXPECT_EQ(window.chart->reinitPending, 1);
    window.chart->bSizeSuspended = 1;
    MoveWindow(window.chart->GetSafeHwnd(), 0, 0, 200, 200, false);
    EXPECT_EQ(window.chart->take(), "");
}

TEST(Window, MayBeDestroyedFromAnyNotification)
{
    const struct {
        std::uint32_t message;
        WPARAM wParam;
    } cases[] = {
        {WM_KEYDOWN, VK_DOWN},
        {WM_KEYDOWN, 'S'},
        {WM_LBUTTONDOWN, 0},
        {WM_LBUTTONDBLCLK, 0},
        {WM_RBUTTONDBLCLK, 0},
        {WM_MOUSEMOVE, 0},
        {WM_SETFOCUS, 0},
        {WM_COMMAND, 53000},
        {WM_COMMAND, 53144},
    };
    for (const auto& c : cases) {
        ChartWindow window;
        // The host destroys the window and the chart object while the chart is still inside its
        // message handler, which must not touch its members after notifying. The check for null
        // keeps later notifications from using the chart that is gone. A message that never
        // notified the host would leave the chart alive and fail the test.
        window.react = [&](std::uint32_t message, WPARAM) {
            if (message == WM_COMMAND && window.chart) {
                window.chart->DestroyWindow();
                window.chart.reset();
            }
        };
        window.send(c.message, c.wParam);
        EXPECT_EQ(window.chart, nullptr) << c.message;
    }
}

} // namespace
