/*
 * Runs the chart's dialogs without showing them: the fixture Dialogs puts FakeDialog's functions
 * into the shared dialogFactory(), and the chart then gets fakes that end with a preset result and
 * log their calls. The tests compare that log, the chart's fields and the notifications its window
 * received. The last test needs no dialog and checks how export sizes are converted.
 */
#include "LiveChart.h"
#include "base/Scope.h"
#include "entity/export/ExportRequest.h"
#include "talvordl.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

/// Stands in for every dialog and ends as the test says.
class FakeDialog : public ChartDialog {
public:
    // Static because the dialogs are created through the factory, out of the tests' reach. The
    // fixture clears just the log; result and startPage keep their values from test to test.
    static inline int result = DVDR_CANCEL;
    static inline std::string log;
    static inline int startPage = -1;

    static DialogFactory::Dialog customize(HWND, RBaseEnt&, int page)
    {
        startPage = page;
        return std::make_unique<FakeDialog>();
    }
    static DialogFactory::Dialog maximize(HWND, RBaseEnt&, std::vector<std::byte> state)
    {
        log += state.empty() ? "no state " : "";
        return std::make_unique<FakeDialog>();
    }

    int RunModal() override { return result; }
    bool Open(bool topmost) override
    {
        log += topmost ? "open on top " : "open ";
        return true;
    }
    bool BringForward() override
    {
        log += "forward ";
        return true;
    }
};

class Dialogs : public testing::Test {
protected:
    Dialogs()
    {
        FakeDialog::log.clear();
        dialogFactory().customize = FakeDialog::customize;
        dialogFactory().maximize = FakeDialog::maximize;
    }
    ~Dialogs() override { dialogFactory() = before; }

    // Copied before the constructor's body replaces the factories, so the destructor can put the
    // former ones back.
    const DialogFactory before = dialogFactory();
    ChartWindow window;
    LiveChart& chart = *window.chart;
};

TEST_F(Dialogs, CustomizationEndsInTheChosenCopy)
{
    // OK makes the customized copy the active one: the user's, unless nCustomizePrimary is set.
    // DVDR_ORIGINAL turns the user's copy off. Cancelling, or a result of -1, leaves it active,
    // draws nothing and tells the host nothing.
    const struct {
        int result;
        int customizePrimary;
        int usersCopy;
        std::string done;
        std::vector<int> told;
    } cases[] = {
        {DVDR_OK, 1, 0, "draw", {DVN_CUSTOMIZEDONE}},
        {DVDR_OK, 0, 1, "draw", {DVN_CUSTOMIZEDONE}},
        {DVDR_ORIGINAL, 0, 0, "draw", {DVN_CUSTOMIZEDONE}},
        {DVDR_CANCEL, 0, 1, "", {}},
        {-1, 0, 1, "", {}},
    };
    chart.nModalDialogs = 1;
    for (const auto& c : cases) {
        FakeDialog::result = c.result;
        chart.nCustomizePrimary = c.customizePrimary;
        chart.nUserSetActive = 1;
        EXPECT_EQ(chart.RBaseEnt::LaunchCustomize(), c.result);
        EXPECT_EQ(chart.nDialogResult, c.result);
        EXPECT_EQ(chart.nUserSetActive, c.usersCopy) << c.result;
        EXPECT_EQ(chart.take(), c.done) << c.result;
        // Focus messages say nothing about the outcome, so they are dropped before the comparison.
        window.notifications.erase(
            std::remove(window.notifications.begin(), window.notifications.end(), DVN_SETFOCUS),
            window.notifications.end());
        EXPECT_EQ(std::exchange(window.notifications, {}), c.told) << c.result;
    }
}

TEST_F(Dialogs, OpenOnceBesideTheHost)
{
    chart.nTopmostDialogs = 1;
    chart.RBaseEnt::LaunchCustomize();
    chart.RBaseEnt::LaunchCustomize();
    EXPECT_EQ(chart.ShowMaximized(), 1);
    // The second launch brings the open dialog forward instead of opening another. That "no state"
    // is absent shows that maximizing handed over a state.
    EXPECT_EQ(FakeDialog::log, "open on top forward open on top ");
    chart.nMaximizeAllowed = 0;
    EXPECT_EQ(chart.ShowMaximized(), 0);
}

TEST_F(Dialogs, ThatCannotComeUpAreFailures)
{
    dialogFactory() = {};
    for (const int modal : {0, 1}) {
        chart.nModalDialogs = modal;
        EXPECT_EQ(chart.LaunchExport(), 0);
        EXPECT_EQ(chart.ShowMaximized(), 0);
        // A modal launch reports failure as -1, a modeless one as 0.
        EXPECT_EQ(chart.RBaseEnt::LaunchCustomize(), modal ? -1 : 0);
        EXPECT_EQ(chart.nDialogOpen, 0);
    }
}

TEST_F(Dialogs, StartWithThePageThatWasAskedFor)
{
    const struct {
        int type, page, customizePrimary, tab;
    } cases[] = {
        {DVOT_SGRAPH3D, DVP_nSHOWCOLORPAGE, 1, 3},
        {DVOT_PIECHART, DVP_nSHOWCOLORPAGE, 1, 2},
        {DVOT_PIECHART, DVP_nSHOWCOLORPAGE, 0, 3},
        {DVOT_PIECHART, DVP_nSHOWSUBSETSPAGE, 0, 0},
    };
    for (const auto& c : cases) {
        chart.nObjectType = c.type;
        chart.nCustomizePrimary = c.customizePrimary;
        chart.nCustomizePage = c.page;
        chart.nModalDialogs = 1;
        FakeDialog::result = DVDR_CANCEL;
        chart.RBaseEnt::LaunchCustomize();
        EXPECT_EQ(FakeDialog::startPage, c.tab);
        // The launch uses up the page that was asked for, so the loop sets it again for each case.
        EXPECT_EQ(chart.nCustomizePage, 0);
    }
}

TEST(ExportRequest, TurnsSizesIntoUnits)
{
    enum : int { METAFILE = 0, PNG = 3, OBJECT = 4 };
    using Unit = ExportSizeUnit;
    // Metafile sizes with a unit come out in hundredths of a millimetre, so 50 mm give 5000.
    // Without a unit they are multiplied by 10, a width of 0 stays 0, and a PNG keeps its pixels.
    const struct {
        int format;
        Unit unit;
        float width, height;
        SIZE size;
    } cases[] = {
        {METAFILE, Unit::None, 1000, 666, {10000, 6660}},
        {METAFILE, Unit::None, 0, 666, {0, 666}},
        {METAFILE, Unit::Millimeters, 50, 50, {5000, 5000}},
        {OBJECT, Unit::Inches, 2, 1, {5080, 2540}},
        {METAFILE, Unit::Points, 72, 72, {2539, 2539}},
        {PNG, Unit::None, 640, 480, {640, 480}},
    };
    for (const auto& c : cases)
        EXPECT_EQ(
            (ExportRequest{.format = c.format, .unit = c.unit, .width = c.width, .height = c.height}.size()),
            c.size);
}

} // namespace
