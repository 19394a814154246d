/*
 * Draws polar, Smith and stacked polar charts into memory and checks the resulting pixels, axis
 * ranges, legend, labels, menu, exported texts and stored state. A test builds a chart from one
 * row of angle and radius points per subset, changes its settings, draws it, and then compares
 * colors at places given by an angle and a share of the radius. The settings have to be in place
 * before the drawing, and places are asked for after it, because the layout of the picture decides
 * where they are. The mouse tests use a window around a live chart instead, send it messages and
 * read the chart's fields and the notifications collected.
 */
#include "LiveChart.h"
#include "PolarPicture.h"
#include "entity/ChartMenu.h"
#include "entity/SubsetShades.h"

#include <gmock/gmock.h>

namespace {

using testing::Contains;
using testing::ElementsAre;

// Stands for "nothing drawn here": tests compare single pixels with it or measure the ink that
// differs from it.
constexpr COLORREF WHITE = RGB(255, 255, 255);

/// Radii up to 100, so that values are percents of the radius.
void showTo100(PGraph& chart)
{
    // 3 fixes both ends of the range. With 2, as used further down, only the maximum counts and
    // the manual minimum is ignored.
    chart.axes[FIRST_AXIS].nYManualLimits = 3;
    chart.axes[FIRST_AXIS].dYManualMin = 0;
    chart.axes[FIRST_AXIS].dYManualMax = 100;
}

// The point at 30 degrees is drawn at the start angle plus 30, or minus 30 when clockwise: a start
// of 90 gives 120 or 60. Its radius of 75 on the scale from 0 to 100 gives the share 0.75.
TEST(PolarGraph, PutsPointsAtTheirAnglesAndRadii)
{
    const struct {
        int startAngle;
        bool clockwise;
        double expected; ///< direction of the angle 30
    } cases[] = {{0, false, 30}, {90, false, 120}, {0, true, -30}, {90, true, 60}};
    for (const auto& c : cases) {
        PolarPicture chart({{{30, 75}, {200, 10}}});
        showTo100(chart);
        chart.nStartAngle = c.startAngle;
        chart.nXAxisNegated = c.clockwise;
        const Pixels pixels = chart.draw(500, 400);
        EXPECT_EQ(colorAt(pixels, chart.at(c.expected, 0.75)), PolarPicture::RED) << c.expected;
    }
}

// The range starts at zero unless the lowest value lies further below zero than the highest lies
// above it; then the radii are levels and the range starts below the lowest. So -20 and 8 give a
// range from -21.4, but -3 and 3 one from 0.
TEST(PolarGraph, CountsRadiiFromZeroUnlessTheyAreLevels)
{
    const struct {
        std::vector<PolarPicture::Point> points;
        double low;
        double high;
    } cases[] = {{{{10, 40}, {50, 80}}, 0, 82}, {{{10, -40}, {50, -3}}, -41.85, -1.15},
        {{{10, -40}, {50, 0}}, -42, 0}, {{{10, -40}, {50, 1e-6}}, -42, 0}, {{{10, -20}, {50, 8}}, -21.4, 9.4},
        {{{10, -3}, {50, 3}}, 0, 3.3}, {{{10, -1}, {50, 3}}, 0, 3.2}};
    for (const auto& c : cases) {
        PolarPicture chart({c.points});
        chart.draw(500, 400);
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMin, c.low, 0.01);
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMax, c.high, 0.01);
    }
    // A host that fixes the end leaves the beginning alone, whatever it has set there.
    PolarPicture chart({{{10, 40}, {50, 80}}});
    showTo100(chart);
    chart.axes[FIRST_AXIS].nYManualLimits = 2;
    chart.axes[FIRST_AXIS].dYManualMin = 30;
    chart.draw(500, 400);
    EXPECT_EQ(chart.yAxis[FIRST_POSITION].dMin, 0);
    EXPECT_EQ(chart.yAxis[FIRST_POSITION].dMax, 100);
}

// Only the first of two subsets is in view, so its 80 has to set the maximum and not the 8000 of
// the hidden one. The tolerance lets both modes pass with their own margins, from 81 to 85.
TEST(PolarGraph, TakesItsRangeFromTheDataInView)
{
    for (const int mode : {POLAR_CHART, STACKED_POLAR_CHART}) {
        PolarPicture chart({{{10, 40}, {50, 80}}, {{10, 4000}, {50, 8000}}});
        chart.nPolarMode = mode;
        chart.nRangesFromView = chart.nScrollingSubsets = 1;
        chart.draw(500, 400);
        EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMax, 83, 2) << mode;
    }
}

