/*
 * The tests export one pie chart as metafile, bitmap, JPEG, PNG, clipboard data and printed page,
 * and check that the results look alike, have the right form and don't disturb the chart or older
 * files. A fixture creates the chart and a folder for each test and removes both afterwards.
 * Pictures are compared as pixels, files by their bytes, and PDF pages by the places of their
 * words, as far as a program to read them is installed.
 */
#include "SeenPicture.h"
#include "WrittenTexts.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <iterator>
#include <string>
#include <unistd.h>
#include <vector>

namespace {

class Exports : public testing::Test {
protected:
    // The chart is initialized and given a size here, so a test can export it at once. A test that
    // changes settings and needs them on the screen picture has to reinitialize it by itself.
    Exports()
    {
        std::filesystem::create_directories(folder);
        const DVRECT place = {0, 0, 400, 300};
        chart = DVcreate(DVOT_PIECHART, 0, &place, 0, 1);
        DVreinitialize(chart);
        DVresetimage(chart, 400, 300);
    }
    ~Exports() override
    {
        DVdestroy(chart);
        std::filesystem::remove_all(folder);
    }

    std::string file(const char* name) const { return (folder / name).string(); }

    // The process number keeps test programs that run at the same time out of each other's
    // folders. Removing the folder takes everything written there along.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("exports" + std::to_string(::getpid()));
    DVH chart = 0;
};

// A file that can't be opened gives an empty vector and no error, so the tests check the size
// before they use the bytes.
std::vector<unsigned char> bytesOf(const std::string& path)
{
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

/// The words of a PDF file with their places; empty without the program that reads them.
std::string textWithPlaces(const std::string& pdf)
{
    // The program writes its result beside the PDF file, where the fixture removes it with the
    // folder.
    const std::string page = pdf + ".txt";
    if (std::system(("pdftotext -bbox " + pdf + " " + page + " 2> /dev/null").c_str()) != 0)
        return {};
    const auto bytes = bytesOf(page);
    return {bytes.begin(), bytes.end()};
}

// Finds the word between its tags, goes back to the start of its element and averages the left and
// right edge. Edges at 130 and 154 give 142. An edge that isn't found counts as -1.
double middleOf(const std::string& text, const std::string& word)
{
    const std::size_t line = text.rfind("<word", text.find(">" + word + "<"));
    const auto edge = [&](const char* name) {
        const std::size_t at = text.find(name, line);
        return at == std::string::npos ? -1 : std::atof(text.c_str() + at + std::strlen(name));
    };
    return (edge("xMin=\"") + edge("xMax=\"")) / 2;
}

} // namespace

TEST_F(Exports, ShowTheSamePictureEverywhere)
{
    const DVSIZE size = {400, 300};
    const SeenPicture expected(chart, size);
    EXPECT_TRUE(SeenPicture::ofRecording(DVgetmeta(chart), size) == expected) << "metafile of the screen";
    ASSERT_EQ(DVcopybitmaptoclipboard(chart, &size), 1);
    EXPECT_TRUE(SeenPicture(dvhost_clipboard_data(2)) == expected) << "clipboard";
}

TEST_F(Exports, WritePlaceableMetafiles)
{
    const DVSIZE size = {15000, 10000};
    ASSERT_EQ(DVcopymetatofile(chart, &size, file("chart.wmf").c_str()), 1);
    const std::vector<unsigned char> header = {
        0xD7, 0xCD, 0xC6, 0x9A, 0, 0, 0, 0, 0, 0, 0x11, 0x17, 0x61, 0x0F, 0xE8, 0x03, 0, 0, 0, 0, 0x89, 0x4C};
    const auto bytes = bytesOf(file("chart.wmf"));
    // This has to stop the test if the file is too short, because the next line reads 22 bytes
    // without checking.
    ASSERT_GT(bytes.size(), 100u);
    EXPECT_EQ(std::vector<unsigned char>(bytes.begin(), bytes.begin() + 22), header);
}

TEST_F(Exports, CanBeReadWithoutTheirBackgrounds)
{
    DVszset(chart, DVP_szMAINTITLE, "MMMMMMMM");
    DVnset(chart, DVP_nBITMAPSANDGRADIENTS, 1);
    for (int style = 1; style <= 12; ++style) {
        DVnset(chart, DVP_nQUICKSTYLE, style);
        const DVSIZE size = {15000, 10000}, seen = {600, 400};
        ASSERT_EQ(DVcopymetatofile(chart, &size, file("chart.wmf").c_str()), 1);
        const auto bytes = bytesOf(file("chart.wmf"));
        // The first 22 bytes are the header that the test above compares. The metafile itself
        // starts behind them.
        const std::int32_t metafile = dvhost_metafile_from_bits(bytes.data() + 22, bytes.size() - 22);
        const SeenPicture picture = SeenPicture::ofRecording(metafile, seen);
        dvhost_delete(metafile);
        // On white, whatever is painted below the title on screen
        const DVRECT letters = picture.boxWhere(
            [&](int x, int y) { return y < 20 && (picture.colorAt(x, y) >> 8 & 0xFF) < 128; });
        // The eight broad letters of the title must leave dark pixels across more than 20 of the
        // 600 columns. Just the top 20 rows count, so dark parts of the chart below can't stand in
        // for a title that is too light to read.
        EXPECT_GT(letters.right - letters.left, 20) << style;
    }
}

TEST_F(Exports, LeaveTheBackgroundsWithThePicture)
{
    DVnset(chart, DVP_nBITMAPSANDGRADIENTS, 1);
    DVnset(chart, DVP_nQUICKSTYLE, 9);
    DVreinitialize(chart);
    DVresetimage(chart, 400, 300);
    // Paints the backgrounds alone into a bitmap of the screen's size. The picture is taken before
    // the context and the bitmap are deleted.
    const auto backgrounds = [this] {
        const DVRECT all = {0, 0, 399, 299};
        const std::int32_t bitmap = dvhost_bitmap(400, 300), dc = dvhost_memory_dc(bitmap);
        EXPECT_EQ(DVbitmapandgradients(chart, dc, dc, &all), 1);
        const SeenPicture seen(bitmap);
        dvhost_delete(dc);
        dvhost_delete(bitmap);
        return seen;
    };
    const SeenPicture before = backgrounds();
    // A size and shape unlike the screen's 400 by 300: backgrounds that the export had fitted to
    // itself and left in the chart would differ afterwards.
    const DVSIZE other = {900, 200};
    EXPECT_EQ(DVcopypngtofile(chart, &other, file("other.png").c_str()), 1);
    EXPECT_TRUE(backgrounds() == before);
}

TEST_F(Exports, KeepTheirShapeTextsAndMargins)
{
    DVszset(chart, DVP_szMAINTITLE, "left|middle|right");
    DVnset(chart, DVP_nFONTSIZE, 0);
    DVnset(chart, DVP_nTEXTEFFECT, 2);
    DVnset(chart, DVP_nDARKTEXTEMBOSSED, 1);
    std::string left;
    // The texts are gathered in the order in which they are written, so the string also shows that
    // the letters come last, on top of their light and shade.
    for (const WrittenText& each : writtenTexts(chart, {300, 200}))
        if (each.text == "left")
            left += std::to_string(each.x) + " ";
    EXPECT_EQ(left, "1 -1 0 ")
        << "light, shade and the letters themselves, which begin where the margin ends";

    int lowest = 0;
    for (const WrittenText& each : writtenTexts(chart, {1000, 8000}))
        lowest = std::max(lowest, each.y);
    EXPECT_GT(lowest, 3000) << "in a picture as narrow as that";
}

TEST_F(Exports, PutSeveralChartsOnOnePage)
{
    const std::string pdf = file("page.pdf");
    // 254 dots per inch are ten per millimetre, so one dot is a tenth of a millimetre and the page
    // measures 2000 by 1000 dots.
    dvhost_add_pdf_printer("Page", pdf.c_str(), 2000, 1000, 254);
    const std::int32_t printer = dvhost_printer_dc("Page");
    int width = 0, height = 0, density = 0;
    ASSERT_EQ(dvhost_page_size(printer, &width, &height, &density), 1);
    EXPECT_NEAR(width, 2000, 2);
    EXPECT_NEAR(height, 1000, 2);
    EXPECT_EQ(density, 254);
    EXPECT_EQ(dvhost_play(printer, DVgetmeta(chart)), 0) << "there is no page";

    EXPECT_EQ(dvhost_begin_document(printer, "Two charts"), 1);
    EXPECT_EQ(dvhost_play(printer, DVgetmeta(chart)), 0) << "there is no page yet";
    EXPECT_EQ(dvhost_begin_page(printer), 1);
    // The halves have their middles at 500 and 1500 tenths of a millimetre. Times 0.283 this gives
    // the 142 and 425 points expected below.
    const struct {
        const char* title;
        dvhost_rect place;
    } parts[] = {{"Left", {0, 0, 1000, 1000}}, {"Right", {1000, 0, 2000, 1000}}};
    for (const auto& part : parts) {
        DVszset(chart, DVP_szMAINTITLE, part.title);
        // The mapping has to be set before each chart is printed, as it decides which half of the
        // page the chart fills.
        EXPECT_EQ(dvhost_map(printer, nullptr, &part.place), 1);
        EXPECT_EQ(DVprintgraph(chart, printer, 0, 0, 0), 1);
    }
    EXPECT_EQ(dvhost_end_page(printer), 1);
    // The file must not appear before the document ends, so that nobody finds a half-written one.
    EXPECT_FALSE(std::filesystem::exists(pdf));
    EXPECT_EQ(dvhost_end_document(printer), 1);
    dvhost_delete(printer);
    const std::string text = textWithPlaces(pdf);
    if (text.empty())
        GTEST_SKIP() << "nothing here reads PDF files";
    // A tenth of a millimetre is 0.283 points: the titles stand in the middle of the halves.
    EXPECT_NEAR(middleOf(text, "Left"), 142, 3);
    EXPECT_NEAR(middleOf(text, "Right"), 425, 3);
}

TEST_F(Exports, HoldToTheSizesTheyTake)
{
    // The rows lie close to the limits. A bitmap may be 2000 wide but not 2001, and 31 is too
    // narrow. The longer side may be ten times the shorter: 2000 by 200 is taken, 2000 by 199
    // isn't, and neither is a metafile of 1001 by 100.
    const struct {
        int (*copy)(DVH, const DVSIZE*, const char*);
        DVSIZE size;
        int result;
    } cases[] = {
        {DVcopybitmaptofile, {2000, 200}, 1},
        {DVcopybitmaptofile, {2001, 500}, 0},
        {DVcopybitmaptofile, {31, 100}, 0},
        {DVcopyjpegtofile, {2000, 199}, 0},
        {DVcopyjpegtofile, {640, 480}, 1},
        {DVcopypngtofile, {50, 50}, 1},
        {DVcopymetatofile, {1000, 100}, 1},
        {DVcopymetatofile, {1001, 100}, 0},
        {DVcopymetatofile, {0, 100}, 0},
    };
    for (const auto& c : cases) {
        const std::string path = file("sized");
        EXPECT_EQ(c.copy(chart, &c.size, path.c_str()), c.result) << c.size.width << " x " << c.size.height;
        // A refused size must leave no file behind. The file is removed after each case, so that
        // the next one can't find it.
        EXPECT_EQ(std::filesystem::exists(path), c.result == 1);
        std::filesystem::remove(path);
    }
}

TEST_F(Exports, KeepTheOldFileWhenTheNewOneCannotBeWritten)
{
    // The stream is a temporary object and closes at the end of the statement, so the three bytes
    // are on disk before the export starts.
    std::ofstream(file("old.png")) << "old";
    const DVSIZE size = {400, 300};
    // With this value the chart can't be drawn. The export has to fail before it touches the old
    // file, which still has its three bytes.
    const float bad = -1;
    DVvset(chart, DVP_faXDATA, &bad, 1);
    DVreinitialize(chart);
    EXPECT_EQ(DVcopypngtofile(chart, &size, file("old.png").c_str()), 0);
    EXPECT_EQ(bytesOf(file("old.png")).size(), 3u);
    EXPECT_EQ(DVcopypngtofile(chart, &size, "/no/such/folder/chart.png"), 0);
}

TEST_F(Exports, PutAnEmbeddedObjectOnTheClipboard)
{
    const DVSIZE size = {10000, 7500};
    ASSERT_EQ(DVcopyoletoclipboard(chart, &size), 1);
    // There is room for one format more than expected, so a fourth would show in the count. The
    // order of the three is checked as well.
    std::int32_t formats[4] = {};
    ASSERT_EQ(dvhost_clipboard_formats(formats, 4), 3);
    EXPECT_EQ(formats[0], 3);
    EXPECT_EQ(formats[1], dvhost_clipboard_format("Native"));
    EXPECT_EQ(formats[2], dvhost_clipboard_format("OwnerLink"));
    const std::int32_t native = dvhost_clipboard_data(formats[1]);
    const unsigned char start[] = {0xDE, 0xDE, 1, 0, 0x2E, 1, 0x10, 0x27, 0x4C, 0x1D};
    ASSERT_GT(dvhost_size(native), sizeof start);
    EXPECT_EQ(std::memcmp(dvhost_lock(native), start, sizeof start), 0);
    dvhost_unlock(native);
}
