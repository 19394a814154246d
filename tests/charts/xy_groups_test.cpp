/*
 * Checks how a chart sorts its subsets and points before it draws: on which axis, side and band
 * they belong, what is in view, and which statistics are appended. Settings go into public fields,
 * Reinitialize repairs them and fills the derived lists, and the tests compare these with tables
 * of cases. The legend tests go on to ResetImage and compare legend colors with pixels, which they
 * find through the mapping of the finished picture, so the calls must come in that order.
 */
#include "DrawnChart.h"
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"
#include "resources/LibraryResources.h"
#include "xy/scaling/PlotMapping.h"

#include <gtest/gtest.h>

#include <cmath>
#include <initializer_list>
#include <string>
#include <vector>

namespace {

using List = std::vector<int>;

template <class Indexes>
List listOf(const Indexes& indexes)
{
    return {indexes.begin(), indexes.end()};
}

/// A letter for each subset of the first axis: plain, for comparison, or on its right side.
std::string rolesIn(const BaseGrph& chart)
{
    std::string roles;
    for (int s = 0; s < chart.nSubsets; ++s)
        roles += "PCR"[static_cast<int>(chart.roleOf(s))];
    return roles;
}

/// A category graph with so many subsets of three points, each value different.
void fill(BaseGrph& chart, int subsets, int points = 3)
{
    // The cells are numbered from 1, subset after subset, and later tests work out expected values
    // and pixels from that.
    chart.nSubsets = subsets;
    chart.nPoints = points;
    chart.faYData.RemoveAll();
    for (int i = 0; i < subsets * points; ++i)
        chart.faYData.Add(static_cast<float>(i + 1));
}

TEST(AxisGroups, AreRepairedWhenTheyDoNotHoldEverySubsetOnce)
{
    // A list is kept only if its groups are all positive and add up to the number of subsets;
    // otherwise one group takes everything. Seven groups are too many even when they add up. The
    // two INT32_MAX entries and 7 make 2^32 + 5, which a 32-bit sum would take for 5, so the check
    // must not wrap.
    const struct {
        NCUIntArray given;
        int subsets;
        List kept;
    } cases[] = {
        {{}, 5, {5}},
        {{2, 3}, 5, {2, 3}},
        {{2, 2}, 5, {5}},
        {{0, 5}, 5, {5}},
        {{1, 1, 1, 1, 1, 1, 1}, 7, {7}},
        {{INT32_MAX, INT32_MAX, 7}, 5, {5}},
        {{-1, 6}, 5, {5}},
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, c.subsets);
        chart.naSubsetsPerAxis = c.given;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(listOf(chart.naSubsetsPerAxis), c.kept);
    }
}

TEST(AxisGroups, EndWithComparisonAndRightYSubsets)
{
    // The counts are taken from the end of the axis, with the right side last. Negative counts act
    // as 0. When the right side would leave no plain subset, both counts are dropped and not just
    // the one that is too large.
    const struct {
        int comparison, rightY;
        const char* roles;
    } cases[] = {{1, 2, "PPPCRR"}, {1, 6, "PPPPPP"}, {-5, 8, "PPPPPP"}, {2, -1, "PPPPCC"}};
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, 6);
        chart.axes[FIRST_AXIS].nComparisonSubsets = c.comparison;
        chart.axes[FIRST_AXIS].nRightYSubsets = c.rightY;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(rolesIn(chart), c.roles);
    }
}

TEST(AxisGroups, FormBandsOfAxes)
{
    Graph chart;
    fill(chart, 4);
    chart.naSubsetsPerAxis = {1, 1, 1, 1};
    // The entries are used up from the front: axis 0 alone, then axes 1 and 2, then the billion is
    // cut to the one axis that is left. What follows has no effect.
    chart.naAxesPerBand = {1, 2, 1000000000, -3, 5, 6, 7};
    chart.faAxisHeights = {0.5f, 0.5f};
    ASSERT_EQ(chart.Reinitialize(), 1);
    EXPECT_EQ(listOf(chart.m_naBands), (List{0, 1, 2}));
    EXPECT_EQ(listOf(chart.m_naBandAxes[1]), (List{1, 2}));
    EXPECT_EQ(listOf(chart.m_naBandAxes[2]), (List{3}));
    EXPECT_EQ(chart.faActiveAxisHeights.GetSize(), 3);
}

