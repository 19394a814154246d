/*
 * Checks that pictures, pixel positions, statistics and generated dates follow from what a chart
 * is set to now, and not from an earlier picture, append, export or load. The window tests compare
 * a picture made in a roundabout way with the one after a full show(). The others set properties,
 * call DVreinitialize, which is when the chart works out its dates and statistics, and then read
 * the results back. Settings therefore come before that call and readings after it.
 */
#include "SeenPicture.h"
#include "ShownChart.h"

#include <gtest/gtest.h>
#include <string>
#include <vector>

// A picture shows the chart as it is now, whatever was drawn, set or exported before.

namespace {

constexpr int kPoints = 8;

// Values are largest divided by 1 to 5 over and over: 40, 20, 13.3, 10, 8 and again 40. The 16
// cells are two subsets of eight points. Each call also sets the counts back, which callers rely
// on when statistics have added a subset or when they go on to choose fewer points.
void fill(DVH chart, float largest = 40)
{
    std::vector<float> values;
    for (int cell = 0; cell < 2 * kPoints; ++cell)
        values.push_back(largest / static_cast<float>(1 + cell % 5));
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, kPoints);
    DVnset(chart, DVP_nSUBSETMAJOR, 1);
    DVnset(chart, DVP_nAPPENDATEND, 1);
    DVvset(chart, DVP_faYDATA, values.data(), 2 * kPoints);
}

// Has the window painted at once and takes the bitmap that the chart keeps. It does not
// reinitialize the chart, so settings that no earlier call has drawn would be missing here.
SeenPicture windowOf(DVH chart)
{
    dvhost_invalidate(chart, nullptr);
    dvhost_update(chart);
    return SeenPicture(DVnget(chart, DVP_nCACHEDBITMAP));
}

/// Three days that the chart works out
void showDays(DVH chart, double start)
{
    // This sets eight points, so it has to come before the list that makes them three.
    fill(chart);
    for (const auto& [id, value] :
        {std::pair{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXDATEINTERVAL, -1}, {DVP_nPOINTS, 3}})
        DVnset(chart, id, value);
    DVvset(chart, DVP_dXSTARTTIME, &start, 1);
    DVreinitialize(chart);
}

} // namespace

TEST(NextPicture, ShowsWhatWasSetBeforeValuesWereAppended)
{
    for (const int method : {DVGPM_LINE, DVGPM_BARSTACKEDPCT}) {
        const ShownChart chart(DVOT_GRAPH);
        fill(chart);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        chart.show();
        const float values[] = {10, 30};
        // No show() follows the title, so it can reach the first picture only by way of the
        // appends.
        DVszset(chart, DVP_szSUBTITLE, "Now");
        // One more point for each of the two subsets: 10 for the first and 30 for the second.
        DVvset(chart, DVP_blkAPPENDEDYDATA, values, 1);
        DVvset(chart, DVP_blkAPPENDEDYDATA, values, 1);
        const SeenPicture appended = windowOf(chart);
        chart.show();
        EXPECT_TRUE(appended == windowOf(chart)) << method;
    }
}

TEST(NextPicture, ShowsWhatWasSetBeforeSinglePointsWereDrawn)
{
    const ShownChart chart(DVOT_GRAPH);
    fill(chart);
    chart.show();
    const SeenPicture before = windowOf(chart);
    DVszset(chart, DVP_szSUBTITLE, "Now");
    // The last point has the value that it had before, so the difference looked for is the
    // subtitle.
    DVpartialresetimage(chart, kPoints - 1, 1);
    EXPECT_FALSE(windowOf(chart) == before);
}

