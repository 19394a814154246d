/*
 * Checks a chart's popup menu: which items it offers, how they look and what their commands
 * change. Charts have two copies of many settings, the host's and the user's; nCustomizePrimary
 * says which of them a command writes and nUserSetActive which is in force. Most tests set fields,
 * run a command and compare both copies, and some run it through a window to hear what the host is
 * told. Pictures are counted instead of drawn.
 */
#include "LiveChart.h"
#include "dvmethods.h"
#include "entity/ChartMenu.h"
#include "kinds/graph/Graph.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/pgraph/PGraph.h"
#include "kinds/pie/PieChart.h"
#include "kinds/sgraph/SGraph.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// A category graph that counts its pictures.
class CountingGraph : public Graph {
public:
    // Makes the chart ready without a window, so that menus and commands can be tried on it
    // directly. The defaults have to be there before Reinitialize derives the present state from
    // them.
    CountingGraph()
    {
        SetResources(&LibraryResources::instance());
        InitDefaults();
        Reinitialize();
    }
    // Draws nothing and reports success, so the count tells how often a command asked for a new
    // picture.
    int BuildImage(PictureFor, SIZE) override
    {
        ++pictures;
        return 1;
    }
    int pictures = 0;
};

/// "x" for an item that is not there, else its text with a mark and what is wrong with it.
std::string show(const RBaseEnt& chart, int command)
{
    // Made for each question, since the menu reflects the chart as it is at that moment.
    const ChartMenu menu(chart);
    MenuItemState state;
    if (!GetMenuItem(menu.handle(), command, state))
        return "x";
    return (state.checked ? "*" : "") + state.text + (state.enabled ? "" : " (gray)");
}

/// While it draws lines.
void stackBelowZero(Graph& chart)
{
    // Stacks are unlocked and the horizontal item is allowed, so that the -9 alone decides what is
    // missing from the menu: both kinds of stacked bars stay, while 53014, 53017 and 53030 go.
    chart.nStackedMethodsLocked = 0;
    chart.nHorizontalBarStackedItem = 1;
    chart.nSubsets = chart.nPoints = 2;
    chart.faYData = {5, 2, 7, -9};
    chart.Reinitialize();
}

TEST(GraphMenu, OffersWhatTheChartCanShow)
{
    const struct {
        int command;
        // Runs after the constructor's Reinitialize, and apart from stackBelowZero nothing
        // calculates the chart again. That is why some cases write fields of the present state,
        // such as m_nAxisMethod, where a host would change the setting.
        std::function<void(Graph&)> set;
        std::string shown;
    } cases[] = {
        {53010, [](auto&) {}, "*Line"},
        {53011, [](auto& c) { c.m_nAxisMethod[FIRST_AXIS] = DVGPM_BAR; }, "*Bar"},
        {53010,
            [](auto& c) {
                c.naSubsetsPerAxis = {1, 1};
            },
            "x"},
        {53010, [](auto& c) { c.nPlottingMethodsChangeable = 0; }, "x"},
        {53016, [](auto&) {}, "x"},
        {53016, stackBelowZero, "Bar Stacked"},
        {53014, stackBelowZero, "x"},
        {53017, stackBelowZero, "x"},
        {53029, stackBelowZero, "Horz Bar Stacked"},
        {53030, stackBelowZero, "x"},
        {53029, [](auto& c) { c.nHorizontalBarStackedItem = 1; }, "x"},
        {53014, [](auto& c) { c.nStackedMethodsLocked = 0; }, "Area Stacked"},
        {53014, [](auto& c) { c.nStackedMethodsLocked = 0, c.nStacksFloating = 1; }, "x"},
        {53021, [](auto&) {}, "x"},
        {53021, [](auto& c) { c.axes[FIRST_AXIS].nHighLowVariant = 5; }, "Candle Stick"},
        {53021, [](auto& c) { c.axes[FIRST_AXIS].nHighLowVariant = 6; }, "Undefined"},
        {53042, [](auto&) {}, "*&Show X and Y Axis Grid Lines"},
        {53046, [](auto& c) { c.nGridInFrontItem = 2, c.m_bCurGridInFront = 1; }, "*Grid in &Front (gray)"},
        {54145, [](auto& c) { c.nXTicksExtendedItem = 1; }, "x"},
        {53049, [](auto& c) { c.m_nCurGraphAndTable = 2; }, "*&Both Graph and Table"},
        {53049, [](auto& c) { c.nAnyTableItem = 0; }, "x"},
        {53069, [](auto&) {}, "Slanted"},
        {53069, [](auto& c) { c.nXDateMode = 1; }, "x"},
        {53041, [](auto& c) { c.nComparisonAsNormalItem = 1; }, "x"},
        {53041,
            [](auto& c) {
                // The option alone does not bring the item, as the case before shows; the first
                // axis also needs a comparison subset among its own.
                c.nComparisonAsNormalItem = 1, c.subsetRuns[FIRST_AXIS] = {0, 1},
                c.subsetRoles = {SubsetRole::Comparison};
            },
            "Comparison Subsets as &Normal"},
        {53111, [](auto& c) { c.nLegendStyleItem = 1, c.nLegendStyle = 4; }, "*&Inside Axis"},
        {53112, [](auto& c) { c.nLegendStyleItem = 1; }, "x"},
        {53112,
            [](auto& c) {
                // A place outside the axes is offered when there are two of them, and not with the
                // single axis of the case before.
                c.nLegendStyleItem = 1, c.naSubsetsPerAxis = {1, 1};
            },
            "&Outside Axis"},
        {53053, [](auto&) {}, "x"},
        {53053, [](auto& c) { c.nZoomDirections = 3; }, "Undo &Zoom (gray)"},
        {53053, [](auto& c) { c.nZoomDirections = 3, c.nZoomed = 1; }, "Undo &Zoom"},
    };
    for (const auto& c : cases) {
        CountingGraph chart;
        c.set(chart);
        EXPECT_EQ(show(chart, c.command), c.shown) << c.command;
    }
}

