#include "HostChart.h"
#include "catalogue.h"
#include "dvmsg.h"

#include <cstring>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <iterator>
#include <string>

namespace {

std::string take(DVHGLOBAL block)
{
    std::string bytes(static_cast<const char*>(dvhost_lock(block)), dvhost_size(block));
    dvhost_free(block);
    return bytes;
}

std::string stateOf(DVH chart)
{
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    EXPECT_EQ(DVstore(chart, &block, &size), 1);
    std::string state = take(block);
    EXPECT_EQ(state.size(), size);
    return state;
}

int32_t load(DVH chart, const std::string& state)
{
    const DVHGLOBAL block = dvhost_alloc(state.size());
    std::memcpy(dvhost_lock(block), state.data(), state.size());
    const int32_t result = DVload(chart, &block);
    dvhost_free(block);
    return result;
}

/// Something in every setting, and data.
void furnish(DVH chart, int kind)
{
    for (const uint32_t id : catalogue::kIntegers)
        if (DVValidateProperty(kind, id) && id != DVP_nDEBUGOUTPUTON)
            DVnset(chart, id, 1 + static_cast<int>(id % 3));
    for (const auto& [id, longest] : catalogue::kTexts)
        if (DVValidateProperty(kind, id))
            DVszset(chart, id, std::to_string(id).c_str());
    const float numbers[] = {5, 3, 8, 1, 9, 2};
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 3);
    DVvset(chart, DVP_faXDATA, numbers, 6);
    DVvset(chart, DVP_faYDATA, numbers, 6);
    DVszset(chart, DVP_szaPOINTLABELS, "one\ttwo\tthree");
}

class SavedCharts : public testing::Test {
protected:
    SavedCharts() { furnish(chart, DVOT_PIECHART); }
    ~SavedCharts() override { dvhost_destroy(window); }

    std::string contents() const
    {
        std::ifstream in(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }

    const std::string file = testing::TempDir() + "chart.dat";
    const HostChart chart{DVOT_PIECHART};
    const int32_t window = dvhost_window(0, 500, 400, 0, nullptr, nullptr);
};

} // namespace

TEST(SavedState, ComesBackByteForByte)
{
    const int32_t window = dvhost_window(0, 500, 400, 0, nullptr, nullptr);
    for (const int kind : kKinds) {
        for (const int32_t parent : {0, window}) {
            SCOPED_TRACE(testing::Message() << kind << (parent ? " in a window" : ""));
            const DVH original = DVcreate(kind, WS_VISIBLE, &kPlace, parent, 1);
            const DVH copy = DVcreate(kind, WS_VISIBLE, &kPlace, parent, 2);
            furnish(original, kind);
            const std::string state = stateOf(original);
            EXPECT_EQ(load(copy, state), 1);
            EXPECT_TRUE(stateOf(copy) == state);
            EXPECT_EQ(DVdestroy(original), 1);
            EXPECT_EQ(DVdestroy(copy), 1);
        }
    }
    dvhost_destroy(window);
}

/// Other programs read the margin as the two limits that it stands for.
TEST(SavedState, HoldsTheLimitsOfPlottedCoordinates)
{
    const float limits[] = {10 - 1234, 4990 + 1234};
    const std::string bytes(reinterpret_cast<const char*>(limits), sizeof limits);
    for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH}) {
        const HostChart chart(kind), copy(kind);
        DVnset(chart, DVP_nPLOTCLIPMARGIN, 1234);
        EXPECT_NE(stateOf(chart).find(bytes), std::string::npos) << kind;
        EXPECT_EQ(load(copy, stateOf(chart)), 1);
        EXPECT_EQ(DVnget(copy, DVP_nPLOTCLIPMARGIN), 1234) << kind;
    }
}

TEST_F(SavedCharts, ComeBackFromAFile)
{
    ASSERT_EQ(DVsavetofile(chart, file.c_str()), 1);
    EXPECT_EQ(contents().substr(0, 8), std::string("\3\0\0\0\x2E\1\0\0", 8));
    EXPECT_EQ(contents().substr(44), stateOf(chart));

    const HostChart same(DVOT_PIECHART), other(DVOT_GRAPH);
    EXPECT_EQ(DVloadfromfile(same, file.c_str()), 1);
    EXPECT_EQ(DVnget(same, DVP_nPOINTS), 3);
    EXPECT_EQ(DVloadfromfile(other, file.c_str()), 0);
    EXPECT_EQ(DVnget(other, DVP_nPOINTS), 4);

    const DVH created = DVcreatefromfile(file.c_str(), window, &kPlace, 1);
    EXPECT_EQ(DVnget(created, DVP_nOBJECTTYPE), DVOT_PIECHART);
    EXPECT_EQ(DVnget(created, DVP_nPOINTS), 3);
    EXPECT_EQ(DVdestroy(created), 1);
}

TEST_F(SavedCharts, AreRefusedWhenDamaged)
{
    ASSERT_EQ(DVsavetofile(chart, file.c_str()), 1);
    const std::string sound = contents();
    const HostChart victim(DVOT_PIECHART);
    const DVH own = victim;
    const struct {
        const char* what;
        std::function<void(std::string&)> damage;
    } cases[] = {
        {"empty", [](std::string& all) { all.clear(); }},
        {"header alone", [](std::string& all) { all.resize(44); }},
        {"cut", [](std::string& all) { all.resize(all.size() / 2); }},
        {"longer than it is", [](std::string& all) { std::memset(&all[8], 0x7F, 4); }},
        {"type is a chart's handle", [own](std::string& all) { std::memcpy(&all[4], &own, 4); }},
        {"millions of points without data",
            [](std::string& all) {
                const std::string counts("\2\0\0\0\3\0\0\0", 8), canvas("\x88\x13\0\0", 4);
                all.replace(all.find(canvas + canvas + counts) + 8, 8, "\2\0\0\0\xFF\xFF\xFF\x7F", 8);
            }},
        {"state of nothing",
            [](std::string& all) { std::fill(all.begin() + 64, all.end(), static_cast<char>(0xFF)); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        std::string bytes = sound;
        c.damage(bytes);
        std::ofstream(file, std::ios::binary) << bytes;
        EXPECT_EQ(DVcreatefromfile(file.c_str(), window, &kPlace, 1), 0);
        EXPECT_EQ(DVloadfromfile(victim, file.c_str()), 0);
        EXPECT_EQ(DVreset(victim), 1);
        EXPECT_EQ(DVreinitialize(victim), 1) << "still usable";
    }
}
