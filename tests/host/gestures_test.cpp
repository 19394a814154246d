/*
 * Plays mouse drags, clicks, keys and menu commands into charts and reads the outcome back as
 * properties. fill() gives the gesture tests a hundred points on fixed axes, so that placeOf() can
 * turn a point and a value into the pixel to press on, while valueAt() leads back from pixels to
 * values. Settings come first, then show(), then the gesture, because places are taken from the
 * layout on show. The label and cursor tests play the host instead: a function in `on` gets the
 * chart's notifications and reads or writes properties while the chart is still at work.
 */
#include "ShownChart.h"
#include "WrittenTexts.h"

#include <cstring>
#include <gtest/gtest.h>
#include <set>
#include <string>

namespace {

constexpr int POINTS = 100;
// With 20 points to a page, this one shows 41 to 60. A number counted on the page is therefore 40
// less than one counted in the data, and mixing them up shows in the results.
constexpr int FIRST_SHOWN = 41;
constexpr int CALLOUT = 37;
constexpr int UNDO_ZOOM = 53053;

/// Values from 1 to 7 on axes from 0 to 10.
float valueOf(int point)
{
    // The argument counts from 0, whereas the x axis counts from 1: valueOf(51) is 1 + 51 % 7 = 3,
    // and that point stands at 52. Results of 1 to 7 stay clear of the axis ends.
    return static_cast<float>(1 + point % 7);
}

// Writes the data subset after subset, with the same hundred values in each, and gives each
// subset's axis manual limits. With the limits fixed, a value such as 9.5 has a place on the axis
// although the data end at 7.
void fill(const ShownChart& chart, int subsets)
{
    std::vector<float> values;
    for (int cell = 0; cell < subsets * POINTS; ++cell)
        values.push_back(valueOf(cell % POINTS));
    chart.set({{DVP_nSUBSETS, subsets}, {DVP_nPOINTS, POINTS}});
    DVvset(chart, DVP_faYDATA, values.data(), subsets * POINTS);
    const double ends[] = {0, 10};
    for (int axis = 0; axis < subsets; ++axis) {
        // The two limits set below go to whichever axis is the working one, so it has to be chosen
        // first in each round.
        chart.set({{DVP_nWORKINGAXIS, axis}, {DVP_nYMANUALLIMITS, 3}});
        DVvset(chart, DVP_dYMANUALMIN, &ends[0], 1);
        DVvset(chart, DVP_dYMANUALMAX, &ends[1], 1);
    }
    // Back to the first axis, or axis settings that a test makes later would land on the last one.
    DVnset(chart, DVP_nWORKINGAXIS, 0);
}

// Only for properties that hold a double: the call writes through an untyped pointer, so nothing
// checks that the size fits.
double number(DVH chart, uint32_t id)
{
    double value = 0;
    DVvget(chart, id, &value);
    return value;
}

std::string annotationText(DVH chart)
{
    char text[100] = "";
    DVvgetcell(chart, DVP_szaGRAPHANNOTATIONTEXTS, 0, text);
    return text;
}

// Looks through the hot spots in the plotting area and returns the middle of the first that
// belongs to an annotation. Without one it returns {-1, -1}, which is no place in the picture.
DVPOINT middleOfText(DVH chart)
{
    constexpr int inPlot = 2, ofAnnotation = 6;
    DVHOTSPOT spot = {};
    // An index of -1 with no record to fill asks for the number of hot spots; indexes from 0 fetch
    // them one by one.
    for (int i = 0; i < DVgethotspotdata(chart, inPlot, -1, nullptr); ++i)
        if (DVgethotspotdata(chart, inPlot, i, &spot) && spot.kind == ofAnnotation)
            return {(spot.left + spot.right) / 2, (spot.top + spot.bottom) / 2};
    return {-1, -1};
}

} // namespace