TEST(AxisGroups, ShareTheHeight)
{
    // Given shares count only if there is one for each axis and none is too small, as 0.04 is, or
    // no number at all. Otherwise the height is split evenly, such as 0.25 for each of four axes.
    const struct {
        NCFloatArray given;
        int axes;
        std::vector<float> shares;
    } cases[] = {
        {{0.7f, 0.3f}, 2, {0.7f, 0.3f}},
        {{0.04f, 0.96f}, 2, {0.5f, 0.5f}},
        {{0.5f, 0.5f}, 4, {0.25f, 0.25f, 0.25f, 0.25f}},
        {{0.25f, 0.25f, 0.25f, 0.25f}, 2, {0.5f, 0.5f}},
        {{0.5f, 0.5f}, 1, {1.0f}},
        {{NAN, 0.5f}, 2, {0.5f, 0.5f}},
        {{}, 1, {1.0f}},
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, c.axes);
        for (int a = 0; a < c.axes; ++a)
            chart.naSubsetsPerAxis.Add(1);
        chart.faAxisHeights = c.given;
        ASSERT_EQ(chart.Reinitialize(), 1);
        const auto shares = chart.faActiveAxisHeights.values();
        EXPECT_EQ(std::vector<float>(shares.begin(), shares.end()), c.shares);
    }
}

TEST(AxisGroups, LeaveOutAxesWithoutSubsetsInView)
{
    Graph chart;
    fill(chart, 4);
    chart.naSubsetsPerAxis = {1, 1, 2};
    chart.faAxisHeights = {0.2f, 0.2f, 0.6f};
    // Subset 9 does not exist and is dropped. Subsets 3 and 0 lie on axes 2 and 0, so axis 1
    // disappears, axis 2 moves up to position 1, and the heights 0.2 and 0.6 are scaled to fill
    // the whole: 0.6 / 0.8 = 0.75.
    chart.naRandomSubsetsToGraph = {3, 0, 9};
    ASSERT_EQ(chart.Reinitialize(), 1);
    EXPECT_EQ(listOf(chart.naRandomSubsetsToGraph), (List{3, 0}));
    EXPECT_EQ(listOf(chart.m_naGraphedAxes), (List{0, 2}));
    EXPECT_EQ(chart.positionOf(AxisNumber{2}), AxisPosition{1});
    EXPECT_EQ(listOf(chart.m_naVisibleSubsetsOfAxis[AxisPosition{1}]), (List{3}));
    EXPECT_FLOAT_EQ(chart.faActiveAxisHeights[1], 0.75f);
}

TEST(SubsetPlace, JoinsCountsAndCodes)
{
    Graph chart;
    fill(chart, 6);
    chart.naSubsetsPerAxis = {2, 4};
    chart.axes[AxisNumber{1}].nRightYSubsets = 1;
    // Thousands choose the place: 1000 the right side, 2000 right and top, 3000 the top alone. No
    // more than 3000 is taken off, so 4003 leaves method 1003. Subset 5 has no code and is on the
    // right by the count of its axis.
    chart.naSubsetPlottingMethods = {3, 1001, 2005, 3000, 4003, 0};
    ASSERT_EQ(chart.Reinitialize(), 1);
    const struct {
        int axis;
        bool rightY, topX;
        int method;
    } places[] = {{0, false, false, 3}, {0, true, false, 1}, {1, true, true, 5}, {1, false, true, 0},
        {1, false, true, 1003}, {1, true, false, 0}};
    for (int s = 0; s < 6; ++s) {
        const SubsetPlace place = chart.placeOf(s);
        EXPECT_EQ(static_cast<int>(place.axis), places[s].axis) << s;
        EXPECT_EQ(place.rightY, places[s].rightY) << s;
        EXPECT_EQ(place.topX, places[s].topX) << s;
        EXPECT_EQ(place.method, places[s].method) << s;
    }
}

TEST(SubsetScrolling, KeepsChosenSubsetsInView)
{
    // Positions start at 1 and count only subsets that are not chosen; the chosen ones follow
    // behind the window. With 1 chosen, position 2 is the second of 0, 2, 3, 4, 5 and shows 2 and
    // 3. A position past the end goes back to the start, and a repeated choice counts once.
    const struct {
        int subsets, shown, position;
        NCUIntArray chosen;
        List visible;
    } cases[] = {
        {10, 3, 1, {}, {0, 1, 2}},
        {10, 3, 8, {}, {7, 8, 9}},
        {10, 3, 99, {}, {0, 1, 2}},
        {6, 2, 2, {1}, {2, 3, 1}},
        {6, 2, 1, {1, 1}, {0, 2, 1}},
        {4, 3, 1, {0, 1}, {2, 3, 0, 1}},
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, c.subsets);
        chart.nScrollingSubsets = c.shown;
        chart.nFirstSubsetShown = c.position;
        chart.naRandomSubsetsToGraph = c.chosen;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(listOf(chart.visibleSubsets), c.visible);
    }
}

