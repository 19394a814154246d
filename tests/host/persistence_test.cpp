/*
 * Stores charts, loads them again and compares states byte by byte, whole, cut, extended, damaged
 * and in the layouts of earlier releases. A state has a first part that other programs read too
 * and, where needed, a second one that starts with kOwnPart and holds what they do not know.
 * furnish gives a chart a distinct value in nearly every setting, so that a lost or swapped field
 * shows in the comparison. stateOf and load then carry states through memory blocks, while
 * SavedCharts does the same through a file.
 */
#include "HostChart.h"
#include "OldStates.h"
#include "catalogue.h"
#include "dvmsg.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <iterator>
#include <numeric>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr std::size_t kFileHeader = 44; ///< before the state in a file
constexpr std::size_t kVersionAt = 16;  ///< in a state
constexpr std::uint32_t kVersion = 4011;
/// Before what only this library stores, with the length of that behind it
const std::string kOwnPart = "\x9D\x41\xE7\x5B\xC2\x38\x4F\x16\xA3\x6A\x91\xF4\x0C\x7E\xD5\x2B";

// Takes over the block: its bytes are copied first, then it is freed, so the caller must not use
// the handle again.
std::string take(DVHGLOBAL block)
{
    std::string bytes(static_cast<const char*>(dvhost_lock(block)), dvhost_size(block));
    dvhost_free(block);
    return bytes;
}

// A file that cannot be opened gives an empty string.
std::string contentsOf(const std::string& file)
{
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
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

// The block stays with this function, which frees it after the call whether loading has worked or
// not. The last parameter chooses between a whole and a partial load.
int32_t load(DVH chart, const std::string& state, int32_t (*call)(DVH, const DVHGLOBAL*) = DVload)
{
    const DVHGLOBAL block = dvhost_alloc(state.size());
    std::memcpy(dvhost_lock(block), state.data(), state.size());
    const int32_t result = call(chart, &block);
    dvhost_free(block);
    return result;
}

/// A value of its own for every cell.
void fillArrays(DVH chart, int kind)
{
    for (const auto& array : catalogue::kArrays) {
        // Automatic statistics would add subsets to the chart and so change the counts that the
        // tests look for.
        if (!DVValidateProperty(kind, array.id) || array.id == DVP_naAUTOSTATSUBSETS)
            continue;
        for (int cell = 0; cell < 2; ++cell) {
            // Ten numbers are reserved for each array, so two cells of different arrays cannot be
            // equal.
            const int number = static_cast<int>(array.id) * 10 + cell;
            const auto asFloat = static_cast<float>(number);
            const double asDouble = number;
            const std::string label = std::to_string(number);
            // The order must be that of the enumerators of array.cell, which is used as the index.
            const void* values[] = {&asFloat, &asDouble, &number, label.c_str()};
            DVvsetcell(chart, array.id, cell, values[static_cast<int>(array.cell)]);
        }
    }
}

/// Data, and in every setting a value that no other one has.
void furnish(DVH chart, int kind)
{
    const auto has = [kind](std::uint32_t id) { return DVValidateProperty(kind, id) == 1; };
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 3);
    fillArrays(chart, kind);
    const float numbers[] = {5, 3, 8, 1, 9, 2};
    // Replaces what fillArrays has put there with complete data: two subsets of three points, six
    // values.
    DVvset(chart, DVP_faXDATA, numbers, 6);
    DVvset(chart, DVP_faYDATA, numbers, 6);
    DVszset(chart, DVP_szaPOINTLABELS, "one\ttwo\tthree");
    // Axes and tables are furnished one after the other, what exists once keeps its last value.
    for (int part = 5; part >= 0; --part) {
        // These are left out of the loop because they would change the counts, choose the axis or
        // table that is being furnished, or have to be given a fitting value afterwards.
        const std::set<std::uint32_t> apart = {DVP_nSUBSETS, DVP_nPOINTS, DVP_nDEBUGOUTPUTON, DVP_hDRAWWINDOW,
            DVP_nWORKINGAXIS, DVP_nWORKINGTABLE, DVP_nQUICKSTYLE, DVP_nPOLYMODE, DVP_nAXISGAPPERCENT,
            DVP_nCUSTOMIZEPRIMARY};
        DVnset(chart, DVP_nWORKINGAXIS, part);
        DVnset(chart, DVP_nWORKINGTABLE, part);
        // Property 2500, for example, would get 32500 on axis 3 and 2500 on axis 0.
        for (const std::uint32_t id : catalogue::kIntegers)
            if (has(id) && !apart.contains(id))
                DVnset(chart, id, static_cast<int>(id) + part * 10000);
        for (const auto& [id, longest] : catalogue::kTexts)
            if (has(id))
                DVszset(chart, id, std::to_string(id * 10 + static_cast<unsigned>(part)).c_str());
        for (const auto& [id, size] : catalogue::kValues) {
            const auto asFloat = static_cast<float>(id * 10 + static_cast<unsigned>(part));
            // Made from the float and not from the number, so that both kinds of value carry the
            // same rounding.
            const double asDouble = asFloat;
            // Stands in for structures of up to 120 bytes, that is 30 integers. The first one
            // holds the size of the structure, the others count up from id * 100.
            std::array<int, 30> record;
            std::iota(record.begin(), record.end(), static_cast<int>(id) * 100);
            record[0] = size;
            const void* value = size == 4 ? static_cast<const void*>(&asFloat) : &asDouble;
            if (has(id))
                DVvset(chart, id, size <= 8 ? value : record.data(), 1);
        }
    }
    // These have few values that are kept, or decide what is stored.
    DVnset(chart, DVP_nCUSTOMIZEPRIMARY, 1);
    DVnset(chart, DVP_nAXISGAPPERCENT, 250);
    DVnset(chart, DVP_nPOLYMODE, 3);
    const DVPOLYGON triangle = {{{1, 2, 3}, {4, 5, 6}, {7, 8, 9}}, 3, 0xABCDEF, 0, 0};
    DVvset(chart, DVP_staPOLYGONS, &triangle, 1);
}

