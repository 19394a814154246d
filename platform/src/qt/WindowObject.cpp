#include "platform/src/qt/WindowObject.h"

#include "platform/app.h"
#include "platform/src/Fonts.h"
#include "platform/src/ProcessEnd.h"
#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/SurfaceWidget.h"
#include "platform/src/qt/input.h"
#include "platform/work.h"

#include <QAccessible>
#include <QComboBox>
#include <QMenu>
#include <QPointingDevice>
#include <QScrollBar>
#include <QWindow>

#include <algorithm>
#include <exception>
#include <unistd.h>
#include <unordered_map>
#include <utility>

namespace dvp {

namespace {

/// Never destroyed: widgets of a host may outlive everything here.
std::unordered_map<const QWidget*, HWND>& windowsByWidget()
{
    static auto& all = *new std::unordered_map<const QWidget*, HWND>;
    return all;
}

/// The last messages of a window, then the end of its handle. Those inside it go between the two.
void endHandle(const std::shared_ptr<WindowObject>& window)
{
    if (std::exchange(window->isClosing, true))
        return;
    const HWND handle = window->handle();
    ReleaseInput(handle);
    if (!window->isHosts()) {
        window->send(WM_DESTROY, 0, 0);
        if (const QWidget* widget = window->widget())
            for (const HWND inside : WindowsInside(*widget))
                DestroyWindow(inside);
        window->send(WM_NCDESTROY, 0, 0);
    }
    StopTimers(handle);
    if (CWnd* object = std::exchange(window->object, nullptr))
        object->m_hWnd = 0;
    Remove<WindowObject>(handle);
}

/// Menus, boxes and dialogs that run for the widget end as if the user had closed them.
void closeWindowsOf(const QWidget& widget)
{
    for (const QPointer<QWidget> child : widget.findChildren<QWidget*>())
        if (child && child->isWindow())
            child->close();
}

/// A container without drawing of its own shows the background; what it draws comes over it.
void fillBackground(SurfaceWidget& canvas)
{
    Surface& surface = *canvas.surface();
    const std::uint32_t color = canvas.palette().window().color().rgb();
    for (int y = 0; y < surface.height(); ++y)
        std::fill_n(surface.row(y), surface.width(), color);
    surface.touch(surface.bounds());
}

} // namespace

WindowObject::WindowObject(QWidget& widget, Owner owner, HWND parent, int id)
    : m_widget(&widget), m_owner(owner), m_parent(parent), m_id(id)
{}

WindowObject::~WindowObject() = default;

QWidget* WindowObject::widget() const
{
    return QtLives() ? m_widget.data() : nullptr;
}

SurfaceWidget* WindowObject::canvas() const
{
    return dynamic_cast<SurfaceWidget*>(widget());
}

HWND WindowObject::parent() const
{
    const HWND around = m_widget ? WindowAround(m_widget->parentWidget()) : 0;
    return around ? around : IsWindow(m_parent) ? m_parent : 0;
}

LRESULT WindowObject::send(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    // Messages come from Qt's event loop, too, and nothing may be thrown through that.
    try {
        if (object)
            return object->WindowProc(message, wParam, lParam);
        if (message == WM_PAINT && canvas())
            fillBackground(*canvas());
        const Procedure answerer = procedure;
        const LRESULT answer =
            answerer && !AtWork::isTooLate() ? answerer(handle(), message, wParam, lParam) : 0;
        return answer ? answer : applyDefault(message, wParam, lParam);
    } catch (const std::exception& failure) {
        OutputDebugString((std::string(failure.what()) + '\n').c_str());
        return message == WM_CREATE ? -1 : 0;
    }
}

LRESULT WindowObject::applyDefault(std::uint32_t message, WPARAM wParam, LPARAM)
{
    SurfaceWidget* drawn = canvas();
    if (message == WM_CLOSE && !isHosts())
        DestroyWindow(handle());
    else if (message == WM_SETREDRAW && drawn)
        drawn->setRedraw(wParam != 0);
    else if (message == WM_MOUSEWHEEL && drawn)
        drawn->passWheelOn();
    return 0;
}

HWND AttachWindow(const std::shared_ptr<WindowObject>& window)
{
    SurfaceOfWindow = SurfaceToDrawOn;
    QWidget* widget = window->widget();
    const HWND handle = Register(window);
    if (!handle)
        return 0;
    windowsByWidget()[widget] = handle;
    if (window->object)
        window->object->m_hWnd = handle;
    QObject::connect(widget, &QObject::destroyed, [widget, handle] {
        windowsByWidget().erase(widget);
        if (const auto gone = Find<WindowObject>(handle))
            endHandle(gone);
    });
    return handle;
}

HWND WindowOf(const QWidget* widget)
{
    const auto found = windowsByWidget().find(widget);
    return found != windowsByWidget().end() && IsWindow(found->second) ? found->second : 0;
}

HWND WindowAround(const QWidget* widget)
{
    for (; widget; widget = widget->parentWidget())
        if (const HWND window = WindowOf(widget))
            return window;
    return 0;
}

std::vector<HWND> WindowsInside(const QWidget& widget)
{
    std::vector<HWND> inside;
    for (const QWidget* child : widget.findChildren<QWidget*>())
        if (const HWND window = WindowOf(child))
            inside.push_back(window);
    return inside;
}

QWidget* WidgetOf(HWND window)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found ? found->widget() : nullptr;
}

