#pragma once

#include "LiveChart.h"
#include "kinds/graph/Graph.h"

#include <gtest/gtest.h>

#include <utility>

/// What a host hears that hears nothing
constexpr int NOTHING = -1;

/// A category graph in a window, with a scroll bar on either side when there is something to scroll.
class GraphWindow : public WindowWith<Graph> {
public:
    GraphWindow(int subsets, int points)
    {
        chart->InitDefaults();
        chart->nSubsets = subsets;
        chart->nPoints = points;
        chart->faYData.RemoveAll();
        for (int i = 0; i < subsets * points; ++i)
            chart->faYData.Add(static_cast<float>(i % 7 + i / points));
        react = [this](std::uint32_t message, WPARAM wParam) {
            if (message == WM_VSCROLL || message == WM_HSCROLL)
                forwarded.push_back(
                    {message == WM_VSCROLL ? ScrollBar::Vertical : ScrollBar::Horizontal, HIWORD(wParam)});
            else if (message == WM_COMMAND && onNotification)
                onNotification(HIWORD(wParam));
        };
    }

    void show()
    {
        ASSERT_EQ(chart->Reinitialize(), 1);
        ASSERT_EQ(chart->ResetImage(), 1);
        notifications.clear();
    }
    /// Where the host hears that the bar stands afterwards; NOTHING when it hears nothing.
    int scroll(ScrollBar bar, int code, int thumb = 0)
    {
        forwarded.clear();
        send(bar == ScrollBar::Vertical ? WM_VSCROLL : WM_HSCROLL,
            static_cast<std::uint32_t>(MakeLong(code, thumb)));
        if (forwarded.empty())
            return NOTHING;
        EXPECT_EQ(forwarded.size(), 1U);
        EXPECT_EQ(forwarded[0].first, bar);
        return forwarded[0].second;
    }
    int scrollFrom(int position, ScrollBar bar, int code, int thumb = 0)
    {
        SetScrollPos(chart->GetSafeHwnd(), bar, position);
        return scroll(bar, code, thumb);
    }
    std::vector<int> subsets() const { return {chart->visibleSubsets.begin(), chart->visibleSubsets.end()}; }
    int firstPoint() const { return chart->visiblePoints.GetAtSafe(0); }

    std::vector<std::pair<ScrollBar, int>> forwarded;
    std::function<void(int)> onNotification;
};