TEST(GraphMenu, ChangesTheCopyThatUsersCustomize)
{
    const struct {
        int command;
        // A case fills either the two pointers into the axis or the two into the chart; the other
        // pair is null, and the checks choose by whether host is set.
        int AxisSettings::*hostOfAxis;
        int AxisSettings::*userOfAxis;
        int BaseGrph::*host;
        int BaseGrph::*user;
        int value;
    } cases[] = {
        {53011, &AxisSettings::nPlottingMethod, &AxisSettings::nUserPlottingMethod, {}, {}, DVGPM_BAR},
        {53044, {}, {}, &BaseGrph::nGridLineControl, &BaseGrph::nUserGridLineControl, 2},
        {53046, {}, {}, &BaseGrph::nGridInFront, &BaseGrph::nUserGridInFront, 1},
        {53049, {}, {}, &BaseGrph::nGraphAndTable, &BaseGrph::nUserGraphAndTable, 2},
        {53064, {}, {}, &BaseGrph::nMarkDataPoints, &BaseGrph::nUserMarkDataPoints, 1},
        {53067, {}, {}, &BaseGrph::nPointLabelOrientation, &BaseGrph::nUserPointLabelOrientation, 1},
    };
    for (const auto& c : cases)
        for (const bool primary : {true, false}) {
            CountingGraph chart;
            AxisSettings& axis = chart.axes[FIRST_AXIS];
            chart.nCustomizePrimary = primary;
            chart.RunCommand(Command{c.command});
            // The copy that is being customized gets the new value and the other must keep its 0.
            // So with nCustomizePrimary set, 53044 leaves 2 in the host's grid lines and 0 in the
            // user's.
            EXPECT_EQ(c.host ? chart.*c.host : axis.*c.hostOfAxis, primary ? c.value : 0) << c.command;
            EXPECT_EQ(c.host ? chart.*c.user : axis.*c.userOfAxis, primary ? 0 : c.value) << c.command;
            EXPECT_EQ(chart.nUserSetActive, !primary);
            // One command makes one picture, however many fields it stores.
            EXPECT_EQ(chart.pictures, 1);
        }
}