/// The state of a furnished chart that claims to have other counts.
void claimCounts(std::string& state, int32_t subsets, int32_t points)
{
    const int32_t found[] = {5000, 5000, 2, 3}; // the canvas comes first
    const int32_t claimed[] = {5000, 5000, subsets, points};
    const std::string before(reinterpret_cast<const char*>(found), sizeof found);
    state.replace(state.find(before), sizeof claimed, reinterpret_cast<const char*>(claimed), sizeof claimed);
}

class SavedCharts : public testing::Test {
protected:
    // The members are made before this body runs, so the chart exists when it is furnished.
    SavedCharts() { furnish(chart, DVOT_PIECHART); }
    // Runs before the members are destroyed, so the window goes first and the chart after it.
    ~SavedCharts() override { dvhost_destroy(window); }

    std::string contents() const { return contentsOf(file); }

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
            // Compared inside EXPECT_TRUE, so that a failure does not print two long binary
            // strings.
            EXPECT_TRUE(stateOf(copy) == state);
            EXPECT_EQ(DVdestroy(original), 1);
            EXPECT_EQ(DVdestroy(copy), 1);
        }
    }
    dvhost_destroy(window);
}

/// Whatever else lives in the process
TEST(SavedState, OfLikeChartsIsTheSame)
{
    const int32_t window = dvhost_window(0, 500, 400, 0, nullptr, nullptr);
    for (const int kind : kKinds) {
        const DVH first = DVcreate(kind, WS_VISIBLE, &kPlace, window, 1);
        // Made while the first chart is still alive and with the same id. A handle or an address
        // in the state would make the two differ.
        const DVH second = DVcreate(kind, WS_VISIBLE, &kPlace, window, 1);
        EXPECT_TRUE(stateOf(first) == stateOf(second)) << kind;
        DVdestroy(first);
        DVdestroy(second);
    }
    dvhost_destroy(window);
}

