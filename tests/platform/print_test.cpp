#include "platform/print.h"

#include "dvhost.h"
#include "platform/app.h"
#include "platform/bitmap.h"
#include "platform/files.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

#include <QImage>

#include <array>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <string>
#include <sys/resource.h>

namespace {

class Printing : public testing::Test {
protected:
    Printing()
    {
        std::filesystem::create_directories(folder);
        dvhost_add_pdf_printer("Report, colour", target.c_str(), 2100, 2970, 600);
    }
    ~Printing() override { std::filesystem::remove_all(folder); }

    std::size_t files() const
    {
        const std::filesystem::directory_iterator all(folder);
        return static_cast<std::size_t>(std::distance(begin(all), end(all)));
    }
    std::string contents() const
    {
        std::ifstream file(target, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    const std::string folder = testing::TempDir() + "printing";
    const std::string target = folder + "/report.pdf";
};

/// A picture that takes longer to play than the abort procedure waits.
HMETAFILE slowPicture()
{
    const HDC dc = CreateMetaFile();
    SetWindowExt(dc, 1000, 1000);
    for (int i = 0; i < 200000; ++i)
        Ellipse(dc, i % 900, i / 900, i % 900 + 100, i / 900 + 100);
    return CloseMetaFile(dc);
}

TEST_F(Printing, LeavesAFileOnlyForACompleteDocument)
{
    const struct {
        const char* what;
        int calls; ///< of the abort procedure until it stops the job; 0 never does
        bool slow;
        std::function<int(HDC)> finish;
        int result;
        bool written;
    } cases[] = {
        {"stopped before the page", 1, false, EndDoc, SP_APPABORT, false},
        {"stopped within the page", 2, true, EndDoc, SP_APPABORT, false},
        {"aborted", 0, false, AbortDoc, 1, false},
        {"context deleted", 0, false,
            [](HDC dc) {
                DeleteDC(dc);
                return 0;
            },
            0, false},
        {"complete", 0, false, EndDoc, 1, true},
        {"stopped later", 1, false, EndDoc, SP_APPABORT, true},
    };
    const HMETAFILE slow = slowPicture();
    for (const auto& c : cases) {
        const HDC dc = CreatePrinterDC({"Report, colour", "", ""}, {});
        ASSERT_TRUE(dc);
        int left = c.calls;
        SetAbortProc(
            dc, [](void* user) { return --*static_cast<int*>(user) == 0 ? 0 : 1; }, &left);
        EXPECT_EQ(StartPage(dc), SP_ERROR) << "no document";
        EXPECT_EQ(StartDoc(dc, "Report"), 1);
        const int page = StartPage(dc);
        EXPECT_EQ(page, c.calls == 1 ? SP_APPABORT : 1) << c.what;
        TextOut(dc, 100, 100, "text");
        if (c.slow) {
            EXPECT_FALSE(PlayMetaFile(dc, slow)) << c.what;
            EXPECT_EQ(EndPage(dc), SP_APPABORT) << c.what;
        }
        EXPECT_EQ(c.finish(dc), c.result) << c.what;
        DeleteDC(dc);
        EXPECT_EQ(files(), c.written ? 1u : 0u) << c.what;
        EXPECT_EQ(contents().starts_with("%PDF-"), c.written) << c.what;
    }
    DeleteMetaFile(slow);
}

TEST_F(Printing, KeepsTheOldFileWhenTheDiskIsFull)
{
    std::ofstream(target) << "old";
    const HDC dc = CreatePrinterDC({"Report, colour", "", ""}, {});
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before = {};
    ::getrlimit(RLIMIT_FSIZE, &before);
    const rlimit small{1000, before.rlim_max};
    ::setrlimit(RLIMIT_FSIZE, &small);
    StartDoc(dc, "Report");
    StartPage(dc);
    TextOut(dc, 100, 100, "text");
    EndPage(dc);
    const int ended = EndDoc(dc);
    ::setrlimit(RLIMIT_FSIZE, &before);
    DeleteDC(dc);
    EXPECT_EQ(ended, SP_ERROR);
    EXPECT_EQ(contents(), "old");
    EXPECT_EQ(files(), 1u);
}

TEST_F(Printing, GivesThePageAsOrdered)
{
    dvhost_add_pdf_printer("Wide", target.c_str(), 2970, 2100, 600);
    const struct {
        const char* printer;
        int orientation, width, height;
    } cases[] = {{"Report, colour", 0, 4958, 7017}, {"Report, colour", 1, 4958, 7017},
        {"Report, colour", 2, 7017, 4958}, {"Wide", 0, 7017, 4958}, {"Wide", 1, 4958, 7017},
        {"Wide", 2, 7017, 4958}};
    for (const auto& c : cases) {
        const HDC dc = CreatePrinterDC({c.printer, "", ""}, {.orientation = c.orientation});
        EXPECT_EQ(GetDeviceCaps(dc, DeviceCap::Technology), TECHNOLOGY_PRINTER);
        EXPECT_EQ(GetDeviceCaps(dc, DeviceCap::HorzRes), c.width);
        EXPECT_EQ(GetDeviceCaps(dc, DeviceCap::VertRes), c.height);
        EXPECT_EQ(GetDeviceCaps(dc, DeviceCap::LogPixelsX), 600);
        DeleteDC(dc);
    }
    EXPECT_FALSE(CreatePrinterDC({"Unknown", "", ""}, {}));

    dvhost_set_profile("windows", "device", ("Report, colour,PDF," + target).c_str());
    EXPECT_EQ(GetDefaultPrinter(), "Report, colour");
    dvhost_set_profile("windows", "device", "Gone,PDF,x");
    EXPECT_FALSE(dvhost_printer_dc(nullptr));
    dvhost_set_profile("windows", "device", nullptr);
}

/// Colour of a bitmap whose left half is blue and whose right half is yellow.
HDC halves(HBITMAP bitmap)
{
    const HDC dc = dvhost_memory_dc(bitmap);
    const HBRUSH blue = CreateSolidBrush(RGB(0, 0, 255)), yellow = CreateSolidBrush(RGB(255, 255, 0));
    FillRect(dc, {0, 0, 8, 16}, blue);
    FillRect(dc, {8, 0, 16, 16}, yellow);
    DeleteObject(blue);
    DeleteObject(yellow);
    return dc;
}

/// All in dots of 600 per inch, as charts are printed.
void drawSamples(HDC dc)
{
    Polyline(dc, std::array<POINT, 2>{{{100, 100}, {1300, 100}}});
    const HPEN dashed = CreatePen(PS_DASH, 1, RGB(0, 0, 0));
    const HGDIOBJ pen = SelectObject(dc, dashed);
    Polyline(dc, std::array<POINT, 2>{{{100, 200}, {1300, 200}}});
    SelectObject(dc, pen);
    DeleteObject(dashed);

    SetBkMode(dc, TRANSPARENT);
    const HBRUSH hatch = CreateHatchBrush(HS_VERTICAL, RGB(255, 0, 0));
    FillRect(dc, {100, 300, 500, 500}, hatch);
    DeleteObject(hatch);
    GradientFill(dc, {100, 600, 500, 800}, RGB(255, 0, 0), RGB(0, 0, 255), false);

    const HFONT underlined = CreateFont({.height = 100, .underline = true, .face = "Arial"});
    const HGDIOBJ font = SelectObject(dc, underlined);
    TextOut(dc, 700, 300, "\xC2\xA0 \xC2\xA0 \xC2\xA0");
    SelectObject(dc, font);
    DeleteObject(underlined);

    const HBITMAP tile = CreateCompatibleBitmap(0, 16, 16);
    const HDC source = halves(tile);
    TileBlt(dc, {700, 600, 1300, 800}, source, {100, 100});
    DeleteDC(source);
    DeleteObject(tile);
}

TEST_F(Printing, ShowsWhatTheScreenShows)
{
    if (std::system("command -v pdftoppm > /dev/null") != 0)
        GTEST_SKIP() << "pdftoppm is not installed";
    dvhost_add_pdf_printer("Card", target.c_str(), 600, 400, 600);
    const HDC dc = CreatePrinterDC({"Card", "", ""}, {});
    StartDoc(dc, "Samples");
    StartPage(dc);
    drawSamples(dc);
    EndPage(dc);
    EXPECT_EQ(EndDoc(dc), 1);
    DeleteDC(dc);
    EXPECT_LT(contents().size(), 30000u);
    ASSERT_EQ(std::system(("pdftoppm -r 600 -png -singlefile " + target + ' ' + target).c_str()), 0);
    const QImage page((target + ".png").c_str());

    /// How many dots of a stretch, along a row or a column, are of that colour, give or take.
    const struct {
        const char* what;
        QPoint from, step;
        int length;
        QColor color;
        int least, most;
    } cases[] = {
        {"thin lines can be seen", {600, 80}, {0, 1}, 40, Qt::black, 3, 5},
        {"a dash", {105, 200}, {1, 0}, 100, Qt::black, 98, 100},
        {"and its gap", {216, 200}, {1, 0}, 30, Qt::white, 28, 30},
        {"hatches keep their colour", {100, 400}, {1, 0}, 400, Qt::red, 40, 60},
        {"and leave the rest open", {100, 400}, {1, 0}, 400, Qt::white, 330, 360},
        {"an underline", {720, 300}, {0, 1}, 110, Qt::black, 4, 12},
        {"tiles in their size", {700, 650}, {1, 0}, 600, QColor(0, 0, 255), 280, 320},
        {"side by side", {710, 650}, {100, 0}, 6, QColor(0, 0, 255), 6, 6},
    };
    for (const auto& c : cases) {
        int found = 0;
        for (int i = 0; i < c.length; ++i)
            found += page.pixelColor(c.from + c.step * i) == c.color;
        EXPECT_GE(found, c.least) << c.what;
        EXPECT_LE(found, c.most) << c.what;
    }
    EXPECT_GT(page.pixelColor(110, 700).red(), 240);
    EXPECT_NEAR(page.pixelColor(300, 700).blue(), 127, 5);
    EXPECT_GT(page.pixelColor(490, 700).blue(), 240);
}

} // namespace
