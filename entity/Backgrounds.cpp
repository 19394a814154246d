/*
 * Paints what lies behind a chart: desk, plotting areas and shadows. Areas are collected
 * beforehand in canvas units, and DrawBackground maps them into the target rectangle and paints in
 * layers, from the white base and the desk up to the shadows that fall on other areas. Bitmaps
 * come from the host's handle or are loaded by name on first use and kept by a NamedBitmap until
 * forgotten. An area holds just the handle, so it has to be added anew once its bitmap is
 * forgotten.
 */
#include "entity/Backgrounds.h"

#include "base/Scope.h"
#include "entity/BitmapPlacement.h"
#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int FIRST_OWN_BITMAP = 1700;
constexpr int LAST_OWN_BITMAP = 1710;

/// A memory context with a bitmap in it.
class BitmapSource {
public:
    // Owns the context but not the bitmap. GDI can't delete a bitmap that is selected into a
    // context, so this object must be gone before its bitmap is deleted.
    BitmapSource(HDC like, HBITMAP bitmap) : dc(CreateCompatibleDC(like)) { SelectObject(dc, bitmap); }
    ~BitmapSource() { DeleteDC(dc); }
    BitmapSource(const BitmapSource&) = delete;
    BitmapSource& operator=(const BitmapSource&) = delete;
    const HDC dc;
};

/// Where placement 3 to 9 puts a length in one direction: 0 at the start, 1 in the middle, 2 at the end.
constexpr struct {
    // Indexed by placement less FIRST_PLACED: the last entry, for placement 9, centers the bitmap
    // in both directions.
    int x, y;
} kPlacements[] = {{0, 0}, {1, 0}, {2, 0}, {0, 2}, {1, 2}, {2, 2}, {1, 1}};

/// A bitmap's length against that of the area it is placed in; the larger one is cut evenly.
struct Fitted {
    // At most one of target and source is above zero. Area 100, length 60, placement 1: target 20,
    // source 0, size 60. Area 60, length 100, placement 2: target 0, source 40, size 60.
    Fitted(int area, int length, int placement)
        : target(std::max(area - length, 0) * placement / 2),
          source(std::max(length - area, 0) * placement / 2),
          size(std::min(area, length))
    {}
    int target, source, size;
};

/// Right and bottom of the area are outside.
void drawBitmap(HDC target, const RECT& area, HBITMAP bitmap, int placement)
{
    BITMAPINFO info;
    // Without a usable bitmap nothing is drawn, and what was painted before stays visible.
    if (!GetBitmapInfo(bitmap, info) || info.width < 1 || info.height < 1)
        return;
    const BitmapSource source(target, bitmap);
    // Bitmaps are made for screens, and keep their share of the picture on paper.
    const double density = GetDeviceCaps(target, DeviceCap::LogPixelsX) / 96.0;
    // At 600 dots per inch the density is 6.25, so 100 pixels cover 625 units, and inBitmap leads
    // from 625 back to 100. The minimum of 1 keeps a tiny bitmap from vanishing at low densities.
    const auto shown = [density](int pixels) { return std::max(ToInt(pixels * density + 0.5), 1); };
    const auto inBitmap = [density](int length) { return ToInt(length / density + 0.5); };
    if (placement == TILED) {
        TileBlt(target, area, source.dc, {shown(info.width), shown(info.height)});
    } else if (placement >= FIRST_PLACED && placement <= LAST_PLACED) {
        const auto [placeX, placeY] = kPlacements[placement - FIRST_PLACED];
        const Fitted x(area.width(), shown(info.width), placeX);
        const Fitted y(area.height(), shown(info.height), placeY);
        const int left = area.left + x.target, top = area.top + y.target;
        // Fitting is done in target units, so the cut is converted back to bitmap pixels for the
        // source rectangle.
        StretchBlt(target, {left, top, left + x.size, top + y.size}, source.dc,
            {inBitmap(x.source), inBitmap(y.source), inBitmap(x.source + x.size),
                inBitmap(y.source + y.size)});
    } else {
        // Any other placement stretches the whole bitmap over the area, whatever its proportions.
        StretchBlt(target, area, source.dc, {0, 0, info.width, info.height});
    }
}

void drawGradient(HDC target, const RECT& area, COLORREF from, COLORREF to, int direction)
{
    // Equal colors need no gradient; a solid brush gives the same result.
    if (from != to) {
        GradientFill(target, area, from, to, direction == 1);
        return;
    }
    const HBRUSH brush = CreateSolidBrush(from);
    FillRect(target, area, brush);
    DeleteObject(brush);
}

/// Places of areas in the rectangle that shows the whole canvas; right and bottom are outside then.
class CanvasMap {
public:
    CanvasMap(SIZE canvas, const RECT& shown) : m_canvas(canvas), m_shown(shown) {}
    RECT operator()(const RECT& area) const
    {
        // The edge after the last unit is mapped, not the last unit itself, so neighbors meet
        // without a gap. With a canvas of 400 shown on 800, units 0 to 99 end at 200, just where
        // unit 100 starts.
        return {x(area.left), y(area.top), x(area.right + 1), y(area.bottom + 1)};
    }

private:
    int x(int unit) const { return m_shown.left + scaled(unit, m_shown.width(), m_canvas.cx); }
    int y(int unit) const { return m_shown.top + scaled(unit, m_shown.height(), m_canvas.cy); }
    static int scaled(int unit, int shown, int canvas)
    {
        // Floor after adding a half rounds negative positions in the same direction as positive
        // ones. A canvas size of 0 counts as 1 to avoid dividing by zero.
        return ToInt(std::floor(static_cast<double>(unit) * shown / std::max(canvas, 1) + 0.5));
    }

