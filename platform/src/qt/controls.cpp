/*
 * Reads and changes the controls of a dialog by number. A call looks the id up in the handle map,
 * turns the handle into its widget and casts that to the Qt classes it can serve; an unknown id or
 * a widget of another class yields an empty value or no change. Setters that go through change()
 * hold the widget's signals back, so that what the program sets does not come back as if the user
 * had done it, while Check and GoTo let them out. AddPage builds a tab page whose controls belong
 * to a Controls of its own.
 */
#include "platform/dialog.h"

#include "platform/src/Objects.h"
#include "platform/src/Surface.h"
#include "platform/src/qt/DialogLayout.h"
#include "platform/src/qt/Images.h"
#include "platform/src/qt/SwatchButton.h"
#include "platform/src/qt/Texts.h"
#include "platform/src/qt/WindowObject.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QGroupBox>
#include <QLineEdit>
#include <QListView>
#include <QSignalBlocker>
#include <QSpinBox>
#include <QStringListModel>
#include <QTabWidget>

#include <algorithm>

namespace dvp {

namespace {

/// The widget of an item when it is of that class, else null.
template <class Widget>
Widget* as(const Controls& controls, int id)
{
    // qobject_cast answers null both for a null widget and for one of another class, so callers
    // test only the result.
    return qobject_cast<Widget*>(WidgetOf(controls.Item(id)));
}

QStringList decoded(const std::vector<std::string>& lines)
{
    QStringList texts;
    texts.reserve(static_cast<qsizetype>(lines.size()));
    for (const std::string& line : lines)
        texts << ToQString(line);
    return texts;
}

/// What the user is not to hear of.
template <class Widget, class Change>
void change(Widget* widget, Change apply)
{
    if (!widget)
        return;
    // Silences this one object until the function ends, then restores the state it found, so a
    // nested call does not switch signals on too early.
    const QSignalBlocker silent(widget);
    apply(*widget);
}

} // namespace

HWND Controls::Item(int id) const
{
    const auto found = m_items.find(id);
    return found == m_items.end() ? 0 : found->second;
}

std::string Controls::Text(int id) const
{
    if (const auto* edit = as<QLineEdit>(*this, id))
        return edit->text().toStdString();
    if (const auto* button = as<QAbstractButton>(*this, id))
        return button->text().toStdString();
    if (const auto* dropDown = as<QComboBox>(*this, id))
        return dropDown->currentText().toStdString();
    const auto* label = as<QLabel>(*this, id);
    return label ? label->text().toStdString() : "";
}

void Controls::SetText(int id, const std::string& text)
{
    const QString shown = ToQString(text);
    // A cast that fails gives null, which change() skips, so at most one of these four calls acts.
    change(as<QLineEdit>(*this, id), [&](QLineEdit& edit) { edit.setText(shown); });
    change(as<QAbstractButton>(*this, id), [&](QAbstractButton& button) { button.setText(shown); });
    change(as<QLabel>(*this, id), [&](QLabel& label) { label.setText(shown); });
    change(as<QGroupBox>(*this, id), [&](QGroupBox& group) { group.setTitle(shown); });
}

bool Controls::IsEdited(int id) const
{
    // Qt sets this flag when the user edits and clears it in setText(), so after SetText the
    // answer is false until the next typing.
    const auto* edit = as<QLineEdit>(*this, id);
    return edit && edit->isModified();
}

bool Controls::IsChecked(int id) const
{
    const auto* button = as<QAbstractButton>(*this, id);
    return button && button->isChecked();
}

void Controls::Check(int id, bool check)
{
    auto* button = as<QAbstractButton>(*this, id);
    // A button already in the wanted state is left alone and sends no signal.
    if (!button || button->isChecked() == check)
        return;
    // The last radio button of a group that is checked would not let go.
    const bool exclusive = button->autoExclusive();
    // Exclusiveness is lifted only for unchecking. While checking it stays on, since it is what
    // makes the other buttons of the group let go. The old value comes back at the end in both
    // cases.
    button->setAutoExclusive(exclusive && check);
    button->setChecked(check);
    button->setAutoExclusive(exclusive);
}

void Controls::Enable(int id, bool enable)
{
    if (QWidget* widget = WidgetOf(Item(id)))
        widget->setEnabled(enable);
}

void Controls::Show(int id, bool show)
{
    if (QWidget* widget = WidgetOf(Item(id)))
        widget->setVisible(show);
}

void Controls::SetLines(int id, const std::vector<std::string>& lines)
{
    // Relies on list views here having a QStringListModel, as the cast does not check it. Setting
    // the strings resets the model, and the selection goes with it.
    if (const auto* list = as<QListView>(*this, id))
        static_cast<QStringListModel*>(list->model())->setStringList(decoded(lines));
    change(as<QComboBox>(*this, id), [&](QComboBox& dropDown) {
        dropDown.clear();
        dropDown.addItems(decoded(lines));
        // Filling an empty box makes its first line the current one; -1 takes that back, so
        // nothing is chosen until Select or the user does it.
        dropDown.setCurrentIndex(-1);
    });
}

std::vector<int> Controls::Selection(int id) const
{
    std::vector<int> selected;
    if (const auto* list = as<QListView>(*this, id))
        for (const QItemSelectionRange& range : list->selectionModel()->selection())
            for (int line = range.top(); line <= range.bottom(); ++line)
                selected.push_back(line);
    // Qt keeps the ranges in no promised order: 5 to 6 and then 1 to 2 come out as 1, 2, 5, 6.
    std::sort(selected.begin(), selected.end());
    const auto* dropDown = as<QComboBox>(*this, id);
    // An index of -1 means that no line is chosen, and the result stays empty.
    if (dropDown && dropDown->currentIndex() >= 0)
        selected = {dropDown->currentIndex()};
    return selected;
}

void Controls::Select(int id, const std::vector<int>& lines)
{
    if (const auto* list = as<QListView>(*this, id)) {
        const auto at = [list](int line) { return list->model()->index(line, 0); };
        std::vector<int> there;
        // Lines that the model does not have are dropped: of -1, 2 and 7 in a list of four rows
        // only 2 remains.
        std::ranges::copy_if(lines, std::back_inserter(there),
            [end = list->model()->rowCount()](int line) { return line >= 0 && line < end; });
        QItemSelection selection;
        // Joins successive lines into one range. For 1, 2, 3, 7 the first round ends with next = 3
        // and appends 1 to 3, the second appends 7 to 7. Unsorted lines work too and just make
        // more ranges.
        for (std::size_t first = 0, next = 0; first < there.size(); first = next) {
            for (next = first + 1; next < there.size() && there[next] == there[next - 1] + 1;)
                ++next;
            selection.append(QItemSelectionRange(at(there[first]), at(there[next - 1])));
        }
        // Arrow keys go on from here.
        list->selectionModel()->setCurrentIndex(
            at(there.empty() ? -1 : there.front()), QItemSelectionModel::NoUpdate);
        // The selection signals come from the selection model, not from the view, so that is the
        // object to silence. The view then misses the change as well and needs the update() below.
        // The current line was moved before this, with signals on, so that the view could follow
        // it.
        const QSignalBlocker silent(list->selectionModel());
        list->selectionModel()->select(selection, QItemSelectionModel::ClearAndSelect);
        list->viewport()->update();
    }
    // A drop-down holds one choice: the first line counts, and an empty list clears it.
    change(as<QComboBox>(*this, id),
        [&](QComboBox& dropDown) { dropDown.setCurrentIndex(lines.empty() ? -1 : lines.front()); });
}

COLORREF Controls::SwatchColor(int id) const
{
    const auto* swatch = dynamic_cast<SwatchButton*>(WidgetOf(Item(id)));
    // 0 is a valid color too, so the result does not tell whether there is a swatch.
    return swatch ? swatch->color() : 0;
}

void Controls::SetSwatchColor(int id, COLORREF color)
{
    if (auto* swatch = dynamic_cast<SwatchButton*>(WidgetOf(Item(id))))
        swatch->setColor(color);
}

void Controls::GoTo(int id)
{
    auto* button = as<QAbstractButton>(*this, id);
    if (!button || !button->isEnabled())
        return;
    button->setFocus();
    // A swatch is pressed as if by the user, with its clicked signal. Other buttons are only
    // checked, which sends toggled but not clicked.
    if (dynamic_cast<SwatchButton*>(button))
        button->click();
    else
        Check(id, true);
}

void Controls::SetPictures(int id, const std::vector<HBITMAP>& pictures)
{
    auto* dropDown = as<QComboBox>(*this, id);
    auto* label = as<QLabel>(*this, id);
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const Bitmap* bitmap = Look<Bitmap>(pictures[i]);
        // The copy gives the pixmap pixels of its own, whatever becomes of the bitmap later. A
        // handle without a bitmap yields an empty picture, so the following ones keep their lines.
        QPixmap picture = bitmap ? QPixmap::fromImage(ToImage(bitmap->surface->pixels()).copy()) : QPixmap();
        picture.setDevicePixelRatio(bitmap ? bitmap->surface->density() : 1);
        if (dropDown) {
            dropDown->setItemIcon(static_cast<int>(i), picture);
            // In the widget's units: 64 pixels at density 2 make an icon of 32. The box has one
            // icon size for all lines, so the last picture decides it.
            dropDown->setIconSize(picture.deviceIndependentSize().toSize());
        } else if (label) {
            // A label shows one picture, so each replaces the one before.
            label->setPixmap(picture);
            label->setFrameStyle(QFrame::StyledPanel | QFrame::Sunken);
            label->setStyleSheet("background: white"); // as the pictures are
        }
    }
}

