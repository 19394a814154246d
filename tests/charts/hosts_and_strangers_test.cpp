#include "base/Debug.h"
#include "dvhost.h"
#include "interface/Library.h"
#include "tests/platform/SecondProcess.h"

#include <QCoreApplication>

#include <array>

namespace {

constexpr DVRECT kPlace = {0, 0, 400, 300};

// States may hold longer texts than hosts can set and have room for.
TEST(Texts, FitTheBufferOfTheHostWhereverTheyCameFrom)
{
    const DVH chart = DVcreate(DVOT_GRAPH, 0, &kPlace, 0, 1);
    Library::get().charts.find(chart)->szMainTitle.assign(4000, 'x');
    std::array<char, 300> buffer;
    buffer.fill('-');
    EXPECT_EQ(DVszget(chart, DVP_szMAINTITLE, buffer.data()), 1);
    EXPECT_EQ(std::string(buffer.data()), std::string(255, 'x'));
    EXPECT_EQ(buffer[256], '-');
    DVdestroy(chart);
}

// Sanitizers see what overflows.
TEST(Texts, OfAnySizeLeaveAPicture)
{
    constexpr uint32_t scales[] = {DVP_fBASETEXTSCALE, DVP_fTITLETEXTSCALE, DVP_fTOPLINETEXTSCALE,
        DVP_fBOTTOMLINETEXTSCALE, DVP_fLABELTEXTSCALE, DVP_fAXISTITLETEXTSCALE, DVP_fLEGENDTEXTSCALE,
        DVP_fDATATABLETEXTSCALE};
    constexpr DVSIZE size = {400, 300};
    for (const int kind : {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D})
        for (const uint32_t scale : scales)
            for (const float value : {1e30f, -1e30f}) {
                const DVH chart = DVcreate(kind, 0, &kPlace, 0, 1);
                DVvset(chart, scale, &value, 1);
                DVreinitialize(chart);
                DVHGLOBAL picture = 0;
                EXPECT_GT(DVcopypngtohglobal(chart, &size, &picture), 0) << kind << ' ' << scale;
                dvhost_free(picture);
                DVdestroy(chart);
            }
}

// Without letters a chart is worth nothing, and a host without them would not notice.
TEST(Creation, FailsWhereTheHostsApplicationCannotDraw)
{
    if (!isSecondProcess())
        return runAgain("");
    static int count = 0;
    const QCoreApplication application(count, nullptr);
    std::string said;
    dvhost_on_debug([](const char* text, void* to) { *static_cast<std::string*>(to) += text; }, &said);
    debugOutput = 1;
    EXPECT_EQ(DVcreate(DVOT_GRAPH, 0, &kPlace, 0, 1), 0);
    EXPECT_NE(said.find("QGuiApplication"), std::string::npos);
    dvhost_on_debug(nullptr, nullptr);
}

} // namespace
