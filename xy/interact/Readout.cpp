#include "xy/interact/Readout.h"

#include "entity/Scope.h"
#include "platform/app.h"

#include <algorithm>
#include <utility>

void drawReadout(BaseGrph& chart, HDC dc, const std::string& text)
{
    constexpr POINT corner = {6, 3};
    const int height =
        ToInt(GetSystemMetrics(SystemMetric::MenuHeight) / 1.5 * static_cast<double>(chart.fPromptTextScale));
    if (height < 1 || height > MAX_TEXT_SIZE)
        return;
    const Selected font(dc, chart.CreateLabelFont(height, 0));
    const SIZE size = GetTextExtent(dc, text);
    // A shorter text must not leave the end of the one before it.
    const int width = std::max(size.cx, std::exchange(chart.nReadoutWidth, size.cx));
    const bool transparent = chart.dwCurDeskBackColor == 1;
    const HBRUSH paper = CreateSolidBrush(transparent ? RGB(255, 255, 255) : chart.dwCurDeskBackColor);
    FillRect(dc, {corner.x, corner.y, corner.x + width, corner.y + size.cy}, paper);
    DeleteObject(paper);
    const int modeBefore = SetBkMode(dc, TRANSPARENT);
    const int alignBefore = SetTextAlign(dc, TA_LEFT | TA_TOP);
    const COLORREF colorBefore = SetTextColor(dc, chart.dwCurDeskForeColor);
    TextOut(dc, corner.x, corner.y, text);
    SetTextColor(dc, colorBefore);
    SetTextAlign(dc, alignBefore);
    SetBkMode(dc, modeBefore);
}
