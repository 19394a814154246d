#include "platform/src/qt/SharpView.h"

#include "platform/print.h"
#include "platform/src/qt/Images.h"
#include "platform/src/qt/SurfaceWidget.h"
#include "platform/src/qt/WindowObject.h"

#include <QGraphicsProxyWidget>
#include <QPaintEngine>
#include <QPainter>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <new>

namespace dvp {

namespace {

/// Pixels that the painter has for one of the host's, along the side that has more of them.
double densityOf(const QPainter& painter)
{
    const QTransform shown = painter.deviceTransform();
    const double scale = std::max(std::hypot(shown.m11(), shown.m12()), std::hypot(shown.m21(), shown.m22()));
    switch (painter.paintEngine()->type()) {
    case QPaintEngine::Pdf:
    case QPaintEngine::Picture:
    case QPaintEngine::SVG: {
        // Their units say nothing of how finely they are printed.
        constexpr double kDotsPerInch = 600;
        return scale * kDotsPerInch / std::max(painter.device()->logicalDpiX(), 1);
    }
    default:
        return scale;
    }
}

/// Posters get as many as there is sensibly room for.
double densityWithin(double wanted, QSize size)
{
    constexpr double kMostPixels = 16 << 20, kLongestSide = 32767;
    return std::min({wanted, std::sqrt(kMostPixels / size.width() / size.height()),
        kLongestSide / std::max(size.width(), size.height())});
}

/// Answers which picture the window has drawn, or would draw on no context; 0 when it cannot.
LRESULT draw(HWND window, HDC dc)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found && found->object ? SendMessage(window, WM_PRINTCLIENT, static_cast<WPARAM>(dc), 0) : 0;
}

bool fits(const std::shared_ptr<Surface>& drawn, const SurfaceWidget& window, double density)
{
    const QSize size = window.clientSize();
    return drawn && drawn->density() == density && drawn->hostSize() == SIZE{size.width(), size.height()};
}

/// Large pictures take longer to find room for than to draw: an old one may lend its own.
std::shared_ptr<Surface> drawnAnew(
    const SurfaceWidget& window, double density, std::shared_ptr<Surface> drawn)
{
    const QSize size = window.clientSize();
    try {
        if (!fits(drawn, window, density))
            drawn = std::make_shared<Surface>(size.width(), size.height(), Surface::Kind::Picture, density);
        const HDC dc = CreateSurfaceDC(drawn);
        draw(window.handle(), dc);
        DeleteDC(dc);
        return drawn;
    } catch (const std::bad_alloc&) {
        return nullptr;
    }
}

/// The pixels of the window that its picture does not explain: lines that follow the mouse, the frame of the
/// focus, what the host has drawn. Null when there are none.
QImage drawnOver(const Surface& window, const Surface& picture)
{
    QImage over;
    for (int y = 0; y < window.height(); ++y) {
        const std::uint32_t *seen = window.row(y), *below = picture.row(y);
        if (std::memcmp(seen, below, std::size_t(window.width()) * sizeof *seen) == 0)
            continue;
        if (over.isNull()) {
            over = QImage(window.width(), window.height(), QImage::Format_ARGB32_Premultiplied);
            if (over.isNull())
                return over; // no memory
            over.fill(Qt::transparent);
        }
        auto* to = reinterpret_cast<std::uint32_t*>(over.scanLine(y));
        for (int x = 0; x < window.width(); ++x)
            if (seen[x] != below[x])
                to[x] = seen[x] | 0xFF000000;
    }
    return over;
}

} // namespace

SharpView::SharpView()
{
    m_unused.setSingleShot(true);
    m_unused.setInterval(2000);
    m_unused.callOnTimeout([this] { forget(); });
}

void SharpView::renew(std::int64_t picture)
{
    m_isCurrent = false;
    m_painted = picture;
}

bool SharpView::show(QPainter& painter, SurfaceWidget& window)
{
    const Surface& own = *window.surface();
    const double density = densityWithin(std::max(densityOf(painter), own.density()), window.clientSize());
    const bool isEnlarged = density > own.density();
    if (!isEnlarged && window.isVisible())
        return false;
    // A window on its screen will be painted soon, a hidden one only when it is shown.
    const LRESULT picture = draw(window.handle(), 0);
    if (!picture || (!isEnlarged && picture == m_painted))
        return false;
    if (!m_isCurrent || !fits(m_sharp, window, density)) {
        m_sharp = drawnAnew(window, density, std::move(m_sharp));
        // What lies over an older picture does not belong to this one.
        m_plain = picture == m_painted ? drawnAnew(window, own.density(), std::move(m_plain)) : nullptr;
        m_isCurrent = true;
    }
    if (!m_sharp)
        return false;
    PutPixels(painter, *m_sharp);
    if (m_plain && m_plain->width() == own.width() && m_plain->height() == own.height())
        if (const QImage over = drawnOver(own, *m_plain); !over.isNull()) {
            painter.setRenderHint(QPainter::SmoothPixmapTransform, false);
            painter.drawImage(QRectF(QPointF(), window.clientSize()), over);
        }
    if (window.window()->graphicsProxyWidget())
        m_unused.start();
    else
        forget();
    return true;
}

} // namespace dvp
