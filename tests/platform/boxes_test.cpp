/*
 * Checks message boxes, the choice of colors and files, and popup menus in three situations. With
 * a prompt callback set, the host's answer decides and is turned into a button the box really has.
 * Without one a real Qt dialog opens, and a timer set beforehand plays the user. With nobody to
 * ask, the calls return at once as if cancelled.
 */
#include "platform/dialog.h"

#include "dvhost.h"
#include "platform/SecondProcess.h"
#include "platform/menu.h"
#include "platform/window.h"

#include <QAbstractButton>
#include <QApplication>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QTimer>

#include <cstring>
#include <functional>
#include <gtest/gtest.h>
#include <string>

namespace {

/// Answers in the user's place for as long as it lives.
class Answerer {
public:
    // The callback gets the address of this object, so it must stay where it is. The destructor
    // clears the callback whoever set it, so two of these should not overlap.
    explicit Answerer(std::function<int(dvhost_prompt&)> answer) : m_answer(std::move(answer))
    {
        dvhost_on_prompt(
            [](dvhost_prompt* prompt, void* user) { return static_cast<Answerer*>(user)->m_answer(*prompt); },
            this);
    }
    ~Answerer() { dvhost_on_prompt(nullptr, nullptr); }

private:
    std::function<int(dvhost_prompt&)> m_answer;
};

TEST(Boxes, AskTheHostFirst)
{
    // An answer the box has no button for falls back to one it has: Cancel gives IDOK where OK is
    // the only button, and OK gives IDCANCEL in a box with Retry and Cancel.
    const struct {
        Buttons buttons;
        int answer;
        int result;
    } cases[] = {
        {Buttons::Ok, DVHOST_ANSWER_OK, IDOK},
        {Buttons::Ok, DVHOST_ANSWER_CANCEL, IDOK},
        {Buttons::OkCancel, DVHOST_ANSWER_OK, IDOK},
        {Buttons::RetryCancel, DVHOST_ANSWER_RETRY, IDRETRY},
        {Buttons::RetryCancel, DVHOST_ANSWER_OK, IDCANCEL},
    };
    for (const auto& c : cases) {
        const Answerer answerer([&](dvhost_prompt& prompt) {
            EXPECT_EQ(prompt.kind, DVHOST_PROMPT_MESSAGE);
            EXPECT_STREQ(prompt.text, "Disk full");
            return c.answer;
        });
        EXPECT_EQ(MessageBox(0, "Disk full", "Error", c.buttons, Icon::Question), c.result);
    }

    const Answerer answerer([&](dvhost_prompt& prompt) {
        // One answerer serves both questions below; the path is filled in only where the question
        // brings room for one.
        prompt.color = RGB(1, 2, 3);
        if (prompt.path)
            std::strncpy(prompt.path, "/tmp/chart.bmp", prompt.path_size);
        return DVHOST_ANSWER_OK;
    });
    COLORREF color = 0;
    std::string path = "old";
    EXPECT_TRUE(ChooseColor(0, color));
    EXPECT_EQ(color, RGB(1, 2, 3));
    EXPECT_TRUE(ChooseSaveFile(0, "Bitmap (*.bmp)|*.bmp|", "bmp", path));
    EXPECT_EQ(path, "/tmp/chart.bmp");
}

TEST(Boxes, ShowAndEndWithTheirOwner)
{
    const HWND owner = dvhost_window(0, 100, 100, 1, nullptr, nullptr);
    // Has to be called before the box opens, since the box blocks its caller and runs the events
    // itself. The action is captured by value because the timer fires after this has returned.
    const auto whileOpen = [](const std::function<void(QWidget&)>& act) {
        QTimer::singleShot(20, qApp, [=] {
            ASSERT_NE(QApplication::activeModalWidget(), nullptr);
            act(*QApplication::activeModalWidget());
        });
    };
    whileOpen([](QWidget& box) { dynamic_cast<QMessageBox&>(box).button(QMessageBox::Retry)->click(); });
    EXPECT_EQ(MessageBox(owner, "Again?", "Error", Buttons::RetryCancel, Icon::Question), IDRETRY);

    std::string path;
    whileOpen([](QWidget& box) {
        auto& dialog = dynamic_cast<QFileDialog&>(box);
        // "All" comes without its pattern and gets it appended; "Picture (*.png)" already shows it
        // and stays as it is.
        EXPECT_EQ(dialog.nameFilters(), QStringList({"Picture (*.png)", "All (*.*)"}));
        // As a user types it: selectFile() leaves the field alone while that has the focus.
        dialog.findChild<QLineEdit*>("fileNameEdit")->setText("/tmp/new-chart");
        // accept() is protected in QFileDialog but public in QDialog, hence the cast.
        static_cast<QDialog&>(dialog).accept();
    });
    EXPECT_TRUE(ChooseSaveFile(owner, "Picture (*.png)|*.png|All|*.*|", "png", path));
    // The typed name had no extension, so the default "png" was added.
    EXPECT_EQ(path, "/tmp/new-chart.png");

    // Comes last because the owner is gone afterwards. Its box closes with it and counts as
    // cancelled.
    whileOpen([=](QWidget&) { dvhost_destroy(owner); });
    EXPECT_EQ(MessageBox(owner, "Again?", "Error", Buttons::RetryCancel, Icon::Question), IDCANCEL);
}

// A server that cannot write a file must not wait for a user who is not there.
TEST(Boxes, CountAsCancelledWithoutADisplay)
{
    if (!isSecondProcess())
        return runAgain("DVPLATFORM_ATTENDED= QT_QPA_PLATFORM=offscreen");
    // The result is one the box could have given: IDCANCEL where there is such a button, IDOK
    // below where there is not.
    EXPECT_EQ(MessageBox(0, "Again?", "Error", Buttons::RetryCancel, Icon::Question), IDCANCEL);
    EXPECT_EQ(MessageBox(0, "Failed", "Error", Buttons::Ok, Icon::Error), IDOK);
    COLORREF color = 0;
    EXPECT_FALSE(ChooseColor(0, color));

    const HMENU menu = CreatePopupMenu();
    AppendMenuItem(menu, 1, "One");
    const HWND owner = dvhost_window(0, 100, 100, 1, nullptr, nullptr);
    EXPECT_FALSE(TrackPopupMenu(menu, {0, 0}, owner));
    dvhost_destroy(owner);
    DestroyMenu(menu);
}

} // namespace
