/*
 * Checks how places in a window are turned back into what was drawn there. GraphWindow holds a
 * real chart that has to be shown first, since drawing sets up the hot spots and the scaling that
 * the tests read. Pixel places mostly come from PlotMapping, the way from values to pixels, and
 * the chart then has to find its way back. Other tests cover prompts and date texts, spots after
 * scrolling and partial updates, and the least widths of pens and points on the screen.
 */
#include "DrawnChart.h"
#include "GraphWindow.h"

#include "dvmethods.h"
#include "kinds/pgraph/PGraph.h"
#include "xy/interact/PlotReading.h"
#include "xy/scaling/PlotMapping.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <array>
#include <cmath>

TEST(HitTest, FindsWhatLiesOnTop)
{
    GraphWindow window(1, 5);
    Graph& chart = *window.chart;
    window.show();
    // Spots from drawing are removed so that only those placed by hand below can answer. This has
    // to come after show(), which fills the lists.
    for (CHotSpotArray* list :
        {&chart.canvas.hsTitles, &chart.canvas.hsAxisLabels, &chart.canvas.hsData, &chart.canvas.hsLegend})
        list->RemoveAll();
    chart.canvas.hsData.Add({0, 0, 400, 300, 3, 0, 0});
    chart.canvas.hsData.Add({100, 100, 120, 120, 5, 1, 1});
    chart.canvas.hsData.Add({110, 100, 130, 120, 5, 2, 2});
    chart.canvas.hsData.Add({200, 100, 220, 120, 6, 3, 0});
    // The bounding square of this circle contains its corner at (301, 101), but the circle does
    // not, so a hit there has to fall through to the spot behind.
    chart.canvas.hsData.Add(regionSpot(CreateEllipticRgn({300, 100, 340, 140}), 5, 4, 4));
    chart.canvas.hsLegend.Add({210, 100, 230, 120, 1, 5, 0});
    chart.canvas.hsAxisLabels.Add({0, 0, 20, 300, 17, 6, 0});
    chart.canvas.hsTitles.Add({0, 0, 400, 10, 11, 7, 0});
    // Spots overlap on purpose. At (115, 110) two points and the background lie on each other and
    // the one added last wins; at (215, 110) a legend entry wins over an annotation, although both
    // contain the place.
    const struct {
        const char* what;
        POINT at;
        int kind, value;
    } cases[] = {
        {"the point drawn last", {115, 110}, 5, 2},
        {"the point below", {105, 110}, 5, 1},
        {"right edges are outside", {130, 110}, 3, 0},
        {"an annotation", {205, 110}, 6, 3},
        {"a legend entry over it", {215, 110}, 1, 5},
        {"inside a round area", {320, 120}, 5, 4},
        {"its corner", {301, 101}, 3, 0},
        {"an axis", {10, 110}, 17, 6},
        {"a title over it", {10, 5}, 11, 7},
    };
    for (const auto& c : cases) {
        // HitTest leaves its answer in this member, so it is emptied to keep the answer of one
        // case from passing for that of the next.
        chart.stCurrentHotSpot = {};
        chart.HitTest(c.at.x, c.at.y);
        EXPECT_EQ(chart.stCurrentHotSpot.kind, c.kind) << c.what;
        EXPECT_EQ(chart.stCurrentHotSpot.value1, c.value) << c.what;
    }
}

/// Scrolling draws the data anew, not what stands around them.
TEST(HitTest, KnowsRowsAndLabelsAfterScrolling)
{
    // Keeps the order of the list, so the comparisons below also notice spots that are doubled or
    // out of order.
    const auto spotsOf = [](const CHotSpotArray& spots, int kind) {
        std::vector<int> values;
        for (const HotSpot& spot : spots)
            if (spot.kind == kind)
                values.push_back(spot.value1);
        return values;
    };
    for (const bool tableAlone : {true, false}) {
        GraphWindow window(5, 4);
        Graph& chart = *window.chart;
        chart.nScrollingSubsets = 2;
        chart.nGraphAndTable = tableAlone;
        chart.nPointLabelOrientation = tableAlone ? 0 : 3;
        chart.nSubsetLabelHotSpots = chart.nPointLabelHotSpots = 1;
        window.show();
        // Slanted labels have their spots among those of the data, which scrolling draws anew.
        // Taken before the first scroll, this list shows whether they get lost or added twice.
        const std::vector<int> slanted = spotsOf(chart.canvas.hsData, 2);
        EXPECT_EQ(slanted.size(), tableAlone ? 0U : 4U);
        // Two subsets are in view and each line down moves on by one: rows 1 and 2 after the
        // first, 2 and 3 after the second.
        for (const int first : {1, 2}) {
            window.scroll(ScrollBar::Vertical, SB_LINEDOWN);
            EXPECT_EQ(spotsOf(chart.canvas.hsLegend, 1), (std::vector{first, first + 1})) << tableAlone;
            EXPECT_EQ(spotsOf(chart.canvas.hsData, 2), slanted);
        }
    }
}

