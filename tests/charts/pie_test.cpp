/*
 * Tests the pie from the grouping of its slices to its layout and exported texts, in pictures from
 * 75 pixels to many thousands. The layout tests build a chart through pieOf or besideLegend, have
 * Reinitialize take in data and settings, call ResetImage with a size, and then measure hot spots,
 * slice outlines or the text height instead of looking at pixels. Hot spots and outlines are asked
 * for by their own settings beforehand. A few tests call a single step directly, such as the
 * grouping or the filling of legend lines.
 */
#include "entity/LegendArrangement.h"
#include "kinds/pie/PieChart.h"
#include "kinds/pie/PieTexts.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <limits>
#include <memory>
#include <set>

namespace {

/// A pie with these slices, ready to draw.
std::shared_ptr<PieChart> pieOf(const std::vector<float>& values)
{
    auto chart = std::make_shared<PieChart>();
    chart->InitDefaults();
    // A pie takes its slices from the x values, and nPoints has to match their number.
    // Reinitialize is left to the caller, who may want to change settings first.
    chart->nPoints = static_cast<int>(values.size());
    chart->faXData.SetFromBuffer(values.data(), chart->nPoints);
    return chart;
}

/// Equal slices and a legend, in large letters
std::shared_ptr<PieChart> besideLegend(int slices, const std::string& name, int side)
{
    auto chart = pieOf(std::vector<float>(static_cast<std::size_t>(slices), 1));
    chart->nFontSize = 0;
    // The data hot spots are switched on for pieWidth, which measures the outlines of the slices.
    chart->nPieLegendShown = chart->nDataHotSpots = 1;
    chart->nLegendLocation = side;
    for (int i = 0; i < slices; ++i)
        chart->szaPointLabels.Add(name + std::to_string(i));
    chart->Reinitialize();
    return chart;
}

// Each entry of the outline holds the x of a corner in left, so the width is the distance between
// the outermost corners. The outline must not be empty, so the chart has to be laid out before,
// with flat slices.
int pieWidth(const PieChart& chart)
{
    const auto [left, right] =
        std::ranges::minmax(chart.rcaSliceOutlinePoints, {}, [](const RECT& corner) { return corner.left; });
    return right.left - left.left;
}

std::vector<int> drawnPoints(const PieSlices& slices)
{
    std::vector<int> points;
    // A group stands for several points, so it is listed as -1 in place of an index.
    for (const PieSlice& slice : slices.drawn)
        points.push_back(slice.isGroup ? -1 : slice.point);
    return points;
}

} // namespace

TEST(Pie, GroupsSmallSlicesAndLeavesOutEmptyOnes)
{
    constexpr int GROUP = -1;
    // A slice at or below the percentage is small, but a group needs at least two to fold. In {60,
    // 30, 3, 0} the 3 is about 3.2 percent of 93, and the empty slice joins it. In {10, 0, 0, 90}
    // the two empty ones are folded away, yet no group is drawn, as it would have nothing to show.
    const struct {
        const char* what;
        std::vector<float> values;
        int percent;
        std::vector<int> drawn;
        std::vector<int> folded;
    } cases[] = {
        {"one small slice stays itself", {50, 30, 19, 1}, 1, {0, 1, 2, 3}, {}},
        {"exactly one percent counts", {50, 30, 18, 1, 1}, 1, {0, 1, 2, GROUP}, {3, 4}},
        {"empty ones join a group", {60, 30, 3, 0}, 5, {0, 1, GROUP}, {2, 3}},
        {"empty ones alone make no group", {10, 0, 0, 90}, 5, {0, 3}, {1, 2}},
        {"no grouping", {1, 1, 98, 0}, 0, {0, 1, 2}, {3}},
        {"everything is small", {1, 1, 1, 1}, 50, {GROUP}, {0, 1, 2, 3}},
    };
    for (const auto& c : cases) {
        const auto chart = pieOf(c.values);
        chart->nGroupPercentage = c.percent;
        // The hatches fall from 5 to 1, so point p must have 5 - p. That catches a mix-up of drawn
        // and original positions: in {10, 0, 0, 90} point 3 is drawn second and still needs hatch
        // 2.
        chart->naSubsetHatches = {5, 4, 3, 2, 1};
        ASSERT_EQ(chart->Reinitialize(), 1);
        // The grouping needs no picture, so it is called without ResetImage.
        chart->slices.Compute(*chart);
        EXPECT_EQ(drawnPoints(chart->slices), c.drawn) << c.what;
        for (const PieSlice& slice : chart->slices.drawn)
            EXPECT_EQ(slice.hatch, 5 - slice.point) << c.what;
        EXPECT_EQ(chart->slices.folded, c.folded) << c.what;
    }
}

