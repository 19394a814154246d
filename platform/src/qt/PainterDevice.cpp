/*
 * Turns a device's drawing calls into calls on a borrowed QPainter. setPainter saves the painter's
 * state and chooses a transformation in which a unit is a pixel where the painter's view allows
 * it; shapes are then scaled from logical units through state.mapping. Before anything is drawn,
 * prepare renews the clip if it has changed and picks the composition mode, while brushes and pens
 * are built afresh from the state. One saved painter state stays open for as long as the painter
 * is held, and applyClip and setPainter both count on it.
 */
#include "platform/src/qt/PainterDevice.h"

#include "platform/app.h"
#include "platform/src/CodePages.h"
#include "platform/src/qt/Images.h"
#include "platform/src/qt/QtTypeface.h"

#include <QGlyphRun>
#include <QPaintEngine>
#include <QPainterPath>

#include <algorithm>
#include <cmath>

namespace dvp {

namespace {

QColor toColor(COLORREF color)
{
    return QColor(GetRValue(color), GetGValue(color), GetBValue(color));
}

/// An 8 x 8 tile, one pixel of the screen for each bit.
QBrush tiled(const Brush::Rows& rows, QColor set, QColor clear, double pixel)
{
    // The highest bit of a row is its leftmost dot: 0x81 sets columns 0 and 7.
    QImage tile(8, 8, QImage::Format_ARGB32);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 8; ++x)
            tile.setPixelColor(x, y, rows[std::size_t(y)] >> (7 - x) & 1 ? set : clear);
    QBrush brush(tile);
    brush.setTransform(QTransform::fromScale(pixel, pixel));
    return brush;
}

double degrees(double radians)
{
    return radians * 360 / kWholeTurn;
}

} // namespace

PainterDevice::~PainterDevice()
{
    // Restores the painter, so one that is still set here must not have ended yet.
    setPainter(nullptr);
}

void PainterDevice::setPainter(QPainter* painter)
{
    // Closes the state that savePainter left open on the earlier painter, which therefore has to
    // stay active until this call.
    if (m_painter)
        m_painter->restore();
    m_painter = painter;
    m_clipIsCurrent = false;
    if (!m_painter)
        return;
    useWholePixels();
    savePainter();
}

/// On scaled screens a widget may begin within a pixel, and its units end there. What stands between pixels
/// would be smeared, and inverting it again from outside would hit others.
void PainterDevice::useWholePixels()
{
    const double density = m_painter->device()->devicePixelRatioF();
    const QTransform toDevice = m_painter->deviceTransform();
    m_world = m_painter->worldTransform();
    // Plain means neither turned nor scaled beyond the screen's density. Other views keep the
    // painter's own units and count as density 1.
    const bool isPlain =
        toDevice.type() <= QTransform::TxScale && toDevice.m11() == density && toDevice.m22() == density;
    state.mapping.density = isPlain ? density : 1;
    // Read from left to right, a pixel is moved to the rounded origin, taken back to the painter's
    // units and put through its world transformation. At density 1.25 with an origin at 10.2,
    // pixel 8 lands on 18 and not on 18.2.
    if (density != 1 && isPlain)
        m_world = QTransform::fromTranslate(ToPixel(toDevice.dx()), ToPixel(toDevice.dy())) *
                  toDevice.inverted() * m_world;
}

void PainterDevice::savePainter()
{
    m_painter->save();
    m_painter->setWorldTransform(m_world);
    // As photographs hatches would lose their colours.
    m_painter->setRenderHint(QPainter::LosslessImageRendering);
}

// Size and density come from the traits and not from the painter, so they can be asked for while
// none is set.
int PainterDevice::capability(DeviceCap cap) const
{
    switch (cap) {
    case DeviceCap::Technology:
        return m_traits.technology;
    case DeviceCap::HorzRes:
        return m_traits.width;
    case DeviceCap::VertRes:
        return m_traits.height;
    case DeviceCap::LogPixelsX:
    case DeviceCap::LogPixelsY:
        return m_traits.density;
    default:
        return Device::capability(cap);
    }
}

// Only notes the rectangle, copied since the caller's may go away; the next prepare applies it.
// Null takes the limit off.
void PainterDevice::setDeviceClip(const RECT* rect)
{
    m_hasDeviceClip = rect != nullptr;
    m_deviceClip = rect ? *rect : RECT{};
    m_clipIsCurrent = false;
}

