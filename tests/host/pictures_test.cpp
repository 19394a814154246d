/*
 * Draws charts through the library's C interface and compares the PNG bytes or the colors that
 * come out. Most tests go through pictureOf, which reinitializes a chart, makes its image and
 * copies it as a PNG; take then turns that block into a vector and frees it. The same picture is
 * expected after saving and loading, on drawing again, with hosts that ask during notifications,
 * and with an explicit list of points. Other tests check colors, metafile size and small peaks.
 * The last one repeats useOnce on one chart and watches the resident memory of the process.
 */
#include "HostChart.h"
#include "SeenPicture.h"
#include "ShownChart.h"

#include "dvmsg.h"
#include "examples/gallery/charts.h"

#include <algorithm>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <iterator>
#include <numeric>
#include <random>
#include <set>
#include <string>
#include <unistd.h>
#include <utility>
#include <vector>

namespace {

// Pictures are only comparable byte for byte at one size, so this one is used unless a caller
// passes another.
constexpr DVSIZE kSize = {400, 300};

/// The bytes of a block, which ends with that.
std::vector<unsigned char> take(std::int32_t block)
{
    const auto* bytes = static_cast<const unsigned char*>(dvhost_lock(block));
    // The bytes are copied before the block is freed, as the pointer is of no use after that. The
    // block belongs to this function, and callers must not free it again.
    std::vector<unsigned char> copy(bytes, bytes + dvhost_size(block));
    dvhost_free(block);
    return copy;
}

// Callers may change settings right before the call, since each picture starts with a new
// initialization and a new image. The chart keeps the size given here, so a test that went to a
// small picture must ask for the large one explicitly.
std::vector<unsigned char> pictureOf(DVH chart, const DVSIZE& size = kSize)
{
    DVreinitialize(chart);
    DVresetimage(chart, size.width, size.height);
    DVHGLOBAL png = 0;
    EXPECT_GT(DVcopypngtohglobal(chart, &size, &png), 0);
    return take(png);
}

/// What a new chart shows after it has loaded the file that the given one was saved to.
std::vector<unsigned char> pictureOfReloaded(DVH chart, int kind)
{
    // Each call writes the same file again. A new chart does the loading, so that only the file
    // can bring the settings over, and the kind passed has to be that of the saved chart.
    const std::string file = testing::TempDir() + "picture.dat";
    const HostChart copy(kind);
    EXPECT_EQ(DVsavetofile(chart, file.c_str()), 1);
    EXPECT_EQ(DVloadfromfile(copy, file.c_str()), 1);
    return pictureOf(copy);
}

// Settings are made in the order of the list, which matters where one gives meaning to the next,
// as the working table does in addTable.
void set(DVH chart, std::initializer_list<std::pair<std::uint32_t, int>> settings)
{
    for (const auto& [id, value] : settings)
        DVnset(chart, id, value);
}

void addTable(DVH chart, int number, int location)
{
    set(chart, {{DVP_nWORKINGTABLE, number}, {DVP_nTABLESHOWN, 1}, {DVP_nTABLEROWS, 2},
                   {DVP_nTABLECOLUMNS, 2}, {DVP_nTABLELOCATION, location}});
    // The tabs separate four cells, which fill the two rows and two columns set above. The working
    // table must have been chosen by then, or the text would go to another table.
    DVvset(chart, DVP_szaTABLETEXT, "Year\t2025\tGWh\t420", 4);
}

TEST(StoredCharts, LoadBackToTheSamePicture)
{
    const struct {
        const char* what;
        std::function<void(DVH)> setUp;
    } cases[] = {
        {"new", [](DVH) {}},
        {"data and names",
            [](DVH chart) {
                // The sum is 49. With a group percentage of 5, the two ones have about 2 percent
                // each and fall below it, while the 5 has about 10 percent and stays a slice of
                // its own.
                const float values[] = {5, 0, 12, 1, 1, 30};
                DVnset(chart, DVP_nPOINTS, 6);
                DVvset(chart, DVP_faXDATA, values, 6);
                DVszset(chart, DVP_szaPOINTLABELS, "One\tTwo\tThree\tFour\tFive\tSix");
                set(chart, {{DVP_nGROUPPERCENTAGE, 5}, {DVP_nSLICELABELTYPE, 1}, {DVP_nFIRSTSLICEANGLE, 30}});
            }},
        {"legend, border and fonts",
            [](DVH chart) {
                set(chart, {{DVP_nPIELEGENDSHOWN, 1}, {DVP_nLEGENDLOCATION, 3}, {DVP_nLEGENDSTYLE, 1},
                               {DVP_nBORDERSTYLE, 3}, {DVP_nFONTSIZE, 0}, {DVP_nDATASHADOWS, 2},
                               {DVP_nMAINTITLEBOLD, 1}});
                DVszset(chart, DVP_szLABELFONT, "Times New Roman");
            }},
        {"user's copy",
            [](DVH chart) {
                set(chart, {{DVP_nUSERSETACTIVE, 1}, {DVP_nUSERVIEWINGSTYLE, 1}, {DVP_nUSERFONTSIZE, 2}});
            }},
        {"backgrounds",
            [](DVH chart) {
                set(chart,
                    {{DVP_nBITMAPSANDGRADIENTS, 1}, {DVP_dwDESKBACKCOLOR, 1}, {DVP_dwGRAPHBACKCOLOR, 1},
                        {DVP_nDESKBITMAPPLACEMENT, 2}, {DVP_nGRAPHGRADIENTDIRECTION, 1},
                        {DVP_nGRAPHGRADIENTSTARTCOLOR, 0xFFFFFF}, {DVP_nGRAPHGRADIENTENDCOLOR, 0xFF8080}});
                DVszset(chart, DVP_szDESKBITMAP, "1704");
            }},
        {"tables",
            [](DVH chart) {
                // Table 19 is the working table when the chart is saved, so table 0 shows whether
                // tables other than the current one are stored, too.
                addTable(chart, 0, 4);
                addTable(chart, 19, 1);
            }},
    };
    std::vector<unsigned char> before;
    for (const auto& c : cases) {
        const HostChart original(DVOT_PIECHART);
        c.setUp(original);
        const std::vector<unsigned char> picture = pictureOf(original);
        // Each case is compared with the one before it, and the first with an empty vector.
        // Without this a setup that has no effect would pass the check below for nothing.
        EXPECT_NE(picture, before) << c.what << " changes nothing";
        before = picture;

        EXPECT_EQ(pictureOfReloaded(original, DVOT_PIECHART), picture) << c.what;
    }
    // Holds each gallery picture so far. An insertion that reports false means that two entries
    // look the same, even if they are far apart in the list.
    std::set<std::vector<unsigned char>> all;
    for (const GalleryChart& entry : galleryCharts()) {
        const HostChart original(entry.kind);
        entry.setUp(original);
        const std::vector<unsigned char> picture = pictureOf(original);
        // The comparison is made inside EXPECT_TRUE, so that a failure gives the name of the entry
        // rather than the bytes of two pictures.
        EXPECT_TRUE(pictureOfReloaded(original, entry.kind) == picture) << entry.name;
        EXPECT_TRUE(all.insert(picture).second) << entry.name << " shows what another one does";
    }
}

/// What one picture leaves behind must not show in the next.
TEST(Pictures, AreTheSameWhenDrawnAgain)
{
    // Style 0 leaves an entry as its setup made it. The others put a quick style with bitmaps and
    // gradients on top, on a new chart each time, so no style inherits from another.
    for (const GalleryChart& entry : galleryCharts())
        for (const int style : {0, 3, 7}) {
            const HostChart chart(entry.kind);
            entry.setUp(chart);
            if (style > 0)
                set(chart, {{DVP_nBITMAPSANDGRADIENTS, 1}, {DVP_nQUICKSTYLE, style}});
            const std::vector<unsigned char> first = pictureOf(chart);
            // Two pictures that both failed would be equal, so an empty one must not get as far as
            // the comparison.
            EXPECT_FALSE(first.empty());
            EXPECT_TRUE(pictureOf(chart) == first) << entry.name << " in style " << style;
            // In a small one labels make room for one another. Each takes two pictures: with one more
            // between, what comes and goes is seen, too.
            constexpr DVSIZE SMALL{150, 100};
            const std::vector<unsigned char> small = pictureOf(chart, SMALL);
            DVresetimage(chart, SMALL.width, SMALL.height);
            EXPECT_TRUE(pictureOf(chart, SMALL) == small) << entry.name << ", small, in style " << style;
        }
}

/// The background color 1 only says that a gradient or bitmap is there.
TEST(Pictures, LetPaintedAreasShowThrough)
{
    const struct {
        const char* what;
        int kind;
        std::uint32_t setting;
        int value;
    } cases[] = {{"hatched bars", DVOT_GRAPH, DVP_nPLOTTINGMETHOD, DVGPM_BAR},
        {"falling candles", DVOT_GRAPH, DVP_nHIGHLOWVARIANT, 5},
        {"limit zones", DVOT_GRAPH, DVP_nLIMITZONES, 3},
        {"hatched slices", DVOT_PIECHART, DVP_nHATCHESINCOLOR, 1}};
    // One setup serves all cases. The setting of the case comes last in the list, so for hatched
    // bars it replaces the high-low plotting method set before it.
    for (const auto& c : cases) {
        const HostChart chart(c.kind);
        // Each subset takes two neighbors: highs 9 and 9, lows 1 and 1, opens 7 and 3, closes 3
        // and 7. The first point thus falls from 7 to 3 and the second rises from 3 to 7, which
        // gives the candle case one of each.
        const float values[] = {9, 9, 1, 1, 7, 3, 3, 7}; // high, low, open and close of two points
        const int hatches[] = {1, 2, 3, 4};
        // Both limits lie between the lowest value, 1, and the highest, 9, so there is data below,
        // between and above them.
        const double limits[] = {3, 6};
        set(chart, {{DVP_nSUBSETMAJOR, 1}, {DVP_nSUBSETS, 4}, {DVP_nPOINTS, 2},
                       {DVP_nPLOTTINGMETHOD, DVGPM_HIGHLOW}, {DVP_nPIELEGENDSHOWN, 1},
                       {DVP_nBITMAPSANDGRADIENTS, 1}, {DVP_nQUICKSTYLE, 1}, {c.setting, c.value}});
        // Filled for both axes because the pie takes its values from the X data and the graphs
        // take theirs from the Y data.
        for (const std::uint32_t data : {DVP_faXDATA, DVP_faYDATA})
            DVvset(chart, data, values, 8);
        DVvset(chart, DVP_naSUBSETHATCHES, hatches, 4);
        DVvset(chart, DVP_dLOWERLIMIT, &limits[0], 1);
        DVvset(chart, DVP_dUPPERLIMIT, &limits[1], 1);
        // A box whose right edge is left of its left edge is empty: no pixel has the color 1
        // itself.
        const DVRECT marked = SeenPicture(chart, kSize).boxOf(1);
        EXPECT_LT(marked.right, marked.left) << c.what;
    }
}

/// Hosts may ask for a picture whenever they hear of something, also while one is being made.
TEST(Pictures, AreThereForHostsThatAskInEachNotification)
{
    for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_PIECHART, DVOT_SGRAPH3D}) {
        SCOPED_TRACE(kind);
        // Both charts go through the same steps and differ only in the handler. What the requests
        // disturb would show as a difference between their last pictures.
        const ShownChart quiet(kind);
        ShownChart asking(kind);
        int asked = 0;
        asking.on = [&](int) {
            ++asked;
            DVHGLOBAL png = 0;
            // The image is made anew inside the notification, which is the hardest moment for it.
            // The results are not checked here; what counts is the picture at the end.
            DVresetimage(asking, 0, 0);
            DVcopypngtohglobal(asking, &kSize, &png);
            dvhost_free(png);
        };
        for (const ShownChart* chart : std::initializer_list<const ShownChart*>{&quiet, &asking}) {
            chart->show();
            // The picture puts this in force, and tells the host.
            chart->set({{DVP_nYLABELSOFFERED, 1}, {DVP_nVIEWINGSTYLE, 1}});
            EXPECT_EQ(DVresetimage(*chart, 0, 0), 1);
            chart->click({200, 150});
        }
        // If no notification came, the comparison below would prove nothing.
        EXPECT_GT(asked, 0);
        EXPECT_TRUE(pictureOf(asking) == pictureOf(quiet));
    }
}

