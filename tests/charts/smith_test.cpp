/*
 * Draws Smith charts into memory and checks their pixels. The tests give a PolarPicture pairs of
 * resistance and reactance, set its mode and lines, call draw, and look up colors in the Pixels it
 * returns. Places to look at come from the chart, by at or a PolarMapping, and are asked for after
 * a draw so that they match its layout.
 */
#include "PolarPicture.h"
#include "xy/scaling/PolarMapping.h"

#include <gtest/gtest.h>

namespace {

TEST(SmithChart, PutsImpedancesWhereTheirLinesMeet)
{
    // Expected places are (z - 1) / (z + 1) as an angle in degrees and a share of the radius. For
    // z = 1 + 2i that is (1 + i) / 2: 45 degrees at a share of 0.707.
    const struct {
        float resistance, reactance;
        double direction, share;
    } cases[] = {{1, 0, 0, 0}, {0, 0, 180, 1}, {3, 0, 0, 0.5}, {0, 1, 90, 1}, {0, -1, -90, 1},
        {1, 2, 45, std::numbers::sqrt2 / 2}};
    for (const int mode : {SMITH_CHART, MIRRORED_SMITH_CHART})
        for (const auto& c : cases) {
            PolarPicture chart({{{c.resistance, c.reactance}, {0.5f, 0.1f}}});
            chart.nPolarMode = mode;
            const Pixels pixels = chart.draw(500, 400);
            // Mirroring adds half a turn and keeps the share, so 3 + 0i moves from 0 to 180
            // degrees at half the radius.
            const double turn = mode == MIRRORED_SMITH_CHART ? 180 : 0;
            EXPECT_EQ(colorAt(pixels, chart.at(c.direction + turn, c.share)), PolarPicture::RED)
                << c.resistance << " " << c.reactance;
        }
}

TEST(SmithChart, LeavesOutNegativeResistances)
{
    // At -0.5 the formula gives -3, three radii to the left of the center, so a point drawn by
    // mistake would show up left of the circle.
    PolarPicture chart({{{-0.5f, 0}, {1, 0.1f}}});
    chart.nPolarMode = SMITH_CHART;
    const Pixels pixels = chart.draw(500, 400);
    const RECT left = {0, chart.rcGraphArea.top, chart.m_rcPolarArea.left - 1, chart.rcGraphArea.bottom};
    for (int y = left.top; y < left.bottom; ++y)
        for (int x = left.left; x < left.right; ++x)
            ASSERT_NE(pixels.at(x, y), PolarPicture::RED);
}

TEST(SmithChart, DrawsTheHostsLinesUpToItsFirstZero)
{
    PolarPicture chart({{{0.5f, 0.1f}, {0.6f, 0.1f}}});
    chart.nPolarMode = SMITH_CHART;
    // The zero ends the list, so the 3 behind it must give neither a circle nor an arc.
    chart.faZData = {1.0f, 0.0f, 3.0f};
    chart.m_bCurGridInFront = 0;
    const Pixels pixels = chart.draw(500, 400);
    const PolarMapping mapping(chart, chart.yAxis[FIRST_POSITION]);
    // Looks for anything not white in a few pixels around the place, as rounding may shift a line
    // by one.
    const auto lineAt = [&](double resistance, double reactance) {
        const ExactPlace place = mapping.at(resistance, reactance);
        const RECT around = {ToInt(place.x) - 1, ToInt(place.y) - 1, ToInt(place.x) + 3, ToInt(place.y) + 3};
        const RECT ink = pixels.ink(around, RGB(255, 255, 255));
        return ink.right > ink.left;
    };
    EXPECT_TRUE(lineAt(1, 2.5));
    EXPECT_TRUE(lineAt(0.4, 1));
    EXPECT_TRUE(lineAt(0.4, -1));
    EXPECT_FALSE(lineAt(3, 2.5));
    EXPECT_FALSE(lineAt(0.4, 3));
}

TEST(SmithChart, WritesResistancesBesideItsLinesWhereTextsHaveNoGround)
{
    constexpr COLORREF blue = RGB(0, 0, 255), green = RGB(0, 255, 0);
    for (const int mode : {SMITH_CHART, MIRRORED_SMITH_CHART}) {
        PolarPicture chart({{{20, 0.1f}, {30, 0.1f}}});
        chart.nPolarMode = mode;
        chart.faZData = {0.5f, 0.0f};
        chart.nXLabelColor = blue;
        chart.nBitmapsAndGradients = 1;
        chart.dwGraphBackColor = PAINTED_AREA;
        chart.dwGraphForeColor = green;
        const Pixels pixels = chart.draw(800, 600);
        // Starts inside out, so the first blue pixel sets all four sides; without one, left stays
        // above right and the check below fails.
        RECT label = {800, 600, 0, 0};
        for (int y = 0; y < 600; ++y)
            for (int x = 0; x < 800; ++x)
                if (pixels.at(x, y) == blue)
                    label = {std::min(label.left, x), std::min(label.top, y), std::max(label.right, x + 1),
                        std::max(label.bottom, y + 1)};
        EXPECT_LT(label.left, label.right);
        for (int y = label.top; y < label.bottom; ++y)
            for (int x = label.left; x < label.right; ++x)
                ASSERT_NE(pixels.at(x, y), green) << mode;
    }
}

TEST(SmithChart, DrawsItsLinesOnTheDataInAZoomedView)
{
    PolarPicture chart({{{0.5f, 0.05f}, {0.6f, 0.1f}}});
    chart.nPolarMode = SMITH_CHART;
    chart.faZData = {0.05f};
    chart.nSmithDiameters = 0;
    chart.draw(1600, 1000);
    // A share of 0.34 at 180 degrees is a resistance of 0.66 / 1.34, about 0.49, right beside the
    // first point.
    const POINT point = chart.at(180, 0.34);
    const RECT box = {point.x - 40, point.y - 25, point.x + 40, point.y + 25};
    chart.zoom.ShowBox(box, chart.m_rcPolarArea, chart.rcGraphArea);
    chart.nZoomed = 1;
    const Pixels pixels = chart.draw(1600, 1000);
    const PolarMapping mapping(chart, chart.yAxis[FIRST_POSITION]);
    for (const double resistance : {0.47, 0.49, 0.53}) {
        const ExactPlace place = mapping.at(resistance, 0.05);
        const RECT around = {ToInt(place.x) - 1, ToInt(place.y) - 1, ToInt(place.x) + 3, ToInt(place.y) + 3};
        const RECT ink = pixels.ink(around, RGB(255, 255, 255));
        EXPECT_GT(ink.right, ink.left) << resistance;
    }
}

} // namespace
