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
#include <vector>

namespace {

/// A window with three pies in a chart, on a desktop, and what its host hears.
class Desktop {
public:
    Desktop()
    {
        DVnset(chart, DVP_nSUBSETS, 3);
        const float values[] = {1, 2, 3, 4, 2, 2, 3, 4, 3, 2, 3, 4};
        DVvset(chart, DVP_faXDATA, values, 12);
        DVnset(chart, DVP_nDATAHOTSPOTS, 1); // slices are hot spots
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
        dvhost_pump(300);
    }
    ~Desktop()
    {
        DVdestroy(chart);
        dvhost_destroy(window);
    }
    Desktop(const Desktop&) = delete;
    Desktop& operator=(const Desktop&) = delete;

    /// Lets a tool act as the user, and waits for the notification that comes of it.
    bool leadsTo(const std::string& action, int notification)
    {
        heard.clear();
        // A menu blocks the chart's host, not the user.
        if (std::system(("xdotool " + action + " &").c_str()) != 0)
            return false;
        return waitFor([&] { return std::find(heard.begin(), heard.end(), notification) != heard.end(); });
    }
    static bool waitFor(const std::function<bool()>& done)
    {
        for (int tries = 0; tries < 200 && !done(); ++tries)
            dvhost_pump(20);
        return done();
    }
    std::vector<int> heard;
    const int32_t window = dvhost_window(0, 500, 400, 1, hear, this);
    const DVRECT place = {0, 0, 500, 400};
    const DVH chart = DVcreate(DVOT_PIECHART, WS_CHILD | WS_VISIBLE | WS_TABSTOP, &place, window, 9);

private:
    static int64_t hear(int32_t, uint32_t message, uint64_t wparam, int64_t, void* user)
    {
        if (message == WM_COMMAND)
            static_cast<Desktop*>(user)->heard.push_back(static_cast<int>(wparam >> 16 & 0xFFFF));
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
    const struct {
        const char* action;
        int notification;
        std::uint32_t setting;
        int value;
    } cases[] = {
        {"mousemove 200 200", DVN_MOUSEMOVE, DVP_nFIRSTSUBSETSHOWN, 1},
        {"click 1", DVN_SETFOCUS, DVP_nFIRSTSUBSETSHOWN, 1},
        {"key Down", DVN_VERTSCROLL, DVP_nFIRSTSUBSETSHOWN, 2},
        {"click 5", DVN_VERTSCROLL, DVP_nFIRSTSUBSETSHOWN, 3},
        {"key Home", DVN_VERTSCROLL, DVP_nFIRSTSUBSETSHOWN, 1},
        {"key s", DVN_KEYDOWN, DVP_nVIEWINGSTYLE, 1},
        // The first item of the menu opens the viewing styles, where color stands above monochrome.
        {"click 3 sleep 1 key Down key Right sleep 0.5 key Return", DVN_POPUPMENU, DVP_nVIEWINGSTYLE, 0},
    };
    for (const auto& c : cases) {
        EXPECT_TRUE(desktop.leadsTo(c.action, c.notification)) << c.action;
        EXPECT_TRUE(desktop.waitFor([&] { return DVnget(desktop.chart, c.setting) == c.value; }))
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
        EXPECT_GT(std::filesystem::file_size(file), 1000u);
        std::filesystem::remove(file);
        return;
    }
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
    const pid_t copy = ::fork();
    if (copy == 0)
        std::exit(7);
    int status = 0;
    ::waitpid(copy, &status, 0);
    ASSERT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 7) << status;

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
        ASSERT_EQ(std::system(("(xclip -selection clipboard -t image/png -o > " + file + ".part; mv " + file +
                               ".part " + file + ") &")
                                  .c_str()),
            0);
        ASSERT_TRUE(desktop.waitFor([&] { return std::filesystem::exists(file); }));
        std::ifstream in(file, std::ios::binary);
        const std::vector<unsigned char> png{std::istreambuf_iterator<char>(in), {}};
        ASSERT_GT(png.size(), 1000u);
        // The size stands in the header, 4 bytes each with the highest first.
        EXPECT_EQ(png[18] * 256 + png[19], c.width);
        EXPECT_EQ(png[22] * 256 + png[23], c.height);
    }
    std::filesystem::remove(file);
}

} // namespace
