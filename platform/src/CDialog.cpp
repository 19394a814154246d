#include "platform/dialog.h"

#include "platform/src/DialogLayout.h"
#include "platform/src/EventQueue.h"
#include "platform/src/Fonts.h"
#include "platform/src/QtApplication.h"
#include "platform/src/WindowObject.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDialog>
#include <QScreen>
#include <QScrollArea>
#include <QVBoxLayout>

#include <algorithm>

namespace dvp {

namespace {

class DialogWidget final : public QDialog {
public:
    using QDialog::QDialog;
    HWND handle = 0;

    /// The Escape key
    void reject() override { SendMessage(handle, WM_CLOSE, 0, 0); }

protected:
    void closeEvent(QCloseEvent* event) override
    {
        const EventGuard guard;
        event->ignore();
        SendMessage(handle, WM_CLOSE, 0, 0);
    }

    void resizeEvent(QResizeEvent* event) override
    {
        QDialog::resizeEvent(event);
        SendMessage(handle, WM_SIZE, 0, MakeLong(width(), height()));
    }

    bool event(QEvent* event) override
    {
        const EventGuard guard;
        const bool gone = event->type() == QEvent::WindowDeactivate;
        if ((gone && !isWorkingFor()) || event->type() == QEvent::WindowActivate)
            SendMessage(handle, WM_ACTIVATE, !gone, 0);
        return QDialog::event(event);
    }

private:
    /// True while the user is in a box that this dialog has opened.
    bool isWorkingFor() const
    {
        for (const QWidget* active = QApplication::activeWindow(); active; active = active->parentWidget())
            if (active == this)
                return true;
        const QWidget* modal = QApplication::activeModalWidget();
        return modal && modal != this && isAncestorOf(modal);
    }
};

/// In the middle, and a third of the free height from the top.
void place(QDialog& dialog)
{
    const QWidget* owner = dialog.parentWidget();
    const QScreen* screen = owner ? owner->screen() : dialog.screen();
    const QRect free = screen->availableGeometry();
    const QSize size = dialog.sizeHint().boundedTo(free.size());
    dialog.resize(size);
    dialog.move(
        free.left() + (free.width() - size.width()) / 2, free.top() + (free.height() - size.height()) / 3);
}

/// Controls that do not fit on the screen can be scrolled to; the buttons always show.
QWidget* scrolledIfTooLarge(QWidget* content, const QScreen& screen)
{
    constexpr QSize frameAndButtons(20, 100);
    const QSize least = content->minimumSizeHint() + frameAndButtons;
    const QSize free = screen.availableSize();
    if (least.width() <= free.width() && least.height() <= free.height())
        return content;
    auto* scroll = new QScrollArea;
    scroll->setFrameShape(QFrame::NoFrame);
    scroll->setWidgetResizable(true);
    scroll->setWidget(content);
    return scroll;
}

} // namespace

bool CDialog::Create(HWND owner, const std::string& caption, std::span<const DialogItem> items)
{
    if (m_hWnd || !EnsureWidgets() || RunsUnattended())
        return false;
    auto* widget = new DialogWidget(WidgetOf(owner));
    widget->setWindowTitle(Decode(caption, 0));
    const auto window = std::make_shared<WindowObject>(*widget, WindowObject::Owner::Layer, owner, 0);
    window->object = this;
    widget->handle = AttachWindow(window);
    if (!widget->handle) {
        delete widget;
        return false;
    }
    auto* content = new QWidget(widget);
    QDialogButtonBox* buttons = DialogLayout(*this, widget->handle).build(*content, items);
    content->layout()->setContentsMargins({});
    auto* whole = new QVBoxLayout(widget);
    whole->addWidget(scrolledIfTooLarge(content, *widget->screen()), 1);
    if (buttons)
        whole->addWidget(buttons);
    return true;
}

int CDialog::DoModal()
{
    const QPointer<QDialog> widget = qobject_cast<QDialog*>(WidgetOf(m_hWnd));
    if (!widget)
        return -1;
    ReleaseCapture();
    place(*widget);
    widget->exec();
    DestroyWindow();
    return m_result;
}

bool CDialog::ShowModeless(bool topmost)
{
    auto* widget = qobject_cast<QDialog*>(WidgetOf(m_hWnd));
    if (!widget)
        return false;
    widget->setWindowFlag(Qt::WindowStaysOnTopHint, topmost);
    place(*widget);
    widget->show();
    return true;
}

bool CDialog::BringForward()
{
    QWidget* widget = WidgetOf(m_hWnd);
    if (!widget)
        return false;
    widget->show();
    widget->raise();
    widget->activateWindow();
    return true;
}

void CDialog::EndDialog(int result)
{
    m_result = result;
    DestroyWindow(); // hides it, which ends a modal run
}

LRESULT CDialog::WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    if (message != WM_CLOSE)
        return CWnd::WindowProc(message, wParam, lParam);
    OnItem(IDCANCEL);
    return 0;
}

} // namespace dvp
