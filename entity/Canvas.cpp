/*
 * Holds what drawing one picture changes, and helps the drawing steps with subset colors, text
 * shadows and labels that the host may replace. Begin empties the collections of the previous
 * picture, so it has to run before any step adds to them. Shadows without a color of their own use
 * the one last set through SetTextColorTracked.
 */
#include "entity/Canvas.h"

#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cstring>

namespace {

bool isDark(COLORREF color)
{
    // All three channels must be low: RGB(141, 0, 0) already counts as light.
    return GetRValue(color) <= 140 && GetGValue(color) <= 140 && GetBValue(color) <= 140;
}

} // namespace

Canvas::Canvas(RBaseEnt& chart) : gdi(chart), labels(chart), backgrounds(chart), m_chart(chart), m_host(chart)
{}

void Canvas::Begin(bool forExport)
{
    backgrounds.RemoveAll();
    for (CHotSpotArray* spots : {&hsLegend, &hsShapes, &hsData, &hsTitles, &hsAxisLabels})
        spots->RemoveAll();
    dGridLabelValues.clear();
    naSubset3DBar.RemoveAll();
    layers.open(forExport);
}

COLORREF nextSubsetColor(const RBaseEnt& chart, int& cycle)
{
    if (chart.nActiveViewingStyle == 0)
        return chart.dwaSubsetColors.GetAtSafe(cycle++);
    // A color of the background would hide the subset.
    const int count = chart.dwaMonoSubsetColors.GetSize();
    // The cycle moves past the color it returns. With three colors, the cycle at 2 and the last
    // color equal to the background, it returns color 0 and leaves the cycle at 1. An empty list
    // skips the loop, and with it the division by zero.
    for (int tried = 0; tried < count; ++tried) {
        const COLORREF color = chart.dwaMonoSubsetColors[cycle % count];
        cycle = (cycle + 1) % count;
        if (color != chart.dwCurGraphBackColor)
            return color;
    }
    return chart.dwCurGraphBackColor;
}

void Canvas::SetTextColorTracked(HDC dc, COLORREF color)
{
    SetTextColor(dc, color);
    crTextColor = color;
}

bool isShadowed(const RBaseEnt& chart, bool isBold)
{
    constexpr int boldOnly = 1, all = 2;
    return chart.nTextEffect == all || (chart.nTextEffect == boldOnly && isBold);
}

bool areLabelsShadowed(const RBaseEnt& chart)
{
    return isShadowed(chart, chart.nActiveLabelBold != 0);
}

bool Canvas::TextOutShadowed(HDC dc, int x, int y, std::string_view text)
{
    return TextOutShadowedColor(dc, crTextColor, x, y, text);
}

bool Canvas::TextOutShadowedColor(HDC dc, COLORREF color, int x, int y, std::string_view text)
{
    constexpr COLORREF WHITE = RGB(255, 255, 255);
    constexpr COLORREF GRAY = RGB(140, 140, 140);
    constexpr COLORREF BLACK = RGB(0, 0, 0);
    const bool dark = isDark(color);
    // Small letters would fill up.
    if (dark && (!m_chart.nDarkTextEmbossed || m_chart.nActiveFontSize > 1))
        return false;

    // A text width of 45 gives a depth of 3: light text gets black copies at 3 and 6, dark text a
    // white one at 3 and a gray one at -3.
    const int depth = std::max(m_chart.nTextWidth / 15, 1);
    const struct {
        COLORREF color;
        int shift;
    } light[] = {{BLACK, depth}, {BLACK, 2 * depth}}, embossed[] = {{WHITE, depth}, {GRAY, -depth}};
    for (const auto& layer : dark ? embossed : light) {
        SetTextColor(dc, layer.color);
        TextOut(dc, x + layer.shift, y + layer.shift, text);
    }
    SetTextColor(dc, color);
    return true;
}

void Canvas::OfferLabel(int kind, int axis, double value, std::string& text)
{
    constexpr std::size_t longestAnswer = 45;
    if (!m_host.GetSafeHwnd())
        return;
    m_host.stLabelExchange = {kind, axis, value, {}};
    // One byte is left out of the cut, so the zero from the initialization above still ends the
    // text.
    const std::string_view offered =
        CutText(text, sizeof m_host.stLabelExchange.text - 1, m_host.nCharacterSet);
    offered.copy(m_host.stLabelExchange.text, offered.size());
    m_host.Notify(DVN_CUSTOMLABEL);
    const std::size_t length = strnlen(m_host.stLabelExchange.text, sizeof m_host.stLabelExchange.text);
    // A longer answer is dropped and the text stays as it was; an empty one clears it.
    if (length <= longestAnswer)
        text.assign(m_host.stLabelExchange.text, length);
}
