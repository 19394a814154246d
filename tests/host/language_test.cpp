#include "HostChart.h"
#include "platform/SecondProcess.h"

#include <fstream>

namespace {

std::string textOf(int id)
{
    Messages messages;
    DVDebugOutput(id);
    return messages.take();
}

/// The library looks for texts once, when its first chart is made.
TEST(Language, ComesFromAFileBesideTheLibraryOrFromTheSettings)
{
    constexpr int PRINT = 62122, GRAPH = 62003;
    if (isSecondProcess()) {
        EXPECT_EQ(textOf(GRAPH), "グラフ");
        EXPECT_EQ(textOf(PRINT), "Print ") << "what it lacks comes from the installed file";
        for (const int kind : kKinds)
            EXPECT_EQ(DVnget(HostChart(kind), DVP_nCHARACTERSET), 128);
        return;
    }
    EXPECT_EQ(textOf(GRAPH), "Graph");
    EXPECT_EQ(textOf(PRINT), "Print ");
    EXPECT_EQ(DVnget(HostChart(), DVP_nCHARACTERSET), 0);

    const std::string folder = testing::TempDir();
    std::ofstream(folder + "kv932x.txt") << GRAPH << "\tグラフ\n";
    std::ofstream(folder + "settings.ini") << "[talvordl]\ntexts=" << folder << "kv932x.txt\n";
    runAgain("DVPLATFORM_INI=" + folder + "settings.ini");
}

} // namespace
