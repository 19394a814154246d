#pragma once

#include "platform/src/Coverage.h"
#include "platform/src/Device.h"
#include "platform/src/Fonts.h"
#include "platform/src/Shapes.h"

#include <algorithm>
#include <array>
#include <memory>
#include <optional>
#include <tuple>
#include <vector>

namespace dvp {

class GlyphMasks;
struct GlyphMask;

/// Draws into pixels. Level and upright edges fall on whole pixels and fills are exact, so that grids stay
/// crisp and touching areas close; slanted lines, curves and letters are smooth.
class Raster final : public Device {
public:
    /// Of the screen's density; without a bitmap of its own it has one pixel.
    explicit Raster(std::shared_ptr<Surface> surface);

    const std::shared_ptr<Surface>& surface() const { return m_surface; }
    /// Draws on the bitmap from now on; answers the one before, 0 for a window's surface.
    HBITMAP select(const std::shared_ptr<Bitmap>& bitmap);
    void setDeviceClip(const RECT* rect) override;
    void setThinnestLine(double pixels) { m_thinnest = std::clamp(pixels, 1.0, 100.0); }

    void polyline(std::span<const POINT> points) override;
    void polyline(std::span<const PointF> points) override;
    void polygon(std::span<const POINT> points) override;
    void polyPolygon(std::span<const PointF> points, std::span<const int> counts) override;
    void rectangle(const RECT& box) override;
    void roundRect(const RECT& box, SIZE corner) override;
    void ellipse(const RECT& box) override;
    void arc(const RECT& box, POINT start, POINT end) override;
    void pie(const RECT& box, POINT start, POINT end) override;
    void pixel(POINT at, COLORREF color) override;
    void text(POINT at, int align, std::string_view text) override;
    bool image(const RECT& to, const Pixels& image, const RECT& from, double opacity) override;
    void repeat(std::span<const POINT> places, const DrawAt& draw) override;
    bool copiesShapes() const override { return true; }
    void pile(std::size_t count, const DrawNumber& draw) override;
    bool pilesLines(double length) const override;

private:
    /// What covers the pixels of a shape.
    struct Ink {
        std::uint32_t color = 0;
        const Brush::Rows* pattern = nullptr; ///< 8 x 8: set bits take `color`
        std::uint32_t ground = 0;             ///< clear bits, unless they stay open
        bool open = false;
    };
    Ink brushInk() const;
    bool inverts() const { return state.rop == R2_NOT; }
    bool hasPen() const { return state.pen->style != PS_NULL; }
    bool hasBrush() const { return state.brush->kind != Brush::Kind::Hollow; }
    int penWidth() const;
    /// Pixels of the surface in one of the host's
    double density() const { return state.mapping.density; }
    /// The same in the thinnest line; dashes and hatches are measured in it.
    double thinnest() const { return density() * m_thinnest; }
    int hairline() const;
    /// A thin outline in the colour of the area, of which it is a part.
    bool isOutlineFilled() const;
    /// From the corner of one of the host's pixels to where lines through it run.
    double middle() const;

    /// Brings the clip and the mask up to date; false when nothing can be drawn.
    bool prepare();
    void buildClip();
    void cutBy(const Clip& clip);
    /// Neither an overlay nor behind a clip that is no box.
    bool hasPlainPixels() const { return m_clipMask.empty() && !m_surface->inversionRow(0); }

    /// How a line ends: open ones lack their last pixel, closed ones join, curves are never level or upright.
    enum class Path { Open, Closed, Curve };
    template <class Point>
    void toDevice(std::span<const Point> points, bool closed);
    std::span<const PointF> inFineParts(std::span<const PointF> points);
    template <class Point>
    void drawLine(std::span<const Point> points);
    bool drawMark(const Oval& oval);
    bool hasPlainInks() const;
    std::shared_ptr<Surface> tileOf(
        int reach, POINT at, const DrawAt& draw, COLORREF pen, COLORREF brush) const;
    std::optional<Stamp> stampOf(int reach, POINT at, const DrawAt& draw) const;
    bool putCopies(int reach, std::span<const POINT> places, const DrawAt& draw);

    void drawShape(std::span<const PointF> points, Path path);
    void fillShape(std::span<const PointF> points, std::span<const int> counts);
    void fillShape(std::span<const PointF> points)
    {
        const int count = int(points.size());
        fillShape(points, {&count, 1});
    }
    void drawOutline(std::span<const PointF> points, Path path);
    RECT straightBox(std::span<const PointF> points, std::size_t i, int width, Path path) const;
    bool strokeStraight(std::span<const PointF> points, int width, Path path, std::uint32_t color);
    void strokeSolid(std::span<const PointF> points, int width, Path path);
    void strokeDashed(std::span<const PointF> points);
    void strokeSteps(std::span<const PointF> points);
    void drawLetters(GlyphMasks& masks, const TextPlace& place, std::uint32_t color);
    void drawLargeLetters(const TextPlace& place, std::uint32_t color);
    void fillStrip(const TextPlace& place, double top, double height, std::uint32_t color);
    void putGlyph(const GlyphMask& mask, int left, int top, std::uint32_t color);

    void fillBox(int left, int top, int right, int bottom, const Ink& ink);
    void fillSpan(int y, int left, int right, const Ink& ink);
    void blendRow(int y, int left, std::span<const std::uint8_t> coverage, std::uint32_t color);
    void putMask(std::uint32_t color);
    void flipMask();
    void touch(int left, int top, int right, int bottom);

    std::shared_ptr<Surface> m_surface;
    HBITMAP m_bitmap = 0;
    double m_thinnest = 1; ///< line, in the host's pixels
    RECT m_deviceClip;
    bool m_hasDeviceClip = false;

    // What the clip comes to, and for which state that was reckoned.
    std::shared_ptr<const Clip> m_clip;
    RECT m_limits;
    SIZE m_clippedSize;
    bool m_clipIsCurrent = false;
    std::vector<std::uint8_t>
        m_clipMask; ///< a byte for each pixel within the limits; empty when all are free

    Coverage m_coverage;
    PolygonFill m_polygon;
    std::vector<PointF> m_fine;
    std::tuple<std::vector<POINT>, std::vector<PointF>> m_visible; ///< points of long lines
    std::vector<PointF> m_points;
    std::vector<PointF> m_outline;
    Typeface::Line m_line;
};

} // namespace dvp
