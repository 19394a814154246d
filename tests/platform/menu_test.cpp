/*
 * Opens real popup menus and checks which commands reach their owner window. Since TrackPopupMenu
 * blocks until the menu closes, a test hands its action to track(), which starts a timer; hear()
 * runs the action from inside the menu's loop and collects the commands that arrive. A second,
 * later timer closes a menu that the action left open. The tests then compare the collected
 * commands, or look items up by id and by submenu handle.
 */
#include "platform/menu.h"

#include "dvhost.h"
#include "platform/window.h"

#include <QApplication>
#include <QKeyEvent>
#include <QWidget>

#include <functional>
#include <gtest/gtest.h>
#include <utility>
#include <vector>

namespace {

/// Opens its menu and acts while that shows.
class MenuTest : public testing::Test {
protected:
    MenuTest()
    {
        AppendMenuItem(menu, 100, "&Color");
        AppendMenuSeparator(menu);
        AppendMenuItem(sizes, 200, "&Large");
        // The largest number of 16 bits, which has to come back as 65535 and not as -1.
        AppendMenuItem(sizes, 65535, "&Small");
        AppendSubMenu(menu, sizes, "&Size");
    }
    ~MenuTest() override
    {
        dvhost_destroy(owner);
        DestroyMenu(menu);
    }

    // Returns what TrackPopupMenu does. The commands are cleared first, so afterwards they hold
    // those of this menu alone.
    bool track(std::function<void()> act)
    {
        actions = {std::move(act)};
        dvhost_timer(owner, 1, 10);
        dvhost_timer(owner, 2, 2000); // a menu that nothing closes would block for good
        commands.clear();
        const bool shown = TrackPopupMenu(menu, {50, 50}, owner);
        dvhost_kill_timer(owner, 1);
        dvhost_kill_timer(owner, 2);
        return shown;
    }

    static std::int64_t hear(
        std::int32_t window, std::uint32_t message, std::uint64_t wParam, std::int64_t, void* user)
    {
        auto& test = *static_cast<MenuTest*>(user);
        if (message == WM_COMMAND)
            test.commands.push_back(static_cast<int>(wParam));
        if (message == WM_TIMER && wParam == 2)
            dvhost_menu_choose(0);
        if (message == WM_TIMER && wParam == 1) {
            // Timers repeat, so this one is stopped before the action, which may take longer than
            // its 10 ms or destroy the window.
            dvhost_kill_timer(window, 1);
            test.actions.front()();
        }
        return 0;
    }

    HMENU menu = CreatePopupMenu();
    HMENU sizes = CreatePopupMenu();
    HWND owner = dvhost_window(0, 200, 100, 1, hear, this);
    std::vector<std::function<void()>> actions;
    std::vector<int> commands;
};

// Sends the key straight to the open popup, so the test doesn't depend on which window has the
// focus.
void press(Qt::Key code)
{
    QWidget* popup = QApplication::activePopupWidget();
    ASSERT_NE(popup, nullptr);
    QKeyEvent event(QEvent::KeyPress, code, {});
    QCoreApplication::sendEvent(popup, &event);
}

TEST_F(MenuTest, SendsWhatIsChosen)
{
    const struct {
        const char* what;
        std::function<void()> act;
        std::vector<int> commands;
    } cases[] = {
        {"first by key",
            [] {
                press(Qt::Key_Down);
                press(Qt::Key_Return);
            },
            {100}},
        {"escape", [] { press(Qt::Key_Escape); }, {}},
        {"submenu", [] { EXPECT_TRUE(dvhost_menu_choose(65535)); }, {65535}},
        {"closed from outside", [] { EXPECT_TRUE(dvhost_menu_choose(0)); }, {}},
        {"greyed",
            [&] {
                // A refused choice leaves the menu open, so the next one can still be made.
                EXPECT_FALSE(dvhost_menu_choose(200));
                EXPECT_TRUE(dvhost_menu_choose(100));
            },
            {100}},
        {"greyed submenu",
            [&] {
                // Done while the menu shows: with its submenu greyed, the item inside can't be
                // chosen either.
                EnableMenuItem(menu, sizes, false);
                EXPECT_FALSE(dvhost_menu_choose(65535));
                dvhost_menu_choose(0);
            },
            {}},
        {"owner destroyed", [&] { dvhost_destroy(owner); }, {}},
    };
    for (const auto& c : cases) {
        // Greyed before the menu opens, and through the outer menu although the item is in the
        // submenu. It stays so for the cases after it; the one that destroys the owner has to be
        // last.
        if (c.what == std::string("greyed")) {
            EXPECT_TRUE(EnableMenuItem(menu, 200, false));
        }
        EXPECT_TRUE(track(c.act)) << c.what;
        EXPECT_EQ(commands, c.commands) << c.what;
    }
}

TEST_F(MenuTest, FindsItemsByIdAndBySubmenu)
{
    MenuItemState state;
    EXPECT_TRUE(CheckMenuItem(menu, 200, true));
    EXPECT_TRUE(track([] {
        // Room for three letters and the closing zero, so "&Large" arrives as "&La".
        char text[4] = "";
        int state = 0;
        EXPECT_TRUE(dvhost_menu_item(200, text, sizeof text, &state));
        EXPECT_STREQ(text, "&La");
        EXPECT_EQ(state, DVHOST_MENU_CHECKED);
        EXPECT_FALSE(dvhost_menu_item(201, nullptr, 0, nullptr));
        dvhost_menu_choose(0);
    }));
    EXPECT_FALSE(dvhost_menu_item(200, nullptr, 0, nullptr)) << "no menu is open";
    EXPECT_TRUE(GetMenuItem(menu, sizes, state));
    EXPECT_EQ(state.text, "&Size");
    // The outer menu already contains sizes, so this would make a circle.
    EXPECT_FALSE(AppendSubMenu(sizes, menu, "endless"));
    // The submenu goes with its item: its handle dies, item 200 is no longer found, and "&Color"
    // and the separator remain.
    EXPECT_TRUE(DeleteMenu(menu, sizes));
    EXPECT_FALSE(IsHandle(sizes, HandleKind::Menu));
    EXPECT_FALSE(DeleteMenu(menu, 200));
    EXPECT_EQ(GetMenuItemCount(menu), 2);
}

} // namespace