TEST(HitTest, ReadsTheValuesThatPlottingPlaces)
{
    const struct {
        const char* what;
        int method, shown, first, axes;
        double unit; ///< of what is drawn on the last axis
    } cases[] = {
        {"upright", DVGPM_LINE, 0, 1, 1, 1},
        {"horizontal", DVGPM_HORZBAR, 0, 1, 1, 1},
        {"a later page", DVGPM_LINE, 10, 51, 1, 1},
        {"the second of two axes", DVGPM_LINE, 0, 1, 2, 1},
        {"in millions", DVGPM_LINE, 0, 1, 2, 1e6},
    };
    for (const auto& c : cases) {
        GraphWindow window(2, 100);
        Graph& chart = *window.chart;
        chart.axes[FIRST_AXIS].nPlottingMethod = c.method;
        chart.nPointsToGraph = c.shown;
        chart.nFirstPointShown = c.first;
        if (c.axes == 2)
            chart.naSubsetsPerAxis = {1, 1};
        chart.nExponentsRescaleData = c.unit > 1;
        // Cells 100 to 199 are the second subset, the one on the last axis where there are two.
        for (int cell = 100; cell < 200; ++cell)
            chart.faYData[cell] *= static_cast<float>(c.unit);
        window.show();
        const AxisPosition position{c.axes - 1};
        const PlotMapping mapping(chart, position, AxisSide::First);
        // The mapping counts points from the start of the page and values in the unit of the axis,
        // while the answer is in terms of the data. Point 5 of a page that starts at 51 is 5 + 51
        // - 1 = 55, and 4 on an axis in millions is 4e6.
        chart.PixelToData(mapping.at(5, 4));
        EXPECT_EQ(chart.HitAxis, c.axes - 1) << c.what;
        // A pixel covers a range of values, so the way there and back may be off by up to one
        // pixel, here converted to units of the axis.
        EXPECT_NEAR(chart.HitX, 5 + c.first - 1, 1 / chart.xAxis.dPixelsPerUnit) << c.what;
        EXPECT_NEAR(chart.HitY, 4 * c.unit, c.unit / chart.yAxis[position].dPixelsPerUnit) << c.what;
    }
}

TEST(HitTest, ReadsPolarCharts)
{
    // This chart is never drawn. Its area and scaling are set by hand, with the center at (100,
    // 100) and 100 pixels to a unit, so the edge is at radius 1.
    PGraph chart;
    chart.m_rcPolarArea = {0, 0, 200, 200};
    chart.yAxis[FIRST_POSITION].dMin = 0;
    chart.yAxis[FIRST_POSITION].dPixelsPerUnit = chart.xAxis.dPixelsPerUnit = 100;
    // Polar readings are an angle and a radius: (100, 50) lies 50 pixels straight up, so 90
    // degrees and 0.5, or 270 when counted clockwise. Smith readings follow (1 + g) / (1 - g):
    // halfway to the right g is 0.5 and gives 1.5 / 0.5 = 3. At the rim the divisor is zero and
    // the reading is 1e9.
    const struct {
        int mode, startAngle, clockwise;
        POINT at;
        double first, second;
    } cases[] = {
        {POLAR_CHART, 0, 0, {100, 50}, 90, 0.5},
        {POLAR_CHART, 0, 1, {100, 50}, 270, 0.5},
        {POLAR_CHART, 90, 0, {200, 100}, 270, 1},
        {POLAR_CHART, 0, 0, {100, 100}, 0, 0},
        {SMITH_CHART, 0, 0, {100, 100}, 1, 0},
        {SMITH_CHART, 0, 0, {150, 100}, 3, 0},
        {MIRRORED_SMITH_CHART, 0, 0, {50, 100}, 3, 0},
        {SMITH_CHART, 0, 0, {200, 100}, 1e9, 0},
    };
    for (const auto& c : cases) {
        chart.nPolarMode = c.mode;
        chart.nStartAngle = c.startAngle;
        chart.nXAxisNegated = c.clockwise;
        const PolarValue value = readPolar(chart, c.at);
        EXPECT_NEAR(value.first, c.first, 1e-4);
        EXPECT_NEAR(value.second, c.second, 1e-4);
    }
}

TEST(MousePrompt, TellsTheValuesOfPointsAndPlaces)
{
    GraphWindow window(1, 20);
    Graph& chart = *window.chart;
    chart.objectIntl.sList = "; ";
    chart.nDataHotSpots = 1;
    window.show();
    const POINT point = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(10, 2);
    const struct {
        int content;
        POINT at;
        int answer;
        std::string text;
    } cases[] = {
        {0, point, 1, ""},
        {1, point, 1, "10"},
        {2, point, 1, "2.000"},
        {3, point, 1, "10; 2.000"},
        {3, {0, 0}, 0, ""},
    };
    for (const auto& c : cases) {
        chart.nPromptContent = c.content;
        // The old text shows that a miss, too, empties the string and does not just answer 0.
        std::string text = "old";
        EXPECT_EQ(chart.GetMousePrompt(c.at, text), c.answer);
        EXPECT_EQ(text, c.text);
    }
}

