/*
 * Checks that a chart finds room for its parts and that these do not overlap. Laid is a chart with
 * sample data that remembers whether its last layout succeeded; placesOf gathers the rectangles of
 * that layout, and expectRoomForAll compares them with the canvas and with one another in three
 * picture sizes. Rectangles must be read after layOut, which prepares the data before it makes the
 * picture. Later tests call the functions for point labels, legend rows and contour bands
 * directly, on charts prepared just far enough for them.
 */
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/LegendRoom.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <string>
#include <vector>

namespace {

/// Tells whether its last picture had room for the data.
template <class Kind>
class Laid : public Kind {
public:
    Laid(int type, int subsets, int points)
    {
        this->nObjectType = type;
        this->InitDefaults();
        this->nSubsets = subsets;
        this->nPoints = points;
        this->faXData.RemoveAll();
        this->faYData.RemoveAll();
        for (int i = 0; i < subsets * points; ++i) {
            if (type == DVOT_SGRAPH)
                this->faXData.Add(static_cast<float>(i % points));
            // Spreads the values unevenly over 1 to 90, but the same way in each run: 1, 38, 75,
            // then 22, as 3 * 37 % 90 is 21.
            this->faYData.Add(static_cast<float>(1 + i * 37 % 90));
        }
        // placesOf finds titles and legend entries through their hot spots and would miss them
        // without these settings.
        this->nSubsetLabelHotSpots = this->nAxisTitleHotSpots = 1;
    }

    /// False when the data have no room.
    bool layOut(int width, int height)
    {
        this->Reinitialize();
        this->ReinitializeCustoms();
        // Reset first, because ResetImage might return before it reaches Compose, and an old
        // success would then be reported.
        m_hasRoom = false;
        this->ResetImage(width, height);
        return m_hasRoom;
    }

    void showRightAxes()
    {
        for (AxisSettings& axis : this->axes)
            axis.nRightYAxisAlwaysShown = 1;
    }

private:
    // Called from within ResetImage. The result is noted in passing and handed on unchanged, so
    // the chart behaves like a plain Kind.
    bool Compose() override { return m_hasRoom = Kind::Compose(); }

