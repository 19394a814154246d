/*
 * Exports a pie chart to memory as PNG and JPEG and checks that transparency, interlacing and
 * quality take effect. One helper creates, sets up, exports and destroys the chart; the tests then
 * compare raw bytes and decoded pixels.
 */
#include "dvhost.h"
#include "talvordl.h"

#include <QImage>

#include <algorithm>
#include <functional>
#include <gtest/gtest.h>
#include <string>

namespace {

constexpr DVSIZE kSize = {400, 300};

/// An exported file, as it is and as it shows.
struct Exported {
    std::string bytes;
    QImage image;
};

Exported exported(int32_t (*copy)(DVH, const DVSIZE*, DVHGLOBAL*), const std::function<void(DVH)>& set)
{
    const DVRECT place = {0, 0, 400, 300};
    const DVH chart = DVcreate(DVOT_PIECHART, 0, &place, 0, 1);
    // Colours are 0xBBGGRR here: 0xC08040 is red 0x40, green 0x80, blue 0xC0.
    DVnset(chart, DVP_dwDESKBACKCOLOR, 0xC08040);
    set(chart);
    DVreinitialize(chart);
    DVHGLOBAL block = 0;
    EXPECT_GT(copy(chart, &kSize, &block), 0);
    // The size goes along because a picture holds zero bytes, and the copy is made before the
    // block is freed.
    const Exported file{{static_cast<const char*>(dvhost_lock(block)), dvhost_size(block)}, {}};
    dvhost_free(block);
    DVdestroy(chart);
    return {file.bytes,
        QImage::fromData(reinterpret_cast<const uchar*>(file.bytes.data()), int(file.bytes.size()))};
}

TEST(ExportSettings, ShowInPngFiles)
{
    const QColor desk(0x40, 0x80, 0xC0);
    const struct {
        const char* what;
        int transparent, color, interlaced;
        bool hidesDesk;
    } cases[] = {
        {"plain", 0, 0xC08040, 0, false},
        {"interlaced", 0, 0xC08040, 1, false},
        {"without its desk", 1, 0xC08040, 0, true},
        {"without another colour", 1, 0x123456, 1, false},
    };
    for (const auto& c : cases) {
        const Exported png = exported(DVcopypngtohglobal, [&](DVH chart) {
            DVnset(chart, DVP_nPNGTRANSPARENT, c.transparent);
            DVnset(chart, DVP_nPNGTRANSPARENTCOLOR, c.color);
            DVnset(chart, DVP_nPNGINTERLACED, c.interlaced);
        });
        ASSERT_EQ(png.image.size(), QSize(400, 300)) << c.what;
        // In a PNG file, 8 bytes of signature, 8 of chunk length and type, 8 of width and height
        // and 4 single bytes come first: 28.
        constexpr std::size_t kInterlaceByte = 28;
        EXPECT_EQ(png.bytes.at(kInterlaceByte), c.interlaced) << c.what;
        const QColor corner = png.image.pixelColor(1, 1);
        EXPECT_EQ(corner.alpha(), c.hidesDesk ? 0 : 255) << c.what;
        // QColor drops the alpha of the pixel, so a transparent corner must still carry the desk
        // colour.
        EXPECT_EQ(QColor(corner.rgb()), desk) << c.what;
    }
}

TEST(ExportSettings, ShowInJpegFiles)
{
    const auto withQuality = [](int quality) {
        return exported(DVcopyjpegtohglobal, [=](DVH chart) { DVnset(chart, DVP_nJPEGQUALITY, quality); });
    };
    const Exported coarse = withQuality(10), fine = withQuality(95);
    EXPECT_EQ(coarse.image.size(), QSize(400, 300));
    EXPECT_LT(2 * coarse.bytes.size(), fine.bytes.size());
}

} // namespace