TEST(Pie, LabelsNeverCoverEachOtherNorLeaveThePicture)
{
    const struct {
        int slices, width, height;
        bool longNames;
    } cases[] = {{3, 400, 300, true}, {12, 200, 150, false}, {12, 1600, 1000, true}, {60, 400, 300, false},
        {60, 2000, 1200, true}, {200, 1000, 640, false}};
    for (const auto& c : cases)
        for (const int shadows : {1, 2}) {
            std::vector<float> values;
            // Every fifth slice is tiny, which crowds labels together. The others are spread from
            // 1 to 23 without chance, so that a failure can be repeated; i = 1 gives 1 + 7919 % 23
            // = 8.
            for (int i = 0; i < c.slices; ++i)
                values.push_back(i % 5 ? static_cast<float>(1 + i * 7919 % 23) : 0.05f);
            const auto chart = pieOf(values);
            chart->nDataShadows = shadows;
            chart->nPointLabelHotSpots = 1;
            // Every fourth slice gets a long name, and none if the case does not ask for it.
            for (int i = 0; c.longNames && i < c.slices; i += 4)
                chart->szaPointLabels.SetAtGrow(i, "A rather long name of a slice");
            ASSERT_EQ(chart->Reinitialize(), 1);
            ASSERT_EQ(chart->ResetImage(c.width, c.height), 1);
            // Not every slice has to keep a label, but with too few of them the checks below would
            // prove nothing.
            ASSERT_GT(chart->canvas.hsShapes.GetSize(), 2);
            std::vector<RECT> labels;
            for (const HotSpot& spot : chart->canvas.hsShapes) {
                const RECT label = {spot.left, spot.top, spot.right, spot.bottom};
                EXPECT_TRUE(
                    label.left >= 0 && label.top >= 0 && label.right <= c.width && label.bottom <= c.height)
                    << c.slices << " slices, " << c.width << " wide: label of point " << spot.value1;
                // Comparing with the earlier labels only covers each pair once.
                for (const RECT& other : labels)
                    EXPECT_FALSE(IntersectRect(nullptr, label, other))
                        << c.slices << " slices, " << c.width << " wide: label of point " << spot.value1;
                labels.push_back(label);
            }
        }
}

TEST(Pie, TextsFitTheirPlaceFromSmallWindowsToPaper)
{
    const SIZE sizes[] = {{300, 200}, {400, 300}, {1600, 1000}, {4960, 7016}, {7016, 4960}};
    // The number holds two settings: half of it is the place, 0 to 3, and the remainder the style,
    // 0 or 1. So 5 means place 2 with style 1.
    for (const SIZE size : sizes)
        for (int legend = 0; legend < 8; ++legend) {
            const auto chart = pieOf({38, 27, 18, 11, 6, 3, 2});
            chart->szMainTitle =
                "A title that is longer than the picture is wide, at least where the window is small";
            chart->szaBottomLines.Add("Left|A line below the chart|Right");
            for (const char* name :
                {"Wind", "Sun", "Water", "Biomass", "Nuclear power", "Natural gas", "Coal"})
                chart->szaPointLabels.Add(name);
            chart->nPieLegendShown = 1;
            chart->nLegendLocation = legend / 2;
            chart->nLegendStyle = legend % 2;
            // All four kinds of text need their hot spots, since their rectangles are compared
            // with each other below.
            for (int* spots : {&chart->nTitleHotSpots, &chart->nBottomLineHotSpots,
                     &chart->nSubsetLabelHotSpots, &chart->nPointLabelHotSpots})
                *spots = 1;
            ASSERT_EQ(chart->Reinitialize(), 1);
            ASSERT_EQ(chart->ResetImage(size.cx, size.cy), 1);
            EXPECT_EQ(chart->canvas.hsTitles.GetSize(), 5);
            // One legend entry and one label for each of the seven slices: texts may shrink or
            // move, but none may be dropped to make the rest fit.
            EXPECT_EQ(chart->canvas.hsLegend.GetSize(), 7);
            EXPECT_EQ(chart->canvas.hsShapes.GetSize(), 7);
            std::vector<RECT> texts;
            for (const CHotSpotArray* spots :
                {&chart->canvas.hsTitles, &chart->canvas.hsLegend, &chart->canvas.hsShapes})
                for (const HotSpot& spot : *spots)
                    texts.push_back({spot.left, spot.top, spot.right, spot.bottom});
            for (std::size_t i = 0; i < texts.size(); ++i) {
                const RECT& text = texts[i];
                const std::string which = "text " + std::to_string(i) + ", " + std::to_string(size.cx) +
                                          " wide, legend " + std::to_string(legend);
                EXPECT_TRUE(
                    text.left >= 0 && text.top >= 0 && text.right <= size.cx && text.bottom <= size.cy)
                    << which;
                // The texts of all three lists are compared across the lists too, so a label may
                // not run into the title or the legend either.
                for (std::size_t k = 0; k < i; ++k)
                    EXPECT_FALSE(IntersectRect(nullptr, text, texts[k])) << which << " covers " << k;
            }
        }
}