/// A page of points in the middle of the data: 41 to 60.
TEST(Gestures, MeanThePlaceUnderThePointer)
{
    const struct {
        const char* what;
        int method, subsets;
        std::vector<int> bands;
        // Directions 3 lets a zoom narrow both points and values. Directions 2 narrows the values
        // only, so the page must stay at its 20 points from 41 on.
        int valueScrollBar, directions;
        int first, shown; ///< points after the zoom
    } cases[] = {
        {"upright", DVGPM_LINE, 1, {}, 0, 3, 45, 8},
        {"horizontal bars", DVGPM_HORZBAR, 1, {}, 0, 3, 45, 8},
        {"a scroll bar for values", DVGPM_LINE, 1, {}, 1, 3, 45, 8},
        {"only values", DVGPM_LINE, 1, {}, 1, 2, FIRST_SHOWN, 20},
        {"two axes in one band", DVGPM_LINE, 2, {2}, 0, 3, 45, 8},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const ShownChart chart(DVOT_GRAPH);
        fill(chart, c.subsets);
        chart.set({{DVP_nPLOTTINGMETHOD, c.method}, {DVP_nPOINTSTOGRAPH, 20},
            {DVP_nFIRSTPOINTSHOWN, FIRST_SHOWN}, {DVP_nZOOMDIRECTIONS, c.directions},
            {DVP_nYZOOMSCROLLBARSHOWN, c.valueScrollBar}, {DVP_nDATAHOTSPOTS, 1}, {DVP_nCURSORMODE, 2},
            {DVP_nMOUSEMOVESCURSOR, 1}, {DVP_nSHOWANNOTATIONS, 1}, {DVP_nGRAPHANNOTATIONHOTSPOTS, 1},
            {DVP_nGRAPHANNOTATIONSDRAGGABLE, 1}});
        if (!c.bands.empty()) {
            // Each axis gets one subset, and the bands then say how many axes share a strip of the
            // plot. With {2} both axes lie over each other, so a single drag has to zoom both.
            const std::vector<int> one(static_cast<std::size_t>(c.subsets), 1);
            DVvset(chart, DVP_naSUBSETSPERAXIS, one.data(), c.subsets);
            DVvset(chart, DVP_naAXESPERBAND, c.bands.data(), static_cast<int>(c.bands.size()));
        }
        const double at[] = {45, 9};
        DVvset(chart, DVP_naGRAPHANNOTATIONTYPES, &CALLOUT, 1);
        DVvset(chart, DVP_daGRAPHANNOTATIONX, &at[0], 1);
        DVvset(chart, DVP_daGRAPHANNOTATIONY, &at[1], 1);
        DVvsetcell(chart, DVP_szaGRAPHANNOTATIONTEXTS, 0, "Peak");
        chart.show();

        EXPECT_NEAR(chart.valueAt(chart.placeOf(52, 3)).x, 52, 0.1);
        // The smallest coordinates there are: the conversion must still end to the left of the
        // axis, where a subtraction that wrapped round would give a large positive number.
        EXPECT_LT(chart.valueAt({INT32_MIN, INT32_MIN}).x, 0);
        const double value = static_cast<double>(valueOf(51));
        // On a line the point itself is the target. A bar is hit halfway along, at 1.5 of its 3,
        // because its end is an edge where a rounded pixel may miss it.
        chart.click(chart.placeOf(52, c.method == DVGPM_LINE ? value : value / 2));
        EXPECT_EQ(DVnget(chart, DVP_nCURSORPOINT), 51);

        chart.drag(middleOfText(chart), chart.placeOf(50, 8));
        const std::string dragged = annotationText(chart);
        // A moved annotation carries its new place in its text, as "|H", x, "|", y and "|Peak".
        // This has to be certain before the numbers are cut out below, since std::stod throws
        // where it finds none.
        ASSERT_TRUE(dragged.starts_with("|H") && dragged.ends_with("|Peak")) << dragged;
        EXPECT_NEAR(std::stod(dragged.substr(2)), 50, 0.1);
        EXPECT_NEAR(std::stod(dragged.substr(dragged.find('|', 2) + 1)), 8, 0.1);

        // From 44.5 to 52.5 the drag encloses the points 45 to 52, which makes eight of them, with
        // 45 as the first shown.
        chart.drag(chart.placeOf(44.5, 0.5), chart.placeOf(52.5, 9.5));
        EXPECT_EQ(DVnget(chart, DVP_nZOOMED), 1);
        EXPECT_EQ(DVnget(chart, DVP_nFIRSTPOINTSHOWN), c.first);
        EXPECT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPH), c.shown);
        const bool isWhole = c.directions == 2;
        // 44.5 less the 40 points before the page is 4.5, and 52.5 becomes 12.5. If only values
        // are zoomed, the limits are those of the whole page, half a point beyond 1 and 20.
        EXPECT_NEAR(number(chart, DVP_dXZOOMMIN), isWhole ? 0.5 : 4.5, 0.1) << "counted on the page";
        EXPECT_NEAR(number(chart, DVP_dXZOOMMAX), isWhole ? 20.5 : 12.5, 0.1);
        for (int axis = 0; axis < c.subsets; ++axis) {
            DVnset(chart, DVP_nWORKINGAXIS, axis);
            EXPECT_NEAR(number(chart, DVP_dYZOOMMIN), 0.5, 0.1) << axis;
            EXPECT_NEAR(number(chart, DVP_dYZOOMMAX), 9.5, 0.1) << axis;
        }

        dvhost_send(chart, WM_COMMAND, UNDO_ZOOM, 0);
        EXPECT_EQ(DVnget(chart, DVP_nZOOMED), 0);
        EXPECT_EQ(DVnget(chart, DVP_nFIRSTPOINTSHOWN), FIRST_SHOWN);
        EXPECT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPH), 20);
    }
}

