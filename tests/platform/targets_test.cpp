#include "Canvas.h"
#include "platform/app.h"
#include "platform/metafile.h"
#include "platform/print.h"
#include "platform/window.h"

#include <QImage>
#include <QPainter>
#include <QPixmap>
#include <QWidget>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <string>

namespace {

constexpr int kWidth = 600, kHeight = 400;

/// A small chart with what all readers of metafiles know: areas, lines of both sorts, marks, texts.
HMETAFILE drawing()
{
    const HDC dc = CreateMetaFile();
    SetWindowOrg(dc, 0, 0);
    SetWindowExt(dc, kWidth, kHeight);
    FillRect(dc, {0, 0, kWidth, kHeight}, GetStockObject(StockObject::WhiteBrush));
    use(dc, CreatePen(PS_SOLID, 1, RGB(0, 0, 0)));
    for (int i = 0; i < 5; ++i) {
        use(dc, CreateSolidBrush(RGB(50 * i, 90, 200 - 40 * i)));
        Rectangle(dc, 60 + 100 * i, 330 - 50 * i, 130 + 100 * i, 350);
    }
    use(dc, CreatePen(PS_SOLID, 4, RGB(200, 40, 40)));
    const POINT line[] = {{60, 260}, {180, 100}, {300, 200}, {420, 60}, {540, 120}};
    Polyline(dc, line);
    use(dc, CreateSolidBrush(RGB(250, 200, 60)));
    for (const auto [x, y] : line)
        Polygon(dc, std::array<POINT, 4>{{{x - 12, y}, {x, y - 12}, {x + 12, y}, {x, y + 12}}});
    SetBkMode(dc, TRANSPARENT);
    SetTextAlign(dc, TA_CENTER);
    use(dc, CreateFont({.height = 40, .weight = 700, .face = "Arial"}));
    TextOut(dc, 200, 10, "Quarterly Revenue");
    use(dc, CreateFont({.height = 24, .escapement = 900, .face = "Arial"}));
    TextOut(dc, 15, 220, "thousands");
    return CloseMetaFile(dc);
}

QImage shownInWindow(HMETAFILE picture)
{
    const auto paint = [](std::int32_t window, std::uint32_t message, std::uint64_t, std::int64_t,
                           void* user) -> std::int64_t {
        if (message == WM_PAINT) {
            PAINTSTRUCT area;
            PlayMetaFile(BeginPaint(window, area), *static_cast<HMETAFILE*>(user));
            EndPaint(window, area);
        }
        return 0;
    };
    const HWND window = dvhost_window(0, kWidth, kHeight, 1, paint, &picture);
    dvhost_update(window);
    QImage image = static_cast<QWidget*>(dvhost_widget(window))->grab().toImage();
    dvhost_destroy(window);
    return image;
}

QImage writtenAsPng(HMETAFILE picture, const std::string& name)
{
    const PngImageDC target(kWidth, kHeight);
    PlayMetaFile(target.dc(), picture);
    CFile file;
    EXPECT_TRUE(file.Create(name.c_str()));
    EXPECT_TRUE(target.Write(file, {}));
    file.Close();
    return QImage(name.c_str());
}

bool run(const std::string& command)
{
    return std::system((command + " > /dev/null 2>&1").c_str()) == 0;
}

QImage printedAsPdf(HMETAFILE picture, const std::string& name)
{
    // At 600 pixels per inch a point of the picture is six on paper.
    AddPdfPrinter("Paper", name.c_str(), kWidth * 254 / 100, kHeight * 254 / 100, 600);
    const HDC dc = CreatePrinterDC({"Paper", "", ""}, {});
    SetMapMode(dc, MM_ANISOTROPIC);
    SetViewportExt(dc, GetDeviceCaps(dc, DeviceCap::HorzRes), GetDeviceCaps(dc, DeviceCap::VertRes));
    EXPECT_EQ(StartDoc(dc, "drawing"), 1);
    EXPECT_EQ(StartPage(dc), 1);
    EXPECT_TRUE(PlayMetaFile(dc, picture));
    EXPECT_EQ(EndPage(dc), 1);
    EXPECT_EQ(EndDoc(dc), 1);
    DeleteDC(dc);
    EXPECT_TRUE(run("pdftoppm -png -singlefile -scale-to-x 600 -scale-to-y 400 " + name + ' ' + name));
    return QImage((name + ".png").c_str());
}

QImage readAsWmf(HMETAFILE picture, const std::string& name)
{
    std::vector<char> bits(dvhost_metafile_bits(picture, nullptr, 0));
    dvhost_metafile_bits(picture, bits.data(), bits.size());
    std::uint16_t header[11] = {0xCDD7, 0x9AC6, 0, 0, 0, kWidth, kHeight, 96};
    for (int i = 0; i < 10; ++i)
        header[10] ^= header[i];
    std::ofstream file(name, std::ios::binary);
    file.write(reinterpret_cast<const char*>(header), sizeof header);
    file.write(bits.data(), static_cast<std::streamsize>(bits.size()));
    file.close();
    EXPECT_TRUE(run("wmf2gd --maxwidth=600 --maxheight=400 --maxsize -o " + name + ".png " + name));
    return QImage((name + ".png").c_str());
}

/// Programs smooth edges and letters in their own ways, so fields of 50 x 50 pixels are compared by their
/// mean color. Answers the largest difference of a channel.
int difference(const QImage& one, const QImage& other)
{
    if (one.size() != other.size())
        return 255;
    const QSize fields(kWidth / 50, kHeight / 50);
    const auto means = [&](const QImage& image) {
        return image.convertToFormat(QImage::Format_RGB32)
            .scaled(fields, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    };
    const QImage a = means(one), b = means(other);
    int most = 0;
    for (int y = 0; y < fields.height(); ++y) {
        for (int x = 0; x < fields.width(); ++x) {
            const QColor p = a.pixelColor(x, y), q = b.pixelColor(x, y);
            most = std::max({most, std::abs(p.red() - q.red()), std::abs(p.green() - q.green()),
                std::abs(p.blue() - q.blue())});
        }
    }
    return most;
}

TEST(Recording, LooksTheSameInAWindowAFileOnPaperAndInOtherPrograms)
{
    const std::string base = testing::TempDir() + "drawing";
    const HMETAFILE picture = drawing();
    const Canvas canvas(kWidth, kHeight);
    PlayMetaFile(canvas.dc(), picture);
    const std::vector<std::uint32_t> pixels = canvas.pixels();
    const QImage expected(
        reinterpret_cast<const uchar*>(pixels.data()), kWidth, kHeight, QImage::Format_RGB32);

    EXPECT_EQ(shownInWindow(picture).convertToFormat(QImage::Format_RGB32), expected);
    EXPECT_EQ(writtenAsPng(picture, base + ".png").convertToFormat(QImage::Format_RGB32), expected);
    if (run("command -v pdftoppm")) {
        EXPECT_LE(difference(printedAsPdf(picture, base + ".pdf"), expected), 5);
    }
    if (run("command -v wmf2gd")) {
        EXPECT_LE(difference(readAsWmf(picture, base + ".wmf"), expected), 20);
    }
    DeleteMetaFile(picture);
}

/// In the painter's units
TEST(HostsPainter, KnowsHowLargeItsPictureIs)
{
    const auto expectSize = [](auto&& picture, double density) {
        picture.setDevicePixelRatio(density);
        QPainter painter(&picture);
        const HDC dc = dvhost_painter_dc(&painter);
        EXPECT_EQ(GetDeviceCaps(dc, DeviceCap::HorzRes), 120) << density;
        EXPECT_EQ(GetDeviceCaps(dc, DeviceCap::VertRes), 80) << density;
        DeleteDC(dc);
    };
    ASSERT_GT(GetSystemMetrics(SystemMetric::ScreenWidth), 0); // Qt's application is there.
    for (const double density : {1.0, 1.5, 2.0}) {
        const QSize pixels(int(120 * density), int(80 * density));
        expectSize(QImage(pixels, QImage::Format_RGB32), density);
        expectSize(QPixmap(pixels), density);
    }
}

TEST(HostsPainter, HitsWholePixelsOnScaledScreens)
{
    for (const double density : {1.25, 1.5, 1.75}) {
        QImage image(120, 120, QImage::Format_RGB32);
        image.fill(Qt::white);
        image.setDevicePixelRatio(density);
        {
            QPainter painter(&image);
            painter.translate(3, 5); // as in a widget's own units
            const HDC dc = dvhost_painter_dc(&painter);
            Polyline(dc, std::array<POINT, 3>{{{10, 7}, {10, 40}, {50, 40}}});
            InvertRect(dc, {21, 11, 24, 31});
            DeleteDC(dc);
        }
        int black = 0, smeared = 0;
        for (int y = 0; y < image.height(); ++y)
            for (int x = 0; x < image.width(); ++x) {
                const int gray = qGray(image.pixel(x, y));
                black += gray == 0;
                smeared += gray != 0 && gray != 255;
            }
        EXPECT_GT(black, 100);
        EXPECT_LT(smeared, 10) << "the ends of the line are round";
    }
}

} // namespace