TEST(NextPicture, IsShownAlthoughTheHostPaintedTheOneBefore)
{
    ShownChart chart(DVOT_GRAPH);
    fill(chart);
    DVnset(chart, DVP_nYLABELSOFFERED, 1);
    chart.show();
    windowOf(chart);
    // Paints the window in the middle of show(), while the chart asks for a label and its new
    // picture is not finished. Painting then must not make the old picture pass for the new one.
    chart.on = [&](int code) {
        if (code == DVN_CUSTOMLABEL)
            windowOf(chart);
    };
    fill(chart, 90);
    chart.show();
    // From here on the window is painted without interruption, first as the disturbed show() left
    // it and then after an undisturbed one.
    chart.on = nullptr;
    const SeenPicture shown = windowOf(chart);
    chart.show();
    EXPECT_TRUE(shown == windowOf(chart));
}

/// Servers ask for the places in the file that they have just written, and go on with the picture before.
TEST(NextPicture, HasNothingOfAnExport)
{
    const HostChart chart;
    fill(chart);
    DVreinitialize(chart);
    DVresetimage(chart, 400, 300);
    // Asks for the pixel at which point 3 with value 20 is. The variables are set anew in each
    // call because they are handed over by address.
    const auto place = [&] {
        int axis = 0, x = 0, y = 0;
        double point = 3, value = 20;
        DVconvpixeltograph(chart, &axis, &x, &y, &point, &value, 0, 0, 1);
        return std::pair(x, y);
    };
    const auto plotArea = [&] {
        DVRECT area = {};
        DVvget(chart, DVP_rcPLOTAREA, &area);
        return area;
    };
    const auto before = place();
    const DVSIZE large = {1600, 1000};
    // In the second round the export starts from a chart that has just answered for another
    // export.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(DVcopypngtofile(chart, &large, (testing::TempDir() + "large.png").c_str()), 1);
        // The chart itself is 400 wide, so an edge beyond 1000 can belong only to the exported
        // picture.
        EXPECT_GT(plotArea().right, 1000);
        EXPECT_GT(place().second, before.second);
    }
    // Asking for the recording brings the chart back to its own 400 by 300, and positions with it.
    EXPECT_NE(DVgetmeta(chart), 0);
    EXPECT_EQ(place(), before);

    // Of the size that it had
    DVcopypngtofile(chart, &large, (testing::TempDir() + "large.png").c_str());
    // Zero for both sides keeps the size that the chart had before the export, not that of the
    // export.
    DVresetimage(chart, 0, 0);
    EXPECT_EQ(place(), before);

    // Nobody finds anything by places in millimetres.
    EXPECT_EQ(DVcopyoletoclipboard(chart, &large), 1);
    EXPECT_EQ(place(), before);
}

TEST(NextPicture, HasTheSameStatisticsOfTheSameData)
{
    const HostChart chart;
    const int code = 1;
    for (int i = 0; i < 4; ++i) {
        // Puts the count back to two subsets, to which the chart adds one of statistics. The
        // result must be three in every round and not grow to four.
        fill(chart);
        DVvset(chart, DVP_naAUTOSTATSUBSETS, &code, 1);
        DVreinitialize(chart);
        EXPECT_EQ(DVnget(chart, DVP_nSUBSETS), 3) << i;
        EXPECT_EQ(DVnget(chart, DVP_nCOMPARISONSUBSETS), 1) << i;
        float smallest = 0;
        // The added subset is number 2, counted from zero. It holds the smallest value, which is
        // 40 / 5 = 8.
        DVvgetcellEx(chart, DVP_faYDATA, 2, 0, &smallest);
        EXPECT_FLOAT_EQ(smallest, 8) << i;
    }
}