    bool m_hasRoom = false;
};

struct Place {
    std::string name;
    RECT rect;
};

/// Everything that has its own room: labels as their zones, titles and legend entries as they were drawn.
std::vector<Place> placesOf(BaseGrph& chart)
{
    std::vector<Place> places;
    const int titles = (chart.szMainTitle.empty() ? 0 : chart.nMainTitleHeight) +
                       (chart.szSubTitle.empty() ? 0 : chart.nSubTitleHeight);
    places.push_back({"main titles", {0, 0, chart.nCanvasWidth, titles}});
    const RECT& area = chart.rcGraphArea;
    places.push_back({"plotting area", area});
    for (int k = 0; k < chart.graphedAxisCount(); ++k) {
        const AxisPosition position{k};
        const RECT& band = chart.m_rcAxisBand[position];
        // Builds a zone as high as the axis band, at a distance measured outwards from the
        // plotting area. On the right the shadow of the area comes in between.
        const auto addLabels = [&](const char* name, bool atLeft, int distance, int width) {
            const int x =
                atLeft ? area.left - distance - width : area.right + chart.nShadowOffsetX + distance;
            places.push_back({name + std::to_string(k), {x, band.top, x + width, band.bottom}});
        };
        // Swapped axes change sides but keep their names here: the left labels then lie at the
        // right.
        const bool swapped = chart.nYAxesSwapped != 0;
        addLabels("left labels ", !swapped, chart.m_nYAxisOffset[position] + chart.m_nLeftTickRoom / 2,
            chart.m_nYLabelWidth[position]);
        addLabels("right labels ", swapped, chart.m_nRightYAxisOffset[position] + chart.m_nRightTickRoom / 2,
            chart.m_nRightYLabelWidth[position]);
    }
    const auto addXLabels = [&](const char* name, bool atTop, int ticks, int height) {
        const int y = atTop ? area.top - ticks / 2 - height : labelEdgeBelow(chart) + ticks / 2;
        places.push_back({name, {area.left, y, area.right, y + height}});
    };
    const bool swapped = chart.nXAxesSwapped != 0;
    addXLabels("x labels", swapped, chart.m_nBottomTickRoom, chart.m_nBottomLabelHeight);
    addXLabels("top x labels", !swapped, chart.m_nTopTickRoom, chart.m_nTopLabelHeight);

    for (const TableAnnotation& table : chart.tables)
        if (table.isShown(chart))
            places.push_back({"table " + std::to_string(table.nTableLocation), table.rcTable});
    if (chart.m_nCurGraphAndTable == DisplayMode::Both)
        places.push_back({"data table", chart.m_rcDataTable});

    // An extra axis reaches from its line to its title. Which of the two is higher depends on the
    // edge, so they are put in order for the rectangle.
    for (const bool atTop : {false, true})
        for (const ExtraXAxis& axis : extraXAxes(chart, atTop))
            places.push_back({(atTop ? "extra top axis " : "extra axis ") + std::to_string(axis.index),
                {area.left, std::min(axis.line, axis.title), area.right, std::max(axis.line, axis.title)}});

    for (const auto* spots : {&chart.canvas.hsTitles, &chart.canvas.hsLegend})
        for (int i = 0; i < spots->GetSize(); ++i) {
            const HotSpot spot = spots->GetAt(i);
            places.push_back(
                {(spots == &chart.canvas.hsTitles ? "title " : "legend entry ") + std::to_string(i),
                    {spot.left, spot.top, spot.right, spot.bottom}});
        }
    return places;
}

/// At the first axis, above or below it
void addTable(BaseGrph& chart, std::size_t index, bool above)
{
    TableAnnotation& table = chart.tables[index];
    table.nTableShown = 1;
    table.nTableLocation = 200;
    table.nTablePlacement = above ? 0 : 4;
    table.nTableRows = table.nTableColumns = 2;
    table.szaTableText.SetFromText("Name\tValue\tAlpha\t1,200", 4);
}

template <class Chart>
void expectRoomForAll(Chart& chart, const std::string& name)
{
    // The same chart is laid out again from a cramped size to an ample one, so nothing that was
    // shrunk for the first picture may spoil the later ones.
    for (const auto& [width, height] : {std::pair{300, 200}, {400, 300}, {1600, 1000}}) {
        const std::string where = name + " at " + std::to_string(width);
        // A failure here leaves only this helper, and the calling test goes on with its other
        // cases.
        ASSERT_TRUE(chart.layOut(width, height)) << where;
        EXPECT_GT(chart.rcGraphArea.width(), width / 4) << where;
        EXPECT_GT(chart.rcGraphArea.height(), height / 5) << where;
        const std::vector<Place> places = placesOf(chart);
        for (std::size_t i = 0; i < places.size(); ++i) {
            const RECT& a = places[i].rect;
            EXPECT_TRUE(a.left >= 0 && a.top >= 0 && a.right <= width && a.bottom <= height)
                << places[i].name << " leaves the picture of " << where << ": " << a.left << " " << a.top
                << " " << a.right << " " << a.bottom;
            // Comparing with earlier places only takes each pair once. The strict comparisons let
            // neighbors share an edge.
            for (std::size_t j = 0; j < i; ++j) {
                const RECT& b = places[j].rect;
                const bool meet =
                    a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
                EXPECT_FALSE(meet) << places[i].name << " lies on " << places[j].name << " in " << where
                                   << ": " << a.left << " " << a.top << " " << a.right << " " << a.bottom
                                   << " / " << b.left << " " << b.top << " " << b.right << " " << b.bottom;
            }
        }
    }
}

} // namespace

