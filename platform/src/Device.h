#pragma once

#include "platform/gdi.h"
#include "platform/src/Objects.h"

#include <functional>
#include <memory>
#include <span>
#include <string_view>

namespace dvp {

enum class MetaFunction : std::uint16_t;

/// From a context's units to device pixels, each axis for itself.
struct Scale {
    double x = 1, y = 1;   ///< pixels a unit
    double dx = 0, dy = 0; ///< where unit 0 lies
    double toX(double unit) const { return unit * x + dx; }
    double toY(double unit) const { return unit * y + dy; }
    friend bool operator==(const Scale&, const Scale&) = default;
};

struct Mapping {
    int mode = MM_TEXT;
    POINT windowOrg;
    SIZE windowExt{1, 1};
    POINT viewportOrg;
    SIZE viewportExt{1, 1};
    double density = 1; ///< pixels of the device in one of the viewport
    friend bool operator==(const Mapping&, const Mapping&) = default;
    Scale scale() const;
};

/// A clip region in device units, with those it lies in. Never changes once made, so states share it.
struct Clip {
    Region::Kind kind = Region::Kind::Rectangle;
    double left = 0, top = 0, right = 0, bottom = 0;
    std::vector<PointF> points;
    std::shared_ptr<const Clip> within;
};

/// Everything that SaveDC keeps.
struct DrawState {
    Mapping mapping;
    std::shared_ptr<const Pen> pen;
    std::shared_ptr<const Brush> brush;
    std::shared_ptr<const Font> font;
    int backMode = OPAQUE;
    COLORREF backColor = RGB(255, 255, 255);
    COLORREF textColor = RGB(0, 0, 0);
    int textAlign = TA_LEFT | TA_TOP;
    int rop = R2_COPYPEN;
    int fillMode = ALTERNATE;
    POINT current;
    std::shared_ptr<const Clip> clip;

    DrawState();
};

/// A context: its state, and what draws with it. Recordings, pictures in memory and printers each are one;
/// who draws does not know which. All coordinates are in the context's own units.
class Device : public Handled<Device, HandleKind::Context> {
public:
    DrawState state;

    /// Unless a device knows better, it draws for the screen.
    virtual int capability(DeviceCap cap) const;

    // Shapes, with the pen and brush in force. Corners are in order, right and bottom excluded.
    virtual void polyline(std::span<const POINT> points) = 0;
    virtual void polyline(std::span<const PointF> points) = 0;
    virtual void polygon(std::span<const POINT> points) = 0;
    virtual void polyPolygon(std::span<const PointF> points, std::span<const int> counts) = 0;
    virtual void rectangle(const RECT& box) = 0;
    virtual void roundRect(const RECT& box, SIZE corner) = 0;
    virtual void ellipse(const RECT& box) = 0;
    virtual void arc(const RECT& box, POINT start, POINT end) = 0;
    virtual void pie(const RECT& box, POINT start, POINT end) = 0;
    virtual void pixel(POINT at, COLORREF color) = 0;
    /// Aligned about a point; the current position has been taken care of.
    virtual void text(POINT at, int align, std::string_view text) = 0;
    /// False where pictures cannot be put.
    virtual bool image(const RECT& to, const Pixels& image, const RECT& from, double opacity);

    /// The same picture side by side, each as large as the tile.
    virtual bool tiles(const RECT& to, const Pixels& image, SIZE tile);

    /// The window can be set by a picture; the viewport belongs to where it is shown.
    virtual void setWindowOrg(POINT origin) { state.mapping.windowOrg = origin; }
    virtual void setWindowExt(SIZE extent) { state.mapping.windowExt = extent; }

    /// Takes over a line or areas of a recording as they are, with the fractions of their corners. False
    /// where they have to be drawn.
    virtual bool copy(MetaFunction, std::span<const char16_t>, std::span<const std::uint8_t>)
    {
        return false;
    }

    /// The same shapes at each place. `draw` draws them at one, on the device that it gets, with the pen and
    /// brush in force here.
    using DrawAt = std::function<void(Device& target, POINT at)>;
    virtual void repeat(std::span<const POINT> places, const DrawAt& draw);
    /// Whether that takes less time than drawing each.
    virtual bool copiesShapes() const { return false; }

    /// Lines that lie on one another, from the lowest to the uppermost. `draw` draws the one with that
    /// number.
    using DrawNumber = std::function<void(std::size_t number)>;
    virtual void pile(std::size_t count, const DrawNumber& draw);
    /// Whether that takes less time for lines of this length altogether, in the context's units.
    virtual bool pilesLines(double) const { return false; }

    virtual void lineTo(POINT to);
    /// Text about the point, or on from where the last one ended.
    void textOut(POINT at, std::string_view text);
    void fillRect(const RECT& box, std::shared_ptr<const Brush> brush);
    void invertRect(const RECT& box);

    /// Replaces the clip by the region, within what `within` leaves free.
    void selectClip(const Region& region, std::shared_ptr<const Clip> within);

    /// Device pixels that may be drawn on, or null for all.
    virtual void setDeviceClip(const RECT*) {}

    virtual void save();
    virtual bool restore();
    /// False while what is drawn goes nowhere: a printer without a page.
    virtual bool isReady() const { return true; }
    /// Asked now and then while a picture plays; false ends it.
    virtual bool goOn() { return true; }
    /// True for a recording, whose units stay the caller's.
    virtual bool keepsUnits() const { return false; }

private:
    std::vector<DrawState> m_saved;
};

/// Corners in any order, put in order.
RECT Ordered(int left, int top, int right, int bottom);

} // namespace dvp
