/*
 * Carries out window calls on Qt widgets, both on windows that draw on a SurfaceWidget canvas and
 * on plain widgets of the host. Functions look the handle up, prefer the canvas where it matters,
 * and otherwise use the widget or answer with 0, false or an empty value. Invalidated areas wait
 * until Qt or UpdateWindow paints them, and BeginPaint takes the area from the canvas. Messages
 * run handlers that may destroy windows, so pointers from before a message must not be used after
 * it.
 */
#include "platform/window.h"

#include "platform/gdi.h"
#include "platform/src/ProcessEnd.h"
#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/HostDrawing.h"
#include "platform/src/qt/SurfaceWidget.h"
#include "platform/src/qt/Texts.h"
#include "platform/src/qt/WindowObject.h"
#include "platform/src/qt/WindowScrollBar.h"
#include "platform/src/qt/input.h"
#include "platform/work.h"

#include <QCoreApplication>
#include <QPointer>

#include <utility>

namespace dvp {

namespace {

// Null both for a handle without a WindowObject and for an object without a canvas, so callers
// can't tell the two apart.
SurfaceWidget* canvasOf(HWND window)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found ? found->canvas() : nullptr;
}

RECT toRect(QPoint corner, QSize size)
{
    return {corner.x(), corner.y(), corner.x() + size.width(), corner.y() + size.height()};
}

// A RECT ends before right and bottom, while a QRect made of two corners includes the second one,
// hence the minus 1: 0, 0, 10, 5 becomes 10 pixels wide and 5 high. Swapped edges are put in
// order.
QRect toQt(const RECT& rect)
{
    return QRect(QPoint(rect.left, rect.top), QPoint(rect.right - 1, rect.bottom - 1)).normalized();
}

void invalidate(HWND window, const QRegion& area)
{
    if (SurfaceWidget* canvas = canvasOf(window))
        canvas->invalidate(area);
    else if (QWidget* widget = WidgetOf(window))
        widget->update(area);
}

/// Paints what waits on a widget of the host, and only that.
void paintWaiting(QWidget& widget)
{
    // A widget in the middle of its own paint event is left alone, as Qt does not support painting
    // it again inside that.
    if (!widget.testAttribute(Qt::WA_WState_InPaintEvent)) {
        // Qt gathers the updates of all widgets in their top-level window, so the request goes
        // there. It is sent, not posted: the painting is done when this returns.
        QEvent request(QEvent::UpdateRequest);
        QCoreApplication::sendEvent(widget.window(), &request);
    }
}

/// While it lives no input reaches the widget and what is in it. Qt would move the focus of one that it
/// disables to the host's next control.
class Shutter final : public QObject {
public:
    // A filter on the application sees events before their targets do, so children added later are
    // covered, too. Qt removes the filter when this object is destroyed.
    explicit Shutter(const QWidget& widget) : m_widget(&widget) { qApp->installEventFilter(this); }
    bool eventFilter(QObject* target, QEvent* event) override
    {
        const auto* widget = qobject_cast<QWidget*>(target);
        // True swallows the event. isAncestorOf stays within one window, so a dialog that is a
        // window of its own still gets input even if this widget is its parent.
        return event->isInputEvent() && widget && m_widget &&
               (widget == m_widget || m_widget->isAncestorOf(widget));
    }

private:
    // Becomes null when the widget is deleted first; from then on nothing is held back.
    QPointer<const QWidget> m_widget;
};

void keepOnTop(QWidget& widget)
{
    if (!widget.isWindow() || widget.windowFlags().testFlag(Qt::WindowStaysOnTopHint))
        return;
    // Read before the flag changes, because the widget is hidden by then and must come back only
    // if it was visible. The attribute must also be set before it shows again, or that could
    // activate the window.
    const bool visible = widget.isVisible();
    widget.setAttribute(Qt::WA_ShowWithoutActivating);
    widget.setWindowFlag(Qt::WindowStaysOnTopHint); // hides it
    widget.setVisible(visible);
}

} // namespace

