#pragma once

#include "platform/gdi.h"
#include "platform/src/HandleTable.h"
#include "platform/src/Surface.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

/// What a context can have selected. All but a bitmap's pixels stay as they were made.
namespace dvp {

class Typeface;

struct Pen : Handled<Pen, HandleKind::Pen> {
    Pen(int style, int width, COLORREF color) : style(style), width(width), color(color) {}
    int style;
    int width;
    COLORREF color;
};

struct Brush : Handled<Brush, HandleKind::Brush> {
    enum class Kind { Solid, Hollow, Hatch, Pattern };
    /// Eight rows from the top, leftmost pixel in the highest bit.
    using Rows = std::array<std::uint8_t, 8>;

    static std::shared_ptr<Brush> solid(COLORREF color)
    {
        return std::make_shared<Brush>(color < 0 ? Kind::Hollow : Kind::Solid, color, 0, Rows{});
    }
    Brush(Kind kind, COLORREF color, int hatch, const Rows& rows)
        : kind(kind), color(color), hatch(hatch), rows(rows)
    {}
    Kind kind;
    COLORREF color;
    int hatch;
    Rows rows;
};

struct Font : Handled<Font, HandleKind::Font> {
    explicit Font(FontRequest request) : request(std::move(request)) {}
    FontRequest request;
    /// Chosen when the font is first measured or drawn with: most fonts of an image are made many times over.
    /// Null when the host's application has no graphics.
    const Typeface* typeface() const;
    /// Units a pixel of the master glyphs, along the text and across; 0 for a font of no height.
    double stretch() const;
    double rise() const;
    /// Along the text whatever its direction, and the height of the cell.
    SIZE extent(std::string_view text) const;

private:
    mutable const Typeface* m_typeface = nullptr;
};

struct Bitmap : Handled<Bitmap, HandleKind::Bitmap> {
    explicit Bitmap(std::shared_ptr<Surface> surface) : surface(std::move(surface)) {}
    std::shared_ptr<Surface> surface;
};

struct Region : Handled<Region, HandleKind::Region> {
    enum class Kind { Rectangle, Ellipse, Polygon };
    Region(Kind kind, const RECT& box, std::vector<POINT> points = {})
        : kind(kind), box(box), points(std::move(points))
    {}
    Kind kind;
    RECT box; ///< corners in order
    std::vector<POINT> points;
    bool contains(POINT point) const;
};

/// The objects that every context starts with; they outlive being deleted.
template <class T>
std::shared_ptr<const T> Stock(StockObject object)
{
    return Find<T>(GetStockObject(object));
}

} // namespace dvp