void GiveTo(HWND owner, QWidget& window)
{
    window.setParent(WidgetOf(owner), window.windowFlags() | Qt::BypassGraphicsProxyWidget);
}

namespace {

constexpr int kFarthest = 32767;

} // namespace

void Place(QWidget& widget, int x, int y)
{
    widget.move(std::clamp(x, -kFarthest, kFarthest), std::clamp(y, -kFarthest, kFarthest));
}

void Resize(QWidget& widget, int width, int height)
{
    widget.resize(std::clamp(width, 0, kFarthest), std::clamp(height, 0, kFarthest));
}

/// Has Qt make what it needs for menus and dialogs, and when windows close. A static object may wait for
/// their thread at the end of the process, and what came after that object has gone by then.
void prepareDialogs()
{
    // Comes first: threads end with Qt's cache of fonts, which needs what this makes for their files.
    Typeface::of({}, false, false);
    QMenu menu;
    menu.addAction("Text");
    menu.sizeHint();
    const QComboBox list;
    const QWindow window;
    QObject other;
    QAccessible::queryAccessibleInterface(&other);
}

/// Has Qt make what it needs to paint and to follow the mouse, so that there is a time before that goes. An
/// application of the host's may end with a static object: what Qt keeps for devices and windows has to be
/// older than that, and only the host knows when it is.
void prepareWidgets()
{
    static bool isDone = false;
    if (std::exchange(isDone, true))
        return;
    const MakesLate widgets(MakesLate::Widgets);
    QScrollBar().grab();
    if (!OwnsApplication())
        return;
    QPointingDevice::primaryPointingDevice();
    if (::gettid() != ::getpid())
        prepareDialogs();
}

HWND OpenWindow(const WindowRequest& request, CWnd* object, WindowObject::Procedure procedure)
{
    const AtWork atWork;
    if (!EnsureWidgets())
        return 0;
    prepareWidgets();
    QWidget* parent = WidgetOf(request.parent);
    if (request.parent && !parent)
        return 0;

    auto* widget = new SurfaceWidget(parent, request.doubleClicks);
    const RECT& place = request.place;
    Resize(*widget, place.width(), place.height());
    // A top-level window without a place of its own gets one from the desktop.
    if (parent || place.left || place.top)
        Place(*widget, place.left, place.top);
    widget->setEnabled(!(request.style & WS_DISABLED));
    widget->setFocusPolicy(request.style & WS_TABSTOP ? Qt::TabFocus : Qt::NoFocus);

    const auto window =
        std::make_shared<WindowObject>(*widget, WindowObject::Owner::Layer, request.parent, request.id);
    window->object = object;
    window->procedure = std::move(procedure);
    const HWND handle = AttachWindow(window);
    if (!handle) {
        delete widget;
        return 0;
    }
    widget->open(handle);
    if (SendMessage(handle, WM_CREATE, 0, 0) == -1)
        DestroyWindow(handle);
    // Each of these may be the end of the window.
    if (IsWindow(handle))
        widget->start();
    if (IsWindow(handle))
        widget->setVisible((request.style & WS_VISIBLE) != 0);
    EndCopiesEarly();
    return IsWindow(handle) ? handle : 0;
}

bool DestroyWindow(HWND handle)
{
    const auto window = Find<WindowObject>(handle);
    if (!window || window->isClosing)
        return false;
    endHandle(window);
    QWidget* widget = window->widget();
    if (widget && !window->isHosts()) {
        closeWindowsOf(*widget);
        Retire(widget);
    }
    return true;
}

} // namespace dvp
