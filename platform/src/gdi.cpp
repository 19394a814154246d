/*
 * Turns drawing calls that name things by number into method calls on the objects behind those
 * numbers. A context handle is looked up as a Device, whose DrawState holds the selected tools,
 * colours and mapping; setters swap a value there and return the old one, and shapes go on to the
 * Device. Tools and regions are made and registered here, then picked by SelectObject. A context
 * shares ownership of its pen, brush and font, so these outlive DeleteObject. A context handle
 * that names nothing makes a drawing call do nothing.
 */
#include "platform/gdi.h"

#include "platform/src/Fonts.h"
#include "platform/src/Raster.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace dvp {

namespace {

/// Keeps sums of coordinates within their type.
constexpr int kFarthest = 1 << 28;

// GetStockObject uses the number of a StockObject as an index into this list, so the order here
// must follow that of the enumerators.
std::array<std::int32_t, 8> makeStock()
{
    return {Register(std::make_shared<Pen>(PS_SOLID, 1, RGB(0, 0, 0))),
        Register(std::make_shared<Pen>(PS_SOLID, 1, RGB(255, 255, 255))),
        Register(std::make_shared<Pen>(PS_NULL, 1, RGB(0, 0, 0))), Register(Brush::solid(RGB(255, 255, 255))),
        Register(Brush::solid(RGB(0, 0, 0))), Register(Brush::solid(RGB(128, 128, 128))),
        Register(Brush::solid(-1)),
        Register(std::make_shared<Font>(FontRequest{.height = 16, .weight = 700, .face = "System"}))};
}

const std::array<std::int32_t, 8>& stock()
{
    static const std::array<std::int32_t, 8> handles = makeStock();
    return handles;
}

/// The bitmap of contexts that have none of their own; never drawn on by two that matter.
const std::shared_ptr<Bitmap>& noBitmap()
{
    // The pointer is never freed, so contexts that go late, while static objects are being
    // destroyed, still find it. Registering gives it the handle by which DeleteObject knows it.
    static const auto& bitmap = *new std::shared_ptr<Bitmap>([] {
        auto made = std::make_shared<Bitmap>(std::make_shared<Surface>(1, 1));
        Register(made);
        return made;
    }());
    return bitmap;
}

// The top 8 bits of a handle tell its kind, the low 24 its serial: 0x03000005 is kind 3, serial 5.
// This reads the number only; whether the object still lives is for a look-up to tell.
HandleKind kindOf(std::int32_t handle)
{
    return HandleKind(std::uint32_t(handle) >> 24);
}

// An unknown handle changes nothing and gives 0. There must be a selected object already, since
// the old one is asked for its handle without a test.
template <class T>
HGDIOBJ selectInto(std::shared_ptr<const T>& selected, HGDIOBJ handle)
{
    std::shared_ptr<const T> object = Find<T>(handle);
    if (!object)
        return 0;
    return std::exchange(selected, std::move(object))->handle();
}

HGDIOBJ selectBitmap(HDC dc, HGDIOBJ handle)
{
    auto* raster = dynamic_cast<Raster*>(Look<Device>(dc));
    const std::shared_ptr<Bitmap> bitmap = Find<Bitmap>(handle);
    return raster && bitmap ? raster->select(bitmap) : 0;
}

template <class Value>
Value change(HDC dc, Value DrawState::*field, Value value)
{
    Device* device = Look<Device>(dc);
    return device ? std::exchange(device->state.*field, value) : Value{};
}

template <class Value>
Value changeMapping(HDC dc, Value Mapping::*field, Value value)
{
    Device* device = Look<Device>(dc);
    return device ? std::exchange(device->state.mapping.*field, value) : Value{};
}

template <class Value>
Value mappingOf(HDC dc, Value Mapping::*field)
{
    const Device* device = Look<Device>(dc);
    return device ? device->state.mapping.*field : Value{};
}

} // namespace

// Contexts

HDC CreateSurfaceDC(std::shared_ptr<Surface> surface)
{
    return surface ? Register(std::make_shared<Raster>(std::move(surface))) : 0;
}