TEST(GraphMenu, LeavesTheHostWhatTheCommandWasNotAbout)
{
    constexpr int points = 53012, gridLines = 53044;
    for (const int command : {points, gridLines}) {
        SGraph chart;
        chart.InitDefaults();
        // The user's copy is in force and differs from the host's in method, marks and labels. The
        // command then writes to the host's copy and switches to it.
        chart.nUserSetActive = 1;
        chart.nUserMarkDataPoints = chart.nUserDataLabelsShown = 1;
        chart.axes[FIRST_AXIS].nUserPlottingMethod = DVGPM_BAR;
        chart.Reinitialize();
        chart.RunCommand(Command{command});
        EXPECT_EQ(chart.nUserSetActive, 0);
        // The command for points changes the method and the one for grid lines leaves it at lines;
        // neither may bring along the user's bars, marks or labels.
        EXPECT_EQ(chart.axes[FIRST_AXIS].nPlottingMethod, command == points ? DVGPM_POINTS : DVGPM_LINE);
        EXPECT_EQ(chart.nMarkDataPoints, 0);
        EXPECT_EQ(chart.nDataLabelsShown, 0);
    }
}

TEST(GraphMenu, KeepsShowingAllPointsWhenTheirNumberGrows)
{
    CountingGraph chart;
    chart.nCustomizePrimary = 0;
    chart.naRandomSubsetsToGraph = {0};
    chart.RunCommand(Command{53011});
    EXPECT_THAT(chart.naUserRandomSubsetsToGraph.values(), ElementsAre(0));
    // The command has filled the user's copy, including the choice of subsets. Had it stored the
    // number of points of that time as well, the chart would now stop at half of its data.
    chart.nPoints *= 2;
    chart.Reinitialize();
    EXPECT_EQ(chart.m_nPointsToGraphActive, chart.nPoints);
}

TEST(GraphMenu, PutsTheLegendBackAsItWas)
{
    CountingGraph chart;
    chart.nLegendStyle = 1;
    // No style has been put aside yet.
    chart.nSavedLegendStyle = -1;
    chart.naSubsetsPerAxis = {1, 1};
    for (const auto& [command, style] :
        std::initializer_list<std::pair<int, int>>{{53111, 2}, {53107, 1}, {53112, 3}, {53110, 1}}) {
        // The commands run on one chart, one after another, because the style to go back to is
        // remembered in between: 53107 and 53110 both have to return to style 1, whichever style
        // came before them.
        chart.RunCommand(Command{command});
        EXPECT_EQ(chart.nLegendStyle, style) << command;
    }
    EXPECT_EQ(chart.nLegendLocation, 3);
    EXPECT_EQ(chart.nAxesSeparated, 1) << "between the axes there is room only when they are separated";
}

TEST(GraphMenu, TellsTheHostOfChangesOnly)
{
    WindowWith<CountingGraph> window;
    Graph& chart = *window.chart;
    // Returns what the host hears of one command. Notifications and pictures from before are
    // cleared, and DVN_CUSTOMSAPPLIED is left out so that the tests can name the rest exactly.
    const auto heard = [&](int command) {
        window.notifications.clear();
        window.chart->pictures = 0;
        window.send(WM_COMMAND, static_cast<WPARAM>(command));
        std::erase(window.notifications, DVN_CUSTOMSAPPLIED);
        return window.notifications;
    };
    // The chart shows lines already, so choosing lines makes no picture and tells nobody.
    EXPECT_THAT(heard(53010), IsEmpty());
    EXPECT_EQ(window.chart->pictures, 0);
    EXPECT_THAT(heard(53011), ElementsAre(DVN_POPUPMENU));
    EXPECT_THAT(heard(53143), ElementsAre(DVN_POPUPMENU));
    EXPECT_EQ(chart.axes[AxisNumber{5}].nYTicksExtended, 1) << "all axes follow";
    // Without a direction to zoom in, the command is treated like any other item and does not send
    // DVN_ZOOMOUT.
    EXPECT_THAT(heard(53053), ElementsAre(DVN_POPUPMENU)) << "nothing can be zoomed";
}

