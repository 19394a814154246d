#include "PlottedChart.h"
#include "base/Scope.h"
#include "xy/plot/SeriesLine.h"

#include <cmath>
#include <gtest/gtest.h>
#include <random>

namespace {

constexpr int WIDTH = 400, HEIGHT = 300;
constexpr float MISSING = -1000;

using Values = std::vector<float>;

Values valuesOf(int count, float (*value)(int))
{
    Values values;
    for (int i = 0; i < count; ++i)
        values.push_back(value(i));
    return values;
}

float noise(int i)
{
    return static_cast<float>(std::minstd_rand(static_cast<unsigned>(i) * 7919 + 1)() % 1000 + 1);
}
float smooth(int i)
{
    return static_cast<float>(500 + 400 * std::sin(i * 0.0007));
}
float spikes(int i)
{
    return i % 997 == 0 ? noise(i) : 200;
}
float withHoles(int i)
{
    return i / 300 % 3 == 1 || i % 7 == 0 ? MISSING : noise(i) / 4 + smooth(i) / 2;
}
float rising(int i)
{
    return static_cast<float>(std::pow(10, i * 0.0003));
}

/// The pixels of solid lines in the chart's plotting area.
std::vector<std::uint8_t> drawn(int penWidth, const std::function<void(HDC)>& draw)
{
    const PngImageDC image(WIDTH, HEIGHT);
    const HDC dc = image.dc();
    {
        const Selected pen(dc, CreatePen(PS_SOLID, penWidth, 0xFFFFFF));
        draw(dc);
    }
    const HBITMAP bitmap = CreateCompatibleBitmap(dc, WIDTH, HEIGHT);
    const HDC copy = CreateCompatibleDC(dc);
    SelectObject(copy, bitmap);
    BitBlt(copy, 0, 0, WIDTH, HEIGHT, dc, 0, 0);
    Dib dib;
    GetDIBits(bitmap, dib);
    DeleteDC(copy);
    DeleteObject(bitmap);
    return std::move(dib.rows);
}

TEST(SeriesLine, LeavesOutOnlyWhatCannotBeSeen)
{
    const struct {
        const char* name;
        int count;
        float (*value)(int);
        int method = DVGPM_LINE;
        int scaleType = 1;
    } cases[] = {
        {"noise", 20000, noise},
        {"smooth", 20000, smooth},
        {"spikes", 20000, spikes},
        {"holes", 20000, withHoles},
        {"a few points in each column", 1000, noise},
        {"logarithmic", 10000, rising, DVGPM_LINE, 2},
        {"points below one another", 20000, noise, DVGPM_HORZBAR},
    };
    for (const auto& c : cases) {
        PlottedChart chart({valuesOf(c.count, c.value)});
        chart.dYNullValue = static_cast<double>(MISSING);
        chart.axes[FIRST_AXIS].nPlottingMethod = c.method;
        chart.axes[FIRST_AXIS].nYScaleType = c.scaleType;
        chart.draw(WIDTH, HEIGHT);

        const PlotCall call{};
        const Series series = seriesOf(chart, call, Distinction::LineType).front();
        std::vector<POINT> all;
        SeriesPoints(chart, call, series).each([&](const PlottedPoint& point) {
            if (all.empty() || point.at != all.back())
                all.push_back(point.at);
        });
        const SeriesLine line(chart, call, series);
        ASSERT_EQ(line.pieceCount(), 1);
        EXPECT_LT(line.piece(0).size(), 6 * WIDTH);
        for (const int penWidth : {1, 2, 3})
            EXPECT_TRUE(drawn(penWidth, [&](HDC dc) { Polyline(dc, line.piece(0)); }) ==
                        drawn(penWidth, [&](HDC dc) { Polyline(dc, all); }))
                << c.name << ", pen " << penWidth;
    }
}

} // namespace
