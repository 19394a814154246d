/*
 * Draws the mouse values as a line of text in a top corner of the window and takes them away
 * again. nReadoutWidths keeps the width last drawn at each side, 0 for none, so that a shorter
 * text covers the longer one and eraseReadout knows whether there is anything to erase.
 */
#include "xy/interact/Readout.h"

#include "base/Scope.h"
#include "platform/app.h"

#include <algorithm>
#include <utility>

namespace {

constexpr POINT MARGIN = {6, 3};

int readoutHeight(const BaseGrph& chart)
{
    return ToInt(
        GetSystemMetrics(SystemMetric::MenuHeight) / 1.5 * static_cast<double>(chart.fPromptTextScale));
}

void invalidateStrip(const BaseGrph& chart)
{
    const HWND window = chart.DrawWindow();
    const RECT strip = {0, 0, GetClientRect(window).right, 2 * MARGIN.y + 2 * readoutHeight(chart)};
    InvalidateRect(window, &strip);
}

} // namespace

void drawReadout(BaseGrph& chart, HDC dc, const std::string& text, bool atRight)
{
    const int height = readoutHeight(chart);
    // Leaves before the stored width changes, since nothing gets drawn.
    if (height < 1 || height > MAX_TEXT_SIZE)
        return;
    const Selected font(dc, chart.LabelFontOf(height));
    const SIZE size = GetTextExtent(dc, text);
    // A shorter text must not leave the end of the one before it, nor its paper.
    const int before = std::exchange(chart.nReadoutWidths[atRight], size.cx);
    if (before > size.cx)
        invalidateStrip(chart);
    // Covers the old text at once; the invalidated strip brings back the chart beneath it with the
    // next painting.
    const int width = std::max(size.cx, before);
    const bool transparent = chart.dwCurDeskBackColor == PAINTED_AREA;
    // PAINTED_AREA marks a background without a color of its own, so the paper is white.
    const HBRUSH paper = CreateSolidBrush(transparent ? RGB(255, 255, 255) : chart.dwCurDeskBackColor);
    const int right = GetClientRect(chart.DrawWindow()).right - MARGIN.x;
    const int left = atRight ? right - width : MARGIN.x;
    // Letters reach a pixel beyond their width.
    FillRect(dc, {left - 1, MARGIN.y, left + width + 1, MARGIN.y + size.cy}, paper);
    DeleteObject(paper);
    const int modeBefore = SetBkMode(dc, TRANSPARENT);
    const int alignBefore = SetTextAlign(dc, TA_LEFT | TA_TOP);
    const COLORREF colorBefore = SetTextColor(dc, chart.dwCurDeskForeColor);
    TextOut(dc, atRight ? right - size.cx : left, MARGIN.y, text);
    // The device context belongs to the caller and gets its settings back.
    SetTextColor(dc, colorBefore);
    SetTextAlign(dc, alignBefore);
    SetBkMode(dc, modeBefore);
}

void eraseReadout(BaseGrph& chart, bool atRight)
{
    // Once the width is 0, further calls cause no repainting.
    if (std::exchange(chart.nReadoutWidths[atRight], 0) != 0)
        invalidateStrip(chart);
}
