#pragma once

#include "platform/src/Shapes.h"

#include <QPainter>

#include <memory>

namespace dvp {

/// Draws with a QPainter: what hosts hand in, and the pages of printers. Shapes stay shapes and texts stay
/// texts.
class PainterDevice : public Device {
public:
    struct Traits {
        int technology = TECHNOLOGY_DISPLAY;
        int width = 0, height = 0; ///< in pixels
        int density = 96;          ///< pixels per inch
    };
    explicit PainterDevice(const Traits& traits) : m_traits(traits) {}
    ~PainterDevice() override;

    /// Draws with this painter, which is active until the next call; null draws nothing. The painter's own
    /// clip and transformation hold for all that is drawn, and are as before when this device is done with
    /// it.
    void setPainter(QPainter* painter);
    QPainter* painter() const { return m_painter; }

    bool isReady() const override { return m_painter != nullptr; }
    int capability(DeviceCap cap) const override;
    void setDeviceClip(const RECT* rect) override;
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
    bool tiles(const RECT& to, const Pixels& image, SIZE tile) override;

private:
    /// Brings clip and drawing mode up to date; false when nothing can be drawn.
    bool prepare();
    void useWholePixels();
    void savePainter();
    /// Pixels of the device in one of a screen with 96 per inch.
    double screenPixel() const { return m_traits.density / 96.0 * state.mapping.density; }
    void applyClip();
    QBrush brush() const;
    QPen pen() const;
    void fill(const QPainterPath& path);
    void outline(const QPainterPath& path);
    void draw(const QPainterPath& path);
    template <class Point>
    QPainterPath path(std::span<const Point> points) const;
    template <class Point>
    void drawLine(std::span<const Point> points);
    static QRectF around(const Oval& oval);

    Traits m_traits;
    QPainter* m_painter = nullptr;
    QTransform m_world; ///< from pixels to the painter's units
    std::shared_ptr<const Clip> m_clip;
    RECT m_deviceClip;
    bool m_hasDeviceClip = false;
    bool m_clipIsCurrent = false;
};

} // namespace dvp