/// Other programs know the first part of a state, which never changes. The second one gets new fields at its
/// end: with STORE_CHARTS=1 in the environment the charts are stored anew.
TEST(SavedState, KeepsItsFormat)
{
    for (const auto& [kind, name] :
        {std::pair(DVOT_GRAPH, "graph"), std::pair(DVOT_PIECHART, "pie"), std::pair(DVOT_SGRAPH, "sgraph"),
            std::pair(DVOT_PGRAPH, "polar"), std::pair(DVOT_SGRAPH3D, "surface")}) {
        const std::string file = std::string(TEST_DATA "/charts/") + name + ".chart";
        // The header of the file is no part of the state that DVstore gives.
        const std::string stored = contentsOf(file).substr(kFileHeader);
        const HostChart chart(kind);
        furnish(chart, kind);
        const std::string state = stateOf(chart);
        if (std::getenv("STORE_CHARTS"))
            EXPECT_EQ(DVsavetofile(chart, file.c_str()), 1);
        else
            EXPECT_EQ(state.size(), stored.size()) << "new fields? Then run this with STORE_CHARTS=1";
        // Up to here the bytes belong to the first part. Without a second part find returns npos,
        // and the length of the stored state is taken.
        const std::size_t known = std::min(stored.find(kOwnPart), stored.size());
        const auto differs = std::ranges::mismatch(stored, state).in1 - stored.begin();
        EXPECT_EQ(state.substr(0, known), stored.substr(0, known)) << name << " from byte " << differs;
        // Skips the 16 bytes of the mark and the 4 of the length behind it, since the length
        // changes whenever a field is added.
        const std::size_t fields = std::min(known + kOwnPart.size() + 4, stored.size());
        // The new state may go on after the stored fields, but those must still come first and be
        // unchanged. The limit keeps substr from throwing when the new state is shorter.
        EXPECT_TRUE(state.substr(std::min(fields, state.size())).starts_with(stored.substr(fields))) << name;
    }
}

TEST(SavedState, HoldsNothingThatOtherProgramsDoNotKnow)
{
    for (const int kind : kKinds) {
        const HostChart chart(kind);
        const float values[] = {5e6f, 3e6f, 8e6f, 1e6f};
        DVvset(chart, DVP_faYDATA, values, 4);
        // The chart chooses much by itself while it is initialized. None of that may be stored as
        // a choice of the host, or the state would get a second part.
        DVreinitialize(chart);
        const std::string state = stateOf(chart);
        EXPECT_TRUE(states::asStoredBy(kVersion, state, kind) == state) << kind;
    }
}

/// Also those that the format of other programs has a place for in other kinds of charts only
TEST(SavedState, HoldsWhatWasChosen)
{
    const struct {
        int kind;
        uint32_t property;
        int value;
        const char* text = nullptr;
    } choices[] = {
        {DVOT_GRAPH, DVP_nXYEARLABELFORM, 1},
        {DVOT_SGRAPH3D, DVP_nSCREENPENSTHIN, 1},
        {DVOT_PIECHART, DVP_nTICKCOLOR, 0x4145D6},
        {DVOT_PGRAPH, DVP_szYLABELMASK, 0, "|| km"},
        {DVOT_PGRAPH, DVP_szRIGHTYLABELMASK, 0, "|| kg"},
        {DVOT_PGRAPH, DVP_nSTEPSFROMMINIMUM, 1},
        {DVOT_PGRAPH, DVP_nYLABELSVERTICAL, 1},
        {DVOT_PGRAPH, DVP_nSYMBOLTIPSONPOINT, 1},
        {DVOT_PGRAPH, DVP_nBARSFLOATING, 1},
        {DVOT_PGRAPH, DVP_nRANGESFROMVIEW, 1},
        {DVOT_PGRAPH, DVP_nLOGMINORTICKDECADES, 2},
        {DVOT_SGRAPH3D, DVP_nGRIDLINECONTROL, 3},
        {DVOT_SGRAPH3D, DVP_nUSERGRIDLINECONTROL, 2},
        {DVOT_SGRAPH3D, DVP_szSCALESUFFIXES, 0, ""},
    };
    for (const auto& choice : choices) {
        // Gives numbers and texts alike as a string. A null text marks a choice that is a number.
        const auto valueOf = [&](DVH chart) {
            char text[64] = {};
            if (choice.text)
                DVszget(chart, choice.property, text);
            return choice.text ? text : std::to_string(DVnget(chart, choice.property));
        };
        const HostChart usual(choice.kind), chart(choice.kind), copy(choice.kind);
        DVreinitialize(usual);
        if (choice.text)
            DVszset(chart, choice.property, choice.text);
        else
            DVnset(chart, choice.property, choice.value);
        DVreinitialize(chart);
        // The copy now has the value by loading, whereas chart has it from its host. The next
        // loads of usual must take it from the first and leave it with the second.
        loadFrom(chart, copy);
        EXPECT_EQ(valueOf(copy), valueOf(chart)) << choice.property;
        EXPECT_NE(valueOf(copy), valueOf(usual)) << choice.property;
        loadFrom(usual, copy);
        EXPECT_EQ(valueOf(copy), valueOf(usual)) << choice.property << " stays when another chart comes";
        // A state that does not mention the setting leaves alone what the host of this chart has
        // chosen.
        loadFrom(usual, chart);
        DVreinitialize(chart);
        EXPECT_NE(valueOf(chart), valueOf(usual)) << choice.property << " was its host's choice";
    }
}

