#pragma once

#include "xy/core/BaseGrph.h"

// Charts with horizontal bars exchange their scroll bars.
ScrollBar subsetScrollBar(const BaseGrph& chart);
ScrollBar pointScrollBar(const BaseGrph& chart);

// These find out what scrolls and how far, and set the bars of the chart's window.
void setUpSubsetScrolling(const BaseGrph& chart, ScrollState& scrolling);
/// A zoomed view, which depends on the subsets in it, and points
void setUpScrolling(const BaseGrph& chart, ScrollState& scrolling);
