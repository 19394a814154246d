#include "base/Scope.h"
#include "platform/bitmap.h"
#include "xy/decor/TextWriter.h"
#include "xy/scaling/DataExtents.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>

namespace {

constexpr int DOTTED_TILE = 117;
constexpr double CAPTION_SIZE = 0.85;

} // namespace

void BaseGrph::DrawLimitZones(Canvas& onto) const
{
    const HDC dc = onto.target(Layer::Data);
    const bool hasUpper = m_bUpperLimitShown && (nLimitZones == 1 || nLimitZones == 3);
    const bool hasLower = m_bLowerLimitShown && (nLimitZones == 2 || nLimitZones == 3);
    if (dc == 0 || (!hasUpper && !hasLower))
        return;

    const HBITMAP tile = LoadBitmap(DOTTED_TILE);
    const SIZE cell = {ToInt(nTextWidth * CAPTION_SIZE), ToInt(nTextHeight * CAPTION_SIZE)};
    const TextWriter captions(*this, onto, dc, cell);
    const int gap = cell.cy / 10;
    const RECT& band = m_rcAxisBand[FIRST_POSITION];
    const PlotMapping mapping(*this, FIRST_POSITION, AxisSide::First);
    const auto edgeOf = [&](double limit) {
        return std::clamp(mapping.y.place(limitOnAxis(*this, limit)), band.top, band.bottom);
    };
    const auto draw = [&](RECT zone, const CString& caption, int captionTop) {
        if (zone.height() <= 0)
            return;
        {
            const Selected brush(dc, CreatePatternBrush(tile));
            const Selected pen(dc, CreatePen(PS_SOLID, 1, dwCurGraphForeColor));
            // The pattern takes its colors from those of the texts.
            onto.SetTextColorTracked(dc, dwCurGraphForeColor);
            SetBkColor(dc, dwCurGraphBackColor);
            // Its outline runs on the limit and on the frame.
            Rectangle(dc, zone.left, zone.top, zone.right + 1, zone.bottom + 1);
        }
        if (caption.empty() || zone.height() < cell.cy + gap)
            return;
        const SIZE size = captions.sizeOf(caption);
        const POINT corner = {(zone.left + zone.right - size.cx) / 2, captionTop};
        FillRect(dc, {corner.x - gap, corner.y, corner.x + size.cx + gap, corner.y + size.cy},
            onto.gdi.SelectCachedBrush(dc, dwCurGraphBackColor));
        SetBkMode(dc, TRANSPARENT);
        captions.write(caption, corner, dwCurGraphForeColor);
    };
    if (hasUpper) {
        const int edge = edgeOf(dUpperLimit);
        draw({band.left, band.top, band.right, edge}, szUpperLimitCaption, edge - cell.cy - gap);
    }
    if (hasLower) {
        const int edge = edgeOf(dLowerLimit);
        draw({band.left, edge, band.right, band.bottom}, szLowerLimitCaption, edge + gap);
    }
    DeleteObject(tile);
}