TEST(XYLayout, GivesEverythingItsOwnPlace)
{
    const struct {
        const char* name;
        int subsets;
        std::function<void(Laid<Graph>&)> setUp;
    } cases[] = {
        {"plain", 4, [](auto&) {}},
        {"no titles", 1, [](auto& c) { c.szMainTitle = c.szSubTitle = ""; }},
        {"long categories", 3,
            [](auto& c) {
                for (int i = 0; i < c.nPoints; ++i)
                    c.szaPointLabels.Add("A category with a long name, no. " + std::to_string(i));
            }},
        {"an endless category", 3, [](auto& c) { c.szaPointLabels.SetLabel(5, std::string(400, 'x')); }},
        {"an endless category beside bars", 3,
            [](auto& c) {
                // One word of 400 letters offers no place to break. It must still leave the
                // plotting area more than a quarter of the width.
                c.szaPointLabels.SetLabel(5, std::string(400, 'x'));
                c.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
            }},
        {"long titles", 3,
            [](auto& c) {
                c.szXAxisTitle = std::string(300, 'x');
                c.axes[FIRST_AXIS].szYAxisTitle = std::string(300, 'y');
            }},
        {"large values", 2,
            [](auto& c) {
                // Without automatic exponents the labels have to show values of up to 90 million,
                // which makes their zone wide.
                for (int i = 0; i < c.faYData.GetSize(); ++i)
                    c.faYData[i] *= 1e6f;
                c.nAutoExponents = 0;
            }},
        {"legend below", 9, [](auto& c) { c.nLegendLocation = 1; }},
        {"legend at the left", 9, [](auto& c) { c.nLegendLocation = 2; }},
        {"legend in lines at the right", 9,
            [](auto& c) {
                c.nLegendLocation = 3;
                c.nLegendStyle = 1;
            }},
        {"legend in lines below", 14,
            [](auto& c) {
                c.nLegendLocation = 1;
                c.nLegendStyle = 1;
            }},
        {"tables above and below", 3, [](auto& c) { addTable(c, 0, true), addTable(c, 1, false); }},
        {"a table above bars", 3,
            [](auto& c) {
                addTable(c, 0, true);
                c.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
            }},
        {"two tables below", 3,
            [](auto& c) {
                addTable(c, 0, false);
                // Adds the data table to the annotation below the axis, so that both need room in
                // the same picture.
                c.nGraphAndTable = DisplayMode::Both;
            }},
        {"axes on the other side", 4, [](auto& c) { c.nYAxesSwapped = 1; }},
        {"legend beside the axis", 4, [](auto& c) { c.nLegendStyle = 5; }},
        {"legend opposite the axis", 4, [](auto& c) { c.nLegendStyle = 5, c.nYAxesSwapped = 1; }},
    };
    for (const auto& test : cases) {
        Laid<Graph> chart(DVOT_GRAPH, test.subsets, 12);
        test.setUp(chart);
        expectRoomForAll(chart, test.name);
    }
}

TEST(XYLayout, PlacesUpToSixAxesBelowOrBesideOneAnother)
{
    for (int axes = 2; axes <= 6; ++axes)
        for (const bool together : {false, true}) {
            // Four to six axes are tried only below one another, not side by side in one band.
            if (together && axes > 3)
                continue;
            Laid<Graph> chart(DVOT_GRAPH, axes, 12);
            for (int a = 0; a < axes; ++a)
                chart.naSubsetsPerAxis.Add(1);
            if (together)
                chart.naAxesPerBand = {axes};
            if (axes == 3)
                chart.showRightAxes();
            chart.nAxesSeparated = axes > 4;
            expectRoomForAll(
                chart, std::to_string(axes) + (together ? " axes beside" : " axes below") + " one another");
        }
}

TEST(XYLayout, PlacesNumericAxesAtAllEdges)
{
    for (const bool upright : {false, true})
        for (const bool swapped : {false, true}) {
            Laid<SGraph> chart(DVOT_SGRAPH, 3, 100);
            chart.nPointLabelOrientation = upright;
            chart.nXAxesSwapped = swapped;
            chart.nTopXAxisAlwaysShown = 1;
            chart.showRightAxes();
            expectRoomForAll(chart, std::string(upright ? "upright" : "level") + (swapped ? " swapped" : ""));
        }
}

TEST(XYLayout, PlacesExtraAxesBehindTheirNeighbors)
{
    const struct {
        const char* name;
        std::function<void(Laid<SGraph>&)> setUp;
    } cases[] = {
        {"alone at the top", [](auto&) {}},
        {"with a top axis", [](auto& c) { c.nTopXAxisAlwaysShown = 1; }},
        {"behind labels without a title", [](auto& c) { c.nXDisplayMode = 2; }},
        {"with swapped axes", [](auto& c) { c.nXAxesSwapped = 1; }},
        {"with upright labels", [](auto& c) { c.nPointLabelOrientation = 1; }},
        {"above a legend", [](auto& c) { c.nLegendLocation = 1; }},
    };
    for (const auto& test : cases) {
        Laid<SGraph> chart(DVOT_SGRAPH, 3, 100);
        // These settings belong to the fourth axis, to which no subset is given here, so extra
        // axes must appear without data of their own. The first field of the structure holds its
        // size.
        AxisSettings& settings = chart.axes[AxisNumber{3}];
        for (DVEXTRAAXIS* axis : {&settings.stExtraXAxis, &settings.stExtraTopXAxis})
            *axis = {sizeof *axis, 0, 5000, "Extra", 0, 0, "", 0, 0, 0, 0, 1};
        test.setUp(chart);
        expectRoomForAll(chart, test.name);
    }
}

