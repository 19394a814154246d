#include "platform/VirtualDisplay.h"

#include "dvhost.h"
#include "platform/gdi.h"
#include "platform/menu.h"
#include "platform/window.h"

#include <QPainter>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>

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

/// Lets a tool act as the user, and waits for the message that comes of it.
bool leadsTo(const std::string& action, std::uint32_t message)
{
    heard.clear();
    if (std::system(("xdotool " + action).c_str()) != 0)
        return false;
    for (int tries = 0; tries < 100; ++tries) {
        dvhost_pump(20);
        if (std::find(heard.begin(), heard.end(), message) != heard.end())
            return true;
    }
    return false;
}

void driveWindow()
{
    const HWND top = dvhost_window(0, 400, 300, 1, nullptr, nullptr);
    const HWND inner = dvhost_window(top, 200, 150, 2, note, nullptr);
    dvhost_move(inner, 50, 60, 200, 150);
    dvhost_pump(300);
    const POINT at = ClientToScreen(inner, {20, 30});
    const std::string there = "mousemove " + std::to_string(at.x) + " " + std::to_string(at.y);

    const struct {
        std::string action;
        std::uint32_t message;
    } cases[] = {
        {there, WM_MOUSEMOVE},
        {"mousedown 1", WM_LBUTTONDOWN},
        {"mousemove_relative 400 0", WM_MOUSEMOVE}, // out of the window: a drag goes on
        {"mouseup 1", WM_LBUTTONUP},
        {there + " click --repeat 2 --delay 50 3", WM_RBUTTONDBLCLK},
        {"click 5", WM_MOUSEWHEEL},
        {"key Down", WM_KEYDOWN},
        {"key Down", WM_KEYUP},
    };
    for (const auto& c : cases)
        EXPECT_TRUE(leadsTo(c.action, c.message)) << c.action << " " << std::hex << c.message;
    EXPECT_EQ(GetFocus(), inner);

    // The menu blocks: the user's keys come from a process of their own.
    const HMENU menu = CreatePopupMenu();
    AppendMenuItem(menu, 100, "First");
    AppendMenuItem(menu, 101, "Second");
    heard.clear();
    EXPECT_EQ(std::system("(sleep 0.5; xdotool key Down key Down key Return) &"), 0);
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
        return runOnDisplay("openbox & sleep 1; ");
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
    const auto shown = [&] {
        dvhost_pump(300);
        return area.screen()->grabWindow(area.winId()).toImage();
    };
    shown();
    area.verticalScrollBar()->setValue(100);
    const QImage before = shown();
    for (int i = 0; i < 2; ++i) {
        const HDC dc = GetDC(window);
        InvertRect(dc, {0, 120, 200, 220});
        ReleaseDC(window, dc);
        EXPECT_EQ(shown() == before, i == 1);
    }
}

} // namespace
