#pragma once

#include "platform/dialog.h"

#include <QDialogButtonBox>
#include <QGridLayout>
#include <QLabel>

#include <span>

namespace dvp {

/// Makes the controls of a table inside a widget and enters them in their set.
class DialogLayout {
public:
    /// Reports go to the controls for as long as the window lives.
    DialogLayout(Controls& controls, HWND window) : m_controls(controls), m_window(window) {}

    /// Answers the row of buttons, which is not laid out with the others; null when there is none.
    QDialogButtonBox* build(QWidget& inside, std::span<const DialogItem> items);

private:
    using Rows = std::span<const DialogItem>;

    /// Takes its rows off the front, including their End.
    QGridLayout* fill(QWidget& parent, Rows& rows, int columns);
    void addTo(QGridLayout& grid, QWidget& parent, Rows& rows, int place, int columns);
    void addButtons(QDialogButtonBox& box, Rows& rows);
    QWidget* makeControl(QWidget& parent, const DialogItem& item);
    void enter(QWidget& widget, const DialogItem& item);
    /// What a signal is to call.
    auto report(int id, void (Controls::*handler)(int)) const;

    Controls& m_controls;
    HWND m_window;
    QDialogButtonBox* m_buttons = nullptr;
    QLabel* m_name = nullptr; ///< still without the control that it names
};

} // namespace dvp
