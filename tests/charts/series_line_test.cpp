/*
 * Checks that SeriesLine thins a long line without a visible change, and that drawn lines follow
 * their values to a fraction of a pixel. The first test paints the thinned line and the full one
 * with the same pens and compares the bitmaps byte for byte. The second measures, column by
 * column, where the ink of a drawn curve lies and compares that with the value computed for the
 * column. The small functions of an index supply the data, so that each run sees the same values.
 */
#include "PlottedChart.h"
#include "base/Scope.h"
#include "xy/plot/SeriesLine.h"

#include <cmath>
#include <gtest/gtest.h>
#include <random>

namespace {

constexpr int WIDTH = 400, HEIGHT = 300;
// Lies below anything the value functions give, so that it can mark a missing value.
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
    // The generator is seeded from the index, so a value depends on nothing but i. The results run
    // from 1 to 1000 and are never 0.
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
    // Leaves out points 300 to 599 of each 900, and each seventh point besides.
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
        // The block ends the life of `pen` before the picture is copied.
        const Selected pen(dc, CreatePen(PS_SOLID, penWidth, 0xFFFFFF));
        draw(dc);
    }
    const HBITMAP bitmap = CreateCompatibleBitmap(dc, WIDTH, HEIGHT);
    const HDC copy = CreateCompatibleDC(dc);
    SelectObject(copy, bitmap);
    BitBlt(copy, 0, 0, WIDTH, HEIGHT, dc, 0, 0);
    Dib dib;
    GetDIBits(bitmap, dib);
    // A bitmap cannot be deleted while a device context has it selected, so the context goes
    // first.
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
        // The full line for comparison: each plotted point except direct repeats of the one
        // before, which add no ink.
        std::vector<POINT> all;
        SeriesPoints(chart, call, series).each([&](const PlottedPoint& point) {
            if (all.empty() || point.at != all.back())
                all.push_back(point.at);
        });
        const SeriesLine line(chart, call, series);
        // Missing values do not break the line here; the case with holes must give one piece, too.
        ASSERT_EQ(line.pieceCount(), 1);
        // 20000 points have to shrink to fewer than 2400, six for each column of pixels.
        EXPECT_LT(line.piece(0).size(), 6 * WIDTH);
        for (const int penWidth : {1, 2, 3})
            EXPECT_TRUE(drawn(penWidth, [&](HDC dc) { Polyline(dc, line.piece(0)); }) ==
                        drawn(penWidth, [&](HDC dc) { Polyline(dc, all); }))
                << c.name << ", pen " << penWidth;
    }
}

/// How far the ink of a black line lies from a place, on average over its column.
double centerOfInk(const Pixels& pixels, int x, int near)
{
    double sum = 0;
    double ink = 0;
    for (int y = std::max(near - 6, 0); y < std::min(near + 7, HEIGHT); ++y) {
        // Black counts as 255 and white as 0, so smoothed edges weigh in by their share. Ink of
        // 100 in row 10 and 300 in row 11 gives 10.75.
        const double part = 255 - GetGValue(pixels.at(x, y));
        sum += part * y;
        ink += part;
    }
    // Without ink this is 0 / 0, and the NaN makes the comparison in the test fail.
    return sum / ink;
}

TEST(SeriesLine, RunsSmoothlyWhereTheValuesDo)
{
    const struct {
        const char* name;
        int count;
        int method;
    } cases[] = {
        {"some points", 120, DVGPM_LINE},
        {"about one in each column", 500, DVGPM_LINE},
        {"many in each column", 20000, DVGPM_LINE},
        {"curve", 12, DVGPM_SPLINE},
        {"curve of many points", 20000, DVGPM_SPLINE},
    };
    for (const auto& c : cases) {
        Values values;
        // The sine runs from 0 to 2 whatever the count, so all cases draw the same curve, with its
        // top at 60.
        for (int i = 0; i < c.count; ++i)
            values.push_back(static_cast<float>(50 + 10 * std::sin(2.0 * i / (c.count - 1))));
        PlottedChart chart({values});
        chart.dwaSubsetColors = {0};
        chart.naSubsetLineTypes = {0};
        chart.axes[FIRST_AXIS].nPlottingMethod = c.method;
        chart.axes[FIRST_AXIS].nYManualLimits = 3;
        chart.axes[FIRST_AXIS].dYManualMin = 0;
        chart.axes[FIRST_AXIS].dYManualMax = 100;
        const Pixels pixels = chart.draw(WIDTH, HEIGHT);

        const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
        // Points count from 1. Three pixels at each end are left out, where the line begins and
        // stops.
        const int first = mapping.x.place(1) + 3;
        const int last = mapping.x.place(c.count) - 3;
        ASSERT_GT(last - first, 200);
        for (int x = first; x < last; ++x) {
            // Turns the column back into a share of the way from the first point to the last, from
            // which the exact height follows.
            const double along = (mapping.x.valueAt(x) - 1) / (c.count - 1);
            const double y = mapping.y(50 + 10 * std::sin(2 * along));
            EXPECT_NEAR(centerOfInk(pixels, x, ScaleMapping::nearest(y)), y, 0.3) << c.name << ", " << x;
        }
    }
}

} // namespace
