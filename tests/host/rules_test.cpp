/*
 * Tests how a chart takes and gives back its properties and arrays when a host uses the plain C
 * calls. The tests make a HostChart, often one for each row of a table of cases, set things by id,
 * and compare result codes, kept values and array sizes with what is expected. Where the wording
 * of a complaint matters, a Messages object gathers what the library says, and take() hands it out
 * and empties it. Subset and point counts come before the data that depend on them. What depends
 * on a drawn picture, such as the plotting area, is read only after DVreinitialize and then
 * DVresetimage.
 */
#include "HostChart.h"

#include <cstring>
#include <gtest/gtest.h>
#include <vector>

/// What is set is not always what is kept.
TEST(Properties, AreRepairedWhenTheyAreSet)
{
    // The settings in "before" are made first, in their order, on a new chart. A value out of
    // range ends in one of several ways: it is cut to a limit (precision 9 with a maximum of 7
    // gives 7), or the former value stays (working table 20 leaves the 4 that was set before).
    // Others are kept as they are, such as -3 for the user's precision.
    const struct {
        int kind;
        std::vector<std::pair<uint32_t, int>> before;
        uint32_t id;
        int value, kept;
    } cases[] = {
        {DVOT_GRAPH, {}, DVP_nSUBSETS, -5, 1},
        {DVOT_PIECHART, {}, DVP_nPOINTS, 0, 1},
        {DVOT_GRAPH, {{DVP_nMAXDATAPRECISION, 7}}, DVP_nDATAPRECISION, 9, 7},
        {DVOT_GRAPH, {}, DVP_nUSERDATAPRECISION, -3, -3},
        {DVOT_GRAPH, {{DVP_nWORKINGTABLE, 4}}, DVP_nWORKINGTABLE, 20, 4},
        {DVOT_GRAPH, {}, DVP_nWORKINGAXIS, 9, 5},
        {DVOT_GRAPH, {}, DVP_nWORKINGAXIS, -1, 0},
        {DVOT_GRAPH, {{DVP_nSTACKEDMETHODSLOCKED, 1}}, DVP_nPLOTTINGMETHOD, DVGPM_AREASTACKED, DVGPM_LINE},
        {DVOT_GRAPH, {{DVP_nSTACKEDMETHODSLOCKED, 1}}, DVP_nPLOTTINGMETHOD, DVGPM_BARSTACKEDPCT, DVGPM_LINE},
        {DVOT_GRAPH, {{DVP_nSTACKEDMETHODSLOCKED, 0}}, DVP_nPLOTTINGMETHOD, DVGPM_BARSTACKED,
            DVGPM_BARSTACKED},
        {DVOT_SGRAPH, {}, DVP_nPLOTTINGMETHOD, DVGPM_BARSTACKED, DVGPM_BARSTACKED},
        {DVOT_GRAPH, {{DVP_nPOINTS, 100}}, DVP_nPOINTSTOGRAPH, 500, 0},
        {DVOT_GRAPH, {{DVP_nPOINTS, 100}}, DVP_nPOINTSTOGRAPH, 100, 100},
        {DVOT_GRAPH, {}, DVP_nSCROLLINGSUBSETS, -1, 0},
        {DVOT_GRAPH, {{DVP_nMINPOINTSIZE, 2}}, DVP_nMINPOINTSIZE, 4, 2},
        {DVOT_GRAPH, {}, DVP_nPLOTCLIPMARGIN, -10, 0},
        {DVOT_PGRAPH, {}, DVP_nPOLARMODE, 7, 1},
        {DVOT_SGRAPH3D, {}, DVP_nCONTOURMANUALLIMITS, -7, -7},
    };
    // Each row has a chart of its own, so that a lock or a limit set for one row can't change the
    // outcome of the next.
    for (const auto& c : cases) {
        const HostChart chart(c.kind);
        for (const auto& [id, value] : c.before)
            DVnset(chart, id, value);
        // The call returns 1 even where another value is kept. The result tells that the property
        // is known and can be set, not that the value was taken, so a host that needs to know has
        // to read it back.
        EXPECT_EQ(DVnset(chart, c.id, c.value), 1) << c.id;
        EXPECT_EQ(DVnget(chart, c.id), c.kept) << c.id << " = " << c.value;
    }
}

