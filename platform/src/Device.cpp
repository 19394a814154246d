/*
 * Gives contexts the behaviour that does not depend on where they draw. The helpers here are built
 * on the shape functions that a device supplies: fillRect() and invertRect() lend the state other
 * objects and call rectangle(), tiles() calls image(), and textOut() settles the alignment and
 * current position before text(). All of them read or change the one public state, which save()
 * and restore() copy whole to and from a stack. selectClip() turns a region into device units
 * once, by the mapping in force at that moment.
 */
#include "platform/src/Device.h"

#include "platform/app.h"
#include "platform/src/Fonts.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace dvp {

namespace {

/// More nested levels than any picture of ours needs; damaged ones may ask for millions.
constexpr std::size_t kMostSaved = 32;

/// Draws with other objects for a while.
class Borrowed {
public:
    // The members hold the lent objects until the swap, and afterwards those of the state. It
    // needs a named variable that lives through the drawing: a temporary would give everything
    // back at once.
    Borrowed(DrawState& state, std::shared_ptr<const Pen> pen, std::shared_ptr<const Brush> brush, int rop)
        : m_state(state), m_pen(std::move(pen)), m_brush(std::move(brush)), m_rop(rop)
    {
        swap();
    }
    ~Borrowed() { swap(); }
    Borrowed(const Borrowed&) = delete;
    Borrowed& operator=(const Borrowed&) = delete;

private:
    void swap()
    {
        std::swap(m_state.pen, m_pen);
        std::swap(m_state.brush, m_brush);
        std::swap(m_state.rop, m_rop);
    }
    DrawState& m_state;
    std::shared_ptr<const Pen> m_pen;
    std::shared_ptr<const Brush> m_brush;
    int m_rop;
};

const std::shared_ptr<const Pen>& noPen()
{
    // Made on first use and never destroyed, so it stays valid while other statics are torn down
    // at exit.
    static const auto& pen = *new std::shared_ptr<const Pen>(std::make_shared<Pen>(PS_NULL, 1, 0));
    return pen;
}

} // namespace

Scale Mapping::scale() const
{
    // With a density of 2, a viewport of 200 and a window of 100, a unit takes 2 * 200 / 100 = 4
    // pixels. In other modes the extents do not count.
    const auto ratio = [&](int viewport, int window) {
        // An extent that was set to 0 counts as 1.
        return density *
               (mode == MM_ANISOTROPIC ? double(viewport ? viewport : 1) / (window ? window : 1) : 1.0);
    };
    const double x = ratio(viewportExt.cx, windowExt.cx);
    const double y = ratio(viewportExt.cy, windowExt.cy);
    // The offsets put the window's origin on the viewport's. With 4 pixels a unit, density 2,
    // window origin 10 and viewport origin 5, dx is 10 - 40 = -30, and unit 10 falls on pixel 10.
    return {x, y, density * viewportOrg.x - x * windowOrg.x, density * viewportOrg.y - y * windowOrg.y};
}

DrawState::DrawState()
    : pen(Stock<Pen>(StockObject::BlackPen)),
      brush(Stock<Brush>(StockObject::WhiteBrush)),
      font(Stock<Font>(StockObject::SystemFont))
{}

int Device::capability(DeviceCap cap) const
{
    switch (cap) {
    case DeviceCap::Technology:
        return TECHNOLOGY_DISPLAY;
    case DeviceCap::HorzRes:
        return GetSystemMetrics(SystemMetric::ScreenWidth);
    case DeviceCap::VertRes:
        return GetSystemMetrics(SystemMetric::ScreenHeight);
    case DeviceCap::LogPixelsX:
    case DeviceCap::LogPixelsY:
        return 96;
    case DeviceCap::Planes:
        return 1;
    case DeviceCap::BitsPixel:
        return 24;
    }
    return 0;
}

bool Device::image(const RECT&, const Pixels&, const RECT&, double)
{
    return false;
}

void Device::repeat(std::span<const POINT> places, const DrawAt& draw)
{
    for (const POINT place : places)
        draw(*this, place);
}

void Device::pile(std::size_t count, const DrawNumber& draw)
{
    for (std::size_t i = 0; i < count; ++i)
        draw(i);
}

