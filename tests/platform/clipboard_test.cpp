/*
 * Checks the clipboard from both sides: what the program puts in and who owns it, and what the
 * desktop's other programs get to see through Qt. Data go in as global memory blocks between
 * OpenClipboard() and CloseClipboard(), and from then on belong to the clipboard. The tests follow
 * the handles to see that they are freed when their data are replaced or emptied, or when another
 * program copies something.
 */
#include "platform/clipboard.h"

#include "dvhost.h"
#include "platform/bitmap.h"
#include "platform/gdi.h"
#include "platform/metafile.h"
#include "platform/window.h"

#include <QApplication>
#include <QClipboard>
#include <QImage>
#include <QMimeData>

#include <array>
#include <cstring>
#include <gmock/gmock.h>
#include <string_view>
#include <vector>

namespace {

using testing::ElementsAre;

HGLOBAL blockOf(const void* data, std::size_t size)
{
    const HGLOBAL block = GlobalAlloc(size);
    std::memcpy(GlobalLock(block), data, size);
    GlobalUnlock(block);
    return block;
}

HGLOBAL textBlock(std::string_view text)
{
    // Adds no terminating zero: "first" makes a block of 5 bytes.
    return blockOf(text.data(), text.size());
}

/// 40 x 20 mm, the left half red.
METAFILEPICT makePicture()
{
    // The units are hundredths of a millimetre, so 4000 is 40 mm, and the brush fills 0 to 2000 of
    // them. The metafile handle belongs to the caller until a clipboard takes it.
    const HDC dc = CreateMetaFile();
    SetWindowExt(dc, 4000, 2000);
    const HBRUSH red = CreateSolidBrush(RGB(255, 0, 0));
    FillRect(dc, {0, 0, 2000, 2000}, red);
    DeleteObject(red);
    return {8, 4000, 2000, CloseMetaFile(dc)};
}

std::vector<std::int32_t> formats()
{
    // Room for ten formats, then cut down to the number reported.
    std::vector<std::int32_t> found(10);
    found.resize(static_cast<std::size_t>(dvhost_clipboard_formats(found.data(), 10)));
    return found;
}

TEST(Clipboard, KeepsOrderAndOwnsWhatItTook)
{
    const HWND owner = dvhost_window(0, 10, 10, 1, nullptr, nullptr);
    EXPECT_FALSE(EmptyClipboard()) << "not open";
    ASSERT_TRUE(OpenClipboard(owner));
    EXPECT_FALSE(OpenClipboard(0)) << "held by a window";
    ASSERT_TRUE(EmptyClipboard());

    const METAFILEPICT picture = makePicture();
    const HGLOBAL pictureBlock = blockOf(&picture, sizeof picture);
    const HGLOBAL first = textBlock("first"), second = textBlock("second"), native = textBlock("n");
    const int nativeFormat = RegisterClipboardFormat("Native");
    EXPECT_EQ(RegisterClipboardFormat("NATIVE"), nativeFormat);
    EXPECT_TRUE(SetClipboardData(CF_METAFILEPICT, pictureBlock));
    EXPECT_TRUE(SetClipboardData(nativeFormat, native));
    EXPECT_TRUE(SetClipboardData(CF_TEXT, first));
    // Takes the place of the first text, whose block is freed; the format is still listed once.
    EXPECT_TRUE(SetClipboardData(CF_TEXT, second));
    // The block is checked against the format. A refused one is left alone: this one still serves
    // as the native data.
    EXPECT_FALSE(SetClipboardData(CF_BITMAP, native)) << "no bitmap";
    EXPECT_FALSE(SetClipboardData(CF_METAFILEPICT, native)) << "no picture";
    EXPECT_FALSE(GlobalSize(first)) << "replaced";
    EXPECT_TRUE(CloseClipboard());
    EXPECT_FALSE(SetClipboardData(CF_TEXT, native)) << "closed";

    EXPECT_THAT(formats(), ElementsAre(CF_METAFILEPICT, nativeFormat, CF_TEXT));
    EXPECT_EQ(dvhost_clipboard_data(CF_TEXT), second);

    // A holder that is gone holds nothing.
    ASSERT_TRUE(OpenClipboard(owner));
    // Destroying the window that holds the clipboard lets go of it, or the next OpenClipboard()
    // would fail.
    dvhost_destroy(owner);
    ASSERT_TRUE(OpenClipboard(0));
    EXPECT_TRUE(EmptyClipboard());
    EXPECT_TRUE(CloseClipboard());
    EXPECT_TRUE(formats().empty());
    // The metafile is known only through a handle inside the block, and must be freed along with
    // it.
    EXPECT_FALSE(IsHandle(picture.hMF, HandleKind::Metafile));
    for (const HGLOBAL block : {pictureBlock, second, native})
        EXPECT_FALSE(IsHandle(block, HandleKind::Block));
}

TEST(Clipboard, GivesOtherProgramsTextsAndTruePictures)
{
    const METAFILEPICT picture = makePicture();
    ASSERT_TRUE(OpenClipboard(0));
    EmptyClipboard();
    SetClipboardData(CF_METAFILEPICT, blockOf(&picture, sizeof picture));
    // The length is given because the text has a zero in it. What follows the zero must not reach
    // the desktop, and the bytes FC and DF have to arrive as ü and ß.
    SetClipboardData(CF_TEXT, textBlock({"gr\xFC\xDF\0..", 7}));
    CloseClipboard();

    const QMimeData& desktop = *QGuiApplication::clipboard()->mimeData();
    EXPECT_EQ(desktop.text(), QString::fromUtf8("grüß"));
    const auto image = qvariant_cast<QImage>(desktop.imageData());
    // 302 pixels for 40 mm are 192 to the inch; 20 mm make 151.
    EXPECT_EQ(image.size(), QSize(302, 151));
    EXPECT_NEAR(image.width() * 1000.0 / image.dotsPerMeterX(), 40, 0.2) << "millimetres";
    EXPECT_EQ(image.pixel(100, 75), qRgb(255, 0, 0));
    EXPECT_EQ(image.pixel(200, 75), qRgb(255, 255, 255));

    const QByteArray metafile =
        desktop.data(QStringLiteral("application/x-openoffice-wmf;windows_formatname=\"Image WMF\""));
    // The header of a placeable metafile: the key with its low word first, a handle, the box, the
    // units per inch, two reserved words and a checksum. 2540 units per inch are hundredths of a
    // millimetre, and the checksum is the exclusive or of the ten words before it.
    std::array<std::uint16_t, 11> header{};
    ASSERT_GT(metafile.size(), 40);
    std::memcpy(header.data(), metafile.constData(), sizeof header);
    EXPECT_THAT(header,
        ElementsAre(0xCDD7, 0x9AC6, 0, 0, 0, 4000, 2000, 2540, 0, 0, 0xCDD7 ^ 0x9AC6 ^ 4000 ^ 2000 ^ 2540));

    // What another program copies takes the place of ours.
    QGuiApplication::clipboard()->setText(QStringLiteral("other"));
    EXPECT_TRUE(formats().empty());
    EXPECT_FALSE(IsHandle(picture.hMF, HandleKind::Metafile));
}

} // namespace
