/*
 * Builds a dialog from a list of items, shows it and turns its Qt events into window messages.
 * Create makes the widget, its window object and its layout while nothing is visible yet. DoModal
 * or ShowModeless then fits the size to the screen and shows it, so both need a Create that
 * succeeded. The close button and the Escape key only send WM_CLOSE, which WindowProc turns into
 * OnItem(IDCANCEL). EndDialog keeps a result and destroys the window, which lets DoModal return
 * that result.
 */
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

QRect roomFor(const QDialog& dialog)
{
    const QWidget* owner = dialog.parentWidget();
    return (owner ? owner->screen() : dialog.screen())->availableGeometry();
}

/// In the middle, and a third of the free height from the top.
QPoint centered(const QDialog& dialog)
{
    const QRect room = roomFor(dialog);
    // On a room of 1920 by 1080 at 0, 0 a dialog of 400 by 300 comes to 760, 260.
    return {room.left() + (room.width() - dialog.width()) / 2,
        room.top() + (room.height() - dialog.height()) / 3};
}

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
        // Ignored, so that Qt leaves the dialog open: whoever handles WM_CLOSE decides whether it
        // ends.
        event->ignore();
        SendMessage(handle, WM_CLOSE, 0, 0);
    }

    void resizeEvent(QResizeEvent* event) override
    {
        QDialog::resizeEvent(event);
        SendMessage(handle, WM_SIZE, 0, MakeLong(width(), height()));
    }

    void showEvent(QShowEvent* event) override
    {
        // A place given earlier counts as the user's, and some window managers then leave the window black.
        QDialog::showEvent(event);
        // A spontaneous show comes from the window system, as after minimizing: the dialog then
        // stays where the user had it.
        if (event->spontaneous() || isFullScreen())
            return;
        move(centered(*this));
        // move() has set this mark of a chosen place; clearing it keeps the place.
        setAttribute(Qt::WA_Moved, false);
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
        // Parents are followed across windows, so a box opened from a box of this dialog counts as
        // well.
        for (const QWidget* active = QApplication::activeWindow(); active; active = active->parentWidget())
            if (active == this)
                return true;
        const QWidget* modal = QApplication::activeModalWidget();
        return modal && modal != this && isAncestorOf(modal);
    }
};

/// Controls that do not fit on the screen can be scrolled to; the buttons always show.
void scrollWhatIsTooLarge(QDialog& dialog, QSize room)
{
    constexpr int kFrameAndCaption = 40;
    QLayout& whole = *dialog.layout();
    const QSize least = whole.totalMinimumSize();
    QWidget* content = whole.itemAt(0)->widget();
    // A dialog that is fitted again may have its scroll area already, and must not get one around
    // the other.
    if (qobject_cast<QScrollArea*>(content) ||
        (least.width() <= room.width() && least.height() + kFrameAndCaption <= room.height()))
        return;
    auto* scroll = new QScrollArea;
    scroll->setFrameShape(QFrame::NoFrame);
    scroll->setWidgetResizable(true);
    // replaceWidget() hands back the old layout item, which is the caller's to delete; the content
    // itself lives on in the scroll area.
    delete whole.replaceWidget(content, scroll);
    scroll->setWidget(content);
}

/// The size that its texts want, and the screen has.
void fit(QDialog& dialog)
{
    const QSize room = roomFor(dialog).size();
    // Hidden controls do not tell their layouts of new texts.
    for (QLayout* layout : dialog.findChildren<QLayout*>())
        layout->invalidate();
    scrollWhatIsTooLarge(dialog, room);
    if (dialog.isFullScreen())
        dialog.resize(dialog.screen()->size()); // where no window manager does it
    else
        dialog.resize(dialog.sizeHint().boundedTo(room));
}

} // namespace

bool CDialog::Create(HWND owner, const std::string& caption, std::span<const DialogItem> items)
{
    // One object has one window at a time.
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
    // The content must stay item 0: scrollWhatIsTooLarge and FillScreenWith find it by that place.
    // The buttons stay outside it, and so are not scrolled.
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
    // Qt hides a visible window when its flags change, so this belongs between Create and showing.
    dialog->setWindowFlag(Qt::FramelessWindowHint);
    dialog->setWindowState(Qt::WindowFullScreen);
    auto& whole = static_cast<QVBoxLayout&>(*dialog->layout());
    whole.setContentsMargins({});
    whole.setSpacing(0);
    // All height that is left over goes to the window put in, none to the dialog's own content.
    whole.setStretch(0, 0);
    whole.addWidget(inside, 1);
}

// -1 without a window, else what EndDialog was given. The object must outlive the run, as its
// members are used after it.
int CDialog::DoModal()
{
    const QPointer<QDialog> widget = qobject_cast<QDialog*>(WidgetOf(m_hWnd));
    if (!widget)
        return -1;
    ReleaseCapture();
    fit(*widget);
    widget->exec();
    DestroyWindow();
    return m_result;
}

bool CDialog::ShowModeless(bool topmost)
{
    auto* widget = qobject_cast<QDialog*>(WidgetOf(m_hWnd));
    if (!widget)
        return false;
    // Changing the flag hides a dialog that already shows; show() below brings it back.
    widget->setWindowFlag(Qt::WindowStaysOnTopHint, topmost);
    fit(*widget);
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
    // Stored first, because DoModal reads it as soon as the window is gone.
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
