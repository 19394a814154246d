/*
 * Checks bitmaps down to single pixels and bytes: creating, copying, stretching and blending them,
 * writing them as PNG and JPEG, and loading them from BMP files. The writers put their output into
 * memory files, which Qt's decoder reads back, so the result is judged by a second implementation.
 * Failures are provoked with a file that stops taking bytes and with paths that hold no usable
 * picture.
 */
#include "Canvas.h"

#include <QImage>

#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

namespace {

QImage decoded(const CMemFile& file, const char* format)
{
    return QImage::fromData(
        reinterpret_cast<const uchar*>(file.bytes().data()), int(file.bytes().size()), format);
}

TEST(Bitmaps, StartBlackAndRefuseImpossibleSizes)
{
    const HBITMAP bitmap = CreateCompatibleBitmap(0, 101, 101);
    BITMAPINFO info;
    ASSERT_TRUE(GetBitmapInfo(bitmap, info));
    EXPECT_EQ(info.planes * info.bitsPixel, 24);
    Dib dib;
    ASSERT_TRUE(GetDIBits(bitmap, dib));
    // A row has 101 * 3 = 303 bytes, filled up to a multiple of four.
    EXPECT_EQ(dib.stride(), 304u);
    EXPECT_EQ(dib.rows, std::vector<std::uint8_t>(304 * 101, 0));
    DeleteObject(bitmap);
    EXPECT_FALSE(GetDIBits(bitmap, dib));
    // 32768 x 1 would need little memory; it is the length of the side that is refused.
    for (const SIZE size : {SIZE{0, 10}, SIZE{10, 0}, SIZE{32768, 1}, SIZE{-5, 5}})
        EXPECT_EQ(CreateCompatibleBitmap(0, size.cx, size.cy), 0);
}

TEST(Bitmaps, CopyOnlyWhatTheSourceHas)
{
    Canvas source(10, 10), target(40, 40);
    use(source.dc(), CreateSolidBrush(RGB(255, 0, 0)));
    SelectObject(source.dc(), GetStockObject(StockObject::NullPen));
    // Without a pen the right and bottom edges stay undrawn, so 11 x 11 fills just the 10 x 10
    // pixels of the source.
    Rectangle(source.dc(), 0, 0, 11, 11);
    // From (4, 4) the source has 6 more pixels each way, so of the 20 asked for the target gets 5
    // to 10.
    EXPECT_TRUE(BitBlt(target.dc(), 5, 5, 20, 20, source.dc(), 4, 4));
    EXPECT_EQ(target.ink(), (RECT{5, 5, 11, 11}));
    EXPECT_TRUE(StretchBlt(target.dc(), {20, 20, 40, 40}, source.dc(), {0, 0, 10, 10}));
    EXPECT_EQ(target.at(39, 39), 0xFF0000u);
    EXPECT_FALSE(BitBlt(target.dc(), 0, 0, 5, 5, 0, 0, 0));
    // Red over white at half strength: red is 255 in both and stays, blue falls from 255 to about
    // 127.
    EXPECT_TRUE(AlphaBlend(target.dc(), {0, 30, 10, 40}, source.dc(), {0, 0, 10, 10}));
    EXPECT_EQ(target.at(5, 35) >> 16, 0xFFu);
    EXPECT_NEAR(target.at(5, 35) & 0xFF, 127, 1);
}

TEST(Bitmaps, BecomePngFiles)
{
    for (const bool interlaced : {false, true}) {
        const PngImageDC png(30, 20);
        FillRect(png.dc(), {0, 0, 15, 20}, GetStockObject(StockObject::WhiteBrush));
        SetPixel(png.dc(), 20, 10, RGB(10, 20, 30));
        CMemFile file;
        ASSERT_TRUE(png.Write(file, {.interlaced = interlaced,
                                        .transparent = true,
                                        .transparentColor = RGB(255, 255, 255),
                                        .textKey = "Software",
                                        .textValue = "charts"}));
        const QImage image = decoded(file, "PNG");
        ASSERT_EQ(image.size(), QSize(30, 20));
        EXPECT_EQ(image.pixelColor(20, 10), QColor(10, 20, 30));
        // White was named as the transparent color, so the painted left half vanishes while the
        // untouched right half stays opaque.
        EXPECT_EQ(image.pixelColor(3, 3).alpha(), 0);
        EXPECT_EQ(image.pixelColor(25, 3).alpha(), 255);
        EXPECT_EQ(image.text("Software"), "charts");
    }
}

TEST(Bitmaps, BecomeJpegFiles)
{
    Canvas canvas(50, 30);
    use(canvas.dc(), CreateSolidBrush(RGB(200, 30, 30)));
    Rectangle(canvas.dc(), 0, 0, 50, 15);
    Dib dib;
    GetDIBits(canvas.bitmap(), dib);
    CMemFile file;
    ASSERT_TRUE(WriteJpeg(dib, 95, file));
    const QImage image = decoded(file, "JPG");
    ASSERT_EQ(image.size(), QSize(50, 30));
    // JPEG loses detail, hence the tolerance, and both points lie well away from the edge at row
    // 15.
    EXPECT_NEAR(image.pixelColor(25, 7).red(), 200, 6);
    EXPECT_NEAR(image.pixelColor(25, 25).blue(), 255, 6);
}

/// Takes some bytes, then no more.
class FullDisk : public CMemFile {
public:
    std::size_t Write(const void* data, std::size_t size) override
    {
        // Refuses a block as a whole: with 90 bytes held, 20 more return 0 and the length stays
        // 90.
        return GetLength() + size > 100 ? 0 : CMemFile::Write(data, size);
    }
};

TEST(Bitmaps, TellWhenTheDiskIsFull)
{
    const PngImageDC png(300, 300);
    FullDisk file, other;
    EXPECT_FALSE(png.Write(file, {}));
    Dib dib{300, 300, {}};
    dib.rows.resize(dib.stride() * 300);
    EXPECT_FALSE(WriteJpeg(dib, 75, other));
    // The data still end after 300 rows, and the writer must not read past them.
    dib.height = 400;
    EXPECT_FALSE(WriteJpeg(dib, 75, other));
}

TEST(Bitmaps, LoadFromFilesOnlyWhenSound)
{
    // The process id keeps test processes that run side by side from sharing the file.
    const std::string path = testing::TempDir() + "tile" + std::to_string(::getpid()) + ".bmp";
    QImage tile(7, 5, QImage::Format_RGB32);
    tile.fill(QColor(1, 2, 3));
    ASSERT_TRUE(tile.save(QString::fromStdString(path), "BMP"));
    const HBITMAP bitmap = LoadBitmapFile(path.c_str());
    BITMAPINFO info;
    EXPECT_TRUE(GetBitmapInfo(bitmap, info));
    EXPECT_EQ(info.width, 7);
    EXPECT_EQ(info.height, 5);
    DeleteObject(bitmap);
    std::ofstream(path, std::ios::binary | std::ios::trunc) << "BM and nothing more";
    EXPECT_EQ(LoadBitmapFile(path.c_str()), 0);
    ::unlink(path.c_str());
    // The path is gone by now, /dev/zero has no end to read up to, and "/" is a directory.
    for (const char* none : {path.c_str(), "/dev/zero", "/", ""})
        EXPECT_EQ(LoadBitmapFile(none), 0) << none;
    EXPECT_EQ(LoadBitmapFile(nullptr), 0);
}

} // namespace