HDC GetDC(HWND window)
{
    // Without a window the caller gets a context on the shared 1 by 1 bitmap. SurfaceOfWindow is a
    // hook that may be unset, and then windows have no contexts.
    if (!window)
        return CreateCompatibleDC(0);
    return SurfaceOfWindow ? CreateSurfaceDC(SurfaceOfWindow(window)) : 0;
}

// GetDC makes a new context at each call, so releasing one removes it, along with the tools,
// colours and mapping set in it.
void ReleaseDC(HWND, HDC dc)
{
    DeleteDC(dc);
}

HDC CreateCompatibleDC(HDC)
{
    auto raster = std::make_shared<Raster>(noBitmap()->surface);
    raster->select(noBitmap());
    return Register(std::move(raster));
}

void DeleteDC(HDC dc)
{
    Remove<Device>(dc);
}

bool SaveDC(HDC dc)
{
    Device* device = Look<Device>(dc);
    if (device)
        device->save();
    return device != nullptr;
}

bool RestoreDC(HDC dc)
{
    Device* device = Look<Device>(dc);
    return device && device->restore();
}

int GetDeviceCaps(HDC dc, DeviceCap cap)
{
    const Device* device = Look<Device>(dc);
    return device ? device->capability(cap) : 0;
}

// Mapping

int SetMapMode(HDC dc, int mode)
{
    return changeMapping(dc, &Mapping::mode, mode);
}
int GetMapMode(HDC dc)
{
    return mappingOf(dc, &Mapping::mode);
}

POINT SetWindowOrg(HDC dc, int x, int y)
{
    const POINT before = GetWindowOrg(dc);
    if (Device* device = Look<Device>(dc))
        device->setWindowOrg({x, y});
    return before;
}
SIZE SetWindowExt(HDC dc, int width, int height)
{
    const SIZE before = GetWindowExt(dc);
    if (Device* device = Look<Device>(dc))
        device->setWindowExt({width, height});
    return before;
}
POINT SetViewportOrg(HDC dc, int x, int y)
{
    return changeMapping(dc, &Mapping::viewportOrg, {x, y});
}
SIZE SetViewportExt(HDC dc, int width, int height)
{
    return changeMapping(dc, &Mapping::viewportExt, {width, height});
}
POINT GetWindowOrg(HDC dc)
{
    return mappingOf(dc, &Mapping::windowOrg);
}
SIZE GetWindowExt(HDC dc)
{
    return mappingOf(dc, &Mapping::windowExt);
}
POINT GetViewportOrg(HDC dc)
{
    return mappingOf(dc, &Mapping::viewportOrg);
}
SIZE GetViewportExt(HDC dc)
{
    return mappingOf(dc, &Mapping::viewportExt);
}

// Objects

HPEN CreatePen(int style, int width, COLORREF color)
{
    const int known = style >= PS_SOLID && style <= PS_NULL ? style : PS_SOLID;
    return Register(std::make_shared<Pen>(known, std::max(width, 0), color));
}

HBRUSH CreateSolidBrush(COLORREF color)
{
    return Register(Brush::solid(color));
}

HBRUSH CreateHatchBrush(int hatch, COLORREF color)
{
    const int known = std::clamp(hatch, HS_HORIZONTAL, HS_DIAGCROSS);
    return Register(std::make_shared<Brush>(Brush::Kind::Hatch, color, known, Brush::Rows{}));
}

HBRUSH CreatePatternBrush(HBITMAP handle)
{
    // Only the upper left 8 by 8 pixels count. They are copied into bits, so the bitmap may be
    // deleted once the brush exists.
    const Bitmap* bitmap = Look<Bitmap>(handle);
    if (!bitmap || bitmap->surface->width() < 8 || bitmap->surface->height() < 8)
        return 0;
    Brush::Rows rows{};
    // One byte holds a row, with the leftmost pixel in its top bit. A pixel sets its bit if its
    // second lowest byte is 128 or more: 0x00FF00 shifted and masked gives 0x80, and at x = 3 that
    // becomes 0x10.
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 8; ++x)
            rows[std::size_t(y)] |= std::uint8_t((bitmap->surface->row(y)[x] >> 8 & 0x80) >> x);
    return Register(std::make_shared<Brush>(Brush::Kind::Pattern, 0, 0, rows));
}