TEST(Pie, KeepsItsSizeBesideLongNames)
{
    for (const int width : {300, 400, 1600}) {
        const auto chart = pieOf({3, 4, 5, 6});
        chart->nDataHotSpots = 1;
        for (int i = 0; i < 4; ++i)
            chart->szaPointLabels.SetAtGrow(
                i, "A name that nobody would expect to stand beside a pie " + std::to_string(i));
        ASSERT_EQ(chart->Reinitialize(), 1);
        ASSERT_EQ(chart->ResetImage(width, width * 3 / 4), 1);
        const auto [left, right] = std::minmax_element(chart->rcaSliceOutlinePoints.begin(),
            chart->rcaSliceOutlinePoints.end(), [](const RECT& a, const RECT& b) { return a.left < b.left; });
        // However long the names are, the pie keeps more than a fifth of the picture's width,
        // which is 80 pixels at 400.
        EXPECT_GT(right->left - left->left, width / 5);
    }
}

TEST(Pie, GetsRoomFromItsLettersBesideALegendInPicturesOfAnySize)
{
    // With the long names all letters are expected to shrink so that the pie gets its room; with
    // the short ones it has enough as it is.
    const struct {
        int slices;
        const char* name;
        int legend;
        bool areSmaller; ///< all letters, not only the labels
    } cases[] = {{20, "A rather long name ", LegendSide::Bottom, true},
        {20, "A_rather_long_name ", LegendSide::Bottom, true}, {12, "Month ", LegendSide::Right, false},
        {4, "Month ", LegendSide::Right, false}};
    for (const auto& c : cases)
        for (const int width : {400, 800, 8000}) {
            const auto chart = besideLegend(c.slices, c.name, c.legend);
            // The first layout, without a legend, gives the text height to compare with. Switching
            // the legend takes effect at the next ResetImage.
            chart->nPieLegendShown = 0;
            chart->ResetImage(width, width * 5 / 8);
            const int whole = chart->nTextHeight;
            chart->nPieLegendShown = 1;
            chart->ResetImage(width, width * 5 / 8);
            // 5/8 of the width is the height, so the pie must be wider than about a third of it:
            // 80 pixels in a picture of 400 by 250.
            EXPECT_GT(pieWidth(*chart), 0.32 * width * 5 / 8) << c.name << width;
            EXPECT_EQ(chart->nTextHeight < whole, c.areSmaller) << c.name << width;
            // Even where letters give way, they stay at 9 pixels or more.
            EXPECT_GE(chart->nTextHeight, 9) << c.name << width;
        }
}