TEST(Properties, OfAxesAndTablesBelongToTheWorkingOne)
{
    // The chooser says which axis or table the property calls after it are about. With "single"
    // the value is shared, so what was set while entry 2 was chosen is seen from entry 0, too.
    const struct {
        int kind;
        uint32_t chooser, id;
        bool single; ///< this kind has one value for all
    } cases[] = {
        {DVOT_SGRAPH, DVP_nWORKINGAXIS, DVP_nPLOTTINGMETHOD, false},
        {DVOT_SGRAPH, DVP_nWORKINGAXIS, DVP_nGRAPHGRADIENTSTARTCOLOR, false},
        {DVOT_PGRAPH, DVP_nWORKINGAXIS, DVP_nGRAPHGRADIENTSTARTCOLOR, true},
        {DVOT_PIECHART, DVP_nWORKINGTABLE, DVP_nTABLEROWS, false},
    };
    for (const auto& c : cases) {
        const HostChart chart(c.kind);
        // Read before anything is chosen and compared after entry 0 is chosen, so the test also
        // expects a new chart to start with entry 0.
        const int first = DVnget(chart, c.id);
        DVnset(chart, c.chooser, 2);
        DVnset(chart, c.id, 13);
        EXPECT_EQ(DVnget(chart, c.id), 13) << c.id;
        // Back to entry 0, which must still have its first value, because the 13 went to entry 2
        // only. Where the kind has one value for all, 13 is expected here as well.
        DVnset(chart, c.chooser, 0);
        EXPECT_EQ(DVnget(chart, c.id), c.single ? 13 : first) << c.id;
    }
}

TEST(Properties, SayWhatIsWrongWithACall)
{
    const HostChart graph, surface(DVOT_SGRAPH3D);
    Messages messages;
    const std::string unknown = "Property Id is not recognized.";
    const std::string isNumber = unknown + " | The property is a number: DVnset, DVnget.";
    // The calls are made by the initializers themselves. C++ evaluates a braced list from left to
    // right, so the order of the rows is the order of the calls, and moving a row moves its
    // message in the expected text.
    const struct {
        // What failure looks like depends on the function. The setting calls give 0 and DVvget
        // gives -1. DVnget gives -1 for a bad handle or a text property, but 0 for a number that
        // this kind of chart doesn't have.
        int result, expected;
        std::string message;
    } cases[] = {
        {DVnget(999, DVP_nPOINTS), -1, "Invalid object handle."},
        {DVnget(graph, DVP_nDEGREEOFROTATION), 0, unknown},
        {DVnget(surface, DVP_nZOOMBOXLOWERAXIS), 0, ""},
        {DVnget(graph, DVP_szMAINTITLE), -1, unknown + " | The property is a text: DVszset, DVszget."},
        {DVnset(graph, DVP_nOBJECTTYPE, 302), 0,
            unknown + " | The property can only be read: DVnget for numbers, DVvget for others."},
        {DVnset(graph, 0xFFFFFFFF, 1), 0, unknown},
        {DVszset(graph, DVP_szMAINTITLE, nullptr), 0, "Null pointer pointing to data location."},
        {DVszget(graph, DVP_szMAINTITLE, nullptr), 0, ""},
        {DVvset(graph, DVP_faYDATA, nullptr, 5), 0, "Null pointer pointing to data location."},
        {DVvset(graph, DVP_nPOINTS, &graph, 1), 0, isNumber},
        {DVvget(graph, DVP_nPOINTS, nullptr), -1, isNumber},
        {DVvsetEx(graph, DVP_dUPPERLIMIT, 0, 1, &graph, nullptr), 0,
            unknown + " | The property is a value or array: DVvset, DVvget."},
        {DVvget(graph, DVP_daFITCOEFFICIENTS, nullptr), -1,
            unknown + " | The property has single cells: DVvsetcell, DVvgetcell."},
        {DVvsetcell(graph, DVP_faYDATA, 0, nullptr), 0, "Null pointer pointing to data location."},
        {DVvgetcell(graph, DVP_faYDATA, 99, nullptr), 0, ""},
    };
    // The calls above ran in this order, and so came their messages.
    std::string expected;
    for (const auto& c : cases) {
        EXPECT_EQ(c.result, c.expected) << &c - cases;
        // A separator goes only between two messages: a row without one adds nothing, and the
        // first one has none before it.
        expected += (c.message.empty() || expected.empty() ? "" : " | ") + c.message;
    }
    EXPECT_EQ(messages.take(), expected);
}

