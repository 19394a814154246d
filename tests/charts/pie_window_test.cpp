/*
 * Puts a pie chart into a child window of a host window, drives it with Windows messages as a user
 * would, and checks its state, its pixels or what the host is told. The callback hear records
 * scroll and notification codes in heard, and react lets a test answer a notification from inside
 * that call. After properties change, update() has to run before layout or hot spots are looked
 * at. Tests that need a complete new picture also invalidate the window before shown() copies it.
 */
#include "DrawnChart.h"
#include "dvhost.h"
#include "entity/TextExport.h"
#include "kinds/pie/PieChart.h"
#include "resources/LibraryResources.h"

#include <algorithm>
#include <functional>
#include <gmock/gmock.h>
#include <memory>
#include <vector>

namespace {

using testing::ElementsAre;

/// Three pies of four slices in a window.
class PieWindow : public testing::Test {
protected:
    // The values lie pie after pie: {1, 2, 3, 4}, {4, 3, 2, 1} and {5, 1, 1, 1}, so point p of pie
    // s, both from 0, is cell 4 * s + p. What the host hears while the window comes up is dropped
    // at the end, so tests start with an empty record.
    PieWindow()
    {
        SetResources(&LibraryResources::instance());
        RegisterClass("TestedPie", 0);
        pie->InitDefaults();
        pie->nSubsets = 3;
        pie->faXData = {1, 2, 3, 4, 4, 3, 2, 1, 5, 1, 1, 1};
        pie->nDoubleClickExplodes = 2;
        pie->Create("TestedPie", WS_CHILD | WS_VISIBLE, {0, 0, 400, 300}, host, 9);
        update();
        dvhost_pump(0);
        heard.clear();
    }
    ~PieWindow() override
    {
        pie->DestroyWindow();
        dvhost_destroy(host);
    }

    void update()
    {
        pie->Reinitialize();
        pie->ResetImage();
    }
    LRESULT send(std::uint32_t message, int wParam, LPARAM lParam = 0)
    {
        return SendMessage(pie->GetSafeHwnd(), message, static_cast<WPARAM>(wParam), lParam);
    }
    Pixels shown()
    {
        // Paints what is invalid at this moment. A test that checks partial repainting must
        // therefore not invalidate the window itself before calling this.
        UpdateWindow(pie->GetSafeHwnd());
        const HDC window = GetDC(pie->GetSafeHwnd());
        const HDC memory = CreateCompatibleDC(window);
        const HBITMAP bitmap = CreateCompatibleBitmap(window, 400, 300);
        SelectObject(memory, bitmap);
        BitBlt(memory, 0, 0, 400, 300, window, 0, 0);
        // The pixels are read while the bitmap still exists. The context goes before the bitmap,
        // because GDI does not delete a bitmap that is selected into one.
        const Pixels result(bitmap);
        DeleteDC(memory);
        DeleteObject(bitmap);
        ReleaseDC(pie->GetSafeHwnd(), window);
        return result;
    }