TEST(NextPicture, KeepsNothingOfAccumulatedStatistics)
{
    const HostChart chart;
    const int descending = 91;
    const float values[] = {3, 9, 1};
    char names[256] = {};
    DVnset(chart, DVP_nPOINTS, 3);
    DVszset(chart, DVP_szaPOINTLABELS, "Jan\tFeb\tMar");
    DVszset(chart, DVP_szRIGHTYAXISTITLE, "Own");
    // Sets the data anew but not the labels, so the chart itself must put those back in the host's
    // order before it sorts again.
    const auto show = [&] {
        DVnset(chart, DVP_nSUBSETS, 1);
        DVvset(chart, DVP_faYDATA, values, 3);
        DVreinitialize(chart);
        DVszget(chart, DVP_szaPOINTLABELS, names);
    };
    for (int i = 0; i < 3; ++i) {
        DVvset(chart, DVP_naAUTOSTATSUBSETS, &descending, 1);
        show();
        // Sorted by value, 9, 3 and 1 belong to Feb, Jan and Mar. Were the labels left sorted
        // after a round, the next one would swap them back to Jan, Feb, Mar. Labels are read with
        // a tab behind each, also the last.
        EXPECT_STREQ(names, "Feb\tJan\tMar\t") << i;
    }
    // The statistics are not asked for this time, so the labels, the limits of the right axis and
    // its title must all be the host's again.
    show();
    EXPECT_STREQ(names, "Jan\tFeb\tMar\t");
    EXPECT_EQ(DVnget(chart, DVP_nRIGHTYMANUALLIMITS), 0);
    DVszget(chart, DVP_szRIGHTYAXISTITLE, names);
    EXPECT_STREQ(names, "Own");
}

TEST(NextPicture, HasADateForEachPoint)
{
    const HostChart chart;
    fill(chart);
    const double start = 36526;
    DVnset(chart, DVP_nXDATEMODE, 1);
    DVnset(chart, DVP_nXDATEINTERVAL, -1);
    DVvset(chart, DVP_dXSTARTTIME, &start, 1);
    // The count grows and then shrinks, and the last date must follow it: with 5 points it is
    // start + 4, with 4 points start + 3.
    for (const int points : {3, 5, 4}) {
        DVnset(chart, DVP_nPOINTS, points);
        DVreinitialize(chart);
        float last = 0;
        DVvgetcell(chart, DVP_faXDATA, points - 1, &last);
        EXPECT_FLOAT_EQ(last, static_cast<float>(start) + static_cast<float>(points - 1)) << points;
    }
    DVnset(chart, DVP_nXDATEINTERVAL, -2);
    DVreinitialize(chart);
    float last = 0;
    DVvgetcell(chart, DVP_faXDATA, 3, &last);
    // Point 3 is three weeks after the start, which makes 21 days.
    EXPECT_FLOAT_EQ(last, static_cast<float>(start) + 21) << "by weeks";

    const HostChart loaded;
    loadFrom(chart, loaded);
    // Four dates came with the stored chart. The last of six is five weeks after the start, 35
    // days, and has to be worked out after loading.
    DVnset(loaded, DVP_nPOINTS, 6);
    DVreinitialize(loaded);
    DVvgetcell(loaded, DVP_faXDATA, 5, &last);
    EXPECT_FLOAT_EQ(last, static_cast<float>(start) + 35) << "loaded";
}

TEST(GeneratedDates, StayWhereTheHostHasWrittenItsOwn)
{
    constexpr double start = 36526, corrected = 36540, appended = 36600;
    for (const bool isLoaded : {false, true}) {
        const HostChart source, other;
        fill(source);
        DVnset(source, DVP_nXDATEMODE, 1);
        DVnset(source, DVP_nXDATADOUBLE, 1);
        DVnset(source, DVP_nXDATEINTERVAL, -1);
        DVvset(source, DVP_dXSTARTTIME, &start, 1);
        DVnset(source, DVP_nPOINTS, 3);
        DVreinitialize(source);
        loadFrom(source, other);
        const DVH chart = isLoaded ? other : source;
        DVreinitialize(chart);
        // From here the host's own dates stand among the chart's: cell 1 is overwritten, and cell
        // 3 is given together with a fourth point.
        DVvsetcell(chart, DVP_daXDATA, 1, &corrected);
        DVnset(chart, DVP_nPOINTS, 4);
        DVvsetcell(chart, DVP_daXDATA, 3, &appended);
        DVreinitialize(chart);
        DVnset(chart, DVP_nPOINTS, 5);
        // Weeks are asked for when some dates are the host's. The chart's own then stay on the
        // daily rule, so cell 2 is still start + 2 and the new cell 4 is start + 4, not start +
        // 28.
        DVnset(chart, DVP_nXDATEINTERVAL, -2);
        DVreinitialize(chart);
        std::vector<double> dates(5);
        DVvgetEx(chart, DVP_daXDATA, 0, 5, dates.data());
        EXPECT_EQ(dates, (std::vector{start, corrected, start + 2, appended, start + 4})) << isLoaded;
    }
}