// Has to succeed before each drawing step, since the state may have changed since the last one.
bool PainterDevice::prepare()
{
    if (!m_painter || !m_painter->isActive())
        return false;
    // Clips are compared by address. Holding a share of the applied one keeps its address from
    // being given to a new clip.
    if (!m_clipIsCurrent || m_clip != state.clip)
        applyClip();
    if (state.rop != R2_NOT) {
        m_painter->setCompositionMode(QPainter::CompositionMode_SourceOver);
        return true;
    }
    // Paper cannot be inverted.
    if (!m_painter->paintEngine()->hasFeature(QPaintEngine::BlendModes))
        return false;
    // Difference with white inverts: 200 becomes 55, and a second pass brings back 200. That is
    // why brush and pen turn white in this mode.
    m_painter->setCompositionMode(QPainter::CompositionMode_Difference);
    return true;
}

void PainterDevice::applyClip()
{
    // Back to the clip that the painter came with.
    m_painter->restore();
    // The restore has also dropped the world transformation and the hint, and setPainter needs a
    // saved state to return to.
    savePainter();
    m_clip = state.clip;
    m_clipIsCurrent = true;
    const auto rectangle = [&](const RECT& r) {
        m_painter->setClipRect(QRect(r.left, r.top, r.width(), r.height()), Qt::IntersectClip);
    };
    // The device clip is in units before density, while those of the state below are already in
    // pixels.
    if (m_hasDeviceClip)
        rectangle(ToPixels({state.mapping.density, state.mapping.density}, m_deviceClip));
    // Each clip lies within the next one of the chain, and intersecting them all leaves the part
    // they share. Rectangles go to whole pixels; ellipses and polygons keep their fractions.
    for (const Clip* clip = m_clip.get(); clip; clip = clip->within.get()) {
        if (clip->kind == Region::Kind::Rectangle) {
            rectangle({ToPixel(clip->left), ToPixel(clip->top), ToPixel(clip->right), ToPixel(clip->bottom)});
            continue;
        }
        QPainterPath shape;
        if (clip->kind == Region::Kind::Ellipse) {
            shape.addEllipse(QRectF(QPointF(clip->left, clip->top), QPointF(clip->right, clip->bottom)));
        } else {
            QPolygonF corners;
            for (const PointF& point : clip->points)
                corners << QPointF(point.x, point.y);
            shape.addPolygon(corners);
        }
        m_painter->setClipPath(shape, Qt::IntersectClip);
    }
}

QBrush PainterDevice::brush() const
{
    const Brush& brush = *state.brush;
    const double pixel = screenPixel();
    // A hollow brush stays hollow when inverting; all others invert their whole area, whatever
    // their colour or pattern.
    if (state.rop == R2_NOT)
        return brush.kind == Brush::Kind::Hollow ? QBrush(Qt::NoBrush) : QBrush(Qt::white);
    switch (brush.kind) {
    case Brush::Kind::Hollow:
        return Qt::NoBrush;
    case Brush::Kind::Solid:
        return toColor(brush.color);
    case Brush::Kind::Hatch:
        // Set bits are the lines of the hatch. The gaps show what lies below in transparent mode,
        // else the background colour.
        return tiled(HatchRows(brush.hatch), toColor(brush.color),
            state.backMode == TRANSPARENT ? QColor(Qt::transparent) : toColor(state.backColor), pixel);
    case Brush::Kind::Pattern:
        // The other way round than hatches: as in GDI, set bits take the background colour and
        // clear ones the text colour.
        return tiled(brush.rows, toColor(state.backColor), toColor(state.textColor), pixel);
    }
    return Qt::NoBrush;
}

QPen PainterDevice::pen() const
{
    const Pen& pen = *state.pen;
    if (pen.style == PS_NULL)
        return Qt::NoPen;
    // A single dot of a printer can hardly be seen.
    constexpr int kLinesPerInch = 150;
    const double wanted = pen.width * std::abs(state.mapping.scale().x), density = state.mapping.density;
    // Thin pens get the hairline of the density, and printers a minimum: 600 per inch gives 600 /
    // 150 = 4 pixels, while a screen's 96 gives 0 and changes nothing. Only the horizontal scale
    // counts for the width.
    const int width =
        std::max(wanted <= density ? HairlineOf(density) : ToPixel(wanted), m_traits.density / kLinesPerInch);
    QPen result(state.rop == R2_NOT ? QColor(Qt::white) : toColor(pen.color), width, Qt::SolidLine,
        Qt::RoundCap, Qt::RoundJoin);
    if (IsDashed(pen)) {
        QList<qreal> pattern;
        // Qt measures dashes in pen widths. A length of 6 with a screen pixel of 1 and a width of
        // 2 becomes 3, which is 6 pixels again.
        for (const int length : DashesOf(pen.style))
            pattern << length * screenPixel() / width;
        result.setDashPattern(pattern);
        // Round caps would reach into the gaps.
        result.setCapStyle(Qt::FlatCap);
    }
    return result;
}

