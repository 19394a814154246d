/*
 * Checks the popup menu from both ends: which items it shows for a given chart, and what a chosen
 * command does to the chart and tells the host. The first tests build a ChartMenu and look items
 * up by command number through show. The later ones send messages to a ChartWindow, then compare
 * settings, the recorded drawing and the notifications. Those that prepare settings call
 * ReinitializeCustoms before they send the command.
 */
#include "LiveChart.h"
#include "entity/ChartMenu.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

/// "x" for an item that is not there, else its text with a mark and what is wrong with it.
std::string show(const RBaseEnt& chart, int command)
{
    // The menu is built anew on each call, so a test can change the chart between two calls and
    // see the difference.
    const ChartMenu menu(chart);
    MenuItemState state;
    if (!GetMenuItem(menu.handle(), command, state))
        return "x";
    // A checked item gets a star in front and a disabled one "(gray)" behind, as in "*&Inset" or
    // "Light Line (gray)". The ampersand belongs to the text and marks the access key.
    return (state.checked ? "*" : "") + state.text + (state.enabled ? "" : " (gray)");
}

TEST(PopupMenu, ShowsHowTheChartStands)
{
    // Each case makes its change to a fresh chart and names one item. The decimals count from
    // 53098, so 53101 stands for three and is gone when at most two are allowed. With
    // nLegendStyleItem at 1, the one item Show Legend gives way to single places and Hide Legend.
    // Several of the item settings know two ways to refuse: 0 removes an item, 2 leaves it there
    // but gray.
    const struct {
        int command;
        std::function<void(RBaseEnt&)> set;
        std::string shown;
    } cases[] = {
        {53000, [](auto& c) { c.nActiveViewingStyle = 1; }, "*&Monochrome"},
        {53001, [](auto& c) { c.bMonoSymbolsOffered = 0; }, "x"},
        {52999, [](auto& c) { c.nViewingStyleItem = 0; }, "x"},
        {53004, [](auto& c) { c.nActiveFontSize = 4; }, "*&Small"},
        {53127, [](auto&) {}, "x"},
        {53127, [](auto& c) { c.nFixedFontsItem = c.nFixedFonts = 1; }, "*&Fixed Font Size"},
        {53101, [](auto& c) { c.nMaxDataPrecision = 2; }, "x"},
        {53105, [](auto& c) { c.nMaxDataPrecision = c.nActiveDataPrecision = 7; }, "*&7 Decimals"},
        {53122, [](auto& c) { c.nBorderStyle = 3; }, "*&Inset"},
        {53131, [](auto& c) { c.nActiveQuickStyle = 3; }, "*Light Line"},
        {53131, [](auto& c) { c.nQuickStylesItem = 2; }, "Light Line (gray)"},
        {53141, [](auto& c) { c.nQuickStylesItem = 0; }, "x"},
        {53065, [](auto& c) { c.nActiveShowAnnotations = 1; }, "x"},
        {53065, [](auto& c) { c.nActiveShowAnnotations = c.nAnnotationsPresent = 1; }, "*Show &Annotations"},
        {53128, [](auto&) {}, "*&Show Legend"},
        {53128, [](auto& c) { c.nLegendStyleItem = 1; }, "x"},
        {53109, [](auto& c) { c.nLegendStyleItem = 1, c.nLegendLocation = 2; }, "*Left"},
        {53106, [](auto& c) { c.nLegendStyleItem = 1, c.nLegendShown = 0; }, "*&Hide Legend"},
        {52994, [](auto& c) { c.nMaximizeAllowed = 0; }, "x"},
        {52995, [](auto& c) { c.nExportItem = 2; }, "E&xport Dialog... (gray)"},
        {53056, [](auto& c) { c.nHelpHidden = 1; }, "x"},
    };
    for (const auto& c : cases) {
        LiveChart chart;
        c.set(chart);
        EXPECT_EQ(show(chart, c.command), c.shown) << c.command;
    }
}

/// Texts of all host items that the menu has, in the order of their commands.
std::vector<std::string> hostItems(const RBaseEnt& chart)
{
    std::vector<std::string> shown;
    // Host item i has the 30 commands from 53144 + 30 * i on, and entry k of its submenu is k
    // further. The last one of item 29 is 54043; the loop looks two further to notice items past
    // the end.
    for (int command = 53144; command <= 54045; ++command)
        if (const std::string item = show(chart, command); item != "x")
            shown.push_back(std::to_string(command) + " " + item);
    return shown;
}

