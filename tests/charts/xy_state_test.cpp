/*
 * Stores charts as byte strings, loads them into other charts and compares the results, for full
 * and partial states. store feeds load directly or through asStoredBy, which turns the bytes into
 * those of an older version. Furnished supplies recognizable settings, while the receiving charts
 * start without them, so what they show afterwards comes from the state or the loader. Shortened
 * and overwritten states take the same path.
 */
#include "host/OldStates.h"
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>

namespace {

template <class Store>
std::string stored(Store&& serialize)
{
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    serialize(ar);
    return {reinterpret_cast<const char*>(memory.bytes().data()), memory.bytes().size()};
}

std::string store(BaseGrph& chart, bool partial = false)
{
    return stored([&](CArchive& ar) { chart.Serialize(ar, partial); });
}

/// Bytes that are left.
std::uint64_t load(BaseGrph& chart, std::string_view state, bool partial = false)
{
    CMemFile memory(std::as_bytes(std::span(state)));
    CArchive ar(memory, CArchive::Mode::Loading);
    chart.Serialize(ar, partial);
    return ar.BytesLeft();
}

std::string asStoredBy(std::uint32_t version, BaseGrph& chart, bool partial = false)
{
    return states::asStoredBy(version, store(chart, partial), chart.nObjectType, partial);
}

template <class Chart>
struct Furnished : Chart {
    // Chart is a template parameter, so its members are found only through this->.
    Furnished()
    {
        this->szXAxisTitle = "Depth";
        this->dUpperLimit = 12.5;
        this->naSubsetsPerAxis = {1, 2};
        this->faAxisHeights = {0.25f, 0.75f};
        this->daYData = {1, 2, 3};
        this->szaDataLabels.Add("first");
        this->dwaHorizontalLineColors = {11, 22};
        this->axes[AxisNumber{5}].szRightYAxisTitle = "Last";
        this->axes[AxisNumber{4}].stExtraTopXAxis.max = 55;
        this->tables[19].szaTableText.Add("cell");
        this->nLegendStyle = 2;
        this->szScaleSuffixes = "0123456789abcdef";
        this->dXZoomBoxMin = 0.125;
        this->nPointLabelLines = 3;
        this->nXStationLabels = 1;
    }
};

TEST(GraphState, LoadsBackAsItWas)
{
    for (const bool partial : {false, true}) {
        Furnished<SGraph> original;
        const std::string state = store(original, partial);
        SGraph copy;
        EXPECT_EQ(load(copy, state, partial), 0u);
        // Storing the copy again compares everything the state holds. A setting missing from the
        // state would go unnoticed that way, so a few are also compared by value.
        EXPECT_EQ(store(copy, partial), state);
        EXPECT_EQ(copy.axes[AxisNumber{5}].szRightYAxisTitle, "Last");
        EXPECT_EQ(copy.nPointLabelLines, 3);
        EXPECT_EQ(copy.naSubsetsPerAxis.GetSize(), 2);
        // A partial state leaves out daYData, so the new chart still has none.
        EXPECT_EQ(copy.daYData.GetSize(), partial ? 0 : 3);
    }
}

TEST(GraphState, ReadsEveryOlderVersionToItsEnd)
{
    for (const bool partial : {false, true})
        for (const auto& group : states::kGraph) {
            Furnished<Graph> original;
            const std::string state = asStoredBy(group.since, original, partial);
            Graph copy;
            EXPECT_EQ(load(copy, state, partial), 0u) << group.since;
            EXPECT_EQ(copy.szXAxisTitle, "Depth");
        }
}

TEST(GraphState, FillsInWhatOlderVersionsMeant)
{
    Furnished<Graph> original;
    original.axes[AxisNumber{3}].nYExponent = 3;
    Graph copy;
    // These differ from the expected values, to show that loading replaces them. The legend style
    // is 2 in the original and 4 here, yet 0 comes out: it is filled in, not read.
    copy.nTextSeparator = '/';
    copy.nLegendStyle = 4;
    copy.tables[0].nTableTextSize = copy.tables[1].nTableTextSize = 50;
    copy.axes[FIRST_AXIS].nYLabelsOffered = 1;
    load(copy, asStoredBy(3001, original));
    EXPECT_EQ(copy.nTextSeparator, '|');
    EXPECT_EQ(copy.nLegendStyle, 0);
    EXPECT_EQ(copy.tables[0].nTableTextSize + copy.tables[1].nTableTextSize, 200);
    EXPECT_EQ(copy.nExponentsRescaleData, 1);
    EXPECT_EQ(copy.axes[FIRST_AXIS].nYLabelsOffered, 0);
}

TEST(GraphState, DamagedStatesEndInAnException)
{
    Furnished<SGraph> original;
    const std::string state = store(original);
    for (std::size_t length = 20; length < state.size(); length += 61) {
        SGraph copy;
        EXPECT_THROW(load(copy, std::string_view(state).substr(0, length)), CArchiveException) << length;
        std::string garbled = state;
        // Near the end fewer than 8 bytes remain; the smaller count keeps memset inside the
        // string.
        std::memset(garbled.data() + length, 0xFF, std::min<std::size_t>(8, state.size() - length));
        // Garbled bytes may still load, so both outcomes pass: a CException, or values that
        // Reinitialize gets through without throwing.
        try {
            load(copy, garbled);
        } catch (const CException&) {
            continue;
        }
        copy.Reinitialize(); // whatever was read
    }
}

TEST(GraphState, HistogramCountsStayOut)
{
    Graph chart;
    chart.faZData = {7, 8};
    ASSERT_EQ(chart.Reinitialize(), 1);
    // Taken before the histogram is turned on, so equal bytes later show that neither the flag nor
    // the counts are stored.
    const std::string state = store(chart);
    chart.m_bHistogram = 1;
    ASSERT_TRUE(chart.SetUpRanges());
    EXPECT_EQ(store(chart), state);
}

} // namespace