bool Device::tiles(const RECT& to, const Pixels& image, SIZE tile)
{
    // Both sides of the tile must be above 0, as they are the steps of the loops.
    for (int y = to.top; y < to.bottom; y += tile.cy) {
        for (int x = to.left; x < to.right; x += tile.cx) {
            // The last column and row are cut, not squeezed. For a target 25 wide, tiles of 10 and
            // an image of 30, the third tile is 5 wide and takes 15 pixels of the image. Rounding
            // up keeps at least one pixel for a narrow rest.
            const int width = std::min(tile.cx, to.right - x), height = std::min(tile.cy, to.bottom - y);
            const RECT part{0, 0, ToInt(std::ceil(double(image.width) * width / tile.cx)),
                ToInt(std::ceil(double(image.height) * height / tile.cy))};
            if (!this->image({x, y, x + width, y + height}, image, part, 1))
                return false;
        }
    }
    return true;
}

void Device::lineTo(POINT to)
{
    // The start is copied before the current position moves on.
    const POINT line[] = {state.current, to};
    state.current = to;
    polyline(line);
}

void Device::textOut(POINT at, std::string_view text)
{
    while (!text.empty() && text.back() == '\0')
        text.remove_suffix(1);
    // If taking the flag out changes nothing, it was not set: the text goes to the given point and
    // the current position stays. Otherwise the point is ignored.
    const int align = state.textAlign & ~TA_UPDATECP;
    if (align == state.textAlign) {
        this->text(at, align, text);
        return;
    }
    const int width = state.font->extent(text).cx;
    this->text(state.current, align, text);
    // TA_CENTER includes the bit of TA_RIGHT, so both bits are compared. Centred text leaves the
    // position where it was.
    if ((align & TA_CENTER) == TA_CENTER)
        return;
    // Escapement counts tenths of a degree. At 900, a width of 40 moves the position 40 up, which
    // is towards smaller y.
    const double turn = state.font->request.escapement * std::numbers::pi / 1800;
    const int forward = align & TA_RIGHT ? -width : width;
    state.current.x += int(std::lround(forward * std::cos(turn)));
    state.current.y -= int(std::lround(forward * std::sin(turn)));
}

void Device::fillRect(const RECT& box, std::shared_ptr<const Brush> brush)
{
    const Borrowed borrowed(state, noPen(), std::move(brush), R2_COPYPEN);
    // Without a pen a rectangle is one unit smaller.
    rectangle({box.left, box.top, box.right + 1, box.bottom + 1});
}

void Device::invertRect(const RECT& box)
{
    // R2_NOT inverts what is there whatever the brush's colour, but the inside needs a brush that
    // paints.
    const Borrowed borrowed(state, noPen(), Stock<Brush>(StockObject::BlackBrush), R2_NOT);
    rectangle({box.left, box.top, box.right + 1, box.bottom + 1});
}

void Device::selectClip(const Region& region, std::shared_ptr<const Clip> within)
{
    const Scale scale = keepsUnits() ? Scale{} : state.mapping.scale();
    auto clip = std::make_shared<Clip>();
    clip->kind = region.kind;
    // A negative scale swaps the sides: at -1, top 10 and bottom 30 become -30 and -10. The braces
    // make minmax return values, not references to temporaries.
    std::tie(clip->left, clip->right) =
        std::minmax({scale.toX(region.box.left), scale.toX(region.box.right)});
    std::tie(clip->top, clip->bottom) =
        std::minmax({scale.toY(region.box.top), scale.toY(region.box.bottom)});
    clip->points.reserve(region.points.size());
    for (const POINT& point : region.points)
        clip->points.push_back({scale.toX(point.x), scale.toY(point.y)});
    clip->within = std::move(within);
    state.clip = std::move(clip);
}

void Device::save()
{
    // The oldest state gives way, so after 33 saves 32 restores succeed and the next returns
    // false, leaving the state as it is.
    if (m_saved.size() == kMostSaved)
        m_saved.erase(m_saved.begin());
    m_saved.push_back(state);
}

bool Device::restore()
{
    if (m_saved.empty())
        return false;
    state = std::move(m_saved.back());
    m_saved.pop_back();
    return true;
}

} // namespace dvp
