/*
 * Sets the properties listed in the catalogue on each kind of chart and reads them back. Most
 * tests write all of them first and read afterwards, so that a property stored in the place of
 * another is found out. The lists are first cut down by accepted to what the kind takes, and
 * isKept names the settings that are taken but read back as nothing.
 */
#include "HostChart.h"
#include "catalogue.h"

#include <algorithm>
#include <cstring>
#include <gtest/gtest.h>
#include <numeric>
#include <set>
#include <vector>

namespace {

/// Values of 1 to 3 that differ between any two ids in at least one of the passes: a place that two
/// properties share by mistake shows.
constexpr int kPasses = 8;
// Returns the digit of the id at place pass in base 3, plus 1. For 3804 that is 1 in pass 0 and 3
// in pass 1. Eight digits tell apart any two ids less than 6561 from each other, so a larger span
// of ids needs more passes.
int probe(uint32_t id, int pass)
{
    for (; pass > 0; --pass)
        id /= 3;
    return 1 + static_cast<int>(id % 3);
}

/// Those that change what others mean, or depend on them.
const std::set<uint32_t> kTied = {DVP_nDATAPRECISION, DVP_nUSERDATAPRECISION, DVP_nCURSORSUBSET,
    DVP_nCURSORPOINT, DVP_nQUICKSTYLE, DVP_nWORKINGTABLE, DVP_nWORKINGAXIS, DVP_nPOINTSTOGRAPH,
    DVP_nUSERPOINTSTOGRAPH, DVP_nZOOMREPORTMODE, DVP_nSUBSETS, DVP_nPOINTS, DVP_nSUBSETMAJOR,
    DVP_nDEBUGOUTPUTON,
    // the same setting under a second id
    DVP_nSGRAPHSHORTPOINTLISTS, DVP_nSGRAPHPOINTLABELORIENTATION, DVP_nSTARTANGLE};

/// Pages that only some kinds have: the others take the setting and forget it.
bool isKept(int kind, uint32_t id)
{
    if (id == DVP_nSHOWPOINTSPAGE)
        return kind == DVOT_GRAPH;
    if (id == DVP_nSHOWSUBSETSPAGE)
        return kind != DVOT_PIECHART && kind != DVOT_SGRAPH3D;
    if (id >= 3804 && id <= 3806)
        return kind == DVOT_PGRAPH;
    return true;
}

/// The ids of a list that charts of the kind take.
template <class List>
auto accepted(int kind, const List& list)
{
    // The entries are copied as they are, whether plain ids or records with an id, so callers can
    // still unpack sizes and limits from the result.
    std::vector<std::remove_cvref_t<decltype(*std::begin(list))>> result;
    std::copy_if(std::begin(list), std::end(list), std::back_inserter(result), [kind](const auto& entry) {
        if constexpr (requires { entry.id; })
            return DVValidateProperty(kind, entry.id) == 1;
        else
            return DVValidateProperty(kind, entry) == 1;
    });
    return result;
}

// Each TEST_P below runs once for each entry of kKinds, and GetParam gives the kind.
class EveryKind : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Properties, EveryKind, testing::ValuesIn(kKinds));

} // namespace

TEST_P(EveryKind, KeepsEveryInteger)
{
    const HostChart chart(GetParam());
    auto ids = accepted(GetParam(), catalogue::kIntegers);
    // Setting these to probe values would change what other ids return, and the test would blame
    // the wrong ones.
    std::erase_if(ids, [](uint32_t id) { return kTied.contains(id); });
    for (int pass = 0; pass < kPasses; ++pass) {
        for (const uint32_t id : ids)
            EXPECT_EQ(DVnset(chart, id, probe(id, pass)), 1) << id;
        // Reading starts only after all ids are written. In a single loop, a later write into the
        // same place would go unnoticed.
        for (const uint32_t id : ids)
            EXPECT_EQ(DVnget(chart, id), isKept(GetParam(), id) ? probe(id, pass) : 0) << id;
    }
    for (const uint32_t id : accepted(GetParam(), catalogue::kReadOnlyIntegers))
        EXPECT_EQ(DVnset(chart, id, 1), 0) << id;
}

