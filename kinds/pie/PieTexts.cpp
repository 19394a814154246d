/*
 * Picks colors for the texts and leader lines of a pie, replacing hard to read ones under a quick
 * style, and draws the texts.
 */
#include "kinds/pie/PieTexts.h"

#include "entity/Contrast.h"
#include "kinds/pie/PieChart.h"

#include <vector>

namespace {

constexpr COLORREF BLACK = RGB(0, 0, 0);
// A mark in nTickColor that asks for the usual color, not a color itself.
constexpr COLORREF LEADER_DEFAULT = 1;

} // namespace

COLORREF pieTextColor(const PieChart& chart)
{
    const COLORREF wanted = chart.dwCurGraphForeColor;
    return chart.nActiveQuickStyle ? distinctColor(wanted, plottingGround(chart), READABLE) : wanted;
}

COLORREF leaderColor(const PieChart& chart)
{
    const COLORREF usual = chart.dwCurGraphBackColor == BLACK ? chart.dwCurGraphForeColor : BLACK;
    const COLORREF wanted = chart.nTickColor == LEADER_DEFAULT ? usual : chart.nTickColor;
    const std::vector<COLORREF> ground = plottingGround(chart);
    // Without any known ground the color counts as unseen, so under a quick style the text color
    // takes over.
    const bool isSeen = !ground.empty() && leastContrast(wanted, ground) >= READABLE;
    return !chart.nActiveQuickStyle || isSeen ? wanted : pieTextColor(chart);
}

void drawPieText(const PieChart& chart, HDC dc, int x, int y, std::string_view text, Canvas& canvas)
{
    // The shadow goes first, so that the text lies on top of it.
    if (areLabelsShadowed(chart))
        canvas.TextOutShadowed(dc, x, y, text);
    TextOut(dc, x, y, text);
}
