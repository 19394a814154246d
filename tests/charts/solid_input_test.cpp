/*
 * Sends window messages to a 3D chart in a host window and checks how it turns, what it reports
 * and what it repaints. The fixture makes the host with hear as its callback and the chart as its
 * child; send passes messages in, and hear records what comes back in heard and repainted. Tests
 * begin with set where the angles matter, which also forgets earlier messages. What depends on
 * timers happens only while dvhost_pump runs, so those tests pump in loops with a limit.
 */
#include "SolidChart.h"
#include "dvhost.h"
#include "entity/ChartMenu.h"

#include <chrono>
#include <cmath>
#include <gtest/gtest.h>
#include <vector>

namespace {

class SolidWindow : public testing::Test {
protected:
    SolidWindow()
    {
        RegisterClass("SolidChart", 0x2008);
        chart->Create("SolidChart", WS_CHILD | WS_VISIBLE, {0, 0, 400, 300}, host, 9);
        // Messages left from creation are handled first, then forgotten, so tests see just their
        // own.
        dvhost_pump(0);
        heard.clear();
    }
    ~SolidWindow() override
    {
        // With cancels set, hear writes through chart, which is null once it has been reset. So
        // this goes first, and the host, which is the parent window, last.
        cancels = false;
        chart.reset();
        dvhost_destroy(host);
    }

    void send(std::uint32_t message, WPARAM wParam = 0, LPARAM lParam = 0)
    {
        SendMessage(chart->GetSafeHwnd(), message, wParam, lParam);
    }
    void set(int azimuth, int elevation)
    {
        chart->nDegreeOfRotation = azimuth;
        chart->nElevation = elevation;
        chart->ReinitializeCustoms();
        heard.clear();
    }

    // Members are initialized in this order: what hear writes to is ready before host is created
    // with it.
    std::vector<int> heard;
    bool cancels = false;
    RECT repainted;
    HWND host = dvhost_window(0, 400, 300, 1, hear, this);
    std::shared_ptr<SGraph3D> chart = solidChart(5, 5, [](int s, int p) { return s * p; });

private:
    static std::int64_t hear(
        std::int32_t, std::uint32_t message, std::uint64_t wParam, std::int64_t lParam, void* user)
    {
        auto& self = *static_cast<SolidWindow*>(user);
        // The low word is the id of the child, 9 as given to Create, and the high word is the
        // notification.
        if (message == WM_COMMAND && LOWORD(wParam) == 9)
            self.heard.push_back(HIWORD(wParam));
        if (message == WM_HSCROLL || message == WM_VSCROLL)
            self.heard.push_back(static_cast<int>(message));
        if (message == DVM_REPAINT)
            self.repainted = lParam ? *reinterpret_cast<const RECT*>(lParam) : RECT{};
        // A host refuses a change by writing -1 here while it is being notified.
        if (self.cancels)
            self.chart->nNotifyValue1 = -1;
        return 0;
    }
};

// Puts a signed number into the high word, where wheel turns and thumb positions are sent: -120
// becomes 0xFF880000. The cast comes first so that the shift is done on an unsigned value.
constexpr WPARAM wheel(int delta)
{
    return static_cast<WPARAM>(static_cast<std::uint32_t>(delta) << 16);
}

} // namespace

TEST_F(SolidWindow, TurnsByBarsAndWheel)
{
    // Bars stop at their ends, so a page of 10 from 350 gives 359, while the wheel goes round: 350
    // + 30 gives 20. Wheel mode 0 changes the elevation, which ends at 50, and 2 changes nothing.
    const struct {
        const char* what;
        std::uint32_t message;
        WPARAM wParam;
        int wheelMode, azimuth, elevation, newAzimuth, newElevation;
    } cases[] = {
        {"line right", WM_HSCROLL, SB_LINEDOWN, 1, 10, 0, 11, 0},
        {"line left at the end", WM_HSCROLL, SB_LINEUP, 1, 0, 0, 0, 0},
        {"page right near the end", WM_HSCROLL, SB_PAGEDOWN, 1, 350, 0, 359, 0},
        {"the left end", WM_HSCROLL, SB_TOP, 1, 350, 0, 0, 0},
        {"page up", WM_VSCROLL, SB_PAGEUP, 1, 5, -40, 5, -50},
        {"the top", WM_VSCROLL, SB_TOP, 1, 5, 0, 5, 50},
        {"thumb at a negative place", WM_VSCROLL, SB_THUMBTRACK | wheel(-20), 1, 5, 0, 5, -20},
        {"wheel around", WM_MOUSEWHEEL, wheel(-120), 1, 350, 0, 20, 0},
        {"wheel back around", WM_MOUSEWHEEL, wheel(120), 1, 10, 0, 340, 0},
        {"wheel up and down", WM_MOUSEWHEEL, wheel(-120), 0, 10, 45, 10, 50},
        {"wheel without use", WM_MOUSEWHEEL, wheel(120), 2, 10, 5, 10, 5},
    };
    for (const auto& c : cases) {
        set(c.azimuth, c.elevation);
        chart->nMouseWheelMode = c.wheelMode;
        send(c.message, c.wParam);
        EXPECT_EQ(chart->nDegreeOfRotation, c.newAzimuth) << c.what;
        EXPECT_EQ(chart->nElevation, c.newElevation) << c.what;
    }
    cancels = true;
    set(10, 0);
    send(WM_HSCROLL, SB_LINEDOWN);
    EXPECT_EQ(chart->nDegreeOfRotation, 10);
    EXPECT_EQ(heard, std::vector{DVN_HORZSCROLL});
}