TEST(SavedState, GivesBackWhatTheHostHadSet)
{
    for (const auto& [kind, property] :
        {std::pair(DVOT_SGRAPH3D, DVP_nGRIDLINECONTROL), std::pair(DVOT_PIECHART, DVP_nTICKCOLOR)}) {
        const HostChart silent(kind), telling(kind), chart(kind);
        DVnset(telling, property, 2);
        // The chart's own value is changed between loads, so an older one that was kept for giving
        // back would show.
        for (const int own : {3, 0, 3}) {
            DVnset(chart, property, own);
            for (const int loads : {1, 2}) {
                // The second load finds the 2 of the first one in place and must not take it for
                // the host's own value, which has to return once a silent chart is loaded.
                for (int i = 0; i < loads; ++i)
                    loadFrom(telling, chart);
                EXPECT_EQ(DVnget(chart, property), 2);
                loadFrom(silent, chart);
                EXPECT_EQ(DVnget(chart, property), own) << property;
            }
        }
    }
}

/// Documents may hold more, and newer programs may store more.
TEST(SavedState, EndsBeforeWhatIsNoneOfIts)
{
    const HostChart furnished, plain;
    furnish(furnished, DVOT_GRAPH);
    for (const DVH chart : {DVH{furnished}, DVH{plain}}) {
        const std::string state = stateOf(chart);
        // The last two almost look like a second part: one lacks the first byte of the mark, the
        // other has the mark one byte too late. Both must be ignored like the zeros, the 0xFF
        // bytes and another chart's state.
        for (const std::string& behind : {std::string(7, '\0'), std::string(500, '\xFF'), stateOf(plain),
                 kOwnPart.substr(1), 'x' + kOwnPart})
            for (const char version : {0, 1, 2, 60}) {
                std::string longer = state + behind;
                // Raises the lowest byte of the version. For 4011 that byte is 171, so even 60
                // more stays below 256, and the state claims to be of 4071.
                longer[kVersionAt] = static_cast<char>(longer[kVersionAt] + version);
                const HostChart copy;
                EXPECT_EQ(load(copy, longer), 1);
                EXPECT_TRUE(stateOf(copy) == state) << behind.size() << " bytes behind, " << int{version};
            }
    }
    const std::string state = stateOf(furnished);
    const std::size_t known = states::asStoredBy(kVersion, state, DVOT_GRAPH).size();
    ASSERT_EQ(state.find(kOwnPart), known);
    const HostChart copy;
    // Cut exactly before the mark, the state is complete for other programs and loads. Cut
    // anywhere behind that, even after one byte of the mark, it counts as damaged.
    EXPECT_EQ(load(copy, state.substr(0, known)), 1);
    for (std::size_t length = known + 1; length < state.size(); ++length)
        EXPECT_EQ(load(copy, state.substr(0, length)), 0) << "cut after " << length - known;
}

TEST(SavedState, LoadsThoseOfAllEarlierReleases)
{
    // With the two loops below this makes 50 versions: these two, 36 from 3000 on and 12 from 4000
    // on.
    std::vector<std::uint32_t> versions = {0, 2000};
    for (const auto& [first, last] : {std::pair(3000U, 3035U), std::pair(4000U, 4011U)})
        for (std::uint32_t version = first; version <= last; ++version)
            versions.push_back(version);
    for (const int kind : kKinds) {
        const HostChart today(kind);
        furnish(today, kind);
        DVnset(today, DVP_nPOLYMODE, 1); // the layout of old states knows no polygons of hosts
        for (const std::uint32_t version : versions) {
            SCOPED_TRACE(testing::Message() << kind << " of release " << version);
            std::string old = states::asStoredBy(version, stateOf(today), kind);
            const HostChart chart(kind);
            ASSERT_EQ(load(chart, old), 1);
            // The loaded chart is stored in today's layout and brought back to the old one. Any
            // setting that the old layout holds and loading dropped would differ now.
            EXPECT_TRUE(states::asStoredBy(version, stateOf(chart), kind) == old) << "a setting is lost";
            // One byte less must be refused, which shows that loading reads the old state to its
            // very end.
            old.pop_back();
            EXPECT_EQ(load(chart, old), 0) << "something is not read";
        }
    }
}

