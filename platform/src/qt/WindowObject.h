#pragma once

#include "platform/src/HandleTable.h"
#include "platform/window.h"

#include <QPointer>
#include <QWidget>

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace dvp {

class Surface;
class SurfaceWidget;

/// What is behind a window's handle: a widget, and who answers its messages.
class WindowObject final : public Handled<WindowObject, HandleKind::Window> {
public:
    /// Whose the widget is. A host's keeps its own Qt events and outlives the handle.
    enum class Owner { Layer, Host };
    /// Answers 0 for what it leaves to the layer.
    using Procedure = std::function<LRESULT(HWND, std::uint32_t, WPARAM, LPARAM)>;

    WindowObject(QWidget& widget, Owner owner, HWND parent, int id);
    ~WindowObject() override;

    /// Null when it is gone, and while the process ends.
    QWidget* widget() const;
    /// The widget when messages draw it, else null.
    SurfaceWidget* canvas() const;
    bool isHosts() const { return m_owner == Owner::Host; }
    int id() const { return m_id; }
    /// The nearest window around the widget; a host may have put it elsewhere since it was made.
    HWND parent() const;

    LRESULT send(std::uint32_t message, WPARAM wParam, LPARAM lParam);
    /// The layer's own handling.
    LRESULT applyDefault(std::uint32_t message, WPARAM wParam, LPARAM lParam);

    CWnd* object = nullptr;
    Procedure procedure;
    bool isClosing = false;
    std::unique_ptr<QObject> shutter; ///< while the window is disabled
    std::optional<QPoint> drawnAt;    ///< where a host's widget was in its window when charts drew on it last

private:
    QPointer<QWidget> m_widget;
    Owner m_owner;
    HWND m_parent;
    int m_id;
};

/// Gives the widget a handle. It dies with the widget.
HWND AttachWindow(const std::shared_ptr<WindowObject>& window);
/// The window of this very widget, or 0.
HWND WindowOf(const QWidget* widget);
/// The window of the widget or of the nearest one around it.
HWND WindowAround(const QWidget* widget);
/// The living windows inside a widget.
std::vector<HWND> WindowsInside(const QWidget& widget);

struct WindowRequest {
    std::uint32_t style = 0;
    RECT place; ///< in the parent's client pixels
    HWND parent = 0;
    int id = 0;
    bool doubleClicks = true;
};
/// Hosts may ask for any place and size: these can be shown.
void Place(QWidget& widget, int x, int y);
void Resize(QWidget& widget, int width, int height);
/// Makes a window that messages draw, and runs its WM_CREATE, WM_SIZE and first show; 0 when refused.
HWND OpenWindow(const WindowRequest& request, CWnd* object, WindowObject::Procedure procedure);

/// What a context of the window draws on, or null.
std::shared_ptr<Surface> SurfaceToDrawOn(HWND window);

/// The widget of the window, or null.
QWidget* WidgetOf(HWND window);
/// Gives a box or menu its owner, which takes it along when it goes. Those of a chart in a graphics view stay
/// windows: as parts of the scene their users need not see them.
void GiveTo(HWND owner, QWidget& window);

} // namespace dvp
