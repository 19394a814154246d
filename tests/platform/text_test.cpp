#include "Canvas.h"
#include "SecondProcess.h"

#include "platform/app.h"

#include <QImage>
#include <QPainter>
#include <QRawFont>
#include <QTextLayout>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace {

/// Draws the text about the middle and answers the ink and what it measures, as wide and high as it stands.
struct Placed {
    RECT ink;
    SIZE extent;
};
Placed placed(const FontRequest& font, int align, std::string_view text)
{
    Canvas canvas(1200, 1200);
    use(canvas.dc(), CreateFont(font));
    SetBkMode(canvas.dc(), TRANSPARENT);
    SetTextAlign(canvas.dc(), align);
    TextOut(canvas.dc(), 600, 600, text);
    return {canvas.ink(), GetTextExtent(canvas.dc(), text)};
}

TEST(Text, FillsTheWidthItMeasuresAtEverySizeAndTurn)
{
    constexpr std::string_view kText = "Hand of H";
    for (const int height : {9, 13, 31, 80})
        for (const int width : {0, height / 3, height * 2 / 3})
            for (const int turn : {0, 900, 2700}) {
                const Placed p =
                    placed({.height = height, .width = width, .escapement = turn, .face = "Arial"},
                        TA_LEFT | TA_TOP, kText);
                SCOPED_TRACE(
                    testing::Message() << "height " << height << ", width " << width << ", turn " << turn);
                EXPECT_EQ(p.extent.cy, height);
                // The box turns about its corner.
                const int length = p.extent.cx;
                const RECT box = turn == 0     ? RECT{600, 600, 600 + length, 600 + height}
                                 : turn == 900 ? RECT{600, 600 - length, 600 + height, 600}
                                               : RECT{600 - height, 600, 600, 600 + length};
                RECT common;
                ASSERT_TRUE(IntersectRect(&common, box, p.ink));
                EXPECT_EQ(common, p.ink) << "ink outside the box";
                // H stands a twelfth of the letter's width inside its cell.
                const double side = 1 + 0.12 * length / double(kText.size()) * 1.5;
                EXPECT_LE((turn == 0 ? p.ink.left - box.left : p.ink.top - box.top), side);
                EXPECT_LE((turn == 0 ? box.right - p.ink.right : box.bottom - p.ink.bottom), side);
            }
}

/// Letters are measured one by one, without Qt's layout where that is quicker.
TEST(Text, HasLettersAsWideAsInALayout)
{
    ASSERT_TRUE(HasFonts()); // makes the application
    const HDC dc = CreateCompatibleDC(0);
    for (const int style : {0, 1, 2, 3}) {
        QFont font("Liberation Serif");
        font.setPixelSize(1000);
        font.setBold(style & 1);
        font.setItalic(style & 2);
        font.setHintingPreference(QFont::PreferNoHinting);
        const QRawFont raw = QRawFont::fromFont(font);
        const int height = int(std::lround(10 * (raw.ascent() + raw.descent()))); // ten units for a pixel
        use(dc, CreateFont({.height = height,
                    .weight = style & 1 ? 700 : 400,
                    .italic = (style & 2) != 0,
                    .face = "Times New Roman"}));
        for (char16_t code = 33; code < 0x180; code = code == 126 ? 161 : code + 1) {
            const QString letter = QChar(code);
            QTextLayout layout(letter, font);
            QTextOption option;
            option.setUseDesignMetrics(true);
            layout.setTextOption(option);
            layout.beginLayout();
            const QTextLine line = layout.createLine();
            layout.endLayout();
            EXPECT_NEAR(GetTextExtent(dc, letter.toStdString()).cx, 10 * line.naturalTextWidth(), 1)
                << style << ' ' << int(code);
        }
    }
    DeleteDC(dc);
}

TEST(Text, HasDigitsOfOneHeight)
{
    // Where the eye sees them begin: softer pixels above belong to round strokes.
    const auto topOf = [](const FontRequest& font, std::string_view text) {
        Canvas canvas(40, 60);
        use(canvas.dc(), CreateFont(font));
        TextOut(canvas.dc(), 5, 5, text);
        const std::vector<std::uint32_t> pixels = canvas.pixels();
        const auto first = std::ranges::find_if(pixels, [](auto pixel) { return (pixel & 0xFF) < 140; });
        return (first - pixels.begin()) / canvas.width();
    };
    for (const char* face : {"Arial", "Times New Roman"})
        for (const int weight : {400, 850})
            for (int height = 8; height <= 40; ++height) {
                const FontRequest font{.height = height, .weight = weight, .face = face};
                for (const char* digit : {"2", "3", "5", "6", "8", "9"})
                    EXPECT_EQ(topOf(font, digit), topOf(font, "0"))
                        << digit << ", " << face << ", height " << height << ", weight " << weight;
            }
}

TEST(Text, IsAlignedAboutItsPoint)
{
    const FontRequest font{.height = 40, .face = "Times New Roman"};
    const struct {
        int align;
        double left, top; ///< of the box, in widths and heights from the point
    } cases[] = {
        {TA_LEFT | TA_TOP, 0, 0},
        {TA_RIGHT | TA_TOP, -1, 0},
        {TA_CENTER | TA_BOTTOM, -0.5, -1},
    };
    const Placed first = placed(font, TA_LEFT | TA_TOP, "Align");
    for (const auto& c : cases) {
        const Placed p = placed(font, c.align, "Align");
        EXPECT_NEAR(p.ink.left - first.ink.left, c.left * p.extent.cx, 1) << c.align;
        EXPECT_NEAR(p.ink.top - first.ink.top, c.top * p.extent.cy, 1) << c.align;
    }
}