TEST(GeneratedDates, OfAStoredChartFollowARuleThatTheHostSetsAnew)
{
    constexpr double start = 36526, later = 36600;
    const struct {
        const char* what;
        bool hasNewStart;
        int interval;
        std::vector<double> dates;
    } cases[] = {
        {"as stored", false, -1, {start, start + 1, start + 2}},
        {"another start", true, -1, {later, later + 1, later + 2}},
        {"weeks", false, -2, {start, start + 7, start + 14}},
        {"both", true, -2, {later, later + 7, later + 14}},
    };
    for (const bool isDrawnBefore : {false, true})
        for (const auto& c : cases) {
            const HostChart source, chart;
            showDays(source, start);
            loadFrom(source, chart);
            // Drawing between loading and changing must not turn the loaded dates into fixed ones.
            if (isDrawnBefore)
                DVreinitialize(chart);
            if (c.hasNewStart)
                DVvset(chart, DVP_dXSTARTTIME, &later, 1);
            DVnset(chart, DVP_nXDATEINTERVAL, c.interval);
            DVreinitialize(chart);
            std::vector<double> dates(3);
            DVvgetEx(chart, DVP_daXDATA, 0, 3, dates.data());
            EXPECT_EQ(dates, c.dates) << c.what << ' ' << isDrawnBefore;
        }
}

/// Days one after the other may be the host's own or the chart's: only the chart's follow another rule.
TEST(GeneratedDates, OfAStoredChartAreWhatTheyWereWithout)
{
    // Static, so that the lambdas below can take the address of later without capturing it. With a
    // capture they would not convert to the function pointer Change.
    static constexpr double start = 36526, later = 36600;
    using Change = void (*)(DVH chart);
    const struct {
        const char* what;
        Change change;
    } befores[] =
        {
            {"the chart's", [](DVH) {}},
            {"the host's",
                [](DVH chart) {
                    // The same numbers that the chart would work out. The values cannot tell whose
                    // they are, so the stored chart must.
                    const double own[] = {start, start + 1, start + 2};
                    DVvset(chart, DVP_daXDATA, own, 3);
                    DVreinitialize(chart);
                }},
            {"one is the host's", [](DVH chart) { DVvsetcell(chart, DVP_daXDATA, 1, &later); }},
            {"about to begin later", [](DVH chart) { DVvset(chart, DVP_dXSTARTTIME, &later, 1); }},
            {"about to be weeks", [](DVH chart) { DVnset(chart, DVP_nXDATEINTERVAL, -2); }},
        },
      afters[] = {
          {"nothing", [](DVH) {}},
          {"months", [](DVH chart) { DVnset(chart, DVP_nXDATEINTERVAL, -3); }},
          {"another start", [](DVH chart) { DVvset(chart, DVP_dXSTARTTIME, &later, 1); }},
          {"one more", [](DVH chart) { DVnset(chart, DVP_nPOINTS, 4); }},
      };
    for (const auto& before : befores)
        for (const auto& after : afters) {
            const HostChart source, loaded;
            showDays(source, start);
            before.change(source);
            // The state is taken before datesOf changes the source, and for the two pending
            // changes also before the chart has worked out dates by the new rule.
            loadFrom(source, loaded);
            const auto datesOf = [&](DVH chart) {
                after.change(chart);
                DVreinitialize(chart);
                // Four cells are read although most cases have three points, so what stands behind
                // the last point is compared as well.
                std::vector<double> dates(4);
                DVvgetEx(chart, DVP_daXDATA, 0, 4, dates.data());
                return dates;
            };
            EXPECT_EQ(datesOf(loaded), datesOf(source)) << before.what << ", then " << after.what;
        }
}

