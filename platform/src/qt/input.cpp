/*
 * Translates Qt's keys, buttons and focus into those of window messages and keeps which window has
 * the focus and which the mouse capture. Focus changes run through moveFocus, whether Qt reports
 * them or SetFocus asks for them; it notes the new holder first, then sends the loss before the
 * gain. While an InputScope lives, the widget under the pointer and the modifiers come from its
 * event and not from Qt's present state. Scopes nest, and the innermost one counts.
 */
#include "platform/src/qt/input.h"

#include "platform/app.h"
#include "platform/src/qt/SurfaceWidget.h"
#include "platform/src/qt/WindowObject.h"

#include <QApplication>
#include <QCursor>
#include <QDialog>
#include <QKeyEvent>

#include <algorithm>
#include <array>
#include <iterator>
#include <utility>

namespace dvp {

namespace {

struct Key {
    int qt;
    int virtualCode;
};

// Letters and digits have their character's code, function keys follow each other.
constexpr Key kKeys[] = {
    {Qt::Key_Backspace, 0x08},
    {Qt::Key_Tab, VK_TAB},
    {Qt::Key_Backtab, VK_TAB},
    {Qt::Key_Return, VK_RETURN},
    {Qt::Key_Enter, VK_RETURN},
    {Qt::Key_Shift, VK_SHIFT},
    {Qt::Key_Control, VK_CONTROL},
    {Qt::Key_Pause, 0x13},
    {Qt::Key_CapsLock, 0x14},
    {Qt::Key_Escape, VK_ESCAPE},
    {Qt::Key_Space, VK_SPACE},
    {Qt::Key_PageUp, VK_PRIOR},
    {Qt::Key_PageDown, VK_NEXT},
    {Qt::Key_End, VK_END},
    {Qt::Key_Home, VK_HOME},
    {Qt::Key_Left, VK_LEFT},
    {Qt::Key_Up, VK_UP},
    {Qt::Key_Right, VK_RIGHT},
    {Qt::Key_Down, VK_DOWN},
    {Qt::Key_Insert, VK_INSERT},
    {Qt::Key_Delete, VK_DELETE},
};
// Asked only for keys with the keypad modifier. Period and comma share a code, as the keyboard
// layout decides which of them the decimal key sends.
constexpr Key kKeypad[] = {
    {Qt::Key_Asterisk, 0x6A},
    {Qt::Key_Plus, 0x6B},
    {Qt::Key_Minus, 0x6D},
    {Qt::Key_Period, 0x6E},
    {Qt::Key_Comma, 0x6E},
    {Qt::Key_Slash, 0x6F},
};

template <std::size_t N>
int codeIn(const Key (&keys)[N], int qt)
{
    const auto* found =
        std::find_if(std::begin(keys), std::end(keys), [=](const Key& k) { return k.qt == qt; });
    // 0 means that the key is not in the table, so no entry may have the code 0.
    return found == std::end(keys) ? 0 : found->virtualCode;
}

const InputScope* currentInput = nullptr;
int inputs = 0;

// Plain handles that may outlive their windows, so GetFocus and GetCapture look them up before
// they answer.
HWND focused = 0;
HWND capturing = 0;
/// Qt reports back the focus that we give it.
bool givingFocus = false;

/// A host's widget takes part in the focus, but its own focus events tell the host about it.
bool hearsFocus(HWND window)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found && !found->isHosts();
}

void moveFocus(HWND to)
{
    // Noted before any message goes out, so that handlers already see the new holder. If the
    // handler of the old window moves the focus on to a third one, the test further down finds
    // another holder and sends no WM_SETFOCUS to the second.
    const HWND from = std::exchange(focused, to);
    if (from == to)
        return;
    if (hearsFocus(from))
        SendMessage(from, WM_KILLFOCUS, static_cast<WPARAM>(to), 0);
    // The handler may have given the focus to somebody else.
    if (focused == to && hearsFocus(to))
        SendMessage(to, WM_SETFOCUS, static_cast<WPARAM>(from), 0);
}

} // namespace

int VirtualKey(const QKeyEvent& event)
{
    const int key = event.key();
    if (event.modifiers() & Qt::KeypadModifier) {
        // The digit 7 gives 0x60 + 7 = 0x67. Keypad keys that are in neither this range nor the
        // keypad's table, such as Enter, go on to the common one.
        if (key >= Qt::Key_0 && key <= Qt::Key_9)
            return 0x60 + key - Qt::Key_0;
        if (const int code = codeIn(kKeypad, key))
            return code;
    }
    if ((key >= Qt::Key_0 && key <= Qt::Key_9) || (key >= Qt::Key_A && key <= Qt::Key_Z))
        return key;
    // Relies on both sides numbering function keys without gaps: F5 is VK_F1 + 4.
    if (key >= Qt::Key_F1 && key <= Qt::Key_F24)
        return VK_F1 + key - Qt::Key_F1;
    return codeIn(kKeys, key);
}

WPARAM MouseFlags(Qt::MouseButtons buttons, Qt::KeyboardModifiers modifiers)
{
    return (buttons & Qt::LeftButton ? MK_LBUTTON : 0u) | (buttons & Qt::RightButton ? MK_RBUTTON : 0u) |
           (modifiers & Qt::ShiftModifier ? MK_SHIFT : 0u) |
           (modifiers & Qt::ControlModifier ? MK_CONTROL : 0u);
}

