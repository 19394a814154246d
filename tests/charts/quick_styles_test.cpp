#include "kinds/pie/PieChart.h"

#include <gtest/gtest.h>

namespace {

constexpr COLORREF PAINTED = 1;

TEST(QuickStyles, SetPlainColorsOrBackgrounds)
{
    PieChart chart;
    chart.ApplyQuickStyle(1);
    EXPECT_EQ(chart.dwDeskBackColor, RGB(192, 192, 192));
    EXPECT_EQ(chart.nBorderStyle, 3);
    EXPECT_EQ(chart.nDeskBitmapPlacement, 0);

    chart.nBitmapsAndGradients = 1;
    chart.ApplyQuickStyle(3);
    EXPECT_EQ(chart.dwDeskBackColor, PAINTED);
    EXPECT_EQ(chart.szDeskBitmap, "1702");
    for (const AxisSettings& axis : chart.axes) {
        EXPECT_EQ(axis.szGraphBitmap, "1709");
        EXPECT_EQ(axis.nGraphBitmapPlacement, 2);
    }
    chart.ApplyQuickStyle(7);
    EXPECT_EQ(chart.nDeskBitmapPlacement, 0);
    EXPECT_EQ(chart.nDeskGradientDirection, 1);
    EXPECT_EQ(chart.nDeskGradientStartColor, RGB(110, 20, 70));
    EXPECT_EQ(chart.axes[FIRST_AXIS].nGraphBitmapPlacement, 0);

    chart.nBitmapsAndGradients = 0;
    chart.ApplyQuickStyle(7);
    EXPECT_EQ(chart.dwDeskBackColor, RGB(110, 110, 40));
    EXPECT_EQ(chart.nDeskGradientDirection, 1) << "backgrounds stay for the next time";
}

TEST(QuickStyles, LabelPiesReadably)
{
    for (const int type : {DVOT_PIECHART, DVOT_GRAPH}) {
        PieChart chart;
        chart.nObjectType = type;
        chart.nBitmapsAndGradients = 1;
        chart.ApplyQuickStyle(5);
        EXPECT_EQ(chart.dwGraphForeColor, type == DVOT_PIECHART ? RGB(255, 255, 255) : RGB(0, 0, 0));
    }
}

TEST(QuickStyles, UnknownOnesChangeNothing)
{
    PieChart chart;
    chart.ApplyQuickStyle(4);
    for (const int style : {-1, 13}) {
        chart.ApplyQuickStyle(style);
        EXPECT_EQ(chart.nActiveQuickStyle, 4);
    }
    chart.ApplyQuickStyle(0);
    EXPECT_EQ(chart.nActiveQuickStyle, 0);
    EXPECT_EQ(chart.nBorderStyle, 2);
}

} // namespace