#ifdef __SANITIZE_ADDRESS__
constexpr int kRounds = 10; // the sanitizer itself finds what is lost
#else
constexpr int kRounds = 300;
#endif

// The first two fields of statm are the total and the resident size, both in pages and not in
// bytes. Both stay 0 if the file cannot be opened.
long pagesInUse()
{
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident;
}

// Takes the chart through data, resizing, a command, drawing, exports, the clipboard and a store
// and load. The round number drives cycles of different lengths, so that the rounds combine these
// in changing ways.
void useOnce(DVH chart, int round)
{
    const std::string title = "Round " + std::to_string(round);
    DVszset(chart, DVP_szMAINTITLE, title.c_str());
    std::vector<float> values;
    // Gives 5 to 11 points with values from 1 to 9. Round 8, for example, has 6 points: 9, 1, 2,
    // 3, 4, 5.
    for (int i = 0; i < 5 + round % 7; ++i)
        values.push_back(static_cast<float>(1 + (round + i) % 9));
    DVnset(chart, DVP_nPOINTS, static_cast<int>(values.size()));
    DVvset(chart, DVP_faXDATA, values.data(), static_cast<int>(values.size()));
    DVreinitialize(chart);
    // Widths go from 300 to 380 in steps of 20, so the image has to be made for a new size in each
    // round.
    dvhost_move(chart, 0, 0, 300 + round % 5 * 20, 200);
    DVnset(chart, DVP_nBITMAPSANDGRADIENTS, round % 2);
    dvhost_send(chart, WM_COMMAND, static_cast<std::uint64_t>(53129 + round % 12), 0);
    dvhost_update(chart);
    for (const auto copy : {DVcopypngtohglobal, DVcopyjpegtohglobal}) {
        DVHGLOBAL block = 0;
        copy(chart, &kSize, &block);
        // Blocks handed out belong to the caller. One kept here would count as growth in LongUse.
        dvhost_free(block);
    }
    for (const auto copy : {DVcopybitmaptoclipboard, DVcopymetatoclipboard, DVcopyoletoclipboard})
        copy(chart, &kSize);
    DVHGLOBAL state = 0;
    std::uint32_t size = 0;
    DVstore(chart, &state, &size);
    // The chart loads its own state back, which replaces what it holds. The block is still the
    // caller's afterwards and is freed here.
    DVload(chart, &state);
    dvhost_free(state);
}