// The zoom is made under the host's settings, but the command for bars then puts the user's own
// set in force. That set takes over the eight points, and undoing must give it the 20 from before
// the zoom.
TEST(Gestures, LeaveAZoomForThePageBeforeIt)
{
    const ShownChart chart(DVOT_GRAPH);
    fill(chart, 1);
    chart.set({{DVP_nCUSTOMIZEPRIMARY, 0}, {DVP_nPOINTSTOGRAPH, 20}, {DVP_nZOOMDIRECTIONS, 3}});
    chart.show();
    chart.drag(chart.placeOf(4.5, 1), chart.placeOf(12.5, 9));
    constexpr int bars = 53011;
    dvhost_send(chart, WM_COMMAND, bars, 0);
    EXPECT_EQ(DVnget(chart, DVP_nUSERPOINTSTOGRAPH), 8) << "the user's settings are in force now";
    dvhost_send(chart, WM_COMMAND, UNDO_ZOOM, 0);
    EXPECT_EQ(DVnget(chart, DVP_nUSERPOINTSTOGRAPH), 20);
}

// Here the user's set is in force from the start, so the zoom and its undoing may touch only that
// set: 20 becomes 8 and then 20 again. The host's 30 points and the user's bars stay as they were.
TEST(Gestures, LeaveAZoomWithTheUsersSettingsThatTheHostHasPutInForce)
{
    const ShownChart chart(DVOT_GRAPH);
    fill(chart, 1);
    chart.set({{DVP_nUSERSETACTIVE, 1}, {DVP_nUSERPLOTTINGMETHOD, DVGPM_BAR}, {DVP_nUSERPOINTSTOGRAPH, 20},
        {DVP_nPOINTSTOGRAPH, 30}, {DVP_nZOOMDIRECTIONS, 3}});
    chart.show();
    chart.drag(chart.placeOf(4.5, 1), chart.placeOf(12.5, 9));
    EXPECT_EQ(DVnget(chart, DVP_nUSERPOINTSTOGRAPH), 8);
    dvhost_send(chart, WM_COMMAND, UNDO_ZOOM, 0);
    EXPECT_EQ(DVnget(chart, DVP_nUSERPOINTSTOGRAPH), 20);
    EXPECT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPH), 30);
    EXPECT_EQ(DVnget(chart, DVP_nUSERPLOTTINGMETHOD), DVGPM_BAR);
}

// A page that the host sets during a zoom outranks the remembered one: undoing leaves its 30
// points alone and does not bring back the 20.
TEST(Gestures, LeaveAZoomForThePageThatTheHostHasSetMeanwhile)
{
    const ShownChart chart(DVOT_GRAPH);
    fill(chart, 1);
    chart.set({{DVP_nPOINTSTOGRAPH, 20}, {DVP_nZOOMDIRECTIONS, 3}});
    chart.show();
    chart.drag(chart.placeOf(4.5, 1), chart.placeOf(12.5, 9));
    ASSERT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPH), 8);
    chart.set({{DVP_nPOINTSTOGRAPH, 30}});
    dvhost_send(chart, WM_COMMAND, UNDO_ZOOM, 0);
    EXPECT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPH), 30);
}