HFONT CreateFont(const FontRequest& request)
{
    // Recordings keep sizes in 16 bits.
    constexpr int most = 0x7FFF;
    FontRequest kept = request;
    kept.height = std::clamp(kept.height, -most, most);
    kept.width = std::clamp(kept.width, -most, most);
    return Register(std::make_shared<Font>(kept));
}

HGDIOBJ GetStockObject(StockObject object)
{
    return stock()[std::size_t(object)];
}

// Returns the handle selected before, so that it can be put back. For a region the result is 0 in
// either case and does not mean failure.
HGDIOBJ SelectObject(HDC dc, HGDIOBJ object)
{
    Device* device = Look<Device>(dc);
    if (!device)
        return 0;
    switch (kindOf(object)) {
    case HandleKind::Pen:
        return selectInto(device->state.pen, object);
    case HandleKind::Brush:
        return selectInto(device->state.brush, object);
    case HandleKind::Font:
        return selectInto(device->state.font, object);
    case HandleKind::Bitmap:
        return selectBitmap(dc, object);
    case HandleKind::Region:
        SelectClipRgn(dc, object);
        return 0;
    default:
        return 0;
    }
}

bool DeleteObject(HGDIOBJ object)
{
    // These objects are shared, so deleting one counts as done but leaves it alone. The stock
    // handles are worked out once; removing one would leave GetStockObject handing out a dead
    // number.
    if (std::ranges::find(stock(), object) != stock().end() || object == noBitmap()->handle())
        return true;
    switch (kindOf(object)) {
    case HandleKind::Pen:
        return Remove<Pen>(object);
    case HandleKind::Brush:
        return Remove<Brush>(object);
    case HandleKind::Font:
        return Remove<Font>(object);
    case HandleKind::Bitmap:
        return Remove<Bitmap>(object);
    case HandleKind::Region:
        return Remove<Region>(object);
    default:
        return false;
    }
}

// State

int SetBkMode(HDC dc, int mode)
{
    return change(dc, &DrawState::backMode, mode);
}
COLORREF SetBkColor(HDC dc, COLORREF color)
{
    return change(dc, &DrawState::backColor, color);
}
COLORREF SetTextColor(HDC dc, COLORREF color)
{
    return change(dc, &DrawState::textColor, color);
}
COLORREF GetTextColor(HDC dc)
{
    const Device* device = Look<Device>(dc);
    return device ? device->state.textColor : 0;
}
int SetTextAlign(HDC dc, int align)
{
    return change(dc, &DrawState::textAlign, align);
}
int SetROP2(HDC dc, int mode)
{
    return change(dc, &DrawState::rop, mode);
}
int SetPolyFillMode(HDC dc, int mode)
{
    return change(dc, &DrawState::fillMode, mode);
}

// Shapes

RECT Ordered(int left, int top, int right, int bottom)
{
    // Corners may come swapped: (10, 5) and (2, 8) give left 2, top 5, right 10, bottom 8. After
    // the limit a width is at most 2^29, and even twice that fits an int.
    const auto limited = [](int value) { return std::clamp(value, -kFarthest, kFarthest); };
    return {limited(std::min(left, right)), limited(std::min(top, bottom)), limited(std::max(left, right)),
        limited(std::max(top, bottom))};
}

POINT MoveTo(HDC dc, int x, int y)
{
    return change(dc, &DrawState::current, {x, y});
}

void LineTo(HDC dc, int x, int y)
{
    if (Device* device = Look<Device>(dc))
        device->lineTo({x, y});
}

void Polyline(HDC dc, std::span<const POINT> points)
{
    if (Device* device = Look<Device>(dc))
        device->polyline(points);
}

void Polygon(HDC dc, std::span<const POINT> points)
{
    if (Device* device = Look<Device>(dc))
        device->polygon(points);
}

namespace {

/// What has a corner that is no number is nowhere.
bool AreNumbers(std::span<const PointF> points)
{
    return std::ranges::all_of(
        points, [](const PointF& point) { return std::isfinite(point.x) && std::isfinite(point.y); });
}

} // namespace

void Polyline(HDC dc, std::span<const PointF> points)
{
    Device* device = Look<Device>(dc);
    if (device && AreNumbers(points))
        device->polyline(points);
}

void Polygon(HDC dc, std::span<const PointF> points)
{
    const int count = int(points.size());
    PolyPolygon(dc, points, {&count, 1});
}