TEST(Pie, GrowsWithItsWindowBesideALegend)
{
    const struct {
        int slices;
        const char* name;
        int legend;
        SIZE from;
        SIZE step;
    } cases[] = {{12, "Month ", LegendSide::Right, {600, 500}, {5, 0}},
        {12, "Month ", LegendSide::Right, {500, 600}, {0, 5}},
        {16, "Tree ", LegendSide::Left, {700, 500}, {5, 5}},
        {20, "A rather long name ", LegendSide::Bottom, {600, 500}, {5, 0}}};
    for (const auto& c : cases) {
        const auto chart = besideLegend(c.slices, c.name, c.legend);
        int before = 0, jumps = 0;
        // The window grows in steps of 5 over 200 pixels, which makes 40 layouts. A direction with
        // step 0 never ends the loop; the other one does.
        for (SIZE size = c.from; size.cx < c.from.cx + 200 && size.cy < c.from.cy + 200;
             size = {size.cx + c.step.cx, size.cy + c.step.cy}) {
            chart->ResetImage(size.cx, size.cy);
            const int now = pieWidth(*chart);
            // A jump is a change by more than a third of the smaller width: from 150 to 201
            // counts, to 200 does not. The first size has nothing before it and is skipped.
            jumps += before > 0 && std::abs(now - before) * 3 > std::min(now, before);
            before = now;
        }
        EXPECT_LE(jumps, 1) << c.slices << " slices: only where the legend gets another column";
    }
}

TEST(Pie, KeepsItsLettersWhileValuesChange)
{
    for (const int slices : {3, 16, 24})
        for (const SIZE size : {SIZE{400, 300}, SIZE{800, 500}, SIZE{500, 800}}) {
            const auto chart = besideLegend(slices, "Tree ", LegendSide::Left);
            chart->nPointLabelHotSpots = 1;
            std::set<std::pair<int, int>> letters;
            for (int update = 0; update < 12; ++update) {
                // The values change with each update but stay within 10 to 32, so no slice
                // vanishes or becomes tiny.
                for (int i = 0; i < slices; ++i)
                    chart->faXData.SetAtGrow(i, static_cast<float>(10 + (i + 1) * (update + 3) * 7919 % 23));
                chart->Reinitialize();
                chart->ResetImage(size.cx, size.cy);
                const HotSpot label = chart->canvas.hsShapes.GetAt(0);
                // The set keeps only different pairs of text height and label height. One pair
                // left at the end means that no update changed the letters.
                letters.insert({chart->nTextHeight, label.bottom - label.top});
            }
            EXPECT_EQ(letters.size(), 1) << slices << " slices, " << size.cx << " wide";
        }
}

TEST(Pie, IsAsLargeAsOthersWithTheSameRoomForLabels)
{
    const auto widthOf = [](const std::string& name, int room) {
        const auto chart = pieOf({3, 4, 5, 6});
        chart->nDataHotSpots = 1;
        chart->nSliceLabelContent = 2; // names only
        // 0 lets the names decide how much room the pie leaves for them. Any other number sets
        // that room aside whatever the names are, which makes pies comparable.
        chart->nSliceLabelRoom = room;
        for (int i = 0; i < 4; ++i)
            chart->szaPointLabels.Add(name);
        chart->Reinitialize();
        chart->ResetImage(800, 700);
        // 500 is cut down to 12, and that is why both give the same width further down.
        EXPECT_EQ(chart->nSliceLabelRoom, std::clamp(room, 0, 12)) << "held within what there is";
        const auto [left, right] = std::minmax_element(chart->rcaSliceOutlinePoints.begin(),
            chart->rcaSliceOutlinePoints.end(), [](const RECT& a, const RECT& b) { return a.left < b.left; });
        return right->left - left->left;
    };
    const std::string longName = "A name that would need more room than that";
    EXPECT_GT(widthOf("A", 0), widthOf(longName, 0));
    EXPECT_EQ(widthOf("A", 12), widthOf(longName, 12));
    EXPECT_EQ(widthOf("A", 12), widthOf("A", 500));
    // A fixed room of 12 is more than a single letter needs, so the pie is smaller than with 0.
    EXPECT_LT(widthOf("A", 12), widthOf("A", 0));
}

