/*
 * Applies the numbered quick styles to charts and checks both the stored settings and whether what
 * is drawn can be told from its ground. The tests of readability share one path: choose plain or
 * painted backgrounds, apply a style, put the colors in force, then ask the drawing helpers for a
 * color and for the ground behind it and compare the two. Others cover saving and loading, bitmaps
 * that leave part of the ground visible, and numbers that are no style.
 */
#include "entity/Contrast.h"
#include "entity/Customs.h"
#include "entity/State.h"
#include "entity/SubsetShades.h"
#include "entity/TableCells.h"
#include "kinds/graph3d/SpaceLabels.h"
#include "kinds/graph3d/Walls.h"
#include "kinds/pie/PieChart.h"
#include "kinds/pie/PieTexts.h"

#include <cmath>
#include <gtest/gtest.h>
#include <set>
#include <string>
#include <vector>

namespace {

// What a style stores as background color when a bitmap or gradient takes the place of a plain
// color.
constexpr COLORREF PAINTED = 1;

// One chart goes through all steps, so each style also has to clear what the one before it left
// behind.
TEST(QuickStyles, SetPlainColorsOrBackgrounds)
{
    PieChart chart;
    chart.ApplyQuickStyle(1);
    EXPECT_EQ(chart.dwDeskBackColor, RGB(192, 192, 192));
    EXPECT_EQ(chart.nBorderStyle, 3);
    EXPECT_EQ(chart.nDeskBitmapPlacement, 0);

    // This switch decides which half of a style applies: plain colors while it is 0, bitmaps and
    // gradients while it is 1.
    chart.nBitmapsAndGradients = 1;
    chart.ApplyQuickStyle(3);
    EXPECT_EQ(chart.dwDeskBackColor, PAINTED);
    EXPECT_EQ(chart.szDeskBitmap, "1702");
    for (const AxisSettings& axis : chart.axes) {
        EXPECT_EQ(axis.szGraphBitmap, "1709");
        EXPECT_EQ(axis.nGraphBitmapPlacement, 2);
    }
    chart.ApplyQuickStyle(7);
    // Style 3 had set a bitmap; its placement must return to 0 now that a gradient is wanted.
    EXPECT_EQ(chart.nDeskBitmapPlacement, 0);
    EXPECT_EQ(chart.nDeskGradientDirection, 1);
    EXPECT_EQ(chart.nDeskGradientStartColor, RGB(110, 20, 70));
    EXPECT_EQ(chart.axes[FIRST_AXIS].nGraphBitmapPlacement, 0);

    chart.nBitmapsAndGradients = 0;
    chart.ApplyQuickStyle(7);
    // The same style as above, but with its plain color, since the switch is off.
    EXPECT_EQ(chart.dwDeskBackColor, RGB(110, 110, 40));
    EXPECT_EQ(chart.nDeskGradientDirection, 1) << "backgrounds stay for the next time";
}

TEST(QuickStyles, LabelPiesReadably)
{
    for (const int type : {DVOT_PIECHART, DVOT_GRAPH}) {
        PieChart chart;
        // Overwriting the type lets one class stand for both kinds, as the style looks at this
        // number and not at the class.
        chart.nObjectType = type;
        chart.nBitmapsAndGradients = 1;
        chart.ApplyQuickStyle(5);
        EXPECT_EQ(chart.dwGraphForeColor, type == DVOT_PIECHART ? RGB(255, 255, 255) : RGB(0, 0, 0));
    }
}

TEST(QuickStyles, KeepTheLabelsOfPiesApartFromTheirBackground)
{
    // The weights add up to 1, so the result runs from 0 to 255: white gives 255, pure green 153.
    const auto brightness = [](COLORREF color) {
        return GetRValue(color) * 0.3 + GetGValue(color) * 0.6 + GetBValue(color) * 0.1;
    };
    for (const int painted : {0, 1})
        for (int style = 1; style <= 12; ++style) {
            PieChart chart;
            chart.nBitmapsAndGradients = painted;
            chart.ApplyQuickStyle(style);
            // The drawing helpers read the colors in force, so this has to follow the style.
            putColorsInForce(chart.settings(), CustomsCopy::Primary, chart.inForce());
            const AxisSettings& area = chart.axes[FIRST_AXIS];
            // A plain area has one color behind its texts and a gradient has two, its ends. For a
            // bitmap the list stays empty and nothing is compared.
            std::vector<COLORREF> behind = {chart.dwGraphBackColor};
            if (painted)
                behind = area.nGraphGradientDirection
                             ? std::vector{area.nGraphGradientStartColor, area.nGraphGradientEndColor}
                             : std::vector<COLORREF>{};
            // Asked before the tick color is reset below, so that the leaders are checked with the
            // style's own color and with the default.
            const COLORREF drawn = leaderColor(chart);
            chart.nTickColor = DEFAULT_COLOR; // as in a pie that was saved
            for (const COLORREF color : behind)
                for (const COLORREF text : {pieTextColor(chart), drawn, leaderColor(chart)})
                    EXPECT_GT(std::abs(brightness(text) - brightness(color)), 50)
                        << "style " << style << ", painted " << painted;
        }
}

// A tick color that belongs to the style returns with the saved style, while one that the host has
// chosen survives loading.
TEST(QuickStyles, ComeBackWithTheLeadersOfASavedPie)
{
    constexpr COLORREF hosts = RGB(1, 2, 3);
    for (const int painted : {0, 1})
        for (int style = 0; style <= 12; ++style) {
            // One target is untouched and the other has a color of the host, so the same bytes
            // must lead to different tick colors.
            PieChart saved, loaded, hostsOwn;
            saved.nBitmapsAndGradients = painted;
            saved.ApplyQuickStyle(style);
            hostsOwn.nTickColor = hosts;
            CMemFile state;
            ASSERT_TRUE(storeState(saved, false, state));
            for (PieChart* pie : {&loaded, &hostsOwn})
                ASSERT_TRUE(loadState(*pie, false, state.bytes()));
            EXPECT_EQ(loaded.nTickColor, saved.nTickColor) << style << ", painted " << painted;
            EXPECT_EQ(hostsOwn.nTickColor, hosts);
            // Also what is left of a state that ends behind the style
            PieChart damaged;
            // Begins with another style, such as 9 where 3 was saved, so old values can't pass for
            // loaded ones. Only at 6 are both the same.
            damaged.ApplyQuickStyle(12 - style);
            // Four bytes are missing at the end: loading reports failure, yet the style and its
            // tick color must have arrived.
            EXPECT_FALSE(loadState(damaged, false, state.bytes().first(state.bytes().size() - 4)));
            EXPECT_EQ(damaged.nActiveQuickStyle, style);
            EXPECT_EQ(damaged.nTickColor, saved.nTickColor) << style << ", painted " << painted;
        }
}

TEST(QuickStyles, KeepTheTextsAroundCubesApartFromTheirBackground)
{
    for (const int painted : {0, 1})
        for (int style = 1; style <= 12; ++style) {
            SGraph3D chart;
            chart.nBitmapsAndGradients = painted;
            chart.ApplyQuickStyle(style);
            putColorsInForce(chart.settings(), CustomsCopy::Primary, chart.inForce());
            // These texts stand beside the cube and are measured against plottingGround; the text
            // on the data below is measured against GroundOfData.
            for (const COLORREF color :
                {spaceTextColor(chart), readableBesideCube(chart, chart.dwCurDeskForeColor)})
                EXPECT_GE(leastContrast(color, plottingGround(chart)), 2)
                    << "style " << style << ", painted " << painted;
            EXPECT_GE(leastContrast(plottingTextColor(chart), chart.GroundOfData()), 2)
                << "on the data: style " << style << ", painted " << painted;
            for (const SpaceDirection direction : SPACE_DIRECTIONS) {
                // Walls may differ in their ground, so the line color is chosen and checked for
                // each direction separately.
                const std::vector<COLORREF> wall = wallGround(chart, direction);
                EXPECT_GE(leastContrast(spaceLineColor(chart, wall), wall), 2)
                    << "on the walls: style " << style << ", painted " << painted;
            }
        }
}

TEST(QuickStyles, KeepLinesApartFromTheirBackgroundAndEachOther)
{
    constexpr int lines = 8;
    for (const int painted : {0, 1})
        for (int style = 1; style <= 12; ++style) {
            SCOPED_TRACE("style " + std::to_string(style) + ", painted " + std::to_string(painted));
            SGraph3D chart;
            chart.InitDefaults();
            chart.nSubsets = lines;
            chart.nBitmapsAndGradients = painted;
            chart.ApplyQuickStyle(style);
            putColorsInForce(chart.settings(), CustomsCopy::Primary, chart.inForce());
            // Needs the background colors in force, so it comes after putColorsInForce and before
            // the first line color is asked for.
            chart.subsetShades = shadesOnGround(chart);
            std::set<COLORREF> drawn;
            for (int subset = 0; subset < lines; ++subset) {
                const COLORREF color = lineColorOf(chart, subset);
                drawn.insert(color);
                // One gradient leaves few colors that stand out everywhere.
                const double least = painted && style == 5 ? 1.7 : 2;
                EXPECT_GE(leastContrast(color, chart.GroundOfData()), least) << subset;
            }
            // The set drops duplicates, so a size of 8 means that no two lines share a color.
            EXPECT_EQ(drawn.size(), lines);
            // The worst choice possible, a line in the color of its ground: a color set by the
            // host is used as it is and not corrected.
            chart.dwaSubsetColors[0] = chart.dwCurGraphBackColor;
            EXPECT_EQ(lineColorOf(chart, 0), chart.dwCurGraphBackColor) << "what the host wants";
        }
}

// Bright colors have to be darkened on white to stand out, but only within limits.
TEST(QuickStyles, MakeBrightColorsNoDarkerThanTheyMustBe)
{
    SGraph3D chart;
    chart.dwCurGraphBackColor = chart.dwCurDeskBackColor = RGB(255, 255, 255);
    constexpr std::size_t usual = 12;
    chart.nSubsets = usual;
    const SubsetShades shades = shadesOnGround(chart);
    // At least 60 percent of the green must remain: a green of 255 may fall to 153, but no
    // further.
    for (std::size_t i = 0; i < usual; ++i)
        EXPECT_GE(GetGValue(shades[i]), GetGValue(kSubsetColors[i]) * 0.6) << i;
}

TEST(QuickStyles, SeeWhatLiesBehindBitmapsThatCoverOnlyAPart)
{
    constexpr COLORREF dark = 0x202020;
    SGraph3D chart;
    chart.dwCurGraphBackColor = chart.dwCurDeskBackColor = PAINTED_AREA;
    // Both ends have the same color, so the gradient is one even dark area that is easy to
    // recognize behind the bitmap.
    chart.nDeskGradientDirection = 1;
    chart.nDeskGradientStartColor = chart.nDeskGradientEndColor = dark;
    chart.szDeskBitmap = "1710";
    // With these placements the gradient remains visible around the bitmap and comes first in the
    // ground.
    for (const int placement : {3, 9}) {
        chart.nDeskBitmapPlacement = placement;
        EXPECT_EQ(plottingGround(chart).front(), dark) << placement;
    }
    // This placement covers everything, so the gradient no longer counts.
    chart.nDeskBitmapPlacement = 2;
    EXPECT_NE(plottingGround(chart).front(), dark);
    // A name that only begins with a number is taken for a file. Its colors aren't known, so the
    // list is empty.
    chart.szDeskBitmap = "1710 tiles.bmp";
    EXPECT_TRUE(plottingGround(chart).empty()) << "a file of the host";
}

// The grid color is taken if it can be read on the ground, then the desk color, then black. On
// white, a dark grid wins in the first row, the dark desk color replaces a pale grid in the
// second, and two pale colors lead to black in the last. The third row does the same as the second
// on black.
TEST(QuickStyles, WriteOnTheDataInColorsThatCanBeRead)
{
    constexpr COLORREF white = 0xFFFFFF, black = 0, pale = 0xBEBEBE, dark = 0x404040, darkest = 0x202020;
    const struct {
        COLORREF ground, grid, desk, text;
    } cases[] = {{white, dark, black, dark}, {white, pale, dark, dark}, {black, darkest, pale, pale},
        {white, pale, pale, black}};
    for (const auto& c : cases) {
        SGraph3D chart;
        chart.dwCurGraphBackColor = c.ground;
        chart.dwCurGraphForeColor = c.grid;
        chart.dwCurDeskForeColor = c.desk;
        EXPECT_EQ(plottingTextColor(chart), c.text) << &c - cases;
        TableAnnotation inside;
        // At this location the table lies on the data, so its cells must take the same color as
        // other texts there.
        inside.nTableLocation = 8;
        EXPECT_EQ(TableCells(chart, inside).color(0, 0), c.text) << &c - cases;
    }
}

// The two plain styles leave the gradient's start at 0, as it is in a new chart; the painted one
// sets it.
TEST(QuickStyles, SetTheSameOnAllKinds)
{
    const struct {
        int style, painted;
        COLORREF ticks, graphFore, gradientStart;
    } cases[] = {
        {4, 0, RGB(225, 225, 225), RGB(0, 128, 128), 0},
        {5, 0, RGB(85, 85, 85), RGB(192, 192, 192), 0},
        {6, 1, RGB(70, 140, 70), RGB(255, 255, 255), RGB(205, 220, 205)},
    };
    for (const auto& c : cases) {
        PieChart chart;
        chart.nBitmapsAndGradients = c.painted;
        chart.ApplyQuickStyle(c.style);
        EXPECT_EQ(chart.nTickColor, c.ticks) << c.style;
        EXPECT_EQ(chart.dwGraphForeColor, c.graphFore) << c.style;
        EXPECT_EQ(chart.axes[FIRST_AXIS].nGraphGradientStartColor, c.gradientStart) << c.style;
    }
}

TEST(QuickStyles, UnknownOnesChangeNothing)
{
    PieChart chart;
    chart.ApplyQuickStyle(4);
    // The nearest numbers outside the range from 0 to 12. Style 4 must stay active after both.
    for (const int style : {-1, 13}) {
        chart.ApplyQuickStyle(style);
        EXPECT_EQ(chart.nActiveQuickStyle, 4);
    }
    // Zero is a style like the others and must not be mistaken for an unknown one.
    chart.ApplyQuickStyle(0);
    EXPECT_EQ(chart.nActiveQuickStyle, 0);
    EXPECT_EQ(chart.nBorderStyle, 2);
}

} // namespace