// Numbers start at 1, which leaves 0 for "no input" in InputUnderWay.
InputScope::InputScope(QWidget& under, const QInputEvent& event)
    : m_outer(std::exchange(currentInput, this)),
      m_under(&under),
      m_modifiers(event.modifiers()),
      m_number(++inputs)
{}

InputScope::~InputScope()
{
    // Right only when scopes end in the reverse order of their making, as local variables do.
    currentInput = m_outer;
}

QWidget* WidgetUnderPointer()
{
    return currentInput ? currentInput->m_under : QApplication::widgetAt(QCursor::pos());
}

Qt::KeyboardModifiers HeldModifiers()
{
    return currentInput ? currentInput->m_modifiers : QGuiApplication::keyboardModifiers();
}

void FocusCameTo(HWND window)
{
    // SetFocus has sent the messages before it tells Qt, so Qt's echo is dropped.
    if (!givingFocus)
        moveFocus(window);
}

void FocusLeft(HWND window)
{
    // When one of our windows gets it next, its own event brings both messages in their order.
    const WindowObject* next = Look<WindowObject>(WindowOf(QApplication::focusWidget()));
    // A window that no longer counts as focused changes nothing when its event comes late.
    if (!givingFocus && focused == window && !(next && next->canvas()))
        moveFocus(next ? next->handle() : 0);
}

void ReleaseInput(HWND window)
{
    // Both tests keep a window that goes from taking focus or capture away from another one.
    if (focused == window)
        moveFocus(0);
    if (capturing == window)
        ReleaseCapture();
}

// Qt's dialogs take these keys by themselves: only a host whose own loop brings messages asks here.
int CWinApp::PreTranslateMessage(MSG& message)
{
    constexpr std::array kDialogKeys{
        Qt::Key_Tab, Qt::Key_Return, Qt::Key_Escape, Qt::Key_Left, Qt::Key_Up, Qt::Key_Right, Qt::Key_Down};
    QWidget* target = WidgetOf(message.hwnd);
    if (message.message != WM_KEYDOWN || !target || !qobject_cast<QDialog*>(target->window()))
        return 0;
    const auto key = std::find_if(kDialogKeys.begin(), kDialogKeys.end(),
        [&](Qt::Key k) { return static_cast<WPARAM>(codeIn(kKeys, k)) == message.wParam; });
    const LRESULT wants =
        SendMessage(message.hwnd, WM_GETDLGCODE, message.wParam, reinterpret_cast<LPARAM>(&message));
    // The handler of WM_GETDLGCODE may have destroyed the window, so its widget is looked up
    // again.
    target = WidgetOf(message.hwnd);
    if (key == kDialogKeys.end() || (wants & DLGC_WANTALLKEYS) || !target)
        return 0;
    // Shift goes along because Qt moves the focus backwards on Tab with Shift.
    QKeyEvent event(QEvent::KeyPress, *key, HeldModifiers() & Qt::ShiftModifier);
    QCoreApplication::sendEvent(target, &event);
    return 1;
}

HWND SetFocus(HWND window)
{
    const HWND before = GetFocus();
    const WindowObject* target = Look<WindowObject>(window);
    // 0 is allowed and takes the focus from the window that has it. An unknown or disabled window
    // changes nothing.
    if (window && (!target || !target->widget() || !target->widget()->isEnabled()))
        return before;
    moveFocus(window);
    // A handler called by moveFocus may have passed the focus on or destroyed the window; Qt is
    // told only if neither happened.
    QWidget* widget = focused == window ? WidgetOf(window) : nullptr;
    if (widget && !widget->hasFocus()) {
        // setFocus() can call FocusCameTo before it returns, and handlers may call SetFocus again,
        // so the former value is put back instead of false.
        const bool outer = std::exchange(givingFocus, true);
        widget->setFocus(Qt::OtherFocusReason);
        givingFocus = outer;
    }
    return before;
}

HWND GetFocus()
{
    const WindowObject* window = Look<WindowObject>(focused);
    if (window && !window->isHosts())
        return focused;
    // What happens to a host's own widgets only Qt knows, and in an inactive window only that window.
    if (const HWND now = qApp ? WindowOf(QApplication::focusWidget()) : 0)
        return now;
    const QWidget* widget = window ? window->widget() : nullptr;
    // The focusWidget() of an inactive window is the one that gets the focus when the window is
    // activated.
    return widget && widget->window()->focusWidget() == widget ? focused : 0;
}

HWND SetCapture(HWND window)
{
    if (window && !IsWindow(window))
        return 0;
    // Exchanged before the message goes out, so that a handler asking GetCapture sees the new
    // holder. Setting the same window again sends nothing.
    const HWND before = std::exchange(capturing, window);
    if (before && before != window)
        SendMessage(before, WM_CAPTURECHANGED, 0, window);
    return before;
}

HWND GetCapture()
{
    return IsWindow(capturing) ? capturing : 0;
}

void ReleaseCapture()
{
    SetCapture(0);
}

bool GetKeyState(int key)
{
    if (!qApp)
        return false;
    const Qt::KeyboardModifiers held = HeldModifiers();
    return key == VK_SHIFT ? held.testFlag(Qt::ShiftModifier)
                           : key == VK_CONTROL && held.testFlag(Qt::ControlModifier);
}

int InputUnderWay()
{
    return currentInput ? currentInput->m_number : 0;
}

} // namespace dvp
