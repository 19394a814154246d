/*
 * Moves the common settings of a chart through the DVGLOBAL record and checks what arrives. One
 * test carries them from a pie to a graph, with texts that are too long, unterminated or padded
 * with blanks. The other fills the record by way of two tables that pair places in the record with
 * property numbers, then compares the properties and finally the whole record, byte for byte. Both
 * go through DVsetglobal and DVgetglobal, which return 1 on success.
 */
#include "HostChart.h"

#include <cstddef>
#include <cstring>
#include <gtest/gtest.h>
#include <string>

// Hosts of other languages build the records by hand.
static_assert(sizeof(DVGLOBAL) == 776 && offsetof(DVGLOBAL, page) == 156 && offsetof(DVGLOBAL, mono) == 184 &&
              offsetof(DVGLOBAL, maintitlefont) == 312 && offsetof(DVGLOBAL, subsetlabelhotspots) == 768);
// A field added to one of these records, or a change in its padding, stops the build here instead
// of shifting what a host reads.
static_assert(sizeof(DVHOTSPOT) == 28 && sizeof(DVLABEL) == 64 && sizeof(DVPOLYGON) == 64 &&
              sizeof(DVEXTRAAXIS) == 120 && sizeof(DVHIT) == 24);

TEST(GlobalSettings, TravelFromOneChartToAnother)
{
    const HostChart pie(DVOT_PIECHART), graph;
    DVszset(pie, DVP_szMAINTITLE, std::string(100, 't').c_str());
    DVszset(pie, DVP_szLABELFONT, std::string(48, 'f').c_str());
    DVnset(pie, DVP_dwUSERTABLEBACKCOLOR, -1);
    DVnset(pie, DVP_nPOINTLABELHOTSPOTS, 3);

    DVGLOBAL settings;
    // Filled with a visible character, so that a field left unwritten, or a text without its end,
    // cannot pass for an empty one.
    std::memset(&settings, '?', sizeof settings);
    EXPECT_EQ(DVgetglobal(pie, &settings), 1);
    EXPECT_EQ(settings.type, DVOT_PIECHART);
    // The record keeps 47 letters and the closing zero, so the title of 100 is cut, and so is the
    // font name of 48, which is too long by just one.
    EXPECT_EQ(settings.maintitle, std::string(47, 't'));
    EXPECT_EQ(settings.labelfont.face, std::string(47, 'f'));
    // Eight bytes are the four letters, two blanks, the tab and the closing zero. The graph must
    // give back "Word" without the blanks and the tab.
    std::memcpy(settings.subtitle, "Word  \t", 8);
    std::memset(settings.usertablefont, 'u', sizeof settings.usertablefont); // without an end
    settings.subsets = 0;

    EXPECT_EQ(DVsetglobal(graph, &settings), 1);
    // The record still says pie, but a chart keeps the kind it was made with.
    EXPECT_EQ(DVnget(graph, DVP_nOBJECTTYPE), DVOT_GRAPH);
    EXPECT_EQ(DVnget(graph, DVP_dwUSERTABLEBACKCOLOR), -1);
    EXPECT_EQ(DVnget(graph, DVP_nPOINTLABELHOTSPOTS), 3);
    EXPECT_EQ(DVnget(graph, DVP_nSUBSETS), 0); // until the next DVreinitialize
    char text[256];
    DVszget(graph, DVP_szSUBTITLE, text);
    EXPECT_STREQ(text, "Word");
    DVszget(graph, DVP_szUSERTABLEFONT, text);
    EXPECT_EQ(text, std::string(47, 'u'));
}