std::shared_ptr<Surface> SurfaceToDrawOn(HWND window)
{
    if (const SurfaceWidget* canvas = canvasOf(window))
        return canvas->surface();
    return IsWindow(window) ? OpenHostDrawing(window) : nullptr;
}

bool IsWindow(HWND window)
{
    return WidgetOf(window) != nullptr;
}

bool IsWindowVisible(HWND window)
{
    const QWidget* widget = WidgetOf(window);
    return widget && widget->isVisible();
}

HWND GetParent(HWND window)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found ? found->parent() : 0;
}

int GetDlgCtrlID(HWND window)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found ? found->id() : 0;
}

RECT GetClientRect(HWND window)
{
    if (const SurfaceWidget* canvas = canvasOf(window))
        return toRect({}, canvas->clientSize());
    const QWidget* widget = WidgetOf(window);
    return widget ? toRect({}, widget->size()) : RECT{};
}

RECT GetWindowRect(HWND window)
{
    const QWidget* widget = WidgetOf(window);
    return widget ? toRect(widget->mapToGlobal(QPoint()), widget->size()) : RECT{};
}

POINT ClientToScreen(HWND window, POINT point)
{
    const QWidget* widget = WidgetOf(window);
    // Without a window the point comes back unchanged, not as 0, 0.
    const QPoint at = widget ? widget->mapToGlobal(QPoint(point.x, point.y)) : QPoint(point.x, point.y);
    return {at.x(), at.y()};
}

POINT ScreenToClient(HWND window, POINT point)
{
    const QWidget* widget = WidgetOf(window);
    const QPoint at = widget ? widget->mapFromGlobal(QPoint(point.x, point.y)) : QPoint(point.x, point.y);
    return {at.x(), at.y()};
}

bool MoveWindow(HWND window, int x, int y, int width, int height, bool repaint)
{
    // noMove and noSize keep their default of false, so both place and size apply.
    WINDOWPOS place;
    place.x = x;
    place.y = y;
    place.cx = width;
    place.cy = height;
    const bool moved = SetWindowPos(window, place, false);
    if (moved && repaint)
        InvalidateRect(window, nullptr);
    return moved;
}

bool SetWindowPos(HWND window, const WINDOWPOS& place, bool topmost)
{
    // The handler may change this copy through the address in lParam; the caller's own place stays
    // as it was. SendMessage returns only after the handler, so the address of a local variable is
    // good for long enough.
    WINDOWPOS wanted = place;
    if (canvasOf(window))
        SendMessage(window, WM_WINDOWPOSCHANGING, 0, reinterpret_cast<LPARAM>(&wanted));
    // Looked up only after the message, since its handler may have destroyed the window; the call
    // then fails.
    QWidget* widget = WidgetOf(window);
    if (!widget)
        return false;
    if (!wanted.noMove)
        Place(*widget, wanted.x, wanted.y);
    if (!wanted.noSize)
        Resize(*widget, wanted.cx, wanted.cy);
    if (topmost)
        keepOnTop(*widget);
    // Qt tells hidden widgets their size only when they show.
    if (SurfaceWidget* canvas = canvasOf(window))
        canvas->placeBars();
    return true;
}

bool ShowWindow(HWND window, bool show)
{
    QWidget* widget = WidgetOf(window);
    const bool wasVisible = widget && widget->isVisible();
    if (!widget)
        return false;
    // Qt sends show and hide events inside this call, and their handlers may destroy the window.
    // What follows uses the handle and the state read before, not the widget.
    widget->setVisible(show);
    if (!show)
        ReleaseInput(window);
    return wasVisible;
}

void EnableWindow(HWND window, bool enable)
{
    WindowObject* found = Look<WindowObject>(window);
    if (!found || !found->widget())
        return;
    if (GetCapture() == window)
        ReleaseCapture();
    // The new shutter is installed before the old one goes, so disabling a window twice leaves no
    // gap in which input gets through. Enabling drops it, however often the window was disabled.
    found->shutter = enable ? nullptr : std::make_unique<Shutter>(*found->widget());
}