void PainterDevice::fill(const QPainterPath& path)
{
    // Smoothed fills let the paper shine through between neighbours.
    m_painter->setRenderHint(QPainter::Antialiasing, false);
    m_painter->fillPath(path, brush());
}

// Expects that prepare has succeeded, and draws nothing for a null pen.
void PainterDevice::outline(const QPainterPath& path)
{
    const QPen pen = this->pen();
    if (pen.style() == Qt::NoPen)
        return;
    // Smoothed edges invert only in part, and drawing them a second time would not bring the old
    // pixels back.
    m_painter->setRenderHint(QPainter::Antialiasing, state.rop != R2_NOT);
    // Lines run through pixel centres, those of even width between pixels.
    const double middle = int(pen.width()) & 1 ? 0.5 : 0;
    // At position 10 a pen of width 3 covers 9 to 12, and one of width 2 covers 9 to 11, both with
    // sharp edges.
    const QPainterPath centred = path.translated(middle, middle);
    // The gaps of a dashed line are filled by a solid one in the background colour underneath.
    // Inverting leaves it out, as the dashes would flip those pixels back.
    if (IsDashed(*state.pen) && state.backMode == OPAQUE && state.rop != R2_NOT)
        m_painter->strokePath(
            centred, QPen(toColor(state.backColor), pen.width(), Qt::SolidLine, Qt::FlatCap));
    m_painter->strokePath(centred, pen);
}

void PainterDevice::draw(const QPainterPath& path)
{
    if (!prepare())
        return;
    // The fill is moved to pixel centres, where outlines of odd width run, and comes first so that
    // the outline covers its edge.
    fill(path.translated(0.5, 0.5));
    outline(path);
}

// Scales the points and rounds a coordinate when a neighbour shares it. For (3, 5) and (9, 5) at
// scale 1.5, x stays 4.5 and 13.5, while y is 7.5 for both and goes to the same whole pixel. First
// and last point count as neighbours, as in a closed shape.
template <class Point>
QPainterPath PainterDevice::path(std::span<const Point> points) const
{
    const Scale scale = state.mapping.scale();
    QPolygonF corners;
    corners.reserve(qsizetype(points.size()));
    // Upright and level lines fall on whole pixels.
    const auto isOnLine = [&](std::size_t i, auto coordinate) {
        const Point& before = points[i > 0 ? i - 1 : points.size() - 1];
        const Point& after = points[i + 1 < points.size() ? i + 1 : 0];
        return before.*coordinate == points[i].*coordinate || after.*coordinate == points[i].*coordinate;
    };
    for (std::size_t i = 0; i < points.size(); ++i) {
        const double x = scale.toX(points[i].x), y = scale.toY(points[i].y);
        corners << QPointF(isOnLine(i, &Point::x) ? ToPixel(x) : x, isOnLine(i, &Point::y) ? ToPixel(y) : y);
    }
    QPainterPath path;
    path.addPolygon(corners);
    return path;
}

void PainterDevice::polyline(std::span<const POINT> points)
{
    drawLine(points);
}

void PainterDevice::polyline(std::span<const PointF> points)
{
    drawLine(points);
}

template <class Point>
void PainterDevice::drawLine(std::span<const Point> points)
{
    if (points.size() < 2 || !prepare())
        return;
    // The stroker of pictures joins a whole line at once, which takes seconds for long ones.
    const bool isPicture = m_painter->paintEngine()->type() == QPaintEngine::Raster;
    // Dashes would start anew with each piece, and inverted pieces would flip their common ends
    // twice, so such lines stay whole.
    const std::size_t most = isPicture && !IsDashed(*state.pen) && state.rop != R2_NOT ? 8 : points.size();
    // Pieces share their end point: 20 points are drawn as 0 to 7, 7 to 14 and 14 to 19. At least
    // two points remain for the last piece.
    for (; points.size() > most; points = points.subspan(most - 1))
        outline(path(points.first(most)));
    outline(path(points));
}

void PainterDevice::polygon(std::span<const POINT> points)
{
    if (points.size() < 3)
        return;
    QPainterPath shape = path(points);
    shape.closeSubpath();
    shape.setFillRule(state.fillMode == WINDING ? Qt::WindingFill : Qt::OddEvenFill);
    draw(shape);
}