/// Other programs read the margin as the two limits that it stands for.
TEST(SavedState, HoldsTheLimitsOfPlottedCoordinates)
{
    // A margin of 1234 is stored as the floats -1224 and 6224, one directly after the other.
    // Loading has to get the margin back from these two.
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
    // The second number is the kind of the chart, lowest byte first: 0x12E, or 302. The length is
    // given because the string contains zeros.
    EXPECT_EQ(contents().substr(0, 8), std::string("\3\0\0\0\x2E\1\0\0", 8));
    EXPECT_EQ(contents().substr(kFileHeader), stateOf(chart));

    const HostChart same(DVOT_PIECHART), other(DVOT_GRAPH);
    EXPECT_EQ(DVloadfromfile(same, file.c_str()), 1);
    EXPECT_EQ(DVnget(same, DVP_nPOINTS), 3);
    // A chart of another kind refuses the file and keeps its own four points.
    EXPECT_EQ(DVloadfromfile(other, file.c_str()), 0);
    EXPECT_EQ(DVnget(other, DVP_nPOINTS), 4);

    // Here the kind comes from the file, as the call names none.
    const DVH created = DVcreatefromfile(file.c_str(), window, &kPlace, 1);
    EXPECT_EQ(DVnget(created, DVP_nOBJECTTYPE), DVOT_PIECHART);
    EXPECT_EQ(DVnget(created, DVP_nPOINTS), 3);
    EXPECT_EQ(DVdestroy(created), 1);
}