TEST(HostMenuItems, BecomeItemsAndSubmenus)
{
    LiveChart chart;
    chart.szaHostItemTexts.Add("Plain");
    chart.szaHostItemTexts.Add("|");
    chart.szaHostItemTexts.Add("A|B||C");
    chart.szaHostItemTexts.Add("One|Two");
    chart.szaHostItemTexts.Add("Hidden");
    // Enable states are indexed like the commands, 30 for each item, so 4 * 30 belongs to
    // "Hidden". A 2 removes the item at once, while the 1 for "Plain" has no effect as long as
    // there are no check states.
    chart.naHostItemEnableStates.SetAtGrow(4 * 30, 2);
    chart.naHostItemEnableStates.SetAtGrow(0, 1);
    // The empty part in "A|B||C" uses up a number, so C is entry 3 of item 2: 53144 + 60 + 3 =
    // 53207. The title A is not among the commands.
    EXPECT_THAT(hostItems(chart), ElementsAre("53144 Plain", "53205 B", "53207 C"));

    // One check state makes the gray ones count.
    chart.naHostItemCheckStates.SetAtGrow(2 * 30 + 3, 1);
    EXPECT_THAT(hostItems(chart), ElementsAre("53144 Plain (gray)", "53205 B", "53207 *C"));
}

TEST(HostMenuItems, BeyondTheirNumberAreLeftOut)
{
    LiveChart chart;
    // The Z in item 1 comes after 50 bars, far beyond the 30 numbers of an item, so that item
    // contributes nothing.
    for (int item = 0; item < 40; ++item)
        chart.szaHostItemTexts.Add(item == 1 ? "T" + std::string(50, '|') + "Z" : "Item");
    chart.szaHostItemTexts.SetLabel(
        0, "Title|" + std::string("x|", 0) + [] {
            std::string many;
            for (int i = 0; i < 40; ++i)
                many += "s|";
            return many;
        }());
    const auto shown = hostItems(chart);
    // Item 0 has 40 entries, of which 1 to 29 fit. Items 2 to 29 add one each, which makes 28. The
    // last of them is 53144 + 30 * 29 = 54014.
    EXPECT_EQ(shown.size(), 29u + 28u);
    EXPECT_EQ(shown.back(), "54014 Item");
}

TEST(Commands, ChangeWhatTheyStandForAndTellTheHost)
{
    // The pointer to a member lets one loop set and read any setting. Choosing what is already set
    // does not always pass in silence: 53110 leaves the location at 3 and is still told, while
    // 53119 leaves the border at 0 and is not.
    const struct {
        int command;
        int EntitySettings::*setting;
        int before, after;
        bool told;
    } cases[] = {
        {53000, &EntitySettings::nViewingStyle, 0, 1, true},
        {52999, &EntitySettings::nViewingStyle, 0, 0, true},
        {53004, &EntitySettings::nFontSize, 1, 2, true},
        {53003, &EntitySettings::nFontSize, 1, 1, false},
        {53099, &EntitySettings::nDataPrecision, 3, 1, true},
        {53101, &EntitySettings::nDataPrecision, 3, 3, false},
        {53097, &EntitySettings::nDataShadows, 1, 2, true},
        {53120, &EntitySettings::nBorderStyle, 0, 1, true},
        {53119, &EntitySettings::nBorderStyle, 0, 0, false},
        {53127, &EntitySettings::nFixedFonts, 1, 0, true},
        {54144, &EntitySettings::nShowTableAnnotations, 1, 0, true},
        {53065, &EntitySettings::nShowAnnotations, 0, 1, true},
        {53106, &EntitySettings::nLegendShown, 1, 0, true},
        {53106, &EntitySettings::nLegendShown, 0, 0, false},
        {53110, &EntitySettings::nLegendLocation, 3, 3, true},
        {53141, &EntitySettings::nBitmapsAndGradients, 0, 1, true},
        {53132, &EntitySettings::nBorderStyle, 0, 2, true},
    };
    for (const auto& c : cases) {
        ChartWindow window;
        RBaseEnt& chart = *window.chart;
        chart.*c.setting = c.before;
        chart.ReinitializeCustoms();
        EXPECT_EQ(window.send(WM_COMMAND, static_cast<WPARAM>(c.command)), 1);
        EXPECT_EQ(chart.*c.setting, c.after) << c.command;
        // A command that is told causes exactly one drawing and one notification; the others are
        // still handled, as the 1 returned by send shows, but cause neither.
        EXPECT_EQ(window.chart->take(), c.told ? "draw" : "") << c.command;
        EXPECT_EQ(window.notifications, c.told ? std::vector{DVN_POPUPMENU} : std::vector<int>{})
            << c.command;
    }
}