namespace {

/// Where the record of the common settings holds a property.
struct RecordField {
    std::size_t offset;
    std::uint32_t first;
    int count = 1; ///< of properties that follow each other there
    // Applies to property numbers only; in the record the values lie four bytes apart. The seven
    // colors from `mono`, at 184, thus lie at 184, 188 and so on up to 208, while their property
    // numbers rise by 5 each time.
    int step = 5;  ///< from one number to the next
};

constexpr RecordField kNumbers[] = {
    {offsetof(DVGLOBAL, subsets), DVP_nSUBSETS},
    {offsetof(DVGLOBAL, points), DVP_nPOINTS},
    {offsetof(DVGLOBAL, monowithsymbols), DVP_nMONOWITHSYMBOLS},
    {offsetof(DVGLOBAL, printorientation), DVP_nPRINTORIENTATION},
    {offsetof(DVGLOBAL, cachedbitmapused), DVP_nCACHEDBITMAPUSED},
    {offsetof(DVGLOBAL, datashadows), DVP_nDATASHADOWS},
    {offsetof(DVGLOBAL, customizeallowed), DVP_nCUSTOMIZEALLOWED},
    {offsetof(DVGLOBAL, exportallowed), DVP_nEXPORTALLOWED},
    {offsetof(DVGLOBAL, maximizeallowed), DVP_nMAXIMIZEALLOWED},
    {offsetof(DVGLOBAL, popupmenuallowed), DVP_nPOPUPMENUALLOWED},
    {offsetof(DVGLOBAL, interactionmode), DVP_nINTERACTIONMODE},
    {offsetof(DVGLOBAL, pagewidth), DVP_nPAGEWIDTH},
    {offsetof(DVGLOBAL, pageheight), DVP_nPAGEHEIGHT},
    {offsetof(DVGLOBAL, usersetactive), DVP_nUSERSETACTIVE},
    {offsetof(DVGLOBAL, viewingstyle), DVP_nVIEWINGSTYLE},
    {offsetof(DVGLOBAL, userviewingstyle), DVP_nUSERVIEWINGSTYLE},
    {offsetof(DVGLOBAL, mono), DVP_dwMONODESKBACKCOLOR, 7},
    {offsetof(DVGLOBAL, usermono), DVP_dwUSERMONODESKBACKCOLOR, 7},
    {offsetof(DVGLOBAL, color), DVP_dwDESKBACKCOLOR, 7},
    {offsetof(DVGLOBAL, usercolor), DVP_dwUSERDESKBACKCOLOR, 7},
    {offsetof(DVGLOBAL, precision), DVP_nDATAPRECISION},
    {offsetof(DVGLOBAL, userprecision), DVP_nUSERDATAPRECISION},
    {offsetof(DVGLOBAL, fontsize), DVP_nFONTSIZE},
    {offsetof(DVGLOBAL, userfontsize), DVP_nUSERFONTSIZE},
    {offsetof(DVGLOBAL, maintitlefont.bold), DVP_nMAINTITLEBOLD, 3},
    {offsetof(DVGLOBAL, usermaintitlefont.bold), DVP_nUSERMAINTITLEBOLD, 3},
    {offsetof(DVGLOBAL, subtitlefont.bold), DVP_nSUBTITLEBOLD, 3},
    {offsetof(DVGLOBAL, usersubtitlefont.bold), DVP_nUSERSUBTITLEBOLD, 3},
    {offsetof(DVGLOBAL, labelfont.bold), DVP_nLABELBOLD, 3},
    {offsetof(DVGLOBAL, userlabelfont.bold), DVP_nUSERLABELBOLD, 3},
    {offsetof(DVGLOBAL, subsetlabelhotspots), DVP_nSUBSETLABELHOTSPOTS},
    {offsetof(DVGLOBAL, pointlabelhotspots), DVP_nPOINTLABELHOTSPOTS},
};
// For fonts the text is the name at the start of the font's own record. The flags from `bold` on
// are numbers and stand in the table above.
constexpr RecordField kTexts[] = {
    {offsetof(DVGLOBAL, maintitle), DVP_szMAINTITLE},
    {offsetof(DVGLOBAL, subtitle), DVP_szSUBTITLE},
    {offsetof(DVGLOBAL, maintitlefont), DVP_szMAINTITLEFONT},
    {offsetof(DVGLOBAL, usermaintitlefont), DVP_szUSERMAINTITLEFONT},
    {offsetof(DVGLOBAL, subtitlefont), DVP_szSUBTITLEFONT},
    {offsetof(DVGLOBAL, usersubtitlefont), DVP_szUSERSUBTITLEFONT},
    {offsetof(DVGLOBAL, labelfont), DVP_szLABELFONT},
    {offsetof(DVGLOBAL, userlabelfont), DVP_szUSERLABELFONT},
    {offsetof(DVGLOBAL, tablefont), DVP_szTABLEFONT},
    {offsetof(DVGLOBAL, usertablefont), DVP_szUSERTABLEFONT},
};

} // namespace

TEST(GlobalSettings, AreThePropertiesWithTheirNames)
{
    DVGLOBAL record = {};
    auto* const bytes = reinterpret_cast<char*>(&record);
    // Each number and text tells its place.
    for (const RecordField& field : kNumbers)
        for (int i = 0; i < field.count; ++i) {
            // Each number is its own offset, so two fields that were swapped, or a wrong property
            // number, cannot yield the expected value. Many are odd for their setting, a flag for
            // bold type for instance, and must still come through unchanged.
            const int place = static_cast<int>(field.offset) + 4 * i;
            std::memcpy(bytes + place, &place, sizeof place);
        }
    for (const RecordField& field : kTexts)
        std::strcpy(bytes + field.offset, ("at " + std::to_string(field.offset)).c_str());
    record.page = {1, 2, 3, 4};
    // Must match the kind of chart made below: the kind is not taken over from a record, so any
    // other would come back changed and fail the final comparison.
    record.type = DVOT_SGRAPH;

    const HostChart chart(DVOT_SGRAPH);
    ASSERT_EQ(DVsetglobal(chart, &record), 1);
    for (const RecordField& field : kNumbers)
        for (int i = 0; i < field.count; ++i)
            EXPECT_EQ(DVnget(chart, field.first + static_cast<std::uint32_t>(field.step * i)),
                static_cast<int>(field.offset) + 4 * i);
    for (const RecordField& field : kTexts) {
        char text[256] = {};
        DVszget(chart, field.first, text);
        EXPECT_EQ(text, "at " + std::to_string(field.offset));
    }
    // Starts as zeros like the first record, because the comparison also covers the bytes behind
    // the end of each text.
    DVGLOBAL back = {};
    ASSERT_EQ(DVgetglobal(chart, &back), 1);
    EXPECT_EQ(std::memcmp(&back, &record, sizeof record), 0);
}