// With a minimum of 60 and a maximum of 100, the value 80 lies at (80 - 60) / 40 = 0.5, and 20
// ends at the center instead of crossing it. Only where the range begins at zero does a negative
// radius go to the opposite side, as -50 does.
TEST(PolarGraph, EndsAtTheCenterWhereRadiiBeginAboveZero)
{
    const struct {
        double least;
        float value;
        double share; ///< negative ones on the opposite side
    } cases[] = {{0, 50, 0.5}, {0, -50, -0.5}, {60, 80, 0.5}, {60, 20, 0}, {-100, -150, 0}};
    for (const auto& c : cases) {
        PolarPicture chart({{{30, c.value}, {200, 99}}});
        showTo100(chart);
        chart.axes[FIRST_AXIS].dYManualMin = c.least;
        const Pixels pixels = chart.draw(500, 400);
        EXPECT_EQ(colorAt(pixels, chart.at(30, c.share)), PolarPicture::RED) << c.least << " " << c.value;
    }
}

// Ink has to stay strictly inside the plotting area on all four sides, while the radius keeps more
// than a fifth of the shorter side. The second condition matters because a circle shrunk to almost
// nothing would easily leave room for its labels.
TEST(PolarGraph, KeepsAllLabelsInThePlottingArea)
{
    // The cases keep a bare pointer into this string, so it has to be declared before them and
    // outlive the loop.
    const std::string endless = "East\t" + std::string(400, 'x') + "\tNorth\t";
    const struct {
        int width, height;
        int mode;
        const char* labels;
        const char* names = "";
    } cases[] = {{400, 300, 0, ""}, {1600, 1000, 0, ""}, {300, 700, 0, ""}, {400, 300, 1, ""},
        {500, 300, 0, "East\tNorth-East\tNorth\tNorth-West\tWest\tSouth-West\tSouth\tSouth-East\t"},
        {500, 400, 2, ""}, {300, 500, 2, ""}, {400, 300, 0, endless.c_str()},
        {500, 400, 2, "", "All that came from the north in the first quarter\t"},
        {300, 500, 2, "", "All that came from the north in the first quarter\t"}};
    for (const auto& c : cases) {
        PolarPicture chart({{{10, 40}, {50, 80}}, {{10, 30}, {50, 70}}});
        chart.nPolarMode = c.mode;
        chart.szaPointLabels.SetFromText(c.labels, 8);
        chart.szaSubsetLabels.SetFromText(c.names, 2);
        const Pixels pixels = chart.draw(c.width, c.height);
        EXPECT_GT(chart.radius(), std::min(c.width, c.height) * 0.2) << c.width << " " << c.mode;
        const RECT& area = chart.rcGraphArea;
        const RECT ink = pixels.ink(area, WHITE);
        EXPECT_GT(ink.left, area.left) << c.width << " " << c.mode;
        EXPECT_GT(ink.top, area.top) << c.width << " " << c.mode;
        EXPECT_LT(ink.right, area.right) << c.width << " " << c.mode;
        EXPECT_LT(ink.bottom, area.bottom) << c.width << " " << c.mode;
    }
}

// A name of 40 letters costs the circle no more than one of 20, since room is made only for the
// letters that get written. A short name still has to leave a larger radius than a long one.
TEST(PolarGraph, MakesRoomForTheLettersOfLongNamesThatItWrites)
{
    const auto radiusWith = [](const std::string& name) {
        PolarPicture chart({{{10, 40}, {50, 80}}});
        chart.szaPointLabels.SetFromText(("East\tNorth-East\tNorth\tNorth-West\t" + name + "\t").c_str(), 5);
        chart.draw(480, 400);
        return chart.radius();
    };
    // The accented letter takes two bytes in UTF-8, so counting bytes in place of letters would
    // give its names another length than those of "x".
    for (const std::string letter : {"x", "é"}) {
        std::string name;
        for (int i = 0; i < 20; ++i)
            name += letter;
        EXPECT_EQ(radiusWith(name + name), radiusWith(name)) << letter;
        EXPECT_LT(radiusWith(name), radiusWith(letter)) << "these are whole";
    }
}