TEST(PointScrolling, ShowsAWindowOfPoints)
{
    // A first point too far along is held at the last full window, which is 7 for 4 of 10 points.
    // Long data scroll in steps: 99950 / 4 is 24987.5, and rounded up and counted from 1 that
    // makes 24989.
    const struct {
        int points, shown, first, step, last;
        List ends;
    } cases[] = {
        {10, 4, 1, 1, 7, {0, 3}},
        {10, 4, 9, 1, 7, {6, 9}},
        {100000, 50, 1, 4, 24989, {0, 49}},
    };
    for (const auto& c : cases) {
        Graph chart;
        fill(chart, 1, c.points);
        chart.nPointsToGraph = c.shown;
        chart.nFirstPointShown = c.first;
        ASSERT_EQ(chart.Reinitialize(), 1);
        EXPECT_EQ(chart.nPointScrollStep, c.step);
        EXPECT_EQ(chart.nPointScrollMax, c.last);
        const IndexList& points = chart.visiblePoints;
        EXPECT_EQ((List{points[0], points[points.GetSize() - 1]}), c.ends);
    }
}

TEST(Customs, UserCopiesHoldWhileTheUserSetIsActive)
{
    Graph chart;
    fill(chart, 2);
    chart.nGridLineControl = 1;
    chart.nUserGridLineControl = 2;
    chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
    // The lock on stacked methods keeps its default here, so this one turns into lines when the
    // user set takes over.
    chart.axes[FIRST_AXIS].nUserPlottingMethod = DVGPM_AREASTACKED;
    ASSERT_EQ(chart.Reinitialize(), 1);
    EXPECT_EQ(chart.m_nCurGridLineControl, 1);
    EXPECT_TRUE(chart.bHorizontalBars);
    // After a change of this flag ReinitializeCustoms alone is enough to take over the other
    // values.
    chart.nUserSetActive = 1;
    ASSERT_EQ(chart.ReinitializeCustoms(), 1);
    EXPECT_EQ(chart.m_nCurGridLineControl, 2);
    EXPECT_EQ(chart.m_nAxisMethod[FIRST_AXIS], DVGPM_LINE) << "stacked methods are refused";
}

TEST(StatisticSubsets, AreAppendedOnce)
{
    SetResources(&LibraryResources::instance());
    Graph chart;
    fill(chart, 2, 2); // 1 2, 3 4
    // The last cell now counts as missing. The average over all cells is (1 + 2 + 3) / 4 = 1.5,
    // and that of the second point is 2 / 2 = 1.
    chart.dYNullValue = 4;
    chart.naAutoStatSubsets = {3, 42, 54, 52, 51};
    ASSERT_EQ(chart.Reinitialize(), 1);
    ASSERT_EQ(chart.Reinitialize(), 1);
    EXPECT_EQ(chart.nSubsets, 6);
    const auto values = chart.faYData.values();
    // Averages divide by all cells, although missing ones add nothing.
    EXPECT_EQ(std::vector<float>(values.begin() + 4, values.end()),
        (std::vector<float>{1.5f, 1.5f, 2, 1, 1, 2, 4, 2}));
    EXPECT_EQ(chart.szaSubsetLabels.GetLabel(2), "* Avg all pts");
    EXPECT_EQ(chart.szaSubsetLabels.GetLabel(5), "* Sum per pt");
    EXPECT_EQ(rolesIn(chart), "PPCCCC");
}

TEST(StatisticSubsets, NeverPutGarbageIntoTheData)
{
    // Tries a whole range of codes, whether or not they stand for a statistic. With both cells
    // missing, 0 divided by a count of 0 would give NaN, which is unequal to 0 and fails.
    for (int code = 1; code <= 91; ++code) {
        Graph chart;
        chart.nSubsets = 1;
        chart.nPoints = 2;
        chart.faYData = {0, 0}; // both missing
        chart.naAutoStatSubsets = {code};
        ASSERT_EQ(chart.Reinitialize(), 1);
        for (const float value : chart.faYData)
            EXPECT_EQ(value, 0) << code;
    }
}