    /// Scroll messages that the host gets, by their codes, and notifications
    std::vector<int> heard;
    RECT repainted = {}; ///< what the host is asked to paint anew
    std::function<void(PieChart&, int notification)> react;
    // Declared after heard, repainted and react, because creating the window may already call
    // hear, which uses them. pie comes later still, but hear touches it only when react is set.
    const HWND host = dvhost_window(0, 400, 300, 1, hear, this);
    const std::shared_ptr<PieChart> pie = std::make_shared<PieChart>();

private:
    static std::int64_t hear(
        std::int32_t, std::uint32_t message, std::uint64_t wParam, std::int64_t lParam, void* user)
    {
        auto& self = *static_cast<PieWindow*>(user);
        if (message == DVM_REPAINT)
            self.repainted = *reinterpret_cast<const RECT*>(lParam);
        if (message == WM_VSCROLL)
            self.heard.push_back(LOWORD(wParam));
        // The code is recorded before react runs. A react may change nNotifyValue1 and
        // nNotifyValue2 of the chart during this call, which is how the host cancels or redirects
        // a scroll.
        if (message == WM_COMMAND) {
            self.heard.push_back(HIWORD(wParam));
            if (self.react)
                self.react(*self.pie, HIWORD(wParam));
        }
        return 0;
    }
};

TEST_F(PieWindow, ScrollsFromPieToPieAsTheHostAllows)
{
    // The high word 0xFF88 is -120 as a signed 16-bit number, one notch of the wheel.
    constexpr int WHEEL_DOWN = static_cast<int>(0xFF880000);
    // Pies count from 1. The host's answer replaces the request: with SB_TOP a line down from pie
    // 3 ends on pie 1, whatever the position says, and -1 cancels. The wheel follows 101 with 2
    // from pie 1 to pie 3 but ignores SB_BOTTOM, while the bar ignores 101.
    const struct {
        const char* what;
        std::uint32_t message;
        int wParam;
        int from, to;
        int code = -2, position = 0; ///< what the host answers, if not -2
    } cases[] = {
        {"line down", WM_VSCROLL, SB_LINEDOWN, 1, 2},
        {"page down", WM_VSCROLL, SB_PAGEDOWN, 2, 3},
        {"beyond the end", WM_VSCROLL, SB_LINEDOWN, 3, 3},
        {"before the start", WM_VSCROLL, SB_LINEUP, 1, 1},
        {"bottom", WM_VSCROLL, SB_BOTTOM, 1, 3},
        {"thumb", WM_VSCROLL, MakeLong(SB_THUMBPOSITION, 2), 3, 2},
        {"thumb out of range", WM_VSCROLL, MakeLong(SB_THUMBPOSITION, 200), 1, 3},
        {"wheel", WM_MOUSEWHEEL, WHEEL_DOWN, 1, 2},
        {"wheel back", WM_MOUSEWHEEL, 120 << 16, 3, 2},
        {"cancelled by the host", WM_VSCROLL, SB_LINEDOWN, 1, 1, -1, 1},
        {"turned by the host", WM_VSCROLL, SB_LINEDOWN, 3, 1, SB_TOP, 3},
        {"moved by the host", WM_MOUSEWHEEL, WHEEL_DOWN, 1, 3, 101, 2},
        {"a code that the wheel lacks", WM_MOUSEWHEEL, WHEEL_DOWN, 1, 1, SB_BOTTOM, 3},
        {"one that the bar lacks", WM_VSCROLL, SB_LINEDOWN, 1, 1, 101, 3},
    };
    for (const auto& c : cases) {
        pie->nFirstSubsetShown = c.from;
        update();
        // Answers the vertical scroll notification alone. It refers to locals of this loop, so
        // react is emptied right after the message.
        react = [&](PieChart& chart, int notification) {
            if (notification != DVN_VERTSCROLL || c.code == -2)
                return;
            chart.nNotifyValue1 = c.code;
            chart.nNotifyValue2 = c.position;
        };
        send(c.message, c.wParam);
        react = {};
        EXPECT_EQ(pie->shownSubset(), c.to) << c.what;
        EXPECT_EQ(GetScrollPos(pie->GetSafeHwnd(), ScrollBar::Vertical), c.to) << c.what;
    }
}

TEST_F(PieWindow, KeepsLabelsAndLeadersOffItsSlices)
{
    pie->nDataHotSpots = pie->nPointLabelHotSpots = 1;
    pie->nSubsets = 1;
    // A pixel counts as inside when the places 3 pixels to its left, right, top and bottom all hit
    // a data hot spot. A leader's start on the rim has one of them outside and is not counted.
    const auto isInside = [&](int x, int y) {
        constexpr int RIM = 3; // where leaders start
        const POINT around[] = {{x - RIM, y}, {x + RIM, y}, {x, y - RIM}, {x, y + RIM}};
        return std::all_of(std::begin(around), std::end(around),
            [&](POINT point) { return pie->canvas.hsData.Find(point) >= 0; });
    };
    for (const int slices : {1, 2, 3, 5, 8, 12, 20, 30, 40})
        for (const int exploded : {0, 2, 5}) // every so many
            for (const int shadows : {1, 2}) {
                pie->nPoints = slices;
                pie->nDataShadows = shadows;
                pie->faXData.SetSize(slices);
                pie->faYData.SetSize(slices);
                for (int i = 0; i < slices; ++i) {
                    // 7919 leaves 7 when divided by 23, so the values run 1, 8, 15, 22, 6 and so
                    // on. They stay within 1 to 23, so no slice is empty.
                    pie->faXData[i] = static_cast<float>(1 + i * 7919 % 23);
                    // With 2 the slices 1, 3, 5 move out, with 5 the slices 1, 6, 11. Zero is
                    // tested first, or the remainder would divide by it.
                    pie->faYData[i] = exploded && i % exploded == 1 ? 1.0f : 0.0f;
                }
                const std::string which = std::to_string(slices) + " slices, exploded " +
                                          std::to_string(exploded) + ", shadows " + std::to_string(shadows);
                pie->nTickColor = 2; // no leaders
                update();
                InvalidateRect(pie->GetSafeHwnd(), nullptr);
                // Both pictures have the same slices and labels, so the pixels that differ between
                // them are taken for the leaders.
                const Pixels without = shown();
                pie->nTickColor = RGB(255, 255, 0);
                update();
                InvalidateRect(pie->GetSafeHwnd(), nullptr);
                const Pixels with = shown();
                int covered = 0, drawn = 0;
                for (int y = 0; y < 300; ++y)
                    for (int x = 0; x < 400; ++x)
                        if (with.at(x, y) != without.at(x, y)) {
                            ++drawn;
                            covered += isInside(x, y);
                        }
                // Without this the next check would also pass if no leader were drawn.
                EXPECT_GT(drawn, 0) << which;
                EXPECT_LE(covered, 10) << "leaders: " << which;
                for (const HotSpot& label : pie->canvas.hsShapes)
                    for (int y = label.top; y < label.bottom; ++y)
                        for (int x = label.left; x < label.right; ++x)
                            ASSERT_LT(pie->canvas.hsData.Find({x, y}), 0)
                                << "label of " << label.value1 << ": " << which;
            }
}

// Counts the changes between paper and pie down each column of pixels. A column through the pie
// has two, one into it and one out; a hole in between would add two more.
TEST_F(PieWindow, HasNoHolesAlongItsFrontRim)
{
    pie->nDataShadows = 2;
    pie->nTickColor = 2;         // no leaders
    pie->nSliceLabelContent = 3; // no labels
    pie->szaSubsetLabels.SetAtGrow(0, " ");
    update();
    InvalidateRect(pie->GetSafeHwnd(), nullptr);
    const Pixels drawn = shown();
    const auto isPaper = [](COLORREF color) {
        return GetRValue(color) > 100 && GetGValue(color) > 100 && GetBValue(color) > 100;
    };
    const RECT& area = pie->rcGraphArea;
    for (int x = area.left + 4; x < area.right - 4; ++x) {
        int changes = 0; // from paper to pie and back again
        // The loop also reads y + 1, so the last row read is bottom - 5, which leaves four rows
        // off at either end.
        for (int y = area.top + 4; y < area.bottom - 5; ++y)
            changes += isPaper(drawn.at(x, y)) != isPaper(drawn.at(x, y + 1));
        EXPECT_LE(changes, 2) << "at " << x;
    }
}

TEST_F(PieWindow, ShowsAfterScrollingWhatAFullPassDraws)
{
    const struct {
        const char* what;
        std::function<void(PieChart&)> set;
    } cases[] = {
        {"plain", [](PieChart&) {}},
        {"legend", [](PieChart& chart) { chart.nPieLegendShown = 1; }},
        {"table",
            [](PieChart& chart) {
                TableAnnotation& table = chart.tables[0];
                table.nTableShown = table.nTableRows = table.nTableColumns = 1;
                table.nTableLocation = 3;
                table.szaTableText.Add("Text");
            }},
        {"backgrounds",
            [](PieChart& chart) {
                chart.nBitmapsAndGradients = 1;
                chart.ApplyQuickStyle(2);
            }},
    };
    // Nothing resets the pie between cases, so the settings add up: the table is drawn with the
    // legend, and the backgrounds with both.
    for (const auto& c : cases) {
        c.set(*pie);
        update();
        send(WM_VSCROLL, SB_TOP);
        send(WM_VSCROLL, SB_LINEDOWN);
        // The window is not invalidated by the test here, so an area that the chart forgets to
        // repaint after scrolling shows up as a difference.
        const Pixels scrolled = shown();
        pie->ResetImage();
        InvalidateRect(pie->GetSafeHwnd(), nullptr);
        const Pixels whole = shown();
        int different = 0;
        for (int y = 0; y < 300; ++y)
            for (int x = 0; x < 380; ++x)
                different += scrolled.at(x, y) != whole.at(x, y);
        EXPECT_EQ(different, 0) << c.what;
    }
}

TEST_F(PieWindow, CommandsOfItsMenuChangeLabelsGroupsAndLegend)
{
    const struct {
        int command;
        int PieChart::*setting;
        int before, after;
        bool told;
    } cases[] = {
        {53055, &PieChart::nSliceLabelType, 0, 1, true},
        {53054, &PieChart::nSliceLabelType, 0, 0, false},
        {53060, &PieChart::nGroupPercentage, 0, 3, true},
        {53057, &PieChart::nGroupPercentage, 0, 0, false},
        {53108, &PieChart::nLegendLocation, 0, 1, true},
        {53128, &PieChart::nLegendShown, 1, 0, true},
    };
    // A command for the value already set changes nothing and is not reported: 53054 leaves 0 at
    // 0. The flag told compares as 1 or 0, so a change must be reported exactly once.
    for (const auto& c : cases) {
        (*pie).*c.setting = c.before;
        update();
        heard.clear();
        send(WM_COMMAND, c.command);
        EXPECT_EQ((*pie).*c.setting, c.after) << c.command;
        EXPECT_EQ(std::count(heard.begin(), heard.end(), DVN_POPUPMENU), c.told) << c.command;
    }
    // With nCustomizePrimary at 0 the command writes to the user's copy. The host's own property
    // stays 0, and the active value follows the copy.
    pie->nCustomizePrimary = 0;
    pie->nGroupPercentage = 0;
    update();
    send(WM_COMMAND, 53060);
    EXPECT_EQ(pie->nGroupPercentage, 0);
    EXPECT_EQ(pie->nUserGroupPercentage, 3);
    EXPECT_EQ(pie->nActiveGroupPercentage, 3);
}

TEST_F(PieWindow, QuickStylesShowWhicheverCopyTheUserChanges)
{
    constexpr int DARK_LINE = 53139;
    for (const int primary : {1, 0}) {
        pie->nCustomizePrimary = primary;
        // Both copies start white, so the black expected below has to come from the command.
        pie->dwDeskBackColor = pie->dwUserDeskBackColor = RGB(255, 255, 255);
        update();
        send(WM_COMMAND, DARK_LINE);
        EXPECT_EQ(pie->dwCurDeskBackColor, RGB(0, 0, 0)) << "primary " << primary;
    }
}

TEST_F(PieWindow, ADoubleClickOnALabelMovesItsSliceOutAndBack)
{
    // Looks the label up at each call, so the second click uses the boxes as they are after the
    // first. A failed ASSERT_NE leaves only this lambda, not the test.
    const auto clickOn = [&](int point) {
        const auto label = std::find_if(pie->canvas.hsShapes.begin(), pie->canvas.hsShapes.end(),
            [&](const HotSpot& spot) { return spot.value1 == point; });
        ASSERT_NE(label, pie->canvas.hsShapes.end());
        send(WM_LBUTTONDBLCLK, MK_LBUTTON,
            MakeLong((label->left + label->right) / 2, (label->top + label->bottom) / 2));
    };
    for (const int mode : {1, 2}) {
        pie->nDoubleClickExplodes = mode;
        pie->nFirstSubsetShown = 2;
        update();
        // Mode 1 uses cell 3 although the second pie is shown. Mode 2 uses the cell of the shown
        // pie itself, 4 + 3 = 7.
        const int cell = mode == 1 ? 3 : 4 + 3;
        clickOn(3);
        EXPECT_EQ(pie->faYData.GetAtSafe(cell), 1) << mode;
        EXPECT_TRUE(pie->isExploded(3)) << mode;
        clickOn(3);
        EXPECT_EQ(pie->faYData.GetAtSafe(cell), 0) << mode;
    }
    EXPECT_THAT(heard, testing::Not(testing::Contains(DVN_LBUTTONDBLCLK)));
}

TEST_F(PieWindow, ADoubleClickOnTheFootnoteOfEmptySlicesIsTheHosts)
{
    // Point 1 of each pie is empty. The footnote comes last among the shapes and carries -1
    // instead of a point, so no slice may move when it is clicked.
    pie->faXData = {5, 0, 5, 5, 5, 0, 5, 5, 5, 0, 5, 5};
    update();
    const HotSpot footnote = pie->canvas.hsShapes.GetAt(pie->canvas.hsShapes.GetSize() - 1);
    EXPECT_EQ(footnote.value1, -1);
    EXPECT_EQ(pie->canvas.hsShapes.GetAt(0).value1, 3) << "labels begin with the last slice";
    heard.clear();
    send(WM_LBUTTONDBLCLK, MK_LBUTTON,
        MakeLong((footnote.left + footnote.right) / 2, (footnote.top + footnote.bottom) / 2));
    EXPECT_THAT(heard, testing::Contains(DVN_LBUTTONDBLCLK));
    for (int cell = 0; cell < 12; ++cell)
        EXPECT_EQ(pie->faYData.GetAtSafe(cell), 0) << cell;
}

TEST_F(PieWindow, ShowsThePieWhereADragOfTheScrollBoxEnds)
{
    send(WM_VSCROLL, MakeLong(SB_THUMBTRACK, 2));
    send(WM_VSCROLL, MakeLong(SB_THUMBTRACK, 3));
    EXPECT_EQ(pie->shownSubset(), 1) << "while dragging";
    send(WM_VSCROLL, MakeLong(SB_THUMBPOSITION, 3));
    EXPECT_EQ(pie->shownSubset(), 3);
}

TEST_F(PieWindow, StaysWhereItsHostRefusesADrag)
{
    // Refuses the final position but not the tracking before it. The scroll bar has to go back to
    // 1 as well, or it would disagree with the pie.
    react = [](PieChart& chart, int notification) {
        if (notification == DVN_VERTSCROLL && chart.nNotifyValue1 == SB_THUMBPOSITION)
            chart.nNotifyValue1 = -1;
    };
    for (const int code : {SB_THUMBTRACK, SB_THUMBPOSITION, SB_ENDSCROLL})
        send(WM_VSCROLL, MakeLong(code, 3));
    EXPECT_EQ(pie->shownSubset(), 1);
    EXPECT_EQ(GetScrollPos(pie->GetSafeHwnd(), ScrollBar::Vertical), 1);
    EXPECT_EQ(heard.back(), SB_ENDSCROLL) << "the host hears of it all the same";
}

TEST_F(PieWindow, TellsTheHostWhatChangesWithThePie)
{
    // repainted starts as an empty rectangle, so the check below fails if no DVM_REPAINT reaches
    // the host.
    pie->hDrawWindow = host;
    pie->nFocusFrameShown = 0;
    send(WM_VSCROLL, SB_LINEDOWN);
    EXPECT_EQ(repainted, (RECT{0, 0, pie->nCanvasWidth, pie->nCanvasHeight}));
}

TEST_F(PieWindow, AStepBeyondTheEndStillTakesTheFocus)
{
    // The first pie is already shown, so the step up moves nothing, yet the chart must take the
    // focus from the host.
    SetFocus(host);
    send(WM_VSCROLL, SB_LINEUP);
    EXPECT_EQ(GetFocus(), pie->GetSafeHwnd());
}

TEST_F(PieWindow, CommandsOfOthersKeepTheHostsLabels)
{
    constexpr int ONE_DIGIT = 53099;
    // The user's copies, 1 and 5, are active when the command arrives. It changes the precision
    // and must not write them into the host's properties, which stay 0.
    pie->nUserSetActive = 1;
    pie->nUserSliceLabelType = 1;
    pie->nUserGroupPercentage = 5;
    update();
    send(WM_COMMAND, ONE_DIGIT);
    EXPECT_EQ(pie->nDataPrecision, 1);
    EXPECT_EQ(pie->nSliceLabelType, 0);
    EXPECT_EQ(pie->nGroupPercentage, 0);
}

TEST_F(PieWindow, ExportsValuesAndShares)
{
    pie->nDataPrecision = 1;
    update();
    // The numbers are pie and point, both from 0. Cell 4 holds 4; as a share, point 3 of the first
    // pie is 4 / (1 + 2 + 3 + 4) = 40%.
    EXPECT_THAT(pie->TextExportValues({}, 1, 0), ElementsAre("4.0"));
    EXPECT_THAT(pie->TextExportValues({.dataType = 1}, 0, 3), ElementsAre("40.0%"));
    // Without values there is no total to divide by, so the text is a bare percent sign.
    pie->faXData.RemoveAll(); // missing values count as none
    EXPECT_THAT(pie->TextExportValues({.dataType = 1}, 0, 3), ElementsAre("%"));
}

} // namespace
