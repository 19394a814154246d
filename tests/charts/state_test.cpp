/*
 * Checks the saved form of a chart: the round trip, the exact places of fields, partial and old
 * states, damaged input, and the container written to memory and files. store and load run
 * RBaseEnt::SerializeFixedPart over a memory archive, and load returns the version found.
 * Furnished mostly serves as the source and a fresh PieChart as the receiver. Since states are
 * byte strings, the tests can cut, patch and compare them directly.
 */
#include "kinds/SavedFields.h"
#include "kinds/pie/PieChart.h"
#include "kinds/sgraph/SGraph.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstring>
#include <string>

namespace {

std::string bytesOf(const CMemFile& memory)
{
    const auto bytes = memory.bytes();
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::string store(RBaseEnt& chart, bool partial = false)
{
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    // The qualified call runs the function of RBaseEnt itself and passes by any override in the
    // chart's own kind.
    chart.RBaseEnt::SerializeFixedPart(ar, partial);
    return bytesOf(memory);
}

/// The version that the archive ends with.
std::uint32_t load(RBaseEnt& chart, const std::string& state, bool partial = false)
{
    CMemFile memory(std::as_bytes(std::span(state)));
    CArchive ar(memory, CArchive::Mode::Loading);
    chart.RBaseEnt::SerializeFixedPart(ar, partial);
    EXPECT_EQ(ar.BytesLeft(), 0u) << "not read to its end";
    return ar.version;
}

/// A chart with a value of its own in every kind of field.
struct Furnished : PieChart {
    Furnished()
    {
        nSubsets = 2;
        nPoints = 3;
        // 300 characters don't fit a length of one byte, so the longer form of a string's length
        // is exercised too.
        szMainTitle = std::string(300, 'x');
        // Six values match the 2 subsets of 3 points set above.
        faYData = {1, 2, 3, 4, 5, 6};
        szaPointLabels.SetFromText("a\tb\tc", 3);
        dwaSubsetColors = {7, 8, 9};
        daGraphAnnotationX = {0.5, 1.5};
        fTitleTextScale = 1.25f;
        rcPagePosition = {1, 2, 3, 4};
        dwUserShadowColor = 77;
        nReserved2638 = 99;
    }
};

TEST(SavedState, LoadsBackAsItWas)
{
    Furnished original;
    const std::string state = store(original);
    PieChart copy;
    // Loading a full state has to clear what the receiver's host had put there, although the state
    // brings no such items.
    copy.szaHostItemTexts.Add("Mine");
    EXPECT_EQ(load(copy, state), STATE_VERSION);
    EXPECT_EQ(store(copy), state);
    EXPECT_EQ(copy.szMainTitle, original.szMainTitle);
    EXPECT_EQ(copy.faYData[5], 6);
    EXPECT_EQ(copy.rcPagePosition.bottom, 4);
    EXPECT_EQ(copy.nReserved2638, 99);
    EXPECT_TRUE(copy.szaHostItemTexts.IsEmpty()) << "items of another host";
}

TEST(SavedState, HasItsFieldsInTheirPlaces)
{
    PieChart chart;
    chart.nPrintOrientation = 0x11223344;
    const std::string state = store(chart, true);
    // The literal needs its length of 28, because it holds zero bytes. It covers 16 bytes of
    // identifier, 4 of version and two numbers; 0x11223344 appears as 44 33 22 11, so the low byte
    // comes first. The version is patched in from STATE_VERSION and may change without touching
    // the literal.
    std::string start("\xB0\x8C\x6D\xEA\x0E\x95\xD2\x11\xA0\x44\x00\xA0\xCC\x23\x20\xF5"
                      "\0\0\0\0\x44\x33\x22\x11\1\0\0\0",
        28);
    std::memcpy(&start[16], &STATE_VERSION, sizeof STATE_VERSION);
    EXPECT_EQ(state.substr(0, start.size()), start);
    // Two floats of 1.0 (00 00 80 3F), then the numbers 1 and 0.
    const std::string end("\0\0\x80\x3F\0\0\x80\x3F\1\0\0\0\0\0\0\0", 16);
    EXPECT_EQ(state.substr(state.size() - end.size()), end);
    // Identifier and version; numbers; titles; two empty color arrays; three numbers; fonts with
    // their flags; colors and a reserved word; options; numbers.
    const std::size_t titles = 1 + 10 + 1 + 9;
    const std::size_t fonts = 4 * (1 + 15) + 4 * (1 + 5) + 18 * 4;
    EXPECT_EQ(state.size(), 20 + 29 * 4 + titles + 2 * 2 + 3 * 4 + fonts + 29 * 4 + 19 * 4 + 14 * 4);
}

TEST(SavedState, TakesSettingsFromEveryPartOfAChart)
{
    // The same list serves storing and loading, so the order of the fields agrees by construction.
    const auto exchangeAll = [](CArchive& ar, RBaseEnt& chart) {
        for (const auto exchange : {saved<&EntitySettings::szMainTitle>, saved<&AxisSettings::dYManualMax>,
                 saved<&TableSettings::nTableRows>, saved<&PieSettings::nFirstSliceAngle>})
            exchange(ar, chart);
    };
    const auto comesBack = [&](RBaseEnt& original, RBaseEnt& copy) {
        original.szMainTitle = "Title";
        // Axis 5 and table 19 lie beyond the first elements, so an exchange that handled just the
        // first one would be noticed.
        original.axes[AxisNumber{5}].dYManualMax = 12.5;
        original.tables[19].nTableRows = 7;
        CMemFile memory;
        CArchive out(memory, CArchive::Mode::Storing), in(memory, CArchive::Mode::Loading);
        exchangeAll(out, original);
        // Both archives share one memory file. Writing leaves its position at the end, and without
        // the step back there would be nothing to read.
        memory.Seek(0);
        exchangeAll(in, copy);
        EXPECT_EQ(in.BytesLeft(), 0u);
        return copy.szMainTitle == "Title" && copy.axes[AxisNumber{5}].dYManualMax == 12.5 &&
               copy.tables[19].nTableRows == 7;
    };
    PieChart pie, otherPie;
    pie.nFirstSliceAngle = 30;
    EXPECT_TRUE(comesBack(pie, otherPie));
    EXPECT_EQ(otherPie.nFirstSliceAngle, 30);
    SGraph graph, otherGraph;
    // An SGraph has no PieSettings, yet the slice angle stays in the list. Storing and loading
    // have to treat it alike, or bytes would be left over.
    EXPECT_TRUE(comesBack(graph, otherGraph)) << "which has no slices";
}

TEST(SavedState, PartialStatesKeepTheReceiversData)
{
    Furnished original;
    PieChart receiver;
    receiver.szaPointLabels.SetFromText("mine", 1);
    load(receiver, store(original, true), true);
    // The receiver keeps its own 4 values instead of taking the original's 6, while nPoints agrees
    // with the original. After a partial load, counts and arrays need not fit together.
    EXPECT_EQ(receiver.faYData.GetSize(), 4);
    EXPECT_EQ(receiver.szaPointLabels.GetLabelCopy(0), "mine");
    EXPECT_TRUE(receiver.daGraphAnnotationX.IsEmpty());
    EXPECT_EQ(receiver.nPoints, 3);
}

TEST(SavedState, LoadingLeavesThePictureOnScreenAlone)
{
    Furnished original;
    // A stored width of 0 must not reach the receiver, which keeps the size it is shown in.
    original.nCanvasWidth = 0;
    PieChart copy;
    load(copy, store(original));
    EXPECT_EQ(copy.nCanvasWidth, DEFAULT_CANVAS);
}

TEST(SavedState, OldStatesAreRead)
{
    // Without identifier, arrays of floats have short counts.
    PieChart chart;
    chart.faYData.RemoveAll();
    // Drops the 16 bytes of identifier and the 4 of version, then the first three numbers, which
    // the old form begins without.
    std::string state = store(chart).substr(20);
    state.erase(0, 3 * 4);
    // Three arrays with counts of two bytes: an empty one, one with the single float 1.0, and
    // another empty one. The middle one becomes faYData.
    const std::string counts("\0\0\1\0\0\0\x80\x3F\0\0", 10);
    std::string rest = state;
    // The two lists of doubles before the legend's colors and the extra lines.
    const std::size_t tail = 14 * 4 + 2 * (2 + 4 + 1) + 2;
    // Two empty lists take two counts of 4 bytes today and two of 2 bytes in the old form, so 8
    // bytes go and 4 zeros come in the same place. The erase is complete before rest.size() is
    // read for the insert, as C++17 orders it.
    rest.erase(rest.size() - tail - 8, 8).insert(rest.size() - tail, std::string(4, '\0'));
    PieChart copy;
    EXPECT_EQ(load(copy, counts + rest), 0u);
    EXPECT_EQ(copy.faYData.GetSize(), 1);
    EXPECT_EQ(copy.faYData[0], 1);
    EXPECT_EQ(copy.nSubsetMajor, 1);

    // States of the old identifier hold nothing for a chart of today.
    std::string old = store(chart).substr(0, 20);
    // Changes the last byte of the identifier from F5 to F4. The 20 bytes are read as version 1,
    // and the receiver's data, host texts and legend style stay as they were.
    old[15] = '\xF4';
    copy.szaHostItemTexts.Add("Host's own");
    copy.nSavedLegendStyle = 1;
    EXPECT_EQ(load(copy, old), 1u);
    EXPECT_EQ(copy.faYData.GetSize(), 1);
    EXPECT_EQ(copy.szaHostItemTexts.GetSize(), 1);
    EXPECT_EQ(copy.nSavedLegendStyle, 1);
}

TEST(SavedState, ShortOrDamagedStatesAreRefused)
{
    Furnished original;
    const std::string state = store(original);
    // Tries every length short of the whole state, including none at all; each must be refused
    // with an archive exception.
    for (std::size_t length = 0; length < state.size(); ++length) {
        PieChart chart;
        EXPECT_THROW(load(chart, state.substr(0, length)), CArchiveException) << length << " bytes";
    }
    // Puts four FF bytes at each place behind identifier and version, which also hits counts and
    // lengths. Such a state may load or be refused, but a damaged count must not blow up the
    // arrays. load isn't used here, as it would also demand that the archive be read to its end.
    for (std::size_t at = 20; at + 4 <= state.size(); ++at) {
        std::string damaged = state;
        std::memset(damaged.data() + at, 0xFF, 4);
        PieChart chart;
        try {
            CMemFile memory(std::as_bytes(std::span(damaged)));
            CArchive ar(memory, CArchive::Mode::Loading);
            chart.RBaseEnt::SerializeFixedPart(ar, false);
        } catch (const CException&) {
        }
        EXPECT_LE(chart.faYData.GetSize() + chart.faXData.GetSize(), 1000);
    }
}

TEST(SavedState, FilesCarryAHeaderAndTheLength)
{
    PieChart chart;
    CMemFile memory;
    // The position isn't at the start when the container is written, which has to follow what is
    // there and leave it alone.
    memory.Write("before", 6);
    EXPECT_EQ(chart.SerializeToMemory(memory), 1);
    const std::string container = bytesOf(memory).substr(6);
    const std::string header("\0\0\1\0\x67\x0C\0\0\x67\x0C\0\0\x60\0\0\0\0\0\1", 19);
    EXPECT_EQ(container.substr(0, 19), header);
    std::uint32_t length = 0;
    std::memcpy(&length, container.data() + 19, 4);
    // 19 bytes of header and 4 of length come first, so the state starts at 23, and the length
    // counts the state alone.
    EXPECT_EQ(length, container.size() - 23);
    EXPECT_EQ(container[23], '\xB0');

    const std::string path = testing::TempDir() + "state_test.bin";
    EXPECT_EQ(chart.SerializeToFile(path.c_str()), 1);
    CFile file;
    ASSERT_TRUE(file.OpenForReading(path.c_str()));
    EXPECT_EQ(file.GetLength(), container.size());
    DeleteFile(path.c_str());
    // A path that can't be opened is answered with 0, not with an exception.
    EXPECT_EQ(chart.SerializeToFile("/nowhere/at/all"), 0);
}

} // namespace