    SIZE m_canvas;
    RECT m_shown;
};

} // namespace

// "1705" gives 1705, while "1711" or a name that isn't a number gives 0 and is then taken for a
// file.
int ownBitmap(const CString& name)
{
    bool isNumber = false;
    const int number = ToInt(ParseNumber(name, &isNumber));
    return isNumber && number >= FIRST_OWN_BITMAP && number <= LAST_OWN_BITMAP ? number : 0;
}

// The host's handle wins and is never kept here, so Forget can't delete it. A loaded bitmap is
// returned without looking at the name again, hence a new name takes effect only after Forget.
HBITMAP NamedBitmap::get(HBITMAP given, const CString& name)
{
    if (given)
        return given;
    if (!m_bitmap && !name.empty()) {
        const int number = ownBitmap(name);
        m_bitmap = number ? LoadBitmap(number) : LoadBitmapFile(name.c_str());
    }
    return m_bitmap;
}

void NamedBitmap::Forget()
{
    // The member is cleared along with the deletion, so a later Forget or the destructor doesn't
    // delete the same handle twice.
    DeleteObject(std::exchange(m_bitmap, 0));
}

HBITMAP Backgrounds::deskBitmap()
{
    return m_desk.get(m_chart.nDeskBitmapHandle, m_chart.szDeskBitmap);
}

HBITMAP Backgrounds::areaBitmap(AxisNumber axis)
{
    const AxisSettings& settings = m_chart.axes[axis];
    return m_axes[axis].get(settings.nGraphBitmapHandle, settings.szGraphBitmap);
}

// An axis may have both. The gradient is added first because areas are painted in the order they
// were added, which puts the bitmap on top.
bool Backgrounds::AddGraphArea(AxisNumber axis, const RECT& rect, bool outline)
{
    const AxisSettings& settings = m_chart.axes[axis];
    if (settings.nGraphGradientDirection)
        Add({.kind = BackgroundArea::Kind::Gradient,
            .rect = rect,
            .startColor = settings.nGraphGradientStartColor,
            .endColor = settings.nGraphGradientEndColor,
            .direction = settings.nGraphGradientDirection,
            .outline = outline});
    if (settings.nGraphBitmapPlacement)
        Add({.kind = BackgroundArea::Kind::Bitmap,
            .rect = rect,
            .bitmap = areaBitmap(axis),
            .placement = settings.nGraphBitmapPlacement,
            .outline = outline});
    return settings.nGraphGradientDirection || settings.nGraphBitmapPlacement;
}

HBITMAP Backgrounds::tableBitmap()
{
    return m_table.get(m_chart.nTableBitmapHandle, m_chart.szTableBitmap);
}

void Backgrounds::ForgetBitmaps()
{
    m_desk.Forget();
    m_table.Forget();
    for (NamedBitmap& area : m_axes)
        area.Forget();
}

void Backgrounds::DrawBackground(HDC reference, HDC target, const RECT& rect)
{
    // The table's color counts only if the table is shown.
    const bool tablePainted =
        m_chart.dwCurTableBackColor == PAINTED_AREA && m_chart.m_nCurGraphAndTable != DisplayMode::GraphOnly;
    if (!m_chart.nBitmapsAndGradients || (m_chart.dwCurDeskBackColor != PAINTED_AREA &&
                                             m_chart.dwCurGraphBackColor != PAINTED_AREA && !tablePainted))
        return;

    // The rectangle comes with right and bottom inside, while the drawing calls here expect them
    // outside.
    const RECT all{rect.left, rect.top, rect.right + 1, rect.bottom + 1};
    // A bitmap may be missing, or smaller than its area.
    FillRect(target, all, GetStockObject(StockObject::WhiteBrush));
    if (m_chart.nDeskGradientDirection != 0)
        drawGradient(target, all, m_chart.nDeskGradientStartColor, m_chart.nDeskGradientEndColor,
            m_chart.nDeskGradientDirection);
    if (m_chart.nDeskBitmapPlacement != 0)
        drawBitmap(target, all, deskBitmap(), m_chart.nDeskBitmapPlacement);

    const CanvasMap map({m_chart.nCanvasWidth, m_chart.nCanvasHeight}, all);
    const HBITMAP black = CreateCompatibleBitmap(reference, 1, 1);
    // One black pixel is stretched over each shadow. The source context ends with each call of the
    // lambda, which frees the bitmap for its deletion at the end.
    const auto drawShadows = [&](bool overAreas) {
        const BitmapSource source(target, black);
        for (const BackgroundArea& area : m_areas)
            if (area.kind == BackgroundArea::Kind::Shadow && area.overAreas == overAreas)
                AlphaBlend(target, map(area.rect), source.dc, {0, 0, 1, 1});
    };

    // Shadows below the areas come first, so that the areas cover them; the second call, after the
    // loop, lays the others on top.
    drawShadows(false);
    const bool framed = m_chart.nBorderStyle == BORDER_SHADOW || m_chart.nBorderStyle == BORDER_LINE;
    for (const BackgroundArea& area : m_areas) {
        if (area.kind == BackgroundArea::Kind::Shadow)
            continue;
        const RECT place = map(area.rect);
        if (area.kind == BackgroundArea::Kind::Gradient)
            drawGradient(target, place, area.startColor, area.endColor, area.direction);
        else
            drawBitmap(target, place, area.bitmap, area.placement);
        // An area's wish for an outline is met only with a shadow or line border. The frame
        // follows the area's own painting, which would otherwise cover it.
        if (area.outline && framed) {
            const HBRUSH brush = CreateSolidBrush(m_chart.dwCurGraphForeColor);
            FrameRect(target, place, brush);
            DeleteObject(brush);
        }
    }
    drawShadows(true);
    DeleteObject(black);
}
