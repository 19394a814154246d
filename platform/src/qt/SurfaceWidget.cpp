/*
 * Makes a Qt widget behave as a window that lives on messages: Qt's events go out through
 * SendMessage, and what the window draws on its surface is copied to the screen. After open() has
 * given the handle, start() asks for the least size, and only then are sizes told. Invalid areas
 * gather in m_invalid until paintNow() sends WM_PAINT; the changed surface calls update(), and
 * paintEvent() shows it. A handler may destroy the window during a message, so methods that go on
 * afterwards keep a copy of the handle and ask IsWindow before they touch a member.
 */
#include "platform/src/qt/SurfaceWidget.h"

#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/Images.h"
#include "platform/src/qt/WindowObject.h"
#include "platform/src/qt/WindowScrollBar.h"
#include "platform/src/qt/input.h"
#include "platform/work.h"

#include <QApplication>
#include <QDialog>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPainter>
#include <QStyle>
#include <QTimer>
#include <QWheelEvent>

#include <algorithm>
#include <new>
#include <utility>

namespace dvp {

namespace {

/// Runs the work unless the window has gone meanwhile.
template <class Do>
auto ifAlive(HWND window, Do work)
{
    // Only the handle is captured, and it is looked up when the work runs. A pointer to the widget
    // could dangle by then.
    return [=] {
        const WindowObject* found = Look<WindowObject>(window);
        if (SurfaceWidget* canvas = found ? found->canvas() : nullptr)
            work(*canvas);
    };
}

/// A captured mouse reports to the window that captured it, in its coordinates.
void sendMouse(SurfaceWidget& widget, std::uint32_t message, QMouseEvent& event)
{
    event.accept();
    const InputScope input(widget, event);
    HWND window = widget.handle();
    QPoint at = event.position().toPoint();
    // With a capturing widget at 100,100 on the screen, a mouse at 310,210 is reported as 210,110,
    // whichever widget Qt gave the event to.
    const WindowObject* capturing = Look<WindowObject>(GetCapture());
    if (capturing && capturing->canvas() && capturing->canvas() != &widget) {
        window = capturing->handle();
        at = capturing->canvas()->mapFromGlobal(event.globalPosition()).toPoint();
    }
    SendMessage(window, message, MouseFlags(event.buttons(), event.modifiers()), MakeLong(at.x(), at.y()));
}

/// The message of a button, counted from that of the left one; 0 for buttons that windows do not know.
std::uint32_t buttonMessage(const QMouseEvent& event, std::uint32_t ofLeft)
{
    if (event.button() == Qt::LeftButton)
        return ofLeft;
    // The messages for down, up and double click lie in the same order for both buttons, so one
    // distance of 3 serves all: 0x202 for left up becomes 0x205 for right up.
    return event.button() == Qt::RightButton ? ofLeft + (WM_RBUTTONDOWN - WM_LBUTTONDOWN) : 0;
}

void sendButton(SurfaceWidget& widget, std::uint32_t ofLeft, QMouseEvent& event)
{
    if (const std::uint32_t message = buttonMessage(event, ofLeft))
        sendMouse(widget, message, event);
    else
        event.ignore();
}

bool leavesDialog(const QKeyEvent& event)
{
    return event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter || event.key() == Qt::Key_Escape;
}

/// Repeat count 1; held before; going up.
LPARAM keyFlags(const QKeyEvent& event)
{
    const bool up = event.type() == QEvent::KeyRelease;
    // A first press gives 1, a repeated one 0x40000001, and a release 0xC0000001, which is
    // negative as a signed number.
    return static_cast<std::int32_t>(
        1u | (up || event.isAutoRepeat() ? 1u << 30 : 0u) | (up ? 1u << 31 : 0u));
}

} // namespace

SurfaceWidget::SurfaceWidget(QWidget* parent, bool doubleClicks)
    : QWidget(parent),
      m_doubleClicks(doubleClicks),
      m_surface(std::make_shared<Surface>(0, 0)),
      m_bars{new WindowScrollBar(Qt::Horizontal, *this), new WindowScrollBar(Qt::Vertical, *this)}
{
    setMouseTracking(true);
    setContextMenuPolicy(Qt::PreventContextMenu);
    // Qt then clears nothing before a paint, so paintEvent has to cover every pixel itself, the
    // corner between the bars too.
    setAttribute(Qt::WA_OpaquePaintEvent);
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
}

SurfaceWidget::~SurfaceWidget()
{
    // Open contexts may keep the surface longer than the widget lives, and its callback holds
    // this.
    m_surface->onDirty = nullptr;
}

void SurfaceWidget::open(HWND window)
{
    m_handle = window;
    m_firstSize = size();
}

void SurfaceWidget::start()
{
    // Before placeBars(), because tellSize() is silent until this is set. The first WM_SIZE so
    // follows WM_GETMINMAXINFO.
    m_started = true;
    const HWND window = m_handle;
    MINMAXINFO info;
    SendMessage(window, WM_GETMINMAXINFO, 0, reinterpret_cast<LPARAM>(&info));
    if (!IsWindow(window))
        return;
    m_leastSize = {info.minTrackSize.x, info.minTrackSize.y};
    placeBars();
}

QSize SurfaceWidget::clientSize() const
{
    // Asks whether a bar is needed, not whether it is visible, so the size is right before the
    // bars are moved. A widget of 200 by 100 with a vertical bar 16 wide has a client of 184 by
    // 100.
    const auto room = [this](ScrollBar bar, int thickness) {
        const WindowScrollBar& b = *m_bars[static_cast<std::size_t>(bar)];
        return b.isNeeded() ? thickness : 0;
    };
    return {std::max(width() - room(ScrollBar::Vertical, m_bars[1]->sizeHint().width()), 0),
        std::max(height() - room(ScrollBar::Horizontal, m_bars[0]->sizeHint().height()), 0)};
}

void SurfaceWidget::placeBars()
{
    const QSize client = clientSize();
    WindowScrollBar& horizontal = bar(ScrollBar::Horizontal);
    WindowScrollBar& vertical = bar(ScrollBar::Vertical);
    horizontal.setGeometry(0, client.height(), client.width(), horizontal.sizeHint().height());
    vertical.setGeometry(client.width(), 0, vertical.sizeHint().width(), client.height());
    horizontal.setVisible(horizontal.isNeeded());
    vertical.setVisible(vertical.isNeeded());
    // Comes last since it sends WM_SIZE, whose handler may destroy this widget. Callers must check
    // the window before they go on.
    tellSize();
}

void SurfaceWidget::tellSize()
{
    const QSize client = clientSize();
    if (!m_started || client == m_toldSize)
        return;
    // Noted before the message, so a handler that leads back here with the same size ends at the
    // test above. The surface is renewed first as well, so the handler already draws at the new
    // size.
    m_toldSize = client;
    renewSurface();
    SendMessage(m_handle, WM_SIZE, 0, MakeLong(client.width(), client.height()));
}

void SurfaceWidget::renewSurface()
{
    std::shared_ptr<Surface> renewed;
    try {
        renewed = std::make_shared<Surface>(
            m_toldSize.width(), m_toldSize.height(), Surface::Kind::Picture, devicePixelRatioF());
    } catch (const std::bad_alloc&) {
        return; // the old one is stretched until the next size comes
    }
    // Contexts that are still open go on drawing on the old one.
    const auto old = std::exchange(m_surface, std::move(renewed));
    old->onDirty = nullptr;
    // Keeps what fits, to have something to show until the window paints: from 100 by 80 to 120 by
    // 60 pixels, 100 by 60 are copied.
    for (int y = 0; y < std::min(old->height(), m_surface->height()); ++y)
        std::copy_n(old->row(y), std::min(old->width(), m_surface->width()), m_surface->row(y));
    m_surface->onDirty = [this] { update(); };
    invalidate(rect());
}

void SurfaceWidget::invalidate(const QRegion& area)
{
    m_invalid |= area & QRect(QPoint(), clientSize());
    // During a paint the area is only noted; paintNow() looks at the rest when the message is
    // done.
    if (!m_painting)
        queuePaint(Qt::LowEventPriority);
}

void SurfaceWidget::queuePaint(int priority)
{
    // One request at a time is enough, as it paints all that has gathered. With redraw off or the
    // widget hidden the area is kept, and setRedraw() or showEvent() asks again.
    if (m_paintQueued || !m_redraw || m_invalid.isEmpty() || !isVisible())
        return;
    m_paintQueued = true;
    Later(ifAlive(m_handle,
              [](SurfaceWidget& widget) {
                  widget.m_paintQueued = false;
                  widget.paintNow();
              }),
        priority);
}

void SurfaceWidget::paintNow()
{
    if (m_painting || !m_redraw || m_invalid.isEmpty() || !isVisible())
        return;
    const EventGuard guard;
    const HWND window = m_handle;
    m_painting = true;
    // takeInvalid() sets this during the message and empties the area, so what is in m_invalid
    // afterwards was added later in the same paint.
    m_invalidTaken = false;
    const LRESULT picture = SendMessage(window, WM_PAINT, 0, 0);
    if (!IsWindow(window))
        return;
    m_painting = false;
    m_sharpView.renew(picture);
    // Who paints nothing now has nothing to paint.
    if (!m_invalidTaken)
        m_invalid = {};
    // What was invalidated by the paint itself waits for other events, or they would never come.
    if (!m_invalid.isEmpty())
        QTimer::singleShot(0, this, [this] { paintNow(); });
}

RECT SurfaceWidget::takeInvalid()
{
    m_invalidTaken = true;
    // The right and bottom of a RECT lie one past the last pixel, unlike those of a QRect: left 10
    // and width 5 give 15, where QRect::right() says 14.
    const QRect box = std::exchange(m_invalid, {}).boundingRect();
    return {box.left(), box.top(), box.left() + box.width(), box.top() + box.height()};
}

void SurfaceWidget::setRedraw(bool redraw)
{
    m_redraw = redraw;
    queuePaint(Qt::LowEventPriority);
}

bool SurfaceWidget::event(QEvent* event)
{
    const EventGuard guard;
    switch (event->type()) {
    case QEvent::ShortcutOverride: {
        // With Control or Alt a key stays the host's shortcut.
        auto& key = static_cast<QKeyEvent&>(*event);
        const auto forHost = Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier;
        // Accepting tells Qt to deliver the key as a press instead of running a shortcut for it.
        key.setAccepted(!(key.modifiers() & forHost) && wantsKey(key));
        return true;
    }
    case QEvent::KeyPress: {
        // Qt would move the focus before anybody is asked.
        auto& key = static_cast<QKeyEvent&>(*event);
        if (VirtualKey(key) == VK_TAB && wantsKey(key)) {
            keyPressEvent(&key);
            return true;
        }
        break;
    }
    case QEvent::WindowActivate:
    case QEvent::WindowDeactivate: {
        const bool active = event->type() == QEvent::WindowActivate;
        if (!active && GetCapture() == m_handle)
            ReleaseCapture();
        // Qt sends these events to child widgets too, but only a top window is told.
        if (isWindow())
            SendMessage(m_handle, WM_ACTIVATE, active, 0);
        break;
    }
    default:
        break;
    }
    return QWidget::event(event);
}

void SurfaceWidget::paintEvent(QPaintEvent*)
{
    if (AtWork::isTooLate())
        return;
    m_surface->takeDirty();
    QPainter painter(this);
    if (!painter.isActive())
        return; // no memory for the picture of the whole window
    const QRect client(QPoint(), clientSize());
    const QImage picture = ToImage(m_surface->pixels());
    if (picture.isNull())
        return;
    const QSize drawn(m_surface->hostSize().cx, m_surface->hostSize().cy);
    const bool isSharp = m_surface->density() == devicePixelRatioF();
    // Right after a resize, or on its way to another screen, the picture is still the old one: stretched it
    // bridges the moment.
    if (!m_sharpView.show(painter, *this)) {
        if (isSharp && drawn == client.size())
            PutPixels(painter, *m_surface);
        else
            painter.drawImage(client, picture);
    }
    // Put off, because renewSurface() replaces the surface that this paint is reading. The work
    // compares again, since an earlier request may have done it already.
    if (!isSharp)
        Later(ifAlive(m_handle,
                  [](SurfaceWidget& widget) {
                      if (widget.m_surface->density() != widget.devicePixelRatioF())
                          widget.renewSurface();
                  }),
            Qt::HighEventPriority);
    // The corner between two bars belongs to neither. With a client of 184 by 84 in 200 by 100, it
    // goes from 184,84 to 199,99.
    if (client.width() < width() && client.height() < height())
        painter.fillRect(
            QRect(client.bottomRight() + QPoint(1, 1), rect().bottomRight()), palette().window());
}

void SurfaceWidget::resizeEvent(QResizeEvent*)
{
    // The host's layout is still at work: it must not meet what a handler does.
    Later(ifAlive(m_handle,
              [window = m_handle](SurfaceWidget& widget) {
                  widget.placeBars();
                  if (IsWindow(window))
                      widget.paintNow();
              }),
        Qt::HighEventPriority);
}

void SurfaceWidget::showEvent(QShowEvent*)
{
    // Lets the urgent request through even if a slower one still waits. That one later finds
    // nothing invalid and returns.
    m_paintQueued = false;
    queuePaint(Qt::HighEventPriority);
}

void SurfaceWidget::closeEvent(QCloseEvent* event)
{
    const HWND window = m_handle;
    SendMessage(window, WM_CLOSE, 0, 0);
    // If the window has survived WM_CLOSE, the event is refused and the widget stays open.
    event->setAccepted(!IsHandle(window, HandleKind::Window));
}

void SurfaceWidget::mousePressEvent(QMouseEvent* event)
{
    sendButton(*this, WM_LBUTTONDOWN, *event);
}

void SurfaceWidget::mouseReleaseEvent(QMouseEvent* event)
{
    sendButton(*this, WM_LBUTTONUP, *event);
}

void SurfaceWidget::mouseDoubleClickEvent(QMouseEvent* event)
{
    // Without double clicks the second press is an ordinary one, so the window sees down, up,
    // down, up.
    sendButton(*this, m_doubleClicks ? WM_LBUTTONDBLCLK : WM_LBUTTONDOWN, *event);
}

void SurfaceWidget::mouseMoveEvent(QMouseEvent* event)
{
    sendMouse(*this, WM_MOUSEMOVE, *event);
}

void SurfaceWidget::wheelEvent(QWheelEvent* event)
{
    const int turned = event->angleDelta().y();
    if (!turned)
        return event->ignore();
    event->accept();
    // A turn the other way starts anew.
    m_wheel = (m_wheel < 0) == (turned < 0) ? m_wheel + turned : turned;
    // Whole steps of 120 only, rounded towards zero. Three turns of 50 add up to 50, 100 and 150:
    // the third sends 120 and leaves 30 for the next.
    const int step = m_wheel / 120 * 120;
    // Touch pads turn it bit by bit: who had no use for the last step has none for a part of one.
    if (!step)
        return event->setAccepted(!m_wheelPasses);
    m_wheel -= step;
    const InputScope input(*this, *event);
    const HWND window = m_handle;
    const QPoint at = event->position().toPoint();
    const auto flags = static_cast<int>(MouseFlags(event->buttons(), event->modifiers()));
    // Cleared before the message and read after it: if it is true by then, the event is left to
    // the parents. It also decides about the partial turns that follow.
    m_wheelPasses = false;
    // The mask keeps a backward turn to 32 bits: -120 is 0xFF88 in the upper half, and its sign
    // must not spread further.
    SendMessage(window, WM_MOUSEWHEEL, static_cast<WPARAM>(MakeLong(flags, step)) & 0xFFFFFFFF,
        MakeLong(at.x(), at.y()));
    if (IsWindow(window))
        event->setAccepted(!m_wheelPasses);
}

bool SurfaceWidget::wantsKey(const QKeyEvent& event) const
{
    const int code = VirtualKey(event);
    if (!code)
        return false;
    // The window is shown the key press it would get, so it can decide by key. It may want all
    // keys or just the arrows, whose codes are consecutive: left, up, right, down.
    MSG tested;
    tested.hwnd = m_handle;
    tested.message = WM_KEYDOWN;
    tested.wParam = static_cast<WPARAM>(code);
    tested.lParam = 1;
    const LRESULT wants =
        SendMessage(m_handle, WM_GETDLGCODE, tested.wParam, reinterpret_cast<LPARAM>(&tested));
    const bool isArrow = code >= VK_LEFT && code <= VK_DOWN;
    return (wants & DLGC_WANTALLKEYS) || (isArrow && (wants & DLGC_WANTARROWS));
}

void SurfaceWidget::keyPressEvent(QKeyEvent* event)
{
    // Qt offers a key that nobody wanted to the parents of the widget with the focus, too.
    const QWidget* first = window()->focusWidget();
    const int code = VirtualKey(*event);
    const bool isOurs = (!first || first == this) && !(event->modifiers() & Qt::AltModifier);
    const bool wanted = isOurs && code && wantsKey(*event);
    event->setAccepted(wanted);
    // Enter and Escape that the window does not want are left to a Qt dialog, which acts on them.
    // Other unwanted keys are still sent below, but stay unaccepted, so parents get them too.
    if (!isOurs || (!wanted && leavesDialog(*event) && qobject_cast<QDialog*>(window())))
        return;
    const InputScope input(*this, *event);
    const HWND window = m_handle;
    if (code)
        SendMessage(window, WM_KEYDOWN, static_cast<WPARAM>(code), keyFlags(*event));
    // One message for each UTF-16 unit, so a character beyond 0xFFFF comes as two. The copied
    // handle is used because WM_KEYDOWN may have destroyed the widget.
    for (const QChar character : event->text())
        SendMessage(window, WM_CHAR, character.unicode(), keyFlags(*event));
}

void SurfaceWidget::keyReleaseEvent(QKeyEvent* event)
{
    const int code = VirtualKey(*event);
    // A held key repeats its press only.
    if (!code || event->isAutoRepeat())
        return event->ignore();
    const InputScope input(*this, *event);
    SendMessage(m_handle, WM_KEYUP, static_cast<WPARAM>(code), keyFlags(*event));
}

void SurfaceWidget::focusInEvent(QFocusEvent* event)
{
    // An open menu borrows the focus only for a while, so the window hears neither of its going
    // nor of its return.
    if (event->reason() != Qt::PopupFocusReason)
        FocusCameTo(m_handle);
}

void SurfaceWidget::focusOutEvent(QFocusEvent* event)
{
    if (event->reason() != Qt::PopupFocusReason)
        FocusLeft(m_handle);
}

} // namespace dvp