TEST(StatisticSubsets, SortAndAccumulate)
{
    SetResources(&LibraryResources::instance());
    Graph chart;
    chart.nSubsets = 1;
    chart.nPoints = 3;
    chart.faYData = {3, 9, 1};
    chart.szaPointLabels.Add("a");
    chart.naAutoStatSubsets = {53, 91, 1};
    ASSERT_EQ(chart.Reinitialize(), 1);
    ASSERT_EQ(chart.nSubsets, 3);
    // The data are sorted downwards, while the first appended subset keeps the order 3, 9, 1. The
    // accumulated shares follow the sorted values: 9, 12 and 13 of 13. The label a moves along
    // with its 3, and the 9 is named by its former number, 2.
    const float expected[] = {9, 3, 1, 3, 9, 1, 900 / 13.0f, 1200 / 13.0f, 100};
    for (int i = 0; i < 9; ++i)
        EXPECT_FLOAT_EQ(chart.faYData.GetAtSafe(i), expected[i]) << i;
    EXPECT_EQ(chart.szaPointLabels.GetLabel(0), "2");
    EXPECT_EQ(chart.szaPointLabels.GetLabel(1), "a");
    EXPECT_EQ(chart.szaSubsetLabels.GetLabel(2), "* Subset 1 Accum %");
    EXPECT_EQ(rolesIn(chart), "PCR");
}

TEST(Reinitialize, RepairsSizesThatNothingIsDrawnIn)
{
    // A value out of range need not go to the nearest bound: a bubble size of 3 becomes 1,
    // although 2 is allowed.
    const struct {
        int GraphSettings::*setting;
        int given, repaired;
    } cases[] = {
        {&GraphSettings::nPointMarkSize, 7, 2},
        {&GraphSettings::nPointMarkSize, 1, 1},
        {&GraphSettings::nLineSymbolDensity, -1, 0},
        {&GraphSettings::nContourLabelDensity, 12, 9},
        {&GraphSettings::nBubbleSize, 3, 1},
        {&GraphSettings::nBubbleSize, 2, 2},
    };
    for (const auto& c : cases) {
        Graph chart;
        chart.InitDefaults();
        chart.*c.setting = c.given;
        chart.dBarWidth = 20;
        chart.Reinitialize();
        EXPECT_EQ(chart.*c.setting, c.repaired) << "given " << c.given;
        EXPECT_EQ(chart.dBarWidth, 1.5) << "a category has no room for more";
    }
}

TEST(Reinitialize, RefusesWhatNoArrayHolds)
{
    SGraph chart;
    // The product of the counts is near 2^62 and does not fit an int. The refusal does not last:
    // the same chart is ready again once the counts can be used, even if one is negative.
    chart.nSubsets = chart.nPoints = INT32_MAX;
    EXPECT_EQ(chart.Reinitialize(), 0);
    EXPECT_FALSE(chart.readyToDraw);
    chart.nSubsets = -1;
    chart.nPoints = 4;
    EXPECT_EQ(chart.Reinitialize(), 1);
    EXPECT_TRUE(chart.readyToDraw);
}

TEST(Stacks, OfNothingButComparisonSubsetsShowAllAndKeepTheList)
{
    for (const int user : {0, 1}) {
        Graph chart;
        chart.InitDefaults();
        chart.nSubsets = 3;
        chart.nPoints = 2;
        chart.faYData = {1, 2, 3, 4, 5, 6};
        chart.nStackedMethodsLocked = 0;
        AxisSettings& axis = chart.axes[FIRST_AXIS];
        axis.nComparisonSubsets = 1;
        axis.nPlottingMethod = axis.nUserPlottingMethod = DVGPM_BARSTACKED;
        chart.nUserSetActive = user;
        // Subset 2 is the comparison subset, so this list leaves nothing to stack. The chart then
        // shows all three, but the user's list must stay as it was.
        chart.naRandomSubsetsToGraph = chart.naUserRandomSubsetsToGraph = {2};
        ASSERT_EQ(chart.Reinitialize(), 1);
        ASSERT_EQ(chart.ResetImage(400, 300), 1);
        EXPECT_EQ(chart.m_naVisibleSubsetsOfAxis[FIRST_POSITION].GetSize(), 3) << user;
        EXPECT_EQ(chart.naUserRandomSubsetsToGraph.GetSize(), 1) << user;
    }
}