// In a tall picture the width limits the circle. One long name at the side may not take so much of
// it that the diameter falls to 58% of the area's width or less.
TEST(PolarGraph, IsLargeBesideOneLongName)
{
    PolarPicture chart({{{10, 40}, {50, 80}}});
    chart.szaPointLabels.SetFromText("Airport and harbour\tNE\tN\tNW\tW\tSW\tS\tSE\t", 8);
    chart.draw(595, 842);
    EXPECT_GT(2 * chart.radius(), 0.58 * chart.rcGraphArea.width());
}

TEST(PolarGraph, KeepsLongNamesOffItsCircle)
{
    constexpr COLORREF blue = RGB(0, 0, 255);
    PolarPicture chart({{{10, 40}, {50, 80}}});
    chart.nXManualSteps = 1;
    // 360 / 22.5 gives 16 labels, one for each name added below. The long names have the odd
    // numbers, so they stand at slanting directions such as 22.5 and 67.5 degrees, where a corner
    // of the text could reach into the circle.
    chart.dXManualLabelStep = chart.dXManualTickStep = 22.5;
    for (int i = 0; i < 16; ++i)
        chart.szaPointLabels.Add(i % 2 ? "mmmmmmmmmmmmmmmm" : "N");
    chart.nXLabelColor = blue;
    const Pixels pixels = chart.draw(900, 600);
    const POINT center = chart.at(0, 0);
    // Counts label pixels so that a picture without any labels can't pass: the distance check in
    // the loop would then never run.
    int written = 0;
    for (int y = 0; y < 600; ++y)
        for (int x = 0; x < 900; ++x)
            if (pixels.at(x, y) == blue) {
                ++written;
                // An assertion that ends the test at the first pixel inside the circle, as a
                // misplaced name could otherwise report hundreds of them.
                ASSERT_GT(std::hypot(x - center.x, y - center.y), chart.radius()) << x << " " << y;
            }
    EXPECT_GT(written, 0);
}

// Labels stand 60 degrees apart, so the long third name belongs to 120 degrees. It has to keep off
// the circle without costing it much: a radius above 140 means a diameter of over 280 in a picture
// 400 wide.
TEST(PolarGraph, KeepsItsSizeBelowLongNames)
{
    constexpr COLORREF blue = RGB(0, 0, 255);
    PolarPicture chart({{{10, 40}, {50, 80}}});
    chart.nXManualSteps = 1;
    chart.dXManualLabelStep = chart.dXManualTickStep = 60;
    chart.szaPointLabels.SetFromText("E\tNE\tmmmmmmmmmmmm\tW\tSW\tSE\t", 6);
    chart.nXLabelColor = blue;
    const Pixels pixels = chart.draw(400, 900);
    EXPECT_GT(chart.radius(), 140);
    const POINT center = chart.at(0, 0);
    for (int y = 0; y < 900; ++y)
        for (int x = 0; x < 400; ++x)
            if (pixels.at(x, y) == blue) {
                ASSERT_GT(std::hypot(x - center.x, y - center.y), chart.radius()) << x << " " << y;
            }
}

// Extending ticks may not change a single pixel when the axis has no minor ticks, but has to show
// when they are there. The second comparison proves that the setting does something at all.
TEST(PolarGraph, ExtendsOnlyTicksThatItHas)
{
    const auto drawnWith = [](int extended, int ticks) {
        PolarPicture chart({{{10, 40}, {50, 80}}});
        chart.axes[FIRST_AXIS].nYTicksExtended = extended;
        chart.axes[FIRST_AXIS].nLeftEdgeTicks = ticks;
        return chart.draw(600, 400);
    };
    constexpr int NO_MINOR_TICKS = 2;
    EXPECT_TRUE(drawnWith(1, NO_MINOR_TICKS) == drawnWith(0, NO_MINOR_TICKS));
    EXPECT_FALSE(drawnWith(1, 0) == drawnWith(0, 0));
}