void PolyPolygon(HDC dc, std::span<const PointF> points, std::span<const int> counts)
{
    Device* device = Look<Device>(dc);
    if (device && AreNumbers(points))
        device->polyPolygon(points, counts);
}

void Rectangle(HDC dc, int left, int top, int right, int bottom)
{
    if (Device* device = Look<Device>(dc))
        device->rectangle(Ordered(left, top, right, bottom));
}

void RoundRect(HDC dc, int left, int top, int right, int bottom, int cornerWidth, int cornerHeight)
{
    if (Device* device = Look<Device>(dc))
        device->roundRect(Ordered(left, top, right, bottom), {cornerWidth, cornerHeight});
}

void Ellipse(HDC dc, int left, int top, int right, int bottom)
{
    if (Device* device = Look<Device>(dc))
        device->ellipse(Ordered(left, top, right, bottom));
}

void Arc(HDC dc, int left, int top, int right, int bottom, POINT start, POINT end)
{
    if (Device* device = Look<Device>(dc))
        device->arc(Ordered(left, top, right, bottom), start, end);
}

void Pie(HDC dc, int left, int top, int right, int bottom, POINT start, POINT end)
{
    if (Device* device = Look<Device>(dc))
        device->pie(Ordered(left, top, right, bottom), start, end);
}

void SetPixel(HDC dc, int x, int y, COLORREF color)
{
    if (Device* device = Look<Device>(dc))
        device->pixel({x, y}, color);
}

void DrawAtEach(HDC dc, std::span<const POINT> places, const std::function<void(HDC, POINT)>& draw)
{
    // The device chooses the target for each place, so draw has to use the handle it receives; it
    // need not be dc.
    if (Device* device = Look<Device>(dc))
        device->repeat(places, [&](Device& target, POINT at) { draw(target.handle(), at); });
}

void FillRect(HDC dc, const RECT& rect, HBRUSH brush)
{
    Device* device = Look<Device>(dc);
    // Find shares ownership, which is handed to the device with the call, and the brush selected
    // in the context is left as it is.
    std::shared_ptr<const Brush> with = Find<Brush>(brush);
    if (device && with)
        device->fillRect(Ordered(rect.left, rect.top, rect.right, rect.bottom), std::move(with));
}

void FrameRect(HDC dc, const RECT& rect, HBRUSH brush)
{
    // Ordering comes first, since bottom - 1 lies inside only if bottom is the larger edge. For 0,
    // 0, 10, 5 the strips are rows 0 and 4 and columns 0 and 9, all within the box.
    const RECT r = Ordered(rect.left, rect.top, rect.right, rect.bottom);
    FillRect(dc, {r.left, r.top, r.right, r.top + 1}, brush);
    FillRect(dc, {r.left, r.bottom - 1, r.right, r.bottom}, brush);
    FillRect(dc, {r.left, r.top, r.left + 1, r.bottom}, brush);
    FillRect(dc, {r.right - 1, r.top, r.right, r.bottom}, brush);
}

void InvertRect(HDC dc, const RECT& rect)
{
    if (Device* device = Look<Device>(dc))
        device->invertRect(Ordered(rect.left, rect.top, rect.right, rect.bottom));
}

bool GradientFill(HDC dc, const RECT& rect, COLORREF from, COLORREF to, bool vertical)
{
    Device* device = Look<Device>(dc);
    if (!device)
        return false;
    // A strip for each unit; more than a colour has steps cannot be told apart.
    const RECT r = Ordered(rect.left, rect.top, rect.right, rect.bottom);
    const int length = vertical ? r.height() : r.width();
    const int strips = std::min(length, 512);
    for (int i = 0; i < strips; ++i) {
        // The colour is taken at the middle of each strip, counted in half strips: from 0 to 255
        // over 4 strips gives 31, 95, 159 and 223, so the outer strips stop short of the end
        // colours.
        const auto channel = [&](int (&of)(COLORREF)) {
            return of(from) + int((std::int64_t(of(to) - of(from)) * (2 * i + 1)) / (2 * strips));
        };
        // The end of a strip is worked out like the start of the next, so there are neither gaps
        // nor overlaps: 1000 units in 512 strips begin 0 to 1, 1 to 3. A length can reach 2^29,
        // and times 512 that needs 64 bits.
        const int start = int(std::int64_t(length) * i / strips),
                  end = int(std::int64_t(length) * (i + 1) / strips);
        const RECT strip = vertical ? RECT{r.left, r.top + start, r.right, r.top + end}
                                    : RECT{r.left + start, r.top, r.left + end, r.bottom};
        device->fillRect(
            strip, Brush::solid(RGB(channel(GetRValue), channel(GetGValue), channel(GetBValue))));
    }
    return true;
}