TEST(Properties, SayWhyAPictureIsNotWhatWasMeant)
{
    constexpr const char* FEWER = "Fewer x or y values than data cells.";
    constexpr const char* NOT_HERE =
        "This kind of chart does not have the plotting method: nothing is drawn.";
    constexpr const char* LOCKED = "Stacked plotting methods are locked.";
    constexpr const char* LINEAR = "A logarithmic axis is linear while a value or limit is 0 or less.";
    // "said" is the whole text expected from one chart, and an empty one means that the library
    // must stay silent. "scale" is the id of the property that makes an axis logarithmic, where 0
    // leaves both axes linear. The graph rows with stacked methods set no lock, so they expect a
    // new graph to have it on.
    const struct {
        int kind, xValues, method;
        const char* said;
        std::uint32_t scale = 0;
        float least = 1;
    } cases[] = {
        {DVOT_SGRAPH, 6, DVGPM_LINE, ""},
        {DVOT_SGRAPH, 3, DVGPM_LINE, FEWER},
        {DVOT_SGRAPH, 6, DVGPM_BARSTACKED, NOT_HERE},
        {DVOT_PGRAPH, 6, DVGPM_AREA, NOT_HERE},
        {DVOT_GRAPH, 0, DVGPM_BARSTACKED, LOCKED},
        {DVOT_GRAPH, 0, DVGPM_HORZBARSTACKED, LOCKED},
        {DVOT_GRAPH, 0, DVGPM_LINE, "", DVP_nYSCALETYPE},
        {DVOT_GRAPH, 0, DVGPM_LINE, LINEAR, DVP_nYSCALETYPE, -1},
        {DVOT_SGRAPH, 6, DVGPM_LINE, LINEAR, DVP_nXSCALETYPE, -1},
    };
    Messages messages;
    const DVSIZE size = {400, 300};
    for (const auto& c : cases) {
        // The same six numbers serve as y and as x values, so a "least" of -1 reaches either axis.
        // Two subsets of three points need six x values; the row that passes three gets the
        // message about too few.
        const float values[] = {c.least, 2, 3, 1, 2, 3};
        const HostChart chart(c.kind);
        DVnset(chart, DVP_nSUBSETS, 2);
        DVnset(chart, DVP_nPOINTS, 3);
        DVvset(chart, DVP_faYDATA, values, 6);
        if (c.xValues > 0)
            DVvset(chart, DVP_faXDATA, values, c.xValues);
        DVnset(chart, DVP_nPLOTTINGMETHOD, c.method);
        if (c.scale)
            DVnset(chart, c.scale, 2);
        // Some of the messages concern the picture as a whole, so they are taken only after all
        // properties are set and the picture is drawn. Taking them empties the list for the next
        // row.
        DVreinitialize(chart);
        DVresetimage(chart, size.width, size.height);
        EXPECT_EQ(messages.take(), c.said) << c.kind << ", method " << c.method;
    }
}

TEST(Properties, SayWhichTextsAndTablesAreMissing)
{
    Messages messages;
    const HostChart graph, polar(DVOT_PGRAPH);
    DVnset(graph, DVP_nPOINTS, 3);
    // A blank between two tabs is a text of its own: it holds the place of the second point and
    // South stays with the third. The tab at the end doesn't count as an empty text either.
    DVszset(graph, DVP_szaPOINTLABELS, "North\t \tSouth\t");
    EXPECT_EQ(messages.take(), "");
    // Here nothing stands between the tabs. The empty text is skipped, which would move South to
    // the second point, and so the library says so.
    DVszset(graph, DVP_szaPOINTLABELS, "North\t\tSouth");
    EXPECT_EQ(messages.take(), "Empty texts in a list are skipped: a blank keeps their place.");

    // Both charts get the same settings, and only the polar one may complain about the location.
    // Its handle is compared with the loop variable to know which answer to expect.
    for (const DVH chart : {DVH{graph}, DVH{polar}}) {
        DVnset(chart, DVP_nSHOWTABLEANNOTATIONS, 1);
        DVnset(chart, DVP_nTABLESHOWN, 1);
        DVnset(chart, DVP_nTABLEROWS, 1);
        DVnset(chart, DVP_nTABLECOLUMNS, 1);
        DVnset(chart, DVP_nTABLELOCATION, 9);
        DVreinitialize(chart);
        EXPECT_EQ(messages.take(), chart == polar ? "This kind of chart has tables around it only." : "");
    }
}