// The probe lies in the direction of the first point, about halfway to its radius of 90. A line
// between the two points would not pass there, so only a stick from the center colors it; area and
// spline leave it white.
TEST(PolarGraph, DrawsSticksFromTheCenterAndNothingForOtherMethods)
{
    const struct {
        int method;
        COLORREF halfWay;
    } cases[] = {{DVGPM_BAR, PolarPicture::RED}, {DVGPM_AREA, WHITE}, {DVGPM_SPLINE, WHITE}};
    for (const auto& c : cases) {
        PolarPicture chart({{{20, 90}, {110, 90}}});
        chart.axes[FIRST_AXIS].nPlottingMethod = c.method;
        chart.naSubsetLineTypes = {5};
        showTo100(chart);
        const Pixels pixels = chart.draw(500, 400);
        EXPECT_EQ(colorAt(pixels, chart.at(20, 0.47)), c.halfWay) << c.method;
    }
}

TEST(PolarGraph, FillsThePlottingAreaWithAZoomBox)
{
    PolarPicture chart({{{45, 50}, {200, 10}}});
    showTo100(chart);
    // The first drawing supplies the two rectangles that the zoom box is measured against, so it
    // can't be left out.
    chart.draw(500, 400);
    const POINT point = chart.at(45, 0.5);
    const RECT& area = chart.rcGraphArea;
    // An eighth of the area to each side of the point makes a box of a quarter of its width and
    // height, with the point in the middle. Once zoomed, the point should therefore appear in the
    // middle of the plotting area.
    const RECT box = {point.x - area.width() / 8, point.y - area.height() / 8, point.x + area.width() / 8,
        point.y + area.height() / 8};
    chart.zoom.ShowBox(box, chart.m_rcPolarArea, area);
    chart.nZoomed = 1;
    const Pixels pixels = chart.draw(500, 400);
    const POINT shown = chart.at(45, 0.5);
    EXPECT_EQ(colorAt(pixels, shown), PolarPicture::RED);
    EXPECT_NEAR(shown.x, (area.left + area.right) / 2, 4);
    EXPECT_NEAR(shown.y, (area.top + area.bottom) / 2, 4);

    const RECT enlarged = chart.m_rcPolarArea;
    // Comparisons with NaN are false, so a plain range check could let it through. The chart has
    // to come out smaller than the enlarged one, whose rectangle was copied above because drawing
    // replaces it.
    chart.zoom.fExpansion = std::nanf("");
    chart.draw(500, 400);
    EXPECT_LT(chart.m_rcPolarArea.width(), enlarged.width());
}

// At 10 degrees the subsets stack to 40 + 60 = 100, so 70 falls into the second one. At 100
// degrees the first value equals the null value and adds nothing: the second subset starts at the
// hub, covers 10, and has ended before 30.
TEST(StackedPolarGraph, StacksSubsetsOutwardFromTheHub)
{
    constexpr COLORREF GREEN = RGB(0, 160, 0);
    PolarPicture chart({{{10, 40}, {100, 999}}, {{10, 60}, {100, 20}}});
    chart.nPolarMode = 2;
    chart.dYNullValue = 999;
    // Without a margin the range ends exactly at the highest stack, which the share computed below
    // relies on.
    chart.nRangeMarginPercent = 0;
    const Pixels pixels = chart.draw(600, 400);
    // The hub takes one eleventh, the values up to 100 the rest.
    const auto share = [](double value) { return (value + 10) / 110; };
    EXPECT_EQ(colorAt(pixels, chart.at(10, share(70))), GREEN);
    EXPECT_EQ(colorAt(pixels, chart.at(100, share(10))), GREEN);
    EXPECT_EQ(colorAt(pixels, chart.at(100, share(30))), WHITE);
    // The key stands beside the circle.
    for (const COLORREF color : {PolarPicture::RED, GREEN}) {
        bool isFound = false;
        for (int y = 0; y < 400; ++y)
            for (int x = chart.m_rcPolarArea.right + 1; x < 600; ++x)
                isFound |= pixels.at(x, y) == color;
        EXPECT_TRUE(isFound) << color;
    }
}

