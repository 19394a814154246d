/*
 * Checks dialogs built from tables of items: how they end, what they report, and how they are laid
 * out. A test dialog records the ids that reach OnItem(), so a test can compare what was told with
 * what the user did. Changes by the program go through the dialog's own methods; those of the user
 * are played on the Qt widgets behind the handles. Modal dialogs block, so the user's action is
 * put on a timer before they open.
 */
#include "platform/dialog.h"

#include "dvhost.h"
#include "platform/SecondProcess.h"
#include "platform/bitmap.h"

#include <QAbstractButton>
#include <QApplication>
#include <QDialog>
#include <QKeyEvent>
#include <QLineEdit>
#include <QListView>
#include <QScreen>
#include <QTimer>

#include <functional>
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace {

using enum ItemKind;

// Group and Buttons each run up to their End. The pages below use the same table, and the test for
// the screen size takes its last four entries as the row of buttons, so that row has to stay at
// the end.
constexpr DialogItem kItems[] = {
    {Group, 10, "&Format"},
    {Radio, 11, "&One"},
    {Radio, 12, "&Two"},
    {End},
    {Label, 20, "&Name:"},
    {Edit, 21},
    {List, 22},
    {DropDown, 23},
    {Number, 24},
    {Buttons},
    {DefaultPush, IDOK, "OK"},
    {Push, IDCANCEL, "Cancel"},
    {End},
};

class TestDialog final : public CDialog {
public:
    explicit TestDialog(HWND owner = 0, std::span<const DialogItem> items = kItems)
    {
        Create(owner, "Test", items);
    }

    // Leads to the Qt widget behind an item, for acting as the user. The callers cast it further
    // by what the table says about the id.
    QWidget* widget(int id) const { return static_cast<QWidget*>(dvhost_widget(Item(id))); }
    std::vector<int> heard;
    // If set, runs in place of the usual ending, so OK and Cancel no longer close the dialog.
    std::function<void()> react;

private:
    void OnItem(int id) override
    {
        heard.push_back(id);
        // Nothing of the dialog may be used after this, since the reaction may have deleted it.
        // That is why the id is recorded first.
        if (react)
            return react();
        if (id == IDOK || id == IDCANCEL)
            EndDialog(id);
    }
};

void press(Qt::Key key)
{
    QWidget* dialog = QApplication::activeModalWidget();
    ASSERT_NE(dialog, nullptr);
    // A real key goes to the widget with the focus and from there up to the dialog if nobody takes
    // it.
    QWidget* focus = dialog->focusWidget();
    QKeyEvent event(QEvent::KeyPress, key, {});
    QCoreApplication::sendEvent(focus ? focus : dialog, &event);
}

int runAnd(TestDialog& dialog, std::function<void()> act)
{
    // The timer must be set first: DoModal() returns only when the dialog has ended, which is what
    // the action brings about.
    QTimer::singleShot(20, qApp, std::move(act));
    return dialog.DoModal();
}

TEST(Dialog, EndsAsTheUserWants)
{
    const HWND owner = dvhost_window(0, 100, 100, 1, nullptr, nullptr);
    const struct {
        const char* how;
        std::function<void()> act;
        int result;
    } cases[] = {
        {"default button by key", [] { press(Qt::Key_Return); }, IDOK},
        {"escape", [] { press(Qt::Key_Escape); }, IDCANCEL},
        {"title bar, or the end of the application",
            [] { EXPECT_TRUE(QApplication::activeModalWidget()->close()); }, IDCANCEL},
        {"owner destroyed", [=] { dvhost_destroy(owner); }, IDCANCEL},
    };
    // The cases share one owner, so the one that destroys it has to be the last. After each, the
    // window is gone although the C++ object still lives, and its methods must cope with that.
    for (const auto& c : cases) {
        TestDialog dialog(owner);
        EXPECT_EQ(runAnd(dialog, c.act), c.result) << c.how;
        EXPECT_FALSE(IsWindow(dialog.GetSafeHwnd())) << c.how;
        EXPECT_FALSE(dialog.BringForward()) << c.how;
    }
}

TEST(Dialog, TellsWhatTheUserChangesAndNotWhatTheProgramDoes)
{
    TestDialog dialog;
    dialog.Check(11, true);
    dialog.SetText(21, "Größe");
    dialog.SetLines(22, {"a", "b", "c"});
    dialog.Select(22, {0, 2});
    dialog.SetLines(23, {"x", "y"});
    dialog.Select(23, {1});
    dialog.SetRange(24, 1, 9);
    // Beyond the range of 1 to 9, so the value becomes 9.
    dialog.SetValue(24, 12);
    EXPECT_EQ(dialog.heard, std::vector<int>());
    EXPECT_EQ(dialog.Text(21), "Größe");
    EXPECT_EQ(dialog.Selection(22), std::vector({0, 2}));
    EXPECT_EQ(dialog.Selection(23), std::vector({1}));
    EXPECT_EQ(dialog.Value(24), 9);
    EXPECT_EQ(GetDlgCtrlID(dialog.Item(24)), 24);

    // Each action is told once. Radio button 11 goes off without a message of its own, and
    // clearing two chosen lines in list 22 makes one message, not two.
    static_cast<QAbstractButton*>(dialog.widget(12))->click();
    static_cast<QLineEdit*>(dialog.widget(21))->insert("!");
    static_cast<QListView*>(dialog.widget(22))->clearSelection();
    EXPECT_EQ(dialog.heard, std::vector({12, 21, 22}));
    EXPECT_FALSE(dialog.IsChecked(11));
    // Qt doesn't let the user or a plain setChecked(false) switch off the checked button of an
    // exclusive group, so this needs special care in the dialog.
    dialog.Check(12, false);
    EXPECT_FALSE(dialog.IsChecked(12)) << "a group without a choice";

    // An id that isn't there reads as empty, and setting it does nothing.
    EXPECT_EQ(dialog.Text(99), "");
    dialog.SetText(99, "nothing there");
}

TEST(Dialog, HasListsThatKeysGoOnIn)
{
    TestDialog dialog;
    // Hides the function of the same name above: this one sends to a given item and tells whether
    // the key was taken there.
    const auto press = [&](int id, int key, Qt::KeyboardModifiers held = {}) {
        QKeyEvent event(QEvent::KeyPress, key, held, key == Qt::Key_Tab ? "\t" : "");
        QCoreApplication::sendEvent(dialog.widget(id), &event);
        return event.isAccepted();
    };
    dialog.SetLines(22, {"a", "b", "c", "d"});
    dialog.Select(22, {2});
    press(22, Qt::Key_Down);
    EXPECT_EQ(dialog.Selection(22), std::vector({3}));

    dialog.SetLines(23, {"x", "y"});
    // Left unaccepted, the key travels on to the parents, where tabs can act on it.
    EXPECT_FALSE(press(23, Qt::Key_Tab, Qt::ControlModifier)) << "leads to the next page";
}

/// Charts have points by the million: the time must not grow with the square of the chosen ones.
TEST(Dialog, HasListsOfAnyLength)
{
    TestDialog dialog;
    const std::vector<std::string> lines(200'000, "point");
    std::vector<int> chosen;
    // Every second line, so no two chosen lines touch and the 100,000 of them can't be merged into
    // a few ranges.
    for (int line = 0; line < 200'000; line += 2)
        chosen.push_back(line);
    dialog.SetLines(22, lines);
    dialog.Select(22, chosen);
    EXPECT_EQ(dialog.Selection(22), chosen);
}

/// A page of a dialog with tabs; its ids are its own.
class TestPage final : public Controls {
public:
    std::vector<int> heard;

private:
    void OnItem(int id) override { heard.push_back(id); }
};

TEST(Dialog, HasPagesBehindTabs)
{
    // Id 11 is a button here and a radio button on both pages, which shows that the ids don't mix.
    constexpr DialogItem tabs[] = {{Tabs, 5}, {Buttons}, {DefaultPush, 11, "OK"}, {End}};
    // Declared before the dialog, so the pages outlive it.
    TestPage first, second;
    TestDialog dialog(0, tabs);
    dialog.AddPage(5, "First", first, kItems);
    dialog.AddPage(5, "Second", second, kItems);
    ASSERT_TRUE(dialog.ShowModeless(false));
    first.Check(12, true);
    EXPECT_FALSE(second.IsChecked(12));
    EXPECT_EQ(dialog.Text(11), "OK");
    EXPECT_TRUE(IsWindowVisible(first.Item(12)));

    // For tabs the value is the index of the page in front, counted from 0.
    dialog.SetValue(5, 1);
    EXPECT_EQ(dialog.Value(5), 1);
    EXPECT_TRUE(IsWindowVisible(second.Item(12)));
    static_cast<QAbstractButton*>(dvhost_widget(second.Item(11)))->click();
    // The click is told to its own page alone. The dialog has heard nothing, not even of the page
    // changed by SetValue().
    EXPECT_EQ(second.heard, std::vector({11}));
    EXPECT_EQ(first.heard, std::vector<int>());
    EXPECT_EQ(dialog.heard, std::vector<int>());
}

TEST(Dialog, OffersColorsAndPictures)
{
    constexpr DialogItem items[] = {
        {Group, 1, "Colors", 8},
        {Swatch, 403},
        {Swatch, 404},
        {Swatch, 405},
        {End},
        {DropDown, 2},
    };
    TestDialog dialog(0, items);
    dialog.SetSwatchColor(403, RGB(0, 128, 0));
    dialog.SetSwatchColor(404, RGB(200, 0, 0));
    dialog.Check(403, true);
    const HBITMAP dash = CreateCompatibleBitmap(0, 40, 12);
    dialog.SetLines(2, {"Dash"});
    dialog.SetPictures(2, {dash});
    // The list must not depend on the caller's bitmap, which is deleted before the dialog is even
    // shown.
    DeleteObject(dash);
    ASSERT_TRUE(dialog.ShowModeless(false));

    // Swatches in a group exclude each other like radio buttons, and only the clicked one is told.
    static_cast<QAbstractButton*>(dialog.widget(404))->click();
    EXPECT_FALSE(dialog.IsChecked(403));
    EXPECT_EQ(dialog.heard, std::vector({404}));
    EXPECT_EQ(dialog.SwatchColor(404), RGB(200, 0, 0));
    const QImage shown = dialog.widget(404)->grab().toImage();
    EXPECT_EQ(shown.pixelColor(shown.rect().center()), QColor(200, 0, 0));
}

TEST(Dialog, MayBeDeletedByWhatItTells)
{
    auto dialog = std::make_unique<TestDialog>();
    ASSERT_TRUE(dialog->ShowModeless(false));
    // Deletes the dialog in the middle of its own message and then handles the events left over.
    // When the click returns, nothing on the way back may touch the dialog.
    dialog->react = [&] {
        dialog.reset();
        dvhost_pump(0);
    };
    static_cast<QAbstractButton*>(dialog->widget(IDOK))->click();
    EXPECT_EQ(dialog, nullptr);
}

TEST(Dialog, FitsOnTheScreen)
{
    // Far more rows than a screen has room for, followed by the row with OK and Cancel.
    std::vector<DialogItem> items(200, {Check, 0, "One of very many"});
    items.insert(items.end(), std::end(kItems) - 4, std::end(kItems));
    TestDialog dialog(0, items);
    ASSERT_TRUE(dialog.ShowModeless(false));
    const auto* window = static_cast<QWidget*>(dvhost_widget(dialog.GetSafeHwnd()));
    EXPECT_TRUE(window->screen()->geometry().contains(window->geometry()));
    // The button's position is translated into the window's coordinates, to see that the whole
    // button lies inside and can be reached.
    EXPECT_TRUE(window->rect().contains(
        QRect(dialog.widget(IDOK)->mapTo(window, QPoint()), dialog.widget(IDOK)->size())));
}

TEST(Dialog, KeepsControlsInOneColumnAtTheLeft)
{
    constexpr DialogItem items[] = {{Group, 1, "Detail"}, {Radio, 2, "Full"}, {DropDown, 3}, {End}};
    TestDialog dialog(0, items);
    // One very long line in the list must not make the window as wide as the line.
    dialog.SetLines(3, {std::string(500, 'x')});
    ASSERT_TRUE(dialog.ShowModeless(false));
    auto* window = static_cast<QWidget*>(dvhost_widget(dialog.GetSafeHwnd()));
    EXPECT_LT(window->width(), window->screen()->availableGeometry().width() - 100)
        << "whatever is in a list";
    const int before = dialog.widget(2)->x();
    window->resize(2000, window->height());
    // Lets the layout follow the new size before the positions are read; the extra width must not
    // shift or centre the controls.
    dvhost_pump(0);
    EXPECT_EQ(dialog.widget(2)->x(), before);
    EXPECT_EQ(dialog.widget(3)->x(), before);
}

TEST(Dialog, DoesNotComeUpWithoutADisplay)
{
    if (!isSecondProcess())
        return runAgain("DVPLATFORM_ATTENDED= QT_QPA_PLATFORM=offscreen");
    TestDialog dialog;
    // -1 is the result of neither button, so a caller can tell a dialog that did not come up from
    // one that was cancelled.
    EXPECT_EQ(dialog.DoModal(), -1);
    EXPECT_FALSE(dialog.ShowModeless(false));
}

} // namespace
