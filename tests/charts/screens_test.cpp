/*
 * Checks that a chart uses the full pixel density of its screen while the host goes on measuring
 * in unscaled units. The screen settings are environment variables that Qt reads at its start, so
 * each test first runs itself again in a second process and makes its checks only there. One test
 * moves a window across three screens, the other looks for stray lines between panels at a
 * fractional scale.
 */
#include "DrawnChart.h"
#include "GraphWindow.h"
#include "kinds/pie/PieChart.h"
#include "platform/SecondProcess.h"

#include <QImage>
#include <QPixmap>
#include <QWidget>

#include <fstream>
#include <gtest/gtest.h>
#include <string>

namespace {

/// The environment with three screens side by side, of 100, 150 and 200 %.
std::string threeScreens()
{
    const std::string file = testing::TempDir() + "screens.json";
    std::ofstream out(file);
    // Opens the list for the first screen and is a comma from then on, so that no comma is left
    // over at the end.
    const char* before = R"({"screens":[)";
    for (const int x : {0, 2000, 4000}) {
        out << before << R"({"name":"at )" << x << R"(","x":)" << x
            << R"(,"y":0,"width":2000,"height":1000,"logicalDpi":96,"logicalBaseDpi":96,"dpr":1})";
        before = ",";
    }
    out << "]}";
    return "QT_SCREEN_SCALE_FACTORS='1;1.5;2' QT_QPA_PLATFORM=offscreen:configfile=" + file;
}

TEST(Screens, ShowAllTheirPixelsWhileHostsKeepTheirUnits)
{
    if (!isSecondProcess())
        return runAgain(threeScreens());

    WindowWith<PieChart> window;
    PieChart& chart = *window.chart;
    chart.InitDefaults();
    chart.nCachedBitmapKept = 1;
    chart.Reinitialize();
    chart.ResetImage();
    auto& top = *static_cast<QWidget*>(dvhost_widget(window.host));
    auto& shown = *static_cast<QWidget*>(dvhost_widget(chart.GetSafeHwnd()));
    for (const double density : {1.0, 2.0, 1.5}) {
        // The screens begin at x 0, 2000 and 4000, so 100, 2100 and 4100 lie on those of density
        // 1, 1.5 and 2. The order 1, 2, 1.5 tries a change upwards and one downwards.
        dvhost_move(window.host, density == 1 ? 100 : density == 2 ? 4100 : 2100, 100, 400, 300);
        dvhost_pump(50);
        ASSERT_EQ(top.devicePixelRatioF(), density);
        const QImage picture = shown.grab().toImage();
        EXPECT_EQ(picture.size(), QSize(int(400 * density), int(300 * density)));
        // Enlarged pixels would come in equal pairs.
        int edges = 0;
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x + 1 < picture.width(); x += 2)
                edges += picture.pixel(x, y) != picture.pixel(x + 1, y);
        EXPECT_GT(edges, 1000) << density;

        // What the host can ask for stays the same on each screen: 400 x 300 units, and a bitmap
        // of 400 * 300 * 4 = 480000 bytes.
        EXPECT_EQ(GetClientRect(chart.GetSafeHwnd()), (RECT{0, 0, 400, 300}));
        EXPECT_EQ(chart.nCanvasWidth, 400);
        int width = 0, height = 0;
        dvhost_bitmap_size(chart.nCachedBitmap, &width, &height);
        EXPECT_EQ(width, 400);
        EXPECT_EQ(dvhost_pixels(chart.nCachedBitmap, nullptr, 0), 400U * 300 * 4);
    }
}

TEST(Screens, HaveNoLinesBetweenPanelsWithoutBorders)
{
    if (!isSecondProcess())
        return runAgain("QT_QPA_PLATFORM=offscreen QT_SCALE_FACTOR=1.25");

    // At a scale of 1.25 these heights are 375, 376.25, 377.5 and 378.75 pixels, so the borders of
    // the panels fall on different fractions of a pixel.
    for (const int separated : {0, 1})
        for (int height = 300; height < 304; ++height) {
            GraphWindow window(2, 5);
            Graph& chart = *window.chart;
            // Nothing else is there where the picture is looked at.
            chart.nLegendShown = 0;
            chart.nGridLineControl = 3;
            chart.nXDisplayMode = 5;
            constexpr COLORREF ground = RGB(1, 2, 3);
            // Whatever is painted has this one color, so a pixel that differs from it is a line.
            chart.dwaSubsetColors = {ground, ground};
            chart.dwDeskBackColor = chart.dwGraphBackColor = ground;
            chart.nBorderStyle = BORDER_NONE;
            chart.nAxesSeparated = separated;
            chart.naSubsetsPerAxis = {1, 1};
            dvhost_move(window.host, 0, 0, 400, height);
            dvhost_pump(0);
            window.show();
            chart.InvalidateChart();
            dvhost_update(chart.GetSafeHwnd());
            const QImage picture =
                static_cast<QWidget*>(dvhost_widget(chart.GetSafeHwnd()))->grab().toImage();
            for (int y = 0; y < picture.height(); ++y)
                EXPECT_EQ(picture.pixel(picture.width() * 4 / 5, y), 0xFF010203)
                    << separated << " " << height << " " << y;
        }
}

} // namespace