// Three subsets of 10 stack to 30, and the hub adds a tenth of that, hence the 33 in the share.
// Totals of 15 and 25 hit the middle of the second and third subset. With 90 points the bars are
// only 4 degrees apart and have to be much narrower.
TEST(StackedPolarGraph, HasBarsWhoseWidthGoesByThePictureUntilTheyAreMany)
{
    const struct {
        int points;
        int second, last;
    } cases[] = {{4, 20, 40}, {90, 2, 4}};
    for (const auto& [points, second, last] : cases) {
        std::vector<PolarPicture::Point> row;
        for (int i = 0; i < points; ++i)
            row.push_back({360.0f * static_cast<float>(i) / static_cast<float>(points), 10});
        PolarPicture chart({row, row, row});
        chart.nPolarMode = 2;
        chart.nRangeMarginPercent = 0;
        const Pixels pixels = chart.draw(1000, 400);
        // Measures the bar at angle 0, which points to the right, so that a vertical walk crosses
        // its width. It goes up and down from the middle while the color stays the same; "from" is
        // the first pixel of the bar and "to" the one after its last.
        const auto widthAt = [&](double total) {
            const POINT middle = chart.at(0, (total + 3) / 33);
            int from = middle.y, to = middle.y;
            while (pixels.at(middle.x, from - 1) == colorAt(pixels, middle))
                --from;
            while (pixels.at(middle.x, to) == colorAt(pixels, middle))
                ++to;
            return to - from;
        };
        EXPECT_NEAR(widthAt(15), second, 1) << points;
        EXPECT_NEAR(widthAt(25), last, 1) << points;
    }
}

// The first subset holds zeros, so the bar of the second reaches from the hub outward and covers
// the probe at half the radius. The color in the legend must match it even where the axis has a
// method other than bars.
TEST(StackedPolarGraph, HasTheColorsOfItsBarsInTheLegendWhateverItsMethod)
{
    for (const int method : {DVGPM_LINE, DVGPM_AREA}) {
        PolarPicture chart({{{10, 0}, {100, 0}}, {{10, 60}, {100, 20}}});
        chart.nPolarMode = 2;
        chart.axes[FIRST_AXIS].nPlottingMethod = method;
        // Subsets with the first colors get lighter ones there.
        chart.dwaSubsetColors = {kSubsetColors[0], kSubsetColors[1]};
        chart.dwGraphBackColor = 0;
        const Pixels pixels = chart.draw(600, 400);
        EXPECT_EQ(chart.pLegendItems.at(1).crSymbol, colorAt(pixels, chart.at(10, 0.5))) << method;
    }
}

// Both subsets stack to 40 + 60 = 100 at 10 degrees. With one comparison subset the last is left
// out of the stack and the range ends at 40; once subsets have plotting methods of their own, that
// setting loses its effect and the range is 100 again.
TEST(StackedPolarGraph, HasRoomForComparisonSubsetsThatItStacks)
{
    PolarPicture chart({{{10, 40}, {100, 10}}, {{10, 60}, {100, 20}}});
    chart.nPolarMode = 2;
    chart.nRangeMarginPercent = 0;
    chart.axes[FIRST_AXIS].nComparisonSubsets = 1;
    chart.draw(600, 400);
    EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMax, 40, 1) << "drawn beside the stack or not at all";
    chart.naSubsetPlottingMethods = {DVGPM_LINE, DVGPM_LINE};
    chart.draw(600, 400);
    EXPECT_NEAR(chart.yAxis[FIRST_POSITION].dMax, 100, 1) << "methods of their own compare nothing";
}

// Stacking goes by the number of a point, not by its angle. The second point of the second subset
// stands at 100 degrees, yet starts at 40, the value of the first subset's second point at 10
// degrees. So 27 is white there and 73 is green.
TEST(StackedPolarGraph, AddsPointsThatLieOnEachOther)
{
    PolarPicture chart({{{10, 40}, {10, 40}}, {{10, 60}, {100, 60}}});
    chart.nPolarMode = 2;
    chart.nRangeMarginPercent = 0;
    const Pixels pixels = chart.draw(600, 400);
    EXPECT_EQ(colorAt(pixels, chart.at(100, (27 + 10) / 110.0)), WHITE);
    EXPECT_EQ(colorAt(pixels, chart.at(100, (73 + 10) / 110.0)), RGB(0, 160, 0));
}