TEST(MousePrompt, WritesDatesAsTheRegionDoes)
{
    // Years count from 1900: 98 is written with two digits, while 105, 100 and -50 become 2005,
    // 2000 and 1850. The leading zero applies to the hour, not to the month or day.
    const struct {
        int order, leadingZero, seconds;
        DVDATE date;
        std::string text;
    } cases[] = {
        {1, 0, 1, {3, 7, 105, 9, 5, 30, 0, 0}, "7.3.2005 9:05 30"},
        {0, 1, 0, {3, 7, 98, 9, 5, 30, 0, 0}, "3.7.98 09:05"},
        {2, 0, 0, {12, 31, 100, 23, 59, 0, 0, 0}, "2000.12.31 23:59"},
        {0, 0, 0, {1, 1, -50, 12, 0, 0, 0, 0}, "1.1.1850 12:00"},
    };
    for (const auto& c : cases) {
        Graph chart;
        chart.objectIntl.sDate = ".";
        chart.objectIntl.iDate = c.order;
        chart.objectIntl.iTLZero = c.leadingZero;
        chart.nSecondsShown = c.seconds;
        EXPECT_EQ(dateTimeText(chart, c.date), c.text);
    }
}

TEST(HitTest, FindsPointsInTheirNewPlacesAfterAPartialUpdate)
{
    for (const int method : {DVGPM_LINE, DVGPM_POINTS, DVGPM_BAR}) {
        GraphWindow window(2, 5);
        Graph& chart = *window.chart;
        chart.axes[FIRST_AXIS].nPlottingMethod = method;
        chart.nDataHotSpots = 1;
        const auto spots = [&] {
            std::vector<std::array<int, 5>> found;
            for (const HotSpot& spot : chart.canvas.hsData)
                if (spot.kind == 5)
                    found.push_back({spot.value1, spot.value2, spot.top, spot.left, spot.right});
            // Sorted, because a partial update may list the spots in another order than a full
            // one.
            std::ranges::sort(found);
            return found;
        };
        window.show();
        dvhost_invalidate(chart.GetSafeHwnd(), nullptr);
        dvhost_update(chart.GetSafeHwnd());
        const auto before = spots();
        chart.faYData[3] += 1.5f;
        ASSERT_EQ(chart.PartialResetImage(3, 1), 1);
        const auto updated = spots();
        chart.ResetImage();
        // The changed value has to move something, or the comparison with the full drawing below
        // would prove nothing.
        EXPECT_NE(updated, before) << method;
        EXPECT_EQ(updated, spots()) << method;
    }
}

TEST(ScreenPens, HaveTheirLeastWidthInHighLowItems)
{
    for (const auto& [lineType, width] :
        {std::pair{PS_SOLID, 1}, {LINE_MEDIUM, 4}, {LINE_BROAD, 5}, {LINE_TRIPLE, 6}}) {
        GraphWindow window(2, 1);
        Graph& chart = *window.chart;
        // The value 50 probed below lies midway between these two, so the row read there crosses
        // the line of the item away from its ends.
        chart.faYData = {10, 90};
        chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HIGHLOW;
        chart.axes[FIRST_AXIS].nHighLowVariant = 2;
        chart.dwaSubsetColors = {RGB(255, 0, 0), 0};
        chart.naSubsetLineTypes = {lineType, lineType};
        chart.nScreenPensThin = 1;
        chart.nDataShadows = 0;
        window.show();
        const POINT at = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(1, 50);
        const Pixels pixels(chart);
        int found = 0;
        for (int x = at.x - 20; x < at.x + 20; ++x)
            found += pixels.at(x, at.y) == RGB(255, 0, 0);
        EXPECT_EQ(found, width) << lineType;
    }
}

TEST(ScreenPoints, BelowASizeAreAllOfOneSize)
{
    constexpr int SMALL = 1, LARGE = 2; // 2 and 3 pixels to either side in so small a window
    // A least size of 2 lifts small points to 3 pixels on either side and leaves large ones alone;
    // 3 lifts both to 5.
    const struct {
        int least, size, half;
    } cases[] = {{0, SMALL, 2}, {1, LARGE, 3}, {2, SMALL, 3}, {2, LARGE, 3}, {3, SMALL, 5}, {3, LARGE, 5}};
    for (const auto& c : cases) {
        GraphWindow window(1, 1);
        Graph& chart = *window.chart;
        chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_POINTS;
        chart.dwaSubsetColors = {RGB(255, 0, 0)};
        chart.naSubsetPointTypes = {5};
        chart.faYData = {50};
        chart.nMinPointSize = c.least;
        chart.nPointSize = c.size;
        chart.nDataShadows = 0;
        window.show();
        const POINT at = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(1, 50);
        const Pixels pixels(chart);
        int found = 0;
        for (int x = at.x - 20; x < at.x + 20; ++x)
            found += pixels.at(x, at.y) == RGB(255, 0, 0);
        // The pixel in the middle belongs to neither side, hence the one: 2 on either side make a
        // row of 5.
        EXPECT_EQ(found, 2 * c.half + 1) << c.least << ' ' << c.size;
    }
}