TEST(GraphMenu, UndoesAZoom)
{
    WindowWith<CountingGraph> window;
    Graph& chart = *window.chart;
    chart.nZoomDirections = 3;
    chart.nPointsToGraph = 3;
    chart.nFirstPointShown = 2;
    const auto undo = [&] {
        window.notifications.clear();
        window.send(WM_COMMAND, 53053);
        // The host hears of the command even when the chart is not zoomed, as in the first call
        // below.
        EXPECT_THAT(window.notifications, testing::Contains(DVN_ZOOMOUT));
    };
    undo();
    EXPECT_EQ(chart.nPointsToGraph, 3) << "a chart that is not zoomed stays as it is";

    // The second number is how many points were shown before the zoom, and undoing has to bring it
    // back.
    chart.unzoomedPoints = {1, 2, 0};
    chart.nZoomed = 1;
    undo();
    EXPECT_EQ(chart.nPointsToGraph, 2);
    EXPECT_EQ(chart.nZoomed, 0);
}

TEST(GraphMenu, UndoesAZoomWithoutAChangeOfEitherCopy)
{
    // Each copy may be the one customized and each may be in force, which makes four charts. The
    // two copies hold different values, so anything carried from one to the other would show.
    for (const int primary : {0, 1})
        for (const int user : {0, 1}) {
            CountingGraph chart;
            chart.nZoomDirections = chart.nZoomed = 3;
            chart.nCustomizePrimary = primary;
            chart.nUserSetActive = user;
            chart.nDataPrecision = 2;
            chart.nUserDataPrecision = 5;
            chart.szUserLabelFont = "Courier";
            chart.dwUserDeskBackColor = 0x123456;
            // Puts the active copy in force before the command runs, as its values are what a
            // customizing command would store.
            chart.ReinitializeCustoms();
            chart.RunCommand(Command::UndoZoom);
            EXPECT_EQ(chart.nZoomed, 0);
            EXPECT_EQ(chart.nUserSetActive, user);
            EXPECT_EQ(chart.nDataPrecision, 2);
            EXPECT_EQ(chart.nUserDataPrecision, 5);
            EXPECT_EQ(chart.szUserLabelFont, "Courier");
            EXPECT_EQ(chart.dwUserDeskBackColor, 0x123456);
        }
}

TEST(GraphMenu, StoresWhatIsInForceWhereNoZoomCanBeUndone)
{
    // With no zoom direction the same command acts as a customization: what is in force goes to
    // the copy that is customized, and that copy becomes active. With primary and user both 1 the
    // host's precision turns from 2 to 5; with both 0 the user's turns from 5 to 2.
    for (const int primary : {0, 1})
        for (const int user : {0, 1}) {
            CountingGraph chart;
            chart.nZoomDirections = 0;
            chart.nCustomizePrimary = primary;
            chart.nUserSetActive = user;
            chart.nDataPrecision = 2;
            chart.nUserDataPrecision = 5;
            chart.nGridLineControl = 1;
            chart.nUserGridLineControl = 3;
            chart.ReinitializeCustoms();
            chart.RunCommand(Command::UndoZoom);
            // Follows from the copy written, not from the one that was active before.
            EXPECT_EQ(chart.nUserSetActive, !primary);
            EXPECT_EQ(primary ? chart.nDataPrecision : chart.nUserDataPrecision, user ? 5 : 2);
            EXPECT_EQ(primary ? chart.nGridLineControl : chart.nUserGridLineControl, user ? 3 : 1);
        }
}

// Walks through the items and, by calling itself, through their submenus. Items without a command
// of their own are passed over; the others need a setting or an action to run and a number from
// First up to, but not including, End.
void expectToWork(std::span<const MenuItem> items)
{
    for (const MenuItem& item : items) {
        expectToWork(item.submenu);
        if (item.command != Command::None) {
            EXPECT_TRUE(item.does.setting || item.does.action) << LoadString(item.text);
            EXPECT_GE(item.command, Command::First);
            EXPECT_LT(item.command, Command::End);
        }
    }
}

TEST(PopupMenu, HasNoDeadCommands)
{
    // Charts fresh from their constructors will do, since the list of items is examined and not a
    // menu made from it.
    expectToWork(Graph().MenuItems());
    expectToWork(SGraph().MenuItems());
    expectToWork(PGraph().MenuItems());
    expectToWork(PieChart().MenuItems());
    expectToWork(SGraph3D().MenuItems());
}

} // namespace