TEST(XYLayout, TakesSmallerFontsWhenNothingFits)
{
    for (const int fixedFonts : {0, 1}) {
        Laid<Graph> chart(DVOT_GRAPH, 3, 5);
        chart.fBaseTextScale = 5;
        chart.nFixedFonts = chart.nActiveFixedFonts = fixedFonts;
        EXPECT_TRUE(chart.layOut(300, 150));
        // Falling back shows in the active values, either in the font size or in the flag for
        // fixed fonts. Comparing them as pairs accepts both ways.
        EXPECT_NE(std::pair(chart.nActiveFixedFonts, chart.nActiveFontSize),
            std::pair(chart.nFixedFonts, chart.nFontSize));
        EXPECT_GE(chart.rcGraphArea.top, 0);
        EXPECT_LE(chart.rcGraphArea.bottom, 150);
    }
}

TEST(XYLayout, EndsWhateverTheSettings)
{
    // A double like 1e30 does not fit an int, and a few sums with 1 << 30 overflow one, so such
    // settings must be limited before they become pixels. Zero and negative scales must lead
    // neither to a division by 0 nor to an endless search for a size that fits.
    const std::function<void(Laid<Graph>&)> settings[] = {
        [](auto& c) { c.dPlotAreaLeftInset = 1e30; },
        [](auto& c) { c.dXLabelRoom = c.dYLabelRoom = -1e30; },
        [](auto& c) { c.fLabelTextScale = 1e20f; },
        [](auto& c) { c.fLabelTextScale = c.fLegendTextScale = c.fAxisTitleTextScale = 0; },
        [](auto& c) { c.fAxisTitleTextScale = -3; },
        [](auto& c) { c.fPlotAreaAspectRatio = 1e-30f; },
        [](auto& c) { c.nPointLabelLines = 1 << 30; },
        [](auto& c) { c.nLineAnnotationTextSize = 1 << 30; },
        [](auto& c) { c.nAxisGapPercent = 1 << 30; },
        [](auto& c) { c.szLeftMarginSample = c.szBottomMarginSample = std::string(10000, 'W'); },
        [](auto& c) { c.nGraphAndTable = 2; },
        [](auto& c) { c.nLegendStyle = 5; },
        [](auto& c) { c.nLegendLocation = 77; },
    };
    for (const auto& set : settings)
        for (const auto& [width, height] : {std::pair{1, 1}, {40, 900}, {20000, 30}}) {
            Laid<Graph> chart(DVOT_GRAPH, 4, 40);
            chart.naSubsetsPerAxis = {2, 2};
            chart.nHorizontalLinesAlwaysShown = chart.nVerticalLinesAlwaysShown = 1;
            chart.nAxesSeparated = 1;
            set(chart);
            // Finding no room is a valid answer for such sizes, and then it only matters that the
            // call returned. The edges are checked when the layout reports success.
            if (chart.layOut(width, height)) {
                EXPECT_GE(chart.rcGraphArea.left, 0);
                EXPECT_LE(chart.rcGraphArea.right, chart.nCanvasWidth);
                EXPECT_LE(chart.rcGraphArea.bottom, chart.nCanvasHeight);
            }
        }
}

TEST(XYLayout, KeepsAxesInThePictureWhateverTheirHeights)
{
    Laid<Graph> chart(DVOT_GRAPH, 2, 5);
    chart.naSubsetsPerAxis = {1, 1};
    ASSERT_TRUE(chart.layOut(400, 300));
    // Set after layOut, because Reinitialize fills this list anew. ResetImage alone therefore has
    // to cope with shares that would put the second axis far below the picture.
    chart.faActiveAxisHeights = {1e9f, 1e9f};
    chart.ResetImage(400, 300);
    EXPECT_LE(chart.m_rcAxisBandFull[FIRST_POSITION].bottom, 300);
}

