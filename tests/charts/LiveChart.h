/*
 * Puts a chart into a real host window and records what passes between the two. Messages from send
 * go to the chart's window; LiveChart writes down the calls that reach it as words in its log. In
 * the other direction hear receives what the host window is told, stores the chart's notifications
 * and calls onRepaint and react if they are set. Setting up causes traffic of its own, so the
 * constructors empty the records before a test begins.
 */
#pragma once

#include "dvhost.h"
#include "entity/RBaseEnt.h"
#include "resources/LibraryResources.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// A chart of no kind that notes what is asked of it instead of drawing.
class LiveChart : public RBaseEnt {
public:
    LiveChart() { SetResources(&LibraryResources::instance()); }

    std::string log;

    // Empties the log too, so each check sees only what has happened since the last one.
    std::string take() { return std::exchange(log, {}); }
    void note(const std::string& what) { log += (log.empty() ? "" : " ") + what; }

    int BuildImage(PictureFor, SIZE) override
    {
        note("draw");
        return 1;
    }
    void MoveCursor(int direction) override { note("cursor" + std::to_string(direction)); }
    int LaunchCustomize() override
    {
        // Resets the page while noting it: after "customize3" a second launch notes "customize0"
        // unless the page is set again.
        note("customize" + std::to_string(std::exchange(nCustomizePage, 0)));
        return 0;
    }
    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override
    {
        // Answered here, so that painting leaves no trace in the log. The pair of calls is still
        // needed: it marks the window as painted, or WM_PAINT would keep coming.
        if (message == WM_PAINT) {
            PAINTSTRUCT paint;
            BeginPaint(m_hWnd, paint);
            EndPaint(m_hWnd, paint);
            return 0;
        }
        // Noted and then passed on as usual. The low word is the scroll code and the high word the
        // thumb, so code 5 with thumb 3 reads 3 * 65536 + 5 = 196613.
        if (message == WM_HSCROLL || message == WM_VSCROLL)
            note((message == WM_HSCROLL ? "h" : "v") + std::to_string(wParam));
        return RBaseEnt::WindowProc(message, wParam, lParam);
    }
};

/// A host's window, 400 x 300, that a chart fills.
template <class Chart>
class WindowWith {
public:
    WindowWith()
    {
        RegisterClass("LiveChart", 0x2008);
        constexpr std::uint32_t style = WS_CHILD | WS_VISIBLE | WS_VSCROLL | WS_HSCROLL;
        // The 9 is the chart's number as a child window, by which hear recognizes its
        // notifications.
        chart->Create("LiveChart", style, {0, 0, 400, 300}, host, 9);
        dvhost_pump(0); // the window appears and becomes active
        notifications.clear();
    }
    ~WindowWith()
    {
        // The chart is let go while its parent window still exists. The members still live at this
        // point, so hear can take messages that this causes.
        chart.reset();
        dvhost_destroy(host);
    }
    // The host window holds a pointer to this object, which a copy would not take over.
    WindowWith(const WindowWith&) = delete;
    WindowWith& operator=(const WindowWith&) = delete;

    LRESULT send(std::uint32_t message, WPARAM wParam = 0, LPARAM lParam = 0)
    {
        return SendMessage(chart->GetSafeHwnd(), message, wParam, lParam);
    }

    /// What the host hears, and may react to
    std::vector<int> notifications;
    std::function<void(std::uint32_t message, WPARAM wParam)> react;
    /// What has changed on the chart that the host shows
    std::function<void(const RECT& canvasRect)> onRepaint;
    // Declared after the records and callbacks, because hear may use them as soon as the window
    // exists, and before the chart, which is created later as its child.
    HWND host = dvhost_window(0, 400, 300, 1, hear, this);
    std::shared_ptr<Chart> chart = std::make_shared<Chart>();

private:
    static std::int64_t hear(
        std::int32_t, std::uint32_t message, std::uint64_t wParam, std::int64_t lParam, void* user)
    {
        auto& self = *static_cast<WindowWith*>(user);
        // lParam carries the address of the rectangle, and zero when there is none.
        if (message == DVM_REPAINT && lParam && self.onRepaint)
            self.onRepaint(*reinterpret_cast<const RECT*>(lParam));
        if (message == WM_COMMAND && LOWORD(wParam) == 9)
            self.notifications.push_back(HIWORD(wParam));
        if (self.react)
            self.react(message, wParam);
        return 0;
    }
};

class ChartWindow : public WindowWith<LiveChart> {
public:
    // Drops what creating and showing the window has noted.
    ChartWindow() { chart->take(); }
};