TEST(Text, GoesOnWhereTheLastOneEnded)
{
    Canvas whole(300, 40), parts(300, 40);
    for (const Canvas* canvas : {&whole, &parts}) {
        use(canvas->dc(), CreateFont({.height = 20, .face = "Courier New"}));
        SetBkMode(canvas->dc(), TRANSPARENT);
        SetTextAlign(canvas->dc(), TA_UPDATECP);
        MoveTo(canvas->dc(), 20, 5);
    }
    // 12 units a letter, so that both fall on the same pixels.
    TextOut(whole.dc(), 0, 0, "abcdefgh");
    TextOut(parts.dc(), 0, 0, "abcd");
    TextOut(parts.dc(), 99, 99, "efgh");
    EXPECT_NEAR(whole.ink().right, parts.ink().right, 1);
    EXPECT_EQ(whole.ink().top, parts.ink().top);
}

TEST(Text, ReadsUtf8AndCodePages)
{
    const struct {
        const char* text;
        int charset;
        const char* same;
    } cases[] = {
        {"\xC4\xE9", 0, "Äé"},
        {"\xC4\xE9", 161, "Δι"},
        {"\x83\x65\x83\x58", 128, "テス"},
    };
    const HDC dc = CreateCompatibleDC(0);
    for (const auto& c : cases) {
        use(dc, CreateFont({.height = 100, .charset = c.charset, .face = "Arial"}));
        const SIZE extent = GetTextExtent(dc, c.text);
        EXPECT_GT(extent.cx, 0);
        EXPECT_EQ(extent, GetTextExtent(dc, c.same)) << c.same;
    }
    EXPECT_EQ(GetTextExtent(dc, std::string_view("zero\0", 5)), GetTextExtent(dc, "zero"));
    DeleteDC(dc);
}

/// How much black the text has, in pixels, on an image of the host or on a bitmap.
double inkOf(std::string_view text, int weight, bool isPainted, const char* face = "Arial")
{
    const Canvas canvas(400, 100);
    QImage image(400, 100, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter painter(&image);
    const HDC dc = isPainted ? dvhost_painter_dc(&painter) : canvas.dc();
    use(dc, CreateFont({.height = 40, .weight = weight, .face = face}));
    TextOut(dc, 10, 10, text);
    if (isPainted)
        DeleteDC(dc);
    painter.end();
    const std::vector<std::uint32_t> pixels = canvas.pixels();
    const auto* painted = reinterpret_cast<const std::uint32_t*>(image.constBits());
    double ink = 0;
    for (std::size_t i = 0; i < pixels.size(); ++i)
        ink += 1 - ((isPainted ? painted : pixels.data())[i] & 0xFF) / 255.0;
    return ink;
}

TEST(Text, IsBolderAlsoWhereItsFaceHasNoBoldLetters)
{
    for (const char* face : {"Arial", "Droid Sans Fallback"})
        for (const char* text : {"Sales", "売上高", "Sales 売上高"})
            for (const bool isPainted : {false, true})
                EXPECT_GT(inkOf(text, 700, isPainted, face), 1.15 * inkOf(text, 400, isPainted, face))
                    << face << text << isPainted;
}

/// Letters that are no outlines can't be drawn: without others there is no font.
TEST(Text, FindsNoFontInBitmaps)
{
    if (isSecondProcess()) {
        EXPECT_FALSE(HasFonts());
        for (const int weight : {400, 700})
            for (const bool isPainted : {false, true})
                EXPECT_GT(inkOf("Sales", weight, isPainted), 10) << "strokes in place of letters";
        return;
    }
    const std::string folder = testing::TempDir() + "bitmaps/";
    std::filesystem::create_directory(folder);
    std::ofstream font(folder + "font.bdf");
    font << "STARTFONT 2.1\nFONT -x-Arial-medium-r-normal--8-80-75-75-c-80-iso10646-1\nSIZE 8 75 75\n"
            "FONTBOUNDINGBOX 8 8 0 0\nSTARTPROPERTIES 7\nFAMILY_NAME \"Arial\"\nWEIGHT_NAME \"Medium\"\n"
            "PIXEL_SIZE 8\nFONT_ASCENT 8\nFONT_DESCENT 0\nCHARSET_REGISTRY \"ISO10646\"\n"
            "CHARSET_ENCODING \"1\"\nENDPROPERTIES\nCHARS 95\n";
    for (int letter = 32; letter < 127; ++letter)
        font << "STARTCHAR c" << letter << "\nENCODING " << letter
             << "\nSWIDTH 1000 0\nDWIDTH 8 0\nBBX 8 8 0 0\nBITMAP\nFF\nFF\nFF\nFF\nFF\nFF\nFF\nFF\nENDCHAR\n";
    font << "ENDFONT\n";
    font.close();
    std::ofstream(folder + "fonts.conf") << "<fontconfig><dir>" << folder << "</dir></fontconfig>";
    runAgain("FONTCONFIG_FILE=" + folder + "fonts.conf");
    std::filesystem::remove_all(folder);
}

// Saved charts and other machines do not know of foundries.
TEST(Text, NamesEachFamilyOnceAndWithoutItsFoundry)
{
    std::vector<std::string> faces;
    EnumFontFamilies([&](const std::string& face, int, bool) {
        EXPECT_EQ(face.find('['), std::string::npos) << face;
        faces.push_back(face);
        return true;
    });
    EXPECT_GT(faces.size(), 0u);
    std::ranges::sort(faces);
    EXPECT_EQ(std::ranges::adjacent_find(faces), faces.end());
}

} // namespace