TEST_F(SolidWindow, GetsItsDetailsBackWhenItRests)
{
    using namespace std::chrono_literals;
    // Pumps until the chart rests or the wait is over, and returns the time that took.
    const auto restsAfter = [&](auto wait) {
        const auto start = std::chrono::steady_clock::now();
        const auto passed = [&] { return std::chrono::steady_clock::now() - start; };
        while (chart->isTurning() && passed() < wait)
            dvhost_pump(20);
        return passed();
    };
    set(100, 0);
    send(WM_MOUSEWHEEL, wheel(120));
    // Whoever holds the scroll bar still has not come to the end.
    send(WM_HSCROLL, SB_THUMBTRACK | wheel(90));
    restsAfter(600ms);
    EXPECT_TRUE(chart->isTurning());
    send(WM_HSCROLL, SB_ENDSCROLL);
    EXPECT_FALSE(chart->isTurning());

    send(WM_KEYDOWN, VK_PRIOR);
    EXPECT_TRUE(chart->isTurning());
    send(WM_KEYUP, VK_PRIOR);
    EXPECT_FALSE(chart->isTurning());

    send(WM_MOUSEWHEEL, wheel(120));
    // The wheel sends no message when it ends, so a timer must. The 20 s are just a limit for a
    // chart that never rests.
    EXPECT_GE(restsAfter(20s), 1800ms); // of 2 s: timers may be a twentieth early
    EXPECT_FALSE(chart->isTurning());
}

TEST_F(SolidWindow, LeavesTheMouseToTheHost)
{
    set(100, 0);
    send(WM_LBUTTONDOWN, 0, MakeLong(200, 150));
    EXPECT_NE(GetCapture(), chart->GetSafeHwnd());
    send(WM_MOUSEMOVE, 0, MakeLong(240, 180));
    EXPECT_EQ(chart->nDegreeOfRotation, 100);
    send(WM_LBUTTONUP, 0, MakeLong(240, 180));
}

TEST_F(SolidWindow, TellsTheDrawingWindowWhatToShowAgain)
{
    chart->hDrawWindow = host;
    for (const int framed : {0, 1}) {
        set(100, 0);
        chart->nFocusFrameShown = framed;
        // No repaint sends this rectangle, so it remains if none comes, and both cases fail.
        repainted = {7, 7, 7, 7};
        send(WM_HSCROLL, SB_LINEDOWN);
        // With a focus frame, the part inside of it is named, one pixel in from each side; without
        // one, no rectangle comes along.
        EXPECT_EQ(
            repainted, (framed ? RECT{1, 1, chart->nCanvasWidth - 1, chart->nCanvasHeight - 1} : RECT{}));
    }
    chart->hDrawWindow = 0;
}

TEST_F(SolidWindow, DoubleClicksStartAndStopTheAnimation)
{
    set(100, 0);
    chart->nAnimationInterval = 10;
    send(WM_LBUTTONDBLCLK, 0, MakeLong(200, 150));
    EXPECT_TRUE(chart->AnimationRunning);
    // Waits for the first step, for at most 100 pumps, rather than trust one fixed time.
    for (int i = 0; i < 100 && chart->nDegreeOfRotation == 100; ++i)
        dvhost_pump(20);
    EXPECT_NE(chart->nDegreeOfRotation, 100);

    // In a hidden tab it waits.
    ShowWindow(host, false);
    const int hidden = chart->nDegreeOfRotation;
    dvhost_pump(60);
    EXPECT_EQ(chart->nDegreeOfRotation, hidden);
    ShowWindow(host, true);
    for (int i = 0; i < 100 && chart->nDegreeOfRotation == hidden; ++i)
        dvhost_pump(20);
    EXPECT_NE(chart->nDegreeOfRotation, hidden);
    send(WM_LBUTTONDBLCLK, 0, MakeLong(200, 150));
    EXPECT_FALSE(chart->isTurning());
}

TEST_F(SolidWindow, OffersNoModalDialogWhileItTurns)
{
    const struct {
        int modal, turning;
        bool offered;
    } cases[] = {{0, 0, true}, {0, 1, true}, {1, 0, true}, {1, 1, false}};
    for (const auto& c : cases) {
        chart->nModalDialogs = c.modal;
        chart->AnimationRunning = c.turning;
        MenuItemState customize;
        ASSERT_TRUE(GetMenuItem(ChartMenu(*chart).handle(), 52998, customize));
        EXPECT_EQ(customize.enabled, c.offered) << "modal " << c.modal << ", turning " << c.turning;
    }
    // The flag was set without starting an animation, so it is cleared before the chart is
    // destroyed.
    chart->AnimationRunning = 0;
}