TEST(XYLayout, HoldsTheAspectRatio)
{
    for (const float ratio : {0.25f, 1.0f, 3.0f, -1.0f}) {
        Laid<Graph> chart(DVOT_GRAPH, 2, 5);
        chart.fPlotAreaAspectRatio = ratio;
        ASSERT_TRUE(chart.layOut(800, 600));
        const RECT& area = chart.rcGraphArea;
        // The ratio is height by width, and whole pixels make a tolerance of 2 percent necessary.
        // A negative ratio leaves the shape free, and the area then takes more than 600 of the 800
        // pixels.
        if (ratio > 0)
            EXPECT_NEAR(static_cast<double>(area.height()) / area.width(), ratio, 0.02 * ratio);
        else
            EXPECT_GT(area.width(), 600);
    }
}

TEST(PointLabels, LeaveOutWhatCannotBeRead)
{
    // The step is points / (wanted + 1), rounded down: 200 / 11 gives 18. A list of steps raises
    // it to the next one listed, so 100 / 31 = 3 becomes 7. A negative wish acts like 10. With an
    // offset of 3 the labels stand at 3, 13 and so on up to 93, which are ten. When all points
    // keep their labels, as 24 do, the count and the first point are 0.
    const struct {
        int points, wanted, offset;
        NCUIntArray steps;
        int step, count, first;
    } cases[] = {
        {24, 10, 0, {}, 1, 0, 0},
        {100, 9, 0, {}, 10, 10, 10},
        {100, 9, 3, {}, 10, 10, 3},
        {100, 9, 0, {1, 2, 5, 10}, 10, 10, 10},
        {100, 30, 0, {0, 1, 7}, 7, 14, 7},
        {100, -5, 0, {}, 9, 11, 9},
        {200, 10, 0, {}, 18, 11, 18},
        {100, 0, 0, {}, 100, 1, 100},
        {100, 5000, 0, {}, 1, 0, 0},
    };
    for (const auto& test : cases) {
        Laid<Graph> chart(DVOT_GRAPH, 1, test.points);
        chart.Reinitialize();
        chart.ReinitializeCustoms();
        chart.nWantedPointLabels = test.wanted;
        chart.nPointLabelOffset = test.offset;
        chart.naPointLabelSteps = test.steps;
        choosePointLabels(chart, chart.xAxis, chart.layout());
        // The axis keeps its label step in hundredths.
        EXPECT_EQ(chart.xAxis.dLabelStep, 100.0 * test.step) << test.points << " " << test.wanted;
        EXPECT_EQ(chart.m_nZoomPointCount, test.count) << test.points << " " << test.wanted;
        EXPECT_EQ(chart.m_nFirstLabelledPoint, test.first) << test.points << " " << test.wanted;
    }
}

TEST(PointLabels, RememberWhichOneIsTheWidest)
{
    Laid<Graph> chart(DVOT_GRAPH, 1, 3);
    chart.szaPointLabels.SetFromText("iiiiiiiiii\tone|WWWWW|two\tWWWWWW", 3);
    ASSERT_TRUE(chart.layOut(1600, 1000));
    const auto widest = [&] { return findWidestPointLabel(chart, chart.picture()).text; };
    EXPECT_EQ(widest(), "one|WWWWW|two");
    // With three lines a label breaks at its bars and only its longest line counts, so WWWWW loses
    // to WWWWWW. A changed number of lines must therefore start a new search.
    chart.nPointLabelLines = 3;
    EXPECT_EQ(widest(), "WWWWWW");
    // The chart remembers which label was the widest, not its text. Label 2 is still taken for the
    // widest after it has shrunk, until Reinitialize makes the chart search again and find WWWWW.
    chart.szaPointLabels.SetLabel(2, "i|i");
    EXPECT_EQ(widest(), "i");
    chart.Reinitialize();
    EXPECT_EQ(widest(), "WWWWW");
    chart.nPointLabelHeight = 0;
    EXPECT_EQ(findWidestPointLabel(chart, chart.picture()).width, 0);
}