/// Of points that follow each other, what lies behind others is left out by the hundred.
TEST(Pictures, OfCrowdedPointsAreTheSameWhenTheHostListsAllOfThem)
{
    constexpr std::size_t kPoints = 6000;
    // Names the points 0 to 5999 in their own order, so a chart that follows the list has the same
    // points to draw as one without it.
    std::vector<int32_t> all(kPoints);
    std::iota(all.begin(), all.end(), 0);
    // The fixed seed gives the same values in each run, so a failure can be repeated.
    std::mt19937 random(1);
    // Highs, lows and what lies between them; some are missing.
    std::vector<float> values;
    // Highs are 60 to 99, lows 1 to 40 and the other two series 20 to 59. About one value in 99
    // becomes 0, which leaves gaps among the crowded points.
    for (const unsigned least : {60, 1, 20, 20})
        std::generate_n(std::back_inserter(values), kPoints,
            [&] { return static_cast<float>(random() % 99 == 0 ? 0 : least + random() % 40); });
    const struct {
        int method, subsets, variant;
    } cases[] = {{DVGPM_BAR, 1, 0}, {DVGPM_BAR, 2, 0}, {DVGPM_HORZBAR, 2, 0}, {DVGPM_HIGHLOW, 2, 1},
        {DVGPM_HIGHLOW, 2, 2}, {DVGPM_HIGHLOW, 3, 3}, {DVGPM_HIGHLOW, 4, 4}, {DVGPM_HIGHLOW, 4, 5}};
    for (const auto& [method, subsets, variant] : cases) {
        const HostChart chart;
        set(chart, {{DVP_nSUBSETS, subsets}, {DVP_nPOINTS, kPoints}, {DVP_nPLOTTINGMETHOD, method},
                       {DVP_nHIGHLOWVARIANT, variant}});
        // Passes only as many series as the case has subsets: with two, the first 12000 of the
        // 24000 values, which are the highs and the lows.
        DVvset(chart, DVP_faYDATA, values.data(), subsets * static_cast<int>(kPoints));
        const std::vector<unsigned char> whole = pictureOf(chart);
        set(chart, {{DVP_nPOINTSTOGRAPHMODE, 1}});
        DVvset(chart, DVP_naRANDOMPOINTSTOGRAPH, all.data(), kPoints);
        EXPECT_EQ(pictureOf(chart), whole) << method << ' ' << variant;
    }
}

