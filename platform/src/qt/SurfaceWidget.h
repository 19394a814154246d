#pragma once

#include "platform/src/Surface.h"
#include "platform/src/qt/SharpView.h"
#include "platform/window.h"

#include <QRegion>
#include <QWidget>

#include <array>
#include <memory>

namespace dvp {

class WindowScrollBar;

/// The widget of a window that messages draw. It shows a picture of the client area, which any code may draw
/// on at any time, and turns Qt's events into messages. Nothing is sent from within Qt's own layout or
/// painting.
class SurfaceWidget final : public QWidget {
public:
    explicit SurfaceWidget(QWidget* parent, bool doubleClicks);
    ~SurfaceWidget() override;

    /// From now on its messages go to this window. The first size is the one that layouts prefer.
    void open(HWND window);
    /// WM_CREATE is over: the window hears of its size from now on.
    void start();
    HWND handle() const { return m_handle; }

    const std::shared_ptr<Surface>& surface() const { return m_surface; }
    /// Without the scroll bars, which take the right and bottom edges.
    QSize clientSize() const;
    /// Sends WM_SIZE when the client area has changed since the last time.
    void tellSize();

    void invalidate(const QRegion& area);
    /// Sends WM_PAINT when something is invalid. Does nothing within a paint: the rest is painted after it.
    void paintNow();
    /// The invalid rectangle, which counts as painted from now on.
    RECT takeInvalid();
    void setRedraw(bool redraw);
    /// Nobody wanted the turn of the wheel that is being sent: it goes to the widget around this one.
    void passWheelOn() { m_wheelPasses = true; }

    WindowScrollBar& bar(ScrollBar bar) { return *m_bars[static_cast<std::size_t>(bar)]; }
    /// After a bar came or went.
    void placeBars();

    QSize sizeHint() const override { return m_firstSize; }
    QSize minimumSizeHint() const override { return m_leastSize; }

protected:
    bool event(QEvent* event) override;
    void paintEvent(QPaintEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
    void showEvent(QShowEvent* event) override;
    void closeEvent(QCloseEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;
    void focusInEvent(QFocusEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;

private:
    void queuePaint(int priority);
    /// As large as was told, and as sharp as the screen.
    void renewSurface();
    bool wantsKey(const QKeyEvent& event) const;

    HWND m_handle = 0;
    bool m_doubleClicks;
    std::shared_ptr<Surface> m_surface;
    SharpView m_sharpView;
    std::array<WindowScrollBar*, 2> m_bars;
    QSize m_firstSize;
    QSize m_leastSize;
    QSize m_toldSize{-1, -1};
    QRegion m_invalid;
    bool m_started = false;
    bool m_redraw = true;
    bool m_paintQueued = false;
    bool m_painting = false;
    bool m_invalidTaken = false;
    int m_wheel = 0;
    bool m_wheelPasses = false;
};

} // namespace dvp
