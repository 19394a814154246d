/*
 * Checks how the base class of charts sets up, repairs and activates its settings, using a
 * PieChart as the object. Calls are qualified with RBaseEnt, which bypasses overrides, so only the
 * base class's own part runs. InitDefaults fills in colors and font scales, Reinitialize corrects
 * counts and labels or refuses them, and ReinitializeCustoms derives the values in force from the
 * primary, user or monochrome settings.
 */
#include "entity/RBaseEnt.h"
#include "kinds/pie/PieChart.h"

#include <gtest/gtest.h>

namespace {

TEST(NewChart, HasItsColorsAndFontSizes)
{
    PieChart chart;
    // Three starting values for one rule: 7.5 and 0 both become 1, while a negative scale is kept.
    chart.fLabelTextScale = 7.5f;
    chart.fPromptTextScale = -2;
    chart.fAxisTitleTextScale = 0;
    ASSERT_EQ(chart.RBaseEnt::InitDefaults(), 1);
    EXPECT_EQ(chart.fLabelTextScale, 1);
    EXPECT_EQ(chart.fPromptTextScale, -2);
    EXPECT_EQ(chart.fAxisTitleTextScale, 1);
    EXPECT_EQ(chart.dwaSubsetColors.GetSize(), 160);
    EXPECT_EQ(chart.dwaSubsetColors[16], RGB(0, 128, 0));
    EXPECT_EQ(chart.dwaMonoSubsetColors[4], RGB(255, 255, 255));
}

TEST(Reinitialize, RepairsWhatCannotBeDrawn)
{
    // Pointers to members let one loop cover different settings. The rows whose two numbers agree
    // show that valid values are left alone.
    const struct {
        int EntitySettings::*setting;
        int given, repaired;
    } cases[] = {
        {&EntitySettings::nSubsets, 0, 1},
        {&EntitySettings::nPoints, -5, 1},
        {&EntitySettings::nDataShadows, 5, 1},
        {&EntitySettings::nUserDataShadows, 2, 2},
        {&EntitySettings::nInteractionMode, 4, 1},
        {&EntitySettings::nInteractionMode, 0, 0},
    };
    for (const auto& c : cases) {
        // A new chart for each case, so one repair can't influence the next.
        PieChart chart;
        chart.*c.setting = c.given;
        EXPECT_EQ(chart.RBaseEnt::Reinitialize(), 1);
        EXPECT_EQ(chart.*c.setting, c.repaired) << "given " << c.given;
    }
}

TEST(Reinitialize, KeepsLabelsInStepWithTheCounts)
{
    for (const int type : {DVOT_GRAPH, DVOT_PIECHART}) {
        PieChart chart;
        chart.nObjectType = type;
        chart.nSubsets = 3;
        chart.nPoints = 2;
        // Five labels for three subsets: the last two must go.
        chart.szaSubsetLabels.SetFromText("A\tB\tC\tD\tE", 5);
        chart.szaPointLabels.SetFromText("1\t2\t3", 3);
        chart.RBaseEnt::Reinitialize();
        EXPECT_EQ(chart.szaSubsetLabels.GetJoined(), "A\tB\tC\t");
        // Point labels are cut to nPoints for graphs only; a pie keeps all three although nPoints
        // is 2.
        EXPECT_EQ(chart.szaPointLabels.GetSize(), type == DVOT_GRAPH ? 2 : 3);

        chart.nSubsets = 5;
        chart.RBaseEnt::Reinitialize();
        // D and E don't come back when the count grows again; new subsets get names made from
        // their numbers.
        EXPECT_EQ(chart.szaSubsetLabels.GetJoined(), "A\tB\tC\tSubset 4\tSubset 5\t");
    }
}

TEST(Reinitialize, RefusesMoreCellsThanFitIntoMemory)
{
    PieChart chart;
    // Each count fits into an int, but their product, 4 * 10^18 cells, is far beyond 32 bits and
    // any memory.
    chart.nSubsets = chart.nPoints = 2000000000;
    EXPECT_EQ(chart.RBaseEnt::Reinitialize(), 0);
    EXPECT_EQ(chart.readyToDraw, 0);
    // The refused counts stay as they were given; they aren't repaired like a 0 or a negative
    // count.
    EXPECT_EQ(chart.nSubsets, 2000000000);
}

TEST(Customs, TheUsersCopyIsInForceWhileItIsActive)
{
    PieChart chart;
    // A precision that isn't accepted, though nothing happens to it until the user's copy is
    // active.
    chart.nUserDataPrecision = 9;
    chart.szUserLabelFont = "Courier";
    chart.nUserMainTitleBold = 1;
    chart.dwUserDeskBackColor = RGB(1, 2, 3);
    chart.RBaseEnt::ReinitializeCustoms();
    // The user's values are set but not active, so the format comes from the primary precision of
    // 3.
    EXPECT_EQ(chart.szValueFormat, "%.3f");
    EXPECT_EQ(chart.szActiveLabelFont, "Arial");
    EXPECT_EQ(chart.dwCurDeskBackColor, RGB(255, 255, 255));

    chart.nUserSetActive = 1;
    chart.RBaseEnt::ReinitializeCustoms();
    EXPECT_EQ(chart.szValueFormat, "%.1f");
    // Now the 9 is replaced by 1, which gives "%.1f", while the primary precision keeps its 3.
    EXPECT_EQ(chart.nUserDataPrecision, 1);
    EXPECT_EQ(chart.nDataPrecision, 3);
    EXPECT_EQ(chart.szActiveLabelFont, "Courier");
    EXPECT_EQ(chart.nMainTitleWeight, 800);
    EXPECT_EQ(chart.dwCurDeskBackColor, RGB(1, 2, 3));
}

TEST(Customs, TheViewingStyleChoosesColorsAndSymbols)
{
    // Style 0 takes the normal color and leaves the symbols alone. Styles 1 and 2 both take the
    // monochrome color, but 1 turns symbols off and 2 turns them on, so each starts from the
    // opposite value.
    const struct {
        int style, symbolsBefore, symbols;
        COLORREF desk;
    } cases[] = {{0, 1, 1, 10}, {1, 1, 0, 20}, {2, 0, 1, 20}};
    for (const auto& c : cases) {
        PieChart chart;
        chart.dwDeskBackColor = 10;
        chart.dwMonoDeskBackColor = 20;
        chart.nViewingStyle = c.style;
        chart.nMonoWithSymbols = c.symbolsBefore;
        chart.RBaseEnt::ReinitializeCustoms();
        EXPECT_EQ(chart.nMonoWithSymbols, c.symbols) << "style " << c.style;
        EXPECT_EQ(chart.dwCurDeskBackColor, c.desk) << "style " << c.style;
    }
}

TEST(Customs, ForeignNumbersAreNotTakenForMouseCursors)
{
    PieChart chart;
    // Numbers that are no cursor of the library fall back to a default, which differs between the
    // members: 1 here, 11 for dragging. The 4 is valid and stays.
    chart.nDefaultMouseCursor = 0x03123456;
    chart.nDragMouseCursor = -7;
    chart.nHotSpotMouseCursor = 4;
    chart.RBaseEnt::ReinitializeCustoms();
    EXPECT_EQ(chart.nDefaultMouseCursor, 1);
    EXPECT_EQ(chart.nDragMouseCursor, 11);
    EXPECT_EQ(chart.nHotSpotMouseCursor, 4);
}

} // namespace