TEST(Pie, GivesWayToWholeNames)
{
    const auto widthOf = [](int characters, float scale, int fontSize) {
        const auto chart = pieOf({3, 4, 5, 6});
        chart->nFontSize = fontSize;
        chart->nPointLabelHotSpots = 1;
        chart->nSliceLabelContent = 2;
        chart->fLabelTextScale = scale;
        // Repeating one letter makes the width of a name grow evenly with its length.
        for (int i = 0; i < 4; ++i)
            chart->szaPointLabels.Add(std::string(static_cast<std::size_t>(characters), 'n'));
        chart->Reinitialize();
        chart->ResetImage(800, 500);
        const HotSpot label = chart->canvas.hsShapes.GetAt(0);
        // Width over height does not depend on the size of the letters, so labels in different
        // fonts and scales can be compared. A name broken into two lines would have half the width
        // and twice the height, and thus a quarter of this ratio.
        return static_cast<double>(label.right - label.left) / (label.bottom - label.top);
    };
    // A short name that surely fits gives the ratio for one letter. Longer names must come within
    // 10 percent of their multiple of it, which they do only if they stand whole on one line.
    const double letter = widthOf(10, 1, 1) / 10;
    for (const int fontSize : {0, 1})
        for (const int characters : {30, 33, 40, 45})
            for (const float scale : {1.0f, 2.5f})
                EXPECT_NEAR(
                    widthOf(characters, scale, fontSize), letter * characters, letter * characters * 0.1)
                    << characters << " characters, scale " << scale << ", font " << fontSize;
}

TEST(Pie, TellsHostsWithoutAWindowTheOutlinesOfFlatSlices)
{
    const auto chart = pieOf({3, 4, 5});
    chart->nDataHotSpots = 1;
    chart->Reinitialize();
    chart->ResetImage(800, 500);
    POINT center = {};
    int point = -1;
    for (const RECT& corner : chart->rcaSliceOutlinePoints) { // x, y, subset, point
        // Corners of one slice follow each other, so only the first of each is looked at. For a
        // flat slice that is the middle of the pie, and slice 0 sets the position that the others
        // must share.
        if (corner.bottom == point)
            continue;
        point = corner.bottom;
        if (point == 0)
            center = {corner.left, corner.top};
        EXPECT_EQ(corner.left, center.x) << "slice " << point << " begins in the middle";
        EXPECT_EQ(corner.top, center.y);
    }
    // The last slice was reached; without any outline point would still be -1.
    EXPECT_EQ(point, 2);
    chart->nDataShadows = 2;
    chart->Reinitialize();
    chart->ResetImage(800, 500);
    EXPECT_TRUE(chart->rcaSliceOutlinePoints.empty()) << "a 3-D one has several";
}

TEST(Pie, NamesInItsLegendStandApart)
{
    // The first name leaves no room for two in a row, the second not even for one at full size.
    const std::string names[] = {"A name that takes clearly more than half of the width there",
        "One that is so long that even a row of its own is not enough for it, unless its letters get "
        "smaller, "
        "which they do"};
    for (const std::string& name : names)
        for (const int place : {0, 1}) {
            const auto chart = pieOf({3, 4, 5});
            chart->nPieLegendShown = chart->nSubsetLabelHotSpots = 1;
            chart->nLegendLocation = place;
            for (int i = 0; i < 3; ++i)
                chart->szaPointLabels.Add(name);
            chart->Reinitialize();
            chart->ResetImage(400, 300);
            ASSERT_EQ(chart->canvas.hsLegend.GetSize(), 3);
            for (int i = 0; i < 3; ++i) {
                const HotSpot entry = chart->canvas.hsLegend.GetAt(i);
                EXPECT_TRUE(entry.left >= 0 && entry.right <= 400) << name << ", legend " << place;
                // Each entry begins at or below the end of all earlier ones, so they stand in rows
                // of their own and in their order.
                for (int k = 0; k < i; ++k)
                    EXPECT_TRUE(chart->canvas.hsLegend.GetAt(k).bottom <= entry.top)
                        << name << ", legend " << place;
            }
        }
}

TEST(Pie, ExportsAllDigitsOfSmallValues)
{
    const auto chart = pieOf({0.00000125f, 0.00000375f});
    const auto exported = [&](int dataType) {
        return chart->TextExportValues({.dataType = dataType, .maxPrecision = true}, 0, 0);
    };
    // Written with a fixed number of decimals, a value this small would lose digits or become 0.
    // The two values add up to 0.000005, so the first is 25 percent.
    EXPECT_EQ(exported(0), std::vector<std::string>{"1.25e-06"});
    EXPECT_EQ(exported(1), std::vector<std::string>{"25%"});
}