/// Hosts and files may count millions of points before they have data.
TEST(Pictures, OfStackedPolarChartsDrawPointsWithoutDataOnce)
{
    const HostChart chart(DVOT_PGRAPH);
    DVnset(chart, DVP_nPOLARMODE, 2);
    DVnset(chart, DVP_nPOINTS, 100'000);
    DVreinitialize(chart);
    // The call without a buffer returns the size in bytes. The limit is less than one byte for
    // each point, which no metafile could keep if each point left something in it.
    EXPECT_LT(dvhost_metafile_bits(DVgetmeta(chart), nullptr, 0), 100'000);
}

/// Its cells are thinner than a pixel there.
TEST(Pictures, OfBandedSurfacesKeepAPeakInHalfTheSize)
{
    constexpr int ROWS = 250, COLUMNS = 160;
    const HostChart chart(DVOT_SGRAPH3D);
    std::vector<float> x, y, z;
    for (int i = 0; i < ROWS * COLUMNS; ++i) {
        x.push_back(static_cast<float>(i % COLUMNS));
        // The first two cells hold 1 and 100, the lowest and highest values. A later peak of 90
        // stays between them, so it cannot change the range of the data and with it the whole
        // picture.
        y.push_back(i == 0 ? 1.0f : i == 1 ? 100.0f : 33.0f);
        z.push_back(static_cast<float>(i / COLUMNS));
    }
    DVnset(chart, DVP_nSUBSETS, ROWS);
    DVnset(chart, DVP_nPOINTS, COLUMNS);
    DVvset(chart, DVP_faXDATA, x.data(), ROWS * COLUMNS);
    DVvset(chart, DVP_faYDATA, y.data(), ROWS * COLUMNS);
    DVvset(chart, DVP_faZDATA, z.data(), ROWS * COLUMNS);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_SURFACECONTOUR);
    DVnset(chart, DVP_nELEVATION, 3);
    DVnset(chart, DVP_nDEGREEOFROTATION, 50);
    const auto picture = [&] {
        DVreinitialize(chart);
        DVresetimage(chart, 400, 300);
        // Recorded at 400 by 300 and played into half of that, where several cells share a pixel
        // and a single high one could get lost.
        return SeenPicture::ofRecording(DVgetmeta(chart), {200, 150});
    };
    const SeenPicture calm = picture();
    for (int column = 131; column < 134; ++column) {
        const float high = 90;
        DVvsetcellEx(chart, DVP_faYDATA, 2, column, &high);
        EXPECT_FALSE(picture() == calm) << column;
        // Puts back 33, the value of the last cell and of all but the first two, so that each
        // column is tried on the calm surface.
        DVvsetcellEx(chart, DVP_faYDATA, 2, column, &y.back());
    }
}

TEST(LongUse, LeavesMemoryWhereItWas)
{
    // One window and one chart last through all rounds, so that growth comes from what the rounds
    // leave behind.
    const int32_t window = dvhost_window(0, 400, 300, 0, nullptr, nullptr);
    const DVH chart = DVcreate(DVOT_PIECHART, WS_CHILD | WS_VISIBLE, &kPlace, window, 1);
    constexpr int kWarmUp = 60; // every style, every size, every font
    // The cycles of 2, 5 and 12 in useOnce meet again after 60 rounds, so caches for them are
    // filled before the first measurement. With the 10 rounds of the sanitizer build the loop is
    // skipped.
    for (int round = 0; round < kWarmUp && kRounds > kWarmUp; ++round)
        useOnce(chart, round);
    const long before = pagesInUse();
    for (int round = 0; round < kRounds; ++round)
        useOnce(chart, round);
    const long more = pagesInUse() - before;
#ifndef __SANITIZE_ADDRESS__
    // With pages of 4096 bytes, 244 more pages pass and 245 fail. Over 300 rounds that is about 3
    // kB a round, so even a small block lost each time adds up to a failure.
    EXPECT_LT(more * ::sysconf(_SC_PAGESIZE), 1'000'000);
#endif
    RecordProperty("pages", static_cast<int>(more));
    // The chart is a child of the window and goes first.
    DVdestroy(chart);
    dvhost_destroy(window);
}

} // namespace
