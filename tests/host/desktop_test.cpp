/*
 * Checks charts in a real window from outside, by simulated input, the clipboard and the process
 * status. Each test first skips when a program it needs is not installed. It then branches on
 * isSecondProcess(): the first process only calls runOnDisplay(), and the body that opens a
 * Desktop runs in the second. Notifications reach the test through the window's callback, which
 * collects them in a list that the test polls with waitFor().
 */
#include "HostChart.h"
#include "platform/VirtualDisplay.h"

#include "dvmsg.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <iterator>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <utility>
#include <vector>

namespace {

/// A window with three pies in a chart, on a desktop, and what its host hears.
class Desktop {
public:
    Desktop()
    {
        DVnset(chart, DVP_nSUBSETS, 3);
        // Twelve values for three subsets make four slices per pie: 1, 2, 3, 4 for the first, and
        // so on.
        const float values[] = {1, 2, 3, 4, 2, 2, 3, 4, 3, 2, 3, 4};
        DVvset(chart, DVP_faXDATA, values, 12);
        DVnset(chart, DVP_nDATAHOTSPOTS, 1); // slices are hot spots
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
        dvhost_pump(300);
    }
    ~Desktop()
    {
        // The chart goes before the window, which is its parent.
        DVdestroy(chart);
        dvhost_destroy(window);
    }
    // The window keeps a pointer to this object and the destructor frees both handles, so a copy
    // would free them twice.
    Desktop(const Desktop&) = delete;
    Desktop& operator=(const Desktop&) = delete;

    bool hasHeard(int notification) const
    {
        return std::find(heard.begin(), heard.end(), notification) != heard.end();
    }
    // Members are initialized in this order. The list and the keys must exist before the window,
    // which gets `this` for its callback, and the chart needs both the window and the place.
    std::vector<int> heard;
    const char* keysInMenu = nullptr; ///< pressed as soon as the menu is open
    const int32_t window = dvhost_window(0, 500, 400, 1, hear, this);
    const DVRECT place = {0, 0, 500, 400};
    const DVH chart = DVcreate(DVOT_PIECHART, WS_CHILD | WS_VISIBLE | WS_TABSTOP, &place, window, 9);

private:
    static int64_t hear(int32_t, uint32_t message, uint64_t wparam, int64_t, void* user)
    {
        constexpr int maximize = 52994;
        auto& desktop = *static_cast<Desktop*>(user);
        // The notification stands in the upper half of the low 32 bits, above the control's
        // number: 0x00030009 is notification 3 from chart 9.
        if (message == WM_COMMAND)
            desktop.heard.push_back(static_cast<int>(wparam >> 16 & 0xFFFF));
        // Finding the item shows that the menu is open. The exchange clears the keys before they
        // are sent, so later ticks don't press them again.
        if (message == WM_TIMER && desktop.keysInMenu && dvhost_menu_item(maximize, nullptr, 0, nullptr))
            act(std::exchange(desktop.keysInMenu, nullptr));
        return 0;
    }
};

TEST(OnTheDesktop, ChartsAnswerMouseKeysAndMenu)
{
    if (!VirtualDisplay::isInstalled("Xvfb") || !VirtualDisplay::isInstalled("xdotool"))
        GTEST_SKIP() << "Xvfb or xdotool is not installed";
    if (!isSecondProcess())
        return runOnDisplay();

    Desktop desktop;
    // The cases build on each other: the click gives the chart the focus that the keys need, and
    // each value starts from the one before. Button 5 is the wheel turned down, button 3 opens the
    // menu.
    const struct {
        const char* action;
        int notification;
        std::uint32_t setting;
        int value;
    } cases[] = {
        {"click 1", DVN_SETFOCUS, DVP_nFIRSTSUBSETSHOWN, 1},
        {"key Down", DVN_VERTSCROLL, DVP_nFIRSTSUBSETSHOWN, 2},
        {"click 5", DVN_VERTSCROLL, DVP_nFIRSTSUBSETSHOWN, 3},
        {"key Home", DVN_VERTSCROLL, DVP_nFIRSTSUBSETSHOWN, 1},
        {"key s", DVN_KEYDOWN, DVP_nVIEWINGSTYLE, 1},
        {"click 3", DVN_POPUPMENU, DVP_nVIEWINGSTYLE, 0},
    };
    // The first item of the menu opens the viewing styles, where color stands above monochrome.
    desktop.keysInMenu = "key Down key Right key Return";
    dvhost_timer(desktop.window, 1, 50);
    // The display may take its time to show the window.
    ASSERT_TRUE(
        waitFor([&] { return act("mousemove 0 0 mousemove 200 200") && desktop.hasHeard(DVN_MOUSEMOVE); }));
    for (const auto& c : cases) {
        // Three cases in a row wait for DVN_VERTSCROLL, so one left from the case before would
        // pass too early.
        desktop.heard.clear();
        EXPECT_TRUE(act(c.action) && waitFor([&] { return desktop.hasHeard(c.notification); })) << c.action;
        EXPECT_TRUE(waitFor([&] { return DVnget(desktop.chart, c.setting) == c.value; }))
            << c.action << " gives " << DVnget(desktop.chart, c.setting);
    }
}

/// Also when dialogs and menus have come up since.
TEST(OnTheDesktop, CopiedPicturesOutliveTheirHost)
{
    if (!VirtualDisplay::isInstalled("Xvfb"))
        GTEST_SKIP() << "Xvfb is not installed";
    const std::string file = testing::TempDir() + "kept.png";
    if (!isSecondProcess()) {
        runOnDisplay(CLIPBOARD_MANAGER " " + file + "; ");
        // Throws if the file was never written, which also fails the test.
        EXPECT_GT(std::filesystem::file_size(file), 1000u);
        std::filesystem::remove(file);
        return;
    }
    // Never deleted, so that the chart still exists in the exit handler. It is static because that
    // handler is a plain function and can't capture anything.
    static const Desktop& left = *new Desktop;
    const DVSIZE size = {400, 300};
    EXPECT_EQ(DVcopypngtoclipboard(left.chart, &size), 1);
    DVlaunchcustomize(left.chart);
    dvhost_pump(100);
    // Who draws after that gets no picture, and does no harm.
    std::atexit([] {
        DVszset(left.chart, DVP_szMAINTITLE, "New letters: Ωμέγα");
        const DVSIZE late = {300, 200};
        int32_t block = 0;
        // The test's result is already settled at exit, so only an abnormal end can still report a
        // failure.
        if (DVcopypngtohglobal(left.chart, &late, &block) != 0)
            std::abort();
    });
}

/// Copies of the host end by themselves, and the host also by another thread while charts are drawn.
TEST(OnTheDesktop, ProcessesEndWithTheirOwnStatus)
{
    if (!VirtualDisplay::isInstalled("Xvfb"))
        GTEST_SKIP() << "Xvfb is not installed";
    if (!isSecondProcess())
        return runOnDisplay();

    Desktop desktop;
    // The child leaves by std::exit, which runs the exit handlers it inherited but not the
    // destructor of desktop. Its status 7 must come through them unchanged.
    const pid_t copy = ::fork();
    if (copy == 0)
        std::exit(7);
    int status = 0;
    ::waitpid(copy, &status, 0);
    ASSERT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 7) << status;