void InvalidateRect(HWND window, const RECT* rect)
{
    if (const QWidget* widget = WidgetOf(window))
        invalidate(window, rect ? toQt(*rect) : widget->rect());
}

void InvalidateFrame(HWND window, const RECT& outer, const RECT& inner)
{
    // With 0, 0, 10, 10 outside and 2, 2, 8, 8 inside, a border 2 pixels wide is left to paint.
    invalidate(window, QRegion(toQt(outer)) - toQt(inner));
}

void UpdateWindow(HWND window)
{
    if (SurfaceWidget* canvas = canvasOf(window))
        canvas->paintNow();
    else if (QWidget* widget = WidgetOf(window))
        paintWaiting(*widget);
}

HDC BeginPaint(HWND window, PAINTSTRUCT& paint)
{
    SurfaceWidget* canvas = canvasOf(window);
    // A plain widget has no such area to take here, so its whole client area counts as invalid.
    paint.rcPaint = canvas ? canvas->takeInvalid() : GetClientRect(window);
    paint.hdc = GetDC(window);
    return paint.hdc;
}

void EndPaint(HWND window, const PAINTSTRUCT& paint)
{
    ReleaseDC(window, paint.hdc);
}

LRESULT SendMessage(HWND window, std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    // Declared first and so destroyed last: the reference to the target, maybe the last one, is
    // let go while the library still counts as at work.
    const AtWork atWork;
    // A shared reference, unlike the plain pointer from Look, keeps the object alive when its
    // handler destroys the window. Once the process ends nothing is delivered, and the answer is
    // 0.
    const auto target = ProcessEnds() ? nullptr : Find<WindowObject>(window);
    return target ? target->send(message, wParam, lParam) : 0;
}

bool PostMessage(HWND window, std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    // A thread that ends the process may post to the window of another one, and wait for that.
    const bool isOver = !QCoreApplication::instance() || processState.phase == ProcessState::Phase::Ends;
    if (isOver || !IsHandle(window, HandleKind::Window))
        return false;
    // The handle and both parameters are copied, and the window is looked up on delivery: one
    // destroyed meanwhile gets nothing, although true was returned. Whatever an address in lParam
    // points to must live until then.
    Later([=] { SendMessage(window, message, wParam, lParam); });
    return true;
}

void SetScrollRange(HWND window, ScrollBar which, int low, int high, bool)
{
    SurfaceWidget* canvas = canvasOf(window);
    if (!canvas)
        return;
    WindowScrollBar& bar = canvas->bar(which);
    const bool was = bar.isNeeded();
    bar.setBounds(low, high);
    // Only a bar that comes or goes changes the room for the client area. This stays the last
    // step, because placing the bars can send WM_SIZE, whose handler may destroy the canvas.
    if (bar.isNeeded() != was)
        canvas->placeBars();
}

int SetScrollPos(HWND window, ScrollBar which, int position, bool redraw)
{
    SurfaceWidget* canvas = canvasOf(window);
    if (!canvas)
        return 0;
    // Read first, as the caller gets the position from before the change.
    const int before = canvas->bar(which).position();
    canvas->bar(which).setPosition(position, redraw);
    return before;
}

int GetScrollPos(HWND window, ScrollBar which)
{
    SurfaceWidget* canvas = canvasOf(window);
    return canvas ? canvas->bar(which).position() : 0;
}

int SetTimer(HWND window, int id, int milliseconds)
{
    // Success returns the caller's own id, so a timer with id 0 could not be told from a failure.
    if (!IsWindow(window))
        return 0;
    StartTimer(window, id, milliseconds);
    return id;
}

void KillTimer(HWND window, int id)
{
    StopTimer(window, id);
}

} // namespace dvp