TEST(GeneratedDates, GoOnByMonthsFromBeforeTheFirstDay)
{
    const HostChart chart;
    fill(chart);
    // Dates count days from 30 December 1899, so 1 June is -212. Seven months later it is 1
    // January 1900, which is 2, and the count passes zero on the way.
    const double june1899 = -212;
    DVnset(chart, DVP_nXDATEMODE, 1);
    DVnset(chart, DVP_nXDATADOUBLE, 1);
    DVnset(chart, DVP_nXDATEINTERVAL, -3);
    DVvset(chart, DVP_dXSTARTTIME, &june1899, 1);
    DVnset(chart, DVP_nPOINTS, 8);
    DVreinitialize(chart);
    double last = 0;
    DVvgetcell(chart, DVP_daXDATA, 7, &last);
    EXPECT_EQ(last, 2) << "1 January 1900";
}

/// From Friday, the last day of 1999, or the Saturday after it
TEST(GeneratedDates, FollowTheirInterval)
{
    constexpr double friday = 36525;
    // With weekends skipped, Friday is followed by Monday, 3 days on, and so is a start on
    // Saturday, which itself stays. Months from 1 January 2000 add 31 and then 29 days, as it is a
    // leap year: friday + 32 and friday + 61. Two values per day give Friday noon and then Monday.
    const struct {
        int interval, perDay, weekendsSkipped;
        double start;
        std::vector<double> next;
    } cases[] = {
        {-1, 1, 0, friday, {friday + 1, friday + 2}},
        {-1, 1, 1, friday, {friday + 3, friday + 4}},
        {-1, 1, 1, friday + 1, {friday + 3, friday + 4}},
        {-2, 1, 1, friday, {friday + 7, friday + 14}},
        {-3, 1, 1, friday + 1, {friday + 32, friday + 61}},
        {720, 2, 1, friday, {friday + 0.5, friday + 3}},
    };
    for (const auto& c : cases) {
        const HostChart chart;
        fill(chart);
        for (const auto& [id, value] :
            {std::pair{DVP_nXDATEMODE, 1}, {DVP_nXDATADOUBLE, 1}, {DVP_nXDATEINTERVAL, c.interval},
                {DVP_nXDATEVALUESPERDAY, c.perDay}, {DVP_nXDATEWEEKENDSSKIPPED, c.weekendsSkipped}})
            DVnset(chart, id, value);
        DVvset(chart, DVP_dXSTARTTIME, &c.start, 1);
        DVreinitialize(chart);
        std::vector<double> dates(3);
        DVvgetEx(chart, DVP_daXDATA, 0, 3, dates.data());
        EXPECT_EQ(std::vector(dates.begin() + 1, dates.end()), c.next) << c.interval << " from " << c.start;
    }
}

TEST(NextPicture, HasThePageOfTheHostWhenItsOwnZoomIsUndone)
{
    constexpr int UNDO_ZOOM = 53053;
    const ShownChart chart(DVOT_GRAPH);
    fill(chart);
    // The host has chosen pages of four points and the zoom. Undoing the zoom must end it and
    // leave the four.
    chart.set({{DVP_nZOOMDIRECTIONS, 3}, {DVP_nPOINTSTOGRAPH, 4}, {DVP_nZOOMED, 1}});
    chart.show();
    dvhost_send(chart, WM_COMMAND, UNDO_ZOOM, 0);
    EXPECT_EQ(DVnget(chart, DVP_nZOOMED), 0);
    EXPECT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPH), 4);
}
