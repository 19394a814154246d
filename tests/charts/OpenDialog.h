/*
 * Lets tests operate a Qt dialog by the numbers of its controls, which are the object names of the
 * widgets. A default OpenDialog looks for the visible dialog among the top-level windows, and its
 * methods then click, type and read in it. runModal ties this to a launch: it sets a timer first,
 * and the timer hands the open dialog to the test's function.
 */
#pragma once

#include "dvhost.h"
#include "talvordl.h"

#include <QAbstractButton>
#include <QApplication>
#include <QDialog>
#include <QLabel>
#include <QLineEdit>
#include <QTimer>

#include <functional>
#include <stdexcept>
#include <string>

/// The dialog that is open, as a user finds it.
class OpenDialog {
public:
    OpenDialog()
    {
        // If several dialogs are visible, the last in the list is taken; if there are none, the
        // object converts to false.
        for (QWidget* window : QApplication::topLevelWidgets())
            if (window->isVisible() && qobject_cast<QDialog*>(window))
                m_window = window;
    }
    /// A part of a dialog
    explicit OpenDialog(QWidget* part) : m_window(part) {}
    explicit operator bool() const { return m_window; }
    QWidget* window() const { return m_window; }

    template <class Widget = QAbstractButton>
    Widget* item(int id) const
    {
        // Null without a dialog, and also when the control is of another kind: the default finds
        // buttons, so an input field needs item<QLineEdit>.
        return m_window ? m_window->findChild<Widget*>(QString::number(id)) : nullptr;
    }
    void click(int id) const
    {
        if (!item(id))
            throw std::out_of_range("no control " + std::to_string(id));
        item(id)->click();
    }
    void type(int id, const char* text) const
    {
        // Inserting replaces the selection, so the old text goes. The field must exist.
        item<QLineEdit>(id)->selectAll();
        item<QLineEdit>(id)->insert(text);
    }
    std::string text(int id) const
    {
        if (const auto* edit = item<QLineEdit>(id))
            return edit->text().toStdString();
        if (const auto* label = item<QLabel>(id))
            return label->text().toStdString();
        // Tried last, after input fields and labels; "none" means that no control of these three
        // kinds has the number.
        return item(id) ? item(id)->text().toStdString() : "none";
    }
    /// Checked, greyed and hidden buttons of a list.
    std::string states(std::initializer_list<int> ids) const
    {
        std::string all;
        // One letter for each number, and the first condition that holds decides: a checked but
        // greyed button gives 'g'. A checked, a greyed and a missing one together read "Xg-".
        for (const int id : ids)
            all += !item(id)                ? '-'
                   : !item(id)->isVisible() ? 'h'
                   : !item(id)->isEnabled() ? 'g'
                   : item(id)->isChecked()  ? 'X'
                                            : 'o';
        return all;
    }

private:
    QWidget* m_window = nullptr;
};

/// Runs the dialog before all other windows, and acts in it.
template <class Launch>
auto runModal(DVH chart, Launch launch, std::function<void(const OpenDialog&)> act)
{
    DVnset(chart, DVP_nMODALDIALOGS, 1);
    // Must come before the launch, since a modal dialog returns only when it is closed. The timer
    // fires in the dialog's own event loop, so act has to close the dialog or the test hangs.
    QTimer::singleShot(20, qApp, [=] { act(OpenDialog()); });
    return launch(chart);
}
