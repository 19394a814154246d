/*
 * Checks where the library finds its texts. Because it looks only once in a process, each test
 * runs in two: the first prepares files or a working folder and calls runAgain(), and the second,
 * told apart by isSecondProcess(), checks the texts it gets.
 */
#include "HostChart.h"
#include "platform/SecondProcess.h"

#include <dlfcn.h>
#include <filesystem>
#include <fstream>

namespace {

constexpr int PRINT = 62122, GRAPH = 62003;

std::string textOf(int id)
{
    Messages messages;
    DVDebugOutput(id);
    return messages.take();
}

/// The library looks for texts once, when its first chart is made.
TEST(Language, ComesFromAFileBesideTheLibraryOrFromTheSettings)
{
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
    // The unnamed stream closes at the end of the statement, so the file is complete before the
    // second process reads it.
    std::ofstream(folder + "kv932x.txt") << GRAPH << "\tグラフ\n";
    std::ofstream(folder + "settings.ini") << "[talvordl]\ntexts=" << folder << "kv932x.txt\n";
    runAgain("DVPLATFORM_INI=" + folder + "settings.ini");
}

/// Hosts load it by a relative path, and go elsewhere.
TEST(Language, StaysBesideTheLibrary)
{
    if (!isSecondProcess()) {
        Dl_info library = {};
        ASSERT_NE(dladdr(reinterpret_cast<const void*>(&DVcreate), &library), 0);
        const std::filesystem::path path = library.dli_fname;
        return runAgain("LD_LIBRARY_PATH=.", "cd '" + path.parent_path().string() + "' && ");
    }
    // Leaves the folder before the first text is asked for, so the relative path no longer leads
    // to the library.
    std::filesystem::current_path("/");
    EXPECT_EQ(textOf(PRINT), "Print ");
}

} // namespace
