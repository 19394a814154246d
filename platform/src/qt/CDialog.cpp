#include "platform/dialog.h"

#include "platform/src/qt/DialogLayout.h"
#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/Texts.h"
#include "platform/src/qt/WindowObject.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDialog>
#include <QDialogButtonBox>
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
        SendMessage(handle, WM_CLOSE, 0, 0);
        // An application that ends asks all its windows, and stays when one refuses.
        event->setAccepted(!IsWindow(handle));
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
        return isAbove(QApplication::activeWindow()) || isAbove(QApplication::activeModalWidget());
    }
    bool isAbove(const QWidget* widget) const
    {
        while (widget && widget != this)
            widget = widget->parentWidget();
        return widget;
    }
};

/// Controls that do not fit on the screen can be scrolled to; the buttons always show.
void scrollWhatIsTooLarge(QDialog& dialog, QSize room)
{
    QLayout& whole = *dialog.layout();
    const QSize least = whole.totalMinimumSize();
    QWidget* content = whole.itemAt(0)->widget();
    if (qobject_cast<QScrollArea*>(content) ||
        (least.width() <= room.width() && least.height() <= room.height()))
        return;
    auto* scroll = new QScrollArea;
    scroll->setFrameShape(QFrame::NoFrame);
    scroll->setWidgetResizable(true);
    delete whole.replaceWidget(content, scroll);
    scroll->setWidget(content);
}

/// The Tab key comes to widgets in the order in which they joined their window, and pages join it after the
/// buttons.
void putButtonsLast(QDialog& dialog)
{
    auto* buttons = dialog.findChild<QDialogButtonBox*>(QString(), Qt::FindDirectChildrenOnly);
    if (!buttons)
        return;
    buttons->setParent(nullptr);
    dialog.layout()->addWidget(buttons);
}

/// As large as its texts want, in the middle, and a third of the free height from the top.
void place(QDialog& dialog)
{
    putButtonsLast(dialog);
    const QWidget* owner = dialog.parentWidget();
    const QScreen& screen = owner ? *owner->screen() : *dialog.screen();
    if (dialog.isFullScreen())
        return dialog.setGeometry(screen.geometry()); // where no window manager does it
    const QRect room = screen.availableGeometry();
    // Hidden controls do not tell their layouts of new texts, nor tabs of new pages.
    for (QWidget* control : dialog.findChildren<QWidget*>())
        control->updateGeometry();
    for (QLayout* layout : dialog.findChildren<QLayout*>())
        layout->invalidate();
    constexpr QSize kFrameAndCaption(10, 40);
    const QSize most = room.size() - kFrameAndCaption;
    // What can be scrolled asks for less than it needs.
    const QSize size = dialog.sizeHint().boundedTo(most);
    scrollWhatIsTooLarge(dialog, most);
    dialog.resize(size);
    dialog.move(
        room.left() + (room.width() - size.width()) / 2, room.top() + (room.height() - size.height()) / 3);
}

} // namespace

bool CDialog::Create(HWND owner, const std::string& caption, std::span<const DialogItem> items)
{
    if (m_hWnd || !EnsureWidgets() || RunsUnattended())
        return false;
    auto* widget = new DialogWidget;
    GiveTo(owner, *widget);
    widget->setWindowTitle(ToQString(caption));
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
    whole->addWidget(content, 1);
    if (buttons)
        whole->addWidget(buttons);
    return true;
}

void CDialog::FillScreenWith(HWND window)
{
    auto* dialog = qobject_cast<QDialog*>(WidgetOf(m_hWnd));
    QWidget* inside = WidgetOf(window);
    if (!dialog || !inside)
        return;
    dialog->setWindowFlag(Qt::FramelessWindowHint);
    dialog->setWindowState(Qt::WindowFullScreen);
    auto& whole = static_cast<QVBoxLayout&>(*dialog->layout());
    whole.setContentsMargins({});
    whole.setSpacing(0);
    whole.setStretch(0, 0);
    whole.addWidget(inside, 1);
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