// Text

void TextOut(HDC dc, int x, int y, std::string_view text)
{
    if (Device* device = Look<Device>(dc))
        device->textOut({x, y}, text);
}

SIZE GetTextExtent(HDC dc, std::string_view text)
{
    const Device* device = Look<Device>(dc);
    return device ? device->state.font->extent(text) : SIZE{};
}

// Regions

HRGN CreateRectRgn(const RECT& rect)
{
    return Register(std::make_shared<Region>(
        Region::Kind::Rectangle, Ordered(rect.left, rect.top, rect.right, rect.bottom)));
}

HRGN CreateEllipticRgn(const RECT& rect)
{
    return Register(std::make_shared<Region>(
        Region::Kind::Ellipse, Ordered(rect.left, rect.top, rect.right, rect.bottom)));
}

HRGN CreatePolygonRgn(std::span<const POINT> points)
{
    // This test must come before minmax, which may not be given an empty range.
    if (points.size() < 3)
        return 0;
    // The projection compares one coordinate but yields whole points. Corners (2, 1), (8, 3) and
    // (5, 9) make the box 2, 1, 8, 9.
    const auto [left, right] = std::ranges::minmax(points, {}, &POINT::x);
    const auto [top, bottom] = std::ranges::minmax(points, {}, &POINT::y);
    return Register(std::make_shared<Region>(Region::Kind::Polygon, RECT{left.x, top.y, right.x, bottom.y},
        std::vector<POINT>(points.begin(), points.end())));
}

bool PtInRegion(HRGN handle, int x, int y)
{
    const Region* region = Look<Region>(handle);
    return region && region->contains({x, y});
}

bool Region::contains(POINT point) const
{
    // Whatever is outside the box is outside the shape. A box that holds the point is not empty,
    // so the divisions by width and height below cannot be by 0.
    if (!PtInRect(box, point))
        return false;
    if (kind == Kind::Ellipse) {
        // The centre of the pixel is measured from the centre of the box in half widths: in a box
        // from 0 to 10, x = 0 gives -0.9 and x = 9 gives 0.9, so both sides are alike.
        const double x = (2.0 * point.x + 1 - box.left - box.right) / box.width();
        const double y = (2.0 * point.y + 1 - box.top - box.bottom) / box.height();
        return x * x + y * y <= 1;
    }
    if (kind == Kind::Rectangle)
        return true;
    // Each edge that crosses the row right of the point turns inside and outside around.
    bool inside = false;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const POINT a = points[i], b = points[i + 1 < points.size() ? i + 1 : 0];
        // An end exactly on the row is treated like one at a smaller y, so an outline passing
        // through a corner there is counted once: with the row at 5, an edge from 2 to 5 is
        // skipped and one from 5 to 9 counts. Level edges are skipped too, which keeps the
        // division below from being by 0.
        if ((a.y <= point.y) == (b.y <= point.y))
            continue;
        // An edge from (0, 0) to (10, 10) meets row 4 at 4, so a point at x = 3 has it on its
        // right. Doubles keep the differences and products from overflowing.
        const double crossing = a.x + (double(point.y) - a.y) * (double(b.x) - a.x) / (double(b.y) - a.y);
        inside ^= point.x < crossing;
    }
    return inside;
}

void SelectClipRgn(HDC dc, HRGN handle)
{
    Device* device = Look<Device>(dc);
    if (!device)
        return;
    // A handle that names no region, 0 included, takes the clip away.
    if (const Region* region = Look<Region>(handle))
        device->selectClip(*region, nullptr);
    else
        device->state.clip = nullptr;
}

void SetDeviceClip(HDC dc, const RECT* rect)
{
    if (Device* device = Look<Device>(dc))
        device->setDeviceClip(rect);
}

} // namespace dvp
