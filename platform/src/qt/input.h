#pragma once

#include "platform/window.h"

#include <Qt>

class QInputEvent;
class QKeyEvent;
class QWidget;

namespace dvp {

/// The virtual code of a key, or 0 for one without.
int VirtualKey(const QKeyEvent& event);
/// Shift, Control and the buttons as mouse messages carry them.
WPARAM MouseFlags(Qt::MouseButtons buttons, Qt::KeyboardModifiers modifiers);

QWidget* WidgetUnderPointer();
Qt::KeyboardModifiers HeldModifiers();

/// While it lives, both of the above go by this event.
class InputScope {
public:
    InputScope(QWidget& under, const QInputEvent& event);
    ~InputScope();
    InputScope(const InputScope&) = delete;
    InputScope& operator=(const InputScope&) = delete;

private:
    const InputScope* m_outer;
    friend QWidget* WidgetUnderPointer();
    friend Qt::KeyboardModifiers HeldModifiers();
    friend int InputUnderWay();
    QWidget* m_under;
    Qt::KeyboardModifiers m_modifiers;
    int m_number;
};

/// Qt has moved the focus to or away from one of our windows: sends the focus messages that belong to it.
void FocusCameTo(HWND window);
void FocusLeft(HWND window);
/// A window that goes, hides or is disabled gives up focus and capture.
void ReleaseInput(HWND window);

} // namespace dvp