/// Live charts have more points than data for a while, but everything that is drawn is sized by the counts.
TEST(SavedState, ClaimsNoMoreThanCanBeDrawn)
{
    // Neither a count nor the number of cells decides alone. 200,000 subsets of 5 points are a
    // million cells and are refused, whereas 10 subsets of a million points pass. In a 3D chart
    // 900 by 1,000 pass and 3,000 by 3,000, nine million, do not. A negative number of points is
    // accepted as it is.
    const struct {
        int kind, subsets, points;
        bool isCredible;
    } cases[] = {{DVOT_GRAPH, 10, 1'000'000, true}, {DVOT_GRAPH, 2'000, 2'000, true},
        {DVOT_GRAPH, 200'000, 5, false}, {DVOT_SGRAPH, 10, 2'000'000, false},
        {DVOT_PIECHART, 20'000'000, 1, false}, {DVOT_SGRAPH3D, 900, 1'000, true},
        {DVOT_SGRAPH3D, 3'000, 3'000, false}, {DVOT_SGRAPH3D, 3, 900'000'000, false},
        {DVOT_SGRAPH3D, 4, -900'000'000, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.kind) + " " + std::to_string(c.subsets));
        const HostChart chart(c.kind), whole(c.kind), part(c.kind);
        for (const DVH each : {DVH{chart}, DVH{part}})
            furnish(each, c.kind);
        const auto counts = [](DVH of) {
            return std::pair(DVnget(of, DVP_nSUBSETS), DVnget(of, DVP_nPOINTS));
        };
        std::string state = stateOf(chart);
        claimCounts(state, c.subsets, c.points);
        EXPECT_EQ(load(whole, state), c.isCredible);
        // A refused whole load leaves one subset with one point behind. A refused partial load,
        // further down, leaves the 2 and 3 that the chart had.
        EXPECT_EQ(counts(whole), c.isCredible ? std::pair(c.subsets, c.points) : std::pair(1, 1));

        DVHGLOBAL block = 0;
        uint32_t size = 0;
        ASSERT_EQ(DVstorepartial(chart, &block, &size), 1);
        state = take(block);
        claimCounts(state, c.subsets, c.points);
        EXPECT_EQ(load(part, state, DVloadpartial), c.isCredible);
        EXPECT_EQ(counts(part), c.isCredible ? std::pair(c.subsets, c.points) : std::pair(2, 3));
    }
}

/// What hosts read is as long as a list says it is.
TEST(SavedState, CountsNoLabelsThatNobodyHas)
{
    for (const uint32_t list : {DVP_szaPOINTLABELS, DVP_szaSUBSETLABELS, DVP_szaTABLETEXT}) {
        const HostChart chart, victim;
        DVnset(chart, DVP_nSUBSETS, 2);
        DVnset(chart, DVP_nPOINTS, 3);
        DVvset(chart, list, "first\tsecond", 2);
        // The four bytes written below are 2,147,483,647, lowest byte first, in place of the count
        // of 2.
        std::string state = stateOf(chart);
        // The count follows the labels.
        state.replace(state.find("second") + 6, 4, "\xFF\xFF\xFF\x7F");
        // The load still succeeds. It is the count that must be brought down, because DVvget
        // reports it to hosts, which use it as the length of the list.
        EXPECT_EQ(load(victim, state), 1) << list;
        EXPECT_LT(DVvget(victim, list, nullptr), 200'000) << list;
    }
}

TEST_F(SavedCharts, AreRefusedWhenDamaged)
{
    ASSERT_EQ(DVsavetofile(chart, file.c_str()), 1);
    const std::string sound = contents();
    const HostChart victim(DVOT_PIECHART);
    // The handle of a living chart, so that a kind read from the file could be mistaken for a
    // chart to be moved, as DVcreate accepts both.
    const DVH own = victim;
    const struct {
        const char* what;
        std::function<void(std::string&)> damage;
    } cases[] = {
        {"empty", [](std::string& all) { all.clear(); }},
        {"header alone", [](std::string& all) { all.resize(kFileHeader); }},
        {"cut", [](std::string& all) { all.resize(all.size() / 2); }},
        {"longer than it is", [](std::string& all) { std::memset(&all[8], 0x7F, 4); }},
        {"type is a chart's handle", [own](std::string& all) { std::memcpy(&all[4], &own, 4); }},
        {"millions of points without data", [](std::string& all) { claimCounts(all, 2, INT32_MAX); }},
        {"state of nothing",
            [](std::string& all) { std::fill(all.begin() + 64, all.end(), static_cast<char>(0xFF)); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        std::string bytes = sound;
        c.damage(bytes);
        // The stream is a temporary, so the file is written out and closed before the next line
        // reads it.
        std::ofstream(file, std::ios::binary) << bytes;
        EXPECT_EQ(DVcreatefromfile(file.c_str(), window, &kPlace, 1), 0);
        EXPECT_EQ(DVloadfromfile(victim, file.c_str()), 0);
        // The victim is used for all cases in turn, and after each refusal it must still reset and
        // initialize.
        EXPECT_EQ(DVreset(victim), 1);
        EXPECT_EQ(DVreinitialize(victim), 1) << "still usable";
    }
}

/// What was read before the damage stays, and some of it may be wild.
TEST(DamagedStates, LeaveChartsThatEndTheirPictures)
{
    const auto show = [](DVH chart) {
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    };
    const HostChart source;
    DVnset(source, DVP_nPOINTS, 12);
    DVnset(source, DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR);
    show(source);
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    DVstorepartial(source, &block, &size);
    const std::string state = take(block);
    int refused = 0;
    // Damages one byte at a time, every seventh in the stretch from a third to half of the state.
    for (std::size_t i = state.size() / 3; i < state.size() / 2; i += 7) {
        std::string damaged = state;
        damaged[i] = '\xBF';
        const HostChart chart;
        DVnset(chart, DVP_nPOINTS, 12);
        DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR);
        show(chart);
        // Not every changed byte is noticed. Whether the load was refused or took a strange value,
        // the chart must be able to draw afterwards and still have its 12 points.
        refused += load(chart, damaged, DVloadpartial) == 0;
        show(chart);
        EXPECT_EQ(DVnget(chart, DVP_nPOINTS), 12);
    }
    // Without a single refusal the loop would not have tried what a load leaves behind when it
    // stops halfway.
    EXPECT_GT(refused, 0);
}