TEST_P(EveryKind, KeepsEveryTextUpToItsLimit)
{
    const HostChart chart(GetParam());
    const auto texts = accepted(GetParam(), catalogue::kTexts);
    // Starts with the id, so that texts of different properties differ even when cut, and is
    // filled up to be longer than the limits.
    const auto text = [](uint32_t id) { return std::to_string(id) + std::string(300, 'x'); };
    for (const auto& [id, longest] : texts)
        EXPECT_EQ(DVszset(chart, id, text(id).c_str()), 1) << id;
    for (const auto& [id, longest] : texts) {
        char buffer[310];
        EXPECT_EQ(DVszget(chart, id, buffer), 1) << id;
        const bool longTitle = id == DVP_szYAXISTITLE && GetParam() == DVOT_SGRAPH3D;
        EXPECT_EQ(buffer, text(id).substr(0, static_cast<std::size_t>(longTitle ? 100 : longest))) << id;
        // A text property refuses the setters for integers and values.
        EXPECT_EQ(DVnset(chart, id, 1), 0) << id;
        EXPECT_EQ(DVvset(chart, id, buffer, 1), 0) << id;
    }
}

TEST(Texts, AreCutBetweenLetters)
{
    const HostChart chart;
    char buffer[300];
    const std::string japanese = "横軸の題名がとても長いので、文字の途中で切ってはならないはずである。";
    EXPECT_EQ(DVszset(chart, DVP_szXAXISTITLE, japanese.c_str()), 1);
    EXPECT_EQ(DVszget(chart, DVP_szXAXISTITLE, buffer), 1);
    // These letters take 3 bytes each in UTF-8. 99 bytes are 33 whole letters, and a cut at 100
    // would split the next one. The label below ends at 63 bytes, which are 21 letters.
    EXPECT_EQ(buffer, japanese.substr(0, 99));
    DVnset(chart, DVP_nPOINTS, 1);
    EXPECT_EQ(DVvsetcell(chart, DVP_szaPOINTLABELS, 0, japanese.c_str()), 1);
    EXPECT_EQ(DVvgetcell(chart, DVP_szaPOINTLABELS, 0, buffer), 1);
    EXPECT_EQ(buffer, japanese.substr(0, 63));
}

TEST_P(EveryKind, KeepsEveryValueAndRecord)
{
    const HostChart chart(GetParam());
    const auto values = accepted(GetParam(), catalogue::kValues);
    // A rising pattern that starts at the id modulo 97, with the first two bytes replaced by those
    // of the id. Ids that share a remainder still differ that way. Sizes must be at least 2.
    const auto bytes = [](uint32_t id, int size) {
        std::vector<char> result(static_cast<std::size_t>(size));
        std::iota(result.begin(), result.end(), static_cast<char>(id % 97));
        std::memcpy(result.data(), &id, 2);
        return result;
    };
    for (const auto& [id, size] : values)
        EXPECT_EQ(DVvset(chart, id, bytes(id, size).data(), 0), 1) << id;
    for (const auto& [id, size] : values) {
        // Filled with ones so that a read that writes nothing can be told from one that returns
        // zeros. Settings that are not kept must leave the ones in place.
        std::vector<char> read(static_cast<std::size_t>(size), '\1');
        const bool kept = isKept(GetParam(), id);
        // Without a buffer the call returns the size in bytes; with one it copies and returns 0.
        EXPECT_EQ(DVvget(chart, id, nullptr), kept ? size : 0) << id;
        EXPECT_EQ(DVvget(chart, id, read.data()), 0) << id;
        auto expected = kept ? bytes(id, size) : std::vector<char>(read.size(), '\1');
        if (id == DVP_stEXTRAXAXIS || id == DVP_stEXTRATOPXAXIS)
            expected[75] = expected[99] = '\0'; // texts always end
        EXPECT_EQ(read, expected) << id;
        EXPECT_EQ(DVvset(chart, id, nullptr, 0), 0) << id;
    }
    for (const auto& [id, size] : accepted(GetParam(), catalogue::kReadOnlyValues)) {
        std::vector<char> read(static_cast<std::size_t>(size));
        EXPECT_EQ(DVvget(chart, id, nullptr), size) << id;
        EXPECT_EQ(DVvget(chart, id, read.data()), 0) << id;
        EXPECT_EQ(DVvset(chart, id, read.data(), 1), 0) << id;
    }
}

