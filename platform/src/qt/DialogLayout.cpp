/*
 * Turns a flat table of rows into nested Qt layouts with their controls. Grouping rows open a
 * level that runs to its End row: fill walks one level, addTo places one row and calls fill again
 * for a nested one. All of them shorten the same span, so after a nested level the caller goes on
 * right behind its End. makeControl creates a widget and connects its signals to the Controls, and
 * enter registers it there under its id.
 */
#include "platform/src/qt/DialogLayout.h"

#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/SwatchButton.h"
#include "platform/src/qt/Texts.h"
#include "platform/src/qt/WindowObject.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGroupBox>
#include <QKeyEvent>
#include <QLineEdit>
#include <QListView>
#include <QPushButton>
#include <QRadioButton>
#include <QSpinBox>
#include <QStringListModel>
#include <QTabWidget>

#include <algorithm>
#include <functional>

namespace dvp {

namespace {

// The span is the caller's own and gets shorter by one row. It must not be empty.
DialogItem take(std::span<const DialogItem>& rows)
{
    const DialogItem first = rows.front();
    rows = rows.subspan(1);
    return first;
}

// The kind goes before the id, so a default button accepts even if its id is IDCANCEL. An
// ActionRole button makes the box report neither acceptance nor rejection.
QDialogButtonBox::ButtonRole roleOf(const DialogItem& item)
{
    if (item.kind == ItemKind::HelpPush)
        return QDialogButtonBox::HelpRole;
    if (item.kind == ItemKind::DefaultPush)
        return QDialogButtonBox::AcceptRole;
    return item.id == IDCANCEL ? QDialogButtonBox::RejectRole : QDialogButtonBox::ActionRole;
}

QSize textRoom(const QWidget& widget, int characters, int lines)
{
    const QFontMetrics metrics = widget.fontMetrics();
    return {metrics.averageCharWidth() * characters, metrics.lineSpacing() * lines};
}

QListView* makeList(QWidget& parent, int lines, QAbstractItemView::SelectionMode mode)
{
    auto* list = new QListView(&parent);
    // The list is the model's parent, so both go together.
    list->setModel(new QStringListModel(list));
    list->setUniformItemSizes(true); // charts have points by the million
    list->setSelectionMode(mode);
    list->setEditTriggers(QAbstractItemView::NoEditTriggers);
    list->setMinimumSize(textRoom(*list, 18, std::max(lines, 3)));
    return list;
}

/// Keys pass it by: what fills it has a button of its own.
class Field final : public QLineEdit {
public:
    Field(QWidget& parent, std::function<void()> clicked) : QLineEdit(&parent), m_clicked(std::move(clicked))
    {
        setReadOnly(true);
        setFocusPolicy(Qt::NoFocus);
    }

protected:
    // A line edit has no signal for clicks, so the release of the button stands for one.
    void mouseReleaseEvent(QMouseEvent*) override { m_clicked(); }

private:
    std::function<void()> m_clicked;
};

/// Fills the room it gets, but asks for no more than texts of a decent length need: names of printers may be
/// very long.
class DropDown final : public QComboBox {
public:
    using QComboBox::QComboBox;
    QSize sizeHint() const override { return bounded(QComboBox::sizeHint()); }
    QSize minimumSizeHint() const override { return bounded(QComboBox::minimumSizeHint()); }

protected:
    /// Qt looks for a line that begins with the tab.
    void keyPressEvent(QKeyEvent* event) override
    {
        if (event->key() == Qt::Key_Tab || event->key() == Qt::Key_Backtab)
            event->ignore();
        else
            QComboBox::keyPressEvent(event);
    }

private:
    QSize bounded(QSize size) const
    {
        // Only the width is cut: with characters 7 pixels wide on average, a hint of 900 becomes
        // 60 * 7 = 420.
        return {std::min(size.width(), textRoom(*this, 60, 1).width()), size.height()};
    }
};

/// Controls that do not grow stay together at the top left, and ask for no more room than they need.
class Grid final : public QGridLayout {
public:
    /// Call it when all are in.
    void gather(bool fromLeft)
    {
        // Asked before the stretches below go in, so that a grid around this one hears only of
        // controls that grow, not of the empty filler.
        m_growing = QGridLayout::expandingDirections();
        // The index is one past the last row: with rows 0 to 2 in use, an empty row 3 takes the
        // spare height.
        if (!(m_growing & Qt::Vertical))
            setRowStretch(rowCount(), 1);
        if (fromLeft && !(m_growing & Qt::Horizontal))
            setColumnStretch(columnCount(), 1);
    }
    Qt::Orientations expandingDirections() const override { return m_growing; }

private:
    Qt::Orientations m_growing;
};

QLineEdit* makeEdit(QWidget& parent, int characters)
{
    auto* edit = new QLineEdit(&parent);
    // Zero keeps Qt's own minimum; 8 gives room for 10 average characters.
    if (characters)
        edit->setMinimumWidth(textRoom(*edit, characters + 2, 1).width());
    return edit;
}

} // namespace

// The result takes whatever arguments a signal has and drops them, so one form fits all signals.
// It captures the controls and the window but not this object, which need not outlive the
// building. The window is checked first, so the controls are not touched once it is gone. The
// guard puts off deleting widgets that the handler retires until the outermost event is over. As
// the return type is deduced, the definition must stay above its uses.
auto DialogLayout::report(int id, void (Controls::*handler)(int)) const
{
    return [&controls = m_controls, window = m_window, id, handler](auto&&...) {
        const EventGuard guard;
        if (IsWindow(window))
            (controls.*handler)(id);
    };
}

QDialogButtonBox* DialogLayout::build(QWidget& inside, std::span<const DialogItem> items)
{
    // The button box is not in this layout; the caller has to place it.
    inside.setLayout(fill(inside, items, 1));
    return m_buttons;
}

QGridLayout* DialogLayout::fill(QWidget& parent, Rows& rows, int columns)
{
    auto* grid = new Grid;
    int place = 0;
    while (!rows.empty() && rows.front().kind != ItemKind::End) {
        // Read before addTo takes the row away. A row of buttons uses up no cell.
        const bool laidOut = rows.front().kind != ItemKind::Buttons;
        addTo(*grid, parent, rows, place, std::max(columns, 1));
        place += laidOut;
    }
    // The End belongs to this level. The outermost table may also just run out.
    if (!rows.empty())
        take(rows);
    grid->gather(columns == IN_ONE_ROW);
    return grid;
}

void DialogLayout::addTo(QGridLayout& grid, QWidget& parent, Rows& rows, int place, int columns)
{
    const DialogItem item = take(rows);
    // With 3 columns, place 4 is row 1, column 1. The caller keeps columns at 1 or more.
    const int row = place / columns;
    const int column = place % columns;
    if (item.kind == ItemKind::Buttons) {
        m_buttons = new QDialogButtonBox(parent.window());
        addButtons(*m_buttons, rows);
    } else if (item.kind == ItemKind::Panel) {
        // A panel is only a layout: its controls are children of the same widget as those around
        // it.
        grid.addLayout(fill(parent, rows, item.size), row, column);
    } else if (item.kind == ItemKind::Group) {
        auto* group = new QGroupBox(ToQString(item.text), &parent);
        // Entered before its contents, or a label in front of the group would name the first
        // control inside instead.
        enter(*group, item);
        group->setLayout(fill(*group, rows, item.size));
        grid.addWidget(group, row, column);
    } else if (item.kind == ItemKind::Radios) {
        // Radio buttons exclude each other among children of one widget, so each such set gets a
        // widget of its own.
        auto* panel = new QWidget(&parent);
        panel->setLayout(fill(*panel, rows, item.size));
        panel->layout()->setContentsMargins({});
        grid.addWidget(panel, row, column);
    } else {
        QWidget* control = makeControl(parent, item);
        enter(*control, item);
        grid.addWidget(control, row, column);
    }
}

void DialogLayout::addButtons(QDialogButtonBox& box, Rows& rows)
{
    while (!rows.empty()) {
        const DialogItem item = take(rows);
        if (item.kind == ItemKind::End)
            return;
        // The cast is unchecked: only the three kinds of push buttons may stand between Buttons
        // and End.
        auto* button = static_cast<QPushButton*>(makeControl(box, item));
        enter(*button, item);
        box.addButton(button, roleOf(item));
    }
}

QWidget* DialogLayout::makeControl(QWidget& parent, const DialogItem& item)
{
    const QString text = ToQString(item.text);
    const auto told = report(item.id, &Controls::OnItem);
    const auto clickable = [&](QAbstractButton* button) {
        // Comes from the user, not from code that sets a check mark. The same holds for textEdited
        // and activated below, while valueChanged, selectionChanged and currentChanged also report
        // changes made by code.
        QObject::connect(button, &QAbstractButton::clicked, told);
        return button;
    };
    switch (item.kind) {
    case ItemKind::Push:
        return clickable(new QPushButton(text, &parent));
    case ItemKind::HelpPush: {
        auto* button = new QPushButton(text, &parent);
        button->setFocusPolicy(Qt::TabFocus); // a click leaves the focus on what the user asks about
        return clickable(button);
    }
    case ItemKind::DefaultPush: {
        auto* button = new QPushButton(text, &parent);
        button->setDefault(true);
        return clickable(button);
    }
    case ItemKind::Radio:
        return clickable(new QRadioButton(text, &parent));
    case ItemKind::Check:
        return clickable(new QCheckBox(text, &parent));
    case ItemKind::Edit: {
        auto* edit = makeEdit(parent, item.size);
        QObject::connect(edit, &QLineEdit::textEdited, told);
        return edit;
    }
    case ItemKind::Field:
        return new Field(parent, told);
    case ItemKind::Number: {
        auto* number = new QSpinBox(&parent);
        QObject::connect(number, &QSpinBox::valueChanged, told);
        return number;
    }
    case ItemKind::List:
    case ItemKind::Pick: {
        const bool one = item.kind == ItemKind::Pick;
        auto* list = makeList(parent, item.size,
            one ? QAbstractItemView::SingleSelection : QAbstractItemView::ExtendedSelection);
        // The selection model came with the model in makeList. Setting another model on the list
        // would replace it and lose this connection.
        QObject::connect(list->selectionModel(), &QItemSelectionModel::selectionChanged, told);
        return list;
    }
    case ItemKind::DropDown: {
        auto* dropDown = new DropDown(&parent);
        dropDown->setSizeAdjustPolicy(QComboBox::AdjustToContents);
        dropDown->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
        QObject::connect(dropDown, &QComboBox::activated, told);
        return dropDown;
    }
    case ItemKind::Swatch: {
        // Like report, but passes on the two steps. The id is copied because the item is gone when
        // an arrow key comes.
        const auto moveOn = [&controls = m_controls, window = m_window, id = item.id](int columns, int rows) {
            const EventGuard guard;
            if (IsWindow(window))
                controls.OnArrow(id, columns, rows);
        };
        return clickable(new SwatchButton(parent, report(item.id, &Controls::OnChangeColor), moveOn));
    }
    case ItemKind::Tabs: {
        auto* tabs = new QTabWidget(&parent);
        QObject::connect(tabs, &QTabWidget::currentChanged, told);
        return tabs;
    }
    default:
        break;
    }
    auto* label = new QLabel(text, &parent);
    // Otherwise Qt might take a text with angle brackets for markup.
    label->setTextFormat(Qt::PlainText);
    if (item.size)
        label->setMinimumWidth(textRoom(*label, item.size, 1).width());
    return label;
}

void DialogLayout::enter(QWidget& widget, const DialogItem& item)
{
    // Texts and states change while the dialog is open: the others stay where they are.
    QSizePolicy policy = widget.sizePolicy();
    policy.setRetainSizeWhenHidden(true);
    widget.setSizePolicy(policy);

    // A label waits for the next control that is entered and becomes its name. Buttons use the
    // label up without being named, as they show their own text; of two labels in a row the second
    // counts.
    if (auto* label = qobject_cast<QLabel*>(&widget))
        m_name = label;
    else if (QLabel* name = std::exchange(m_name, nullptr); name && !qobject_cast<QAbstractButton*>(&widget))
        name->setBuddy(&widget);

    widget.setObjectName(QString::number(item.id)); // for style sheets, and programs that drive the dialog
    // Controls with id 0 cannot be found through the set. If an id comes twice, the later control
    // takes the entry.
    if (item.id)
        m_controls.m_items[item.id] = AttachWindow(
            std::make_shared<WindowObject>(widget, WindowObject::Owner::Host, m_window, item.id));
}

} // namespace dvp