void Controls::SetRange(int id, int low, int high)
{
    // Qt also moves the value into the new range: 50 becomes 10 when the range is 1 to 10. The
    // blocked signals keep that quiet.
    change(as<QSpinBox>(*this, id), [=](QSpinBox& number) { number.setRange(low, high); });
}

int Controls::Value(int id) const
{
    if (const auto* number = as<QSpinBox>(*this, id))
        return number->value();
    const auto* tabs = as<QTabWidget>(*this, id);
    return tabs ? tabs->currentIndex() : 0;
}

void Controls::SetValue(int id, int value)
{
    // The value is clamped to the range in force, so SetRange has to come first.
    change(as<QSpinBox>(*this, id), [=](QSpinBox& number) { number.setValue(value); });
    change(as<QTabWidget>(*this, id), [=](QTabWidget& tabs) { tabs.setCurrentIndex(value); });
}

void Controls::AddPage(int tabs, const std::string& title, Controls& page, std::span<const DialogItem> items)
{
    auto* book = as<QTabWidget>(*this, tabs);
    if (!book)
        return;
    // Has no parent until addTab() below hands it to the tab widget, which owns it from then on.
    auto* sheet = new QWidget;
    DialogLayout(page, Item(tabs)).build(*sheet, items);
    // The first page added becomes the current one, which would otherwise be signalled as a change
    // of page.
    change(book, [&](QTabWidget& all) { all.addTab(sheet, ToQString(title)); });
}

} // namespace dvp
