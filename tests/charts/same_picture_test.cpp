/*
 * Draws one pie chart in a window and compares that picture with what the library exports to image
 * files, the clipboard, metafiles and a PDF printer. The fixture builds the chart through the
 * public C interface, and difference() turns two pictures into one number. Exact formats must
 * match fully, while those drawn by other programs only have to come close. Each export is
 * measured against a picture taken beforehand, and the window is grabbed again at the end to show
 * that exporting didn't change it.
 */
#include "dvhost.h"
#include "dvmsg.h"
#include "entity/RBaseEnt.h"
#include "entity/export/ExportRequest.h"
#include "talvordl.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QImage>
#include <QPixmap>
#include <QTemporaryDir>
#include <QWidget>

#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>
#include <string>

namespace {

constexpr DVSIZE kPixels = {640, 480};
constexpr DVSIZE kPaper = {16000, 12000}; ///< in hundredths of a millimetre

/// Average difference of two pictures, 0 to 255, as somebody sees it who doesn't look at single pixels:
/// readers have their own fonts and ways to smooth edges.
double difference(const QImage& a, const QImage& b)
{
    // A picture that couldn't be read counts as the greatest difference possible, so a missing
    // file fails the comparison.
    if (a.isNull() || b.isNull())
        return 255;
    // Shrinks the picture to 64 by 48, so at 640 by 480 each remaining pixel is the mean of about
    // 10 by 10. Shifts of an edge by one pixel hardly matter then.
    const auto patches = [](const QImage& image) {
        return image.convertToFormat(QImage::Format_RGB32)
            .scaled(64, 48, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    };
    const QImage left = patches(a);
    const QImage right = patches(b);
    double sum = 0;
    for (int y = 0; y < left.height(); ++y)
        for (int x = 0; x < left.width(); ++x) {
            const QColor l = left.pixelColor(x, y);
            const QColor r = right.pixelColor(x, y);
            sum +=
                std::abs(l.red() - r.red()) + std::abs(l.green() - r.green()) + std::abs(l.blue() - r.blue());
        }
    // The mean over three channels and all patches: black against white adds 765 a patch, which
    // gives 255.
    return sum / 3 / left.width() / left.height();
}

bool isInstalled(const char* program)
{
    return std::system(("command -v " + std::string(program) + " > /dev/null").c_str()) == 0;
}

/// A pie with titles, legend and a table in a window of that many pixels.
class SamePicture : public testing::TestWithParam<int> {
protected:
    SamePicture()
    {
        const DVRECT place = {0, 0, kPixels.width, kPixels.height};
        chart = DVcreate(DVOT_PIECHART, WS_CHILD | WS_VISIBLE, &place, host, 9);
        DVszset(chart, DVP_szMAINTITLE, "Where the Energy Comes From");
        DVnset(chart, DVP_nPIELEGENDSHOWN, 1); // legend
        DVnset(chart, DVP_nLEGENDSTYLE, 1);
        DVnset(chart, DVP_nTABLESHOWN, 1); // table
        DVnset(chart, DVP_nTABLEROWS, 2);
        DVnset(chart, DVP_nTABLECOLUMNS, 2);
        DVnset(chart, DVP_nTABLELOCATION, 4);
        // Four texts separated by tabs, for the two rows and two columns set above.
        DVvset(chart, DVP_szaTABLETEXT, "Year\t2025\tGWh\t420", 4);
        DVnset(chart, DVP_nDATASHADOWS, GetParam());
        // The settings are taken over first and the picture is drawn from them afterwards.
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    }
    ~SamePicture() override
    {
        // The chart is a child of host, so it is destroyed first.
        DVdestroy(chart);
        dvhost_destroy(host);
    }

    QImage window() const
    {
        // Lets waiting events through, so the picture grabbed is the current one.
        dvhost_pump(0);
        return static_cast<QWidget*>(dvhost_widget(chart))->grab().toImage();
    }
    std::string file(const char* name) const { return folder.filePath(name).toStdString(); }
    QImage image(const char* name) const { return QImage(folder.filePath(name)); }
    bool run(const std::string& command) const
    {
        // Runs inside the temporary folder, so commands can use bare file names; their output goes
        // to a log there.
        return std::system(
                   ("cd " + folder.path().toStdString() + " && " + command + " > log 2>&1").c_str()) == 0;
    }

    // Removes itself and all exported files when the fixture ends.
    const QTemporaryDir folder;
    const DVHWND host = dvhost_window(0, kPixels.width, kPixels.height, 1, nullptr, nullptr);
    DVH chart = 0;
};

/// A larger canvas rounds less, and every program has fonts of its own.
constexpr double CLOSE = 10;

TEST_P(SamePicture, IsWhatWindowFilesClipboardAndPaperShow)
{
    const QImage shown = window();
    // Stops here if the window has another size, since scaling in difference() would hide it.
    ASSERT_EQ(shown.size(), QSize(kPixels.width, kPixels.height));

    EXPECT_EQ(DVcopypngtofile(chart, &kPixels, file("chart.png").c_str()), 1);
    // PNG and BMP lose nothing and must match exactly; JPEG may differ slightly.
    EXPECT_EQ(difference(image("chart.png"), shown), 0);
    EXPECT_EQ(DVcopybitmaptofile(chart, &kPixels, file("chart.bmp").c_str()), 1);
    EXPECT_EQ(difference(image("chart.bmp"), shown), 0);
    EXPECT_EQ(DVcopyjpegtofile(chart, &kPixels, file("chart.jpg").c_str()), 1);
    EXPECT_LT(difference(image("chart.jpg"), shown), 1);

    EXPECT_EQ(DVcopybitmaptoclipboard(chart, &kPixels), 1);
    EXPECT_EQ(difference(QGuiApplication::clipboard()->image(), shown), 0);
    EXPECT_EQ(DVcopymetatoclipboard(chart, &kPaper), 1);
    EXPECT_LT(difference(QGuiApplication::clipboard()->image(), shown), CLOSE);

    // Metafiles and PDFs need another program to turn them into pixels. Where it isn't installed,
    // only that part is left out.
    if (isInstalled("wmf2gd")) {
        EXPECT_EQ(DVcopymetatofile(chart, &kPaper, file("chart.wmf").c_str()), 1);
        EXPECT_TRUE(run("wmf2gd -t png --maxwidth=640 --maxheight=480 -o wmf.png chart.wmf"));
        EXPECT_LT(difference(image("wmf.png"), shown), CLOSE);
    }
    if (isInstalled("pdftoppm")) {
        // The paper has the size of kPaper, written in tenths of a millimetre: 1600 for 16000
        // hundredths.
        dvhost_add_pdf_printer("Paper", file("chart.pdf").c_str(), 1600, 1200, 600);
        const std::int32_t printer = dvhost_printer_dc("Paper");
        EXPECT_EQ(DVprintgraph(chart, printer, kPaper.width, kPaper.height, 0), 1);
        dvhost_delete(printer);
        // The resolution brings the page back to the window's size: 160 mm are 160 / 25.4 inches,
        // which at 101.6 dots per inch makes 640 pixels.
        EXPECT_TRUE(run("pdftoppm -r 101.6 -png -singlefile chart.pdf pdf"));
        EXPECT_LT(difference(image("pdf.png"), shown), CLOSE);
    }
    EXPECT_EQ(difference(window(), shown), 0) << "exports leave the window as it was";
}

/// Metafiles hold no gradients. Hosts put their own ground below the picture, users paste it on paper.
TEST_P(SamePicture, HasDarkTextsWhereUsersExportItWithoutItsGradients)
{
    DVnset(chart, DVP_nBITMAPSANDGRADIENTS, 1); // gradients and bitmaps
    constexpr int MEDIUM_SHADOW = 53134;
    dvhost_send(chart, WM_COMMAND, MEDIUM_SHADOW, 0);
    const QImage shown = window();
    // Searches one row of pixels near the top, row 12 of 480, for the darkest gray of the title.
    // The white corner shows first that no gradient came along, without which the numbers would
    // mean little.
    const auto darkestOfTitle = [] {
        const QImage pasted = QGuiApplication::clipboard()->image();
        EXPECT_EQ(pasted.pixelColor(pasted.width() - 2, 2), QColor(Qt::white));
        int darkest = 255;
        for (int x = 0; x < pasted.width(); ++x)
            darkest = std::min(darkest, qGray(pasted.pixel(x, pasted.height() / 40)));
        return darkest;
    };
    ExportRequest request;
    request.destination = ExportDestination::Clipboard;
    request.width = static_cast<float>(kPaper.width);
    request.height = static_cast<float>(kPaper.height);
    // The cast to a reference throws if the handle doesn't belong to a chart, so the test can't go
    // on with a wrong object.
    dynamic_cast<RBaseEnt&>(*CWnd::FromHandle(chart)).Export(request);
    // An export asked for by the user has a dark title that can be read on white paper.
    EXPECT_LT(darkestOfTitle(), 50);
    EXPECT_EQ(difference(window(), shown), 0);
    EXPECT_EQ(DVcopymetatoclipboard(chart, &kPaper), 1);
    // The same picture copied by the host through the C interface keeps the light title, as the
    // host provides the ground.
    EXPECT_GT(darkestOfTitle(), 200);
    EXPECT_EQ(difference(window(), shown), 0);
}

/// A host that draws the chart itself sees a table at once, in its own window.
TEST_P(SamePicture, GetsNewTablesWhereTheHostShowsIt)
{
    const DVHWND shown = dvhost_window(0, kPixels.width, kPixels.height, 1, nullptr, nullptr);
    const auto picture = [&] {
        dvhost_pump(0);
        return static_cast<QWidget*>(dvhost_widget(shown))->grab().toImage();
    };
    DVnset(chart, DVP_hDRAWWINDOW, shown);
    // Without the cached bitmap, drawing goes to the host's window directly.
    DVnset(chart, DVP_nCACHEDBITMAPUSED, 0);
    // Taken after both settings, so any change seen below comes from drawing the table.
    const QImage before = picture();
    EXPECT_EQ(DVdrawtable(chart, 0, 0), 1);
    EXPECT_NE(picture(), before);
    // The chart must let go of the window before it is destroyed, or it would keep a handle to
    // nothing.
    DVnset(chart, DVP_hDRAWWINDOW, 0);
    dvhost_destroy(shown);
}

// Runs each test of the fixture twice, once for each value of the data shadows, which the
// constructor reads with GetParam.
INSTANTIATE_TEST_SUITE_P(DataShadows, SamePicture, testing::Values(1, 2));

} // namespace