// The starts are percents of the radius, one for each kind of spoke: 30 degrees begins at 0.4, 45
// as a label step at 0.6, and 15 as a mere tick at 0.8. The spoke at 90 degrees reaches the center
// although 90 is a multiple of all three.
TEST(PolarGraph, KeepsItsMiddleFreeOfSpokes)
{
    PolarPicture chart({{{200, 95}, {200, 95}}});
    showTo100(chart);
    chart.nGridLineControl = 1;
    chart.nXTicksExtended = chart.nXManualSteps = 1;
    chart.dXManualLabelStep = 45;
    chart.dXManualTickStep = 15;
    chart.dThirtyDegreeSpokeStart = 40;
    chart.dSpokeStart = 60;
    chart.dTickSpokeStart = 80;
    const Pixels pixels = chart.draw(500, 400);
    // Looks at a square of 3 by 3 pixels, so that a thin spoke is found even when rounding puts it
    // one pixel aside.
    const auto hasSpokeAt = [&](int angle, double share) {
        const POINT place = chart.at(angle, share);
        const RECT ink = pixels.ink({place.x - 1, place.y - 1, place.x + 2, place.y + 2}, WHITE);
        return ink.right > ink.left;
    };
    for (const auto& [angle, start] : {std::pair{90, 0.0}, {30, 0.4}, {45, 0.6}, {15, 0.8}}) {
        EXPECT_TRUE(hasSpokeAt(angle, start + 0.05)) << angle;
        // Below its start a spoke has to be absent. One that starts at the center has nothing
        // below, so that check is skipped.
        EXPECT_TRUE(start == 0 || !hasSpokeAt(angle, start - 0.05)) << angle;
    }
}

// Loading has to read exactly as many bytes as storing wrote, hence the check for bytes left. A
// field added to only one direction would shift all that follow it.
TEST(PolarGraph, RestoresItsWholeState)
{
    PolarPicture stored({{{10, 40}, {50, 80}}});
    stored.nPolarMode = 3;
    stored.zoom.fExpansion = 2.5f;
    stored.nStartAngle = 90;
    stored.tables[19].nTableRows = 7;
    stored.nDarkTextEmbossed = 1;
    stored.nXLabelsOffered = 1;
    CMemFile file;
    CArchive out(file, CArchive::Mode::Storing);
    stored.Serialize(out, false);

    PGraph loaded;
    // Storing left the position at the end of the file, and loading has to begin at its start.
    file.Seek(0);
    CArchive in(file, CArchive::Mode::Loading);
    loaded.Serialize(in, false);
    EXPECT_EQ(in.BytesLeft(), 0U);
    EXPECT_EQ(loaded.nPolarMode, 3);
    EXPECT_EQ(loaded.zoom.fExpansion, 2.5f);
    EXPECT_EQ(loaded.nStartAngle, 90);
    EXPECT_EQ(loaded.tables[19].nTableRows, 7);
    EXPECT_EQ(loaded.nDarkTextEmbossed, 1);
    EXPECT_EQ(loaded.nXLabelsOffered, 0) << "the present host decides";
}

// The settings change after storing, so a value that was read could be told from one that was
// kept. An older version number makes loading leave the first four alone, but the text separator
// is set back to '|'.
TEST(PolarGraph, KeepsSettingsThatAnOlderStateLacks)
{
    PGraph chart;
    CMemFile file;
    CArchive out(file, CArchive::Mode::Storing);
    chart.SerializeLater(out, false);
    chart.nLegendStyle = 2;
    chart.nAxisGapPercent = 50;
    chart.nOutlineColor = chart.nHatchBackColor = 7;
    chart.nTextSeparator = '/';

    file.Seek(0);
    CArchive in(file, CArchive::Mode::Loading);
    // Has to be set before loading, as it makes the archive pass for an older one although its
    // bytes were just written.
    in.version = 3004;
    chart.SerializeLater(in, false);
    EXPECT_EQ(chart.nLegendStyle, 2);
    EXPECT_EQ(chart.nAxisGapPercent, 50);
    EXPECT_EQ(chart.nOutlineColor, 7);
    EXPECT_EQ(chart.nHatchBackColor, 7);
    EXPECT_EQ(chart.nTextSeparator, '|') << "this one always had a meaning";
}

/// "x" for an item that is not there, else its text, with a star when it is chosen.
std::string show(const RBaseEnt& chart, int command)
{
    const ChartMenu menu(chart);
    MenuItemState state;
    // The condition runs first and fills the state, so the check mark and text read after it are
    // those of the item.
    return GetMenuItem(menu.handle(), command, state) ? (state.checked ? "*" : "") + state.text : "x";
}

