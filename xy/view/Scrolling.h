#pragma once

#include "xy/core/BaseGrph.h"

// Charts with horizontal bars exchange their scroll bars.
ScrollBar subsetScrollBar(const BaseGrph& chart);
ScrollBar pointScrollBar(const BaseGrph& chart);

/// Finds out what scrolls and how far, and sets the bars of the chart's window.
void setUpScrolling(const BaseGrph& chart, ScrollState& scrolling);