namespace {

/// One cell in the form in which the interface takes it.
struct CellBytes {
    // Bytes that a cell does not need stay zero, which the comparison relies on.
    explicit CellBytes(catalogue::Cell cell, int value) : kind(cell)
    {
        const auto asFloat = static_cast<float>(value);
        const double asDouble = value;
        if (cell == catalogue::Cell::Label)
            std::snprintf(bytes, sizeof bytes, "%d", value);
        else if (cell == catalogue::Cell::Float)
            std::memcpy(bytes, &asFloat, sizeof asFloat);
        else if (cell == catalogue::Cell::Double)
            std::memcpy(bytes, &asDouble, sizeof asDouble);
        else
            std::memcpy(bytes, &value, sizeof value);
    }
    friend bool operator==(const CellBytes& a, const CellBytes& b)
    {
        // Compares all 16 bytes and not only the size of the cell, so a read that writes too much
        // is noticed.
        return std::memcmp(a.bytes, b.bytes, sizeof a.bytes) == 0;
    }
    // Not meant for labels, whose length varies and is taken from their text.
    int size() const { return kind == catalogue::Cell::Double ? 8 : 4; }

    catalogue::Cell kind;
    char bytes[16] = {};
};

} // namespace

TEST_P(EveryKind, KeepsEveryArrayAndItsCells)
{
    const HostChart chart(GetParam());
    // Set before the arrays, whose limits in the catalogue go with these counts.
    DVnset(chart, DVP_nSUBSETS, catalogue::kPerSubset);
    DVnset(chart, DVP_nPOINTS, catalogue::kPerPoint);
    const auto arrays = accepted(GetParam(), catalogue::kArrays);
    // Differs by id and by cell: id 3804 gives 3804, 8804 and 13804.
    const auto value = [](uint32_t id, int cell) { return static_cast<int>(id) + 5000 * cell; };
    for (const auto& array : arrays) {
        std::vector<char> whole;
        for (int i = 0; i < 3; ++i) {
            const CellBytes cell(array.cell, value(array.id, i));
            if (array.cell == catalogue::Cell::Label)
                whole.insert(whole.end(), cell.bytes, cell.bytes + std::strlen(cell.bytes)),
                    whole.push_back('\t');
            else
                whole.insert(whole.end(), cell.bytes, cell.bytes + cell.size());
        }
        // Ends the text of labels. It is not part of the size that is read back: three floats give
        // 12 bytes, though the vector has 13.
        whole.push_back('\0');
        EXPECT_EQ(DVvset(chart, array.id, whole.data(), 3), 1) << array.id;
        EXPECT_EQ(DVvget(chart, array.id, nullptr), static_cast<int>(whole.size()) - 1) << array.id;
    }
    for (const auto& array : arrays) {
        for (int i = 0; i < 3; ++i) {
            CellBytes cell(array.cell, 0);
            EXPECT_EQ(DVvgetcell(chart, array.id, i, cell.bytes), 1) << array.id;
            EXPECT_EQ(cell, CellBytes(array.cell, value(array.id, i))) << array.id;
        }
        // The last cell, and the one behind it
        const CellBytes last(array.cell, 7);
        EXPECT_EQ(DVvsetcell(chart, array.id, array.cells - 1, last.bytes), 1) << array.id;
        // One past the end is refused, except by arrays that take any number of cells.
        EXPECT_EQ(DVvsetcell(chart, array.id, array.cells, last.bytes), array.cells == catalogue::kAny)
            << array.id;
        EXPECT_EQ(DVvsetcell(chart, array.id, -2, last.bytes), 0) << array.id;
        // A null pointer with a count of 0 empties an array, whereas single values refuse it.
        EXPECT_EQ(DVvset(chart, array.id, nullptr, 0), 1) << array.id;
        EXPECT_EQ(DVvget(chart, array.id, nullptr), 0) << array.id;
    }
}