TEST(Arrays, GrowAtOnceInLargeCharts)
{
    const HostChart graph, scientific(DVOT_SGRAPH);
    for (const DVH chart : {DVH{graph}, DVH{scientific}}) {
        DVnset(chart, DVP_nSUBSETS, 40);
        DVnset(chart, DVP_nPOINTS, 24);
        // With a null pointer DVvget returns the size in bytes. 40 subsets of 24 points are 960
        // cells, and the array still reports only four floats. One point more makes 1000 cells,
        // and the array has them all at once.
        EXPECT_EQ(DVvget(chart, DVP_faYDATA, nullptr), 4 * 4);
        DVnset(chart, DVP_nPOINTS, 25);
        EXPECT_EQ(DVvget(chart, DVP_faYDATA, nullptr), 4 * 1000);
        // Setting a count again leaves the data alone.
        const float last = 8;
        float read = 0;
        // Cell 999 is the last of the 1000, so it would be the first to go if setting the same
        // count again made the array anew.
        DVvsetcell(chart, DVP_faYDATA, 999, &last);
        DVnset(chart, DVP_nPOINTS, 25);
        DVvgetcell(chart, DVP_faYDATA, 999, &read);
        EXPECT_EQ(read, last);
        // No chart has that many cells, but the count is kept.
        EXPECT_EQ(DVnset(chart, DVP_nPOINTS, 2'000'000'000), 1);
        EXPECT_EQ(DVnget(chart, DVP_nPOINTS), 2'000'000'000);
    }
}

TEST(Arrays, TakeRangesAndFillValues)
{
    const HostChart chart;
    const float values[] = {1, 2, 3, 4}, fill = 9;
    DVvset(chart, DVP_faYDATA, values, 4);
    // Asks for the size in bytes first and then lets the library fill a vector of just that
    // length, so that the comparisons below see the length of the array as well as its values.
    const auto cells = [&] {
        std::vector<float> result(
            static_cast<std::size_t>(DVvget(chart, DVP_faYDATA, nullptr)) / sizeof(float));
        DVvget(chart, DVP_faYDATA, result.data());
        return result;
    };
    // Without data the fill value goes to the cells of the range, 5 and 6. Cell 4 lies between the
    // old end and the range and becomes 0, not 9.
    EXPECT_EQ(DVvsetEx(chart, DVP_faYDATA, 5, 2, nullptr, &fill), 1);
    EXPECT_EQ(cells(), (std::vector<float>{1, 2, 3, 4, 0, 9, 9}));
    // Where there are data the fill value is ignored. Reading starts at the first value of the
    // source, not at the one with the number of the cell: cells 1 and 2 get 1 and 2.
    EXPECT_EQ(DVvsetEx(chart, DVP_faYDATA, 1, 2, values, &fill), 1);
    EXPECT_EQ(cells(), (std::vector<float>{1, 1, 2, 4, 0, 9, 9}));
    // With neither data nor a fill value the array still grows to take in the range, and cell 7
    // becomes 0. The two calls after it fail: a start before the array, and one so high that
    // adding the count would overflow.
    EXPECT_EQ(DVvsetEx(chart, DVP_faYDATA, 7, 1, nullptr, nullptr), 1);
    EXPECT_EQ(DVvsetEx(chart, DVP_faYDATA, -1, 3, values, nullptr), 0);
    EXPECT_EQ(DVvsetEx(chart, DVP_faYDATA, 2147483647, 1, values, nullptr), 0);
    // A negative count is accepted and changes nothing, as the comparison after it shows: there
    // are still eight cells.
    EXPECT_EQ(DVvsetEx(chart, DVP_faYDATA, 0, -1, nullptr, nullptr), 1);
    EXPECT_EQ(cells(), (std::vector<float>{1, 1, 2, 4, 0, 9, 9, 0}));

    float read[3] = {-1, -1, -1}; // past the end come zeros
    EXPECT_EQ(DVvgetEx(chart, DVP_faYDATA, 6, 3, read), 1);
    EXPECT_EQ(std::vector<float>(read, read + 3), (std::vector<float>{9, 0, 0}));
    EXPECT_EQ(DVvgetEx(chart, DVP_faYDATA, -1, 3, read), 0);

    const float seven = 7.9f, nothing = -3;
    // Cell -1 stands for the length of the array. The number is given in the type of the cells, so
    // 7.9 is cut to 7 cells, and anything negative empties the array.
    EXPECT_EQ(DVvsetcell(chart, DVP_faYDATA, -1, &seven), 1);
    EXPECT_EQ(cells().size(), 7u);
    EXPECT_EQ(DVvsetcell(chart, DVP_faYDATA, -1, &nothing), 1);
    EXPECT_TRUE(cells().empty());
}

TEST(Arrays, ExchangeLabelsAsOneText)
{
    const HostChart chart;
    DVnset(chart, DVP_nSUBSETS, 3);
    // Four labels are set for three subsets, and reading the property as a text gives three, each
    // with a tab after it. These are six characters, and the six question marks after them must
    // stay untouched.
    EXPECT_EQ(DVszset(chart, DVP_szaSUBSETLABELS, "A\tB\tC\tD"), 1);
    char buffer[32] = "????????????";
    EXPECT_EQ(DVszget(chart, DVP_szaSUBSETLABELS, buffer), 1);
    EXPECT_STREQ(buffer, "A\tB\tC\t??????"); // no zero of its own
    EXPECT_EQ(DVvgetEx(chart, DVP_szaSUBSETLABELS, 0, 0, nullptr), 3);
    // The text has one label for a range of two. Label 1 becomes Q and the list ends there: "A",
    // tab, "Q", tab are the four bytes that the next line expects.
    EXPECT_EQ(DVvsetEx(chart, DVP_szaSUBSETLABELS, 1, 2, "Q", nullptr), 1);
    EXPECT_EQ(DVvget(chart, DVP_szaSUBSETLABELS, nullptr), 4); // a short text ends the list
    // The length of a list of labels is given as a text. It is read like a number with blanks and
    // a sign before it, up to the first character that is no digit: here 6.
    EXPECT_EQ(DVvsetcell(chart, DVP_szaSUBSETLABELS, -1, " +6x"), 1);
    EXPECT_EQ(DVvgetEx(chart, DVP_szaSUBSETLABELS, 0, 0, nullptr), 6);
}

/// The cell that a subset and a point name depends on what the array holds.
TEST(Arrays, FindCellsBySubsetAndPoint)
{
    // With 4 subsets, 10 points and 7 table columns, subset 2 and point 3 mean cell 2 * 10 + 3 =
    // 23, or 3 * 4 + 2 = 14 where points come first. In a table it is 2 * 7 + 3 = 17, and in the
    // array with rows of 30 the cell is 30 * 30 = 900 for row 30. A cell of -1 means that the call
    // must fail, as for products beyond 32 bits.
    const struct {
        int kind, subsetMajor;
        uint32_t id;
        int subset, point, cell;
    } cases[] = {
        {DVOT_SGRAPH, 1, DVP_naCELLPOINTTYPES, 2, 3, 23},
        {DVOT_SGRAPH, 0, DVP_naCELLPOINTTYPES, 2, 3, 14},
        {DVOT_SGRAPH, 1, DVP_naTABLECELLTYPES, 2, 3, 17},
        {DVOT_SGRAPH, 1, DVP_naTABLECELLALIGNMENTS, 2, 3, 17},
        {DVOT_SGRAPH, 1, DVP_naTABLECELLHOTSPOTFLAGS, 2, 3, 17},
        {DVOT_SGRAPH, 1, DVP_dwaTABLECOLORS, 2, 3, 17},
        {DVOT_SGRAPH, 1, DVP_naTABLE30A, 30, 0, 900},
        {DVOT_SGRAPH, 1, DVP_naTABLE30A, 31, 0, -1},
        {DVOT_SGRAPH, 1, DVP_naCELLPOINTTYPES, 2147483647, 9, -1},
    };
    for (const auto& c : cases) {
        const HostChart chart(c.kind);
        DVnset(chart, DVP_nSUBSETS, 4);
        DVnset(chart, DVP_nPOINTS, 10);
        DVnset(chart, DVP_nSUBSETMAJOR, c.subsetMajor);
        DVnset(chart, DVP_nTABLECOLUMNS, 7);
        const int value = 5;
        int read = 0;
        EXPECT_EQ(DVvsetcellEx(chart, c.id, c.subset, c.point, &value), c.cell >= 0) << c.id;
        if (c.cell >= 0) {
            // The array grows just far enough to hold the cell: cell 23 makes 24 cells of 4 bytes.
            EXPECT_EQ(DVvget(chart, c.id, nullptr), 4 * (c.cell + 1)) << c.id;
            EXPECT_EQ(DVvgetcellEx(chart, c.id, c.subset, c.point, &read), 1);
            EXPECT_EQ(read, value);
        }
    }
    // A category graph has one x value for each point.
    const HostChart graph;
    DVnset(graph, DVP_nSUBSETS, 4);
    const float x = 3;
    // The subset is ignored here: point 3 is cell 3, so four floats are enough.
    EXPECT_EQ(DVvsetcellEx(graph, DVP_faXDATA, 2, 3, &x), 1);
    EXPECT_EQ(DVvget(graph, DVP_faXDATA, nullptr), 4 * 4);
}

TEST(Arrays, ScrollAppendedPointsIn)
{
    const HostChart chart(DVOT_SGRAPH);
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 3);
    const float values[] = {1, 2, 3, 4, 5, 6}, fresh[] = {7, 8};
    const double missing = -1;
    DVvset(chart, DVP_faYDATA, values, 6);
    DVvset(chart, DVP_dYNULLVALUE, &missing, 1);
    const auto cells = [&] {
        std::vector<float> result(6);
        EXPECT_EQ(DVvget(chart, DVP_faYDATA, nullptr), 24);
        DVvget(chart, DVP_faYDATA, result.data());
        return result;
    };
    // Each subset moves one place to the left and gets its own new value at its end: 1 2 3 becomes
    // 2 3 7, and 4 5 6 becomes 5 6 8.
    EXPECT_EQ(DVvset(chart, DVP_blkAPPENDEDYDATA, fresh, 1), 1);
    EXPECT_EQ(cells(), (std::vector<float>{2, 3, 7, 5, 6, 8}));
    EXPECT_EQ(DVvset(chart, DVP_blkAPPENDEDYDATA, nullptr, 1), 1);
    EXPECT_EQ(cells(), (std::vector<float>{3, 7, -1, 6, 8, -1}));
    DVnset(chart, DVP_nAPPENDATEND, 0); // not a scientific graph's to choose
    // Four new points are more than the three that a subset has. The call returns 1, but no cell
    // moves.
    EXPECT_EQ(DVvset(chart, DVP_blkAPPENDEDYDATA, fresh, 4), 1);
    EXPECT_EQ(cells(), (std::vector<float>{3, 7, -1, 6, 8, -1}));
}

TEST(Arrays, HaveGapsWhereNothingIsAppended)
{
    // "isDouble" is the id of the property that switches the chart to its double precision array,
    // or 0 for the single precision one. It is set before the values, so that these go where the
    // chart looks for them.
    const struct {
        int kind;
        uint32_t missing, values, appended, isDouble;
    } cases[] = {
        {DVOT_SGRAPH, DVP_dXNULLVALUE, DVP_faXDATA, DVP_blkAPPENDEDXDATA, 0},
        {DVOT_SGRAPH, DVP_dXNULLVALUE, DVP_daXDATA, DVP_blkAPPENDEDXDATADOUBLE, DVP_nXDATADOUBLE},
        {DVOT_GRAPH, DVP_dYNULLVALUE, DVP_daYDATA, DVP_blkAPPENDEDYDATADOUBLE, DVP_nYDATADOUBLE},
        {DVOT_SGRAPH3D, DVP_dZNULLVALUE, DVP_faZDATA, DVP_blkAPPENDEDZDATA, 0},
        {DVOT_SGRAPH3D, DVP_dZNULLVALUE, DVP_daZDATA, DVP_blkAPPENDEDZDATADOUBLE, DVP_nZDATADOUBLE},
    };
    for (const auto& c : cases) {
        const HostChart chart(c.kind);
        const double missing = -7, zeros[2] = {};
        DVnset(chart, DVP_nSUBSETS, 1);
        DVnset(chart, DVP_nPOINTS, 2);
        if (c.isDouble)
            DVnset(chart, c.isDouble, 1);
        DVvset(chart, c.missing, &missing, 1);
        DVvset(chart, c.values, zeros, 2);
        DVvset(chart, c.appended, nullptr, 1);
        float last = 0;
        double lastDouble = 0;
        // Cell 1 is the last of the two points, where the appended gap must be. The variable has
        // to match the type of the cells, as the call gets only an untyped pointer.
        DVvgetcell(chart, c.values, 1, c.isDouble ? static_cast<void*>(&lastDouble) : &last);
        EXPECT_EQ(c.isDouble ? lastDouble : static_cast<double>(last), missing) << c.values;
    }
}

TEST(Arrays, ScrollLabelsInThatComeWithNewPoints)
{
    // Only two labels are given. The points after them are named by their numbers, also when the
    // list scrolls: after one step it begins with b, 3, 4 and ends with the new label.
    for (const int points : {4, 1000}) {
        const HostChart chart;
        DVnset(chart, DVP_nSUBSETS, 1);
        DVnset(chart, DVP_nPOINTS, points);
        DVszset(chart, DVP_szaPOINTLABELS, "a\tb");
        DVreinitialize(chart);
        EXPECT_EQ(DVvset(chart, DVP_blkAPPENDEDPOINTLABELS, "10:05", 1), 1);
        std::string labels(static_cast<std::size_t>(DVvget(chart, DVP_szaPOINTLABELS, nullptr)), ' ');
        DVvget(chart, DVP_szaPOINTLABELS, labels.data());
        EXPECT_TRUE(labels.starts_with("b\t3\t4\t")) << labels;
        EXPECT_TRUE(labels.ends_with(std::to_string(points) + "\t10:05\t")) << labels;

        DVnset(chart, DVP_nAPPENDATEND, 0);
        // The new label goes in at the front and the last one drops out. The text is one character
        // shorter than before, so the end of the buffer is old, and only its beginning is
        // compared.
        EXPECT_EQ(DVvset(chart, DVP_blkAPPENDEDPOINTLABELS, "9:55", 1), 1);
        DVvget(chart, DVP_szaPOINTLABELS, labels.data());
        EXPECT_TRUE(labels.starts_with("9:55\tb\t3\t")) << labels;
    }
}

TEST(Properties, TellWherePartsOfAPictureAreThatNoWindowShows)
{
    const HostChart chart(DVOT_SGRAPH);
    DVreinitialize(chart);
    DVresetimage(chart, 800, 500);
    DVRECT area = {}, band = {};
    DVvget(chart, DVP_rcPLOTAREA, &area);
    DVvget(chart, DVP_rcWORKINGAXISBAND, &band);
    EXPECT_TRUE(area.left > 0 && area.left < 400 && area.right > 400 && area.right <= 800);
    EXPECT_TRUE(area.top > 0 && area.top < 250 && area.bottom > 250 && area.bottom < 500);
    EXPECT_EQ(band.bottom, area.bottom);
    int32_t axis = 0, x = area.left, y = area.bottom;
    double valueX = 0, valueY = 0;
    EXPECT_EQ(DVconvpixeltograph(chart, &axis, &x, &y, &valueX, &valueY, 0, 0, 0), 1);
}

TEST(Properties, OfMarginsMoveOneEdgeEach)
{
    const struct {
        uint32_t id;
        int32_t DVRECT::*edge;
        int inward;
    } cases[] = {
        {DVP_nLEFTMARGIN, &DVRECT::left, 1},
        {DVP_nTOPMARGIN, &DVRECT::top, 1},
        {DVP_nRIGHTMARGIN, &DVRECT::right, -1},
        {DVP_nBOTTOMMARGIN, &DVRECT::bottom, -1},
        {DVP_dPLOTAREALEFTINSET, &DVRECT::left, 1},
        {DVP_dPLOTAREARIGHTINSET, &DVRECT::right, -1},
    };
    // Each id takes only one of the two calls below, depending on whether it is a whole number or
    // a double, and the call of the other type has no effect on it.
    for (const auto& c : cases) {
        const HostChart chart(DVOT_SGRAPH);
        const auto plotArea = [&] {
            DVRECT area = {};
            DVreinitialize(chart);
            DVresetimage(chart, 800, 500);
            DVvget(chart, DVP_rcPLOTAREA, &area);
            return area;
        };
        DVRECT area = plotArea();
        // Margins are counted in hundredths, insets in whole widths.
        const double inset = 5;
        DVnset(chart, c.id, 500);
        DVvset(chart, c.id, &inset, 1);
        const DVRECT smaller = plotArea();
        // "inward" turns the movement of either side into a positive number of pixels: a left edge
        // grows, a right edge shrinks.
        EXPECT_GT((smaller.*c.edge - area.*c.edge) * c.inward, 15) << c.id;
        // Once the moved edge is copied over, the two rectangles must be the same in every byte,
        // which proves that the other three edges stayed where they were.
        area.*c.edge = smaller.*c.edge;
        EXPECT_EQ(std::memcmp(&area, &smaller, sizeof area), 0) << c.id;
    }
}

TEST(Properties, OfTextSizesStayWithinWhatPicturesHold)
{
    const HostChart chart(DVOT_SGRAPH3D);
    for (const float factor : {0.f, 0.001f, 1e30f, -1e30f}) {
        for (const uint32_t id : {DVP_fAXISTITLETEXTSCALE, DVP_fLEGENDTEXTSCALE, DVP_fLABELTEXTSCALE})
            EXPECT_EQ(DVvset(chart, id, &factor, 1), 1) << id;
        EXPECT_EQ(DVreinitialize(chart), 1);
        EXPECT_EQ(DVresetimage(chart, 400, 300), 1) << factor;
        float kept = 0;
        DVvget(chart, DVP_fLEGENDTEXTSCALE, &kept);
        // Factors from 0 up to below 100 come back unchanged, here 0 and 0.001. The huge and the
        // negative one become 1, and a picture can be drawn with all four.
        EXPECT_EQ(kept, factor >= 0 && factor < 100 ? factor : 1);
    }
}

TEST(Arrays, HoldTheColorsAndPolygonsOfASurface)
{
    const HostChart chart(DVOT_SGRAPH3D), graph;
    const int color = 0x123456;
    int read = 0;
    // The surface takes all of these cells and the graph only 4999, so the limit for colors
    // depends on the kind of chart.
    for (const int cell : {32000, 32001, 32002, 4999}) {
        EXPECT_EQ(DVvsetcell(chart, DVP_dwaSUBSETCOLORS, cell, &color), 1) << cell;
        EXPECT_EQ(DVvgetcell(chart, DVP_dwaSUBSETCOLORS, cell, &read), 1) << cell;
        EXPECT_EQ(read, color);
        EXPECT_EQ(DVvsetcell(graph, DVP_dwaSUBSETCOLORS, cell, &color), cell == 4999) << cell;
    }
    const DVPOLYGON polygons[2] = {};
    EXPECT_EQ(DVvset(chart, DVP_staPOLYGONS, polygons, 2), 1);
    EXPECT_EQ(DVvset(chart, DVP_staPOLYGONS, polygons, -1), 1);
    EXPECT_EQ(DVvset(chart, DVP_staPOLYGONS, polygons, INT32_MAX), 0) << "more than any chart holds";
    EXPECT_EQ(DVvget(chart, DVP_staPOLYGONS, nullptr), -1);
}