TEST(Pie, ItsLegendFillsOneLineAfterTheOther)
{
    // All lines but the last are equally full, which can leave some unused: 9 entries on 6 lines
    // need 2 on each, and that fills only 5.
    const struct {
        int entries, lines;
        std::vector<int> counts;
    } cases[] = {{7, 3, {3, 3, 1}}, {12, 3, {4, 4, 4}}, {9, 6, {2, 2, 2, 2, 1}}, {3, 1, {3}}};
    for (const auto& c : cases) {
        std::vector<int> counts(10);
        // The call fills counts and returns the number of lines used; then the rest of the ten is
        // cut off for the comparison.
        counts.resize(static_cast<std::size_t>(fillLegendLines(c.entries, c.lines, counts)));
        EXPECT_EQ(counts, c.counts) << c.entries << " in " << c.lines;
    }
}

TEST(Pie, EndsTheSearchForAFontThatFits)
{
    // Every step of a search is a whole layout.
    const struct {
        // The 20 top lines leave no room at any size, so the search from 1 runs on to 3 and has to
        // stop there. A wanted size of 4 or below 0 is kept without a search; one that went up
        // step by step from -2'000'000'000 would practically never end.
        int wanted, found;
    } cases[] = {{1, 3}, {3, 3}, {4, 4}, {-1, -1}, {-2'000'000'000, -2'000'000'000}};
    for (const auto& c : cases) {
        const auto chart = pieOf({3, 4, 5});
        chart->nFontSize = c.wanted;
        for (int i = 0; i < 20; ++i)
            chart->szaTopLines.Add("A line that leaves no room");
        chart->Reinitialize();
        // The picture is still drawn when no font fits.
        EXPECT_EQ(chart->ResetImage(200, 75), 1);
        EXPECT_EQ(chart->nActiveFontSize, c.found);
    }
}

TEST(Pie, IsDrawnWithTextsOfAnySize)
{
    // Negative, zero, tiny and huge scales, in the smallest and a very large picture: only the
    // success of the drawing is checked, not how it looks.
    for (const float scale : {-1.0f, 0.0f, 0.001f, 100.0f})
        for (const int size : {75, 16000}) {
            const auto chart = pieOf({3, 4, 5, 6, 1, 1, 1, 1});
            chart->faYData = {0, 1, 0, 1, 0, 1, 0, 1};
            chart->nDataShadows = 2;
            chart->fLabelTextScale = scale;
            chart->Reinitialize();
            EXPECT_EQ(chart->ResetImage(size, size), 1) << scale;
        }
}

TEST(Pie, LeadersCanBeSeenOnEveryBackground)
{
    constexpr COLORREF BLACK = 0, RED = RGB(255, 0, 0), WHITE = RGB(255, 255, 255);
    // With 1 for the ticks, the leaders take the text color if it shows on the background: red
    // stays on black but gives way to black on white. A tick color that was set is used as it is.
    const struct {
        COLORREF ticks, text, background, expected;
    } cases[] = {
        {1, RED, WHITE, BLACK},
        {1, RED, BLACK, RED},
        {RED, BLACK, WHITE, RED},
    };
    for (const auto& c : cases) {
        const auto chart = pieOf({1, 2});
        chart->nTickColor = static_cast<int>(c.ticks);
        chart->dwCurGraphForeColor = c.text;
        chart->dwCurGraphBackColor = c.background;
        EXPECT_EQ(leaderColor(*chart), c.expected);
    }
}

TEST(Pie, RefusesWhatCannotBeASlice)
{
    // One value of this kind among good ones is enough to refuse the whole chart. NaN needs a
    // check of its own, as it compares false with everything and would slip through a test for
    // being below 0.
    for (const float bad :
        {-0.5f, std::numeric_limits<float>::infinity(), std::numeric_limits<float>::quiet_NaN()}) {
        const auto chart = pieOf({10, 20, bad});
        EXPECT_EQ(chart->Reinitialize(), 0);
        // Drawing after the refusal fails as well and does not fall back on the good slices.
        EXPECT_EQ(chart->ResetImage(400, 300), 0);
    }
}
