#include "platform/print.h"

#include "dvhost.h"
#include "platform/app.h"
#include "platform/files.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

#include <filesystem>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <string>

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

TEST_F(Printing, GivesThePageAsOrdered)
{
    const struct {
        int orientation, width, height;
    } cases[] = {{0, 4958, 7017}, {1, 4958, 7017}, {2, 7017, 4958}};
    for (const auto& c : cases) {
        const HDC dc = CreatePrinterDC({"Report, colour", "", ""}, {.orientation = c.orientation});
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

} // namespace