// Menu texts depend on the mode, and some items are missing in certain modes: the marks for data
// points exist for polar charts but not for stacked ones. Reinitialize follows the change of mode
// so that the menu is asked about a chart set up for it.
TEST(PolarMenu, NamesTheGridOfEachKindOfChart)
{
    enum { Polar, Smith, Stacked };
    const struct {
        int mode;
        int command;
        const char* shown;
    } cases[] = {{Polar, 53043, "Degrees"}, {Smith, 53043, "R Rings"},
        {Polar, 53042, "*Both Degrees and Radius"}, {Smith, 53042, "*Both R and X Rings"},
        {Polar, 53046, "*Radius Line Labels"}, {Smith, 53046, "*R Ring Labels"}, {Polar, 53012, "*Point"},
        {Polar, 53011, "x"}, {Stacked, 53012, "x"}, {Polar, 53001, "Monochrome + &Symbol"},
        {Stacked, 53001, "x"}, {Polar, 53064, "Mar&k Data Points"}, {Stacked, 53064, "x"},
        {Polar, 54145, "Extend Radius Tick Marks"}};
    for (const auto& c : cases) {
        PolarPicture chart({{{10, 40}, {50, 80}}});
        chart.nPolarMode = c.mode;
        chart.Reinitialize();
        EXPECT_EQ(show(chart, c.command), c.shown) << c.mode;
    }
}

// The exported value is the full 250000 even though rescaling by exponents is on for the axis. The
// heading follows the mode at once, without another drawing.
TEST(PolarTextExport, WritesBothValuesOfAPoint)
{
    PolarPicture chart({{{10, 40}, {50, 250000}}});
    chart.nExponentsRescaleData = 1;
    chart.draw(400, 300);
    EXPECT_THAT(chart.TextExportValues({.maxPrecision = true}, 0, 1), ElementsAre("50", "250000"));
    EXPECT_THAT(chart.TextExportTypes(), ElementsAre("Degrees, Radius"));
    chart.nPolarMode = 1;
    EXPECT_THAT(chart.TextExportTypes(), ElementsAre("R Values, X Values"));
}

// A chart set up for zooming by mouse, hot spots and a data cursor. Its fixed range from 0 to 100
// lets tests find the points at 45 and 200 degrees by the shares 0.5 and 0.9.
class LivePolarGraph : public PolarPicture {
public:
    LivePolarGraph() : PolarPicture({{{45, 50}, {200, 90}}})
    {
        nZoomDirections = 3;
        nDataHotSpots = 1;
        nCursorMode = 2;
        nMouseMovesCursor = 1;
        showTo100(*this);
    }
};

class PolarWindow : public WindowWith<LivePolarGraph> {
public:
    PolarWindow()
    {
        // The image has to exist before mouse messages arrive, since they are matched with places
        // in it. Notifications from this setup are dropped, so that tests see only those they
        // cause.
        chart->Reinitialize();
        chart->ResetImage();
        notifications.clear();
    }
    void press(POINT at)
    {
        // The pointer moves to the place before the button goes down, as with a real mouse. On
        // release it moves with the button held, which is what makes a drag out of two places.
        send(WM_MOUSEMOVE, 0, MakeLong(at.x, at.y));
        send(WM_LBUTTONDOWN, MK_LBUTTON, MakeLong(at.x, at.y));
    }
    void release(POINT at)
    {
        send(WM_MOUSEMOVE, MK_LBUTTON, MakeLong(at.x, at.y));
        send(WM_LBUTTONUP, 0, MakeLong(at.x, at.y));
    }
};

// The label text offered to the host has to contain all digits of 10000, without separators or an
// exponent.
TEST(SmithChart, WritesLargeValuesInFull)
{
    PolarWindow window;
    PGraph& chart = *window.chart;
    chart.nPolarMode = 1;
    chart.faZData = {1, 10000};
    chart.nXLabelsOffered = 1;
    chart.Reinitialize();
    chart.ResetImage();
    EXPECT_THAT(chart.stLabelExchange.text, testing::HasSubstr("10000"));
}

