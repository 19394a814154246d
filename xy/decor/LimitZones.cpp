/*
 * Marks the ranges beyond an upper and a lower limit at the first axis position. A zone begins as
 * the whole band and is cut at the limit; then a place for the caption is looked for that keeps
 * clear of legend and tables. Filling comes first and leaves the pattern out of that place, and
 * the caption is written into it last. Both steps draw on the data layer.
 */
#include "base/Scope.h"
#include "entity/Contrast.h"
#include "platform/bitmap.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Decor.h"
#include "xy/decor/TextWriter.h"
#include "xy/layout/BandTables.h"
#include "xy/scaling/DataExtents.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>

namespace {

constexpr int DOTTED_TILE = 117;
constexpr double CAPTION_SIZE = 0.85;

/// Fills the zone around its caption: with dots, or with fine lines where a painted area has to show through.
void fillZone(const BaseGrph& chart, Canvas& canvas, const RECT& zone, const RECT& caption)
{
    const HDC dc = canvas.target(Layer::Data);
    const COLORREF fore = chart.dwCurGraphForeColor;
    const bool painted = chart.dwCurGraphBackColor == PAINTED_AREA;
    const HBITMAP dots = LoadBitmap(DOTTED_TILE);
    const COLORREF quiet = chart.nTickColor == DEFAULT_COLOR ? fore : chart.nTickColor;
    const HBRUSH brush = painted ? CreateHatchBrush(HS_BDIAGONAL, quiet) : CreatePatternBrush(dots);
    // The dots take their colors from those of the texts.
    canvas.SetTextColorTracked(dc, fore);
    SetBkColor(dc, chart.dwCurGraphBackColor);
    SetBkMode(dc, TRANSPARENT);
    // Four pieces go around the caption: above it, left, right and below. An empty caption at the
    // upper left corner makes the first three empty and the last one the whole zone.
    for (const RECT& piece : {RECT{zone.left, zone.top, zone.right, caption.top},
             RECT{zone.left, caption.top, caption.left, caption.bottom},
             RECT{caption.right, caption.top, zone.right, caption.bottom},
             RECT{zone.left, caption.bottom, zone.right, zone.bottom}})
        FillRect(dc, piece, brush);
    DeleteObject(brush);
    DeleteObject(dots);
    if (!painted)
        FillRect(dc, caption, canvas.gdi.SelectCachedBrush(dc, chart.dwCurGraphBackColor));
    // The outline runs on the limit and on the frame.
    const Selected pen(dc, CreatePen(PS_SOLID, 1, fore));
    canvas.gdi.SelectCachedBrush(dc, HOLLOW);
    // Rectangle leaves out its right and lower edge, hence one more for each.
    Rectangle(dc, zone.left, zone.top, zone.right + 1, zone.bottom + 1);
}

} // namespace

void drawLimitZones(const BaseGrph& chart, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    // A zone needs both the limit to be shown and the setting that asks for this side.
    const bool hasUpper = chart.m_bUpperLimitShown && LimitZones::hasUpper(chart.nLimitZones);
    const bool hasLower = chart.m_bLowerLimitShown && LimitZones::hasLower(chart.nLimitZones);
    if (dc == 0 || (!hasUpper && !hasLower))
        return;

    const SIZE cell = {ToInt(chart.nTextWidth * CAPTION_SIZE), ToInt(chart.nTextHeight * CAPTION_SIZE)};
    const TextWriter captions(chart, canvas, dc, cell);
    const int gap = cell.cy / 10;
    const RECT& band = chart.m_rcAxisBand[FIRST_POSITION];
    const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
    const auto draw = [&](bool upper, double limit, const CString& caption) {
        // Values grow to the right beside horizontal bars, else upward.
        RECT zone = band;
        int& edge = mapping.horizontal ? (upper ? zone.left : zone.right) : (upper ? zone.bottom : zone.top);
        const int place = mapping.y.place(limitOnAxis(chart, limit));
        // A limit outside the band is moved to its nearer end. With upright values, an upper limit
        // above the band gives a zone without height, which is skipped, and one below it fills the
        // whole band.
        edge = mapping.horizontal ? std::clamp(place, band.left, band.right)
                                  : std::clamp(place, band.top, band.bottom);
        if (zone.height() <= 0 || zone.width() <= 0)
            return;
        const SIZE size = captions.sizeOf(caption);
        const bool upward = upper && !mapping.horizontal;
        const int highest = std::max(zone.top, belowLegend(chart, FIRST_POSITION));
        const int left = (zone.left + zone.right - size.cx) / 2;
        // The caption of an upper zone stands just above the limit; the others start under the
        // legend or the top of the zone.
        const int top = upward ? edge - cell.cy - gap : highest + gap;
        const RECT free =
            besideTables(chart, {left - gap, top, left + size.cx + gap, top + cell.cy}, upward, gap);
        // The tables may have pushed the place out of the zone, or the text may be too wide. Then
        // the zone is filled without a caption.
        const bool hasCaption = !caption.empty() && free.top >= highest && free.bottom <= zone.bottom &&
                                zone.width() >= size.cx + gap;
        fillZone(chart, canvas, zone, hasCaption ? free : RECT{zone.left, zone.top, zone.left, zone.top});
        if (hasCaption)
            captions.write(caption, {left, free.top}, plottingTextColor(chart));
    };
    if (hasUpper)
        draw(true, chart.dUpperLimit, chart.szUpperLimitCaption);
    if (hasLower)
        draw(false, chart.dLowerLimit, chart.szLowerLimitCaption);
}
