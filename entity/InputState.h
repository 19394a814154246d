#pragma once

#include "platform/handles.h"
#include "platform/numbers.h"

/// Scroll codes of the mouse wheel, beside those of the scroll bars
constexpr int WHEEL_UP = 100;
constexpr int WHEEL_DOWN = 101;

/// What mouse, keys and focus are doing on a chart.
struct InputState {
    POINT ptMouse;
    int nLastKey = 0;
    int nLastKeyRepeat = 0;
    int nLastKeyFlags = 0;
    int bHasFocus = 0;
    /// The mouse is over nothing special
    int bDefaultCursorShown = 0;

    // Gestures of the x/y charts
    /// The line between two stacked y axes is dragged
    int bSeparatorDrag = 0;
    int bZoomDrag = 0;
    /// It is only reported, as a line from its start to the mouse
    int bZoomBoxIsLine = 0;
    POINT ptDragStart;
    POINT ptDragNow;
    SIZE szMinZoomBox{20, 20};

    // The library's own cursors, each chart's until it ends
    HCURSOR hCursor1580 = 0;
    HCURSOR hCursor1581 = 0;
    HCURSOR hCursor1582 = 0;
};
