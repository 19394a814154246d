#include "HostChart.h"

#include <cstddef>
#include <cstring>
#include <gtest/gtest.h>

// Hosts of other languages build the records by hand.
static_assert(sizeof(DVGLOBAL) == 776 && offsetof(DVGLOBAL, page) == 156 && offsetof(DVGLOBAL, mono) == 184 &&
              offsetof(DVGLOBAL, maintitlefont) == 312 && offsetof(DVGLOBAL, subsetlabelhotspots) == 768);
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
    std::memset(&settings, '?', sizeof settings);
    EXPECT_EQ(DVgetglobal(pie, &settings), 1);
    EXPECT_EQ(settings.type, DVOT_PIECHART);
    EXPECT_EQ(settings.maintitle, std::string(47, 't'));
    EXPECT_EQ(settings.labelfont.face, std::string(47, 'f'));
    std::memcpy(settings.subtitle, "Word  \t", 8);
    std::memset(settings.usertablefont, 'u', sizeof settings.usertablefont); // without an end
    settings.subsets = 0;

    EXPECT_EQ(DVsetglobal(graph, &settings), 1);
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
