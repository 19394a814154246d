/*
 * Puts a chart into a window of the test host, sends it the mouse messages of a user and hands its
 * notifications to a function that the test sets. Tests choose settings, show the chart, ask for
 * the place of a value and click or drag there.
 */
#pragma once

#include "HostChart.h"
#include "dvmsg.h"

#include <algorithm>
#include <functional>
#include <vector>

/// A chart in a window of its host, which hears what it reports.
class ShownChart {
public:
    explicit ShownChart(int kind)
        : m_window(dvhost_window(0, 640, 480, 1, hear, this)),
          m_chart(DVcreate(kind, WS_CHILD | WS_VISIBLE | WS_HSCROLL | WS_VSCROLL, &kFilled, m_window, 9))
    {
        dvhost_pump(0);
    }
    ~ShownChart()
    {
        // The chart goes before the window that is its parent.
        DVdestroy(m_chart);
        dvhost_destroy(m_window);
    }
    ShownChart(const ShownChart&) = delete;
    ShownChart& operator=(const ShownChart&) = delete;
    operator DVH() const { return m_chart; }

    void set(const std::vector<std::pair<uint32_t, int>>& settings) const
    {
        for (const auto& [id, value] : settings)
            DVnset(m_chart, id, value);
    }
    void show() const
    {
        DVreinitialize(m_chart);
        DVresetimage(m_chart, 0, 0);
    }

    /// Where a value stands in the window.
    DVPOINT placeOf(double x, double y, int32_t axis = 0) const
    {
        DVPOINT at = {};
        // The last argument chooses the direction: 1 turns values into pixels, 0 in valueAt pixels
        // into values.
        DVconvpixeltograph(m_chart, &axis, &at.x, &at.y, &x, &y, 0, 0, 1);
        return at;
    }
    struct Value {
        int32_t axis;
        double x, y;
    };
    Value valueAt(DVPOINT at) const
    {
        Value value = {};
        DVconvpixeltograph(m_chart, &value.axis, &at.x, &at.y, &value.x, &value.y, 0, 0, 0);
        return value;
    }

    void click(DVPOINT at) const { drag(at, at); }
    void drag(DVPOINT from, DVPOINT to) const
    {
        send(WM_MOUSEMOVE, from);
        send(WM_LBUTTONDOWN, from);
        send(WM_MOUSEMOVE, to);
        send(WM_LBUTTONUP, to);
    }

    /// What the host does on a notification
    std::function<void(int)> on;

private:
    static constexpr DVRECT kFilled = {0, 0, 640, 480};

    void send(uint32_t message, DVPOINT at) const
    {
        // The place is packed with y in the upper half: 10, 20 becomes 0x0014000A. Negative places
        // would spoil that.
        dvhost_send(m_chart, message, message == WM_LBUTTONUP ? 0 : MK_LBUTTON, at.y << 16 | at.x);
    }
    static int64_t hear(int32_t, uint32_t message, uint64_t wparam, int64_t, void* user)
    {
        const auto& self = *static_cast<ShownChart*>(user);
        // The upper half of wparam is the notification code. Without a function in "on" it is
        // dropped.
        if (message == WM_COMMAND && self.on)
            self.on(static_cast<int>(wparam >> 16 & 0xFFFF));
        return 0;
    }

    // The window has to be declared before the chart, which needs it as its parent when it is
    // created.
    int32_t m_window;
    DVH m_chart;
};