TEST(Gestures, MoveTheBorderBetweenBandsToThePointer)
{
    const ShownChart chart(DVOT_GRAPH);
    fill(chart, 2);
    const int one[] = {1, 1};
    DVvset(chart, DVP_naSUBSETSPERAXIS, one, 2);
    // Axes that are hot spots themselves must not be taken for the border.
    chart.set({{DVP_nPOINTSTOGRAPH, 20}, {DVP_nFIRSTPOINTSHOWN, FIRST_SHOWN},
        {DVP_nBANDSEPARATORSDRAGGABLE, 1}, {DVP_nAXISHOTSPOTS, 1}});
    chart.show();
    const DVPOINT target = chart.placeOf(50, 3, 0);
    // Value 0 of the second axis is the lower end of the lower band, where the x axis runs.
    // Nothing lies beneath it to share height with, so the bands must keep one half each.
    chart.drag(chart.placeOf(50, 0, 1), target);
    float heights[2] = {};
    DVvget(chart, DVP_faAXISHEIGHTS, heights);
    EXPECT_FLOAT_EQ(heights[0], 0.5F) << "the x axis is no border";

    // Value 0 of the first axis is where the two bands meet. Moved up to value 3 of 10, the upper
    // band loses three tenths of its 0.5 and keeps 0.35.
    chart.drag(chart.placeOf(50, 0, 0), target);
    EXPECT_EQ(chart.valueAt({target.x, target.y - 6}).axis, 0);
    EXPECT_EQ(chart.valueAt({target.x, target.y + 6}).axis, 1);
    DVvget(chart, DVP_faAXISHEIGHTS, heights);
    EXPECT_NEAR(heights[0], 0.35, 0.03);
}

TEST(HotSpots, OfHighLowItemsNameEachValue)
{
    const ShownChart chart(DVOT_GRAPH);
    const float values[] = {9, 1, 3, 6}; // high, low, open and close
    constexpr int candles = 5, dataPoint = 5;
    chart.set({{DVP_nSUBSETS, 4}, {DVP_nPOINTS, 1}, {DVP_nPLOTTINGMETHOD, DVGPM_HIGHLOW},
        {DVP_nHIGHLOWVARIANT, candles}, {DVP_nDATAHOTSPOTS, 1}});
    DVvset(chart, DVP_faYDATA, values, 4);
    chart.show();
    // All four values belong to the same item at x = 1, so only the height of the pointer can tell
    // them apart. The hot spot must name the subset whose value lies there.
    for (int subset = 0; subset < 4; ++subset) {
        const DVPOINT at = chart.placeOf(1, static_cast<double>(values[subset]));
        DVHOTSPOT spot = {};
        DVgethotspot(chart, at.x, at.y);
        DVvget(chart, DVP_stCURRENTHOTSPOT, &spot);
        EXPECT_EQ(spot.kind, dataPoint);
        EXPECT_EQ(spot.value1, subset);
    }
}

TEST(DataCursor, StaysWithThatOfAnotherChart)
{
    const struct {
        // Depending on the mode, each of the two numbers is an index or a window pixel. With the
        // mouse at 250, 150, mode 1 gives point 0 and subset 0, mode 5 gives both pixels, and
        // modes 4 and 7 mix the two.
        int mode;
        std::pair<int, int> afterMouse, afterKey; ///< point and subset, or window pixels
    } cases[] = {
        {1, {0, 0}, {1, 0}}, {4, {0, 150}, {1, 150}}, {5, {250, 150}, {250, 150}}, {7, {0, 150}, {0, 150}}};
    for (const auto& c : cases) {
        ShownChart charts[2] = {ShownChart(DVOT_GRAPH), ShownChart(DVOT_GRAPH)};
        const auto place = [](DVH chart) {
            return std::pair(DVnget(chart, DVP_nCURSORPOINT), DVnget(chart, DVP_nCURSORSUBSET));
        };
        for (ShownChart& chart : charts) {
            chart.set({{DVP_nCURSORMODE, c.mode}, {DVP_nMOUSEMOVESCURSOR, 1}});
            chart.show();
            // The comparison yields 1 for the first chart and 0 for the second, so each handler
            // holds the handle of the other chart. It passes on both numbers as they are, whatever
            // they mean in this mode.
            chart.on = [&, other = DVH(charts[&chart == &charts[0]])](int code) {
                if (code != DVN_CURSORCELL && code != DVN_CURSORMOVE)
                    return;
                const auto [point, subset] = place(chart);
                DVnset(other, DVP_nCURSORSUBSET, subset);
                DVnset(other, DVP_nCURSORPOINT, point);
            };
        }
        // The position is packed as Windows does it, with y in the upper 16 bits and x in the
        // lower ones.
        dvhost_send(charts[0], WM_MOUSEMOVE, 0, 150 << 16 | 250);
        EXPECT_EQ(place(charts[0]), c.afterMouse) << c.mode;
        EXPECT_EQ(place(charts[1]), c.afterMouse) << c.mode;
        // The key goes to the chart that the mouse never touched. It must go on from the place it
        // was given, and its own step must travel back to the first chart.
        dvhost_send(charts[1], WM_KEYDOWN, VK_RIGHT, 1);
        EXPECT_EQ(place(charts[0]), c.afterKey) << c.mode;
        EXPECT_EQ(place(charts[1]), c.afterKey) << c.mode;
    }
}