    // The loop below has no end, so only this thread's exit finishes the process, and its 0 is the
    // status of success.
    std::thread([] { std::exit(0); }).detach();
    for (;;) {
        DVresetimage(desktop.chart, 0, 0);
        dvhost_invalidate(desktop.chart, nullptr);
        dvhost_pump(0);
    }
}

TEST(OnTheDesktop, OtherProgramsPasteThePicture)
{
    if (!VirtualDisplay::isInstalled("Xvfb") || !VirtualDisplay::isInstalled("xclip"))
        GTEST_SKIP() << "Xvfb or xclip is not installed";
    if (!isSecondProcess())
        return runOnDisplay();

    Desktop desktop;
    // The metafile's size is not in pixels: 12700 to 960 and 6350 to 480 are the same ratio, about
    // 13.2 units a pixel.
    const struct {
        int (*copy)(DVH, const DVSIZE*);
        DVSIZE size;
        int width, height; ///< in pixels
    } cases[] = {
        {DVcopypngtoclipboard, {400, 300}, 400, 300},
        {DVcopybitmaptoclipboard, {320, 240}, 320, 240},
        {DVcopymetatoclipboard, {12700, 6350}, 960, 480},
    };
    const std::string file = testing::TempDir() + "pasted.png";
    for (const auto& c : cases) {
        ASSERT_EQ(c.copy(desktop.chart, &c.size), 1);
        std::filesystem::remove(file);
        // Runs in the background, since this process has to answer xclip's request while it waits.
        // The rename lets the file appear only when xclip is done. A failed paste still gets
        // renamed, and the size check below catches it.
        ASSERT_EQ(std::system(("(xclip -selection clipboard -t image/png -o > " + file + ".part; mv " + file +
                               ".part " + file + ") &")
                                  .c_str()),
            0);
        ASSERT_TRUE(waitFor([&] { return std::filesystem::exists(file); }));
        std::ifstream in(file, std::ios::binary);
        const std::vector<unsigned char> png{std::istreambuf_iterator<char>(in), {}};
        ASSERT_GT(png.size(), 1000u);
        // The size stands in the header, 4 bytes each with the highest first.
        EXPECT_EQ(png[18] * 256 + png[19], c.width);
        // The two lower bytes are enough below 65536: 300 is 1 * 256 + 44.
        EXPECT_EQ(png[22] * 256 + png[23], c.height);
    }
    std::filesystem::remove(file);
}

} // namespace
