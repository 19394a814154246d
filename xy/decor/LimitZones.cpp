#include "base/Scope.h"
#include "platform/bitmap.h"
#include "xy/decor/Decor.h"
#include "xy/decor/TextWriter.h"
#include "xy/scaling/DataExtents.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>

namespace {

constexpr int DOTTED_TILE = 117;
constexpr double CAPTION_SIZE = 0.85;

} // namespace

void drawLimitZones(const BaseGrph& chart, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const bool hasUpper = chart.m_bUpperLimitShown && (chart.nLimitZones == 1 || chart.nLimitZones == 3);
    const bool hasLower = chart.m_bLowerLimitShown && (chart.nLimitZones == 2 || chart.nLimitZones == 3);
    if (dc == 0 || (!hasUpper && !hasLower))
        return;

    const HBITMAP tile = LoadBitmap(DOTTED_TILE);
    const SIZE cell = {ToInt(chart.nTextWidth * CAPTION_SIZE), ToInt(chart.nTextHeight * CAPTION_SIZE)};
    const TextWriter captions(chart, canvas, dc, cell);
    const int gap = cell.cy / 10;
    const RECT& band = chart.m_rcAxisBand[FIRST_POSITION];
    const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
    const auto edgeOf = [&](double limit) {
        return std::clamp(mapping.y.place(limitOnAxis(chart, limit)), band.top, band.bottom);
    };
    const auto draw = [&](RECT zone, const CString& caption, int captionTop) {
        if (zone.height() <= 0)
            return;
        {
            const Selected brush(dc, CreatePatternBrush(tile));
            const Selected pen(dc, CreatePen(PS_SOLID, 1, chart.dwCurGraphForeColor));
            // The pattern takes its colors from those of the texts.
            canvas.SetTextColorTracked(dc, chart.dwCurGraphForeColor);
            SetBkColor(dc, chart.dwCurGraphBackColor);
            // Its outline runs on the limit and on the frame.
            Rectangle(dc, zone.left, zone.top, zone.right + 1, zone.bottom + 1);
        }
        if (caption.empty() || zone.height() < cell.cy + gap)
            return;
        const SIZE size = captions.sizeOf(caption);
        const POINT corner = {(zone.left + zone.right - size.cx) / 2, captionTop};
        FillRect(dc, {corner.x - gap, corner.y, corner.x + size.cx + gap, corner.y + size.cy},
            canvas.gdi.SelectCachedBrush(dc, chart.dwCurGraphBackColor));
        SetBkMode(dc, TRANSPARENT);
        captions.write(caption, corner, chart.dwCurGraphForeColor);
    };
    if (hasUpper) {
        const int edge = edgeOf(chart.dUpperLimit);
        draw({band.left, band.top, band.right, edge}, chart.szUpperLimitCaption, edge - cell.cy - gap);
    }
    if (hasLower) {
        const int edge = edgeOf(chart.dLowerLimit);
        draw({band.left, edge, band.right, band.bottom}, chart.szLowerLimitCaption, edge + gap);
    }
    DeleteObject(tile);
}