// The counts must not add up to more than the points given. All rings go into one path, so that
// the fill rule can make an inner ring a hole.
void PainterDevice::polyPolygon(std::span<const PointF> points, std::span<const int> counts)
{
    QPainterPath shape;
    for (const int count : counts) {
        shape.addPath(path(points.first(std::size_t(count))));
        shape.closeSubpath();
        points = points.subspan(std::size_t(count));
    }
    shape.setFillRule(state.fillMode == WINDING ? Qt::WindingFill : Qt::OddEvenFill);
    draw(shape);
}

void PainterDevice::rectangle(const RECT& box)
{
    // Without a pen the right and bottom edges fall away, as in GDI: a box from 0 to 10 is taken
    // as 0 to 9.
    const int less = state.pen->style == PS_NULL ? 1 : 0;
    const RECT r =
        SeenPixels(state.mapping.scale(), {box.left, box.top, box.right - less, box.bottom - less});
    if (r.left >= r.right || r.top >= r.bottom || !prepare())
        return;
    m_painter->setRenderHint(QPainter::Antialiasing, false);
    m_painter->fillRect(QRect(r.left, r.top, r.width(), r.height()), brush());
    QPainterPath frame;
    // The outline runs through pixel centres, so the far edge is one pixel less: for 0 to 10 it
    // lies at 9, and a thin line covers the last column.
    frame.addRect(r.left, r.top, r.width() - 1, r.height() - 1);
    outline(frame);
}

void PainterDevice::roundRect(const RECT& box, SIZE corner)
{
    const Scale scale = state.mapping.scale();
    const RECT r = SeenPixels(scale, box);
    if (r.left >= r.right || r.top >= r.bottom)
        return;
    QPainterPath path;
    // The corner gives the full width and height of its ellipse, and Qt wants radii: 8 at scale
    // 1.5 becomes 6.
    path.addRoundedRect(r.left, r.top, r.width() - 1, r.height() - 1, std::abs(corner.cx * scale.x) / 2,
        std::abs(corner.cy * scale.y) / 2);
    draw(path);
}

QRectF PainterDevice::around(const Oval& oval)
{
    return {oval.middle.x - oval.radiusX, oval.middle.y - oval.radiusY, 2 * oval.radiusX, 2 * oval.radiusY};
}

void PainterDevice::ellipse(const RECT& box)
{
    QPainterPath path;
    path.addEllipse(around(OvalIn(state.mapping.scale(), box)));
    draw(path);
}

void PainterDevice::arc(const RECT& box, POINT start, POINT end)
{
    if (!prepare())
        return;
    const auto [from, sweep] = SweepOf(box, start, end);
    const QRectF oval = around(OvalIn(state.mapping.scale(), box));
    QPainterPath path;
    // Without this move arcTo would first draw a line from the path's origin to the start of the
    // arc.
    path.arcMoveTo(oval, degrees(from));
    path.arcTo(oval, degrees(from), degrees(sweep));
    outline(path);
}

void PainterDevice::pie(const RECT& box, POINT start, POINT end)
{
    const auto [from, sweep] = SweepOf(box, start, end);
    // A full turn has no cut; as a pie it would show a line from the centre to the rim.
    if (sweep == kWholeTurn) {
        ellipse(box);
        return;
    }
    const QRectF oval = around(OvalIn(state.mapping.scale(), box));
    QPainterPath path;
    path.moveTo(oval.center());
    // Begins with a line from the centre to the start of the arc; closing the path adds the one
    // back.
    path.arcTo(oval, degrees(from), degrees(sweep));
    path.closeSubpath();
    draw(path);
}

void PainterDevice::pixel(POINT at, COLORREF color)
{
    if (!prepare())
        return;
    const Scale scale = state.mapping.scale();
    // A dot keeps about its size on the screen: a printer with 600 per inch has 6.25 pixels for
    // it, and 6 are filled.
    const int side = std::max(int(screenPixel()), 1);
    m_painter->fillRect(ToPixel(scale.toX(at.x)), ToPixel(scale.toY(at.y)), side, side, toColor(color));
}