TEST(Legend, HasTheShadesOfThePlotFromTheFirstPictureOn)
{
    Graph chart;
    chart.InitDefaults();
    chart.nSubsets = 2;
    chart.nPoints = 2;
    chart.faYData = {1, 2, 30, 40};
    chart.naSubsetPlottingMethods = {DVGPM_LINE, DVGPM_AREA};
    chart.nViewingStyle = 1;
    chart.nDataShadows = 0;
    chart.nGridLineControl = 3;
    chart.Reinitialize();
    std::vector<int> order;
    for (const int picture : {1, 2}) {
        chart.ResetImage(800, 500);
        // Halfway between the points the area reaches up to 35 and the line runs at 1.5, so a y of
        // 20 hits the fill of the area.
        const POINT inside = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(1.5, 20);
        const Pixels pixels(chart);
        std::vector<int> listed;
        for (const LegendItem& item : chart.pLegendItems) {
            listed.push_back(item.nSubset);
            if (item.nSubset == 1) {
                EXPECT_EQ(item.crSymbol, pixels.at(inside.x, inside.y)) << picture;
            }
        }
        EXPECT_EQ(listed.size(), 2U);
        if (picture == 1)
            order = listed;
        EXPECT_EQ(listed, order);
    }
}

TEST(Legend, HasTheShadesOfLinesAndPointsThatHaveNoSignOfTheirOwn)
{
    // Lengths of the two type lists. With 2, the third subset has no entry of its own.
    constexpr std::pair<int, int> signs[] = {{2, 2}, {2, 3}, {3, 2}, {3, 3}};
    for (const int method : {DVGPM_LINE, DVGPM_SPLINE, DVGPM_POINTS, DVGPM_BUBBLE})
        for (const auto& [lineTypes, pointTypes] : signs) {
            SGraph chart;
            chart.InitDefaults();
            fill(chart, 3);
            chart.faXData = {1, 2, 3, 1, 2, 3, 1, 2, 3};
            chart.faZData = {1, 1, 1, 1, 1, 1, 1, 1, 1};
            chart.nBubbleItem = 1;
            chart.nPointSize = 2;
            chart.axes[FIRST_AXIS].nPlottingMethod = method;
            chart.naSubsetLineTypes = {LINE_THICK, LINE_THICK, LINE_THICK};
            chart.naSubsetPointTypes = {3, 3, 3}; // discs
            chart.naSubsetLineTypes.SetSize(lineTypes);
            chart.naSubsetPointTypes.SetSize(pointTypes);
            chart.nViewingStyle = 1;
            chart.nGridLineControl = 3;
            chart.Reinitialize();
            chart.ResetImage(800, 500);
            const Pixels pixels(chart);
            const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
            // Subset s has the value 3s + 2 at x = 2, its middle point. The items are taken by
            // number, so the legend must list the subsets in their order.
            for (const int subset : {0, 1})
                EXPECT_EQ(chart.pLegendItems.at(static_cast<std::size_t>(subset)).crSymbol,
                    pixels.at(mapping.at(2, subset * 3 + 2)))
                    << method << " " << lineTypes << " " << pointTypes << " " << subset;
        }
}

TEST(Legend, HasTheColorsOfThePlotInQuickStyles)
{
    for (int style = 1; style <= 12; ++style) {
        Graph chart;
        chart.InitDefaults();
        fill(chart, 12, 2);
        // Both points of a subset get the same value, which makes level lines. A pixel halfway
        // between the points then lies on the line itself.
        for (int subset = 0; subset < 12; ++subset) {
            chart.faYData[2 * subset + 1] = chart.faYData[2 * subset];
            chart.naSubsetLineTypes.SetAtGrow(subset, LINE_TRIPLE);
        }
        chart.nDataShadows = 0;
        chart.nGridLineControl = 3;
        chart.ApplyQuickStyle(style);
        chart.Reinitialize();
        chart.ResetImage(800, 600);
        const Pixels pixels(chart);
        const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
        ASSERT_EQ(chart.pLegendItems.size(), 12U);
        for (const LegendItem& item : chart.pLegendItems)
            EXPECT_EQ(item.crSymbol, pixels.at(mapping.at(1.5, chart.faYData[2 * item.nSubset])))
                << style << ' ' << item.nSubset;
    }
}

} // namespace