/// On a server, say, where pictures follow the cursor.
TEST(DataCursor, ScrollsItsPointIntoViewWithoutAWindow)
{
    // The cursor counts points from 0 and the page from 1. Point 59 is number 60, the last on the
    // page, so nothing scrolls; point 60 moves the page by one, to 42. Point 10, before the page,
    // becomes its first, number 11.
    const struct {
        int point, first;
    } cases[] = {{59, 41}, {60, 42}, {99, 81}, {10, 11}};
    for (const auto& c : cases) {
        const HostChart chart;
        DVnset(chart, DVP_nPOINTS, POINTS);
        const std::vector<float> values(POINTS, 3);
        DVvset(chart, DVP_faYDATA, values.data(), POINTS);
        DVnset(chart, DVP_nSUBSETS, 1);
        DVnset(chart, DVP_nPOINTSTOGRAPH, 20);
        DVnset(chart, DVP_nFIRSTPOINTSHOWN, FIRST_SHOWN);
        DVnset(chart, DVP_nCURSORMODE, 1);
        DVreinitialize(chart);
        DVresetimage(chart, 400, 300);
        DVnset(chart, DVP_nCURSORPOINT, c.point);
        EXPECT_EQ(DVnget(chart, DVP_nFIRSTPOINTSHOWN), c.first) << c.point;
    }
}

/// Hosts number the labels as they come.
TEST(AxisLabels, AreOfferedInTheirOrder)
{
    enum Polar { Degrees, Smith, MirroredSmith = 3 };
    const struct {
        const char* what;
        int kind;
        std::vector<std::pair<uint32_t, int>> settings;
        std::vector<float> x;
        std::vector<double> offered; ///< as the texts say
    } cases[] = {
        {"logarithmic", DVOT_SGRAPH, {{DVP_nXSCALETYPE, 2}, {DVP_nLOGLABELSASPOWERS, 0}}, {2, 50},
            {2, 4, 6, 8, 10, 20, 40}},
        {"angles", DVOT_PGRAPH, {}, {10, 20}, {0, 45, 90, 135, 180, 225, 270, 315}},
        {"clockwise", DVOT_PGRAPH, {{DVP_nXAXISNEGATED, 1}}, {10, 20}, {0, 315, 270, 225, 180, 135, 90, 45}},
        {"impedances", DVOT_PGRAPH, {{DVP_nPOLARMODE, Smith}}, {1, 2}, {1, 2, 1, 2, -1, -2}},
        {"admittances", DVOT_PGRAPH, {{DVP_nPOLARMODE, MirroredSmith}}, {1, 2}, {1, 2, -1, -2, 1, 2}},
    };
    for (const auto& c : cases) {
        ShownChart chart(c.kind);
        chart.set({{DVP_nSUBSETS, 1}, {DVP_nPOINTS, 2}});
        DVvset(chart, DVP_faXDATA, c.x.data(), 2);
        DVvset(chart, DVP_faYDATA, c.x.data(), 2);
        // Has to come before the polar mode is read back below, which decides whether y labels are
        // offered as well.
        chart.set(c.settings);
        const float grid[] = {1, 2, 0};
        if (c.kind == DVOT_PGRAPH)
            DVvset(chart, DVP_faZDATA, grid, 3);
        const bool ofCircles = c.kind == DVOT_PGRAPH && DVnget(chart, DVP_nPOLARMODE) != Degrees;
        chart.set({{DVP_nXLABELSOFFERED, 1}, {DVP_nYLABELSOFFERED, ofCircles}});
        // A vector keeps both order and repetitions, which matter here: for impedances 1 and 2
        // come once from the x labels and again from the y labels, followed by their negatives.
        std::vector<double> offered;
        chart.on = [&](int notification) {
            if (notification != DVN_CUSTOMLABEL)
                return;
            DVLABEL label = {};
            DVvget(chart, DVP_stLABELEXCHANGE, &label);
            offered.push_back(std::stod(label.text));
        };
        chart.show();
        EXPECT_EQ(offered, c.offered) << c.what;
    }
}