TEST(Commands, ChangeTheUsersCopyWhenThePrimaryOneIsTheHosts)
{
    ChartWindow window;
    RBaseEnt& chart = *window.chart;
    // With 0 the primary settings belong to the host, so the command must write to the user's set
    // and leave nViewingStyle as it is.
    chart.nCustomizePrimary = 0;
    chart.szLabelFont = "Courier";
    chart.nUserFontSize = 0;
    chart.ReinitializeCustoms();
    // This comes after ReinitializeCustoms, as a layout would do it, so that the active size
    // differs from the stored ones.
    chart.nActiveFontSize = 2; // a layout made room
    window.send(WM_COMMAND, 53000);
    EXPECT_EQ(chart.nViewingStyle, 0);
    EXPECT_EQ(chart.nUserViewingStyle, 1);
    // The first command fills the user's set from the primary one before changing it. The size
    // therefore becomes 1, neither the 0 that stood there nor the active 2, and Courier comes
    // along.
    EXPECT_EQ(chart.nUserFontSize, 1) << "the size that a small window asked for was stored";
    EXPECT_EQ(chart.szUserLabelFont, "Courier");
    EXPECT_EQ(chart.nUserSetActive, 1);
    EXPECT_EQ(chart.nActiveViewingStyle, 1);
}

TEST(Commands, ForQuickStylesLeaveTheUserWhatNoStyleHas)
{
    constexpr int bitmaps = 53141, darkLine = 53139;
    constexpr COLORREF users = 0x123456;
    for (const int command : {bitmaps, darkLine}) {
        ChartWindow window;
        RBaseEnt& chart = *window.chart;
        chart.nCustomizePrimary = 0;
        // The user's set is already in use, so the command changes it in place and does not fill
        // it from the primary one.
        chart.nUserSetActive = 1;
        chart.dwUserMonoDeskBackColor = chart.dwUserDeskBackColor = users;
        chart.ReinitializeCustoms();
        window.send(WM_COMMAND, static_cast<WPARAM>(command));
        EXPECT_EQ(chart.dwUserMonoDeskBackColor, users) << command;
        // Only the command for a style may replace the desk color. The bitmaps command must leave
        // it, and neither may touch the monochrome one.
        EXPECT_EQ(chart.dwUserDeskBackColor == users, command == bitmaps) << "without a style";
    }
}

TEST(Commands, OfTheHostAreHandedOver)
{
    ChartWindow window;
    // This is entry 4 of item 2. The chart stores both numbers for the host to read and draws
    // nothing.
    EXPECT_EQ(window.send(WM_COMMAND, 53144 + 30 * 2 + 4), 1);
    EXPECT_EQ(window.chart->nHostItemChosen, 2);
    EXPECT_EQ(window.chart->nHostSubItemChosen, 4);
    EXPECT_THAT(window.notifications, ElementsAre(DVN_HOSTMENUITEM));
    EXPECT_EQ(window.chart->take(), "");
}

TEST(PopupMenu, OpensUnderTheMouseAndSendsTheChoice)
{
    ChartWindow window;
    // The menu opens while the click is being handled, so the choice has to come from inside, on a
    // timer message. The timer is stopped first, or it could fire again and choose twice.
    window.react = [&](std::uint32_t message, WPARAM) {
        if (message != WM_TIMER)
            return;
        dvhost_kill_timer(window.host, 1);
        EXPECT_EQ(dvhost_menu_choose(53000), 1);
    };
    // The timer must run before the click is sent, since nothing after send is reached while the
    // menu is open.
    dvhost_timer(window.host, 1, 10);
    window.send(WM_RBUTTONDOWN, MK_RBUTTON, MakeLong(20, 30));
    EXPECT_EQ(window.chart->nViewingStyle, 1);
    EXPECT_THAT(window.notifications, testing::IsSupersetOf({DVN_POPUPMENU, DVN_RBUTTONDOWN}));

    window.chart->nPopupMenuAllowed = 0;
    EXPECT_EQ(window.chart->LaunchPopupMenu(1, 1), 0);
}

} // namespace
