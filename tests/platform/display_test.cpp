#include "platform/VirtualDisplay.h"

#include "dvhost.h"
#include "platform/gdi.h"
#include "platform/menu.h"
#include "platform/window.h"

#include <QPainter>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QTimer>

#include <algorithm>
#include <cstdlib>
#include <gmock/gmock.h>
#include <string>
#include <vector>

namespace {

std::vector<std::uint32_t> heard;

std::int64_t note(std::int32_t window, std::uint32_t message, std::uint64_t wParam, std::int64_t, void*)
{
    if (message == WM_LBUTTONDOWN)
        dvhost_focus(window);
    if (message == WM_COMMAND)
        heard.push_back(static_cast<std::uint32_t>(wParam));
    heard.push_back(message);
    return 0;
}

bool hasHeard(std::uint32_t message)
{
    return std::find(heard.begin(), heard.end(), message) != heard.end();
}

void driveWindow()
{
    const HWND top = dvhost_window(0, 400, 300, 1, nullptr, nullptr);
    const HWND inner = dvhost_window(top, 200, 150, 2, note, nullptr);
    dvhost_move(inner, 50, 60, 200, 150);
    POINT at;
    std::string there;
    // The display may take its time to show the window, and the window manager to place it.
    ASSERT_TRUE(waitFor([&] {
        at = ClientToScreen(inner, {20, 30});
        there = "mousemove " + std::to_string(at.x) + " " + std::to_string(at.y);
        return act("mousemove 0 0 " + there) && hasHeard(WM_MOUSEMOVE);
    }));

    const struct {
        std::string action;
        std::uint32_t message;
    } cases[] = {
        {"mousedown 1", WM_LBUTTONDOWN},
        {"mousemove_relative 400 0", WM_MOUSEMOVE}, // out of the window: a drag goes on
        {"mouseup 1", WM_LBUTTONUP},
        {there + " click --repeat 2 --delay 50 3", WM_RBUTTONDBLCLK},
        {"click 5", WM_MOUSEWHEEL},
        {"key Down", WM_KEYDOWN},
        {"key Down", WM_KEYUP},
    };
    for (const auto& c : cases) {
        heard.clear();
        EXPECT_TRUE(act(c.action) && waitFor([&] { return hasHeard(c.message); }))
            << c.action << " " << std::hex << c.message;
    }
    EXPECT_EQ(GetFocus(), inner);

    // The menu blocks, but events go on once it is open.
    const HMENU menu = CreatePopupMenu();
    AppendMenuItem(menu, 100, "First");
    AppendMenuItem(menu, 101, "Second");
    heard.clear();
    QTimer::singleShot(0, [] { EXPECT_TRUE(act("key Down key Down key Return")); });
    EXPECT_TRUE(TrackPopupMenu(menu, at, inner));
    EXPECT_THAT(heard, testing::Contains(101u));
    DestroyMenu(menu);
    dvhost_destroy(top);
}

TEST(Display, BringsInputToWindowsWithoutAWindowManager)
{
    if (!VirtualDisplay::isInstalled("Xvfb"))
        GTEST_SKIP() << "Xvfb is not installed";
    if (!isSecondProcess())
        return runOnDisplay();
    driveWindow();
}

TEST(Display, BringsInputToWindowsWithAWindowManager)
{
    if (!VirtualDisplay::isInstalled("Xvfb") || !VirtualDisplay::isInstalled("openbox"))
        GTEST_SKIP() << "Xvfb or openbox is not installed";
    if (!isSecondProcess())
        return runOnDisplay(
            "openbox & until xdotool get_num_desktops > /dev/null 2>&1; do sleep 0.1; done; ");
    driveWindow();
}

/// Numbers from the top down
class Ruler final : public QWidget {
    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        for (int y = 0; y < height(); y += 17)
            painter.drawText(5, y, QString::number(y));
    }
};

TEST(Display, KeepsWhatAScrolledWidgetShowsUnderADrawing)
{
    if (!VirtualDisplay::isInstalled("Xvfb"))
        GTEST_SKIP() << "Xvfb is not installed";
    if (!isSecondProcess())
        return runOnDisplay();
    dvhost_destroy(dvhost_window(0, 10, 10, 1, nullptr, nullptr)); // makes the application
    QScrollArea area;
    auto* const ruler = new Ruler;
    ruler->resize(300, 1000);
    ruler->setAutoFillBackground(true);
    area.setWidget(ruler);
    area.resize(350, 250);
    area.show();
    const HWND window = dvhost_wrap(ruler, nullptr, nullptr);
    const auto shown = [&] { return area.screen()->grabWindow(area.winId()).toImage(); };
    const auto changesFrom = [&](const QImage& before) { return waitFor([&] { return shown() != before; }); };
    QImage blank = shown();
    blank.fill(blank.pixel(5, 5));
    ASSERT_TRUE(changesFrom(blank));
    const QImage first = shown();
    area.verticalScrollBar()->setValue(100);
    ASSERT_TRUE(changesFrom(first));
    const QImage before = shown();
    const auto invert = [&] {
        const HDC dc = GetDC(window);
        InvertRect(dc, {0, 120, 200, 220});
        ReleaseDC(window, dc);
    };
    invert();
    EXPECT_TRUE(changesFrom(before));
    invert();
    EXPECT_TRUE(waitFor([&] { return shown() == before; }));
}

} // namespace
