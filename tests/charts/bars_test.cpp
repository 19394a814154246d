#include "PlottedChart.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>

namespace {

constexpr COLORREF RED = RGB(255, 0, 0);
constexpr COLORREF GREEN = RGB(0, 160, 0);
constexpr COLORREF BLUE = RGB(0, 0, 255);

constexpr int WIDTH = 600;
constexpr int HEIGHT = 400;

/// Bars of one plain color each on white, with no gap between the data and their null value.
class BarChart : public PlottedChart {
public:
    BarChart(int method, const std::vector<std::vector<float>>& rows) : PlottedChart(rows)
    {
        dYNullValue = -999;
        nStackedMethodsLocked = 0;
        nDataShadows = 0;
        dwGraphBackColor = 0xFFFFFF;
        axes[FIRST_AXIS].nPlottingMethod = method;
        for (int s = 0; s < nSubsets; ++s)
            dwaSubsetColors.SetAtGrow(s, std::array{RED, GREEN, BLUE}[static_cast<std::size_t>(s % 3)]);
    }

    /// What a subset's color covers in the picture.
    RECT inkOf(const Pixels& pixels, COLORREF color) const
    {
        RECT found{WIDTH, HEIGHT, 0, 0};
        for (int y = 0; y < HEIGHT; ++y)
            for (int x = 0; x < WIDTH; ++x)
                if (pixels.at(x, y) == color)
                    found = {std::min(found.left, x), std::min(found.top, y), std::max(found.right, x + 1),
                        std::max(found.bottom, y + 1)};
        return found;
    }

    int yOf(double value) const { return PlotMapping(*this, FIRST_POSITION, AxisSide::First).y.place(value); }
    int xOf(double value) const { return PlotMapping(*this, FIRST_POSITION, AxisSide::First).x.place(value); }
};

TEST(Bars, ReachFromTheZeroLineToTheirValues)
{
    BarChart chart(DVGPM_BAR, {{30, 0}, {-20, 0}});
    const Pixels pixels = chart.draw(WIDTH, HEIGHT);
    const RECT up = chart.inkOf(pixels, RED);
    const RECT down = chart.inkOf(pixels, GREEN);
    EXPECT_EQ(up.top, chart.yOf(30));
    EXPECT_EQ(up.bottom, chart.yOf(0));
    EXPECT_EQ(down.top, chart.yOf(0));
    EXPECT_EQ(down.bottom, chart.yOf(-20));
    EXPECT_EQ(up.right, down.left) << "side by side";
    EXPECT_NEAR((up.left + down.right) / 2, chart.xOf(1), 1) << "around their point";
}

} // namespace
