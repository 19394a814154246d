/*
 * Lends out a surface that lies over a host's widget and, when its last share goes, blends what
 * was drawn into the window's backing store and flushes it to the screen. The release takes the
 * dirty rectangle, shows it, then wipes that part so that the surface is empty for the next
 * context. Old pixels are copied before painting begins on the store, because blending needs them.
 * One surface is kept between calls, and a context opened while it is in use gets its own.
 */
#include "platform/src/qt/HostDrawing.h"

#include "platform/src/Shapes.h"
#include "platform/src/qt/WindowObject.h"

#include <QBackingStore>
#include <QGuiApplication>
#include <QImage>
#include <QRegion>
#include <QScreen>
#include <QWidget>
#include <QWindow>

#include <algorithm>
#include <utility>

namespace dvp {

namespace {

// Both colours are premultiplied, so the upper one is added as it is. With alpha 128 and a channel
// of 64 over 200, left is 127, the lower part gives (25400 + 127) / 255 = 100, and the sum is 164.
std::uint32_t blended(std::uint32_t over, std::uint32_t under)
{
    const std::uint32_t left = 255 - (over >> 24);
    const auto channel = [=](int shift) {
        const std::uint32_t part = (under >> shift & 255) * left;
        return std::min((over >> shift & 255) + (part + 127) / 255, 255u) << shift;
    };
    return channel(24) | channel(16) | channel(8) | channel(0);
}

/// The picture of the whole top-level window, when it can be reached.
QImage* screenImage(QBackingStore& store)
{
    QPaintDevice* device = store.paintDevice();
    auto* image = device && device->devType() == QInternal::Image ? static_cast<QImage*>(device) : nullptr;
    // Rows are read and written as 32-bit words, so pictures of another depth are refused.
    return image && image->depth() == 32 ? image : nullptr;
}

/// On X11 Qt scrolls widgets on the server alone, and its own picture keeps showing them where they were.
/// This is what the screen shows of the window, when the widget has moved since it was drawn on last.
QImage imageAfterScrolling(HWND window, QWidget& widget, QPoint origin, const QImage& known)
{
    WindowObject* object = Look<WindowObject>(window);
    // The exchange notes the new position on all platforms, so the next call compares with this
    // one.
    if (!object || std::exchange(object->drawnAt, origin) == origin ||
        QGuiApplication::platformName() != QLatin1String("xcb"))
        return {};
    const QImage shown = widget.screen()->grabWindow(widget.window()->winId()).toImage();
    // A grab of another size would not match the store pixel by pixel; the null image makes the
    // caller go on with the store's own picture.
    return shown.size() == known.size() ? shown.convertToFormat(known.format()) : QImage();
}

/// Puts the drawing over what the window showed before.
void put(Surface& drawing, const QRect& part, QPoint origin, const QImage& before, QImage& now, QPoint copied)
{
    const auto toDevice = [density = now.devicePixelRatio()](int at) { return ToPixel(at * density); };
    const QPoint corner = part.topLeft() + origin;
    // Column 0 and row 0 of the drawing lie at the widget's origin. At density 1.5 with the origin
    // at 10 and a part beginning at 4, left is 15, x starts at 21 and the first column read is 6.
    const int left = toDevice(origin.x()), top = toDevice(origin.y());
    const int right = std::min({toDevice(corner.x() + part.width()), now.width(), left + drawing.width()});
    const int bottom = std::min({toDevice(corner.y() + part.height()), now.height(), top + drawing.height()});
    for (int y = toDevice(corner.y()); y < bottom; ++y) {
        const int row = y - top;
        const auto* under = reinterpret_cast<const std::uint32_t*>(before.constScanLine(y - copied.y()));
        auto* pixels = reinterpret_cast<std::uint32_t*>(now.scanLine(y));
        for (int x = toDevice(corner.x()); x < right; ++x) {
            const int column = x - left;
            const std::uint32_t pixel = blended(drawing.row(row)[column], under[x - copied.x()]);
            // Inversion comes after blending and flips red, green and blue, while alpha stays.
            pixels[x] = drawing.inversionRow(row)[column] ? pixel ^ 0xFFFFFF : pixel;
        }
    }
}

void restore(const QImage& before, QPoint copied, QImage& now, const QRegion& area)
{
    const double density = now.devicePixelRatio();
    for (const QRect& part : area) {
        const int left = ToPixel(part.left() * density), top = ToPixel(part.top() * density);
        // QRect::right() is the last column inside, hence the 1. At density 1.5, columns 2 to 5
        // become pixels 3 up to 9, and a neighbour beginning at 6 continues there without a gap.
        const int right = std::min(ToPixel((part.right() + 1) * density), now.width());
        const int bottom = std::min(ToPixel((part.bottom() + 1) * density), now.height());
        for (int y = top; y < bottom && left < right; ++y)
            std::copy_n(reinterpret_cast<const std::uint32_t*>(before.constScanLine(y - copied.y())) + left -
                            copied.x(),
                right - left, reinterpret_cast<std::uint32_t*>(now.scanLine(y)) + left);
    }
}

// Does nothing when the widget has no reachable 32-bit picture or no visible part in the drawn
// area; such a drawing is lost.
void show(HWND window, QWidget& widget, Surface& drawing, const QRect& drawn)
{
    QBackingStore* store = widget.backingStore();
    const QRegion visible = widget.visibleRegion() & drawn;
    QImage* screen = store ? screenImage(*store) : nullptr;
    if (!screen || visible.isEmpty())
        return;
    const QPoint origin = widget.mapTo(widget.window(), QPoint());
    const double density = screen->devicePixelRatio();
    // Within the host's paint event Qt has begun already, and brings everything to the screen afterwards.
    const bool painting = widget.testAttribute(Qt::WA_WState_InPaintEvent);
    const QImage scrolled = painting ? QImage() : imageAfterScrolling(window, widget, origin, *screen);
    // After scrolling, the store is out of date for the whole widget, so all of its visible region
    // is renewed and not just the drawn part.
    const QRegion renewed = scrolled.isNull() ? visible : widget.visibleRegion();
    const QRect box = renewed.boundingRect().translated(origin);
    const QRect copied =
        QRectF(box.x() * density, box.y() * density, box.width() * density, box.height() * density)
            .toAlignedRect() &
        screen->rect();
    // Must come before beginPaint, which may clear the region or change the image. The copy begins
    // at copied.topLeft(), so that corner is subtracted wherever it is read.
    const QImage before = (scrolled.isNull() ? *screen : scrolled).copy(copied);
    if (before.isNull())
        return; // no memory

    if (!painting)
        store->beginPaint(renewed.translated(origin));
    // The store may hand out another image once painting has begun, so the earlier pointer is not
    // used again.
    screen = screenImage(*store);
    if (screen && !scrolled.isNull())
        restore(before, copied.topLeft(), *screen, renewed.translated(origin));
    if (screen)
        for (const QRect& part : visible)
            put(drawing, part, origin, before, *screen, copied.topLeft());
    if (painting)
        return;
    store->endPaint();
    // Flushing needs a real window: the widget's own, or that of its nearest native parent. The
    // region is given relative to that window, and its offset within the top-level one goes along.
    QWidget* native = widget.internalWinId() ? &widget : widget.nativeParentWidget();
    if (native && native->windowHandle())
        store->flush(renewed.translated(widget.mapTo(native, QPoint())), native->windowHandle(),
            native->mapTo(widget.window(), QPoint()));
}

/// The host's pixels that hold those of the drawing.
QRect hostBox(const RECT& drawn, double density)
{
    // Rounds outwards so that no drawn pixel is cut off: at density 1.5, pixels 4 to 10 are units
    // 2.67 to 6.67 and become 2 to 7.
    return QRectF(
        drawn.left / density, drawn.top / density, drawn.width() / density, drawn.height() / density)
        .toAlignedRect();
}

// Clears colours and inversion marks together; a mark left behind would invert the host's pixels
// the next time.
void wipe(Surface& drawing, const RECT& part)
{
    for (int y = part.top; y < part.bottom; ++y) {
        std::fill(drawing.row(y) + part.left, drawing.row(y) + part.right, 0u);
        std::fill(drawing.inversionRow(y) + part.left, drawing.inversionRow(y) + part.right, std::uint8_t(0));
    }
}

} // namespace

std::shared_ptr<Surface> OpenHostDrawing(HWND window)
{
    // The window must have a widget here. The release looks it up again, as it may be gone by
    // then.
    QWidget& widget = *WidgetOf(window);
    // One is kept: a dragged box opens a context for each move of the mouse.
    static auto& inUse = *new std::weak_ptr<Surface>;
    // Neither static is ever deleted, so a context released late during exit still finds them.
    static auto& kept = *new std::shared_ptr<Surface>;
    auto drawing = inUse.expired() && kept ? kept : std::make_shared<Surface>(0, 0, Surface::Kind::Overlay);
    if (drawing->hostSize() != SIZE{widget.width(), widget.height()} ||
        drawing->density() != widget.devicePixelRatioF())
        drawing->resize(widget.width(), widget.height(), widget.devicePixelRatioF());
    kept = drawing;

    // Runs in place of a delete when the last share goes. The captured pointer keeps the surface
    // alive even if another has become the kept one, and the wipe takes place even when the widget
    // is gone.
    const auto release = [drawing, window](Surface*) {
        QWidget* target = WidgetOf(window);
        const RECT drawn = drawing->takeDirty();
        if (target && drawn != RECT{})
            show(window, *target, *drawing, hostBox(drawn, drawing->density()) & target->rect());
        wipe(*drawing, drawn);
    };
    std::shared_ptr<Surface> opened(drawing.get(), release);
    inUse = opened;
    return opened;
}

} // namespace dvp