TEST(Legend, BreaksIntoEqualRows)
{
    // Rows are filled from the first one on, so 7 entries by 3 give 3, 3 and 1. A single entry and
    // a list of 61 get no rows.
    const struct {
        int entries, entriesInARow;
        std::vector<int> rows;
    } cases[] = {
        {1, 1, {}},
        {4, 5, {4}},
        {7, 3, {3, 3, 1}},
        {10, 3, {3, 3, 3, 1}},
        {61, 10, {}},
    };
    for (const auto& test : cases) {
        Laid<Graph> chart(DVOT_GRAPH, test.entries, 2);
        ASSERT_TRUE(chart.layOut(1600, 1000));
        // This call has ample room and serves to measure the width of an entry. The next one uses
        // that width for a room that holds the wanted number of entries and one pixel more.
        layOutLegend(chart, 100000, chart.legend());
        layOutLegend(chart, chart.m_nLegendEntryWidth * test.entriesInARow + 1, chart.legend());
        std::vector<int> rows;
        for (int row = 0; row < chart.m_nLegendRows[0]; ++row)
            rows.push_back(chart.m_nLegendRowItems[0][static_cast<std::size_t>(row)]);
        EXPECT_EQ(rows, test.rows) << test.entries;
    }
}

TEST(Legend, ListsWhatTheHostChoseInItsOrder)
{
    // The list sets the order, and -1 alone empties the legend. Method 999 takes a subset out,
    // also as 1999 with the thousand for the right side, and then the list does not bring it back.
    // A repeated subset appears once.
    const struct {
        NCUIntArray listed, methods;
        std::vector<int> subsets;
    } cases[] = {
        {{}, {}, {0, 1, 2, 3}},
        {{3, 1}, {}, {3, 1}},
        {{-1}, {}, {}},
        {{}, {0, 999, 1999, 0}, {0, 3}},
        {{3, 1, 3}, {0, 999, 0, 0}, {3}},
    };
    for (const auto& test : cases) {
        Laid<Graph> chart(DVOT_GRAPH, 4, 5);
        chart.naLegendSubsets = test.listed;
        chart.naSubsetPlottingMethods = test.methods;
        ASSERT_TRUE(chart.layOut(400, 300));
        std::vector<int> subsets;
        for (const LegendItem& item : chart.pLegendItems)
            subsets.push_back(item.nSubset);
        EXPECT_EQ(subsets, test.subsets);
    }
}

TEST(ContourBands, CoverTheValuesAtRoundLevels)
{
    // Bands start at a multiple of the step, but a negative minimum that is itself a level gets
    // one more band below: -10 starts at -20. Counted from the minimum, 3.7 gives levels at 3.7,
    // 4.7 and 5.7, which the format rounds to 4, 5 and 6. A million steps are cut to 1025 bands.
    // At 1e17 adding 1 no longer changes a double, so there are no bands.
    const struct {
        double low, high, step;
        int fromMinimum;
        std::size_t count;
        const char *first, *last;
    } cases[] = {
        {0, 35, 10, 0, 4, "0 to 10", "30 to 40"},
        {-10, 35, 10, 0, 6, "-20 to -10", "30 to 40"},
        {3.7, 5, 1, 1, 2, "4 to 5", "5 to 6"},
        {0, 1e6, 1, 0, 1025, "0 to 1", "1024 to 1025"},
        {0, 10, 0, 0, 0, "", ""},
        {0, 10, -1, 0, 0, "", ""},
        {1e17, 2e17, 1, 0, 0, "", ""},
    };
    for (const auto& test : cases) {
        SGraph chart;
        chart.m_nAxisMethod[FIRST_AXIS] = DVGPM_CONTOURCOLORS;
        chart.nContourColorsItem = 1;
        chart.nStepsFromMinimum = test.fromMinimum;
        chart.zExtents.dMin = test.low;
        chart.zExtents.dMax = test.high;
        chart.zAxis.dLabelStep = test.step * 100;
        chart.zAxis.szLabelFormat = "%.0f";
        const auto bands = findContourBands(chart);
        ASSERT_EQ(bands.size(), test.count);
        // Without bands there is no front or back to read.
        if (test.count > 0) {
            EXPECT_EQ(bands.front().text(), test.first);
            EXPECT_EQ(bands.back().text(), test.last);
        }
    }
}