// The only subset belongs to the right axis from 0 to 1000, while the left one keeps 0 to 100.
// Half the radius therefore has to read as 500; the left scale would give 50. Negating the axis
// changes the sign in the prompt but not in HitY.
TEST(PolarMouse, ReadsTheRadiusScaleThatHasTheRings)
{
    PolarWindow window;
    LivePolarGraph& chart = *window.chart;
    AxisSettings& axis = chart.axes[FIRST_AXIS];
    axis.nRightYSubsets = axis.nRightYAxisNegated = 1;
    axis.nRightYManualLimits = 3;
    axis.dRightYManualMin = 0;
    axis.dRightYManualMax = 1000;
    chart.nPromptContent = 2;
    chart.Reinitialize();
    chart.ResetImage();
    const POINT place = chart.at(90, 0.5);
    chart.PixelToData(place);
    EXPECT_NEAR(chart.HitY, 500, 10);
    std::string text;
    chart.GetMousePrompt(place, text);
    EXPECT_NEAR(std::stod(text), -chart.HitY, 0.001);
}

// A box may be dragged in either direction, but needs enough width and height: 9 by 9 is too small
// and 80 by 0 has no height. In all cases the mouse capture is released, and undoing leaves the
// circle as it was at first.
TEST(PolarMouse, ZoomsIntoABoxThatIsLargeEnough)
{
    constexpr int UNDO_ZOOM = 53053;
    const struct {
        POINT size;
        bool zooms;
    } cases[] = {{{90, 40}, true}, {{-50, -90}, true}, {{9, 9}, false}, {{80, 0}, false}};
    for (const auto& c : cases) {
        PolarWindow window;
        PGraph& chart = *window.chart;
        const RECT whole = chart.m_rcPolarArea;
        const POINT start = window.chart->at(300, 0.2);
        window.press(start);
        window.release({start.x + c.size.x, start.y + c.size.y});
        EXPECT_EQ(chart.nZoomed, c.zooms) << c.size.x;
        EXPECT_EQ(testing::Value(window.notifications, Contains(DVN_ZOOMIN)), c.zooms) << c.size.x;
        EXPECT_EQ(chart.m_rcPolarArea.width() > whole.width(), c.zooms) << c.size.x;
        EXPECT_EQ(GetCapture(), 0);
        window.send(WM_COMMAND, UNDO_ZOOM);
        EXPECT_EQ(chart.m_rcPolarArea, whole);
    }
}

// Pressing and releasing at one place is a click and not an empty zoom box. Points count from
// zero, so the one at 200 degrees is number 1, and the first cursor mark begins one pixel to its
// left.
TEST(PolarMouse, BringsTheDataCursorToAClickedPoint)
{
    PolarWindow window;
    window.press(window.chart->at(200, 0.9));
    window.release(window.chart->at(200, 0.9));
    EXPECT_EQ(window.chart->nCursorPoint, 1);
    ASSERT_EQ(window.chart->rcCursorMarks.size(), 2U);
    EXPECT_EQ(window.chart->rcCursorMarks[0].left + 1, window.chart->at(200, 0.9).x);
    EXPECT_EQ(window.chart->nZoomed, 0);
}

// The ring has the same blue as its text, so an empty text gives the count for the ring alone.
// Plain texts and those with "|c" add nothing to it; only "|R" does, by more than 20 pixels.
TEST(PolarGraph, WritesTextsOfRingsOnlyAtAnOutsidePlace)
{
    constexpr COLORREF BLUE = RGB(0, 0, 255);
    const auto textPixels = [](const char* text) {
        PolarPicture chart({{{0, 10}, {90, 20}}});
        chart.nShowAnnotations = chart.nGridInFront = 1;
        chart.daHorizontalLineValues = {12};
        chart.dwaHorizontalLineColors = {BLUE};
        chart.szaHorizontalLineTexts.Add(text);
        const Pixels pixels = chart.draw(800, 600);
        int found = 0;
        for (int y = 0; y < 600; ++y)
            for (int x = 0; x < 800; ++x)
                found += pixels.at(x, y) == BLUE;
        return found;
    };
    const int ring = textPixels("");
    EXPECT_EQ(textPixels("HHHH"), ring);
    EXPECT_EQ(textPixels("|cHHHH"), ring);
    EXPECT_GT(textPixels("|RHHHH"), ring + 20);
}

} // namespace
