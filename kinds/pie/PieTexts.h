#pragma once

#include "platform/gdi.h"

#include <string_view>

class Canvas;
class PieChart;

// The texts in the chart area of a pie, and the lines that lead to them. Quick styles have colors for charts
// that show only lines there: where these could not be read, others take their place while drawing.

COLORREF pieTextColor(const PieChart& chart);
COLORREF leaderColor(const PieChart& chart);
/// In the font and color that are selected, shadowed where the chart wants that.
void drawPieText(const PieChart& chart, HDC dc, int x, int y, std::string_view text, Canvas& canvas);