TEST(AxisLabels, OfHeightsInSpaceHaveRoomForTheTextsOfTheHost)
{
    ShownChart chart(DVOT_SGRAPH3D);
    chart.set({{DVP_nYLABELSOFFERED, 1}});
    // A set counts a label once, however often drawing offers it. Each entry joins the value and
    // the text, so 0 appears as "0.000000" followed by "0".
    std::set<std::string> offered;
    chart.on = [&](int notification) {
        if (notification != DVN_CUSTOMLABEL)
            return;
        DVLABEL label = {};
        DVvget(chart, DVP_stLABELEXCHANGE, &label);
        offered.insert(std::to_string(label.value) + label.text);
        std::strcpy(label.text, "20 tons a day");
        DVvset(chart, DVP_stLABELEXCHANGE, &label, 1);
    };
    const std::string texts = joined(writtenTexts(chart, {12000, 9000}));
    EXPECT_EQ(offered, (std::set<std::string>{"-1000.000000-1000", "-500.000000-500", "0.0000000",
                           "500.000000500", "1000.0000001000"}));
    // Moving on by one after each find keeps the search from meeting the same text forever. Five
    // labels were offered, so five replaced texts must have been written.
    std::size_t written = 0;
    for (std::size_t at = 0; (at = texts.find("20 tons a day", at)) != std::string::npos; ++at)
        ++written;
    EXPECT_EQ(written, offered.size());
    // The set dies before the chart does, so the handler that refers to it is taken away first.
    chart.on = {};
}

TEST(AxisLabels, StayInThePictureHoweverLongTheHostMakesThem)
{
    ShownChart chart(DVOT_SGRAPH);
    chart.set({{DVP_nXLABELSOFFERED, 1}});
    chart.on = [&](int notification) {
        DVLABEL label = {2, 0, 0, "The beginning of a long experiment"};
        if (notification == DVN_CUSTOMLABEL)
            DVvset(chart, DVP_stLABELEXCHANGE, &label, 1);
    };
    const WrittenPicture picture(chart, {12000, 9000});
    // Without this, a chart that dropped the long label altogether would pass the checks of the
    // edges below.
    EXPECT_NE(joined(picture.texts).find("long experiment"), std::string::npos);
    for (const WrittenText& text : picture.texts) {
        EXPECT_GE(text.box.left, 0) << text.text;
        EXPECT_LE(text.box.right, picture.size.width) << text.text;
    }
    chart.on = {};
}

TEST(AxisLabels, HaveRoomForTheTextsOfTheHost)
{
    const struct {
        int kind;
        uint32_t orientation;
    } cases[] = {{DVOT_GRAPH, DVP_nPOINTLABELORIENTATION}, {DVOT_SGRAPH, DVP_nSGRAPHPOINTLABELORIENTATION}};
    constexpr int vertical = 1;
    for (const auto& c : cases) {
        ShownChart chart(c.kind);
        const float days[] = {38000, 38001, 38002, 38003};
        chart.set({{DVP_nSUBSETS, 1}, {DVP_nPOINTS, 4}, {DVP_nXDATEMODE, 1}, {DVP_nXDATEINTERVAL, -1},
            {c.orientation, vertical}, {DVP_nXLABELSOFFERED, 1}});
        DVvset(chart, DVP_faXDATA, days, 4);
        DVvset(chart, DVP_faYDATA, days, 4);
        // Shows the chart afresh on each call, so the layout takes in the handler set meanwhile.
        // The lowest value, 38000, marks the lower end of the plot; x is a point number in one
        // kind of chart and a date in the other.
        const auto lowerEdge = [&] {
            chart.show();
            return chart.placeOf(c.kind == DVOT_GRAPH ? 1 : 38000, 38000).y;
        };
        const int before = lowerEdge();
        chart.on = [&](int notification) {
            DVLABEL label = {2, 0, 0, "A day with quite a long name"};
            if (notification == DVN_CUSTOMLABEL)
                DVvset(chart, DVP_stLABELEXCHANGE, &label, 1);
        };
        // Pixels count downwards, so a smaller y means that the plot ends higher up. Vertical
        // labels this long must win at least 50 pixels.
        EXPECT_LT(lowerEdge(), before - 50) << c.kind;
        chart.on = {};
    }
}