// Lays the line out in the font's own units, with the baseline at 0, and leaves size, place and
// turning to the transformation. Background, letters and bars follow in this order, each over the
// one before.
void PainterDevice::text(POINT at, int align, std::string_view text)
{
    const Font& font = *state.font;
    const Typeface* face = font.typeface();
    if (!face || !font.request.height || text.empty() || !prepare())
        return;
    Typeface::Line line;
    face->layOut(Decode(text, font.request.charset), line);
    const TextPlace place(font, line.width, at, align, state.mapping.scale());
    const GlyphMatrix& m = place.matrix();
    const PointF start = place.toDevice(0, 0);

    m_painter->save();
    // Combined with the current transformation, not put in its place, so the painter's own view
    // still holds. The matrix goes in by columns, as Qt's points are rows.
    m_painter->setTransform(QTransform(m.xx, m.yx, m.xy, m.yy, start.x, start.y), true);
    m_painter->setRenderHint(QPainter::Antialiasing, true);
    const auto strip = [&](double top, double height, COLORREF color) {
        m_painter->fillRect(QRectF(0, top, line.width, height), toColor(color));
    };
    if (state.backMode == OPAQUE)
        strip(-face->ascent(), face->cell(), state.backColor);
    m_painter->setPen(toColor(state.textColor));
    for (std::size_t i = 0; i < line.glyphs.size();) {
        // Letters of one source go together.
        const int source = line.glyphs[i].glyph->source;
        QList<quint32> indexes;
        QList<QPointF> positions;
        // Takes at least the glyph that named the source, so the outer loop moves on without a
        // step of its own.
        for (; i < line.glyphs.size() && line.glyphs[i].glyph->source == source; ++i) {
            indexes << line.glyphs[i].glyph->index;
            positions << QPointF(line.glyphs[i].x, line.glyphs[i].y);
        }
        const QtTypeface::Source from = static_cast<const QtTypeface*>(face)->source(source);
        if (!HasFonts()) {
            // Qt would blacken the boxes in their place on pages, and leave them out elsewhere.
            QPen frame(toColor(state.textColor), screenPixel());
            // Keeps the frame's width out of the text's scaling.
            frame.setCosmetic(true);
            for (qsizetype k = 0; k < indexes.size(); ++k)
                m_painter->strokePath(from.font.pathForGlyph(indexes[k]).translated(positions[k]), frame);
            continue;
        }
        QGlyphRun run;
        run.setRawFont(from.font);
        run.setGlyphIndexes(indexes);
        run.setPositions(positions);
        m_painter->drawGlyphRun(QPointF(0, 0), run);
        // On pages Qt does this itself.
        const bool isPage = m_painter->paintEngine()->type() == QPaintEngine::Pdf;
        // Thickens letters by filling their shapes again, moved to the left by the thickening.
        for (qsizetype k = 0; k < indexes.size() && from.thickening > 0 && !isPage; ++k)
            m_painter->fillPath(
                from.font.pathForGlyph(indexes[k]).translated(positions[k] - QPointF(from.thickening, 0)),
                toColor(state.textColor));
    }
    if (font.request.underline)
        strip(face->underlineTop(), face->barHeight(), state.textColor);
    if (font.request.strikeOut)
        strip(face->strikeOutTop(), face->barHeight(), state.textColor);
    m_painter->restore();
}

bool PainterDevice::image(const RECT& to, const Pixels& image, const RECT& from, double opacity)
{
    if (!prepare())
        return false;
    const RECT target = ToPixels(state.mapping.scale(), to);
    // Keeps opacity and smoothing from reaching later calls.
    m_painter->save();
    m_painter->setOpacity(opacity);
    m_painter->setRenderHint(QPainter::SmoothPixmapTransform, true);
    m_painter->drawImage(QRect(target.left, target.top, target.width(), target.height()), ToImage(image),
        QRect(from.left, from.top, from.width(), from.height()));
    m_painter->restore();
    return true;
}

// Neither side of the picture may be 0, since the tile's size is divided by both.
bool PainterDevice::tiles(const RECT& to, const Pixels& image, SIZE tile)
{
    if (!prepare())
        return false;
    const Scale scale = state.mapping.scale();
    const RECT target = ToPixels(scale, to);
    // A brush holds the picture once.
    QBrush brush(ToImage(image).copy());
    // Scales a pixel of the picture to its share of the tile: 16 units at scale 2 for 64 pixels
    // give 0.5. The first tile then begins at the target's corner.
    brush.setTransform(
        QTransform::fromScale(tile.cx * scale.x / image.width, tile.cy * scale.y / image.height) *
        QTransform::fromTranslate(target.left, target.top));
    m_painter->fillRect(QRect(target.left, target.top, target.width(), target.height()), brush);
    return true;
}

} // namespace dvp
